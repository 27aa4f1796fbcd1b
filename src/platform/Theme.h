#pragma once

#include <QColor>

class QApplication;

// The one look of the program: calm, few colours, so that those with a meaning are seen.
void ApplyTheme(QApplication &application);

// Black or white, whichever can be read on the colour
QColor LetterColor(const QColor &background);
