#pragma once

#include "data/Receipt.h"
#include "window/Report.h"

#include <array>

struct Patient;

// A nurse refers a service patient to the medical social service, which decides in a program of its own

struct ReferralReasons {
    std::array<bool, 5> ticks = {};    // the last one is "Others"
    QString others = {};
};

void RequireServicePatient(Station &station, const Patient &patient);    // Refused for any other
// In the caller's transaction
Receipt SaveReferral(Station &station, const Patient &patient, const ReferralReasons &reasons, const QString &userId);
ReferralReasons LoadReferral(Station &station, const QString &admission, const QString &number);

namespace ReferralColumn {
enum { Number, Admission, Name, Date, ReferredBy, Status, HospitalNumber, Remarks };
}
Result GetReferrals(Station &station);

// These take a row of GetReferrals
enum class ReferralStatus { Pending, IncludeToBill, CashBasis, Disapproved, Revoked, Unknown };
ReferralStatus StatusOf(const Row &referral);
// False when it is no longer pending
[[nodiscard]] bool RevokeReferral(Station &station, const Row &referral, const QString &userId);
Report ReferralReport(Station &station, const Row &referral);
