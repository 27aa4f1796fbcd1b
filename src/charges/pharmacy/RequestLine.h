#pragma once

#include "platform/text/Literals.h"
#include "platform/text/Money.h"

#include <optional>

// One row of a request for medicines or supplies
struct RequestLine {
    // The item, with the name, stock and price that it had when it was entered
    QString code = {};
    QString description = {};    // empty while the row has no item
    QString name = {};
    std::optional<double> stock = {};    // a generic has none
    Money unitPrice = {};
    std::optional<bool> isByGeneric = {};            // nothing for a brand where the hospital goes by generics
    QString knownProcessing = {};                    // see RepeatCheck
    std::optional<QStringList> knownPending = {};    // see RepeatCheck

    // What the nurse enters for it. ReplaceItem copies each of these fields: they stay when the row gets another item.
    QString dosage = {};    // the code of how often it is given, such as "Q8H"
    std::optional<double> quantity = {};
    bool hasOwnQuantity = false;    // typed by the nurse: another frequency does not change it
    QString remarks = {};
    bool isStat = false;

    bool HasItem() const { return !description.isEmpty(); }
    bool KeepsQuantity() const { return hasOwnQuantity && quantity; }
    bool HasEntry() const { return !(code + dosage + remarks).isEmpty() || quantity || isStat; }

    // The price of one until there is a quantity
    Money Amount() const { return quantity > 0.0 ? unitPrice * *quantity : unitPrice; }

    void ReplaceItem(RequestLine item)
    {
        item.dosage = dosage;
        item.quantity = quantity;
        item.hasOwnQuantity = hasOwnQuantity;
        item.remarks = remarks;
        item.isStat = isStat;
        *this = item;
    }
};
