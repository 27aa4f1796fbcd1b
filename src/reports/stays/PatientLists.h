#pragma once

struct Report;
struct ReportScope;

// The reports that list patients by their stays

void CollectCensus(Report &report, const ReportScope &scope);    // also the diet list
void CollectCensusByStation(Report &report, const ReportScope &scope);
void CollectPatientsByDoctor(Report &report, const ReportScope &scope);
void CollectLevelsOfCare(Report &report, const ReportScope &scope);
void CollectDischargeNotices(Report &report, const ReportScope &scope);
void CollectDischarges(Report &report, const ReportScope &scope);
void CollectTransfers(Report &report, const ReportScope &scope);
void CollectTransfersOfPatient(Report &report, const ReportScope &scope);
void CollectExpired(Report &report, const ReportScope &scope);
void CollectPrecautions(Report &report, const ReportScope &scope);
