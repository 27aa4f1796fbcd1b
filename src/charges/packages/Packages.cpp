#include "Packages.h"

#include "charges/sheet/Revenue.h"
#include "data/Station.h"
#include "platform/database/Database.h"

namespace {

constexpr int nurseStations = 14;    // the hospital has packages for each of its programs; this is ours

namespace PackageColumn {
enum { Code, Name, Gross };
}

namespace ItemColumn {
enum { Code = 1, Department, Description, Quantity, Amount, Location, Flag, Specimen, Dosage };
}

double GetDrugOnHand(Station &station, const QString &location, const QString &item)
{
    const Result found = station.database.Call(u"INVENTORY..Drug_Invent"_s, location, item);
    return found.IsEmpty() ? 0 : found.First().Number(u"OnHand");
}

// Three pieces for 100 cost 33.3333 each. The factor makes up for the missing decimals, so that the package costs what
// it says.
void PriceFromAmount(ChargeLine &line, Money amount)
{
    if (line.units <= 0)
        return;
    line.price = amount * (1 / line.units);
    if (line.price != Money())
        line.factor = amount.ToDouble() / (line.price->ToDouble() * line.units);
}

}

QList<Package> ListPackages(Station &station)
{
    using namespace PackageColumn;
    QList<Package> packages;
    for (const Row &row : station.database.Call(u"STATION..sp_Get_AdmPackages"_s, nurseStations))
        packages.append({row.Trimmed(Code), row.Trimmed(Name), row.Amount(Gross)});
    return packages;
}

QString PackageName(Station &station, const QString &code)
{
    for (const Package &package : ListPackages(station)) {
        if (package.code == code)
            return package.name;
    }
    return code;
}

QList<PackageItem> LoadPackageItems(Station &station, const QString &package)
{
    QList<PackageItem> items;
    for (const Row &row : station.database.Call(u"STATION..sp_Get_ADMPackage_Items"_s, package, nurseStations)) {
        PackageItem item{.line = {.department = row.Trimmed(ItemColumn::Department),
                                  .code = row.Trimmed(ItemColumn::Code),
                                  .description = row.Trimmed(ItemColumn::Description),
                                  .location = row.TrimmedIfGiven(ItemColumn::Location),
                                  .dosage = row.TrimmedIfGiven(ItemColumn::Dosage),
                                  .package = package,
                                  .specimen = row.TrimmedIfGiven(ItemColumn::Specimen)},
                         .amount = row.Amount(ItemColumn::Amount),
                         .isSelected = row.TrimmedIfGiven(ItemColumn::Flag) == u"1"};
        item.line.SetQuantity(row.Number(ItemColumn::Quantity));
        PriceFromAmount(item.line, item.amount);
        items.append(item);
    }
    return items;
}

bool HasAdmissionPackage(Station &station, const QString &admission)
{
    return station.database.Exists(
        u"SELECT 1 AS Found FROM PATIENT_DATA..tbPatient2 WHERE IDNum = ? AND ISNULL(PackageID, '') <> ''"_s,
        admission);
}

bool IsShortOfStock(Station &station, const ChargeLine &line)
{
    if (!station.settings.ChecksStock())
        return false;
    const QString location = LoadRevenueLocation(station, line.department);
    return !location.isEmpty() && line.units > GetDrugOnHand(station, location, line.code);
}

std::optional<Refusal> CheckPackage(const Settings &settings, const QString &package, const QList<ChargeLine> &lines)
{
    const ChargeLine first = lines.value(0);
    if (settings.DontMixPackages && !first.department.isEmpty() && first.package.isEmpty())
        return Refusal{u"Please don't mix non-package and package items."_s};
    if (std::ranges::count(lines, package, &ChargeLine::package) > 0)
        return Refusal{u"Package was previously added to the list of charges."_s};
    if (settings.DontMixPackages && !first.package.isEmpty())
        return Refusal{u"Please don't mix two or more packages in a single chargeslip."_s};
    return std::nullopt;
}

QList<NamedCode> ExamSpecimens(Station &station, const QString &exam)
{
    QList<NamedCode> specimens;
    for (const Row &row : station.database.Query(
             u"SELECT ISNULL(a.SpecimenID, '47') AS SpecimenID, ISNULL(b.Specimen, 'NONE') AS Specimen "
             "FROM BUILD_FILE..tbCoLabSpecimenExam a LEFT JOIN BUILD_FILE..tbCoLabSpecimen b "
             "ON a.SpecimenID = b.SpecimenID WHERE a.LabExamID = ? ORDER BY 2"_s,
             exam))
        specimens.append({row.Trimmed(u"SpecimenID"), row.Trimmed(u"Specimen")});
    return specimens;
}

QString GetLabSectionID(Station &station, const QString &exam)
{
    return station.database
        .Value(u"SELECT ISNULL(LabSectionID, '') AS LabSectionID FROM BUILD_FILE..tbCoLabExam WHERE LabExamID = ?"_s,
               exam)
        .toString()
        .trimmed();
}
