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

// A function that returns a std::optional<Refusal> is named Check..., and returns nothing where the nurse may go on.
// This tells her the refusal, if there is one, and returns whether there was.
bool TellIfRefused(QWidget *parent, const std::optional<Refusal> &refusal);
