#pragma once

#include "window/Window.h"

#include <QDate>

#include <optional>

namespace Ui {
class frmReport;
}

struct DateRange {
    QDate from;
    QDate to;    // the last day that belongs to it
};

// Asks for the first and the last day that a report shall cover, at most "daysAhead" after the server's today
class frmReport : public Window
{
    Q_OBJECT

public:
    frmReport(Station &station, int daysAhead, QWidget *parent);
    ~frmReport() override;

    DateRange Range() const;

private:
    void Load(int daysAhead);
    void View();

    const std::unique_ptr<Ui::frmReport> m_ui;
    QDate m_latest;
};

// Nothing when the nurse closes the dialog
std::optional<DateRange> AskDateRange(Station &station, QWidget *parent, const QString &title = {}, int daysAhead = 0);
