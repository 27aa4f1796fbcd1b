#pragma once

#include "SheetPatientFrame.h"
#include "window/Window.h"

class AppointmentLines;
class DateEdit;
class MedicineLines;
namespace Ui {
class SheetPage;
}

// Refuses a day for the patient's return that has passed. In January a nurse may type last year's date.
void RequireNotPast(Station &station, QWidget *box, const QDate &day);

// The boxes and grids of a discharge sheet of any kind. It reads and saves nothing.
class SheetPage : public Guarded<QWidget>
{
    Q_OBJECT

public:
    SheetPage(Station &station, SheetKind kind, QWidget *parent);
    ~SheetPage() override;

    // The medications' own page on the sheet with two saves, which the window adds as a tab. Otherwise null.
    QWidget *MedicationsPage() const { return m_medicationsPage; }

    // Fills every box anew, so that nothing of the former patient stays
    void Show(const SheetPatient &patient, const SheetEntries &entries, const QDateTime &now);
    void MarkUnknownWords();

    // Must come first in a save. False when a cell refuses what was typed into it.
    [[nodiscard]] bool TakeOverTyped();
    SheetEntries Entered() const;
    void ReturnTo(QString SheetEntries::*text);    // to the box of a text, such as one that is missing

    bool HasChanges() const;
    void MarkSaved() { m_saved = Entered(); }
    const SheetEntries &Saved() const { return m_saved; }    // what the boxes held after Show or the last save

protected:
    void keyPressEvent(QKeyEvent *event) override;

private:
    void SetUpStructured();
    void SetUpTexts();
    void ShowFollowUp(const QString &stored, const QDateTime &now);
    void SearchDoctor();

    const std::unique_ptr<Ui::SheetPage> m_ui;
    const SheetKind m_kind;
    std::unique_ptr<MedicineLines> m_medicines;
    std::unique_ptr<AppointmentLines> m_appointments;
    QWidget *m_medicationsPage = nullptr;
    SheetPatientFrame *m_secondFrame = nullptr;
    // What is stored in place of a follow-up date, perhaps an empty text. Nothing once the picker is changed.
    std::optional<QString> m_noDate;
    SheetEntries m_saved;
};
