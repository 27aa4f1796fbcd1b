#include "Results.h"
#include "census/alerts/frmAutoPrint.h"

#include <QPushButton>

class TestVerifiedResults : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }
    void PrintsUntilNothingIsLeft();
    void PrintsAllEachForItsOwnPatient();
    void MarksOnlyWhatWasPrintedOrDoesNotExist();
    void AResultWithoutItsAdmissionIsPrintedToo();
    void AListThatFailedIsNotAnEmptyOne();
    void TakesTheNextNameBehindAPrint();
};

namespace {

// The one fresh result of each department is left waiting
void LeaveFour(Hospital &hospital)
{
    hospital.Inside().Query(
        u"INSERT INTO STATION..tbResultPrinted SELECT RequestNum, GETDATE() FROM STATION..tbNurseCommunicationFile WHERE IDNum <> ?"_s,
        Trial::WithResults);
}

int Waiting(Hospital &hospital)
{
    return hospital.Inside().Call(u"STATION..sp_Nurse_Get_ResultsAutoPrint"_s, u"3W"_s).Count();
}

void InWindow(Station &station, const std::function<void(QWidget &)> &action)
{
    WhenAsked<frmAutoPrint>(action);
    frmAutoPrint(station, nullptr).exec();
}

}

void TestVerifiedResults::PrintsUntilNothingIsLeft()
{
    Hospital hospital;
    LeaveFour(hospital);
    Printer printer;
    InWindow(hospital.Station(u"3W"_s, u"STUDENT1"_s), [&](QWidget &window) {
        QVERIFY(!Find(window, u"cmdPrint"_s)->isEnabled());
        QVERIFY(Find<ListGrid>(window, u"grdResults"_s).Text(0, VerifiedColumn::Verified).endsWith(u'M'));
        ClickRow(window, u"grdResults"_s, 0);
        Click(window, u"cmdPrint"_s);
        ClickRow(window, u"mshflexRadiology_0"_s, 0);
        Click(window, u"cmdPrint"_s);
        Press(window, Qt::Key_Return);    // where the emptied list leaves only tabs to come to
        Click(window, u"cmdAll"_s);       // of the emptied list
        QCOMPARE(Waiting(hospital), 2);
        Click(window, u"cmdAll"_s);
        ExpectMessage(u"No results are available for printing."_s);
        Click(window, u"cmdAll"_s);
    });
    QCOMPARE(printer.printed.size(), 4);
    const QStringList results{u"Platelet count"_s, u"Small pleural effusion"_s, u"CT-SCAN SECTION"_s,
                              u"Thickened gallbladder"_s};
    for (int i = 0; i < 4; ++i)
        CheckPaper(printer.printed[i].simplified(),
                   {results[i], u"ZAMORA, LUZ AQUINO"_s, u"410040"_s, u"Room: 301"_s, u"Herrera, Monica"_s});
    const Patient patient = hospital.Patient(Trial::WithResults);
    CheckPaper(printer.printed[1].simplified(),
               {u"Age / sex: %1 "_s.arg(patient.age.section(u' ', 0, 0)), u"Alvarado, Renato Reyes Radiologist"_s});
    QCOMPARE(hospital.Value(u"SELECT COUNT(*) FROM LABORATORY..tbLabLogBook WHERE PrintedByStation = 'Y'"_s), u"0");

    ExpectMessage(u"No results are available for printing."_s);
    frmAutoPrint(hospital.Station(), nullptr).exec();
}

// Also at the hospital where a single result is shown first
void TestVerifiedResults::PrintsAllEachForItsOwnPatient()
{
    Hospital hospital;
    hospital.SetSite(Site::TYV);
    const Result waiting = hospital.Inside().Call(u"STATION..sp_Nurse_Get_LabAutoPrint"_s, u"3W"_s);
    QVERIFY(waiting.Count() > 1);
    const int others = Waiting(hospital) - waiting.Count();
    Printer printer;
    InWindow(hospital.Station(), [](QWidget &window) {
        TypeKeys(window, u"\n\n"_s);    // before she has chosen a result
        window.close();
    });
    QVERIFY(printer.printed.isEmpty());
    InWindow(hospital.Station(), [](QWidget &window) {
        Click(window, u"cmdAll"_s);
        window.close();
    });
    QCOMPARE(Waiting(hospital), others);
    QCOMPARE(printer.printed.size(), waiting.Count());
    for (const Row &result : waiting)
        CheckPaper(printer.printed.takeFirst().simplified(),
                   {result.Text(VerifiedColumn::Admission), result.Text(VerifiedColumn::Exam),
                    result.Text(VerifiedColumn::ChargeSlip)});
}

void TestVerifiedResults::MarksOnlyWhatWasPrintedOrDoesNotExist()
{
    Hospital hospital;
    LeaveFour(hospital);
    PrintToFile(u"/no/such/folder/print.pdf"_s);
    InWindow(hospital.Station(), [&](QWidget &window) {
        auto &tabs = Find<QTabWidget>(window, u"tabViewResults"_s);
        for (const int tab : {0, 1}) {
            tabs.setCurrentIndex(tab);
            ExpectMessage(u"Please notify"_s);
            Click(window, u"cmdAll"_s);
        }
        QCOMPARE(Waiting(hospital), 4);

        hospital.Inside().Query(u"DELETE FROM RADIOLOGY..tbXRResult"_s);
        tabs.setCurrentIndex(1);
        ExpectMessage(u"ZAMORA, LUZ AQUINO, CHEST LATERAL DECUBITUS"_s);
        Click(window, u"cmdAll"_s);
        QCOMPARE(Waiting(hospital), 3);

        hospital.SetSite(Site::TYV);
        ClickRow(window, u"grdResults"_s, 0);
        ExpectReport({u"Platelet count"_s});
        Click(window, u"cmdPrint"_s);
        QCOMPARE(Waiting(hospital), 2);
        window.close();
    });
    PrintToFile({});
}

void TestVerifiedResults::AResultWithoutItsAdmissionIsPrintedToo()
{
    Hospital hospital;
    LeaveFour(hospital);
    for (const QString &table : {u"STATION..tbNurseCommunicationFile"_s, u"LABORATORY..tbLabLogBook"_s})
        hospital.Inside().Query(u"UPDATE %1 SET IDNum = 'GONE' WHERE IDNum = ?"_s.arg(table), Trial::WithResults);
    Printer printer;
    InWindow(hospital.Station(), [&](QWidget &window) {
        ClickRow(window, u"grdResults"_s, 0);
        Click(window, u"cmdPrint"_s);
        window.close();
    });
    QCOMPARE(Waiting(hospital), 3);
    QCOMPARE(printer.printed.size(), 1);
    CheckPaper(printer.printed[0], {u"ZAMORA, LUZ AQUINO"_s, u"GONE"_s, u"Platelet count"_s});
}

void TestVerifiedResults::AListThatFailedIsNotAnEmptyOne()
{
    Hospital hospital;
    Station &station = hospital.Station(u"PED"_s, u"HEAD1"_s);
    FailOn(station, u"LabAutoPrint"_s);
    ExpectMessage(u"The server is busy."_s);
    InWindow(station, [](QWidget &window) {
        QVERIFY(Find<ListGrid>(window, u"grdResults"_s).EmptyText().contains(u"could not be read"));
        window.close();
    });
}

void TestVerifiedResults::TakesTheNextNameBehindAPrint()
{
    Hospital hospital;
    hospital.Inside().Query(
        u"UPDATE STATION..tbNurseCommunicationFile SET ResultDate = GETDATE() WHERE RevenueID = 'XR' AND IDNum = ?"_s,
        Trial::WithResults);
    Printer printer;
    InWindow(hospital.Station(), [&](QWidget &window) {
        auto &list = Find<ListGrid>(window, u"mshflexRadiology_0"_s);
        Find<QTabWidget>(window, u"tabViewResults"_s).setCurrentWidget(&list);
        list.setFocus();
        TypeKeys(window, u"herrera"_s);    // her doctor
        QVERIFY(!Find(window, u"cmdPrint"_s)->isEnabled());
        Press(window, Qt::Key_Down);
        TypeKeys(window, u"zamora\t\t\n"_s);
        QCOMPARE(printer.printed.size(), 1);
        TypeKeys(window, u"\n"_s);    // one too many
        QCOMPARE(window.focusWidget(), &list);
        window.close();
    });
}

QTEST_MAIN(TestVerifiedResults)
#include "TestVerifiedResults.moc"
