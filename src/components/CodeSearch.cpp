#include "CodeSearch.h"

#include "Drugs.h"
#include "data/DepartmentCodes.h"
#include "data/Station.h"
#include "dialogs/frmSearch.h"
#include "platform/database/Database.h"
#include "platform/text/Formats.h"

#include <QLineEdit>

namespace {

// Of every catalogue's procedure
enum Column { Code, Name, Detail };

struct SearchOptions {
    QVariantList scope = {};    // the procedure's arguments before the key
    bool needsMatch = false;    // a key that matches nothing is refused, and opens no list
    // A number must be a whole code or begin a name. Any other finds nothing: it is a quantity, typed too early.
    bool takesNumbersWhole = false;
};

std::optional<Row> WithCode(const Result &entries, const QString &code)
{
    for (const Row &entry : entries) {
        if (entry.Trimmed(Code).compare(code.trimmed(), Qt::CaseInsensitive) == 0)
            return entry;
    }
    return std::nullopt;
}

bool BeginsName(const Result &entries, const QString &text)    // such as "24" that of "24 HOUR URINE"
{
    for (const Row &entry : entries) {
        if (entry.Trimmed(Name).startsWith(text))
            return true;
    }
    return false;
}

// With or without the middle name
bool IsDoctorNamed(const Row &entry, const QString &typed)
{
    const QString name = entry.Trimmed(Name);
    return typed.compare(name, Qt::CaseInsensitive) == 0
        || typed.compare(name + u' ' + entry.Trimmed(u"MiddleName"), Qt::CaseInsensitive) == 0;
}

// Opens the list, unless an entry has exactly that code
std::optional<Row> FindEntry(Station &station, QWidget *parent, const QString &procedure, const QString &key,
                             const QString &title, const QList<GridColumn> &columns, const SearchOptions &options = {})
{
    const auto search = [&](const QString &text) {
        const Result found = station.database.CallWith(procedure, options.scope + QVariantList{AsPattern(text)});
        const bool isQuantity = options.takesNumbersWhole && text == key.trimmed() && ParseNumber(text)
            && !WithCode(found, text) && !BeginsName(found, text);
        return isQuantity ? Result(found.Columns(), {}) : found;
    };
    if (!key.trimmed().isEmpty()) {
        const Result found = search(key.trimmed());
        if (const auto entry = WithCode(found, key))
            return entry;
        if (found.IsEmpty() && options.needsMatch)
            throw UnknownCode();
    } else if (options.needsMatch && search(u""_s).IsEmpty()) {
        throw UnknownCode();
    }
    return PickFrom(station, parent, {title, {}, columns, search}, key.trimmed());
}

std::optional<NamedCode> ToNamedCode(const std::optional<Row> &entry)
{
    return entry ? std::optional(NamedCode{entry->Trimmed(Code), entry->Trimmed(Name)}) : std::nullopt;
}

std::optional<Dosage> ToDosage(const std::optional<Row> &entry)
{
    return entry ? std::optional(Dosage{entry->Trimmed(Code), entry->Trimmed(Name), entry->Number(Detail)})
                 : std::nullopt;
}

std::optional<RatedItem> ToRatedItem(const std::optional<Row> &entry)
{
    if (!entry)
        return std::nullopt;
    RatedItem item{.code = entry->Trimmed(Code),
                   .name = entry->Trimmed(Name),
                   .rates = {},
                   .fixRate = entry->Trimmed(u"FixRate"),
                   .labSection = entry->Trimmed(u"LabSectionID")};
    for (const QChar rateClass : rateClasses) {
        const QString column = u"Rate"_s + rateClass;
        if (!entry->IsNull(column))
            item.rates.insert(rateClass, entry->Amount(column));
    }
    return item;
}

enum class Catalogue { Exams, OtherRevenue };

std::optional<RatedItem> FindRatedItem(Station &station, QWidget *parent, Catalogue catalogue,
                                       const QString &department, const QString &key)
{
    const bool isOtherRevenue = catalogue == Catalogue::OtherRevenue;
    return ToRatedItem(FindEntry(
        station, parent, u"STATION..Quorvin_FindExams"_s, key, isOtherRevenue ? u"Items"_s : u"Examinations"_s,
        {{Code, u"Code"_s}, {Name, u"Description"_s, ColumnStyle::Rest}},
        {.scope = {department.trimmed(), isOtherRevenue}, .needsMatch = true, .takesNumbersWhole = true}));
}

enum class OfferGenerics { No, Yes };

std::optional<Row> FindDrug(Station &station, QWidget *parent, const QString &text, const QString &location,
                            OfferGenerics generics)
{
    const bool isSupply = IsSupplyLocation(station, location);
    const bool byGeneric = station.settings.Bygeneric && !isSupply;
    QList<GridColumn> columns{{Code, u"Code"_s}, {Name, u"Item"_s, ColumnStyle::Rest}, {u"OnHand", u"On Hand"_s}};
    if (byGeneric)
        columns.insert(1, {u"GenericName", u"Generic Name"_s});
    return FindEntry(station, parent, u"STATION..Quorvin_FindDrugs"_s, text, isSupply ? u"Supplies"_s : u"Medicines"_s,
                     columns, {.scope = {location.trimmed(), byGeneric, byGeneric && generics == OfferGenerics::Yes}});
}

}

std::optional<Doctor> FindDoctor(Station &station, QWidget *parent, const QString &key, DoctorName form)
{
    const auto entry = FindEntry(station, parent, u"STATION..Quorvin_FindDoctors"_s, key, u"Doctors"_s,
                                 {{Code, u"Code"_s}, {Name, u"Name"_s, ColumnStyle::Rest}, {Detail, u"Specialty"_s}});
    if (!entry)
        return std::nullopt;
    const QString middleName = form == DoctorName::WithMiddleName ? entry->Trimmed(u"MiddleName") : QString();
    return Doctor{entry->Trimmed(Code), u"%1 %2"_s.arg(entry->Trimmed(Name), middleName).trimmed()};
}

std::optional<Doctor> ExactDoctor(Station &station, const QString &key)
{
    const Result found = station.database.Call(u"STATION..Quorvin_FindDoctors"_s, AsPattern(key.trimmed()));
    auto doctor = WithCode(found, key);
    int namesakes = 0;
    if (!doctor) {
        for (const Row &entry : found) {
            if (!IsDoctorNamed(entry, key))
                continue;
            doctor = entry;
            ++namesakes;
        }
    }
    return doctor && namesakes <= 1 ? std::optional(Doctor{doctor->Trimmed(Code), doctor->Trimmed(Name)})
                                    : std::nullopt;
}

void NameDoctorOfCode(Station &station, QLineEdit &box)
{
    const QString code = box.text().trimmed();
    const auto doctor = code.isEmpty() ? std::nullopt : ExactDoctor(station, code);
    if (doctor && doctor->Code.compare(code, Qt::CaseInsensitive) == 0)
        box.setText(doctor->CompleteName);
}

bool HasDoctorsBeginning(Station &station, const QString &key)
{
    return !station.database.Call(u"STATION..Quorvin_FindDoctors"_s, AsPattern(key.trimmed())).IsEmpty();
}

std::optional<Diet> FindDiet(Station &station, QWidget *parent, const QString &key)
{
    const auto entry = FindEntry(station, parent, u"STATION..Quorvin_FindDiets"_s, key, u"Diets"_s,
                                 {{Code, u"Code"_s}, {Name, u"Diet"_s}, {Detail, u"Remarks"_s, ColumnStyle::Wrapped}});
    return entry ? std::optional(Diet{entry->Trimmed(Code), entry->Trimmed(Name), entry->Trimmed(Detail)})
                 : std::nullopt;
}

std::optional<Diagnosis> FindDiagnosis(Station &station, QWidget *parent, const QString &key, WithCaseRates insured)
{
    const QString procedure = insured == WithCaseRates::Yes ? u"STATION..Quorvin_FindInsuredDiagnoses"_s
                                                            : u"STATION..Quorvin_FindDiagnoses"_s;
    const auto entry = FindEntry(station, parent, procedure, key, u"Diagnosis Codes"_s,
                                 {{Code, u"ICD-10"_s}, {Name, u"Diagnosis"_s, ColumnStyle::Wrapped}});
    return entry ? std::optional(Diagnosis{entry->Trimmed(Code), entry->Trimmed(Name)}) : std::nullopt;
}

std::optional<Dosage> FindDosage(Station &station, QWidget *parent, const QString &key)
{
    const auto entry = FindEntry(station, parent, u"STATION..Quorvin_FindDosages"_s, key, u"Dosages"_s,
                                 {{Code, u"Code"_s}, {Name, u"Dosage"_s, ColumnStyle::Rest}, {Detail, u"Doses"_s}},
                                 {.takesNumbersWhole = true});
    return ToDosage(entry);
}

std::optional<Dosage> DosageByCode(Station &station, const QString &code)
{
    return ToDosage(
        WithCode(station.database.Call(u"STATION..Quorvin_FindDosages"_s, AsPattern(code.trimmed())), code));
}

std::optional<NamedCode> FindService(Station &station, QWidget *parent, const QString &key)
{
    return ToNamedCode(FindEntry(station, parent, u"STATION..Quorvin_FindServices"_s, key, u"Services"_s,
                                 {{Code, u"Code"_s}, {Name, u"Service"_s, ColumnStyle::Rest}}));
}

std::optional<NamedCode> FindStation(Station &station, QWidget *parent, const QString &key)
{
    return ToNamedCode(FindEntry(station, parent, u"STATION..Quorvin_GetStations"_s, key, u"Stations"_s,
                                 {{Code, u"Code"_s}, {Name, u"Station"_s, ColumnStyle::Rest}}, {.scope = {u"ALL"_s}}));
}

std::optional<RatedItem> FindExam(Station &station, QWidget *parent, const QString &department, const QString &key)
{
    return FindRatedItem(station, parent, Catalogue::Exams, department, key);
}

bool IsExam(Station &station, const QString &department, bool isOtherRevenue, const QString &text)
{
    for (const Row &exam :
         station.database.Call(u"STATION..Quorvin_FindExams"_s, department, isOtherRevenue, AsPattern(text))) {
        const QString name = exam.Trimmed(Name);
        const bool isHalfName = text.size() >= 3 && name.size() > text.size()
            && name.startsWith(text, Qt::CaseInsensitive) && (name[text.size()].isLetter() || text.contains(u' '));
        if (isHalfName || text.compare(exam.Trimmed(Code), Qt::CaseInsensitive) == 0
            || text.compare(name, Qt::CaseInsensitive) == 0)
            return true;
    }
    return false;
}

std::optional<RatedItem> FindOtherRevenue(Station &station, QWidget *parent, const QString &section, const QString &key)
{
    // This catalogue can be large, and a search by beginning reads all of it
    const Result exact = station.database.Call(u"STATION..Quorvin_GetOtherRevenue"_s, section.trimmed(), key.trimmed());
    if (!key.trimmed().isEmpty() && !exact.IsEmpty())
        return ToRatedItem(exact.First());
    return FindRatedItem(station, parent, Catalogue::OtherRevenue, section, key);
}

std::optional<RatedItem> FindOperation(Station &station, QWidget *parent, const QString &key)
{
    const bool isFound
        = !station.database.Call(u"STATION..Quorvin_FindExams"_s, Dept::OperatingRoom, true, AsPattern(key.trimmed()))
               .IsEmpty();
    return FindOtherRevenue(station, parent, Dept::OperatingRoom, isFound ? key : QString());
}

std::optional<QString> PickDrug(Station &station, QWidget *parent, const QString &text, const QString &location)
{
    const auto entry = FindDrug(station, parent, text, location, OfferGenerics::No);
    return entry ? std::optional(entry->Trimmed(Code)) : std::nullopt;
}

std::optional<PickedDrug> PickDrugOrGeneric(Station &station, QWidget *parent, const QString &text,
                                            const QString &location)
{
    const auto entry = FindDrug(station, parent, text, location, OfferGenerics::Yes);
    return entry ? std::optional(PickedDrug{entry->Trimmed(Code), !entry->IsNull(u"OnHand")}) : std::nullopt;
}
