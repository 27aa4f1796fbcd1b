#include "frmConfirmedRequests.h"

#include "components/PatientSearch.h"
#include "platform/Messages.h"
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

// Each department has columns and titles of its own, which the list shows as they come. Where one tells the patient's
// name, a doctor's leads to no patient.
Result frmConfirmedRequests::Read()
{
    m_shown = GetConfirmedSchedules(m_station, m_scheduler);
    for (const QString &title : {u"Name"_s, u"Patient"_s, u"PatientName"_s, u"Patient Name"_s}) {
        if (m_shown.HasColumn(title))
            List().SetNameColumn(m_shown.Column(title), Admission);
    }
    return m_shown;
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
            isFirst = AcknowledgeSchedules(m_station, m_scheduler, schedule->Text(Admission), m_shown, user->id);
        }))
        return Load();
    Tell(this, isFirst ? u"Succesfully Acknowledged"_s : u"This schedule was acknowledged in the meantime."_s,
         Icon::Information, u"Quorvin"_s);
    Load();
}
