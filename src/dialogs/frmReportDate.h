#pragma once

#include "platform/boxes/DateEdits.h"
#include "window/Window.h"

#include <optional>

namespace Ui {
class frmReportDate;
}

// Asks for the day, the month or the year of a report. Proposes the given day, or the server's today without one.
class frmReportDate : public Window
{
    Q_OBJECT

public:
    frmReportDate(Station &station, DateEdit::Unit unit, const QDate &proposed, QWidget *parent);
    ~frmReportDate() override;

    QDate Date() const;

private:
    const std::unique_ptr<Ui::frmReportDate> m_ui;
};

// Nothing when the nurse cancels
std::optional<QDate> AskReportDate(Station &station, QWidget *parent, DateEdit::Unit unit = DateEdit::Unit::Day,
                                   const QDate &proposed = {});
