#pragma once

#include "platform/text/Literals.h"
#include "platform/text/Money.h"

#include <QDateTime>
#include <QList>

#include <optional>

// The pressure of one tank before and after the patient had it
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
    std::optional<QString> knownPosting = {};    // today's, in spite of which the nurse wants the item; empty for none
    QDateTime knownAssessment = {};              // the same, where the cashier is paid first

    std::optional<double> quantity = {};
    bool isQuantityProposed = false;    // and Enter has not yet asked what depends on it
    bool mayPriceBeQuantity = false;    // Enter has passed the proposed one, and she types the next number
    double units = 0;    // how often the price is charged: the quantity, but for glucose and oxygen by pressure
    std::optional<Money> price = {};
    std::optional<Money> referencePrice = {};    // as the lookup found it; an item of a package has none
    double factor = 1;                           // on the price as it was found, such as the mark-up on list cost
    bool isRepriced = false;                     // by hand, which sets the factor aside
    bool isPriceFixed = true;
    QString approver = {};    // the supervisor who allowed the price
    bool isStat = false;
    double statPercent = 0;
    bool isSurcharged = true;                 // by that; what is typed in a cash assessment is the whole price
    std::optional<Money> typedAmount = {};    // in place of the computed one, until quantity or price is entered again
    bool isAmountPending = false;             // of a fee that is still to be typed, until the same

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
    void ComputeAmount();                              // from quantity and price again
    void ClearItem() { *this = {.department = department}; }
};

// "1,250.50", with further decimals only where the price has them
QString PriceText(Money price);
