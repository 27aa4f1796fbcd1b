#pragma once

class QDialog;

// What may answer a message without a pause before it. The more a wrong answer would lose, the less it is.
enum class AtOnce {
    Nothing,
    FirstEnter,    // or Escape, before any other key
    FirstKey,      // but an N waits: No would send the rest of a name to the window behind
};

// For a message that may open while the nurse types: the rest of her name or number does not answer it. A letter
// presses its button only if no other key follows it, and any other key acts only after half a second without keys.
void IgnoreTypedOn(QDialog &box, AtOnce answers = AtOnce::Nothing);
