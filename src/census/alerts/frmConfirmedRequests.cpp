#include "frmConfirmedRequests.h"

#include "components/PatientSearch.h"
#include "dialogs/PatientColumn.h"
#include "platform/messages/Messages.h"
#include "startup/ActingUser.h"

namespace {

enum Column { Admission };

}

frmConfirmedRequests::frmConfirmedRequests(Station &station, Scheduler scheduler, QWidget *parent)
    : ListWindow(station, parent,
                 scheduler == Scheduler::Cathlab ? u"CATHLAB CONFIRMED REQUEST"_s : u"OR CONFIRMED REQUEST"_s,
                 u"No confirmed schedules"_s),
      m_scheduler(scheduler)
{
    List().SetKey(Admission);
    AddButton(u"cmdAcknowledge_0"_s, u"&Acknowledge"_s, [this] { Acknowledge(); });
    Attempt([this] { Load(); });
}

// Each department has columns and titles of its own
Result frmConfirmedRequests::Read()
{
    const Result schedules = GetConfirmedSchedules(m_station, m_scheduler);
    SetPatientColumn(List(), schedules, Admission);
    for (const Row &schedule : schedules) {
        const QString admission = schedule.Text(Admission);
        m_shown[admission] = ReadWaitingSchedules(m_station, m_scheduler, admission);
    }
    return schedules;
}

void frmConfirmedRequests::Acknowledge()
{
    const auto schedule = Selected();
    if (!schedule)
        return Tell(this, u"Please select request to acknowledge."_s);
    const auto user = ConfirmActingUser(m_station, this, FindPatient(m_station, schedule->Trimmed(Admission)));
    if (!user)
        return;

    bool isFirst = false;
    if (!Attempt([&] {
            const QString admission = schedule->Text(Admission);
            isFirst = AcknowledgeSchedules(m_station, m_scheduler, admission, m_shown[admission], user->id);
        }))
        return Load();
    Tell(this,
         isFirst ? u"Succesfully Acknowledged"_s : u"This schedule was acknowledged or withdrawn in the meantime."_s,
         Icon::Information, u"Quorvin"_s);
    Load();
}
