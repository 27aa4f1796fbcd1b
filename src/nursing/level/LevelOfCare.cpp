#include "LevelOfCare.h"

#include "data/NurseShifts.h"
#include "data/Patient.h"
#include "data/RoomStation.h"
#include "data/Station.h"
#include "data/StationLog.h"
#include "platform/database/Database.h"
#include "platform/text/Formats.h"

namespace {

const QString ofEntry = u" WHERE IDNum = ? AND CONVERT(varchar(10), Transdate, 101) = ? AND Shift = ?"_s;

// Stores the level of the latest shift as the patient's current one, which the sheets and the station's list print. The
// level that was saved last may be an earlier shift's, entered or corrected late; it only decides between shifts of one
// day whose names tell no hours. A day too far ahead has a mistyped year, and counts as the oldest.
void UpdateCurrentLevel(Station &station, const QString &admission)
{
    const QDate latest = station.database.Now().date().addDays(1);    // that can be entered, for the next shift
    QDate day;
    int hour = -1;
    QVariant level;
    for (const Row &entry : station.database.Query(
             u"SELECT Transdate, Shift, LevelOfCare FROM STATION..tbNurseLOC WHERE IDNum = ? ORDER BY StampDate"_s,
             admission)) {
        const QDate entered = entry.Moment(0).date();
        const QDate entryDay = entered > latest ? QDate() : entered;
        const int entryHour = HoursOf(entry.Text(1)).begin;
        if (entryDay < day || (entryDay == day && entryHour >= 0 && entryHour < hour))
            continue;
        day = entryDay;
        hour = entryHour;
        level = entry.Value(2);
    }
    station.database.Query(u"UPDATE PATIENT_DATA..tbPatient2 SET LevelOfCare = ? WHERE IDNum = ?"_s, level, admission);
}

}

QColor LevelColor(int level)
{
    return QList<QColor>{{0, 192, 192}, {0, 192, 0}, {255, 128, 0}, {255, 0, 0}}.value(level - 1);
}

Refusal LevelAlreadyEntered()
{
    return {u"Level of care for this date and shift was previously entered.\n\n"
            "Please refer to history and use the Edit function to make changes."_s};
}

QString CurrentLevel(Station &station, const QString &admission)
{
    if (!station.settings.ShowLevelOfCare)    // other hospitals have no such column
        return {};
    return station.database.Value(u"SELECT LevelOfCare FROM PATIENT_DATA..tbPatient2 WHERE IDNum = ?"_s, admission)
        .toString()
        .trimmed();
}

Result LoadLevels(Station &station, const QString &admission)
{
    return station.database.Call(u"STATION..LoadPxLOC"_s, admission);
}

QList<RecordField<LevelEntry>> LevelFields()
{
    RecordField<LevelEntry> level = Field(u"Level of care"_s, &LevelEntry::level);
    level.isDecision = true;
    return {level};
}

std::optional<LevelEntry> FindLevel(Station &station, const QString &admission, const LevelEntry &entry)
{
    const Result found = station.database.Query(u"SELECT LevelOfCare FROM STATION..tbNurseLOC"_s + ofEntry, admission,
                                                DateText(entry.date), entry.shift);
    if (found.IsEmpty())
        return std::nullopt;
    return LevelEntry{entry.date, entry.shift, found.First().Integer(0)};
}

void AddLevel(Station &station, const Patient &patient, const LevelEntry &entry, const QString &userId)
{
    const QString roomsStation = GetRoomStation(station, patient.room);
    station.database.Query(
        u"INSERT INTO STATION..tbNurseLOC (IDNum, Transdate, Shift, LevelOfCare, NurseID, StampDate, RoomID, StationID) "
        "VALUES (?, ?, ?, ?, ?, GETDATE(), ?, ?)"_s,
        patient.admission, DateText(entry.date), entry.shift, QString::number(entry.level), userId, patient.room,
        roomsStation);
    UpdateCurrentLevel(station, patient.admission);
}

void ChangeLevel(Station &station, const Patient &patient, const LevelEntry &entry, const QString &userId)
{
    station.database.Query(u"UPDATE STATION..tbNurseLOC SET LevelOfCare = ?, NurseID = ?, StampDate = GETDATE()"_s
                               + ofEntry,
                           QString::number(entry.level), userId, patient.admission, DateText(entry.date), entry.shift);
    UpdateCurrentLevel(station, patient.admission);
}

void DeleteLevel(Station &station, const Patient &patient, const LevelEntry &entry, const QString &userId)
{
    station.database.Query(u"DELETE FROM STATION..tbNurseLOC"_s + ofEntry, patient.admission, DateText(entry.date),
                           entry.shift);
    WriteStationLog(station, patient.admission,
                    u"DELETE LOC: DATE - %1; SHIFT - %2"_s.arg(DateText(entry.date), entry.shift), userId);
    UpdateCurrentLevel(station, patient.admission);
}
