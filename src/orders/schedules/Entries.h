#pragma once

#include "data/Patient.h"

#include <optional>

class DoctorEdit;
class QWidget;
class TimeEdit;
struct Station;

// What the box of a doctor holds whom a booking can do without. Nothing when the nurse wants to correct an unknown one.
std::optional<Doctor> ConfirmOptionalDoctor(DoctorEdit &box, const QString &role);

// The patient already has a request for the same procedure and day, perhaps by a colleague
bool ConfirmSecondRequest(QWidget *parent, const QString &procedure, const QString &schedule);

// Nobody is fetched for a time that has passed, but an emergency is entered afterwards. She is not asked about the last
// hour, which may pass while she still writes.
bool ConfirmStart(Station &station, const QDateTime &start, TimeEdit *box);
