#include "ReportCommand.h"

#include "StockReports.h"
#include "components/CodeSearch.h"
#include "components/Drugs.h"
#include "components/PatientSearch.h"
#include "data/Errors.h"
#include "dialogs/frmReport.h"
#include "dialogs/frmReportDate.h"
#include "dialogs/frmSearch.h"
#include "platform/database/Database.h"
#include "platform/database/Rows.h"
#include "platform/look/BusyCursor.h"
#include "platform/text/Formats.h"
#include "startup/ActingUser.h"
#include "window/ReportPatient.h"

#include <QLocale>

namespace {

bool PassChecks(QWidget *parent, const ReportCommand &command, const ReportScope &scope)
{
    Station &station = scope.station;
    if (command.right && !HasNurseRight(station, *command.right))
        throw Refused({command.withoutRight});
    if (command.needsSupervisor && station.settings.*command.needsSupervisor && !AskSupervisor(station, parent))
        return false;
    if (command.isForPatient && !scope.patient)
        throw Refused({command.withoutPatient});
    return !command.check || !TellIfRefused(parent, command.check(scope));
}

bool AskLocation(QWidget *parent, ReportScope &scope)
{
    const Result locations = GetLocations(scope.station);
    const auto picked = PickFrom(scope.station, parent,
                                 {.title = u"Locations"_s,
                                  .heading = u"Select Location"_s,
                                  .columns = {{u"Location", u"Location"_s, ColumnStyle::Rest}},
                                  .search = [&](const QString &text) {
                                      return Filtered(locations, [&](const Row &location) {
                                          return location.Text(u"Location").contains(text, Qt::CaseInsensitive);
                                      });
                                  }});
    if (picked) {
        scope.location = picked->Trimmed(u"LocationID");
        scope.locationName = picked->Trimmed(u"Location");
    }
    return picked.has_value();
}

bool AskItem(QWidget *parent, ReportScope &scope)
{
    const auto code = PickDrug(scope.station, parent, {}, scope.location);
    if (code) {
        scope.item = *code;
        scope.itemName = SearchDrug(scope.station, *code, scope.location).value_or(Drug()).LineText(true);
    }
    return code.has_value();
}

std::optional<DateRange> AskPeriod(Station &station, QWidget *parent, const ReportCommand &command)
{
    if (command.period == Period::Range)
        return AskDateRange(station, parent, command.rangeTitle, command.daysAhead);
    const auto unit = command.period == Period::Year ? DateEdit::Unit::Year
        : command.period == Period::Month            ? DateEdit::Unit::Month
                                                     : DateEdit::Unit::Day;
    const auto day = AskReportDate(station, parent, unit);
    if (!day)
        return std::nullopt;
    if (command.period == Period::Year)
        return DateRange{{day->year(), 1, 1}, {day->year(), 12, 31}};
    if (command.period == Period::Month)
        return DateRange{{day->year(), day->month(), 1}, {day->year(), day->month(), day->daysInMonth()}};
    return DateRange{*day, *day};
}

bool AskPrompts(QWidget *parent, const ReportCommand &command, ReportScope &scope)
{
    if ((command.asksLocation && !AskLocation(parent, scope)) || (command.asksItem && !AskItem(parent, scope)))
        return false;
    std::optional<DateRange> days;
    if (command.period != Period::Today && !(days = AskPeriod(scope.station, parent, command)))
        return false;
    scope.now = scope.station.database.Now();    // a prompt may have stood open over midnight
    if (scope.patient)
        scope.patient = PatientNow(scope.station, *scope.patient);
    scope.from = days ? days->from : scope.now.date();
    scope.to = days ? days->to : scope.now.date();
    return true;
}

QString PeriodText(Period period, const ReportScope &scope)
{
    if (period == Period::Year)
        return QString::number(scope.from.year());
    if (period == Period::Month)
        return QLocale::c().toString(scope.from, u"MMMM yyyy");
    return scope.from == scope.to ? DateText(scope.from) : DateText(scope.from) + u" to "_s + DateText(scope.to);
}

bool HasRows(const QVariant &value)
{
    return value.userType() == QMetaType::QVariantList && !value.toList().isEmpty();
}

Report Collect(const ReportCommand &command, const ReportScope &scope)
{
    const BusyCursor busy;
    if (command.prepare)
        command.prepare(scope);
    const Station &station = scope.station;
    Report report{command.form,
                  {{u"ListStation"_s, command.isForAllStations ? u"All stations"_s : station.name.trimmed()},
                   {u"ListPeriod"_s, PeriodText(command.period, scope)},
                   {u"PrintedAt"_s, DateTimeText(scope.now)},
                   {u"PrintedBy"_s, station.user.employeename},
                   {u"ShowsAmounts"_s, station.settings.IsShowAmount}}};
    if (scope.patient)
        AddPatient(report, *scope.patient);
    if (command.collect)
        command.collect(report, scope);
    if (!report.values.contains(u"IsEmpty"_s))
        report.values.insert(u"IsEmpty"_s, std::ranges::none_of(std::as_const(report.values), HasRows));
    return report;
}

// Whether the nurse took the spreadsheet in place of the viewer
bool OfferExport(QWidget *parent, const ReportCommand &command, const ReportScope &scope, const Report &report)
{
    if (command.exportName.isEmpty() || !scope.station.settings.IsSite(Site::TYV))
        return false;
    return ExportReportToExcel(parent, report,
                               u"%1 - %2 - %3"_s.arg(command.exportName, DateText(scope.from), DateText(scope.to)));
}

}

void RunReport(Station &station, QWidget *parent, const ReportCommand &command, const std::optional<Patient> &patient)
{
    const QString source = command.form.isEmpty() ? QString() : u"\\Reports\\%1.html"_s.arg(command.form);
    try {
        ReportScope scope{.station = station,
                          .stationId = command.isForAllStations ? u""_s : station.id,
                          .patient = command.isForPatient ? patient : std::nullopt};
        if (!PassChecks(parent, command, scope))
            return;
        if (command.open)
            return command.open(station, parent);
        if (!AskPrompts(parent, command, scope))
            return;
        const Report report = Collect(command, scope);
        if (OfferExport(parent, command, scope, report))
            return;
        ShowReport(station, parent, report, command.captionOf ? command.captionOf(scope) : command.caption,
                   {.mayPrint = !command.mayPrint || station.settings.*command.mayPrint,
                    .showsOutline = command.hasOutline,
                    .source = source});
    } catch (const std::exception &error) {
        ReportError(station, parent, error, {}, source);
    }
}
