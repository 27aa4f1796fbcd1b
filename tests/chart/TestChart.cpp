#include "FailOn.h"
#include "Hospital.h"
#include "Nurse.h"
#include "Paper.h"
#include "Requests.h"
#include "SignAs.h"
#include "Tabs.h"
#include "chart/frmFinal.h"
#include "chart/frmHtWt.h"
#include "components/PatientSearch.h"
#include "dialogs/frmMessage.h"
#include "nursing/fluids/frmFluid.h"
#include "nursing/frmDoctors.h"
#include "platform/messages/Messages.h"
#include "platform/messages/Refusal.h"

#include <QPlainTextEdit>
#include <QTest>

namespace {

// A page that a test leaves with work on it
class Pad : public ChartPage
{
public:
    using ChartPage::ChartPage;

    void Load() override
    {
        ++reads;
        if (isBroken)
            throw std::runtime_error("The page could not be read.");
    }
    bool HasUnsavedText() const override { return hasText; }
    bool HasUnsentOrders() const override { return hasOrders; }
    bool SendOrders() override
    {
        hasOrders = hasOrders && isRefused;
        return !isRefused;
    }
    const Patient &Shown() const { return m_patient; }

    static inline bool isBroken = false;
    int reads = 0;
    bool hasText = false, hasOrders = false, isRefused = false;
};

// The open chart of a patient, with a pad for each of its pages
struct OpenedChart {
    explicit OpenedChart(Hospital &hospital, const QString &admission = Trial::Ordinary,
                         const QString &user = u"NURSE1"_s)
        : chart(hospital.Station(u"3W"_s, user), hospital.Patient(admission), Tabs(), nullptr)
    {
        chart.show();
        (void)QTest::qWaitFor([this] { return !pads.isEmpty(); });    // its first page is read last
    }

    QList<ChartTab> Tabs()
    {
        const auto make = [this](Station &station, const Patient &patient, QWidget *parent) {
            pads.append(new Pad(station, patient, ChartPage::Editable, parent));
            return pads.last();
        };
        return {{u"&Orders"_s, ChartTab::Once, make},
                {u"Notes"_s, ChartTab::AtEachVisit, make},
                {u"Summary"_s, ChartTab::Once, make}};
    }

    void Visit(int tab) { Find<QTabWidget>(chart, u"tabSSTab1"_s).setCurrentIndex(tab); }
    int Tab() { return Find<QTabWidget>(chart, u"tabSSTab1"_s).currentIndex(); }
    QPushButton &Button(int index) { return Find<QPushButton>(chart, u"cmdMenu_%1"_s.arg(index)); }

    QList<Pad *> pads;
    frmFinal chart;
};

constexpr int patientList = int(ChartOutcome::PatientList);
constexpr int leaveStation = int(ChartOutcome::LeaveStation);

}

class TestChart : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }

    void ShowsWhoItIsAbout_data();
    void ShowsWhoItIsAbout();
    void ReadsAPageWhenItIsVisited();
    void TypingGoesToTheVisitedPage();
    void TypingGoesOnAfterAWindow();
    void ANoteIsTypedAfterAVisitToThePastOnes();
    void EditingGoesOnAfterAWindow();
    void AClickBesideTheBoxesTypesIntoNone();
    void OpensNoPageWithoutADiagnosis();
    void SendsOrdersBeforeItCloses_data();
    void SendsOrdersBeforeItCloses();
    void NothingTypedIsLostUnasked();
    void KeyAndButtonAreOneCommand();
    void WarnsOfAMissingDiagnosis();
    void AssessesWhatTheAccountDoesNotCover();
    void ShowsHowToProtect();
    void AsksAboutATransferFirst();
    void EntersWhatItsWindowsStore();
    void FollowsItsPatient();
    void OpensWithFewStatements();
    void PrintsTheStatementOfAccount();
    void ReadsEachSignByItselfAndAgain();
    void AnOpenChartFollowsIsolationAndDiet();
    void AnUnknownIsolationTakesTheOldSignDown();
    void TheHeaderFollowsWhatItsPagesDo();
    void OneEnterTooManyCancelsNoRequest();
    void AFailedReadIsNoFailedSave();
    void OneSiteAssessesWithoutACourseInTheWard();

private:
    Hospital m_hospital;    // of the tests that only look
};

void TestChart::ShowsWhoItIsAbout_data()
{
    QTest::addColumn<QString>("admission");
    QTest::addColumn<QString>("name");
    QTest::addColumn<QString>("insurance");
    QTest::addColumn<QString>("caption");
    QTest::addRow("personal") << Trial::Billed << u"ÑÁÑEZ-O'BRIEN, MARÍA JOSÉ MUÑOZ"_s << u" MEMBER"_s
                              << u"Nursing Services ( 3 West Medical ) - Service"_s;
    QTest::addRow("VIP without insurance") << Trial::Vip << u"NATIVIDAD, ISIDRO SANTOS"_s << u" NON-PHIC"_s
                                           << u"Nursing Services ( 3 West Medical ) - VIP - Service"_s;
    QTest::addRow("package") << Trial::WithPackage << u"BALAGTAS, GLORIA BAUTISTA"_s << u" NON-PHIC"_s
                             << u"Nursing Services ( 3 West Medical ) - Maternity Package - Private"_s;
    QTest::addRow("no balance billing") << Trial::NoBalanceBilling << u"FAJARDO, JULIO TORRES"_s
                                        << u" MEMBER (NO BALANCE BILLING PATIENT)"_s
                                        << u"Nursing Services ( 3 West Medical ) - Private"_s;
}

void TestChart::ShowsWhoItIsAbout()
{
    QFETCH(QString, admission);
    OpenedChart opened(m_hospital, admission);
    QTEST(TextOf(opened.chart, u"txtPatient"_s), "name");
    QTEST(TextOf(opened.chart, u"lblPhilhealth_1"_s), "insurance");
    QTEST(opened.chart.windowTitle(), "caption");
    QCOMPARE(TextOf(opened.chart, u"txtId"_s), admission);
    QVERIFY(TextOf(opened.chart, u"lblBalance"_s).startsWith(u"Outstanding Balance: Php "_s));
}

void TestChart::ReadsAPageWhenItIsVisited()
{
    OpenedChart opened(m_hospital);
    QCOMPARE(opened.pads.size(), 1);
    const auto readsOn = [&opened](int tab) {
        opened.Visit(0);
        opened.Visit(tab);
        return opened.pads.last()->reads;
    };
    QCOMPARE(readsOn(1), 1);
    QCOMPARE(readsOn(1), 2);
    opened.pads[1]->hasText = true;
    QCOMPARE(readsOn(1), 2);    // what was typed still stands

    Pad::isBroken = true;
    ExpectMessage(u"The page could not be read."_s);
    QCOMPARE(readsOn(2), 1);
    Pad::isBroken = false;
    QCOMPARE(readsOn(2), 2);
    QCOMPARE(readsOn(2), 2);
    QCOMPARE(opened.pads[0]->reads, 1);
}

void TestChart::TypingGoesToTheVisitedPage()
{
    Station &station = m_hospital.Station();
    frmFinal chart(station, m_hospital.Patient(Trial::Ordinary), ChartTabs(station.settings), nullptr);
    chart.show();
    QTRY_COMPARE(chart.focusWidget()->objectName(), u"lstListLaboratory"_s);
    Press(chart, Qt::Key_Return);    // one too many orders nothing
    ClickTab(chart, u"tabSSTab1"_s, u"Vital"_s);
    TypeKeys(chart, u"118"_s);
    QCOMPARE(TextOf(chart, u"txtBloodPressure_0"_s), u"118"_s);

    Find(chart, u"cmdPrintVitalSigns"_s)->setFocus();    // whose paper has just been closed
    ClickTab(chart, u"tabSSTab1"_s, u"Notes"_s);
    TypeKeys(chart, u"x"_s);
    QCOMPARE(TextOf(chart, u"txtNotesEntry"_s), u"x"_s);
    ClickTab(chart, u"tabSSTab1"_s, u"Vital"_s);
    QCOMPARE(chart.focusWidget()->objectName(), u"txtBloodPressure_0"_s);

    Find<QTabWidget>(chart, u"tabSSTab1"_s).tabBar()->setFocus();
    Press(chart, Qt::Key_Tab);    // leads into the page, not to the menu
    QCOMPARE(chart.focusWidget()->objectName(), u"txtBloodPressure_0"_s);
    Find<QTabWidget>(chart, u"tabSSTab1"_s).tabBar()->setFocus();
    for (const auto key : {Qt::Key_Left, Qt::Key_Left, Qt::Key_Right, Qt::Key_Right, Qt::Key_Right, Qt::Key_Right})
        Press(chart, key);    // walks on along the tabs, also past the results
    QCOMPARE(Find<QTabWidget>(chart, u"tabSSTab1"_s).currentIndex(), 5);

    // The laboratory's list is greyed, and "k" would be an ultrasound in the next one
    frmFinal cashBasis(station, m_hospital.Patient(Trial::CashBasis), ChartTabs(station.settings), nullptr);
    cashBasis.show();
    QTRY_COMPARE(cashBasis.focusWidget()->objectName(), u"cmdLabMore"_s);
}

// Opened and closed by mouse over a page in which she types
static void LookIntoWindows(frmFinal &chart)
{
    WhenAsked<frmHtWt>([](QWidget &window) { Click(window, u"cmdOption_1"_s); });
    Click(chart, u"cmdMenu_7"_s);
    QTest::qWait(1);    // the chart is read anew
    WhenAsked<frmDoctors>([](QWidget &window) { window.close(); });
    Click(chart, u"cmdShowdoctor"_s);
    chart.activateWindow();
    QVERIFY(QTest::qWaitForWindowActive(&chart));
}

void TestChart::TypingGoesOnAfterAWindow()
{
    Hospital hospital;
    Station &station = hospital.Station();
    station.settings.ShowInOutFluid = true;
    frmFinal chart(station, hospital.Patient(Trial::Ordinary), ChartTabs(station.settings), nullptr);
    chart.show();
    ClickTab(chart, u"tabSSTab1"_s, u"Vital"_s);
    TypeKeys(chart, u"120\n80\n37\n"_s);
    LookIntoWindows(chart);
    WhenAsked<frmFluid>([](QWidget &window) { window.close(); });
    Click(chart, u"cmdFluid"_s);
    TypeKeys(chart, u"20\n78\n98"_s);
    for (const auto &[box, value] :
         {std::pair(u"txtRespiratoryrate"_s, u"20"_s), {u"txtPulserate"_s, u"78"_s}, {u"txtO2Sat"_s, u"98"_s}})
        QCOMPARE(TextOf(chart, box), value);
    ExpectMessage(u"All previous changes on vital signs will be lost"_s);
    ClickRow(chart, u"mshflexProcessed_3"_s, 1);
    Click(chart, u"cmdEditVitalSigns"_s);
    TypeKeys(chart, u"111\n"_s);
    for (const QString &page : {u"Notes"_s, u"Profile"_s}) {
        ClickTab(chart, u"tabSSTab1"_s, page);
        ClickTab(chart, u"tabSSTab1"_s, u"Vital"_s);
    }
    TypeKeys(chart, u"75"_s);
    QCOMPARE(TextOf(chart, u"txtBloodPressure_0"_s), u"111"_s);
    QCOMPARE(TextOf(chart, u"txtBloodPressure_1"_s), u"75"_s);
}

void TestChart::ANoteIsTypedAfterAVisitToThePastOnes()
{
    Hospital hospital;
    frmFinal chart(hospital.Station(), hospital.Patient(Trial::Ordinary), nullptr);
    chart.show();
    ClickTab(chart, u"tabSSTab1"_s, u"Notes"_s);
    ClickTab(chart, u"SSNotebookNotes"_s, 1);
    LookIntoWindows(chart);
    QCOMPARE(Find<QTabWidget>(chart, u"SSNotebookNotes"_s).currentIndex(), 1);    // where she reads
    ClickTab(chart, u"tabSSTab1"_s, u"Vital"_s);
    ClickTab(chart, u"tabSSTab1"_s, u"Notes"_s);
    TypeKeys(chart, u"asleep"_s);
    QCOMPARE(TextOf(chart, u"txtNotesEntry"_s), u"asleep"_s);
}

void TestChart::EditingGoesOnAfterAWindow()
{
    Hospital hospital;
    Station &station = hospital.Station();
    frmFinal chart(station, hospital.Patient(Trial::Ordinary), ChartTabs(station.settings), nullptr);
    chart.show();
    ClickTab(chart, u"tabSSTab1"_s, u"Profile"_s);
    const auto &pages = Find<QTabWidget>(chart, u"tabPatientProfile"_s);
    ClickTab(chart, u"tabPatientProfile"_s, 1);
    LookIntoWindows(chart);
    QCOMPARE(pages.currentIndex(), 1);    // where she reads

    Click(chart, u"cmdUpdate"_s);
    ClickTab(chart, u"tabPatientProfile"_s, 3);
    const auto *text = qobject_cast<QPlainTextEdit *>(chart.focusWidget());
    QVERIFY(text && !text->isReadOnly() && pages.currentWidget()->isAncestorOf(text));
    LookIntoWindows(chart);    // nothing is typed yet
    TypeKeys(chart, u"pale"_s);
    QVERIFY(text->toPlainText().endsWith(u"pale"_s));
    QCOMPARE(pages.currentIndex(), 3);
}

void TestChart::AClickBesideTheBoxesTypesIntoNone()
{
    Hospital hospital;
    frmFinal chart(hospital.Station(), hospital.Patient(Trial::Ordinary), nullptr);
    chart.show();
    ClickTab(chart, u"tabSSTab1"_s, u"Profile"_s);
    Click(chart, u"cmdUpdate"_s);
    const QString diagnosis = TextOf(chart, u"txtADMDiagnosis"_s);
    auto *section = Find<QTabWidget>(chart, u"tabPatientProfile"_s).currentWidget();
    QTest::mouseClick(section, Qt::LeftButton, {}, QPoint(2, 2));
    QCOMPARE(chart.focusWidget(), section);
    TypeKeys(chart, u"asthma\nsince 2019\nno surgery"_s);
    QCOMPARE(TextOf(chart, u"txtADMDiagnosis"_s), diagnosis);
}

void TestChart::OpensNoPageWithoutADiagnosis()
{
    OpenedChart undiagnosed(m_hospital, Trial::Incomplete);
    ExpectMessage(u"Please provide patient's admitting diagnosis first before making any transaction."_s);
    undiagnosed.Visit(1);
    QCOMPARE(undiagnosed.Tab(), 0);
}

void TestChart::SendsOrdersBeforeItCloses_data()
{
    QTest::addColumn<std::function<void(frmFinal &)>>("leave");
    QTest::addColumn<int>("outcome");
    using Way = std::function<void(frmFinal &)>;
    QTest::addRow("Patient List") << Way([](frmFinal &chart) { Click(chart, u"cmdMenu_12"_s); }) << patientList;
    QTest::addRow("Exit Station") << Way([](frmFinal &chart) { Click(chart, u"cmdMenu_13"_s); }) << leaveStation;
    QTest::addRow("Escape") << Way([](frmFinal &chart) { Press(chart, Qt::Key_Escape); }) << patientList;
    QTest::addRow("F5 with Shift") << Way([](frmFinal &chart) { Press(chart, Qt::Key_F5, Qt::ShiftModifier); })
                                   << patientList;
    QTest::addRow("title bar") << Way([](frmFinal &chart) { chart.close(); }) << patientList;
    QTest::addRow("another copy of the program")
        << Way([](frmFinal &) { QApplication::closeAllWindows(); }) << patientList;
}

void TestChart::SendsOrdersBeforeItCloses()
{
    QFETCH(std::function<void(frmFinal &)>, leave);
    QFETCH(int, outcome);
    const auto answer = [](const QString &button) {
        WhenAsked<frmMessage>([button](QWidget &question) { Click(question, button); });
    };
    const QString yes = u"cmdOption_0"_s, no = u"cmdOption_1"_s;

    OpenedChart opened(m_hospital);
    opened.Visit(1);
    Pad &orders = *opened.pads[0];
    orders.hasOrders = orders.isRefused = true;
    answer(yes);
    leave(opened.chart);
    QVERIFY(opened.chart.isVisible());
    QVERIFY(orders.hasOrders);
    QCOMPARE(opened.Tab(), 0);

    if (outcome == leaveStation) {
        answer(no);
        ExpectMessage(u"Do you want to exit the station?"_s, Answer::No);
        leave(opened.chart);
        QVERIFY(opened.chart.isVisible());
        ExpectMessage(u"Do you want to exit the station?"_s);
    }
    orders.isRefused = false;
    answer(yes);
    leave(opened.chart);
    QVERIFY(!opened.chart.isVisible());
    QVERIFY(!orders.hasOrders);
    QCOMPARE(opened.chart.result(), outcome);
}

void TestChart::NothingTypedIsLostUnasked()
{
    OpenedChart opened(m_hospital);
    opened.Visit(1);
    opened.pads[1]->hasText = true;
    opened.Visit(0);
    ExpectMessage(u"The entries on Notes are not saved and will be lost. Continue?"_s, Answer::No);
    Press(opened.chart, Qt::Key_Escape);
    QVERIFY(opened.chart.isVisible());
    QCOMPARE(opened.Tab(), 1);
    ExpectMessage(u"The entries on Notes are not saved and will be lost. Continue?"_s);
    Press(opened.chart, Qt::Key_Escape);
    QVERIFY(!opened.chart.isVisible());
}

void TestChart::KeyAndButtonAreOneCommand()
{
    OpenedChart opened(m_hospital, Trial::Ordinary, u"STUDENT1"_s);
    ExpectMessage(u"Sorry, you don't have access right to send Discharge Order."_s);
    Press(opened.chart, Qt::Key_F9);
    ExpectMessage(u"Sorry, you don't have access right to send Discharge Order."_s);
    Click(opened.chart, u"cmdMenu_6"_s);
    ExpectMessage(u"Sorry, you don't have access right to View Statement Of Account."_s);
    Press(opened.chart, Qt::Key_F11);
    WhenAsked("frmAccessCode", [](QWidget &lock) { Click(lock, u"cmdCancel"_s); });
    Press(opened.chart, Qt::Key_F2);
    WhenAsked("frmSearch", [](QWidget &codes) {
        QVERIFY(Find<ListGrid>(codes, u"mshResult"_s).Count() > 20);
        Click(codes, u"cmdCancel"_s);
    });
    Press(opened.chart, Qt::Key_F10);
}

void TestChart::WarnsOfAMissingDiagnosis()
{
    Hospital hospital;
    OpenedChart opened(hospital, Trial::Incomplete);
    const QPalette calm = opened.Button(12).palette();
    QTRY_VERIFY(opened.Button(8).palette() != calm);
    hospital.Inside().Query(
        u"UPDATE PATIENT_DATA..tbPatientHistory SET ADMDiagnosis = 'CHOLELITHIASIS' WHERE IDNum = ?"_s,
        Trial::Incomplete);
    Q_EMIT opened.pads[0]->PatientChanged();
    QTRY_COMPARE(TextOf(opened.chart, u"txtDiagnosis"_s), u"CHOLELITHIASIS"_s);
    QCOMPARE(opened.Button(8).palette(), calm);
}

void TestChart::AssessesWhatTheAccountDoesNotCover()
{
    Hospital hospital;
    const auto isOffered = [&hospital] {
        frmFinal chart(hospital.Station(), hospital.Patient(Trial::Vip), nullptr);
        return Find(chart, u"cmdMenu_10"_s)->isEnabled();
    };
    QVERIFY(!isOffered());
    hospital.Set(u"UsePHCreditLimit"_s, u"1"_s);
    hospital.Inside().Query(
        u"INSERT INTO STATION..tbNurseCommunicationFile (IDNum, RevenueID, ItemID, Quantity, Amount) "
        "VALUES (?, 'PH', 'PARA5', 10, 45)"_s,
        Trial::Vip);
    hospital.Set(u"PHCreditLimit"_s, u"2059"_s);    // the pharmacy has charged 2,014 and is asked for 45
    QVERIFY(!isOffered());
    hospital.Set(u"PHCreditLimit"_s, u"2058"_s);
    QVERIFY(isOffered());
    hospital.Set(u"UsePHCreditLimit"_s, u"0"_s);
    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatient SET OkeyNU = 0"_s);
    QVERIFY(isOffered());
    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatient SET OkeyNU = 1"_s);
    hospital.Inside().Query(
        u"UPDATE PATIENT_DATA..tbHospitalInfo SET IsAllowClinicalAssessmentWithoutValidation = 1"_s);
    QVERIFY(isOffered());
}

void TestChart::ShowsHowToProtect()
{
    Hospital hospital;
    OpenedChart opened(hospital, Trial::ContactIsolation);
    QCOMPARE(TextOf(opened.chart, u"cmdNewPrecautions"_s), u"Contact Precaution"_s);
    auto &note = Find<QPushButton>(opened.chart, u"cmdPrecautions"_s);
    const QPalette calm = note.palette();
    WhenAsked("frmPrecautions", [&hospital](QWidget &window) {
        hospital.Inside().Query(
            u"UPDATE PATIENT_DATA..tbPatientHistory SET Precautions = 'GLOVES AND GOWN' WHERE IDNum = ?"_s,
            Trial::ContactIsolation);
        Click(window, u"cmdBtn_0"_s);
    });
    Click(opened.chart, u"cmdPrecautions"_s);
    QTRY_VERIFY(note.palette() != calm);
}

void TestChart::AsksAboutATransferFirst()
{
    Hospital hospital;
    hospital.Inside().Query(u"INSERT INTO PATIENT_DATA..tbRoom_Transfer_Communication (IDNum, HospNum, OriginalRoomID, "
                            "DestinationRoomID, RecordStatus) "
                            "VALUES (?, '410017', '301', '309', '')"_s,
                            Trial::Ordinary);
    const QString question = u"Do you want to confirm the Room Transfer?"_s;
    ExpectMessage(question, Answer::No);
    ExpectMessage(u"Do you want to revoke the Room Transfer request?"_s, Answer::No);
    OpenedChart left(hospital);
    QVERIFY(!left.chart.isVisible());
    QVERIFY(left.pads.isEmpty());

    const auto confirm = [&question] {
        ExpectMessage(question);
        SignAs();
        ExpectMessage(u"Are you sure you want to confirm this transfer?"_s);
        ExpectMessage(u"Room Transfer successfully confirmed."_s);
    };
    confirm();
    Database &database = hospital.Station().database;
    database.watch = [isConfirmed = false](const QString &statement) mutable {
        if (isConfirmed && statement.contains(u"Quorvin_GetAdmission"))
            throw DatabaseError(DatabaseError::TimedOut, u"Too late."_s);
        isConfirmed = isConfirmed || statement.contains(u"sp_Nurse_Update_NotificationForRoomTransfer");
    };
    ExpectMessage(u"Too late."_s);
    OpenedChart inOldRoom(hospital);
    QVERIFY(!inOldRoom.chart.isVisible());
    database.watch = nullptr;

    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbRoom_Transfer_Communication SET RecordStatus = ''"_s);
    confirm();
    OpenedChart opened(hospital);
    QTRY_COMPARE(TextOf(opened.chart, u"txtRoom"_s), u"309"_s);
    QVERIFY(opened.chart.isVisible());
}

void TestChart::EntersWhatItsWindowsStore()
{
    Hospital hospital;
    hospital.Inside().Query(
        u"INSERT INTO STATION..tbClearedDepartments (IDNum, RevenueID, ClearDate) VALUES (?, 'DI', GETDATE())"_s,
        Trial::Ordinary);
    OpenedChart opened(hospital);
    WhenAsked("frmHtWt", [](QWidget &window) {
        Type(window, u"txtHeight_0"_s, u"61"_s);
        SignAs();
        ExpectMessage(u"Height and Weight was succesfully updated."_s);
        Click(window, u"cmdOption_0"_s);
    });
    Click(opened.chart, u"cmdMenu_7"_s);
    QTRY_COMPARE(opened.pads[0]->Shown().weight, u"61"_s);

    const auto close = [](QWidget &window) { Click(window, u"cmdOption_1"_s); };
    WhenAsked("frmStopMeds", close);
    Click(opened.chart, u"cmdMenu_5"_s);
    SignAs(u"NURSE2"_s);
    WhenAsked("frmCheckData", close);
    Click(opened.chart, u"cmdMenu_8"_s);
    WhenAsked("frmDoctors", close);
    Click(opened.chart, u"cmdShowdoctor"_s);
    ExpectMessage(u"Patient is already cleared by (Dietary Department)."_s);
    Click(opened.chart, u"cmdMenu_11"_s);
    QTest::qWait(1);

    // A window that closes without a word has not failed because the chart behind it does
    Station &station = hospital.Station();
    WhenAsked("frmStopMeds", [&station](QWidget &window) {
        FailOn(station, u""_s);    // whatever is sent
        Press(window, Qt::Key_Escape);
    });
    ExpectMessage(u"What was saved in the last one is saved.\n\nThe server is busy."_s);
    Click(opened.chart, u"cmdMenu_5"_s);
    QTest::qWait(1);
    station.database.watch = nullptr;
}

void TestChart::FollowsItsPatient()
{
    Hospital hospital;
    OpenedChart opened(hospital);
    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatient SET RoomID = '309' WHERE IDNum = ?"_s, Trial::Ordinary);
    WhenAsked("frmAccessCode", [](QWidget &lock) { Click(lock, u"cmdCancel"_s); });
    Press(opened.chart, Qt::Key_F2);    // any window of the program may have changed the admission
    QTRY_COMPARE(TextOf(opened.chart, u"txtRoom"_s), u"309"_s);
    QCOMPARE(opened.pads[0]->Shown().room, u"309"_s);

    hospital.Inside().Query(u"DELETE FROM PATIENT_DATA..tbPatient WHERE IDNum = ?"_s, Trial::Ordinary);
    ExpectMessage(u"The admission %1 was not found."_s.arg(Trial::Ordinary));
    Q_EMIT opened.pads[0]->PatientChanged();
    QTRY_VERIFY(!opened.chart.isVisible());
}

void TestChart::OpensWithFewStatements()
{
    Hospital hospital;
    Station &station = hospital.Station();
    QVERIFY_THROWS_EXCEPTION(Refused, RequirePatient(station, u"999"_s));

    QStringList sent;
    station.database.watch = [&sent](const QString &statement) { sent.append(statement); };
    WhenAsked<frmFinal>([&](QWidget &chart) {
        QTest::qWait(1);
        station.database.watch = nullptr;
        ExpectMessage(u"Do you want to exit the station?"_s);
        Click(chart, u"cmdMenu_13"_s);
    });
    QCOMPARE(OpenChart(station, RequirePatient(station, Trial::Ordinary), nullptr), ChartOutcome::LeaveStation);
    QVERIFY2(sent.size() <= 16, qPrintable(sent.join(u'\n')));
}

void TestChart::PrintsTheStatementOfAccount()
{
    OpenedChart opened(m_hospital);
    m_hospital.Inside().Query(
        u"DELETE FROM BILLING..tbBillDailyBill WHERE IDNum = '%1'; "
        "INSERT INTO BILLING..tbBillDailyBill (IDNum, TransDate, RevenueID, Description, Quantity, Amount, RefNum) "
        "VALUES ('%1', CONVERT(datetime, '03/01/2026'), 'XR', 'CHEST', 2, 8100, 'X1'), ('%1', CONVERT(datetime, '03/02/2026'), 'XR', 'HAND', 1, 450.5, 'X2'), "
        "('%1', '20260301', 'ER', 'VISIT', 1, 700, 'E1'), ('%1', '20260301', 'ZZ', 'OF NO DEPARTMENT', 1, 30, 'Z1'), "
        "('%1', CONVERT(datetime, '03/01/2026'), 'PY', 'DEPOSIT', 1, -5000, 'P1')"_s.arg(Trial::Ordinary));
    ExpectReport({m_hospital.Patient(Trial::Ordinary).name, u"Account: C1002, "_s,
                  u"03/01/2026 CHEST X1 2 8,100.00 03/02/2026 HAND X2 1 450.50 Total"_s, u"8,550.50"_s,
                  u"DEPOSIT P1 1 -5,000.00"_s, u"Total, Emergency Room 700.00"_s, u"Total, ZZ 30.00"_s,
                  u"Balance 4,280.50"_s});
    Press(opened.chart, Qt::Key_F11);
}

void TestChart::ReadsEachSignByItselfAndAgain()
{
    Hospital hospital;
    Database &database = hospital.Station().database;
    const auto fail = [&database](const QString &words) {
        database.watch = [words](const QString &statement) {
            if (statement.contains(words))
                throw DatabaseError(DatabaseError::TimedOut, u"Too late."_s);
        };
        ExpectMessage(u"Too late."_s);
    };
    fail(u"SELECT Precautions"_s);
    OpenedChart withoutNote(hospital, Trial::ContactIsolation);
    QCOMPARE(TextOf(withoutNote.chart, u"cmdNewPrecautions"_s), u"Contact Precaution"_s);
    QVERIFY(!TextOf(withoutNote.chart, u"lblBalance"_s).isEmpty());

    fail(u"tbCoPrecautions"_s);
    OpenedChart withoutCategory(hospital, Trial::ContactIsolation);
    database.watch = nullptr;
    withoutCategory.chart.findChild<QTimer *>(u"tmrPrecautions"_s)->start(10);
    QTRY_COMPARE(TextOf(withoutCategory.chart, u"cmdNewPrecautions"_s), u"Contact Precaution"_s);
}

// The room stays, so that a waiting list is refused after a move that was made elsewhere
void TestChart::AnOpenChartFollowsIsolationAndDiet()
{
    Hospital hospital;
    OpenedChart opened(hospital, Trial::ContactIsolation);
    const QString room = TextOf(opened.chart, u"txtRoom"_s);
    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatient SET PrecautionID = '4', RoomID = '410' WHERE IDNum = ?"_s,
                            Trial::ContactIsolation);
    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatient2 SET DietID = 'NPO' WHERE IDNum = ?"_s,
                            Trial::ContactIsolation);
    opened.chart.findChild<QTimer *>(u"tmrPrecautions"_s)->start(10);
    QTRY_COMPARE(TextOf(opened.chart, u"txtAdiet"_s),
                 hospital.Value(u"SELECT Diet FROM BUILD_FILE..tbCoDiet WHERE DietID = 'NPO'"_s));
    QCOMPARE(TextOf(opened.chart, u"cmdNewPrecautions"_s), u"Airborne Precaution"_s);
    QCOMPARE(TextOf(opened.chart, u"txtRoom"_s), room);
}

void TestChart::AnUnknownIsolationTakesTheOldSignDown()
{
    for (const auto &hasOwnList : {u"0"_s, u"1"_s}) {
        Hospital hospital;
        hospital.Set(u"UseBuildPrecaution"_s, hasOwnList);
        hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatient SET PrecautionID = '4' WHERE IDNum = ?"_s,
                                Trial::Ordinary);
        OpenedChart opened(hospital);
        QCOMPARE(TextOf(opened.chart, u"cmdNewPrecautions"_s), u"Airborne Precaution"_s);
        hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatient SET PrecautionID = '9' WHERE IDNum = ?"_s,
                                Trial::Ordinary);
        opened.chart.findChild<QTimer *>(u"tmrPrecautions"_s)->start(10);
        QTRY_COMPARE(TextOf(opened.chart, u"cmdNewPrecautions"_s), u"Category 9"_s);
    }
}

void TestChart::TheHeaderFollowsWhatItsPagesDo()
{
    Hospital hospital;
    const QString admission = Trial::WithPendingRequests;
    hospital.Inside().Query(
        u"DELETE FROM BILLING..tbBillDailyBill; "
        "INSERT INTO BILLING..tbBillDailyBill (IDNum, TransDate, RevenueID, Quantity, Amount, RequestNum) "
        "SELECT IDNum, GETDATE(), RevenueID, 1, 100, RequestNum FROM STATION..tbNurseCommunicationFile "
        "WHERE IDNum = ? AND RecordStatus = ''"_s,
        admission);
    frmFinal chart(hospital.Station(), hospital.Patient(admission), nullptr);
    chart.show();
    QTRY_COMPARE(TextOf(chart, u"lblBalance"_s), u"Outstanding Balance: Php 300.00"_s);
    auto &tabs = Find<QTabWidget>(chart, u"tabSSTab1"_s);
    tabs.setCurrentIndex(1);
    QTRY_VERIFY(Find(chart, u"mshflexProcessed_1"_s)->isVisible());
    ExpectMessage(u"Are you sure you want to cancel"_s);
    SignAs(u"NURSE1"_s, u"wrong patient"_s);
    Choose(chart, u"mshflexProcessed_1"_s, 0);
    QTRY_COMPARE(TextOf(chart, u"lblBalance"_s), u"Outstanding Balance: Php 200.00"_s);

    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatientHistory SET ADMDiagnosis = 'CHOLERA'"_s);
    tabs.setCurrentIndex(5);
    QTRY_COMPARE(TextOf(chart, u"txtDiagnosis"_s), u"CHOLERA"_s);
}

// Nor does it lead to another list: the next request that she names is found
void TestChart::OneEnterTooManyCancelsNoRequest()
{
    Hospital hospital;
    frmFinal chart(hospital.Station(), hospital.Patient(Trial::WithPendingRequests), nullptr);
    chart.show();
    ClickTab(chart, u"tabSSTab1"_s, 1);
    ExpectMessage(u"Are you sure you want to cancel FASTING BLOOD SUGAR?"_s);
    SignAs(u"NURSE1"_s, u"wrong patient"_s);
    TypeKeys(chart, u"\nfasting\n"_s);
    ExpectMessage(u"Are you sure you want to cancel SODIUM?"_s, Answer::No);
    TypeKeys(chart, u"\nsodium\n"_s);
}

// Or she would send them again
void TestChart::AFailedReadIsNoFailedSave()
{
    Hospital hospital;
    Station &station = hospital.Station();
    frmFinal chart(station, hospital.Patient(Trial::WithPendingRequests), nullptr);
    chart.show();
    QTRY_VERIFY(!TextOf(chart, u"lblBalance"_s).isEmpty());
    const auto failAfterSave = [&](const QString &read) {
        station.database.watch = [read, isSaved = false](const QString &statement) mutable {
            isSaved |= statement == u"COMMITTED";
            if (isSaved && statement.contains(read))
                throw DatabaseError(DatabaseError::Statement, u"The server is busy."_s);
        };
    };
    int row = 0;
    for (const QString &read : {u"Quorvin_GetAdmission"_s, u"Quorvin_GetOutstandingBalance"_s}) {
        station.database.watch = nullptr;
        ExpectRemarks();
        ClickRow(chart, u"lstListXray"_s, row++);
        failAfterSave(read);
        AcceptProposedDoctor();
        SignAs();
        ExpectMessage(u"The requests were sent. Do not enter them again.\n\nThe server is busy."_s);
        Click(chart, u"cmdSave"_s);
        QTest::qWait(1);
    }
    Find<QTabWidget>(chart, u"tabSSTab1"_s).setCurrentIndex(1);
    failAfterSave(u"Quorvin_GetAdmission"_s);
    ExpectMessage(u"Are you sure you want to cancel"_s);
    SignAs(u"NURSE1"_s, u"wrong patient"_s);
    ExpectMessage(u"The request was canceled.\n\nThe server is busy."_s);
    Choose(chart, u"mshflexProcessed_1"_s, 0);
    QTest::qWait(1);
}

void TestChart::OneSiteAssessesWithoutACourseInTheWard()
{
    Hospital hospital;
    for (const bool isThatSite : {false, true}) {
        hospital.SetSite(isThatSite ? std::optional(Site::TOLBX) : std::nullopt);
        frmFinal chart(hospital.Station(), hospital.Patient(Trial::Ordinary), nullptr);
        auto &tabs = Find<QTabWidget>(chart, u"tabSSTab1"_s);
        tabs.setCurrentIndex(5);
        QCOMPARE(tabs.tabText(5), isThatSite ? u"Patient Assessment"_s : u"Patient Pro&file"_s);
        QCOMPARE(Find<QTabWidget>(chart, u"tabPatientProfile"_s).isTabVisible(2), !isThatSite);
    }
}

QTEST_MAIN(TestChart)
#include "TestChart.moc"
