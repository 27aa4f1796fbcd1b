#pragma once

#include "ReportCommand.h"

// Every report and printed form that a menu or a list offers. A subject with many rows keeps them in a function of its
// own, which ReportTable.cpp appends.
const QList<ReportCommand> &ReportCommands();

// Those behind one door that this hospital is offered, in the order of the table
QList<const ReportCommand *> OfferedReports(const Settings &settings, Door door);

// What a type does in the census's or in the chart's list; null for one that does nothing there
const ReportCommand *FindReport(const Settings &settings, Door list, ReportType type);

// By the name of its menu item; null where this hospital is not offered it
const ReportCommand *FindReport(const Settings &settings, const QString &name);

// For "isOffered"
std::function<bool(const Settings &)> AtSite(Site site);
std::function<bool(const Settings &)> NotAtSite(Site site);
std::function<bool(const Settings &)> WithSetting(bool Settings::*setting);
