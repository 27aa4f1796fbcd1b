#include "frmConfirmedRequests.h"

#include "platform/Database.h"
#include "platform/Messages.h"
#include "startup/ActingUser.h"

namespace {

enum Column { Admission };

}

frmConfirmedRequests::frmConfirmedRequests(Station &station, Mode mode, QWidget *parent)
    : ListWindow(station, parent, mode == CL ? u"CATHLAB CONFIRMED REQUEST"_s : u"OR CONFIRMED REQUEST"_s,
                 u"No confirmed schedules"_s),
      m_mode(mode)
{
    AddButton(u"cmdAcknowledge_0"_s, u"&Acknowledge"_s, [this] { Acknowledge(); });
    Attempt([this] { Load(); });
}

Result frmConfirmedRequests::Read()
{
    const Result schedules = m_station.database.Call(m_mode == CL ? u"STATION..Nurse_CheckConfirmedCLRequests"_s
                                                                  : u"STATION..Nurse_CheckConfirmedORRequests"_s,
                                                     m_station.id);
    // Each department has titles of its own
    static const QList<int> widths{9, 6, 22, 28, 34, 20};
    QList<GridColumn> columns;
    for (const QString &title : schedules.Columns())
        columns.append({int(columns.size()), title, widths.value(columns.size(), 24)});
    List().SetColumns(columns);
    return schedules;
}

void frmConfirmedRequests::Acknowledge()
{
    const auto schedule = Selected();
    if (!schedule)
        return Tell(this, u"Please select request to acknowledge."_s);
    const auto user = ConfirmActingUser(m_station, this);
    if (!user)
        return;

    Transaction change(m_station.database);
    const QString table = m_mode == CL ? u"SCHEDULE..tbCLSchedule"_s : u"SCHEDULE..tbORScheduleDetails"_s;
    m_station.database.Query(
        u"UPDATE %1 SET isAcknowledge = 1, acknowledgedBy = ? WHERE idNum = ? AND RecordStatus = 'C'"_s.arg(table),
        user->id, schedule->Text(Admission));
    change.Commit();
    Tell(this, u"Succesfully Acknowledged"_s, Icon::Information, u"Quorvin"_s);
    Load();
}
