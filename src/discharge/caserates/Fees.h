#pragma once

#include "Coding.h"
#include "platform/messages/Refusal.h"

#include <QColor>

#include <array>

struct Patient;

// One doctor's professional fee
struct FeeLine {
    static constexpr QStringView Unlisted = u"0";    // the code of a doctor who is entered by name

    QString doctorId = {};
    QString name = {};
    std::optional<Money> amount = {};    // nothing until one is entered, which may be 0
    QString roleId = {};

    bool HasDoctor() const { return !name.trimmed().isEmpty(); }
    bool operator==(const FeeLine &) const = default;
};

// The three lists of a discharge order: each case rate's doctors under its tag, the other doctors under None
struct Fees {
    static constexpr std::array Lists{CaseTag::First, CaseTag::Second, CaseTag::None};

    std::array<QList<FeeLine>, 3> lines;

    QList<FeeLine> &operator[](CaseTag list) { return lines[int(list)]; }
    const QList<FeeLine> &operator[](CaseTag list) const { return lines[int(list)]; }
    bool operator==(const Fees &) const = default;
};

QString DescribeFees(const Fees &fees);

qint64 ComputeTotalPF(const QList<FeeLine> &lines);

// A case rate's doctors must together get its professional share
std::optional<Refusal> CheckLeastFee(const QList<FeeLine> &lines, CaseTag list, const Coding &coding);

// Whether the doctor stands in another row already, so that he cannot be entered in this one (-1 for a new row). He may
// stand in both case-rate lists, but otherwise only once.
bool IsDoctorListed(const Fees &fees, const QString &doctorId, CaseTag list, int row);

// Removes fees that were entered for a former case rate, and must not go to billing. Where a row's tag has changed,
// `from` and `to` are its tags, and the amounts under both go. Where no row is tagged as the second case rate, the
// amounts of its doctors go, and these doctors too if no row could be tagged so.
void DropFormerFees(Fees &fees, const Coding &coding, CaseTag from = CaseTag::None, CaseTag to = CaseTag::None);

// The entered fees after the patient's attending doctors were changed. Those proposed now take the place of those
// proposed before, and keep an amount that a doctor has already. Doctors whom the nurse has added stay. A list from
// which she has removed one of those proposed before stays as it is.
Fees FollowDoctors(const Fees &entered, const Fees &before, const Fees &now);

std::optional<Fees> ReadSavedFees(Station &station, const QString &admission);

// The stored fees. Where there are none, the patient's attending doctors are proposed, without amounts.
Fees ReadFees(Station &station, const Patient &patient);

// These two run in the caller's transaction
void WriteFees(Station &station, const QString &admission, const Fees &fees);
// Deletes stored fees that are still as they were proposed. The next order proposes them anew, for the doctors whom the
// patient has by then.
void DropProposedFees(Station &station, const Patient &patient);

// A new line for this doctor: his code, his full name and, at QRHC in the list without a case rate, his role. Nothing
// for a code that no doctor has.
std::optional<FeeLine> ReadFeeDoctor(Station &station, const QString &doctorId, CaseTag list,
                                     const QString &attendingDoctor);

struct DoctorRole {
    QString id = {};
    QString name = {};
    QColor color = {};
};

// The roles that doctors have for the insurer, such as "PHYSICIAN". One that is not found is given as an empty role.
// There are none at all where the hospital does not use them.
class DoctorRoles
{
public:
    explicit DoctorRoles(Station &station);

    const QList<DoctorRole> &Active() const { return m_active; }    // by name
    DoctorRole WithId(const QString &id) const;
    DoctorRole Named(const QString &name) const;

private:
    QList<DoctorRole> m_all, m_active;
};

namespace DoctorByRole {
enum Column { Name, Code, Role };
}
Result FindDoctorsByRole(Station &station, const QString &role, const QString &text);
