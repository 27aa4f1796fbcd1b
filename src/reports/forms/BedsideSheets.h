#pragma once

#include "reports/ReportCommand.h"

// What is recorded of a patient, for the sheets that are kept at the bedside. Each also prints without a record.

using Collect = decltype(ReportCommand::collect);

void CollectFluids(Report &report, const ReportScope &scope);
void CollectChecklist(Report &report, const ReportScope &scope);
void CollectHama(Report &report, const ReportScope &scope);
void CollectMedicines(Report &report, const ReportScope &scope);
void CollectNursesNotes(Report &report, const ReportScope &scope);
void CollectVitalSigns(Report &report, const ReportScope &scope);
void CollectIsolation(Report &report, const ReportScope &scope);
void CollectKardex(Report &report, const ReportScope &scope);
Collect CollectLabSheet(const QString &sheet);    // as Quorvin_GetLabSheet names it

std::optional<Refusal> CheckDoctorOrders(const ReportScope &scope);    // refuses a patient who has none
void CollectDoctorOrders(Report &report, const ReportScope &scope);
