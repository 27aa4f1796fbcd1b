#include "Rights.h"

#include "Station.h"
#include "platform/Database.h"

bool HasNurseRight(Station &station, NurseRight right, const QString &employee)
{
    const QString id = employee.isEmpty() ? station.user.EmployeeCode : employee;
    const QString rights
        = station.database
              .Value(u"SELECT EmployeeRights FROM STATION..tbNurseUserRights WHERE EmployeeID = ?"_s, id.trimmed())
              .toString();
    const QStringList held = rights.split(u'|').mid(1);    // the list begins with a "|"
    return std::any_of(held.begin(), held.end(),
                       [right](const QString &one) { return one.trimmed() == QString::number(int(right)); });
}
