#pragma once

#include "OrderList.h"
#include "data/Patient.h"

class Database;
struct Station;

// What the departments have after a posting.
struct PostedOrders {
    QDateTime moment;
    QString userId;
    Doctor doctor;                   // who ordered it
    QString transplant, dialysis;    // the patient's status, as entered last
    bool hasLabForm = false;         // the laboratory expects its request form
    QString labReference = {};       // under which it has charged; empty where it charges later
};

// Whether a request of the examination has reached its department, which may have processed it by now
bool IsRequestedSince(const QDateTime &moment, Database &database, const QString &admission, const CatalogueExam &exam);

// Sends every line, at least one, to its department in one transaction and charges where the hospital charges at
// once. A failure leaves nothing behind.
PostedOrders PostOrderList(Station &station, const Patient &patient, const QList<OrderLine> &lines,
                           const Doctor &doctor, const QString &userId);
