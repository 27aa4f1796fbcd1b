#include "WrappedText.h"

#include <QTextLayout>

QStringList WrapText(const QString &text, const QFont &font, int width)
{
    const QString whole = QString(text).replace(u'\n', QChar::LineSeparator);
    QTextLayout layout(whole, font);
    QStringList lines;
    layout.beginLayout();
    for (QTextLine line = layout.createLine(); line.isValid(); line = layout.createLine()) {
        line.setLineWidth(width);
        lines.append(whole.mid(line.textStart(), line.textLength()).trimmed());
    }
    layout.endLayout();
    return lines;
}
