#pragma once

#include "platform/text/Literals.h"

#include <functional>

class QWidget;
struct Station;

inline const QString EntriesSaved = u"Your entries were saved. Do not enter them again."_s;

// Runs what follows a save, such as reading a list anew. When that fails, the nurse is also told the outcome of the
// save, so that she does not save again. Posting and SaveRecord call this by themselves.
void AfterSave(Station &station, QWidget *window, const std::function<void()> &then,
               const QString &outcome = EntriesSaved);

// The same after a step that saves none of the window's entries, such as a deletion: the window still asks before it
// drops one.
void AfterRemoval(Station &station, QWidget *window, const std::function<void()> &then, const QString &outcome);
