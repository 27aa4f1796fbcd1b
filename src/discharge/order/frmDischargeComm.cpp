#include "frmDischargeComm.h"

#include "Discharge.h"
#include "components/PatientSearch.h"

frmDischargeComm::frmDischargeComm(Station &station, ToDischarge which, QWidget *parent)
    : ListWindow(station, parent,
                 which == ToDischarge::Paid ? u"Patients Who Have Paid"_s : u"Patients Ready for Discharge"_s,
                 u"No patient waits to be discharged"_s),
      m_which(which)
{
    List().SetColumns({{u"IDNum", u"Adm. No."_s},
                       {u"Patient", u"Patient Name"_s, ColumnStyle::Rest},
                       {u"RoomID", u"Room"_s},
                       {u"BillingDate", u"Billing Date"_s}});
    List().SetKey(u"IDNum");
    List().SetNameColumn(u"Patient", u"IDNum");
    AddRowButton(u"cmdDischarge"_s, u"&Discharge"_s, [this](const Row &listed) { DischargeSelected(listed); });
    Load();
}

Result frmDischargeComm::Read()
{
    return ReadPatientsToDischarge(m_station, m_which);
}

void frmDischargeComm::DischargeSelected(const Row &listed)
{
    const Patient patient = RequirePatient(m_station, listed.Trimmed(u"IDNum"));
    Discharge(m_station, this, m_posting, patient, {.after = [this] { Load(); }});
}
