#include "KeyFilters.h"
#include "platform/boxes/Edits.h"
#include "platform/boxes/TextLength.h"
#include "platform/keys/TypedWords.h"

#include <QCoreApplication>

namespace {

// What keys and the mouse do in every window, from the start of the program to its end
void InstallInputRules()
{
    PreferButtonsToTabs();    // Alt+S saves at once, also where a tab has an S, and writes none into a box
    KeepWheelFromBoxes();     // who scrolls the page changes no date and no choice that the pointer passes
    KeepKeysFromButtons();    // after a click on a button the nurse types on in her box
    KeepWordsWhole();         // the blank within a name presses no button and ends no choice
    IgnoreHeldKeys();         // an Enter that is held down does not answer the next question too
    KeepDoubleClicks();       // the second press of a double-click does not reach the window that the first has opened
    MarkNumbersWhole();       // a double-click on 38.5 marks all of it, not the 38
    WatchLengths();           // a box that is full says so, and cuts no text without a word
}

}

// Qt calls it as soon as there is an application, in the program as in every test
Q_COREAPP_STARTUP_FUNCTION(InstallInputRules)
