#pragma once

#include <QDialog>

#include <memory>

struct Patient;
struct Station;

// The discharge order in the form that the hospital uses; none when the nurse does not say who she is
std::unique_ptr<QDialog> NewDischargeOrder(Station &station, QWidget *parent, const Patient &patient);

// Of the chart's button
QString DischargeOrderCaption(Station &station);
