#include "OrderExam.h"

#include "data/DepartmentCodes.h"
#include "platform/database/Database.h"
#include "platform/messages/Messages.h"

namespace {

// What a laboratory profile consists of; nothing for a single examination
QList<CatalogueExam> ReadProfile(Station &station, const CatalogueExam &exam)
{
    QList<CatalogueExam> members;
    if (exam.department == Laboratory().code) {
        for (const Row &row : station.database.Call(u"STATION..sp_Nurse_Get_ProfileList"_s, exam.code))
            members.append({exam.department, {}, row.Trimmed(u"ExamID"), row.Trimmed(u"ExamName")});
    }
    return members;
}

bool RefuseIfInProfile(QWidget *parent, const OrderList &orders, const CatalogueExam &exam)
{
    const OrderLine *profile = orders.FindProfileWith(exam);
    if (profile) {
        QString text
            = u"This Exam %1 is included in this Profile(%2)"_s.arg(exam.description, profile->exam.description);
        if (!profile->isStat)
            text += u"\n\nThe profile is routine. If the exam is STAT, please enter it before the profile."_s;
        Tell(parent, text, Icon::Warning);
    }
    return profile != nullptr;
}

}

std::optional<CheckedExam> CheckExam(Station &station, QWidget *parent, const Patient &patient,
                                     const CatalogueExam &exam, const QList<const OrderList *> &lists)
{
    const RepeatCheck repeat = CheckRepeat(station, parent, patient, exam.department, exam.code);
    if (!repeat.isPassed)
        return std::nullopt;
    const QList<CatalogueExam> members = ReadProfile(station, exam);
    for (const OrderList *orders : lists) {
        if (RefuseIfInProfile(parent, *orders, exam))
            return std::nullopt;
    }
    return CheckedExam{members, repeat.knownProcessing};
}

void TellOfReplaced(QWidget *parent, const OrderLine &profile, const QList<const OrderList *> &lists)
{
    QStringList replaced;
    for (const OrderList *orders : lists) {
        for (const OrderLine &line : orders->Lines()) {
            if (profile.Replaces(line))
                replaced.append(line.exam.description);
            else if (profile.Includes(line.exam))
                replaced.append(line.exam.description + u" (which stays, as STAT)"_s);
        }
    }
    if (!replaced.isEmpty())
        Tell(parent,
             u"The Exam %1 in the ORDER LIST is included in this Profile(%2)"_s.arg(replaced.join(u", "_s),
                                                                                    profile.exam.description),
             Icon::Warning);
}

bool WantsReader(const Station &station, const Department &department)
{
    return station.settings.IsSite(Site::RUX) && department.code == Dept::HeartStation;
}

bool OrderExam(Station &station, QWidget *parent, const Patient &patient, const Department &department,
               OrderList &orders, const frmRemarks::Subject &subject)
{
    const CatalogueExam &exam = subject.exam;
    const auto checked = CheckExam(station, parent, patient, exam, {&orders});
    if (!checked)
        return false;
    const std::optional<Money> price = GetExamAmount(station, patient, department, exam);
    auto line = AskRemarks(station, parent, patient, subject);
    if (!line)
        return false;
    line->members = checked->members;
    TellOfReplaced(parent, *line, {&orders});
    line->knownProcessing = checked->knownProcessing;
    line->price = price;
    orders.Add(*line);
    return true;
}
