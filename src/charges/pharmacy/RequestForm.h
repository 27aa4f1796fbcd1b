#pragma once

#include "RequestLine.h"
#include "startup/ActingUser.h"
#include "window/Report.h"

// The paper that goes with one request to the pharmacy or to central supply
struct RequestForm {
    QString department;
    QString requested;    // the moment
    QString nurse;
    QList<RequestLine> lines;
    ActingUser printedBy;
    bool isDuplicate = false;
};

Report FillRequestForm(const Patient &patient, const RequestForm &form);

// What was sent earlier, to print it again
namespace TransactionColumn {
enum { Requested, Nurse, Items, Key };
}
Result ListRequestTransactions(Station &station, const QString &admission, const QString &department);
QList<RequestLine> ListRequestItems(Station &station, const QString &admission, const QString &department,
                                    const QString &key);
