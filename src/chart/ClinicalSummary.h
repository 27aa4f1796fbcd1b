#pragma once

#include <functional>

class QString;
class QTextDocument;
struct Report;
struct Station;

// One admission of any time in short: the person, the stay, the medicines and what radiology has found.

// Writes the summary in place of what the document holds. When a section cannot be read, the document has those before
// it and says that it is incomplete, and the failure goes on to the caller. "advance" is told the share that is read.
void WriteClinicalSummary(
    Station &station, const QString &admission, QTextDocument &document,
    const std::function<void(double share)> &advance = [](double) {});

// The same for the printer. When a section cannot be read it fails, and gives no half of a summary.
Report ClinicalSummaryReport(Station &station, const QString &admission);
