#pragma once

#include "data/Patient.h"
#include "data/Rights.h"
#include "data/Station.h"
#include "platform/messages/Refusal.h"
#include "window/Report.h"

// By the numbers under which the hospital lists them in tbNurse_ReportList
enum class ReportType {
    DietList = 0,
    CensusByStation = 1,
    Discharged = 2,
    RequestsAndOrders = 3,
    PostedMedicines = 4,
    PostedSupplies = 5,
    ProcessedRequests = 6,
    DischargeNoticeStatus = 7,
    IncomeDetailed = 8,
    IncomeSummary = 9,
    LevelOfCare = 10,
    CensusAllStations = 13,
    TransfersByDate = 14,
    TransfersByPatient = 15,
    PatientsByDoctor = 16,
    MonthlyIncome = 17,
    Census24Hours = 18,
    TransInOut = 19,
    AdmissionsAndDischarges = 20,
    WardDailyCensus = 21,
    Expired = 24,
    CodeBlueSummary = 25,
    HamaSummary = 26,
    CodeBlueHistory = 28,
    DepartmentSummary = 29,
    ProcessedRequestsByDate = 30,
    AmPickUps = 31,
    MonthlyStatistics = 32,
    StockMonitoring = 33,
};

// Where a command is offered
enum class Door {
    BothLists,    // under its type, in the census's menu and in the chart's list
    CensusList,
    ChartList,
    ReportsMenu,    // as a fixed item of the census's menu
    FormsMenu,      // in the popup of printed forms at site VARPE
    PatientMenu,    // among the windows of a patient's popup, which asks for it by its name
};

struct MenuItem {
    QString name = {};    // of the action
    QString caption = {};
    QString submenu = {};    // the caption of the one that it stands in
};

enum class Period { Today, Day, Month, Year, Range };    // all but the first are asked for

// What one report is about, once the nurse has answered every prompt
struct ReportScope {
    Station &station;
    QString stationId = {};                 // empty for all stations
    std::optional<Patient> patient = {};    // there for a command that is for a patient
    QDateTime now = {};                     // the server's, when the command ran
    QDate from = {};                        // of a month or a year, its first day
    QDate to = {};                          // the last day that belongs to it; it may lie ahead
    QString location = {};
    QString locationName = {};
    QString item = {};
    QString itemName = {};

    // For a procedure: what lies in the period is at or after Start and before End
    QDateTime Start() const { return from.startOfDay(); }
    QDateTime End() const { return to.addDays(1).startOfDay(); }
};

// One row of the table of reports. RunReport goes through its fields in this order.
struct ReportCommand {
    Door door = Door::BothLists;
    std::optional<ReportType> type = {};
    MenuItem item = {};
    std::function<bool(const Settings &)> isOffered = {};    // always, if left out

    std::optional<NurseRight> right = {};
    QString withoutRight = {};
    bool Settings::*needsSupervisor = nullptr;
    bool isForPatient = false;    // the report gets the values of AddPatient
    QString withoutPatient = u"Please select patient."_s;
    std::function<std::optional<Refusal>(const ReportScope &)> check = {};

    bool asksLocation = false;
    bool asksItem = false;
    Period period = Period::Today;
    QString rangeTitle = {};
    int daysAhead = 0;    // that a range may reach
    bool isForAllStations = false;

    std::function<void(const ReportScope &)> prepare = {};    // the hospital's own call before the report

    QString form = {};    // the template
    std::function<void(Report &, const ReportScope &)> collect = {};
    QString caption = {};
    std::function<QString(const ReportScope &)> captionOf = {};    // in its place, one that names the patient
    bool hasOutline = false;
    bool Settings::*mayPrint = nullptr;    // always, if left out
    QString exportName = {};               // site TYV is offered the spreadsheet under this name first

    std::function<void(Station &, QWidget *parent)> open = {};    // a window, in place of a report

    bool IsOffered(const Settings &settings) const { return !isOffered || isOffered(settings); }
};

// Ends at the first refusal, cancelled prompt or failure; the nurse has been told of it when this returns.
// Before "collect" runs, the report has the values of the parts "ListScope" and "ListEnd" (Reports/README.md).
void RunReport(Station &station, QWidget *parent, const ReportCommand &command,
               const std::optional<Patient> &patient = {});
