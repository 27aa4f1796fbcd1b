#pragma once

#include "nursing/record/FormRecord.h"

#include <array>

struct Report;
struct Station;

constexpr int TallyShiftCount = 3;
QString TallyShiftTitle(int shift);

// How often the supervisors did one thing in each shift
struct TallyLine {
    QString activity;
    std::array<QString, TallyShiftCount> counts = {};

    bool IsBlank() const { return activity.trimmed().isEmpty(); }
    QString Total() const;
    bool operator==(const TallyLine &) const = default;
};

// "Rounds:2:1::|Transfers:::1:|". Nothing is escaped, so a line is read from its right end.
QString EncodeTally(const QList<TallyLine> &lines);
QList<TallyLine> DecodeTally(const QString &stored);

// One date of the whole hospital: it belongs to no station
struct Tally {
    QDate date;
    FormRecord record;
    QList<TallyLine> lines;

    bool IsStored() const { return record.IsStored(); }
};
Place SupervisorPlace(int shift);

// The supervisors, the list of activities, and how often each entered one was done in a shift
QList<RecordField<Tally>> TallyFields(const Tally &entered);

Tally EmptyTally();
Tally ReadTally(Station &station, const QDate &date);    // a date without one has the hospital's present activities
// In the caller's transaction
void SaveTally(Station &station, const Tally &tally, const QString &userId);
void ResetTally(Station &station, const QDate &date, const QString &userId);

Report TallyReport(const Tally &tally);
