#include "Acknowledgement.h"

#include "data/Locks.h"
#include "data/Station.h"
#include "platform/database/Database.h"

namespace {

// The emergency visit that the admission came from, empty without one
QString FindEmergencyVisit(Database &database, const QString &admission)
{
    const Result visit = database.Call(u"STATION..Quorvin_GetEmergencyVisit"_s, admission);
    return visit.IsEmpty() ? QString() : visit.First().Trimmed(u"OPDNo");
}

bool IsWaiting(Station &station, const QString &admission)
{
    for (const Row &patient : GetNewPatients(station)) {
        if (patient.Trimmed(NewPatientColumn::Admission) == admission)
            return true;
    }
    return false;
}

}

Result GetNewPatients(Station &station)
{
    return station.database.Call(u"STATION..LoadNewPatients"_s, station.id);
}

std::optional<Acknowledgement> SaveAcknowledgement(Station &station, const QString &admission, const QString &userId)
{
    Transaction change(station.database);
    LockAdmission(station, admission);
    if (!IsWaiting(station, admission))
        return std::nullopt;
    const QString visit = FindEmergencyVisit(station.database, admission);
    if (station.settings.ERFeeOnDischarge && !visit.isEmpty())
        station.database.Call(u"STATION..AddAdditionalERFee"_s, visit);
    station.database.Call(u"STATION..SaveAcknowledgement"_s, admission, userId);
    try {
        change.Commit();
    } catch (const DatabaseError &error) {
        if (error.kind != DatabaseError::InDoubt || visit.isEmpty())
            throw;
        return Acknowledgement{visit, true};
    }
    return Acknowledgement{visit};
}

void ConsolidateEmergencyBill(Station &station, const Row &patient, const QString &visit, const QString &userId)
{
    Transaction change(station.database);
    LockAdmission(station, patient.Trimmed(NewPatientColumn::Admission));
    const Result bill = station.database.Call(u"BILLING..sp_PARS_LoadConfinementBill_OutPatient"_s, visit);
    const Money balance
        = bill.IsEmpty() ? Money() : bill.First().Amount(u"HospitalBill") - bill.First().Amount(u"TotalPayment");
    station.database.Call(u"BILLING..sp_BILLING_Consolidate"_s, patient.Trimmed(NewPatientColumn::Admission), visit,
                          patient.Trimmed(NewPatientColumn::HospitalNumber), balance.ToText(), userId);
    change.Commit();
}
