#include "NursesNotesPage.h"

#include "components/PatientSearch.h"
#include "data/NurseShifts.h"
#include "platform/boxes/Edits.h"
#include "platform/boxes/MomentBoxes.h"
#include "platform/boxes/TextLength.h"
#include "platform/database/Database.h"
#include "platform/text/Formats.h"
#include "startup/ActingUser.h"
#include "ui_NursesNotesPage.h"
#include "window/RecordDeletion.h"
#include "window/Report.h"
#include "window/ReportPatient.h"

#include <QAbstractItemView>

namespace {

void ShowShift(QComboBox *box, const QString &shift)
{
    box->setCurrentIndex(box->findText(shift));    // from which the arrow keys go on
    box->setCurrentText(shift);                    // also one that the hospital no longer lists
}

void SetShifts(QComboBox *box, const QStringList &shifts)
{
    const QString text = box->currentText();
    box->clear();
    box->addItems(shifts);
    ShowShift(box, text);
}

// The shift can then only be picked from the list
void LockKeys(QComboBox *box)
{
    box->setFocusPolicy(Qt::NoFocus);
    box->lineEdit()->setFocusPolicy(Qt::NoFocus);
    box->lineEdit()->setReadOnly(true);
}

}

// True names for numbered controls
struct NursesNotesPage::Controls : Ui::NursesNotesPage {
    DateEdit *&day = dtpNotes_0;
    TimeEdit *&time = dtpNotes_1;
    QComboBox *&shift = cboShift_0;
    QPushButton *&save = cmdSaveNotes_0;
    DateEdit *&pastDay = dtpNotes_2;
    TimeEdit *&pastTime = dtpNotes_3;
    QComboBox *&pastShift = cboShift_1;
    QPushButton *&edit = cmdSaveNotes_1;
    QPushButton *&update = cmdSaveNotes_2;
};

NursesNotesPage::NursesNotesPage(Station &station, const Patient &patient, Mode mode, QWidget *parent)
    : ChartPage(station, patient, mode, parent), m_ui(std::make_unique<Controls>())
{
    m_ui->setupUi(this);
    m_written = new MomentBoxes(station.database, m_ui->day, m_ui->time, MomentBoxes::Latest::Now);
    m_pastWritten = new MomentBoxes(station.database, m_ui->pastDay, m_ui->pastTime, MomentBoxes::Latest::Now);
    for (MomentBoxes *moment : {m_written, m_pastWritten})
        moment->SetEarliest(patient.FirstRecordDay());
    m_ui->mshflexPrevNotes->SetColumns({{NotesColumn::Written, u"Date / Time"_s},
                                        {NotesColumn::Shift, u"Day Shift"_s},
                                        {NotesColumn::Nurse, u"Entered By"_s, ColumnStyle::Rest},
                                        {NotesColumn::UserID, u"User ID"_s}});
    m_ui->mshflexPrevNotes->SetEmptyText(u"No notes were written yet"_s);
    for (QComboBox *box : {m_ui->shift, m_ui->pastShift}) {
        box->addItems(UsualShifts());
        box->setLineEdit(new ValueEdit);
        box->lineEdit()->setMaxLength(20);
        WatchLength(*box->lineEdit());    // before it shows a stored one, which may be longer
        box->setCompleter(nullptr);       // it would make "6AM-2PM" of a "6AM"
        if (station.settings.LockNurseShifts)
            LockKeys(box);
    }
    m_proposedShift = m_ui->shift->currentText();
    QSizePolicy keepsItsPlace = m_ui->fraPrevNote->sizePolicy();
    keepsItsPlace.setRetainSizeWhenHidden(true);
    m_ui->fraPrevNote->setSizePolicy(keepsItsPlace);
    m_ui->pagEntry->setEnabled(false);    // until the page is loaded
    m_ui->save->setEnabled(false);
    m_ui->SSNotebookNotes->setTabVisible(0, mode == Editable);
    for (QPushButton *button : {m_ui->edit, m_ui->update, m_ui->cmdDeleteNote})
        button->setVisible(mode == Editable);
    SetNoteEditMode(false);

    On(m_ui->time, &QDateTimeEdit::timeChanged, [this] { FollowTime(m_ui->shift, m_proposedShift, m_ui->time); });
    On(m_ui->pastTime, &QDateTimeEdit::timeChanged,
       [this] { FollowTime(m_ui->pastShift, m_pastProposedShift, m_ui->pastTime); });
    On(m_ui->shift, &QComboBox::activated, [this] { m_proposedShift.clear(); });
    On(m_ui->pastShift, &QComboBox::activated, [this] { m_pastProposedShift.clear(); });
    // When she has chosen a shift in the list, she goes on with the text
    for (const auto chosen : {&QAbstractItemView::pressed, &QAbstractItemView::activated}) {
        On(m_ui->shift->view(), chosen, [this] { m_ui->txtNotesEntry->setFocus(); });
        On(m_ui->pastShift->view(), chosen, [this] { m_ui->txtPrevNotes->setFocus(); });
    }
    On(m_ui->txtNotesEntry, &QPlainTextEdit::textChanged, [this] { m_ui->save->setEnabled(true); });
    // Only when the click has ended, since ShowNote may ask whether the changes to the last note can be lost
    On(m_ui->mshflexPrevNotes, &ListGrid::Picked,
       [this] { QTimer::singleShot(0, this, [this] { Attempt([this] { ShowNote(); }); }); });
    On(m_ui->SSNotebookNotes, &QTabWidget::currentChanged, [this] { ChooseFirstBox(); });
    On(m_ui->save, &QPushButton::clicked, [this] { Save(); });
    On(m_ui->edit, &QPushButton::clicked, [this] { Edit(); });
    On(m_ui->update, &QPushButton::clicked, [this] { Update(); });
    On(m_ui->cmdDeleteNote, &QPushButton::clicked, [this] { Delete(); });
    On(m_ui->cmdNotesPrint, &QPushButton::clicked, [this] { PrintSelection(); });
    On(m_ui->cmdPrintAll, &QPushButton::clicked, [this] { PrintAll(); });
}

NursesNotesPage::~NursesNotesPage() = default;

void NursesNotesPage::Load()
{
    LoadNurseShifts();
    LoadNurseNotes();
}

// When the nurse comes back to this page she finds the box for a new note, unless she was correcting one. On the list
// of past notes, what she types would only search.
void NursesNotesPage::hideEvent(QHideEvent *event)
{
    ChartPage::hideEvent(event);
    if (m_mode == Editable && !m_isEditing && !event->spontaneous() && window()->isVisible())
        m_ui->SSNotebookNotes->setCurrentIndex(0);
}

void NursesNotesPage::LoadNurseShifts()
{
    m_listedShifts = NurseShifts(m_station);
    if (m_listedShifts.isEmpty())
        return AddSiteShiftNames();
    SetShifts(m_ui->shift, m_listedShifts);
    SetShifts(m_ui->pastShift, m_listedShifts);
}

void NursesNotesPage::AddSiteShiftNames()
{
    if (!m_station.settings.IsSite(Site::XJ))
        return;
    // "11PM-7PM" is the hospital's own spelling, under which its notes are stored
    const QStringList shifts = UsualShifts() + QStringList{u"7AM-3PM"_s, u"3PM-11PM"_s, u"11PM-7PM"_s};
    SetShifts(m_ui->shift, shifts);
    SetShifts(m_ui->pastShift, shifts);
}

void NursesNotesPage::LoadNurseNotes()
{
    {
        const QSignalBlocker quiet(m_ui->mshflexPrevNotes);
        m_ui->mshflexPrevNotes->Load([this] { return GetNursesNotes(m_station, m_patient.admission); });
    }
    SelectShownNote();
    if (!m_isEditing)
        ShowNote();

    m_ui->pagEntry->setEnabled(true);
    if (IsNewNoteEmpty() && !m_written->IsChanged())
        ProposeNow();
}

void NursesNotesPage::StartNewNote()
{
    const QString last = m_ui->shift->currentText();
    // The shift follows the time again, unless she has chosen one that only this hospital has
    if (m_ui->shift->findText(last) < 0 || UsualShifts().contains(last))
        m_proposedShift = last;
    ProposeNow();
}

void NursesNotesPage::ProposeNow()
{
    m_written->ProposeNow();
    FollowTime(m_ui->shift, m_proposedShift, m_ui->time);
}

// The shift goes with the time beside it, until the nurse chooses one herself
void NursesNotesPage::FollowTime(QComboBox *shift, QString &proposed, TimeEdit *time)
{
    if (shift->currentText() != proposed)
        return;
    // For an hour after its end a shift is still proposed. But where the next one already stands there, it stays.
    const QTime at = time->time();
    if (at.hour() >= 12 && proposed == ProposedShift(m_listedShifts, at.addSecs(60 * 60)))
        return;
    proposed = ProposedShift(m_listedShifts, at);
    ShowShift(shift, proposed);
}

// The current row of the list is the note that is shown, or none
void NursesNotesPage::SelectShownNote()
{
    const QSignalBlocker quiet(m_ui->mshflexPrevNotes);
    int row = m_listed ? m_ui->mshflexPrevNotes->Count() - 1 : -1;
    while (row >= 0 && m_ui->mshflexPrevNotes->Record(row).Trimmed(NotesColumn::TransNum) != ShownKey())
        --row;
    m_ui->mshflexPrevNotes->SetCurrentRow(row);
}

void NursesNotesPage::ShowNote()
{
    if (IsNoteChanged() && !Ask(this, u"All previous changes on this note will be lost. Continue?"_s, Answer::No))
        return SelectShownNote();

    // Nothing is shown until the note is read, so that no text ever stands beside another note's row
    m_listed.reset();
    SetNoteEditMode(false);
    const auto selected = m_ui->mshflexPrevNotes->Selected();
    const auto note = selected ? FindNursesNote(m_station, selected->Trimmed(NotesColumn::TransNum)) : std::nullopt;
    if (!note)
        return;
    m_pastWritten->Show(note->written);
    ShowShift(m_ui->pastShift, note->shift);
    m_pastProposedShift = ProposedShift(m_listedShifts, note->written.time());
    m_ui->txtPrevNotes->setPlainText(note->text);
    m_ui->lblInfo_13->setText(selected->Trimmed(NotesColumn::Nurse));
    m_listed = selected;
    m_stored = *note;
    m_shown = {note->written, m_ui->pastShift->currentText(), m_ui->txtPrevNotes->toPlainText()};
    SetNoteEditMode(false);
}

void NursesNotesPage::SetNoteEditMode(bool enabled)
{
    m_isEditing = enabled;
    m_ui->fraPrevNote->setVisible(m_listed.has_value());
    m_ui->cmdNotesPrint->setEnabled(m_listed.has_value());
    m_ui->edit->setEnabled(m_listed && !enabled);
    m_ui->update->setEnabled(enabled);
    for (QWidget *field : std::initializer_list<QWidget *>{m_ui->pastDay, m_ui->pastTime, m_ui->pastShift})
        field->setEnabled(enabled);
    m_ui->txtPrevNotes->setReadOnly(!enabled);
    ChooseFirstBox();
}

// Says which box gets the keyboard when the chart turns to the notes. Otherwise it would be the first box in the order
// of the Tab key, which may be on the hidden page of the notebook.
void NursesNotesPage::ChooseFirstBox()
{
    const bool isNew = m_ui->SSNotebookNotes->currentWidget() == m_ui->pagEntry;
    setFocusProxy(isNew ? m_ui->txtNotesEntry : m_isEditing ? m_ui->txtPrevNotes : nullptr);
}

bool NursesNotesPage::HasUnsavedText() const
{
    return !IsNewNoteEmpty() || IsNoteChanged();
}

bool NursesNotesPage::IsNewNoteEmpty() const
{
    return m_ui->txtNotesEntry->toPlainText().trimmed().isEmpty();
}

bool NursesNotesPage::IsNoteChanged() const
{
    return m_isEditing
        && (m_pastWritten->IsChanged() || m_ui->pastShift->currentText() != m_shown.shift
            || m_ui->txtPrevNotes->toPlainText() != m_shown.text);
}

NursesNote NursesNotesPage::Entered()
{
    return {m_pastWritten->Moment(), m_ui->pastShift->currentText(), m_ui->txtPrevNotes->toPlainText()};
}

QString NursesNotesPage::ShownKey() const
{
    return m_listed->Trimmed(NotesColumn::TransNum);
}

void NursesNotesPage::Save()
{
    if (IsNewNoteEmpty()) {
        m_ui->save->setEnabled(false);
        return Tell(this, u"Sorry, no data to save."_s);
    }
    const QDateTime written = m_written->Moment();    // first, since the shift may follow it
    const NursesNote note{written, m_ui->shift->currentText(), m_ui->txtNotesEntry->toPlainText()};
    const auto user = ConfirmActingUser(m_station, this, m_patient);
    if (!user)
        return;
    m_posting.Post([&] { return AddNursesNote(m_station, m_patient.admission, note, user->id); },
                   [this] {
                       m_ui->txtNotesEntry->clear();
                       m_ui->txtNotesEntry->setFocus();
                       StartNewNote();
                       if (!m_isEditing)
                           m_listed.reset();    // or a deletion would mean the one that she has read before
                       LoadNurseNotes();
                   });
}

void NursesNotesPage::Edit()
{
    const auto user = ConfirmActingUser(m_station, this, m_patient);
    if (!user)
        return;
    if (!IsNoteAuthor(m_station, ShownKey(), user->id)) {
        m_ui->edit->setEnabled(m_isEditing);    // while a note is being corrected, its author must be able to sign here
        return Tell(this,
                    u"You are not allowed to edit this notes entered by: "_s + m_listed->Trimmed(NotesColumn::Nurse),
                    Icon::Critical);
    }
    if (!m_isEditing)
        ShowNote();    // as it stands now; its author may have changed it elsewhere
    SetNoteEditMode(m_listed.has_value());
    if (!m_isEditing)
        return;
    m_ui->txtPrevNotes->setFocus();
    m_ui->txtPrevNotes->GoBehind();
}

void NursesNotesPage::Update()
{
    if (!IsNoteAuthor(m_station, ShownKey(), m_station.lastActingUser)) {
        m_ui->edit->setEnabled(true);    // where the author confirms herself again; her text stays
        return Tell(this,
                    u"You are not allowed to edit this note entered by: "_s + m_listed->Trimmed(NotesColumn::Nurse),
                    Icon::Critical);
    }
    const NursesNote entered = Entered();
    if (entered.text.trimmed().isEmpty())
        return Tell(this, u"Sorry, no data to save."_s);
    const QString key = ShownKey();
    const RecordEdit<NursesNote> edit{.admission = m_patient.admission,
                                      .fields = NoteFields(),
                                      .loaded = m_stored,
                                      .entered = TakeChanges(m_stored, NoteFields(), m_shown, entered),
                                      .read = [&] {
                                          return StillStored(FindNursesNote(m_station, key),
                                                             u"This note was deleted by somebody else in the meantime. "
                                                             "Your changes were not saved."_s);
                                      }};
    SaveRecord(
        m_station, this, edit, [&](const NursesNote &note) { ChangeNursesNote(m_station, key, note); },
        [this] {
            m_ui->mshflexPrevNotes->setFocus();
            SetNoteEditMode(false);
            Tell(this, u"Nurses notes successfully updated."_s);
            LoadNurseNotes();
        });
}

void NursesNotesPage::Delete()
{
    if (!m_listed)
        return Tell(this, u"Sorry, no data to delete."_s);
    const QString question = u"Are you sure to delete this note?\n\n%1, %2:\n%3"_s.arg(
        DateTimeText(m_stored.written), m_listed->Trimmed(NotesColumn::Nurse), m_stored.text.simplified().left(400));
    if (!Ask(this, question, Answer::No))
        return;
    const auto user = ConfirmActingUser(m_station, this, m_patient);
    if (!user)
        return;
    const QString admission = m_patient.admission, key = ShownKey();
    const RecordDeletion<NursesNote> deletion{
        .admission = admission,
        .fields = NoteFields(),
        .shown = m_stored,
        .find = [&] { return FindNursesNote(m_station, key); },
        .erase = [&](const NursesNote &note) { DeleteNursesNote(m_station, admission, key, note, user->id); }};
    DeleteRecord(m_station, this, deletion, [this] {
        m_listed.reset();
        SetNoteEditMode(false);
        LoadNurseNotes();
    });
}

void NursesNotesPage::PrintSelection()
{
    Report report{u"NursesNotes"_s};
    AddPatient(report, PatientNow(m_station, m_patient));
    report.AddRows(u"NursesNotes"_s, GetNoteToPrint(m_station, m_patient.admission, ShownKey()));
    ShowReport(m_station, this, report, u"Nurses Notes"_s);
}

void NursesNotesPage::PrintAll()
{
    Report report{u"NursesNotes_PrintAll"_s};
    AddPatient(report, PatientNow(m_station, m_patient));
    report.AddRows(u"NursesNotes"_s, GetNotesToPrint(m_station, m_patient.admission));
    report.values.insert(u"PrintedBy"_s, m_station.user.employeename);
    ShowReport(m_station, this, report, u"Nurses Notes"_s);
}
