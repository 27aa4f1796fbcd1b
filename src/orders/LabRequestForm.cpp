#include "LabRequestForm.h"

#include "LabSpecimens.h"
#include "data/DepartmentCodes.h"
#include "data/Locks.h"
#include "data/Station.h"
#include "platform/database/Database.h"
#include "platform/text/Formats.h"
#include "window/ReportPatient.h"

namespace {

// Empty for a status that is not known
QString StatusText(const QStringList &texts, const QString &code)
{
    bool isNumber = false;
    const int status = code.trimmed().toInt(&isNumber);
    return isNumber ? texts.value(status) : QString();
}

QString SpecimenName(Station &station, const LabRequestForm::Exam &exam)
{
    for (const NamedCode &specimen : ReadLabExamSpecimens(station, exam.code)) {
        if (specimen.code == exam.specimen)
            return specimen.name;
    }
    return exam.specimen == u"0" ? QString() : exam.specimen;    // some hospitals give the name itself
}

// Read for each request by itself, since none of the hospital's lists has the quantity
QString QuantityText(Station &station, const Patient &patient, const LabRequestForm::Exam &exam)
{
    const Result found
        = station.database.Call(u"STATION..Quorvin_GetRequestedQuantity"_s, patient.admission, exam.requestNumber);
    return found.IsEmpty() || found.First().IsNull(u"Quantity") ? QString()
                                                                : PlainNumber(found.First().Number(u"Quantity"));
}

QVariantList ExamRows(Station &station, const Patient &patient, QList<LabRequestForm::Exam> exams)
{
    std::stable_sort(exams.begin(), exams.end(),
                     [](const auto &one, const auto &other) { return one.section < other.section; });
    QVariantList rows;
    for (const LabRequestForm::Exam &exam : exams) {
        rows.append(QVariantHash{
            {u"Section"_s, exam.section},
            {u"Code"_s, exam.code},
            {u"Exam"_s,
             station.database.Value(u"SELECT Description FROM STATION..LaboratoryExams WHERE Code = ?"_s, exam.code)},
            {u"Quantity"_s, QuantityText(station, patient, exam)},
            {u"Specimen"_s, SpecimenName(station, exam)},
            {u"IsStat"_s, exam.isStat},
            {u"ExamPriority"_s, PriorityText(exam.isStat)},
            {u"RequestNumber"_s, exam.requestNumber},
        });
    }
    return rows;
}

void StoreForLaboratory(Station &station, const Patient &patient, const LabRequestForm &form)
{
    Transaction change(station.database);
    LockAdmission(station, patient.admission);
    station.database.Call(u"LABORATORY..Lab_CleanUp_tbLabRequestForm"_s, form.owner);
    for (const LabRequestForm::Exam &exam : form.exams) {
        station.database.Call(u"LABORATORY..Lab_SaveRequestForm"_s, Dept::NursingServices, exam.code, exam.specimen,
                              form.owner, exam.section, exam.nurse, PriorityText(exam.isStat), patient.accountNumber,
                              exam.requestNumber, form.doctor.Code, DateTimeText(exam.requested), form.owner);
    }
    change.Commit();
}

}

QString PriorityText(bool isStat)
{
    return isStat ? u"STAT"_s : u"ROUTINE"_s;
}

Report PrepareForm(Station &station, const Patient &patient, const LabRequestForm &form, const QString &name)
{
    StoreForLaboratory(station, patient, form);
    const bool isStat = std::any_of(form.exams.begin(), form.exams.end(),
                                    [](const LabRequestForm::Exam &exam) { return exam.isStat; });
    Report report{name,
                  {
                      {u"HospitalPhone"_s, station.settings.HospitalPhone},
                      {u"Accommodation"_s, patient.accommodation},
                      {u"Reference"_s, form.reference},
                      {u"IsStat"_s, isStat},
                      {u"Priority"_s, PriorityText(isStat)},
                      {u"Transplant"_s, StatusText({u"Non_Transplant"_s, u"Transplant"_s}, form.transplant)},
                      {u"Dialysis"_s, StatusText({u"None"_s, u"Pre-Dialysis"_s, u"Post-Dialysis"_s}, form.dialysis)},
                      {u"Doctor"_s, form.doctor.CompleteName},
                      {u"Requested"_s, DateTimeText(form.exams.first().requested)},
                      {u"Nurse"_s, form.exams.first().nurse},
                      {u"IsDuplicate"_s, form.isDuplicate},
                      {u"Exams"_s, ExamRows(station, patient, form.exams)},
                  }};
    AddPatient(report, patient);
    return report;
}
