#pragma once

#include "charges/sheet/ChargeLine.h"
#include "components/CodeSearch.h"
#include "platform/messages/Refusal.h"

struct Settings;

// A set of items that is charged in one step
struct Package {
    QString code;
    QString name;
    Money gross;
};

struct PackageItem {
    ChargeLine line;
    Money amount;
    bool isSelected = false;
};

QList<Package> ListPackages(Station &station);
QString PackageName(Station &station, const QString &code);    // the code for one that is no longer offered
QList<PackageItem> LoadPackageItems(Station &station, const QString &package);

bool HasAdmissionPackage(Station &station, const QString &admission);

// Whether the hospital tests stock, and has less than the package wants
bool IsShortOfStock(Station &station, const ChargeLine &line);

// Refused where this package may not join the lines of the sheet
std::optional<Refusal> CheckPackage(const Settings &settings, const QString &package, const QList<ChargeLine> &lines);

QList<NamedCode> ExamSpecimens(Station &station, const QString &exam);
QString GetLabSectionID(Station &station, const QString &exam);
