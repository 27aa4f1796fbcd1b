#include "Insurance.h"

#include "Admissions.h"
#include "Station.h"
#include "platform/Database.h"

Patient WithMembership(Station &station, Patient patient)
{
    const Result membership = station.database.Call(u"STATION..sp_Get_Patient_ADMTypeMembership"_s, patient.admission);
    if (!membership.IsEmpty()) {
        patient.PHICMembership = membership.First().Text(u"Membership");
        patient.PHICAdmType = membership.First().Text(u"ADMType");
    }
    return patient;
}

Patient WithInsurance(Station &station, Patient patient)
{
    patient = WithMembership(station, patient);
    const Result admission = GetAdmission(station, patient.admission);
    if (admission.IsEmpty())
        return patient;
    const Row row = admission.First();
    const QString member = patient.PHICMembership.trimmed();
    if (patient.IsOutPatient()) {
        const QString tested = row.IsNull(u"Philhealth") ? member : row.Trimmed(u"Philhealth");
        patient.insurance = tested == u"0" ? u" NON-PHIC"_s : u" WITH-PHIC"_s;
    } else {
        patient.insurance = member.isEmpty() ? u" NON-PHIC"_s : u' ' + member;
    }
    if (row.Trimmed(u"isNBB") == u"Y")
        patient.insurance += u" (NO BALANCE BILLING PATIENT)"_s;
    return patient;
}
