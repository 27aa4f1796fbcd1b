#pragma once

#include "SqlType.h"

#include <vector>

// An expression in SQLite's words, with the type that a SQL Server gives it. SQLite has no such types, so every
// conversion that a server makes in silence is written out here.
struct Term {
    QString sql;
    SqlType type;
    bool isColumn = false;
};

QString Quoted(const QString &text);
SqlType CommonType(const std::vector<Term> &terms);

// Texts compare without regard to letter case and trailing blanks, whatever they come from
QString Collated(const Term &term);

Term Converted(const Term &term, const SqlType &type, int style = 0);    // as CONVERT does
Term Widened(const Term &term, const SqlType &common);                   // to meet others of a higher type
Term Stored(const Term &term, const SqlType &column);                    // a text is not cut: the column refuses it

Term Compared(const Term &left, const QString &sign, const Term &right);
Term Calculated(const Term &left, QChar sign, const Term &right);    // + - * / %
