#pragma once

#include "Messages.h"

#include <QPointer>
#include <QWidget>

#include <optional>
#include <stdexcept>

// Why something may not be done. A check gives it back and shows nothing; the window that asked tells the nurse.
struct Refusal {
    QString text;
    Icon icon = Icon::Information;
    QString title = u"Notification"_s;
};

// A refusal that ends the action wherever it is found, also inside a transaction. The nurse is told its text alone:
// it is nothing for the IT department.
class Refused : public std::runtime_error
{
public:
    explicit Refused(const Refusal &refusal) : std::runtime_error(refusal.text.toStdString()), refusal(refusal) { }

    const Refusal refusal;
};

// What stands in a box cannot be taken. Reading the box throws it, so that no action goes on with another value than
// the nurse sees; once told, she is back in the box with its text selected.
class RefusedEntry : public Refused
{
public:
    RefusedEntry(QWidget *box, const Refusal &refusal) : Refused(refusal), box(box) { }

    const QPointer<QWidget> box;
};

// Tells the refusal, if there is one, and says whether there was
bool TellIfRefused(QWidget *parent, const std::optional<Refusal> &refusal);
