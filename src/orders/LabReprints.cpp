#include "LabReprints.h"

#include "data/Station.h"
#include "platform/database/Database.h"

namespace {

const QString labRequests = u"STATION..Get_LaboratoryRequests"_s;
const QString postedExams = u"STATION..sp_Nurse_Get_LaboratoryExamPosted"_s;
const QString wholeList = u"0"_s;
const QString oneForm = u"1"_s;

// The two procedures name these columns each in its own way
void AddExam(LabRequestForm &form, const Row &request, QStringView specimen, QStringView section, QStringView requested,
             QStringView nurse)
{
    if (form.exams.isEmpty()) {
        form.transplant = request.Trimmed(u"TRANSPLANT");
        form.dialysis = request.Trimmed(u"DIALYSIS");
    }
    form.exams.append({.code = request.Trimmed(u"Code"),
                       .specimen = request.Trimmed(specimen),
                       .section = request.Trimmed(section),
                       .isStat = request.Trimmed(u"Type") == u"Y",
                       .requestNumber = request.Trimmed(u"RequestNum"),
                       .requested = request.Moment(requested),
                       .nurse = request.Trimmed(nurse)});
}

// Who ordered the request, as the first print named him; the attending doctor where the request has none
Doctor FindRequestingDoctor(Station &station, const Patient &patient, const QString &requestNumber)
{
    const Result found
        = station.database.Call(u"STATION..Quorvin_GetRequestingDoctor"_s, patient.admission, requestNumber);
    if (found.IsEmpty() || found.First().Trimmed(u"DoctorName").isEmpty())
        return patient.attendingDoctor1;
    return {found.First().Trimmed(u"DoctorID"), found.First().Trimmed(u"DoctorName")};
}

}

Result ListLabRequests(Station &station, const Patient &patient)
{
    return station.database.Call(labRequests, patient.admission, station.id, u""_s, wholeList);
}

LabRequestForm FindPrintedForm(Station &station, const Patient &patient, const Row &request, const QString &userId)
{
    const QString group = request.Trimmed(u"PrintGroup");
    LabRequestForm form{.owner = userId,
                        .reference = request.Trimmed(u"ChargeSlip"),
                        .doctor = FindRequestingDoctor(station, patient, request.Trimmed(u"RequestNum")),
                        .isDuplicate = true};
    for (const Row &exam : station.database.Call(labRequests, patient.admission, station.id, group, oneForm)) {
        // Without a group the procedure gives all that was never printed: only the picked request is meant
        if (!group.isEmpty() || exam.Trimmed(u"RequestNum") == request.Trimmed(u"RequestNum"))
            AddExam(form, exam, u"SpecimenID", u"SectionID", u"Requestdate", u"ProcessBy");
    }
    return form;
}

Result ListPostedLabExams(Station &station, const Patient &patient)
{
    return station.database.Call(postedExams, patient.admission, station.id, u""_s, wholeList);
}

LabRequestForm FindPostedForm(Station &station, const Patient &patient, const QString &reference)
{
    LabRequestForm form{.owner = station.user.EmployeeCode, .reference = reference};
    for (const Row &exam : station.database.Call(postedExams, patient.admission, station.id, reference, oneForm))
        AddExam(form, exam, u"Specimen", u"Section", u"CHARGE DATE", u"NURSE");
    if (!form.exams.isEmpty())
        form.doctor = FindRequestingDoctor(station, patient, form.exams.first().requestNumber);
    return form;
}
