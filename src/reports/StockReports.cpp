#include "StockReports.h"

#include "charges/returns/Issued.h"
#include "components/StockCard.h"
#include "components/StockOnHand.h"
#include "platform/database/Database.h"
#include "platform/database/Rows.h"
#include "platform/text/Formats.h"

namespace {

Result GetStockMoves(const ReportScope &scope)
{
    return scope.station.database.Call(u"STATION..Quorvin_GetStockMoves"_s, scope.location, scope.item, scope.stationId,
                                       scope.Start(), scope.End());
}

void AddPosted(Report &report, const Result &posted)
{
    QList<QVariantList> lines;
    for (const Row &line : posted) {
        using namespace PostedColumn;
        const int sign = line.Trimmed(Kind).toUpper() == u"ISSUED" ? 1 : -1;
        lines.append({line.Trimmed(Code), line.Trimmed(Name), line.Moment(Date), line.Trimmed(Reference),
                      line.Trimmed(Kind), line.Trimmed(IssuedBy), sign * line.Number(Quantity),
                      QVariant::fromValue(line.Amount(Amount) * sign)});
    }
    const Result rows({u"Code"_s, u"Item"_s, u"Posted"_s, u"Slip"_s, u"Kind"_s, u"By"_s, u"Quantity"_s, u"Amount"_s},
                      lines);
    report.AddGroups(u"Groups"_s, Sorted(rows, {u"Item"_s, u"Posted"_s}),
                     {.by = u"Code"_s, .amounts = {u"Amount"_s}, .numbers = {u"Quantity"_s}});
}

PostedQuery AllPosted(const ReportScope &scope)
{
    return {.admission = scope.patient->admission, .mode = PostedQuery::AllTransactions};
}

}

Result GetLocations(Station &station)
{
    return station.database.Call(u"STATION..Quorvin_GetLocations"_s, station.id);
}

void CollectConsumption(Report &report, const ReportScope &scope)
{
    report.values.insert(
        {{u"Location"_s, scope.locationName}, {u"ItemCode"_s, scope.item}, {u"ItemName"_s, scope.itemName}});
    report.AddGroups(u"Groups"_s, GetStockMoves(scope), {.by = u"Code"_s, .numbers = {u"Quantity"_s}});
}

void PrepareInventory(const ReportScope &scope)
{
    scope.station.database.Call(u"STATION..InventoryMonitoring"_s, scope.location, DateText(scope.from),
                                DateText(scope.to));
}

// Lists the items that the location keeps, and also those that have moved in the period and are no longer kept there
void CollectInventory(Report &report, const ReportScope &scope)
{
    QList<QVariantList> lines;
    for (const Row &item : GetStockOfLocation(scope.station, scope.location))
        lines.append({item.Trimmed(u"Code"), item.Trimmed(u"Item"), 0, 0, 0, item.Number(u"OnHand")});
    for (const Row &move : GetStockMoves(scope)) {
        const double net = move.Number(u"Quantity");
        lines.append({move.Trimmed(u"Code"), move.Trimmed(u"Item"), std::max(0.0, net), std::max(0.0, -net), net, 0});
    }
    const QStringList figures{u"Issued"_s, u"Returned"_s, u"Net"_s, u"OnHand"_s};
    const Result items
        = Summed({QStringList{u"Code"_s, u"Item"_s} + figures, lines}, {.by = {u"Code"_s}, .numbers = figures});
    report.values.insert(u"Location"_s, scope.locationName);
    report.AddRows(u"Rows"_s, Sorted(items, {u"Item"_s}));
}

void CollectStockOfLocations(Report &report, const ReportScope &scope)
{
    QVariantList locations;
    for (const Row &location : GetLocations(scope.station)) {
        Report stock{{}, {{u"Location"_s, location.Trimmed(u"Location")}}};
        stock.AddRows(u"Items"_s, GetStockOfLocation(scope.station, location.Trimmed(u"LocationID")));
        locations.append(stock.values);
    }
    report.values.insert(u"Locations"_s, locations);
}

void CollectPostedMedicines(Report &report, const ReportScope &scope)
{
    AddPosted(report, ListPostedDrugs(scope.station, AllPosted(scope)));
}

void CollectPostedSupplies(Report &report, const ReportScope &scope)
{
    AddPosted(report, ListPostedCSR(scope.station, AllPosted(scope)));
}
