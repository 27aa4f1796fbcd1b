#pragma once

#include "platform/ListGrid.h"

#include <QWidget>

#include <functional>

class Hospital;

// What a nurse does at the screen: types, clicks, answers. A test names the controls as the window does.

// The control of that name; its absence fails the test
QWidget *Find(QWidget &window, const QString &name);
template <typename Widget>
Widget &Find(QWidget &window, const QString &name)
{
    auto *widget = qobject_cast<Widget *>(Find(window, name));
    if (!widget)
        qFatal("%s is of another kind", qPrintable(name));
    return *widget;
}

void Type(QWidget &window, const QString &name, const QString &text);    // in place of what stands there
void Click(QWidget &window, const QString &name);                        // fails on what is hidden or disabled
void Press(QWidget &window, Qt::Key key, Qt::KeyboardModifiers modifiers = Qt::NoModifier);
void Choose(QWidget &window, const QString &grid, int row);              // a double-click on a row
QString TextOf(QWidget &window, const QString &name);

// The next message must hold this text; "yes" answers a question. Any other message fails the test.
void ExpectMessage(const QString &text, bool yes = true);

// What happens in the next window of this class. A window that nobody expected fails the test and is closed.
void WhenAsked(const char *className, std::function<void(QWidget &)> action);
template <typename Window>
void WhenAsked(std::function<void(QWidget &)> action)
{
    WhenAsked(Window::staticMetaObject.className(), std::move(action));
}

// Answers the dialogs that ask for user ID and access code; every trial user's code is "trial"
std::function<void(QWidget &)> LogInAs(const QString &user, const QString &reason = {});

// All that was expected has come; QTest calls it through "void cleanup()"
void CheckExpectations();

// Runs the action again and again, each time failing the next statement that it sends. Up to the commit
// the database must stay as it was, the window must keep what was typed, and the nurse must be told. The
// last time nothing fails, and the save has gone through.
void ProveSave(Hospital &hospital, QWidget &window, const std::function<void()> &action);
