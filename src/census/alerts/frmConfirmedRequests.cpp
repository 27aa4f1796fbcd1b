#include "frmConfirmedRequests.h"

#include "components/PatientSearch.h"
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

// Each department has columns and titles of its own, which the list shows as they come
Result frmConfirmedRequests::Read()
{
    return m_station.database.Call(m_mode == CL ? u"STATION..Nurse_CheckConfirmedCLRequests"_s
                                                : u"STATION..Nurse_CheckConfirmedORRequests"_s,
                                   m_station.id);
}

void frmConfirmedRequests::Acknowledge()
{
    const auto schedule = Selected();
    if (!schedule)
        return Tell(this, u"Please select request to acknowledge."_s);
    const auto user = ConfirmActingUser(m_station, this, FindPatient(m_station, schedule->Trimmed(Admission)));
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
