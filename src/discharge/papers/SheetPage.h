#pragma once

#include "SheetPatientFrame.h"
#include "window/Window.h"

class AppointmentLines;
class DateEdit;
class MedicineLines;
namespace Ui {
class SheetPage;
}

// Of the patient's return: in January she types last year's
void RequireToCome(Station &station, QWidget *box, const QDate &day);

// The boxes and grids of a discharge sheet of any kind. It reads and saves nothing.
class SheetPage : public Guarded<QWidget>
{
    Q_OBJECT

public:
    SheetPage(Station &station, SheetKind kind, QWidget *parent);
    ~SheetPage() override;

    // Of the sheet with two saves, to be made a tab; otherwise null
    QWidget *MedicationsPage() const { return m_medicationsPage; }

    // Every box anew, so that nothing stays of the patient before
    void Show(const SheetPatient &patient, const SheetEntries &entries, const QDateTime &now);
    void MarkUnknownWords();

    // First in a save: false when a cell refuses what was typed into it
    [[nodiscard]] bool TakeOverTyped();
    SheetEntries Entered() const;
    void ReturnTo(QString SheetEntries::*text);    // which is missing

    bool HasChanges() const;
    void MarkSaved() { m_saved = Entered(); }
    const SheetEntries &Saved() const { return m_saved; }    // what the boxes held then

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
    std::optional<QString> m_noDate;    // what is stored in place of a date, if only empty, until the picker is changed
    SheetEntries m_saved;
};
