#include "Banner.h"

#include "platform/text/Literals.h"

#include <QApplication>
#include <QGridLayout>
#include <QLabel>

Banner::Banner(const QString &subtitle, QWidget *parent) : QFrame(parent)
{
    auto *sign = new QLabel(this);
    sign->setPixmap(QApplication::windowIcon().pixmap(48));
    auto *name = new QLabel(u"Quorvin"_s, this);
    name->setObjectName(u"lblProgram"_s);
    auto *below = new QLabel(subtitle, this);

    auto *layout = new QGridLayout(this);
    layout->setContentsMargins(28, 24, 28, 24);
    layout->setHorizontalSpacing(14);
    layout->setVerticalSpacing(0);
    layout->addWidget(sign, 0, 0, 2, 1);
    layout->addWidget(name, 0, 1);
    layout->addWidget(below, 1, 1);
    layout->setColumnStretch(1, 1);
}
