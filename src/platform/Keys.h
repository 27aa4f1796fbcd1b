#pragma once

class QObject;
class QWidget;

// The large key, or the one of the number pad
bool IsEnter(int key);

// Where a button of the visible page and a tab have the same Alt key, the key presses the button. Holds for the whole
// program from the first call on.
void PreferButtonsToTabs();

// The wheel changes no date, time or drop-down box: it scrolls the page under them. Holds for the whole program from
// the first call on.
void KeepWheelFromBoxes();

// The first box or list in the order of the Tab key that the nurse can work in; null in a window without one
QWidget *FirstEntry(const QWidget &window);
