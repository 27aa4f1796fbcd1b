#pragma once

#include <QString>

// Whether she has typed the beginning of the name, also without its commas, accents and apostrophes: "nanez-obrien ana"
// for "Ñáñez-O'Brien, Ana". Where she types an accent, the name has it.
bool BeginsName(const QString &name, const QString &typed);

// Without its commas and apostrophes, a blank between them
QString WordsOf(QString name);

QString WithoutAccents(const QString &text);
