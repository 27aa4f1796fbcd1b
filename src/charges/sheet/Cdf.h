#pragma once

#include "platform/text/Money.h"

struct Patient;
struct Station;

// A patient's fund against his bill
struct CdfPosition {
    bool hasFund = false;
    Money HospBill;
    Money TotalCDF;
    Money PaidCDF;    // with the sign under which the bill keeps it
    Money CDFBalance;
    Money NetHospBill;

    bool HasBalance() const { return hasFund && CDFBalance != Money(); }
};

CdfPosition ComputeCDFBalance(Station &station, const Patient &patient);
