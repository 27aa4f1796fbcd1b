#pragma once

#include "PostCharges.h"

// A line of the list of charges. It is never changed: a revocation or a return is a further line with negative numbers.
struct PostedCharge {
    SlipLine line;
    QString slip;
    QDateTime moment;
    QString user;
    QString location;    // of a medicine or supply
    QString dosage;

    QString Named() const { return u"%1 (%2)"_s.arg(line.description, slip); }
    bool IsCredit() const { return line.quantity < 0; }
    bool IsTankUse() const { return user == u"AUTO"; }    // charged by the hospital when a tank was closed
};

QList<PostedCharge> ListCharges(Station &station, const Patient &patient);

// The slip that this charge stands on, with all that was written under its number since
ChargeSlip SlipOf(const PostedCharge &charge, const QList<PostedCharge> &all, const Station &station);

// Whether nothing is left of the charge
bool IsChargeRevoked(Station &station, const Patient &patient, const PostedCharge &charge);

// Refused where nothing is left of the charge, and for a line that is itself a credit. A medicine or supply is also
// refused when a part of it was returned, or is to be returned.
std::optional<Refusal> CheckRevocation(Station &station, const Patient &patient, const PostedCharge &charge);

// Who revokes, on whose approval and why
struct Revoker {
    QString user;
    QString supervisor;    // empty where the hospital wants none
    QString reason;
};

// Writes the credit, in the caller's transaction. It is Refused when another station was quicker.
Receipt ReverseCharge(Station &station, const SlipHead &slip, const PostedCharge &charge, const Revoker &by,
                      const QString &arCode);

// A whole revocation of the charge window: also tests the account, and closes a tank that the charge has opened
Receipt RevokeCharge(Station &station, const Patient &patient, ChargeMode mode, const PostedCharge &charge,
                     const Revoker &by);
