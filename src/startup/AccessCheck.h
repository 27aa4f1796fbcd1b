#pragma once

#include "ActingUser.h"
#include "data/CurrentUser.h"

class Database;

// The login component: who this user ID and access code belong to, if anybody.
std::optional<CurrentUser> LogIn(Database &database, const QString &userId, const QString &accessCode);

inline const QString loginRefusedText = u"This user ID and access code do not match."_s;

// Whether the pair may act for the station's department, as the hospital sees it.
std::optional<ActingUser> CheckDepartmentAccess(Station &station, const QString &userId, const QString &accessCode);

QString UnauthorizedText(const Station &station);
// Of a pair that may not: a mistyped code is no lack of rights
QString RefusedAccessText(const Station &station, const QString &userId, const QString &accessCode);
