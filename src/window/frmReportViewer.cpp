#include "frmReportViewer.h"

#include "ReportPatient.h"
#include "platform/database/Database.h"
#include "platform/look/BusyCursor.h"
#include "platform/messages/Messages.h"
#include "platform/paper/PrintoutView.h"
#include "platform/paper/Spreadsheet.h"
#include "platform/text/Formats.h"
#include "ui_frmReportViewer.h"

#include <QDir>
#include <QFileDialog>
#include <QPrintDialog>
#include <QPrinter>
#include <QPrinterInfo>
#include <QStandardPaths>

namespace {

struct {
    QString file;
    std::function<void(const QString &text)> printed;
} testPrinter;

// The report's own moment, or else the server's present time. That is only estimated: a slip must print even if the
// server does not answer any more.
QDateTime PrintedAt(const Station &station, const Report &report)
{
    return ParseDateTime(report.values.value(u"PrintedAt"_s).toString()).value_or(station.database.EstimateNow());
}

// Where the file is proposed: among the documents, and not in the folder from which the program was started
QString PathInDocuments(QString file)
{
    const QDir documents(QStandardPaths::writableLocation(QStandardPaths::DocumentsLocation));
    const QDir folder = documents.exists() ? documents : QDir::home();
    return folder.filePath(file.replace(u'/', u'-'));    // or the slashes of a date would name folders
}

// The file that the nurse names, always with the ending; empty if she names none
QString AskFile(QWidget *parent, const QString &title, const QString &kind, const QString &name, const QString &ending)
{
    QFileDialog dialog(parent, title, {}, u"%1 (*.%2)"_s.arg(kind, ending));
    dialog.setAcceptMode(QFileDialog::AcceptSave);
    dialog.setDefaultSuffix(ending);
    dialog.selectFile(PathInDocuments(name + u'.' + ending));
    while (dialog.exec() == QDialog::Accepted) {
        const QString file = dialog.selectedFiles().first();
        if (file.endsWith(u'.' + ending, Qt::CaseInsensitive))
            return file;
        const QString whole = file + u'.' + ending;    // Qt takes the "29" of "census 12.29" for an ending
        if (!QFile::exists(whole))
            return whole;
        dialog.selectFile(whole);    // the dialog then asks whether to replace it
    }
    return {};
}

}

frmReportViewer::frmReportViewer(Station &station, const Report &report, const ReportOptions &options, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmReportViewer>()), m_report(report), m_options(options),
      m_printout(OpenReport(station, report), SubjectLine(report), PrintedAt(station, report))
{
    m_ui->setupUi(this);
    auto *pages = new PrintoutView(m_printout, this);
    pages->setObjectName(u"viewPages"_s);
    m_ui->layPreview->addWidget(pages);
    setTabOrder(m_ui->cmdClose, pages);
    pages->setFocus();
    m_ui->grdOutline->setVisible(options.showsOutline);
    if (options.showsOutline)
        ShowOutline(*pages);
    m_ui->cmdPrint->setEnabled(options.mayPrint);
    m_ui->cmdSavePdf->setEnabled(options.mayPrint);
    m_ui->cmdSpreadsheet->setVisible(report.spreadsheet.has_value());

    On(m_ui->cmdPrint, &QPushButton::clicked, [this] { Print(); });
    On(m_ui->cmdSavePdf, &QPushButton::clicked, [this] { AskAndSavePdf(); });
    On(m_ui->cmdSpreadsheet, &QPushButton::clicked,
       [this] { AskAndSaveSpreadsheet(this, *m_report.spreadsheet, windowTitle()); });
    SetButtons(m_ui->cmdPrint, m_ui->cmdClose);
}

frmReportViewer::~frmReportViewer() = default;

void frmReportViewer::ShowOutline(PrintoutView &pages)
{
    ListGrid *outline = m_ui->grdOutline;
    outline->SetColumns({{0, u"Group"_s, ColumnStyle::Wrapped}, {1, u"Page"_s, ColumnStyle::Number}});
    outline->SetStartRow(ListGrid::StartRow::None);
    outline->Load([this] { return m_printout.Headings(); },
                  [](const GroupHeading &heading) {
                      return QVariantList{heading.text, heading.page + 1};
                  });
    On(outline, &ListGrid::Picked, [outline, &pages](int row) {
        if (row >= 0)
            pages.GoTo(outline->Item<GroupHeading>(row));
    });
    resize(width() + outline->maximumWidth(), height());
}

// Prints into the file; without one it is the default printer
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
    {
        const BusyCursor busy;
        m_printout.Print(printer);
    }
    if (testPrinter.printed)
        testPrinter.printed(Text());
    m_wasPrinted = true;
    if (m_options.printed)
        NotePrint();
}

// When the note fails, the nurse must not think that the printer has failed, and print again
void frmReportViewer::NotePrint()
{
    try {
        m_options.printed();
    } catch (const std::exception &error) {
        ReportErrorAfterSave(m_station, isVisible() ? this : parentWidget(), error,
                             u"This was printed, but that could not be noted."_s, m_options.source);
    }
}

void frmReportViewer::AskAndSavePdf()
{
    const QString file = AskFile(this, u"Save as PDF"_s, u"PDF"_s, FileName(), u"pdf"_s);
    if (!file.isEmpty())
        SavePdf(file);
}

void frmReportViewer::SavePdf(const QString &file) const
{
    const BusyCursor busy;
    m_printout.Print(*NewPrinter(file));
}

bool AskAndSaveSpreadsheet(QWidget *parent, const Result &rows, const QString &name)
{
    const QString file = AskFile(parent, u"Save as spreadsheet"_s, u"Excel workbook"_s, name, u"xlsx"_s);
    if (file.isEmpty())
        return false;
    WriteSpreadsheet(file, rows);
    Tell(parent, u"Successfully exported report: "_s + name);
    return true;
}

void PrintToFile(const QString &file, std::function<void(const QString &text)> printed)
{
    testPrinter = {file, std::move(printed)};
}
