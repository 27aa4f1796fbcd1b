#include "StayReports.h"

#include "Events.h"
#include "PatientLists.h"
#include "Statistics.h"
#include "platform/database/Database.h"
#include "platform/text/Formats.h"
#include "reports/ReportTable.h"

namespace {

void PrepareCensus(const ReportScope &scope)
{
    scope.station.database.Call(u"PATIENT_DATA..sp_Adm_CensusByStation"_s, scope.from.toString(u"yyyy/MM/dd"),
                                scope.station.id);
}

void PrepareDischarges(const ReportScope &scope)
{
    scope.station.database.Call(u"STATION..Nurse_dischargeList"_s, scope.station.id, DateText(scope.from));
}

void PrepareTransfers(const ReportScope &scope)
{
    scope.station.database.Call(u"PATIENT_DATA..sp_adm_SummaryOfRoomTransfer"_s, scope.patient->admission);
}

// The chart prints a census of today, and asks for nothing
ReportCommand InChart(ReportCommand census)
{
    census.door = Door::ChartList;
    census.needsSupervisor = nullptr;
    census.period = Period::Today;
    return census;
}

QList<ReportCommand> Censuses()
{
    const ReportCommand ofStation{.door = Door::CensusList,
                                  .type = ReportType::CensusByStation,
                                  .period = Period::Day,
                                  .prepare = PrepareCensus,
                                  .form = u"CensusByStation_RUX"_s,
                                  .collect = CollectCensus,
                                  .caption = u"Census Report by Station"_s};
    const ReportCommand ofHospital{.door = Door::CensusList,
                                   .type = ReportType::CensusAllStations,
                                   .needsSupervisor = &Settings::RestrictCensusAll,
                                   .period = Period::Day,
                                   .isForAllStations = true,
                                   .form = u"CensusAllPatient_RUX"_s,
                                   .collect = CollectCensusByStation,
                                   .caption = u"Census Report (All Station)"_s};
    return {ofStation, InChart(ofStation), ofHospital, InChart(ofHospital)};
}

QList<ReportCommand> PatientLists()
{
    return {
        {.type = ReportType::DietList, .form = u"Diet_List"_s, .collect = CollectCensus, .caption = u"Diet List"_s},
        {.type = ReportType::Discharged,
         .prepare = PrepareDischarges,
         .form = u"NurseDischargeReport"_s,
         .collect = CollectDischarges,
         .caption = u"Discharged List"_s},
        {.type = ReportType::DischargeNoticeStatus,
         .form = u"PatientDischargeNoticeStatus"_s,
         .collect = CollectDischargeNotices,
         .caption = u"Patient Discharge Notice Status"_s},
        {.type = ReportType::LevelOfCare,
         .form = u"LevelOfCare"_s,
         .collect = CollectLevelsOfCare,
         .caption = u"Level Of Care"_s},
        {.type = ReportType::TransfersByDate,
         .period = Period::Range,
         .rangeTitle = u"Enter Report Date for Room Transfer"_s,
         .isForAllStations = true,
         .form = u"DailySummaryOfRoomTransfer"_s,
         .collect = CollectTransfers,
         .caption = u"Room Transfer (By Date)"_s},
        {.door = Door::CensusList,
         .type = ReportType::TransfersByPatient,
         .isForPatient = true,
         .withoutPatient = u"Please select patient from the list."_s,
         .prepare = PrepareTransfers,
         .form = u"SummaryOfRoomTransfer"_s,
         .collect = CollectTransfersOfPatient,
         .caption = u"Room Transfer (By Patient)"_s},
        {.type = ReportType::PatientsByDoctor,
         .isForAllStations = true,
         .form = u"DoctorPxList"_s,
         .collect = CollectPatientsByDoctor,
         .caption = u"Patient List (Group by doctor)"_s,
         .hasOutline = true},
        {.type = ReportType::Expired,
         .period = Period::Month,
         .form = u"ExpiredPatients"_s,
         .collect = CollectExpired,
         .caption = u"Summary of Expired Patients"_s},
    };
}

QList<ReportCommand> Statistics()
{
    const QString rangeTitle = u"Enter Report Date"_s;
    return {
        {.type = ReportType::Census24Hours,
         .period = Period::Day,
         .form = u"Nurse24HrCensus"_s,
         .collect = Collect24HourCensus,
         .caption = u"24 Hour Census Report"_s},
        {.type = ReportType::TransInOut,
         .period = Period::Range,
         .rangeTitle = rangeTitle,
         .form = u"SummaryTransInOutGraph"_s,
         .collect = CollectTransferGraph,
         .caption = u"Summary of Trans In and Out Patient per Station"_s},
        {.type = ReportType::AdmissionsAndDischarges,
         .period = Period::Range,
         .rangeTitle = rangeTitle,
         .form = u"SummaryAdmissionDischargeGraph"_s,
         .collect = CollectAdmissionGraph,
         .caption = u"Summary of Admission and Discharge per Station"_s},
        {.type = ReportType::WardDailyCensus,
         .period = Period::Range,
         .rangeTitle = rangeTitle,
         .form = u"WardDailyCensus"_s,
         .collect = CollectDailyCensus,
         .caption = u"Ward Daily Census"_s},
        {.door = Door::CensusList,
         .type = ReportType::MonthlyStatistics,
         .period = Period::Year,
         .form = u"NurseMonthlyStatistics"_s,
         .collect = CollectMonthlyStatistics,
         .caption = u"Monthly Hospital Statistics"_s},
    };
}

QList<ReportCommand> Events()
{
    return {
        {.type = ReportType::CodeBlueSummary,
         .period = Period::Month,
         .isForAllStations = true,
         .form = u"CodeBlue"_s,
         .collect = CollectCodeBlueSummary,
         .caption = u"Summary of Code Blue Attended"_s},
        {.type = ReportType::HamaSummary,
         .period = Period::Month,
         .form = u"HAMAReport"_s,
         .collect = CollectHamaSummary,
         .caption = u"Summary of HAMA"_s},
        {.type = ReportType::CodeBlueHistory,
         .period = Period::Range,
         .rangeTitle = u"Enter Report Date for Code Blue History"_s,
         .isForAllStations = true,
         .form = u"NurseCodeBlueReport"_s,
         .collect = CollectCodeBlueHistory,
         .caption = u"Code Blue History"_s,
         .hasOutline = true},
    };
}

}

QList<ReportCommand> StayReports()
{
    return Censuses() + PatientLists() + Statistics() + Events();
}

QList<ReportCommand> PrecautionReports()
{
    const ReportCommand ofStation{.door = Door::ReportsMenu,
                                  .item = {u"mnuPrecautionCurrent"_s, u"Current Station"_s, u"Precaution Report"_s},
                                  .isOffered = WithSetting(&Settings::ShowPrecautionReport),
                                  .period = Period::Range,
                                  .form = u"PrecautionReport"_s,
                                  .collect = CollectPrecautions,
                                  .caption = u"Precaution Report (Current Station)"_s};
    ReportCommand ofHospital = ofStation;
    ofHospital.item = {u"mnuPrecautionAll"_s, u"All Station"_s, ofStation.item.submenu};
    ofHospital.isForAllStations = true;
    ofHospital.caption = u"Precaution Report (All Stations)"_s;
    return {ofHospital, ofStation};
}
