#pragma once

#include <functional>

class OrderList;
class Posting;
class QWidget;
struct Patient;
struct Station;

// Sends what the nurse has ordered to the departments: checks the patient once more, asks for the doctor and for her
// signature, posts everything at once, and shows the laboratory's request form.
//
// True when the orders are sent; the list is then empty. Otherwise the nurse has been told why not, or that it is not
// known yet, and the list is as it was. It is emptied only where the patient lies in another room by now, since his new
// station orders for him. `afterwards` runs once the orders are known to be sent, which may be later.
bool SaveOrders(
    Station &station, const Patient &patient, OrderList &orders, Posting &posting, QWidget *parent,
    const std::function<void()> &afterwards = [] {});
