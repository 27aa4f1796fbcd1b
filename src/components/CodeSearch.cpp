#include "CodeSearch.h"

#include "data/Station.h"
#include "dialogs/frmSearch.h"
#include "platform/Database.h"

namespace {

// Of every catalogue's procedure
enum Column { Code, Name, Detail };

// An entry of exactly that code needs no list
std::optional<Row> FindEntry(Station &station, QWidget *parent, const QString &procedure, const QString &key,
                             const QString &title, const QList<GridColumn> &columns)
{
    const auto search = [&](const QString &text) { return station.database.Call(procedure, text); };
    const Result found = search(key.trimmed());
    for (const Row &entry : found) {
        if (!key.trimmed().isEmpty() && entry.Trimmed(Code).compare(key.trimmed(), Qt::CaseInsensitive) == 0)
            return entry;
    }
    return PickFrom(station, parent, {title, {}, columns, search}, key.trimmed());
}

}

std::optional<Doctor> FindDoctor(Station &station, QWidget *parent, const QString &key)
{
    const auto entry = FindEntry(station, parent, u"STATION..Quorvin_FindDoctors"_s, key, u"Doctors"_s,
                                 {{Code, u"Code"_s, 8}, {Name, u"Name"_s, 36}, {Detail, u"Specialty"_s, 20}});
    return entry ? std::optional(Doctor{entry->Trimmed(Code), entry->Trimmed(Name)}) : std::nullopt;
}

std::optional<Diet> FindDiet(Station &station, QWidget *parent, const QString &key)
{
    const auto entry = FindEntry(station, parent, u"STATION..Quorvin_FindDiets"_s, key, u"Diets"_s,
                                 {{Code, u"Code"_s, 8}, {Name, u"Diet"_s, 34}, {Detail, u"Remarks"_s, 30}});
    return entry ? std::optional(Diet{entry->Trimmed(Code), entry->Trimmed(Name), entry->Trimmed(Detail)})
                 : std::nullopt;
}

std::optional<Diagnosis> FindDiagnosis(Station &station, QWidget *parent, const QString &key)
{
    const auto entry = FindEntry(station, parent, u"STATION..Quorvin_FindDiagnoses"_s, key, u"Diagnosis Codes"_s,
                                 {{Code, u"ICD-10"_s, 9}, {Name, u"Diagnosis"_s, 60}});
    return entry ? std::optional(Diagnosis{entry->Trimmed(Code), entry->Trimmed(Name)}) : std::nullopt;
}
