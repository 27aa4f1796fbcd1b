#pragma once

// What she types while the program still opens or closes a window reaches the window that comes, as on a server that
// answers at once. On X11 it is addressed to the one that was there before, and would be lost: the rest of an
// examination's code would name another.
void KeepTypedAhead();
