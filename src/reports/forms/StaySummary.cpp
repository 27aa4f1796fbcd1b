#include "StaySummary.h"

#include "components/Confinements.h"
#include "data/Admissions.h"
#include "discharge/caserates/StoredCoding.h"
#include "nursing/PatientProfile.h"
#include "platform/database/Database.h"
#include "platform/text/Formats.h"
#include "reports/ReportCommand.h"

namespace {

void AddStay(Report &report, Station &station, const Patient &patient, const PatientProfile &profile)
{
    report.values.insert({
        {u"Discharged"_s, DateTimeText(patient.discharged)},
        {u"ChiefComplaint"_s, patient.chiefComplaint},
        {u"AdmittingDiagnosis"_s, patient.admittingDiagnosis},
        {u"FinalDiagnosis"_s, patient.finalDiagnosis},
        {u"History"_s, FieldInWords(profile, u"txtBriefHistory")},
        {u"PastHistory"_s, FieldInWords(profile, u"txtPastHistory")},
        {u"Course"_s, FieldInWords(profile, u"txtCourseWard")},
    });
    report.AddRows(u"Medicines"_s, GetConfinementMedicines(station, patient.admission));
}

// Who is not insured has the number "0"
QString InsuranceNumber(Station &station, const QString &admission)
{
    const Result found = GetAdmission(station, admission);
    const QString number = found.IsEmpty() ? QString() : found.First().Trimmed(u"Philhealth");
    return number == u"0" ? QString() : number;
}

QVariantList DiagnosisCodes(Station &station, const QString &admission)
{
    QVariantList codes;
    for (const CodingRow &row : ReadSavedCoding(station, admission)) {
        if (!row.icd.isEmpty())
            codes.append(QVariantHash{{u"Code"_s, row.icd}, {u"Description"_s, row.icdDescription}});
    }
    return codes;
}

}

void CollectDischargeSummary(Report &report, const ReportScope &scope)
{
    AddStay(report, scope.station, *scope.patient, ReadPatientProfile(scope.station, scope.patient->admission));
}

void CollectClaimForm(Report &report, const ReportScope &scope)
{
    const Patient &patient = *scope.patient;
    const PatientProfile profile = ReadPatientProfile(scope.station, patient.admission);
    AddStay(report, scope.station, patient, profile);
    report.values.insert(PhysicalExamReport(patient, profile).values);
    report.values.insert(u"InsuranceNumber"_s, InsuranceNumber(scope.station, patient.admission));
    report.values.insert(u"Codes"_s, DiagnosisCodes(scope.station, patient.admission));
}
