#pragma once

#include "Site.h"
#include "platform/text/Literals.h"

#include <QDateTime>

#include <variant>

class Database;

// What the hospital has set, as one value: LoadSettings makes a new one, which then replaces the old. The
// names are those of the columns and of the rows of STATION..tbNurseSetup.
struct Settings {
#define SETTING(type, name, fallback, table, field) type name = fallback;
#include "Settings.def"

    QString NurseNotifyRevokedNote;    // a note for the revoked requests, when its row is switched on

    bool IsSite(Site site) const
    {
        return SiteCode == SiteCodeOf(site);
    }

    // AllowZeroOnHand means the opposite of its name: switched on, it refuses what is not in stock
    bool ChecksStock() const
    {
        return AllowZeroOnHand;
    }
};

enum class SettingsTable { HospitalInfo, NursingSettings, NurseSetup };

// One line of the list, for those who handle all settings alike: the loader and the control panel
struct SettingInfo {
    QString name;
    SettingsTable table;
    QString field;
    std::variant<bool Settings::*, int Settings::*, double Settings::*, QString Settings::*, QDateTime Settings::*>
        member;
};
const QList<SettingInfo> &AllSettings();

// A column that its table lacks may stand in the other one, since hospitals differ. What the database lacks keeps its
// default; a query that fails is an error.
Settings LoadSettings(Database &database);
