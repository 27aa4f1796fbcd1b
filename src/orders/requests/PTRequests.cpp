#include "PTRequests.h"

#include "data/Station.h"
#include "data/StationLog.h"
#include "platform/Database.h"

Result LoadPTRequests(Station &station, const QString &admission)
{
    return station.database.Call(u"STATION..LoadPTRequests"_s, admission);
}

PTState StateOfPTRequest(const Row &request)
{
    const QString word = request.Trimmed(PTColumn::Status).toUpper();
    return word == u"PROCESSED" ? PTState::Processed : word == u"CANCELED" ? PTState::Canceled : PTState::Pending;
}

// The table has no place for the name of a doctor who is not in the list
Receipt SavePTRequest(Station &station, const QString &admission, const Doctor &doctor, const QString &remarks,
                      const QString &userId)
{
    station.database.Query(
        u"INSERT INTO STATION..tbNursePTRequestLink (IDNum, NurseID, Remarks, RequestDocID, RequestDate, Status) "
        "VALUES (?, ?, ?, ?, GETDATE(), 'P')"_s,
        admission, userId, doctor.Code == u"0" ? remarks + u" Requesting MD: "_s + doctor.CompleteName : remarks,
        doctor.Code);
    return Receipt::Query(u"SELECT Requestnum FROM STATION..tbNursePTRequestLink WHERE IDNum = ? AND NurseID = ?"_s,
                          {admission, userId});
}

std::optional<Refusal> CheckPTRequestOpen(const Row &request)
{
    const PTState state = StateOfPTRequest(request);
    if (state == PTState::Pending)
        return std::nullopt;
    return Refusal{state == PTState::Processed ? u"Sorry, this item was already processed by Rehabilitation Medicine."_s
                                               : u"Sorry, this item is already canceled."_s};
}

std::optional<Refusal> CancelPTRequest(Station &station, const QString &admission, const QString &number,
                                       const QString &userId)
{
    Transaction change(station.database);
    for (const Row &request : LoadPTRequests(station, admission)) {
        if (const auto refusal = CheckPTRequestOpen(request); refusal && request.Trimmed(PTColumn::Number) == number)
            return refusal;
    }
    if (!station.database.Change(
            u"UPDATE STATION..tbNursePTRequestLink SET Status = 'C' WHERE Requestnum = ? AND IDNum = ?"_s, number,
            admission))
        return Refusal{u"The request was not found. Nothing was canceled."_s, Icon::Warning};
    WriteStationLog(station, admission, u"CANCELED PT REQUEST: "_s + number, userId);
    change.Commit();
    return std::nullopt;
}
