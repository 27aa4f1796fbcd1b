#include "AsEntered.h"

#include "OxygenReadings.h"
#include "components/StockCard.h"
#include "data/Locks.h"
#include "data/Station.h"
#include "dialogs/RequestGate.h"
#include "platform/text/Formats.h"

namespace {

void RequireStock(Station &station, const QList<ChargeLine> &lines)
{
    QList<StockRow> rows;
    for (const ChargeLine &line : lines) {
        if (!line.location.isEmpty())
            rows.append({line.location, line.code});
    }
    const std::map<StockRow, double> onHand = LockStock(station, rows);
    if (!station.settings.ChecksStock())
        return;
    for (const ChargeLine &line : lines) {
        if (line.location.isEmpty())
            continue;
        const double stock = onHand.at({line.location, line.code});
        if (line.quantity.value() > stock)
            throw Refused(
                {u"Nothing was saved because of %1.\n\nStock is not enough for the quantity entered. Remaining "
                 "stock is: %2"_s.arg(line.description, PlainNumber(stock)),
                 Icon::Warning});
    }
}

// Refuses when another station has charged the same tank meanwhile: both would charge the same pressure
void RequireTanks(Station &station, const QList<ChargeLine> &lines)
{
    std::multimap<QString, ChargeLine> tanks;    // every station locks them in this order
    for (const ChargeLine &line : lines) {
        if (line.reading)
            tanks.insert({line.reading->tank.toUpper(), line});
    }
    for (const auto &[tank, line] : tanks) {
        LockNumber(station, u"TANK "_s + tank);
        const auto record = LastTankReading(station, line.code, line.reading->tank);
        if ((record ? record->moment : QDateTime()) != line.reading->lastUse)
            throw Refused(
                {u"Nothing was saved because of %1.\n\nTank %2 stands at %3 by now. Please enter the quantity and "
                 "the reading again."_s.arg(line.description, line.reading->tank,
                                            PlainNumber(record ? record->reading.last : 0)),
                 Icon::Warning});
    }
}

void RequireNoneRepeated(Station &station, const Patient &patient, const QList<ChargeLine> &lines)
{
    QList<RequestedItem> asked;
    for (const ChargeLine &line : lines) {
        if (line.knownPosting)
            asked.append({line.department, line.code, line.description, *line.knownPosting});
    }
    RequireNonePostedMeanwhile(station, patient, asked);
}

}

void RequireAsEntered(Station &station, const Patient &patient, const QList<ChargeLine> &lines, TakesStock takesStock)
{
    if (takesStock == TakesStock::Yes)
        RequireStock(station, lines);
    RequireTanks(station, lines);
    RequireNoneRepeated(station, patient, lines);
}
