#pragma once

#include "data/Patient.h"

#include <optional>

class DoctorEdit;

// What the box of a doctor holds whom a booking can do without. Nothing when the nurse wants to correct an unknown one.
std::optional<Doctor> ConfirmOptionalDoctor(DoctorEdit &box, const QString &role);
