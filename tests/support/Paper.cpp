#include "Paper.h"

#include "window/frmReportViewer.h"

QString PaperText(QWidget &viewer)
{
    const auto &report = dynamic_cast<frmReportViewer &>(viewer);
    if (const QString folder = qEnvironmentVariable("QUORVIN_PICTURES"); !folder.isEmpty())
        report.SavePdf(folder + u'/' + report.FileName() + u".pdf"_s);
    return report.Text().simplified();
}

void CheckPaper(const QString &paper, const QStringList &texts, Where where)
{
    for (const QString &text : texts) {
        if (!paper.contains(text.simplified()))
            return Fail(u"\"%1\" is not on the paper: %2"_s.arg(text, paper), where);
    }
}

void ExpectReport(const QStringList &texts, const QStringList &absent, Where where)
{
    const auto read = [=](QWidget &viewer) {
        const QString paper = PaperText(viewer);
        CheckPaper(paper, texts, where);
        for (const QString &text : absent) {
            if (paper.contains(text.simplified()))
                Fail(u"\"%1\" is on the paper: %2"_s.arg(text, paper), where);
        }
        Click(viewer, u"cmdClose"_s, where);
    };
    WhenAsked<frmReportViewer>(read, where);
}

Printer::Printer()
{
    PrintToFile(m_folder.filePath(u"printed.pdf"_s),
                [this](const QString &text) { printed.append(text.simplified()); });
}

Printer::~Printer()
{
    PrintToFile({});
}
