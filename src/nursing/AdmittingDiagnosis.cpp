#include "AdmittingDiagnosis.h"

#include "data/Account.h"
#include "data/Admissions.h"
#include "data/Station.h"
#include "data/StationLog.h"
#include "platform/Database.h"

void SaveAdmittingDiagnosis(Station &station, const QString &admission, const std::optional<QString> &newDiagnosis,
                            const std::optional<QString> &newComplaint, const QString &userId)
{
    Transaction change(station.database);
    const Result stored = GetAdmission(station, admission);
    if (stored.IsEmpty())
        throw Refused(AdmissionNotFound(admission));
    const QString diagnosis = newDiagnosis.value_or(stored.First().Text(u"ADMDiagnosis"));
    const QString complaint = newComplaint.value_or(stored.First().Text(u"ChiefComplaint"));
    // The procedure stores the diet as well, and the kitchen may have changed it in the meantime
    const QString diet
        = station.database.Value(u"SELECT DietID FROM PATIENT_DATA..tbPatient2 WHERE IDNum = ?"_s, admission)
              .toString();
    station.database.Call(u"STATION..Nurse_UpdatePatientHistory"_s, admission, diet, diagnosis, complaint);
    WriteStationLog(station, admission, u"frmCheckData: "_s + QStringList{diet, diagnosis, complaint}.join(u'|'),
                    userId);
    change.Commit();
}
