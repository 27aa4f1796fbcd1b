#pragma once

#include "PostOrders.h"

// Shows the laboratory's request form for what was just posted. The orders are with the departments by now: a
// failure is told as what it is, and does not leave.
void ShowPostedForm(Station &station, QWidget *parent, const Patient &patient, const PostedOrders &posted);
