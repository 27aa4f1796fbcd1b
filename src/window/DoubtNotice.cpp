#include "DoubtNotice.h"

#include "platform/keys/Keys.h"
#include "platform/text/Literals.h"

#include <QBoxLayout>
#include <QKeyEvent>
#include <QLabel>
#include <QPushButton>

DoubtNotice::DoubtNotice(QWidget *window) : QWidget(window), m_focused(window->focusWidget())
{
    for (QWidget *part : window->findChildren<QWidget *>(Qt::FindDirectChildrenOnly)) {
        if (part != this && !part->isWindow() && part->isEnabledTo(window)) {
            part->setEnabled(false);
            m_disabled.append(part);
        }
    }
    setAttribute(Qt::WA_NoMousePropagation);
    (new QVBoxLayout(this))->addWidget(MakePanel(), 0, Qt::AlignCenter);
    setGeometry(window->rect());
    window->installEventFilter(this);
    show();
    setFocus();
}

QWidget *DoubtNotice::MakePanel()
{
    auto *panel = new QFrame;
    panel->setFrameShape(QFrame::Box);
    panel->setAutoFillBackground(true);
    auto *lines = new QVBoxLayout(panel);
    lines->setContentsMargins(20, 16, 20, 16);
    lines->addWidget(new QLabel(u"The connection was lost at the end of the save.\n"
                                "It is not known yet whether your entries were saved.\n\n"
                                "If you leave now, look whether they are there\n"
                                "before you enter them again."_s));
    m_stillUnknown = new QLabel;
    lines->addWidget(m_stillUnknown);

    auto *buttons = new QHBoxLayout;
    lines->addLayout(buttons);
    buttons->addStretch();
    auto *check = new QPushButton(u"Check again"_s);
    check->setObjectName(u"cmdCheckAgain"_s);
    connect(check, &QPushButton::clicked, this, &DoubtNotice::CheckWanted);
    buttons->addWidget(check);
    setFocusProxy(check);
    if (parentWidget()->isWindow()) {    // a page is left through its chart
        auto *leave = new QPushButton(u"Leave"_s);
        leave->setObjectName(u"cmdLeave"_s);
        connect(leave, &QPushButton::clicked, parentWidget(), &QWidget::close);
        buttons->addWidget(leave);
    }
    return panel;
}

void DoubtNotice::ShowStillUnknown()
{
    m_stillUnknown->setText(u"It still cannot be checked. Please try again shortly."_s);
}

void DoubtNotice::Lift()
{
    for (QWidget *part : std::as_const(m_disabled)) {
        if (part)
            part->setEnabled(true);
    }
    if (m_focused)
        m_focused->setFocus();
    setParent(nullptr);
    deleteLater();    // its button is still being clicked
}

// Of all keys only Escape and Tab go on to the window, which could take another for its Delete or Save
bool DoubtNotice::event(QEvent *event)
{
    if (event->type() != QEvent::KeyPress && event->type() != QEvent::ShortcutOverride)
        return QWidget::event(event);
    const int key = static_cast<QKeyEvent *>(event)->key();
    if (key == Qt::Key_Escape || key == Qt::Key_Tab || key == Qt::Key_Backtab)
        return QWidget::event(event);
    event->accept();
    if (event->type() == QEvent::KeyPress && IsEnter(key))
        Q_EMIT CheckWanted();
    return true;
}

bool DoubtNotice::eventFilter(QObject *watched, QEvent *event)
{
    if (watched == parent() && event->type() == QEvent::Resize)
        setGeometry(parentWidget()->rect());
    return false;
}
