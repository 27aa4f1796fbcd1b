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

QToolButton *NewFigure(const Alert &alert, QWidget *parent)
{
    auto *figure = new QToolButton(parent);
    figure->setObjectName(u"Agent1"_s);
    figure->setText(alert.figureText);
    SetRole(figure, Role::Value);
    figure->setToolTip(alert.toolTip);
    figure->setToolButtonStyle(Qt::ToolButtonTextBesideIcon);
    figure->setIcon(FigureIcon(Strong(alert.color)));
    figure->setIconSize({22, 22});
    figure->setAutoRaise(true);
    figure->setFocusPolicy(Qt::NoFocus);
    KeepItsPlace(*figure);
    figure->hide();
    return figure;
}

QList<QColor> BlinkSteps(const Alert &alert)
{
    const QColor strong = Strong(alert.color);
    if (alert.isUrgent)
        return {strong.lighter(120), strong.lighter(120), strong.darker(110), strong.darker(110)};
    return {Tint(strong, 0.10), Tint(strong, 0.18), Tint(strong, 0.26), Tint(strong, 0.18)};
}
