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
    std::optional<Money> amount = {};    // none is not the same as 0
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

// Anywhere but in this row. A doctor may stand in both case-rate lists, and otherwise once.
bool IsDoctorListed(const Fees &fees, const QString &doctorId, CaseTag list, int row);

// Amounts of a former case rate do not go to billing: those of both tags where a row has changed from one to the other,
// and those of a second case rate that is gone. Where none is left that may be one, its doctors go too.
void DropFormerFees(Fees &fees, const Coding &coding, CaseTag from = CaseTag::None, CaseTag to = CaseTag::None);

// The attending doctors were changed: the lists take the new ones in place of the former. What was entered for others
// stays, also where a former one was replaced already.
Fees FollowDoctors(const Fees &entered, const Fees &before, const Fees &now);

std::optional<Fees> ReadSavedFees(Station &station, const QString &admission);

// Without stored fees, the patient's attending doctors
Fees ReadFees(Station &station, const Patient &patient);

// These two run in the caller's transaction
void WriteFees(Station &station, const QString &admission, const Fees &fees);
// Those that nobody has entered: they are proposed anew, for the doctors whom he has by then
void DropProposedFees(Station &station, const Patient &patient);

// With his whole name and, where billing is told it, his role
std::optional<FeeLine> ReadFeeDoctor(Station &station, const QString &doctorId, CaseTag list,
                                     const QString &attendingDoctor);

struct DoctorRole {
    QString id = {};
    QString name = {};
    QColor color = {};
};

// What the doctors are to the insurer. A role that is not there is an empty one; a hospital that uses none has none.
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
