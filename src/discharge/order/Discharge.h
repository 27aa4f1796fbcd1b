#pragma once

#include <functional>

class Posting;
class QWidget;
struct Patient;
struct Station;

struct AroundDischarge {
    std::function<bool()> before = {};    // once the checks have passed; false ends it
    std::function<void()> after;          // as a posting's: it may run late
};

// Checks, asks and discharges, from whichever window
void Discharge(Station &station, QWidget *window, Posting &posting, const Patient &patient,
               const AroundDischarge &around);
