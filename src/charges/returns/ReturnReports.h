#pragma once

#include "Issued.h"
#include "startup/ActingUser.h"
#include "window/Report.h"

// The slip of a credit memo, just posted or printed again. Both also store its lines in the table from which the
// hospital's other programs print, and are Refused when the credit memo has none.
Report PrepareFirstSlip(Station &station, const ReturnScope &scope, const QString &number, const ActingUser &user,
                        const QString &reason);
Report PrepareReprint(Station &station, const ReturnScope &scope, const QString &number);

Report FillPostedList(const ReturnScope &scope, const Result &transactions);

// The medicines of every location
Report FillDrugProfile(Station &station, const Patient &patient);
