#include "frmReportViewer.h"

#include "ReportPatient.h"
#include "platform/Messages.h"
#include "platform/Spreadsheet.h"
#include "platform/paper/PrintoutView.h"
#include "ui_frmReportViewer.h"

#include <QFileDialog>
#include <QPrintDialog>
#include <QPrinter>
#include <QPrinterInfo>

namespace {

struct {
    QString file;
    std::function<void(const QString &text)> printed;
} testPrinter;

}

frmReportViewer::frmReportViewer(Station &station, const Report &report, const ReportOptions &options, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmReportViewer>()), m_report(report), m_options(options),
      m_printout(OpenReport(station, report), PatientLine(report), QDateTime::currentDateTime())
{
    m_ui->setupUi(this);
    auto *pages = new PrintoutView(m_printout, this);
    m_ui->layPreview->addWidget(pages);
    setTabOrder(m_ui->cmdClose, pages);
    pages->setFocus();
    m_ui->cmdPrint->setEnabled(options.mayPrint);
    m_ui->cmdSavePdf->setEnabled(options.mayPrint);
    m_ui->cmdSpreadsheet->setVisible(report.spreadsheet.has_value());

    On(m_ui->cmdPrint, &QPushButton::clicked, [this] { Print(); });
    On(m_ui->cmdSavePdf, &QPushButton::clicked, [this] { AskAndSavePdf(); });
    On(m_ui->cmdSpreadsheet, &QPushButton::clicked, [this] { SaveSpreadsheet(); });
    SetButtons(m_ui->cmdPrint, m_ui->cmdClose);
}

frmReportViewer::~frmReportViewer() = default;

// Without a file it is the default printer
std::unique_ptr<QPrinter> frmReportViewer::NewPrinter(const QString &file) const
{
    auto printer = std::make_unique<QPrinter>(QPrinter::HighResolution);
    if (!file.isEmpty()) {
        printer->setOutputFileName(file);
        printer->setOutputFormat(QPrinter::PdfFormat);
    }
    printer->setDocName(FileName());
    printer->setPageSize(m_printout.Paper().pageSize());
    printer->setPageOrientation(m_printout.Paper().orientation());
    return printer;
}

QString frmReportViewer::FileName() const
{
    return (m_report.name + u' ' + AdmissionOf(m_report)).trimmed();
}

void frmReportViewer::Print()
{
    const auto printer = NewPrinter(testPrinter.file);
    if (!testPrinter.file.isEmpty() || QPrintDialog(printer.get(), this).exec() == QDialog::Accepted)
        Print(*printer);
}

void frmReportViewer::PrintAtOnce()
{
    if (testPrinter.file.isEmpty() && QPrinterInfo::defaultPrinter().isNull())
        throw std::runtime_error("This computer has no printer.");
    Print(*NewPrinter(testPrinter.file));
}

void frmReportViewer::Print(QPrinter &printer)
{
    m_printout.Print(printer);
    if (testPrinter.printed)
        testPrinter.printed(Text());
    m_wasPrinted = true;
    if (m_options.printed)
        m_options.printed();
}

void frmReportViewer::AskAndSavePdf()
{
    const QString file = QFileDialog::getSaveFileName(this, u"Save as PDF"_s, FileName() + u".pdf"_s, u"PDF (*.pdf)"_s);
    if (!file.isEmpty())
        SavePdf(file);
}

void frmReportViewer::SavePdf(const QString &file) const
{
    m_printout.Print(*NewPrinter(file));
}

void frmReportViewer::SaveSpreadsheet()
{
    const QString file = QFileDialog::getSaveFileName(this, u"Save as spreadsheet"_s, FileName() + u".xlsx"_s,
                                                      u"Spreadsheet (*.xlsx)"_s);
    if (file.isEmpty())
        return;
    WriteSpreadsheet(file, *m_report.spreadsheet);
    Tell(this, u"Successfully exported report: "_s + windowTitle());
}

void PrintToFile(const QString &file, std::function<void(const QString &text)> printed)
{
    testPrinter = {file, std::move(printed)};
}
