#pragma once

#include "Fees.h"
#include "dialogs/EntryLines.h"
#include "window/Window.h"

namespace Ui {
class FeesFrame;
}

// The three fee lists of the case-rate order, side by side
class FeesFrame : public Guarded<QWidget>
{
    Q_OBJECT

public:
    FeesFrame(Station &station, QWidget *parent);
    ~FeesFrame() override;

    void Load(const Fees &fees);    // of an order, after its coding
    void SetFees(const Fees &fees);
    Fees Entered() const;    // the rows that have a doctor
    void SetAttendingDoctor(const QString &code);
    void Follow(const Coding &coding);
    // A row has another tag, or the order is saved: the fees of a former case rate go, and she is told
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
    QList<FeeLine> m_formerFees;    // of a first case rate that was deleted; they go unless they are entered again
    QString m_attendingDoctor;
    bool m_isLocked = true;    // until the order is read
};
