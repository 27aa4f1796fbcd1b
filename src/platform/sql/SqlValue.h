#pragma once

#include "SqlType.h"

#include <QVariant>

#include <sqlite3.h>

#include <string>
#include <variant>

// A value on its way into SQLite or out of it: null, whole number, number, text in UTF-8.
using SqlValue = std::variant<std::monostate, qint64, double, std::string>;

struct TypedValue {
    SqlValue value;
    SqlType type;
};

TypedValue FromVariant(const QVariant &value);
QVariant ReadColumn(sqlite3_stmt *statement, int column, const SqlType &type);    // as the server's driver gives it
SqlValue ReadValue(sqlite3_value *value);

void Bind(sqlite3_stmt *statement, int position, const SqlValue &value);
void SetResult(sqlite3_context *context, const SqlValue &value);

bool IsNull(const SqlValue &value);
bool IsTrue(const SqlValue &value);
std::string TextOf(const SqlValue &value);
double NumberOf(const SqlValue &value);
qint64 WholeNumberOf(const SqlValue &value);
