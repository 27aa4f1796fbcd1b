#pragma once

#include "Stays.h"

#include <array>

// A station's patients over one or more days: at the start + admitted + in - out - discharged - died = at the end
struct CensusCount {
    QDate day;    // the first
    int atStart = 0;
    std::array<int, 5> movements = {};
    int atEnd = 0;
    int patientDays = 0;    // those who lay there at the end of each day, added up

    int &operator[](Movement movement) { return movements[size_t(movement)]; }
    int operator[](Movement movement) const { return movements[size_t(movement)]; }
};

// One count for each day, from the rows of GetStays for the same days
QList<CensusCount> CountDays(const Result &stays, const QDate &from, const QDate &to);

// Of counts that follow each other
CensusCount Total(const QList<CensusCount> &counts);
QList<CensusCount> ByMonth(const QList<CensusCount> &days);
