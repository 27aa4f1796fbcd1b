#pragma once

#include "data/Receipt.h"
#include "platform/database/Result.h"

#include <optional>

struct Station;

// What a nurse may add to the price of a nursing service
struct MarkUp {
    QString code = {};
    double value = 0;    // a fraction of the price for "*", an amount for "+"
    QString description = {};
    bool isActive = true;
    QString operation = {};
};

Money ApplyNurseMarkUp(Money price, const MarkUp &markUp);

QList<MarkUp> ActiveMarkUps(Station &station);
QList<MarkUp> FindMarkUps(Station &station, const QString &beginning);
std::optional<MarkUp> MarkUpByCode(Station &station, const QString &code);

// The hospital gives a new one its code
inline const QString NewMarkUpCode = u"NEW"_s;
Receipt SaveMarkUp(Station &station, const MarkUp &markUp);
