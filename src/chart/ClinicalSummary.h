#pragma once

#include "data/Patient.h"
#include "platform/Result.h"

#include <optional>

class QTextDocument;
struct Report;
struct Station;

// One admission of any time in short: the person, the stay, the medicines and what radiology has found.
struct ClinicalSummary {
    std::optional<Patient> patient;    // nothing where the admission itself is not on record
    Result medicines, xrays, ultrasounds, ctScans;
};

ClinicalSummary ReadClinicalSummary(Station &station, const QString &admission);

// Writes the summary in place of what the document holds
void WriteClinicalSummary(const Station &station, const ClinicalSummary &summary, QTextDocument &document);

Report ClinicalSummaryReport(Station &station, const QString &admission);
