#include "frmTranscriptionStatus.h"

#include "TranscriptionNotes.h"
#include "platform/Messages.h"

#include <QPushButton>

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
    QPushButton *revoke = AddButton(u"cmdOption_0"_s, u"&Revoke"_s, [this] { Revoke(); });
    On(&List(), &ListGrid::CurrentChanged, [revoke](int row) { revoke->setEnabled(row >= 0); });
    On(&List(), &ListGrid::Chosen, [this] { Revoke(); });
    Attempt([this] { Load(); });
}

Result frmTranscriptionStatus::Read()
{
    return ListTranscriptionNotes(m_station, m_patient.admission);
}

void frmTranscriptionStatus::Revoke()
{
    const auto note = Selected();
    if (!note)
        return;
    const QString status = note->Trimmed(NoteColumn::Status);
    if (status == u"REVOKED")
        return Tell(this, u"Can't revoke this transcription. It is already been REVOKED."_s, Icon::Warning);
    if (status.startsWith(u"OR"))
        return Tell(this, u"Can't revoke this transcription. It is already been PROCESSED BY the PHARMACY."_s,
                    Icon::Warning);
    if (!Ask(this, u"Are you sure to revoke this transcription?"_s))
        return;
    RevokeTranscriptionNote(m_station, m_patient.admission, *note);
    Load();
}
