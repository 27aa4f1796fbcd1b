#include "OxygenTanks.h"

#include "PostCharges.h"
#include "data/Account.h"
#include "data/DepartmentCodes.h"
#include "data/Locks.h"
#include "data/Station.h"
#include "platform/database/Database.h"
#include "platform/text/Formats.h"

bool IsTankItem(const Settings &settings, const QString &department, const QString &item)
{
    return settings.AllowOpenCloseTank && department == Dept::Oxygen && item == settings.OXTankItemCode.trimmed();
}

bool HasOpenTank(Station &station, const QString &admission)
{
    return station.database.Exists(u"SELECT 1 AS Found FROM STATION..tbOpenCloseTank WHERE IDNum = ? AND Status = 1"_s,
                                   admission);
}

Refusal TankStillOpen()
{
    return {u"Sorry, patient still has an open oxygen tank."_s, Icon::Critical, u"Warning"_s};
}

bool IsTankRecorded(Station &station, const QString &admission, const QString &slip)
{
    return station.database.Exists(u"SELECT 1 AS Found FROM STATION..tbOpenCloseTank WHERE IDNum = ? AND RefNum = ?"_s,
                                   admission, slip);
}

bool IsTankClosed(Station &station, const QString &admission, const QString &slip)
{
    return !station.database.Exists(
        u"SELECT 1 AS Found FROM STATION..tbOpenCloseTank WHERE IDNum = ? AND RefNum = ? AND Status = 1"_s, admission,
        slip);
}

Refusal TankAlreadyClosed()
{
    return {u"Sorry, this tank is already closed."_s, Icon::Critical, u"Warning"_s};
}

void OpenTank(Station &station, const SlipHead &slip, const ChargeLine &line)
{
    Database &database = station.database;
    const QString &admission = slip.patient.admission;
    if (HasOpenTank(station, admission))
        throw Refused(TankStillOpen());
    database.Call(u"STATION..sp_OpenCloseTank"_s, station.id, slip.patient.hospitalNumber, admission, line.code,
                  DateTimeText(slip.moment), slip.user, u"0"_s);
    database.Query(
        u"UPDATE STATION..tbOpenCloseTank SET RefNum = ?, Quantity = ?, Amount = ? WHERE IDNum = ? AND Status = 1"_s,
        slip.number, line.quantity.value_or(0), line.price.value_or(Money()), admission);
    if (!station.settings.PipeOXNoInitialCharge)
        return;
    database.Query(u"UPDATE STATION..tbNurseLogBook SET Amount = 0 WHERE IDNum = ? AND ReferenceNum = ? AND ItemID = ? "
                   "AND RevenueID = ?"_s,
                   admission, slip.number, line.code, line.department);
    database.Call(u"STATION..Quorvin_WaiveCharge"_s, admission, slip.number, line.department, line.code);
}

void MarkTankClosed(Station &station, const QString &admission, const QString &slip, const QString &user)
{
    station.database.Query(u"UPDATE STATION..tbOpenCloseTank SET CloseBy = ?, Status = '0', ClosingTime = GETDATE() "
                           "WHERE IDNum = ? AND RefNum = ? AND Status = 1"_s,
                           user, admission, slip);
}

Receipt CloseTank(Station &station, const QString &admission, const QString &slip, const QString &user)
{
    LockAdmission(station, admission);
    if (const auto closed = CheckAccountOpen(station, admission))
        throw Refused(*closed);
    if (IsTankClosed(station, admission, slip))
        throw Refused(TankAlreadyClosed());
    station.database.Call(u"STATION..Nurse_ComputePipeOxygen"_s, admission);
    MarkTankClosed(station, admission, slip, user);    // unless the hospital's procedure has done so itself
    return Receipt::Query(
        u"SELECT RefNum FROM STATION..tbOpenCloseTank WHERE IDNum = ? AND RefNum = ? AND Status = 0"_s,
        {admission, slip});
}
