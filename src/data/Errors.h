#pragma once

#include "platform/text/Literals.h"

#include <exception>

class QWidget;
struct Station;

// Tells the nurse what failed and writes it into the hospital's error log where that is switched on. The source says
// where, for the log alone. The outcome, "The requests were not sent.", says what it means for her work. Where the
// database has undone a whole save, or is not sure of one, she also reads what to do.
void ReportError(Station &station, QWidget *parent, const std::exception &error, const QString &outcome = {},
                 const QString &source = {});

// The same for what fails after something was saved, such as the next of several charges. The outcome tells what was
// saved, and takes the place of any advice to save again. An empty one means that nothing was saved before.
void ReportErrorAfterSave(Station &station, QWidget *parent, const std::exception &error, const QString &outcome,
                          const QString &source = {});

// For a failure that nobody is told of, such as a timer's: only into the error log, where that is switched on
void LogError(Station &station, const std::exception &error, const QString &source = {}) noexcept;

// A failure to write the log is not worth a second message
void WriteErrorLog(Station &station, const QString &description, const QString &source) noexcept;
