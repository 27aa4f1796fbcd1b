#include "Hospital.h"
#include "Nurse.h"
#include "Paper.h"
#include "SignAs.h"
#include "Tabs.h"
#include "dialogs/frmSearch.h"
#include "discharge/papers/DischargeSheet.h"
#include "discharge/papers/frmDCRInstructionMedicationSheet.h"
#include "discharge/papers/frmHCPTemplate.h"
#include "discharge/papers/frmSearchHCP.h"
#include "platform/boxes/DateEdits.h"
#include "platform/grid/EntryGrid.h"
#include "platform/grid/ListGrid.h"
#include "platform/text/Formats.h"
#include "startup/frmTransaction_UserValidation.h"

#include <QContextMenuEvent>
#include <QMenu>
#include <QPlainTextEdit>
#include <QTabBar>
#include <QTabWidget>
#include <QTest>
#include <QTimer>
#include <QToolButton>

class TestDischargePapers : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }
    void ListsWhoGoesHome();
    void PrintsAFullSheetAndStoresItUnchanged();
    void KeepsNothingOfThePatientBefore();
    void APlanKeepsItsDoctorAndPrintsTheDayThatWasPicked();
    void ASavedPlanKeepsItsFollowUp();
    void ANewPlanNamesNobodyWhomSheRemoved();
    void NoDayIsNotTheYear1900();
    void WheelDoesNotLeaveTheSheet();
    void TheTabKeyFindsNoHiddenBox();
    void SendsRecordNumberAndEditedFlag();
    void StoresWhatWasTakenAway();
    void StoresWhatMovesToAnotherCell();
    void AnotherDoctorHasHisOwnClinic();
    void WritesMedicinesAndAppointmentsByKeyboard();
    void EachMedicineGetsItsOwnLine();
    void AValueOfAnotherColumnIsRefused();
    void AnotherMedicineHasItsOwnDirections();
    void RefusedCellStopsTheSave();
    void FailedReadBarsOnlyItsOwnSave();
    void ATemplateReplacesNoTypedTextUnasked();
    void APlanIsTypedFromBoxToBox();
    void SavesThePlanFromATemplate();
    void AsksBeforeTheOtherTabIsLost();
    void PlainSheetNeedsBothTexts();
    void MarksAndCorrectsSpelling();
    void SiteSheetSavesMedicationsApart();
    void ShortGridOfItsSite();
    void SavesNothingWithoutAnAdmission();
    void KeepsTheStationsTemplates();
};

namespace {

using Sheet = frmDCRInstructionMedicationSheet;

enum Tab { ListTab, SheetTab, PlanTab, MedicationsTab };
enum Page { Instructions, Medicines, Appointments };

void PickPatient(QWidget &window, const QString &admission)
{
    const auto &list = Find<ListGrid>(window, u"mshFlexDcrList"_s);
    for (int row = 0; row < list.Count(); ++row) {
        if (list.Text(row, DischargeListColumn::Admission) == admission)
            return Choose(window, u"mshFlexDcrList"_s, row);
    }
    Fail(admission + u" is not listed"_s);
}

void ExpectSave(const QString &message = u"successfully saved."_s)
{
    SignAs(u"NURSE2"_s);
    ExpectMessage(message);
}

void Cancel(QWidget &window)
{
    Press(window, Qt::Key_Escape);
}

// A line for each row, "|" between its values
QStringList Stored(Hospital &hospital, const QString &what, const QString &admission)
{
    const Result rows = hospital.Inside().Query(u"SELECT %1 WHERE IDNum = ?"_s.arg(what), admission);
    QStringList lines;
    for (const Row &row : rows) {
        QStringList values;
        for (int column = 0; column < rows.Columns().size(); ++column)
            values.append(ShownText(row.Value(column)));
        lines.append(values.join(u'|'));
    }
    return lines;
}

const QString record
    = u"Instructions, Medications, CheckUpTo, CheckUpInOn, Diet, FoodAllergy, DrugAllergy, AgencyReferral, "
      "Activity, UserID, EditedBy FROM STATION..tbNurseDischargeInstructions"_s;
const QString medicines = u"Drug, Dose, Frequency, Duration, TimeA, TimeB, TimeC, [Time], Quantity, Route, Remarks "
                          "FROM STATION..tbNurseDischargeMedications"_s;
const QString appointments = u"Doctor, Specialization, Clinic, AppointmentDate, Remarks, DoctorID, SpecializationID "
                             "FROM STATION..tbNurseDischargeReturnAppointment"_s;
const QString plan = u"PatientName, PlanDate, ActivityLevel, DietInstruction, Treatment, WhatToObserve, Consideration, "
                     "DescriptionID, DocName, DocDate, ReceivedBy, ReceivedDate, GuardianName, DischargeNurse, UserID "
                     "FROM STATION..tbNurseHomeCarePlan"_s;

const QDateTime morning(QDate(2031, 3, 4), QTime(9, 30));

}

void TestDischargePapers::ListsWhoGoesHome()
{
    Hospital hospital;
    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatient SET DcrDate = GETDATE() WHERE IDNum = ?"_s,
                            Trial::DischargedToday);
    hospital.Inside().Query(u"INSERT INTO STATION..tbNurseDischargeNotice (IDNum, RecordStatus) VALUES (?, 'S')"_s,
                            Trial::Ordinary);
    Sheet sheet(hospital.Station(), nullptr);
    const auto &list = Find<ListGrid>(sheet, u"mshFlexDcrList"_s);
    const auto colors = [&] {
        QHash<QString, QColor> found;
        for (int row = 0; row < list.Count(); ++row)
            found[list.Text(row, 0)] = list.model()->index(row, 1).data(Qt::ForegroundRole).value<QColor>();
        return found;
    };
    QCOMPARE(colors().value(Trial::DischargedToday), QColor(192, 64, 0));
    QCOMPARE(colors().value(Trial::WithPapers), QColor(0, 128, 0));
    QVERIFY(!colors().contains(Trial::Ordinary));
    QCOMPARE(list.Text(list.Count() - 1, 0), Trial::DischargedToday);    // whose name comes first
    QVERIFY(!Find<QTabWidget>(sheet, u"tabDcr"_s).isTabEnabled(SheetTab));

    hospital.Inside().Query(
        u"UPDATE PATIENT_DATA..tbPatient SET DcrDate = DATEADD(day, -1, GETDATE()) WHERE IDNum = ?"_s,
        Trial::DischargedToday);
    Click(sheet, u"cmdRefreshList"_s);
    QVERIFY(!colors().contains(Trial::DischargedToday));
}

void TestDischargePapers::PrintsAFullSheetAndStoresItUnchanged()
{
    Hospital hospital;
    const auto all = [&] {
        return Stored(hospital, record, Trial::WithPapers) + Stored(hospital, medicines, Trial::WithPapers)
            + Stored(hospital, appointments, Trial::WithPapers);
    };
    const QStringList before = all();
    Sheet sheet(hospital.Station(), nullptr);
    PickPatient(sheet, Trial::WithPapers);
    QVERIFY(NamedPatient(sheet).contains(u"URBANO, NESTOR"));
    QVERIFY(TextOf(sheet, u"lblFollowUpText"_s).contains(u"after 1 week, OPD"));
    ClickTab(sheet, u"SSTab2"_s, Medicines);

    ExpectSave(u"Discharge Instructions and Medications successfully saved."_s);
    ExpectReport(
        {u"URBANO, NESTOR PEÑA"_s, u"WARNING SIGNS, RESOLVED"_s, u"Come back at once"_s,
         u"Diet Soft diet Food allergies Shrimp Drug allergies Penicillin Agency referrals Barangay health center"_s,
         u"PARACETAMOL 500 MG TABLET 1 tablet TID (THREE TIMES A DAY) 3 days 8 2 10 after meals 9 by mouth Only with fever"_s,
         u"Alvarado, Renato INTERNAL MEDICINE OPD room 4 next Monday, 9 AM Bring a new blood count"_s,
         u"Check-up with Alvarado, Renato On / in after 1 week, OPD"_s});
    Click(sheet, u"lblExit_1"_s);
    QCOMPARE(all(), before);
    for (const QString &lines : {u"Medications"_s, u"ReturnAppointment"_s})
        QCOMPARE(Stored(hospital, u"DISTINCT UserID FROM STATION..tbNurseDischarge"_s + lines, Trial::WithPapers),
                 {u"NURSE2"_s});
    QCOMPARE(Find<QTabWidget>(sheet, u"tabDcr"_s).currentIndex(), ListTab);

    PickPatient(sheet, Trial::WithPapers);
    Find<DateEdit>(sheet, u"dtpFollowUp"_s).setDate(QDate(2031, 3, 4));
    ExpectSave();
    ExpectReport({u"On / in 03/04/2031 Nurse"_s});
    Click(sheet, u"lblExit_1"_s);
    QVERIFY(all().first().endsWith(u"|NURSE1|NURSE2"));

    hospital.SetClock(morning.addDays(1));    // only a day that she types must be one to come
    PickPatient(sheet, Trial::WithPapers);
    ExpectSave();
    ExpectReport({u"On / in 03/04/2031 Nurse"_s});
    Click(sheet, u"lblExit_1"_s);
}

void TestDischargePapers::KeepsNothingOfThePatientBefore()
{
    Hospital hospital;
    hospital.SetClock(morning);
    Sheet sheet(hospital.Station(), nullptr);
    PickPatient(sheet, Trial::WithPapers);
    ClickTab(sheet, u"SSTab2"_s, Medicines);
    TypeKeys(sheet, u"half typed"_s);
    ExpectMessage(u"Your entries are not saved and will be lost."_s);
    ClickTab(sheet, u"tabDcr"_s, ListTab);
    PickPatient(sheet, Trial::WithoutPapers);
    const auto expectOwnHead = [&sheet] {
        QStringList texts;
        for (const QString &box : {u"txtSex"_s, u"txtCS"_s, u"txtDoctors"_s, u"txtFinalDiagnosis"_s})
            texts.append(TextOf(sheet, box));
        QCOMPARE(texts.join(u'|'), u"M|Single|Basilio, Carmina|BRONCHIAL ASTHMA, CONTROLLED"_s);
    };
    expectOwnHead();    // also before the first save
    QVERIFY(!TextOf(sheet, u"txtAge"_s).isEmpty());

    ClickTab(sheet, u"SSTab2"_s, Medicines);
    ExpectMessage(u"Please enter discharge instructions."_s);
    Click(sheet, u"lblExit_1"_s);
    TypeKeys(sheet, u"Rest."_s);
    ExpectSave();
    ExpectReport({u"VERGARA, DANTE"_s, u"On / in Nurse"_s}, {u"Penicillin"_s, u"Medicines"_s, u"Appointments"_s});
    Click(sheet, u"lblExit_1"_s);
    QCOMPARE(Stored(hospital, record, Trial::WithoutPapers), {u"Rest.|||||||||NURSE2|NURSE2"_s});
    QCOMPARE(Stored(hospital, medicines, Trial::WithPapers).size(), 2);
    QCOMPARE(Stored(hospital, appointments, Trial::WithPapers).size(), 1);

    PickPatient(sheet, Trial::WithPapers);
    ClickTab(sheet, u"tabDcr"_s, ListTab);
    PickPatient(sheet, Trial::WithoutPapers);
    expectOwnHead();
    ClickTab(sheet, u"tabDcr"_s, PlanTab);
    ExpectSave();
    ExpectReport({u"VERGARA, DANTE"_s});
    Click(sheet, u"lblHomeCare_1"_s);
    QCOMPARE(Stored(hospital, plan, Trial::WithoutPapers),
             {u"VERGARA, DANTE CRUZ|03/04/2031||||||||03/04/2031 09:30:00 AM||03/04/2031 09:30:00 AM|||NURSE2"_s});
}

void TestDischargePapers::APlanKeepsItsDoctorAndPrintsTheDayThatWasPicked()
{
    Hospital hospital;
    hospital.SetClock(morning);
    hospital.Inside().Query(
        u"INSERT INTO STATION..tbNurseHomeCarePlan (IDNum, DocName, DocDate, ReceivedDate) VALUES (?, 'Basilio, Carmina', '2031-03-04', '2031-03-04')"_s,
        Trial::WithoutPapers);
    const auto save = [&](const QString &followUp, const QDate &picked, const QDate &received = {}) {
        Sheet sheet(hospital.Station(), nullptr);
        PickPatient(sheet, Trial::WithoutPapers);
        ClickTab(sheet, u"tabDcr"_s, PlanTab);
        ClickTab(sheet, u"SSTab1"_s, 1);
        if (picked.isValid())
            Type(sheet, u"dtDocDate"_s, DateText(picked));
        if (received.isValid())
            Type(sheet, u"dtReceivedDate"_s, DateText(received));
        ExpectSave();
        ExpectReport({u"Check-up with Basilio, Carmina On %1Received by"_s.arg(followUp)});
        Click(sheet, u"lblHomeCare_1"_s);
    };
    save({}, {}, {2031, 3, 3});                            // the evening before
    save(u"03/04/2031 "_s, {2031, 3, 4}, {2031, 3, 4});    // this very day
    save(u"03/04/2031 "_s, {2031, 3, 4});                  // also where it stands there already
    save(u"03/05/2031 "_s, {2031, 3, 5});
    hospital.SetClock(morning.addDays(1));
    save(u"03/05/2031 "_s, {});

    // Another doctor on the sheet does not take his place
    hospital.Inside().Query(u"INSERT INTO STATION..tbNurseDischargeInstructions (IDNum, CheckUpTo, CheckUpInOn) "
                            "VALUES (?, 'Alvarado, Renato', '03/11/2031 10:00:00 AM')"_s,
                            Trial::WithoutPapers);
    save(u"03/07/2031 "_s, {2031, 3, 7});

    // He comes with his own day into a new plan, also when he is not saved there yet
    hospital.Inside().Query(u"DELETE FROM STATION..tbNurseHomeCarePlan WHERE IDNum = ?"_s, Trial::WithoutPapers);
    Sheet retyped(hospital.Station(), nullptr);
    PickPatient(retyped, Trial::WithoutPapers);
    Type(retyped, u"txtCheckUp"_s, u"Zapanta, Leonora"_s);
    Find<DateEdit>(retyped, u"dtpFollowUp"_s).setDate({2031, 3, 18});
    ClickTab(retyped, u"tabDcr"_s, PlanTab);
    ExpectSave();
    ExpectReport({u"Check-up with Zapanta, Leonora On 03/18/2031 Received by"_s});
    ExpectMessage(u"Unsaved data will be lost."_s, Answer::No);
    Click(retyped, u"lblHomeCare_1"_s);

    // Another day with the same doctor is told beside a plan that is saved, and goes along to one that is not
    ClickTab(retyped, u"tabDcr"_s, SheetTab);
    Type(retyped, u"txtDCRInstructions"_s, u"Rest."_s);
    Find<DateEdit>(retyped, u"dtpFollowUp"_s).setDate({2031, 3, 25});
    ExpectSave();
    ExpectMessage(u"The home care plan still has 03/18/2031 for the follow-up."_s);
    ExpectReport({u"Zapanta, Leonora"_s, u"03/25/2031"_s});
    Click(retyped, u"lblExit_1"_s);

    // So is another doctor, on whichever of the two papers he was named
    PickPatient(retyped, Trial::WithoutPapers);
    Type(retyped, u"txtCheckUp"_s, u"Basilio, Carmina"_s);
    ExpectSave();
    ExpectMessage(u"The home care plan still has Zapanta, Leonora for the follow-up."_s);
    ExpectReport({u"Basilio, Carmina"_s});
    Click(retyped, u"lblExit_1"_s);
    hospital.Inside().Query(
        u"UPDATE STATION..tbNurseDischargeInstructions SET CheckUpTo = 'Zapanta, Leonora' WHERE IDNum = ?"_s,
        Trial::WithoutPapers);
    PickPatient(retyped, Trial::WithoutPapers);
    ClickTab(retyped, u"tabDcr"_s, PlanTab);
    ClickTab(retyped, u"SSTab1"_s, 1);
    Type(retyped, u"txtDoc"_s, u"Basilio, Carmina"_s);
    ExpectSave();
    ExpectMessage(u"The discharge instructions still have Zapanta, Leonora for the follow-up."_s);
    ExpectReport({u"Check-up with Basilio, Carmina"_s});
    Click(retyped, u"lblHomeCare_1"_s);

    // A saved plan that names nobody has only the day of its writing, and takes both
    hospital.Inside().Query(
        u"UPDATE STATION..tbNurseHomeCarePlan SET DocName = '', DocDate = '2031-03-04' WHERE IDNum = ?"_s,
        Trial::WithoutPapers);
    Sheet postponed(hospital.Station(), nullptr);
    PickPatient(postponed, Trial::WithoutPapers);
    ClickTab(postponed, u"tabDcr"_s, PlanTab);
    ClickTab(postponed, u"tabDcr"_s, SheetTab);
    Find<DateEdit>(postponed, u"dtpFollowUp"_s).setDate({2031, 4, 1});
    ClickTab(postponed, u"tabDcr"_s, PlanTab);
    ExpectSave();
    ExpectReport({u"Check-up with Zapanta, Leonora On 04/01/2031 Received by"_s});
    ExpectMessage(u"Unsaved data will be lost."_s, Answer::No);
    Click(postponed, u"lblHomeCare_1"_s);

    // A plan that was prepared the day before is received today, and stays so. The sheet's day is still another one.
    hospital.SetClock(morning.addDays(2));
    for (const QString &name : {u"Pilar"_s, u""_s}) {
        Sheet prepared(hospital.Station(), nullptr);
        PickPatient(prepared, Trial::WithoutPapers);
        ClickTab(prepared, u"tabDcr"_s, PlanTab);
        ClickTab(prepared, u"SSTab1"_s, 1);
        if (!name.isEmpty())
            Type(prepared, u"txtReceivedBy"_s, name);
        ExpectSave();
        ExpectMessage(u"The discharge instructions still have 03/25/2031 for the follow-up."_s);
        ExpectReport({u"Received by Pilar On 03/06/2031"_s});
        Click(prepared, u"lblHomeCare_1"_s);
        hospital.SetClock(morning.addDays(3));
    }

    Sheet sheet(hospital.Station(), nullptr);
    sheet.show();
    PickPatient(sheet, Trial::WithoutPapers);
    ClickTab(sheet, u"tabDcr"_s, PlanTab);
    ClickTab(sheet, u"SSTab1"_s, 1);
    Type(sheet, u"dtDocDate"_s, u"soon"_s);
    ExpectMessage(u"is no date."_s);    // before she signs
    Click(sheet, u"lblHomeCare_1"_s);
    Type(sheet, u"dtDocDate"_s, u"3/11/30"_s);
    ExpectMessage(u"03/11/2030 has passed."_s);
    Click(sheet, u"lblHomeCare_1"_s);
    ClickTab(sheet, u"tabDcr"_s, SheetTab);
    Type(sheet, u"dtpFollowUp"_s, u"031130"_s);
    ExpectMessage(u"03/11/2030 has passed."_s);
    Click(sheet, u"lblExit_1"_s);
    QCOMPARE(sheet.focusWidget()->objectName(), u"dtpFollowUp"_s);
}

void TestDischargePapers::ASavedPlanKeepsItsFollowUp()
{
    struct Papers {
        QString inPlan, inSheet, day, told, printed;
    };
    const Papers other{u"Basilio, Carmina"_s, u"Alvarado, Renato"_s, u"03/11/2031"_s, {}, u"Carmina On 03/20/2031"_s};
    const Papers planned{{}, other.inSheet, u"after 1 week"_s, {}, u"Alvarado, Renato On 03/20/2031"_s};
    const QString otherDay = u"instructions still have 03/11/2031"_s;
    const Papers retyped{u"ALVARADO, RENATO "_s, planned.inSheet, u"03/11/2031"_s, otherDay, u"RENATO On 03/20/2031"_s};
    const Papers nobody{{}, {}, u"03/11/2031"_s, otherDay, u"with On 03/20/2031"_s};
    const Papers onlyDay{{}, planned.inSheet, nobody.day, otherDay, planned.printed};
    for (const Papers &papers : {other, planned, retyped, nobody, onlyDay}) {
        Hospital hospital;
        hospital.SetClock(morning);
        hospital.Inside().Query(
            u"INSERT INTO STATION..tbNurseHomeCarePlan (IDNum, DocName, DocDate) VALUES (?, ?, '2031-03-20')"_s,
            Trial::WithoutPapers, papers.inPlan);
        hospital.Inside().Query(
            u"INSERT INTO STATION..tbNurseDischargeInstructions (IDNum, CheckUpTo, CheckUpInOn) VALUES (?, ?, ?)"_s,
            Trial::WithoutPapers, papers.inSheet, papers.day);
        Sheet sheet(hospital.Station(), nullptr);
        PickPatient(sheet, Trial::WithoutPapers);
        ClickTab(sheet, u"tabDcr"_s, PlanTab);
        ExpectSave();
        if (!papers.told.isEmpty())
            ExpectMessage(papers.told);
        ExpectReport({papers.printed});
        Click(sheet, u"lblHomeCare_1"_s);
    }
}

void TestDischargePapers::ANewPlanNamesNobodyWhomSheRemoved()
{
    Hospital hospital;
    hospital.Inside().Query(u"INSERT INTO STATION..tbNurseDischargeInstructions (IDNum, CheckUpTo) "
                            "VALUES (?, 'Alvarado, Renato')"_s,
                            Trial::WithoutPapers);
    Sheet sheet(hospital.Station(), SheetOpener::CaseRateOrder, Trial::WithoutPapers, nullptr);
    ClickTab(sheet, u"tabDcr"_s, PlanTab);
    ClickTab(sheet, u"SSTab1"_s, 1);
    QCOMPARE(TextOf(sheet, u"txtDoc"_s), u"Alvarado, Renato"_s);
    Type(sheet, u"txtDoc"_s, {});
    ExpectSave();
    ExpectMessage(u"The discharge instructions still have Alvarado, Renato for the follow-up."_s);
    Click(sheet, u"lblHomeCare_2"_s);
    QCOMPARE(Stored(hospital, u"DocName FROM STATION..tbNurseHomeCarePlan"_s, Trial::WithoutPapers), {QString()});
}

// Which a server makes of an empty text where the column is a date
void TestDischargePapers::NoDayIsNotTheYear1900()
{
    Hospital hospital;
    hospital.Inside().Query(
        u"UPDATE STATION..tbNurseDischargeInstructions SET CheckUpInOn = '01/01/1900 12:00:00 AM'; "
        "UPDATE STATION..tbNurseDischargeReturnAppointment SET AppointmentDate = 'Jan  1 1900 12:00AM'"_s);
    Station &station = hospital.Station();
    station.settings.NewDischargeMedication = true;
    const SheetEntries entries = ReadDischargeSheet(station, SheetKind::Structured, Trial::WithPapers).entries;
    QCOMPARE(entries.checkUpInOn, u""_s);
    QCOMPARE(entries.appointments.first().date, u""_s);
}

void TestDischargePapers::WheelDoesNotLeaveTheSheet()
{
    Hospital hospital;
    Sheet sheet(hospital.Station(), nullptr);
    PickPatient(sheet, Trial::WithoutPapers);
    TypeKeys(sheet, u"Rest."_s);
    QTabBar *bar = Find<QTabWidget>(sheet, u"tabDcr"_s).tabBar();
    const QPoint place = bar->tabRect(SheetTab).center();
    QWheelEvent up(place, bar->mapToGlobal(place), {}, {0, 120}, Qt::NoButton, {}, Qt::NoScrollPhase, false);
    QApplication::sendEvent(bar, &up);
    QCOMPARE(TextOf(sheet, u"txtDCRInstructions"_s), u"Rest."_s);
}

void TestDischargePapers::TheTabKeyFindsNoHiddenBox()
{
    Hospital hospital;
    Sheet sheet(hospital.Station(), SheetOpener::CaseRateOrder, Trial::WithPapers, nullptr);
    sheet.show();
    ClickTab(sheet, u"SSTab2"_s, Medicines);
    Find(sheet, u"lblExit_2"_s)->setFocus();
    Press(sheet, Qt::Key_Tab);
    QVERIFY(sheet.focusWidget()->isVisible());
}

// A hospital's own procedure may decide by these two, which the trial hospital's hardly reads
void TestDischargePapers::SendsRecordNumberAndEditedFlag()
{
    Hospital hospital;
    hospital.Inside().Define(
        u"CREATE PROCEDURE sp_Nurse_Update_DischargeInstructions_MedicationsSheet @IDNum varchar(10), @A varchar(99), "
        "@B varchar(9), @C varchar(9), @D varchar(9), @E varchar(99), @F varchar(99), @IsEdited varchar(5), @TransNum int, "
        "@G varchar(99), @H varchar(99), @I varchar(99), @J varchar(99), @K varchar(99) AS "
        "UPDATE STATION..tbNurseDischargeInstructions SET Instructions = @A, Diet = @IsEdited "
        "WHERE IDNum = @IDNum AND TransNum = @TransNum"_s,
        u"STATION"_s);
    const auto flagAfterTyping = [&](const QString &box) {
        Sheet sheet(hospital.Station(), SheetOpener::PlainOrder, Trial::WithPapers, nullptr);
        Type(sheet, box, u"Changed"_s);
        ExpectSave();
        Click(sheet, u"lblExit_2"_s);
        return Stored(hospital, u"Diet FROM STATION..tbNurseDischargeInstructions"_s, Trial::WithPapers).value(0);
    };
    QCOMPARE(flagAfterTyping(u"txtCheckUp"_s), u"False"_s);
    QCOMPARE(flagAfterTyping(u"txtDCRInstructions"_s), u"True"_s);
}

void TestDischargePapers::StoresWhatWasTakenAway()
{
    Hospital hospital;
    Sheet sheet(hospital.Station(), nullptr);
    PickPatient(sheet, Trial::WithPapers);
    Type(sheet, u"txtDrugAllergy"_s, u"x"_s);
    Press(sheet, Qt::Key_Backspace);
    ClickTab(sheet, u"SSTab2"_s, Medicines);
    TypeKeys(sheet, u" "_s);    // into the empty line
    ClickCell(sheet, u"grdDrugs"_s, 0, 1);
    Press(sheet, Qt::Key_Backspace);
    ClickTab(sheet, u"SSTab2"_s, Appointments);
    TypeKeys(sheet, u" "_s);
    Press(sheet, Qt::Key_Escape);
    ClickCell(sheet, u"grdConsultation"_s, 0, 1);
    Press(sheet, Qt::Key_Backspace);
    ExpectSave();
    ExpectReport({u"Shrimp"_s, u"OMEPRAZOLE"_s}, {u"Penicillin"_s, u"PARACETAMOL"_s, u"Appointments"_s});
    Click(sheet, u"lblExit_1"_s);
}

void TestDischargePapers::StoresWhatMovesToAnotherCell()
{
    Hospital hospital;
    hospital.Inside().Query(u"DELETE FROM STATION..tbNurseDischargeMedications"_s);
    hospital.Inside().Query(
        u"INSERT INTO STATION..tbNurseDischargeMedications (IDNum, Drug, TimeA) VALUES (?, 'LOSARTAN 5 mg', '8')"_s,
        Trial::WithPapers);
    hospital.Inside().Query(u"DELETE FROM STATION..tbNurseDischargeReturnAppointment"_s);
    hospital.Inside().Query(
        u"INSERT INTO STATION..tbNurseDischargeReturnAppointment (IDNum, Doctor) VALUES (?, 'Basilio, Carmina')"_s,
        Trial::WithPapers);
    Sheet sheet(hospital.Station(), SheetOpener::CaseRateOrder, Trial::WithPapers, nullptr);
    sheet.show();
    const auto type = [&](const QString &grid, int column, const QString &keys) {
        ClickCell(sheet, grid, 0, column);
        TypeKeys(sheet, keys);
    };
    ClickTab(sheet, u"SSTab2"_s, Medicines);
    type(u"grdDrugs"_s, 1, u"LOSARTAN\n5 mg\n"_s);
    ClickCell(sheet, u"grdDrugs"_s, 0, 5);
    Press(sheet, Qt::Key_Backspace);
    type(u"grdDrugs"_s, 7, u"8\n"_s);
    ClickTab(sheet, u"SSTab2"_s, Appointments);
    type(u"grdConsultation"_s, 1, u"D002\n"_s);    // the same name, now with his code
    ExpectSave();
    Click(sheet, u"lblExit_2"_s);
    QCOMPARE(Stored(hospital, medicines, Trial::WithPapers), QStringList(u"LOSARTAN|5 mg|||||8||||"_s));
    QCOMPARE(Stored(hospital, appointments, Trial::WithPapers), QStringList(u"Basilio, Carmina|||||D002|"_s));
}

void TestDischargePapers::AnotherDoctorHasHisOwnClinic()
{
    Hospital hospital;
    Sheet sheet(hospital.Station(), SheetOpener::CaseRateOrder, Trial::WithoutPapers, nullptr);
    sheet.show();
    TypeKeys(sheet, u"Rest."_s);
    ClickTab(sheet, u"SSTab2"_s, Appointments);
    TypeKeys(sheet, u"D002\n2\nOPD\nin May\nfasting\n"_s);
    TypeKeys(sheet, u"D002\n2\nOPD\nin June\n\n"_s);
    ClickCell(sheet, u"grdConsultation"_s, 0, 1);
    TypeKeys(sheet, u"D005\n"_s);
    ClickCell(sheet, u"grdConsultation"_s, 1, 1);
    WhenAsked("frmSearch", [](QWidget &doctors) { Press(doctors, Qt::Key_Escape); });
    ExpectMessage(u"Doctor code does not exist."_s);
    TypeKeys(sheet, u"Dr. Outside\n"_s);
    ExpectSave();
    Click(sheet, u"lblExit_2"_s);
    QCOMPARE(Stored(hospital, appointments, Trial::WithoutPapers),
             QStringList({u"Escudero, Marco|||in May|fasting|D005|"_s, u"Dr. Outside|||in June|||"_s}));

    // The same one, whose code another program has stored with blanks
    hospital.Inside().Query(u"UPDATE STATION..tbNurseDischargeReturnAppointment SET Clinic = 'OPD', DoctorID = 'D005 ' "
                            "WHERE DoctorID = 'D005'"_s);
    Sheet later(hospital.Station(), SheetOpener::CaseRateOrder, Trial::WithoutPapers, nullptr);
    later.show();
    ClickTab(later, u"SSTab2"_s, Appointments);
    ClickCell(later, u"grdConsultation"_s, 0, 1);
    TypeKeys(later, u"D005\n"_s);
    ExpectSave();
    Click(later, u"lblExit_2"_s);
    QCOMPARE(Stored(hospital, appointments, Trial::WithoutPapers).first(),
             u"Escudero, Marco||OPD|in May|fasting|D005|"_s);
}

void TestDischargePapers::WritesMedicinesAndAppointmentsByKeyboard()
{
    Hospital hospital;
    Sheet sheet(hospital.Station(), SheetOpener::CaseRateOrder, Trial::WithoutPapers, nullptr);
    QCOMPARE(TextOf(sheet, u"txtFinalDiagnosis"_s), u"BRONCHIAL ASTHMA"_s);
    TypeKeys(sheet, u"Don't smoke.\tD005\n"_s);
    QCOMPARE(TextOf(sheet, u"txtCheckUp"_s), u"Escudero, Marco"_s);
    QCOMPARE(sheet.focusWidget()->objectName(), u"dtpFollowUp"_s);
    ClickTab(sheet, u"SSTab2"_s, Medicines);
    TypeKeys(sheet, u"St. John's wort\n1 cap\nbid\n5 days\n\n\n\n\n10\noral\nwith food\nPARA"_s);
    WhenAsked<frmSearch>([](QWidget &list) {
        Type(list, u"txtSearch"_s, u"PARACETAMOL 300"_s);
        Choose(list, u"mshResult"_s, 0);
    });
    QTest::mouseClick(Find(sheet, u"grdDrugs"_s)->findChild<QToolButton *>(), Qt::LeftButton);
    TypeKeys(sheet, u"300 mg"_s);    // without Enter

    ClickTab(sheet, u"SSTab2"_s, Appointments);
    ClickCell(sheet, u"grdConsultation"_s, 0, 1);
    TypeKeys(sheet, u"D002\n2\nOPD\nin May\nfasting\nD001\n"_s);
    ClickCell(sheet, u"grdConsultation"_s, 1, 1);
    WhenAsked<frmSearch>(Cancel);
    ExpectMessage(u"Doctor code does not exist."_s);
    TypeKeys(sheet, u"Dr. Outside\n5"_s);

    ExpectMessage(u"Are you sure you want to save Discharge Instructions and Medications?"_s, Answer::No);
    WhenAsked<frmTransaction_UserValidation>(Cancel);
    Click(sheet, u"lblExit_2"_s);
    ProveSave(hospital, sheet, [&] {
        ExpectSave();
        Click(sheet, u"lblExit_2"_s);
    });
    QVERIFY(!sheet.isVisible());
    QVERIFY(Stored(hospital, record, Trial::WithoutPapers).value(0).startsWith(u"Don't smoke.|"));
    QCOMPARE(Stored(hospital, medicines, Trial::WithoutPapers),
             QStringList({u"St. John's wort|1 cap|BID|5 days|||||10|oral|with food"_s,
                          u"PARACETAMOL 300 MG AMPULE|300 mg|||||||||"_s}));
    QCOMPARE(Stored(hospital, appointments, Trial::WithoutPapers),
             QStringList({u"Basilio, Carmina|SURGERY|OPD|in May|fasting|D002|2"_s, u"Dr. Outside|CARDIOLOGY|||||5"_s}));
}

void TestDischargePapers::EachMedicineGetsItsOwnLine()
{
    Hospital hospital;
    Sheet sheet(hospital.Station(), SheetOpener::CaseRateOrder, Trial::WithoutPapers, nullptr);
    TypeKeys(sheet, u"Rest.\td005\t"_s);
    ClickTab(sheet, u"SSTab2"_s, Medicines);
    TypeKeys(sheet, u"Losartan\n1 tab\n\t5 days"_s);
    Press(sheet, Qt::Key_Down);
    TypeKeys(sheet, u"Aspirin\n\t\t7 days"_s);
    Press(sheet, Qt::Key_Up);    // also to a line without a frequency
    TypeKeys(sheet, u"6 days\n"_s);

    ClickCell(sheet, u"grdDrugs"_s, 1, 1);
    Press(sheet, Qt::Key_Delete);
    TypeKeys(sheet, u"\nCefalexin\n"_s);
    ClickCell(sheet, u"grdDrugs"_s, 3, 5);
    TypeKeys(sheet, u"Zinc\n"_s);
    ExpectSave();
    Click(sheet, u"lblExit_2"_s);
    QCOMPARE(Stored(hospital, medicines, Trial::WithoutPapers),
             QStringList({u"Losartan|1 tab||6 days|||||||"_s, u"Cefalexin||||||||||"_s, u"Zinc||||||||||"_s}));
    QCOMPARE(Stored(hospital, record, Trial::WithoutPapers).value(0).section(u'|', 2, 2), u"Escudero, Marco"_s);
}

void TestDischargePapers::AValueOfAnotherColumnIsRefused()
{
    Hospital hospital;
    Sheet sheet(hospital.Station(), SheetOpener::CaseRateOrder, Trial::WithoutPapers, nullptr);
    TypeKeys(sheet, u"Rest."_s);
    ClickTab(sheet, u"SSTab2"_s, Medicines);
    ExpectMessage(u"od is a frequency. It does not belong in this column."_s);    // one Tab too many
    TypeKeys(sheet, u"70/30 Insulin\n10 units\n\tod\n"_s);
    ExpectMessage(u"30 is a quantity."_s);
    TypeKeys(sheet, u"5 days\n\n\n\n\n\n30\n"_s);
    ExpectMessage(u"1 tab is a dose."_s);    // one Enter too few
    TypeKeys(sheet, u"sc\nLosartan\n1 tab\n"_s);
    TypeKeys(sheet, u"5 FU\n"_s);
    ClickCell(sheet, u"grdDrugs"_s, 1, 9);
    TypeKeys(sheet, u"as needed\n"_s);
    ExpectSave();
    Click(sheet, u"lblExit_2"_s);
    QCOMPARE(Stored(hospital, medicines, Trial::WithoutPapers),
             QStringList({u"70/30 Insulin|10 units||5 days||||||sc|Losartan"_s, u"5 FU||||||||as needed||"_s}));
}

void TestDischargePapers::AnotherMedicineHasItsOwnDirections()
{
    Hospital hospital;
    Sheet sheet(hospital.Station(), SheetOpener::CaseRateOrder, Trial::WithoutPapers, nullptr);
    TypeKeys(sheet, u"Rest."_s);
    ClickTab(sheet, u"SSTab2"_s, Medicines);
    const auto retype = [&](int row, const QString &keys) {
        ClickCell(sheet, u"grdDrugs"_s, row, 1);
        TypeKeys(sheet, keys);
    };
    for (int line = 0; line < 4; ++line)
        TypeKeys(sheet, u"Prednisnoe\n5 mg\nod\n5 days\n\n\n\n\n\n\ntaper\n"_s);
    TypeKeys(sheet, u"Zinc\n"_s);
    retype(0, u"prednisone 5 mg tab\n"_s);
    ExpectMessage(u"Warfarin takes the place of Prednisnoe. Do you want to remove the directions of Prednisnoe?"_s);
    retype(1, u"Warfarin\n"_s);
    ExpectMessage(u"Deltasone takes the place of Prednisnoe."_s, Answer::No);
    retype(2, u"Deltasone\n"_s);
    retype(3, {});
    Press(sheet, Qt::Key_Delete);
    TypeKeys(sheet, u"\n"_s);
    retype(3, u"Aspirin\n"_s);
    retype(4, u"Iron\n"_s);    // which had none
    ExpectSave();
    Click(sheet, u"lblExit_2"_s);
    QCOMPARE(Stored(hospital, medicines, Trial::WithoutPapers),
             QStringList({u"prednisone 5 mg tab|5 mg|OD|5 days|||||||taper"_s, u"Warfarin||||||||||"_s,
                          u"Deltasone|5 mg|OD|5 days|||||||taper"_s, u"Aspirin||||||||||"_s, u"Iron||||||||||"_s}));
}

void TestDischargePapers::RefusedCellStopsTheSave()
{
    Hospital hospital;
    const QByteArray before = hospital.Fingerprint();
    Sheet sheet(hospital.Station(), SheetOpener::PlainOrder, Trial::WithPapers, nullptr);
    sheet.show();
    ClickTab(sheet, u"SSTab2"_s, Medicines);
    const auto &grid = Find<EntryGrid>(sheet, u"grdDrugs"_s);
    ClickCell(sheet, u"grdDrugs"_s, 1, 3);
    TypeKeys(sheet, u"often"_s);
    ClickTab(sheet, u"SSTab2"_s, Instructions);

    WhenAsked<frmSearch>(Cancel);
    Click(sheet, u"lblExit_2"_s);
    QVERIFY(grid.isVisible());
    QCOMPARE(grid.Typed() + grid.Text(1, 3), u"oftenOD"_s);
    QCOMPARE(hospital.Fingerprint(), before);
}

void TestDischargePapers::FailedReadBarsOnlyItsOwnSave()
{
    Hospital hospital;
    Station &station = hospital.Station();
    Sheet sheet(station, nullptr);
    for (const QString &failing : {u"LoadReturnAppointment"_s, u"NurseHomeCarePlan_Retrieve"_s}) {
        station.database.watch = [&](const QString &statement) {
            if (statement.contains(failing))
                throw DatabaseError(DatabaseError::Statement, u"No answer."_s);
        };
        const bool isPlanRead = failing.startsWith(u"Load");
        ExpectMessage(u"No answer."_s);
        PickPatient(sheet, Trial::WithPapers);
        station.database.watch = nullptr;
        QCOMPARE(Find(sheet, u"lblExit_1"_s)->isEnabled(), !isPlanRead);
        QCOMPARE(TextOf(sheet, u"txtDrugAllergy"_s).isEmpty(), isPlanRead);
        ClickTab(sheet, u"tabDcr"_s, PlanTab);
        QCOMPARE(Find(sheet, u"lblHomeCare_1"_s)->isEnabled(), isPlanRead);
        ClickTab(sheet, u"tabDcr"_s, ListTab);
    }
}

void TestDischargePapers::ATemplateReplacesNoTypedTextUnasked()
{
    Hospital hospital;
    hospital.Inside().Query(u"UPDATE STATION..tbNurseHomeCarePlan SET DescriptionID = ''"_s);
    Sheet sheet(hospital.Station(), SheetOpener::PlainOrder, Trial::WithPapers, nullptr);
    sheet.show();
    ClickTab(sheet, u"tabDcr"_s, PlanTab);
    const QString saved = TextOf(sheet, u"txtTreatments"_s);    // on the other page
    Type(sheet, u"txtSearch"_s, u"ast"_s);
    WhenAsked<frmSearchHCP>([](QWidget &list) { Choose(list, u"MSHFlexBuild"_s, 0); });
    ExpectMessage(u"will replace the texts"_s, Answer::No);
    Press(sheet, Qt::Key_Return);
    QVERIFY(!saved.isEmpty());
    QCOMPARE(TextOf(sheet, u"txtTreatments"_s), saved);

    Type(sheet, u"txtActivityLevel"_s, u"No stairs"_s);
    auto &search = Find<QLineEdit>(sheet, u"txtSearch"_s);
    search.setFocus();
    Press(sheet, Qt::Key_Return);    // its template was found before
    QVERIFY(!search.hasFocus());

    Type(sheet, u"txtSearch"_s, u"as"_s);
    WhenAsked<frmSearchHCP>([](QWidget &list) { Choose(list, u"MSHFlexBuild"_s, 0); });
    ExpectMessage(u"will replace the texts"_s, Answer::No);
    Press(sheet, Qt::Key_Return);
    QCOMPARE(TextOf(sheet, u"txtActivityLevel"_s), u"No stairs"_s);

    Type(sheet, u"txtSearch"_s, u"BED REST"_s);    // her first text, and then a click into the next
    Type(sheet, u"txtDietInstructions"_s, u"Soft"_s);
    ExpectMessage(u"BED REST was not chosen from the list of templates."_s);
    Click(sheet, u"lblHomeCare_2"_s);
    QCOMPARE(sheet.focusWidget(), &search);
}

void TestDischargePapers::APlanIsTypedFromBoxToBox()
{
    const auto texts = [](const QString &keysOfPlan, const QString &keysOfOthers) {
        Hospital hospital;
        hospital.SetClock(morning);
        Sheet sheet(hospital.Station(), SheetOpener::PlainOrder, Trial::WithoutPapers, nullptr);
        sheet.show();
        Type(sheet, u"txtDCRInstructions"_s, u"Rest."_s);
        ClickTab(sheet, u"tabDcr"_s, PlanTab);
        TypeKeys(sheet, keysOfPlan.section(u'\t', 0, 0) + u'\t');
        QApplication::processEvents();    // a list has closed, and the window gets the keys back
        TypeKeys(sheet, keysOfPlan.section(u'\t', 1));
        ClickTab(sheet, u"SSTab1"_s, 1);
        TypeKeys(sheet, keysOfOthers);
        ExpectSave();
        ExpectMessage(u"Unsaved data will be lost."_s);
        Click(sheet, u"lblHomeCare_2"_s);
        return Stored(hospital, plan, Trial::WithoutPapers).value(0).section(u'|', 2, 10).remove(u" 09:30:00 AM"_s);
    };
    for (const QChar next : u"\n\t"_s)
        QCOMPARE(texts(u"\tWalk\tSoft diet\tFever\tNo smoke"_s, u"Inhaler\tD001"_s + next + u"03/11\nPilar"_s),
                 u"Walk|Soft diet|Inhaler|Fever|No smoke||Alvarado, Renato|03/11/2031|Pilar"_s);
    WhenAsked<frmSearchHCP>([](QWidget &list) { Press(list, Qt::Key_Return); });
    QCOMPARE(texts(u"asth\t Rest at noon."_s, u" Twice.\tDr. Outside\t03/12"_s),
             u"Walk daily; stop when short of breath. Rest at noon.|No known trigger foods.|"
             "Inhaler as shown by the nurse. Twice.|Wheezing at night, blue lips.|Keep away from smoke and dust.|2|"
             "Dr. Outside|03/12/2031|"_s);
}

void TestDischargePapers::SavesThePlanFromATemplate()
{
    Hospital hospital;
    hospital.SetClock(morning);
    hospital.Set(u"AllowPrintHCPDraft"_s, u"1"_s);
    hospital.Inside().Query(
        u"UPDATE STATION..tbNurseHomeCarePlan SET DocName = 'Alvarado, Renato', DocDate = '05/06/2031 10:00', ReceivedDate = '01/02/2031'"_s);
    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbMaster SET BirthDate = '10/01/2030'"_s);
    Sheet sheet(hospital.Station(), SheetOpener::PlainOrder, Trial::WithPapers, nullptr);
    sheet.show();
    ClickTab(sheet, u"tabDcr"_s, PlanTab);
    QCOMPARE(TextOf(sheet, u"txtSearch"_s), u"AFTER DENGUE"_s);
    Type(sheet, u"txtSearch"_s, u"as"_s);
    WhenAsked<frmSearchHCP>([](QWidget &search) {
        QCOMPARE(TextOf(search, u"lblCount"_s), u"1"_s);
        Choose(search, u"MSHFlexBuild"_s, 0);
    });
    Press(sheet, Qt::Key_Return);
    ClickTab(sheet, u"SSTab1"_s, 1);

    ProveSave(hospital, sheet, [&] {
        ExpectSave(u"Home care plan successfully saved."_s);
        ExpectReport({u"URBANO"_s, u"Date: 03/04/2031 Activity level Walk daily"_s, u"Treatments Inhaler"_s,
                      u"Diet instructions No known"_s, u"What to observe Wheezing"_s,
                      u"Other considerations Keep away"_s,
                      u"Alvarado, Renato On 05/06/2031 Received by Sean O'Brien On 01/02/2031"_s,
                      u"guardian Pilar Muñoz Discharge nurse Maria Cruz"_s});
        Click(sheet, u"lblHomeCare_1"_s);
    });
    QVERIFY(!sheet.isVisible());
    QCOMPARE(Stored(hospital, plan, Trial::WithPapers),
             {u"URBANO, NESTOR PEÑA|03/04/2031|Walk daily; stop when short of breath.|No known trigger foods.|"
              "Inhaler as shown by the nurse.|Wheezing at night, blue lips.|Keep away from smoke and dust.|2|"
              "Alvarado, Renato|05/06/2031|Sean O'Brien|01/02/2031|Pilar Muñoz|Maria Cruz|NURSE2"_s});
    QCOMPARE(Stored(hospital, u"Age FROM STATION..tbNurseHomeCarePlan"_s, Trial::WithPapers), {u"5M"_s});
}

void TestDischargePapers::AsksBeforeTheOtherTabIsLost()
{
    Hospital hospital;
    Sheet sheet(hospital.Station(), SheetOpener::PlainOrder, Trial::WithoutPapers, nullptr);
    sheet.show();
    ClickTab(sheet, u"tabDcr"_s, PlanTab);
    Type(sheet, u"txtActivityLevel"_s, u"Walk."_s);
    ExpectMessage(u"Your entries are not saved and will be lost."_s, Answer::No);
    Click(sheet, u"cmdClose"_s);    // beside the save
    ClickTab(sheet, u"tabDcr"_s, SheetTab);
    Type(sheet, u"txtDCRInstructions"_s, u"Rest."_s);
    ExpectSave();
    ExpectMessage(u"Unsaved data will be lost."_s, Answer::No);
    Click(sheet, u"lblExit_2"_s);

    Type(sheet, u"txtDrugAllergy"_s, u"Aspirin"_s);
    ClickTab(sheet, u"tabDcr"_s, PlanTab);
    ExpectSave();
    ExpectMessage(u"Unsaved data will be lost."_s, Answer::No);
    Click(sheet, u"lblHomeCare_2"_s);

    ClickTab(sheet, u"tabDcr"_s, SheetTab);
    TypeKeys(sheet, u", latex"_s);    // she goes on where she was
    ExpectSave();
    Click(sheet, u"lblExit_2"_s);
    QVERIFY(!sheet.isVisible());
    QCOMPARE(Stored(hospital, u"Instructions, DrugAllergy FROM STATION..tbNurseDischargeInstructions"_s,
                    Trial::WithoutPapers),
             {u"Rest.|Aspirin, latex"_s});
    QVERIFY(Stored(hospital, plan, Trial::WithoutPapers).value(0).contains(u"|Walk.|"));
}

void TestDischargePapers::PlainSheetNeedsBothTexts()
{
    Hospital hospital;
    Station &station = hospital.Station();
    station.settings.NewDischargeMedication = false;
    Sheet sheet(station, nullptr);
    PickPatient(sheet, Trial::WithPapers);
    QCOMPARE(TextOf(sheet, u"txtDoc"_s), u"Basilio, Carmina"_s);
    ExpectMessage(u"Please enter discharge instructions and discharge medications."_s);
    Click(sheet, u"lblExit_1"_s);
    Type(sheet, u"txtDCRInstructions"_s, u"Rest."_s);
    TypeKeys(sheet, u"\tLosartan daily\nAspirin at night \td003"_s);
    ExpectSave();
    ExpectReport({u"Instructions Rest. Medications Losartan daily Aspirin at night"_s, u"Cordero, Luis"_s,
                  u"after 1 week, OPD"_s});
    Click(sheet, u"lblExit_1"_s);
    QCOMPARE(Stored(hospital, record, Trial::WithPapers),
             {u"Rest.|Losartan daily\r\nAspirin at night|Cordero, Luis|after 1 week, OPD|Soft diet|Shrimp|Penicillin|"
              "Barangay health center|Light housework only|NURSE1|NURSE2"_s});
    QCOMPARE(Stored(hospital, medicines, Trial::WithPapers).size(), 2);

    station.settings.NewDischargeMedication = true;
    Sheet structured(station, nullptr);
    PickPatient(structured, Trial::WithPapers);
    ClickTab(structured, u"SSTab2"_s, Medicines);
    QVERIFY(Find(structured, u"txtMedicationsText"_s)->isVisible());
    QCOMPARE(TextOf(structured, u"txtMedicationsText"_s), u"Losartan daily\nAspirin at night"_s);
    ExpectSave();
    ExpectReport({u"OMEPRAZOLE"_s}, {u"Losartan"_s});
    Click(structured, u"lblExit_1"_s);
    QVERIFY(Stored(hospital, record, Trial::WithPapers).value(0).startsWith(u"Rest.||"));

    // Without lines the text is all that he takes home of his medicines
    hospital.Inside().Query(u"DELETE FROM STATION..tbNurseDischargeMedications WHERE IDNum = ?"_s, Trial::WithPapers);
    hospital.Inside().Query(
        u"UPDATE STATION..tbNurseDischargeInstructions SET Medications = 'Losartan daily' WHERE IDNum = ?"_s,
        Trial::WithPapers);
    Sheet withoutLines(station, nullptr);
    PickPatient(withoutLines, Trial::WithPapers);
    ExpectSave();
    ExpectReport({u"Losartan daily"_s});
    Click(withoutLines, u"lblExit_1"_s);
    QVERIFY(Stored(hospital, record, Trial::WithPapers).value(0).startsWith(u"Rest.|Losartan daily|"));
}

void TestDischargePapers::MarksAndCorrectsSpelling()
{
    Hospital hospital;
    Station &station = hospital.Station();
    station.settings.NewDischargeMedication = false;
    Sheet sheet(station, SheetOpener::PlainOrder, Trial::WithoutPapers, nullptr);
    TypeKeys(sheet, u"\ttablett metoprolol 500mg daily "_s);
    auto &box = Find<QPlainTextEdit>(sheet, u"txtDCRMedications"_s);
    QCOMPARE(box.extraSelections().size(), 1);
    QCOMPARE(box.extraSelections().first().cursor.selectedText(), u"tablett"_s);

    QTimer::singleShot(0, [] { Pick(*qobject_cast<QMenu *>(QApplication::activePopupWidget()), u"tablet"_s); });
    QContextMenuEvent click(QContextMenuEvent::Mouse, {15, 12}, box.viewport()->mapToGlobal(QPoint(15, 12)));
    QApplication::sendEvent(box.viewport(), &click);
    QCOMPARE(box.toPlainText(), u"tablet metoprolol 500mg daily "_s);
    QVERIFY(box.extraSelections().isEmpty());
}

void TestDischargePapers::SiteSheetSavesMedicationsApart()
{
    Hospital hospital;
    hospital.SetSite(Site::TOLBX);
    Station &station = hospital.Station();
    QCOMPARE(ChooseSheet(station.settings, SheetOpener::CaseRateOrder), SheetKind::Structured);
    Sheet sheet(station, SheetOpener::PlainOrder, Trial::WithoutPapers, nullptr);
    sheet.show();
    ClickTab(sheet, u"tabDcr"_s, MedicationsTab);
    QCOMPARE(TextOf(*Find<QTabWidget>(sheet, u"tabDcr"_s).currentWidget(), u"txtIDnum"_s), Trial::WithoutPapers);
    ExpectMessage(u"Please enter medications."_s);
    Click(sheet, u"cmdSaveMedication"_s);
    Type(sheet, u"txtDCRMedications"_s, u"Salbutamol"_s);
    ExpectMessage(u"Unsaved data will be lost."_s, Answer::No);
    Click(sheet, u"cmdClose"_s);
    ExpectSave(u"Medication sheet successfully saved."_s);
    Click(sheet, u"cmdSaveMedication"_s);
    QVERIFY(!sheet.isVisible());
    QCOMPARE(Stored(hospital, record, Trial::WithoutPapers), {u"|Salbutamol||||||||NURSE2|NURSE2"_s});

    // The lines of the case-rate order's sheet are on the paper, too
    Sheet fromCensus(station, nullptr);
    PickPatient(fromCensus, Trial::WithPapers);
    ClickTab(fromCensus, u"tabDcr"_s, MedicationsTab);
    Type(fromCensus, u"txtDCRMedications"_s, u"Salbutamol"_s);
    ExpectSave();
    ExpectReport({u"Salbutamol"_s, u"OMEPRAZOLE"_s});
    Click(fromCensus, u"cmdSaveMedication"_s);
    QCOMPARE(Stored(hospital, medicines, Trial::WithPapers).size(), 2);

    // ... whose save keeps the text
    Sheet fromOrder(station, SheetOpener::CaseRateOrder, Trial::WithPapers, nullptr);
    Type(fromOrder, u"txtDCRInstructions"_s, u"Rest."_s);
    const QDate day = hospital.Inside().Now().date().addDays(7);
    Find<DateEdit>(fromOrder, u"dtpFollowUp"_s).setDate(day);
    ExpectSave();
    Click(fromOrder, u"lblExit_2"_s);
    QVERIFY(Stored(hospital, record, Trial::WithPapers).value(0).startsWith(u"Rest.|Salbutamol|"));

    // The day that was picked there comes without the time of writing, but an hour that is typed here stays
    for (const QString &typed : {u""_s, DateText(day) + u" 2:00 PM"_s}) {
        PickPatient(fromCensus, Trial::WithPapers);
        if (!typed.isEmpty())
            Type(fromCensus, u"txtCheckInOn"_s, typed);
        ExpectSave();
        ExpectReport({u"On / in %1 Nurse"_s.arg(typed.isEmpty() ? DateText(day) : typed)});
        Click(fromCensus, u"lblExit_1"_s);
    }

    // Neither sheet needs a column of the other one
    const auto giveOnly = [&](const QString &columns) {
        hospital.Inside().Define(
            u"CREATE PROCEDURE sp_Nurse_Get_DischargeInstructions_MedicationsSheet @IDNum varchar(10) AS "
            "SELECT '' AS CivilStatus, '' AS Sex, 40 AS Age, '' AS Physician, '' AS FinalDiagnosis, Instructions, "
            "CheckUpTo, CheckUpInOn, TransNum, %1 FROM STATION..tbNurseDischargeInstructions WHERE IDNum = @IDNum"_s
                .arg(columns),
            u"STATION"_s);
    };
    giveOnly(u"FoodAllergy, DrugAllergy, AgencyReferral, Activity"_s);
    Sheet structured(station, SheetOpener::CaseRateOrder, Trial::WithPapers, nullptr);
    QCOMPARE(TextOf(structured, u"txtDCRInstructions"_s), u"Rest."_s);
    giveOnly(u"Medications"_s);
    PickPatient(fromCensus, Trial::WithPapers);
    ExpectSave();
    ExpectReport({u"Rest."_s});
    Click(fromCensus, u"lblExit_1"_s);
}

void TestDischargePapers::ShortGridOfItsSite()
{
    Hospital hospital;
    hospital.SetSite(Site::DAQ);
    Sheet sheet(hospital.Station(), nullptr);
    PickPatient(sheet, Trial::WithPapers);
    ClickTab(sheet, u"SSTab2"_s, Medicines);
    ClickCell(sheet, u"grdDrugs"_s, 2, 1);
    TypeKeys(sheet, u"Zinc\nHS\nfor a month\n"_s);
    ExpectSave();
    ExpectReport({u"TID (THREE TIMES A DAY) Only with fever"_s, u"Zinc HS (AT BEDTIME) for a month"_s},
                 {u"Duration"_s});
    Click(sheet, u"lblExit_1"_s);
    QCOMPARE(Stored(hospital, medicines, Trial::WithPapers).value(0),
             u"PARACETAMOL 500 MG TABLET|1 tablet|TID|3 days|8|2|10||||Only with fever"_s);
}

void TestDischargePapers::SavesNothingWithoutAnAdmission()
{
    Hospital hospital;
    Sheet sheet(hospital.Station(), SheetOpener::PlainOrder, u"999"_s, nullptr);
    sheet.show();
    QVERIFY(!Find(sheet, u"lblExit_2"_s)->isEnabled());
    ClickTab(sheet, u"tabDcr"_s, PlanTab);
    QVERIFY(!Find(sheet, u"lblHomeCare_2"_s)->isEnabled());
}

void TestDischargePapers::KeepsTheStationsTemplates()
{
    Hospital hospital;
    const auto stored = [&](const QString &station, const QString &code) {
        return hospital.Value(
            u"SELECT Description + '|' + CONVERT(varchar(1), Status) + '|' + ActivityLevel + '|' + DietInstruction + '|' + Treatment "
            "+ '|' + WhatToObserve + '|' + Consideration FROM STATION..tbHCPInterpretation WHERE StationID = ? AND Code = ?"_s,
            station, code);
    };
    const QString ofWest = stored(u"3W"_s, u"1"_s);
    Station &station = hospital.Station();
    station.id = u"4E"_s;
    frmHCPTemplate templates(station, nullptr);
    ClickRow(templates, u"MSHFlexBuild"_s, 0);
    Click(templates, u"cmdEdit"_s);
    Click(templates, u"chkStatus"_s);
    SignAs(u"NURSE2"_s);
    Click(templates, u"cmdSave"_s);
    QCOMPARE(
        stored(u"4E"_s, u"1"_s),
        u"AFTER APPENDECTOMY|0|No lifting for four weeks.|Light meals.|Change the dressing daily.|Redness or pus at the wound.|"_s);
    QCOMPARE(stored(u"3W"_s, u"1"_s), ofWest);

    Click(templates, u"cmdNew"_s);
    ExpectMessage(u"Please provide template title."_s);
    Click(templates, u"cmdSave"_s);
    Type(templates, u"txtHCP_0"_s, u"Crohn's"_s);
    TypeKeys(templates, u"\tWalks\t\t\t\tDoctor's note"_s);    // in the order in which they stand
    Click(templates, u"chkStatus"_s);
    ProveSave(hospital, templates, [&] {
        SignAs(u"NURSE2"_s);
        Click(templates, u"cmdSave"_s);
    });
    QCOMPARE(stored(u"4E"_s, u"2"_s), u"CROHN`S|1|Walks||||Doctor's note"_s);
    frmSearchHCP search(station, u"CROHN'S"_s, nullptr);
    QCOMPARE(TextOf(search, u"lblCount"_s), u"1"_s);
    QCOMPARE(hospital.Value(u"SELECT UserID FROM STATION..tbHCPInterpretation WHERE Description LIKE 'CROHN%'"_s),
             u"NURSE2"_s);
    Click(templates, u"cmdClose"_s);
    QVERIFY(templates.isVisible());
    QVERIFY(!Find(templates, u"txtHCP_0"_s)->isEnabled());    // what she typed now could not be saved
    Click(templates, u"cmdClose"_s);
    QVERIFY(!templates.isVisible());
}

QTEST_MAIN(TestDischargePapers)
#include "TestDischargePapers.moc"
