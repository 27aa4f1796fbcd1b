#include "CensusColors.h"

#include "Census.h"
#include "data/Station.h"
#include "platform/Database.h"

namespace {

constexpr QColor multiDiagnosis(64, 0, 0);
constexpr QColor noBalanceBill(199, 0, 199);
constexpr QColor expired(128, 0, 128);
constexpr QColor billed(0, 0, 225);
constexpr QColor forDischarge(0, 128, 0);
constexpr QColor cashBasis(215, 0, 0);
constexpr QColor normal(0x1F, 0x2A, 0x33);

bool IsYes(const Row &patient, int column)
{
    return patient.Trimmed(column).compare(u"Y", Qt::CaseInsensitive) == 0;
}

}

QList<LegendEntry> CensusLegend(const Settings &settings)
{
    return {
        {u"Multi-Diagnosis Patient"_s, multiDiagnosis, settings.ShowCovidPatients},
        {u"NBB (No Balance Bill Patient)"_s, noBalanceBill, true},
        {u"Expired Patient"_s, expired, settings.ShowDiedPatientColor},
        {u"Billed Patient"_s, billed, true},
        {u"For Discharge Patient"_s, forDischarge, settings.ShowForDischargeColor},
        {u"Cash Basis Patient"_s, cashBasis, true},
        {u"+ With Pending Requests"_s, normal, settings.PendingLegend},
    };
}

QHash<QString, CensusFlags> ReadCensusFlags(Station &station)
{
    QHash<QString, CensusFlags> flags;
    for (const Row &patient : station.database.Call(u"STATION..Quorvin_GetCensusFlags"_s, station.id))
        flags.insert(patient.Trimmed(u"IDNum"), {patient.Trimmed(u"isNBB") == u"Y", patient.Flag(u"HasSeparateClaim")});
    return flags;
}

bool IsOnCashBasis(const Row &patient)
{
    return patient.Trimmed(CensusColumn::Billed).isEmpty() && patient.Integer(CensusColumn::IsCashBasis) == 1;
}

QColor CensusColor(const Settings &settings, const Row &patient, const CensusFlags &flags)
{
    if (settings.ShowCovidPatients && flags.hasSeparateClaim)
        return multiDiagnosis;
    if (flags.isNoBalanceBilling)
        return noBalanceBill;
    if (settings.ShowDiedPatientColor && IsYes(patient, CensusColumn::IsExpired))
        return expired;
    if (!patient.Trimmed(CensusColumn::Billed).isEmpty())
        return billed;
    if (settings.ShowForDischargeColor && IsYes(patient, CensusColumn::IsForDischarge))
        return forDischarge;
    return IsOnCashBasis(patient) ? cashBasis : normal;
}
