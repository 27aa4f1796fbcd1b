#pragma once

class QLayout;
class QRect;
class QScrollArea;
class QSize;
class QWidget;

// A window that the work area has no room for takes its width or height
void FitIntoWorkArea(QWidget &window, const QRect &area);

// Does so for the active window, whichever it is, when the display changes
void FollowWorkArea();

// Before a window is shown: no larger than its screen has room for, title bar included
void ShrinkToScreen(QWidget &window);

// Its controls cannot be pressed together far enough
bool IsTooLargeForScreen(const QWidget &window);

// What the window's screen has room for, without the title bar
QSize RoomOnScreen(const QWidget &window);

// A part of a window scrolls in its place in the layout, while the others stay in sight
QScrollArea *ScrollInPlace(QWidget &part);

// Lets the content of such a window scroll. Its head and foot, null where it has none, stay in sight.
void ScrollContent(QWidget &window, QWidget *head, QLayout *foot);

// The part, or in a text the place where she types, however many scrolling areas it stands in
void ScrollIntoSight(QWidget &part);

// Lets the Tab key follow the layout, in a window that has got parts after its form was set up
void TabInReadingOrder(QWidget &window);
