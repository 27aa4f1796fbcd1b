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

    // Every box anew; a date that the plan lacks is now
    void Show(const SheetPatient &patient, const HomeCarePlan &plan, const QDateTime &now);

    // To the doctor and the day that stand there, unless the stored plan has its own
    void FollowSheet(const SheetEntries &sheet, const HomeCarePlan &stored);
    void TakeOverTyped();    // before a save
    PlanHead Head() const;
    HomeCarePlan Entered() const;

    bool HasChanges() const;
    void MarkSaved() { m_saved = Entered(); }
    const HomeCarePlan &Saved() const { return m_saved; }    // what the boxes held then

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
    QString m_searched;          // what the search box held then, or has found
    QDate m_proposedFollowUp;    // until she picks one
    HomeCarePlan m_saved;
};
