#include "HomeMeds.h"

#include "data/Account.h"
#include "data/Requests.h"
#include "data/Station.h"
#include "dialogs/BeginSave.h"
#include "platform/database/Database.h"

QList<HomeMed> ListHomeMeds(Station &station, const Patient &patient)
{
    enum { Department, Item, Description, Quantity, Amount };
    const Result found = station.database.Call(u"STATION..List_AllTakeHomeMeds"_s, patient.hospitalNumber,
                                               patient.admission, station.id);
    const int last = int(found.Columns().size()) - 1;    // a hospital may have more columns before the last two
    QList<HomeMed> medicines;
    for (const Row &line : found) {
        medicines.append({.department = line.Trimmed(Department),
                          .item = line.Trimmed(Item),
                          .description = line.Trimmed(Description),
                          .quantity = line.Number(Quantity),
                          .amount = line.Amount(Amount),
                          .status = line.Trimmed(last - 1),
                          .request = line.Trimmed(last)});
    }
    return medicines;
}

void RevokeHomeMed(Station &station, const Patient &patient, const QString &request, const QString &userId)
{
    Transaction change(station.database);
    BeginSave(station, patient,
              {.others = {[&] { return CheckAccountOpen(station, patient.admission); },
                          [&] { return IsRequestRevokeBlocked(station, request); }}});
    const bool isRevoked = station.database.Change(
        u"UPDATE STATION..TBNURSEHOMEMEDS SET RECORDSTATUS = 'R', REVOKE_USERID = ?, REVOKE_DATE = GETDATE(), "
        "REVOKE_STATIONID = ? WHERE REQUESTNUM = ? AND ISNULL(RECORDSTATUS, '') NOT IN ('R', 'X')"_s,
        userId, station.id, request);
    if (!isRevoked)    // the pharmacy may have decided a moment ago
        throw Refused(IsRequestRevokeBlocked(station, request)
                          .value_or(Refusal{u"The request %1 was not found."_s.arg(request), Icon::Warning}));
    change.Commit();
}
