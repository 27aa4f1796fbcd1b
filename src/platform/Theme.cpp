#include "Theme.h"

#include "Literals.h"

#include <QApplication>
#include <QPalette>
#include <QStyleFactory>

void ApplyTheme(QApplication &application)
{
    application.setStyle(QStyleFactory::create(u"Fusion"_s));

    QPalette palette;
    palette.setColor(QPalette::Window, QColor(0xF3, 0xF6, 0xF8));
    palette.setColor(QPalette::WindowText, QColor(0x1F, 0x2A, 0x33));
    palette.setColor(QPalette::Base, Qt::white);
    palette.setColor(QPalette::AlternateBase, QColor(0xF7, 0xFA, 0xFB));
    palette.setColor(QPalette::Text, QColor(0x1F, 0x2A, 0x33));
    palette.setColor(QPalette::PlaceholderText, QColor(0x6B, 0x78, 0x82));
    palette.setColor(QPalette::Button, QColor(0xE8, 0xED, 0xF0));
    palette.setColor(QPalette::ButtonText, QColor(0x1F, 0x2A, 0x33));
    palette.setColor(QPalette::Highlight, QColor(0xCF, 0xE4, 0xEE));
    palette.setColor(QPalette::HighlightedText, QColor(0x0B, 0x2B, 0x3A));
    palette.setColor(QPalette::Disabled, QPalette::Text, QColor(0x8A, 0x95, 0x9D));
    palette.setColor(QPalette::Disabled, QPalette::ButtonText, QColor(0x8A, 0x95, 0x9D));
    application.setPalette(palette);

    QFont font = application.font();
    font.setPointSizeF(10);
    application.setFont(font);

    application.setStyleSheet(
        u"QLabel#lblTitle { font-size: 15pt; font-weight: 600; }"
        "QLineEdit, QComboBox, QDateEdit, QTimeEdit, QDateTimeEdit, QSpinBox { padding: 3px 5px; min-height: 20px; }"
        "QLineEdit[readOnly=\"true\"] { background: #EDF1F4; border: 1px solid #D2DBE0; border-radius: 2px; }"
        "QPushButton { padding: 5px 14px; min-height: 20px; }"
        "QPushButton:default { background: #1F6F8B; color: white; border: 1px solid #185A71; border-radius: 4px; }"
        "QPushButton:default:disabled { background: #C9D5DB; color: #6B7882; border-color: #C9D5DB; }"
        "QHeaderView::section { background: #E3EAEE; border: none; border-right: 1px solid #D2DBE0; padding: 5px; "
        "font-weight: 600; }"
        "QTableView { border: 1px solid #D2DBE0; }"
        "QTableView::item { padding-left: 4px; }"
        "QLabel#lblRefusal { color: #B3261E; }"_s);
}

QColor LetterColor(const QColor &background)
{
    return qGray(background.rgb()) < 128 ? Qt::white : Qt::black;
}
