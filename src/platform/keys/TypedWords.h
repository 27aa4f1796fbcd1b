#pragma once

// A blank right behind a letter is no key of its own: a name of several words chooses its entry of a closed drop-down
// list, and words that reach a button press nothing. Nor does a blank right behind a click on a tick box.
void KeepWordsWhole();
