#include "CensusColors.h"

#include "Census.h"
#include "data/Station.h"
#include "platform/database/Database.h"
#include "platform/look/Theme.h"

namespace {

// The first two have a background too: the letters of the first look black like an ordinary patient's, and those of the
// second look like those of the third.
const LegendEntry multiDiagnosis{u"Multi-Diagnosis Patient"_s, QColor(64, 0, 0), QColor(0xF6, 0xDF, 0xD2)};
const LegendEntry expired{u"Expired Patient"_s, QColor(128, 0, 128), QColor(0xDD, 0xDA, 0xE0)};
const LegendEntry noBalanceBill{u"NBB (No Balance Bill Patient)"_s, QColor(199, 0, 199)};
const LegendEntry billed{u"Billed Patient"_s, QColor(0, 0, 225)};
const LegendEntry forDischarge{u"For Discharge Patient"_s, QColor(0, 128, 0)};
const LegendEntry cashBasis{u"Cash Basis Patient"_s, QColor(215, 0, 0)};
const LegendEntry pending{.text = u"With Pending Requests"_s, .mark = u"+"_s};
const LegendEntry picked{.text = u"Picked for Reports"_s, .letters = Color::Accent, .mark = u"▌"_s};
const LegendEntry normal{.text = {}, .letters = Color::Text};

bool IsYes(const Row &patient, int column)
{
    return CensusText(patient, column).compare(u"Y", Qt::CaseInsensitive) == 0;
}

}

QList<LegendEntry> CensusLegend(const Settings &settings)
{
    const std::pair<LegendEntry, bool> states[] = {
        {multiDiagnosis, settings.ShowCovidPatients},
        {noBalanceBill, true},
        {expired, settings.ShowDiedPatientColor},
        {billed, true},
        {forDischarge, settings.ShowForDischargeColor},
        {cashBasis, true},
        {pending, settings.PendingLegend},
        {picked, true},
    };
    QList<LegendEntry> legend;
    for (const auto &[state, isShown] : states) {
        if (isShown)
            legend.append(state);
    }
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
    return CensusText(patient, CensusColumn::Billed).isEmpty()
        && CensusText(patient, CensusColumn::IsCashBasis) == u"1";
}

LegendEntry CensusState(const Settings &settings, const Row &patient, const CensusFlags &flags)
{
    if (settings.ShowCovidPatients && flags.hasSeparateClaim)
        return multiDiagnosis;
    if (flags.isNoBalanceBilling)
        return noBalanceBill;
    if (settings.ShowDiedPatientColor && IsYes(patient, CensusColumn::IsExpired))
        return expired;
    if (!CensusText(patient, CensusColumn::Billed).isEmpty())
        return billed;
    if (settings.ShowForDischargeColor && IsYes(patient, CensusColumn::IsForDischarge))
        return forDischarge;
    return IsOnCashBasis(patient) ? cashBasis : normal;
}
