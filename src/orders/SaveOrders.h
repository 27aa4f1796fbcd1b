#pragma once

#include <functional>

class OrderList;
class Posting;
class QWidget;
struct Patient;
struct Station;

// Sends what the nurse has ordered to the departments: checks the patient once more, asks for the doctor and for
// who answers for it, posts everything at once and shows the laboratory's request form. True when the orders are
// sent; the list is then empty. Otherwise the nurse has been told why not, or that it is not known yet, and the list is
// as she had it, unless the patient lies in another room now: then it is emptied, since the new station orders.
// `afterwards` runs once they are known to be sent, which may be later.
bool SaveOrders(
    Station &station, const Patient &patient, OrderList &orders, Posting &posting, QWidget *parent,
    const std::function<void()> &afterwards = [] {});
