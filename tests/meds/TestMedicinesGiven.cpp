#include "../charges/pharmacy/Requesting.h"
#include "AtCommit.h"
#include "census/frmPatientList.h"
#include "chart/frmFinal.h"
#include "components/StockCard.h"
#include "dialogs/frmReportDate.h"
#include "meds/frmAdministeredMeds.h"
#include "meds/frmIVTag.h"
#include "meds/frmMedQuantity.h"
#include "meds/frmNurseShift.h"
#include "meds/frmStockMonitoring.h"
#include "platform/boxes/DateEdits.h"
#include "platform/text/Formats.h"
#include "window/frmReportViewer.h"

#include <QCheckBox>
#include <QComboBox>
#include <QLineEdit>
#include <QMessageBox>
#include <QTabBar>

namespace {

// Her list: 4 vials that are used up and have an order date; a vial from the ward's stock of which 25 of 100 mg were
// given; 12 tablets of which 6 were given
const QString admission = u"2600040"_s;
enum { UsedUp, Vial, Tablets };

const QString list = u"mshFlexList"_s;
const QString quantity = u"txtQuantity"_s;
const QString save = u"cmdOption_0"_s;

// The pharmacy has answered one request in two lots, of 4 and of 1
const QString twoLots = u"DELETE FROM STATION..tbNurse_AdministeredMedicines; UPDATE STATION..tbNursePatientMedicines "
                        "SET ItemID = '1040', RequestNum = 9000001 "
                        "WHERE IDNum = '2600040' AND ItemID IN ('CEFTR', '1040')"_s;

struct Bedside {
    explicit Bedside(const QString &preparation = {})
    {
        if (!preparation.isEmpty())
            hospital.Inside().Query(preparation);
        window.emplace(hospital.Station(), hospital.Patient(admission), ActingUser{u"NURSE1"_s, u"CRUZ, MARIA"_s, {}},
                       nullptr);
    }

    QStringList NewDoses(const QString &columns)
    {
        return StoredRows(
            hospital,
            u"SELECT %1 FROM STATION..tbNurse_AdministeredMedicines WHERE TransNum > ? ORDER BY TransNum"_s.arg(
                columns),
            lastDose);
    }

    Hospital hospital;
    const int lastDose = hospital.Row(u"SELECT MAX(TransNum) FROM STATION..tbNurse_AdministeredMedicines"_s).Integer(0);
    std::optional<frmAdministeredMeds> window;
};

void ExpectRecorded()
{
    ExpectMessage(u"Save administered medicine?"_s);
    ExpectMessage(u"Administered medicines successfully recorded."_s);
}

void Give(QWidget &window, int row, const QString &typed)
{
    ClickRow(window, list, row);
    Type(window, quantity, typed);
    ExpectRecorded();
    Click(window, save);
}

void EnterAmounts(QWidget &window, const QString &keys)
{
    WhenAsked<frmMedQuantity>([keys](QWidget &dialog) { TypeKeys(dialog, keys); });
    Click(window, u"cmdAdvQty"_s);
}

QString Cells(QWidget &window, const QString &grid, int row, const QList<int> &columns)
{
    QStringList cells;
    for (const int column : columns)
        cells.append(Find<ListGrid>(window, grid).Text(row, column));
    return cells.join(u'|');
}

}

class TestMedicinesGiven : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }
    void ADoseFromTheChartByKeys();
    void ANameThatIsNotListedTakesNoMedicine();
    void ATypedDoseIsNotDroppedUnasked();
    void ATypedDoseStaysWithItsLot();
    void ATypedDoseStaysWithItsTransaction();
    void AGivenTimeStaysBehindACorrection();
    void AClickIntoADoseMarksIt();
    void DosesThatAreRefused();
    void TheTimeGivenIsTheNurses();
    void ADoseAndItsAmountsAreSavedOnce();
    void ADividedVialComesOutEven();
    void ARemainderBelongsToItsVial();
    void TwoNursesShareOneVial();
    void TwoNursesDoNotRecordOneDose();
    void DosesUseUpOneLotAfterTheOther();
    void AmountsThatAreRefused();
    void NothingIsGivenBeyondWhatIsLeft();
    void TheFirstDoseOfTheHospital();
    void Corrections();
    void UnusedMedicines();
    void WhatThePatientBroughtLimitsOnlyDoses();
    void TheListFollowsTheStockCard();
    void AFailedReadSelectsNothing();
    void Sheets();
    void ProposesTheSheetOfTheRunningShift();
    void ADoseStandsOnceOnTheSheet();
    void ButtonsThatAHospitalSwitchesOff();
    void StockAndTag();
    void NothingLeftIsSaidOnce();    // the last three: they leave real messages switched on
    void BehindAWrongMedicineTheDoseGoesToTheRightOne();
    void TheSameDoseIsNotRecordedTwiceUnasked();
};

void TestMedicinesGiven::ADoseFromTheChartByKeys()
{
    Bedside bed;
    const QString now = DateTimeText(bed.hospital.Inside().Now());
    bed.hospital.SetClock(*ParseDateTime(now));
    frmFinal chart(bed.hospital.Station(), bed.hospital.Patient(admission), nullptr);
    WhenAsked<frmTransaction_UserValidation>(Dismiss);
    Click(chart, u"cmdMenu_4"_s);

    SignAs(u"NURSE2"_s);
    WhenAsked<frmAdministeredMeds>([&](QWidget &window) {
        QVERIFY(QTest::qWaitForWindowActive(&window));
        QVERIFY(NamedPatient(window).contains(u"ZAMORA"_s));
        for (const auto key : {Qt::Key_End, Qt::Key_Up, Qt::Key_Return})
            Press(window, key);
        QCOMPARE(TextOf(window, u"lblMed_5"_s), u"PARACETAMOL 500 MG TABLET"_s);
        ExpectMessage(u"Quantity: 5"_s, Answer::No);
        TypeKeys(window, u"\t5\n\n\n\n"_s);
        ExpectRecorded();
        TypeKeys(window, u"1.5\n"_s);    // in its place
        QCOMPARE(Find<ListGrid>(window, list).CurrentRow(), Tablets);
        PressAlt(window, Qt::Key_M);
        TypeKeys(window, u"\tat patient's wish\n"_s);    // behind one Tab too many
        QCOMPARE(TextOf(window, u"lblMed_5"_s), QString());

        ClickRow(window, list, Tablets);
        QCOMPARE(Cells(window, list, Tablets, {1, 2, 3, 4, 5}), u"PARACETAMOL 500 MG TABLET|Q6H|12|7.5|0"_s);
        QCOMPARE(TextOf(window, u"lblRemaining"_s), u"4.5"_s);
        QCOMPARE(Cells(window, u"mshflexDetails"_s, 0, {0, 1, 2, 3, 4}),
                 u"%1|%1|Aguilar, Jose|1.5|at patients wish"_s.arg(now));
        Dismiss(window);
    });
    Click(chart, u"cmdMenu_4"_s);
    const QString request = bed.hospital.Value(
        u"SELECT RequestNum FROM STATION..tbNurseCommunicationFile WHERE IDNum = ? AND ItemID = 'PARA5'"_s, admission);
    QCOMPARE(bed.NewDoses(u"IDNum, ItemID, RequestNum, TransRequestNum, Quantity, AdministeredBy, EnteredBy"_s),
             QStringList{u"2600040|PARA5|%1|%1|1.5|NURSE2|NURSE2"_s.arg(request)});
}

void TestMedicinesGiven::ANameThatIsNotListedTakesNoMedicine()
{
    Bedside bed;
    ClickRow(*bed.window, list, Tablets);
    ExpectMessage(u"Nothing in this list begins with \"ceftazidime\""_s);    // or its dose would be lost unseen
    TypeKeys(*bed.window, u"ceftazidime\n"_s);
    QCOMPARE(TextOf(*bed.window, u"lblMed_5"_s), QString());
    ExpectMessage(u"Please select a medicine from the list."_s);
    Click(*bed.window, save);

    ClickRow(*bed.window, list, Tablets);
    Find(*bed.window, u"mshflexMeds"_s)->setFocus();
    TypeKeys(*bed.window, u"ceftazidime"_s);    // among its transactions
    QVERIFY(!Find(*bed.window, save)->isEnabled());
}

void TestMedicinesGiven::ATypedDoseIsNotDroppedUnasked()
{
    Bedside bed;
    QWidget &window = *bed.window;
    bed.hospital.SetClock(bed.hospital.Inside().Now());    // and there it stands still
    const auto current = [&] { return Find<ListGrid>(window, list).CurrentRow(); };
    ClickRow(window, list, Vial);
    ClickRow(window, list, Tablets);    // nothing was typed
    const QString given = TextOf(window, u"dtpADMTime"_s);
    Type(window, u"dtpADMTime"_s, u"00:00:01"_s);
    Type(window, quantity, u"1.5"_s);

    QTabBar *tab = window.findChild<QTabBar *>();
    QTest::mouseClick(tab, Qt::LeftButton, {}, tab->tabRect(0).center());
    ExpectMessage(u"Your entries are not saved and will be lost."_s, Answer::No);
    ClickRow(window, list, Vial);
    QCOMPARE(current(), Tablets);
    QCOMPARE(TextOf(window, u"lblMed_5"_s), u"PARACETAMOL 500 MG TABLET"_s);
    QCOMPARE(TextOf(window, quantity), u"1.5"_s);

    ExpectMessage(u"Your entries are not saved and will be lost."_s);
    ClickRow(window, list, Vial);
    QCOMPARE(current(), Vial);
    QCOMPARE(TextOf(window, quantity), QString());
    QCOMPARE(TextOf(window, u"dtpADMTime"_s), given);
    ClickRow(window, list, Tablets);
}

void TestMedicinesGiven::ATypedDoseStaysWithItsLot()
{
    Bedside bed(twoLots);
    QWidget &window = *bed.window;
    ClickRow(window, list, Vial);
    Type(window, quantity, u"1"_s);
    Click(window, u"chkUnusedEntry"_s);
    Type(window, u"txtUnused"_s, u"0.5"_s);
    ExpectMessage(u"Unused medicine(s) successfully saved."_s);
    Click(window, u"cmdUpdateUnusedMeds"_s);
    QCOMPARE(Find<ListGrid>(window, list).CurrentRow(), Vial);
}

void TestMedicinesGiven::ATypedDoseStaysWithItsTransaction()
{
    Bedside bed(u"UPDATE STATION..tbNursePatientMedicines SET ItemID = 'PARA5' WHERE IDNum = '2600040' "
                "AND ItemID = 'CEFTR'"_s);
    QWidget &window = *bed.window;
    ClickRow(window, list, Tablets);
    ClickRow(window, u"mshflexMeds"_s, 1);
    auto &transactions = Find<ListGrid>(window, u"mshflexMeds"_s);
    const QString chosen = transactions.Record(1).Text(DrugLineColumn::Request);
    QVERIFY(transactions.Text(1, DrugLineColumn::Date).endsWith(u'M'));
    Type(window, quantity, u"1"_s);
    Click(window, u"chkUnusedEntry"_s);
    Type(window, u"txtUnused"_s, u"0.5"_s);
    ExpectMessage(u"Unused medicine(s) successfully saved."_s);
    Click(window, u"cmdUpdateUnusedMeds"_s);
    TypeKeys(window, u"1"_s);    // the same one again, and not 11
    ExpectRecorded();
    Click(window, save);
    QCOMPARE(bed.NewDoses(u"Quantity, TransRequestNum"_s), QStringList(u"1|"_s + chosen));
}

void TestMedicinesGiven::AGivenTimeStaysBehindACorrection()
{
    Bedside bed;
    QWidget &window = *bed.window;
    ClickRow(window, list, Tablets);
    Type(window, u"dtpADMTime"_s, u"00:00:01"_s);
    Type(window, u"txtRemarks"_s, u"own tablet"_s);
    Click(window, u"chkFromPx"_s);
    Type(window, u"txtRecievedFromPx"_s, u"1"_s);
    SignAs();
    ExpectMessage(u"Successfully Updated."_s);
    Click(window, u"cmdUpdate"_s);
    TypeKeys(window, u"1"_s);
    ExpectRecorded();
    Click(window, save);
    QCOMPARE(bed.NewDoses(u"CONVERT(varchar(8), AdministeredDate, 108), Remarks"_s), {u"00:00:01|own tablet"_s});
}

void TestMedicinesGiven::AClickIntoADoseMarksIt()
{
    Bedside bed;
    QWidget &window = *bed.window;
    for (const QString &dose : {u"1.5"_s, u".5"_s}) {
        Find(window, list)->setFocus();
        TypeKeys(window, u"paracetamol 5\n"_s + dose);
        QCOMPARE(TextOf(window, u"lblMed_5"_s) + TextOf(window, quantity), u"PARACETAMOL 500 MG TABLET"_s + dose);
        Type(window, quantity, {});
    }
    ClickRow(window, list, Tablets);
    const auto clickAndType = [&](const QString &keys) {
        const QWidget *box = Find(window, quantity);
        QTest::mouseClick(window.windowHandle(), Qt::LeftButton, {}, box->mapTo(&window, box->rect().center()));
        TypeKeys(window, keys);
        return TextOf(window, quantity);
    };
    TypeKeys(window, u"hydrocortisone"_s);
    QCOMPARE(clickAndType(u"1"_s) + TextOf(window, u"lblMed_5"_s), QString());    // and not a tablet
    ClickRow(window, list, Tablets);
    QCOMPARE(clickAndType(u"2\t"_s), u"2"_s);
    QCOMPARE(clickAndType(u"1\t"_s), u"1"_s);                         // and not 21 tablets
    Find(window, quantity)->setFocus(Qt::ActiveWindowFocusReason);    // by the program, while a message was open
    QCOMPARE(clickAndType(u"4\t"_s), u"4"_s);
    Press(window, Qt::Key_Backtab);
    QCOMPARE(clickAndType(u"3"_s), u"3"_s);       // also where the keys stand already
    QCOMPARE(clickAndType(u".5"_s), u"3.5"_s);    // in her own typing it finds a place
    const QWidget *box = Find(window, quantity);
    QTest::mouseDClick(window.windowHandle(), Qt::LeftButton, {}, box->mapTo(&window, box->rect().center()));
    TypeKeys(window, u"2"_s);
    QCOMPARE(TextOf(window, quantity), u"2"_s);    // and not 2.5 or 3.2: a double-click marks it whole
    Press(window, Qt::Key_A, Qt::ControlModifier);
    QCOMPARE(clickAndType(u"2"_s), u"2"_s);    // but not where it is marked, as after a refusal

    Type(window, u"txtRemarks"_s, u"38.5 at 6 AM"_s);
    const QPoint first = Find(window, u"txtRemarks"_s)->mapTo(&window, QPoint(8, 8));
    QTest::mouseDClick(window.windowHandle(), Qt::LeftButton, {}, first);
    TypeKeys(window, u"37.2"_s);
    QCOMPARE(TextOf(window, u"txtRemarks"_s), u"37.2 at 6 AM"_s);
}

void TestMedicinesGiven::DosesThatAreRefused()
{
    Bedside bed;
    QWidget &window = *bed.window;
    Press(window, Qt::Key_Return);    // no message swallows what she types on
    ExpectMessage(u"Please select a medicine"_s);
    Click(window, save);
    TypeKeys(window, u"para\t"_s);
    QCOMPARE(TextOf(window, u"lblMed_5"_s), u"PARACETAMOL 500 MG TABLET"_s);
    ClickRow(window, list, Tablets);    // was not the right one
    TypeKeys(window, u"ceft"_s);
    Press(window, Qt::Key_Down);
    Press(window, Qt::Key_Tab);
    QCOMPARE(TextOf(window, u"lblMed_5"_s), u"HYDROCORTISONE 100 MG VIAL"_s);
    ClickRow(window, list, Tablets);
    TypeKeys(window, u"hydro\t1"_s);
    QCOMPARE(TextOf(window, u"lblMed_5"_s) + TextOf(window, quantity), u"HYDROCORTISONE 100 MG VIAL1"_s);
    Type(window, quantity, {});
    ClickRow(window, list, Tablets);
    for (const QString &typed : {u""_s, u"0"_s, u"1/2"_s, u"-1"_s, u"1.2.3"_s, u"6.001"_s}) {
        Type(window, quantity, typed);
        ExpectMessage(u"You have entered an invalid quantity."_s);
        Click(window, save);
    }
    ExpectMessage(u"Only 6 of PARACETAMOL 500 MG TABLET are left in this line."_s);
    Click(window, save);
    Type(window, quantity, u"6"_s);
    ExpectMessage(
        u"Save administered medicine?\n\nPARACETAMOL 500 MG TABLET\nQuantity: 6\nNurse: CRUZ, MARIA\nGiven: "_s
            + DateText(bed.hospital.Inside().Now().date()),
        Answer::No);
    Click(window, save);

    const QDateTime now = bed.hospital.Inside().Now();
    Type(window, u"dtpADMTime"_s, TimeText(now.time()));
    bed.hospital.SetClock(now.addSecs(-600));
    ExpectMessage(TimeText(now.time()) + u" is still to come."_s);
    Click(window, save);
    bed.hospital.SetClock(now);
    QVERIFY(bed.NewDoses(u"Quantity"_s).isEmpty());

    // Another nurse was quicker
    frmAdministeredMeds other(bed.hospital.Station(), bed.hospital.Patient(admission), {u"NURSE2"_s, {}, {}}, nullptr);
    Give(other, Tablets, u"2"_s);
    other.close();
    ExpectMessage(u"Save administered medicine?"_s);
    ExpectMessage(u"The dose was not recorded"_s);
    Click(window, save);
    QCOMPARE(bed.NewDoses(u"Quantity, AdministeredBy"_s), QStringList{u"2|NURSE2"_s});

    Type(window, quantity, {});
    Type(window, u"dtpADMTime"_s, TimeText(now.time()));
    QTabBar *tab = window.findChild<QTabBar *>();
    QTest::mouseClick(tab, Qt::LeftButton, {}, tab->tabRect(0).center());
    QCOMPARE(Cells(window, list, Tablets, {4}), u"8"_s);
}

void TestMedicinesGiven::TheTimeGivenIsTheNurses()
{
    Bedside bed;
    QWidget &window = *bed.window;
    const QDate nextDay = bed.hospital.Inside().Now().date().addDays(1);
    const QDateTime given(nextDay, {0, 5, 7}), entered(nextDay, {0, 30});
    bed.hospital.SetClock(entered);    // the window has stood open over midnight
    ClickRow(window, list, Tablets);
    Type(window, u"dtpADM"_s, DateText(given.date()));
    Type(window, u"dtpADMTime"_s, u"00:05:07"_s);
    Type(window, quantity, u"1"_s);
    ExpectRecorded();
    Click(window, save);

    ClickRow(window, list, Tablets);
    QCOMPARE(Cells(window, u"mshflexDetails"_s, 0, {0, 1}), DateTimeText(entered) + u'|' + DateTimeText(given));

    // Left alone, it is the present one
    const QDateTime later = entered.addSecs(3 * 3600);
    bed.hospital.SetClock(later);
    Type(window, quantity, u"1"_s);
    ExpectRecorded();
    Click(window, save);
    ClickRow(window, list, Tablets);
    QCOMPARE(Cells(window, u"mshflexDetails"_s, 0, {0, 1}), DateTimeText(later) + u'|' + DateTimeText(later));
}

void TestMedicinesGiven::NothingLeftIsSaidOnce()
{
    Bedside bed;
    QWidget &window = *bed.window;
    ClickRow(window, list, UsedUp);
    ExpectMessage(u"No more available CEFTRIAXONE 1 G VIAL to administer. Please request from Pharmacy department."_s);
    Click(window, u"cmdAdvQty"_s);

    UseRealMessages();
    WhenAsked<QMessageBox>([](QWidget &box) {
        TakeTimeToRead();
        Press(box, Qt::Key_Return);
    });
    QTest::mouseClick(Find(window, quantity), Qt::LeftButton);
    QTest::qWait(100);
    window.activateWindow();
    QTest::qWait(100);
    QVERIFY(Find(window, quantity)->hasFocus());
}

void TestMedicinesGiven::BehindAWrongMedicineTheDoseGoesToTheRightOne()
{
    Bedside bed;
    QWidget &window = *bed.window;
    UseRealMessages();
    window.show();
    QVERIFY(QTest::qWaitForWindowActive(&window));
    TypeKeys(window, u"para\n"_s);
    Press(window, Qt::Key_Backtab, Qt::ShiftModifier);
    TypeKeys(window, u"hydro\n"_s);
    QCOMPARE(TextOf(window, u"lblMed_5"_s), u"HYDROCORTISONE 100 MG VIAL"_s);

    ClickRow(window, list, Vial);
    TypeKeys(window, u"1"_s);
    WhenAsked<QMessageBox>([](QWidget &box) { PressAlt(box, Qt::Key_Y); });
    ClickRow(window, list, Tablets);
    window.activateWindow();
    QTRY_VERIFY(window.isActiveWindow());
    TypeKeys(window, u"2"_s);
    QCOMPARE(TextOf(window, u"lblMed_5"_s), u"PARACETAMOL 500 MG TABLET"_s);
    QCOMPARE(TextOf(window, quantity), u"2"_s);
}

void TestMedicinesGiven::TheSameDoseIsNotRecordedTwiceUnasked()
{
    Bedside bed;
    QWidget &window = *bed.window;
    UseRealMessages();
    const auto give = [&] {
        ClickRow(window, list, Tablets);
        Type(window, quantity, u"1"_s);
        Type(window, u"dtpADMTime"_s, u"00:00:01"_s);
        Click(window, save);
    };
    const auto pressEnter = [](QWidget &box) {
        TakeTimeToRead();
        Press(box, Qt::Key_Return);
    };
    WhenAsked<QMessageBox>(pressEnter);
    WhenAsked<QMessageBox>(pressEnter);    // it was recorded
    give();
    WhenAsked<QMessageBox>([&](QWidget &box) {
        QVERIFY(static_cast<QMessageBox &>(box).text().startsWith(u"A dose at this time is recorded already: 1 at "_s));
        pressEnter(box);
    });
    give();
    QCOMPARE(bed.NewDoses(u"Quantity"_s), QStringList(u"1"_s));
}

void TestMedicinesGiven::ADoseAndItsAmountsAreSavedOnce()
{
    Bedside bed(u"INSERT INTO STATION..tbAdvMedicineQty (IDNum, DrugID, Unit, CurrentAmount, AmountAdministered, "
                "Transdate) VALUES ('2600041', '1040', 'mL', 9, 1, GETDATE())"_s);    // another patient's vial
    QWidget &window = *bed.window;
    ClickRow(window, list, Vial);
    WhenAsked<frmMedQuantity>([](QWidget &dialog) {
        QVERIFY(NamedPatient(dialog).contains(u"ZAMORA"_s));
        QCOMPARE(TextOf(dialog, u"lblMedicine"_s) + TextOf(dialog, u"lblPosted"_s), u"HYDROCORTISONE 100 MG VIAL1"_s);
        QCOMPARE(TextOf(dialog, u"lblCurrent"_s) + TextOf(dialog, u"txtCurrentAmt"_s),
                 u"Current Amount (of all 0.75 left):75"_s);
        QVERIFY(Find<QLineEdit>(dialog, u"txtCurrentAmt"_s).isReadOnly());
        TypeKeys(dialog, u"50\n"_s);
    });
    Click(window, u"cmdAdvQty"_s);
    WhenAsked<frmMedQuantity>(Dismiss);
    Click(window, u"cmdAdvQty"_s);
    QCOMPARE(TextOf(window, quantity) + TextOf(window, u"lblEquivalent"_s), u"0.5= 50 mg"_s);
    QVERIFY(Find<QLineEdit>(window, quantity).isReadOnly());

    // A dose on another ward takes the next number
    bed.hospital.Inside().Query(u"INSERT INTO STATION..tbNurse_AdministeredMedicines (IDNum, ItemID, RequestNum, "
                                "Quantity) VALUES ('2600041', 'PARA5', 1, 1)"_s);
    ProveSave(bed.hospital, window, [&] {
        ExpectRecorded();
        Click(window, save);
    });
    QCOMPARE(bed.NewDoses(u"ItemID, Quantity"_s), (QStringList{u"PARA5|1"_s, u"1040|0.5"_s}));
    QCOMPARE(StoredRows(bed.hospital,
                        u"SELECT IDNum, DrugID, DrugName, Unit, PostedAmount, CurrentAmount, NurseID, "
                        "TransNo FROM STATION..tbAdvMedicineQty WHERE AmountAdministered = 50"_s),
             QStringList{u"2600040|1040| HYDROCORTISONE 100 MG VIAL|mg|100|75|NURSE1|%1"_s.arg(bed.lastDose + 2)});
}

void TestMedicinesGiven::ADividedVialComesOutEven()
{
    Bedside bed(u"UPDATE STATION..tbAdvMedicineQty SET AmountAdministered = CurrentAmount"_s);
    QWidget &window = *bed.window;
    for (const QString &keys : {u"mL\n\n0.7\n0.1\n"_s, u"0.2\n"_s}) {
        ClickRow(window, list, Vial);
        EnterAmounts(window, keys);
        ExpectRecorded();
        Click(window, save);
    }
    ClickRow(window, list, Vial);
    EnterAmounts(window, u"0.1\n"_s);
    Click(window, u"cmdReset"_s);
    QCOMPARE(TextOf(window, u"lblEquivalent"_s), QString());
    EnterAmounts(window, u"0.1\n"_s);

    // Selecting drops the amounts. What is left is 0.428571..., and shown as 0.4286.
    Give(window, Vial, TextOf(window, u"lblRemaining"_s));
    QCOMPARE(bed.hospital.Value(u"SELECT COUNT(*) FROM STATION..tbAdvMedicineQty WHERE Unit = 'mL'"_s), u"2"_s);
    ClickRow(window, list, Vial);
    QCOMPARE(TextOf(window, u"lblMed_7"_s), u"1"_s);
    ExpectMessage(u"No more available"_s);
    Click(window, u"cmdAdvQty"_s);
}

// Whatever was done to the vial but a dose as an amount, or to another vial, leaves the boxes open
void TestMedicinesGiven::ARemainderBelongsToItsVial()
{
    Bedside bed;
    QWidget &window = *bed.window;
    const auto opensWith = [&](int row, const QString &current) {
        ClickRow(window, list, row);
        WhenAsked<frmMedQuantity>([=](QWidget &dialog) {
            QCOMPARE(TextOf(dialog, u"txtCurrentAmt"_s), current);
            QCOMPARE(Find<QLineEdit>(dialog, u"txtCurrentAmt"_s).isReadOnly(), !current.isEmpty());
            Dismiss(dialog);
        });
        Click(window, u"cmdAdvQty"_s);
    };
    const auto patientBrings = [&](double quantity) {
        bed.hospital.Inside().Query(
            u"UPDATE STATION..tbNursePatientMedicines SET QtyFromPatient = ? WHERE ItemID = '1040'"_s, quantity);
    };
    opensWith(Vial, u"75"_s);
    patientBrings(0.5);
    opensWith(Vial, {});
    patientBrings(0);

    Transaction issue(bed.hospital.Station().database);
    const Patient patient = bed.hospital.Patient(admission);
    AppendStockCard(bed.hospital.Station(),
                    {.hospitalNumber = patient.hospitalNumber,
                     .admission = admission,
                     .room = patient.room,
                     .item = u"1040"_s,
                     .location = u"30"_s,
                     .revenueCode = u"PH"_s,
                     .moment = bed.hospital.Station().database.Now(),
                     .slip = u"W2600041"_s,
                     .quantity = 4,
                     .amount = Money::FromDouble(500),
                     .user = u"NURSE1"_s});
    issue.Commit();
    Give(window, Vial, u"0.25"_s);
    opensWith(Vial, {});
    const int newVials = Vial + 1;
    Give(window, Vial, u"0.5"_s);
    opensWith(newVials, {});
    EnterAmounts(window, u"mg\n\n400\n50\n"_s);
    ExpectRecorded();
    Click(window, save);
    QCOMPARE(bed.NewDoses(u"Quantity"_s), QStringList({u"0.25"_s, u"0.5"_s, u"0.5"_s}));
    opensWith(newVials, u"350"_s);
}

void TestMedicinesGiven::TwoNursesShareOneVial()
{
    Bedside bed;
    frmAdministeredMeds other(bed.hospital.Station(), bed.hospital.Patient(admission), ActingUser{u"NURSE2"_s, {}, {}},
                              nullptr);
    QWidget &window = *bed.window;
    for (QWidget *each : {&window, static_cast<QWidget *>(&other)})
        ClickRow(*each, list, Vial);
    EnterAmounts(window, u"25\n"_s);
    EnterAmounts(other, u"25\n"_s);
    ExpectRecorded();
    Click(window, save);
    ExpectMessage(u"Save administered medicine?"_s);
    ExpectMessage(u"What is left of HYDROCORTISONE 100 MG VIAL was changed in the meantime."_s);
    Click(other, save);
    EnterAmounts(other, u"25\n"_s);    // of 50 by now, although her list is the old one
    ExpectRecorded();
    Click(other, save);
    QCOMPARE(bed.NewDoses(u"Quantity"_s), QStringList({u"0.25"_s, u"0.25"_s}));
}

void TestMedicinesGiven::TwoNursesDoNotRecordOneDose()
{
    Bedside bed;
    frmAdministeredMeds other(bed.hospital.Station(), bed.hospital.Patient(admission), ActingUser{u"NURSE2"_s, {}, {}},
                              nullptr);
    ClickRow(other, list, Tablets);
    Type(other, quantity, u"2"_s);
    Give(*bed.window, Tablets, u"1"_s);
    const int dosesBefore = Find<ListGrid>(other, u"mshflexDetails"_s).Count();
    ExpectMessage(u"Save administered medicine?"_s);
    ExpectMessage(u"Another dose of PARACETAMOL 500 MG TABLET was recorded meanwhile."_s);
    Click(other, save);
    QCOMPARE(bed.NewDoses(u"Quantity"_s), QStringList{u"1"_s});

    // She sees it now, and hers was another one
    QCOMPARE(Find<ListGrid>(other, u"mshflexDetails"_s).Count(), dosesBefore + 1);
    QCOMPARE(TextOf(other, quantity), u"2"_s);
    ExpectRecorded();
    Click(other, save);
    QCOMPARE(bed.NewDoses(u"Quantity"_s), QStringList({u"1"_s, u"2"_s}));
}

void TestMedicinesGiven::DosesUseUpOneLotAfterTheOther()
{
    Bedside bed(twoLots);
    QWidget &window = *bed.window;
    constexpr int first = 0, second = 1;
    const auto given = [&] { return Cells(window, list, first, {4}) + u';' + Cells(window, list, second, {4}); };
    frmAdministeredMeds other(bed.hospital.Station(), bed.hospital.Patient(admission), {u"NURSE2"_s, {}, {}}, nullptr);
    ClickRow(other, list, second);
    Type(other, quantity, u"1"_s);
    Give(window, second, u"1"_s);
    QCOMPARE(given(), u"1;0"_s);
    ExpectMessage(u"Save administered medicine?"_s);
    ExpectMessage(u"Another dose of HYDROCORTISONE 100 MG VIAL was recorded meanwhile."_s);
    Click(other, save);

    Give(window, first, u"3"_s);
    Give(window, second, u"0.5"_s);
    QCOMPARE(given(), u"4;0.5"_s);

    ClickRow(window, list, first);
    ExpectMessage(u"Please choose the one that has some left."_s);
    Click(window, u"cmdAdvQty"_s);
    for (int time = 0; time < 2; ++time)    // in the quantity, and at the save
        ExpectMessage(u"Please choose the one that has some left."_s);
    Type(window, quantity, u"1"_s);
    QCoreApplication::processEvents();
    Click(window, save);
    TypeKeys(window, u"ceft\n"_s);    // its name finds that one
    QCOMPARE(Find<ListGrid>(window, list).CurrentRow(), second);
}

void TestMedicinesGiven::AmountsThatAreRefused()
{
    Bedside bed;
    ClickRow(*bed.window, list, Tablets);
    WhenAsked<frmMedQuantity>([](QWidget &dialog) {
        const QList<QStringList> steps{
            {u"txtUnit"_s, u" "_s, u"Please enter unit."_s},
            {u"txtUnit"_s, u"mg"_s, u"Please enter current amount."_s},
            {u"txtCurrentAmt"_s, u"0"_s, u"current amount must be a number above 0"_s},
            {u"txtCurrentAmt"_s, u"1/2"_s, u"current amount must be a number above 0"_s},
            {u"txtCurrentAmt"_s, u"10"_s, u"Please enter amount administered."_s},
            {u"txtAmtAdministered"_s, u"1/2"_s, u"administered must be a number above 0"_s},
            {u"txtAmtPosted"_s, u"."_s, u"Please enter amount administered."_s},
            {u"txtAmtAdministered"_s, u"10"_s, u"posted amount must be a number"_s},
        };
        for (const QStringList &step : steps) {
            Type(dialog, step[0], step[1]);
            ExpectMessage(step[2]);
            Click(dialog, u"cmdSave"_s);
        }
        Type(dialog, u"txtAmtAdministered"_s, u"11"_s);
        ExpectMessage(u"must not be greater than current amount."_s);
        Click(dialog, u"cmdSave"_s);
        QCOMPARE(TextOf(dialog, u"txtAmtAdministered"_s), u"11"_s);
        ExpectMessage(u"Your entries are not saved"_s);
        Dismiss(dialog);
    });
    Click(*bed.window, u"cmdAdvQty"_s);
    QCOMPARE(TextOf(*bed.window, quantity), QString());
}

// While she signs, another nurse enters that the patient brought 3 of the 6 tablets that are left, or gives from the
// vial
void TestMedicinesGiven::NothingIsGivenBeyondWhatIsLeft()
{
    Bedside bed;
    QWidget &window = *bed.window;
    ClickRow(window, list, Tablets);
    Type(window, quantity, u"5"_s);
    ChangeAtCommit(bed.hospital,
                   u"UPDATE STATION..tbNursePatientMedicines SET QtyFromPatient = 3 WHERE ItemID = 'PARA5'"_s);
    ExpectMessage(u"Save administered medicine?"_s);
    ExpectMessage(u"Only 3 of PARACETAMOL 500 MG TABLET are left by now."_s);
    Click(window, save);
    QCOMPARE(TextOf(window, quantity), u"5"_s);

    Click(window, u"chkUnusedEntry"_s);
    Type(window, u"txtUnused"_s, u"6"_s);
    ChangeAtCommit(bed.hospital,
                   u"UPDATE STATION..tbNurse_AdministeredMedicines SET Quantity = 10 WHERE ItemID = 'PARA5'"_s);
    ExpectMessage(u"Another dose was given meanwhile."_s);
    Click(window, u"cmdUpdateUnusedMeds"_s);
    QCOMPARE(bed.NewDoses(u"ItemID"_s), QStringList());
}

void TestMedicinesGiven::TheFirstDoseOfTheHospital()
{
    Bedside bed(u"DELETE FROM STATION..tbNurse_AdministeredMedicines"_s);
    QWidget &window = *bed.window;
    ClickRow(window, list, Tablets);
    EnterAmounts(window, u"mg\n\n9000\n1\n"_s);
    ExpectRecorded();
    Click(window, save);
    const QString dose = bed.hospital.Value(u"SELECT TransNum FROM STATION..tbNurse_AdministeredMedicines"_s);
    QCOMPARE(StoredRows(bed.hospital,
                        u"SELECT PostedAmount, TransNo FROM STATION..tbAdvMedicineQty WHERE DrugID = 'PARA5'"_s),
             QStringList{u'|' + dose});
    // Not the four decimals of the screen
    QCOMPARE(bed.hospital.Row(u"SELECT Quantity FROM STATION..tbNurse_AdministeredMedicines"_s).Number(0), 12.0 / 9000);
}

void TestMedicinesGiven::Corrections()
{
    Bedside bed(u"UPDATE STATION..tbNursePatientMedicines SET OrderDate = '2020-03-04 17:06:07'"_s);
    QWidget &window = *bed.window;
    const QString fromPatient = u"txtRecievedFromPx"_s, update = u"cmdUpdate"_s, sure = u"correct Order Date"_s;
    const auto stored = [&] {
        const Row line = bed.hospital.Row(
            u"SELECT * FROM STATION..tbNursePatientMedicines WHERE IDNum = ? AND ItemID = 'PARA5'"_s, admission);
        return u"%1|%2|%3"_s.arg(PlainNumber(line.Number(u"QtyFromPatient")), DateTimeText(line.Moment(u"OrderDate")),
                                 line.Text(u"UpdatedBy"));
    };
    PressAlt(window, Qt::Key_F);
    QTRY_VERIFY(Find(window, update)->isEnabled());
    ExpectMessage(u"Please select a medicine"_s);
    Click(window, update);

    ClickRow(window, list, Tablets);
    Type(window, fromPatient, u"1/2"_s);
    ExpectMessage(u"invalid quantity"_s);
    Click(window, update);
    Type(window, fromPatient, u"3"_s);
    ExpectMessage(sure, Answer::No);
    Click(window, update);
    ExpectMessage(sure);
    WhenAsked<frmTransaction_UserValidation>(Dismiss);
    ExpectMessage(u"Transaction data will not be saved."_s, Answer::No);
    Click(window, update);
    ExpectMessage(u"Your entries are not saved and will be lost."_s);
    Give(window, Tablets, u"1"_s);

    // The order date is older than the admission, and stays; so does the quantity whose box was unticked
    ClickRow(window, list, Tablets);
    Click(window, u"chkFromPx"_s);
    Type(window, fromPatient, u"3"_s);
    Click(window, u"chkFromPx"_s);
    const auto confirm = [&] {
        SignAs(u"NURSE2"_s);
        ExpectMessage(u"Medicine : PARACETAMOL 500 MG TABLET Successfully Updated."_s);
        Click(window, update);
    };
    ExpectMessage(sure);
    confirm();
    QCOMPARE(stored(), u"0|03/04/2020 05:06:07 PM|NURSE2"_s);

    ClickRow(window, list, Tablets);
    Type(window, quantity, u"1"_s);
    Type(window, u"dtpOrderTime"_s, u"05:08"_s);
    ExpectMessage(u"Another entry for this medicine is not saved yet."_s);
    Click(window, save);
    Click(window, u"chkOrder"_s);
    Click(window, u"chkFromPx"_s);
    TypeKeys(window, u"2.5"_s);
    ExpectMessage(u"Another entry for this medicine is not saved yet."_s);
    Click(window, save);
    Type(window, quantity, {});
    Click(window, u"chkUnusedEntry"_s);
    TypeKeys(window, u"4"_s);
    ExpectMessage(u"Another entry for this medicine is not saved yet."_s);
    Click(window, u"cmdUpdateUnusedMeds"_s);
    confirm();
    QCOMPARE(TextOf(window, u"txtUnused"_s), u"4"_s);
    ExpectMessage(u"Unused medicine(s) successfully saved."_s);
    Click(window, u"cmdUpdateUnusedMeds"_s);
    QCOMPARE(Cells(window, list, Tablets, {5}), u"4"_s);
    QCOMPARE(stored(), u"2.5|03/04/2020 05:06:07 PM|NURSE2"_s);

    ClickRow(window, list, Tablets);
    QCOMPARE(TextOf(window, u"lblMed_6"_s), u"9.5"_s);
    Click(window, u"chkOrder"_s);
    Click(window, u"chkOrder"_s);
    QCOMPARE(window.focusWidget(), Find(window, u"dtpOrder"_s));
    ExpectMessage(sure);
    confirm();
    QCOMPARE(stored(), u"2.5|%1|NURSE2"_s.arg(DateTimeText(bed.hospital.Patient(admission).admitted)));
    Give(window, Tablets, u"2.5"_s);
    QCOMPARE(bed.NewDoses(u"Quantity, AdministeredBy"_s), (QStringList{u"1|NURSE1"_s, u"2.5|NURSE2"_s}));
}

void TestMedicinesGiven::UnusedMedicines()
{
    Bedside bed;
    QWidget &window = *bed.window;
    const QString unused = u"txtUnused"_s;
    const auto update = [&](const QString &typed, const QString &message) {
        Type(window, unused, typed);
        ExpectMessage(message);
        Click(window, u"cmdUpdateUnusedMeds"_s);
    };
    const auto stored = [&] {
        return StoredRows(bed.hospital,
                          u"SELECT ItemID, QuantityRec, CONVERT(int, HomeMeds) FROM "
                          "INVENTORY..tbInvStockcard WHERE QuantityRec IS NOT NULL AND IDNum = ?"_s,
                          admission)
            .join(u';');
    };
    ClickRow(window, list, Vial);
    Click(window, u"chkUnusedEntry"_s);
    TypeKeys(window, u"0.5"_s);
    ExpectMessage(u"Your entries are not saved and will be lost."_s);
    ClickRow(window, list, Tablets);
    QCOMPARE(TextOf(window, unused), u"0"_s);
    update({}, u"Please enter quantity of unused medicine(s)."_s);
    update(u"1/2"_s, u"invalid quantity"_s);
    update(u"7"_s, u"Invalid quantity entered. It should be <= 6"_s);
    QCOMPARE(TextOf(window, unused), u"7"_s);
    Find(window, list)->setFocus();
    Press(window, Qt::Key_Up);
    update(u"6"_s, u"Unused medicine(s) successfully saved."_s);
    QCOMPARE(stored(), u"PARA5|6|1"_s);

    // A dose that stands beside it, typed and not saved, stays
    ClickRow(window, list, Tablets);
    Type(window, quantity, u"1.5"_s);
    Click(window, u"chkUnusedEntry"_s);
    QCOMPARE(TextOf(window, unused), u"6"_s);
    Type(window, unused, u"5"_s);
    ExpectMessage(u"Another entry for this medicine is not saved yet."_s);
    Click(window, save);
    update(u"5"_s, u"successfully saved"_s);
    QCOMPARE(TextOf(window, u"lblMed_5"_s), u"PARACETAMOL 500 MG TABLET"_s);
    ExpectMessage(u"Your entries are not saved and will be lost."_s, Answer::No);
    Press(window, Qt::Key_Escape);
    ExpectRecorded();
    Click(window, save);
    QCOMPARE(bed.NewDoses(u"Quantity"_s), QStringList{u"1.5"_s});

    ClickRow(window, list, Tablets);
    Click(window, u"chkUnusedEntry"_s);
    update(u"0"_s, u"successfully saved"_s);
    QCOMPARE(stored(), u"PARA5|0|0"_s);

    ClickRow(window, list, Tablets);
    Click(window, u"chkUnusedEntry"_s);
    bed.hospital.Inside().Query(u"UPDATE INVENTORY..tbInvStockcard SET RefNum = 'OTHER'"_s);
    update(u"1"_s, u"was not found on the stock card"_s);
    QCOMPARE(TextOf(window, unused), u"1"_s);

    // A blank slip number is no key, even where the stock card has one too
    bed.hospital.Inside().Query(u"UPDATE INVENTORY..tbInvStockcard SET RefNum = ''"_s);
    bed.hospital.Inside().Query(u"UPDATE STATION..tbNursePatientMedicines SET RefNum = ''"_s);
    ExpectMessage(u"Your entries are not saved and will be lost."_s);
    Give(window, Tablets, u"1"_s);
    ClickRow(window, list, Tablets);
    Click(window, u"chkUnusedEntry"_s);
    update(u"1"_s, u"was not found on the stock card"_s);
    QCOMPARE(stored(), u"PARA5|0|0"_s);
}

void TestMedicinesGiven::WhatThePatientBroughtLimitsOnlyDoses()
{
    // The vial stands on the same slip as the tablets
    Bedside bed(
        u"UPDATE STATION..tbNursePatientMedicines SET QtyFromPatient = 2, RefNum = 'ONE' WHERE ItemID = 'PARA5'; "
        "UPDATE INVENTORY..tbInvStockcard SET RefNum = 'ONE' WHERE IDNum = '2600040'"_s);
    QWidget &window = *bed.window;
    ClickRow(window, list, Tablets);
    QCOMPARE(TextOf(window, u"txtRecievedFromPx"_s), u"2"_s);
    Type(window, quantity, u"4.5"_s);
    ExpectMessage(u"You have entered an invalid quantity."_s);
    Click(window, save);

    Click(window, u"chkUnusedEntry"_s);
    TypeKeys(window, u"6"_s);
    ExpectMessage(u"successfully saved"_s);
    Click(window, u"cmdUpdateUnusedMeds"_s);
    QCOMPARE(Cells(window, list, Vial, {5}) + u';' + Cells(window, list, Tablets, {5}), u"0;6"_s);
    ExpectMessage(u"Your entries are not saved and will be lost."_s);
    Give(window, Tablets, u"4"_s);
}

void TestMedicinesGiven::TheListFollowsTheStockCard()
{
    Bedside bed(u"INSERT INTO INVENTORY..tbInvStockcard (IDNum, ItemID, LocationID, Kind, TransDate, RefNum, Quantity, "
                "Amount) VALUES ('2600040', '1040', '30', '', DATEADD(minute, -9, GETDATE()), 'W2', 5, 625), "
                "('2600040', '1040', '30', 'C', GETDATE(), 'W2', 2, 250)"_s);
    QWidget &window = *bed.window;
    const int secondVial = Vial + 1;
    ClickRow(window, list, secondVial);
    QCOMPARE(TextOf(window, u"lblMed_6"_s), u"3"_s);
    QCOMPARE(Find<ListGrid>(window, u"mshFlexTrans"_s).Count(), 1);
    ClickRow(window, u"mshflexMeds"_s, 1);
    QCOMPARE(Cells(window, u"mshFlexTrans"_s, 0, {5, 6}) + u';' + Cells(window, u"mshFlexTrans"_s, 1, {5, 6}),
             u"Issued|5;Returned|2"_s);

    // The first transaction is marked, yet the dose counts against the selected line
    Give(window, secondVial, u"3"_s);
    QCOMPARE(Cells(window, list, Vial, {4}) + u';' + Cells(window, list, secondVial, {4}), u"0.25;3"_s);
    ClickRow(window, list, Vial);
    const QString firstRequest = TextOf(window, u"lblMed_4"_s);
    QCOMPARE(Cells(window, u"mshflexDetails"_s, 0, {3, 4}), u"0.25|25 mg, slow push"_s);
    ClickRow(window, list, secondVial);
    QCOMPARE(bed.NewDoses(u"RequestNum, TransRequestNum"_s),
             QStringList{TextOf(window, u"lblMed_4"_s) + u'|' + firstRequest});

    frmAdministeredMeds empty(bed.hospital.Station(), bed.hospital.Patient(Trial::New), {}, nullptr);
    for (const QString &name : {save, u"chkOrder"_s, u"chkFromPx"_s, u"cmdPrintMedsSheet"_s, quantity})
        QVERIFY2(!Find(empty, name)->isEnabled(), qPrintable(name));
    ExpectMessage(u"Nothing in this list begins with \"para\""_s);
    TypeKeys(empty, u"para\n"_s);
}

void TestMedicinesGiven::AFailedReadSelectsNothing()
{
    Bedside bed;
    QWidget &window = *bed.window;
    ClickRow(window, list, Vial);
    bed.hospital.Station().database.watch = [](const QString &statement) {
        if (statement.contains(u"tbAdvMedicineQty") || statement.contains(u"Meds_Details"))
            throw DatabaseError(DatabaseError::Statement, u"No answer."_s);
    };
    ExpectMessage(u"No answer."_s);
    Click(window, u"cmdAdvQty"_s);
    ExpectMessage(u"No answer."_s);
    ClickRow(window, list, Tablets);
    ExpectMessage(u"Please select a medicine"_s);
    Click(window, save);
}

void TestMedicinesGiven::Sheets()
{
    Bedside bed;
    QWidget &window = *bed.window;
    Database &inside = bed.hospital.Inside();
    const QDate today = inside.Now().date();
    inside.Query(u"DELETE FROM STATION..tbNurse_AdministeredMedicines WHERE ItemID <> 'CEFTR'"_s);
    inside.Query(u"UPDATE STATION..tbNurse_AdministeredMedicines SET AdministeredDate = '2020-01-02 03:04:05'"_s);
    inside.Query(u"UPDATE STATION..tbNursePatientMedicines SET QtyFromPatient = 2, OrderDate = '2026-01-01 08:00:00' "
                 "WHERE ItemID = 'PARA5'"_s);
    inside.Query(u"UPDATE INVENTORY..tbInvStockcard SET QuantityRec = 3 WHERE ItemID = 'PARA5'"_s);
    for (int hour = -20; hour < 40; ++hour) {
        inside.Query(u"INSERT INTO STATION..tbNurse_AdministeredMedicines (IDNum, ItemID, RequestNum, Quantity, "
                     "AdministeredDate, AdministeredBy, Remarks) SELECT IDNum, ItemID, RequestNum, 0.1, ?, 'NURSE2', ? "
                     "FROM STATION..tbNursePatientMedicines WHERE IDNum = ? AND ItemID = 'PARA5'"_s,
                     today.startOfDay().addSecs(hour * 3600), u"<hour %1>"_s.arg(hour), admission);
    }
    const QString midnight = DateText(today.addDays(1)) + u" 12:00:00 AM 0.1 Aguilar, Jose <hour 24>"_s;
    const QString sums = u"Issued: 12 From patient: 2 Given: 6 Unused/GHM: 3"_s;
    ExpectReport({u"ZAMORA"_s, u"Frequency: Q6H Order date: 01/01/2026 08:00:00 AM"_s, sums, midnight,
                  u"Skin test negative"_s, u"No dose recorded."_s},
                 {u"shift"_s});
    Click(window, u"cmdPrintMedsSheet"_s);
    QCOMPARE(window.focusWidget(), Find(window, list));    // where she types the next medicine

    WhenAsked<frmReportDate>([&](QWidget &dialog) {
        Find<DateEdit>(dialog, u"dtpDate"_s).setDate(today.addDays(-1));
        Click(dialog, u"cmdOK"_s);
    });
    WhenAsked<frmNurseShift>([&](QWidget &dialog) {
        QCOMPARE(Find<QComboBox>(dialog, u"cboShifts"_s).currentIndex(), 0);
        Find<QComboBox>(dialog, u"cboShifts"_s).setCurrentText(u"10PM-6AM"_s);
        ExpectReport({u"SHIFT 10PM-6AM OF "_s + DateText(today.addDays(-1)), u"ZAMORA"_s, u"Given: 6"_s, u"<hour -2>"_s,
                      u"<hour 5> Given in this shift 0.8"_s},
                     {u"<hour -3>"_s, u"<hour 6>"_s, u"<hour 22>"_s, u"Skin test"_s});
        Click(dialog, u"cmdOption_0"_s);
    });
    Click(window, u"cmdSheetPerShift"_s);

    inside.Query(u"UPDATE STATION..tbNurseShifts SET Shift = 'TEAM ' + Shift"_s);    // whose hours are not known
    WhenAsked<frmReportDate>([](QWidget &dialog) { Click(dialog, u"cmdOK"_s); });
    WhenAsked<frmNurseShift>([](QWidget &dialog) {
        QCOMPARE(Find<QComboBox>(dialog, u"cboShifts"_s).currentText(), QString());
        dialog.close();
    });
    Click(window, u"cmdSheetPerShift"_s);

    inside.Query(u"DELETE FROM STATION..tbNurseShifts"_s);
    WhenAsked<frmReportDate>([](QWidget &dialog) { Click(dialog, u"cmdOK"_s); });
    WhenAsked<frmNurseShift>([](QWidget &dialog) {
        ExpectMessage(u"Please select nurse shift to generate report."_s);
        Click(dialog, u"cmdOption_0"_s);
        QVERIFY(dialog.isVisible());
        dialog.close();
    });
    Click(window, u"cmdSheetPerShift"_s);
}

// Also when the shift ends while she is asked
void TestMedicinesGiven::ProposesTheSheetOfTheRunningShift()
{
    Bedside bed;
    const QDate newYear(2027, 1, 1);
    bed.hospital.Inside().Query(u"UPDATE STATION..tbNurse_AdministeredMedicines SET AdministeredDate = ?"_s,
                                QDateTime(newYear, QTime(3, 0)));
    bed.hospital.SetClock({newYear, QTime(5, 59)});
    WhenAsked<frmReportDate>([&](QWidget &dialog) {
        QCOMPARE(Find<DateEdit>(dialog, u"dtpDate"_s).date(), newYear.addDays(-1));
        bed.hospital.SetClock({newYear, QTime(6, 1)});
        Click(dialog, u"cmdOK"_s);
    });
    WhenAsked<frmNurseShift>([](QWidget &dialog) {
        ExpectReport({u"SHIFT 10PM-6AM OF 12/31/2026"_s, u"01/01/2027 03:00:00 AM"_s});
        Click(dialog, u"cmdOption_0"_s);
    });
    Click(*bed.window, u"cmdSheetPerShift"_s);
}

// Of a request that the pharmacy has answered in two lots, and with another medicine. What was revoked does not.
void TestMedicinesGiven::ADoseStandsOnceOnTheSheet()
{
    Bedside bed(
        u"UPDATE INVENTORY..tbInvStockcard SET Quantity = 0 WHERE IDNum = '2600040' AND ItemID = 'PARA5'; "
        "UPDATE STATION..tbNursePatientMedicines SET ItemID = 'CEFTR', Description = 'CEFTRIAXONE', "
        "Dosage = 'Q12H', RequestNum = 9000001 WHERE IDNum = '2600040' AND ItemID IN ('CEFTR', '1040'); "
        "UPDATE STATION..tbNursePatientMedicines SET RequestNum = 9000001 WHERE IDNum = '2600040' AND ItemID = 'PIPTZ'; "
        "DELETE FROM STATION..tbNurse_AdministeredMedicines; INSERT INTO STATION..tbNurse_AdministeredMedicines "
        "(IDNum, ItemID, RequestNum, Quantity, AdministeredDate, AdministeredBy, Remarks) "
        "VALUES ('2600040', 'CEFTR', 9000001, 4.5, '2031-03-04 09:30', 'NURSE2', 'Only once')"_s);
    ExpectReport(
        {u"Issued: 5 From patient: 0 Given: 4.5"_s, u"Aguilar, Jose Only once"_s,
         u"Issued: 2 From patient: 0 Given: 0 Unused/GHM: 0 Time given Quantity Nurse Remarks No dose recorded."_s},
        {u"Only once CEFTRIAXONE"_s, u"PARACETAMOL"_s});
    Click(*bed.window, u"cmdPrintMedsSheet"_s);

    Database &inside = bed.hospital.Inside();
    inside.Query(u"UPDATE INVENTORY..tbInvStockcard SET Quantity = 0 WHERE IDNum = ?"_s, admission);
    inside.Query(u"DELETE FROM STATION..tbNurse_AdministeredMedicines"_s);
    ExpectReport({u"No medicine was given, and none is left."_s});    // they were issued
    Click(*bed.window, u"cmdPrintMedsSheet"_s);
}

void TestMedicinesGiven::ButtonsThatAHospitalSwitchesOff()
{
    Bedside bed(u"UPDATE STATION..tbNursing_Settings SET AdmMedsAdvQty = 0; "
                "UPDATE STATION..tbNurseSetup SET value = '0' WHERE Field = 'ShowMedSheetByShift'"_s);
    for (const QString &name : {u"cmdAdvQty"_s, u"cmdReset"_s, u"cmdSheetPerShift"_s})
        QVERIFY2(Find(*bed.window, name)->isHidden(), qPrintable(name));
}

void TestMedicinesGiven::StockAndTag()
{
    Hospital hospital;
    const QString medicine = u"1040 HYDROCORTISONE 100 MG VIAL 39"_s, supply = u"2018 NEBULIZER KIT SET 3"_s;
    for (const bool isMedicines : {true, false}) {
        frmStockMonitoring window(hospital.Station(), nullptr);
        ExpectMessage(u"Please select revenue to view stock monitoring."_s);
        Click(window, u"cmdBtn_0"_s);
        Click(window, isMedicines ? u"optLocations_0"_s : u"optLocations_1"_s);
        ExpectReport({isMedicines ? u"STATION MEDICINES"_s : u"STATION SUPPLIES"_s, isMedicines ? medicine : supply},
                     {isMedicines ? supply : medicine});
        Click(window, u"cmdBtn_0"_s);
        QVERIFY(!window.isVisible());
    }
    hospital.SetSite(Site::XJ);
    frmPatientList census(hospital.Station());
    RightClick(census, u"mshPxList"_s, 2, [](QMenu &menu) {
        WhenAsked<frmIVTag>([](QWidget &tag) { Click(tag, u"cmdButton_1"_s); });
        Pick(menu, u"IV  Tag"_s);
    });
}

QTEST_MAIN(TestMedicinesGiven)
#include "TestMedicinesGiven.moc"
