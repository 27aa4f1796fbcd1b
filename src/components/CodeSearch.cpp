#include "CodeSearch.h"

#include "data/Station.h"
#include "dialogs/frmSearch.h"
#include "platform/Database.h"

namespace {

// A catalogue's procedure gives its code in the first column; an entry of exactly that code needs no list
std::optional<Row> FindEntry(Station &station, QWidget *parent, const QString &procedure, const QString &key,
                             const QString &title, const QList<GridColumn> &columns)
{
    const auto search = [&](const QString &text) { return station.database.Call(procedure, text); };
    const Result found = search(key.trimmed());
    for (const Row &entry : found) {
        if (!key.trimmed().isEmpty() && entry.Trimmed(0).compare(key.trimmed(), Qt::CaseInsensitive) == 0)
            return entry;
    }
    return PickFrom(station, parent, {title, {}, columns, search}, key.trimmed());
}

}

std::optional<Doctor> FindDoctor(Station &station, QWidget *parent, const QString &key)
{
    const auto entry = FindEntry(station, parent, u"STATION..Quorvin_FindDoctors"_s, key, u"Doctors"_s,
                                 {{u"Code"_s, 8}, {u"Name"_s, 36}, {u"Specialty"_s, 20}});
    return entry ? std::optional(Doctor{entry->Trimmed(0), entry->Trimmed(1)}) : std::nullopt;
}

std::optional<Diet> FindDiet(Station &station, QWidget *parent, const QString &key)
{
    const auto entry = FindEntry(station, parent, u"STATION..Quorvin_FindDiets"_s, key, u"Diets"_s,
                                 {{u"Code"_s, 8}, {u"Diet"_s, 34}, {u"Remarks"_s, 30}});
    return entry ? std::optional(Diet{entry->Trimmed(0), entry->Trimmed(1), entry->Trimmed(2)}) : std::nullopt;
}

std::optional<Diagnosis> FindDiagnosis(Station &station, QWidget *parent, const QString &key)
{
    const auto entry = FindEntry(station, parent, u"STATION..Quorvin_FindDiagnoses"_s, key, u"Diagnosis Codes"_s,
                                 {{u"ICD-10"_s, 9}, {u"Diagnosis"_s, 60}});
    return entry ? std::optional(Diagnosis{entry->Trimmed(0), entry->Trimmed(1)}) : std::nullopt;
}
