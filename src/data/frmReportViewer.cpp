#include "frmReportViewer.h"

#include "platform/Messages.h"
#include "platform/Spreadsheet.h"
#include "ui_frmReportViewer.h"

#include <QFileDialog>
#include <QPrintDialog>
#include <QPrintPreviewWidget>
#include <QPrinterInfo>

namespace {

struct {
    QString file;
    std::function<void(const QString &text)> printed;
} testPrinter;

}

frmReportViewer::frmReportViewer(Station &station, const Report &report, const ReportOptions &options, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmReportViewer>()), m_report(report), m_options(options)
{
    m_ui->setupUi(this);
    m_page.setDefaultFont(QFont(u"DejaVu Sans"_s, 9));
    m_page.setHtml(OpenReport(station, report));
    m_printer.setPageSize(QPageSize(QPageSize::Letter));

    auto *preview = new QPrintPreviewWidget(&m_printer, this);
    m_ui->layPreview->addWidget(preview);
    preview->setZoomFactor(1.25);
    m_ui->cmdPrint->setEnabled(options.mayPrint);
    m_ui->cmdSavePdf->setEnabled(options.mayPrint);
    m_ui->cmdSpreadsheet->setVisible(report.spreadsheet.has_value());

    connect(preview, &QPrintPreviewWidget::paintRequested, this, [this](QPrinter *printer) { m_page.print(printer); });
    On(m_ui->cmdPrint, &QPushButton::clicked, [this] { Print(); });
    On(m_ui->cmdSavePdf, &QPushButton::clicked, [this] { SavePdf(); });
    On(m_ui->cmdSpreadsheet, &QPushButton::clicked, [this] { SaveSpreadsheet(); });
    On(m_ui->cmdClose, &QPushButton::clicked, [this] { reject(); });
}

frmReportViewer::~frmReportViewer() = default;

void frmReportViewer::Print()
{
    QPrinter printer(QPrinter::HighResolution);
    printer.setPageSize(m_printer.pageLayout().pageSize());
    if (!testPrinter.file.isEmpty() || QPrintDialog(&printer, this).exec() == QDialog::Accepted)
        Print(printer);
}

void frmReportViewer::PrintAtOnce()
{
    QPrinter printer(QPrinter::HighResolution);
    printer.setPageSize(m_printer.pageLayout().pageSize());
    if (testPrinter.file.isEmpty() && QPrinterInfo::defaultPrinter().isNull())
        throw std::runtime_error("This computer has no printer.");
    Print(printer);
}

void frmReportViewer::Print(QPrinter &printer)
{
    if (!testPrinter.file.isEmpty())
        printer.setOutputFileName(testPrinter.file);
    m_page.print(&printer);
    if (printer.printerState() == QPrinter::Error)
        throw std::runtime_error("The printer did not take the page.");
    if (testPrinter.printed)
        testPrinter.printed(Text());
    m_wasPrinted = true;
    if (m_options.printed)
        m_options.printed();
}

void frmReportViewer::SavePdf()
{
    const QString file
        = QFileDialog::getSaveFileName(this, u"Save as PDF"_s, m_report.name + u".pdf"_s, u"PDF (*.pdf)"_s);
    if (file.isEmpty())
        return;
    QPrinter printer(QPrinter::HighResolution);
    printer.setPageSize(m_printer.pageLayout().pageSize());
    printer.setOutputFileName(file);
    m_page.print(&printer);
    if (!QFile::exists(file))
        throw std::runtime_error("The file could not be written.");
}

void frmReportViewer::SaveSpreadsheet()
{
    const QString file = QFileDialog::getSaveFileName(this, u"Save as spreadsheet"_s, m_report.name + u".xlsx"_s,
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
