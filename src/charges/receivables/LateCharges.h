#pragma once

#include "charges/posting/PostedCharges.h"

// What the receivable update window writes, in the caller's transaction

// After BeginSave and inside PostUnderNumber
PostedSlip PostLateCharges(Station &station, const Patient &patient, const QList<ChargeLine> &lines,
                           const QString &number, const QString &user);

// Refused once the account is invoiced, and for what CheckRevocation refuses
std::optional<Refusal> CheckCancellation(Station &station, const Patient &patient, const PostedCharge &charge);
Receipt CancelLateCharge(Station &station, const Patient &patient, const PostedCharge &charge, const Revoker &by);

// Fills the hospital's print table with the slip, for its other programs
void StageLateSlip(Station &station, const QString &slip);
