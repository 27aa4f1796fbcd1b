#include "Insurance.h"

#include "Station.h"
#include "platform/database/Database.h"

Membership GetMembership(Station &station, const QString &admission)
{
    const Result found = station.database.Call(u"STATION..sp_Get_Patient_ADMTypeMembership"_s, admission);
    return found.IsEmpty() ? Membership()
                           : Membership{found.First().Text(u"Membership"), found.First().Text(u"ADMType")};
}

QString InsuranceLabel(Station &station, const Patient &patient)
{
    const QString member = GetMembership(station, patient.admission).member.trimmed();
    QString label = member.isEmpty() ? u" NON-PHIC"_s : u' ' + member;
    if (patient.IsOutPatient())
        label = patient.philhealth.value_or(member) == u"0" ? u" NON-PHIC"_s : u" WITH-PHIC"_s;
    return patient.isNBB ? label + u" (NO BALANCE BILLING PATIENT)"_s : label;
}
