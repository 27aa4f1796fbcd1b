#pragma once

#include <QString>

// Whether the nurse has typed the beginning of the name, also without its commas, accents and apostrophes:
// "nanez-obrien ana" for "Ñáñez-O'Brien, Ana". Where she types an accent, the name has it.
bool BeginsName(const QString &name, const QString &typed);

// The words of a name with one blank between them, without commas and apostrophes: "Ñáñez OBrien"
QString WordsOf(QString name);

QString WithoutAccents(const QString &text);
