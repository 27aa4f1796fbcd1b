#include "AlertLook.h"

#include "platform/look/Icons.h"
#include "platform/look/Theme.h"

#include <QPushButton>
#include <QToolButton>

namespace {

// The alerts' own colours are too light for a line on white, or for white letters
QColor Strong(const QColor &color)
{
    return QColor::fromHsv(color.hue(), 225, 195);
}

// An alert that comes or goes moves neither the others nor the list below from under the pointer
void KeepItsPlace(QWidget &widget)
{
    QSizePolicy policy = widget.sizePolicy();
    policy.setRetainSizeWhenHidden(true);
    widget.setSizePolicy(policy);
}

}

QPushButton *NewAlertButton(const Alert &alert, QWidget *parent)
{
    auto *button = new QPushButton(alert.caption, parent);
    button->setObjectName(alert.button);
    button->setToolTip(alert.toolTip);
    button->setProperty("hue", Strong(alert.color).darker(alert.isUrgent ? 150 : 100));
    SetRole(button, Role::Value);
    KeepItsPlace(*button);
    return button;
}

QToolButton *NewCharacter(const Alert &alert, QWidget *parent)
{
    auto *character = new QToolButton(parent);
    character->setObjectName(u"Agent1"_s);
    character->setText(alert.character);
    SetRole(character, Role::Value);
    character->setToolTip(alert.toolTip);
    character->setToolButtonStyle(Qt::ToolButtonTextBesideIcon);
    character->setIcon(FigureIcon(Strong(alert.color)));
    character->setIconSize({22, 22});
    character->setAutoRaise(true);
    character->setFocusPolicy(Qt::NoFocus);
    KeepItsPlace(*character);
    character->hide();
    return character;
}

QList<QColor> BlinkSteps(const Alert &alert)
{
    const QColor strong = Strong(alert.color);
    if (alert.isUrgent)
        return {strong.lighter(120), strong.lighter(120), strong.darker(110), strong.darker(110)};
    return {Tint(strong, 0.10), Tint(strong, 0.18), Tint(strong, 0.26), Tint(strong, 0.18)};
}
