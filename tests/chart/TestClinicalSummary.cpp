#include "Hospital.h"
#include "Nurse.h"
#include "Paper.h"
#include "chart/ClinicalSummary.h"
#include "chart/ClinicalSummaryPage.h"
#include "window/frmReportViewer.h"

#include <QTest>
#include <QTextDocument>

class TestClinicalSummary : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }
    void TellsOfOneAdmission();
    void TellsOfAVisitWithoutFindings();
    void PrintsOneAdmission();
    void ShowsThePickedAdmission();
};

namespace {

QStringList Lines(Hospital &hospital, const QString &admission)
{
    QTextDocument document;
    WriteClinicalSummary(hospital.Station(), admission, document);
    return document.toPlainText().split(u'\n');
}

}

void TestClinicalSummary::TellsOfOneAdmission()
{
    Hospital hospital;
    hospital.Inside().Query(
        u"UPDATE PATIENT_DATA..tbMaster SET LastName = 'ALPHABETICALLY LONG' WHERE HospNum = '410020'"_s);
    const QStringList lines = Lines(hospital, Trial::PastAdmissionOfBilled);

    QCOMPARE(lines[1], QString(27, u' ') + u"San Telmo General Hospital"_s);
    QCOMPARE(lines[3], QString(62, u' ') + u"Clinical Summary"_s);
    QCOMPARE(lines[5], u"Lastname   : ALPHABETICALLY LONG Age         : 35 yr/s    Admission Number : 2500020");
    QCOMPARE(lines[6], u"Firstname  : MARÍA JOSÉ      Sex         : Female     Hospital Number  : 410020");
    QVERIFY(lines.contains(u"Final Diagnosis      :     COMMUNITY ACQUIRED PNEUMONIA, LOW RISK, RESOLVED"));

    const qsizetype medicines = lines.indexOf(u"Medications :");
    QCOMPARE(lines[medicines + 1].left(42), u"       Rx Date          Brand Name        ");
    QVERIFY(lines[medicines + 2].contains(u"   AMOXICILLIN 500 MG CAPSULE         "));
    QVERIFY(lines[medicines + 3].contains(u"   PARACETAMOL 500 MG TABLET          "));
    QCOMPARE(lines[medicines + 4], u"");
    const qsizetype xrays = lines.indexOf(u"Xray Examinations :");
    QVERIFY(xrays > medicines && lines[xrays + 1].startsWith(u"          CHEST PA "));
    QVERIFY(lines[xrays + 2].startsWith(u"Hazy densities"));
    QVERIFY(lines.indexOf(u"Ultrasound Examinations :") > xrays);
    QVERIFY(!lines.contains(u"CT-Scan Examinations :"));
}

void TestClinicalSummary::TellsOfAVisitWithoutFindings()
{
    Hospital hospital;
    const QStringList lines = Lines(hospital, u"2400020B"_s);
    QVERIFY(lines[7].endsWith(u"Room/Ward Number : ER/OPD"));
    QVERIFY(lines.contains(u"Admitting Diagnosis  :     "));
    QCOMPARE(lines.mid(lines.indexOf(u"Final Diagnosis      :     BENIGN POSITIONAL VERTIGO") + 1), QStringList(6));

    QCOMPARE(Lines(hospital, u"9999999"_s).size(), 10);    // the heading alone
}

void TestClinicalSummary::PrintsOneAdmission()
{
    Hospital hospital;
    const QString page
        = OpenReport(hospital.Station(), ClinicalSummaryReport(hospital.Station(), Trial::PastAdmissionOfBilled));
    for (const QString &text :
         {u"LOW RISK, RESOLVED"_s, u"AMOXICILLIN 500 MG CAPSULE"_s, u"X-ray: CHEST PA"_s, u"Hazy densities"_s})
        QVERIFY2(page.contains(text), qPrintable(text));
    OpenReport(hospital.Station(), ClinicalSummaryReport(hospital.Station(), u"2400020B"_s));    // without any result
}

void TestClinicalSummary::ShowsThePickedAdmission()
{
    Hospital hospital;
    ClinicalSummaryPage page(hospital.Station(), hospital.Patient(Trial::Billed), ChartPage::Editable, nullptr);
    QVERIFY(!Find(page, u"cmdClinical_0"_s)->isEnabled());
    page.Load();
    auto &admissions = Find<ListGrid>(page, u"mshflexClin"_s);
    QCOMPARE(admissions.Count(), 3);
    QCOMPARE(admissions.Text(0, 0), Trial::Billed);
    QVERIFY(TextOf(page, u"lblClinHEad_9"_s).contains(u"Sampaguita"));

    Choose(page, u"mshflexClin"_s, 1);
    QVERIFY(TextOf(page, u"rtbClinical"_s).contains(u"Admission Number : 2500020"));
    admissions.SetCurrentRow(2);
    QCOMPARE(TextOf(page, u"rtbClinical"_s), u"");
    WhenAsked<frmReportViewer>([&](QWidget &viewer) {
        QCOMPARE(viewer.windowTitle(), u"Clinical Summary");
        CheckPaper(PaperText(viewer), {u"Admission no.: "_s + admissions.Text(2, 0)});
        Click(viewer, u"cmdClose"_s);
    });
    Click(page, u"cmdClinicalPrint"_s);

    hospital.Station().database.watch = [](const QString &statement) {
        if (statement.contains(u"Examinations"))
            throw DatabaseError(DatabaseError::Statement, u"No answer."_s);
    };
    ExpectMessage(u"No answer."_s);
    Click(page, u"cmdClinical_0"_s);
    QVERIFY(TextOf(page, u"rtbClinical"_s).contains(u"Admission Number : 2400020B"));
    QVERIFY(TextOf(page, u"rtbClinical"_s).endsWith(u"\nThis summary is incomplete."));
    ExpectMessage(u"No answer."_s);
    Click(page, u"cmdClinicalPrint"_s);    // and no half of a print
}

QTEST_MAIN(TestClinicalSummary)
#include "TestClinicalSummary.moc"
