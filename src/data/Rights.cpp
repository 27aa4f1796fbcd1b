#include "Rights.h"

#include "Station.h"
#include "platform/database/Database.h"

QStringList ReadNurseRights(Station &station, const QString &employee)
{
    const QString stored = station.database
                               .Value(u"SELECT EmployeeRights FROM STATION..tbNurseUserRights WHERE EmployeeID = ?"_s,
                                      employee.trimmed())
                               .toString();
    QStringList held;
    for (const QString &right : stored.split(u'|').mid(1)) {    // only what follows a "|" counts
        if (!right.trimmed().isEmpty())
            held.append(right.trimmed());
    }
    return held;
}

bool HasNurseRight(Station &station, NurseRight right, const QString &employee)
{
    return ReadNurseRights(station, employee.isEmpty() ? station.user.EmployeeCode : employee)
        .contains(QString::number(int(right)));
}
