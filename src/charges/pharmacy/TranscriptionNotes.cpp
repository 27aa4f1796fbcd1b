#include "TranscriptionNotes.h"

#include "data/Locks.h"
#include "data/Station.h"
#include "platform/database/Database.h"

namespace {

const QString alreadyProcessed = u"Can't revoke this transcription. It is already been PROCESSED BY the PHARMACY."_s;

bool IsProcessed(const Row &note)
{
    return note.Trimmed(NoteColumn::Status).startsWith(u"OR");
}

}

Result ListTranscriptionNotes(Station &station, const QString &admission)
{
    return station.database.Call(u"STATION..sp_Nurse_TranscriptionStatus"_s, admission.trimmed());
}

std::optional<Refusal> CheckNoteRevocation(const Row &note)
{
    if (note.Trimmed(NoteColumn::Status) == u"REVOKED")
        return Refusal{u"Can't revoke this transcription. It is already been REVOKED."_s, Icon::Warning};
    if (IsProcessed(note))
        return Refusal{alreadyProcessed, Icon::Warning};
    return std::nullopt;
}

void RevokeTranscriptionNote(Station &station, const QString &admission, const Row &note)
{
    Transaction change(station.database);
    LockAdmission(station, admission);
    station.database.Call(u"STATION..sp_Nurse_RevokeTranscriptionNotes"_s, admission.trimmed(),
                          note.Trimmed(NoteColumn::Code), note.Trimmed(NoteColumn::Assessment));
    // The procedure does not say whether it changed anything
    for (const Row &now : ListTranscriptionNotes(station, admission)) {
        // The number alone may be that of all medicines of a save
        const auto isSame = [&](int column) { return now.Trimmed(column) == note.Trimmed(column); };
        if (isSame(NoteColumn::Number) && isSame(NoteColumn::Code) && isSame(NoteColumn::Assessment)
            && IsProcessed(now))
            throw Refused({alreadyProcessed, Icon::Warning});
    }
    change.Commit();
}
