#pragma once

#include <QIcon>

// Drawn, not stored: they are sharp at every scale and take their colours from the theme.

QIcon ProgramIcon();

// A white sign on a round of that colour
QIcon RoundIcon(QChar sign, const QColor &color);

// Somebody who waves
QIcon FigureIcon(const QColor &color);
