#include "ReportTable.h"

#include "RequestReports.h"
#include "reports/forms/PatientForms.h"
#include "meds/frmStockMonitoring.h"
#include "nursing/supervisor/frmDailyMonitoring.h"
#include "reports/stays/StayReports.h"

namespace {

template <typename Dialog>
void Open(Station &station, QWidget *parent)
{
    Dialog(station, parent).exec();
}

// The fixed items of the census's menu, in its order
QList<ReportCommand> MenuReports()
{
    return {
        {.door = Door::ReportsMenu,
         .item = {u"mnuSupervisorMonitoring"_s, u"Nurse Supervisor Daily Monitoring"_s},
         .isOffered = WithSetting(&Settings::ShowNurseSupervisorMonitoring),
         .open = Open<frmDailyMonitoring>},
    };
}

QList<ReportCommand> AllReports()
{
    QList<ReportCommand> commands = MenuReports() + PrecautionReports();
    commands.append({.door = Door::CensusList, .type = ReportType::StockMonitoring, .open = Open<frmStockMonitoring>});
    commands += RequestReports();
    commands += PatientForms();
    commands += StayReports();
    return commands;
}

const ReportCommand *FindOffered(const Settings &settings, const auto &isMeant)
{
    for (const ReportCommand &command : ReportCommands()) {
        if (isMeant(command) && command.IsOffered(settings))
            return &command;
    }
    return nullptr;
}

}

const QList<ReportCommand> &ReportCommands()
{
    static const QList<ReportCommand> commands = AllReports();
    return commands;
}

QList<const ReportCommand *> OfferedReports(const Settings &settings, Door door)
{
    QList<const ReportCommand *> offered;
    for (const ReportCommand &command : ReportCommands()) {
        if (command.door == door && command.IsOffered(settings))
            offered.append(&command);
    }
    return offered;
}

const ReportCommand *FindReport(const Settings &settings, Door list, ReportType type)
{
    return FindOffered(settings, [=](const ReportCommand &command) {
        return command.type == type && (command.door == list || command.door == Door::BothLists);
    });
}

const ReportCommand *FindReport(const Settings &settings, const QString &name)
{
    return FindOffered(settings, [&](const ReportCommand &command) { return command.item.name == name; });
}

std::function<bool(const Settings &)> AtSite(Site site)
{
    return [site](const Settings &settings) { return settings.IsSite(site); };
}

std::function<bool(const Settings &)> NotAtSite(Site site)
{
    return std::not_fn(AtSite(site));
}

std::function<bool(const Settings &)> WithSetting(bool Settings::*setting)
{
    return [setting](const Settings &settings) { return settings.*setting; };
}
