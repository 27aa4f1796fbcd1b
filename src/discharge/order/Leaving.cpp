#include "Leaving.h"

#include "components/PatientSearch.h"
#include "data/Locks.h"
#include "data/Requests.h"
#include "data/Rights.h"
#include "data/Station.h"
#include "data/StationLog.h"
#include "platform/database/Database.h"

Result ReadPatientsToDischarge(Station &station, ToDischarge which)
{
    return station.database.Call(u"STATION..Quorvin_GetPatientsToDischarge"_s, station.id, which == ToDischarge::Paid);
}

std::optional<Refusal> CheckDischarge(Station &station, const QString &admission)
{
    if (!HasNurseRight(station, NurseRight::DischargePatients))
        return Refusal{u"Sorry, you have no user rights to discharge patients."_s};
    if (HasPendingRequests(station, admission))
        return Refusal{u"You can't discharge the patient at this time. There are still pending requests."_s};
    const Patient patient = RequirePatient(station, admission);
    if (!patient.billed.isValid())
        return Refusal{u"The patient's account has not been closed by Billing yet."_s};
    if (patient.discharged.isValid())
        return Refusal{u"The patient has already been discharged."_s};
    return std::nullopt;
}

Receipt DischargePatient(Station &station, const QString &admission, const QString &userId)
{
    LockAdmission(station, admission);
    if (const auto refusal = CheckDischarge(station, admission))
        throw Refused(*refusal);
    station.database.Call(u"STATION..Quorvin_DischargePatient"_s, admission, station.id, userId);
    return WriteLoggedReceipt(station, admission, u"PATIENT DISCHARGED"_s, userId);
}
