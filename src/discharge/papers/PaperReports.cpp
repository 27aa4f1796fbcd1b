#include "PaperReports.h"

#include "components/CodeSearch.h"
#include "components/PatientSearch.h"
#include "data/Station.h"
#include "platform/database/Database.h"
#include "platform/text/Formats.h"
#include "window/ReportPatient.h"

namespace {

Report ReportFor(Station &station, const QString &name, const QString &admission)
{
    const Patient patient = RequirePatient(station, admission);
    Report report{name, {{u"Discharged"_s, DateTimeText(patient.discharged)}}};
    AddPatient(report, patient);
    return report;
}

QVariantList MedicineRows(Station &station, const QList<TakeHomeMedicine> &medicines)
{
    QVariantList rows;
    for (const TakeHomeMedicine &line : medicines) {
        const auto dosage = line.frequency.trimmed().isEmpty() ? std::nullopt : DosageByCode(station, line.frequency);
        rows.append(QVariantHash{{u"Drug"_s, line.drug},
                                 {u"Dose"_s, line.dose},
                                 {u"Frequency"_s, line.frequency},
                                 {u"Dosage"_s, dosage ? dosage->name : QString()},
                                 {u"Duration"_s, line.duration},
                                 {u"TimeA"_s, line.timeA},
                                 {u"TimeB"_s, line.timeB},
                                 {u"TimeC"_s, line.timeC},
                                 {u"Time"_s, line.time},
                                 {u"Quantity"_s, line.quantity},
                                 {u"Route"_s, line.route},
                                 {u"Remarks"_s, line.remarks}});
    }
    return rows;
}

QVariantList AppointmentRows(const QList<ReturnAppointment> &appointments)
{
    QVariantList rows;
    for (const ReturnAppointment &line : appointments) {
        rows.append(QVariantHash{{u"Doctor"_s, line.doctor},
                                 {u"Specialization"_s, line.specialization},
                                 {u"Clinic"_s, line.clinic},
                                 {u"Date"_s, line.date},
                                 {u"Remarks"_s, line.remarks}});
    }
    return rows;
}

}

Report SheetReport(Station &station, SheetKind kind, const QString &admission, const DischargeSheet &stored)
{
    const bool isStructured = kind == SheetKind::Structured;
    const SheetEntries &entries = stored.entries;
    // Whether the paper has room for lines of medicines, for the diet and for allergies. `kind` does not tell: one
    // hospital enters them from the case-rate order, and prints them from its sheet of texts too.
    const bool hasLines = station.settings.NewDischargeMedication;
    // Of a follow-up day that was picked, the time is only that at which the sheet was written. The patient would take
    // it for the hour of his appointment, so it is not printed. On a sheet of texts a picked day is known by its
    // seconds, which nobody types.
    const auto moment = ParseDateTime(entries.checkUpInOn);
    const bool isPicked = moment && (isStructured || ShownText(*moment) == entries.checkUpInOn);

    Report report = ReportFor(
        station, hasLines ? u"DischargeInstructions_MedicationSheetNew"_s : u"DischargeInstructions_MedicationSheet"_s,
        admission);
    report.values.insert({{u"FinalDiagnosis"_s, stored.head.value_or(SheetHead()).finalDiagnosis},
                          {u"Instructions"_s, entries.instructions},
                          {u"Medications"_s, entries.medications},
                          {u"CheckUpTo"_s, entries.checkUpTo},
                          {u"CheckUpInOn"_s, isPicked ? DateText(moment->date()) : entries.checkUpInOn},
                          {u"Diet"_s, entries.diet},
                          {u"FoodAllergy"_s, entries.foodAllergy},
                          {u"DrugAllergy"_s, entries.drugAllergy},
                          {u"AgencyReferral"_s, entries.agencyReferral},
                          {u"Activity"_s, entries.activity},
                          {u"HasAllColumns"_s, !station.settings.IsSite(Site::DAQ)},
                          {u"HasMedicines"_s, !entries.medicines.isEmpty()},
                          {u"Medicines"_s, MedicineRows(station, entries.medicines)},
                          {u"HasAppointments"_s, !entries.appointments.isEmpty()},
                          {u"Appointments"_s, AppointmentRows(entries.appointments)}});
    return report;
}

Report HomeCarePlanReport(Station &station, const PlanHead &head)
{
    const auto plan = ReadHomeCarePlan(station, head.admission);
    if (!plan)
        throw std::runtime_error("The home care plan could not be found again.");
    const QDate followUp = plan->followUp.date();
    Report report = ReportFor(station, u"NurseHomeCarePlan"_s, head.admission);
    report.values.insert({{u"PlanDate"_s, DateText(head.date)},
                          {u"ActivityLevel"_s, plan->texts.activityLevel},
                          {u"DietInstruction"_s, plan->texts.dietInstruction},
                          {u"Treatment"_s, plan->texts.treatment},
                          {u"WhatToObserve"_s, plan->texts.whatToObserve},
                          {u"Consideration"_s, plan->texts.consideration},
                          {u"Doctor"_s, plan->doctor},
                          {u"FollowUp"_s, followUp == head.proposedFollowUp ? QString() : DateText(followUp)},
                          {u"ReceivedBy"_s, plan->receivedBy},
                          {u"Received"_s, DateText(plan->received.date())},
                          {u"Guardian"_s, plan->guardian},
                          {u"DischargeNurse"_s, plan->dischargeNurse}});
    return report;
}
