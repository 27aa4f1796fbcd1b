#pragma once

#include "platform/database/Result.h"

#include <optional>

struct Station;

namespace NewPatientColumn {
enum { HospitalNumber, Admission, PatientName, Admitted, Room };
}
Result GetNewPatients(Station &station);

struct Acknowledgement {
    QString visit;             // at the emergency room; empty without one
    bool isInDoubt = false;    // the connection was lost at the commit, which may have arrived or not
};

// Nothing when the patient was acknowledged meanwhile
std::optional<Acknowledgement> SaveAcknowledgement(Station &station, const QString &admission, const QString &userId);

// What the emergency visit still owes goes over to the admission's account
void ConsolidateEmergencyBill(Station &station, const Row &patient, const QString &visit, const QString &userId);
