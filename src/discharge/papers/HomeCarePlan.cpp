#include "HomeCarePlan.h"

#include "data/Station.h"
#include "platform/Database.h"
#include "platform/Formats.h"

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
                        .dischargeNurse = plan.Text(u"dischargenurse")};
}

void SaveHomeCarePlan(Station &station, const PlanHead &head, const HomeCarePlan &plan, const QString &userId)
{
    CareTexts texts = plan.texts;
    texts.whatToObserve = texts.whatToObserve.trimmed();

    Transaction save(station.database);
    station.database.CallWith(
        u"STATION..Save_Nurse_HomeCarePlan"_s,
        QVariantList{head.admission, head.name, head.age, DateText(head.date)} + ToArguments(texts)
            + QVariantList{plan.templateCode, plan.doctor, ShownText(plan.followUp), plan.receivedBy,
                           ShownText(plan.received), plan.guardian, plan.dischargeNurse, userId});
    save.Commit();
}

Result GetCareTemplates(Station &station)
{
    return station.database.Query(templatesOfStation + u" ORDER BY Description"_s, station.id);
}

Result FindActiveCareTemplates(Station &station, const QString &titleStart)
{
    return station.database.Query(templatesOfStation
                                      + u" AND Description LIKE ? + '%' AND Status = 1 ORDER BY Description"_s,
                                  station.id, titleStart);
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
