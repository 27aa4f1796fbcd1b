#include "CatalogueReports.h"

#include "platform/database/Database.h"
#include "platform/database/Rows.h"

namespace {

constexpr auto activeDoctors = u"A";
constexpr auto inactiveDoctors = u"I";
constexpr auto proceduresAndItems = u"P";

void AddCatalogue(Report &report, const ReportScope &scope, QStringView list)
{
    const Result entries = scope.station.database.Call(u"STATION..Quorvin_GetCatalogue"_s, list);
    report.AddGroups(u"Groups"_s, Sorted(entries, {u"Heading"_s, u"Name"_s}), {.by = u"Heading"_s});
}

}

void CollectActiveDoctors(Report &report, const ReportScope &scope)
{
    report.values.insert(u"AreActive"_s, true);
    AddCatalogue(report, scope, activeDoctors);
}

void CollectInactiveDoctors(Report &report, const ReportScope &scope)
{
    report.values.insert(u"AreActive"_s, false);
    AddCatalogue(report, scope, inactiveDoctors);
}

void CollectProceduresAndItems(Report &report, const ReportScope &scope)
{
    AddCatalogue(report, scope, proceduresAndItems);
}
