#pragma once

class QDialog;

// For a message that may open while she types: a name or a number that she types on does not answer it. What may answer
// at once depends on what it would lose.
enum class AtOnce { Nothing, FirstEnter, FirstKey };
void IgnoreTypedOn(QDialog &box, AtOnce answers = AtOnce::Nothing);
