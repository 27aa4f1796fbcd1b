#include "OrderExam.h"

#include "platform/Database.h"
#include "platform/Messages.h"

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

// What an ordered profile includes is not ordered again; what the new profile includes will make room for it
bool ValidateAgainstProfiles(QWidget *parent, const OrderList &orders, const CatalogueExam &exam,
                             const QList<CatalogueExam> &members)
{
    if (const OrderLine *profile = orders.FindProfileWith(exam)) {
        Tell(parent, u"This Exam %1 is included in this Profile(%2)"_s.arg(exam.description, profile->exam.description),
             Icon::Warning);
        return false;
    }
    for (const CatalogueExam &member : members) {
        if (const OrderLine *ordered = orders.Find(member)) {
            Tell(parent,
                 u"The Exam %1 in the ORDER LIST is included in this Profile(%2)"_s.arg(ordered->exam.description,
                                                                                        exam.description),
                 Icon::Warning);
            break;
        }
    }
    return true;
}

}

bool OrderExam(Station &station, QWidget *parent, const Patient &patient, const Department &department,
               OrderList &orders, const frmRemarks::Subject &subject)
{
    const CatalogueExam &exam = subject.exam;
    if (!MayRequestAgain(station, parent, patient, exam.department, exam.code))
        return false;
    const QList<CatalogueExam> members = ReadProfile(station, exam);
    if (!ValidateAgainstProfiles(parent, orders, exam, members))
        return false;
    const std::optional<Money> price = GetExamAmount(station, patient, department, exam);
    auto line = AskRemarks(station, parent, patient, subject);
    if (!line)
        return false;
    line->members = members;
    line->price = price;
    orders.Add(*line);
    return true;
}
