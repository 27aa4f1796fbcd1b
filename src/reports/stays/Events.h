#pragma once

struct Report;
struct ReportScope;

// The reports of code blues, and of patients who went home against medical advice

void CollectCodeBlueSummary(Report &report, const ReportScope &scope);
void CollectCodeBlueHistory(Report &report, const ReportScope &scope);
void CollectHamaSummary(Report &report, const ReportScope &scope);
