#pragma once

#include "window/RecordEdit.h"

#include <QHash>
#include <QStringList>

struct Patient;
struct ProfileField;
struct Report;
struct Station;

// What is recorded of one admission's history, allergies, examination and course in the ward, by the names that
// ProfileSections gives.
struct PatientProfile {
    QString admission, hospitalNumber;
    QHash<QStringView, QString> texts;
    QHash<QStringView, QStringList> codes;    // other programs may have put in some that no box stands for
};

// An admission of any time. What cannot be read is a failure, never an empty record.
PatientProfile ReadPatientProfile(Station &station, const QString &admission);

// A profile to be shown and never saved. It is read even where the admission itself is not found, and the allergy codes
// that have no box are named in the text for other allergies.
PatientProfile ReadPastProfile(Station &station, const Patient &patient);

// Each text, and each code that has a box; the other codes stay as the record has them
QList<RecordField<PatientProfile>> ProfileRecordFields();

// The labels of the fields in which two profiles differ
QStringList Differences(const PatientProfile &one, const PatientProfile &other);

// All but what the next two store
void SavePatientProfile(Station &station, PatientProfile profile, const QString &userId);
void SaveReviewOfSystems(Station &station, const PatientProfile &profile);
void SaveCourseInTheWard(Station &station, const PatientProfile &profile, const QString &userId);

// The captions of the ticked boxes, then the text: "Penicillin, Shrimps, CEFTRIAXONE". No allergy code is left out.
QString FieldInWords(PatientProfile profile, QStringView name);

Report PhysicalExamReport(const Patient &patient, const PatientProfile &profile);
