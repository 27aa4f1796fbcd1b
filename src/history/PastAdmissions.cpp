#include "PastAdmissions.h"

#include "components/PatientSearch.h"
#include "data/Patient.h"
#include "data/Station.h"
#include "platform/database/Database.h"
#include "platform/text/Formats.h"

Result SearchPastAdmissions(Station &station, SearchMode mode, const PastSearch &search)
{
    const QString procedure
        = mode == SearchMode::Discharged ? u"STATION..NurseDischargedPatient"_s : u"STATION..NurseReceivablePatient"_s;
    return station.database.Call(procedure, search.lastName, search.hospitalNumber, search.admission, station.id);
}

// The procedure takes the bare number, so only the type tells visit 12345B from admission 12345
bool IsAdmissionOnCashBasis(Station &station, const QString &admission)
{
    const QString number = QString::number(qint64(LeadingNumber(admission)));
    const QString type = IsOutPatientNumber(admission) ? u"O"_s : u"I"_s;
    return !station.database.Call(u"STATION..sp_Nurse_Check_Patient_If_CashBasis"_s, number, type).IsEmpty();
}

Patient LoadPastPatient(Station &station, const QString &admission, const QString &hospitalNumber)
{
    auto patient = FindPatient(station, admission);
    if (!patient)
        return UnknownPatient(admission, hospitalNumber);
    patient->room = patient->ShownRoom();
    return *patient;
}
