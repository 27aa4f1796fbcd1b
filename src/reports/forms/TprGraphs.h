#pragma once

struct Report;
struct ReportScope;

// Temperature, pulse and respiration on ruled paper, a week a page, counted from the first reading. A week without
// a reading is left out; a patient without any gets the empty week that begins today.
void CollectTprGraphs(Report &report, const ReportScope &scope);
