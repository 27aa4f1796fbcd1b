#include "NursesNotes.h"

#include "data/Locks.h"
#include "data/Station.h"
#include "data/StationLog.h"
#include "platform/database/Database.h"
#include "platform/database/Rows.h"
#include "platform/text/Formats.h"

namespace {

// The hospital's other programs expect no apostrophe
QString StoredText(QString text)
{
    return WithCrLf(text.replace(u'\'', u'`'));
}

}

Result GetNursesNotes(Station &station, const QString &admission)
{
    return station.database.Call(u"STATION..Nurse_GetNotes"_s, admission);
}

Result GetNotesToPrint(Station &station, const QString &admission)
{
    return WithTimes(station.database.Call(u"STATION..Quorvin_GetNursesNotes"_s, admission), u"Transdate"_s);
}

Result GetNoteToPrint(Station &station, const QString &admission, const QString &transNum)
{
    return WithTimes(station.database.Call(u"STATION..Quorvin_GetNursesNotes"_s, admission, transNum), u"Transdate"_s);
}

QList<RecordField<NursesNote>> NoteFields()
{
    return {Field(u"Date and time"_s, &NursesNote::written), Field(u"Shift"_s, &NursesNote::shift),
            Field(u"Note"_s, &NursesNote::text)};
}

std::optional<NursesNote> FindNursesNote(Station &station, const QString &transNum)
{
    const Result found = station.database.Query(
        u"SELECT Transdate, Dayshift, Notes FROM STATION..tbNurseNotes WHERE TransNum = ?"_s, transNum);
    if (found.IsEmpty())
        return std::nullopt;
    return NursesNote{found.First().Moment(u"Transdate"), found.First().Text(u"Dayshift"),
                      found.First().Text(u"Notes")};
}

bool IsNoteAuthor(Station &station, const QString &transNum, const QString &userId)
{
    return station.database.Exists(u"SELECT 1 FROM STATION..tbNurseNotes WHERE TransNum = ? AND UserID = ?"_s, transNum,
                                   userId);
}

Receipt AddNursesNote(Station &station, const QString &admission, const NursesNote &note, const QString &userId)
{
    LockAdmission(station, admission);
    station.database.Call(u"STATION..Nurse_SaveNursingNotes"_s, admission, DateTimeText(note.written),
                          StoredText(note.text), note.shift, userId, station.id);
    return Receipt::Call(u"STATION..Quorvin_FindPostedNote"_s,
                         {admission, DateTimeText(note.written), userId, station.id});
}

void ChangeNursesNote(Station &station, const QString &transNum, const NursesNote &note)
{
    station.database.Call(u"STATION..sp_Nurse_Update_NurseNotes_New"_s, note.shift, DateTimeText(note.written),
                          StoredText(note.text), transNum);
}

void DeleteNursesNote(Station &station, const QString &admission, const QString &transNum, const NursesNote &note,
                      const QString &userId)
{
    station.database.Query(u"DELETE FROM STATION..tbNurseNotes WHERE TransNum = ?"_s, transNum);
    WriteStationLog(station, admission, u"DELETED NURSE NOTES: "_s + StoredText(note.text), userId);
}
