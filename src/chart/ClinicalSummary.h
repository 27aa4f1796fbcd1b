#pragma once

class QString;
class QTextDocument;
struct Report;
struct Station;

// One admission of any time in short: the person, the stay, the medicines and what radiology has found.

// Writes the summary in place of what the document holds. When a section cannot be read, the document has those before
// it and says that it is incomplete, and the failure goes on to the caller.
void WriteClinicalSummary(Station &station, const QString &admission, QTextDocument &document);

// All or nothing
Report ClinicalSummaryReport(Station &station, const QString &admission);
