#pragma once

#include "platform/database/Result.h"

class Database;
struct SettingInfo;
struct Station;

bool IsAdministrationCode(Station &station, const QString &code);

Result SearchEmployees(Station &station, const QString &name);    // EmployeeID, Name

// Replaces all rights of the employee, in the caller's transaction
void SaveNurseRights(Station &station, const QString &employee, const QStringList &held);

// Refused where the setting's table has no row
void StoreSetting(Database &database, const SettingInfo &setting, const QVariant &value);
