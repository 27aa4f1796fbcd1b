#pragma once

#include "Fees.h"
#include "dialogs/EntryLines.h"
#include "window/Window.h"

namespace Ui {
class FeesFrame;
}

// The doctors' fees of the case-rate order, in three lists: for the first case rate, for the second, and for neither
class FeesFrame : public Guarded<QWidget>
{
    Q_OBJECT

public:
    FeesFrame(Station &station, QWidget *parent);
    ~FeesFrame() override;

    void Load(const Fees &fees);    // of an order that was read; FollowCoding comes first
    void SetFees(const Fees &fees);
    Fees Entered() const;    // the rows that have a doctor
    void SetAttendingDoctor(const QString &code);
    void FollowCoding(const Coding &coding);    // after each change of it
    // Empties the amounts that were entered for a former case rate, and tells the nurse. Called with the old and the
    // new tag when that of a row has changed, and without them before a save.
    void FollowTags(CaseTag from = CaseTag::None, CaseTag to = CaseTag::None);
    void SetLocked(bool on);
    [[nodiscard]] bool TakeOverTyped();

private:
    EntryGrid &Grid(CaseTag list) const;
    EntryLines<FeeLine> &Lines(CaseTag list) const { return *m_lines[int(list)]; }
    Fees AsShown() const;
    void SetUpList(CaseTag list);
    void ShowRoles();
    QColor ColorOf(const FeeLine &line) const;

    EntryResult EnterDoctor(CaseTag list, FeeLine &line, const QString &key);
    EntryResult EnterAmount(CaseTag list, FeeLine &line, const QString &typed);
    void SearchByRole();
    void TakeOverAmounts();

    const std::unique_ptr<Ui::FeesFrame> m_ui;
    const DoctorRoles m_roles;
    std::array<std::unique_ptr<EntryLines<FeeLine>>, 3> m_lines;
    Coding m_coding;
    QList<FeeLine> m_formerFees;    // of a deleted first case rate; FollowTags removes those that are not entered again
    QString m_attendingDoctor;
    bool m_isLocked = true;    // until the order is read
};
