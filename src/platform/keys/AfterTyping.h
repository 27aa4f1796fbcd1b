#pragma once

#include <functional>

class QObject;

// For what a timer has to tell: runs "tell" once nobody has typed for a second. A box that opened under the nurse's
// hands would take her keys, and a blank among them would close it unread.
void AfterTyping(QObject *owner, std::function<void()> tell);
