#pragma once

#include "Departments.h"
#include "frmRemarks.h"

// Takes an examination into the order list, after the checks that concern it alone and with what the nurse enters for
// the department. False when it was refused or she thought better of it; the list is then as it was.
bool OrderExam(Station &station, QWidget *parent, const Patient &patient, const Department &department,
               OrderList &orders, const frmRemarks::Subject &subject);
