#pragma once

// A blank typed right after a letter belongs to the words. So a name of several words chooses its entry in a closed
// drop-down list too, and words typed while a button has the keys do not press it. Nor does a blank right after a click
// on a tick box take the tick back.
void KeepWordsWhole();
