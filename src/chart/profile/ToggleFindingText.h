#pragma once

#include "platform/text/Literals.h"

#include <QStringView>

// The text of a field after a box beside it was ticked or unticked: findings separated by ", ". One that is ticked
// moves to the end. What was typed by hand is a finding like any other and stays as it is, but for words behind the one
// that is unticked.
QString ToggleFindingText(const QString &text, const QString &finding, bool isTicked);
