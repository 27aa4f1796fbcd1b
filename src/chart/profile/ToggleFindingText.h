#pragma once

#include "platform/text/Literals.h"

#include <QStringView>

// The text of a field after a box beside it was ticked or unticked: findings separated by ", ". One that is ticked
// comes to the end. One that is unticked goes, with the words that were typed behind it. All else stays as it was
// typed.
QString ToggleFindingText(const QString &text, const QString &finding, bool isTicked);
