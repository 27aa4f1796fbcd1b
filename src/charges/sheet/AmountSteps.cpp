#include "SheetSteps.h"
#include "data/DepartmentCodes.h"
#include "frmPSIReading.h"
#include "platform/messages/Refusal.h"
#include "platform/text/Formats.h"
#include "startup/ActingUser.h"

namespace {

bool IsOxygen(const CellEntry &entry)
{
    return entry.line.department == Dept::Oxygen;
}

double TypedNumber(const CellEntry &entry)
{
    return ParseNumber(entry.typed).value_or(0);
}

Money TypedPrice(const CellEntry &entry)
{
    return Money::FromDouble(TypedNumber(entry));
}

bool IsFractionRefused(const CellEntry &entry)
{
    return !IsOxygen(entry) && !entry.station.settings.AllowDecimalQty && entry.typed.contains(u'.');
}

// Whether the typed number can be a quantity. A fraction cannot where the hospital wants whole ones, nor a hundred or
// more, unless the item has a price below a hundred.
bool MayBeQuantity(const CellEntry &entry)
{
    const double price = entry.line.price.value_or(Money()).ToDouble();
    return !IsFractionRefused(entry) && (TypedNumber(entry) < 100 || (price > 0 && price < 100));
}

}

bool Step::IsPriceUnchanged(const CellEntry &entry)
{
    return TypedPrice(entry) == entry.line.price.value_or(Money());
}

SheetStep Step::NeedAboveZero(const QString &refusal)
{
    return [=](CellEntry &entry) {
        if (TypedNumber(entry) <= 0)
            throw Refused({refusal});
        return Outcome::GoOn;
    };
}

Outcome Step::IgnoreOnOxygen(CellEntry &entry)
{
    return IsOxygen(entry) ? Outcome::Accept : Outcome::GoOn;
}

Outcome Step::NeedWholeQuantity(CellEntry &entry)
{
    if (IsFractionRefused(entry))
        throw Refused({u"You are only allowed to enter whole number for quantity."_s});
    return Outcome::GoOn;
}

// Where the nurse types a doctor's fee right behind his code, it comes into the quantity
Outcome Step::RefuseFeeAsQuantity(CellEntry &entry)
{
    const QString &department = entry.line.department;
    const bool isDoctor = department == Dept::DoctorsFee || department == Dept::AnaesthetistsFee;
    if (isDoctor && TypedNumber(entry) >= 100)
        throw Refused({u"Quantity is the number of visits, and not the fee."_s});
    return Outcome::GoOn;
}

// If the nurse does not press Enter on the proposed quantity first, the price that she types comes into the quantity
Outcome Step::ConfirmDoubtfulQuantity(CellEntry &entry)
{
    const Settings &settings = entry.station.settings;
    const ChargeLine &line = entry.line;
    const bool mayTypePrice = settings.IsShowAmount && (!line.isPriceFixed || settings.IsAllowEditAmount);
    if (!mayTypePrice || MayBeQuantity(entry) || line.quantity == TypedNumber(entry)
        || Ask(entry.window, u"Is %1 the quantity of %2, and not the price?"_s.arg(entry.typed, line.description),
               Answer::No))
        return Outcome::GoOn;
    entry.typed = PlainNumber(line.quantity.value_or(1));
    return Outcome::Stop;
}

Outcome Step::NeedStockForQuantity(CellEntry &entry)
{
    if (IsOxygen(entry) || entry.line.location.isEmpty() || !entry.station.settings.ChecksStock())
        return Outcome::GoOn;
    const auto drug = SearchDrug(entry.station, entry.line.code, entry.line.location);
    const double stock = drug ? drug->stockOnHand : 0;
    if (TypedNumber(entry) > stock)
        throw Refused(
            {u"Stock is not enough for the quantity entered. Remaining stock is: %1"_s.arg(PlainNumber(stock))});
    return Outcome::GoOn;
}

// The quantity that came from an oxygen tank's reading is not written again: SetQuantity would charge the price for
// each PSI, also where it is that of a hundred. For another quantity, AskOxygenReading asks for another reading.
Outcome Step::WriteQuantity(CellEntry &entry)
{
    ChargeLine &line = entry.line;
    line.mayPriceBeQuantity = line.isQuantityProposed && !entry.isTyped;
    line.isQuantityProposed = false;
    if (line.reading && line.quantity == TypedNumber(entry))
        return Outcome::GoOn;
    line.SetQuantity(TypedNumber(entry));
    return Outcome::GoOn;
}

// Where oxygen is charged by pressure, the quantity comes from the tank's readings. If the nurse corrects it, she is
// asked for them again: the next patient's charge begins with the last reading, and he would pay for the difference.
SheetStep Step::AskOxygenReading(Icon icon, NothingConsumed nothing)
{
    return [=](CellEntry &entry) {
        if (!IsOxygen(entry))
            return Outcome::GoOn;
        ChargeLine &line = entry.line;
        const auto former = line.reading;
        const bool isCorrected = former && line.quantity != qMax(former->Consumed(), 1.0);
        if (isCorrected)
            line.reading.reset();
        if (!Ask(entry.window, u"Is this a PSI Oxygen?"_s, icon, u"Confirmation"_s,
                 isCorrected ? Answer::Yes : Answer::No))
            return Outcome::GoOn;
        auto reading = AskPSIReading(entry.station, entry.window, entry.patient, {line.code, line.description});
        if (!reading && isCorrected)
            reading = former;    // she has closed it, and the quantity of the former reading comes back
        if (!reading && (line.reading || nothing == NothingConsumed::CountsOne))
            return Outcome::GoOn;    // she has closed it, and her quantity stays
        line.reading = reading;
        const double consumed = line.reading ? line.reading->Consumed() : 0;
        line.SetQuantity(qMax(consumed, 1.0));
        if (entry.station.settings.PSIOxygenComputationType != 1) {    // the price is that of a hundred PSI
            line.units = qMax(consumed / 100, 1.0);
            if (consumed <= 0)
                line.reading.reset();
        }
        if (consumed <= 0 && nothing == NothingConsumed::LeavesEmpty)
            line.quantity.reset();
        return Outcome::GoOn;
    };
}

Outcome Step::AskStatRate(CellEntry &entry)
{
    const Settings &settings = entry.station.settings;
    if (!settings.isstat)
        return Outcome::GoOn;
    ChargeLine &line = entry.line;
    const bool wasStat = line.isStat;
    line.isStat = Ask(entry.window, u"Is it Stat/Holiday?"_s, wasStat ? Answer::Yes : Answer::No);
    line.statPercent = line.isStat ? settings.CashStatRate : 0;
    line.isSurcharged |= line.isStat != wasStat;    // the same answer again adds nothing to a price that she has typed
    return Outcome::GoOn;
}

// A price that the program worked out may have more decimals, and passes while she leaves it as it is
SheetStep Step::NeedTwoDecimals(const QString &refusal)
{
    return [=](CellEntry &entry) {
        const qsizetype point = entry.typed.indexOf(u'.');
        if (point >= 0 && entry.typed.size() > point + 3 && !IsPriceUnchanged(entry))
            throw Refused({refusal});
        return Outcome::GoOn;
    };
}

SheetStep Step::NeedReferencePrice(const QString &refusal)
{
    return [=](CellEntry &entry) {
        const Money lowest = entry.line.referencePrice.value_or(Money());
        if (TypedPrice(entry) < lowest)
            throw Refused({refusal.arg(PriceText(lowest))});
        return Outcome::GoOn;
    };
}

// A supervisor approves one price: another needs a new approval, and the item's own price none
Outcome Step::ApprovePriceChange(CellEntry &entry)
{
    const Settings &settings = entry.station.settings;
    ChargeLine &line = entry.line;
    if (!settings.SupervisorEditAmountPostCharge || !settings.IsAllowEditAmount || line.department == Dept::DoctorsFee
        || IsPriceUnchanged(entry))
        return Outcome::GoOn;
    if (line.referencePrice == TypedPrice(entry)) {
        line.approver.clear();
        return Outcome::GoOn;
    }
    const auto approval = AskSupervisor(entry.station, entry.window, entry.patient);
    if (!approval) {    // she has given the new price up
        entry.typed = PriceText(line.price.value_or(Money()));
        return Outcome::Stop;
    }
    line.approver = approval->supervisor;
    return Outcome::GoOn;
}

// If the nurse has pressed Enter once too often, the quantity comes into the price. She is asked about any price that
// is ten times lower than before. About another difference she is only asked where the price is fixed, and where the
// number may be the quantity.
Outcome Step::ConfirmDoubtfulPrice(CellEntry &entry)
{
    const ChargeLine &line = entry.line;
    const Money former = line.price.value_or(Money()), typed = TypedPrice(entry);
    if (typed <= Money() || former <= Money())
        return Outcome::GoOn;
    const bool mayBeQuantity = line.isPriceFixed && line.mayPriceBeQuantity && MayBeQuantity(entry);
    const bool isDoubtful = typed * 10 <= former || (mayBeQuantity && (typed * 2 < former || typed > former * 10));
    if (!isDoubtful
        || Ask(
            entry.window,
            u"The unit price of %1 was %2. Is %3 correct?"_s.arg(line.description, PriceText(former), PriceText(typed)),
            Answer::No))
        return Outcome::GoOn;
    entry.typed = PriceText(former);
    return Outcome::Stop;
}

Outcome Step::WritePrice(CellEntry &entry)
{
    entry.line.isRepriced |= !IsPriceUnchanged(entry);
    entry.line.price = TypedPrice(entry);
    entry.line.mayPriceBeQuantity = false;
    entry.line.UseComputedAmount();
    return Outcome::GoOn;
}

SheetStep Step::WriteAmount(const QString &tooLow)
{
    return [=](CellEntry &entry) {
        ChargeLine &line = entry.line;
        if (!line.quantity)
            throw Refused({u"Please enter the quantity first."_s});
        const Money typed = TypedPrice(entry);
        line.UseComputedAmount();
        if (typed.RoundedToCents() <= Money() || typed.RoundedToCents() < line.Amount().RoundedToCents())
            throw Refused({tooLow});
        if (line.price.value_or(Money()) == Money())
            line.price = typed * (1 / *line.quantity);
        // The cell shows cents only: what she has not changed keeps its further decimals
        if (entry.typed != line.Amount().ToDisplay())
            line.typedAmount = typed;
        line.isQuantityProposed = false;    // the save would otherwise enter the quantity, and compute the amount anew
        return Outcome::GoOn;
    };
}
