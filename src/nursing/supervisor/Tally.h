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
};
Place SupervisorPlace(int shift);

Tally EmptyTally();
Tally ReadTally(Station &station, const QDate &date);    // a date without one has the hospital's present activities
void SaveTally(Station &station, const Tally &tally, const QString &userId);
void ResetTally(Station &station, const QDate &date, const QString &userId);

Report TallyReport(const Tally &tally);
