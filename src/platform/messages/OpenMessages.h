#pragma once

class QWidget;

// Whether the window is a message that asks nothing
bool OnlyTells(const QWidget &window);

// Where the nurse works: the window in front, or the one behind the messages over it. Null if no dialog is open.
QWidget *WindowBehindMessages();

// Closes all messages that ask nothing: whoever was to read them has left the station
void CloseMessages();
