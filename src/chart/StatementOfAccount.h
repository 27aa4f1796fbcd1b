#pragma once

#include "platform/text/Money.h"

class QWidget;
struct Patient;
struct Station;

// What the patient was charged, department by department, the doctors' fees and what was paid
void ShowStatementOfAccount(Station &station, QWidget *parent, const Patient &patient);

Money GetOutstandingBalance(Station &station, const QString &admission);
