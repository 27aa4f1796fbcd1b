#pragma once

#include "Alerts.h"

class QPushButton;
class QToolButton;

// An alert is known by a bar of its colour on a pale tint of it. Only an urgent one is filled, so that it is seen
// first among thirteen.
QPushButton *NewAlertButton(const Alert &alert, QWidget *parent);
QToolButton *NewFigure(const Alert &alert, QWidget *parent);    // hidden at first
QList<QColor> BlinkSteps(const Alert &alert);
