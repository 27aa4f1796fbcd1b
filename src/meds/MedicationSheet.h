#pragma once

#include "window/Report.h"

struct Patient;

// Every medicine with every dose. The part "{{>MedicineDoses}}" prints its "Medicines".
Report MedicationSheet(Station &station, const Patient &patient);

// Every medicine, with the doses of the shift that begins on that day
Report MedicationSheetOfShift(Station &station, const Patient &patient, const QString &shift, const QDate &day);
