#pragma once

#include "platform/Literals.h"

#include <optional>

struct Station;

// The papers that are numbered from the hospital's counters
enum class NumberFor {
    // Drawn before the posting's transaction, so that no station waits for a counter; a number stays spent.
    // The transaction begins with SecureNumber.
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

// Two stations' own counters can give the same number. Inside the transaction, this locks the drawn number and gives it
// back or, where it was taken meanwhile, the next free one: post under what it gives.
[[nodiscard]] QString SecureNumber(Station &station, NumberFor paper, const QString &drawn);

// The counter of a station's charge slips, or the shared one where the hospital uses that; nothing without one.
std::optional<QString> NextSlipCount(Station &station, const QString &stationId);
// Sets it to the first free count from this one on, and gives that. Refused without a counter or a count above 0.
qint64 SetNextSlipCount(Station &station, const QString &stationId, qint64 count);

// Only to be shown: another station may draw it first
QString CurrentCreditMemo(Station &station);
QString CurrentAdjustmentSlip(Station &station);
