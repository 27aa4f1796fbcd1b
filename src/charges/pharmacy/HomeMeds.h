#pragma once

#include "data/Patient.h"

struct Station;

// A medicine that was requested to take home
struct HomeMed {
    QString department;
    QString item;
    QString description;
    double quantity = 0;
    Money amount;
    QString status;    // "PENDING", "REVOKED" or the charge slip
    QString request;

    bool IsRevoked() const { return status == u"REVOKED"; }
};

QList<HomeMed> ListHomeMeds(Station &station, const Patient &patient);

// Refused when the pharmacy or another station has been quicker
void RevokeHomeMed(Station &station, const Patient &patient, const QString &request, const QString &userId);
