#pragma once

class QWidget;

// What keys and the mouse do in every window. InputRules.cpp calls all but the last, once for the whole program.

// An Alt key presses its button at once, also where a tab has the same key, and writes no letter where it belongs to
// nothing.
void PreferButtonsToTabs();

// The wheel changes no date, time or drop-down box, and gives it no keys: it scrolls the page under them.
void KeepWheelFromBoxes();

// A click on a button leaves the keys where she works, and marks the value there, so that the next one replaces it.
void KeepKeysFromButtons();

// Held down, Enter and Escape act once. Only in a text of several lines Enter goes on, there making lines.
void IgnoreHeldKeys();

// A double-click whose first press opens or closes a window presses nothing in the next one, and one on a button
// presses it once. One on a value does not slip into the next.
void KeepDoubleClicks();

// Takes no apostrophe in any text of the window: the hospital's other programs read what is stored here, and not all of
// them are safe with it. In a text of several lines a backquote stands for it, as in stored notes; a number box refuses
// the text instead.
void IgnoreApostrophes(QWidget *window);
