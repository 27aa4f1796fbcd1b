#include "ReportPatient.h"

#include "Report.h"
#include "data/Patient.h"
#include "platform/text/Formats.h"

void AddPatient(Report &report, const Patient &patient)
{
    report.values.insert({
        {u"PatientName"_s, patient.name},
        {u"Admission"_s, patient.admission},
        {u"HospitalNumber"_s, patient.hospitalNumber},
        {u"BirthDate"_s, DateText(patient.birthDate)},
        {u"Age"_s, patient.age},
        {u"Sex"_s, patient.sex},
        {u"Room"_s, patient.ShownRoom()},
        {u"Admitted"_s, DateTimeText(patient.admitted)},
        {u"AttendingDoctor"_s, patient.attendingDoctor1.CompleteName},
    });
}

QString SubjectLine(const Report &report)
{
    if (AdmissionOf(report).isEmpty()) {
        QStringList scope{report.values[u"ListStation"_s].toString(), report.values[u"ListPeriod"_s].toString()};
        scope.removeAll(QString());
        return scope.join(u"  ·  "_s);
    }
    return u"%1  ·  Hosp. no. %2  ·  Adm. no. %3"_s.arg(
        report.values[u"PatientName"_s].toString(), report.values[u"HospitalNumber"_s].toString(), AdmissionOf(report));
}

QString AdmissionOf(const Report &report)
{
    return report.values[u"Admission"_s].toString().trimmed();
}

QString SexName(const QString &sex)
{
    return sex.toUpper() == u"M" ? u"Male"_s : sex.toUpper() == u"F" ? u"Female"_s : QString();
}

QString CurrentDiagnosis(const Patient &patient)
{
    return patient.finalDiagnosis.isEmpty() ? patient.admittingDiagnosis : patient.finalDiagnosis;
}
