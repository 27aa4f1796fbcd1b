#pragma once

#include <QString>
#include <QVariant>

// How one posting is found again: a statement that gives a row for what it wrote, by its number, or by its moment,
// user and station, also when a department has processed or revoked it since. Older rows that look the same do no
// harm, since the rows are counted before the commit too.
struct Receipt {
    static Receipt Query(const QString &sql, const QVariantList &values) { return {sql, values, false}; }
    static Receipt Call(const QString &procedure, const QVariantList &values) { return {procedure, values, true}; }

    QString statement;
    QVariantList values;
    bool isCall = false;
};
