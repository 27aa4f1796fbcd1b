#pragma once

#include "nursing/record/FormRecord.h"

struct Patient;
struct Report;
struct Station;

// The authorization for surgical treatment, one for an admission. It is empty where none is stored.
FormRecord ReadConsent(Station &station, const QString &admission);
// In the caller's transaction
void SaveConsent(Station &station, const QString &admission, const FormRecord &consent, const QString &userId);
void DeleteConsent(Station &station, const QString &admission);

// As the hospital writes it: "12D" for days, "5M" for months, "34" for years; empty without a birth date
QString AgeCode(Station &station, const QString &admission, const QDate &day);
QString MinorsAge(const QString &age);    // "12 days"; empty for an adult

Report ConsentReport(const Patient &patient, const FormRecord &consent, const QString &age, const QString &minorsAge);
