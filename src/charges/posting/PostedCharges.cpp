#include "PostedCharges.h"

#include "OxygenTanks.h"
#include "charges/returns/CreditMemo.h"
#include "charges/sheet/Revenue.h"
#include "data/DepartmentCodes.h"
#include "data/Locks.h"
#include "data/Station.h"
#include "dialogs/BeginSave.h"
#include "platform/database/Database.h"
#include "platform/text/Formats.h"

namespace {

enum Column { Department, Item, Description, Quantity, Amount, Slip, Moment, User, Location, Package, Dosage };

// Nothing for a charge that the hospital's check does not know: it gives no row, or an empty sum
std::optional<Money> AmountLeft(Station &station, const QString &admission, const PostedCharge &charge)
{
    const Result found = station.database.Call(u"STATION..sp_VerifyNurse_Charges"_s, admission, charge.line.code,
                                               charge.slip, charge.line.department);
    if (found.IsEmpty() || found.First().IsNull(u"Amount"))
        return std::nullopt;
    return found.First().Amount(u"Amount");
}

double QuantityLeft(Station &station, const Patient &patient, const PostedCharge &charge)
{
    double left = 0;
    for (const PostedCharge &each : ListCharges(station, patient)) {
        if (each.slip == charge.slip && each.line.department == charge.line.department
            && each.line.code == charge.line.code)
            left += each.line.quantity;
    }
    return left;
}

// Whether nothing is left of the charge, by its amount. The quantity decides where that tells nothing: of a charge that
// the hospital's check does not know, and of a doctor's fee of 0.
bool IsUsedUp(Station &station, const Patient &patient, const PostedCharge &charge, std::optional<Money> left)
{
    const bool isFreeFee
        = station.settings.AllowZeroMD && charge.line.department == Dept::DoctorsFee && charge.line.amount == Money();
    return left && !isFreeFee ? *left <= Money() : QuantityLeft(station, patient, charge) <= 0;
}

// The stock card is asked as well: a return goes to the pharmacy or central supply whoever issued the item, and a
// hospital's procedure need not count it against the charge of another department
bool IsPartlyReturned(Station &station, const QString &admission, const PostedCharge &charge, std::optional<Money> left)
{
    return (left && left->RoundedToCents() < charge.line.amount.RoundedToCents())
        || station.database.Exists(
            u"SELECT TOP 1 1 FROM INVENTORY..tbInvStockcard "
            "WHERE IDNum = ? AND RefNum = ? AND ItemID = ? AND ISNULL(CreditMemoNum, '') <> ''"_s,
            admission, charge.slip, charge.line.code);
}

// Finds the credit by its item as well: meanwhile another station may have revoked another line of the slip
Receipt ReversalReceipt(const QString &admission, const QString &slip, const QString &item)
{
    return Receipt::Query(
        u"SELECT 1 AS Found FROM BILLING..tbBillDailyBill WHERE IDNum = ? AND RefNum = ? AND ItemID = ? "
        "UNION ALL SELECT 1 FROM INVENTORY..tbInvStockcard "
        "WHERE IDNum = ? AND RefNum = ? AND ItemID = ?"_s,
        {admission, slip, item, admission, slip, item});
}

void ReverseStockLine(Station &station, const SlipHead &slip, const PostedCharge &charge, const Revoker &by)
{
    StockCardLine reversal;
    reversal.kind = StockCardLine::Revocation;
    reversal.item = charge.line.code;
    reversal.location = charge.location;
    reversal.quantity = -charge.line.quantity;
    reversal.amount = -charge.line.amount;
    reversal.dosage = charge.dosage;
    AppendStockLine(station, slip, reversal, charge.line.package);
    station.database.Call(u"STATION..sp_Nurse_Append_tbBillAdjustInfo"_s, slip.patient.admission,
                          GetStockDepartment(station, charge.location), reversal.item, reversal.amount, by.supervisor,
                          reversal.quantity, slip.number, by.reason);
}

}

QList<PostedCharge> ListCharges(Station &station, const Patient &patient)
{
    QList<PostedCharge> charges;
    for (const Row &row :
         station.database.Call(u"STATION..List_AllCharges"_s, patient.hospitalNumber, patient.admission, station.id)) {
        charges.append({.line = {.department = row.Trimmed(Department),
                                 .code = row.Trimmed(Item),
                                 .description = row.Trimmed(Description),
                                 .quantity = row.Number(Quantity),
                                 .amount = row.Amount(Amount),
                                 .package = row.TrimmedIfGiven(Package)},
                        .slip = row.Trimmed(Slip),
                        .moment = row.Moment(Moment),
                        .user = row.Trimmed(User),
                        .location = row.Trimmed(Location),
                        .dosage = row.TrimmedIfGiven(Dosage)});
    }
    return charges;
}

ChargeSlip SlipOf(const PostedCharge &charge, const QList<PostedCharge> &all, const Station &station)
{
    QList<PostedCharge> ofSlip = all;
    ofSlip.removeIf([&](const PostedCharge &other) { return other.slip != charge.slip; });
    std::stable_partition(ofSlip.begin(), ofSlip.end(), std::not_fn(&PostedCharge::IsCredit));
    const PostedCharge &posted = charge.IsCredit() ? ofSlip.first() : charge;    // a credit names who revoked it
    ChargeSlip slip{.number = charge.slip,
                    .moment = posted.moment,
                    .lines = {},
                    .postedBy = posted.user,
                    .printedBy = station.user.employeename,
                    .isReprint = true};
    for (const PostedCharge &each : ofSlip)
        slip.lines.append(each.line);
    return slip;
}

bool IsChargeRevoked(Station &station, const Patient &patient, const PostedCharge &charge)
{
    return IsUsedUp(station, patient, charge, AmountLeft(station, patient.admission, charge));
}

std::optional<Refusal> CheckRevocation(Station &station, const Patient &patient, const PostedCharge &charge)
{
    const QString &admission = patient.admission;
    const auto left = AmountLeft(station, admission, charge);
    if (IsUsedUp(station, patient, charge, left))
        return Refusal{u"Can't revoke this charge. The Total Amount is already zero(0)."_s, Icon::Critical};
    if (charge.IsCredit())
        return Refusal{u"Can't revoke this line. It is itself a revocation or a return."_s, Icon::Critical};
    if (charge.location.isEmpty())
        return std::nullopt;
    if (IsPartlyReturned(station, admission, charge, left))
        return Refusal{u"Can't revoke this charge. Part of it was already returned. Please use Post Returned "
                       "Medicines or Post Returned Supplies for the rest."_s,
                       Icon::Critical};
    if (station.settings.NoDirectReturnSupplies
        && HasPendingReturnRequest(station, admission, charge.slip, charge.line.code))
        return Refusal{u"Can't revoke this charge. A request to return it is pending. Please revoke that request "
                       "first."_s,
                       Icon::Critical};
    return std::nullopt;
}

Receipt ReverseCharge(Station &station, const SlipHead &slip, const PostedCharge &charge, const Revoker &by,
                      const QString &arCode)
{
    const Patient &patient = slip.patient;
    const SlipLine &line = charge.line;
    LockNumber(station, slip.number);
    if (const auto blocked = CheckRevocation(station, patient, charge))
        throw Refused(*blocked);
    const QString credit = u"C"_s;
    if (!charge.location.isEmpty())
        ReverseStockLine(station, slip, charge, by);
    else
        station.database.Call(u"STATION..Nurse_UpdateCharging"_s, patient.hospitalNumber, patient.admission, line.code,
                              line.amount.ToText(), line.quantity, DateTimeText(slip.moment), line.department, by.user,
                              slip.patientType, credit, patient.room, slip.number, arCode, by.supervisor, by.reason);
    return ReversalReceipt(patient.admission, slip.number, line.code);
}

Receipt RevokeCharge(Station &station, const Patient &patient, ChargeMode mode, const PostedCharge &charge,
                     const Revoker &by)
{
    BeginSave(station, patient, {.others = {[&] { return CheckAccount(station, patient.admission, mode); }}});
    const SlipHead slip{patient, charge.slip, station.database.Now(), by.user};
    const Receipt receipt = ReverseCharge(station, slip, charge, by,
                                          GetARCode(station, charge.line.department, station.id, ARCodeFor::Reversal));
    if (mode == ChargeMode::Ward && IsTankItem(station.settings, charge.line.department, charge.line.code))
        MarkTankClosed(station, patient.admission, charge.slip, by.user);    // unless it was closed long ago
    return receipt;
}
