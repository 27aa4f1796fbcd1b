#pragma once

struct Report;
struct ReportScope;

// The account of a whole stay: diagnoses, history, course in the ward and medicines
void CollectDischargeSummary(Report &report, const ReportScope &scope);

// The same with what the insurer asks for: the member's number, the diagnosis codes and the examination
void CollectClaimForm(Report &report, const ReportScope &scope);
