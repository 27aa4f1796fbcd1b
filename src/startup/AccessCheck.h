#pragma once

#include "ActingUser.h"
#include "data/CurrentUser.h"

class Database;

// Who this user ID and access code belong to, if anybody. The hospital's own login answers.
std::optional<CurrentUser> LogIn(Database &database, const QString &userId, const QString &accessCode);

inline const QString loginRefusedText = u"This user ID and access code do not match."_s;

// Whether a user who was found by this code may act for the station's department, as the hospital sees it.
bool MayActForDepartment(Station &station, const CurrentUser &user, const QString &accessCode);

QString UnauthorizedText(const Station &station);

// LogIn and then MayActForDepartment. Tells the nurse which of them refuses: a mistyped code is no lack of rights.
std::optional<ActingUser> ConfirmAccess(Station &station, QWidget *window, const QString &userId,
                                        const QString &accessCode);
