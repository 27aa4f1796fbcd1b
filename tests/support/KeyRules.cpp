#include "KeyRules.h"

#include "platform/grid/EntryGrid.h"
#include "platform/grid/ListGrid.h"
#include "platform/keys/Keys.h"
#include "window/Window.h"

#include <QAbstractButton>
#include <QComboBox>
#include <QDateTimeEdit>
#include <QLineEdit>
#include <QPlainTextEdit>
#include <QPointer>
#include <QPushButton>
#include <QRegularExpression>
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
    const QVariant isEntry = box->property("isEntry");
    return (isEntry.isValid() && !isEntry.toBool()) || (!box->isWindow() && IsSearch(box->parentWidget()));
}

// The tabs stand over their pages, and may come after them
bool IsAbove(const QWidget &one, const QWidget &other)
{
    if (qobject_cast<const QTabBar *>(&other))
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
    if (box.focusPolicy() == Qt::WheelFocus)
        faults.append(NameOf(box) + u": the wheel gives it the keys"_s);
    box.setFocus();
    for (const int step : {-120, 120, 120}) {
        const QPointF middle = box.rect().center();
        QWheelEvent turn(middle, box.mapToGlobal(middle), {}, {0, step}, {}, {}, Qt::NoScrollPhase, false);
        QApplication::sendEvent(&box, &turn);
        if (value() != before)
            return faults.append(NameOf(box) + u": the wheel changes it"_s);
    }
}

void TypeNames(QComboBox &list, QStringList &faults)
{
    const int before = list.currentIndex();
    list.setFocus();
    for (int entry = 0; entry < list.count(); ++entry) {
        const QString name = list.itemText(entry);
        QTest::keyClick(&list, Qt::Key_Home);    // where the last name ends
        for (const QChar key : name)
            QTest::sendKeyEvent(QTest::Click, &list, Qt::Key(key.toUpper().unicode()), QString(key), Qt::NoModifier);
        if (list.currentText() != name)
            faults.append(u"%1: \"%2\" is taken for \"%3\""_s.arg(NameOf(list), name, list.currentText()));
    }
    list.setCurrentIndex(before);
}

// A nurse's change of a box: a key in a text or a cell, a click on an option, the next line of a drop-down list
void EnterInto(QWidget &box)
{
    box.setFocus();
    const auto *option = qobject_cast<QAbstractButton *>(&box);
    auto *list = qobject_cast<QComboBox *>(&box);
    if (option)
        QTest::mouseClick(&box, Qt::LeftButton, {}, QPoint(6, box.height() / 2));
    else if (list && !list->isEditable())
        QTest::keyClick(&box, list->currentIndex() + 1 < list->count() ? Qt::Key_Down : Qt::Key_Up);
    else if (qobject_cast<QDateTimeEdit *>(&box))
        QTest::keyClick(&box, Qt::Key_Up);
    else
        QTest::keyClick(&box, Qt::Key_7);
}

QString EnteredIn(const QWidget &box)
{
    if (const auto *grid = qobject_cast<const EntryGrid *>(&box))
        return grid->HasTyped() ? grid->Typed() : QString();
    if (const auto *option = qobject_cast<const QAbstractButton *>(&box))
        return option->isChecked() ? u"chosen"_s : QString();
    if (const auto *list = qobject_cast<const QComboBox *>(&box))
        return list->currentText();
    const QVariant text = box.property("plainText");
    return text.isValid() ? text.toString() : box.property("text").toString();
}

bool TakesEntry(const QWidget &box)
{
    const auto *option = qobject_cast<const QAbstractButton *>(&box);
    const bool isPart = box.parentWidget()
        && (qobject_cast<QComboBox *>(box.parentWidget()) || qobject_cast<QAbstractSpinBox *>(box.parentWidget()));
    return !isPart && box.isVisible() && box.isEnabled() && !box.property("readOnly").toBool()
        && ((option && option->isCheckable()) || qobject_cast<const QLineEdit *>(&box)
            || qobject_cast<const QPlainTextEdit *>(&box) || qobject_cast<const QComboBox *>(&box)
            || qobject_cast<const QDateTimeEdit *>(&box) || qobject_cast<const EntryGrid *>(&box));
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
        if (const auto *button = qobject_cast<const QPushButton *>(next); button && button->text() == u"&Delete")
            faults.append(NameOf(box) + u": one Enter more deletes"_s);
        if (qobject_cast<const QTabBar *>(next))
            faults.append(NameOf(box) + u": Enter goes to the tabs"_s);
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

QStringList FaultsOfNames(QWidget &window)
{
    QStringList faults;
    QWidget *focused = window.focusWidget();
    for (QComboBox *list : window.findChildren<QComboBox *>()) {
        if (list->isVisible() && list->isEnabled() && !list->isEditable() && list->window() == &window)
            TypeNames(*list, faults);
    }
    if (focused)
        focused->setFocus();
    return faults;
}

QStringList FaultsOfClicks(QWidget &window)
{
    QStringList faults;
    QWidget *entry = FirstEntry(window);
    for (QPushButton *button : window.findChildren<QPushButton *>()) {
        if (!entry || !button->isVisible() || !button->isEnabled() || button->window() != &window)
            continue;
        entry->setFocus();
        const QWidget *focused = window.focusWidget();
        const QSignalBlocker keepsStill(button);
        QTest::mouseClick(button, Qt::LeftButton);
        if (window.focusWidget() != focused)
            faults.append(NameOf(*button) + u": a click on it takes the keys"_s);
    }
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

QStringList FaultsOfTab(const QWidget &window)
{
    static const QRegularExpression undoes(u"Delete|Revoke|Cancel|Close|Exit|Continue"_s,
                                           QRegularExpression::CaseInsensitiveOption);
    QStringList faults;
    const QWidget *place = FirstEntry(window);
    for (; place && place != &window; place = place->nextInFocusChain()) {
        const auto *button = qobject_cast<const QPushButton *>(place);
        if (!button || !button->isVisible() || button->window() != &window)
            continue;
        if (button->property("main").toBool())
            return faults;
        if (button->text().remove(u'&').contains(undoes))
            faults.append(NameOf(*button) + u": Tab comes to it before the main button"_s);
    }
    return {};    // a window without one
}

QStringList FaultsOfPage(QWidget &window)
{
    return FaultsOfTab(window) + FaultsOfWheel(window) + FaultsOfNames(window) + FaultsOfClicks(window);
}

QStringList FaultsOfEscape(Window &window)
{
    QStringList faults;
    window.ForgetEntries();
    for (const QPointer<QWidget> box : window.findChildren<QWidget *>()) {
        if (!box || !TakesEntry(*box) || box->window() != &window)
            continue;
        const QString before = EnteredIn(*box);
        EnterInto(*box);
        if (!window.isVisible())
            break;
        const bool isEntered = box && EnteredIn(*box) != before;
        if (isEntered && window.HasUnsavedEntries() == IsSearch(box))
            faults.append(NameOf(*box)
                          + (IsSearch(box) ? u": Escape asks about a search"_s : u": Escape drops it unasked"_s));
        window.ForgetEntries();
    }
    return faults;
}
