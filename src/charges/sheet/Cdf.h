#pragma once

#include "platform/text/Money.h"

struct Patient;
struct Station;

// A patient's CDF, a fund that pays for him, against his bill
struct CdfPosition {
    bool hasFund = false;
    Money HospBill;
    Money TotalCDF;
    Money PaidCDF;    // negative where the bill keeps it so
    Money CDFBalance;
    Money NetHospBill;

    bool HasBalance() const { return hasFund && CDFBalance != Money(); }
};

CdfPosition ComputeCDFBalance(Station &station, const Patient &patient);
