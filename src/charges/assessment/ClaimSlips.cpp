#include "ClaimSlips.h"

#include "data/Station.h"
#include "platform/database/Database.h"
#include "platform/text/Formats.h"
#include "window/ReportPatient.h"

Result ListClaimSlips(Station &station)
{
    return station.database.Call(u"STATION..sp_Nurse_Get_Patient_ClaimSlip"_s, station.id);
}

void SetClaimSlipNurse(Station &station, const QString &admission, const QString &user)
{
    station.database.Query(u"UPDATE BILLING..tbBillClaimSlip SET NurseID = ? WHERE IDNum = ?"_s, user, admission);
}

void MarkClaimSlipPrinted(Station &station, const QString &admission)
{
    station.database.Query(u"UPDATE BILLING..tbBillClaimSlip SET status = 'P' WHERE IDNum = ?"_s, admission);
}

Report ClaimSlipReport(const Patient &patient, const QString &printedBy)
{
    Report report{
        u"Bill_Claim_Slip"_s,
        {{u"Billed"_s, DateTimeText(patient.billed)}, {u"Account"_s, patient.account}, {u"PrintedBy"_s, printedBy}}};
    AddPatient(report, patient);
    return report;
}
