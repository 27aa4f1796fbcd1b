#include "BeginSave.h"

#include "data/Locks.h"
#include "data/Station.h"
#include "platform/database/Database.h"

PatientMoved::PatientMoved(const QString &where)
    : Refused(
        {where + u"\n\nNothing was saved. Please close this window and open it again, so that the new room counts."_s}),
      where(where)
{
}

void RequireSameRoom(Station &station, const Patient &patient, MayChangeRoom mayChangeRoom)
{
    if (patient.room.isEmpty())
        return;
    const Result room = station.database.Call(u"STATION..Nurse_CheckPatientRoom"_s, patient.admission,
                                              patient.hospitalNumber, patient.room);
    if (room.IsEmpty()
        || (mayChangeRoom == MayChangeRoom::Yes && room.First().Trimmed(u"StationID") == patient.stationId))
        return;
    throw PatientMoved(u"Patient was transferred to room %1  -%2."_s.arg(room.First().Text(u"RoomID"),
                                                                         room.First().Text(u"StationID")));
}

void BeginSave(Station &station, const Patient &patient, const SaveTests &tests)
{
    const auto require = [](const std::optional<Refusal> &refusal) {
        if (refusal)
            throw Refused(*refusal);
    };
    LockAdmission(station, patient.admission);
    if (tests.dependsOnStation)
        RequireSameRoom(station, patient, MayChangeRoom::Yes);
    for (const RequestGate &gate : tests.gates)
        require(CheckGate(station, patient, gate));
    for (const SaveTests::Test &test : tests.others)
        require(test());
}
