#pragma once

#include <QStringList>

class Translator;

// A CREATE TABLE, INDEX or VIEW in SQLite's statements. The columns hold what a SQL Server's would: a text
// that is too long or a date in another form is refused, and money is rounded to four decimals.
QStringList ReadDefinition(Translator &text, const QString &database);
