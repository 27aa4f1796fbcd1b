#include "ChargeLine.h"

#include <cmath>

double OxygenReading::Consumed() const
{
    // By way of Money, so that 100.1 less 49.6 is exactly a half
    return std::nearbyint(Money::FromDouble(initial - last).ToDouble());
}

Money ChargeLine::Amount() const
{
    if (typedAmount)
        return *typedAmount;
    const double surcharge = isSurcharged ? statPercent / 100 : 0;
    return price.value_or(Money()) * (units * (isRepriced ? 1 : factor) * (1 + surcharge));
}

void ChargeLine::SetQuantity(double count)
{
    quantity = count;
    units = count;
    ComputeAmount();
}

void ChargeLine::ComputeAmount()
{
    typedAmount.reset();
    isAmountPending = false;
}

void ChargeLine::SetFoundPrice(std::optional<Money> found)
{
    price = referencePrice = found;
    factor = 1;
    isRepriced = false;
    isSurcharged = true;
    approver.clear();
    ComputeAmount();
}

QString PriceText(Money price)
{
    return Money::FromText(price.ToDisplay()) == price ? price.ToDisplay() : price.ToText();
}
