#include "Administration.h"

#include "data/Station.h"
#include "data/StationLog.h"
#include "platform/database/Database.h"
#include "platform/messages/Refusal.h"

Result SearchEmployees(Station &station, const QString &name)
{
    return station.database.Call(u"STATION..Quorvin_FindEmployees"_s, AsPattern(name));
}

void SaveNurseRights(Station &station, const QString &employee, const QStringList &held)
{
    const QString stored = u'|' + held.join(u'|');

    if (station.database.Exists(u"SELECT 1 FROM STATION..tbNurseUserRights WHERE EmployeeID = ?"_s, employee))
        station.database.Query(u"UPDATE STATION..tbNurseUserRights SET EmployeeRights = ? WHERE EmployeeID = ?"_s,
                               stored, employee);
    else
        station.database.Query(u"INSERT INTO STATION..tbNurseUserRights (EmployeeID, EmployeeRights) VALUES (?, ?)"_s,
                               employee, stored);
    WriteStationLog(station, employee, u"USER RIGHTS: "_s + stored, station.user.EmployeeCode);
}

void StoreSetting(Database &database, const SettingInfo &setting, const QVariant &value)
{
    if (setting.table == SettingsTable::NurseSetup) {
        if (database.Exists(u"SELECT 1 FROM STATION..tbNurseSetup WHERE Field = ?"_s, setting.field))
            database.Query(u"UPDATE STATION..tbNurseSetup SET value = ?, status = '1' WHERE Field = ?"_s, value,
                           setting.field);
        else
            database.Query(u"INSERT INTO STATION..tbNurseSetup (Field, value, status) VALUES (?, ?, '1')"_s,
                           setting.field, value);
        return;
    }
    QString table = u"PATIENT_DATA..tbHospitalInfo"_s, other = u"STATION..tbNursing_Settings"_s;
    if (setting.table == SettingsTable::NursingSettings)
        std::swap(table, other);
    if (!database.Query(u"SELECT * FROM %1"_s.arg(table)).HasColumn(setting.field))
        table = other;    // some hospitals have the column there, and LoadSettings finds it too
    // Both names are from our own list
    if (!database.Change(u"UPDATE %1 SET [%2] = ?"_s.arg(table, setting.field), value))
        throw Refused({u"The table %1 has no row that could hold %2. Nothing was saved."_s.arg(table, setting.name)});
    if (setting.name == u"AllowZeroOnHand")    // a hospital may have a row that overrules the column
        database.Query(u"UPDATE STATION..tbNurseSetup SET value = ? WHERE Field = 'NurseAllowZeroOnHand'"_s, value);
}

bool IsAdministrationCode(Station &station, const QString &code)
{
    return !station.database.Call(u"STATION..Quorvin_CheckAdministrationCode"_s, code).IsEmpty();
}
