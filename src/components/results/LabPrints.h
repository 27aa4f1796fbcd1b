#pragma once

#include "LabTable.h"
#include "dialogs/frmReport.h"
#include "window/Report.h"

struct Patient;

// The forms of the laboratory's table. The caller adds the patient's block.

inline const QString labTableCaption = u"LABORATORY Tabular Result"_s;

Report LabTableReport(const Patient &patient, const LabTable &table);

// The person's results of those days over all admissions; an empty code means every examination
Report LabHistoryReport(Station &station, const Patient &patient, const DateRange &range, const QString &examCode);

// A curve for each value that the examination measures, with the same readings as its line of the table
Report LabGraphReport(const LabTable &table, const QString &examCode);
