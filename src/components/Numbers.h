#pragma once

#include "platform/text/Literals.h"

#include <functional>
#include <optional>

struct Station;

// The papers that are numbered from the hospital's counters
enum class NumberFor {
    // Drawn before the posting's transaction, by PostUnderNumber; a number stays spent
    ChargeSlip,
    ReceivableSlip,
    CashAssessment,
    ClinicalAssessment,
    PharmacyAssessment,
    // Drawn inside the transaction
    Transcription,    // empty where the hospital has no counter for it
    CreditMemo,
};

// The next number that is not in use. Without a counter it is Refused.
QString DrawNumber(Station &station, NumberFor paper);

// Runs a posting under a number that is drawn before its transaction, so that no station holds a counter while it waits
// for another. Two stations' own counters can give the same number: the posting calls SecureNumber before it writes,
// and is run again under a new one where the number was taken meanwhile.
void PostUnderNumber(Station &station, NumberFor paper, const std::function<void(const QString &number)> &post);
void SecureNumber(Station &station, NumberFor paper, const QString &number);

// The counter of a station's charge slips, or the shared one where the hospital uses that; nothing without one.
std::optional<QString> NextSlipCount(Station &station, const QString &stationId);
// Sets it to the first free count from this one on, and gives that. Refused without a counter, and for a count of 0 or
// less.
qint64 SetNextSlipCount(Station &station, const QString &stationId, qint64 count);

// Only to be shown: another station may draw it first
QString CurrentCreditMemo(Station &station);
QString CurrentAdjustmentSlip(Station &station);
