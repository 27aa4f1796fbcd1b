#include "Settings.h"

#include "platform/database/Database.h"
#include "platform/text/Formats.h"

namespace {

template <typename T>
void Store(T &value, const QVariant &stored)
{
    const Row row = Result({u"value"_s}, {{stored}}).First();
    if constexpr (std::is_same_v<T, bool>)
        value = row.Flag(0);
    else if constexpr (std::is_same_v<T, int>)
        value = row.Integer(0);
    else if constexpr (std::is_same_v<T, double>)
        value = row.Number(0);
    else if constexpr (std::is_same_v<T, QDateTime>)    // a time of day
        value = row.Time(0).isValid() ? QDateTime({1900, 1, 1}, row.Time(0)) : QDateTime();
    else
        value = row.Trimmed(0);
}

// Only "1" switches on and only "0" off. Another text keeps the default, as does a number that is none.
template <typename T>
bool IsSetupValue(const QString &text)
{
    if constexpr (std::is_same_v<T, bool>)
        return text == u"0" || text == u"1";
    else
        return !std::is_arithmetic_v<T> || ParseNumber(text);
}

void Fill(Settings &settings, SettingsTable table, const std::function<QVariant(const QString &field)> &read)
{
    for (const SettingInfo &info : AllSettings()) {
        const QVariant stored = info.table == table ? read(info.field) : QVariant();
        const auto take = [&]<typename T>(T Settings::*member) {
            if (table != SettingsTable::NurseSetup || IsSetupValue<T>(stored.toString()))
                Store(settings.*member, stored);
        };
        if (!stored.isNull())
            std::visit(take, info.member);
    }
}

}

const QList<SettingInfo> &AllSettings()
{
    static const QList<SettingInfo> settings{
#define SETTING(type, name, fallback, table, field)                                                                    \
    {u"" #name ""_s, SettingsTable::table, u"" field ""_s, &Settings::name},
#include "Settings.def"
    };
    return settings;
}

Settings LoadSettings(Database &database)
{
    database.Now();    // EstimateNow goes by this answer: a paper may be the first that needs the time
    Settings settings;
    const Result hospital = database.Query(u"SELECT * FROM PATIENT_DATA..tbHospitalInfo"_s);
    const Result nursing = database.Query(u"SELECT * FROM STATION..tbNursing_Settings"_s);
    const auto columnOf = [](const Result &expected, const Result &other) {
        return [expected, other](const QString &column) {
            const Result &table = expected.HasColumn(column) ? expected : other;
            return table.IsEmpty() || !table.HasColumn(column) ? QVariant() : table.First().Value(column);
        };
    };
    Fill(settings, SettingsTable::HospitalInfo, columnOf(hospital, nursing));
    Fill(settings, SettingsTable::NursingSettings, columnOf(nursing, hospital));

    QHash<QString, QVariant> rows;
    for (const Row &row :
         database.Query(u"SELECT Field, value, Description FROM STATION..tbNurseSetup WHERE status = '1'"_s)) {
        rows.insert(row.Trimmed(u"Field").toLower(), row.IsNull(u"value") ? QVariant() : row.Trimmed(u"value"));
        if (row.Trimmed(u"Field").compare(u"NurseNotifyRevokedNote", Qt::CaseInsensitive) == 0
            && row.Trimmed(u"value") == u"1")
            settings.NurseNotifyRevokedNote = row.Text(u"Description");
    }
    Fill(settings, SettingsTable::NurseSetup, [&rows](const QString &field) { return rows.value(field.toLower()); });

    // Two rows of the setup overrule columns of the older tables
    const QVariant zeroOnHand = rows.value(u"nurseallowzeroonhand"_s);
    if (!zeroOnHand.isNull())
        settings.AllowZeroOnHand = zeroOnHand.toString() == u"1";
    settings.NoRequestingAfterFinalNotice |= settings.NoChargesAfterDOrder;

    settings.SiteCode = settings.SiteCode.toUpper();
    return settings;
}
