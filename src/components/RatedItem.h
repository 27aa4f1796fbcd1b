#pragma once

#include "platform/text/Literals.h"
#include "platform/text/Money.h"

#include <QMap>

#include <optional>

inline const QString rateClasses = u"ABCDEFGHI"_s;

// An examination, or something else that a department charges for
struct RatedItem {
    QString code;
    QString name;
    QMap<QString, Money> rates;    // by rate class; a class without a rate is not in it
    QString fixRate;               // "N": the price may be edited
    QString labSection;
};

// Requests and assessments are priced in the classes "A" to "H"
bool IsRequestRateClass(const QString &rateClass);
// Nothing for another class, or one without a rate
std::optional<Money> RateOfClass(const RatedItem &item, const QString &rateClass);
