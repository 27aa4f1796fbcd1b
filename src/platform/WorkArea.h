#pragma once

class QRect;
class QWidget;

// A window that the work area has no room for takes its width or height
void FitIntoWorkArea(QWidget &window, const QRect &area);

// Does so for the active window, whichever it is, when the display changes
void FollowWorkArea();
