#include "../charges/Charging.h"
#include "../charges/pharmacy/Requesting.h"
#include "../discharge/GoingHome.h"
#include "ReportDoors.h"
#include "Requests.h"
#include "Tabs.h"
#include "census/alerts/AlertBar.h"
#include "census/alerts/frmNewPatients.h"
#include "charges/pharmacy/frmPHEntry.h"
#include "charges/pharmacy/frmPharmacyRequest.h"
#include "charges/posting/frmMarkUp.h"
#include "charges/returns/IssuedPicker.h"
#include "charges/returns/frmReturn.h"
#include "chart/StatementOfAccount.h"
#include "chart/frmCheckData.h"
#include "chart/frmFinal.h"
#include "chart/frmHtWt.h"
#include "components/Drugs.h"
#include "dialogs/ctrMenu.h"
#include "discharge/order/frmDischargeComm.h"
#include "discharge/order/frmDischargeMenu.h"
#include "discharge/papers/frmDCRInstructionMedicationSheet.h"
#include "history/frmDischargeViewing.h"
#include "history/frmSearchRecievable.h"
#include "meds/frmAdministeredMeds.h"

#include <QMenuBar>

// One patient from the bed to the door. Every window is reached from the census, as the nurse reaches it.
class TestWholeStay : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void FromTheBedToTheDoor();
};

namespace {

const QString admission = Trial::New;
const QString name = u"PANGILINAN, ERNESTO"_s;
const QString hemoglobin = u"Hemoglobin 12.9 g/dL"_s;

// What the stay must cost, from the trial hospital's price lists
namespace Cost {

const Money room = Money::FromDouble(900), doctor = Money::FromDouble(2500);
const Money broughtAlong = room + doctor;    // billed at his admission
const Money deposit = Money::FromDouble(2000);
const Money bloodCount = Money::FromDouble(280);    // in class A, where he lies first
const Money capsule = Money::FromDouble(8.5);
const Money syringe = Money::FromDouble(10);
const Money glucoseTest = Money::FromDouble(99);    // in class B, from which he goes home

constexpr int issued = 9, given = 2, returned = 4, syringes = 3;
const Money ofIssued = capsule * issued, ofReturned = capsule * returned, ofSyringes = syringe * syringes;
const Money medicine = ofIssued - ofReturned;
const Money atTheCashier = broughtAlong + bloodCount + medicine - deposit;

}

// The row that shows this text in one of its cells
int RowShowing(QWidget &window, const QString &list, const QString &text, Where where = Where::current())
{
    const QAbstractItemModel &rows = *Find<ListGrid>(window, list, where).model();
    for (int column = 0; column < rows.columnCount(); ++column) {
        const QModelIndexList found = rows.match(rows.index(0, column), Qt::DisplayRole, text, 1, Qt::MatchContains);
        if (!found.isEmpty())
            return found.first().row();
    }
    Fail(u"%1 does not show %2"_s.arg(list, text), where);
    return -1;
}

void ClickMenu(QWidget &chart, MenuButton button, Where where = Where::current())
{
    Click(chart, u"cmdMenu_%1"_s.arg(int(button)), where);
}

// On the results page, of the chart or of a past admission
void ReadBloodCount(QWidget &window)
{
    QTRY_VERIFY(Find(window, u"tabSSTab2"_s)->isVisible());
    ClickTab(window, u"tabSSTab2"_s, u"Lab"_s);
    ClickRow(window, u"mshflexLab"_s, RowShowing(window, u"mshflexLab"_s, u"COMPLETE BLOOD COUNT"_s));
    ExpectReport({name, admission, hemoglobin});
    Click(window, u"cmdLabView_0"_s);
}

void SaveCharges(QWidget &charges, Money total)
{
    Charging::ExpectConfirmation();
    ExpectMessage(u"Print Charge Slip."_s, Answer::No);
    ExpectReport({name, admission, u"Total "_s + total.ToDisplay()});
    Click(charges, u"Command1_0"_s);
    QTest::qWait(1);
}

void LeaveCharges(QWidget &charges)
{
    ExpectMessage(u"Are you sure you want to leave Post Charges?"_s);
    Click(charges, u"Command1_2"_s);
}

void PrintDischargeSheet(QWidget &sheet, const QStringList &further = {})
{
    SignAs();
    ExpectMessage(u"Discharge Instructions and Medications successfully saved."_s);
    ExpectReport(QStringList{name, u"Room: 314"_s, u"Drink two liters a day."_s, u"Amoxicillin 1 cap"_s} + further);
    Click(sheet, u"lblExit_1"_s);
    Click(sheet, u"cmdClose"_s);
}

// In the window of the medicines given, with his capsules picked
void AtHisCapsules(QWidget &chart, const std::function<void(QWidget &)> &work)
{
    SignAs();
    WhenAsked<frmAdministeredMeds>([&](QWidget &doses) {
        ClickRow(doses, u"mshFlexList"_s, RowShowing(doses, u"mshFlexList"_s, u"AMOXICILLIN"_s));
        work(doses);
        Dismiss(doses);
    });
    ClickMenu(chart, MenuButton::AdministeredMedicines);
}

class Stay
{
public:
    Stay();

    void HeIsAcknowledged();
    void DiagnosisHeightAndWeightAreEntered();
    void ABloodCountIsOrdered();
    void ItsResultIsRead();
    void AMedicineIsRequestedAndIssued();
    void SomeOfItIsGiven();
    void SomeOfItIsReturned();
    void ASupplyIsChargedAndRevoked();
    void HeChangesRooms();
    void TheDischargeSheetIsPrinted();
    void TheOrderIsCodedAndSent();
    void HisOwnCopyHasTheFinalDiagnosis();
    void BillingClosesAndHePays();
    void HeIsDischarged();
    void ALateChargeIsPosted();
    void HisPastAdmissionShowsTheResult();

    void TheBillAgrees();
    void TheStockAgrees();
    void TheStatementAgrees();
    void TheIncomeReportAgrees();

private:
    using Work = std::function<void(QWidget &)>;

    void InHisChart(const Work &work);
    void FindHimThrough(const QString &menuEntry, const std::function<void()> &expect);
    void PickFromMenuBar(const QString &menu, const QString &entry);
    void MinutesPass(int minutes);
    void OpenAlert(const QString &button);
    bool IsOnTheCensus();
    Money Balance();
    double Stock(const QString &item, const QString &location);

    Hospital m_hospital;
    Station &m_station = m_hospital.Station(u"3W"_s, u"HEAD1"_s);
    std::optional<frmPatientList> m_census;
};

// The departments first finish what the other patients wait for, so that the next day's income is his alone
Stay::Stay()
{
    for (int round = 0; round < 4; ++round)
        Later(m_hospital, 6);
    m_hospital.SetClock(QDateTime(m_hospital.Inside().Now().date().addDays(1), QTime(8, 0)));
    m_hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatientHistory SET ADMDiagnosis = '', ChiefComplaint = '', "
                              "Height = '', Weight = '' WHERE IDNum = ?"_s,
                              admission);
    m_hospital.Set(u"AllowPrintHCPDraft"_s, u"1"_s);    // or the discharge sheet would print only after the order
    m_census.emplace(m_station);
    m_census->show();
}

void Stay::HeIsAcknowledged()
{
    QVERIFY(!IsOnTheCensus());
    WhenAsked<frmNewPatients>([](QWidget &list) {
        ClickRow(list, u"grdList"_s, RowShowing(list, u"grdList"_s, admission));
        SignAs();
        ExpectMessage(u"You have successfully acknowledged patient "_s + name);
        Click(list, u"cmdAcknowledge"_s);
        Dismiss(list);
    });
    OpenAlert(u"cmdNewPatients"_s);
    QVERIFY(IsOnTheCensus());
    QCOMPARE(Balance(), Cost::broughtAlong - Cost::deposit);
}

void Stay::DiagnosisHeightAndWeightAreEntered()
{
    InHisChart([](QWidget &chart) {
        SignAs();
        WhenAsked<frmCheckData>([](QWidget &form) {
            Type(form, u"txtEntry_0"_s, u"ACUTE PYELONEPHRITIS"_s);
            Type(form, u"txtEntry_1"_s, u"FEVER AND FLANK PAIN"_s);
            Click(form, u"cmdOption_0"_s);
        });
        ClickMenu(chart, MenuButton::AdmittingDiagnosis);

        WhenAsked<frmHtWt>([](QWidget &form) {
            Type(form, u"txtHeight_1"_s, u"172"_s);
            Type(form, u"txtHeight_0"_s, u"68.5"_s);
            SignAs();
            ExpectMessage(u"Height and Weight was succesfully updated."_s);
            Click(form, u"cmdOption_0"_s);
        });
        ClickMenu(chart, MenuButton::WeightHeight);
    });
}

void Stay::ABloodCountIsOrdered()
{
    InHisChart([](QWidget &chart) {
        const QString exams = u"lstListLaboratory"_s;
        ExpectRemarks();
        ClickRow(chart, exams, RowShowing(chart, exams, u"COMPLETE BLOOD COUNT"_s));
        AcceptProposedDoctor();
        SignAs();
        ExpectReport({name, admission, u"CBC COMPLETE BLOOD COUNT 1"_s});
        Click(chart, u"cmdSave"_s);
    });
}

void Stay::ItsResultIsRead()
{
    MinutesPass(1);    // the blood is drawn
    MinutesPass(2);
    InHisChart([](QWidget &chart) {
        ClickTab(chart, u"tabSSTab1"_s, u"Results"_s);
        ReadBloodCount(chart);
    });
}

void Stay::AMedicineIsRequestedAndIssued()
{
    InHisChart([](QWidget &chart) {
        WhenAsked<frmPHEntry>([](QWidget &request) {
            TypeKeys(request, u"%1\ntid\n%2\n"_s.arg(Item::Medicine).arg(Cost::issued));
            AcceptProposedDoctor();
            SignAs();
            ExpectReport({name, u"AMOXICILLIN 500 MG TID %1"_s.arg(Cost::issued)});
            Click(request, saveButton);
        });
        Press(chart, Qt::Key_F6);
    });
    QCOMPARE(Stock(Item::Medicine, Location::Pharmacy), 500);
    MinutesPass(1);
    QCOMPARE(Stock(Item::Medicine, Location::Pharmacy), 500 - Cost::issued);
}

void Stay::SomeOfItIsGiven()
{
    InHisChart([](QWidget &chart) {
        AtHisCapsules(chart, [](QWidget &doses) {
            QCOMPARE(TextOf(doses, u"lblRemaining"_s), QString::number(Cost::issued));
            Type(doses, u"txtQuantity"_s, QString::number(Cost::given));
            ExpectMessage(u"Save administered medicine?"_s);
            ExpectMessage(u"Administered medicines successfully recorded."_s);
            Click(doses, u"cmdOption_0"_s);
        });
    });
}

void Stay::SomeOfItIsReturned()
{
    const auto postReturn = [](QWidget &returns) {
        WhenAsked<frmIssuedMedsByDrugs>([](QWidget &picker) {
            ClickRow(picker, u"flexMSHIssuedMeds"_s, RowShowing(picker, u"flexMSHIssuedMeds"_s, u"AMOXICILLIN"_s));
            Choose(picker, u"flexMSHCSlip"_s, 0);
        });
        TypeKeys(returns, u"\n%1\n"_s.arg(Cost::returned));
        SignAs(u"HEAD1"_s, u"CHANGED TO ANOTHER DRUG"_s);
        ExpectReport({u"CREDIT MEMO"_s, name, u"Total -"_s + Cost::ofReturned.ToDisplay()});
        Click(returns, u"cmdPrintSave"_s);
        ExpectMessage(u"Are you sure to leave this window?"_s);
        Click(returns, u"cmdClose"_s);
    };
    InHisChart([&](QWidget &chart) {
        WhenAsked<frmPharmacyRequest>([&](QWidget &menu) {
            WhenAsked<frmReturn>(postReturn);
            Click(menu, u"cmdRequest_3"_s);
        });
        ClickMenu(chart, MenuButton::Pharmacy);

        AtHisCapsules(chart, [](QWidget &doses) {
            QCOMPARE(TextOf(doses, u"lblRemaining"_s), QString::number(Cost::issued - Cost::given - Cost::returned));
        });
    });
}

void Stay::ASupplyIsChargedAndRevoked()
{
    InHisChart([this](QWidget &chart) {
        WhenAsked<frmCharge>([this](QWidget &charges) {
            const Money before = Balance();
            TypeKeys(charges, u"cs\n%1\n%2\n"_s.arg(Item::Supply).arg(Cost::syringes));
            SaveCharges(charges, Cost::ofSyringes);
            QCOMPARE(Balance() - before, Cost::ofSyringes);
            QCOMPARE(Stock(Item::Supply, Location::CentralSupply), 500 - Cost::syringes);

            ExpectMessage(u"Are you sure you want to revoke"_s);
            SignAs(u"NURSE1"_s, u"NOT USED"_s);
            Choose(charges, u"mshflexList"_s, RowShowing(charges, u"mshflexList"_s, u"SYRINGE 5 ML"_s));
            LeaveCharges(charges);
        });
        ClickMenu(chart, MenuButton::PostCharge);
    });
}

void Stay::HeChangesRooms()
{
    InHisChart([](QWidget &chart) {
        WhenAsked<frmDischargeMenu>([](QWidget &menu) {
            ChooseRoom(menu, u"314"_s);
            ExpectMessage(u"Are you sure you want to transfer "_s + name);
            SignAs();
            ExpectMessage(u"Patient successfully transfered to 314"_s);
            Click(menu, u"cmdOptions_0"_s);
        });
        ClickMenu(chart, MenuButton::RoomTransfer);
    });
    const Row listed = Find<ListGrid>(*m_census, u"mshPxList"_s).Record(CensusRow(*m_census, admission));
    QCOMPARE(listed.Trimmed(CensusColumn::Room), u"314"_s);
    const QString sideList = u"mshflexNewAdmission"_s;
    const Row admitted = Find<ListGrid>(*m_census, sideList).Record(RowShowing(*m_census, sideList, admission));
    QCOMPARE(admitted.Trimmed(NewAdmissionColumn::Room), u"314"_s);
}

void Stay::TheDischargeSheetIsPrinted()
{
    const auto fillAndPrint = [](QWidget &sheet) {
        TypeKeys(sheet, u"Drink two liters a day."_s);
        ClickTab(sheet, u"SSTab2"_s, u"MEDICATIONS"_s);
        TypeKeys(sheet, u"Amoxicillin\n1 cap\ntid\n"_s);
        PrintDischargeSheet(sheet);
    };
    InHisChart([&](QWidget &chart) {
        WhenAsked<frmHBPSCaseRate>([&](QWidget &order) {
            WhenAsked<frmDCRInstructionMedicationSheet>(fillAndPrint);
            Click(order, u"btnDischargeMedication"_s);
            Click(order, u"Command1_2"_s);
        });
        ClickMenu(chart, MenuButton::DischargeOrder);
    });
}

void Stay::TheOrderIsCodedAndSent()
{
    InHisChart([](QWidget &chart) {
        WhenAsked<frmHBPSCaseRate>([](QWidget &order) {
            WhenAsked<frmDCRInstructionMedicationSheet>([](QWidget &sheet) { Press(sheet, Qt::Key_Escape); });
            Click(order, u"btnDischargeMedication"_s);
            TypeKeys(order, u"N39.0\n"_s);    // behind a look at his sheet, too, in the diagnoses
            FromMenu(order, 0, u"mnuCase1"_s);
            Enter(order, u"flxCaseRate1Dr"_s, 0, 2, u"2500\n"_s);
            ExpectMessage(u"No patient problem tagged for this patient."_s);
            ExpectMessage(u"Are you sure you want to Send Final Discharge Order"_s);
            SignAs();
            ExpectMessage(u"Final discharge order sent."_s);
            Click(order, u"Command1_1"_s);
        });
        Press(chart, Qt::Key_F9);
    });
    QCOMPARE(StoredCoding(m_hospital, admission), u"1|N39.0|URINARY TRACT INFECTION||"_s);
}

void Stay::HisOwnCopyHasTheFinalDiagnosis()
{
    WhenAsked<frmDCRInstructionMedicationSheet>([](QWidget &sheet) {
        Choose(sheet, u"mshFlexDcrList"_s, RowShowing(sheet, u"mshFlexDcrList"_s, admission));
        PrintDischargeSheet(sheet, {u"Final diagnosis URINARY TRACT INFECTION"_s});
    });
    OpenAlert(u"cmdDcrInstructions"_s);
}

void Stay::BillingClosesAndHePays()
{
    MinutesPass(2);    // billing has the order
    MinutesPass(2);    // and closes the account
    InHisChart([](QWidget &chart) {
        ExpectMessage(u"account has already been closed"_s);
        ClickMenu(chart, MenuButton::PostCharge);
        ExpectReport({name, u"Balance "_s + Cost::atTheCashier.ToDisplay()});
        Press(chart, Qt::Key_F11);
    });
    MinutesPass(2);
    QCOMPARE(Balance(), Money());
}

void Stay::HeIsDischarged()
{
    WhenAsked<frmDischargeComm>([](QWidget &list) {
        ClickRow(list, u"grdList"_s, RowShowing(list, u"grdList"_s, admission));
        ExpectMessage(u"Are you sure you want to discharge "_s + name);
        SignAs();
        ExpectMessage(u"Patient successfully discharged."_s);
        Click(list, u"cmdDischarge"_s);
        Dismiss(list);
    });
    OpenAlert(u"cmdDischarge"_s);
    QVERIFY(!IsOnTheCensus());
}

void Stay::ALateChargeIsPosted()
{
    MinutesPass(30);
    FindHimThrough(u"mnuReceivable"_s, [] {
        WhenAsked<frmCharge>([](QWidget &charges) {
            WhenAsked<frmMarkUp>(Dismiss);
            TypeKeys(charges, u"ns\n%1\n1\n"_s.arg(Item::Glucose));
            SaveCharges(charges, Cost::glucoseTest);
            LeaveCharges(charges);
        });
    });
    MinutesPass(30);
}

void Stay::HisPastAdmissionShowsTheResult()
{
    FindHimThrough(u"mnuDischargedResultsHistory"_s, [] {
        WhenAsked<frmDischargeViewing>([](QWidget &viewer) {
            QCOMPARE(TextOf(viewer, u"txtHt"_s) + u'|' + TextOf(viewer, u"txtWt"_s), u"172|68.5"_s);
            QVERIFY(TextOf(viewer, u"txtDiagnosis"_s).contains(u"PYELONEPHRITIS"_s));
            QVERIFY(TextOf(viewer, u"txtRoom"_s).contains(u"314"_s));
            ReadBloodCount(viewer);
            Click(viewer, u"CmdClose"_s);
        });
    });
}

void Stay::TheBillAgrees()
{
    const auto line = [](const QString &department, const QString &item, int quantity, Money amount) {
        return u"%1|%2|%3|%4"_s.arg(department, item).arg(quantity).arg(amount.ToText());
    };
    const QStringList expected{
        line(u"LB"_s, u"CBC"_s, 1, Cost::bloodCount),
        line(u"PH"_s, Item::Medicine, Cost::issued, Cost::ofIssued),
        line(u"PC"_s, Item::Medicine, -Cost::returned, -Cost::ofReturned),
        line(u"CS"_s, Item::Supply, Cost::syringes, Cost::ofSyringes),
        line(u"CS"_s, Item::Supply, -Cost::syringes, -Cost::ofSyringes),
        line(u"PY"_s, {}, 1, -Cost::atTheCashier),
        line(u"NS"_s, Item::Glucose, 1, Cost::glucoseTest),
    };
    QCOMPARE(StoredLines(m_hospital,
                         u"SELECT RevenueID, ItemID, Quantity, Amount FROM BILLING..tbBillDailyBill "
                         "WHERE IDNum = ? AND DATEDIFF(day, TransDate, GETDATE()) = 0 ORDER BY TransNum"_s,
                         admission)
                 .split(u'\n'),
             expected);
    QCOMPARE(Balance(), Cost::glucoseTest);
}

void Stay::TheStockAgrees()
{
    QCOMPARE(Stock(Item::Medicine, Location::Pharmacy), 500 - Cost::issued + Cost::returned);
    QCOMPARE(Stock(Item::Supply, Location::CentralSupply), 500);
    // A return stands on the stock card with positive numbers
    QCOMPARE(m_hospital
                 .Row(u"SELECT SUM(CASE Kind WHEN 'C' THEN -Amount ELSE Amount END) FROM INVENTORY..tbInvStockcard "
                      "WHERE IDNum = ? AND DATEDIFF(day, TransDate, GETDATE()) = 0"_s,
                      admission)
                 .Amount(0),
             Cost::medicine);
}

// Only the chart has a key for the statement, and he has no chart any more
void Stay::TheStatementAgrees()
{
    ExpectReport({name, u"Total, Laboratory "_s + Cost::bloodCount.ToDisplay(),
                  u"Total, Nursing Services "_s + Cost::glucoseTest.ToDisplay(), u"Total, Central Supplies 0.00"_s,
                  u"Total, Pharmacy "_s + Cost::ofIssued.ToDisplay(),
                  u"Total, Returned Medicines -"_s + Cost::ofReturned.ToDisplay(),
                  u"Total, Payments -"_s + (Cost::deposit + Cost::atTheCashier).ToDisplay(),
                  u"Balance "_s + Cost::glucoseTest.ToDisplay()});
    ShowStatementOfAccount(m_station, &*m_census, m_hospital.Patient(admission));
}

void Stay::TheIncomeReportAgrees()
{
    const int lines = 6, quantity = 1 + Cost::issued - Cost::returned + 1;
    const Money income = Cost::bloodCount + Cost::medicine + Cost::glucoseTest;
    AnswerRange();
    ExpectReport({u"Central Supplies 2 0 0.00"_s, u"Laboratory 1 1 "_s + Cost::bloodCount.ToDisplay(),
                  u"Nursing Services 1 1 "_s + Cost::glucoseTest.ToDisplay(),
                  u"Pharmacy 1 %1 %2"_s.arg(Cost::issued).arg(Cost::ofIssued.ToDisplay()),
                  u"Returned Medicines 1 -%1 -%2"_s.arg(Cost::returned).arg(Cost::ofReturned.ToDisplay()),
                  u"Total %1 %2 %3"_s.arg(lines).arg(quantity).arg(income.ToDisplay())});
    PickFromMenuBar(u"mnuMainReports"_s, u"mnuYOFSummaryOld"_s);
}

void Stay::InHisChart(const Work &work)
{
    WhenAsked<frmFinal>([&](QWidget &chart) {
        // Its first page is made once the chart shows
        QTRY_VERIFY(chart.findChild<ChartPage *>() && chart.findChild<ChartPage *>()->isVisible());
        work(chart);
        if (!QTest::currentTestFailed())
            ClickMenu(chart, MenuButton::PatientList);
    });
    Choose(*m_census, u"mshPxList"_s, CensusRow(*m_census, admission));
}

// The entry of the File menu opens a search, in which he is found and chosen
void Stay::FindHimThrough(const QString &menuEntry, const std::function<void()> &expect)
{
    WhenAsked<frmSearchRecievable>([&](QWidget &search) {
        TypeKeys(search, u"pangilinan\n"_s);
        expect();
        Choose(search, u"MSHFlexList"_s, RowShowing(search, u"MSHFlexList"_s, admission));
        Click(search, u"cmdClose"_s);
    });
    PickFromMenuBar(u"mnuFile"_s, menuEntry);
}

void Stay::PickFromMenuBar(const QString &menu, const QString &entry)
{
    auto &entries = Find<QMenu>(*m_census, menu);
    QMenuBar *bar = m_census->menuBar();
    QTest::mouseClick(bar, Qt::LeftButton, {}, bar->actionGeometry(entries.menuAction()).center());
    Pick(entries, entry);
}

// The departments work, and the alerts ask as their timers would
void Stay::MinutesPass(int minutes)
{
    Later(m_hospital, minutes);
    Find<AlertBar>(*m_census, u"barAlerts"_s).PollAll();
}

// Which is asked for some seconds later, but at once here
void Stay::OpenAlert(const QString &button)
{
    m_census->findChild<AlertBar *>()->PollAll();
    Click(*m_census, button);
}

bool Stay::IsOnTheCensus()
{
    return CensusRow(*m_census, admission) < Find<ListGrid>(*m_census, u"mshPxList"_s).Count();
}

Money Stay::Balance()
{
    return m_hospital.Row(u"SELECT SUM(Amount) FROM BILLING..tbBillDailyBill WHERE IDNum = ?"_s, admission).Amount(0);
}

double Stay::Stock(const QString &item, const QString &location)
{
    return m_hospital
        .Row(u"SELECT OnHand FROM INVENTORY..tbInvent WHERE ItemID = ? AND LocationID = ?"_s, item, location)
        .Number(0);
}

}

void TestWholeStay::FromTheBedToTheDoor()
{
    Stay stay;
    for (const auto step : {
             &Stay::HeIsAcknowledged,
             &Stay::DiagnosisHeightAndWeightAreEntered,
             &Stay::ABloodCountIsOrdered,
             &Stay::ItsResultIsRead,
             &Stay::AMedicineIsRequestedAndIssued,
             &Stay::SomeOfItIsGiven,
             &Stay::SomeOfItIsReturned,
             &Stay::ASupplyIsChargedAndRevoked,
             &Stay::HeChangesRooms,
             &Stay::TheDischargeSheetIsPrinted,
             &Stay::TheOrderIsCodedAndSent,
             &Stay::HisOwnCopyHasTheFinalDiagnosis,
             &Stay::BillingClosesAndHePays,
             &Stay::HeIsDischarged,
             &Stay::ALateChargeIsPosted,
             &Stay::HisPastAdmissionShowsTheResult,
             &Stay::TheBillAgrees,
             &Stay::TheStockAgrees,
             &Stay::TheStatementAgrees,
             &Stay::TheIncomeReportAgrees,
         }) {
        (stay.*step)();
        CheckExpectations();
        if (QTest::currentTestFailed())
            return;    // each step builds on those before it
    }
}

QTEST_MAIN(TestWholeStay)
#include "TestWholeStay.moc"
