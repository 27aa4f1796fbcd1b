#pragma once

#include "ChargeLine.h"

struct Station;

// The latest reading of a tank, and the oxygen item that it was charged under. That can be another item than was asked
// for only at the one site that numbers its tanks over all items.
struct TankRecord {
    OxygenReading reading;
    QString item;
    QString itemName;
    QDateTime moment;

    // Its next use begins where the last one ended; otherwise the nurse types both readings
    bool IsInUse() const { return reading.last > 0 && reading.last <= reading.initial; }
};
std::optional<TankRecord> LastTankReading(Station &station, const QString &item, const QString &tank);
// Whether its charge or assessment was revoked. The tank still has that pressure, unless the reading was mistyped.
bool IsReadingRevoked(Station &station, const TankRecord &record);

// Keeps the line's reading for the tank's next use. A line that is not charged by pressure writes nothing.
void SaveOxygenReading(Station &station, const QString &admission, const QString &number, const ChargeLine &line,
                       const QString &user);
