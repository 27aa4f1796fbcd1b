#include "frmTranscriptionStatus.h"

#include "TranscriptionNotes.h"
#include "platform/messages/Messages.h"
#include "window/AfterSave.h"

namespace {

// The hospital revokes all pending lines of an item on one note, and a generic may stand there twice
int CountRevokedWith(const ListGrid &notes, const Row &note)
{
    int count = 0;
    for (int row = 0; row < notes.Count(); ++row) {
        const Row other = notes.Record(row);
        const auto isSame = [&](int column) { return other.Trimmed(column) == note.Trimmed(column); };
        count += isSame(NoteColumn::Code) && isSame(NoteColumn::Assessment) && !CheckNoteRevocation(other);
    }
    return count;
}

}

frmTranscriptionStatus::frmTranscriptionStatus(Station &station, const Patient &patient, QWidget *parent)
    : ListWindow(station, parent, u"Transcription Status"_s, u"No transcription notes"_s), m_patient(patient)
{
    NamePatient(patient);
    List().SetColumns({{NoteColumn::Number, u"TRANSNUM"_s},
                       {NoteColumn::PatientName, u"PATIENT NAME"_s},
                       {NoteColumn::Code, u"CODE"_s},
                       {NoteColumn::Description, u"DESCRIPTION"_s, ColumnStyle::Rest},
                       {NoteColumn::Assessment, u"ASSESS #"_s},
                       {NoteColumn::Status, u"STATUS"_s}});
    List().SetKey(NoteColumn::Number);
    List().SetNameColumn(NoteColumn::Description);    // his own name stands in every row
    List().SetStartRow(ListGrid::StartRow::None);     // one Enter too many revokes nothing
    SetNote(u"Double click the request to cancel/revoke."_s);
    AddRowButton(u"cmdOption_0"_s, u"&Revoke"_s, [this](const Row &note) { Revoke(note); });
    On(&List(), &ListGrid::Chosen, [this](int row) { Revoke(List().Record(row)); });
    Attempt([this] { Load(); });
}

Result frmTranscriptionStatus::Read()
{
    return ListTranscriptionNotes(m_station, m_patient.admission);
}

void frmTranscriptionStatus::Revoke(const Row &note)
{
    if (TellIfRefused(this, CheckNoteRevocation(note)))
        return;
    const QString medicine = note.Trimmed(NoteColumn::Description);
    QString question = u"Are you sure to revoke this transcription?\n\n"_s + medicine;
    if (const int count = CountRevokedWith(List(), note); count > 1)
        question
            += u"\n\nThe %1 lines of %2 on this note are revoked together."_s.arg(QString::number(count), medicine);
    if (!Ask(this, question))
        return;
    if (Attempt([&] { RevokeTranscriptionNote(m_station, m_patient.admission, note); }))
        AfterSave(
            m_station, this, [this] { Load(); }, u"%1 was revoked."_s.arg(medicine));
    else
        Load();
}
