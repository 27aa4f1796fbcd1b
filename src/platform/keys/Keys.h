#pragma once

#include <chrono>
#include <functional>

class QAbstractButton;
class QChar;
class QKeyEvent;
class QKeySequence;
class QTabWidget;
class QWidget;

// The large key, or the one of the number pad
bool IsEnter(int key);

// Shift and its like, which are only held while another key is meant
bool IsModifier(int key);

// The letter, number, sign or blank that the key writes; null for any other key
QChar TypedSign(const QKeyEvent &key);

// Within a name that she types in a list; she may look for a letter, or at the paper
constexpr std::chrono::milliseconds pauseInName(1200);

// Whether she has pressed the key within such a pause after the last one, also where a slow server held it back since
bool IsPressedSoonAfter(quint64 &last, const QKeyEvent &key);

// The button that the key would press now; null without one, and where several share it
QAbstractButton *OnlyButtonWith(const QKeySequence &key, const QWidget &window);

// A click on a tab, or its Alt key, means the page: the keys leave the tabs before it is turned to, also where it was
// in front already, and "enter" may put them into a box of it. The arrow keys walk on along the tabs.
void OnPageTurned(QTabWidget &tabs, const std::function<void()> &enter);

// Whether letters typed now would stand in it
bool TakesTyping(const QWidget *widget);

// The first box or list in the order of the Tab key that the nurse can work in; null in a window without one
QWidget *FirstEntry(const QWidget &window);

// The nearest such box that Shift+Tab leads to from this button; null in a window without one
QWidget *EntryBefore(const QWidget &button);
