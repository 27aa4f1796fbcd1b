#pragma once

#include "platform/Refusal.h"

#include <QLineEdit>

// Says what is wrong with a box, and leaves the nurse in it with its text selected
inline void RefuseEntry(QLineEdit &box, const QString &text, Icon icon = Icon::Information)
{
    Tell(box.window(), text, icon);
    ReturnTo(&box);
}
