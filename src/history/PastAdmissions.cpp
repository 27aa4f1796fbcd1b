#include "PastAdmissions.h"

#include "components/PatientSearch.h"
#include "data/Patient.h"
#include "data/Station.h"
#include "platform/database/Database.h"
#include "platform/database/Rows.h"
#include "platform/text/Formats.h"
#include "platform/text/PersonNames.h"

Result SearchPastAdmissions(Station &station, SearchMode mode, const PastSearch &search)
{
    const QString procedure
        = mode == SearchMode::Discharged ? u"STATION..NurseDischargedPatient"_s : u"STATION..NurseReceivablePatient"_s;
    const QString surname = search.lastName.section(u',', 0, 0);    // the procedure takes only this of a name
    const auto find = [&](const QString &pattern) {
        const Result found
            = station.database.Call(procedure, pattern, search.hospitalNumber, search.admission, station.id);
        if (surname == search.lastName)
            return found;
        return Filtered(found,
                        [&](const Row &stay) { return BeginsName(stay.Text(u"Patient Name"), search.lastName); });
    };
    // NUNEZ also lists a NUÑEZ, unless the hospital's procedure takes no pattern
    const Result found = find(QString(surname).replace(u"N"_s, u"[NÑ]"_s));
    return found.IsEmpty() && surname.contains(u'N') ? find(surname) : found;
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
