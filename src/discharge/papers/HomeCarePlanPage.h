#pragma once

#include "CareBoxes.h"
#include "SheetPatientFrame.h"
#include "window/Window.h"

namespace Ui {
class HomeCarePlanPage;
}

// The boxes of the home care plan, on every kind of sheet. It saves nothing.
class HomeCarePlanPage : public Guarded<QWidget>
{
    Q_OBJECT

public:
    HomeCarePlanPage(Station &station, SheetKind kind, QWidget *parent);
    ~HomeCarePlanPage() override;

    // Fills every box anew. In place of a date that the plan lacks it proposes today.
    void Show(const SheetPatient &patient, const HomeCarePlan &plan, const QDateTime &now);

    // Proposes the follow-up doctor and day of the discharge sheet, where the plan has none of its own
    void FollowSheet(const SheetEntries &sheet, const HomeCarePlan &stored);
    void TakeOverTyped();    // before a save
    PlanHead Head() const;
    HomeCarePlan Entered() const;

    bool HasChanges() const;
    void MarkSaved() { m_saved = Entered(); }
    const HomeCarePlan &Saved() const { return m_saved; }    // what the boxes held after Show or the last save

protected:
    void keyPressEvent(QKeyEvent *event) override;
    bool focusNextPrevChild(bool next) override;

private:
    CareBoxes Texts() const;
    bool HasUnsearched() const;
    void ShowTemplate(const QString &code, const QString &title);
    void SearchTemplate();
    void SearchDoctor(const QString &key);

    const std::unique_ptr<Ui::HomeCarePlanPage> m_ui;
    QString m_templateCode;
    QString m_searched;          // the text of the search box that was last searched for or found
    QDate m_proposedFollowUp;    // until the nurse picks a day
    HomeCarePlan m_saved;
};
