#include "Paper.h"
#include "Signing.h"
#include "nursing/codeblue/frmAddCodeBlue.h"
#include "nursing/codeblue/frmCodeBlue.h"
#include "platform/boxes/DateEdits.h"

#include <QTest>

namespace {

const QString events = u"FROM STATION..tbNurseCodeBlue"_s;

QString Newest(Hospital &hospital, const QString &column)
{
    return hospital.Value(u"SELECT TOP 1 %1 %2 ORDER BY SequenceNo DESC"_s.arg(column, events));
}

}

class TestCodeBlue : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }
    void LogsAnEventOnce();
    void CorrectsTheEventThatWasPicked();
    void StaysOnTheEventThatWasCorrected();
    void ComposesTheRemarkFromItsOwnBoxes();
};

void TestCodeBlue::LogsAnEventOnce()
{
    Hospital hospital;
    hospital.SetClock({QDate(2031, 3, 4), QTime(21, 5, 9)});
    const Patient patient = hospital.Patient(Trial::Ordinary);
    frmCodeBlue log(hospital.Station(u"4E"_s, u"NURSE2"_s), patient, nullptr);
    ExpectMessage(u"Sorry, no record selected for editing."_s);
    Click(log, u"cmdEdit"_s);
    ExpectReport({patient.name, u"No code blue is logged."_s});
    Click(log, u"cmdPrint"_s);

    Click(log, u"cmdNew"_s);
    Type(log, u"txtRemarks"_s, u"Didn't breathe\nRevived"_s);
    hospital.SetClock({QDate(2031, 3, 4), QTime(21, 40)});    // which is no longer the event's time
    ProveSave(hospital, log, [&] {
        SignAs(u"HEAD1"_s);
        ExpectMessage(u"Successfully added new record."_s);
        Click(log, u"cmdSave"_s);
    });
    QCOMPARE(hospital.Value(u"SELECT COUNT(*) %1 WHERE IDNum = ?"_s.arg(events), patient.admission), u"1"_s);
    QCOMPARE(LastLog(hospital),
             u"2600017 HEAD1 NEW CODE BLUE: %1:Didn't breathe\r\nRevived"_s.arg(Newest(hospital, u"SequenceNo"_s)));
    ExpectReport({u"03/04/2031 09:05:09 PM 3 West Medical 301 Didn't breathe Revived Villareal, Consuelo"_s});
    Click(log, u"cmdPrint"_s);
}

void TestCodeBlue::CorrectsTheEventThatWasPicked()
{
    Hospital hospital;
    hospital.Inside().Query(u"UPDATE STATION..tbNurseCodeBlue SET Remarks = ? WHERE SequenceNo = 1"_s,
                            u"one\ntwo\r\nthree "_s);
    const auto first = [&] {
        return hospital.Value(
            u"SELECT Remarks + CONVERT(varchar(30), EventDate, 120) %1 WHERE SequenceNo = 1"_s.arg(events));
    };
    const QString before = first();
    frmCodeBlue log(hospital.Station(), hospital.Patient(Trial::Expired), nullptr);
    ClickRow(log, u"grdCodeBlue"_s, 1);
    Click(log, u"cmdEdit"_s);
    ProveSave(hospital, log, [&] {
        SignAs(u"NURSE1"_s);
        ExpectMessage(u"Successfully updated record."_s);
        Click(log, u"cmdSave"_s);
    });
    QCOMPARE(first(), before);
    QVERIFY(LastLog(hospital).startsWith(u"2600021 NURSE1 UPDATE CODE BLUE: 1:one"_s));

    ClickRow(log, u"grdCodeBlue"_s, 0);
    Click(log, u"cmdEdit"_s);
    hospital.SetClock({QDate(2031, 3, 4), QTime(21, 0)});
    Find<DateEdit>(log, u"dtpDate"_s).setDate({2031, 3, 4});
    Find<TimeEdit>(log, u"dtpTime"_s).setTime({20, 30, 5});
    SignAs(u"HEAD1"_s);
    ExpectMessage(u"Successfully updated record."_s);
    Click(log, u"cmdSave"_s);
    QCOMPARE(hospital.Value(
                 u"SELECT CONVERT(varchar(30), EventDate, 120) + ' ' + UserID %1 WHERE SequenceNo = 2"_s.arg(events)),
             u"2031-03-04 20:30:05 NURSE2"_s);

    const auto deleteNewest = [&](QWidget &window) {
        ClickRow(window, u"grdCodeBlue"_s, 0);
        ExpectMessage(u"Are you sure to delete this code blue history?"_s);
        SignAs(u"NURSE1"_s);
        ExpectMessage(u"Successfully deleted record."_s);
        Click(window, u"cmdDelete"_s);
        QVERIFY(LastLog(hospital).startsWith(u"2600021 NURSE1 DELETE CODE BLUE: 2:Asystole."_s));
    };
    ClickRow(log, u"grdCodeBlue"_s, 0);
    Click(log, u"cmdEdit"_s);
    Type(log, u"txtRemarks"_s, u"Meant for the deleted one"_s);
    QVERIFY(!Find(log, u"cmdDelete"_s)->isEnabled());
    frmCodeBlue other(hospital.Station(), hospital.Patient(Trial::Expired), nullptr);
    deleteNewest(other);
    other.close();
    SignAs(u"NURSE1"_s);
    ExpectMessage(u"Nothing was saved"_s);
    Click(log, u"cmdSave"_s);
    QCOMPARE(first(), before);
    QCOMPARE(TextOf(log, u"txtRemarks"_s), u"Meant for the deleted one"_s);
}

// Or a Delete that follows would take another one
void TestCodeBlue::StaysOnTheEventThatWasCorrected()
{
    Hospital hospital;
    const Patient patient = hospital.Patient(Trial::Expired);
    frmCodeBlue log(hospital.Station(), patient, nullptr);
    ClickRow(log, u"grdCodeBlue"_s, 1);
    Click(log, u"cmdEdit"_s);
    Type(log, u"txtRemarks"_s, u"Logged twice"_s);
    SignAs(u"NURSE1"_s);
    ExpectMessage(u"Successfully updated record."_s);
    Click(log, u"cmdSave"_s);

    const auto deleteMarked = [&](const QString &remarks) {
        ExpectMessage(u'\n' + remarks);
        SignAs(u"NURSE1"_s);
        ExpectMessage(u"Successfully deleted record."_s);
        Click(log, u"cmdDelete"_s);
        return LastLog(hospital);
    };
    QCOMPARE(deleteMarked(u"Logged twice"_s), u"2600021 NURSE1 DELETE CODE BLUE: 1:Logged twice"_s);

    Click(log, u"cmdNew"_s);
    Find<DateEdit>(log, u"dtpDate"_s).setDate(patient.FirstRecordDay());    // before the one that is left
    Find<TimeEdit>(log, u"dtpTime"_s).setTime({20, 30});
    Type(log, u"txtRemarks"_s, u"For another patient"_s);
    SignAs(u"NURSE1"_s);
    ExpectMessage(u"Successfully added new record."_s);
    Click(log, u"cmdSave"_s);
    QVERIFY(deleteMarked(u"For another patient"_s).endsWith(u":For another patient"_s));
}

void TestCodeBlue::ComposesTheRemarkFromItsOwnBoxes()
{
    const struct {
        QString button;
        QStringList options;
        QString others, remarks, stored;
    } steps[] = {
        {u"cmdNew"_s, {u"Option1_3"_s, u"Option1_2"_s}, u"hidden"_s, u"a"_s, u"Expired , Remarks: a"_s},
        {u"cmdEdit"_s, {}, {}, {}, u"Expired , Remarks: a"_s},
        {u"cmdEdit"_s, {u"Option1_1"_s}, {}, {}, u"Revived , Remarks: a"_s},
        {u"cmdNew"_s, {u"Option1_3"_s}, {}, {}, u" , Remarks: "_s},
        {u"cmdNew"_s, {u"Option1_3"_s}, u"To ICU"_s, u"b"_s, u" To ICU  Remarks: b"_s},
        {u"cmdEdit"_s, {u"Option1_0"_s}, {}, {}, u"CPR Stopped , Remarks: b"_s},
        {u"cmdNew"_s, {u"Option1_1"_s}, u"At 0215"_s, {}, u"Revived , Remarks: At 0215"_s},    // typed on
    };
    Hospital hospital;
    hospital.Set(u"NURSEShowRadioButtonCodeBlueLogs"_s, u"1"_s);
    frmCodeBlue log(hospital.Station(), hospital.Patient(Trial::Ordinary), nullptr);
    QDateTime now(QDate(2031, 3, 4), QTime(1, 0)), attended;
    for (const auto &step : steps) {
        hospital.SetClock(now = now.addSecs(3600));
        attended = step.button == u"cmdNew" ? now : attended;
        WhenAsked<frmAddCodeBlue>([&](QWidget &dialog) {
            for (const QString &option : step.options) {
                Click(dialog, option);
                if (option == step.options.first())
                    TypeKeys(dialog, step.others);
            }
            if (!step.remarks.isEmpty())
                Type(dialog, u"txtRemarks"_s, step.remarks);
            DeclineToSign();
            Click(dialog, u"cmdSave_0"_s);
            QVERIFY(dialog.isVisible());
            SignAs(u"NURSE1"_s);
            ExpectMessage(u"Successfully"_s);
            QTest::keyClick(dialog.windowHandle(), Qt::Key_S, Qt::AltModifier);
        });
        Click(log, step.button);
        QCOMPARE(Newest(hospital, u"Remarks"_s), step.stored);
        QCOMPARE(Newest(hospital, u"DATEPART(hour, EventDate)"_s).toInt(), attended.time().hour());
    }
    QCOMPARE(hospital.Value(u"SELECT COUNT(*) FROM STATION..tbStationLogs WHERE Remarks LIKE '%CODE BLUE%'"_s), u"3"_s);
}

QTEST_MAIN(TestCodeBlue)
#include "TestCodeBlue.moc"
