#include "RatedItem.h"

bool IsRequestRateClass(const QString &rateClass)
{
    return rateClass.size() == 1 && u"ABCDEFGH"_s.contains(rateClass);
}

std::optional<Money> RateOfClass(const RatedItem &item, const QString &rateClass)
{
    if (!IsRequestRateClass(rateClass) || !item.rates.contains(rateClass))
        return std::nullopt;
    return item.rates[rateClass];
}
