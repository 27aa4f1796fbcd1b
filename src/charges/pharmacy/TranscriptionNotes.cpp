#include "TranscriptionNotes.h"

#include "data/Station.h"
#include "platform/Database.h"

Result ListTranscriptionNotes(Station &station, const QString &admission)
{
    return station.database.Call(u"STATION..sp_Nurse_TranscriptionStatus"_s, admission.trimmed());
}

void RevokeTranscriptionNote(Station &station, const QString &admission, const Row &note)
{
    station.database.Call(u"STATION..sp_Nurse_RevokeTranscriptionNotes"_s, admission.trimmed(),
                          note.Trimmed(NoteColumn::Code), note.Trimmed(NoteColumn::Assessment));
}
