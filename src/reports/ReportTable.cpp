#include "ReportTable.h"

#include "CatalogueReports.h"
#include "IncomeReports.h"
#include "RequestReports.h"
#include "StockReports.h"
#include "meds/frmStockMonitoring.h"
#include "nursing/supervisor/frmDailyMonitoring.h"
#include "reports/forms/PatientForms.h"
#include "reports/stays/StayReports.h"

namespace {

template <typename Dialog>
void Open(Station &station, QWidget *parent)
{
    Dialog(station, parent).exec();
}

ReportCommand Doctors(const QString &name, const QString &which, void (*collect)(Report &, const ReportScope &))
{
    return {.door = Door::ReportsMenu,
            .item = {name, which, u"List of Doctors"_s},
            .isOffered = AtSite(Site::YOF),
            .isForAllStations = true,
            .form = u"ListDoctors"_s,
            .collect = collect,
            .caption = u"List of "_s + which};
}

// The fixed items of the census's menu stand in its order
QList<ReportCommand> MenuReports()
{
    QList<ReportCommand> commands;
    commands += ReportCommand{.door = Door::ReportsMenu,
                              .item = {u"mnuDrugConsumption"_s, u"Drug/Supplies Consumption Report"_s},
                              .isOffered = AtSite(Site::XJ),
                              .asksLocation = true,
                              .asksItem = true,
                              .period = Period::Range,
                              .rangeTitle = u"Enter report date for Consumption Report"_s,
                              .form = u"ConsumptionReport"_s,
                              .collect = CollectConsumption,
                              .caption = u"Drug Consumption Report"_s};
    commands += IncomeReports();
    commands += QList<ReportCommand>{
        {.door = Door::ReportsMenu,
         .item = {u"mnuInventoryMonitoring"_s, u"Inventory Monitoring"_s},
         .isOffered = WithSetting(&Settings::NurseShowInventoryMonitoring),
         .asksLocation = true,
         .period = Period::Range,
         .rangeTitle = u"Enter Report Date for Drug Consumption Report"_s,
         .isForAllStations = true,
         .prepare = PrepareInventory,
         .form = u"rptMonitor"_s,
         .collect = CollectInventory,
         .caption = u"Inventory Monitoring"_s},
        Doctors(u"mnuActiveDoctors"_s, u"Active Doctors"_s, CollectActiveDoctors),
        Doctors(u"mnuInactive"_s, u"Inactive Doctors"_s, CollectInactiveDoctors),
        {.door = Door::ReportsMenu,
         .item = {u"mnuProcedureSupplies"_s, u"List of Procedures and Supplies/Drugs"_s},
         .isOffered = std::not_fn(WithSetting(&Settings::HideProcedureSuppliesRpt)),
         .isForAllStations = true,
         .form = u"ListProceduresMeds"_s,
         .collect = CollectProceduresAndItems,
         .caption = u"List of Clinical Procedures and Supplies/Drugs"_s,
         .hasOutline = true},
        {.door = Door::ReportsMenu,
         .item = {u"mnuSupervisorMonitoring"_s, u"Nurse Supervisor Daily Monitoring"_s},
         .isOffered = WithSetting(&Settings::ShowNurseSupervisorMonitoring),
         .open = Open<frmDailyMonitoring>},
    };
    commands += PrecautionReports();
    commands += ReportCommand{.door = Door::ReportsMenu,
                              .item = {u"mnuInventoryStockMonitoring"_s, u"Inventory Stock Monitoring"_s},
                              .isOffered = WithSetting(&Settings::ShowInventoryStockMonitoring),
                              .form = u"InventoryStockMonitoring"_s,
                              .collect = CollectStockOfLocations,
                              .caption = u"Inventory Stock Monitoring Report"_s};
    return commands;
}

// The viewer has no caption for the first two
QList<ReportCommand> ListedStockReports()
{
    return {
        {.door = Door::ChartList,
         .type = ReportType::PostedMedicines,
         .isForPatient = true,
         .form = u"Posted Medicines"_s,
         .collect = CollectPostedMedicines},
        {.door = Door::ChartList,
         .type = ReportType::PostedSupplies,
         .isForPatient = true,
         .form = u"Posted Supplies"_s,
         .collect = CollectPostedSupplies},
        {.door = Door::CensusList, .type = ReportType::StockMonitoring, .open = Open<frmStockMonitoring>},
    };
}

QList<ReportCommand> AllReports()
{
    QList<ReportCommand> commands = MenuReports();
    commands += ListedStockReports();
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
