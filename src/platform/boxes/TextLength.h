#pragma once

class QLineEdit;
class QPoint;
class QWidget;

// Lets every box of one line that has a maxLength say when it is full, and take a pasted text whole or not at all.
void WatchLengths();

// The same at once for a box that is about to show a stored text: that stays whole, even where it is longer
void WatchLength(QLineEdit &box);

// Tells the nurse that the box is full, at this place on the screen
void TellFull(QWidget &box, const QPoint &place, int length);
