#include "CreditMemo.h"

#include "components/Numbers.h"
#include "components/StockCard.h"
#include "data/Locks.h"
#include "data/Procedures.h"
#include "data/Rates.h"
#include "data/Station.h"
#include "data/StationLog.h"
#include "platform/database/Database.h"
#include "platform/text/Formats.h"

#include <set>

namespace {

// Always in the same order, so that two stations cannot wait for each other
void LockSlips(Station &station, const QList<ReturnLine> &lines)
{
    std::set<QString> slips;
    for (const ReturnLine &line : lines)
        slips.insert(line.slip.toUpper());
    for (const QString &slip : slips)
        LockNumber(station, slip);
}

// Refused where the line can no longer go back as it was entered. "left" must have been read in this transaction.
std::optional<Refusal> CheckReturnable(Station &station, const ReturnScope &scope, const CreditMemo &memo,
                                       const ReturnLine &line)
{
    const QString item = u"\n\n%1, charge slip %2"_s.arg(line.description, line.slip);
    if (*line.quantity > line.left.quantity) {
        Refusal refusal = MoreThanIssued();
        refusal.text
            += item + u": %1 left by now. Nothing was posted."_s.arg(PlainNumber(qMax(0.0, line.left.quantity)));
        return refusal;
    }
    if (memo.oneRequestAtATime && HasPendingReturnRequest(station, scope.patient.admission, line.slip, line.code)) {
        Refusal refusal = ReturnRequestPending();
        refusal.text += item + u". Nothing was sent."_s;
        return refusal;
    }
    return std::nullopt;
}

void TakeIntoStock(Station &station, const ReturnScope &scope, const CreditMemo &memo, const QString &number,
                   const ReturnLine &line)
{
    const Patient &patient = scope.patient;
    AppendStockCard(station,
                    {.kind = StockCardLine::Return,
                     .hospitalNumber = patient.hospitalNumber,
                     .admission = patient.admission,
                     .patientType = PatientType(patient),
                     .room = patient.room,
                     .item = line.code,
                     .location = scope.location,
                     .revenueCode = scope.CreditCode(),
                     .moment = station.database.Now(),
                     .slip = line.slip,
                     .creditMemo = number,
                     .quantity = *line.quantity,
                     .quantityIssued = line.left.quantity,
                     .amount = line.Amount(),
                     .doctor = patient.attendingDoctor1.CompleteName,
                     .user = memo.user});
    station.database.Query(u"UPDATE STATION..tbNurseLogBook SET StationID = ? "
                           "WHERE IDNum = ? AND RevenueID = ? AND ItemID = ? AND ReferenceNum = ?"_s,
                           station.id, patient.admission, scope.CreditCode(), line.code, line.slip);
}

void TellDepartment(Station &station, const ReturnScope &scope, const CreditMemo &memo, const QString &number,
                    const ReturnLine &line)
{
    QVariantList values{scope.patient.hospitalNumber, scope.patient.admission, scope.CreditCode(), line.code};
    values << line.left.quantity << *line.quantity << QVariant::fromValue(line.Amount()) << line.slip << number << u""_s
           << memo.user << station.id;
    if (memo.sendsReason)
        values << memo.reason;
    station.database.CallWith(u"STATION..sp_Nurse_Save_CreditMemo_CommunicationFile"_s, values);
}

bool IsOnStockCard(Station &station, const QString &admission, const QString &memo, const QString &slip,
                   const QString &item)
{
    return station.database.Exists(u"SELECT TOP 1 1 FROM INVENTORY..tbInvStockcard "
                                   "WHERE CreditMemoNum = ? AND IDNum = ? AND RefNum = ? AND ItemID = ?"_s,
                                   memo, admission, slip, item);
}

// Looks for the number and the first line. The number alone proves nothing: after a rollback, the next station draws
// the same one.
Receipt MemoReceipt(const QString &admission, const CreditMemo &memo, const QString &number)
{
    const QString sql = memo.isRequest ? u"SELECT IDNum FROM INVENTORY..tbPharmaCommunication "
                                         "WHERE CreditMemo = ? AND IDNum = ? AND ChargeSlip = ? AND ItemID = ?"_s
                                       : u"SELECT IDNum FROM INVENTORY..tbInvStockcard "
                                         "WHERE CreditMemoNum = ? AND IDNum = ? AND RefNum = ? AND ItemID = ?"_s;
    return Receipt::Query(sql, {number, admission, memo.lines.first().slip, memo.lines.first().code});
}

}

Money ReturnLine::Amount() const
{
    const double back = quantity.value_or(0);
    if (back <= 0)
        return {};
    const Money unit = unitAmount.value_or(Money());
    const Money price = (unit * back).RoundedToCents();
    // Where the hospital lists another price than it has charged, what is left of the listed amount is no limit
    constexpr double rounding = 0.01;
    if (qAbs((unit - left.listedPrice).ToDouble()) > rounding)
        return price;
    // The price of one is rounded: whoever brings the last piece gets what is left, and nobody more than that
    const Money amountLeft = qMax(left.amount, Money());
    return back < left.quantity ? qMin(price, amountLeft) : amountLeft;
}

bool CommunicationTakesReason(Station &station)
{
    constexpr int withoutReason = 12;
    return GetProcParamCount(station, u"sp_Nurse_Save_CreditMemo_CommunicationFile"_s) > withoutReason;
}

Refusal MoreThanIssued()
{
    return {u"Quantity returned is greater than quantity issued."_s, Icon::Warning};
}

bool HasPendingReturnRequest(Station &station, const QString &admission, const QString &slip, const QString &item)
{
    return station.database.Exists(
        u"SELECT TOP 1 1 FROM INVENTORY..tbPharmaCommunication "
        "WHERE IDNum = ? AND ChargeSlip = ? AND ItemID = ? AND ISNULL(RecordStatus, '') = ''"_s,
        admission, slip, item);
}

Refusal ReturnRequestPending()
{
    return {u"Pending return request was detected for this item with the same chargeslip."_s};
}

PostedMemo PostCreditMemo(Station &station, const ReturnScope &scope, const CreditMemo &memo)
{
    LockSlips(station, memo.lines);
    if (!memo.isRequest) {
        QList<StockRow> rows;
        for (const ReturnLine &line : memo.lines)
            rows.append({scope.location, line.code});
        LockStock(station, rows);
    }
    QList<ReturnLine> lines = memo.lines;
    for (ReturnLine &line : lines) {
        line.left = GetIssueLeft(station, scope, line.code, line.slip);
        if (const auto refusal = CheckReturnable(station, scope, memo, line))
            throw Refused(*refusal);
    }

    const QString &admission = scope.patient.admission;
    const QString number = DrawNumber(station, NumberFor::CreditMemo);
    for (const ReturnLine &line : lines) {
        if (!memo.isRequest)
            TakeIntoStock(station, scope, memo, number, line);
        if (scope.IsDispensing())
            TellDepartment(station, scope, memo, number, line);
        if (!memo.isRequest)
            station.database.Call(u"STATION..sp_Nurse_Append_tbBillAdjustInfo"_s, admission, scope.CreditCode(),
                                  line.code, line.Amount(), memo.supervisor, *line.quantity, number, memo.reason);
    }
    if (!memo.isRequest && !memo.reason.isEmpty())
        station.database.Query(u"UPDATE INVENTORY..tbInvStockcard SET Remarks = ? WHERE CreditMemoNum = ?"_s,
                               memo.reason, number);
    return {number, MemoReceipt(admission, memo, number)};
}

Result LoadPendingReturns(Station &station, const QString &admission)
{
    return station.database.Call(u"STATION..LoadPendingReturnedItems"_s, admission);
}

bool IsPendingReturn(const Row &request)
{
    return request.Trimmed(RequestColumn::Status).toUpper() == u"PENDING";
}

IssueLeft SumOpenRequests(Station &station, const QString &admission, const QString &slip, const QString &item)
{
    Money quantity, amount;    // the quantity for its exact decimals, as in SumTransactions
    for (const Row &request : LoadPendingReturns(station, admission)) {
        if (IsPendingReturn(request) && request.Trimmed(RequestColumn::Slip).compare(slip, Qt::CaseInsensitive) == 0
            && request.Trimmed(RequestColumn::Code).compare(item, Qt::CaseInsensitive) == 0
            && !IsOnStockCard(station, admission, request.Trimmed(RequestColumn::CreditMemo), slip, item)) {
            quantity += Money::FromDouble(request.Number(RequestColumn::Quantity));
            amount += request.Amount(RequestColumn::Amount);
        }
    }
    return {quantity.ToDouble(), amount};
}

bool RevokeReturnRequest(Station &station, const QString &admission, const Row &request, const QString &user,
                         const QString &reason)
{
    const QString slip = request.Text(RequestColumn::Slip);
    const QString item = request.Text(RequestColumn::Code);
    const QString number = request.Text(RequestColumn::CreditMemo);
    Transaction change(station.database);
    LockAdmission(station, admission);
    LockNumber(station, slip);
    if (!station.database.Change(u"UPDATE INVENTORY..tbPharmaCommunication SET RecordStatus = 'R', isPosted = 0 "
                                 "WHERE IDNum = ? AND ChargeSlip = ? AND ItemID = ? AND CreditMemo = ? "
                                 "AND ISNULL(RecordStatus, '') = ''"_s,
                                 admission, slip, item, number))
        return false;
    WriteStationLog(station, admission, u"REVOKED POST RETURN REQUEST:%1:%2:%3:%4"_s.arg(slip, item, number, reason),
                    user);
    change.Commit();
    return true;
}
