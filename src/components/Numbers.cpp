#include "Numbers.h"

#include "data/Locks.h"
#include "data/Station.h"
#include "platform/database/Database.h"
#include "platform/messages/Refusal.h"
#include "platform/text/Formats.h"

namespace {

// Ends the transaction of a posting whose number another station has used
struct NumberTaken : std::exception {
};

// A column that holds the next number to hand out
struct Counter {
    QString table;
    QString column;
    bool isPerStation = false;
};

const Counter sharedSlips{u"STATION..tbNurseChargeSlip"_s, u"ChargeSlip"_s};
const Counter stationSlips{u"STATION..tbNurseChargeSlipTerminal"_s, u"ChargeSlip"_s, true};
const Counter prefixedSlips{u"STATION..tbNurseChargeSlip"_s, u"IChargeSlip"_s};
const Counter assessments{u"STATION..tbNurseChargeSlip"_s, u"AssessNum"_s};
const Counter pharmacyAssessments{u"BILLING..tbAssessmentNum"_s, u"AssessmentNum"_s};

struct Series {
    Counter counter;
    QString prefix;
    QString mask = {};
    QString suffix = {};
};

// The counter as the only column; no row where the hospital has not set it up
Result Read(Station &station, const Counter &counter, const QString &stationId)
{
    const QString select = u"SELECT %1 FROM %2"_s.arg(counter.column, counter.table);
    return counter.isPerStation ? station.database.Query(select + u" WHERE StationID = ?"_s, stationId)
                                : station.database.Query(select);
}

bool IsEmpty(Station &station, const Counter &counter)
{
    const Result found = Read(station, counter, station.id);
    return found.IsEmpty() || found.First().Trimmed(0).isEmpty();
}

// False when the counter no longer holds what was read: another station was quicker
bool Replace(Station &station, const Counter &counter, const QVariant &read, qint64 next)
{
    QString update = u"UPDATE %1 SET %2 = ? WHERE %2 "_s.arg(counter.table, counter.column);
    QVariantList values{next};
    update += read.isNull() ? u"IS NULL"_s : u"= ?"_s;
    if (!read.isNull())
        values.append(read);
    if (counter.isPerStation) {
        update += u" AND StationID = ?"_s;
        values.append(station.id);
    }
    return station.database.ChangeWith(update, values);
}

// A value belongs to the one station whose UPDATE moves the counter past it. That needs no transaction, and works
// inside one as well.
std::optional<qint64> Advance(Station &station, const Counter &counter)
{
    constexpr int mostTries = 200;
    for (int tries = 0; tries < mostTries; ++tries) {
        const Result found = Read(station, counter, station.id);
        if (found.IsEmpty())
            return std::nullopt;
        const QString text = found.First().Trimmed(0);
        const qint64 value = text.isEmpty() ? 1 : qint64(LeadingNumber(text));
        if (Replace(station, counter, found.First().Value(0), value + 1))
            return value;
    }
    throw DatabaseError(DatabaseError::TimedOut, u"No number could be drawn. Please try again."_s);
}

Series SeriesOf(Station &station, NumberFor paper)
{
    const Settings &settings = station.settings;
    const QString mask = settings.NewCSlipFormat.trimmed();
    const bool isPrefixed = settings.FifteenCSlipFormat && !mask.isEmpty();
    const Series prefixed{prefixedSlips, settings.CSPrefix, settings.BirCSlipFormat};
    const auto slips = [&](const Counter &counter) { return Series{counter, u"C"_s, mask, u"N"_s}; };

    switch (paper) {
    case NumberFor::ChargeSlip:
        if (isPrefixed)
            return prefixed;
        return slips(settings.FifteenCSlipFormat || settings.UsetbNurseChargeSlip ? sharedSlips : stationSlips);
    case NumberFor::ReceivableSlip:
        return slips(sharedSlips);
    case NumberFor::CashAssessment:
        return isPrefixed && !IsEmpty(station, assessments) ? prefixed : Series{assessments, u"NS"_s, mask};
    case NumberFor::ClinicalAssessment:
        return {assessments, u"NS"_s, mask};
    case NumberFor::PharmacyAssessment:
        return {pharmacyAssessments, u"PH"_s, mask};
    case NumberFor::Transcription:
        return {pharmacyAssessments, u"AS"_s};
    case NumberFor::CreditMemo:
        break;
    }
    throw std::logic_error("The inventory numbers its credit memos itself.");
}

QString DrawCreditMemo(Station &station)
{
    if (!Transaction::IsOpen())
        throw std::logic_error("A credit memo's number is drawn inside a transaction.");
    const Result drawn = station.database.Call(u"STATION..Quorvin_DrawCreditMemo"_s);
    if (drawn.IsEmpty() || drawn.First().Trimmed(u"CreditMemo").isEmpty())
        throw Refused({u"No credit memo sequence number is set."_s});
    return drawn.First().Trimmed(u"CreditMemo");
}

Refusal NoCounter(const QString &stationId)
{
    return {u"No chargeslip sequence number set for Station %1."_s.arg(stationId)};
}

// The counter that administration can read and set
const Counter &MaintainedSlips(const Settings &settings)
{
    return settings.UsetbNurseChargeSlip ? sharedSlips : stationSlips;
}

QString DrawNext(Station &station, NumberFor paper)
{
    if (paper == NumberFor::CreditMemo)
        return DrawCreditMemo(station);
    const Series series = SeriesOf(station, paper);
    if (const auto value = Advance(station, series.counter))
        return (series.prefix + ApplyDigitMask(*value, series.mask) + series.suffix).trimmed();
    if (paper == NumberFor::Transcription)
        return {};
    throw Refused(NoCounter(station.id));
}

bool HasRow(Station &station, const QString &table, const QString &column, const QString &number)
{
    return station.database.Exists(u"SELECT TOP 1 %2 FROM %1 WHERE %2 = ?"_s.arg(table, column), number.trimmed());
}

bool IsCashAssessmentRefnum(Station &station, const QString &number)
{
    return HasRow(station, u"BILLING..tbCashAssessment"_s, u"Refnum"_s, number);
}

// In a bill or on a stock card; with FifteenCSlipFormat also in an assessment
bool IsRefnumUsed(Station &station, const QString &number)
{
    return HasRow(station, u"BILLING..tbBillDailyBill"_s, u"Refnum"_s, number)
        || (station.settings.FifteenCSlipFormat && IsCashAssessmentRefnum(station, number))
        || HasRow(station, u"INVENTORY..tbInvStockcard"_s, u"Refnum"_s, number);
}

bool HasCreditMemoStockcard(Station &station, const QString &number)
{
    return HasRow(station, u"INVENTORY..tbInvStockcard"_s, u"CreditMemoNum"_s, number);
}

bool IsUsed(Station &station, NumberFor paper, const QString &number)
{
    switch (paper) {
    case NumberFor::ChargeSlip:
    case NumberFor::ReceivableSlip:
        return IsRefnumUsed(station, number);
    case NumberFor::CashAssessment:
    case NumberFor::ClinicalAssessment:
    case NumberFor::PharmacyAssessment:
        return IsRefnumUsed(station, number) || IsCashAssessmentRefnum(station, number);
    case NumberFor::CreditMemo:
        return HasCreditMemoStockcard(station, number);
    case NumberFor::Transcription:
        break;
    }
    return false;
}

QString NextStockNumber(Station &station, QStringView column)
{
    const Result next = station.database.Call(u"STATION..Quorvin_GetNextStockNumbers"_s);
    return next.IsEmpty() ? QString() : next.First().Trimmed(column);
}

}

QString DrawNumber(Station &station, NumberFor paper)
{
    QString number;
    do
        number = DrawNext(station, paper);
    while (IsUsed(station, paper, number));
    return number;
}

void PostUnderNumber(Station &station, NumberFor paper, const std::function<void(const QString &number)> &post)
{
    for (;;) {
        try {
            return post(DrawNumber(station, paper));
        } catch (const NumberTaken &) {
        }
    }
}

void SecureNumber(Station &station, NumberFor paper, const QString &number)
{
    if (!Transaction::IsOpen())
        throw std::logic_error("A number is secured inside a transaction.");
    LockNumber(station, number);
    if (IsUsed(station, paper, number))
        throw NumberTaken();
}

std::optional<QString> NextSlipCount(Station &station, const QString &stationId)
{
    const Result found = Read(station, MaintainedSlips(station.settings), stationId);
    return found.IsEmpty() ? std::nullopt : std::optional(found.First().Trimmed(0));
}

qint64 SetNextSlipCount(Station &station, const QString &stationId, qint64 count)
{
    if (!NextSlipCount(station, stationId))
        throw Refused(NoCounter(stationId));
    if (count <= 0)
        throw Refused({u"The charge slip number must be a whole number greater than zero(0)."_s});
    while (IsRefnumUsed(station, u"C%1N"_s.arg(ApplyDigitMask(count, station.settings.NewCSlipFormat.trimmed()))))
        ++count;
    const Counter &counter = MaintainedSlips(station.settings);
    const QString update = u"UPDATE %1 SET %2 = ?"_s.arg(counter.table, counter.column);
    if (counter.isPerStation)
        station.database.Query(update + u" WHERE StationID = ?"_s, count, stationId);
    else
        station.database.Query(update, count);
    return count;
}

QString CurrentCreditMemo(Station &station)
{
    return NextStockNumber(station, u"CreditMemo");
}

QString CurrentAdjustmentSlip(Station &station)
{
    return NextStockNumber(station, u"AdjustmentSlip");
}
