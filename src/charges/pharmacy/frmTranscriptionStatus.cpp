#include "frmTranscriptionStatus.h"

#include "TranscriptionNotes.h"
#include "data/AfterSave.h"
#include "platform/Messages.h"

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
    if (IsRefused(this, IsNoteRevokeBlocked(note)) || !Ask(this, u"Are you sure to revoke this transcription?"_s))
        return;
    if (Attempt([&] { RevokeTranscriptionNote(m_station, m_patient.admission, note); }))
        AfterSave(
            m_station, this, [this] { Load(); }, u"%1 was revoked."_s.arg(note.Trimmed(NoteColumn::Description)));
    else
        Load();
}
