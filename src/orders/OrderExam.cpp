#include "OrderExam.h"

#include "components/NurseRequest.h"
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

QStringList FindSentMembers(Station &station, const Patient &patient, const QList<CatalogueExam> &members)
{
    QStringList sent;
    for (const CatalogueExam &member : members) {
        if (CheckPending(station, patient, member.department, member.code)
            || PostedTodayAt(station, patient, member.department, member.code))
            sent.append(member.description);
    }
    return sent;
}

// The profile with this examination that is pending, or was processed today; empty if there is none
QString FindSentProfile(Station &station, const Patient &patient, const CatalogueExam &exam)
{
    if (exam.department != Dept::Laboratory)
        return {};
    const QDate today = station.database.Now().date();
    for (const RequestList list : {RequestList::Pending, RequestList::Processed}) {
        for (const Row &row : GetRequests(station, patient.admission, list)) {
            if (list == RequestList::Processed && row.Moment(u"PROCESS DATE/TIME"_s).date() != today)
                continue;
            OrderLine sent;
            sent.exam = {row.Trimmed(u"Dept"_s), {}, row.Trimmed(u"Code"_s), row.Trimmed(u"ITEM DESCRIPTION"_s)};
            sent.members = ReadProfile(station, sent.exam);
            if (sent.Includes(exam))
                return sent.exam.description;
        }
    }
    return {};
}

// Both are charged. Within one order list the profile takes the place of its examinations.
bool ConfirmBesideProfile(Station &station, QWidget *parent, const Patient &patient, const CatalogueExam &exam,
                          const QList<CatalogueExam> &members)
{
    const QStringList sent = FindSentMembers(station, patient, members);
    if (!sent.isEmpty())
        return Ask(parent,
                   u"Already requested or charged: %1, which this Profile(%2) includes.\n\nDo you wish to request the "
                   "profile as well?"_s.arg(sent.join(u", "_s), exam.description),
                   Icon::Warning, u"Confirmation"_s, Answer::Neither);
    const QString profile = FindSentProfile(station, patient, exam);
    return profile.isEmpty()
        || Ask(parent,
               u"Already requested: the Profile(%1), which includes %2.\n\nDo you wish to request %2 as well?"_s.arg(
                   profile, exam.description),
               Icon::Warning, u"Confirmation"_s, Answer::Neither);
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
    const bool isAgreed = !repeat.knownProcessing.isEmpty();    // to have it once more today
    if (!isAgreed && !ConfirmBesideProfile(station, parent, patient, exam, members))
        return std::nullopt;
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
