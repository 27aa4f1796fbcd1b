#include "Hospital.h"
#include "Nurse.h"
#include "Paper.h"
#include "ReportDoors.h"
#include "Trial.h"
#include "platform/database/Rows.h"
#include "platform/paper/Template.h"
#include "reports/ReportTable.h"
#include "window/Report.h"
#include "window/ReportPatient.h"
#include "window/frmReportViewer.h"

#include <QFileDialog>
#include <QPainter>
#include <QPrinter>
#include <QProcess>
#include <QTest>

namespace {

// The text of each page, as another program reads it from the file
QStringList PagesOf(const QString &pdf)
{
    QProcess reader;
    reader.start(u"pdftotext"_s, {u"-layout"_s, pdf, u"-"_s});
    reader.waitForFinished();
    QStringList pages = QString::fromUtf8(reader.readAllStandardOutput()).split(u'\f', Qt::SkipEmptyParts);
    for (QString &page : pages)
        page = page.simplified();
    return pages;
}

QString ShortNameOf(Hospital &hospital, const QString &admission)
{
    const Patient patient = hospital.Patient(admission);
    return patient.lastName + u", "_s + patient.firstName;
}

QString Styled(const QString &html)
{
    return FillTemplate(QCoreApplication::applicationDirPath() + u"/Reports"_s, u"Style"_s, {}) + html;
}

QString Lines(const QString &word, int count)
{
    QStringList lines;
    for (int i = 0; i < count; ++i)
        lines.append(u"%1 line%2."_s.arg(word).arg(i));
    return lines.join(u'\n');
}

}

class TestPrintedPage : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void EveryPageStandsAlone();
    void AGroupGoesOnUnderItsHeading();
    void ATableGoesOnUnderItsHeading();
    void StartsANewPageAndFillsTheLast();
    void LeavesNoClosingLineAlone();
    void ALongNameLeavesTheFootItsTitle();
    void TakesThePaperThatTheFormAsksFor();
    void AddsUpGroups();
    void ADayHasNoTimeAndMidnightOne();
    void ShowsAPicture();
    void EndsWhereNothingFitsOnAPage();
    void TellsWhenTheFileCannotBeWritten();

private:
    QStringList Print(const QString &html)
    {
        QPrinter printer;
        printer.setOutputFileName(m_pdf);
        Printout(Styled(html), {}, {}).Print(printer);
        return PagesOf(m_pdf);
    }

    QString Fill(const QByteArray &form, const QVariantHash &values)
    {
        QFile file(m_folder.filePath(u"Form.html"_s));
        file.open(QIODevice::WriteOnly | QIODevice::Unbuffered);
        file.write(form);
        return FillTemplate(m_folder.path(), u"Form"_s, values);
    }

    const QTemporaryDir m_folder;
    const QString m_pdf = m_folder.filePath(u"form 12.29.pdf"_s);
};

void TestPrintedPage::EveryPageStandsAlone()
{
    Hospital hospital;
    const Patient patient = hospital.Patient(Trial::Ordinary);
    constexpr int shortNotes = 20, longNoteLines = 150;
    QList<QVariantList> notes;
    const auto add = [&](const QString &text) {
        notes.append({QDateTime({2026, 3, 4}, {10, 15}), u"6AM-2PM"_s, text, u"Reyes, Ana"_s});
    };
    for (int note = 0; note < shortNotes; ++note)
        add(Lines(u"note%1"_s.arg(note), 7));
    add(Lines(u"long"_s, longNoteLines));
    add(QString(300, u'x') + u"END"_s);
    Report report{u"NursesNotes_PrintAll"_s, {{u"PrintedBy"_s, u"Cruz, Ben"_s}}};
    AddPatient(report, patient);
    report.AddRows(u"NursesNotes"_s, {{u"Transdate"_s, u"Dayshift"_s, u"Notes"_s, u"Nurse"_s}, notes});

    const QString today = hospital.Inside().Now().toString(u"MM/dd/yyyy"_s);    // not this machine's
    frmReportViewer viewer(hospital.Station(), report, {}, nullptr);
    QVERIFY(viewer.FileName().endsWith(Trial::Ordinary));
    WhenAsked<QFileDialog>([&](QWidget &dialog) {
        Type(dialog, u"fileNameEdit"_s, QString(m_pdf).remove(u".pdf"_s));
        Press(dialog, Qt::Key_Return);
    });
    Click(viewer, u"cmdSavePdf"_s);
    const QStringList pages = PagesOf(m_pdf);
    QVERIFY(pages.size() >= 5);
    for (int i = 0; i < pages.size(); ++i) {
        CheckPaper(pages[i],
                   {patient.name, patient.hospitalNumber, patient.admission, u"NURSE'S NOTES"_s,
                    u"Date and time Shift Notes Nurse"_s, u"Printed "_s + today,
                    u"Page %1 of %2"_s.arg(i + 1).arg(pages.size())});
    }
    for (int note = 0; note < shortNotes; ++note)
        QCOMPARE(pages.filter(u"note%1 "_s.arg(note)).size(), 1);
    for (int line = 0; line < longNoteLines; ++line)
        QCOMPARE(pages.filter(u"long line%1."_s.arg(line)).size(), 1);
    QVERIFY(pages.join(QString()).remove(u' ').contains(u"END"));
}

void TestPrintedPage::AGroupGoesOnUnderItsHeading()
{
    Hospital hospital;
    hospital.Inside().Query(u"DELETE FROM STATION..tbNurseCommunicationFile"_s);
    for (const auto &[admission, count] : {std::pair(Trial::CashBasis, 70), {Trial::Ordinary, 100}}) {
        for (int i = 0; i < count; ++i)
            hospital.Inside().Query(
                u"INSERT INTO STATION..tbNurseCommunicationFile (HospNum, IDNum, RevenueID, ItemID, Description, "
                "Quantity, StationID, RequestDate) VALUES (?, ?, 'LB', 'NA', ?, 1, '3W', '2020-03-01 08:00')"_s,
                hospital.Patient(admission).hospitalNumber, admission, u"%1 ITEM %2"_s.arg(admission).arg(i));
    }
    AnswerRange({2020, 3, 1}, {2020, 3, 2});
    WhenAsked<frmReportViewer>([this](QWidget &viewer) {
        CheckPaper(PaperText(viewer), {u"All requests: 170"_s});
        dynamic_cast<frmReportViewer &>(viewer).SavePdf(m_pdf);
        Click(viewer, u"cmdClose"_s);
    });
    RunReport(hospital.Station(), nullptr,
              *FindReport(hospital.Station().settings, Door::CensusList, ReportType::RequestsAndOrders), {});

    const QStringList pages = PagesOf(m_pdf);
    QVERIFY(pages.size() > 4);
    const QString heads = u"Department Item Qty. Requested By State Processed "_s;
    for (const QString &page : pages) {
        CheckPaper(page, {heads, u"3 West Medical · 03/01/2020 to 03/02/2020"_s});
        const QString begin = page.mid(page.indexOf(heads) + heads.size());
        static const QRegularExpression item(uR"((\d{7}) ITEM)"_s);
        const QString admission = item.match(begin).captured(1);
        QVERIFY2(begin.startsWith(ShortNameOf(hospital, admission) + u' ' + admission), qPrintable(begin));
    }
}

// And what stands after the last group is not taken for a part of it
void TestPrintedPage::ATableGoesOnUnderItsHeading()
{
    const auto list = [](int rows) {
        return uR"(<h2>Stopped</h2><table><thead><tr><th>Medicine</th></tr></thead>
            <tr><td><h2>Today</h2></td></tr>%1<tr class="total"><td>First total</td></tr>%2</table>)"_s.arg(
            u"<tr><td>Row</td></tr>"_s.repeated(rows), u"<tr class=\"total\"><td>Total</td></tr>"_s.repeated(60));
    };
    const QStringList pages = Print(list(60));
    QVERIFY(pages.size() > 2);
    CheckPaper(pages[1], {u"Stopped Medicine Today Row"_s});
    CheckPaper(pages[2], {u"Stopped Medicine Total"_s});
}

void TestPrintedPage::StartsANewPageAndFillsTheLast()
{
    const QStringList pages = Print(uR"(<h2 class="newpage">Monday</h2><h2 class="newpage">Tuesday</h2>
        <table class="list" width="100%"><tr class="fill"><td>cm</td></tr></table><p>Signed</p>)"_s);
    QCOMPARE(pages.size(), 2);
    QVERIFY(pages[0].startsWith(u"Monday") && !pages[0].contains(u"cm"));
    QVERIFY(pages[1].startsWith(u"Tuesday") && pages[1].contains(u"Signed"));
    QVERIFY(pages[1].count(u"cm"_s) >= 24);
}

void TestPrintedPage::LeavesNoClosingLineAlone()
{
    const std::pair<QString, QString> ends[] = {
        {uR"(<tr class="total"><td>Total</td></tr></table><p>Printed by</p>)"_s, u"Item Total Printed by"_s},
        {uR"(<tr class="sum"><td>Sum</td></tr><tr class="sum"><td>Net</td></tr></table><h2 class="newpage">Next</h2>)"_s
             + u"<p>Line</p>"_s.repeated(3),
         u"Item Sum Net"_s}};
    for (const auto &[end, together] : ends) {
        const auto list
            = [&](int rows) { return u"<table class=\"list\">"_s + u"<tr><td>Item</td></tr>"_s.repeated(rows) + end; };
        const auto countPages = [&](int rows) { return Printout(Styled(list(rows)), {}, {}).PageCount(); };
        int rows = 30;
        while (countPages(rows) == countPages(30))
            ++rows;
        const QStringList pages = Print(list(rows));
        CheckPaper(pages[1], {together});
        QCOMPARE(pages.join(u' ').count(u"Item"_s), rows);
    }
    const QStringList pages = Print(uR"(<table><tr><td>Item</td></tr><tr><td>%1</td><td>Nurse</td></tr>
        <tr class="sum"><td>Sum</td></tr></table>)"_s.arg(Lines(u"long"_s, 900)));
    CheckPaper(pages[0], {u"Item long line0."_s});
}

void TestPrintedPage::ALongNameLeavesTheFootItsTitle()
{
    const QString name = u"DELA CRUZ-VILLANUEVA, MARIA CONCEPCION IMMACULADA "_s;
    QPrinter printer;
    printer.setOutputFileName(m_pdf);
    Printout(Styled(u"<h1>DISCHARGE INSTRUCTIONS</h1>"_s), name.repeated(3) + u"  ·  Adm. no. 2600017"_s, {})
        .Print(printer);
    const QString page = PagesOf(m_pdf).value(0);
    CheckPaper(page.mid(page.indexOf(name.left(20))), {u"· Adm. no. 2600017 · DISCHARGE INSTRUCTIONS ·"_s});
}

void TestPrintedPage::TakesThePaperThatTheFormAsksFor()
{
    const auto millimetres = [](const QString &paper) {
        const Printout printout(uR"(<meta name="paper" content="%1">)"_s.arg(paper), {}, {});
        return printout.Paper().fullRect(QPageLayout::Millimeter).size().toSize();
    };
    QCOMPARE(millimetres({}), QSize(216, 279));
    QCOMPARE(millimetres(u"A4 landscape"_s), QSize(297, 210));
    QCOMPARE(millimetres(u"Statement"_s), QSize(140, 216));
    QCOMPARE(millimetres(u"100x150"_s), QSize(100, 150));
    QVERIFY_EXCEPTION_THROWN(millimetres(u"Napkin"_s), std::runtime_error);
}

void TestPrintedPage::AddsUpGroups()
{
    const QByteArray form = "{{#Groups}}{{Dept}}:{{#Rows}} {{Amount}}{{#Note}} ({{Note}}){{/Note}}{{/Rows}} = "
                            "{{SumAmount}} for {{SumQty}} in {{Count}}; {{/Groups}}{{TotalAmount}} for {{TotalQty}}";
    const auto print = [&](const QList<QVariantList> &rows) {
        Report report;
        report.AddGroups(u"Groups"_s, {{u"Dept"_s, u"Amount"_s, u"Qty"_s, u"Note"_s}, rows},
                         {.by = u"Dept"_s, .amounts = {u"Amount"_s}, .numbers = {u"Qty"_s}});
        return Fill(form, report.values);
    };
    const auto money = [](double amount) { return QVariant::fromValue(Money::FromDouble(amount)); };
    QCOMPARE(print({{u"XR"_s, money(8100), 1, u"STAT"_s}, {u"LB"_s, 0.5, 2, {}}, {u"XR"_s, money(-100), 0.5, {}}}),
             u"XR: 8,100.00 (STAT) -100.00 = 8,000.00 for 1.5 in 2; LB: 0.50 = 0.50 for 2 in 1; 8,000.50 for 3.5"_s);
    QCOMPARE(print({}), u"0.00 for 0"_s);
}

// A server stores a day as a moment at midnight
void TestPrintedPage::ADayHasNoTimeAndMidnightOne()
{
    const QDateTime midnight({2026, 3, 4}, {0, 0});
    Report report;
    report.AddRows(u"Rows"_s,
                   WithTimes({{u"Born"_s, u"Taken"_s, u"Typed"_s},
                              {{midnight, midnight, midnight}, {midnight, midnight.addSecs(60), midnight}}},
                             u"Typed"_s));
    QCOMPARE(Fill("{{#Rows}}{{Born}}|{{Taken}}|{{Typed}}\n{{/Rows}}", report.values),
             u"03/04/2026|03/04/2026 12:00:00 AM|03/04/2026 12:00:00 AM\n"
             "03/04/2026|03/04/2026 12:01:00 AM|03/04/2026 12:00:00 AM\n"_s);
}

void TestPrintedPage::ShowsAPicture()
{
    QImage graph(900, 300, QImage::Format_RGB32);
    graph.fill(Qt::red);
    const Printout printout(Fill(R"(<img src="{{Graph}}" width="300">)", {{u"Graph"_s, graph}}), {}, {});
    QImage page(printout.PageSize().toSize(), QImage::Format_RGB32);
    page.fill(Qt::white);
    QPainter painter(&page);
    printout.Paint(painter, 0);
    QCOMPARE(page.pixelColor(330, 130), Qt::red);
    QCOMPARE(page.pixelColor(360, 130), Qt::white);
}

void TestPrintedPage::EndsWhereNothingFitsOnAPage()
{
    QVERIFY_THROWS_EXCEPTION(std::runtime_error,
                             Printout(Lines(u"a"_s, 90), u"Name  ·  "_s + Lines(u"foot"_s, 3000), {}));
}

void TestPrintedPage::TellsWhenTheFileCannotBeWritten()
{
    for (const QString &file : {m_folder.filePath(u"missing/form.pdf"_s), u"/dev/full"_s}) {
        QPrinter printer;
        printer.setOutputFileName(file);
        QVERIFY_EXCEPTION_THROWN(Printout(u"text"_s, {}, {}).Print(printer), std::runtime_error);
    }
}

QTEST_MAIN(TestPrintedPage)
#include "TestPrintedPage.moc"
