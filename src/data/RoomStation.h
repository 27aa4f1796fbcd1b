#pragma once

#include <QString>

struct Station;

// The station that a room belongs to; empty for a room that the hospital does not list
QString GetRoomStation(Station &station, const QString &room);

// The station's code and name, "3W - Third West"; empty without a code
QString StationLabel(Station &station, const QString &stationId);
