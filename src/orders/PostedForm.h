#pragma once

#include "PostOrders.h"

// Shows the laboratory's request form for what was just posted. A failure is told here and not thrown: the orders have
// been sent, and the nurse must not think otherwise.
void ShowPostedForm(Station &station, QWidget *parent, const Patient &patient, const PostedOrders &posted);
