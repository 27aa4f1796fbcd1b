#pragma once

#include <QString>

struct Patient;
struct Report;

// Who a printed page is about: the values of the part "{{>Patient}}"
void AddPatient(Report &report, const Patient &patient);

// Both are empty for a report that is not about one patient
QString PatientLine(const Report &report);    // for the foot of every page
QString AdmissionOf(const Report &report);

QString SexName(const QString &sex);                 // "Male", "Female", or empty where the record says neither
QString CurrentDiagnosis(const Patient &patient);    // the final one, until then the admitting one
