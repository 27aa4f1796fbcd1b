#include "MedicineChecks.h"

#include "RequestLine.h"
#include "components/StockCard.h"
#include "data/Generics.h"
#include "data/Station.h"
#include "platform/database/Database.h"

QStringList CodesToCheck(Station &station, const RequestLine &line)
{
    if (line.isByGeneric != true)
        return {line.code};
    QStringList codes = BrandsOf(station, line.code);
    if (!station.database.Exists(u"SELECT 1 AS Found FROM INVENTORY..tbInvMaster WHERE ItemID = ?"_s, line.code))
        codes.append(line.code);
    return codes;
}

bool HasUnusedMeds(Station &station, const QString &admission, const QString &item)
{
    const QString ofOneItem = u"2"_s;
    UpdateMedicineList(station, admission.trimmed());
    for (const Row &medicine :
         station.database.Call(u"STATION..Check_NotAdministeredMeds"_s, admission, item, ofOneItem)) {
        if (medicine.Number(u"Unused") > 0.001)    // what rounding leaves of a divided vial is nothing
            return true;
    }
    return false;
}

std::optional<QString> FindZFirstPackage(Station &station, const QString &hospitalNumber)
{
    const Result found = station.database.Call(u"STATION..CheckZFirstPackagePx"_s, hospitalNumber);
    return found.IsEmpty() ? std::nullopt : std::optional(found.First().Trimmed(u"LastPDTransaction"));
}

bool IsZPackageCaseRateItem(Station &station, const QString &item)
{
    return station.database.Exists(
        u"SELECT 1 AS Found FROM CAPD..tbcapdware_Invent WHERE TransType = 'ZPACKAGE AND CASERATE' AND ItemID = ?"_s,
        item);
}

QString HighAlertNotice(Station &station, const RequestLine &line)
{
    bool isHighAlert = false, isRefrigerated = false;
    for (const QString &item : CodesToCheck(station, line)) {
        for (const Row &found : station.database.Call(u"INVENTORY..CheckHAlertRefrigerated"_s, item)) {
            isHighAlert |= found.Flag(u"HighAlert");
            isRefrigerated |= found.Flag(u"Refrigerated");
        }
    }
    QStringList tags;
    if (isHighAlert)
        tags.append(u"HIGH ALERT"_s);
    if (isRefrigerated)
        tags.append(u"REFRIGERATED"_s);
    return tags.isEmpty() ? QString() : u"ITEM IS TAGGED AS %1!"_s.arg(tags.join(u" AND "_s));
}

bool IsRegulatedDrug(Station &station, const RequestLine &line)
{
    const QString regulated = station.settings.RegulatedDrugsClassID.trimmed();
    return !regulated.isEmpty() && std::ranges::any_of(CodesToCheck(station, line), [&](const QString &item) {
        return station.database
                   .Value(u"SELECT ItemClassificationID FROM INVENTORY..tbInvMaster WHERE ItemID = ?"_s, item)
                   .toString()
                   .trimmed()
                   .compare(regulated, Qt::CaseInsensitive)
            == 0;
    });
}

bool HasDoctorS2License(Station &station, const QString &doctor)
{
    return station.database.Exists(
        u"SELECT 1 AS Found FROM BUILD_FILE..tbCoDoctor WHERE DoctorID = ? AND ISNULL(S2Number, '') <> ''"_s, doctor);
}
