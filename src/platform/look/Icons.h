#pragma once

#include <QIcon>

#include <functional>

// Drawn, not stored: they are sharp at every scale and take their colours from the theme.

// On a square of 32 by 32
QIcon DrawIcon(const std::function<void(QPainter &)> &draw);

QIcon ProgramIcon();

// A white sign on a round of that colour
QIcon RoundIcon(QChar sign, const QColor &color);

// Somebody who waves
QIcon FigureIcon(const QColor &color);
