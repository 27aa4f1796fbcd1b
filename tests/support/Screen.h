#pragma once

#include <QStringList>

class QWidget;

// Before the application starts: tests without a display get a ward's screen of 1366 x 768, not Qt's small one
bool UseWardScreen();

// The captions that share an Alt key at this moment. A button may share one with a tab, since the button wins.
QStringList AltKeyClashes(const QWidget &window);
