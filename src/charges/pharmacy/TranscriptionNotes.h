#pragma once

#include "platform/database/Result.h"
#include "platform/messages/Refusal.h"

struct Station;

namespace NoteColumn {
enum { Number, PatientName, Code, Description, Assessment, Amount, Status };
}
Result ListTranscriptionNotes(Station &station, const QString &admission);

// Refused where the note is revoked already, or the pharmacy has processed it
std::optional<Refusal> CheckNoteRevocation(const Row &note);

// Takes back every pending note of that code and assessment number. Refused when the pharmacy has been quicker.
void RevokeTranscriptionNote(Station &station, const QString &admission, const Row &note);
