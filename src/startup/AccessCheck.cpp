#include "AccessCheck.h"

#include "data/Station.h"
#include "platform/database/Database.h"
#include "platform/messages/Messages.h"

std::optional<CurrentUser> LogIn(Database &database, const QString &userId, const QString &accessCode)
{
    const Result found = database.Call(u"STATION..Quorvin_LogIn"_s, userId.trimmed(), accessCode);
    if (found.IsEmpty())
        return std::nullopt;
    const Row user = found.First();
    // A procedure cuts a text that is longer than its parameter, and would find NURSE1 for "NURSE1    HEAD1"
    if (user.Trimmed(u"EmployeeCode").compare(userId.trimmed(), Qt::CaseInsensitive) != 0)
        return std::nullopt;
    return CurrentUser{user.Trimmed(u"EmployeeCode"), user.Trimmed(u"employeename"), user.Trimmed(u"Station"),
                       user.Trimmed(u"FullName")};
}

bool MayActForDepartment(Station &station, const CurrentUser &user, const QString &accessCode)
{
    return !station.database.Call(u"STATION..Quorvin_CheckAccess"_s, user.EmployeeCode, accessCode, station.id)
                .IsEmpty();
}

QString UnauthorizedText(const Station &station)
{
    return u"Unauthorized user for this department(%1-%2)"_s.arg(station.id, station.name);
}

std::optional<ActingUser> ConfirmAccess(Station &station, QWidget *window, const QString &userId,
                                        const QString &accessCode)
{
    const auto user = LogIn(station.database, userId, accessCode);
    if (user && MayActForDepartment(station, *user, accessCode))
        return ActingUser{user->EmployeeCode, user->fullName, {}};
    Tell(window, user ? UnauthorizedText(station) : loginRefusedText, Icon::Warning);
    return std::nullopt;
}
