#include "StatementOfAccount.h"

#include "components/PatientSearch.h"
#include "data/Patient.h"
#include "data/Rights.h"
#include "data/Station.h"
#include "platform/database/Database.h"
#include "platform/text/Formats.h"
#include "window/Report.h"
#include "window/ReportPatient.h"

void ShowStatementOfAccount(Station &station, QWidget *parent, const Patient &shown)
{
    const Patient patient = PatientNow(station, shown);
    const Result ledger = station.database.Call(u"STATION..Quorvin_GetStatementOfAccount"_s, patient.admission);
    Report report{u"StatementOfAccountPatientsLedgerByDepartment"_s,
                  {
                      {u"Address"_s, patient.address},
                      {u"AccountNumber"_s, patient.payerAccount},
                      {u"Company"_s, patient.PatientCompanyName},
                      {u"Discharged"_s, DateTimeText(patient.discharged)},
                      {u"RoomRate"_s, patient.roomRate.ToDisplay()},
                      {u"User"_s, station.user.employeename},
                  }};
    AddPatient(report, patient);
    report.AddGroups(u"Departments"_s, ledger, {.by = u"RevenueID"_s, .amounts = {u"Amount"_s}});
    ShowReport(station, parent, report, u"Statement Of Accounts"_s,
               {HasNurseRight(station, NurseRight::PrintStatement), {}});
}

Money GetOutstandingBalance(Station &station, const QString &admission)
{
    return station.database.Call(u"STATION..Quorvin_GetOutstandingBalance"_s, admission).First().Amount(0);
}
