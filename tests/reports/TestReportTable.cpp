#include "ReportDoors.h"
#include "chart/StatementOfAccount.h"
#include "chart/notes/NursesNotesPage.h"
#include "chart/profile/PatientProfilePage.h"
#include "chart/vitals/VitalSignsPage.h"
#include "components/results/ImagingResult.h"
#include "components/results/ResultViewing.h"
#include "dialogs/frmReportDate.h"
#include "meds/MedicationSheet.h"
#include "meds/frmStockMonitoring.h"
#include "nursing/fluids/frmFluid.h"
#include "nursing/supervisor/frmDailyMonitoring.h"
#include "platform/paper/PrintoutView.h"
#include "reports/ReportTable.h"
#include "startup/frmSupervisorAccessCode.h"

#include <QScrollBar>
#include <QTest>

namespace {

void Cancel(QWidget &dialog)
{
    Press(dialog, Qt::Key_Escape);
}

QStringList Entries(const QMenu &menu)
{
    QStringList entries;
    for (const QAction *entry : menu.actions()) {
        if (!entry->isSeparator())
            entries.append(entry->text() + (entry->menu() ? u": "_s + Entries(*entry->menu()).join(u", "_s) : u""_s));
    }
    return entries;
}

QStringList MenuEntries(Station &station)
{
    frmPatientList census(station);
    const auto &menu = Find<QMenu>(census, u"mnuMainReports"_s);
    return menu.menuAction()->isVisible() ? Entries(menu) : QStringList();
}

void AnswerPrompts(const ReportCommand &command)
{
    if (command.needsSupervisor)
        WhenAsked<frmSupervisorAccessCode>(LogInAs(u"HEAD1"_s));
    if (command.asksLocation)
        AnswerPicker(u"SUPPLIES"_s);
    if (command.asksItem)
        AnswerPicker(u"ALCOHOL"_s);
    if (command.period == Period::Range)
        AnswerRange();
    else if (command.period != Period::Today)
        WhenAsked<frmReportDate>([](QWidget &dialog) { Click(dialog, u"cmdOK"_s); });
}

void ExpectOutcome(const ReportCommand &command, const Patient &patient)
{
    if (command.type == ReportType::StockMonitoring)
        WhenAsked<frmStockMonitoring>(Cancel);
    else if (command.open)
        WhenAsked<frmDailyMonitoring>(Cancel);
    else if (command.isForPatient)
        ExpectReport({patient.name, patient.admission});
    else
        ExpectReport({command.isForAllStations ? u"All stations"_s : u"3 West Medical"_s, u"by Villareal, Consuelo"_s},
                     {u"There is nothing to list."_s});
}

}

class TestReportTable : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }
    void RunsEveryRowAtItsSite();
    void GivesEachTypeItsLists();
    void BuildsTheMenuFromTheHospitalsList();
    void TakesThePatientWhoWasPickedNotTheOneUnderTheMouse();
    void NamesTheRoomInWhichThePatientLiesNow();
    void StopsAtARefusalACancelledPromptOrAFailure();
    void AsksTheServerForTodayAndCoversAWholeMonth();
    void GoesToAGroupOfTheOutline();
    void TitlesItsWindowsAndDatesThePage();
};

void TestReportTable::RunsEveryRowAtItsSite()
{
    Hospital hospital;
    Station &station = hospital.Station(u"3W"_s, u"HEAD1"_s);
    const Patient patient = hospital.Patient(Trial::WithIssuedItems);
    hospital.Inside().Query(
        u"INSERT INTO DOCTORS..DOC_ORDERS (IDNum, DoctorID, OrderDate, DocOrder) VALUES (?, 'D001', GETDATE(), 'REST')"_s,
        patient.admission);
    QSet<const ReportCommand *> done;
    for (const std::optional<Site> site :
         {std::optional<Site>(), {Site::QRHC}, {Site::XJ}, {Site::YOF}, {Site::VARPE}}) {
        hospital.SetSite(site);
        station.settings.ShowNewFormatIncomeReport = site.has_value();
        frmPatientList census(station);
        ClickRow(census, u"mshPxList"_s, CensusRow(census, patient.admission));
        RequestStatusPage chart(station, patient, ChartPage::Editable, nullptr);
        chart.Load();
        for (const ReportCommand &command : ReportCommands()) {
            if (done.contains(&command) || !command.IsOffered(station.settings))
                continue;
            done.insert(&command);
            AnswerPrompts(command);
            ExpectOutcome(command, patient);
            if (command.door == Door::ChartList)
                ChooseReport(chart, ListedName(hospital, *command.type));
            else if (command.type)
                PickReport(census, ListedName(hospital, *command.type));
            else if (command.door == Door::ReportsMenu)
                PickReport(census, command.item.name);
            else
                RunReport(station, &census, command, patient);
            CheckExpectations();
            QVERIFY2(!QTest::currentTestFailed(), qPrintable(command.form));
        }
    }
    QCOMPARE(done.size(), ReportCommands().size());
}

void TestReportTable::GivesEachTypeItsLists()
{
    const QSet<int> nowhere{-1, 11, 12, 22, 23, 27, 34};
    for (const QString &site : {u""_s, u"QRHC"_s}) {
        Settings settings;
        settings.SiteCode = site;
        for (int type = -1; type <= 34; ++type) {
            const auto isIn = [&](Door list) { return FindReport(settings, list, ReportType(type)) != nullptr; };
            QVERIFY2(isIn(Door::CensusList) != (nowhere + QSet{4, 5}).contains(type), QByteArray::number(type));
            QVERIFY2(isIn(Door::ChartList) != (nowhere + QSet{15, 31, 32, 33}).contains(type),
                     QByteArray::number(type));
        }
    }
}

void TestReportTable::BuildsTheMenuFromTheHospitalsList()
{
    Hospital hospital;
    Station &station = hospital.Station();
    hospital.Inside().Query(
        u"DELETE FROM STATION..tbNurse_ReportList; "
        "INSERT INTO STATION..tbNurse_ReportList (ReportType, ReportName, RecordStatus) VALUES (30, 'Sent & done', 1), "
        "(NULL, 'Empty', 1), (11, 'Idle', 1), (4, 'Medicines', 1), (5, 'Supplies', 1), "
        "(8, 'Income', 1), (30, 'Done', 1), (31, 'Off', 0)"_s);
    const QString precautions = u"Precaution Report: All Station, Current Station"_s;
    QCOMPARE(
        MenuEntries(station),
        (QStringList{u"Done"_s, u"Idle"_s, u"Sent && done"_s, u"Income Report (Detailed): New Format, Old Format"_s,
                     u"Income Report(Summary): New Format, Old Format"_s, u"Inventory Monitoring"_s,
                     u"List of Procedures and Supplies/Drugs"_s, u"Nurse Supervisor Daily Monitoring"_s, precautions,
                     u"Inventory Stock Monitoring"_s}));

    RequestStatusPage chart(station, hospital.Patient(Trial::Ordinary), ChartPage::Editable, nullptr);
    chart.Load();
    QCOMPARE(Find<ListGrid>(chart, u"mshflexReports"_s).Count(), 6);
    ChooseReport(chart, u"Idle"_s);
    frmPatientList census(station);
    PickReport(census, u"Idle"_s);

    station.settings = {};
    station.settings.HideProcedureSuppliesRpt = true;
    const QStringList listed{u"Done"_s, u"Idle"_s, u"Income"_s, u"Sent && done"_s};
    QCOMPARE(MenuEntries(station), listed);
    station.settings.SiteCode = u"XJ"_s;
    QCOMPARE(MenuEntries(station), listed + QStringList{u"Drug/Supplies Consumption Report"_s});
    station.settings.SiteCode = u"YOF"_s;
    QCOMPARE(MenuEntries(station), listed + QStringList{u"List of Doctors: Active Doctors, Inactive Doctors"_s});

    hospital.Inside().Query(u"UPDATE STATION..tbNurse_ReportList SET RecordStatus = 0"_s);
    QCOMPARE(MenuEntries(station), QStringList());
}

void TestReportTable::TakesThePatientWhoWasPickedNotTheOneUnderTheMouse()
{
    Hospital hospital;
    frmPatientList census(hospital.Station());
    census.show();
    auto &list = Find<ListGrid>(census, u"mshPxList"_s);
    const auto admission = [&](int row) { return list.Record(row).Trimmed(CensusColumn::Admission); };
    const auto printFromTheTop = [&] {
        for (int row = 2; row >= 0; --row) {
            const QPoint point(60, list.rowViewportPosition(row) + 5);
            QTest::mouseMove(census.windowHandle(), list.viewport()->mapTo(&census, point));
        }
        PickReport(census, u"Processed Requests"_s);
    };
    ExpectMessage(u"Please select patient."_s);
    printFromTheTop();

    ClickRow(census, u"mshPxList"_s, 4);
    ExpectReport({admission(4)}, {admission(0)});
    printFromTheTop();

    QTest::keyClick(&list, Qt::Key_Down);
    ExpectReport({admission(5)}, {admission(0), admission(4)});
    printFromTheTop();

    // Who unlocks has picked nobody yet
    WhenAsked("frmStandBy", [](QWidget &lock) {
        Type(lock, u"txtUserID"_s, u"NURSE2"_s);
        Type(lock, u"txtAccessCode"_s, u"trial"_s);
        Click(lock, u"cmdUnlock"_s);
    });
    census.findChild<QAction *>(u"mnuLock"_s)->trigger();
    ExpectMessage(u"Please select patient."_s);
    printFromTheTop();

    Type(census, u"txtSearch_2"_s, admission(4));
    ExpectMessage(u"Please select patient."_s);    // the one that she looks for was not searched yet
    PickReport(census, u"Processed Requests"_s);
    Press(census, Qt::Key_Return);
    QCOMPARE(list.Count(), 1);
    ExpectReport({admission(0)});    // the only hit
    PickReport(census, u"Processed Requests"_s);
    ClickRow(census, u"mshflexNewAdmission"_s, 0);
    ExpectMessage(u"Please select patient."_s);    // nor is it the one picked before she clicked a new admission
    PickReport(census, u"Processed Requests"_s);

    Type(census, u"txtSearch_2"_s, u"NOBODY"_s);
    Press(census, Qt::Key_Return);
    hospital.SetSite(Site::QRHC);
    ExpectMessage(u"Please select patient."_s);
    PickReport(census, u"Requests and Orders"_s);
    ExpectMessage(u"Please select patient from the list."_s);
    PickReport(census, u"Room Transfers of a Patient"_s);
}

// Another station has moved him while his chart stood open
void TestReportTable::NamesTheRoomInWhichThePatientLiesNow()
{
    Hospital hospital;
    Station &station = hospital.Station();
    const Patient patient = hospital.Patient(Trial::WithResults);
    RequestStatusPage reports(station, patient, ChartPage::Editable, nullptr);
    VitalSignsPage signs(station, patient, ChartPage::Editable, nullptr);
    NursesNotesPage notes(station, patient, ChartPage::ReadOnly, nullptr);
    PatientProfilePage profile(station, patient, ChartPage::Editable, nullptr);
    frmFluid fluids(station, patient, nullptr);
    for (ChartPage *page : QList<ChartPage *>{&reports, &signs, &notes, &profile})
        page->Load();
    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatient SET RoomID = '318' WHERE IDNum = ?"_s, patient.admission);

    const QStringList room{u"Room: 318"_s};
    ExpectReport(room);
    ChooseReport(reports, ListedName(hospital, ReportType::PostedMedicines));
    ExpectReport(room);
    Click(signs, u"cmdPrintVitalSigns"_s);
    ExpectReport(room);
    ClickRow(notes, u"mshflexPrevNotes"_s, 0);
    Click(notes, u"cmdNotesPrint"_s);
    ExpectReport(room);
    Click(notes, u"cmdPrintAll"_s);
    ExpectReport(room);
    Click(profile, u"cmdPrintPhysicalExam"_s);
    ExpectReport(room);
    Click(fluids, u"Command1_1"_s);
    ExpectReport(room);
    ShowStatementOfAccount(station, nullptr, patient);
    ExpectReport(room);
    ShowReport(station, nullptr, MedicationSheet(station, patient), {});
    ExpectReport(room);
    ResultViewing{station, nullptr, patient}.Show({u"AbdominalGirth"_s}, {});
    const QString xray = hospital.Value(u"SELECT RequestNum FROM STATION..tbNurseCommunicationFile "
                                        "WHERE IDNum = ? AND RevenueID = 'XR' AND ResultDate IS NOT NULL"_s,
                                        patient.admission);
    ExpectReport(room);
    ShowReport(station, nullptr, StageImagingResult(station, patient, Imaging::Xray, {xray, {}, {}, {}}).value(), {});
}

void TestReportTable::StopsAtARefusalACancelledPromptOrAFailure()
{
    Hospital hospital;
    hospital.SetSite(Site::XJ);
    Station &station = hospital.Station();
    frmPatientList census(station);
    ExpectMessage(u"Sorry, you don't have access right to view Detailed Income Report."_s);
    PickReport(census, u"mnuYOFDetailedNew"_s);
    WhenAsked<frmReport>(Cancel);
    PickReport(census, u"Income Report (Monthly)"_s);    // which needs no right
    hospital.Inside().Query(u"UPDATE STATION..tbNurseUserRights SET EmployeeRights = '|18'"_s);
    ExpectMessage(u"Sorry, you don't have access right to view Summary Income Report."_s);
    PickReport(census, u"mnuYOFSummaryOld"_s);
    WhenAsked<frmReport>(Cancel);
    PickReport(census, u"mnuYOFDetailedOld"_s);

    QString failing = u"InventoryMonitoring"_s;
    station.database.watch = [&](const QString &statement) {
        if (statement.contains(failing, Qt::CaseInsensitive))
            throw DatabaseError(DatabaseError::Statement, u"The server is busy."_s);
    };
    WhenAsked<frmSearch>(Cancel);
    PickReport(census, u"mnuInventoryMonitoring"_s);
    AnswerPicker(u"SUPPLIES"_s);
    WhenAsked<frmReport>(Cancel);
    PickReport(census, u"mnuInventoryMonitoring"_s);
    AnswerPicker(u"SUPPLIES"_s);
    WhenAsked<frmSearch>(Cancel);
    PickReport(census, u"mnuDrugConsumption"_s);
    AnswerPicker(u"SUPPLIES"_s);
    AnswerPicker(u"ALCOHOL"_s);
    WhenAsked<frmReport>(Cancel);
    PickReport(census, u"mnuDrugConsumption"_s);

    AnswerPicker(u"SUPPLIES"_s);
    AnswerRange();
    ExpectMessage(u"The server is busy."_s);
    PickReport(census, u"mnuInventoryMonitoring"_s);
    failing = u"tbNurseUserRights"_s;
    ExpectMessage(u"The server is busy."_s);
    PickReport(census, u"mnuYOFSummaryOld"_s);
    QVERIFY(!QApplication::overrideCursor());
    station.database.watch = nullptr;
}

void TestReportTable::AsksTheServerForTodayAndCoversAWholeMonth()
{
    Hospital hospital;
    Station &station = hospital.Station();
    QString covered;
    ReportCommand command{.form = u"ListAMPickUps"_s, .collect = [&](Report &report, const ReportScope &scope) {
                              QVERIFY(QApplication::overrideCursor());
                              covered = DateTimeText(scope.Start()) + u" - "_s + DateTimeText(scope.End());
                              report.AddRows(u"Rows"_s, {});
                          }};
    const auto run = [&](Period period, const QString &heading) {
        command.period = period;
        AnswerPrompts(command);
        ExpectReport({u"3 West Medical · "_s + heading + u" Room"_s, u"There is nothing to list."_s});
        RunReport(station, nullptr, command);
        return covered;
    };
    hospital.SetClock({{2028, 2, 14}, {23, 50}});
    QCOMPARE(run(Period::Today, u"02/14/2028"_s), u"02/14/2028 12:00:00 AM - 02/15/2028 12:00:00 AM"_s);
    hospital.SetClock({{2028, 2, 15}, {0, 10}});
    QCOMPARE(run(Period::Today, u"02/15/2028"_s), u"02/15/2028 12:00:00 AM - 02/16/2028 12:00:00 AM"_s);
    QCOMPARE(run(Period::Month, u"February 2028"_s), u"02/01/2028 12:00:00 AM - 03/01/2028 12:00:00 AM"_s);
    QCOMPARE(run(Period::Year, u"2028"_s), u"01/01/2028 12:00:00 AM - 01/01/2029 12:00:00 AM"_s);
}

void TestReportTable::GoesToAGroupOfTheOutline()
{
    Hospital hospital;
    frmPatientList census(hospital.Station());
    WhenAsked<frmReportViewer>([](QWidget &viewer) {
        QVERIFY(!QApplication::overrideCursor());
        const auto &outline = Find<ListGrid>(viewer, u"grdOutline"_s);
        const QScrollBar &scrolled = *Find<PrintoutView>(viewer, u"viewPages"_s).verticalScrollBar();
        const int pharmacy
            = outline.model()->match(outline.model()->index(0, 0), Qt::DisplayRole, u"Pharmacy"_s).value(0).row();
        const int page = outline.Text(pharmacy, 1).toInt();
        QVERIFY(page > 3);
        ClickRow(viewer, u"grdOutline"_s, pharmacy);
        const int pages = dynamic_cast<frmReportViewer &>(viewer).PageCount();
        QCOMPARE(scrolled.value() * pages / (scrolled.maximum() + scrolled.pageStep()) + 1, page);
        Click(viewer, u"cmdClose"_s);
    });
    PickReport(census, u"mnuProcedureSupplies"_s);

    WhenAsked<frmReportViewer>([](QWidget &viewer) {
        QVERIFY(!Find(viewer, u"grdOutline"_s)->isVisible());
        viewer.close();
    });
    PickReport(census, u"mnuInventoryStockMonitoring"_s);
}

void TestReportTable::TitlesItsWindowsAndDatesThePage()
{
    Hospital hospital;
    hospital.SetClock({{2020, 3, 1}, {9, 0}});
    frmPatientList census(hospital.Station());
    WhenAsked<frmReport>([](QWidget &dialog) {
        QCOMPARE(dialog.windowTitle(), u"Enter Report Date for Code Blue History"_s);
        Click(dialog, u"cmdOption_0"_s);
    });
    WhenAsked<frmReportViewer>([](QWidget &viewer) {
        QCOMPARE(viewer.windowTitle(), u"Department Summary Report"_s);
        const QTemporaryDir folder;
        const QString pdf = folder.filePath(u"list.pdf"_s);
        dynamic_cast<frmReportViewer &>(viewer).SavePdf(pdf);
        QProcess reader;
        reader.start(u"pdftotext"_s, {pdf, u"-"_s});
        reader.waitForFinished();
        // At the list's end and at the page's foot
        QCOMPARE(QString::fromUtf8(reader.readAll()).simplified().count(u"Printed 03/01/2020 09"_s), 2);
        viewer.close();
    });
    PickReport(census, u"Department Summary"_s);

    QSet<int> withOutline;
    for (const ReportCommand &command : ReportCommands()) {
        if (command.hasOutline && command.type)
            withOutline.insert(int(*command.type));
    }
    QCOMPARE(withOutline, (QSet{3, 16, 28, 29}));
}

QTEST_MAIN(TestReportTable)
#include "TestReportTable.moc"
