#pragma once

#include "Catalogue.h"

#include <QStringList>

class Translator;

// A CREATE TABLE or INDEX in SQLite's statements. A column refuses a text that is too long for it; all other
// conversions are made by the statement that stores.
QStringList ReadDefinition(Translator &text, const QString &database);

// A column of such a table, from the type that SQLite has noted for it
TableColumn DeclaredColumn(const QString &name, const QString &declaration);

Table ReadView(const QString &sql, Catalogue &catalogue);
