#pragma once

#include "Messages.h"

#include <QPointer>
#include <QWidget>

#include <optional>

// What stands in a box cannot be taken. Reading the box throws it, so that no action goes on with another value than
// the nurse sees; once told, she is back in the box with its text selected.
class RefusedEntry : public Refused
{
public:
    RefusedEntry(QWidget *box, const Refusal &refusal) : Refused(refusal), box(box) { }

    const QPointer<QWidget> box;
};

// For the answer of a check, which is nothing where the nurse may go on: tells her the refusal, if there is one, and
// returns whether there was
bool TellIfRefused(QWidget *parent, const std::optional<Refusal> &refusal);
