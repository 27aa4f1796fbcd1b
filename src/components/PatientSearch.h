#pragma once

#include "data/Patient.h"

#include <optional>

struct Station;

// Reads a patient by the number of his admission. PatientSearch is the hospital's name for that; the search by name is
// in data/Admissions.h.

// The admission of that number with everything the chart's header shows, in-patients and out-patients alike;
// nothing when there is none.
std::optional<Patient> FindPatient(Station &station, const QString &admission);

// Stands in for an admission that is not found, but whose records are still read by its numbers. All else is empty.
Patient UnknownPatient(const QString &admission, const QString &hospitalNumber);

// FindPatient for an action that cannot go on without him: it is Refused when there is none.
Patient RequirePatient(Station &station, const QString &admission);

// The patient read anew, as for a paper: a chart may have stood open while another station moved or discharged him.
// Where his admission is no longer found, he stays as he was.
Patient PatientNow(Station &station, const Patient &patient);

// "45 yr/s"; of a child under two in months, and of a newborn in days. The consent and the stored discharge sheet have
// the hospital's own form: AgeCode.
QString AgeWithUnit(const QDate &day, const QDate &birthDate);
