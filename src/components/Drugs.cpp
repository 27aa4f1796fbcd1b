#include "Drugs.h"

#include "data/Account.h"
#include "data/Station.h"
#include "platform/database/Database.h"

bool IsSupplyLocation(Station &station, const QString &location)
{
    return station.database.Exists(
        u"SELECT 1 AS Found FROM INVENTORY..tbInvLocation WHERE LocationID = ? AND InventoryType = 'C'"_s,
        location.trimmed());
}

std::optional<Drug> SearchDrug(Station &station, const QString &code, const QString &location, const QString &admission)
{
    const Result found = station.database.Call(u"STATION..Quorvin_SearchDrug"_s, code.trimmed(), location.trimmed(),
                                               station.settings.InventoryRoomClassRate ? admission.trimmed() : u""_s);
    if (found.IsEmpty())
        return std::nullopt;
    const Row item = found.First();
    return Drug{.code = item.Trimmed(u"DrugCode"),
                .name = item.Trimmed(u"DrugName"),
                .description = item.Trimmed(u"Description"),
                .genericName = item.Trimmed(u"GenericName"),
                .classificationCode = item.Trimmed(u"ClassificationCode"),
                .classification = item.Trimmed(u"Classification"),
                .isInactive = item.Flag(u"Inactive"),
                .stockOnHand = item.Number(u"StockOnHand"),
                .sellingPriceIn = item.Amount(u"SellingPriceIn"),
                .sellingPriceOut = item.Amount(u"SellingPriceOut"),
                .averageCost = item.Amount(u"AverageCost")};
}

std::optional<Generic> SearchGeneric(Station &station, const QString &code)
{
    const Result found = station.database.Call(u"STATION..Quorvin_SearchGeneric"_s, code.trimmed());
    if (found.IsEmpty())
        return std::nullopt;
    return Generic{found.First().Trimmed(u"GenericName"), found.First().Trimmed(u"ClassificationName")};
}

bool IsPNFDrug(Station &station, const QString &code)
{
    return !station.database.Call(u"STATION..CheckIfPNF"_s, code.trimmed()).IsEmpty();
}

bool PassesFormulary(Station &station, QWidget *parent, const QString &admission, const QString &code)
{
    if (!station.settings.CheckPNF || IsPNFDrug(station, code) || !IsCF4Applicable(station, admission))
        return true;
    if (!station.settings.NoPNFByPass)
        return Ask(parent, u"Item is not under PNF list. Would you like to continue?"_s, Answer::Neither);
    Tell(parent, u"Item is not under PNF list."_s, Icon::Warning);
    return false;
}

std::optional<Money> GetCompanyPrice(Station &station, const QString &code, const QString &location)
{
    const Result found = station.database.Call(u"INVENTORY..sp_Get_CompanyPrice"_s, code.trimmed(), location);
    if (found.IsEmpty() || found.First().IsNull(u"CompanyPrice"))
        return std::nullopt;
    return found.First().Amount(u"CompanyPrice");
}
