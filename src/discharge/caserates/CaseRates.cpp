#include "CaseRates.h"

#include "data/Station.h"
#include "platform/database/Database.h"
#include "platform/text/Formats.h"

namespace {

CaseRate CaseRateOf(const Station &station, const Row &package)
{
    const auto percent = [&](QStringView column) { return package.IsNull(column) ? 100 : package.Number(column); };
    const Money amount = package.Amount(u"Amount"), fee = package.Amount(u"PF");
    const auto part = [&](QStringView column) { return WholeAmount(amount * (percent(column) / 100)); };
    const Shares whole{WholeAmount(amount - fee), WholeAmount(fee)};
    const bool isHalved = percent(u"CaseRatePercentage") == 50;
    return {.name = AsDescribed(station, package.Text(u"Package")),
            .whole = whole,
            .asSecond = isHalved ? Shares{part(u"HCIPercentage"), part(u"PFPercentage")} : whole,
            .allowsSecond = package.Flag(u"isAllowSecondCR")};
}

}

QString CaseTypeOf(CaseTag tag)
{
    return tag == CaseTag::None ? u""_s : QString::number(int(tag));
}

CaseTag TagOf(const QString &caseType)
{
    return caseType == u"1" ? CaseTag::First : caseType == u"2" ? CaseTag::Second : CaseTag::None;
}

qint64 WholeAmount(Money amount)
{
    return qRound64(amount.ToDouble());
}

QString ShareText(qint64 share)
{
    return share == 0 ? QString() : GroupedNumber(share);
}

QString AsDescribed(const Station &station, const QString &text)
{
    return station.settings.DisableAutoUCaseHBPS ? text.trimmed() : text.trimmed().toUpper();
}

DiagnosisCode LookUpDiagnosis(Station &station, const QString &code)
{
    const Result found = station.database.Call(u"STATION..Quorvin_GetDiagnosisCode"_s, code);
    if (found.IsEmpty())
        return {code};
    const Row entry = found.First();
    const CaseRate rate = CaseRateOf(station, entry);
    const QString insurers = entry.Trimmed(u"CaseRateDescription"), own = entry.Trimmed(u"Description");
    const bool takesInsurers = own.isEmpty() || (rate.Exists() && !insurers.isEmpty());
    return {.code = code,
            .description = AsDescribed(station, takesInsurers ? insurers : own),
            .rate = rate,
            .isKnown = true};
}

Wordings ReadWordings(Station &station, const DiagnosisCode &diagnosis)
{
    if (!diagnosis.rate.Exists())
        return {{diagnosis.description}};
    QStringList texts;
    for (const Row &wording : station.database.Call(u"STATION..Quorvin_FindSubDescriptions"_s, diagnosis.code))
        texts.append(wording.Trimmed(u"Description"));
    if (!texts.isEmpty())
        return {texts, true};
    for (const QString &part : diagnosis.description.split(u';'))
        texts.append(part.trimmed());
    texts.removeAll(QString());
    return {texts, texts.size() > 1};
}

ProcedureCode LookUpProcedure(Station &station, const QString &code)
{
    const Result found = station.database.Call(u"STATION..Quorvin_GetProcedureCode"_s, code);
    if (found.IsEmpty())
        return {code};
    return {.code = code,
            .description = AsDescribed(station, found.First().Text(u"Description")),
            .unit = found.First().Trimmed(u"Unit"),
            .rate = CaseRateOf(station, found.First())};
}

Result FindProcedures(Station &station, const QString &key)
{
    const QString pattern = key.trimmed().isEmpty() ? u"%"_s : u'%' + AsPattern(key) + u'%';
    return station.database.Query(
        u"SELECT MP.RVSCODE, UPPER(MP.DESCRIPTION) AS DESCRIPTION, RVS.UNIT, "
        "ISNULL(P.Amount, 0) AS Amount, ISNULL(P.PF, 0) AS PF FROM MEDICARE..tbMed_Procedures AS MP "
        "LEFT OUTER JOIN MEDICARE..tbMedRVS AS RVS ON RVS.NODE_KEY = MP.RVSCODE "
        "LEFT OUTER JOIN MEDICARE..tbMedPackage AS P ON P.PackageID = MP.PackageID "
        "WHERE (MP.RVSCODE LIKE ? OR MP.DESCRIPTION LIKE ?) AND MP.Status = '1'"_s,
        pattern, pattern);
}

Result ReadPostedProcedures(Station &station, const QString &admission)
{
    return station.database.Call(u"STATION..sp_Get_Patient_CurrentPostedProcedure"_s, admission.trimmed());
}
