#include "NurseShifts.h"

#include "Station.h"
#include "platform/Database.h"

QStringList NurseShifts(Station &station)
{
    QStringList shifts;
    try {
        for (const Row &row :
             station.database.Query(u"SELECT DISTINCT Shift FROM STATION..tbNurseShifts WHERE Status = '1'"_s))
            shifts.append(row.Text(u"Shift"));
    } catch (const DatabaseError &) {
        // Without the table notes are written under the usual shifts
    }
    return shifts;
}
