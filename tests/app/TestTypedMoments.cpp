#include "Hospital.h"
#include "Nurse.h"
#include "chart/notes/NursesNotesPage.h"
#include "chart/vitals/VitalSignsPage.h"
#include "components/results/frmCBGResult.h"
#include "dialogs/frmReportDate.h"
#include "discharge/frmHAMA.h"
#include "discharge/order/frmHBPSCaseRate.h"
#include "discharge/papers/frmDCRInstructionMedicationSheet.h"
#include "meds/frmAdministeredMeds.h"
#include "nursing/codeblue/frmAddCodeBlue.h"
#include "nursing/level/frmLevelCare.h"
#include "orders/schedules/OperationSchedulePage.h"
#include "orders/schedules/frmCathlabSched.h"
#include "orders/schedules/frmNotificationforHemodialysis.h"
#include "platform/boxes/DateEdits.h"
#include "platform/text/Formats.h"
#include "startup/frmUserLogs.h"

#include <QComboBox>
#include <QLineEdit>
#include <QTest>

namespace {

const QString admission = Trial::WithResults;

// A window that can be saved, with its boxes for a moment, or for a day alone
struct Place {
    std::function<std::unique_ptr<QWidget>(Station &, const Patient &)> open;
    QString date, time, save;
};

template <typename Opened, typename... Arguments>
auto Open(Arguments... arguments)
{
    return [=](Station &station, const Patient &patient) -> std::unique_ptr<QWidget> {
        return std::make_unique<Opened>(station, patient, arguments..., nullptr);
    };
}

template <typename Page>
auto OpenPage(const std::function<void(QWidget &)> &fill = [](QWidget &) {})
{
    return [fill](Station &station, const Patient &patient) -> std::unique_ptr<QWidget> {
        auto page = std::make_unique<Page>(station, patient, ChartPage::Editable, nullptr);
        page->Load();
        fill(*page);
        return page;
    };
}

void FillReading(QWidget &page)
{
    for (const auto &[box, text] : {std::pair(u"txtBloodPressure_0"_s, u"120"_s),
                                    {u"txtBloodPressure_1"_s, u"80"_s},
                                    {u"txtTemperature"_s, u"37"_s},
                                    {u"txtRespiratoryrate"_s, u"18"_s}})
        Type(page, box, text);
    Find<QComboBox>(page, u"cmbProfile"_s).setCurrentIndex(1);
}

void FillNote(QWidget &page)
{
    Type(page, u"txtNotesEntry"_s, u"Asleep."_s);
}

std::unique_ptr<QWidget> OpenDose(Station &station, const Patient &patient)
{
    auto window = std::make_unique<frmAdministeredMeds>(station, patient, ActingUser{u"NURSE1"_s, {}, {}}, nullptr);
    ClickRow(*window, u"mshFlexList"_s, 2);
    Type(*window, u"txtQuantity"_s, u"1"_s);
    return window;
}

std::unique_ptr<QWidget> OpenOrderDate(Station &station, const Patient &patient)
{
    auto window = OpenDose(station, patient);
    Click(*window, u"chkOrder"_s);
    return window;
}

std::unique_ptr<QWidget> OpenOperated(Station &station, const Patient &patient)
{
    auto window = std::make_unique<frmHBPSCaseRate>(station, patient, u"NURSE1"_s, nullptr);
    Click(*window, u"optWithOperation_0"_s);
    return window;
}

std::unique_ptr<QWidget> OpenSheet(Station &station, const Patient &patient)
{
    return std::make_unique<frmDCRInstructionMedicationSheet>(station, SheetOpener::CaseRateOrder, patient.admission,
                                                              nullptr);
}

auto OpenStoredCodeBlue(const QDateTime &attended)
{
    return Open<frmAddCodeBlue>(CodeBlueEvent{.sequence = u"1"_s, .attended = attended});
}

auto OpenReportDate(DateEdit::Unit unit)
{
    return [=](Station &station, const Patient &) -> std::unique_ptr<QWidget> {
        return std::make_unique<frmReportDate>(station, unit, QDate(), nullptr);
    };
}

std::unique_ptr<QWidget> OpenUserLogs(Station &station, const Patient &)
{
    return std::make_unique<frmUserLogs>(station, nullptr);
}

// Where something has happened
const QHash<QString, Place> &Records()
{
    static const QHash<QString, Place> places{
        {u"vital signs"_s,
         {OpenPage<VitalSignsPage>(FillReading), u"dtpVitalSigns_0"_s, u"dtpVitalSigns_1"_s, u"cmdSaveVitalSign"_s}},
        {u"note"_s, {OpenPage<NursesNotesPage>(FillNote), u"dtpNotes_0"_s, u"dtpNotes_1"_s, u"cmdSaveNotes_0"_s}},
        {u"glucose"_s, {Open<frmCBGResult>(u"CBG1"_s), u"dtpDPerformed"_s, u"dtpTPerformed"_s, u"cmdSave"_s}},
        {u"code blue"_s, {Open<frmAddCodeBlue>(CodeBlueEvent()), u"dtpDate"_s, u"dtpTime"_s, u"cmdSave_0"_s}},
        {u"HAMA"_s, {Open<frmHAMA>(), u"dtpDate"_s, u"dtpTime"_s, u"cmdButton_0"_s}},
        {u"dose"_s, {OpenDose, u"dtpADM"_s, u"dtpADMTime"_s, u"cmdOption_0"_s}},
        {u"operated"_s, {OpenOperated, u"dtpOperation"_s, u"dtpOperTime"_s, u"Command1_0"_s}},
        {u"code blue before midnight"_s,
         {OpenStoredCodeBlue({{2026, 12, 31}, {23, 58}}), u"dtpDate"_s, u"dtpTime"_s, u"cmdSave_0"_s}},
        {u"code blue after midnight"_s,
         {OpenStoredCodeBlue({{2027, 1, 1}, {0, 10}}), u"dtpDate"_s, u"dtpTime"_s, u"cmdSave_0"_s}},
        {u"doctor's order"_s, {OpenOrderDate, u"dtpOrder"_s, u"dtpOrderTime"_s, u"cmdUpdate"_s}},
    };
    return places;
}

// Where something is planned, or only a day is told
const QHash<QString, Place> &OtherPlaces()
{
    static const QHash<QString, Place> places{
        {u"operation"_s, {OpenPage<OperationSchedulePage>(), u"dtpSchedule_0"_s, u"cboStartTime"_s, {}}},
        {u"catheterisation"_s, {Open<frmCathlabSched>(), u"dtpSchedule_0"_s, u"dtpSchedule_1"_s, {}}},
        {u"hemodialysis"_s, {Open<frmNotificationforHemodialysis>(), u"dtpHemo_0"_s, u"dtpHemo_1"_s, {}}},
        {u"return to the clinic"_s, {OpenSheet, u"dtpFollowUp"_s, {}, {}}},
        {u"level of care"_s, {Open<frmLevelCare>(), u"dtpTransdate"_s, {}, u"cmdSave"_s}},
        {u"report of a day"_s, {OpenReportDate(DateEdit::Unit::Day), u"dtpDate"_s, {}, {}}},
        {u"report of a month"_s, {OpenReportDate(DateEdit::Unit::Month), u"dtpDate"_s, {}, {}}},
        {u"user logs"_s, {OpenUserLogs, u"dtpFrom"_s, {}, {}}},
        {u"end of user logs"_s, {OpenUserLogs, u"dtpTo"_s, {}, {}}},
    };
    return places;
}

Place PlaceOf(const QString &name)
{
    return Records().contains(name) ? Records().value(name) : OtherPlaces().value(name);
}

// "<" and ">" are the keys Left and Right, and "^" is Shift+Tab
void TypeInto(QWidget &window, const QString &box, const QString &keys)
{
    window.show();
    QVERIFY(QTest::qWaitForWindowActive(&window));
    Find(window, box)->setFocus(Qt::TabFocusReason);
    for (const QChar key : keys) {
        if (key == u'<' || key == u'>')
            Press(window, key == u'<' ? Qt::Key_Left : Qt::Key_Right);
        else if (key == u'^')
            Press(window, Qt::Key_Backtab, Qt::ShiftModifier);
        else
            TypeKeys(window, key);
    }
}

QString ShownIn(QWidget &window, const QString &box)
{
    if (const auto *list = qobject_cast<QComboBox *>(Find(window, box)))
        return list->currentText();
    return Find<MomentEdit>(window, box).text();
}

}

// What a nurse means by the time or date that she types, at any hour, in the boxes of every window
class TestTypedMoments : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void initTestCase()
    {
        m_hospital = std::make_unique<Hospital>();
        m_hospital->Set(u"HideCaseRateOptions"_s, u"1"_s);    // which shows when the patient was operated
    }
    void cleanup() { CheckExpectations(); }
    void cleanupTestCase() { m_hospital.reset(); }
    void Typings_data();
    void Typings();
    void WhatHasHappenedIsNotStillToCome_data();
    void WhatHasHappenedIsNotStillToCome();
    void IsRecordedWhereItBelongs_data();
    void IsRecordedWhereItBelongs();
    void TheClockHasGoneOnWhereSheReturns();

private:
    std::unique_ptr<QWidget> OpenAt(const Place &place, const QString &clock)
    {
        m_hospital->SetClock(*ParseDateTime(clock));
        return place.open(m_hospital->Station(), m_hospital->Patient(admission));
    }

    std::unique_ptr<Hospital> m_hospital;
};

void TestTypedMoments::Typings_data()
{
    QTest::addColumn<QString>("place");
    QTest::addColumn<QString>("clock");
    QTest::addColumn<QString>("keys");    // from the date on; "\t" leads to the time
    QTest::addColumn<QString>("read");
    const QString afternoon = u"12/27/2026 03:10:29 PM"_s, morning = u"12/27/2026 04:06:29 AM"_s;
    const QString lastDays = u"12/30/2026 11:58:00 PM"_s, newYear = u"01/01/2027 12:10:00 AM"_s;
    const QList<QStringList> rows{
        {u"dose"_s, afternoon, u"12/26\t0700"_s, u"12/26/2026 07:00:00 AM"_s},
        {u"dose"_s, afternoon, u"12/26\t1000"_s, u"12/26/2026 10:00:00 AM"_s},
        {u"dose"_s, afternoon, u"\t2:30"_s, u"12/27/2026 02:30:00 PM"_s},
        {u"dose"_s, morning, u"\t7"_s, u"12/27/2026 07:00:00 AM"_s},
        {u"dose"_s, morning, u"\t>05"_s, u"12/27/2026 04:05:00 AM"_s},
        {u"dose"_s, morning, u"\t3>45<2"_s, u"12/27/2026 02:45:00 AM"_s},
        {u"dose"_s, morning, u"\t12"_s, u"12/27/2026 12:00:00 AM"_s},
        {u"vital signs"_s, afternoon, u"\t8:00"_s, u"12/27/2026 08:00:00 AM"_s},
        {u"glucose"_s, afternoon, u"\t11:15"_s, u"12/27/2026 11:15 AM"_s},
        {u"dose"_s, lastDays, u"\t2:15"_s, u"12/30/2026 02:15:00 PM"_s},
        {u"code blue"_s, newYear, u"\t11:45 pm"_s, u"12/31/2026 11:45:00 PM"_s},
        {u"note"_s, u"01/01/2027 06:30:00 AM"_s, u"\t11:00"_s, u"12/31/2026 11:00:00 PM"_s},
        {u"note"_s, u"01/01/2027 06:30:00 AM"_s, u"\t11:00\t^0615"_s, u"01/01/2027 06:15:00 AM"_s},
        {u"HAMA"_s, afternoon, u"\t1900"_s, u"12/27/2026 07:00:00 PM"_s},    // refused, and not yesterday's
        {u"HAMA"_s, afternoon, u"\t2100"_s, u"12/27/2026 09:00:00 PM"_s},
        {u"vital signs"_s, morning, u"12/26\t12:00"_s, u"12/26/2026 12:00:00 PM"_s},
        {u"vital signs"_s, newYear, u"\t12:05"_s, u"01/01/2027 12:05:00 AM"_s},
        {u"vital signs"_s, newYear, u"12/31\t2350"_s, u"12/31/2026 11:50:00 PM"_s},
        {u"vital signs"_s, newYear, u"12>31\t2350"_s, u"12/31/2026 11:50:00 PM"_s},
        {u"vital signs"_s, newYear, u"12/31\t11:45"_s, u"12/31/2026 11:45:00 PM"_s},
        {u"operated"_s, newYear, u"12/31\t11:45"_s, u"12/31/2026 11:45:00 PM"_s},
        {u"operated"_s, newYear, u"12/29\t11:45"_s, u"12/29/2026 11:45:00 PM"_s},
        {u"dose"_s, lastDays, u"\t12:00^12/30"_s, u"12/30/2026 12:00:00 PM"_s},
        {u"HAMA"_s, newYear, u"12/31\t8:45"_s, u"12/31/2026 08:45:00 PM"_s},
        {u"dose"_s, afternoon, u"1><12>26"_s, u"12/26/2026 03:10:29 PM"_s},
        {u"note"_s, u"12/31/2026 03:00:00 PM"_s, u"11>30"_s, u"11/30/2026 03:00:00 PM"_s},
        {u"glucose"_s, afternoon, u"\t0650"_s, u"12/27/2026 06:50 AM"_s},
        {u"operated"_s, morning, u"\t3"_s, u"12/27/2026 03:00:00 AM"_s},
        {u"operated"_s, newYear, u"1231\t1510"_s, u"12/31/2026 03:10:00 PM"_s},
        {u"operated"_s, afternoon, u"1>"_s, u"1/27/2026 03:10:29 PM"_s},    // and no day of another month
        {u"operation"_s, afternoon, u"12/28\t9:30"_s, u"12/28/2026 9:30:00 AM"_s},
        {u"operation"_s, afternoon, u"12/28\t3:30"_s, u"12/28/2026 3:30:00 PM"_s},
        {u"operation"_s, u"12/27/2026 08:00:00 PM"_s, u"\t9:30"_s, u"12/27/2026 9:30:00 PM"_s},
        {u"operation"_s, afternoon, u"12/28\t12"_s, u"12/28/2026 12:00:00 PM"_s},
        {u"operation"_s, afternoon, u"\t4"_s, u"12/27/2026 4:00:00 PM"_s},
        {u"operation"_s, lastDays, u"01/05\t12:00"_s, u"01/05/2027 12:00:00 PM"_s},
        {u"catheterisation"_s, afternoon, u"12/28\t9:30"_s, u"12/28/2026 09:30:00 AM"_s},
        {u"catheterisation"_s, afternoon, u"\t9:30^12/28"_s, u"12/28/2026 09:30:00 AM"_s},
        {u"operation"_s, afternoon, u"\t9:30^12/28"_s, u"12/28/2026 9:30:00 AM"_s},
        {u"catheterisation"_s, morning, u"12/28\t3:30"_s, u"12/28/2026 03:30:00 PM"_s},
        {u"catheterisation"_s, afternoon, u"12/28\t9"_s, u"12/28/2026 09:00:00 AM"_s},
        {u"catheterisation"_s, afternoon, u"12/28\t2100"_s, u"12/28/2026 09:00:00 PM"_s},
        {u"catheterisation"_s, u"12/27/2026 06:50:00 AM"_s, u"\t6:30"_s, u"12/27/2026 06:30:00 PM"_s},
        {u"catheterisation"_s, afternoon, u"12/28\t1:00\t^10:00"_s, u"12/28/2026 10:00:00 AM"_s},
        {u"hemodialysis"_s, afternoon, u"12/28\t3\t^8"_s, u"12/28/2026 08:00:00 AM"_s},
        {u"hemodialysis"_s, u"12/30/2026 03:10:00 PM"_s, u"0105\t9:30"_s, u"01/05/2027 09:30:00 AM"_s},
        // Not read: it may be the first operation of that day, or the last
        {u"operation"_s, afternoon, u"12/28\t6:00"_s, u"12/28/2026 6:00"_s},
        {u"catheterisation"_s, afternoon, u"12/28\t05:30"_s, u"12/28/2026 05:30"_s},
        {u"catheterisation"_s, afternoon, u"12/28\t6"_s, u"12/28/2026 6:00:00"_s},
        {u"catheterisation"_s, afternoon, u"12/28\t6>30"_s, u"12/28/2026 630"_s},
        {u"hemodialysis"_s, afternoon, u"\t6:00^12/28"_s, u"12/28/2026 06:00:00"_s},
        {u"operation"_s, afternoon, u"12/28\t0600"_s, u"12/28/2026 6:00:00 AM"_s},
        {u"operation"_s, afternoon, u"\t6:00"_s, u"12/27/2026 6:00:00 PM"_s},
        {u"return to the clinic"_s, lastDays, u"01/05"_s, u"01/05/2027"_s},
        {u"return to the clinic"_s, lastDays, u"06/30"_s, u"06/30/2027"_s},
        {u"return to the clinic"_s, u"12/31/2026 12:10:00 PM"_s, u"2>15"_s, u"02/15/2027"_s},
        {u"return to the clinic"_s, afternoon, u"8>15"_s, u"08/15/2027"_s},
        {u"return to the clinic"_s, newYear, u"10>15"_s, u"10/15/2027"_s},
        {u"level of care"_s, newYear, u"12/31"_s, u"12/31/2026"_s},
        {u"level of care"_s, lastDays, u"12/31"_s, u"12/31/2026"_s},
        {u"catheterisation"_s, lastDays, u"4"_s, u"4/30/2026 11:58:00 PM"_s},    // not read: it may be the day
        {u"report of a day"_s, lastDays, u"12/31"_s, u"12/31"_s},                // not read: these lie ahead
        {u"report of a day"_s, lastDays, u"01/05"_s, u"01/05"_s},
        {u"report of a day"_s, newYear, u"12/28"_s, u"12/28/2026"_s},
        {u"report of a day"_s, lastDays, u"01/05/2027"_s, u"01/05/2027"_s},
        {u"report of a month"_s, lastDays, u"01"_s, u"01/2026"_s},
        {u"report of a month"_s, newYear, u"12"_s, u"12/2026"_s},
        {u"user logs"_s, lastDays, u"1/5"_s, u"01/05/2026"_s},
        {u"user logs"_s, lastDays, u"12/31"_s, u"12/31"_s},
        {u"end of user logs"_s, lastDays, u"12/31"_s, u"12/31/2026"_s},
        {u"end of user logs"_s, u"10/30/2026 12:05:00 PM"_s, u"11/15"_s, u"11/15"_s},
        {u"user logs"_s, lastDays, u"1><12"_s, u"12/30/2026"_s},
    };
    for (const QStringList &row : rows)
        QTest::newRow(qPrintable(row[0] + u' ' + row[2] + u" at "_s + row[1])) << row[0] << row[1] << row[2] << row[3];
}

void TestTypedMoments::Typings()
{
    QFETCH(const QString, place);
    QFETCH(const QString, clock);
    QFETCH(const QString, keys);
    QFETCH(const QString, read);
    const Place boxes = PlaceOf(place);
    const auto window = OpenAt(boxes, clock);
    TypeInto(*window, boxes.date, keys + u'\t');
    const QString day = ShownIn(*window, boxes.date);
    QCOMPARE(boxes.time.isEmpty() ? day : day + u' ' + ShownIn(*window, boxes.time), read);
}

void TestTypedMoments::WhatHasHappenedIsNotStillToCome_data()
{
    QTest::addColumn<QString>("place");
    for (const QString &place : Records().keys())
        QTest::newRow(qPrintable(place)) << place;
}

// A minute too late at each hour is refused, and the same time on the day before is taken
void TestTypedMoments::WhatHasHappenedIsNotStillToCome()
{
    QFETCH(const QString, place);
    const Place boxes = Records().value(place);
    for (const QString &day : {u"12/31/2026"_s, u"01/01/2027"_s}) {
        for (const QString &hour : {u"12:10:00 AM"_s, u"03:00:00 AM"_s, u"06:50:00 AM"_s, u"12:10:00 PM"_s,
                                    u"03:10:00 PM"_s, u"11:57:00 PM"_s}) {
            const QString clock = day + u' ' + hour;
            const QDateTime late = ParseDateTime(clock)->addSecs(120);
            const auto window = OpenAt(boxes, clock);
            Type(*window, boxes.date, DateText(late.date()));
            Type(*window, boxes.time, late.toString(u"HHmm"_s));
            ExpectMessage(DateTimeText(late) + u" is still to come."_s);
            Click(*window, boxes.save);
            auto &time = Find<TimeEdit>(*window, boxes.time);
            QCOMPARE(window->focusWidget(), &time);
            QCOMPARE(time.findChild<QLineEdit *>()->selectedText(), time.text());
        }
    }
}

void TestTypedMoments::IsRecordedWhereItBelongs_data()
{
    QTest::addColumn<QString>("place");
    QTest::addColumn<QString>("opened");
    QTest::addColumn<QString>("saved");
    QTest::addColumn<QString>("keys");
    QTest::addColumn<QString>("message");    // why it is refused, or that it is taken
    const QString evening = u"12/30/2026 11:55:00 PM"_s, lastMinute = u"12/30/2026 11:59:40 PM"_s;
    const QString midnight = u"12/31/2026 12:00:20 AM"_s, isToCome = u"12/31/2026 12:00:00 AM is still to come."_s;
    const QString afternoon = u"12/30/2026 03:10:00 PM"_s, later = u"01/02/2027 09:00:00 AM"_s;
    const QString night = u"12/31/2026 05:20:00 AM"_s;
    const QString isOtherDay = u"Is it still the same day?"_s;
    const QString isNoonOrNight = u"Was it 12/30/2026 12:00:00 PM or 12/31/2026 12:00:00 AM?"_s;
    QList<QStringList> rows{
        {u"dose"_s, evening, evening, u"\t0000"_s, isToCome},
        {u"vital signs"_s, evening, evening, u"\t12:00"_s, isToCome},
        {u"HAMA"_s, evening, evening, u"\t12"_s, isToCome},
        {u"note"_s, evening, evening, u"\t0030"_s, u"12/31/2026 12:30:00 AM is still to come."_s},
        {u"dose"_s, lastMinute, midnight, u"\t0000"_s, u"Given: 12/31/2026 12:00:00 AM"_s},
        {u"dose"_s, lastMinute, midnight, u"\t12:00"_s, u"Given: 12/31/2026 12:00:00 AM"_s},
        {u"dose"_s, lastMinute, midnight, u"\t2350"_s, u"Given: 12/30/2026 11:50:00 PM"_s},
        {u"dose"_s, u"12/30/2026 10:00:00 PM"_s, midnight, u"\t12"_s, u"Given: 12/30/2026 12:00:00 PM"_s},
        {u"dose"_s, u"12/30/2026 10:00:00 PM"_s, midnight, u"\t0015"_s, u"Given: 12/30/2026 12:15:00 AM"_s},
        {u"dose"_s, evening, evening, u"\t12:15\t^p"_s, u"Given: 12/30/2026 12:15:00 PM"_s},
        {u"dose"_s, evening, evening, u"\t1200"_s, u"Given: 12/30/2026 12:00:00 PM"_s},
        {u"dose"_s, evening, evening, u"12/30\t0000"_s, u"Given: 12/30/2026 12:00:00 AM"_s},
        {u"dose"_s, evening, evening, u"\t0200"_s, u"Given: 12/30/2026 02:00:00 AM"_s},
        {u"dose"_s, afternoon, afternoon, u"\t12"_s, u"Given: 12/30/2026 12:00:00 PM"_s},
        {u"dose"_s, afternoon, afternoon, u"\t3:15"_s, u"12/30/2026 03:15:00 PM is still to come."_s},
        {u"dose"_s, afternoon, afternoon, u"12/29\t8:00"_s, u"Was it 8:00 AM or PM?"_s},
        {u"dose"_s, afternoon, afternoon, u"\t8:00^12/29"_s, u"Was it 8:00 AM or PM?"_s},
        {u"dose"_s, evening, evening, u"12/29\t8:00"_s, u"Was it 8:00 AM or PM?"_s},
        {u"HAMA"_s, midnight, midnight, u"12/30\t8:45"_s, u"Was it 8:45 AM or PM?"_s},
        {u"dose"_s, midnight, midnight, u"\t11:45"_s, u"Given: 12/30/2026 11:45:00 PM"_s},
        {u"note"_s, night, night, u"12/30\t10:30"_s, u"Was it 10:30 AM or PM?"_s},
        {u"operated"_s, later, later, u"01/01\t2:30"_s, u"Was it 2:30 AM or PM?"_s},
        {u"note"_s, midnight, midnight, u"12/30\t12:00"_s, isNoonOrNight},
        {u"dose"_s, night, night, u"12/30\t12\t^p"_s, u"Given: 12/30/2026 12:00:00 PM"_s},
        {u"dose"_s, afternoon, afternoon, u"12/29\t12:00"_s, u"Given: 12/29/2026 12:00:00 PM"_s},
        {u"dose"_s, night, night, u"12/30\t10:30\t^p"_s, u"Given: 12/30/2026 10:30:00 PM"_s},
        {u"dose"_s, night, night, u"12/30\t10:30\t^a"_s, u"Given: 12/30/2026 10:30:00 AM"_s},
        {u"dose"_s, night, night, u"12/31\t4:30"_s, u"Given: 12/31/2026 04:30:00 AM"_s},
        {u"glucose"_s, evening, evening, u"12/31"_s, u"The date must not be later than 12/30/2026."_s},
        {u"code blue"_s, afternoon, afternoon, u"5"_s, u"Is \"5\" the month or the day?"_s},
        {u"level of care"_s, afternoon, afternoon, u"11/10"_s, u"The date must not be earlier than 11/11/2026."_s},
        {u"note"_s, afternoon, afternoon, u"11/10"_s, u"The date must not be earlier than 11/11/2026."_s},
        {u"dose"_s, afternoon, afternoon, u"11/11\t2350"_s, u"Given: 11/11/2026 11:50:00 PM"_s},
        {u"note"_s, afternoon, afternoon, u"12/29\t>9"_s, u"Please enter the time of 12/29/2026 too."_s},
        {u"dose"_s, afternoon, afternoon, u"12/29\t>45<2"_s, u"Given: 12/29/2026 02:45:00 PM"_s},
        {u"code blue after midnight"_s, later, later, u"12/31\t10:30"_s, u"Was it 10:30 AM or PM?"_s},
        {u"code blue after midnight"_s, later, later, u"\t11:45"_s, u"Was it 11:45 AM or PM?"_s},
        {u"code blue before midnight"_s, later, later, u"\t8:00"_s, u"Was it 8:00 AM or PM?"_s},
        {u"code blue before midnight"_s, later, later, u"\t0000"_s, isOtherDay},
        {u"code blue before midnight"_s, later, later, u"\t12"_s, isOtherDay},
        {u"code blue after midnight"_s, later, later, u"\t2350"_s, isOtherDay},
    };
    for (const QString &place : Records().keys()) {
        if (place.endsWith(u"midnight") || place == u"doctor's order")
            continue;    // which have a stored time, or need only a day
        rows.append({place, midnight, midnight, u"12/30"_s, u"Please enter the time of 12/30/2026 too."_s});
        rows.append({place, night, night, u"12/30\t12:00"_s, isNoonOrNight});
    }
    for (const QStringList &row : rows)
        QTest::newRow(qPrintable(row[0] + u' ' + row[3] + u" at "_s + row[2]))
            << row[0] << row[1] << row[2] << row[3] << row[4];
}

// Around midnight, and before the patient was there
void TestTypedMoments::IsRecordedWhereItBelongs()
{
    QFETCH(const QString, place);
    QFETCH(const QString, opened);
    QFETCH(const QString, saved);
    QFETCH(const QString, keys);
    QFETCH(const QString, message);
    const Place boxes = PlaceOf(place);
    const auto window = OpenAt(boxes, opened);
    TypeInto(*window, boxes.date, keys);
    m_hospital->SetClock(*ParseDateTime(saved));
    const QByteArray before = m_hospital->Fingerprint();
    ExpectMessage(message, Answer::No);
    Click(*window, boxes.save);
    QCOMPARE(m_hospital->Fingerprint(), before);
}

void TestTypedMoments::TheClockHasGoneOnWhereSheReturns()
{
    for (const QString &place : {u"vital signs"_s, u"note"_s}) {
        const auto page = OpenAt(Records().value(place), u"12/30/2026 09:00:00 PM"_s);
        page->show();
        page->hide();
        m_hospital->SetClock(*ParseDateTime(u"12/30/2026 11:58:00 PM"_s));
        TypeInto(*page, Records().value(place).date, u"\t0000"_s);
        ExpectMessage(u"12/31/2026 12:00:00 AM is still to come."_s);
        Click(*page, Records().value(place).save);
    }
    const Place hama = Records().value(u"HAMA"_s);
    const auto window = OpenAt(hama, u"12/30/2026 11:50:00 PM"_s);
    window->show();
    window->hide();
    m_hospital->SetClock(*ParseDateTime(u"12/31/2026 12:20:00 AM"_s));
    TypeInto(*window, hama.date, u"12/30\t8:15"_s);
    ExpectMessage(u"Was it 8:15 AM or PM?"_s);
    Click(*window, hama.save);
}

QTEST_MAIN(TestTypedMoments)
#include "TestTypedMoments.moc"
