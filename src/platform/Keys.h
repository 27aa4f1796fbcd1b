#pragma once

#include <functional>

class QChar;
class QDialog;
class QKeyEvent;
class QObject;
class QTabWidget;
class QWidget;

// The large key, or the one of the number pad
bool IsEnter(int key);

// The letter, number, sign or blank that the key writes; null for any other key
QChar TypedSign(const QKeyEvent &key);

// An Alt key presses its button at once, also where a tab has the same key, and writes no letter where it belongs to
// nothing. Holds for the whole program from the first call on.
void PreferButtonsToTabs();

// The wheel changes no date, time or drop-down box, and gives it no keys: it scrolls the page under them. Holds for the
// whole program from the first call on.
void KeepWheelFromBoxes();

// A click on a button leaves the keys where she works, and marks the value there, so that the next one replaces it.
// Holds for the whole program from the first call on.
void KeepKeysFromButtons();

// A blank right behind a letter is no key of its own: a name of several words chooses its entry of a closed drop-down
// list, and words that reach a button press nothing. Nor does a blank right behind a click on a tick box. Holds for the
// whole program from the first call on.
void KeepWordsWhole();

// Held down, Enter and Escape act once. Only in a text of several lines Enter goes on, there making lines. Holds for
// the whole program from the first call on.
void IgnoreHeldKeys();

// A double-click whose first press opens or closes a window presses nothing in the next one, and one on a button
// presses it once. Holds for the whole program from the first call on.
void KeepDoubleClicks();

// For a message that may open while she types: a name or a number that she types on does not answer it. What may answer
// at once depends on what it would lose.
enum class AtOnce { Nothing, FirstEnter, EveryKey };
void IgnoreTypedOn(QDialog &box, AtOnce answers = AtOnce::Nothing);

// A click on a tab, or its Alt key, means the page: the keys leave the tabs before it is turned to, also where it was
// in front already, and "enter" may put them into a box of it. The arrow keys walk on along the tabs.
void OnPageTurned(QTabWidget &tabs, const std::function<void()> &enter);

// Whether letters typed now would stand in it
bool TakesTyping(const QWidget *widget);

// The first box or list in the order of the Tab key that the nurse can work in; null in a window without one
QWidget *FirstEntry(const QWidget &window);

// The nearest such box that Shift+Tab leads to from this button; null in a window without one
QWidget *EntryBefore(const QWidget &button);
