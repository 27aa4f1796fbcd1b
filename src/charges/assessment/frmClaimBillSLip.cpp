#include "frmClaimBillSLip.h"

#include "ClaimSlips.h"
#include "components/PatientSearch.h"
#include "dialogs/PatientColumn.h"
#include "startup/ActingUser.h"

namespace {

enum Column { Admission };

}

frmClaimBillSLip::frmClaimBillSLip(Station &station, QWidget *parent)
    : ListWindow(station, parent, u"Print Bill Claim Slip"_s, u"No claim slips wait to be printed"_s)
{
    List().SetKey(Admission);
    SetNote(u"Note :  Double-click the item to print the bill claim slip."_s);
    On(&List(), &ListGrid::Chosen, [this](int row) { Print(List().Record(row).Trimmed(Admission)); });
    Load();
}

Result frmClaimBillSLip::Read()
{
    const Result slips = ListClaimSlips(m_station);
    SetPatientColumn(List(), slips, Admission);
    return slips;
}

// Only a slip that was really printed leaves the alert, not one that was only looked at
void frmClaimBillSLip::Print(const QString &admission)
{
    const Patient patient = RequirePatient(m_station, admission);
    const auto user = ConfirmOrGiveUp(
        m_station, this, u"Invalid User Login. \nAre you sure you want to print this bill claim slip?"_s, patient);
    if (!user)
        return;
    SetClaimSlipNurse(m_station, admission, user->id);
    ShowReport(m_station, this, ClaimSlipReport(patient, user->name), windowTitle(),
               {.printed = [&] { MarkClaimSlipPrinted(m_station, admission); }});
}
