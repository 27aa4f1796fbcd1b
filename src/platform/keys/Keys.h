#pragma once

#include <functional>

class QAbstractButton;
class QChar;
class QKeyEvent;
class QKeySequence;
class QTabWidget;
class QWidget;

// The large key, or the one of the number pad
bool IsEnter(int key);

// Shift, Ctrl, Alt and their like, which write nothing by themselves
bool IsModifier(int key);

// The letter, number, sign or blank that the key writes; null for any other key
QChar TypedSign(const QKeyEvent &key);

// The button that the key would press now; null without one, and where several share it
QAbstractButton *OnlyButtonWith(const QKeySequence &key, const QWidget &window);

// Calls "enter" when another page has come to the front, and when the nurse clicks the tab of the one in front, so that
// it can put the keys into a box of the page. Not when she goes along the tabs with the arrow keys: the next arrow is
// for the tabs again.
void OnPageTurned(QTabWidget &tabs, const std::function<void()> &enter);

// Whether the widget is a box that would take letters typed now
bool TakesTyping(const QWidget *widget);

// The first box or list in the order of the Tab key that the nurse can work in; null in a window without one
QWidget *FirstEntry(const QWidget &window);

// The nearest such box that Shift+Tab leads to from this button; null in a window without one
QWidget *EntryBefore(const QWidget &button);
