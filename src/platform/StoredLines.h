#pragma once

#include "platform/Literals.h"

// The hospital's other programs end a line with two characters, a box of several lines with one
inline QString ToStoredLines(QString text)
{
    return text.remove(u'\r').replace(u'\n', u"\r\n"_s);
}
