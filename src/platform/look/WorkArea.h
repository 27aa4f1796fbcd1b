#pragma once

class QLayout;
class QRect;
class QScrollArea;
class QSize;
class QWidget;

// Makes a window that is wider or higher than the work area as wide or high as that
void FitIntoWorkArea(QWidget &window, const QRect &area);

// From now on does so for the active window whenever the display changes
void FollowWorkArea();

// Before a window is shown: makes it no larger than its screen has room for, title bar included
void ShrinkToScreen(QWidget &window);

// Whether the controls of the window, at their smallest, need more room than the screen has
bool IsTooLargeForScreen(const QWidget &window);

// What the window's screen has room for, without the title bar
QSize RoomOnScreen(const QWidget &window);

// Lets one part of a window scroll in its place in the layout, while the others stay in sight
QScrollArea *ScrollInPlace(QWidget &part);

// Lets the whole content of a window scroll but for its head and foot, which are null where it has none
void ScrollContent(QWidget &window, QWidget *head, QLayout *foot);

// Scrolls every area around the part until it is seen; of a text, the place where the nurse types
void ScrollIntoSight(QWidget &part);

// Lets the Tab key follow the layout, in a window that has got parts after its form was set up
void TabInReadingOrder(QWidget &window);
