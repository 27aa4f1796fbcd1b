#pragma once

#include <functional>

class QObject;

// Runs "tell" once nobody has typed for a second: for the message of a timer. If it opened while the nurse types, it
// would take her keys, and a blank among them would close it unread.
void AfterTyping(QObject *owner, std::function<void()> tell);
