#pragma once

class QWidget;
struct Patient;
struct Station;

// What the patient was charged, department by department, the doctors' fees and what was paid
void ShowStatementOfAccount(Station &station, QWidget *parent, const Patient &patient);
