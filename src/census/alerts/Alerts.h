#pragma once

#include "data/Rights.h"
#include "platform/database/Result.h"

#include <QColor>

#include <functional>
#include <memory>
#include <optional>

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
    int seconds = 30;         // from one poll of this alert to its next
    std::function<bool(const Settings &)> isOn;
    std::function<Result(Station &)> poll;    // any row is a call
    std::function<std::unique_ptr<QDialog>(Station &, QWidget *)> window;
    QString sound = {};    // of the program folder, repeated while there is some
    int soundSeconds = 0;
    std::function<bool(const Settings &)> maySound = {};    // without it the sound cannot be switched off
    bool asksAgain = false;                                 // it blinks only when a second question finds some as well
    bool pausesWhileOpen = false;                           // its poll waits until its window has closed
    bool failsSilently = false;                             // a failed poll is only logged
    std::optional<NurseRight> right = {};                   // to open its window
    QString refusal = {};                                   // for those who lack the right
    QString figureText = {};                                // what a small figure beside the button says, if any
    QString figureRefusal = {};                             // for those who lack the right and click the figure
};

// In the order of their buttons
const QList<Alert> &Alerts();
