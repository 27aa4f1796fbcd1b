#pragma once

class QWidget;

// A message that is open and asks nothing
bool OnlyTells(const QWidget &window);

// Where the nurse works: the window in front, or the one behind the messages over it. Null if no dialog is open.
QWidget *WindowBehindMessages();

// Nobody is left to read them
void CloseMessages();
