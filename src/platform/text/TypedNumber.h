#pragma once

#include "Literals.h"

#include <QString>

#include <optional>

// The numbers that a box or cell takes
struct NumberKind {
    int decimals = 4;          // at most; an amount that takes none may still have its zeros: "3,500.00"
    bool hasCommas = false;    // of an amount or a large number: one before exactly three digits, as in "1,250.5"
    bool isSigned = false;
    bool isText = false;    // stored as it was typed, so it may be long and have a slash: "5/4", of which 5 counts
    int length = 0;         // the most characters that fit, commas not counted; 0 is any number
};

// A typed number: "2", ".5", "37.5". Nothing for what is none of its kind, such as "1,5", "1/2", "2 mg" or "".
std::optional<double> ParseTyped(QStringView text, const NumberKind &kind);

// What a nurse is told of a text that is none: "3,2 cannot be taken. Please enter a number, such as 2.5." A box's own
// words take its place, but for a number that is only too long.
QString RefusalOf(const QString &text, const NumberKind &kind, const QString &ownWords = {});
