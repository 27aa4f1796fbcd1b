#include "Sending.h"

#include "DischargeOrder.h"
#include "charges/posting/OxygenTanks.h"
#include "data/Account.h"
#include "data/Station.h"
#include "platform/database/Database.h"

namespace {

// On the structured sheet the medicines are lines, and not a text that could be missing
bool HasDischargeInstructions(Station &station, const QString &admission, SheetKind sheet)
{
    const SheetEntries stored = ReadDischargeSheet(station, sheet, admission).entries;
    return !stored.instructions.trimmed().isEmpty()
        && (sheet == SheetKind::Structured || !stored.medications.trimmed().isEmpty());
}

}

std::optional<Refusal> CheckEntries(const Settings &settings, const OrderEntries &entries)
{
    const bool hasDiagnosis = entries.coding ? HasDiagnosis(*entries.coding) : !entries.diagnosis.trimmed().isEmpty();
    if (settings.isClearFinalDiag && !hasDiagnosis)
        return FinalDiagnosisMissing();
    if (!entries.fees || !entries.coding || settings.HideCaseRateOptions)
        return std::nullopt;
    for (const CaseTag list : Fees::Lists) {
        if (const auto refusal = CheckLeastFee((*entries.fees)[list], list, *entries.coding))
            return refusal;
    }
    return std::nullopt;
}

std::optional<Refusal> CheckSaving(Station &station, const QString &admission, const OrderEntries &entries,
                                   const QString &userId)
{
    if (const auto closed = CheckAccountOpen(station, admission))
        return closed;
    const StoredOrder order = ReadDischargeOrder(station, admission, userId);
    if (!order.mayChange)
        return Refusal{u"The discharge order has already been sent to Billing. Your changes were not saved."_s};
    // Once billing has the order, it also reads what is merely saved: that must be as complete as what is sent
    const bool isAtBilling = order.state == OrderState::Sent || order.state == OrderState::Printed;
    return isAtBilling ? CheckEntries(station.settings, entries) : std::nullopt;
}

std::optional<Refusal> CheckSending(Station &station, const QString &admission, const OrderEntries &entries,
                                    SheetOpener form)
{
    const Settings &settings = station.settings;
    if (const auto closed = CheckAccountOpen(station, admission))
        return closed;
    if (const auto unsettled = CheckDischargeOrder(station, admission, Occasion::Sending))
        return unsettled;
    if (const auto incomplete = CheckEntries(settings, entries))
        return incomplete;
    if (settings.DontAllowDischargeOXOpen && HasOpenTank(station, admission))
        return Refusal{u"You can't send discharge order at this time. There is still an open oxygen tank."_s};
    if (settings.RequireDcrInstructionsBeforeClearance
        && !HasDischargeInstructions(station, admission, ChooseSheet(settings, form)))
        return Refusal{u"Please complete discharge instructions for the patient before sending discharge order."_s};
    return std::nullopt;
}
