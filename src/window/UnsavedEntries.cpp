#include "UnsavedEntries.h"

#include "platform/grid/EntryGrid.h"

#include <QAbstractButton>
#include <QAbstractSpinBox>
#include <QApplication>
#include <QComboBox>
#include <QDialog>
#include <QEvent>
#include <QLineEdit>
#include <QPlainTextEdit>
#include <QTextEdit>

namespace {

QStringList CellsOf(const EntryGrid &grid)
{
    QStringList cells{grid.HasTyped() ? grid.Typed() : QString()};
    for (int row = 0; grid.model() && row < grid.model()->rowCount(); ++row) {
        for (int column = 1; column < grid.model()->columnCount(); ++column)    // the first may only number the rows
            cells.append(grid.Text(row, column));
    }
    while (!cells.isEmpty() && cells.last().isEmpty())
        cells.removeLast();
    return cells;
}

// What stands in the box; invalid for a widget that takes no entry
QVariant ValueOf(const QWidget *widget)
{
    if (const auto *line = qobject_cast<const QLineEdit *>(widget))
        return line->text();
    if (const auto *text = qobject_cast<const QPlainTextEdit *>(widget))
        return text->toPlainText();
    if (const auto *text = qobject_cast<const QTextEdit *>(widget))
        return text->toPlainText();
    if (const auto *list = qobject_cast<const QComboBox *>(widget))
        return list->currentText();
    if (const auto *date = qobject_cast<const QAbstractSpinBox *>(widget))
        return date->text();
    if (const auto *grid = qobject_cast<const EntryGrid *>(widget))
        return CellsOf(*grid);
    const auto *option = qobject_cast<const QAbstractButton *>(widget);
    return option && option->isCheckable() ? option->isChecked() : QVariant();
}

bool MayChangeBox(QEvent::Type event)
{
    return event == QEvent::KeyPress || event == QEvent::MouseButtonPress || event == QEvent::InputMethod
        || event == QEvent::Drop || event == QEvent::Shortcut;
}

// Whether a box with another text than the nurse has left there still holds some of hers: a button may have added to
// her note, or deleted one of her lines
bool HoldsPartOfEntry(const QWidget *box)
{
    const auto *text = qobject_cast<const QPlainTextEdit *>(box);
    return text ? text->document()->isModified() : qobject_cast<const EntryGrid *>(box) != nullptr;
}

bool HoldsNoEntry(const QWidget &part)
{
    const QVariant isEntry = part.property("isEntry");
    return isEntry.isValid() && !isEntry.toBool();
}

bool IsPickerOver(const QWidget *window, QObject *receiver)
{
    const auto *dialog = qobject_cast<QDialog *>(receiver);
    return dialog && dialog->parentWidget() && dialog->parentWidget()->window() == window && HoldsNoEntry(*dialog);
}

// The window of a widget; for one in a calendar or another pop-up, the window that this belongs to
QWidget *WindowOf(const QWidget &widget)
{
    QWidget *window = widget.window();
    while (window->windowType() == Qt::Popup && window->parentWidget())
        window = window->parentWidget()->window();
    return window;
}

}

UnsavedEntries::UnsavedEntries(QWidget *window) : QObject(window), m_window(window)
{
    qApp->installEventFilter(this);
}

// The outermost box around the receiver: a date counts as one box with its line, its calendar and its buttons
QWidget *UnsavedEntries::BoxOf(QWidget *receiver) const
{
    QWidget *box = nullptr;
    for (QWidget *widget = receiver; widget; widget = widget->parentWidget()) {
        if (HoldsNoEntry(*widget))
            return nullptr;
        if (widget == m_window)
            return box;
        if (ValueOf(widget).isValid())
            box = widget;
    }
    return nullptr;
}

// Sees each event before the box does, and so the value before the change
bool UnsavedEntries::eventFilter(QObject *receiver, QEvent *event)
{
    if (event->type() == QEvent::Show && IsPickerOver(m_window, receiver))
        NoteBoxesBeforePicker();
    auto *widget = MayChangeBox(event->type()) ? qobject_cast<QWidget *>(receiver) : nullptr;
    if (!widget || WindowOf(*widget) != m_window)
        return false;
    // A key that the box does not use also comes to the parts around it
    const bool isInSameBox = m_box && (widget == m_box || m_box->isAncestorOf(widget) || widget->isAncestorOf(m_box));
    if (!isInSameBox)
        EnterBox(BoxOf(widget));
    return false;
}

// What the nurse picks may fill any box but a date or time. Those are left out, since some follow the clock.
void UnsavedEntries::NoteBoxesBeforePicker()
{
    for (QWidget *box : m_window->findChildren<QWidget *>()) {
        if (box != m_box && BoxOf(box) == box && !qobject_cast<QAbstractSpinBox *>(box))
            m_entries.append({box, ValueOf(box), {}});
    }
}

void UnsavedEntries::EnterBox(QWidget *box)
{
    LeaveBox();
    m_box = box;
    m_before = ValueOf(box);
    // Back in a box that she has changed before, what stood there first still counts
    const auto isBack = [&](const Entry &entry) { return box && entry.box == box && entry.after == m_before; };
    if (const auto earlier = std::ranges::find_if(m_entries, isBack); earlier != m_entries.end()) {
        m_before = earlier->before;
        m_entries.erase(earlier);
    }
}

void UnsavedEntries::LeaveBox()
{
    for (Entry &entry : m_entries) {
        if (!entry.after.isValid())
            entry.after = ValueOf(entry.box);
    }
    m_entries.removeIf([](const Entry &entry) { return entry.after == entry.before; });
    if (m_box && ValueOf(m_box) != m_before)
        m_entries.append({m_box, m_before, ValueOf(m_box)});
    m_box = nullptr;
}

bool UnsavedEntries::HasAny() const
{
    if (m_box && ValueOf(m_box) != m_before)
        return true;
    return std::ranges::any_of(m_entries, [](const Entry &entry) {
        const QVariant value = ValueOf(entry.box);
        return value.isValid() && value != entry.before
            && (!entry.after.isValid() || value == entry.after || HoldsPartOfEntry(entry.box));
    });
}

void UnsavedEntries::Forget()
{
    m_entries.clear();
    m_before = ValueOf(m_box);
}
