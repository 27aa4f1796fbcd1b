#pragma once

#include "Report.h"
#include "Window.h"
#include "platform/paper/Printout.h"

namespace Ui {
class frmReportViewer;
}
class PrintoutView;

// Shows a report as it will look on paper, prints it and saves it as a PDF
class frmReportViewer : public Window
{
    Q_OBJECT

public:
    frmReportViewer(Station &station, const Report &report, const ReportOptions &options, QWidget *parent);
    ~frmReportViewer() override;

    void PrintAtOnce();    // on the default printer
    void SavePdf(const QString &file) const;
    QString FileName() const;    // what is proposed for a saved file, without an ending
    QString Text() const { return m_printout.Text(); }
    int PageCount() const { return m_printout.PageCount(); }
    bool WasPrinted() const { return m_wasPrinted; }

private:
    void ShowOutline(PrintoutView &pages);
    std::unique_ptr<QPrinter> NewPrinter(const QString &file) const;
    void Print();
    void Print(QPrinter &printer);
    void NotePrint();
    void AskAndSavePdf();

    const std::unique_ptr<Ui::frmReportViewer> m_ui;
    const Report m_report;
    const ReportOptions m_options;
    const Printout m_printout;
    bool m_wasPrinted = false;
};

// False when the nurse names no file
bool AskAndSaveSpreadsheet(QWidget *parent, const Result &rows, const QString &name);

// For tests: prints into this file without asking for a printer, and tells the text of each print
void PrintToFile(const QString &file, std::function<void(const QString &text)> printed = {});
