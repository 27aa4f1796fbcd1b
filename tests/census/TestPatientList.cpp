#include "Hospital.h"
#include "ListRows.h"
#include "Nurse.h"
#include "admin/frmAccessCode.h"
#include "census/Census.h"
#include "census/alerts/frmRevokedRequests.h"
#include "census/frmPatientList.h"
#include "chart/frmFinal.h"
#include "platform/look/Theme.h"
#include "startup/frmDebug.h"

#include <QApplication>
#include <QContextMenuEvent>
#include <QLabel>
#include <QLineEdit>
#include <QMenu>
#include <QPushButton>
#include <QScrollBar>
#include <QStatusBar>
#include <QTest>

class TestPatientList : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void initTestCase() { ApplyTheme(*qApp); }
    void cleanup() { CheckExpectations(); }

    void ColoursEachState();
    void EveryOtherRowIsLightBlue();
    void StatementsDoNotGrowWithTheWard();
    void SearchesByOneWord();
    void AnUnreadListIsNotAnEmptyWard();
    void TheErrorLogSaysWhereItFailed();
    void OpensTheChartOfThePickedRow();
    void OpensThePatientUnderThePointer();
    void ThePointerLeavesTheSearchAlone();
    void OpeningAndFindingPickThePatient();
    void NoAlertMovesTheList();
    void FitsASmallScreen();
    void WhoeverUnlocksIsTheUser();
    void ColoursAnOlderHospitalsShorterList();
    void AlertsCallAndFallSilent();
    void TheHiddenWindowsHaveTheirKeys();
    void ShowsWhatAHospitalAddsToItsList();
    void TheRoomStatusKeepsItsKeyWithoutItsEntry();

private:
    static Station &Quiet(Hospital &hospital)
    {
        hospital.Inside().Query(u"DELETE FROM STATION..tbNurseCommunicationFile"_s);
        Station &station = hospital.Station();
        for (const SettingInfo &setting : AllSettings()) {
            if (const auto flag = std::get_if<bool Settings::*>(&setting.member))
                station.settings.*(*flag) = false;
        }
        station.settings.DisableRoomTransferNotice = true;
        return station;
    }
};

void TestPatientList::ColoursEachState()
{
    Hospital hospital;
    Station &station = Quiet(hospital);
    station.settings.ShowForDischargeColor = station.settings.ShowDiedPatientColor = station.settings.ShowCovidPatients
        = true;
    station.settings.PendingLegend = true;
    station.settings.HideColumnsPatientListGrid = u"0001"_s;
    const auto set = [&](const char *change, const QString &admission) {
        hospital.Inside().Query(QString::fromLatin1(change) + u" WHERE IDNum = ?"_s, admission);
    };
    set("UPDATE PATIENT_DATA..tbPatient2 SET isExpired = 0, isForDischarge = 1, isNBB = 0", Trial::Ordinary);
    set("UPDATE PATIENT_DATA..tbPatient SET OkeyLab = 0", Trial::Ordinary);
    set("UPDATE PATIENT_DATA..tbPatient2 SET isExpired = 1, isNBB = 0", Trial::CashBasis);
    set("UPDATE PATIENT_DATA..tbPatient SET BillingDate = GETDATE(), OkeyLab = 0", Trial::CashBasis);
    set("UPDATE PATIENT_DATA..tbPatient2 SET isForDischarge = 0, isNBB = 0", Trial::ForDischarge);
    set("UPDATE PATIENT_DATA..tbPatient SET BillingDate = GETDATE(), OkeyLab = 0", Trial::ForDischarge);
    hospital.Inside().Query(
        u"INSERT INTO STATION..tbNurseCommunicationFile (IDNum, RevenueID, ItemID) VALUES (?, 'LB', 'CBC')"_s,
        Trial::ForDischarge);

    frmPatientList census(station);
    auto &list = Find<ListGrid>(census, u"mshPxList"_s);
    const auto row
        = [&](const QString &admission) { return RowWith(census, u"mshPxList"_s, CensusColumn::Admission, admission); };
    const auto color = [&](const QString &admission) {
        return list.model()->index(row(admission), 1).data(Qt::ForegroundRole).value<QColor>();
    };
    QCOMPARE(color(Trial::Ordinary), QColor(0, 128, 0));
    QCOMPARE(color(Trial::CashBasis), QColor(128, 0, 128));
    QCOMPARE(color(Trial::ForDischarge), QColor(0, 0, 225));
    QCOMPARE(list.Text(row(Trial::ForDischarge), ColumnKey::Marker)
                 + list.Text(row(Trial::CashBasis), ColumnKey::Marker),
             u"+"_s);
    QVERIFY(list.isColumnHidden(4) && !list.isColumnHidden(3));

    QCOMPARE(TextOf(census, u"lblRecNum"_s), u"1  out of  %1"_s.arg(list.Count()));
    list.SetCurrentRow(row(Trial::Ordinary));
    QCOMPARE(TextOf(census, u"lblLegend_1"_s), u"Cash basis for\nLaboratory"_s);
    Find(census, u"lblLegend_1"_s)->ensurePolished();
    QCOMPARE(Find(census, u"lblLegend_1"_s)->palette().color(QPalette::WindowText), Color::Danger);
    list.SetCurrentRow(row(Trial::ForDischarge));    // billed, so no longer on cash basis
    QCOMPARE(TextOf(census, u"lblLegend_1"_s), QString());
}

void TestPatientList::EveryOtherRowIsLightBlue()
{
    Hospital hospital;
    frmPatientList census(Quiet(hospital));
    const auto &list = Find<ListGrid>(census, u"mshPxList"_s);
    ClickRow(census, u"mshPxList"_s, 0);
    const QImage seen = list.viewport()->grab().toImage();
    for (const int row : {1, 2, 3})
        QCOMPARE(seen.pixelColor(seen.width() - 2, list.rowViewportPosition(row) + 3),
                 row % 2 == 0 ? Color::Paper : Color::SecondRow);
}

void TestPatientList::StatementsDoNotGrowWithTheWard()
{
    Hospital hospital;
    Station &station = Quiet(hospital);
    frmPatientList census(station);
    const auto statements = [&] {
        int sent = 0;
        station.database.watch = [&sent](const QString &) { ++sent; };
        Click(census, u"cmdClear"_s);
        station.database.watch = nullptr;
        return sent;
    };
    const auto &list = Find<ListGrid>(census, u"mshPxList"_s);
    const int before = statements(), ward = list.Count();
    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatient SET RoomID = '301'"_s);
    QCOMPARE(statements(), before);
    QVERIFY(list.Count() > ward);
}

void TestPatientList::SearchesByOneWord()
{
    Hospital hospital;
    frmPatientList census(Quiet(hospital));
    auto &list = Find<ListGrid>(census, u"mshPxList"_s);
    QVERIFY(!Find(census, u"Command1"_s)->isEnabled());

    for (const QString &name : {u"nanez"_s, u"Nanez-O'Brien, Maria"_s, u"ñáñez"_s}) {
        Type(census, u"txtSearch_0"_s, name);
        Press(census, Qt::Key_Return);
        QCOMPARE(list.Count(), 1);
        QCOMPARE(list.Text(0, CensusColumn::Admission), Trial::Billed);
    }

    TypeKeys(census, u"aba"_s);
    QCOMPARE(TextOf(census, u"txtSearch_0"_s), u"ABA"_s);    // the next search begins anew

    Type(census, u"txtSearch_2"_s, Trial::Ordinary);
    QCOMPARE(TextOf(census, u"txtSearch_0"_s), QString());
    Click(census, u"Command1"_s);
    QCOMPARE(list.Count() == 1 ? list.Text(0, CensusColumn::LastName) : QString(), u"ABESAMIS"_s);
    Type(census, u"txtSearch_1"_s, u"NOBODY"_s);
    Press(census, Qt::Key_Return);
    QCOMPARE(list.Count(), 0);
    QCOMPARE(list.EmptyText(), u"No patient of this station matches \"NOBODY\"."_s);
    QCOMPARE(TextOf(census, u"lblRecNum"_s), QString());
    QTest::mouseClick(Find(census, u"txtSearch_1"_s), Qt::LeftButton);
    TypeKeys(census, u"410"_s);
    QCOMPARE(TextOf(census, u"txtSearch_1"_s), u"410"_s);    // the next search, and not NOBODY410
    Click(census, u"cmdClear"_s);
    QCOMPARE(list.Count(), GetCensus(hospital.Station()).Count());
    TypeKeys(census, u"abesamis\n"_s);
    QCOMPARE(list.Count(), 1);
    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbMaster SET LastName = 'NANEZ' WHERE LastName = 'ABESAMIS'"_s);
    TypeKeys(census, u"nanez\n"_s);
    QCOMPARE(list.Count(), 2);    // whoever is meant

    list.setFocus();
    ExpectMessage(u"Nothing in this list begins with \"lacson\""_s);
    TypeKeys(list, u"lacson\n"_s);    // whom the search had hidden
    TypeKeys(list, u"lacson"_s);
    QCOMPARE(list.Text(list.CurrentRow(), CensusColumn::LastName), u"LACSON"_s);
}

void TestPatientList::AnUnreadListIsNotAnEmptyWard()
{
    Hospital hospital;
    Station &station = Quiet(hospital);
    frmPatientList census(station);
    station.database.watch = [](const QString &) { throw DatabaseError(DatabaseError::Lost, u"gone"_s); };
    ExpectMessage(u"gone"_s);
    Click(census, u"cmdClear"_s);
    QCOMPARE(Find<ListGrid>(census, u"mshPxList"_s).Count(), 0);
    QVERIFY(Find<ListGrid>(census, u"mshPxList"_s).EmptyText().contains(u"could not be read"));
    station.database.watch = nullptr;
}

void TestPatientList::TheErrorLogSaysWhereItFailed()
{
    Hospital hospital;
    Station &station = Quiet(hospital);
    station.settings.SaveErrLog = true;
    QStringList failing{u"GetCensusFlags"_s, u"Get_New_Admissions"_s, u"tbRoomTransferRequest"_s,
                        u"tbRoomTransferRequest"_s, u"PatientList_New"_s};
    station.database.watch = [&failing](const QString &statement) {
        if (!failing.isEmpty() && statement.contains(failing.first()))
            throw DatabaseError(DatabaseError::Statement, failing.takeFirst());
    };
    for (const QString &statement : std::as_const(failing))
        ExpectMessage(statement);
    frmPatientList census(station);
    Choose(census, u"mshPxList"_s, 0);
    auto *rows = Find<ListGrid>(census, u"mshPxList"_s).viewport();
    QContextMenuEvent rightClick(QContextMenuEvent::Mouse, {60, 5}, rows->mapToGlobal(QPoint(60, 5)));
    QApplication::sendEvent(rows, &rightClick);
    Click(census, u"cmdClear"_s);

    QStringList sources;
    for (const Row &error : hospital.Inside().Query(u"SELECT Source FROM STATION..tbNurseErrLog ORDER BY TransNum"_s))
        sources.append(error.Text(0));
    QCOMPARE(sources.join(u'|'), u"PatientList_ColorCoding|Reloadform|Double-click patient|mshPxList_MouseDown|"_s);
}

void TestPatientList::OpensTheChartOfThePickedRow()
{
    Hospital hospital;
    Station &station = Quiet(hospital);
    frmPatientList census(station);
    station.settings.DisableRoomTransferNotice = false;
    auto &list = Find<ListGrid>(census, u"mshPxList"_s);
    int row = 0;
    while (row < list.Count() && list.Text(row, CensusColumn::Admission) != Trial::TransferringOut)
        ++row;

    ExpectMessage(u"Do you want to confirm the room transfer?\n\nVALMONTE, PAZ"_s);
    WhenAsked("frmTransaction_UserValidation", [&](QWidget &login) {
        list.SetCurrentRow(0);
        LogInAs(u"NURSE2"_s)(login);
    });
    ExpectMessage(u"Are you sure you want to confirm this transfer?"_s);
    ExpectMessage(u"Room transfer successfully confirmed."_s);
    WhenAsked<frmFinal>([](QWidget &chart) {
        QCOMPARE(TextOf(chart, u"txtId"_s) + u' ' + TextOf(chart, u"txtRoom"_s), Trial::TransferringOut + u" 410"_s);
        chart.close();
    });
    Choose(census, u"mshPxList"_s, row);
}

// On the row that the lower edge cuts
void TestPatientList::OpensThePatientUnderThePointer()
{
    Hospital hospital;
    Station &station = Quiet(hospital);
    station.settings.PendingLegend = true;
    frmPatientList census(station);
    census.resize(1366, 600);
    census.show();
    QVERIFY(QTest::qWaitForWindowActive(&census));
    auto &list = Find<ListGrid>(census, u"mshPxList"_s);
    const int edge = list.viewport()->height() - 2;
    list.verticalScrollBar()->setValue(list.rowViewportPosition(list.rowAt(edge) + 1) + 8 - edge);
    const QString admission = list.Text(list.rowAt(edge), CensusColumn::Admission);
    QVERIFY(list.rowViewportPosition(list.rowAt(edge)) == edge - 8);

    const QPoint point = list.viewport()->mapTo(&census, QPoint(200, edge));
    for (const int tremble : {3, 2, 1, 0})
        QTest::mouseMove(census.windowHandle(), point + QPoint(tremble, 0));
    QCOMPARE(list.rowViewportPosition(list.CurrentRow()), edge - 8);
    WhenAsked<frmFinal>([&](QWidget &chart) {
        QCOMPARE(TextOf(chart, u"txtId"_s), admission);
        chart.close();
    });
    QTest::mouseDClick(census.windowHandle(), Qt::LeftButton, {}, point);
}

// A click into the box, and the hand slips down on to the list
void TestPatientList::ThePointerLeavesTheSearchAlone()
{
    Hospital hospital;
    frmPatientList census(Quiet(hospital));
    census.resize(1366, 700);
    census.show();
    QVERIFY(QTest::qWaitForWindowActive(&census));
    auto &list = Find<ListGrid>(census, u"mshPxList"_s);
    QWidget *box = Find(census, u"txtSearch_0"_s);
    const auto slip = [&] {
        for (const int x : {200, 201})
            QTest::mouseMove(census.windowHandle(),
                             list.viewport()->mapTo(&census, QPoint(x, list.rowViewportPosition(0) + 5)));
    };
    QTest::mouseClick(census.windowHandle(), Qt::LeftButton, {}, box->mapTo(&census, box->rect().center()));
    slip();
    QCOMPARE(census.focusWidget(), box);
    const QString name = list.Text(list.Count() - 1, CensusColumn::LastName);
    TypeKeys(census, name);
    slip();
    TypeKeys(census, u"\n"_s);
    QVERIFY(list.Count() > 0);
    for (int row = 0; row < list.Count(); ++row)
        QCOMPARE(list.Text(row, CensusColumn::LastName), name);

    Press(census, Qt::Key_A, Qt::ControlModifier);    // another name
    Press(census, Qt::Key_Backspace);
    QCOMPARE(TextOf(census, u"txtSearch_0"_s), QString());
    slip();
    QCOMPARE(census.focusWidget(), box);
    TypeKeys(census, u"\n"_s);
    QTRY_VERIFY((slip(), census.focusWidget() == &list));    // a list that was read slowly takes no pointer at first
}

void TestPatientList::OpeningAndFindingPickThePatient()
{
    Hospital hospital;
    frmPatientList census(Quiet(hospital));
    auto &list = Find<ListGrid>(census, u"mshPxList"_s);
    const auto isMarked = [&](int row) {
        const QRect place = list.visualRect(list.model()->index(row, list.columnAt(0)));
        return list.viewport()->grab().toImage().pixelColor(place.left() + 2, place.center().y()) == Color::Accent;
    };
    ClickRow(census, u"mshPxList"_s, 1);
    QVERIFY(isMarked(1) && !isMarked(3));
    list.SetCurrentRow(3);
    WhenAsked<frmFinal>([](QWidget &chart) { chart.close(); });
    Press(census, Qt::Key_Return);
    QTest::qWait(1);
    QVERIFY(isMarked(3) && !isMarked(1));

    Type(census, u"txtSearch_2"_s, list.Text(2, CensusColumn::Admission));
    Press(census, Qt::Key_Return);
    QVERIFY(isMarked(0));
    Click(census, u"cmdClear"_s);
    QCOMPARE(list.CurrentRow(), 0);
    QVERIFY(isMarked(2));

    list.setFocus();
    ExpectMessage(u"Nothing in this list begins with \"qx\""_s);    // or the code typed next would open another chart
    TypeKeys(census, u"qx\n"_s);    // who is not of this ward leaves nobody for a report
    QVERIFY(list.CurrentRow() == -1 && !isMarked(2));
}

void TestPatientList::NoAlertMovesTheList()
{
    Hospital hospital;
    frmPatientList census(hospital.Station());
    census.resize(1366, 700);
    census.show();
    QTest::qWait(1);
    const auto &list = Find<ListGrid>(census, u"mshPxList"_s);
    QWidget *bar = Find(census, u"barAlerts"_s);
    QWidget *panic = Find(census, u"cmdPanicLab"_s), *last = Find(census, u"cmdClaimSlip"_s);
    const auto places = [&] {
        QTest::qWait(1);
        return QList{list.mapTo(&census, QPoint()), panic->pos(), last->pos()};
    };
    const QList<QPoint> before = places();
    for (const bool isShown : {false, true}) {
        for (auto *alert : bar->findChildren<QPushButton *>(Qt::FindDirectChildrenOnly))
            alert->setVisible(isShown || alert == last);
        QCOMPARE(places(), before);
    }
}

void TestPatientList::FitsASmallScreen()
{
    Hospital hospital;
    Station &station = Quiet(hospital);
    station.settings.PendingLegend = true;
    frmPatientList census(station);
    census.show();
    census.resize(1366, 740);
    auto &list = Find<ListGrid>(census, u"mshPxList"_s);
    QTRY_VERIFY(list.WantedWidth() <= list.width());
    QCOMPARE(census.width(), 1366);
    QTRY_VERIFY(list.height() > census.height() / 2);
}

void TestPatientList::WhoeverUnlocksIsTheUser()
{
    Hospital hospital;
    Station &station = Quiet(hospital);
    frmPatientList census(station);
    census.show();
    QVERIFY(QTest::qWaitForWindowActive(&census));

    const int before = Find<ListGrid>(census, u"mshPxList"_s).Count();
    WhenAsked("frmStandBy", [&](QWidget &lock) {
        hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatient SET DcrDate = GETDATE() WHERE IDNum = ?"_s,
                                Trial::Ordinary);
        Type(lock, u"txtUserID"_s, u"NURSE2"_s);
        Type(lock, u"txtAccessCode"_s, u"trial"_s);
        Click(lock, u"cmdUnlock"_s);
    });
    Press(census, Qt::Key_L, Qt::ControlModifier);
    QCOMPARE(station.user.EmployeeCode, u"NURSE2"_s);
    QVERIFY(census.statusBar()->findChild<QLabel *>()->text().endsWith(station.user.employeename));
    QCOMPARE(Find<ListGrid>(census, u"mshPxList"_s).Count(),
             before - 1);    // the ward went on while the screen was covered
}

void TestPatientList::AlertsCallAndFallSilent()
{
    Hospital hospital;
    Station &station = Quiet(hospital);
    station.settings.NotifyRevokedRequests = true;
    hospital.Inside().Query(
        u"INSERT INTO STATION..tbNurseCommunicationFile (IDNum, RevenueID, ItemID, StationID, RecordStatus, "
        "RevokeDate) "
        "VALUES (?, 'LB', 'CBC', '3W', 'R', GETDATE())"_s,
        Trial::Ordinary);
    frmPatientList census(station);
    census.show();
    QTRY_VERIFY(Find(census, u"cmdRevokedRequests"_s)->isVisible());

    WhenAsked<frmRevokedRequests>([&](QWidget &window) {
        hospital.Inside().Query(u"DELETE FROM STATION..tbNurseCommunicationFile"_s);
        Click(window, u"cmdClose"_s);
    });
    Click(census, u"cmdRevokedRequests"_s);
    QVERIFY(!Find(census, u"cmdRevokedRequests"_s)->isVisible());
}

void TestPatientList::TheHiddenWindowsHaveTheirKeys()
{
    Hospital hospital;
    frmPatientList census(Quiet(hospital));
    const auto press = [&census](Qt::Key key) {
        census.show();
        census.activateWindow();
        QVERIFY(QTest::qWaitForWindowActive(&census));
        Press(census, key, Qt::ControlModifier);
    };
    WhenAsked<frmAccessCode>([](QWidget &dialog) { Click(dialog, u"cmdCancel"_s); });
    press(Qt::Key_F10);
    WhenAsked<frmDebug>([](QWidget &dialog) { Click(dialog, u"cmdClose"_s); });
    press(Qt::Key_F9);
}

void TestPatientList::ColoursAnOlderHospitalsShorterList()
{
    Hospital hospital;
    hospital.Inside().Define(
        u"CREATE PROCEDURE sp_Nurse_PatientList_New @Station varchar(6), @A varchar(9), @B varchar(9), "
        "@C varchar(9), @D varchar(9) AS SELECT IDNum, 'A' AS A, 'B' AS B, 'C' AS C, AdmDate, DcrDate, BillingDate "
        "FROM PATIENT_DATA..tbPatient WHERE IDNum IN ('%1', '%2') ORDER BY IDNum"_s.arg(Trial::CashBasis,
                                                                                        Trial::Billed),
        u"STATION"_s);
    Station &station = Quiet(hospital);
    station.settings.ShowForDischargeColor = station.settings.ShowDiedPatientColor = station.settings.PendingLegend
        = true;
    frmPatientList census(station);
    const auto &list = Find<ListGrid>(census, u"mshPxList"_s);
    QCOMPARE(list.Count(), 2);
    QCOMPARE(list.model()->index(1, 1).data(Qt::ForegroundRole).value<QColor>(), QColor(0, 0, 225));
}

void TestPatientList::ShowsWhatAHospitalAddsToItsList()
{
    Hospital hospital;
    hospital.Inside().Query(
        u"UPDATE PATIENT_DATA..tbPatient SET DcrDate = DATEADD(day, -2, GETDATE()) WHERE IDNum = ?"_s,
        Trial::NoBalanceBilling);
    hospital.Inside().Define(
        u"CREATE PROCEDURE sp_Nurse_PatientList_New @A varchar(6), @B varchar(40), @C varchar(10), @D varchar(10), "
        "@E varchar(10) AS SELECT IDNum, '' AS C2, '' AS C3, '' AS C4, AdmDate, DcrDate, BillingDate, RoomID, '' AS C9, "
        "'' AS C10, HospNum, '' AS C12, '0' AS C13, '' AS C14, '' AS C15, '' AS C16, 'B' AS Bed, '' AS Unused, "
        "'Y' AS Pending, 'Blue' AS Team FROM PATIENT_DATA..tbPatient WHERE IDNum = '%1'"_s.arg(Trial::NoBalanceBilling),
        u"STATION"_s);
    for (const bool hasMarker : {true, false}) {
        Station &station = Quiet(hospital);
        station.settings.PendingLegend = hasMarker;
        frmPatientList census(station);
        auto &list = Find<ListGrid>(census, u"mshPxList"_s);
        QVERIFY(
            Titles(list).endsWith(hasMarker ? u"Attending Doctor|Bed|Team"_s : u"Attending Doctor|Bed|Pending|Team"_s));
        // Discharged, and still in the colour of those who pay no balance
        QCOMPARE(list.model()->index(0, 1).data(Qt::ForegroundRole).value<QColor>(), QColor(199, 0, 199));
    }

    Station &station = Quiet(hospital);
    station.settings.PendingLegend = true;
    station.settings.HideColumnsPatientListGrid = u"0000000000000000101000001"_s;    // the last is beyond the list
    frmPatientList census(station);
    QVERIFY(Titles(Find<ListGrid>(census, u"mshPxList"_s)).endsWith(u"Attending Doctor|Team"_s));
}

void TestPatientList::TheRoomStatusKeepsItsKeyWithoutItsEntry()
{
    Hospital hospital;
    hospital.Inside().Query(u"UPDATE STATION..tbNurseUserRights SET EmployeeRights = '|33'"_s);
    Station &station = Quiet(hospital);
    station.settings.HideRoomStatus = true;
    frmPatientList census(station);
    census.show();
    QVERIFY(QTest::qWaitForWindowActive(&census));
    for (const QAction *entry : Find<QMenu>(census, u"mnuFile"_s).actions())
        QVERIFY(entry->objectName() != u"mnuRoomStatus");
    WhenAsked("frmRoomStatus", [](QWidget &window) { Press(window, Qt::Key_Escape); });
    Press(census, Qt::Key_F4);
}

QTEST_MAIN(TestPatientList)
#include "TestPatientList.moc"
#include "census/Census.h"
