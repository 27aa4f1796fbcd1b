#pragma once

class QLineEdit;

// The box takes digits, points and slashes. The slash stays so that "1/2" can be refused: without it, it would be 12.
void FilterDecimalKey(QLineEdit &box);
