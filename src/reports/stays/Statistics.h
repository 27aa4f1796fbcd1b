#pragma once

struct Report;
struct ReportScope;

// The reports that count a station's patients. None counts beyond today.

void Collect24HourCensus(Report &report, const ReportScope &scope);
void CollectDailyCensus(Report &report, const ReportScope &scope);
void CollectMonthlyStatistics(Report &report, const ReportScope &scope);
void CollectTransferGraph(Report &report, const ReportScope &scope);
void CollectAdmissionGraph(Report &report, const ReportScope &scope);
