#pragma once

#include "platform/text/Literals.h"

#include <functional>

class QWidget;
struct Station;

inline const QString EntriesSaved = u"Your entries were saved. Do not enter them again."_s;

// Runs what follows a save, such as reading a list anew. When that fails, the nurse is told the outcome of the save, so
// that she does not repeat it. A Posting and SaveRecord do so by themselves.
void AfterSave(Station &station, QWidget *window, const std::function<void()> &then,
               const QString &outcome = EntriesSaved);

// The same for what was deleted or revoked: what she has typed beside it is still not saved
void AfterRemoval(Station &station, QWidget *window, const std::function<void()> &then, const QString &outcome);
