#pragma once

#include "ReportCommand.h"

// What the lists of the hospital's doctors and items show

void CollectActiveDoctors(Report &report, const ReportScope &scope);
void CollectInactiveDoctors(Report &report, const ReportScope &scope);
void CollectProceduresAndItems(Report &report, const ReportScope &scope);
