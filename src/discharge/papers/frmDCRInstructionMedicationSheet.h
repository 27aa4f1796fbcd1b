#pragma once

#include "DischargeSheet.h"
#include "HomeCarePlan.h"
#include "data/Patient.h"
#include "window/Window.h"

class HomeCarePlanPage;
class SheetPage;
struct Report;

// What a patient takes home: the sheet with instructions and medicines, and the home care plan. A discharge order
// opens it for its admission; without one it begins with the list of the station's patients who are going home.
class frmDCRInstructionMedicationSheet : public Window
{
    Q_OBJECT

public:
    frmDCRInstructionMedicationSheet(Station &station, QWidget *parent);    // from the census
    frmDCRInstructionMedicationSheet(Station &station, SheetOpener opener, const std::optional<QString> &admission,
                                     QWidget *parent);
    ~frmDCRInstructionMedicationSheet() override;

private:
    // What a save of the sheet asks for, and what it says
    struct SaveTexts {
        QList<QString SheetEntries::*> required;
        QString missing, subject, saved;
    };

    void Close() override;
    bool HasEntries() const override;
    void TurnTo(int tab);

    void SetUpList();
    void SetUpButtons();
    void ShowButtons();
    bool Prints() const;
    SaveTexts InstructionsTexts() const;

    void Load();
    void LoadDischargeList();
    void Open(const QString &admission);
    void ForgetPatient();
    void LoadDischargeInstructions(const QDateTime &now);
    void EnablePatientTabs(bool on);

    std::optional<QString> ConfirmSave(const QString &subject);
    void SaveSheet(const SaveTexts &texts, SheetSave save);
    void TellOfOtherFollowUp(const SheetEntries &sheet, const QString &formerDoctor);
    void EndSheet(SheetSave save);
    void SavePlan(SheetSave save);
    void EndPlan(const PlanHead &head, SheetSave save);
    bool Print(const QString &caption, const QString &outcome, const std::function<Report()> &read);
    bool ConfirmLoss();

    struct Controls;
    const std::unique_ptr<Controls> m_ui;
    const SheetKind m_kind;
    const std::optional<QString> m_onlyAdmission;    // of the discharge order that has opened the window
    SheetPage *m_sheet = nullptr;
    HomeCarePlanPage *m_plan = nullptr;
    std::optional<Patient> m_patient;
    std::optional<DischargeSheet> m_loaded;    // without it the sheet cannot be saved
    bool m_isPlanLoaded = false;
    HomeCarePlan m_loadedPlan;
    int m_tab = 0;    // in front
};
