#pragma once

#include <functional>

class Posting;
class QWidget;
struct Patient;
struct Station;

// What a window does before and after it discharges a patient
struct AroundDischarge {
    std::function<bool()> before = {};    // once the checks have passed; where it is false, the patient stays
    std::function<void()> after;          // once he is discharged; like any `then` of a Posting it may run late
};

// Discharges the patient, unless a check refuses it or the nurse does not confirm it
void Discharge(Station &station, QWidget *window, Posting &posting, const Patient &patient,
               const AroundDischarge &around);
