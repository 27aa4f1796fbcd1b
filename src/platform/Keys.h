#pragma once

class QObject;
class QWidget;

// The large key, or the one of the number pad
bool IsEnter(int key);

// An Alt key presses its button at once, also where a tab has the same key, and writes no letter where it belongs to
// nothing. Holds for the whole program from the first call on.
void PreferButtonsToTabs();

// The wheel changes no date, time or drop-down box: it scrolls the page under them. Holds for the whole program from
// the first call on.
void KeepWheelFromBoxes();

// Held down, Enter acts once. Only in a text of several lines it goes on, there making lines. Holds for the whole
// program from the first call on.
void IgnoreHeldEnter();

// The first box or list in the order of the Tab key that the nurse can work in; null in a window without one
QWidget *FirstEntry(const QWidget &window);
