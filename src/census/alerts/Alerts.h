#pragma once

#include "platform/Literals.h"

#include <QColor>
#include <QVariantList>

#include <functional>
#include <memory>

class QDialog;
class QWidget;
struct Settings;
struct Station;

// One thing that calls the station: asked for now and then, shown by a blinking button while there is some of
// it, and opened by a click.
struct Alert {
    QString button;
    QString caption;
    QString toolTip;
    QColor color;
    bool isUrgent = false;    // a life may hang on it
    int seconds;              // between two polls
    std::function<bool(const Settings &)> isOn;
    QString procedure;
    std::function<QVariantList(const Station &)> arguments;
    QString sound = {};    // of the program folder, repeated while there is some
    int soundSeconds = 0;
    std::function<std::unique_ptr<QDialog>(Station &, QWidget *)> window
        = {};                  // without one it is neither polled nor shown
    bool asksAgain = false;    // it blinks only when a second question finds some as well
};

// In the order of their buttons
const QList<Alert> &Alerts();
