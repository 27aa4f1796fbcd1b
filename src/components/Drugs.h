#pragma once

#include "platform/text/Literals.h"
#include "platform/text/Money.h"

#include <optional>

class QWidget;
struct Station;

// The inventory locations that every hospital has; a department's own is its "LocationID" in tbCoRevenueCode
namespace Location {

inline const QString Pharmacy = u"20"_s;
inline const QString CentralSupply = u"21"_s;
inline const QString EmergencyMedicines = u"114"_s;
inline const QString EmergencySupplies = u"22"_s;

}

bool IsSupplyLocation(Station &station, const QString &location);

// A medicine or supply, with the stock and the prices of one location. A price that is not set is 0.
struct Drug {
    QString code;    // as the catalogue writes it
    QString name;
    QString description;
    QString genericName;
    QString classificationCode;
    QString classification;
    bool isInactive = false;
    double stockOnHand = 0;
    Money sellingPriceIn;
    Money sellingPriceOut;
    Money averageCost;

    // As a line of a request or a charge calls it; the setting AppendDrugDescCharge asks for the description too
    QString LineText(bool withDescription) const
    {
        return withDescription ? (name + u' ' + description).trimmed() : name;
    }
};

// The item of exactly this code, also an inactive one; nothing where the location does not keep it. With the setting
// InventoryRoomClassRate the admission's room class goes into the price.
std::optional<Drug> SearchDrug(Station &station, const QString &code, const QString &location = Location::Pharmacy,
                               const QString &admission = {});

struct Generic {
    QString name;
    QString classification;
};
std::optional<Generic> SearchGeneric(Station &station, const QString &code);

// Whether the item stands in the national formulary
bool IsPNFDrug(Station &station, const QString &code);

// Whether an insured patient may get the medicine: one outside the formulary is refused or left to the nurse, as the
// hospital has set. After a "no" she has been told.
bool PassesFormulary(Station &station, QWidget *parent, const QString &admission, const QString &code);

// Nothing for an item without a price of its own for companies
std::optional<Money> GetCompanyPrice(Station &station, const QString &code, const QString &location);
