#pragma once

#include "data/Patient.h"

#include <optional>

class DoctorEdit;

// What the entries of the bookings share.

// What the box holds once a typed code is looked up. Without a code the hospital does not know the doctor, and the name
// is as it was typed.
Doctor LookUpDoctor(DoctorEdit &box);

// The same for a doctor whom a booking can do without. Nothing when the nurse wants to correct an unknown one.
std::optional<Doctor> ConfirmOptionalDoctor(DoctorEdit &box, const QString &role);
