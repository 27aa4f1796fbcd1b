#include "ReturnReports.h"

#include "components/Drugs.h"
#include "components/PatientSearch.h"
#include "data/Locks.h"
#include "data/RoomStation.h"
#include "data/Station.h"
#include "platform/database/Database.h"
#include "platform/messages/Refusal.h"
#include "platform/text/Formats.h"
#include "window/ReportPatient.h"

namespace {

struct SlipHead {
    QString number;
    QString dispenser;    // none on the first slip
    QString encoder;
    QString userId;    // under which the lines are staged
    QString reason;
};

Result ReadMemoLines(Station &station, const QString &admission, const QString &number)
{
    const Result lines = station.database.Call(u"Inventory.dbo.Pharma_GetCMPrint"_s, admission, number);
    if (lines.IsEmpty())
        throw Refused({u"No credit memo %1 was found for this patient. There is no slip to print."_s.arg(number)});
    return lines;
}

QString Describe(Station &station, const QString &item, const QString &location)
{
    const auto drug = SearchDrug(station, item, location);
    if (!drug)
        return item;
    const QString name = drug->genericName.isEmpty()
        ? u"%1 %2"_s.arg(drug->name, drug->description)
        : u"%1 %2 (%3)"_s.arg(drug->genericName, drug->description, drug->name);
    const bool namesItsClass = drug->classificationCode == u"I";
    return namesItsClass ? u"%1 (%2)"_s.arg(name, drug->classification) : name;
}

void EraseCreditMemo(Station &station, const SlipHead &head, const QString &admission)
{
    station.database.Call(u"Inventory.dbo.Pharma_EraseCM"_s, head.userId, admission, head.number);
}

void AppendCreditMemo(Station &station, const SlipHead &head, const QString &admission, const Row &line,
                      const QString &description)
{
    constexpr int quantityIssued = 0;
    station.database.Call(u"Inventory.dbo.Pharma_AppendCM"_s, head.userId, head.number, description.left(90),
                          qAbs(line.Number(u"Quantity")), line.Amount(u"Amount"), line.Trimmed(u"REFNUM"),
                          quantityIssued, admission);
}

Report PrepareSlip(Station &station, const Patient &patient, const QString &location, const SlipHead &head,
                   const Result &lines)
{
    QVariantList printed;
    Money total;
    Transaction staging(station.database);
    LockAdmission(station, patient.admission);
    EraseCreditMemo(station, head, patient.admission);
    for (const Row &line : lines) {
        const QString description = Describe(station, line.Trimmed(u"ItemID"), location);
        AppendCreditMemo(station, head, patient.admission, line, description);
        printed.append(QVariantHash{{u"ChargeSlip"_s, line.Trimmed(u"REFNUM")},
                                    {u"Description"_s, description},
                                    {u"Quantity"_s, PlainNumber(qAbs(line.Number(u"Quantity")))},
                                    {u"Amount"_s, line.Amount(u"Amount").ToDisplay()}});
        total += line.Amount(u"Amount");
    }
    staging.Commit();

    Report slip{u"CMSlip"_s,
                {{u"CreditMemo"_s, head.number},
                 {u"Dispenser"_s, head.dispenser},
                 {u"Encoder"_s, head.encoder},
                 {u"UserID"_s, head.userId},
                 {u"Reason"_s, head.reason},
                 {u"Lines"_s, printed},
                 {u"Total"_s, total.ToDisplay()}}};
    AddPatient(slip, patient);
    return slip;
}

// Under names of our own, since the hospital names the list's columns
Result NameColumns(const QList<Row> &transactions)
{
    using namespace PostedColumn;
    QList<QVariantList> rows;
    for (const Row &row : transactions) {
        rows.append({row.Value(Date), row.Trimmed(Reference), row.Trimmed(IssuedBy), row.Trimmed(Name),
                     row.Trimmed(Code), row.Trimmed(Kind), PlainNumber(row.Number(Quantity)),
                     row.Amount(Amount).ToDisplay()});
    }
    return {{u"Date"_s, u"Reference"_s, u"IssuedBy"_s, u"Name"_s, u"Code"_s, u"Kind"_s, u"Quantity"_s, u"Amount"_s},
            rows};
}

QList<Row> RowsOf(const Result &result)
{
    QList<Row> rows;
    for (const Row &row : result)
        rows.append(row);
    return rows;
}

}

Report PrepareFirstSlip(Station &station, const ReturnScope &scope, const QString &number, const ActingUser &user,
                        const QString &reason)
{
    const SlipHead head{.number = number, .dispenser = {}, .encoder = user.name, .userId = user.id, .reason = reason};
    return PrepareSlip(station, scope.patient, scope.location, head,
                       ReadMemoLines(station, scope.patient.admission, number));
}

Report PrepareReprint(Station &station, const ReturnScope &scope, const QString &number)
{
    const QVariant remarks = station.database.Value(
        u"SELECT ISNULL(Remarks, '') AS Remarks FROM BILLING..tbBillAdjustInfo WHERE Refnum = ?"_s, number);
    const Result lines = ReadMemoLines(station, scope.patient.admission, number);
    const SlipHead head{.number = number,
                        .dispenser = lines.First().Trimmed(u"DispenserName"),
                        .encoder = lines.First().Trimmed(u"Encoder"),
                        .userId = station.user.EmployeeCode,
                        .reason = remarks.toString()};
    return PrepareSlip(station, RequirePatient(station, scope.patient.admission), scope.location, head, lines);
}

Report FillPostedList(const ReturnScope &scope, const Result &transactions)
{
    const PostedTotals totals = ComputePostedTotals(transactions);
    Report report{u"PostedByIndividual"_s,
                  {{u"Title"_s, u"List of Posted %1"_s.arg(scope.Kind()).toUpper()},
                   {u"NameTitle"_s, scope.NameTitle()},
                   {u"CodeTitle"_s, scope.CodeTitle()},
                   {u"Posted"_s, totals.posted.ToDisplay()},
                   {u"Returned"_s, totals.returned.ToDisplay()},
                   {u"Discount"_s, Money().ToDisplay()},
                   {u"Adjusted"_s, totals.adjusted.ToDisplay()},
                   {u"Total"_s, totals.Total().ToDisplay()}}};
    report.AddRows(u"Lines"_s, NameColumns(RowsOf(transactions)));
    AddPatient(report, scope.patient);
    return report;
}

Report FillDrugProfile(Station &station, const Patient &patient)
{
    QList<Row> rows
        = RowsOf(ListPostedDrugs(station, {.admission = patient.admission, .mode = PostedQuery::AllTransactions}));
    const auto order = [](const Row &row) {
        return std::tuple(row.Trimmed(PostedColumn::Name).toUpper(), row.Trimmed(PostedColumn::Code),
                          row.Moment(PostedColumn::Date));
    };
    std::stable_sort(rows.begin(), rows.end(), [&](const Row &a, const Row &b) { return order(a) < order(b); });

    Report report{
        u"DrugProfile"_s,
        {{u"Station"_s, StationLabel(station, patient.stationId)}, {u"Accommodation"_s, patient.accommodation}}};
    report.AddGroups(u"Medicines"_s, NameColumns(rows), {.by = u"Code"_s});
    AddPatient(report, patient);
    return report;
}
