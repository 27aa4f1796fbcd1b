#pragma once

#include "platform/grid/ListGrid.h"
#include "platform/messages/Messages.h"

#include <QWidget>

#include <functional>
#include <source_location>

class Hospital;
class QMenu;

// What a nurse does at the screen: types, clicks, answers. A test names the controls as the window does, and what
// goes wrong is reported at the test's own line.
using Where = std::source_location;

void Fail(const QString &text, Where where = Where::current());

// The control of that name. Without one the test has failed, and runs to its end on a spare control.
template <typename Widget>
Widget &Find(QWidget &window, const QString &name, Where where = Where::current())
{
    if (auto *widget = dynamic_cast<Widget *>(window.findChild<QWidget *>(name)))
        return *widget;
    const QString missing
        = u"%1 has no such control: %2"_s.arg(QLatin1StringView(window.metaObject()->className()), name);
    Fail(missing, where);
    if constexpr (std::is_default_constructible_v<Widget>)
        return *new Widget;
    else
        throw std::logic_error(missing.toStdString());
}

QWidget *Find(QWidget &window, const QString &name, Where where = Where::current());

// In place of what stands there
void Type(QWidget &window, const QString &name, const QString &text, Where where = Where::current());
// Key by key, wherever the focus is at that moment; "\n" is Enter and "\t" is Tab
void TypeKeys(QWidget &window, const QString &keys);
void Press(QWidget &window, Qt::Key key, Qt::KeyboardModifiers modifiers = Qt::NoModifier);
// The underlined letter of a button, a label or a tab
void PressAlt(QWidget &window, Qt::Key key);
// Fails on what is hidden or disabled
void Click(QWidget &window, const QString &name, Where where = Where::current());
QString TextOf(QWidget &window, const QString &name, Where where = Where::current());

// Whom the strip on top of a dialog names, as it reads; empty without one
QString NamedPatient(QWidget &window);
// Of the columns that are shown, with "|" between them
QString Titles(const ListGrid &list);

// With the mouse on a row of a list, which is scrolled into sight first: a click, a double-click, a right click
void ClickRow(QWidget &window, const QString &grid, int row, Where where = Where::current());
void Choose(QWidget &window, const QString &grid, int row, Where where = Where::current());
void RightClick(QWidget &window, const QString &grid, int row, const std::function<void(QMenu &)> &inMenu,
                Where where = Where::current());
// The same on a cell of an entry grid
void ClickCell(QWidget &window, const QString &grid, int row, int column, Where where = Where::current());
// Clicks the entry of an open menu, or of one of its sub-menus, by its name or caption
void Pick(QMenu &menu, const QString &entry, Where where = Where::current());

// The next message must hold this text. Any other message fails the test.
void ExpectMessage(const QString &text, Answer answer = Answer::Yes, Where where = Where::current());

// From now on messages open as the boxes that a nurse sees, and are met with WhenAsked<QMessageBox>
void UseRealMessages();

// What happens in the next window of this class. A window that nobody expected fails the test and is closed.
void WhenAsked(const char *className, std::function<void(QWidget &)> action, Where where = Where::current());
template <typename Window>
void WhenAsked(std::function<void(QWidget &)> action, Where where = Where::current())
{
    WhenAsked(Window::staticMetaObject.className(), std::move(action), where);
}

// Before she answers a question or warning by a key: what comes sooner was meant for the window behind it
void TakeTimeToRead();

// Answers the dialogs that ask for user ID and access code; every trial user's code is "trial"
std::function<void(QWidget &)> LogInAs(const QString &user, const QString &reason = {}, Where where = Where::current());

// All that was expected has come; QTest calls it through "void cleanup()"
void CheckExpectations();

// Fails the test where a transaction of a save does not begin with the lock of its admission or subject
class LockWatch
{
public:
    explicit LockWatch(Where where) : m_where(where) { }

    void See(const QString &statement);    // each one that is sent
    bool HasLocked() const { return m_hasLocked; }

private:
    const Where m_where;
    bool m_hasBegun = false;
    bool m_hasLocked = false;
};

// Runs the action again and again, each time failing the next statement that it sends. Up to the commit
// the database must stay as it was, the window must keep what was typed, and the nurse must be told. The
// last time nothing fails, and the save has gone through. It must begin with a lock.
// Where the window saves through its Posting, the connection is also lost at the commit: twice before the server has
// it, and the last time after it, so that what follows the save runs from "Check again", after the action has ended.
void ProveSave(Hospital &hospital, QWidget &window, const std::function<void()> &action,
               Where where = Where::current());
