#pragma once

#include "data/Patient.h"

#include <optional>

class DoctorEdit;
class QWidget;
class TimeEdit;
struct Station;

// The doctor of a box that may also stay empty. One who is not in the hospital's list is not booked, so the nurse is
// asked; nothing when she wants to correct him.
std::optional<Doctor> ConfirmOptionalDoctor(DoctorEdit &box, const QString &role);

// Asks whether to request the same procedure for the same day once more; the first request may be a colleague's
bool ConfirmSecondRequest(QWidget *parent, const QString &procedure, const QString &schedule);

// Asks whether a start that has passed is meant, as for an emergency that is entered afterwards. Within the last hour
// it does not ask: that may have passed while the nurse was still writing.
bool ConfirmStart(Station &station, const QDateTime &start, TimeEdit *box);
