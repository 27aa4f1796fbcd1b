#include "frmNewPatients.h"

#include "Acknowledgement.h"
#include "components/PatientSearch.h"
#include "data/StationLog.h"
#include "platform/database/Database.h"
#include "platform/look/BusyCursor.h"
#include "platform/messages/Messages.h"
#include "startup/ActingUser.h"
#include "window/AfterSave.h"

using namespace NewPatientColumn;

frmNewPatients::frmNewPatients(Station &station, QWidget *parent)
    : ListWindow(station, parent, u"Acknowledge New Patients"_s, u"No new patients"_s)
{
    List().SetColumns({{HospitalNumber, u"Hosp. No."_s},
                       {Admission, u"Adm. No."_s},
                       {PatientName, u"Patient Name"_s, ColumnStyle::Rest},
                       {Admitted, u"Date/Time Admitted"_s},
                       {Room, u"Room No."_s}});
    List().SetKey(Admission);
    List().SetNameColumn(PatientName, Admission);
    SetNote(u"Note: Acknowledged patients will appear on the patient list."_s);
    AddButton(u"cmdAcknowledge"_s, u"&Acknowledge"_s, [this] { Acknowledge(); });
}

int frmNewPatients::exec()
{
    const bool isRead = Attempt([this] { Load(); });
    return isRead && Count() == 0 ? int(Rejected) : ListWindow::exec();
}

Result frmNewPatients::Read()
{
    return GetNewPatients(m_station);
}

void frmNewPatients::Load()
{
    ListWindow::Load();
    if (Count() > 0)
        return;
    Tell(isVisible() ? this : parentWidget(),
         u"There are no new patients as of this moment. \n\nThis window will be closed."_s);
    reject();
}

void frmNewPatients::Acknowledge()
{
    const auto patient = Selected();
    if (!patient || patient->Trimmed(Admission).isEmpty())
        return Tell(this, u"Please select patient to acknowledge."_s);
    const auto user = ConfirmActingUser(m_station, this, FindPatient(m_station, patient->Trimmed(Admission)));
    if (!user)
        return;

    const QString admission = patient->Trimmed(Admission);
    const QString name = patient->Trimmed(PatientName);
    const auto saved = SaveAcknowledgement(m_station, admission, user->id);
    if (!saved) {
        Tell(this, u"Patient %1 was acknowledged or moved in the meantime."_s.arg(name));
        return Load();
    }

    const QString &visit = saved->visit;
    const auto warnOfBill = [&](const QString &text) {
        TryWriteStationLog(m_station, admission, u"ER BILL MAY BE MISSING: "_s + visit, user->id);
        Tell(this, text.arg(name, visit) + u" Please notify the Billing staff."_s, Icon::Warning);
    };
    if (saved->isInDoubt) {
        warnOfBill(
            u"The connection was lost at the end of the save. If patient %1 has left this list, the emergency room "
            "bill (%2) may not have been added to the patient's account."_s);
        return Load();
    }

    // A bill that cannot be moved must not keep the patient off the list, and so from every treatment
    bool isBilled = visit.isEmpty();
    const auto consolidate = [&] {
        const BusyCursor busy;
        ConsolidateEmergencyBill(m_station, *patient, visit, user->id);
        isBilled = true;
    };
    if (!isBilled)
        AfterSave(m_station, this, consolidate, u"Patient %1 was acknowledged to the station."_s.arg(name));
    TryWriteStationLog(m_station, admission, u"PX ACKNOWLEDGED"_s, user->id);
    if (isBilled)
        Tell(this, u"You have successfully acknowledged patient %1 to the station."_s.arg(name));
    else
        warnOfBill(
            u"Patient %1 was acknowledged to the station, but the emergency room bill (%2) may not have been added "
            "to the patient's account."_s);
    Load();
}
