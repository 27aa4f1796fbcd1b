#pragma once

#include <QVariant>

#include <sqlite3.h>

#include <string>
#include <variant>

// A value on its way into SQLite or out of it: null, whole number, number, text in UTF-8.
using SqlValue = std::variant<std::monostate, qint64, double, std::string>;

SqlValue ToSqlValue(const QVariant &value);
SqlValue ReadValue(sqlite3_value *value);

void Bind(sqlite3_stmt *statement, int position, const SqlValue &value);
void SetResult(sqlite3_context *context, const SqlValue &value);

bool IsNull(const SqlValue &value);
bool IsTrue(const SqlValue &value);
std::string TextOf(const SqlValue &value);
double NumberOf(const SqlValue &value);
qint64 WholeNumberOf(const SqlValue &value);

// Dates are texts of one form, so that they compare and sort as they are.
inline constexpr QStringView dateForm = u"yyyy-MM-dd HH:mm:ss.zzz";
std::string ToSqlDate(const QDateTime &moment);
QDateTime ReadSqlDate(std::string_view text);
bool IsSqlDate(std::string_view text);

// A value as the given T-SQL type holds it: "varchar(10)", "int", "datetime", "money" ... What cannot be
// one is a DatabaseError.
SqlValue ConvertTo(std::string_view type, int size, const SqlValue &value, int style = -1);
