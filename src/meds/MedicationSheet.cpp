#include "MedicationSheet.h"

#include "Medicines.h"
#include "components/PatientSearch.h"
#include "components/StockCard.h"
#include "data/Patient.h"
#include "data/Station.h"
#include "platform/database/Database.h"
#include "platform/text/Formats.h"
#include "window/ReportPatient.h"

namespace {

Report Filled(Report report, Station &station, const Patient &patient, const QVariantList &shiftAndDay = {})
{
    UpdateMedicineList(station, patient.admission);
    const Result doses = station.database.CallWith(u"STATION..Quorvin_GetMedicationSheet"_s,
                                                   QVariantList{patient.admission} + shiftAndDay);
    AddPatient(report, PatientNow(station, patient));
    report.AddGroups(u"Medicines"_s, AsShown(doses), {.by = u"Line"_s, .numbers = {u"Quantity"_s}});
    return report;
}

}

Report MedicationSheet(Station &station, const Patient &patient)
{
    return Filled({u"Medication_Sheet"_s, {{u"Shift"_s, QString()}}}, station, patient);
}

Report MedicationSheetOfShift(Station &station, const Patient &patient, const QString &shift, const QDate &day)
{
    return Filled({u"Medication_SheetShift"_s, {{u"Shift"_s, shift}, {u"Day"_s, DateText(day)}}}, station, patient,
                  {shift, day.startOfDay()});
}
