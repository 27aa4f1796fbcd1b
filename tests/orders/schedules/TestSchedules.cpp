#include "AtCommit.h"
#include "FailOn.h"
#include "ListRows.h"
#include "Paper.h"
#include "SignAs.h"
#include "Stored.h"
#include "census/frmPatientList.h"
#include "components/DoctorEdit.h"
#include "orders/requests/frmPTRequestEntry.h"
#include "orders/schedules/Cathlab.h"
#include "orders/schedules/OperationSchedulePage.h"
#include "orders/schedules/RoomCalendar.h"
#include "orders/schedules/frmCathlabSched.h"
#include "orders/schedules/frmNotificationforHemodialysis.h"
#include "orders/schedules/frmScheduleRequestStatus.h"
#include "platform/boxes/DateEdits.h"
#include "platform/text/Formats.h"

#include <QCalendarWidget>
#include <QComboBox>
#include <QMenu>
#include <QTableView>
#include <QTest>

class TestSchedules : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }

    void AnOperationIsBookedAsSheSawIt();
    void TheBeginningOfADoctorsNameOpensTheList();
    void AProcedureIsNotBookedTwiceUnasked();
    void AnIncompleteBookingIsRefused();
    void AnEmergencyIsNotBookedForYesterday();
    void TheCalendarShowsItsDay();
    void OnlyAnOpenOperationIsRevoked();
    void ACatheterisationIsSavedEditedAndRevoked();
    void ACatheterisationKeepsItsHour();
    void BooksThePatientWhoseNameWasTyped();
    void WhatTheCathlabConfirmedStays();
    void HemodialysisIsNotifiedOnce();
    void RehabilitationInTheDoctorsWords();
    void TheDepartmentsAnswer();
};

namespace {

const QString withRehabilitation = u"2600035"_s;
const QDateTime evening(QDate(2031, 12, 4), QTime(23, 20));

void TypeDoctor(QWidget &window, const QString &box, const QString &part, const QString &text)
{
    window.show();
    auto &edit = Find<QLineEdit>(*Find(window, box), part);
    edit.setFocus();
    edit.selectAll();
    TypeKeys(window, text);
}

void ListInOtherWords(Hospital &hospital)
{
    hospital.Inside().Define(
        u"CREATE PROCEDURE sp_ListORSchedule_Request @StationID varchar(6) AS SELECT '' AS A, ProcedureName, '' AS B, "
        "'' AS C, CONVERT(varchar(19), ScheduleDate, 120) AS Schedule, IDNum, ProcedureCode, "
        "CASE RecordStatus WHEN 'R' THEN 'For revocation' ELSE '' END AS Status, TransNum "
        "FROM SCHEDULE..tbORScheduleDetails"_s,
        u"SCHEDULE"_s);
}

struct Scheduling {
    Scheduling() : page(station, hospital.Patient(Trial::Ordinary), ChartPage::Editable, nullptr)
    {
        page.Load();
        page.resize(1130, 520);
    }

    void Save() { Click(page, u"cmdSaveSchedule_0"_s); }

    Hospital hospital;
    Station &station = hospital.Station();
    OperationSchedulePage page;
    const QDate today = hospital.Inside().Now().date();
};

}

void TestSchedules::AnOperationIsBookedAsSheSawIt()
{
    Scheduling nurse;
    QWidget &page = nurse.page;
    Type(page, u"txtOperation_1"_s, u"laparoscopic chole"_s);    // no procedure begins so
    const auto expectWholeList = [] {
        WhenAsked("frmSearch", [](QWidget &procedures) {
            QVERIFY(Find<ListGrid>(procedures, u"mshResult"_s).Count() > 3);
            Press(procedures, Qt::Key_Escape);
        });
    };
    expectWholeList();
    TypeKeys(page, u"\n"_s);
    expectWholeList();
    Click(page, u"cmdProcedure"_s);
    Type(page, u"txtOperation_1"_s, u"304"_s);
    TypeKeys(page, u"\n"_s);
    Type(page, u"txtOperation_1"_s, u"301"_s);
    TypeKeys(page, u"\n"_s);
    Find(page, u"txtOperation_1"_s)->setFocus();
    Press(page, Qt::Key_End);
    TypeKeys(page, u"wound"_s);
    QCOMPARE(TextOf(page, u"txtOperation_0"_s), QString());    // a click has joined another one to it
    Type(page, u"txtOperation_1"_s, u"301"_s);
    TypeKeys(page, u"\n"_s);
    Find(page, u"txtOperation_1"_s)->setFocus();
    Press(page, Qt::Key_End);
    TypeKeys(page, u", open"_s);
    TypeDoctor(page, u"txtSurgeon"_s, u"txtCode"_s, u"d002"_s);
    TypeDoctor(page, u"txtCoSurgeon1"_s, u"txtName"_s, u"nieto, rosario"_s);
    TypeDoctor(page, u"txtCoSurgeon2"_s, u"txtName"_s, u"herrera, monica flores"_s);
    TypeDoctor(page, u"txtCoSurgeon3"_s, u"txtName"_s, u"d020\n"_s);
    TypeDoctor(page, u"txtAnesthesiologist"_s, u"txtName"_s, u"d011\n"_s);
    Type(page, u"txtScheduleRemarks"_s, u"Two units ready"_s);
    Find<DateEdit>(page, u"dtpSchedule_0"_s).setDate(nurse.today.addDays(3));
    for (const QString &time : {u"1300"_s, u"3:30"_s}) {
        Type(page, u"cboStartTime"_s, time);
        TypeKeys(page, u"\n"_s);
    }
    QCOMPARE(Find<QComboBox>(page, u"cboStartTime"_s).currentText(), u"3:30:00 PM"_s);
    WhenAsked("frmOthers", [](QWidget &dialog) {
        Press(dialog, Qt::Key_Escape);
        for (const QString &option : {u"opt1_0"_s, u"opt2_0"_s, u"opt2_1"_s})
            Click(dialog, option);
        TypeKeys(dialog, u"Paid\n "_s);    // the remark behind its option, then CP/P ( + )
        Click(dialog, u"opt3_1"_s);
        TypeKeys(dialog, u"Type O"_s);
        Click(dialog, u"cmdExit"_s);
    });
    Click(page, u"chkClearance"_s);
    QVERIFY(nurse.page.HasUnsavedText());

    WhenAsked("frmTransaction_UserValidation", [](QWidget &dialog) { Press(dialog, Qt::Key_Escape); });
    ExpectMessage(u"Are you sure you want to request schedule?"_s, Answer::No);
    nurse.Save();
    SignAs(u"NURSE2"_s);
    ExpectMessage(u"Request for schedule of operation saved."_s);
    nurse.Save();
    const QString newest = u"SELECT TOP 1 %1 FROM SCHEDULE..tbORScheduleDetails ORDER BY TransNum DESC"_s;
    const QString booking = newest.arg(
        u"IDNum, HospNum, StationID, RequestBy, ProcedureCode, ProcedureName, DoctorID, CoSurgeon1, CoSurgeon2, CoSurgeon3, "
        "AnesthesiologistID, Remarks, ClearanceCON, ClearanceBO, ClearanceBlood, ClearanceCPP, BloodText, BOText, SpecialStart"_s);
    QCOMPARE(
        Stored(nurse.hospital, booking),
        u"2600017|410017|3W|NURSE2|301|APPENDECTOMY, open|D002|D014|D008|D020|D011|Two units ready|1|2|2|1|Type O|Paid|"_s);
    QCOMPARE(nurse.hospital.Row(newest.arg(u"ScheduleDate"_s)).Moment(0),
             QDateTime(nurse.today.addDays(3), QTime(15, 30)));
    QCOMPARE(Stored(nurse.hospital, newest.arg(u"Description"_s)),
             u"Patient Name :ABESAMIS, MILAGROS GARCIA Procedure :APPENDECTOMY, open Surgeon:Basilio, Carmina "
             "Anesthesiologist :Kabiling, Noel "_s);
    QVERIFY(!nurse.page.HasUnsavedText());

    // The next one has nothing of it
    Type(page, u"txtOperation_1"_s, u"305"_s);
    TypeKeys(page, u"\n"_s);
    TypeDoctor(page, u"txtSurgeon"_s, u"txtName"_s, u"d014\n"_s);
    TypeDoctor(page, u"txtAnesthesiologist"_s, u"txtName"_s, u"Zamora, Visiting"_s);    // whom the list does not have
    Type(page, u"cboStartTime"_s, u"on call pm"_s);
    ProveSave(nurse.hospital, page, [&] {
        SignAs(u"NURSE2"_s);
        ExpectMessage(u"Request for schedule of operation saved."_s);
        nurse.Save();
    });
    TypeKeys(page, u"next"_s);
    QCOMPARE(TextOf(page, u"txtOperation_1"_s), u"next"_s);
    Type(page, u"txtOperation_1"_s, {});
    QCOMPARE(Stored(nurse.hospital, booking),
             u"2600017|410017|3W|NURSE2|305|WOUND DEBRIDEMENT|D014||||||0|0|0|0|||on call pm"_s);
    QVERIFY(Stored(nurse.hospital, newest.arg(u"Description"_s)).endsWith(u" Anesthesiologist :ZAMORA, VISITING "));
    QCOMPARE(nurse.hospital.Row(newest.arg(u"ScheduleDate"_s)).Moment(0), nurse.today.startOfDay());
    const Result listed = ListOperationRequests(nurse.station);
    QCOMPARE(listed.First().Text(ORColumn::Schedule), DateText(nurse.today) + u" on call pm"_s);
    QCOMPARE(listed[1].Text(ORColumn::Schedule), DateText(nurse.today.addDays(3)) + u" 3:30 PM"_s);
}

void TestSchedules::TheBeginningOfADoctorsNameOpensTheList()
{
    Scheduling nurse;
    nurse.station.settings.ORScheduleProcedureFreeTyping = true;
    Type(nurse.page, u"txtOperation_1"_s, u"Appendectomy"_s);
    Type(nurse.page, u"cboStartTime"_s, u"Emergency"_s);
    TypeDoctor(nurse.page, u"txtSurgeon"_s, u"txtName"_s, u"basil"_s);
    TypeDoctor(nurse.page, u"txtAnesthesiologist"_s, u"txtName"_s, u"kabil"_s);
    const auto choose = [] { WhenAsked("frmSearch", [](QWidget &doctors) { Choose(doctors, u"mshResult"_s, 0); }); };
    choose();
    WhenAsked("frmSearch", [](QWidget &doctors) { Press(doctors, Qt::Key_Escape); });
    nurse.Save();    // she has picked no anesthesiologist yet
    choose();
    SignAs();
    ExpectMessage(u"Request for schedule of operation saved."_s);
    nurse.Save();
    QCOMPARE(Stored(nurse.hospital,
                    u"SELECT TOP 1 DoctorID, AnesthesiologistID FROM SCHEDULE..tbORScheduleDetails "
                    "ORDER BY TransNum DESC"_s),
             u"D002|D011"_s);
}

void TestSchedules::AProcedureIsNotBookedTwiceUnasked()
{
    Scheduling nurse;
    frmCathlabSched cathlab(nurse.station, nurse.hospital.Patient(Trial::Ordinary), nullptr);
    const auto enterOperation = [&](const QString &procedure, int day) {
        Type(nurse.page, u"txtOperation_1"_s, procedure);
        if (!nurse.station.settings.ORScheduleProcedureFreeTyping)
            TypeKeys(nurse.page, u"\n"_s);
        TypeDoctor(nurse.page, u"txtSurgeon"_s, u"txtName"_s, u"d002\n"_s);
        Find<DateEdit>(nurse.page, u"dtpSchedule_0"_s).setDate(nurse.today.addDays(day));
        Type(nurse.page, u"cboStartTime"_s, u"Emergency"_s);
    };
    const auto enterCathlab = [&](const QString &procedure, int day) {
        Type(cathlab, u"txtOperation_1"_s, procedure);
        Find<DateEdit>(cathlab, u"dtpSchedule_0"_s).setDate(nurse.today.addDays(day));
        Type(cathlab, u"dtpSchedule_1"_s, u"2300"_s);
    };
    const auto book = [&](QWidget &window, const QString &button, const QString &outcome) {
        SignAs(u"NURSE2"_s);
        ExpectMessage(outcome);
        Click(window, button);
    };
    const auto bookOperation = [&] { book(nurse.page, u"cmdSaveSchedule_0"_s, u"Request for schedule"_s); };
    const auto bookCathlab = [&] { book(cathlab, u"cmdSaveReq"_s, u"Successfully saved"_s); };
    enterOperation(u"301"_s, 1);
    bookOperation();
    enterOperation(u"301"_s, 2);
    bookOperation();
    enterCathlab(u"Angiography"_s, 1);
    bookCathlab();
    enterCathlab(u"Angiography"_s, 2);
    bookCathlab();

    const QByteArray before = nurse.hospital.Fingerprint();
    const QString tomorrow = DateText(nurse.today.addDays(1));
    const QString operation = u"APPENDECTOMY is already requested for this patient:\n%1 Emergency"_s.arg(tomorrow);
    for (const bool isFreeText : {false, true}) {
        nurse.station.settings.ORScheduleProcedureFreeTyping = isFreeText;
        enterOperation(isFreeText ? u"Appendectomy"_s : u"301"_s, 1);
        ExpectMessage(operation, Answer::No);
        nurse.Save();
    }
    enterCathlab(u"angiography "_s, 1);
    ExpectMessage(u"Angiography is already requested for this patient:\n%1 11:00:00 PM"_s.arg(tomorrow), Answer::No);
    Click(cathlab, u"cmdSaveReq"_s);
    QCOMPARE(nurse.hospital.Fingerprint(), before);
    ListInOtherWords(nurse.hospital);
    ExpectMessage(u"is already requested for this patient:"_s);    // and he does need it twice
    bookOperation();
}

void TestSchedules::AnIncompleteBookingIsRefused()
{
    Scheduling nurse;
    QWidget &page = nurse.page;
    const QByteArray before = nurse.hospital.Fingerprint();
    const auto expect = [&](const QString &text) {
        ExpectMessage(text, Answer::No);
        nurse.Save();
    };
    Type(page, u"txtOperation_1"_s, u"Appendectomy"_s);
    expect(u"Please enter operation procedure."_s);
    nurse.station.settings.ORScheduleProcedureFreeTyping = true;
    Type(page, u"txtOperation_1"_s, u"D and"_s);
    expect(u"Please enter operation procedure. It takes at least 6 letters."_s);
    Type(page, u"txtOperation_1"_s, u"Appendectomy"_s);
    TypeDoctor(page, u"txtSurgeon"_s, u"txtName"_s, u"d002\n"_s);
    TypeDoctor(page, u"txtSurgeon"_s, u"txtName"_s, u"another"_s);
    expect(u"Please enter surgeon."_s);
    TypeKeys(page, u"d002\n"_s);
    expect(u"invalid Starting Time"_s);    // the hour that has begun
    for (const QString &time : {u"soon"_s, u"2460"_s, u"25"_s}) {
        Type(page, u"cboStartTime"_s, time);
        expect(u"invalid Starting Time"_s);
        QCOMPARE(Find<QComboBox>(page, u"cboStartTime"_s).currentText(), time);
    }
    Find<DateEdit>(page, u"dtpSchedule_0"_s).setDate(nurse.today.addDays(1));
    Type(page, u"cboStartTime"_s, u"6:00"_s);
    expect(u"Is it 6:00 AM or PM?"_s);
    Type(page, u"cboStartTime"_s, u"Emergency"_s);
    TypeDoctor(page, u"txtCoSurgeon2"_s, u"txtName"_s, u"nobody"_s);
    expect(u"The co-surgeon NOBODY is not in the list of doctors"_s);
    QCOMPARE(nurse.hospital.Fingerprint(), before);

    const QString clear = u"INSERT INTO STATION..tbClearedDepartments (IDNum, RevenueID, ClearDate) "
                          "VALUES ('2600017', 'OR', GETDATE())"_s;
    TypeDoctor(page, u"txtCoSurgeon2"_s, u"txtName"_s, u"d008\n"_s);
    ChangeAtCommit(nurse.hospital, clear);
    SignAs();
    expect(u"Patient is already cleared by (Operating Room Department)."_s);
    QCOMPARE(TextOf(page, u"txtOperation_1"_s), u"Appendectomy"_s);
    expect(u"Patient is already cleared by (Operating Room Department)."_s);
    WhenAsked<frmScheduleRequestStatus>([](QWidget &list) { Click(list, u"cmdClose"_s); });
    Click(page, u"cmdSaveSchedule_3"_s);
}

// The operating room looks at no day that has passed, and the page proposes the day on which it was opened
void TestSchedules::AnEmergencyIsNotBookedForYesterday()
{
    Scheduling nurse;
    nurse.station.settings.ORScheduleProcedureFreeTyping = true;
    Type(nurse.page, u"txtOperation_1"_s, u"Appendectomy"_s);
    TypeDoctor(nurse.page, u"txtSurgeon"_s, u"txtName"_s, u"d002\n"_s);
    for (const auto &[start, now] : {std::pair(u"on call am"_s, QDateTime(nurse.today, QTime(15, 0))),
                                     {u"Emergency"_s, QDateTime(nurse.today.addDays(1), QTime(0, 5))}}) {
        Type(nurse.page, u"cboStartTime"_s, start);
        nurse.hospital.SetClock(now);
        const QByteArray before = nurse.hospital.Fingerprint();
        ExpectMessage(u"The schedule date has passed."_s);
        nurse.Save();
        QCOMPARE(nurse.hospital.Fingerprint(), before);
    }
}

void TestSchedules::TheCalendarShowsItsDay()
{
    Scheduling nurse;
    QWidget &page = nurse.page;
    nurse.hospital.Inside().Query(
        u"INSERT INTO SCHEDULE..tbORScheduleDetails (IDNum, ScheduleDate, ProcedureName, Description, RecordStatus, RoomName, "
        "Length) VALUES ('1', ?, '', 'At night', 'C', 'Annex', 90)"_s,
        QDateTime(nurse.today, QTime(2, 15)));
    nurse.page.Load();
    page.show();
    QVERIFY(QTest::qWaitForWindowActive(&page));
    auto &calendar = Find<RoomCalendar>(page, u"Schedule1"_s);
    QTest::mouseDClick(&calendar, Qt::LeftButton, {}, calendar.PlaceOf(0).center() + QPoint(0, 200));
    QVERIFY(Find(page, u"pictSchedule"_s)->isHidden());
    QVERIFY(calendar.rect().contains(calendar.PlaceOf(0)));    // although outside the day's hours and rooms
    QTest::mouseDClick(&calendar, Qt::LeftButton, {}, calendar.PlaceOf(0).center());
    QStringList details;
    for (const QString &name : {u"txtScheduleRoom_2"_s, u"txtDuration_2"_s, u"txtDuration_3"_s, u"txtDuration_4"_s})
        details.append(TextOf(page, name));
    QCOMPARE(details.join(u'|'), u"Annex|02:15:00 AM|90 minutes|At night"_s);
    Click(page, u"cmdSaveSchedule_2"_s);

    auto &month = Find<QCalendarWidget>(page, u"MonthView1"_s);
    const auto click = [&month](const QDate &day) {
        month.setSelectedDate(day);
        auto &days = *month.findChild<QTableView *>();
        QTest::mouseClick(days.viewport(), Qt::LeftButton, {}, days.visualRect(days.currentIndex()).center());
    };
    const QDate other = nurse.today.addDays(nurse.today.day() < nurse.today.daysInMonth() ? 1 : -1);
    Type(page, u"txtScheduleRemarks"_s, u"Fasting"_s);
    click(nurse.today);
    QVERIFY(nurse.page.HasUnsavedText());
    click(other);
    TypeKeys(page, u", consent"_s);
    QCOMPARE(TextOf(page, u"txtScheduleRemarks"_s), u"Fasting, consent"_s);
    QVERIFY(TextOf(page, u"lblDay"_s).endsWith(DateText(other)));
    QCOMPARE(TextOf(page, u"dtpSchedule_0"_s), DateText(qMax(other, nurse.today)));
    QCOMPARE(Find<QComboBox>(page, u"cboStartTime"_s).currentText().isEmpty(), other > nurse.today);
    click(nurse.today);
    Type(page, u"dtpSchedule_0"_s, DateText(nurse.today));
    click(other);
    QCOMPARE(TextOf(page, u"dtpSchedule_0"_s), DateText(nurse.today));    // also what was proposed
    Type(page, u"dtpSchedule_0"_s, DateText(nurse.today.addDays(2)));
    Find(page, u"dtpSchedule_0"_s)->setFocus();
    click(nurse.today);
    QCOMPARE(TextOf(page, u"dtpSchedule_0"_s), DateText(nurse.today.addDays(2)));    // she has entered it
    QVERIFY(Find(page, u"cboStartTime"_s)->hasFocus());
    ExpectMessage(u"Can't view next month's schedule."_s);
    click(nurse.today.addYears(1));
    QCOMPARE(month.selectedDate(), nurse.today);
    click(nurse.today);    // marked already, but not yet shown
    QCOMPARE(calendar.Bookings().value(0).room, u"Annex"_s);

    FailOn(nurse.station, u"sp_Get_ORSCHEDULE"_s);
    ExpectMessage(u"The server is busy."_s);
    month.setFocus();
    Press(page, nurse.today.day() > 1 ? Qt::Key_Left : Qt::Key_Right);
    Press(page, Qt::Key_Return);
    QVERIFY(!calendar.IsRead());
}

void TestSchedules::OnlyAnOpenOperationIsRevoked()
{
    Hospital hospital;
    frmScheduleRequestStatus window(hospital.Station(), nullptr);
    QVERIFY(!Find(window, u"cmdPending_1"_s)->isEnabled());
    ClickRow(window, u"grdList"_s, 1);
    ExpectMessage(u"It is already been REVOKED."_s);
    Click(window, u"cmdPending_1"_s);

    const auto revoke = [&](const QString &outcome) {
        ClickRow(window, u"grdList"_s, 0);
        ExpectMessage(
            u"Are you sure to revoke  this request?\n\nWOUND DEBRIDEMENT\n11/20/2026 9:00 AM\n\n%1 ( 2600037 )"_s.arg(
                hospital.Patient(u"2600037"_s).name));
        SignAs(u"NURSE2"_s);
        ExpectMessage(outcome);
        Click(window, u"cmdPending_1"_s);
    };
    const QString set = u"UPDATE SCHEDULE..tbORScheduleDetails SET RecordStatus = ? WHERE IDNum = '2600037'"_s;
    hospital.Inside().Query(set, u"C"_s);
    revoke(u"It is already been CONFIRMED."_s);
    hospital.Inside().Query(set, u""_s);
    Click(window, u"cmdRefresh"_s);
    ChangeBefore(hospital, u"sp_Revoke_ORSchedule_Request"_s, QString(set).replace(u"?"_s, u"'C'"_s));
    revoke(u"It is already been CONFIRMED."_s);
    ChangeBefore(hospital, u"sp_Revoke_ORSchedule_Request"_s,
                 u"UPDATE SCHEDULE..tbORScheduleDetails SET ProcedureCode = 'OTHER' WHERE IDNum = '2600037'"_s);
    revoke(u"The request could not be revoked."_s);
    hospital.Station().database.watch = nullptr;
    revoke(u"OR Schedule request successfully revoked."_s);
    QCOMPARE(
        Stored(hospital, u"SELECT RecordStatus, RevokeBy FROM SCHEDULE..tbORScheduleDetails WHERE IDNum = '2600037'"_s),
        u"R|NURSE2"_s);
    QVERIFY(!Find(window, u"cmdPending_1"_s)->isEnabled());

    hospital.Inside().Query(set, u""_s);
    ListInOtherWords(hospital);
    Click(window, u"cmdRefresh"_s);
    ClickRow(window, u"grdList"_s, RowWith(window, u"grdList"_s, ORColumn::Admission, u"2600037"_s));
    ExpectMessage(u"WOUND DEBRIDEMENT"_s);
    SignAs(u"NURSE2"_s);
    ExpectMessage(u"OR Schedule request successfully revoked."_s);
    Click(window, u"cmdPending_1"_s);
}

void TestSchedules::ACatheterisationIsSavedEditedAndRevoked()
{
    Hospital hospital;
    frmCathlabSched window(hospital.Station(), hospital.Patient(Trial::Ordinary), nullptr);
    const auto save = [&](const QString &outcome) {
        SignAs(u"NURSE2"_s);
        ExpectMessage(outcome);
        Click(window, u"cmdSaveReq"_s);
    };
    ExpectMessage(u"Please enter procedure to schedule."_s);
    Click(window, u"cmdSaveReq"_s);
    Type(window, u"txtOperation_1"_s, u"Angiography"_s);
    Type(window, u"txtRemarks"_s, u"Doctor's wish"_s);
    auto &day = Find<DateEdit>(window, u"dtpSchedule_0"_s);
    const QDate today = day.date();
    day.setDate(today.addDays(1));
    ExpectMessage(u"Please enter the time of "_s + DateText(today.addDays(1)));
    Click(window, u"cmdSaveReq"_s);
    day.setDate(today);
    Type(window, u"dtpSchedule_1"_s, u"1330"_s);    // less than an hour ago
    WhenAsked("frmTransaction_UserValidation", [](QWidget &dialog) { dialog.close(); });
    Click(window, u"cmdSaveReq"_s);
    Type(window, u"dtpSchedule_1"_s, u"0030"_s);
    ExpectMessage(u" 12:30:00 AM has passed."_s, Answer::No);
    Click(window, u"cmdSaveReq"_s);
    Find<DateEdit>(window, u"dtpSchedule_0"_s).setDate({2031, 3, 4});
    Find<TimeEdit>(window, u"dtpSchedule_1"_s).setTime({14, 5});
    ProveSave(hospital, window, [&] { save(u"Successfully saved schedule request."_s); });

    ClickRow(window, u"grdPending"_s, 0);
    Click(window, u"cmdEdit"_s);
    QVERIFY(NamedPatient(window).startsWith(u"ABESAMIS"));
    TypeKeys(window, u"Angioplasty"_s);
    save(u"Successfully updated schedule request."_s);
    ExpectMessage(u"Please select patient to schedule."_s);
    Click(window, u"cmdSaveReq"_s);

    const auto revoke = [&](const QString &outcome) {
        ClickRow(window, u"grdPending"_s, 0);
        ExpectMessage(
            u"revoke schedule request for patient ABESAMIS, MILAGROS GARCIA?\n\nAngioplasty\n03/04/2031 02:05:00 PM"_s);
        SignAs(u"NURSE2"_s, u"NO CONSENT GIVEN"_s);
        ExpectMessage(outcome);
        Click(window, u"cmdRevoke"_s);
    };
    ChangeBefore(hospital, u"SaveCLScheduleRequest"_s,
                 u"UPDATE SCHEDULE..tbCLSchedule SET RecordStatus = 'C' WHERE IDNum = '2600017'"_s);
    revoke(u"This request is no longer pending."_s);
    hospital.Station().database.watch = nullptr;
    revoke(u"Request successfully revoked."_s);
    QCOMPARE(Stored(hospital,
                    u"SELECT ScheduleDate, ProcedureName, Remarks, RequestBy, RecordStatus, RevokeBy, RevokeReason "
                    "FROM SCHEDULE..tbCLSchedule WHERE IDNum = ?"_s,
                    Trial::Ordinary),
             u"03/04/2031 02:05:00 PM|Angioplasty|Doctor's wish|NURSE2|R|NURSE2|NO CONSENT GIVEN"_s);
    const Row revoked = hospital.Row(u"SELECT RevokeDate FROM SCHEDULE..tbCLSchedule WHERE IDNum = '2600017'"_s);
    QVERIFY(qAbs(revoked.Moment(0).secsTo(hospital.Inside().Now())) < 300);

    WhenAsked("frmSearchCurrent", [](QWidget &search) { Choose(search, u"mshPatients"_s, 1); });
    Click(window, u"cmdSearchPatient"_s);
    QVERIFY(NamedPatient(window).contains(u"Adm. No. "_s + TextOf(window, u"txtID"_s) + u' '));
}

void TestSchedules::ACatheterisationKeepsItsHour()
{
    Hospital hospital;
    const auto listStart = [&hospital](const QString &dayAndStart) {
        hospital.Inside().Define(u"CREATE PROCEDURE LoadCLScheduleRequests @Kind varchar(1), @StationID varchar(6), "
                                 "@Day varchar(30), @ByDay varchar(1) AS SELECT StationID, RoomID, IDNum, PatientName, "
                                 "%1, ProcedureName, Remarks, RequestDate, RequestBy, TransNum, HospNum "
                                 "FROM SCHEDULE..CLRequests WHERE RecordStatus = ''"_s.arg(dayAndStart),
                                 u"SCHEDULE"_s);
    };
    listStart(u"ScheduleDate, '14:05:00.0000000' AS StartTime"_s);    // as a server gives a time without a date
    const Result pending = LoadPendingCathlabRequests(hospital.Station());
    QCOMPARE(pending.First().Text(CLColumn::Start), u"02:05:00 PM"_s);
    QCOMPARE(ToCathlabRequest(pending.First()).start.time(), QTime(14, 5));

    // One that cannot be read is entered anew
    listStart(u"'NEXT TUESDAY' AS ScheduleDate, 'TO FOLLOW' AS StartTime"_s);
    frmCathlabSched window(hospital.Station(), hospital.Patient(Trial::Ordinary), nullptr);
    ClickRow(window, u"grdPending"_s, 0);
    Click(window, u"cmdEdit"_s);
    Type(window, u"txtRemarks"_s, u"Fasting"_s);
    ExpectMessage(u"\"\" is no date."_s);
    Click(window, u"cmdSaveReq"_s);
    Type(window, u"dtpSchedule_0"_s, u"03/04/2031"_s);
    ExpectMessage(u"\"\" is no time."_s);
    Click(window, u"cmdSaveReq"_s);
    Type(window, u"dtpSchedule_1"_s, u"1405"_s);
    SignAs(u"NURSE2"_s);
    ExpectMessage(u"Successfully updated schedule request."_s);
    Click(window, u"cmdSaveReq"_s);
    QCOMPARE(Stored(hospital, u"SELECT ScheduleDate FROM SCHEDULE..tbCLSchedule WHERE Remarks = 'Fasting'"_s),
             u"03/04/2031 02:05:00 PM"_s);
}

// Select, pressed in place of Search, must not take the first of all patients
void TestSchedules::BooksThePatientWhoseNameWasTyped()
{
    Hospital hospital;
    const Patient patient = hospital.Patient(Trial::ForDischarge);
    frmCathlabSched window(hospital.Station(), hospital.Patient(Trial::Ordinary), nullptr);
    window.show();
    WhenAsked("frmSearchCurrent", [&](QWidget &search) {
        Click(search, u"cmdSelect"_s);
        QVERIFY(search.isVisible());
        Type(search, u"txtSearch"_s, u"carino, s"_s);
        Click(search, u"cmdSelect"_s);
        QVERIFY(search.isVisible());
        Click(search, u"cmdSelect"_s);
    });
    Click(window, u"cmdSearchPatient"_s);
    QCOMPARE(TextOf(window, u"txtID"_s), patient.admission);

    QString second;
    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbMaster SET MiddleName = 'M' WHERE LastName = 'MAGSINO'"_s);
    WhenAsked("frmSearchCurrent", [&](QWidget &search) {
        ExpectMessage(u"Several rows match \"M\""_s);    // and a middle name is not meant
        TypeKeys(search, u"m\n\n"_s);
        QVERIFY(search.isVisible());
        Press(search, Qt::Key_Down);
        Press(search, Qt::Key_Down);
        second = Find<ListGrid>(search, u"mshPatients"_s).Record(1).Trimmed(u"IDNum");
        Press(search, Qt::Key_Return);
    });
    Find(window, u"cmdSearchPatient"_s)->setFocus();
    Press(window, Qt::Key_Return);
    QCOMPARE(TextOf(window, u"txtID"_s), second);
    TypeKeys(window, u"Pacemaker"_s);
    QCOMPARE(TextOf(window, u"txtOperation_1"_s), u"Pacemaker"_s);
}

void TestSchedules::WhatTheCathlabConfirmedStays()
{
    Hospital hospital;
    frmPatientList census(hospital.Station());
    WhenAsked<frmCathlabSched>([&](QWidget &window) {
        ClickRow(window, u"grdPending"_s, 0);
        Click(window, u"cmdEdit"_s);
        QCOMPARE(TextOf(window, u"txtID"_s), u"2600039"_s);
        hospital.Inside().Query(u"UPDATE SCHEDULE..tbCLSchedule SET RecordStatus = 'C' WHERE IDNum = '2600039'"_s);
        SignAs(u"NURSE2"_s);
        ExpectMessage(u"This request is no longer pending."_s);
        Click(window, u"cmdSaveReq"_s);
        Click(window, u"cmdCancel"_s);

        const QDate tomorrow = hospital.Inside().Now().date().addDays(1);
        const QString schedule
            = u"3W 317 2600030 NATIVIDAD, ISIDRO SANTOS %1 09:00:00 AM CORONARY ANGIOGRAPHY"_s.arg(DateText(tomorrow));
        ExpectReport({u"Currently Confined"_s, schedule, u"YABUT"_s}, {u"FRANCISCO"_s});
        Click(window, u"cmdPrint"_s);
        Click(window, u"optConfirmed_1"_s);
        QCOMPARE(Find<ListGrid>(window, u"grdConfirmed"_s).Count(), 0);
        Find<DateEdit>(window, u"dtpDateConfirmed"_s).setDate(tomorrow);
        ExpectReport({schedule}, {u"YABUT"_s, u"Currently Confined"_s});
        Click(window, u"cmdPrint"_s);
        ExpectMessage(u"Are you sure you want to leave Cathlab schedule entry?"_s, Answer::No);
        Click(window, u"cmdClose"_s);
        Press(window, Qt::Key_Escape);
    });
    RightClick(census, u"mshPxList"_s, 0, [](QMenu &menu) { Pick(menu, u"mnuCLSched"_s); });
}

void TestSchedules::HemodialysisIsNotifiedOnce()
{
    Hospital hospital;
    hospital.SetClock(evening);
    frmNotificationforHemodialysis window(hospital.Station(), hospital.Patient(Trial::Ordinary), nullptr);
    ExpectMessage(
        u"Please enter Transaction Type.\nPlease enter Duration.\nPlease enter Type of Access.\nPlease enter Dialyzate."_s);
    Click(window, u"cmdOption_0"_s);
    for (const auto &[box, text] : QList<std::pair<QString, QString>>{{u"cboDuration"_s, u"4"_s},
                                                                      {u"cboDialyzate"_s, u"Bicarb"_s},
                                                                      {u"cboHeparin"_s, u"LMWH/dose"_s},
                                                                      {u"cboBFR"_s, u"250"_s},
                                                                      {u"cboDFR"_s, u"500"_s},
                                                                      {u"txtOthers"_s, u"On oxygen"_s}})
        Type(window, box, text);
    Find(window, u"txtDiagnosis"_s)->setFocus();
    TypeKeys(window, u"shock\n"_s);
    Find<QComboBox>(window, u"cboAccessType"_s).setCurrentIndex(3);
    for (const QString &option : {u"optLevel_1"_s, u"optTreatment_2"_s, u"optTransaction_0"_s})
        Click(window, option);
    TypeDoctor(window, u"txtConsultant"_s, u"txtName"_s, u"D006\n"_s);
    TypeDoctor(window, u"txtResident"_s, u"txtName"_s, u"D018\n"_s);
    const auto pickDialyzer = [&] {
        WhenAsked("frmSearch", [](QWidget &list) { Choose(list, u"mshResult"_s, 0); });
        Click(window, u"cmdDialyzer"_s);
    };
    Find(window, u"txtDialyzer_0"_s)->setFocus();
    WhenAsked("frmSearch", [](QWidget &list) { TypeKeys(list, u"\n"_s); });
    TypeKeys(window, u"\n"_s);
    QCOMPARE(TextOf(window, u"txtDialyzer_1"_s), QString());
    Find(window, u"txtDialyzer_0"_s)->setFocus();
    WhenAsked("frmSearch", [](QWidget &list) { TypeKeys(list, u"\n"_s); });
    TypeKeys(window, u"HF18\n"_s);
    QCOMPARE(TextOf(window, u"txtDialyzer_1"_s), u"HF18"_s);
    pickDialyzer();
    const QString dialyzer = TextOf(window, u"txtDialyzer_0"_s);
    Type(window, u"txtDialyzer_0"_s, {});
    TypeKeys(window, dialyzer.chopped(1));
    ExpectMessage(u"Please enter Protamine Sulfate.\nPlease choose Dialyzer."_s);
    Click(window, u"cmdOption_0"_s);
    TypeKeys(window, u"None"_s);
    Find(window, u"txtDialyzer_0"_s)->setFocus();
    WhenAsked("frmSearch", [](QWidget &list) { TypeKeys(list, u"\n"_s); });
    TypeKeys(window, u"\n"_s);
    QCOMPARE(TextOf(window, u"txtDialyzer_0"_s), dialyzer);
    Type(window, u"dtpHemo_0"_s, u"12/04"_s);
    Type(window, u"dtpHemo_1"_s, u"2215"_s);
    ExpectMessage(u"12/04/2031 10:15:00 PM has passed."_s);    // an emergency
    WhenAsked("frmTransaction_UserValidation", [](QWidget &dialog) { dialog.close(); });
    Click(window, u"cmdOption_0"_s);
    Type(window, u"dtpHemo_0"_s, u"12/05"_s);
    Type(window, u"dtpHemo_1"_s, u"0020"_s);

    // Another station is quicker while she signs
    const QString move = u"UPDATE HEMODIALYSIS..tbHemo_Communication SET IDNum = ?"_s;
    WhenAsked("frmTransaction_UserValidation", [&](QWidget &dialog) {
        hospital.Inside().Query(move, Trial::Ordinary);
        LogInAs(u"NURSE2"_s)(dialog);
    });
    ExpectMessage(u"and it is Pending."_s);
    Click(window, u"cmdOption_0"_s);
    hospital.Inside().Query(move, Trial::CashBasis);

    ProveSave(hospital, window, [&] {
        SignAs(u"NURSE2"_s);
        ExpectMessage(u"Notification for Hemodialysis saved."_s);
        Click(window, u"cmdOption_0"_s);
    });
    const QString own = u"SELECT %1 FROM HEMODIALYSIS..tbHemo_Communication WHERE IDNum = '2600017'"_s;
    QCOMPARE(
        Stored(
            hospital,
            own.arg(u"HospNum, Ward, RoomID, PatientClass, Duration, AccessType, DialyzerID, ConsultantID, FellowID, "
                    "Diagnosis, Dialyzate, Heparin, Others, Protamine, TransactionType, PatientType, Treatment, "
                    "Priority, BFR, DFR, UserID"_s)),
        u"410017|3W|301|P|4|Femoral catheter|HF14|D006|D018|DENGUE FEVER WITH WARNING SIGNS shock|Bicarb|LMWH/dose|On oxygen|None|0|I|2|1|250|500|NURSE2"_s);
    const QDateTime dialysis = hospital.Row(own.arg(u"DialysisDate"_s)).Moment(0);
    QVERIFY(qAbs(hospital.Row(own.arg(u"Transdate"_s)).Moment(0).secsTo(dialysis) - 3600) < 300);

    // The station's list names the patient of the notice, not the one of the window
    frmNotificationforHemodialysis again(hospital.Station(), hospital.Patient(Trial::CashBasis), nullptr);
    Click(again, u"cmdList"_s);
    QCOMPARE(TextOf(again, u"lblList"_s), u"List of Notification for Hemodialysis: all patients of 3 West Medical"_s);
    ExpectMessage(u"Are you sure you want to revoke this request?\n\nABESAMIS, MILAGROS GARCIA ( 2600017 )"_s);
    WhenAsked("frmTransaction_UserValidation", [](QWidget &dialog) {
        QVERIFY(NamedPatient(dialog).contains(u"ABESAMIS"));
        LogInAs(u"NURSE2"_s)(dialog);
    });
    ExpectMessage(u"Request successfully revoked."_s);
    auto &list = Find<ListGrid>(again, u"mshflexLsitHemodialysis"_s);
    QTRY_COMPARE(list.visibleRegion().boundingRect().height(), list.height());
    Choose(again, u"mshflexLsitHemodialysis"_s, 0);
    QCOMPARE(Stored(hospital, own.arg(u"RecordStatus"_s)), u"R"_s);
    list.setFocus();
    TypeKeys(again, u"\n"_s);    // one Enter too many asks to revoke nobody else's

    // Here the unit closes it before she chooses its row
    const QString set = u"UPDATE HEMODIALYSIS..tbHemo_Communication SET RecordStatus = ? WHERE IDNum = ?"_s;
    hospital.Inside().Query(set, u""_s, Trial::Ordinary);
    Click(again, u"cmdList"_s);
    Click(again, u"cmdList"_s);
    hospital.Inside().Query(set, u"X"_s, Trial::Ordinary);
    ExpectMessage(u"Are you sure you want to revoke this request?"_s);
    SignAs(u"NURSE2"_s);
    ExpectMessage(u"This notification is no longer pending. Nothing was revoked."_s);
    Choose(again, u"mshflexLsitHemodialysis"_s, 0);
    QCOMPARE(Stored(hospital, own.arg(u"RecordStatus"_s)), u"X"_s);
    QCOMPARE(Stored(hospital,
                    u"SELECT Idnum, UserID FROM STATION..tbStationLogs WHERE Remarks = 'Revoked Hemo Notification'"_s),
             u"2600017|NURSE2"_s);

    hospital.Inside().Query(set, u""_s, Trial::Ordinary);
    hospital.Inside().Query(u"INSERT INTO HEMODIALYSIS..tbHemo_Communication (HospNum, IDNum, Ward) "
                            "SELECT HospNum, IDNum, '3W' FROM PATIENT_DATA..tbPatient WHERE IDNum = ?"_s,
                            Trial::CashBasis);
    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbMaster SET LastName = 'VERGARA'"_s);
    Click(again, u"cmdList"_s);
    Click(again, u"cmdList"_s);
    list.setFocus();
    ExpectMessage(u"Several rows match \"vergara\""_s);
    TypeKeys(again, u"vergara\n"_s);
    Click(again, u"cmdOption_1"_s);
}

void TestSchedules::RehabilitationInTheDoctorsWords()
{
    Hospital hospital;
    frmPTRequestEntry window(hospital.Station(), hospital.Patient(withRehabilitation), nullptr);
    ExpectMessage(u"Please provide requesting doctor."_s);
    Click(window, u"Command1_0"_s);
    TypeKeys(window, u"0\tdr. uy"_s);
    ExpectMessage(u"Please provide remarks written by requesting doctor."_s);
    Click(window, u"Command1_0"_s);
    TypeKeys(window, u"Parkinson's\tgait"_s);
    ProveSave(hospital, window, [&] {
        SignAs(u"NURSE2"_s);
        ExpectMessage(u"PT request successfully saved."_s);
        Click(window, u"Command1_0"_s);
    });

    const auto revoke = [&](int row, const QString &outcome) {
        ClickRow(window, u"mshflexList"_s, row);
        SignAs(u"NURSE2"_s);
        ExpectMessage(outcome);
        Click(window, u"cmdRevoke"_s);
    };
    hospital.Inside().Query(u"UPDATE STATION..tbNursePTRequestLink SET Status = 'X' WHERE RequestDocID = 'D007'"_s);
    revoke(1, u"already processed by Rehabilitation Medicine."_s);
    ChangeBefore(hospital, u"UPDATE STATION..tbNursePTRequestLink"_s,
                 u"UPDATE STATION..tbNursePTRequestLink SET Status = 'X' WHERE RequestDocID = '0'"_s);
    revoke(0, u"already processed by Rehabilitation Medicine."_s);
    hospital.Station().database.watch = nullptr;
    FailOn(hospital.Station(), u"Quorvin_WriteStationLog"_s);
    revoke(0, u"Item was successfully canceled."_s);    // with or without the log
    hospital.Station().database.watch = nullptr;
    hospital.Inside().Query(u"UPDATE STATION..tbNursePTRequestLink SET Status = 'P' WHERE RequestDocID = '0'"_s);
    Click(window, u"Command1_6"_s);
    revoke(0, u"Item was successfully canceled."_s);
    QCOMPARE(
        Stored(hospital,
               u"SELECT IDNum, NurseID, Remarks, Status FROM STATION..tbNursePTRequestLink WHERE RequestDocID = '0'"_s),
        u"2600035|NURSE2|Parkinson's gait Requesting MD: DR. UY|C"_s);
    QCOMPARE(Find<ListGrid>(window, u"mshflexList"_s).Record(0).Text(u"Revoked By"), u"NURSE2"_s);
    ClickRow(window, u"mshflexList"_s, 0);
    ExpectMessage(u"Sorry, this item is already canceled."_s);
    Click(window, u"cmdRevoke"_s);

    TypeDoctor(window, u"txtRequestingDoctor"_s, u"txtCode"_s, u"d002\n"_s);
    Type(window, u"txtRemarks"_s, u"Sitting balance"_s);
    ChangeAtCommit(hospital,
                   u"INSERT INTO STATION..tbClearedDepartments (IDNum, RevenueID, ClearDate) "
                   "VALUES ('2600035', 'PT', GETDATE())"_s);
    SignAs(u"NURSE2"_s);
    ExpectMessage(u"Patient is already cleared by"_s);
    Click(window, u"Command1_0"_s);
    QCOMPARE(TextOf(window, u"txtRemarks"_s), u"Sitting balance"_s);
    hospital.Inside().Query(u"DELETE FROM STATION..tbClearedDepartments WHERE IDNum = '2600035'"_s);
    SignAs(u"NURSE2"_s);
    ExpectMessage(u"PT request successfully saved."_s);
    Click(window, u"Command1_0"_s);
    QCOMPARE(
        Stored(hospital, u"SELECT Remarks, Status FROM STATION..tbNursePTRequestLink WHERE RequestDocID = 'D002'"_s),
        u"Sitting balance|P"_s);
}

void TestSchedules::TheDepartmentsAnswer()
{
    Hospital hospital;
    const QDateTime now = hospital.Inside().Now();
    hospital.Inside().Query(
        u"INSERT INTO SCHEDULE..tbORScheduleDetails (IDNum, ScheduleDate, SpecialStart, ProcedureName, RecordStatus, RequestDate) "
        "VALUES (?, ?, 'On Call AM', 'BIOPSY', '', GETDATE())"_s,
        Trial::Ordinary, now.date().addDays(1).startOfDay());
    hospital.SetClock(now.addDays(1).addSecs(-now.time().msecsSinceStartOfDay() / 1000 + 600));
    hospital.Inside().Call(u"TRIAL..PlayDepartments"_s);
    const Row booked = hospital.Row(
        u"SELECT RoomName, ScheduleDate FROM SCHEDULE..tbORScheduleDetails WHERE ProcedureName = 'BIOPSY'"_s);
    QCOMPARE(booked.Text(0), u"OR 2"_s);    // the first is taken then
    QCOMPARE(booked.Moment(1).time(), QTime(8, 0));
    QCOMPARE(
        Stored(
            hospital,
            u"SELECT (SELECT COUNT(*) FROM SCHEDULE..ConfirmedSchedules WHERE [Adm. No.] IN ('2600017', '2600039')), "
            "(SELECT COUNT(*) FROM HEMODIALYSIS..tbHemo_Communication WHERE RecordStatus = ''), "
            "(SELECT COUNT(*) FROM STATION..tbNursePTRequestLink WHERE Status = 'P')"_s),
        u"2|0|0"_s);
}

QTEST_MAIN(TestSchedules)
#include "TestSchedules.moc"
