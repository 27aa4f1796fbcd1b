#include "AdmittingDiagnosis.h"

#include "data/Account.h"
#include "data/Admissions.h"

QList<RecordField<AdmittingDiagnosis>> AdmittingDiagnosisFields()
{
    return {Field(u"Admitting Diagnosis"_s, &AdmittingDiagnosis::diagnosis),
            Field(u"Chief Complaints"_s, &AdmittingDiagnosis::complaint)};
}

AdmittingDiagnosis ReadAdmittingDiagnosis(Station &station, const QString &admission)
{
    const Result stored = GetAdmission(station, admission);
    if (stored.IsEmpty())
        throw Refused(AdmissionNotFound(admission));
    return {stored.First().Text(u"ADMDiagnosis"), stored.First().Text(u"ChiefComplaint")};
}

QString SaveAdmittingDiagnosis(Station &station, const QString &admission, const AdmittingDiagnosis &entered)
{
    // The procedure stores the diet as well, and the kitchen may have changed it in the meantime
    const QString diet
        = station.database.Value(u"SELECT DietID FROM PATIENT_DATA..tbPatient2 WHERE IDNum = ?"_s, admission)
              .toString();
    station.database.Call(u"STATION..Nurse_UpdatePatientHistory"_s, admission, diet, entered.diagnosis,
                          entered.complaint);
    return u"frmCheckData: "_s + QStringList{diet, entered.diagnosis, entered.complaint}.join(u'|');
}
