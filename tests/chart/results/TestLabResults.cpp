#include "Results.h"
#include "SignAs.h"
#include "Stored.h"
#include "chart/results/frmSelectLabExam.h"
#include "components/results/LabPrints.h"
#include "platform/boxes/DateEdits.h"
#include "platform/look/Theme.h"
#include "platform/paper/Graph.h"
#include "startup/frmTransaction_UserValidation.h"

#include <QCheckBox>

class TestLabResults : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }
    void ViewsAnExamOrItsChargeSlip();
    void ObeysThePrintSwitches();
    void LogsWhoLooksAtTyv();
    void LaysOutEveryResultUnderItsDay();
    void OneExaminationOrOneRangeSharesALine();
    void DrawsAndPrintsTheTable();
    void ALongStayLosesNoValue();
    void TheTableShowsWholeDaysAndTheLatest();
    void TheTableIsPrintedWithoutABreakInAResult();
    void PaperHasPanicValuesAndTheTextBesideThem();
    void ThePickedRowStaysMarkedWhileAButtonHasTheKeys();
};

namespace {

const QString picture(QChar::ObjectReplacementCharacter);

void AnswerRange(int daysBack)
{
    WhenAsked<frmReport>([daysBack](QWidget &dialog) {
        auto &from = Find<DateEdit>(dialog, u"dtpFrom"_s);
        from.setDate(from.date().addDays(-daysBack));
        Click(dialog, u"cmdOption_0"_s);
    });
}

struct Value {
    QString code, exam, name, result, normalValue;
    QDateTime moment;
};

void Store(Hospital &hospital, const Value &value)
{
    static int request = 90000;
    ++request;
    hospital.Inside().Query(
        u"INSERT INTO LABORATORY..tbLabLogBook (RequestNum, IDNum, LabExamID, LabExam, SectionName, ResultDate) "
        "VALUES (?, ?, ?, ?, 'CHEMISTRY', ?)"_s,
        request, Trial::WithResults, value.code, value.exam, value.moment);
    hospital.Inside().Query(
        u"INSERT INTO LABORATORY..tbLabResult (RequestNum, LineNum, Exam, Result, NormalValue, isPanic) "
        "VALUES (?, 1, ?, ?, ?, 0)"_s,
        request, value.name, value.result, value.normalValue);
}

int LineOf(Results &page, const QString &name)
{
    const ListGrid &names = page.List(u"mshflexLabNames"_s);
    for (int row = 0; row < names.Count(); ++row) {
        if (names.Record(row).Trimmed(0) == name)
            return row;
    }
    return -1;
}

}

void TestLabResults::ViewsAnExamOrItsChargeSlip()
{
    Hospital hospital;
    Results page(hospital, u"STUDENT1"_s);
    page.Pick(u"mshflexLab"_s, u"SODIUM"_s);
    ExpectReport({u"ZAMORA"_s, u"Sodium 138 mmol/L 135 - 145"_s}, {u"Potassium"_s});
    Click(page, u"cmdLabView_0"_s);
    QVERIFY(!page.IsEnabled(u"cmdLabView_0"_s));
    ExpectReport({u"Sodium 138"_s, u"Potassium 4.2"_s, u"Platelet count 158"_s}, {u"Positive"_s});
    Click(page, u"cmdLabView_1"_s);

    hospital.Inside().Query(u"UPDATE LABORATORY..tbLabLogBook SET Reference = '' WHERE LabExamID = 'K'"_s);
    Click(page, u"cmdExitResultL_1"_s);
    page.Pick(u"mshflexLab"_s, u"POTASSIUM"_s);
    ExpectMessage(u"This result has no charge slip."_s);
    Click(page, u"cmdLabView_1"_s);

    Click(page, u"cmdExitResultL_1"_s);
    Click(page, u"cmdTabular"_s);
    Click(page, u"cmdTabular"_s);
    QVERIFY(!page.IsEnabled(u"cmdLabView_0"_s) && !page.IsEnabled(u"cmdLabView_1"_s)
            && !page.IsEnabled(u"cmdPrintTab"_s));

    Click(page, u"cmdTabular"_s);
    hospital.Inside().Query(u"DELETE FROM LABORATORY..tbLabLogBook"_s);
    Click(page, u"cmdExitResultL_1"_s);
    QVERIFY(page.List(u"mshflexLab"_s).isVisible() && !page.IsEnabled(u"cmdTabular"_s)
            && !page.IsEnabled(u"cmdPrintTab"_s));
}

void TestLabResults::ObeysThePrintSwitches()
{
    Hospital hospital;
    Printer printer;
    Results page(hospital);
    Settings &settings = page.Workstation().settings;
    const auto view = [&](const QString &exam, bool mayPrint, bool prints = false) {
        page.Pick(u"mshflexLab"_s, exam);
        ExpectPrintButton(mayPrint, prints);
        Click(page, u"cmdLabView_1"_s);
    };
    view(u"SODIUM"_s, true, true);    // not noted: "Y" would forbid the prints below
    settings.EnableOneTimeResultPrint = true;
    view(u"SODIUM"_s, false);
    settings.UseNewOneTimePrinting = settings.EnableLabPrintTagging = true;
    view(u"SODIUM"_s, true);
    view(u"SODIUM"_s, true, true);
    QCOMPARE(hospital.Value(u"SELECT COUNT(*) FROM LABORATORY..tbLabLogBook WHERE PrintedByStation = 'Y'"_s), u"3");
    view(u"SODIUM"_s, false);
    FailOn(page.Workstation(), u"MarkLabResultPrinted"_s);
    ExpectMessage(u"This was printed, but that could not be noted."_s);
    view(u"DENGUE"_s, true, true);
    settings.DisableLabPrintResult = true;
    view(u"DENGUE"_s, false);
    hospital.SetSite(Site::QRHC);
    view(u"DENGUE"_s, true);
}

void TestLabResults::LogsWhoLooksAtTyv()
{
    Hospital hospital;
    Results page(hospital);
    hospital.SetSite(Site::TYV);
    page.Pick(u"mshflexLab"_s, u"SODIUM"_s);
    WhenAsked<frmTransaction_UserValidation>([](QWidget &dialog) { dialog.close(); });
    Click(page, u"cmdLabView_0"_s);
    SignAs(u"NURSE2"_s);
    ExpectReport({u"Sodium"_s});
    Click(page, u"cmdLabView_0"_s);
    QCOMPARE(
        Stored(hospital, u"SELECT ChargeSlip, ViewKind, UserID, IDNum, RequestNum FROM STATION..TBVIEWRESULTHISTORY"_s),
        u"LB60132|Per exam|NURSE2|2600040|"_s + page.List(u"mshflexLab"_s).Selected()->Text(0));

    SignAs(u"HEAD1"_s);
    ExpectReport({u"Potassium"_s});
    Click(page, u"cmdLabView_1"_s);
    QCOMPARE(Stored(hospital,
                    u"SELECT ChargeSlip, ViewKind, RequestNum FROM STATION..TBVIEWRESULTHISTORY "
                    "WHERE UserID = 'HEAD1' AND ViewDate > DATEADD(minute, -5, GETDATE())"_s),
             u"LB60132|Per Chargeslip|");
}

void TestLabResults::LaysOutEveryResultUnderItsDay()
{
    Hospital hospital;
    hospital.Inside().Query(
        u"INSERT INTO LABORATORY..tbLabLogBook (RequestNum, IDNum, LabExamID, LabExam, SectionName, Report, ResultDate) VALUES (90001, '1', 'X', 'SAME', 'A', 'a', '2026-03-02 08:00'), (90002, '1', 'X', 'SAME', 'A', 'b', '2026-03-02 23:59'), (90003, '1', 'Y', 'SAME', 'B', 'c', '1926-03-02')"_s);
    const LabTable table = ReadLabTable(hospital.Station(), u"1"_s);
    QCOMPARE(table.days, (QList{QDate(1926, 3, 2), QDate(2026, 3, 2)}));
    QStringList lines;
    for (const LabTable::Line &line : table.lines)
        lines.append(line.name + u'|' + line.cells.value(table.days[0]).join(u", ") + u'|'
                     + line.cells.value(table.days[1]).join(u", "));
    QCOMPARE(lines, (QStringList{u"A||"_s, u"SAME||a, b"_s, u"B||"_s, u"SAME|c|"_s}));
}

void TestLabResults::OneExaminationOrOneRangeSharesALine()
{
    Hospital hospital;
    hospital.Inside().Query(u"DELETE FROM LABORATORY..tbLabLogBook"_s);
    const QDateTime morning({2026, 3, 2}, {6, 0});
    const QList<QStringList> values{{u"FBS"_s, u"FASTING SUGAR"_s, u"Glucose"_s, u"92"_s, u"70 - 110"_s},
                                    {u"CSF"_s, u"SPINAL FLUID"_s, u"Glucose"_s, u"61"_s, u"40 - 70"_s},
                                    {u"RBS"_s, u"RANDOM SUGAR"_s, u"Glucose"_s, u"104"_s, u"70 - 110"_s},
                                    {u"FBS"_s, u"FASTING SUGAR"_s, u"Glucose"_s, u"99"_s, u"74 - 106"_s},
                                    {u"URI"_s, u"URINALYSIS"_s, u"Colour"_s, u"Yellow"_s, u""_s},
                                    {u"FEC"_s, u"FECALYSIS"_s, u"Colour"_s, u"Brown"_s, u""_s},
                                    {u"URI"_s, u"URINALYSIS"_s, u"Colour"_s, u"Amber"_s, u""_s}};
    for (qsizetype i = 0; i < values.size(); ++i)
        Store(hospital, {values[i][0], values[i][1], values[i][2], values[i][3], values[i][4], morning.addSecs(i)});

    const LabTable table = ReadLabTable(hospital.Station(), Trial::WithResults);
    QStringList lines;
    for (const LabTable::Line &line : table.lines)
        lines.append(line.name + u'|' + line.cells.value(morning.date()).join(u", "));
    QCOMPARE(lines,
             (QStringList{u"CHEMISTRY|"_s, u"Colour, URINALYSIS|Yellow, Amber"_s, u"Colour, FECALYSIS|Brown"_s,
                          u"Glucose, FASTING SUGAR / RANDOM SUGAR|92, 104, 99"_s, u"Glucose, SPINAL FLUID|61"_s}));
    QCOMPARE(LabGraphReport(table, u"CSF"_s).values[u"Values"_s].toList().size(), 1);
}

void TestLabResults::DrawsAndPrintsTheTable()
{
    Hospital hospital;
    hospital.Inside().Query(
        u"UPDATE LABORATORY..tbLabResult SET NormalValue = 'Male 13.0 - 17.0, Female 12.0 - 15.0' WHERE Exam = 'Sodium'"_s);
    Results page(hospital);
    page.Open(u"mshflexLab"_s);
    Click(page, u"cmdTabular"_s);
    QVERIFY(page.List(u"mshflexLabNames"_s).Text(LineOf(page, u"Sodium"_s), 1).contains(u"Female 12.0 - 15.0"));
    ExpectMessage(u"View Graph?"_s);
    ExpectReport({u"Positive"_s}, {picture});
    ClickRow(page, u"mshflexLabNames"_s, LineOf(page, u"DENGUE NS1 ANTIGEN"_s));
    ExpectMessage(u"View Graph?"_s);
    ExpectReport({u"ZAMORA"_s, u"12.0 - 16.0 g/dL "_s + picture, u"150 - 400 x10^9/L "_s + picture, u"M 62 "_s},
                 {u"Sodium"_s});
    ClickRow(page, u"mshflexLabTabular"_s, LineOf(page, u"Platelet count"_s));

    hospital.Inside().Query(u"UPDATE BUILD_FILE..tbCoLabExam SET Status = 'I' WHERE LabExamID = 'NA'"_s);
    AnswerRange(100);
    WhenAsked<frmSelectLabExam>([](QWidget &chooser) {
        ExpectReport({u"admission 2500040"_s, u"Platelet count 186"_s, u"Platelet count 226"_s, u"Positive"_s,
                      u"Blood type: O+"_s});
        Click(chooser, u"cmdView"_s);
        QTest::mouseClick(Find(chooser, u"chkAllExams"_s), Qt::LeftButton, {}, {8, 8});
        TypeKeys(chooser, u"K"_s);
        Click(chooser, u"cmdSearchExam"_s);
        QCOMPARE(TextOf(chooser, u"txtExam"_s), u"POTASSIUM");
        ExpectReport({u"Potassium 3.2"_s}, {u"Platelet"_s, u"Positive"_s});
        Click(chooser, u"cmdView"_s);
        Type(chooser, u"txtCode"_s, u"plt"_s);    // a value of the blood counts
        ExpectReport({u"Platelet count 226"_s}, {u"Hemoglobin"_s, u"Potassium"_s});
        Click(chooser, u"cmdView"_s);
        Type(chooser, u"txtCode"_s, u"na"_s);    // which the laboratory no longer offers
        ExpectReport({u"Sodium 138"_s}, {u"Potassium"_s});
        Click(chooser, u"cmdView"_s);
        Type(chooser, u"txtCode"_s, u"xyz"_s);
        ExpectMessage(u"Code does not exist."_s);
        Click(chooser, u"cmdView"_s);
        Click(chooser, u"cmdCancel"_s);
    });
    Click(page, u"cmdPrintTab"_s);

    page.Workstation().settings.LabTabularSelection = false;
    AnswerRange(30);
    ExpectReport({u"Platelet count 226"_s}, {u"2500040"_s});
    Click(page, u"cmdPrintTab"_s);

    page.Workstation().settings.HistoricalUseLabFormat = false;
    ExpectReport({u"CLINICAL CHEMISTRY"_s, u"Potassium 3.5 - 5.1 mmol/L 4.2"_s, u"3.2, 4.2"_s, u"SEROLOGY"_s});
    Click(page, u"cmdPrintTab"_s);

    // It came while she looked at the table
    Store(hospital, {u"K"_s, u"POTASSIUM"_s, u"Potassium"_s, u"6.9"_s, {}, hospital.Inside().Now()});
    ExpectReport({u"6.9"_s});
    Click(page, u"cmdPrintTab"_s);
    ExpectMessage(u"View Graph?"_s);
    ExpectReport({u"Potassium"_s, u"6.9"_s});
    ClickRow(page, u"mshflexLabNames"_s, LineOf(page, u"Potassium"_s));
}

void TestLabResults::ALongStayLosesNoValue()
{
    Hospital hospital;
    hospital.Inside().Query(u"DELETE FROM LABORATORY..tbLabLogBook"_s);
    hospital.Set(u"HistoricalUseLabFormat"_s, u"0"_s);
    Graph::Curve curve;
    for (int i = 0; i < 48; ++i) {    // eight on the first day, then one a day
        const QDateTime moment
            = i < 8 ? QDateTime({2026, 3, 1}, {i, 0}) : QDateTime({2026, 3, 1}, {6, 0}).addDays(i - 7);
        Store(hospital, {u"NA"_s, u"SODIUM"_s, u"Sodium"_s, QString::number(110 + i), u"135 - 145"_s, moment});
        curve.points.append({moment, 110.0 + i});
    }
    Results page(hospital);
    page.Open(u"mshflexLab"_s);
    Click(page, u"cmdTabular"_s);
    const QString firstDay = u"110, 111, 112, 113, 114, 115, 116, 117"_s;
    QCOMPARE(page.List(u"mshflexLabTabular"_s).Text(1, 0), firstDay);
    QCOMPARE(page.List(u"mshflexLabTabular"_s).Text(1, 40), u"157");
    ExpectReport({firstDay + u" 118"_s, u"04/09/26 04/10/26 CHEMISTRY Sodium 135 - 145 153 154 155 156 157"_s});
    Click(page, u"cmdPrintTab"_s);

    ExpectMessage(u"View Graph?"_s);
    ExpectReport({u"03/01/2026 12:00:00 AM 110"_s, u"04/10/2026 06:00:00 AM 157"_s});
    ClickRow(page, u"mshflexLabNames"_s, 1);
    const Report graphs = LabGraphReport(ReadLabTable(page.Workstation(), Trial::WithResults), u"NA"_s);
    const QVariantHash sodium = graphs.values[u"Values"_s].toList().value(0).toHash();
    QCOMPARE(sodium[u"Graph"_s].value<QImage>(), DrawGraph({.curves = {curve}, .band = Graph::Band{135, 145}}));
}

void TestLabResults::TheTableShowsWholeDaysAndTheLatest()
{
    Hospital hospital;
    const QDateTime first({2026, 3, 1}, {6, 0});
    const auto store = [&](int day) {
        Store(hospital,
              {u"FBS"_s, u"FASTING SUGAR"_s, u"Glucose"_s, QString::number(240 + day), {}, first.addDays(day)});
    };
    hospital.Inside().Query(u"DELETE FROM LABORATORY..tbLabLogBook"_s);
    for (int day = 0; day < 30; ++day)
        store(day);
    Results page(hospital);
    page.Open(u"mshflexLab"_s);
    Click(page, u"cmdTabular"_s);
    ListGrid &days = page.List(u"mshflexLabTabular"_s);
    const auto isLatestShown = [&](int latest) {
        return days.columnViewportPosition(latest) + days.columnWidth(latest) <= days.viewport()->width();
    };
    for (const int width : {1120, 1083, 1000}) {
        page.resize(width, 470);
        QTest::qWait(1);
        QTRY_VERIFY(isLatestShown(29));
        days.setFocus();
        for (int step = 0; step < 3; ++step) {
            QCOMPARE(days.columnViewportPosition(days.columnAt(0)), 0);
            QTest::keyClick(&days, Qt::Key_Left);
        }
        QTest::keyClick(&days, Qt::Key_Right);
        QTest::keyClick(&days, Qt::Key_Right);
        QTest::keyClick(&days, Qt::Key_Right);
    }
    store(30);
    Store(hospital,
          {u"FBS"_s, u"FASTING SUGAR"_s, u"Remark"_s, u"hemolysed, please repeat it"_s, {}, first.addDays(30)});
    Click(page, u"cmdExitResultL_1"_s);
    for (int visit = 0; visit < 3; ++visit) {
        QTRY_VERIFY(isLatestShown(30));
        QCOMPARE(days.columnViewportPosition(days.columnAt(0)), 0);
        Click(page, u"cmdTabular"_s);    // to the list and back
        Click(page, u"cmdTabular"_s);
        QTest::qWait(1);
    }
}

void TestLabResults::TheTableIsPrintedWithoutABreakInAResult()
{
    Hospital hospital;
    hospital.Set(u"HistoricalUseLabFormat"_s, u"0"_s);
    hospital.Inside().Query(u"DELETE FROM LABORATORY..tbLabLogBook"_s);
    for (int day = 0; day < 6; ++day) {
        const QDateTime moment = QDateTime({2026, 3, 1}, {6, 0}).addDays(day);
        Store(hospital,
              {u"PLT"_s, u"PLATELETS"_s, u"Platelets"_s, u"170,000,000"_s, u"150,000,000 - 400,000,000"_s, moment});
        Store(hospital, {u"HIV"_s, u"SCREENING"_s, u"Screening"_s, u"NONREACTIVE"_s, {}, moment});
    }
    const QString culture = u"Light growth of mixed flora; repeat"_s;
    Store(hospital, {u"CUL"_s, u"CULTURE"_s, u"Culture"_s, culture, {}, QDateTime({2026, 3, 2}, {6, 0})});
    Results page(hospital);
    page.Open(u"mshflexLab"_s);
    Click(page, u"cmdTabular"_s);
    ExpectReport({u"03/04/26 CHEMISTRY Culture see below 03/02/26: "_s + culture,
                  u"Normal values 03/05/26 03/06/26 CHEMISTRY"_s});
    Click(page, u"cmdPrintTab"_s);
}

void TestLabResults::PaperHasPanicValuesAndTheTextBesideThem()
{
    Hospital hospital;
    hospital.Inside().Query(
        u"UPDATE LABORATORY..tbLabResult SET isPanic = 1 WHERE Exam = 'Potassium' AND Result = '3.2'"_s);
    hospital.Inside().Query(
        u"UPDATE LABORATORY..tbLabLogBook SET Report = 'Hemolysed; repeat', Reference = 'LB60084' WHERE LabExamID = 'K'"_s);
    const QStringList paper{u"Potassium 3.2 (panic) mmol/L 3.5 - 5.1 Hemolysed; repeat"_s, u"Potassium 4.2 mmol/L"_s};
    Results page(hospital);
    page.Workstation().settings.LabTabularSelection = false;
    page.Pick(u"mshflexLab"_s, u"POTASSIUM"_s);
    ExpectReport(paper);
    Click(page, u"cmdLabView_1"_s);
    Click(page, u"cmdTabular"_s);
    AnswerRange(30);
    ExpectReport(paper);
    Click(page, u"cmdPrintTab"_s);
    page.Workstation().settings.HistoricalUseLabFormat = false;
    ExpectReport({u"POTASSIUM, remarks Hemolysed; repeat Hemolysed; repeat, Hemolysed; repeat Sodium"_s});
    Click(page, u"cmdPrintTab"_s);
}

void TestLabResults::ThePickedRowStaysMarkedWhileAButtonHasTheKeys()
{
    Hospital hospital;
    Results page(hospital);
    page.Pick(u"mshflexLab"_s, u"SODIUM"_s);
    Press(page, Qt::Key_Tab);
    ListGrid &list = page.List(u"mshflexLab"_s);
    QVERIFY(!list.hasFocus());
    QCOMPARE(list.viewport()->grab().toImage().pixelColor(5, list.rowViewportPosition(list.CurrentRow())),
             Color::Muted);
}

QTEST_MAIN(TestLabResults)
#include "TestLabResults.moc"
