#include "Window.h"

#include <QKeyEvent>
#include <QPushButton>

Window::Window(Station &station, QWidget *parent) : Guarded<QDialog>(station, parent)
{
    setWindowFlag(Qt::WindowContextHelpButtonHint, false);
}

void Window::keyPressEvent(QKeyEvent *event)
{
    if (event->key() != Qt::Key_Return && event->key() != Qt::Key_Enter)
        return QDialog::keyPressEvent(event);
    if (const auto button = qobject_cast<QAbstractButton *>(focusWidget()))
        return button->click();
    focusNextChild();
    const auto next = qobject_cast<QPushButton *>(focusWidget());
    if (next && next->isDefault())
        next->click();
}
