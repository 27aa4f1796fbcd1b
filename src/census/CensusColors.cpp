#include "CensusColors.h"

#include "Census.h"
#include "data/Station.h"
#include "platform/database/Database.h"
#include "platform/look/Theme.h"

namespace {

const LegendEntry pending{.text = u"With Pending Requests"_s, .mark = u"+"_s};
const LegendEntry picked{.text = u"Picked for Reports"_s, .letters = Color::Accent, .mark = u"▌"_s};
const LegendEntry normal{.text = {}, .letters = Color::Text};

bool IsYes(const Row &patient, int column)
{
    return patient.TrimmedIfGiven(column).compare(u"Y", Qt::CaseInsensitive) == 0;
}

struct State {
    LegendEntry look;
    bool Settings::*isShown;    // null for a state that every hospital shows
    bool (*holds)(const Row &patient, const CensusFlags &flags);

    bool IsShown(const Settings &settings) const { return !isShown || settings.*isShown; }
};

// In the order of the legend. A row has the colour of the first that is shown and holds for its patient.
const QList<State> &States()
{
    // Two have a background too: the letters of the first look black like an ordinary patient's, and those of the
    // expired look like those of the one before.
    static const QList<State> states{
        {{u"Multi-Diagnosis Patient"_s, QColor(64, 0, 0), QColor(0xF6, 0xDF, 0xD2)},
         &Settings::ShowCovidPatients,
         [](const Row &, const CensusFlags &flags) { return flags.hasSeparateClaim; }},
        {{u"NBB (No Balance Bill Patient)"_s, QColor(199, 0, 199)},
         nullptr,
         [](const Row &, const CensusFlags &flags) { return flags.isNoBalanceBilling; }},
        {{u"Expired Patient"_s, QColor(128, 0, 128), QColor(0xDD, 0xDA, 0xE0)},
         &Settings::ShowDiedPatientColor,
         [](const Row &patient, const CensusFlags &) { return IsYes(patient, CensusColumn::IsExpired); }},
        {{u"Billed Patient"_s, QColor(0, 0, 225)},
         nullptr,
         [](const Row &patient, const CensusFlags &) {
             return !patient.TrimmedIfGiven(CensusColumn::Billed).isEmpty();
         }},
        {{u"For Discharge Patient"_s, QColor(0, 128, 0)},
         &Settings::ShowForDischargeColor,
         [](const Row &patient, const CensusFlags &) { return IsYes(patient, CensusColumn::IsForDischarge); }},
        {{u"Cash Basis Patient"_s, QColor(215, 0, 0)},
         nullptr,
         [](const Row &patient, const CensusFlags &) { return IsOnCashBasis(patient); }},
    };
    return states;
}

}

QList<LegendEntry> CensusLegend(const Settings &settings)
{
    QList<LegendEntry> legend;
    for (const State &state : States()) {
        if (state.IsShown(settings))
            legend.append(state.look);
    }
    if (settings.PendingLegend)
        legend.append(pending);
    legend.append(picked);
    return legend;
}

QHash<QString, CensusFlags> ReadCensusFlags(Station &station, const Result &patients)
{
    // Some hospitals go on listing a patient after the discharge, so the flags are read from the earliest discharge on
    QDate since = QDate::currentDate();
    for (const Row &patient : patients) {
        if (const QDateTime discharged = patient.Moment(CensusColumn::Discharged); discharged.isValid())
            since = qMin(since, discharged.date());
    }
    QHash<QString, CensusFlags> flags;
    for (const Row &patient :
         station.database.Call(u"STATION..Quorvin_GetCensusFlags"_s, station.id, since.startOfDay()))
        flags.insert(patient.Trimmed(u"IDNum"), {patient.Trimmed(u"isNBB") == u"Y", patient.Flag(u"HasSeparateClaim")});
    return flags;
}

bool IsOnCashBasis(const Row &patient)
{
    return patient.TrimmedIfGiven(CensusColumn::Billed).isEmpty()
        && patient.TrimmedIfGiven(CensusColumn::IsCashBasis) == u"1";
}

LegendEntry CensusState(const Settings &settings, const Row &patient, const CensusFlags &flags)
{
    for (const State &state : States()) {
        if (state.IsShown(settings) && state.holds(patient, flags))
            return state.look;
    }
    return normal;
}
