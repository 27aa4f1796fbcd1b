#include "AccessCheck.h"

#include "data/Names.h"
#include "data/Station.h"
#include "platform/Database.h"

std::optional<CurrentUser> LogIn(Database &database, const QString &userId, const QString &accessCode)
{
    const Result found = database.Call(u"STATION..Quorvin_LogIn"_s, userId.trimmed(), accessCode);
    if (found.IsEmpty())
        return std::nullopt;
    const Row user = found.First();
    return CurrentUser{user.Trimmed(u"EmployeeCode"), user.Trimmed(u"employeename"), user.Trimmed(u"Station")};
}

std::optional<ActingUser> CheckDepartmentAccess(Station &station, const QString &userId, const QString &accessCode)
{
    const Result found = station.database.Call(u"STATION..sp_Check_User_Department_Access"_s, userId.trimmed(),
                                               accessCode, station.id);
    if (found.IsEmpty())
        return std::nullopt;
    const Row user = found.First();
    return ActingUser{userId.trimmed(), FullName(user).trimmed(), {}};
}

QString UnauthorizedText(const Station &station)
{
    return u"Unauthorized user for this department(%1-%2)"_s.arg(station.id, station.name);
}
