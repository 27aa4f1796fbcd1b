#pragma once

#include "ChargeLine.h"

struct Station;

// The latest reading of a tank. One hospital numbers its tanks over all items, and only there can it be another item's.
struct TankRecord {
    OxygenReading reading;
    QString item;
    QString itemName;
    QDateTime moment;

    // Its next use begins where the last one ended; otherwise the nurse types both readings
    bool IsInUse() const { return reading.last > 0 && reading.last <= reading.initial; }
};
std::optional<TankRecord> LastTankReading(Station &station, const QString &item, const QString &tank);
// With its charge or assessment. The tank still stands there, unless the reading was mistyped.
bool IsReadingRevoked(Station &station, const TankRecord &record);

// For the tank's next use. A line that is not charged by pressure writes nothing.
void SaveOxygenReading(Station &station, const QString &admission, const QString &number, const ChargeLine &line,
                       const QString &user);
