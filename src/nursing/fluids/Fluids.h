#pragma once

#include "nursing/record/FormRecord.h"

#include <array>

struct Patient;
struct Report;
struct Station;

// The three shifts, then the totals of 24 hours. A column's number is stored as its Shift.
constexpr int FluidColumnCount = 4;
QString FluidColumnTitle(int column);

struct FluidRow {
    QString field;    // its column in the hospital's table
    QString label;
    QString group = {};    // that begins with this row
};
const QList<FluidRow> &FluidRows();

// What is stored for one date. Nothing is summed: every figure is a text as the nurse typed it.
struct FluidDay {
    explicit FluidDay(const QDate &date = {});

    QDate date;
    std::array<FormRecord, FluidColumnCount> columns;
    std::array<QString, FluidColumnCount> nurses;    // only from ReadFluidDays
    QStringList strangeShifts;                       // of the rows that belong to no column
};

FluidDay ReadFluidDay(Station &station, const QString &admission, const QDate &date);
QList<FluidDay> ReadFluidDays(Station &station, const QString &admission);    // the oldest first
// In the caller's transaction
void SaveFluidColumn(Station &station, const QString &admission, const QDate &date, int column,
                     const FormRecord &amounts, const QString &userId);

// Where there are no days, the paper has an empty one to be filled in by hand
Report FluidReport(const Patient &patient, const QList<FluidDay> &days);
