#pragma once

#include <QStringList>

class QWidget;
class Window;

// What breaks the rules for keys and wheel in a window, whose boxes are found by themselves

// Turns the wheel over every box
QStringList FaultsOfWheel(QWidget &window);

// Types the name of each entry into every closed list, which must take that one
QStringList FaultsOfNames(QWidget &window);

// Clicks every button, none of which acts
QStringList FaultsOfClicks(QWidget &window);

// Presses Enter from the first box on, to the end. No button is pressed.
QStringList FaultsOfEnter(QWidget &window);

// Follows the Tab key from the first box to the main button: nothing on that way takes back what she has entered
QStringList FaultsOfTab(const QWidget &window);

// The rules above that a page keeps as a window does
QStringList FaultsOfPage(QWidget &window);

// Enters something into each box, and looks whether Escape would ask about it. It leaves the boxes changed.
QStringList FaultsOfEscape(Window &window);
