#pragma once

#include "platform/Result.h"

class QWidget;
struct Patient;
struct Station;

// The station's reports that are printed from a patient's chart, as the hospital lists and names them
Result GetChartReports(Station &station);
void PrintChartReport(Station &station, QWidget *parent, const Patient &patient, int type);
