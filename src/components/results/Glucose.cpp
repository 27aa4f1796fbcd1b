#include "Glucose.h"

#include "data/Station.h"
#include "platform/database/Database.h"
#include "platform/database/Rows.h"
#include "platform/text/Formats.h"

namespace {

const QString ofAdmission
    = u"SELECT RefNo, Result, Unit, NormalVal, Remarks, PerformedBy, validatedBy, DatePerformed, DateValidated, "
      "CASE WHEN ResultStatus = 'V' THEN 1 END AS isValidated FROM STATION..tbGlucoseResult WHERE IDNo = ?"_s;

Result ReadStored(Station &station, const GlucoseTest &test)
{
    return station.database.Query(ofAdmission + u" AND RefNo = ?"_s, test.IDNo, test.RefNo);
}

}

QList<RecordField<GlucoseResult>> GlucoseFields()
{
    return {Field(u"Result"_s, &GlucoseResult::value),
            Field(u"Unit"_s, &GlucoseResult::unit),
            Field(u"Normal values"_s, &GlucoseResult::normalValues),
            Field(u"Remarks"_s, &GlucoseResult::remarks),
            Field(u"Performed by"_s, &GlucoseResult::performedBy),
            Field(u"Validated by"_s, &GlucoseResult::validatedBy),
            Field(u"Performed"_s, &GlucoseResult::performed),
            Field(u"Validated"_s, &GlucoseResult::validated)};
}

GlucoseResult ReadGlucoseResult(Station &station, const GlucoseTest &test)
{
    const Result found = ReadStored(station, test);
    if (found.IsEmpty())
        return {};
    const Row row = found.First();
    return GlucoseResult{.value = row.Text(u"Result"),
                         .unit = row.Text(u"Unit"),
                         .normalValues = row.Text(u"NormalVal"),
                         .remarks = row.Text(u"Remarks"),
                         .performedBy = row.Text(u"PerformedBy"),
                         .validatedBy = row.Text(u"validatedBy"),
                         .performed = row.Moment(u"DatePerformed"),
                         .validated = row.Moment(u"DateValidated"),
                         .isStored = true,
                         .isValidated = !row.IsNull(u"isValidated")};
}

// Anybody in department 16 of the hospital's staff may validate a result
QStringList ReadGlucoseValidators(Station &station)
{
    QStringList names;
    for (const Row &nurse : station.database.Query(
             u"SELECT EmployeeID, ISNULL(LastName, '') + ', ' + ISNULL(FirstName, '') + ' ' + ISNULL(MiddleName, '') "
             "AS Staff FROM PASSWORD..tbPasswordMain WHERE DepartmentID = '16'"_s))
        names.append(nurse.Text(u"Staff"));
    return names;
}

void SaveGlucoseResult(Station &station, const GlucoseTest &test, const GlucoseResult &result, GlucoseStatus status,
                       const QString &userId)
{
    Database &database = station.database;
    const QDateTime now = database.Now();
    database.Call(u"STATION..SaveGlucose_Result"_s, test.IDNo, test.RefNo, result.value, result.unit,
                  result.normalValues, result.remarks, result.performedBy, result.validatedBy,
                  DateTimeText(result.performed), DateTimeText(result.validated), userId,
                  status == GlucoseStatus::Validated ? u"V"_s : u"S"_s, DateTimeText(now));
}

void DeleteGlucoseResult(Station &station, const GlucoseTest &test, const QString &userId, const QString &reason)
{
    station.database.Call(u"STATION..DeleteGlucose_Result"_s, test.IDNo, test.RefNo, userId,
                          QString(u"DELETE RESULT: "_s + reason));
}

std::optional<Report> GlucoseReport(Station &station, const GlucoseTest &test)
{
    const Result stored = ReadStored(station, test);
    if (stored.IsEmpty() || stored.First().IsNull(u"isValidated"))
        return {};
    Report report{u"GlucoseResult"_s};
    report.AddRows(u"Tests"_s, WithTimes(WithTimes(stored, u"DatePerformed"_s), u"DateValidated"_s));
    return report;
}

Report GlucoseTabularReport(Station &station, const QString &admission)
{
    Report report{u"GlucoseResultTabular"_s};
    report.AddRows(u"Tests"_s,
                   WithTimes(station.database.Query(ofAdmission + u" ORDER BY DatePerformed, RefNo"_s, admission),
                             u"DatePerformed"_s));
    return report;
}
