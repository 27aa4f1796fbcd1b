#pragma once

#include <QStringList>

class QFont;

// The lines into which a text breaks between its words. One that is a single long word may be wider.
QStringList WrapText(const QString &text, const QFont &font, int width);
