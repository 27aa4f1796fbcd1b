#include "BedsideSheets.h"

#include "components/NurseRequest.h"
#include "discharge/Hama.h"
#include "meds/MedicationSheet.h"
#include "meds/Medicines.h"
#include "meds/UnitDose.h"
#include "nursing/Diet.h"
#include "nursing/NursesNotes.h"
#include "nursing/PatientProfile.h"
#include "nursing/Precautions.h"
#include "nursing/VitalSigns.h"
#include "nursing/fluids/Fluids.h"
#include "nursing/level/LevelOfCare.h"
#include "nursing/operation/Checklist.h"
#include "platform/database/Database.h"
#include "platform/database/Rows.h"
#include "window/ReportPatient.h"

namespace {

// As the list of Stop Medicines shows it, under the hospital's own headings
void AddUnitDoses(Report &report, const Result &doses)
{
    const int shown[]
        = {UnitDoseColumn::Medicine, UnitDoseColumn::Quantity, UnitDoseColumn::Dosage, UnitDoseColumn::Started};
    QVariantList heads, lines;
    for (const int column : shown)
        heads.append(doses.Columns().value(column));
    for (const Row &dose : doses) {
        QVariantList cells;
        for (const int column : shown)
            cells.append(dose.Value(column));
        const QString decision = dose.Trimmed(UnitDoseColumn::Decision);
        lines.append(QVariantHash{{u"Cells"_s, cells}, {u"Decision"_s, decision}, {u"IsStopped"_s, decision == Stops}});
    }
    report.values.insert({{u"UnitDoses"_s, lines},
                          {u"UnitDoseHeads"_s, heads},
                          {u"UnitDoseDecision"_s, doses.Columns().value(UnitDoseColumn::Decision)}});
}

}

void CollectFluids(Report &report, const ReportScope &scope)
{
    QList<FluidDay> days = ReadFluidDays(scope.station, scope.patient->admission);
    days.append(FluidDay());
    report.values.insert(FluidReport(*scope.patient, days).values);
}

void CollectChecklist(Report &report, const ReportScope &scope)
{
    const Checklist &form = PreOperativeChecklist();
    const FormRecord record = ReadChecklist(scope.station, form, scope.patient->admission);
    report.values.insert(ChecklistReport(form, *scope.patient, record).values);
}

void CollectHama(Report &report, const ReportScope &scope)
{
    const Hama hama = ReadHama(scope.station, scope.patient->admission);
    report.values.insert(HamaReport(*scope.patient, hama).values);
}

void CollectMedicines(Report &report, const ReportScope &scope)
{
    report.values.insert(MedicationSheet(scope.station, *scope.patient).values);
}

void CollectNursesNotes(Report &report, const ReportScope &scope)
{
    report.AddRows(u"NursesNotes"_s, GetNotesToPrint(scope.station, scope.patient->admission));
}

void CollectVitalSigns(Report &report, const ReportScope &scope)
{
    const Result readings = GetVitalSigns(scope.station, scope.patient->admission);
    report.AddRows(u"Readings"_s, WithTimes(Sorted(readings, {u"Date / Time"_s, u"TransNum"_s}), u"Date / Time"_s));
}

void CollectIsolation(Report &report, const ReportScope &scope)
{
    const Patient &patient = *scope.patient;
    const bool hasNote = scope.station.settings.ShowPrecautions;    // other hospitals have no such column
    report.values.insert({
        {u"Diagnosis"_s, CurrentDiagnosis(patient)},
        {u"Precaution"_s, FindPrecaution(scope.station, patient.admission).value_or(Precaution()).name},
        {u"PrecautionNote"_s, hasNote ? GetPrecautions(scope.station, patient) : QString()},
    });
}

void CollectKardex(Report &report, const ReportScope &scope)
{
    Station &station = scope.station;
    const Patient &patient = *scope.patient;
    CollectIsolation(report, scope);
    AddUnitDoses(report, AsShown(GetUnitDoses(station, patient.admission)));
    CollectMedicines(report, scope);
    const DietOrder diet = ReadDiet(station, patient.admission);
    report.values.insert({
        {u"Allergies"_s, FieldInWords(ReadPatientProfile(station, patient.admission), u"txtAllergyOthers")},
        {u"Diet"_s, diet.name},
        {u"DietRemarks"_s, diet.remarks.trimmed()},
        {u"LevelOfCare"_s, CurrentLevel(station, patient.admission)},
    });
    report.AddRows(u"Requests"_s, GetRequests(station, patient.admission, RequestList::Pending));
}

Collect CollectLabSheet(const QString &sheet)
{
    return [sheet](Report &report, const ReportScope &scope) {
        const Result values
            = scope.station.database.Call(u"STATION..Quorvin_GetLabSheet"_s, scope.patient->admission, sheet);
        report.AddGroups(u"Exams"_s, values, {.by = u"RequestNum"_s});
    };
}

std::optional<Refusal> CheckDoctorOrders(const ReportScope &scope)
{
    if (scope.station.database.Exists(u"SELECT TOP 1 1 FROM DOCTORS..DOC_Orders WHERE IDNum = ?"_s,
                                      scope.patient->admission))
        return std::nullopt;
    return Refusal{u"No physician's order for patient %1."_s.arg(scope.patient->name)};
}

void CollectDoctorOrders(Report &report, const ReportScope &scope)
{
    report.AddRows(u"Orders"_s,
                   scope.station.database.Call(u"STATION..Quorvin_GetDoctorOrders"_s, scope.patient->admission));
}
