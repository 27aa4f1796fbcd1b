#include "FailOn.h"
#include "Paper.h"
#include "Signing.h"
#include "Stored.h"
#include "data/NurseShifts.h"
#include "nursing/fluids/frmFluid.h"
#include "nursing/level/LevelOfCare.h"
#include "nursing/level/frmLevelCare.h"
#include "nursing/supervisor/frmDailyMonitoring.h"
#include "platform/boxes/DateEdits.h"
#include "platform/text/Formats.h"

#include <QComboBox>
#include <QTest>

namespace {

const QDateTime noon(QDate(2031, 3, 4), QTime(12, 0));
const QDateTime beforeMidnight(QDate(2031, 3, 4), QTime(23, 30));

void PickDate(QWidget &window, const QDate &date)
{
    Find<DateEdit>(window, u"dtpDate"_s).setDate(date);
}

void PickUnreadableDate(Hospital &hospital, QWidget &window)
{
    Database &database = hospital.Station().database;
    database.watch = [](const QString &) { throw DatabaseError(DatabaseError::Statement, u"No answer"_s); };
    ExpectMessage(u"No answer"_s);
    PickDate(window, noon.date().addDays(9));
    database.watch = nullptr;
}

}

// What is kept for each date: the level of care, the fluids, the supervisors' tally
class TestDailyRecords : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }
    void KeepsTheLevelOfCare();
    void EntersALevelForThePresentDayAndShift();
    void DeletesTheLevelThatWasEnteredLate();
    void AShiftThatHasItsLevelIsNotProposedAgain();
    void KeepsTheLevelOfTheLastShift();
    void KnowsTheShiftThatBeginsAtMidnight();
    void FilesTheNightUnderItsEvening();
    void SeesWhatAnotherStationDidToALevel();
    void SavesOneColumnOfFluids();
    void GoesOnWithTheFluidsOfTheRunningShift();
    void CountsTheNightToItsEvening();
    void AsksBeforeFluidsOfTheComingNight();
    void AsksForTheDayOfTheMorningsFluids();
    void PrintsTheStoredFluids();
    void KeepsTheTally();
    void ReadsATallyFromItsRightEnd();
};

void TestDailyRecords::KeepsTheLevelOfCare()
{
    Hospital hospital;
    hospital.SetClock(noon);
    const auto stored = [&] {
        return StoredWithNulls(
            hospital,
            u"SELECT l.Shift, l.LevelOfCare, NurseID, RoomID, StationID, p.LevelOfCare FROM STATION..tbNurseLOC l "
            "JOIN PATIENT_DATA..tbPatient2 p ON p.IDNum = l.IDNum WHERE l.IDNum = ? AND Transdate = '03/04/2031'"_s,
            Trial::Ordinary);
    };
    const auto ofOthers = [&] {
        return StoredWithNulls(
            hospital,
            u"SELECT IDNum, LevelOfCare FROM STATION..tbNurseLOC WHERE IDNum <> ? UNION ALL "
            "SELECT IDNum, LevelOfCare FROM PATIENT_DATA..tbPatient2 WHERE IDNum <> ? ORDER BY 1, 2"_s,
            Trial::Ordinary, Trial::Ordinary);
    };
    hospital.Inside().Query(u"INSERT INTO STATION..tbNurseLOC (IDNum, Transdate, Shift, LevelOfCare) "
                            "VALUES (?, '03/04/2031', '6AM-2PM', '1'), (?, '03/04/2032', '6AM-2PM', '1')"_s,
                            Trial::Vip, Trial::Ordinary);    // a wrong year, from before it was checked
    const QString othersBefore = ofOthers();
    frmLevelCare form(hospital.Station(), hospital.Patient(Trial::Ordinary), nullptr);
    const auto save = [&](const QString &user) {
        ProveSave(hospital, form, [&] {
            SignAs(user);
            ExpectMessage(u"Level of care of updated."_s);
            Click(form, u"cmdSave"_s);
        });
    };
    ExpectMessage(u"Please choose level of care."_s);
    Click(form, u"cmdSave"_s);
    Find<QComboBox>(form, u"cboShift"_s).setCurrentText(u"6AM-2PM"_s);
    Click(form, u"optLevel_1"_s);
    Click(form, u"optLevel_2"_s);
    ExpectMessage(u"Your entries are not saved and will be lost."_s, Answer::No);
    Click(form, u"Close"_s);
    save(u"NURSE2"_s);
    QCOMPARE(stored(), u"6AM-2PM|3|NURSE2|301|3W|3"_s);

    Click(form, u"optLevel_0"_s);
    ExpectMessage(u"was previously entered."_s);
    Click(form, u"cmdSave"_s);

    Click(form, u"cmdEdit"_s);    // the newest is current
    Click(form, u"optLevel_3"_s);
    ExpectMessage(u"Unsaved changes will be lost."_s, Answer::No);
    Click(form, u"Close"_s);
    save(u"HEAD1"_s);
    QCOMPARE(stored(), u"6AM-2PM|4|HEAD1|301|3W|4"_s);
    QCOMPARE(LastLog(hospital),
             u"2600017 HEAD1 UPDATE LEVEL OF CARE: "
             ";Click Level 2;Click Level 3;Click Level 1;Click Level 3;Click Level 4"_s);

    for (const QString &outcome : {u"The server is busy."_s, u"Record successfully deleted."_s}) {
        if (outcome.startsWith(u"The server"))    // a level that leaves no trace in the log stays
            FailOn(hospital.Station(), u"WriteStationLog"_s);
        ExpectMessage(u"Are you sure to delete record for 03/04/2031 6AM-2PM?"_s);
        SignAs(u"NURSE1"_s);
        ExpectMessage(outcome);
        Click(form, u"cmdDelete"_s);
        hospital.Station().database.watch = {};
    }
    Click(form, u"cmdDelete"_s);    // a second press asks to delete no other one
    QCOMPARE(stored(), QString());
    QCOMPARE(CurrentLevel(hospital.Station(), Trial::Ordinary), u"2"_s);    // the last that is left
    QCOMPARE(Find<ListGrid>(form, u"grdLOC"_s).Count(), 5);
    QCOMPARE(LastLog(hospital), u"2600017 NURSE1 DELETE LOC: DATE - 03/04/2031; SHIFT - 6AM-2PM"_s);
    QCOMPARE(ofOthers(), othersBefore);
}

void TestDailyRecords::EntersALevelForThePresentDayAndShift()
{
    Hospital hospital;
    hospital.SetClock(noon.addSecs(11 * 3600));
    frmLevelCare form(hospital.Station(), hospital.Patient(Trial::Incomplete), nullptr);
    FailOn(hospital.Station(), u"WriteStationLog"_s);         // which keeps no level from being saved
    for (const bool isCorrection : {false, true, false}) {    // a day apart
        hospital.SetClock(hospital.Station().database.Now().addDays(1));
        if (isCorrection)
            Click(form, u"cmdEdit"_s);
        Click(form, u"optLevel_1"_s);
        SignAs(u"NURSE1"_s);
        ExpectMessage(u"Level of care of updated."_s);
        Click(form, u"cmdSave"_s);
    }
    QCOMPARE(StoredWithNulls(
                 hospital,
                 u"SELECT CONVERT(varchar(10), Transdate, 101), Shift FROM STATION..tbNurseLOC WHERE IDNum = ?"_s,
                 Trial::Incomplete),
             u"03/05/2031|10PM-6AM\n03/07/2031|10PM-6AM"_s);
}

// And not the latest one, which stays the patient's
void TestDailyRecords::DeletesTheLevelThatWasEnteredLate()
{
    Hospital hospital;
    hospital.SetClock(noon);
    frmLevelCare form(hospital.Station(), hospital.Patient(Trial::Incomplete), nullptr);
    int level = 0;
    for (const auto &[daysLate, shift] : {std::pair(0, u"2PM-10PM"_s), {0, u"6AM-2PM"_s}, {1, u"6AM-2PM"_s}}) {
        hospital.SetClock(noon.addSecs(60 * level));
        Find<DateEdit>(form, u"dtpTransdate"_s).setDate(noon.date().addDays(-daysLate));
        Find<QComboBox>(form, u"cboShift"_s).setCurrentText(shift);
        Click(form, u"optLevel_%1"_s.arg(level++));
        SignAs(u"NURSE1"_s);
        ExpectMessage(u"Level of care of updated."_s);
        Click(form, u"cmdSave"_s);
        QCOMPARE(CurrentLevel(hospital.Station(), Trial::Incomplete), u"1"_s);
    }
    ExpectMessage(u"Are you sure to delete record for 03/03/2031 6AM-2PM?"_s, Answer::No);
    Click(form, u"cmdDelete"_s);
}

void TestDailyRecords::AShiftThatHasItsLevelIsNotProposedAgain()
{
    Hospital hospital;
    hospital.SetClock(noon.addSecs(130 * 60));
    for (const QString &shift : {u"6AM-2PM"_s, u"2PM-10PM"_s}) {
        frmLevelCare form(hospital.Station(), hospital.Patient(Trial::Incomplete), nullptr);
        QCOMPARE(Find<QComboBox>(form, u"cboShift"_s).currentText(), shift);
        Click(form, u"optLevel_1"_s);
        SignAs(u"NURSE1"_s);
        ExpectMessage(u"Level of care of updated."_s);
        Click(form, u"cmdSave"_s);
        form.hide();
        form.show();                     // which reads the clock anew
        Click(form, u"optLevel_2"_s);    // a correction is none of the next shift
        ExpectMessage(LevelAlreadyEntered().text);
        Click(form, u"cmdSave"_s);
    }
    // But the night's last hour is still its own
    for (const int hour : {23, 29}) {
        hospital.SetClock(noon.addSecs((hour - 12) * 60 * 60));
        frmLevelCare night(hospital.Station(), hospital.Patient(Trial::Incomplete), nullptr);
        QCOMPARE(Find<QComboBox>(night, u"cboShift"_s).currentText(), u"10PM-6AM"_s);
        Click(night, u"optLevel_1"_s);
        if (hour == 23)
            SignAs(u"NURSE1"_s);
        ExpectMessage(hour == 23 ? u"Level of care of updated."_s : LevelAlreadyEntered().text);
        Click(night, u"cmdSave"_s);
    }
}

// Also where the hospital names its shifts itself. The night's belongs to its evening, and does not hold all day.
void TestDailyRecords::KeepsTheLevelOfTheLastShift()
{
    for (const QStringList &shifts : {QStringList{u"7AM-3PM"_s, u"3PM-11PM"_s, u"11PM-7AM"_s},
                                      {u"7-3"_s, u"3-11"_s, u"11-7"_s},
                                      {u"06:00 AM - 02:00 PM"_s, u"02:00 PM - 10:00 PM"_s, u"10:00 PM - 06:00 AM"_s}}) {
        Hospital hospital;
        hospital.Inside().Query(u"DELETE FROM STATION..tbNurseShifts"_s);
        for (const QString &shift : shifts)
            hospital.Inside().Query(u"INSERT INTO STATION..tbNurseShifts (Shift, Status) VALUES (?, '1')"_s, shift);
        const auto enter = [&](int hour, int level, const QString &chosenShift = {}) {
            hospital.SetClock(noon.addSecs(((hour - 12) * 60 + 30) * 60));
            frmLevelCare form(hospital.Station(), hospital.Patient(Trial::Incomplete), nullptr);
            if (!chosenShift.isEmpty())
                Find<QComboBox>(form, u"cboShift"_s).setCurrentText(chosenShift);
            Click(form, u"optLevel_%1"_s.arg(level - 1));
            SignAs(u"NURSE1"_s);
            ExpectMessage(u"Level of care of updated."_s);
            Click(form, u"cmdSave"_s);
            return CurrentLevel(hospital.Station(), Trial::Incomplete);
        };
        QCOMPARE(enter(2, 1), u"1"_s);
        hospital.SetClock(noon);
        frmLevelCare late(hospital.Station(), hospital.Patient(Trial::Incomplete), nullptr);
        Find<QComboBox>(late, u"cboShift"_s).setCurrentText(shifts[2]);
        ExpectMessage(u"or of yesterday?"_s);
        Click(late, u"cmdSave"_s);
        QCOMPARE(enter(16, 2), u"2"_s);
        QCOMPARE(enter(17, 3, shifts[0]), u"2"_s);    // late
        QCOMPARE(enter(24, 4), u"4"_s);
        QCOMPARE(StoredRows(hospital,
                            u"SELECT CONVERT(varchar(5), Transdate, 101) + ' ' + Shift FROM STATION..tbNurseLOC "
                            "WHERE IDNum = ? ORDER BY StampDate"_s,
                            Trial::Incomplete),
                 QStringList({u"03/03 "_s + shifts[2], u"03/04 "_s + shifts[1], u"03/04 "_s + shifts[0],
                              u"03/04 "_s + shifts[2]}));
    }
}

void TestDailyRecords::KnowsTheShiftThatBeginsAtMidnight()
{
    const QStringList shifts{u"12MN-8AM"_s, u"8AM-4PM"_s, u"4PM-12MN"_s};
    for (const auto &[hour, shift] : {std::pair(0, 0), {7, 0}, {12, 1}, {23, 2}}) {
        const ShiftOfDay running = ProposedShiftOfDay(shifts, {noon.date(), QTime(hour, 30)});
        QCOMPARE(running.shift, shifts[shift]);
        QCOMPARE(running.day, noon.date());
    }
}

// Day and shift move on together while the window is open, until she chooses either
void TestDailyRecords::FilesTheNightUnderItsEvening()
{
    const QDate eve(2026, 12, 31), newYear(2027, 1, 1);
    const struct {
        QDateTime opened, saved;
        QString filed;
        bool choosesShift = false;
    } cases[] = {
        {{eve, {23, 58}}, {newYear, {0, 10}}, u"12/31/2026|10PM-6AM"_s},
        {{newYear, {3, 0}}, {newYear, {3, 0}}, u"12/31/2026|10PM-6AM"_s},
        {{newYear, {5, 59}}, {newYear, {6, 50}}, u"01/01/2027|6AM-2PM"_s},
        {{newYear, {5, 59}}, {newYear, {6, 50}}, u"12/31/2026|2PM-10PM"_s, true},
        {{newYear, {12, 10}}, {newYear, {15, 10}}, u"01/01/2027|2PM-10PM"_s},
    };
    for (const auto &step : cases) {
        Hospital hospital;
        hospital.SetClock(step.opened);
        frmLevelCare form(hospital.Station(), hospital.Patient(Trial::Incomplete), nullptr);
        if (step.choosesShift) {
            Find(form, u"cboShift"_s)->setFocus();
            TypeKeys(form, u"2"_s);
        }
        hospital.SetClock(step.saved);
        Click(form, u"optLevel_1"_s);
        SignAs(u"NURSE1"_s);
        ExpectMessage(u"Level of care of updated."_s);
        Click(form, u"cmdSave"_s);
        QCOMPARE(StoredWithNulls(
                     hospital,
                     u"SELECT CONVERT(varchar(10), Transdate, 101), Shift FROM STATION..tbNurseLOC WHERE IDNum = ?"_s,
                     Trial::Incomplete),
                 step.filed);
    }

    for (const auto &[time, shift, question] :
         {std::tuple(QTime(5, 45), u"6AM-2PM"_s,
                     u"Is it 6AM-2PM of 12/31/2026, or of today? Please enter the date too."_s),
          {QTime(6, 10), u"10PM-6AM"_s,
           u"Is it 10PM-6AM of 01/01/2027, or of yesterday? Please enter the date too."_s}}) {
        Hospital hospital;
        hospital.SetClock({newYear, time});
        frmLevelCare form(hospital.Station(), hospital.Patient(Trial::Incomplete), nullptr);
        Find<QComboBox>(form, u"cboShift"_s).setCurrentText(shift);
        Click(form, u"optLevel_1"_s);
        ExpectMessage(question);
        Click(form, u"cmdSave"_s);
    }

    Hospital hospital;    // with other shifts, which begin at other hours
    hospital.Inside().Query(
        u"UPDATE STATION..tbNurseShifts SET Status = CASE WHEN Shift = '7AM-7PM' THEN '1' ELSE '0' END"_s);
    hospital.SetClock({newYear, {3, 0}});
    frmLevelCare form(hospital.Station(), hospital.Patient(Trial::Incomplete), nullptr);
    QCOMPARE(Find<DateEdit>(form, u"dtpTransdate"_s).date(), newYear);
    Find<DateEdit>(form, u"dtpTransdate"_s).setDate(eve);
    ExpectMessage(u"Please choose the shift."_s);    // the present one is not meant for another day
    Click(form, u"cmdSave"_s);
}

void TestDailyRecords::SeesWhatAnotherStationDidToALevel()
{
    Hospital hospital;
    hospital.SetClock(noon);
    frmLevelCare form(hospital.Station(), hospital.Patient(Trial::Incomplete), nullptr);
    const auto isRefused = [&](const QString &message) {
        const QByteArray before = hospital.Fingerprint();
        Click(form, u"optLevel_1"_s);
        SignAs(u"NURSE1"_s);
        ExpectMessage(message);
        Click(form, u"cmdSave"_s);
        return hospital.Fingerprint() == before && Find<QAbstractButton>(form, u"optLevel_1"_s).isChecked();
    };
    hospital.Inside().Query(
        u"INSERT INTO STATION..tbNurseLOC (IDNum, Transdate, Shift, LevelOfCare) VALUES (?, '03/04/2031', ?, '7')"_s,
        Trial::Incomplete, Find<QComboBox>(form, u"cboShift"_s).currentText());
    QVERIFY(isRefused(u"was previously entered."_s));

    Click(form, u"cmdEdit"_s);
    ExpectMessage(u"Please choose level of care."_s);    // 7 is none
    Click(form, u"cmdSave"_s);
    hospital.Inside().Query(u"DELETE FROM STATION..tbNurseLOC"_s);
    QVERIFY(isRefused(u"Nothing was saved"_s));
}

void TestDailyRecords::SavesOneColumnOfFluids()
{
    Hospital hospital;
    hospital.SetClock(beforeMidnight);
    hospital.Inside().Query(u"INSERT INTO STATION..tbNurseFluid (IDNum, DateEntered, Shift, Oral, OutputTotal) "
                            "VALUES (?, '03/04/2031', '1', 'old', '9'), (?, '03/04/2031', '5', 'stray', NULL)"_s,
                            Trial::Ordinary, Trial::Ordinary);
    hospital.Inside().Query(u"INSERT INTO STATION..tbNurseFluid (IDNum, DateEntered, Shift, Oral) "
                            "VALUES (?, '03/04/2031', '1', 'of another')"_s,
                            Trial::Vip);
    const auto count = [&] { return hospital.Value(u"SELECT COUNT(*) FROM STATION..tbNurseFluid"_s); };
    const QString countBefore = count();
    ExpectMessage(u"belongs to no column"_s);
    frmFluid form(hospital.Station(), hospital.Patient(Trial::Ordinary), nullptr);
    QCOMPARE(TextOf(form, u"txtOral_1"_s), u"old"_s);
    ExpectMessage(u"This column is full."_s);    // behind its last amount
    TypeKeys(form, u"7"_s);
    Type(form, u"txtOral_0"_s, u"unsaved"_s);
    Type(form, u"txtOral_1"_s, u"1"_s);
    TypeKeys(form, u"\n2"_s);
    Press(form, Qt::Key_Down);    // as in a table
    TypeKeys(form, u"3\n4\n5\nit's 6\n"_s);
    QVERIFY(QTest::qWaitForWindowActive(&form));
    Press(form, Qt::Key_Down);    // behind the last one, which stays marked
    TypeKeys(form, u"8"_s);
    Press(form, Qt::Key_Backspace);
    TypeKeys(form, u"\n"_s);
    ExpectMessage(u"Press Enter to save"_s);    // and not the beginning of her ID as a total
    TypeKeys(form, u"N"_s);
    TypeKeys(form, u"600500"_s);    // one Enter too many, and two amounts in one box
    ExpectMessage(u"600500 is a large amount. Is that correct?"_s, Answer::No);
    PressAlt(form, Qt::Key_S);
    TypeKeys(form, u"7"_s);
    Type(form, u"txtInputTotal_1"_s, u"2"_s);
    ExpectMessage(u"The total is 2, but its amounts make 3."_s, Answer::No);
    PressAlt(form, Qt::Key_S);
    TypeKeys(form, u"3"_s);
    ProveSave(hospital, form, [&] {
        SignAs(u"NURSE2"_s);
        ExpectMessage(u"Record updated."_s);
        PressAlt(form, Qt::Key_S);    // the column in which she works
    });
    QCOMPARE(form.focusWidget()->objectName(), u"txtParenteral_0"_s);    // in the column that she has begun
    QCOMPARE(
        StoredWithNulls(hospital,
                        u"SELECT Shift, Oral, Parenteral, InputTotal, Urine, Drainage, Others, OutputTotal, NurseID "
                        "FROM STATION..tbNurseFluid WHERE DateEntered = '03/04/2031' AND Shift <> '5' AND IDNum = ?"_s,
                        Trial::Ordinary),
        u"1|1|2|3|4|5|it's 6|7|NURSE2"_s);
    QCOMPARE(count(), countBefore);    // no other patient, date or column has lost its row
    for (const QString &print : {u"Command1_1"_s, u"Command1_2"_s}) {
        ExpectMessage(u"Please save the amounts first."_s);
        Click(form, print);
    }
    Type(form, u"txtOral_0"_s, {});
    ExpectReport({u"03/04/2031"_s, u"Others: it's 6"_s, u"Nurse Aguilar, Jose"_s, u"Its shift is 5."_s},
                 {u"stray"_s, u"vomit"_s, u"of another"_s});
    Click(form, u"Command1_1"_s);

    Type(form, u"txtOral_0"_s, u"unsaved"_s);
    ExpectMessage(u"Your entries are not saved"_s);    // those of the other column
    PickUnreadableDate(hospital, form);
    QVERIFY(!Find(form, u"cmdSave_1"_s)->isEnabled());
    ExpectMessage(u"This sheet begins at 7 AM"_s);
    PickDate(form, noon.date().addDays(1));
    QVERIFY(Find(form, u"cmdSave_1"_s)->isEnabled());
    QCOMPARE(TextOf(form, u"txtOral_1"_s), QString());
    ExpectMessage(u"is still to come"_s);
    Click(form, u"cmdSave_1"_s);
    TypeKeys(form, u"03/06/2031\t"_s);
    hospital.SetClock(noon.addDays(2));
    const QByteArray stored = hospital.Fingerprint();
    Click(form, u"cmdSave_1"_s);    // shows that day first, and stores no other's amounts under it
    QCOMPARE(hospital.Fingerprint(), stored);
    Type(form, u"dtpDate"_s, u"11/01/2026"_s);
    Press(form, Qt::Key_Return);
    ExpectMessage(u"must not be earlier than 11/09/2026"_s);
    Click(form, u"cmdSave_1"_s);
}

void TestDailyRecords::GoesOnWithTheFluidsOfTheRunningShift()
{
    Hospital hospital;
    hospital.Inside().Query(u"DELETE FROM STATION..tbNurseFluid"_s);
    const QDateTime morning(noon.date(), QTime(7, 0));
    const auto save = [&](frmFluid &form) {
        SignAs(u"NURSE2"_s);
        ExpectMessage(u"Record updated."_s);
        PressAlt(form, Qt::Key_S);
        return form.focusWidget()->objectName();
    };
    // Each one's until an hour after its end, whatever the ones before it have; she comes twice
    for (const auto &[hours, column] : {std::pair(8.9, 0), {9.1, 1}, {24.9, 2}}) {
        hospital.SetClock(morning.addSecs(qint64(hours * 60 * 60)));
        for (const QString &amount : {u"Oral"_s, u"Parenteral"_s}) {
            frmFluid form(hospital.Station(), hospital.Patient(Trial::Ordinary), nullptr);
            QCOMPARE(form.focusWidget()->objectName(), u"txt%1_%2"_s.arg(amount).arg(column));
            TypeKeys(form, u"400"_s);
            QCOMPARE(save(form),
                     amount == u"Oral" ? u"txtParenteral_%1"_s.arg(column) : u"txtInputTotal_%1"_s.arg(column));
        }
    }
    for (const auto &[now, column] : {std::pair(QTime(7, 40), 0), {QTime(15, 40), 1}}) {    // not of the shift before
        hospital.SetClock({noon.date(), now});
        Patient newcomer = hospital.Patient(Trial::Incomplete);
        newcomer.admitted = hospital.Station().database.Now().addSecs(-30 * 60);
        frmFluid form(hospital.Station(), newcomer, nullptr);
        QCOMPARE(form.focusWidget()->objectName(), u"txtOral_%1"_s.arg(column));
        QCOMPARE(Find<DateEdit>(form, u"dtpDate"_s).date(), noon.date());
    }
    hospital.SetClock(morning.addDays(1));
    frmFluid night(hospital.Station(), hospital.Patient(Trial::Ordinary), nullptr);
    Type(night, u"txtOutputTotal_2"_s, u"400"_s);
    QCOMPARE(save(night), u"txtOral_3"_s);
    night.hide();
    frmFluid again(hospital.Station(), hospital.Patient(Trial::Ordinary), nullptr);
    ExpectMessage(u"This column is full."_s);    // she may come back with the amounts of the whole night
    TypeKeys(again, u"4"_s);
    hospital.SetClock(noon.addDays(1));
    frmFluid form(hospital.Station(), hospital.Patient(Trial::Ordinary), nullptr);
    for (const auto &[date, first] : {std::pair{u"03/03/2031"_s, u"txtOral_0"_s}, {u"03/04/2031"_s, u"txtOral_3"_s}}) {
        Type(form, u"dtpDate"_s, date);
        TypeKeys(form, u"\n"_s);
        QCOMPARE(form.focusWidget()->objectName(), first);
    }
    // A correction of another column interrupts one that she has begun
    TypeKeys(form, u"850\n"_s);
    Type(form, u"txtUrine_1"_s, u"400"_s);
    SignAs(u"NURSE2"_s);
    ExpectMessage(u"Record updated."_s);
    Click(form, u"cmdSave_1"_s);
    QCOMPARE(form.focusWidget()->objectName(), u"txtParenteral_3"_s);
    QVERIFY(QTest::qWaitForWindowActive(&form));
    QWidget *urine = Find(form, u"txtUrine_1"_s);
    QTest::mouseClick(form.windowHandle(), Qt::LeftButton, {}, urine->mapTo(&form, urine->rect().center()));
    TypeKeys(form, u"450"_s);
    QCOMPARE(TextOf(form, u"txtUrine_1"_s), u"450"_s);    // and not 400450
}

void TestDailyRecords::CountsTheNightToItsEvening()
{
    Hospital hospital;
    hospital.SetClock(QDateTime(noon.date().addDays(1), QTime(5, 40)));
    frmFluid fluids(hospital.Station(), hospital.Patient(Trial::Ordinary), nullptr);
    QCOMPARE(Find<DateEdit>(fluids, u"dtpDate"_s).date(), noon.date());
    Type(fluids, u"dtpDate"_s, u"03/05/2031"_s);
    ExpectMessage(u"The night's amounts belong to the day before."_s);
    TypeKeys(fluids, u"\n"_s);
    frmDailyMonitoring tally(hospital.Station(), nullptr);
    QCOMPARE(Find<DateEdit>(tally, u"dtpDate"_s).date(), noon.date());
    hospital.SetClock(QDateTime(noon.date().addDays(1), QTime(6, 10)));    // the night's totals are known only now
    frmDailyMonitoring nightTally(hospital.Station(), nullptr);
    QCOMPARE(Find<DateEdit>(nightTally, u"dtpDate"_s).date(), noon.date());
    hospital.SetClock(QDateTime(noon.date().addDays(1), QTime(7, 10)));
    frmFluid afterTheNight(hospital.Station(), hospital.Patient(Trial::Ordinary), nullptr);
    QCOMPARE(Find<DateEdit>(afterTheNight, u"dtpDate"_s).date(), noon.date());
}

void TestDailyRecords::AsksBeforeFluidsOfTheComingNight()
{
    Hospital hospital;
    const auto save = [&](frmFluid &form, const QString &oral) {
        Type(form, u"txtOral_2"_s, oral);
        SignAs(u"NURSE2"_s);
        ExpectMessage(u"Record updated."_s);
        Click(form, u"cmdSave_2"_s);
        return Stored(hospital,
                      u"SELECT DateEntered, Shift, Oral FROM STATION..tbNurseFluid WHERE NurseID = 'NURSE2' "
                      "ORDER BY Transdate DESC"_s);
    };
    hospital.SetClock(QDateTime(noon.date(), QTime(8, 10)));
    frmFluid form(hospital.Station(), hospital.Patient(Trial::Ordinary), nullptr);
    Type(form, u"txtOral_2"_s, u"415"_s);
    const QString question
        = u"The shift 11 PM - 7 AM of 03/04/2031 has not begun. Save the amounts under this date all the same?"_s;
    ExpectMessage(question, Answer::No);    // they are the last night's
    Click(form, u"cmdSave_2"_s);
    ExpectMessage(question);    // of a hospital that files a night under the morning on which it ends
    QCOMPARE(save(form, u"415"_s), u"03/04/2031|2|415"_s);
    QCOMPARE(save(form, u"420"_s), u"03/04/2031|2|420"_s);
    hospital.SetClock(QDateTime(noon.date(), QTime(22, 10)));    // of a nurse from 10 PM to 6 AM
    frmFluid early(hospital.Station(), hospital.Patient(Trial::Incomplete), nullptr);
    QCOMPARE(save(early, u"120"_s), u"03/04/2031|2|120"_s);
}

// While the sheet still stands open for the night
void TestDailyRecords::AsksForTheDayOfTheMorningsFluids()
{
    Hospital hospital;
    hospital.Inside().Query(u"DELETE FROM STATION..tbNurseFluid"_s);
    hospital.SetClock(QDateTime(noon.date(), QTime(7, 43)));
    const auto save = [&](frmFluid &form, int column, const QString &oral) {
        Type(form, u"txtOral_%1"_s.arg(column), oral);
        SignAs(u"NURSE2"_s);
        ExpectMessage(u"Record updated."_s);
        Click(form, u"cmdSave_%1"_s.arg(column));
        return Stored(hospital, u"SELECT DateEntered, Shift FROM STATION..tbNurseFluid WHERE Oral = ?"_s, oral);
    };
    const QString question = u"Save these amounts under 03/03/2031?"_s;
    frmFluid form(hospital.Station(), hospital.Patient(Trial::Ordinary), nullptr);
    QCOMPARE(save(form, 2, u"300"_s), u"03/03/2031|2"_s);
    ExpectMessage(question);
    QCOMPARE(save(form, 0, u"200"_s), u"03/03/2031|0"_s);
    Type(form, u"txtUrine_0"_s, u"250"_s);
    ExpectMessage(question, Answer::No);
    Click(form, u"cmdSave_0"_s);
    ExpectMessage(u"Your entries are not saved and will be lost."_s);
    TypeKeys(form, u"03/04/2031\n"_s);
    QCOMPARE(form.focusWidget()->objectName(), u"txtOral_0"_s);
    QCOMPARE(save(form, 0, u"250"_s), u"03/04/2031|0"_s);
}

void TestDailyRecords::PrintsTheStoredFluids()
{
    Hospital hospital;
    frmFluid empty(hospital.Station(), hospital.Patient(Trial::Vip), nullptr);
    ExpectReport({u"Date: ____"_s, u"INPUT Oral: Parenteral: Total:"_s});
    Click(empty, u"Command1_2"_s);
    frmFluid form(hospital.Station(), hospital.Patient(Trial::Ordinary), nullptr);
    ExpectReport({u"Oral: 400 350 100 850"_s,
                  u"Nurse Cruz, Maria Aguilar, Jose Villareal, Consuelo Villareal, Consuelo Date:"_s,
                  u"Urine: 950 1020"_s});
    Click(form, u"Command1_2"_s);
}

void TestDailyRecords::KeepsTheTally()
{
    Hospital hospital;
    hospital.SetClock(noon);
    hospital.Inside().Query(u"DELETE FROM STATION..tbBuildSupervisorActivity WHERE ActivityID NOT IN (1, 4, 5)"_s);
    const auto stored = [&] {
        return StoredWithNulls(
            hospital,
            u"SELECT Value, SupervisorShift1, SupervisorShift3, UserID FROM STATION..tbSupervisorActivities "
            "WHERE Date = '03/04/2031'"_s);
    };
    frmDailyMonitoring form(hospital.Station(), nullptr);
    Type(form, u"txtSupervisor_2"_s, u"O'Hara"_s);
    ClickCell(form, u"grdActivities"_s, 0, 1);
    ExpectMessage(u"1,5 cannot be taken."_s);
    TypeKeys(form, u"2\n1,5\n1.5\n\n"_s);
    Press(form, Qt::Key_Right);    // to the next cell
    TypeKeys(form, u"1"_s);
    Press(form, Qt::Key_Right);    // through the text
    TypeKeys(form, u"4"_s);        // without Enter
    ProveSave(hospital, form, [&] {
        SignAs(u"HEAD1"_s);
        ExpectMessage(u"Successfully saved activity record."_s);
        ExpectReport({u"03/04/2031"_s, u"2PM-10PM Supervisor: Ward rounds 1.5 Staff reassigned 14"_s, u"O'Hara"_s,
                      u"Total of the day Ward rounds 3.5 Staff reassigned 14"_s});
        Click(form, u"cmdPrint"_s);
    });
    QCOMPARE(stored(), u"Ward rounds:2:1.5::|Staff reassigned::14::|||O'Hara|HEAD1"_s);

    hospital.SetClock(noon.addDays(1));
    PickUnreadableDate(hospital, form);
    QVERIFY(!Find(form, u"cmdSave"_s)->isEnabled() && !Find(form, u"cmdPrint"_s)->isEnabled());
    PickDate(form, noon.date());
    const auto &grid = Find<EntryGrid>(form, u"grdActivities"_s);
    QCOMPARE(grid.CurrentColumn(), 3);    // where the next shift counts
    QCOMPARE(grid.Text(0, 4), u"3.5"_s);
    QCOMPARE(TextOf(form, u"txtSupervisor_2"_s), u"O'Hara"_s);
    ClickCell(form, u"grdActivities"_s, 1, 0);    // on the activity's name
    TypeKeys(form, u"5\n"_s);
    QCOMPARE(grid.Text(1, 3), u"5"_s);

    ExpectMessage(u"This will delete delete records"_s);
    SignAs(u"HEAD1"_s);
    ExpectMessage(u"Records for 03/04/2031 was reset."_s);
    Click(form, u"cmdReset"_s);
    QCOMPARE(stored(), QString());
    QCOMPARE(StoredWithNulls(hospital, u"SELECT SupervisorShift2 FROM STATION..tbSupervisorActivities"_s),
             u"Lydia Soriano"_s);
    QCOMPARE(grid.Text(0, 4), u"0"_s);
    QCOMPARE(LastLog(hospital), u" HEAD1 RESET SUPERVISOR ACTIVITY: 03/04/2031"_s);
}

void TestDailyRecords::ReadsATallyFromItsRightEnd()
{
    const QList<TallyLine> lines{
        {u"Rounds: 10:30"_s, {u"2"_s, u"1"_s, {}}}, {u"In|out||"_s, {QString(), {}, u"1"_s}}, {u"a:b:c:d:|e"_s}};
    QVERIFY(DecodeTally(EncodeTally(lines)) == lines);
    QVERIFY(DecodeTally({}).isEmpty());
}

QTEST_MAIN(TestDailyRecords)
#include "TestDailyRecords.moc"
