#include "PostedForm.h"

#include "LabRequestForm.h"
#include "components/PatientSearch.h"
#include "data/Errors.h"
#include "data/Locks.h"
#include "data/Station.h"
#include "frmPrintRequestForm.h"
#include "platform/database/Database.h"
#include "platform/text/Formats.h"

namespace {

LabRequestForm ReadForm(Station &station, const Patient &patient, const PostedOrders &posted)
{
    LabRequestForm form{.owner = posted.userId,
                        .reference = posted.labReference,
                        .doctor = posted.doctor,
                        .transplant = posted.transplant,
                        .dialysis = posted.dialysis};
    for (const Row &exam : station.database.Call(u"STATION..sp_Nurse__GetLabStatRequest_RequestNumber"_s,
                                                 patient.admission, posted.userId, posted.labReference)) {
        form.exams.append({.code = exam.Trimmed(u"ExamID"),
                           .specimen = exam.Trimmed(u"SpecimenID"),
                           .section = exam.Trimmed(u"SectionID"),
                           .isStat = exam.Trimmed(u"Stat") == u"Y",
                           .requestNumber = exam.Trimmed(u"RequestNum"),
                           .requested = posted.moment,
                           .nurse = posted.userId});
    }
    return form;
}

// Stores which requests stand on this form, so that a reprint has them together again
void SavePrintGroup(Station &station, const Patient &patient, const PostedOrders &posted, const LabRequestForm &form)
{
    const QString group = patient.admission + posted.userId + DateTimeText(posted.moment);
    Transaction change(station.database);
    LockAdmission(station, patient.admission);
    for (const LabRequestForm::Exam &exam : form.exams) {
        station.database.Query(
            u"UPDATE STATION..tbNurseCommunicationFile SET PrintGroup = ? WHERE RequestNum = ? AND RevenueID = 'LB'"_s,
            group, exam.requestNumber);
    }
    change.Commit();
}

void Show(Station &station, QWidget *parent, const Patient &patient, const PostedOrders &posted, const QString &outcome)
{
    const LabRequestForm form = ReadForm(station, patient, posted);
    if (form.exams.isEmpty())
        return;
    if (station.settings.ShowReprintLab)
        SavePrintGroup(station, patient, posted, form);
    const Report report = PrepareForm(station, patient, form);
    if (!station.settings.DontPrintLabRequestForm)
        ShowReport(station, parent, report, u"LABORATORY REQUEST FORM"_s, {.outcome = outcome});
}

}

void ShowPostedForm(Station &station, QWidget *parent, const Patient &patient, const PostedOrders &posted)
{
    QString outcome = u"The requests were sent. Only the laboratory request form cannot be shown."_s;
    if (station.settings.ShowReprintLab)
        outcome += u" \"Reprint Laboratory Requests\" in the patient list prints it later."_s;
    try {
        const Patient present = PatientNow(station, patient);    // he may have changed beds while she signed
        Show(station, parent, present, posted, outcome);
        if (station.settings.IsSite(Site::QRHC)
            && station.database.Exists(u"SELECT 1 FROM STATION..tbNurse_StatRequest WHERE UserID = ?"_s, posted.userId))
            frmPrintRequestForm(station, present, posted.labReference, parent).exec();
    } catch (const std::exception &error) {
        ReportErrorAfterSave(station, parent, error, outcome);
    }
}
