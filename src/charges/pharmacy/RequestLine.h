#pragma once

#include "platform/text/Literals.h"
#include "platform/text/Money.h"

#include <optional>

// One row of a request for medicines or supplies. It keeps the name, stock and price of its own item.
struct RequestLine {
    QString code = {};
    QString description = {};    // empty while the row has no item
    QString name = {};
    std::optional<double> stock = {};    // a generic has none
    Money unitPrice = {};
    std::optional<bool> isByGeneric = {};
    QString knownProcessing = {};                    // see RepeatCheck
    std::optional<QStringList> knownPending = {};    // the same

    QString dosage = {};
    std::optional<double> quantity = {};
    bool hasOwnQuantity = false;    // which another frequency leaves alone
    QString remarks = {};
    bool isStat = false;

    bool HasItem() const { return !description.isEmpty(); }
    bool KeepsQuantity() const { return hasOwnQuantity && quantity; }
    bool HasEntry() const { return !(code + dosage + remarks).isEmpty() || quantity || isStat; }

    // The price of one until there is a quantity
    Money Amount() const { return quantity > 0.0 ? unitPrice * *quantity : unitPrice; }
};
