#pragma once

#include "platform/Messages.h"

#include <optional>

// Why something may not be done. A check gives it back and shows nothing; the window that asked tells the nurse.
struct Refusal {
    QString text;
    Icon icon = Icon::Information;
};

// Tells the refusal, if there is one, and says whether there was
bool IsRefused(QWidget *parent, const std::optional<Refusal> &refusal);
