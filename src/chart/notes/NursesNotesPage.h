#pragma once

#include "dialogs/ChartPage.h"
#include "nursing/NursesNotes.h"
#include "window/Posting.h"

class MomentBoxes;
class QComboBox;
class TimeEdit;

// The nurses' notes of an admission: one page to write a new one, one to read the past ones. Only its author may
// correct a note.
class NursesNotesPage : public ChartPage
{
    Q_OBJECT

public:
    NursesNotesPage(Station &station, const Patient &patient, Mode mode, QWidget *parent);
    ~NursesNotesPage() override;

    void Load() override;
    bool HasUnsavedText() const override;
    bool KeepsTypedText() const override { return true; }

protected:
    void hideEvent(QHideEvent *event) override;

private:
    void LoadNurseShifts();
    void AddSiteShiftNames();
    void LoadNurseNotes();
    void StartNewNote();
    void ProposeNow();
    void FollowTime(QComboBox *shift, QString &proposed, TimeEdit *time);
    void SelectShownNote();
    void ShowNote();
    void SetNoteEditMode(bool enabled);
    void ChooseFirstBox();

    void Save();
    void Edit();
    void Update();
    void Delete();
    void PrintSelection();
    void PrintAll();

    bool IsNewNoteEmpty() const;
    bool IsNoteChanged() const;
    NursesNote Entered();
    QString ShownKey() const;

    struct Controls;
    const std::unique_ptr<Controls> m_ui;
    QStringList m_listedShifts;     // none where the hospital keeps no list
    std::optional<Row> m_listed;    // the past note that is shown, as the list has it
    NursesNote m_stored;
    NursesNote m_shown;    // what the boxes held before the nurse changed it
    MomentBoxes *m_written, *m_pastWritten;
    QString m_proposedShift, m_pastProposedShift;    // empty once the nurse has chosen
    bool m_isEditing = false;
    Posting m_posting{m_station, this};
};
