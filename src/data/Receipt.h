#pragma once

#include <QString>
#include <QVariant>

// How a Posting finds out whether it has arrived, when the connection was lost during its commit: a statement that
// gives a row for what was written. It looks for its number, or for its moment, user and station, and also finds what a
// department has processed or revoked since. Older rows that look the same do no harm, since the rows are counted
// before the commit too.
struct Receipt {
    static Receipt Query(const QString &sql, const QVariantList &values) { return {sql, values, false}; }
    static Receipt Call(const QString &procedure, const QVariantList &values) { return {procedure, values, true}; }

    QString statement;
    QVariantList values;
    bool isCall = false;
};
