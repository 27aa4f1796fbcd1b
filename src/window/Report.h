#pragma once

#include "platform/database/Result.h"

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

    struct Grouping {
        QString by;                  // the column whose value the rows of a group share
        QStringList amounts = {};    // the columns that are added up as money
        QStringList numbers = {};    // and as plain numbers
    };

    void AddRows(const QString &list, const Result &rows);

    // Each group has the fields of its first row, its "Rows" and their "Count". For a column "Amount" that is added up,
    // the group also has "SumAmount", and the report "TotalAmount". The report always has "TotalCount". The groups
    // stand in the order of their first rows.
    void AddGroups(const QString &list, const Result &rows, const Grouping &grouping);
};

struct ReportOptions {
    bool mayPrint = true;
    std::function<void()> printed = {};    // runs after each print, to note it
    QString outcome = {};                  // what was saved before, told when the report cannot be shown
    bool showsOutline = false;             // the group headings beside the page
    QString source = {};                   // where it was called, for a failure in the error log
};

enum class ReportOutcome { Failed, Previewed, Printed };

// Shows the report under the caption; the nurse prints it, saves it as a PDF, or closes it. A failure has
// been told to her when this returns.
ReportOutcome ShowReport(Station &station, QWidget *parent, const Report &report, const QString &caption,
                         const ReportOptions &options = {});

// Straight to the default printer
ReportOutcome PrintReport(Station &station, QWidget *parent, const Report &report, const ReportOptions &options = {});

// Asks whether the nurse wants the report as a spreadsheet. True when it was written.
bool ExportReportToExcel(QWidget *parent, const Report &report, const QString &name);

// Fills the report's template: the pages as HTML, with the hospital's name and address
QString OpenReport(const Station &station, const Report &report);
