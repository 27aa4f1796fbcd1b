#pragma once

#include "Result.h"

#include <functional>

// What a report does with the plain rows of a procedure before it prints them

Result Filtered(const Result &rows, const std::function<bool(const Row &)> &isKept);

// By these columns: texts without regard to letter case, numbers and dates by their value. Equal rows keep their order.
Result Sorted(const Result &rows, const QStringList &columns);

// The second must have the columns of the first
Result Appended(const Result &first, const Result &second);

// Only these columns, in this order
Result Selected(const Result &rows, const QStringList &columns);

// A further column, or other values in one that is there
Result WithColumn(const Result &rows, const QString &column, const std::function<QVariant(const Row &)> &value);

// Whether it is a moment other than midnight. A column without one is printed as days.
bool HasTime(const QVariant &value);

// Writes the column's moments out with their time. Otherwise they would be printed as days where all are at midnight.
Result WithTimes(const Result &rows, const QString &column);

// The rows that agree in the columns, whatever their letter case, in the order of each group's first row
QList<Result> Grouped(const Result &rows, const QStringList &columns);

Money SumOfAmounts(const Result &rows, const QString &column);
double SumOfNumbers(const Result &rows, const QString &column);

struct Summing {
    QStringList by;
    QStringList amounts = {};    // the columns that are added up as money
    QStringList numbers = {};    // and as plain numbers
};

// One row for all that agree in the columns "by": the first of them, with the sums and a further column "Lines", which
// counts them
Result Summed(const Result &rows, const Summing &summing);
