#include "Window.h"

#include "PatientStrip.h"
#include "Posting.h"
#include "platform/boxes/CheckedEntry.h"
#include "platform/boxes/DateEdits.h"
#include "platform/boxes/Edits.h"
#include "platform/database/Database.h"
#include "platform/grid/EntryGrid.h"
#include "platform/grid/ListGrid.h"
#include "platform/keys/Keys.h"
#include "platform/look/WorkArea.h"
#include "platform/messages/Messages.h"

#include <QApplication>
#include <QBoxLayout>
#include <QKeyEvent>
#include <QPushButton>
#include <QScrollArea>
#include <QTabBar>
#include <QToolButton>

namespace {

QBoxLayout *RowOf(const QPushButton &button)
{
    for (QBoxLayout *row : button.parentWidget()->findChildren<QBoxLayout *>()) {
        if (row->indexOf(&button) >= 0)
            return row;
    }
    throw std::logic_error("A dialog's buttons stand in a row of its layout.");
}

// The note, list or entry grid before the button, or null. The nurse has pressed one Tab too many there, and types on:
// what she types belongs to it. A note that Enter leaves is not meant, since her User ID may be what she types next.
QWidget *FindTextBefore(const QWidget &button)
{
    QWidget *box = EntryBefore(button);
    const bool isNote = qobject_cast<QPlainTextEdit *>(box) && !box->property("enterLeaves").toBool();
    return isNote || qobject_cast<ListGrid *>(box) || qobject_cast<EntryGrid *>(box) ? box : nullptr;
}

}

Window::Window(Station &station, QWidget *parent) : Guarded<QDialog>(station, parent)
{
    setWindowFlag(Qt::WindowContextHelpButtonHint, false);
}

void Window::NamePatient(const Patient &patient)
{
    if (!m_strip) {
        auto *column = qobject_cast<QVBoxLayout *>(layout());
        if (!column)
            throw std::logic_error("A dialog for a patient is laid out in a column.");
        m_strip = new PatientStrip(this);
        column->insertWidget(0, m_strip);
        resize(width(), height() + m_strip->sizeHint().height());
    }
    m_strip->SetPatient(patient);
}

void Window::SetButtons(QPushButton *main, QPushButton *close)
{
    m_buttonRow = RowOf(*close);
    m_buttonRow->setContentsMargins(0, 8, 0, 0);
    m_buttonRow->setSpacing(8);
    m_close = close;
    if (close != main)
        close->setFocusPolicy(Qt::NoFocus);    // Escape closes too, and an Enter behind one Tab too many drops nothing
    On(close, &QPushButton::clicked, [this] { Close(); });
    if (main)
        SetMainButton(main);
}

void Window::SetMainButton(QPushButton *main)
{
    m_main = main;
    main->setProperty("main", true);
}

void Window::ExpectEnter(QPushButton *button, QWidget *box)
{
    button->setFocus();
    m_boxBehindButton = box;
}

int Window::exec()
{
    if (Transaction::IsOpen())
        throw std::logic_error(std::string("A window was about to open inside a transaction: ")
                               + metaObject()->className());
    if (m_station.isLeft)
        return Rejected;    // it comes from an action that had waited behind a message
    const int outcome = QDialog::exec();
    // Where a message over this window closes at the same moment, a window manager may give the focus to no window
    QWidget *behind = QApplication::activeModalWidget();
    if (!behind && parentWidget())
        behind = parentWidget()->window();
    if (behind && behind->isVisible())
        behind->activateWindow();
    return outcome;
}

void Window::setVisible(bool visible)
{
    if (visible && !isVisible()) {
        for (QPushButton *button : findChildren<QPushButton *>())
            button->setAutoDefault(false);    // or each button with the focus would become the default
        for (QToolButton *button : findChildren<QToolButton *>())
            button->setFocusPolicy(Qt::NoFocus);    // it searches for the box before it, in which she types on
        if (!testAttribute(Qt::WA_Resized))
            adjustSize();
        FitScreen();
        if (QWidget *first = FirstFocus())
            first->setFocus();
    }
    QDialog::setVisible(visible);
}

QWidget *Window::FirstFocus() const
{
    for (QWidget *widget : std::initializer_list<QWidget *>{focusWidget(), FirstEntry(*this), m_main, m_close}) {
        if (widget && widget->isEnabled() && widget->isVisibleTo(this))
            return widget;
    }
    return nullptr;
}

void Window::FitScreen()
{
    if (!m_scrolls && IsTooLargeForScreen(*this)) {
        m_scrolls = true;
        // Not m_strip: some forms have a strip of their own
        ScrollContent(*this, findChild<PatientStrip *>(QString(), Qt::FindDirectChildrenOnly), m_buttonRow);
    }
    ShrinkToScreen(*this);
}

bool Window::event(QEvent *event)
{
    if (event->type() == QEvent::LayoutRequest && isVisible() && !m_scrolls && IsTooLargeForScreen(*this))
        FitScreen();    // it has grown since it was shown, as the chart does when a larger page opens
    return QDialog::event(event);
}

void Window::keyPressEvent(QKeyEvent *event)
{
    auto *value = qobject_cast<ValueEdit *>(focusWidget());
    if (value && (event->key() == Qt::Key_Up || event->key() == Qt::Key_Down)) {
        // Up and Down go from value to value, as in a table. They do not leave the values: the next arrow would change
        // a date. With the reason "Tab", the value is marked again, and the next one typed replaces it.
        const auto reason = value->hasSelectedText() ? Qt::TabFocusReason : Qt::OtherFocusReason;
        event->key() == Qt::Key_Down ? MoveOn() : void(focusPreviousChild());
        if (!qobject_cast<ValueEdit *>(focusWidget()))
            value->setFocus(reason);
        return;
    }
    const QChar sign = TakesTyping(focusWidget()) ? QChar() : TypedSign(*event);
    if (IsEnter(event->key())) {
        PressEnter();
    } else if (QWidget *box = sign.isNull() ? nullptr : FindBoxFor(sign)) {
        box->setFocus();
        QCoreApplication::sendEvent(focusWidget(), event);
    } else if (!event->matches(QKeySequence::Cancel)) {
        QDialog::keyPressEvent(event);
    } else if (ConfirmDropEntries()) {
        reject();
    }
}

// What is typed replaces a value of one line, and goes behind a note
QWidget *Window::FindBoxFor(QChar)
{
    const auto *button = qobject_cast<QAbstractButton *>(focusWidget());
    QWidget *box = !button ? nullptr : m_boxBehindButton ? m_boxBehindButton : FindTextBefore(*button);
    if (!box || !box->isEnabled())
        return nullptr;
    box->setFocus();
    if (auto *value = qobject_cast<QLineEdit *>(focusWidget()))
        value->selectAll();
    else if (auto *text = qobject_cast<LimitedTextEdit *>(focusWidget()))
        text->GoBehind();
    return box;
}

void Window::PressEnter()
{
    const auto button = qobject_cast<QAbstractButton *>(focusWidget());
    if (button && !button->isCheckable())
        return button->click();
    if (qobject_cast<QScrollArea *>(focusWidget()))
        return;    // the nurse has clicked beside the boxes: Enter has none to move on from
    auto *entry = dynamic_cast<CheckedEntry *>(focusWidget());
    if (entry && !Attempt([&] { entry->CheckEntry(); }))
        return;
    MoveOn();
    const auto next = qobject_cast<QPushButton *>(focusWidget());
    if (next && next->isDefault())
        next->click();
}

void Window::MoveOn()
{
    QWidgetList passed;    // ends the round where the window has nothing but tabs
    do {
        passed.append(focusWidget());
        focusNextChild();
    } while (qobject_cast<QTabBar *>(focusWidget()) && !passed.contains(focusWidget()));
    if (focusWidget())
        ScrollIntoSight(*focusWidget());
    if (auto *line = qobject_cast<QLineEdit *>(focusWidget()))
        line->selectAll();    // Qt does so too, but not while a drop-down list is still closing
}

void Window::closeEvent(QCloseEvent *event)
{
    if (!isVisible() || ConfirmDropEntries())
        QDialog::closeEvent(event);
    else
        event->ignore();
}

bool Window::HasUnsavedEntries() const
{
    const auto postings = findChildren<Posting *>();
    if (std::ranges::any_of(postings, &Posting::IsInDoubt))
        return false;    // the DoubtNotice over the window has told the nurse already
    try {
        return HasEntries();
    } catch (const std::exception &) {
        return true;    // what cannot be read now, as a box that refuses its text, may hold something typed
    }
}

bool Window::ConfirmDropEntries()
{
    return !HasUnsavedEntries() || AskToDropEntries();
}

void Window::OnOtherDate(DateEdit *box, const std::function<void()> &load)
{
    box->setProperty("isEntry", false);
    On(box, &QDateEdit::dateChanged, [this, box, load, shown = std::make_shared<QDate>(box->date())] {
        if (box->date() == *shown)
            return;
        if (!ConfirmDropEntries())
            return box->setDate(*shown);
        *shown = box->date();
        const QScopeGuard forget([this] { ForgetEntries(); });    // also when "load" fails
        load();
    });
}

void Window::OnOtherRow(ListGrid *list, void (ListGrid::*taken)(int), const std::function<void(int)> &show)
{
    const auto take = [this, list, show, shown = std::make_shared<QPersistentModelIndex>()](int row) {
        if (!ConfirmDropEntries())
            return list->SetCurrentRow(shown->row());
        *shown = list->model()->index(row, 0);
        const QScopeGuard forget([this] { ForgetEntries(); });
        show(row);
    };
    On(list, taken, take);
    if (taken == &ListGrid::Picked)
        return;
    // Only Picked tells that no row fits what she has typed
    On(list, &ListGrid::Picked, [take](int row) {
        if (row < 0)
            take(row);
    });
}

void Window::Close()
{
    if (m_close == m_main || m_close->text().remove(u'&') == u"Cancel" || ConfirmDropEntries())
        reject();
}

bool Window::AskToLeave(const QString &question)
{
    if (!HasUnsavedEntries())
        return Ask(this, question);
    return Ask(this, u"Your entries are not saved.\n\n"_s + question, Answer::No);
}

bool Window::AskToDropEntries()
{
    return Ask(this, u"Your entries are not saved and will be lost. Continue?"_s, Answer::No);
}
