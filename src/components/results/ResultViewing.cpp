#include "ResultViewing.h"

#include "components/PatientSearch.h"
#include "platform/messages/Refusal.h"
#include "platform/text/RichText.h"
#include "window/ReportPatient.h"

namespace {

// A department may keep a result under another stay, such as the emergency visit that the admission came from
bool IsOfPatient(const ResultViewing &viewing, const QString &admission)
{
    if (admission.compare(viewing.patient.admission.trimmed(), Qt::CaseInsensitive) == 0)
        return true;
    const auto found = FindPatient(viewing.station, admission);
    return found && found->hospitalNumber == viewing.patient.hospitalNumber.trimmed();
}

}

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
    if (!IsOfPatient(*this, exam.Trimmed(u"IDNum")))
        throw Refused({u"This result is stored for another admission. Please ask the department."_s, Icon::Warning});

    for (const QString &field : {u"RequestNum"_s, u"Exam"_s, u"RequestDate"_s, u"ResultDate"_s, u"Reader"_s})
        report.values.insert(field, exam.Value(field));
    report.values.insert(u"Conclusion"_s, RichTextAsHtml(exam.Text(u"Conclusion")));
    report.AddRows(u"Findings"_s, findings);
    return Show(report, caption);
}
