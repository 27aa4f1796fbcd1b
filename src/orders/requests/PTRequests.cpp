#include "PTRequests.h"

#include "data/Locks.h"
#include "data/Station.h"
#include "data/StationLog.h"
#include "platform/database/Database.h"

Result LoadPTRequests(Station &station, const QString &admission)
{
    return station.database.Call(u"STATION..LoadPTRequests"_s, admission);
}

PTState StateOfPTRequest(const Row &request)
{
    const QString word = request.Trimmed(PTColumn::Status).toUpper();
    return word == u"PROCESSED" ? PTState::Processed : word == u"CANCELED" ? PTState::Canceled : PTState::Pending;
}

// The table has no column for the name of a doctor who is not in the list, so it goes into the remarks
Receipt SavePTRequest(Station &station, const QString &admission, const Doctor &doctor, const QString &remarks,
                      const QString &userId)
{
    const QString text = doctor.Code == u"0" ? remarks + u" Requesting MD: "_s + doctor.CompleteName : remarks;
    station.database.Query(
        u"INSERT INTO STATION..tbNursePTRequestLink (IDNum, NurseID, Remarks, RequestDocID, RequestDate, Status) "
        "VALUES (?, ?, ?, ?, GETDATE(), 'P')"_s,
        admission, userId, text, doctor.Code);
    return Receipt::Query(u"SELECT Requestnum FROM STATION..tbNursePTRequestLink WHERE IDNum = ? AND NurseID = ? "
                          "AND CONVERT(varchar(8000), Remarks) = ?"_s,
                          {admission, userId, text});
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
    const auto findRefusal = [&]() -> std::optional<Refusal> {
        for (const Row &request : LoadPTRequests(station, admission)) {
            if (request.Trimmed(PTColumn::Number) == number)
                return CheckPTRequestOpen(request);
        }
        return std::nullopt;
    };
    Transaction change(station.database);
    LockAdmission(station, admission);
    // The codes in the table are the hospital's own, so only the list can say what is still open
    const QString status = station.database
                               .Value(u"SELECT ISNULL(Status, '') AS Status FROM STATION..tbNursePTRequestLink "
                                      "WHERE Requestnum = ? AND IDNum = ?"_s,
                                      number, admission)
                               .toString();
    if (const auto refusal = findRefusal())
        return refusal;
    if (!station.database.Change(u"UPDATE STATION..tbNursePTRequestLink SET Status = 'C' "
                                 "WHERE Requestnum = ? AND IDNum = ? AND ISNULL(Status, '') = ?"_s,
                                 number, admission, status))
        return findRefusal().value_or(    // the department may have taken it up a moment ago
            Refusal{u"The request was not found. Nothing was canceled."_s, Icon::Warning});
    change.Commit();
    TryWriteStationLog(station, admission, u"CANCELED PT REQUEST: "_s + number, userId);
    return std::nullopt;
}
