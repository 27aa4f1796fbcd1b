#include "StatementOfAccount.h"

#include "data/Patient.h"
#include "data/Report.h"
#include "data/ReportPatient.h"
#include "data/Rights.h"
#include "data/Station.h"
#include "platform/Database.h"
#include "platform/Formats.h"

namespace {

// The ledger comes department by department; the last line of each tells its sum
QVariantList Lines(const Result &ledger)
{
    QVariantList lines;
    Money sum;
    for (int i = 0; i < ledger.Count(); ++i) {
        const Row line = ledger[i];
        const auto isOfSameDepartment = [&](int other) {
            return other >= 0 && other < ledger.Count() && ledger[other].Text(u"RevenueID") == line.Text(u"RevenueID");
        };
        sum = (isOfSameDepartment(i - 1) ? sum : Money()) + line.Amount(u"Amount");
        lines.append(QVariantHash{
            {u"IsFirst"_s, !isOfSameDepartment(i - 1)},
            {u"IsLast"_s, !isOfSameDepartment(i + 1)},
            {u"Department"_s, line.Text(u"Department")},
            {u"TransDate"_s, DateText(line.Moment(u"TransDate").date())},
            {u"Description"_s, line.Text(u"Description")},
            {u"RefNum"_s, line.Text(u"RefNum")},
            {u"Quantity"_s, PlainNumber(line.Number(u"Quantity"))},
            {u"Amount"_s, line.Amount(u"Amount").ToDisplay()},
            {u"Sum"_s, sum.ToDisplay()},
        });
    }
    return lines;
}

}

void ShowStatementOfAccount(Station &station, QWidget *parent, const Patient &patient)
{
    const Result ledger = station.database.Call(u"STATION..Quorvin_GetStatementOfAccount"_s, patient.admission);
    Money balance;
    for (const Row &line : ledger)
        balance += line.Amount(u"Amount");

    Report report{u"StatementOfAccountPatientsLedgerByDepartment"_s,
                  {
                      {u"Address"_s, patient.address},
                      {u"AccountNumber"_s, patient.accountNumber},
                      {u"Company"_s, patient.PatientCompanyName},
                      {u"Discharged"_s, DateTimeText(patient.discharged)},
                      {u"RoomRate"_s, patient.roomRate.ToDisplay()},
                      {u"User"_s, station.user.employeename},
                      {u"Lines"_s, Lines(ledger)},
                      {u"Balance"_s, balance.ToDisplay()},
                  }};
    AddPatient(report, patient);
    ShowReport(station, parent, report, u"Statement Of Accounts"_s,
               {HasNurseRight(station, NurseRight::PrintStatement), {}});
}
