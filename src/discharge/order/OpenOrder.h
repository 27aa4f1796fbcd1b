#pragma once

#include <QDialog>

#include <memory>

struct Patient;
struct Station;

// The discharge order in the form that the hospital uses. Null where the nurse must say who she is, and does not.
std::unique_ptr<QDialog> NewDischargeOrder(Station &station, QWidget *parent, const Patient &patient);

// The caption of the chart's button that opens it
QString DischargeOrderCaption(Station &station);
