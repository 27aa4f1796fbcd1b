#pragma once

#include "platform/text/Literals.h"
#include "platform/text/Money.h"

#include <QDateTime>
#include <QList>

#include <optional>

// The pressure of one oxygen tank before and after the patient had it
struct OxygenReading {
    QString tank;
    double initial = 0;
    double last = 0;
    QDateTime lastUse = {};    // of the tank, when it was looked up; null for a new one

    double Consumed() const;    // in whole PSI, halves to even
};

// One row of a charge sheet
struct ChargeLine {
    QString department = {};
    QString code = {};
    QString description = {};
    QString location = {};    // of a medicine or supply
    QString arCode = {};
    // When the item was last posted today, as it was found when the nurse entered it; empty if it was not. The save
    // refuses the line if it has been posted since. Without a value nobody has looked, and the save does not either.
    std::optional<QString> knownPosting = {};
    QDateTime knownAssessment = {};    // when it was last assessed today, found in the same way; null if it was not

    std::optional<double> quantity = {};
    bool isQuantityProposed = false;    // the program has put it there, and the nurse has not entered it yet
    bool mayPriceBeQuantity = false;    // she has only passed the proposed one, and may type her own into the price
    // How often the price is charged. That is the quantity, but for glucose tests, and for oxygen by pressure.
    double units = 0;
    std::optional<Money> price = {};
    std::optional<Money> referencePrice = {};    // as the lookup found it; an item of a package has none
    double factor = 1;                           // on the price as it was found, such as the mark-up on list cost
    bool isRepriced = false;                     // by the nurse: the factor does not apply to what she has typed
    bool isPriceFixed = true;
    QString approver = {};    // the supervisor who allowed the price
    bool isStat = false;
    double statPercent = 0;
    bool isSurcharged = true;                 // by statPercent; not where a typed price is the whole price
    std::optional<Money> typedAmount = {};    // in place of the computed one, until quantity or price is entered again
    bool isAmountPending = false;             // the fee is still to be typed

    std::optional<OxygenReading> reading = {};
    QString dosage = {};
    QString package = {};
    QString specimen = {};
    QString remarks = {};

    bool HasItem() const { return !code.isEmpty(); }
    bool HasAmount() const { return price && quantity && !isAmountPending; }
    Money Amount() const;

    void SetQuantity(double count);
    void SetFoundPrice(std::optional<Money> found);    // in place of all that the line has cost before
    void UseComputedAmount();                          // and no longer a typed or pending one
    void ClearItem() { *this = {.department = department}; }
};

// "1,250.50", with further decimals only where the price has them
QString PriceText(Money price);
