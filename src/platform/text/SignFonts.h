#pragma once

#include <QString>

// Symbol and Wingdings show other signs than their letters: an "m" in Symbol is a μ. The text as it was seen; that of
// any other font stays as it is.
QString SeenInFont(const QString &text, const QString &font);
