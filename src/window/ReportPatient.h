#pragma once

#include <QString>

struct Patient;
struct Report;

// Gives the report the values for its part "{{>Patient}}", which says whom the page is about
void AddPatient(Report &report, const Patient &patient);

// For the foot of every page: the patient, or the station and period of a list
QString SubjectLine(const Report &report);

QString AdmissionOf(const Report &report);    // empty for a report that is not about one patient

QString SexName(const QString &sex);                 // "Male", "Female", or empty where the record says neither
QString CurrentDiagnosis(const Patient &patient);    // the final one, until then the admitting one
