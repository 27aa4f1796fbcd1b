#include "HomeCarePlan.h"

#include "data/Station.h"
#include "platform/database/Database.h"
#include "platform/messages/Refusal.h"
#include "platform/text/Formats.h"

namespace {

const QString templatesOfStation
    = u"SELECT Code, Description, CASE WHEN Status = 1 THEN 'ACTIVE' ELSE 'INACTIVE' END AS Status "
      "FROM STATION..tbHCPInterpretation WHERE StationID = ?"_s;

CareTexts ToCareTexts(const Row &row)
{
    return {.activityLevel = row.Text(u"ActivityLevel"),
            .dietInstruction = row.Text(u"DietInstruction"),
            .treatment = row.Text(u"Treatment"),
            .whatToObserve = row.Text(u"WhatToObserve"),
            .consideration = row.Text(u"Consideration")};
}

QVariantList ToArguments(const CareTexts &texts)
{
    return {WithCrLf(texts.activityLevel), WithCrLf(texts.dietInstruction), WithCrLf(texts.treatment),
            WithCrLf(texts.whatToObserve), WithCrLf(texts.consideration)};
}

template <typename Record>
QList<RecordField<Record>> TextFields(CareTexts Record::*texts)
{
    QList<RecordField<Record>> fields;
    const std::pair<QString, QString CareTexts::*> each[] = {{u"Activity level"_s, &CareTexts::activityLevel},
                                                             {u"Diet instructions"_s, &CareTexts::dietInstruction},
                                                             {u"Treatment"_s, &CareTexts::treatment},
                                                             {u"What to observe"_s, &CareTexts::whatToObserve},
                                                             {u"Special consideration"_s, &CareTexts::consideration}};
    for (const auto &[label, text] : each) {
        fields.append({.label = label,
                       .text = [=](const Record &record) { return WithCrLf(record.*texts.*text).trimmed(); },
                       .take = [=](Record &record, const Record &from) { record.*texts.*text = from.*texts.*text; }});
    }
    return fields;
}

}

QList<RecordField<HomeCarePlan>> PlanFields()
{
    return TextFields(&HomeCarePlan::texts)
        + QList{Field(u"Template"_s, &HomeCarePlan::templateCode),
                Field(u"Doctor"_s, &HomeCarePlan::doctor),
                Field(u"Follow-up"_s, &HomeCarePlan::followUp),
                Field(u"Received by"_s, &HomeCarePlan::receivedBy),
                Field(u"Received"_s, &HomeCarePlan::received),
                Field(u"Guardian"_s, &HomeCarePlan::guardian),
                Field(u"Discharge nurse"_s, &HomeCarePlan::dischargeNurse)};
}

QDate FollowUpDay(const HomeCarePlan &plan)
{
    return plan.followUp.date() > plan.received.date() ? plan.followUp.date() : QDate();
}

bool IsSameName(const QString &doctor, const QString &other)
{
    return doctor.trimmed().compare(other.trimmed(), Qt::CaseInsensitive) == 0;
}

std::optional<HomeCarePlan> ReadHomeCarePlan(Station &station, const QString &admission)
{
    const Result found = station.database.Call(u"STATION..NurseHomeCarePlan_Retrieve"_s, admission);
    if (found.IsEmpty())
        return std::nullopt;
    const Row plan = found.First();
    return HomeCarePlan{.texts = ToCareTexts(plan),
                        .templateCode = plan.Text(u"descriptionid"),
                        .templateTitle = plan.Text(u"Description"),
                        .doctor = found.HasColumn(u"DocName") ? plan.Text(u"DocName") : QString(),
                        .followUp = plan.Moment(u"docdate").date().startOfDay(),
                        .receivedBy = plan.Text(u"receivedby"),
                        .received = plan.Moment(u"receiveddate").date().startOfDay(),
                        .guardian = plan.Text(u"guardianname"),
                        .dischargeNurse = plan.Text(u"dischargenurse"),
                        .isStored = true};
}

void SaveHomeCarePlan(Station &station, const PlanHead &head, const HomeCarePlan &plan, const QString &userId)
{
    const auto unlessNone = [](const QDateTime &day) {    // of an empty text the server makes 01/01/1900
        return day.isValid() ? QVariant(ShownText(day)) : QVariant();
    };
    CareTexts texts = plan.texts;
    texts.whatToObserve = texts.whatToObserve.trimmed();

    station.database.CallWith(
        u"STATION..Save_Nurse_HomeCarePlan"_s,
        QVariantList{head.admission, head.name, head.age, DateText(head.date)} + ToArguments(texts)
            + QVariantList{plan.templateCode, plan.doctor, unlessNone(plan.followUp), plan.receivedBy,
                           unlessNone(plan.received), plan.guardian, plan.dischargeNurse, userId});
}

Result GetCareTemplates(Station &station)
{
    return station.database.Query(templatesOfStation + u" ORDER BY Description"_s, station.id);
}

Result FindActiveCareTemplates(Station &station, const QString &titleStart)
{
    // "_" for an apostrophe, which the window of the templates keeps as a back-quote, and other programs may not
    return station.database.Query(templatesOfStation
                                      + u" AND Description LIKE ? + '%' AND Status = 1 ORDER BY Description"_s,
                                  station.id, AsPattern(titleStart).replace(u'\'', u'_'));
}

CareTemplate ReadCareTemplate(Station &station, const Row &listed)
{
    const Result found
        = station.database.Query(u"SELECT ActivityLevel, DietInstruction, Treatment, WhatToObserve, Consideration "
                                 "FROM STATION..tbHCPInterpretation WHERE Code = ? AND StationID = ?"_s,
                                 listed.Value(u"Code"), station.id);
    return {.code = listed.Text(u"Code"),
            .title = listed.Text(u"Description"),
            .isActive = listed.Text(u"Status") == u"ACTIVE",
            .texts = found.IsEmpty() ? CareTexts() : ToCareTexts(found.First())};
}

QList<RecordField<CareTemplate>> TemplateFields()
{
    return TextFields(&CareTemplate::texts)
        + QList{Field(u"Title"_s, &CareTemplate::title), Field(u"Active"_s, &CareTemplate::isActive)};
}

CareTemplate FindCareTemplate(Station &station, const QString &code)
{
    for (const Row &listed : GetCareTemplates(station)) {
        if (listed.Text(u"Code") == code)
            return ReadCareTemplate(station, listed);
    }
    throw Refused({u"This template was deleted in the meantime. Nothing was saved."_s});
}

Receipt SaveCareTemplate(Station &station, const CareTemplate &entered, const QString &userId)
{
    const QVariantList content
        = ToArguments(entered.texts) + QVariantList{entered.title, entered.isActive ? u"1"_s : u"0"_s};
    station.database.CallWith(u"STATION..BuildHCP"_s, content + QVariantList{userId, entered.code, station.id});
    return Receipt::Query(u"SELECT 1 FROM STATION..tbHCPInterpretation WHERE CONVERT(varchar(8000), ActivityLevel) = ? "
                          "AND CONVERT(varchar(8000), DietInstruction) = ? AND CONVERT(varchar(8000), Treatment) = ? "
                          "AND CONVERT(varchar(8000), WhatToObserve) = ? AND CONVERT(varchar(8000), Consideration) = ? "
                          "AND Description = ? AND Status = ? AND StationID = ?"_s,
                          content + QVariantList{station.id});
}
