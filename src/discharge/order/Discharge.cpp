#include "Discharge.h"

#include "Leaving.h"
#include "startup/ActingUser.h"
#include "window/Posting.h"

void Discharge(Station &station, QWidget *window, Posting &posting, const Patient &patient,
               const AroundDischarge &around)
{
    if (TellIfRefused(window, CheckDischarge(station, patient.admission)) || (around.before && !around.before()))
        return;
    if (!Ask(window, u"Are you sure you want to discharge %1?"_s.arg(patient.name)))
        return;
    const auto user = ConfirmActingUser(station, window, patient);
    if (!user)
        return;
    posting.Post([&] { return DischargePatient(station, patient.admission, user->id); },
                 [window, after = around.after] {
                     Tell(window, u"Patient successfully discharged."_s);
                     after();
                 });
}
