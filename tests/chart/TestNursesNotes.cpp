#include "Hospital.h"
#include "ListRows.h"
#include "Nurse.h"
#include "Paper.h"
#include "SignAs.h"
#include "Stored.h"
#include "chart/frmFinal.h"
#include "chart/notes/NursesNotesPage.h"
#include "platform/boxes/DateEdits.h"
#include "startup/ActingUser.h"
#include "startup/frmStandBy.h"

#include <QAbstractItemView>
#include <QComboBox>
#include <QTabWidget>
#include <QTest>

namespace {

const QString admission = Trial::Ordinary;

// Two notes: NURSE2's stands first in the list, NURSE1's second
void SetNotes(Hospital &hospital)
{
    hospital.Inside().Query(
        u"UPDATE PATIENT_DATA..tbPatient SET AdmDate = CONVERT(datetime, '02/28/2026 11:00:00 PM') WHERE IDNum = ?"_s,
        admission);
    hospital.Inside().Query(u"DELETE FROM STATION..tbStationLogs; DELETE FROM STATION..tbNurseNotes"_s);
    hospital.Inside().Query(
        u"INSERT INTO STATION..tbNurseNotes (IDNum, Transdate, Dayshift, Notes, UserID, StationID) "
        "VALUES (?, CONVERT(datetime, '03/01/2026 07:00:00 AM'), '7AM-7PM', 'Slept well.', 'NURSE1', '3W'), "
        "(?, CONVERT(datetime, '03/01/2026 03:00:00 PM'), '2PM-10PM', 'Ate half.', 'NURSE2', '3W')"_s,
        admission, admission);
}

void ShowNote(QWidget &page, int row)
{
    Find<QTabWidget>(page, u"SSNotebookNotes"_s).setCurrentIndex(1);
    ClickRow(page, u"mshflexPrevNotes"_s, row);
    QTest::qWait(50);    // it opens once the click has ended
}

QString NoteAt(Hospital &hospital, const QString &time)
{
    return Stored(hospital,
                  u"SELECT Transdate, Dayshift, Notes, UserID FROM STATION..tbNurseNotes "
                  "WHERE Transdate = CONVERT(datetime, ?)"_s,
                  time);
}

}

class TestNursesNotes : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void initTestCase() { m_hospital = std::make_unique<Hospital>(); }
    void init();
    void cleanup() { CheckExpectations(); }
    void cleanupTestCase() { m_hospital.reset(); }

    void StoresANewNote();
    void TheTabKeyFindsNoHiddenBox();
    void AltSSavesTheNoteAndStaysOnIt();
    void ATabWithinANoteLosesNoWord();
    void OnlyTheAuthorCorrectsANote();
    void AnUpdateGoesToTheNoteThatWasOpened();
    void RefusesAnUpdateAfterSomebodyElse();
    void DeletesTheNoteThatIsShown();
    void ANoteBeingTypedKeepsItsTimeAndShift();
    void AnUntouchedNoteIsOfThePresent();
    void TheShiftFollowsTheTimeUntilItIsChosen();
    void ATypedMomentStaysAcrossMidnight();
    void ShiftsFollowTheHour_data();
    void ShiftsFollowTheHour();
    void AddsTheSitesShiftsOnce();
    void ALockedShiftIsOnlyPicked();
    void OnlyShowsAndPrintsAPastAdmission();
    void AClickOnItsOwnRowGivesAnEditUp();
    void ANoteWithoutAMomentIsRead();

private:
    std::unique_ptr<Hospital> m_hospital;    // one for all, since each test puts back what it needs
};

void TestNursesNotes::init()
{
    m_hospital->Inside().Query(
        u"UPDATE PATIENT_DATA..tbHospitalInfo SET Clientname = ''; UPDATE STATION..tbNurseShifts SET Status = '1'"_s);
    m_hospital->Set(u"LockNurseShifts"_s, u"0"_s);
    m_hospital->SetClock(QDateTime(QDate(2026, 3, 2), QTime(8, 5)));
    SetNotes(*m_hospital);
}

void TestNursesNotes::StoresANewNote()
{
    NursesNotesPage page(m_hospital->Station(), m_hospital->Patient(admission), ChartPage::Editable, nullptr);
    page.Load();
    Type(page, u"txtNotesEntry"_s, u" \n"_s);
    ExpectMessage(u"Sorry, no data to save."_s);
    Click(page, u"cmdSaveNotes_0"_s);
    QVERIFY(!Find(page, u"cmdSaveNotes_0"_s)->isEnabled());

    Type(page, u"txtNotesEntry"_s, u"Patient's IV out.\nReinserted."_s);
    QVERIFY(page.HasUnsavedText());
    ProveSave(*m_hospital, page, [&] {
        SignAs(u"NURSE2"_s);
        Click(page, u"cmdSaveNotes_0"_s);
    });
    QCOMPARE(NoteAt(*m_hospital, u"03/02/2026 08:05:00 AM"_s),
             u"03/02/2026 08:05:00 AM|6AM-2PM|Patient`s IV out.\r\nReinserted.|NURSE2"_s);
    QCOMPARE(Find<ListGrid>(page, u"mshflexPrevNotes"_s).Count(), 3);
    QVERIFY(!page.HasUnsavedText());
}

void TestNursesNotes::TheTabKeyFindsNoHiddenBox()
{
    frmFinal chart(m_hospital->Station(), m_hospital->Patient(admission), nullptr);
    auto &tabs = Find<QTabWidget>(chart, u"tabSSTab1"_s);
    tabs.setCurrentIndex(4);
    ShowNote(chart, 0);
    tabs.tabBar()->setFocus();
    Press(chart, Qt::Key_Tab);
    QVERIFY(chart.focusWidget()->isVisible());
}

// The first tab of the chart has the same letter
void TestNursesNotes::AltSSavesTheNoteAndStaysOnIt()
{
    frmFinal chart(m_hospital->Station(), m_hospital->Patient(admission), nullptr);
    auto &tabs = Find<QTabWidget>(chart, u"tabSSTab1"_s);
    tabs.setCurrentIndex(4);
    Find(chart, u"dtpNotes_1"_s)->setFocus();
    TypeKeys(chart, u"0730\nComfortable."_s);    // and not into the shift
    SignAs();
    PressAlt(chart, Qt::Key_S);
    QCOMPARE(tabs.currentIndex(), 4);
    QCOMPARE(m_hospital->Value(u"SELECT COUNT(*) FROM STATION..tbNurseNotes WHERE Notes = 'Comfortable.'"_s), u"1"_s);
}

void TestNursesNotes::ATabWithinANoteLosesNoWord()
{
    frmFinal chart(m_hospital->Station(), m_hospital->Patient(admission), nullptr);
    Find<QTabWidget>(chart, u"tabSSTab1"_s).setCurrentIndex(4);
    Find(chart, u"txtNotesEntry"_s)->setFocus();
    TypeKeys(chart, u"\tD:\tAwake\nA:\t\tTurned to side"_s);
    QCOMPARE(TextOf(chart, u"txtNotesEntry"_s), u"D: Awake\nA: Turned to side"_s);
    SignAs();
    TypeKeys(chart, u"\t\n"_s);    // and behind it the button is pressed as before
    QCOMPARE(TextOf(chart, u"txtNotesEntry"_s), QString());

    ShowNote(chart, 2);
    SignAs();
    Click(chart, u"cmdSaveNotes_1"_s);
    TypeKeys(chart, u"\t\tWoke at 2"_s);
    QCOMPARE(TextOf(chart, u"txtPrevNotes"_s), u"Slept well. Woke at 2"_s);
}

void TestNursesNotes::OnlyTheAuthorCorrectsANote()
{
    NursesNotesPage page(m_hospital->Station(), m_hospital->Patient(admission), ChartPage::Editable, nullptr);
    page.Load();
    ShowNote(page, 1);
    QCOMPARE(TextOf(page, u"txtPrevNotes"_s), u"Slept well."_s);
    SignAs(u"NURSE2"_s);
    ExpectMessage(u"You are not allowed to edit this notes entered by: Cruz, Maria"_s);
    Click(page, u"cmdSaveNotes_1"_s);
    QVERIFY(!Find(page, u"cmdSaveNotes_1"_s)->isEnabled() && !Find(page, u"cmdSaveNotes_2"_s)->isEnabled());

    ShowNote(page, 1);
    SignAs();
    Click(page, u"cmdSaveNotes_1"_s);
    QVERIFY(!page.HasUnsavedText());
    TypeKeys(page, u"Ate half."_s);
    QCOMPARE(TextOf(page, u"txtPrevNotes"_s), u"Slept well. Ate half."_s);
    Type(page, u"txtPrevNotes"_s, u" "_s);
    ExpectMessage(u"Sorry, no data to save."_s);
    Click(page, u"cmdSaveNotes_2"_s);
    Type(page, u"txtPrevNotes"_s, u"Slept badly."_s);
    QVERIFY(page.HasUnsavedText());
    page.show();
    Find<QTabWidget>(page, u"SSNotebookNotes"_s).setCurrentIndex(1);
    Find(page, u"txtPrevNotes"_s)->setFocus();
    Press(page, Qt::Key_Tab);
    QCOMPARE(page.focusWidget()->objectName(), u"cmdSaveNotes_2"_s);    // and not to the note's deletion
    ProveSave(*m_hospital, page, [&] {
        ExpectMessage(u"Nurses notes successfully updated."_s);
        Click(page, u"cmdSaveNotes_2"_s);
    });
    QCOMPARE(NoteAt(*m_hospital, u"03/01/2026 07:00:00 AM"_s), u"03/01/2026 07:00:00 AM|7AM-7PM|Slept badly.|NURSE1"_s);
}

void TestNursesNotes::AnUpdateGoesToTheNoteThatWasOpened()
{
    m_hospital->Inside().Query(u"UPDATE STATION..tbNurseNotes SET UserID = 'NURSE1'"_s);
    NursesNotesPage page(m_hospital->Station(), m_hospital->Patient(admission), ChartPage::Editable, nullptr);
    page.Load();
    ShowNote(page, 1);
    SignAs();
    Click(page, u"cmdSaveNotes_1"_s);
    Type(page, u"txtPrevNotes"_s, u"Slept badly."_s);

    // Neither a new row in the list nor another one picked by mistake takes the text away
    m_hospital->Inside().Query(
        u"INSERT INTO STATION..tbNurseNotes (IDNum, Transdate, Notes, UserID) VALUES (?, GETDATE(), 'Bathed.', "
        "'NURSE1')"_s,
        Trial::Ordinary);
    page.Load();
    ExpectMessage(u"All previous changes on this note will be lost. Continue?"_s, Answer::No);
    ShowNote(page, 0);
    QCOMPARE(Find<ListGrid>(page, u"mshflexPrevNotes"_s).CurrentRow(), 2);

    ExpectMessage(u"Nurses notes successfully updated."_s);
    Click(page, u"cmdSaveNotes_2"_s);
    QCOMPARE(NoteAt(*m_hospital, u"03/01/2026 07:00:00 AM"_s), u"03/01/2026 07:00:00 AM|7AM-7PM|Slept badly.|NURSE1"_s);
    QCOMPARE(m_hospital->Value(u"SELECT COUNT(*) FROM STATION..tbNurseNotes WHERE Notes LIKE 'Slept%'"_s), u"1"_s);
}

void TestNursesNotes::RefusesAnUpdateAfterSomebodyElse()
{
    Station &station = m_hospital->Station();
    NursesNotesPage page(station, m_hospital->Patient(admission), ChartPage::Editable, nullptr);
    page.Load();
    ShowNote(page, 1);
    SignAs();
    Click(page, u"cmdSaveNotes_1"_s);
    Type(page, u"txtPrevNotes"_s, u"Slept badly."_s);

    const auto confirm = [&] {
        SignAs(u"NURSE2"_s);
        ConfirmActingUser(station, &page);
    };
    const auto unlock = [&] {
        frmStandBy lock(station, nullptr);
        Type(lock, u"txtUserID"_s, u"STUDENT1"_s);
        Type(lock, u"txtAccessCode"_s, u"trial"_s);
        Click(lock, u"cmdUnlock"_s);
    };
    for (const auto &somebodyElseActs : std::initializer_list<std::function<void()>>{confirm, unlock}) {
        somebodyElseActs();
        ExpectMessage(u"You are not allowed to edit this note entered by: Cruz, Maria"_s);
        Click(page, u"cmdSaveNotes_2"_s);
        SignAs();
        Click(page, u"cmdSaveNotes_1"_s);
    }
    ExpectMessage(u"Nurses notes successfully updated."_s);
    Click(page, u"cmdSaveNotes_2"_s);
    QVERIFY(NoteAt(*m_hospital, u"03/01/2026 07:00:00 AM"_s).contains(u"Slept badly."));
}

void TestNursesNotes::DeletesTheNoteThatIsShown()
{
    NursesNotesPage page(m_hospital->Station(), m_hospital->Patient(admission), ChartPage::Editable, nullptr);
    page.Load();
    Find<QTabWidget>(page, u"SSNotebookNotes"_s).setCurrentIndex(1);
    ExpectMessage(u"Sorry, no data to delete."_s);
    Click(page, u"cmdDeleteNote"_s);

    // Behind a new note the one that she has read before is none that she means
    ShowNote(page, 1);
    Find<QTabWidget>(page, u"SSNotebookNotes"_s).setCurrentIndex(0);
    Type(page, u"txtNotesEntry"_s, u"Bathed."_s);
    SignAs();
    Click(page, u"cmdSaveNotes_0"_s);
    Find<QTabWidget>(page, u"SSNotebookNotes"_s).setCurrentIndex(1);
    ExpectMessage(u"Sorry, no data to delete."_s);
    Click(page, u"cmdDeleteNote"_s);

    ShowNote(page, 2);
    ProveSave(*m_hospital, page, [&] {
        ExpectMessage(u"Cruz, Maria:\nSlept well."_s);
        SignAs(u"NURSE2"_s);
        Click(page, u"cmdDeleteNote"_s);
    });
    QCOMPARE(StoredRows(*m_hospital, u"SELECT Notes FROM STATION..tbNurseNotes ORDER BY TransNum"_s),
             QStringList({u"Ate half."_s, u"Bathed."_s}));
    QCOMPARE(m_hospital->Value(u"SELECT Remarks FROM STATION..tbStationLogs WHERE UserID = 'NURSE2'"_s),
             u"DELETED NURSE NOTES: Slept well."_s);
    QVERIFY(!Find(page, u"txtPrevNotes"_s)->isVisible());
}

void TestNursesNotes::ANoteBeingTypedKeepsItsTimeAndShift()
{
    NursesNotesPage page(m_hospital->Station(), m_hospital->Patient(admission), ChartPage::Editable, nullptr);
    page.Load();
    Type(page, u"txtNotesEntry"_s, u"Fell asleep."_s);
    Find<TimeEdit>(page, u"dtpNotes_1"_s).setTime(QTime(7, 0));
    auto &shift = Find<QComboBox>(page, u"cboShift_0"_s);
    QTest::mouseClick(shift.lineEdit(), Qt::LeftButton);
    TypeKeys(page, u"10PM"_s);    // in place of the proposed one
    page.Load();
    QCOMPARE(Find<TimeEdit>(page, u"dtpNotes_1"_s).time(), QTime(7, 0));
    QCOMPARE(shift.currentText(), u"10PM"_s);

    // Behind a shift that she has clicked in the list she writes on
    page.show();
    shift.showPopup();
    QAbstractItemView &list = *shift.view();
    const QModelIndex second = list.model()->index(1, 0);
    QTest::mouseClick(list.viewport(), Qt::LeftButton, {}, list.visualRect(second).center());
    TypeKeys(page, u" Snores."_s);
    QCOMPARE(TextOf(page, u"txtNotesEntry"_s), u"Fell asleep. Snores."_s);
    QCOMPARE(shift.currentText(), second.data().toString());
    for (const Qt::Key leave : {Qt::Key_Return, Qt::Key_Tab}) {
        shift.setFocus();
        shift.showPopup();
        QTest::keyClick(&list, Qt::Key_Home);
        QTest::keyClick(&list, leave);
        TypeKeys(page, u" Woke."_s);
        QCOMPARE(shift.currentIndex(), 0);
    }
    QCOMPARE(TextOf(page, u"txtNotesEntry"_s), u"Fell asleep. Snores. Woke. Woke."_s);
}

void TestNursesNotes::AnUntouchedNoteIsOfThePresent()
{
    m_hospital->Inside().Query(u"UPDATE STATION..tbNurseShifts SET Status = '0'"_s);
    NursesNotesPage page(m_hospital->Station(), m_hospital->Patient(admission), ChartPage::Editable, nullptr);
    m_hospital->SetClock(QDateTime(QDate(2026, 3, 2), QTime(21, 50)));
    page.Load();
    for (const QTime &time : {QTime(4, 0), QTime(6, 30)}) {
        m_hospital->SetClock(QDateTime(QDate(2026, 3, 3), time));
        Type(page, u"txtNotesEntry"_s, u"Slept."_s);
        SignAs(u"NURSE2"_s);
        Click(page, u"cmdSaveNotes_0"_s);
    }
    QCOMPARE(NoteAt(*m_hospital, u"03/03/2026 04:00:00 AM"_s), u"03/03/2026 04:00:00 AM|10PM-6AM|Slept.|NURSE2"_s);
    QCOMPARE(NoteAt(*m_hospital, u"03/03/2026 06:30:00 AM"_s), u"03/03/2026 06:30:00 AM|6AM-2PM|Slept.|NURSE2"_s);
}

void TestNursesNotes::TheShiftFollowsTheTimeUntilItIsChosen()
{
    m_hospital->SetClock(QDateTime(QDate(2026, 3, 2), QTime(23, 30)));
    NursesNotesPage page(m_hospital->Station(), m_hospital->Patient(admission), ChartPage::Editable, nullptr);
    page.Load();
    Type(page, u"txtNotesEntry"_s, u"Vomited at lunch."_s);
    Type(page, u"dtpNotes_1"_s, u"1:00 PM"_s);
    SignAs(u"NURSE2"_s);
    Click(page, u"cmdSaveNotes_0"_s);
    QCOMPARE(NoteAt(*m_hospital, u"03/02/2026 01:00:00 PM"_s).section(u'|', 1, 1), u"6AM-2PM"_s);

    // The first hour of her own shift
    Type(page, u"txtNotesEntry"_s, u"Received asleep."_s);
    Type(page, u"dtpNotes_1"_s, u"10:15 PM"_s);
    SignAs(u"NURSE2"_s);
    Click(page, u"cmdSaveNotes_0"_s);
    QCOMPARE(NoteAt(*m_hospital, u"03/02/2026 10:15:00 PM"_s).section(u'|', 1, 1), u"10PM-6AM"_s);

    auto &shift = Find<QComboBox>(page, u"cboShift_0"_s);
    QCOMPARE(shift.currentText(), u"10PM-6AM"_s);
    shift.setFocus();
    Press(page, Qt::Key_Up);
    QCOMPARE(shift.currentText(), u"2PM-10PM"_s);
    Press(page, Qt::Key_Down);    // back to the same one, which is now her own choice
    QCOMPARE(shift.currentText(), u"10PM-6AM"_s);
    page.Load();    // as when a window over the chart has closed
    Type(page, u"txtNotesEntry"_s, u"Of the night's round."_s);
    Type(page, u"dtpNotes_1"_s, u"9:55 PM"_s);
    SignAs(u"NURSE2"_s);
    Click(page, u"cmdSaveNotes_0"_s);
    QCOMPARE(NoteAt(*m_hospital, u"03/02/2026 09:55:00 PM"_s).section(u'|', 1, 1), u"10PM-6AM"_s);

    // Her next note has the shift of its own time again
    m_hospital->SetClock(QDateTime(QDate(2026, 3, 3), QTime(7, 0)));
    Type(page, u"txtNotesEntry"_s, u"Awake."_s);
    SignAs(u"NURSE2"_s);
    Click(page, u"cmdSaveNotes_0"_s);
    QCOMPARE(NoteAt(*m_hospital, u"03/03/2026 07:00:00 AM"_s).section(u'|', 1, 1), u"6AM-2PM"_s);

    // So it has behind a shift that she has typed, which the list does not have
    QTest::mouseClick(shift.lineEdit(), Qt::LeftButton);
    TypeKeys(page, u"10PM"_s);
    Press(page, Qt::Key_Return);
    Type(page, u"txtNotesEntry"_s, u"Had slept well."_s);
    SignAs(u"NURSE2"_s);
    Click(page, u"cmdSaveNotes_0"_s);
    QCOMPARE(shift.currentText(), u"6AM-2PM"_s);

    // A correction from night to day takes the shift along
    ShowNote(page, RowWith(page, u"mshflexPrevNotes"_s, 0, u"03/02/2026 01:00:00 PM"_s));
    SignAs(u"NURSE2"_s);
    Click(page, u"cmdSaveNotes_1"_s);
    Type(page, u"dtpNotes_3"_s, u"1:00 AM"_s);
    ExpectMessage(u"Nurses notes successfully updated."_s);
    Click(page, u"cmdSaveNotes_2"_s);
    QCOMPARE(NoteAt(*m_hospital, u"03/02/2026 01:00:00 AM"_s).section(u'|', 1, 1), u"10PM-6AM"_s);
}

void TestNursesNotes::ATypedMomentStaysAcrossMidnight()
{
    NursesNotesPage page(m_hospital->Station(), m_hospital->Patient(admission), ChartPage::Editable, nullptr);
    m_hospital->SetClock(QDateTime(QDate(2026, 3, 2), QTime(23, 50)));
    page.Load();
    m_hospital->SetClock(QDateTime(QDate(2026, 3, 3), QTime(0, 10)));
    Type(page, u"txtNotesEntry"_s, u"Awake."_s);
    Type(page, u"dtpNotes_0"_s, u"03/04/2026"_s);
    Type(page, u"dtpNotes_1"_s, u"00:05"_s);
    ExpectMessage(u"The date must not be later than 03/03/2026."_s);
    Click(page, u"cmdSaveNotes_0"_s);
    QCOMPARE(page.focusWidget(), Find(page, u"dtpNotes_0"_s));

    Type(page, u"dtpNotes_0"_s, u"03/03/2026"_s);    // which has begun since the page was opened
    m_hospital->SetClock(QDateTime(QDate(2026, 3, 3), QTime(0, 20)));
    SignAs(u"NURSE2"_s);
    Click(page, u"cmdSaveNotes_0"_s);
    QCOMPARE(NoteAt(*m_hospital, u"03/03/2026 12:05:00 AM"_s).section(u'|', 2, 2), u"Awake."_s);
}

void TestNursesNotes::ShiftsFollowTheHour_data()
{
    QTest::addColumn<QTime>("time");
    QTest::addColumn<QString>("shift");
    QTest::addRow("last of the night") << QTime(5, 59) << u"10PM-6AM"_s;
    QTest::addRow("first of the day") << QTime(6, 0) << u"6AM-2PM"_s;
    QTest::addRow("last of the day") << QTime(14, 59) << u"6AM-2PM"_s;
    QTest::addRow("first of the evening") << QTime(15, 0) << u"2PM-10PM"_s;
    QTest::addRow("last of the evening") << QTime(22, 59) << u"2PM-10PM"_s;
    QTest::addRow("first of the night") << QTime(23, 0) << u"10PM-6AM"_s;
}

void TestNursesNotes::ShiftsFollowTheHour()
{
    QFETCH(QTime, time);
    QFETCH(QString, shift);
    m_hospital->Inside().Query(u"UPDATE STATION..tbNurseShifts SET Status = '0'"_s);
    m_hospital->SetClock(QDateTime(QDate(2026, 3, 2), time));
    NursesNotesPage page(m_hospital->Station(), m_hospital->Patient(admission), ChartPage::Editable, nullptr);
    page.Load();
    QCOMPARE(Find<QComboBox>(page, u"cboShift_0"_s).currentText(), shift);

    // The same from the hospital's own list, unless that names its shifts otherwise
    const QString list = u"UPDATE STATION..tbNurseShifts SET Status = CASE WHEN Shift LIKE ? THEN '1' ELSE '0' END"_s;
    m_hospital->Inside().Query(list, u"%"_s);
    page.Load();
    QCOMPARE(Find<QComboBox>(page, u"cboShift_0"_s).currentText(), shift);
    m_hospital->Inside().Query(list, u"7AM%"_s);
    page.Load();
    QCOMPARE(Find<QComboBox>(page, u"cboShift_0"_s).currentText(), u"7AM-7PM"_s);
}

void TestNursesNotes::AddsTheSitesShiftsOnce()
{
    m_hospital->Inside().Query(
        u"UPDATE PATIENT_DATA..tbHospitalInfo SET Clientname = 'XJ'; UPDATE STATION..tbNurseShifts SET Status = '0'"_s);
    NursesNotesPage page(m_hospital->Station(), m_hospital->Patient(admission), ChartPage::Editable, nullptr);
    page.Load();
    page.Load();
    auto &box = Find<QComboBox>(page, u"cboShift_0"_s);
    QCOMPARE(box.count(), 6);
    QCOMPARE(box.itemText(5), u"11PM-7PM"_s);

    box.setCurrentText(u"3PM-11PM"_s);
    Type(page, u"txtNotesEntry"_s, u"Comfortable."_s);
    SignAs(u"NURSE2"_s);
    Click(page, u"cmdSaveNotes_0"_s);
    QCOMPARE(box.currentText(), u"3PM-11PM"_s);    // also for her next note
}

void TestNursesNotes::ALockedShiftIsOnlyPicked()
{
    m_hospital->Set(u"LockNurseShifts"_s, u"1"_s);
    NursesNotesPage page(m_hospital->Station(), m_hospital->Patient(admission), ChartPage::Editable, nullptr);
    page.Load();
    page.show();
    auto &box = Find<QComboBox>(page, u"cboShift_0"_s);
    QTest::mouseClick(box.lineEdit(), Qt::LeftButton);
    QVERIFY(!box.hasFocus());
    QTest::keyClicks(&box, u"X"_s);
    QCOMPARE(box.currentText(), u"6AM-2PM"_s);
    Type(page, u"txtNotesEntry"_s, u"Fell asleep."_s);
    box.setCurrentIndex(1);
    SignAs();
    Click(page, u"cmdSaveNotes_0"_s);
    QCOMPARE(m_hospital->Value(u"SELECT Dayshift FROM STATION..tbNurseNotes WHERE Notes = 'Fell asleep.'"_s),
             u"2PM-10PM"_s);
}

void TestNursesNotes::OnlyShowsAndPrintsAPastAdmission()
{
    NursesNotesPage page(m_hospital->Station(), m_hospital->Patient(admission), ChartPage::ReadOnly, nullptr);
    page.Load();
    page.show();
    ShowNote(page, 1);
    QVERIFY(!Find(page, u"txtNotesEntry"_s)->isVisible());
    for (const QString &name : {u"cmdSaveNotes_1"_s, u"cmdSaveNotes_2"_s, u"cmdDeleteNote"_s})
        QVERIFY(!Find(page, name)->isVisible());
    const QString patient = m_hospital->Patient(admission).name;
    ExpectReport({patient, u"shift 7AM-7PM Slept well."_s}, {u"Ate half."_s});
    Click(page, u"cmdNotesPrint"_s);
    ExpectReport({patient, u"7AM-7PM Slept well."_s, u"2PM-10PM Ate half."_s});
    Click(page, u"cmdPrintAll"_s);
}

void TestNursesNotes::AClickOnItsOwnRowGivesAnEditUp()
{
    NursesNotesPage page(m_hospital->Station(), m_hospital->Patient(admission), ChartPage::Editable, nullptr);
    page.Load();
    ShowNote(page, 1);
    SignAs();
    Click(page, u"cmdSaveNotes_1"_s);
    Type(page, u"txtPrevNotes"_s, u"Did not sleep."_s);
    ExpectMessage(u"All previous changes on this note will be lost."_s);
    ShowNote(page, 1);
    QCOMPARE(TextOf(page, u"txtPrevNotes"_s), u"Slept well."_s);
    QVERIFY(!Find(page, u"cmdSaveNotes_2"_s)->isEnabled());
}

void TestNursesNotes::ANoteWithoutAMomentIsRead()
{
    m_hospital->Inside().Query(u"UPDATE STATION..tbNurseNotes SET Transdate = NULL WHERE UserID = 'NURSE1'"_s);
    NursesNotesPage page(m_hospital->Station(), m_hospital->Patient(admission), ChartPage::Editable, nullptr);
    page.Load();
    ShowNote(page, 1);
    QCOMPARE(TextOf(page, u"txtPrevNotes"_s), u"Slept well."_s);
    SignAs();
    Click(page, u"cmdSaveNotes_1"_s);
    Type(page, u"txtPrevNotes"_s, u"Slept badly."_s);
    ExpectMessage(u"The date that is stored here cannot be read."_s);
    Click(page, u"cmdSaveNotes_2"_s);
    Type(page, u"dtpNotes_2"_s, u"03/01"_s);
    Type(page, u"dtpNotes_3"_s, u"0700"_s);
    ExpectMessage(u"successfully updated"_s);
    Click(page, u"cmdSaveNotes_2"_s);
    QCOMPARE(NoteAt(*m_hospital, u"03/01/2026 07:00:00 AM"_s), u"03/01/2026 07:00:00 AM|7AM-7PM|Slept badly.|NURSE1"_s);
}

QTEST_MAIN(TestNursesNotes)
#include "TestNursesNotes.moc"
