#pragma once

class QLineEdit;
class QPoint;
class QWidget;

// A box of one line with a maxLength then says so when it is full, and takes a pasted text whole or not at all.
void WatchLengths();

// Does it at once, for a box that is about to show a stored text: that stays whole, even where it is longer
void WatchLength(QLineEdit &box);

// At the place on the screen where she types
void TellFull(QWidget &box, const QPoint &place, int length);
