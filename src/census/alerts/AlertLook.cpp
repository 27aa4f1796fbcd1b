#include "AlertLook.h"

#include "platform/Theme.h"

#include <QPushButton>

namespace {

// The alerts' own colours are too light for a line on white, or for white letters
QColor Strong(const QColor &color)
{
    return QColor::fromHsv(color.hue(), 225, 195);
}

}

QPushButton *NewAlertButton(const Alert &alert, QWidget *parent)
{
    auto *button = new QPushButton(alert.caption, parent);
    button->setObjectName(alert.button);
    button->setToolTip(alert.toolTip);
    button->setProperty("hue", Strong(alert.color).darker(alert.isUrgent ? 150 : 100));
    SetRole(button, Role::Value);
    return button;
}

QList<QColor> BlinkSteps(const Alert &alert)
{
    const QColor strong = Strong(alert.color);
    if (alert.isUrgent)
        return {strong.lighter(120), strong.lighter(120), strong.darker(110), strong.darker(110)};
    return {Tint(strong, 0.10), Tint(strong, 0.18), Tint(strong, 0.26), Tint(strong, 0.18)};
}
