#pragma once

#include "window/RecordEdit.h"
#include "window/Report.h"

#include <QDateTime>

// Bedside glucose: the one result that the station writes itself. A test is known by its admission and charge slip.

struct GlucoseTest {
    QString IDNo;
    QString RefNo;
};

struct GlucoseResult {
    QString value, unit, normalValues, remarks;
    QString performedBy, validatedBy;
    QDateTime performed, validated;
    bool isStored = false, isValidated = false;

    bool IsStored() const { return isStored; }
};
QList<RecordField<GlucoseResult>> GlucoseFields();

enum class GlucoseStatus { Saved, Validated };

GlucoseResult ReadGlucoseResult(Station &station, const GlucoseTest &test);    // empty where none is stored
QStringList ReadGlucoseValidators(Station &station);

// In the caller's transaction
void SaveGlucoseResult(Station &station, const GlucoseTest &test, const GlucoseResult &result, GlucoseStatus status,
                       const QString &userId);
void DeleteGlucoseResult(Station &station, const GlucoseTest &test, const QString &userId, const QString &reason);

// The caller adds the patient's block to both. A single test has a report only once it is validated.
std::optional<Report> GlucoseReport(Station &station, const GlucoseTest &test);
Report GlucoseTabularReport(Station &station, const QString &admission);
