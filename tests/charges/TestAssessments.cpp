#include "AtCommit.h"
#include "AtSheet.h"
#include "FailOn.h"
#include "Paper.h"
#include "Requests.h"
#include "SignAs.h"
#include "census/alerts/AlertBar.h"
#include "census/frmPatientList.h"
#include "charges/assessment/frmAssessmentClinical.h"
#include "charges/assessment/frmCashAssessment.h"
#include "charges/assessment/frmClaimBillSLip.h"
#include "charges/assessment/frmClinicalAssessmentRemarks.h"
#include "charges/sheet/frmDoctorsFee.h"
#include "charges/sheet/frmPSIReading.h"
#include "chart/RequestStatusPage.h"
#include "chart/frmFinal.h"
#include "dialogs/frmSearch.h"
#include "orders/frmRequestingDoctor.h"
#include "platform/text/Formats.h"

class TestAssessments : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }
    void ACashSlipIsWhatWasStored();
    void AnUntouchedPriceKeepsItsSurcharge();
    void APriceTypedForOxygenIsRefused();
    void ACashSaveIsWholeOrNothing();
    void AFailedSlipSaysThatItWasSaved();
    void OnlyAnotherExamOrFeeOfADayIsAskedAbout();
    void AnExamIsNotAssessedTwiceUnasked();
    void CashRowsKeepNothingOfAnotherItem();
    void ACashLineNeedsAPrice();
    void CashPrices_data();
    void CashPrices();
    void AnOlderProcedureGetsOnlyWhatItTakes_data();
    void AnOlderProcedureGetsOnlyWhatItTakes();
    void ARevocationIsWholeOrNothing();
    void WhatIsPaidIsNotRevoked();
    void AClinicalSlipNamesSpecimenRemarksAndDoctor();
    void MedicinesHaveASlipOfTheirOwn();
    void AnEmptyCodeListsTheExaminations();
    void BehindOtherRevenueComesTheDepartmentsOwn();
    void ClinicalPrices_data();
    void ClinicalPrices();
    void ClinicalFeesOxygenAndHiddenAmounts();
    void HiddenAmountsStayOutOfTheLists();
    void MedicinesWithoutALocation();
    void WhatHappenedWhileSheSignedCounts();
    void TheGates_data();
    void TheGates();
    void AClaimSlipIsMarkedOnlyOncePrinted();
    void APrintedClaimSlipEndsTheAlert();
};

namespace {

using Cash = AtSheet<frmCashAssessment>;
using Clinical = AtSheet<frmAssessmentClinical>;

const QString save = u"Command1_0"_s, list = u"mshflexList"_s, reprint = u"cmdOption_0"_s,
              revokeButton = u"cmdOption_1"_s, isItStat = u"Is it Stat/Holiday?"_s;
const QString paysEverywhere = Trial::NursingCashBasis;

void ExpectCashQuestions()
{
    ExpectMessage(u"Do you want to proceed in saving these charge(s)?"_s);
    SignAs(u"NURSE2"_s);
}

void Remark(const QString &text = {})
{
    WhenAsked<frmClinicalAssessmentRemarks>([text](QWidget &dialog) {
        TypeKeys(dialog, text);
        Click(dialog, u"cmdOption"_s);
    });
}

void SaveTwoLines(Cash &nurse)
{
    nurse.Open();
    nurse.Keys(u"ph\n1005\n2\nns\n101\n\n"_s);
    ExpectCashQuestions();
    const QDateTime now = nurse.hospital.Inside().Now();
    nurse.hospital.SetClock(now);
    ExpectReport({u"Date and time: "_s + DateTimeText(now), u"Total to pay 167.00"_s});
    Click(*nurse.window, save);
    QTest::qWait(1);
}

}

void TestAssessments::ACashSlipIsWhatWasStored()
{
    Cash nurse(Trial::Ordinary);
    nurse.SetInfo(u"isstat = 1, CashStatRate = 20, PSIOxygenComputationType = 2"_s);
    nurse.hospital.Set(u"ReqDoctorAssessment"_s, u"1"_s);
    const QString bill = u"SELECT (SELECT COUNT(*) FROM BILLING..tbBillDailyBill), "
                         "(SELECT COUNT(*) FROM INVENTORY..tbInvStockcard)"_s;
    const QString billBefore = nurse.Stored(bill);
    nurse.Change(u"INSERT INTO STATION..tbNurseAssessPrint (RefNum) VALUES ('NS1')"_s);
    QWidget &window = nurse.Open();
    ExpectMessage(isItStat);
    ExpectMessage(isItStat, Answer::No);
    nurse.Keys(u"ns\n101\n3\nph\n1900p\n\n"_s);
    ExpectMessage(u"Is this a PSI Oxygen?"_s);
    WhenAsked<frmPSIReading>([](QWidget &dialog) { TypeKeys(dialog, u"7001\n1000\n\n"_s); });
    ExpectMessage(isItStat, Answer::No);
    nurse.Keys(u"ox\n204\n\n"_s);
    ExpectMessage(isItStat);
    nurse.Keys(u"ns\n106\n2\n450\ncs\n2024\n"_s);    // a typed price drops the surcharge

    ExpectMessage(isItStat, Answer::No);    // of the last row, whose quantity had no Enter
    ExpectMessage(u"Do you want to proceed"_s);
    WhenAsked<frmRequestingDoctor>([](QWidget &dialog) { Press(dialog, Qt::Key_Escape); });
    Click(window, save);
    QCOMPARE(nurse.window->Lines().size(), 6);

    ExpectMessage(u"Do you want to proceed"_s);
    AcceptProposedDoctor();
    SignAs(u"NURSE2"_s);
    const Doctor doctor = nurse.hospital.Patient(Trial::Ordinary).attendingDoctor1;
    ExpectReport({u"ASSESSMENT SLIP NS5001 ORIGINAL COPY"_s, u"ABESAMIS, MILAGROS"_s, u"Lakan Shipping Lines"_s,
                  u"NS 101 INTRAVENOUS INSERTION STAT 3 540.00"_s, u"OX 204 OXYGEN BY PRESSURE 500 10.00"_s,
                  u"Total to pay 3,160.00"_s, u"Requesting doctor: "_s + doctor.CompleteName,
                  u"Assessed by: (NURSE2) Aguilar, Jose"_s},
                 {u"Remarks"_s});
    Click(window, save);
    QCOMPARE(nurse.Stored(u"SELECT RevenueID, ItemID, Quantity, Amount, Stat FROM BILLING..tbCashAssessment "
                          "WHERE Refnum = 'NS5001' ORDER BY TransNum"_s),
             u"NS|101|3|540|Y; PH|1900P|1|1700|N; OX|204|500|10|N; NS|106|2|900|Y; CS|2024|1|10|N"_s);
    QCOMPARE(nurse.Stored(u"SELECT DISTINCT HospNum, IDNum, UserID, DoctorID FROM BILLING..tbCashAssessment "
                          "WHERE Refnum = 'NS5001'"_s),
             u"410017|2600017|NURSE2|"_s + doctor.Code);
    QCOMPARE(nurse.Stored(u"SELECT IDNum, UserID, TankNum, InitialR, LastR, Amount FROM INVENTORY..tbCSROxygen "
                          "WHERE RefNum = 'NS5001'"_s),
             u"2600017|NURSE2|7001|1500|1000|10"_s);
    QCOMPARE(nurse.Stored(u"SELECT RefNum, COUNT(*) FROM STATION..tbNurseAssessPrint GROUP BY RefNum"_s),
             u"NS5001|5"_s);
    QCOMPARE(nurse.Stored(bill), billBefore);
    QCOMPARE(nurse.window->Lines().size(), 1);
    QCOMPARE(nurse.List().Count(), 5);
    QCOMPARE(nurse.List().Text(0, AssessedColumn::Quantity), u"3"_s);

    ExpectMessage(u"Are you sure you want to revoke OXYGEN"_s);
    SignAs(u"NURSE1"_s, u"WRONG READING"_s);
    Choose(window, list, 2);
    frmPSIReading next(nurse.hospital.Station(), nurse.hospital.Patient(Trial::Ordinary), {u"204"_s, {}}, nullptr);
    TypeKeys(next, u"7001\n"_s);
    QCOMPARE(TextOf(next, u"txtInitial"_s), u"1000"_s);
    QVERIFY(Find(next, u"txtInitial"_s)->isEnabled());
}

void TestAssessments::AnUntouchedPriceKeepsItsSurcharge()
{
    Cash nurse(Trial::Ordinary);
    nurse.SetInfo(u"isstat = 1, CashStatRate = 20"_s);
    nurse.Open();
    ExpectMessage(isItStat);
    nurse.Keys(u"ns\n106\n2\n"_s);
    const QString urgent = u"NS|106|WOUND DRESSING, LARGE|2|400.00|960.00|N"_s;
    QCOMPARE(nurse.Line(0), urgent);
    QCOMPARE(nurse.Grid().currentIndex().column(), int(SheetColumn::Price));
    nurse.Keys(u"\n"_s);
    QCOMPARE(nurse.Line(0), urgent);

    nurse.ClickEntry(0, SheetColumn::Price);
    nurse.Keys(u"450\n"_s);
    const auto enterThree = [&](Answer stat) {
        nurse.ClickEntry(0, SheetColumn::Quantity);
        ExpectMessage(isItStat, stat);
        nurse.Keys(u"3\n\n"_s);
        return nurse.Line(0);
    };
    // And a typed one gets none behind another quantity, unless it is urgent only now
    QCOMPARE(enterThree(Answer::Yes), u"NS|106|WOUND DRESSING, LARGE|3|450.00|1,350.00|N"_s);
    QCOMPARE(enterThree(Answer::No), u"NS|106|WOUND DRESSING, LARGE|3|450.00|1,350.00|N"_s);
    QCOMPARE(enterThree(Answer::Yes), u"NS|106|WOUND DRESSING, LARGE|3|450.00|1,620.00|N"_s);
    nurse.ClickEntry(0, SheetColumn::Price);
    nurse.Keys(u"460\n"_s);

    // The same code again finds the price anew, and the surcharge with it
    const auto typeAgain = [&] {
        nurse.ClickEntry(0, SheetColumn::Code);
        nurse.Keys(u"106\n"_s);
        return nurse.Line(0);
    };
    QCOMPARE(typeAgain(), u"NS|106|WOUND DRESSING, LARGE|3|400.00|1,440.00|N"_s);
    nurse.Change(u"UPDATE BUILD_FILE..tbCoRoom SET RoomClassID = 'I'"_s);
    QCOMPARE(typeAgain(), u"NS|106|WOUND DRESSING, LARGE|3|||N"_s);
}

void TestAssessments::APriceTypedForOxygenIsRefused()
{
    Cash nurse(Trial::Ordinary);
    nurse.Open();
    ExpectMessage(u"Is this a PSI Oxygen?"_s, Answer::No);
    ExpectMessage(u"Department code does not exist."_s);
    nurse.Keys(u"ox\n202\n2\n150\n"_s);
    QCOMPARE(nurse.Line(0), u"OX|202|OXYGEN REGULATOR, PER DAY|2|100.00|200.00|N"_s);
}

void TestAssessments::ACashSaveIsWholeOrNothing()
{
    Cash nurse(Trial::Ordinary);
    nurse.SetInfo(u"IsPrintChargeSlip = 0"_s);
    QWidget &window = nurse.Open();
    nurse.Keys(u"ph\n1005\n2\nns\n101\n\n"_s);
    ProveSave(nurse.hospital, window, [&] {
        ExpectCashQuestions();
        Click(window, save);
    });
    QCOMPARE(nurse.Stored(u"SELECT COUNT(*), COUNT(DISTINCT Refnum), MAX(Stat) FROM BILLING..tbCashAssessment "
                          "WHERE IDNum = '2600017'"_s),
             u"2|1|"_s);
}

void TestAssessments::AFailedSlipSaysThatItWasSaved()
{
    Cash nurse(Trial::Ordinary);
    QWidget &window = nurse.Open();
    FailOn(nurse.hospital.Station(), u"sp_Nurse_PrintAssessment"_s);
    for (const QChar number : {u'1', u'2'}) {
        nurse.Keys(u"ns\n10"_s + number + u"\n\n"_s);
        ExpectCashQuestions();
        ExpectMessage(u"The assessment was saved under number NS500"_s + number);
        Click(window, save);
    }
    QCOMPARE(nurse.List().Count(), 2);
}

void TestAssessments::OnlyAnotherExamOrFeeOfADayIsAskedAbout()
{
    const auto repeat = [](auto nurse, const QString &department, const QString &code, bool isAsked) {
        const auto assess = [&](const QString &moment, const QString &status) {
            nurse.Change(
                u"INSERT INTO BILLING..tbCashAssessment (IDNum, RevenueID, ItemID, TransDate, RecordStatus) "
                "VALUES ('%1', '%2', '%3', %4, '%5')"_s.arg(nurse.admission, department, code, moment, status));
        };
        assess(u"DATEADD(day, -1, GETDATE())"_s, {});
        assess(u"GETDATE()"_s, u"R"_s);
        nurse.Open();
        if (department == u"LB")
            Remark();
        nurse.Keys(department + u'\n' + code + u"\n\n"_s);
        QCOMPARE(nurse.window->Lines()[0].code, code);

        assess(u"GETDATE()"_s, {});
        nurse.Open();
        if (isAsked)
            ExpectMessage(u"This Item has been ASSESSED TODAY AT "_s, Answer::No);
        nurse.Keys(department + u'\n' + code + u'\n');
        QCOMPARE(nurse.window->Lines()[0].code, isAsked ? QString() : code);
    };
    repeat(Cash(Trial::Ordinary), u"NS"_s, u"101"_s, false);
    repeat(Cash(Trial::Ordinary), u"CS"_s, u"2024"_s, false);
    repeat(Cash(Trial::Ordinary), u"MD"_s, u"D005"_s, true);
    repeat(Clinical(paysEverywhere), u"LB"_s, u"HGB"_s, true);
    repeat(Clinical(paysEverywhere), u"CS"_s, u"2024"_s, false);
}

void TestAssessments::AnExamIsNotAssessedTwiceUnasked()
{
    Clinical nurse(paysEverywhere);
    nurse.SetInfo(u"IsPrintChargeSlip = 0"_s);
    const auto enter = [&] {
        Remark();
        nurse.Keys(u"lb\nhgb\n\n"_s);
        AcceptProposedDoctor();
        SignAs();
    };
    nurse.Open();
    enter();
    for (int time = 0; time < 2; ++time) {    // the second time she knows of the first
        nurse.hospital.SetClock(nurse.hospital.Inside().Now().addSecs(60));
        nurse.Change(u"INSERT INTO BILLING..tbCashAssessment (IDNum, RevenueID, ItemID, TransDate) "
                     "VALUES ('%1', 'LB', 'HGB', GETDATE())"_s.arg(nurse.admission));
        ExpectMessage(u"This item was assessed today at "_s);
        Click(*nurse.window, save);

        nurse.Open();
        ExpectMessage(u"This Item has been ASSESSED TODAY AT "_s);
        enter();
    }
    Click(*nurse.window, save);
    QCOMPARE(nurse.Stored(u"SELECT COUNT(*) FROM BILLING..tbCashAssessment WHERE ItemID = 'HGB' AND IDNum = '%1'"_s.arg(
                 nurse.admission)),
             u"3"_s);
}

void TestAssessments::CashRowsKeepNothingOfAnotherItem()
{
    Cash nurse(Trial::Ordinary);
    nurse.Change(u"UPDATE STATION..tbNursing_Settings SET AssessmentMaxItems = 2"_s);
    QWidget &window = nurse.Open();
    ExpectMessage(u"Please enter a charge first."_s);
    Click(window, save);

    nurse.Keys(u"ns\n101\n"_s);
    nurse.ClickEntry(0, SheetColumn::Code);
    nurse.Keys(u"109\n\n"_s);
    QCOMPARE(nurse.Line(0), u"NS|109|SPECIAL PROCEDURE|1|||N"_s);
    ExpectMessage(u"Row 1: SPECIAL PROCEDURE\n\nNothing was saved."_s);
    Click(window, save);

    nurse.ClickEntry(0, SheetColumn::Department);
    ExpectMessage(u"This will remove SPECIAL PROCEDURE."_s);
    ExpectMessage(u"Record is inactive."_s);
    nurse.Keys(u"ph\n1038\n1005\n"_s);
    ExpectMessage(u"Quantity should be greater than zero(0)."_s);
    nurse.Keys(u"0\n"_s);
    QCOMPARE(nurse.window->Lines()[0].quantity, 1);
    nurse.Keys(u"2\nph\n1032\n\n"_s);
    ExpectMessage(u"room for 2 items"_s);
    nurse.Keys(u"3\n"_s);
    nurse.ClickEntry(1, SheetColumn::Code);
    ExpectMessage(u"Can't charge the same Medicine/Supply."_s);
    nurse.Keys(u"1005\n"_s);
    QCOMPARE(nurse.Line(1), u"PH|1032|LOSARTAN 50 MG|1|10.50|10.50|Y"_s);
}

void TestAssessments::ACashLineNeedsAPrice()
{
    Cash nurse(Trial::Ordinary);
    nurse.SetInfo(u"IsAllowEditAmount = 1"_s);
    QWidget &window = nurse.Open();
    ExpectMessage(u"Amount should be greater than zero(0)."_s);
    WhenAsked<frmDoctorsFee>([](QWidget &picker) { Press(picker, Qt::Key_Escape); });
    nurse.Keys(u"ns\n101\n2\n0\n140\nmd\nd001\n"_s);
    ExpectMessage(u"Row 2: Alvarado, Renato\n\nDo you want to go on without them?"_s);
    ExpectCashQuestions();
    ExpectReport({u"INTRAVENOUS INSERTION 2 280.00 Total to pay 280.00"_s}, {u"Alvarado"_s});
    Click(window, save);
}

void TestAssessments::CashPrices_data()
{
    QTest::addColumn<QString>("change");
    QTest::addColumn<QString>("prices");    // of a service, an ECG, a medicine, a package and a supply
    const QString room = u"UPDATE BUILD_FILE..tbCoRoom SET RoomClassID = '%1'"_s;
    QTest::addRow("class B") << room.arg(u"B"_s) << u"165 20 8.5 1900 10"_s;
    QTest::addRow("class I") << room.arg(u"I"_s) << u"none 90 8.5 none 10"_s;
    QTest::addRow("one site") << u"UPDATE PATIENT_DATA..tbHospitalInfo SET Clientname = 'JERLO'"_s
                              << u"150 15 7 7 10"_s;
    QTest::addRow("HMO") << u"UPDATE PATIENT_DATA..tbPatient2 SET isHMO = 1"_s << u"150 15 8.5 1750 10"_s;
}

void TestAssessments::CashPrices()
{
    QFETCH(QString, change);
    Cash nurse(Trial::Ordinary);
    nurse.hospital.Set(u"EnableNurseHMORate"_s, u"1"_s);
    nurse.Change(change);
    nurse.Change(u"UPDATE BUILD_FILE..tbCoHSExam SET RateA = 15, RateB = 20, RateI = 90"_s);
    nurse.Change(u"UPDATE INVENTORY..tbInvent SET SellingPriceOut = 7"_s);
    QStringList found;
    for (const QStringView keys : {u"ns\n101\n", u"hs\necgl\n", u"ph\n1005\n", u"ph\n1900p\n", u"cs\n2024\n"}) {
        nurse.Open();
        nurse.Keys(keys.toString());
        const auto price = nurse.window->Lines()[0].price;
        found.append(price ? price->ToText() : u"none"_s);
    }
    QTEST(found.join(u' '), "prices");
}

void TestAssessments::AnOlderProcedureGetsOnlyWhatItTakes_data()
{
    QTest::addColumn<QString>("further");
    QTest::addRow("up to STAT") << u""_s;
    QTest::addRow("no doctor") << u", @Specimen varchar(6)"_s;
}

void TestAssessments::AnOlderProcedureGetsOnlyWhatItTakes()
{
    QFETCH(QString, further);
    Cash nurse(Trial::Ordinary);
    nurse.SetInfo(u"IsPrintChargeSlip = 0, isstat = 1"_s);
    nurse.hospital.Set(u"ReqDoctorAssessment"_s, u"1"_s);
    nurse.hospital.Inside().Define(
        u"CREATE PROCEDURE sp_Nurse_AssessmentEntry @HospNum varchar(10), @IDNum varchar(10), @Name varchar(150), "
        "@Date datetime, @Item varchar(10), @Quantity money, @Number varchar(20), @Amount money, @User varchar(10), "
        "@Department varchar(2), @Stat varchar(1)%1 AS "
        "INSERT INTO BILLING..tbCashAssessment (IDNum, Refnum, RevenueID, ItemID, Description, Stat) "
        "VALUES (@IDNum, @Number, @Department, @Item, @Name, @Stat)"_s.arg(further),
        u"STATION"_s);
    nurse.Open();
    nurse.Keys(u"ns\n101\n"_s);
    ExpectMessage(isItStat, Answer::No);
    ExpectMessage(u"Do you want to proceed"_s);
    AcceptProposedDoctor();
    SignAs(u"NURSE2"_s);
    Click(*nurse.window, save);
    QCOMPARE(nurse.Stored(u"SELECT Description, Stat FROM BILLING..tbCashAssessment WHERE Refnum = 'NS5001'"_s),
             u"ABESAMIS, MILAGROS GARCIA|N"_s);
}

void TestAssessments::ARevocationIsWholeOrNothing()
{
    Cash nurse(Trial::Ordinary);
    SaveTwoLines(nurse);
    QWidget &window = *nurse.window;
    ExpectMessage(u"Are you sure you want to revoke INTRAVENOUS INSERTION - 150.00?"_s);
    SignAs(u"NURSE2"_s, u"NOT NEEDED"_s);
    ExpectMessage(u"you don't have access right to revoke assessments."_s);
    Choose(window, list, 1);
    QTest::qWait(1);

    ProveSave(nurse.hospital, window, [&] {
        ExpectMessage(u"Are you sure you want to revoke INTRAVENOUS"_s);
        SignAs(u"NURSE1"_s, u"NOT NEEDED"_s);
        ClickRow(window, list, 1);
        Press(window, Qt::Key_Return);
    });
    QCOMPARE(nurse.Stored(u"SELECT ItemID, RecordStatus, RevokedBy, RevokeReason FROM BILLING..tbCashAssessment "
                          "WHERE Refnum = 'NS5001' ORDER BY TransNum"_s),
             u"1005|||; 101|R|NURSE1|NOT NEEDED"_s);
    QTest::qWait(1);
    QVERIFY(!Find(window, revokeButton)->isEnabled());

    ClickRow(window, list, 1);
    ExpectMessage(u"You can't reprint this assessment"_s);
    Click(window, reprint);
    ExpectMessage(u"It is already been REVOKED."_s);
    Click(window, revokeButton);
    const QDateTime saved = nurse.List().Record(0).Moment(AssessedColumn::Moment);
    nurse.hospital.SetClock(saved.addSecs(90));
    ClickRow(window, list, 0);
    SignAs(u"NURSE1"_s);
    ExpectReport({u"NS5001 REPRINTED COPY"_s, u"Date and time: "_s + DateTimeText(saved), u"Total to pay 17.00"_s,
                  u"Assessed by: Aguilar, Jose Printed by: Cruz"_s},
                 {u"INTRAVENOUS"_s});
    Click(window, reprint);
}

void TestAssessments::WhatIsPaidIsNotRevoked()
{
    Cash nurse(Trial::Ordinary);
    SaveTwoLines(nurse);
    const QDateTime saved = nurse.hospital.Inside().Now();
    const auto playAfter = [&](int minutes) {
        nurse.hospital.SetClock(saved.addSecs(minutes * 60));
        nurse.hospital.Inside().Call(u"TRIAL..PlayDepartments"_s);
        return nurse.Stored(
            u"SELECT LEFT(Status, 2) FROM STATION..AssessedLines WHERE Refnum = 'NS5001' ORDER BY TransNum"_s);
    };
    nurse.Change(u"UPDATE BILLING..tbCashAssessment SET RecordStatus = 'R' WHERE ItemID = '1005'"_s);
    QCOMPARE(playAfter(4), u"RE; "_s);
    ExpectMessage(u"Are you sure you want to revoke"_s);
    WhenAsked<frmTransaction_UserValidation>([&](QWidget &dialog) {
        playAfter(6);
        ExpectMessage(u"It is already been PROCESSED by the CASHIER."_s);
        LogInAs(u"NURSE1"_s, u"NOT NEEDED"_s)(dialog);
    });
    Choose(*nurse.window, list, 1);
    QCOMPARE(playAfter(7), u"RE; OR"_s);
    QCOMPARE(playAfter(9), u"RE; GI"_s);
    QVERIFY(nurse.hospital.Inside().Call(u"STATION..Check_UnpaidAssessments"_s, Trial::Ordinary, u"NS"_s).IsEmpty());
}

void TestAssessments::AClinicalSlipNamesSpecimenRemarksAndDoctor()
{
    Clinical nurse(paysEverywhere);
    QWidget &window = nurse.Open();
    QCOMPARE(Find<ListGrid>(window, u"lvwDepartments"_s).Count(), 10);
    WhenAsked<frmClinicalAssessmentRemarks>([](QWidget &dialog) { Press(dialog, Qt::Key_Escape); });
    ExpectMessage(u"needs a specimen, and was not entered."_s);
    nurse.Keys(u"lb\ncs\n"_s);
    WhenAsked<frmClinicalAssessmentRemarks>([](QWidget &dialog) {
        TypeKeys(dialog, u" left"_s);
        Press(dialog, Qt::Key_Return, Qt::ControlModifier);
        TypeKeys(dialog, u"heel's "_s);
        ExpectMessage(u"Please select specimen."_s);
        Click(dialog, u"cmdOption"_s);
        auto &specimens = Find<ListGrid>(dialog, u"mshflexSpecimen"_s);
        for (int row = 0; row < specimens.Count(); ++row) {
            if (specimens.Text(row, 0) == u"Wound swab")
                ClickRow(dialog, u"mshflexSpecimen"_s, row);
        }
        Click(dialog, u"cmdOption"_s);
    });
    nurse.Keys(u"cs\n"_s);
    ExpectMessage(u"Quantity should be > 0 and <=  1."_s);
    nurse.Keys(u"2\n1\n"_s);
    WhenAsked<frmClinicalAssessmentRemarks>([](QWidget &dialog) {
        TypeKeys(dialog, u"dropped"_s);
        Press(dialog, Qt::Key_Escape);
    });
    nurse.Keys(u"lb\nxmat\n4\n"_s);
    ExpectMessage(u"Use Portable Machine?"_s);
    WhenAsked<frmClinicalAssessmentRemarks>([](QWidget &dialog) {
        ExpectMessage(u"This box is for remarks. The quantity has its own, after this one."_s);
        TypeKeys(dialog, u"2\n"_s);
        TypeKeys(dialog, u"bedside\n"_s);
    });
    nurse.Keys(u"xr\nchst\n\n"_s);
    AcceptProposedDoctor();
    SignAs(u"NURSE2"_s);
    const QString summary = u"FOR LB: left heel`s, FOR LB: , FOR XR: bedside"_s;
    ExpectReport({u"NS5001 ORIGINAL COPY"_s, u"JOCSON, IMELDA"_s, u"Specimen: Wound swab"_s,
                  u"XR CHST CHEST PA 1 460.00"_s, summary, u"Requesting doctor: Gallardo, Enrique"_s});
    Click(window, save);
    QCOMPARE(
        nurse.Stored(u"SELECT ItemID, Quantity, Remarks, CASE WHEN SpecimenID = '9' THEN 1 ELSE 0 END, Stat, DoctorID "
                     "FROM BILLING..tbCashAssessment WHERE Refnum = 'NS5001' ORDER BY TransNum"_s),
        u"CS|1|left  heel`s|1||D007; XMAT|4||0||D007; CHST|1|bedside|0||D007"_s);

    for (const bool isPerLine : {false, true}) {
        QTest::qWait(1);
        nurse.hospital.Set(u"AssessmentRemarksPerColumn"_s, isPerLine ? u"1"_s : u"0"_s);
        ClickRow(nurse.Open(), list, 2);
        SignAs(u"NURSE1"_s);
        const QString own = u"CHEST PA Remarks: bedside"_s;
        ExpectReport({u"NS5001 REPRINTED COPY"_s, isPerLine ? own : summary},
                     {isPerLine ? u"FOR LB"_s : own, u"FOR CT"_s});
        Click(*nurse.window, reprint);
    }
}

void TestAssessments::MedicinesHaveASlipOfTheirOwn()
{
    Clinical nurse(paysEverywhere);
    QWidget &window = nurse.Open();
    nurse.Keys(u"ph\n1005\n2\ncs\n2024\n\n"_s);
    ExpectMessage(u"Please don't mix Pharmacy items with other revenues."_s);
    Click(window, save);
    nurse.ClickEntry(1, SheetColumn::Department);
    ExpectMessage(u"This will remove"_s);
    ExpectMessage(u"Can't charge the same item."_s);
    nurse.Keys(u"ph\n1005\n"_s);
    QCOMPARE(nurse.Line(1), u"||||||"_s);
    AcceptProposedDoctor();
    SignAs(u"NURSE2"_s);
    ExpectReport({u"ASSESSMENT SLIP PH7001"_s, u"PH 1005 AMOXICILLIN 500 MG"_s});
    Click(window, save);
    QCOMPARE(nurse.Stored(u"SELECT ItemID, Quantity FROM BILLING..tbCashAssessment "
                          "WHERE Refnum = 'PH7001' AND SpecimenID = '' AND Remarks = ''"_s),
             u"1005|2"_s);
}

// The laboratory has no other revenue, whose list would come first
void TestAssessments::AnEmptyCodeListsTheExaminations()
{
    Clinical nurse(paysEverywhere);
    nurse.Open();
    WhenAsked<frmSearch>([](QWidget &picker) {
        const QString title = picker.windowTitle();
        Press(picker, Qt::Key_Escape);
        QCOMPARE(title, u"Examinations"_s);
    });
    nurse.Keys(u"lb\n\n"_s);
    QCOMPARE(nurse.Line(0), u"LB||||||"_s);
    ExpectMessage(u"Code does not exist."_s);    // neither has it
    nurse.Keys(u"zzz\n"_s);
    QCOMPARE(nurse.Grid().Typed(), u"ZZZ"_s);
}

void TestAssessments::BehindOtherRevenueComesTheDepartmentsOwn()
{
    Clinical nurse(paysEverywhere);
    nurse.Change(
        u"INSERT INTO BUILD_FILE..tbCoOtherRevenue (OtherSectionID, OtherRevenueID, OtherRevenue, Status, RateA) "
        "VALUES ('LB', 'HOME', 'CBC AT HOME', 'A', 500)"_s);
    nurse.Open();
    const auto closeList = [] { WhenAsked<frmSearch>([](QWidget &picker) { Press(picker, Qt::Key_Escape); }); };
    closeList();
    Remark();
    nurse.Keys(u"lb\ncbc\n"_s);
    QCOMPARE(nurse.window->Lines()[0].code, u"CBC"_s);
    closeList();
    nurse.Keys(u"\nlb\nhom\n"_s);    // no examination, but she has seen that it exists
    QCOMPARE(nurse.Line(1), u"LB||||||"_s);
}

void TestAssessments::ClinicalPrices_data()
{
    QTest::addColumn<QString>("admission");
    QTest::addColumn<QString>("info");
    QTest::addColumn<bool>("isVomek");
    QTest::addColumn<QString>("prices");    // of the laboratory, the heart station and a medicine, in a room of class C
    const QString byRoom = u"IsRateforClinicalAssessmentByAccomodation = 1"_s;
    QTest::addRow("fixed class") << paysEverywhere << u"RateForClinicalAssessment = 'D'"_s << false << u"4 40 7"_s;
    QTest::addRow("by room") << paysEverywhere << byRoom << false << u"3 30 8.5"_s;
    QTest::addRow("out-patient") << u"2500078B"_s << byRoom << false << u"1 10 8.5"_s;
    QTest::addRow("one site") << paysEverywhere << u"RateForClinicalAssessment = 'D'"_s << true << u"2 30 7"_s;
    QTest::addRow("no such class") << paysEverywhere << u"RateForClinicalAssessment = 'I'"_s << false
                                   << u"none none 7"_s;
}

void TestAssessments::ClinicalPrices()
{
    QFETCH(QString, admission);
    QFETCH(QString, info);
    QFETCH(bool, isVomek);
    QFETCH(QString, prices);
    Clinical nurse(admission);
    nurse.SetInfo(info);
    if (isVomek)
        nurse.hospital.SetSite(Site::VOMEK);
    nurse.Change(u"UPDATE BUILD_FILE..tbCoRoom SET RoomClassID = 'C' WHERE RoomID = '310'"_s);
    nurse.Change(u"UPDATE BUILD_FILE..tbCoLabExam SET RateA = 1, RateB = 2, RateC = 3, RateD = 4"_s);
    nurse.Change(u"UPDATE BUILD_FILE..tbCoHSExam SET RateA = 10, RateB = 20, RateC = 30, RateD = 40, RateI = 90"_s);
    nurse.Change(u"UPDATE INVENTORY..tbInvent SET SellingPriceOut = 7"_s);
    QStringList found;
    for (const QString &keys : {u"lb\ncbc\n"_s, u"hs\necg\n"_s, u"ph\n1005\n"_s}) {
        nurse.Open();
        if (!keys.startsWith(u"ph"))
            Remark();
        nurse.Keys(keys);
        const auto price = nurse.window->Lines()[0].price;
        found.append(price ? price->ToText() : u"none"_s);
    }
    QCOMPARE(found.join(u' '), prices);
}

void TestAssessments::ClinicalFeesOxygenAndHiddenAmounts()
{
    Clinical nurse(Trial::Ordinary);
    nurse.SetInfo(u"IsAllowClinicalAssessmentWithoutValidation = 1, isstat = 1, CashStatRate = 30"_s);
    nurse.Open();
    Remark();
    ExpectMessage(u"Is this a PSI Oxygen?"_s);
    WhenAsked<frmPSIReading>([](QWidget &dialog) { Press(dialog, Qt::Key_Escape); });
    ExpectMessage(isItStat, Answer::No);
    nurse.Keys(u"ox\n204\n\n"_s);
    QCOMPARE(nurse.window->Lines()[0].quantity, std::nullopt);

    nurse.ClickEntry(1, SheetColumn::Department);
    nurse.Keys(u"md\nd001\n"_s);
    QCOMPARE(nurse.Line(1), u"MD|D001|Alvarado, Renato|1|0.00||"_s);
    QCOMPARE(nurse.window->Lines().size(), 3);
    ExpectMessage(isItStat);
    nurse.Keys(u"2\n100\n"_s);
    QCOMPARE(nurse.Line(1), u"MD|D001|Alvarado, Renato|2|100.00|260.00|"_s);

    // By the PSI, as this hospital's charges
    nurse.ClickEntry(0, SheetColumn::Quantity);
    ExpectMessage(u"Is this a PSI Oxygen?"_s);
    WhenAsked<frmPSIReading>([](QWidget &dialog) { TypeKeys(dialog, u"7001\n1000\n\n"_s); });
    ExpectMessage(isItStat, Answer::No);
    nurse.Keys(u"1\n"_s);
    QCOMPARE(nurse.Line(0), u"OX|204|OXYGEN BY PRESSURE|500|2.00|1,000.00|Y"_s);

    nurse.SetInfo(u"IsShowAmount = 0"_s);
    nurse.Change(u"UPDATE BUILD_FILE..tbCoXrayExam SET RateA = NULL"_s);
    nurse.Open();
    ExpectMessage(u"Use Portable Machine?"_s);
    Remark();
    ExpectMessage(u"the amount of the item is zero(0)."_s);
    nurse.Keys(u"xr\nchst\n"_s);
    QCOMPARE(nurse.Line(0), u"||||||"_s);
}

void TestAssessments::HiddenAmountsStayOutOfTheLists()
{
    Clinical nurse(paysEverywhere);
    nurse.SetInfo(u"IsShowAmount = 0"_s);
    nurse.Open();
    RequestStatusPage chart(nurse.hospital.Station(), nurse.hospital.Patient(paysEverywhere), ChartPage::Editable,
                            nullptr);
    chart.Load();
    for (const ListGrid *lines : {&nurse.List(), &Find<ListGrid>(chart, list)}) {
        QStringList shown;
        for (int column = 0; column < lines->model()->columnCount(); ++column) {
            if (!lines->isColumnHidden(column))
                shown.append(lines->model()->index(0, column).data().toString());
        }
        QVERIFY(shown.contains(u"BRAIN, PLAIN"));
        QVERIFY(!shown.join(u' ').contains(u"540"));
    }
}

void TestAssessments::MedicinesWithoutALocation()
{
    Clinical nurse(paysEverywhere);
    nurse.Change(u"UPDATE BUILD_FILE..tbCoRevenueCode SET LocationID = NULL"_s);
    nurse.Change(u"UPDATE INVENTORY..tbInvent SET SellingPriceOut = 7"_s);
    nurse.Open();
    ExpectMessage(u"Please enter an active item."_s);
    Remark();
    nurse.Keys(u"ph\n1038\n1015\n5\n"_s);    // its stock is not tested
    WhenAsked<frmSearch>([](QWidget &picker) { Press(picker, Qt::Key_Escape); });
    Remark();
    nurse.Keys(u"cs\nsyr\n2024\n\n"_s);
    QCOMPARE(nurse.Line(0), u"PH|1015|VANCOMYCIN 500 MG|5|7.00|35.00|Y"_s);
    QCOMPARE(nurse.Line(1), u"CS|2024|SYRINGE 5 ML|1|7.00|7.00|Y"_s);
}

void TestAssessments::WhatHappenedWhileSheSignedCounts()
{
    for (const auto &[change, message] : {std::pair(sendFinalNotices, u"discharge order was already sent"_s),
                                          std::pair(moveElsewhere, u"Patient was transferred to room 401  -4E."_s)}) {
        Cash nurse(Trial::Ordinary);
        nurse.hospital.Set(u"NoChargesAfterDOrder"_s, u"1"_s);
        nurse.Open();
        nurse.Keys(u"ns\n101\n\n"_s);
        ChangeAtCommit(nurse.hospital, change);
        ExpectCashQuestions();
        ExpectMessage(message);
        Click(*nurse.window, save);
        QCOMPARE(nurse.window->Lines().first().code, u"101"_s);
        QCOMPARE(nurse.Stored(u"SELECT COUNT(*) FROM BILLING..tbCashAssessment WHERE IDNum = '2600017'"_s), u"0"_s);
    }
}

void TestAssessments::TheGates_data()
{
    QTest::addColumn<QString>("admission");
    QTest::addColumn<QString>("change");
    QTest::addColumn<QString>("cash");
    QTest::addColumn<QString>("clinical");
    const QString sent = u"discharge order was already sent"_s;
    QTest::addRow("closed account") << Trial::Ordinary
                                    << u"UPDATE PATIENT_DATA..tbPatient SET BillingDate = GETDATE()"_s << u""_s
                                    << u""_s;
    QTest::addRow("discharge order")
        << Trial::Ordinary
        << u"INSERT INTO STATION..tbNurseDischargeNotice (IDNum, RecordStatus) VALUES ('2600017', 'F')"_s << sent
        << sent;
    QTest::addRow("no room class") << paysEverywhere << u"UPDATE BUILD_FILE..tbCoRoom SET RoomClassID = NULL"_s
                                   << u"incomplete admission records. Please"_s << u""_s;
}

void TestAssessments::TheGates()
{
    QFETCH(QString, admission);
    QFETCH(QString, change);
    QFETCH(QString, cash);
    QFETCH(QString, clinical);
    Cash nurse(admission);
    nurse.SetInfo(u"IsAllowClinicalAssessmentWithoutValidation = 1"_s);
    nurse.hospital.Set(u"NoChargesAfterDOrder"_s, u"1"_s);
    if (!change.isEmpty())
        nurse.Change(change);
    frmFinal chart(nurse.hospital.Station(), nurse.hospital.Patient(admission), nullptr);
    const auto leave = [&](QWidget &window) {
        QCOMPARE(TextOf(window, u"txtId"_s), admission);
        Press(window, Qt::Key_Escape);
    };
    cash.isEmpty() ? WhenAsked<frmCashAssessment>(leave) : ExpectMessage(cash);
    Click(chart, u"cmdMenu_1"_s);
    clinical.isEmpty() ? WhenAsked<frmAssessmentClinical>(leave) : ExpectMessage(clinical);
    Click(chart, u"cmdMenu_10"_s);
}

void TestAssessments::AClaimSlipIsMarkedOnlyOncePrinted()
{
    Cash nurse(Trial::Billed);
    Station &station = nurse.hospital.Station();
    const Patient patient = nurse.hospital.Patient(Trial::Billed);
    const QString slips = u"SELECT NurseID, status FROM BILLING..tbBillClaimSlip WHERE IDNum = '2600020'"_s;
    frmClaimBillSLip window(station, nullptr);
    QCOMPARE(Find<ListGrid>(window, u"grdList"_s).Text(0, 2), patient.name);
    WhenAsked<frmTransaction_UserValidation>([](QWidget &dialog) { Press(dialog, Qt::Key_Escape); });
    ExpectMessage(u"Invalid User Login."_s, Answer::No);
    Choose(window, u"grdList"_s, 0);
    QCOMPARE(nurse.Stored(slips), u"|"_s);

    const Printer printer;
    FailOn(station, u"SET status = 'P'"_s);
    SignAs();
    WhenAsked("frmReportViewer", [](QWidget &viewer) {
        ExpectMessage(u"This was printed, but that could not be noted."_s);
        Click(viewer, u"cmdPrint"_s);
        Press(viewer, Qt::Key_Escape);
    });
    Choose(window, u"grdList"_s, 0);
    station.database.watch = nullptr;

    SignAs(u"NURSE2"_s);
    ExpectReport({u"BILL CLAIM SLIP"_s, patient.name, Trial::Billed, patient.account,
                  patient.billed.toString(u"'Billed:' MM/dd/yyyy"), u"Printed by: Aguilar, Jose"_s});
    Choose(window, u"grdList"_s, 0);
    QCOMPARE(nurse.Stored(slips), u"NURSE2|"_s);

    SignAs(u"NURSE2"_s);
    WhenAsked("frmReportViewer", [](QWidget &viewer) {
        Click(viewer, u"cmdPrint"_s);
        Press(viewer, Qt::Key_Escape);
    });
    Choose(window, u"grdList"_s, 0);
    nurse.hospital.Inside().Call(u"TRIAL..PlayDepartments"_s);
    QCOMPARE(nurse.Stored(slips), u"NURSE2|P"_s);
    QCOMPARE(frmClaimBillSLip(station, nullptr).Count(), window.Count() - 1);
}

void TestAssessments::APrintedClaimSlipEndsTheAlert()
{
    Cash nurse(Trial::Billed);
    const Printer printer;
    nurse.Change(u"DELETE FROM BILLING..tbBillClaimSlip WHERE IDNum <> '2600020'"_s);
    nurse.Change(u"INSERT INTO BILLING..tbBillClaimSlip (IDNum, status) VALUES ('2600066', '')"_s);    // another ward's
    frmPatientList census(nurse.hospital.Station());
    census.findChild<AlertBar *>()->PollAll();
    WhenAsked<frmClaimBillSLip>([](QWidget &window) {
        SignAs(u"NURSE2"_s);
        WhenAsked("frmReportViewer", [](QWidget &viewer) {
            Click(viewer, u"cmdPrint"_s);
            Press(viewer, Qt::Key_Escape);
        });
        Press(window, Qt::Key_Return);
        Press(window, Qt::Key_Escape);
    });
    Click(census, u"cmdClaimSlip"_s);
    QVERIFY(Find(census, u"cmdClaimSlip"_s)->isHidden());
    QCOMPARE(census.focusWidget(), Find(census, u"mshPxList"_s));
    QCOMPARE(nurse.Stored(u"SELECT IDNum FROM BILLING..tbBillClaimSlip WHERE status = 'P' OR NurseID IS NOT NULL"_s),
             Trial::Billed);
}

QTEST_MAIN(TestAssessments)
#include "TestAssessments.moc"
