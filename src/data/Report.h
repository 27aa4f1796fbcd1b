#pragma once

#include "platform/Result.h"

#include <QVariantHash>

#include <functional>
#include <optional>

class QWidget;
struct Station;

// What one form or list prints: the template's name and the values it shows. The template reads no database.
struct Report {
    QString name;
    QVariantHash values = {};
    std::optional<Result> spreadsheet = {};    // rows that may also be saved as a spreadsheet

    void AddRows(const QString &list, const Result &rows);
};

struct ReportOptions {
    bool mayPrint = true;
    std::function<void()> printed = {};    // runs after each print
    QString outcome = {};                  // what was done all the same, told when the report cannot be shown
};

enum class ReportOutcome { Failed, Previewed, Printed };

// Shows the report under the caption; the nurse prints it, saves it as a PDF, or closes it. A failure has
// been told to her when this returns.
ReportOutcome ShowReport(Station &station, QWidget *parent, const Report &report, const QString &caption,
                         const ReportOptions &options = {});

// Straight to the default printer
ReportOutcome PrintReport(Station &station, QWidget *parent, const Report &report);

// The page as HTML, with the hospital's name and address
QString OpenReport(const Station &station, const Report &report);
