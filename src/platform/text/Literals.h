#pragma once

#include <QString>

// u"text"_s makes a QString, everywhere in the program
using namespace Qt::StringLiterals;
