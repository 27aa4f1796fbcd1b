#include "HeartResult.h"

#include "components/PatientSearch.h"
#include "data/Errors.h"
#include "data/Station.h"
#include "platform/database/Database.h"
#include "platform/messages/Refusal.h"

namespace {

Result ReadFindings(Station &station, const QString &request)
{
    return request.isEmpty() ? Result() : station.database.Call(u"STATION..Quorvin_GetHeartFindings"_s, request);
}

bool ShowForms(const ResultViewing &viewing, const HeartExam &exam, const QList<HeartForm> &forms)
{
    if (forms.isEmpty() || exam.request.isEmpty())
        return true;
    const Result findings = ReadFindings(viewing.station, exam.request);
    for (const HeartForm &form : forms) {
        const bool isFirst = &form == &forms.first();
        const Report report{form.name,
                            {{u"hasFindings"_s, isFirst},
                             {u"Sheet"_s, isFirst ? 1 : 2},
                             {u"OtherSheet"_s, forms.size() > 1 ? forms[isFirst ? 1 : 0].heading : QString()},
                             {u"ListedAttendingDoctor"_s, exam.attendingDoctor},
                             {u"ListedCardiologist"_s, exam.cardiologist}}};
        if (!viewing.ShowFindings(report, findings, form.caption))
            return false;
    }
    return true;
}

QString GetStressTestProtocol(Database &database, const QString &request)
{
    return database.Value(u"SELECT Protocol FROM CARDIO..tbHrt_ExamStressTestResult WHERE RequestNum = ?"_s, request)
        .toString();
}

bool ViewByProtocol(const ResultViewing &viewing, const HeartExam &exam)
{
    const QString stored = GetStressTestProtocol(viewing.station.database, exam.request);
    for (const ExerciseProtocol &protocol : ExerciseProtocols()) {
        if (protocol.stored == stored)
            return ShowForms(viewing, exam, {protocol.form});
    }
    Tell(viewing.parent, u"Protocol not found."_s);
    return true;
}

HeartRule FindRuleByLogBook(Database &database, const QString &request)
{
    const Result entry
        = database.Query(u"SELECT FormType, TreadmillType FROM CARDIO..tbHrtLogBook WHERE RequestNum = ?"_s, request);
    if (entry.IsEmpty())
        return {};
    const QString treadmill = QString::number(entry.First().Integer(u"TreadmillType"));
    return FindHeartRule(HeartRulesOfLogBook(), entry.First().Text(u"FormType"), treadmill);
}

bool ViewHeartPackageResult(const ResultViewing &viewing, const HeartExam &package, const HeartRules &rules)
{
    for (const Row &member : viewing.station.database.Call(u"STATION..sp_Nurse_HS_Result_PackageExams"_s,
                                                           viewing.patient.admission.trimmed(), package.request)) {
        HeartExam exam = package;
        exam.request = member.Trimmed(u"RequestNum");
        try {
            if (!ShowForms(viewing, exam, FindHeartRule(rules, member.Trimmed(u"NsFormType"), {}).forms))
                return false;
        } catch (const Refused &refused) {
            ReportError(viewing.station, viewing.parent, refused);    // the package's next result may still be there
        }
    }
    return true;
}

}

QString GetHeartFormType(Station &station, const QString &request)
{
    return station.database.Value(u"SELECT FormType FROM CARDIO..tbHrtLogBook WHERE RequestNum = ?"_s, request)
        .toString()
        .trimmed();
}

bool ViewHeartResult(const ResultViewing &viewing, const HeartExam &exam, const HeartRules &rules,
                     const HeartRules &packageRules)
{
    if (exam.request.isEmpty())
        return true;
    if (viewing.station.settings.IsSite(Site::QRHC)) {
        // The log book goes first, since an empty letter may also be one that the list does not deliver. Where the list
        // has no letters at all, it decides alone.
        const HeartRule rule = FindRuleByLogBook(viewing.station.database, exam.request);
        if (!rule.letter.isEmpty() || !exam.letter)
            return ShowForms(viewing, exam, rule.forms);
    }
    const QString letter = exam.letter.value_or(QString());
    if (letter.isEmpty())
        return ViewHeartPackageResult(viewing, exam, packageRules);
    const HeartRule rule = FindHeartRule(rules, letter, exam.echoClassification, exam.reader);
    return rule.goesByProtocol ? ViewByProtocol(viewing, exam) : ShowForms(viewing, exam, rule.forms);
}

bool ViewHeartForm(Station &station, QWidget *parent, const QString &request, const HeartForm &form)
{
    const Result findings = ReadFindings(station, request);
    if (findings.IsEmpty())
        throw Refused({noSuchResult});
    return ShowForms({station, parent, RequirePatient(station, findings.First().Trimmed(u"IDNum"))}, {request}, {form});
}

void StageHeartReading(Station &station, const Patient &patient, const HeartExam &exam, const QString &resultDate)
{
    const QString &reader = exam.reader;
    if (exam.request.isEmpty() || (reader != u"E" && reader != u"R"))
        return;
    const Result found = station.database.Call(u"CARDIO..sp_hrtsearchresult"_s, reader, exam.request);
    if (found.IsEmpty())
        return;
    // The print programs have always been given a blank after each value of the reading
    const auto read = [&found](QStringView field) { return QString(found.First().Text(field) + u' '); };
    if (reader == u"E") {
        station.database.Call(u"STATION..Nurse_addecg_rep"_s, read(u"rhythm"), read(u"atrial"), read(u"ventric"),
                              read(u"pwave"), read(u"pr_inter"), read(u"qrs"), read(u"st_seg"), read(u"twave"),
                              read(u"qt_inter"), read(u"interpret"), patient.name, patient.admission, patient.age,
                              resultDate, read(u"ExamTime"), patient.room, exam.attendingDoctor, exam.cardiologist,
                              read(u"ResidentID"), read(u"BP"), read(u"WT"));
    } else {
        station.database.Call(u"STATION..Nurse_addpulmo_rep"_s, patient.name, patient.age, exam.echoClassification,
                              patient.room, patient.sex, exam.attendingDoctor, read(u"Transtime"), read(u"Height"),
                              resultDate, read(u"Result"), exam.cardiologist, patient.admission);
    }
}
