#pragma once

#include "platform/Result.h"

struct Station;

namespace NoteColumn {
enum { Number, PatientName, Code, Description, Assessment, Amount, Status };
}
Result ListTranscriptionNotes(Station &station, const QString &admission);

// Takes back every pending note of that code and assessment number
void RevokeTranscriptionNote(Station &station, const QString &admission, const Row &note);
