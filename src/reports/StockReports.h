#pragma once

#include "ReportCommand.h"

// What the reports of medicines and supplies show

Result GetLocations(Station &station);    // with the columns LocationID and Location

void CollectConsumption(Report &report, const ReportScope &scope);
void PrepareInventory(const ReportScope &scope);
void CollectInventory(Report &report, const ReportScope &scope);
void CollectStockOfLocations(Report &report, const ReportScope &scope);

void CollectPostedMedicines(Report &report, const ReportScope &scope);
void CollectPostedSupplies(Report &report, const ReportScope &scope);
