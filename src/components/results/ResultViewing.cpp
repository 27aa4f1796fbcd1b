#include "ResultViewing.h"

#include "components/PatientSearch.h"
#include "platform/messages/Refusal.h"
#include "platform/text/RichText.h"
#include "window/ReportPatient.h"

bool ResultViewing::Show(Report report, const QString &caption) const
{
    AddPatient(report, PatientNow(station, patient));
    return ShowReport(station, parent, report, caption, {.mayPrint = mayPrint}) != ReportOutcome::Failed;
}

bool ResultViewing::ShowFindings(Report report, const Result &findings, const QString &caption) const
{
    if (findings.IsEmpty())
        throw Refused({noSuchResult});
    const Row exam = findings.First();
    if (exam.Trimmed(u"IDNum").compare(patient.admission.trimmed(), Qt::CaseInsensitive) != 0)
        throw Refused({u"This result is stored for another admission. Please ask the department."_s, Icon::Warning});

    for (const QString &field : {u"RequestNum"_s, u"Exam"_s, u"RequestDate"_s, u"ResultDate"_s, u"Reader"_s})
        report.values.insert(field, exam.Value(field));
    report.values.insert(u"Conclusion"_s, RichTextAsHtml(exam.Text(u"Conclusion")));
    report.AddRows(u"Findings"_s, findings);
    return Show(report, caption);
}
