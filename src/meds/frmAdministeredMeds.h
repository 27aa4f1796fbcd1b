#pragma once

#include "Medicines.h"
#include "startup/ActingUser.h"
#include "window/Posting.h"
#include "window/Window.h"

class MomentBoxes;
struct Refusal;

// What was issued to the patient and what was given of it. Everything that is entered here is for the selected
// medicine: the one that the nurse last took by a click or Enter. Going to another row only deselects it while nothing
// is entered.
class frmAdministeredMeds : public Window
{
    Q_OBJECT

public:
    frmAdministeredMeds(Station &station, const Patient &patient, const ActingUser &user, QWidget *parent);
    ~frmAdministeredMeds() override;

protected:
    bool HasEntries() const override;
    bool eventFilter(QObject *watched, QEvent *event) override;
    void keyPressEvent(QKeyEvent *event) override;
    QWidget *FindBoxFor(QChar sign) override;

private:
    void SetUpLists();
    bool LeaveList(QKeyEvent &key);
    void SetUpDoseEntry();
    void SetUpCorrections();

    void Load();
    void LoadList();
    void LoadKeepingEntries(const Medicine &medicine);
    void EnableForList();
    void Deselect();
    void Select(int row);
    void Show(int row, const QString &transaction = {});    // the request that is chosen in it, or else the first
    void SelectTransaction(int row);
    void ShowSelected();
    std::optional<Medicine> Selected() const;
    Medicine RequireSelected() const;
    int FindAvailable(const QString &code) const;

    bool HasDose() const;
    void ClearDose();
    bool TellIfUsedUp(const std::optional<Medicine> &medicine);
    void EnterAdvancedQuantity();
    QString DescribeDoseAt(const QDateTime &given, const Medicine &medicine) const;
    bool ConfirmDose(const Dose &dose, const Medicine &medicine);
    void SaveDose();

    bool HasCorrection(const Medicine &medicine) const;
    bool HasUnusedEntry(const Medicine &medicine) const;
    static Refusal OtherEntryUnsaved();
    void ShowOrderDate(const QDateTime &ordered);
    void ShowFromPatient();
    void EnableCorrections();
    void SaveCorrections();
    void ShowUnused();
    void SaveUnused();

    void PrintSheetPerShift();

    struct Controls;
    const std::unique_ptr<Controls> m_ui;
    const Patient m_patient;
    ActingUser m_user;    // who confirmed last
    MomentBoxes *m_given, *m_ordered;
    int m_selectedRow = -1;
    std::optional<AdvancedEntry> m_advanced;    // waits for the dose to be saved
    bool m_isEntryKept = false;                 // by LoadKeepingEntries
    Posting m_posting{m_station, this};
};
