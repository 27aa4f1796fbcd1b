#pragma once

#include "OrderList.h"
#include "data/Patient.h"
#include "data/Receipt.h"

struct Station;

// What a posting has sent to the departments.
struct PostedOrders {
    QDateTime moment;
    QString userId;
    Doctor doctor;                   // who ordered it
    QString transplant, dialysis;    // the patient's status
    bool hasLabForm = false;         // the laboratory expects its request form
    QString labReference = {};       // the number under which it has charged; empty where it charges later
    Receipt receipt = {};
};

// Sends every line to its department, and charges where the hospital charges at once. Runs in the transaction of a
// Posting, with at least one line.
PostedOrders PostOrderList(Station &station, const Patient &patient, const QList<OrderLine> &lines,
                           const Doctor &doctor, const QString &userId);
