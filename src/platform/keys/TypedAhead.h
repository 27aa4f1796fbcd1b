#pragma once

// What the nurse types or clicks while the program still opens or closes a window reaches the next window, in its turn.
// X11 sends such keys to the window that was there before, where they would be lost: of the code of an examination only
// the end would arrive, and find another examination. Holds for the whole program.
void KeepTypedAhead();
