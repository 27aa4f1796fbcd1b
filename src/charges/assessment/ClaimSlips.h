#pragma once

#include "data/Patient.h"
#include "window/Report.h"

// The slips with which a family claims the bill. All slips of an admission are marked together.

// The station's slips that wait; the first column is the admission number
Result ListClaimSlips(Station &station);

void SetClaimSlipNurse(Station &station, const QString &admission, const QString &user);
void MarkClaimSlipPrinted(Station &station, const QString &admission);

Report ClaimSlipReport(const Patient &patient, const QString &printedBy);
