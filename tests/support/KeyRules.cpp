#include "KeyRules.h"

#include "platform/Keys.h"
#include "platform/ListGrid.h"

#include <QAbstractButton>
#include <QComboBox>
#include <QDateTimeEdit>
#include <QLineEdit>
#include <QPlainTextEdit>
#include <QPushButton>
#include <QTabBar>
#include <QTest>
#include <QTextEdit>
#include <QWheelEvent>

namespace {

QString NameOf(const QWidget &widget)
{
    return QString::fromLatin1(widget.window()->metaObject()->className()) + u'.' + widget.objectName();
}

// Where Enter ends a line or takes a row
bool KeepsEnter(const QWidget &box)
{
    const auto *option = qobject_cast<const QAbstractButton *>(&box);
    return qobject_cast<const QPlainTextEdit *>(&box) || qobject_cast<const QTextEdit *>(&box)
        || qobject_cast<const QAbstractItemView *>(&box) || qobject_cast<const ListGrid *>(&box)
        || (option && !option->isCheckable());
}

// Where Enter may search and stay
bool IsSearch(const QWidget *box)
{
    if (box->objectName() == u"txtCheckUp")    // shows whom it has found
        return true;
    const QVariant isEntry = box->property("isEntry");
    return (isEntry.isValid() && !isEntry.toBool()) || (box->parentWidget() && IsSearch(box->parentWidget()));
}

// The tabs stand over their pages, and may come after them
bool IsAbove(const QWidget &one, const QWidget &other)
{
    if (qobject_cast<const QTabBar *>(&one) || qobject_cast<const QTabBar *>(&other))
        return false;
    const QRect upper(one.mapTo(one.window(), QPoint()), one.size());
    const QRect lower(other.mapTo(other.window(), QPoint()), other.size());
    return upper.bottom() < lower.top() && upper.left() <= lower.left();
}

void TurnWheel(QWidget &box, QStringList &faults)
{
    const auto value = [&] {
        const auto *list = qobject_cast<QComboBox *>(&box);
        return list ? list->currentText() : box.property("dateTime").toString();
    };
    const QString before = value();
    box.setFocus();
    for (const int step : {-120, 120, 120}) {
        const QPointF middle = box.rect().center();
        QWheelEvent turn(middle, box.mapToGlobal(middle), {}, {0, step}, {}, {}, Qt::NoScrollPhase, false);
        QApplication::sendEvent(&box, &turn);
        if (value() != before)
            return faults.append(NameOf(box) + u": the wheel changes it"_s);
    }
}

void PressEnter(QWidget &window, QStringList &faults)
{
    if (QWidget *first = FirstEntry(window))
        first->setFocus();
    QSet<QWidget *> seen;
    while (window.isVisible() && window.focusWidget() && !seen.contains(window.focusWidget())) {
        QWidget &box = *window.focusWidget();
        seen.insert(&box);
        if (KeepsEnter(box)) {
            QTest::keyClick(&box, Qt::Key_Tab);
            continue;
        }
        const auto *option = qobject_cast<QAbstractButton *>(&box);
        const bool wasChosen = option && option->isChecked();
        QTest::keyClick(&box, Qt::Key_Return);
        const QWidget *next = window.focusWidget();
        if (option && option->isChecked() != wasChosen)
            faults.append(NameOf(box) + u": Enter chooses it"_s);
        if (next == &box && !IsSearch(&box))
            faults.append(NameOf(box) + u": Enter stays there"_s);
        if (next == &box)
            QTest::keyClick(&box, Qt::Key_Tab);
        else if (next && IsAbove(*next, box))
            faults.append(u"%1: Enter goes back to %2"_s.arg(NameOf(box), next->objectName()));
    }
}

}

QStringList FaultsOfWheel(QWidget &window)
{
    QStringList faults;
    QWidget *focused = window.focusWidget();
    for (QWidget *box : window.findChildren<QWidget *>()) {
        if (box->isVisible() && box->isEnabled() && box->window() == &window
            && (qobject_cast<QComboBox *>(box) || qobject_cast<QDateTimeEdit *>(box)))
            TurnWheel(*box, faults);
    }
    if (focused)
        focused->setFocus();
    return faults;
}

QStringList FaultsOfEnter(QWidget &window)
{
    QList<QPushButton *> defaults = window.findChildren<QPushButton *>();
    defaults.removeIf([](const QPushButton *button) { return !button->isDefault(); });
    for (QPushButton *button : defaults)
        button->setDefault(false);
    QStringList faults;
    PressEnter(window, faults);
    for (QPushButton *button : defaults)
        button->setDefault(true);
    return faults;
}
