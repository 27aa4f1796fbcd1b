#pragma once

#include "data/Receipt.h"
#include "platform/messages/Refusal.h"

struct ChargeLine;
struct Settings;
struct SlipHead;
struct Station;

// Some hospitals charge an oxygen tank while it is open: its charge opens it, and its use is charged when it is closed.
// A patient has one at a time. Others charge its pressure, by charges/sheet/OxygenReadings.h.

bool IsTankItem(const Settings &settings, const QString &department, const QString &item);

bool HasOpenTank(Station &station, const QString &admission);
Refusal TankStillOpen();

// Whether the slip has opened a tank, which may be closed by now
bool IsTankRecorded(Station &station, const QString &admission, const QString &slip);
bool IsTankClosed(Station &station, const QString &admission, const QString &slip);
Refusal TankAlreadyClosed();

// These run in the caller's transaction. The first two are Refused when another station was quicker.
void OpenTank(Station &station, const SlipHead &slip, const ChargeLine &line);
Receipt CloseTank(Station &station, const QString &admission, const QString &slip, const QString &user);
// Changes nothing when it was closed already
void MarkTankClosed(Station &station, const QString &admission, const QString &slip, const QString &user);
