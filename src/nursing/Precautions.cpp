#include "Precautions.h"

#include "data/Patient.h"
#include "data/Station.h"
#include "platform/database/Database.h"
#include "platform/messages/Refusal.h"

namespace {

// The categories of a hospital without a list of its own
struct Category {
    QStringView id;
    QStringView command;
    QStringView caption;
    QStringView name;
    QColor color;
};

constexpr Category categories[] = {
    {u"1", u"mnuStdPrecaution", u"Standard Precaution (Regular/White)", u"Standard Precaution", QColor(255, 255, 255)},
    {u"2", u"mnuDropPrecaution", u"Droplet Precaution (Blue)", u"Droplet Precaution", QColor(0, 0, 255)},
    {u"3", u"mnuContactPrecaution", u"Contact Precaution (Green)", u"Contact Precaution", QColor(0, 255, 0)},
    {u"4", u"mnuAirBornePrecaution", u"Airborne Precaution (Red)", u"Airborne Precaution", QColor(255, 0, 0)},
    {u"5", u"mnuProtectivePrecaution", u"Protective Environment (Yellow)", u"Protective Environment",
     QColor(255, 255, 0)},
};

constexpr QColor unlisted(0, 128, 128);

// One hospital calls two categories by other colours in its menu. It wants the census painted as everywhere all the
// same.
QString Caption(const Station &station, const Category &category)
{
    if (station.settings.IsSite(Site::DAQ) && category.id == u"2")
        return u"Droplet Precaution(Yellow)"_s;
    if (station.settings.IsSite(Site::DAQ) && category.id == u"5")
        return u"Protective Environment(Pink)"_s;
    return category.caption.toString();
}

// Reads the categories of all these admissions with one statement
Result ReadCategories(Station &station, const QVariantList &admissions)
{
    const QString marks = QStringList(admissions.size(), u"?"_s).join(u", "_s);
    if (!station.settings.UseBuildPrecaution) {    // the hospital may have no list of its own
        return station.database.QueryWith(
            u"SELECT IDNum, ISNULL(NULLIF(PrecautionID, ''), '1') AS PrecautionID FROM PATIENT_DATA..tbPatient "
            "WHERE IDNum IN (%1)"_s.arg(marks),
            admissions);
    }
    return station.database.QueryWith(
        u"SELECT p.IDNum, ISNULL(NULLIF(p.PrecautionID, ''), '1') AS PrecautionID, c.Precaution, c.Color FROM "
        "PATIENT_DATA..tbPatient p "
        "LEFT JOIN BUILD_FILE..tbCoPrecautions c "
        "ON CONVERT(varchar(10), c.PrecautionID) = ISNULL(NULLIF(p.PrecautionID, ''), '1') "
        "WHERE p.IDNum IN (%1)"_s.arg(marks),
        admissions);
}

// What is shown of a category that the hospital's list lacks: the patient is isolated all the same
Precaution Unlisted(const Row &patient)
{
    return {u"Category "_s + patient.Trimmed(u"PrecautionID"), unlisted};
}

// What is shown of a row of ReadCategories; nothing for a category that the program's own list does not have
std::optional<Precaution> ToPrecaution(const Station &station, const Row &patient)
{
    if (station.settings.UseBuildPrecaution) {
        if (patient.IsNull(u"Precaution"))
            return Unlisted(patient);
        const int color = patient.Integer(u"Color");    // red in the low byte
        return Precaution{patient.Trimmed(u"Precaution"),
                          patient.IsNull(u"Color") ? unlisted
                                                   : QColor(color & 0xFF, color >> 8 & 0xFF, color >> 16 & 0xFF)};
    }
    for (const Category &category : categories) {
        if (category.id == patient.Trimmed(u"PrecautionID"))
            return Precaution{category.name.toString(), category.color};
    }
    return std::nullopt;
}

}

std::optional<Precaution> FindPrecaution(Station &station, const QString &admission)
{
    if (!station.settings.EnableNewPrecaution)    // other hospitals have no such column
        return std::nullopt;
    const Result found = ReadCategories(station, {admission.trimmed()});
    if (found.IsEmpty())
        return std::nullopt;
    return ToPrecaution(station, found.First()).value_or(Unlisted(found.First()));
}

QHash<QString, Precaution> FindPrecautions(Station &station, const QStringList &admissions)
{
    QHash<QString, Precaution> precautions;
    if (!station.settings.EnableNewPrecaution || admissions.isEmpty())
        return precautions;
    for (const Row &patient : ReadCategories(station, QVariant(admissions).toList())) {
        if (const auto precaution = ToPrecaution(station, patient))
            precautions.insert(patient.Trimmed(u"IDNum"), *precaution);
    }
    return precautions;
}

QHash<QString, QString> GetPrecautionNames(Station &station)
{
    QHash<QString, QString> names;
    if (station.settings.UseBuildPrecaution) {
        for (const Row &category :
             station.database.Query(u"SELECT PrecautionID, Precaution FROM BUILD_FILE..tbCoPrecautions"_s))
            names.insert(category.Trimmed(u"PrecautionID"), category.Trimmed(u"Precaution"));
    } else {
        for (const Category &category : categories)
            names.insert(category.id.toString(), category.name.toString());
    }
    return names;
}

bool IsStandardPrecaution(const QString &category)
{
    return category.isEmpty() || category == categories[0].id;
}

QList<LegendEntry> PrecautionLegend(const QList<Precaution> &precautions)
{
    QMap<QString, LegendEntry> byName;
    for (const Precaution &precaution : precautions) {
        if (!precaution.name.isEmpty())
            byName.insert(precaution.name, {.text = precaution.name, .background = precaution.color});
    }
    return byName.values();
}

QList<PrecautionChoice> OfferedPrecautions(Station &station)
{
    QList<PrecautionChoice> choices;
    if (station.settings.EnableNewPrecaution && station.settings.UseBuildPrecaution) {
        for (const Row &category :
             station.database.Query(u"SELECT PrecautionID, Precaution FROM BUILD_FILE..tbCoPrecautions "
                                    "WHERE Status = 'A' ORDER BY PrecautionID"_s))
            choices.append({category.Trimmed(u"PrecautionID"), category.Trimmed(u"Precaution"),
                            u"mnuPrecautionItems_%1"_s.arg(choices.size())});
    } else if (station.settings.EnableNewPrecaution) {
        for (const Category &category : categories)
            choices.append({category.id.toString(), Caption(station, category), category.command.toString()});
    }
    return choices;
}

QString GetPrecautionCategory(Station &station, const QString &admission)
{
    return station.database.Value(u"SELECT PrecautionID FROM PATIENT_DATA..tbPatient WHERE IDNum = ?"_s, admission)
        .toString()
        .trimmed();
}

void SavePrecautionCategory(Station &station, const QString &admission, const QString &category)
{
    if (!station.database.Change(u"UPDATE PATIENT_DATA..tbPatient SET PrecautionID = ? WHERE IDNum = ?"_s, category,
                                 admission))
        throw Refused({u"This admission no longer exists. Nothing was saved."_s});
}

void CopyToEmergencyVisit(Station &station, const QString &admission, const QString &category)
{
    station.database.Query(u"UPDATE PATIENT_DATA..tbOutPatient SET PrecautionID = ? WHERE ERNum IS NOT NULL "
                           "AND IDNum IN (SELECT OPDIDNum FROM PATIENT_DATA..tbPatient WHERE IDNum = ?)"_s,
                           category, admission);
}

QString GetPrecautions(Station &station, const Patient &patient)
{
    return station.database
        .Value(patient.IsOutPatient() ? u"SELECT Precautions FROM PATIENT_DATA..tbOutpatientHistory WHERE IDNum = ?"_s
                                      : u"SELECT Precautions FROM PATIENT_DATA..tbPatientHistory WHERE IDNum = ?"_s,
               patient.admission)
        .toString();
}

void SavePrecautions(Station &station, const Patient &patient, const QString &note)
{
    const bool isSaved = station.database.Change(
        patient.IsOutPatient() ? u"UPDATE PATIENT_DATA..tbOutpatientHistory SET Precautions = ? WHERE IDNum = ?"_s
                               : u"UPDATE PATIENT_DATA..tbPatientHistory SET Precautions = ? WHERE IDNum = ?"_s,
        note, patient.admission);
    if (!isSaved)
        throw Refused({u"This admission has no history to keep the precautions in. Nothing was saved."_s});
}
