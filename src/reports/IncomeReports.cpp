#include "IncomeReports.h"

#include "ReportTable.h"
#include "platform/database/Database.h"
#include "platform/database/Rows.h"
#include "platform/text/Formats.h"

namespace {

const QString amount = u"Amount"_s;
const QString quantity = u"Quantity"_s;
const QString department = u"Department"_s;

Result GetStationCharges(const ReportScope &scope)
{
    return scope.station.database.Call(u"STATION..Quorvin_GetStationCharges"_s, scope.stationId, scope.Start(),
                                       scope.End());
}

Result AddedUp(const Result &charges, const QStringList &by)
{
    return Summed(charges, {.by = by, .amounts = {amount}, .numbers = {quantity}});
}

void AddByDepartment(Report &report, const Result &rows)
{
    report.AddGroups(u"Groups"_s, rows, {.by = department, .amounts = {amount}, .numbers = {quantity}});
}

// One line for each value of the column, and the totals
void AddSummary(Report &report, const Result &sums, const QString &column)
{
    report.AddGroups(u"Groups"_s, sums, {.by = column, .amounts = {amount}, .numbers = {u"Lines"_s, quantity}});
}

Result Spreadsheet(const ReportScope &scope, const Result &rows, QStringList columns)
{
    if (scope.station.settings.IsShowAmount)
        columns.append(amount);
    return Selected(rows, columns);
}

void CollectLines(Report &report, const ReportScope &scope)
{
    const Result lines = Sorted(GetStationCharges(scope), {department});
    AddByDepartment(report, lines);
    report.spreadsheet = Spreadsheet(
        scope, lines, {department, u"Posted"_s, u"Slip"_s, u"IDNum"_s, u"Patient"_s, u"Item"_s, quantity});
}

void CollectDepartments(Report &report, const ReportScope &scope)
{
    const Result sums = Sorted(AddedUp(GetStationCharges(scope), {department}), {department});
    AddSummary(report, sums, department);
    report.spreadsheet = Spreadsheet(scope, sums, {department, u"Lines"_s, quantity});
}

void CollectItems(Report &report, const ReportScope &scope)
{
    const Result items = AddedUp(GetStationCharges(scope), {department, u"ItemID"_s, u"Item"_s});
    AddByDepartment(report, Sorted(items, {department, u"Item"_s}));
}

void CollectDays(Report &report, const ReportScope &scope)
{
    const Result lines = WithColumn(GetStationCharges(scope), u"Day"_s,
                                    [](const Row &line) { return DateText(line.Moment(u"Posted").date()); });
    AddSummary(report, Sorted(AddedUp(lines, {u"Day"_s}), {u"Posted"_s}), u"Day"_s);
}

ReportCommand Detailed()
{
    return {.type = ReportType::IncomeDetailed,
            .right = NurseRight::DetailedIncomeReport,
            .withoutRight = u"Sorry, you don't have access right to view Detailed Income Report."_s,
            .period = Period::Range,
            .rangeTitle = u"Enter Report Date for Income Report"_s,
            .form = u"Nurse_Station_Income_Detailed"_s,
            .collect = CollectLines,
            .caption = u"Income Report (Detailed)"_s,
            .exportName = u"Nurse Station Income Detailed"_s};
}

ReportCommand Summary()
{
    return {.type = ReportType::IncomeSummary,
            .right = NurseRight::SummaryIncomeReport,
            .withoutRight = u"Sorry, you don't have access right to view Summary Income Report."_s,
            .period = Period::Range,
            .rangeTitle = u"Enter Report Date for Income Report"_s,
            .form = u"Nurse_Station_Income_Summary"_s,
            .collect = CollectDepartments,
            .caption = u"Income Report (Summary)"_s,
            .exportName = u"Nurse Station Income Summary"_s};
}

// It asks for no right
ReportCommand Monthly()
{
    return {.type = ReportType::MonthlyIncome,
            .period = Period::Range,
            .rangeTitle = u"Enter Report Date for Monthly Census"_s,
            .form = Detailed().form,
            .collect = CollectLines,
            .caption = Detailed().caption};
}

ReportCommand InCensus(ReportCommand command)
{
    command.door = Door::CensusList;
    return command;
}

ReportCommand InChart(ReportCommand command, const QString &rangeTitle)
{
    command.door = Door::ChartList;
    command.rangeTitle = rangeTitle;
    command.exportName.clear();
    return command;
}

ReportCommand InMenu(ReportCommand command, const MenuItem &item)
{
    command.door = Door::ReportsMenu;
    command.type.reset();
    command.item = item;
    command.isOffered = WithSetting(&Settings::ShowNewFormatIncomeReport);
    return command;
}

ReportCommand NewFormat(ReportCommand command, const QString &form, void (*collect)(Report &, const ReportScope &))
{
    command.form = form;
    command.collect = collect;
    command.exportName.clear();
    return command;
}

}

QList<ReportCommand> IncomeReports()
{
    const QString detailed = u"Income Report (Detailed)"_s;
    const QString summary = u"Income Report(Summary)"_s;
    return {
        InCensus(Detailed()),
        InCensus(Summary()),
        InChart(Detailed(), u"Enter Report Date for Income Report"_s),
        InChart(Summary(), u"Enter report date for Income Report"_s),
        Monthly(),
        InMenu(NewFormat(Detailed(), u"ProcedureCountPADU"_s, CollectItems),
               {u"mnuYOFDetailedNew"_s, u"New Format"_s, detailed}),
        InMenu(Detailed(), {u"mnuYOFDetailedOld"_s, u"Old Format"_s, detailed}),
        InMenu(NewFormat(Summary(), u"IncomeReportPADU"_s, CollectDays),
               {u"mnuYOFSummaryNew"_s, u"New Format"_s, summary}),
        InMenu(Summary(), {u"mnuYOFSummaryOld"_s, u"Old Format"_s, summary}),
    };
}
