#pragma once

#include "Report.h"
#include "Window.h"

#include <QPrinter>
#include <QTextDocument>

namespace Ui {
class frmReportViewer;
}

// A report as it will look on paper.
class frmReportViewer : public Window
{
    Q_OBJECT

public:
    frmReportViewer(Station &station, const Report &report, const ReportOptions &options, QWidget *parent);
    ~frmReportViewer() override;

    void PrintAtOnce();    // on the default printer
    QString Text() const { return m_page.toPlainText(); }
    bool WasPrinted() const { return m_wasPrinted; }

private:
    void Print();
    void Print(QPrinter &printer);
    void SavePdf();
    void SaveSpreadsheet();

    const std::unique_ptr<Ui::frmReportViewer> m_ui;
    const Report m_report;
    const ReportOptions m_options;
    QTextDocument m_page;
    QPrinter m_printer;
    bool m_wasPrinted = false;
};

// For tests: prints into this file without asking for a printer, and tells the text of each print
void PrintToFile(const QString &file, std::function<void(const QString &text)> printed = {});
