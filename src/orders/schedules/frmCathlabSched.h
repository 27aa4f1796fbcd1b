#pragma once

#include "Cathlab.h"
#include "data/Patient.h"
#include "window/Posting.h"
#include "window/Window.h"

// Asks the catheterisation laboratory for a schedule, and shows the station's pending and confirmed ones. The strip
// always names the patient of the entry, who need not be the one for whom the window was opened.
class frmCathlabSched : public Window
{
    Q_OBJECT

public:
    frmCathlabSched(Station &station, const Patient &patient, QWidget *parent);
    ~frmCathlabSched() override;

private:
    void Close() override;
    void SetUpLists();
    ConfirmedView View() const;
    void LoadLists();
    void LoadConfirmed();

    void ShowPatient(const Patient &patient);
    Patient PatientOf(const QString &admission, const QString &hospitalNumber, const QString &name);
    void SetEdited(const QString &number);
    void ResetCathlabEntry();
    void SearchPatient();

    CathlabRequest Entered() const;
    void Save();
    void Update(const CathlabRequest &entered, const QString &userId);
    void StartNext(const QString &outcome);
    void Edit();
    void Revoke();

    struct Controls;
    const std::unique_ptr<Controls> m_ui;
    Patient m_default;    // proposed for each new entry, until the nurse has searched or edited for another
    Patient m_patient;    // without an admission there is none
    QString m_editedRequestNo;
    CathlabRequest m_edited;    // as it was before she changed it
    Posting m_posting{m_station, this};
};
