#include "frmClaimBillSLip.h"

#include "ClaimSlips.h"
#include "components/PatientSearch.h"
#include "data/AfterSave.h"
#include "startup/ActingUser.h"

frmClaimBillSLip::frmClaimBillSLip(Station &station, QWidget *parent)
    : ListWindow(station, parent, u"Print Bill Claim Slip"_s, u"No claim slips wait to be printed"_s)
{
    List().SetKey(0);
    SetNote(u"Note :  Double-click the item to print the bill claim slip."_s);
    On(&List(), &ListGrid::Chosen, [this](int row) { Print(List().Record(row).Trimmed(0)); });
    Load();
}

Result frmClaimBillSLip::Read()
{
    return ListClaimSlips(m_station);
}

// A slip that could not be shown stays on the alert
void frmClaimBillSLip::Print(const QString &admission)
{
    const Patient patient = RequirePatient(m_station, admission);
    const auto user = ConfirmOrGiveUp(
        m_station, this, u"Invalid User Login. \nAre you sure you want to print this bill claim slip?"_s, patient);
    if (!user)
        return;
    SetClaimSlipNurse(m_station, admission, user->id);
    if (ShowReport(m_station, this, ClaimSlipReport(patient, user->name), windowTitle()) != ReportOutcome::Failed)
        AfterSave(
            m_station, this, [&] { MarkClaimSlipPrinted(m_station, admission); },
            u"The claim slip was saved under your name and shown. Only its mark as printed is missing, so it stays on "
            "this list."_s);
}
