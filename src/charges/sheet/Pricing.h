#pragma once

#include "components/CodeSearch.h"
#include "components/Drugs.h"
#include "platform/database/Result.h"

// What an item costs this patient under the hospital's settings. A rate that is not set is 0; one that cannot be read
// is a failure.

struct StockPrice {
    Money price;
    double factor = 1;    // the row shows the bare list cost, and its amount carries the mark-up
};
StockPrice PriceInventoryItem(Station &station, const Patient &patient, const Drug &drug, const QString &location);

// Nothing for a class outside "A" to "I"
std::optional<Money> PriceByRateClass(Station &station, const Patient &patient, const QString &rateClass,
                                      const QString &department, const RatedItem &item);

// The charge window's price of a service or an examination: the rate of the patient's class, with what an
// international patient pays more and the hospital's additional mark-up
std::optional<Money> PriceService(Station &station, const Patient &patient, const QString &department,
                                  const RatedItem &item);

// A doctor has either fees of his own to pick from, or a rate for each class
bool HasDoctorBillRate(Station &station, const QString &doctor);
Result DoctorsFees(Station &station, const QString &doctor);    // Description, Amount
Money GetDoctorsRate(Station &station, const Patient &patient, const QString &doctor);
