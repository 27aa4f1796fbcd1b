#include "Issued.h"

#include "CreditMemo.h"
#include "components/Drugs.h"
#include "data/DepartmentCodes.h"
#include "data/Station.h"
#include "platform/database/Database.h"

ReturnScope ReturnScope::Ward(const Patient &patient, bool isCSRMode)
{
    return {.patient = patient,
            .isCSRMode = isCSRMode,
            .location = isCSRMode ? Location::CentralSupply : Location::Pharmacy,
            .listedLocation = {}};
}

ReturnScope ReturnScope::Emergency(const Patient &visit, bool isCSRMode, const QString &location)
{
    return {.patient = visit, .isCSRMode = isCSRMode, .location = location, .listedLocation = location};
}

QString ReturnScope::CreditCode() const
{
    return isCSRMode ? Dept::CentralSupplyCredit : Dept::PharmacyCredit;
}

bool ReturnScope::IsDispensing() const
{
    return location == Location::Pharmacy || location == Location::CentralSupply;
}

QString GetEROPDNumber(Station &station, const QString &admission)
{
    return station.database
        .Value(u"SELECT ISNULL(P.OPDIDNUM, '') AS OPDNo FROM PATIENT_DATA..TBPATIENT P "
               "LEFT OUTER JOIN PATIENT_DATA..TBOUTPATIENT OP ON OP.IDNUM = P.OPDIDNUM "
               "WHERE P.IDNUM = ? AND OP.ERNUM IS NOT NULL"_s,
               admission)
        .toString()
        .trimmed();
}

bool IsSeniorDiscounted(Station &station, const QString &admission)
{
    const Result found = station.database.Query(
        u"SELECT PharmaSeniorDiscounted FROM Patient_Data..tbPatient WHERE IdNum = ?"_s, admission);
    return !found.IsEmpty() && found.First().Flag(0);
}

Result ListPosted(Station &station, const ReturnScope &scope, PostedQuery::Mode mode, const QString &item,
                  const QString &slip)
{
    const PostedQuery query{.admission = scope.patient.admission,
                            .mode = mode,
                            .item = item,
                            .reference = slip,
                            .location = scope.listedLocation};
    return scope.isCSRMode ? ListPostedCSR(station, query) : ListPostedDrugs(station, query);
}

IssueLeft SumTransactions(const Result &transactions)
{
    Money quantity, amount;    // the quantity for its exact decimals: 0.3 less 0.1 must leave 0.2
    Money issued, issuedFor;
    for (const Row &transaction : transactions) {
        const bool isIssue = transaction.Trimmed(PostedColumn::Kind) == u"Issued";
        const Money moved = Money::FromDouble(transaction.Number(PostedColumn::Quantity));
        const Money price = transaction.Amount(PostedColumn::Amount);
        quantity += isIssue ? moved : -moved;
        amount += isIssue ? price : -price;
        if (isIssue) {
            issued += moved;
            issuedFor += price;
        }
    }
    return {quantity.ToDouble(), amount, issued > Money() ? issuedFor * (1 / issued.ToDouble()) : Money()};
}

IssueLeft GetIssueLeft(Station &station, const ReturnScope &scope, const QString &item, const QString &slip)
{
    const auto sum = [&](const ReturnScope &listed) {
        return SumTransactions(ListPosted(station, listed, PostedQuery::Transactions, item, slip));
    };
    IssueLeft left = sum(scope);
    if (!scope.listedLocation.isEmpty()) {
        const IssueLeft anywhere = sum(ReturnScope::Ward(scope.patient, scope.isCSRMode));
        left.quantity = qMin(left.quantity, anywhere.quantity);
        left.amount = qMin(left.amount, anywhere.amount);
    }
    const IssueLeft requested = SumOpenRequests(station, scope.patient.admission, slip, item);
    left.quantity = (Money::FromDouble(left.quantity) - Money::FromDouble(requested.quantity)).ToDouble();
    left.amount = left.amount - requested.amount;
    return left;
}

bool IsOnWardList(Station &station, const ReturnScope &scope, const QString &item, const QString &slip)
{
    return station.database.Exists(u"SELECT TOP 1 1 FROM STATION..Quorvin_PatientMedicines "
                                   "WHERE IDNum = ? AND ItemID = ? AND RefNum = ?"_s,
                                   scope.patient.admission, item, slip);
}

bool HasUngiven(Station &station, const ReturnScope &scope, const QString &item, const QString &slip)
{
    const double given = station.database
                             .Value(u"SELECT SUM(FromPatient + Given) AS Given FROM STATION..Quorvin_PatientMedicines "
                                    "WHERE IDNum = ? AND ItemID = ? AND RefNum = ?"_s,
                                    scope.patient.admission, item, slip)
                             .toDouble();
    // What rounding leaves of a divided vial is nothing
    return GetIssueLeft(station, scope, item, slip).quantity - given > 0.001;
}

std::optional<Money> GetActualAmount(Station &station, const QString &slip, const QString &item)
{
    const Result found = station.database.Call(u"INVENTORY..Pharma_GetActualAmount"_s, slip, item);
    if (found.IsEmpty() || found.First().IsNull(u"Amount"))
        return std::nullopt;
    return found.First().Amount(u"Amount").RoundedToCents();
}

PostedTotals ComputePostedTotals(const Result &transactions)
{
    PostedTotals totals;
    for (const Row &transaction : transactions) {
        const QString kind = transaction.Trimmed(PostedColumn::Kind).toUpper();
        Money &sum = kind == u"ISSUED" ? totals.posted : kind == u"ADJUSTED" ? totals.adjusted : totals.returned;
        sum += transaction.Amount(PostedColumn::Amount);
    }
    return totals;
}
