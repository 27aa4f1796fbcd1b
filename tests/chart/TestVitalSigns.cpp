#include "Hospital.h"
#include "Nurse.h"
#include "Paper.h"
#include "SignAs.h"
#include "Stored.h"
#include "chart/frmFinal.h"
#include "chart/vitals/VitalSignsPage.h"
#include "platform/boxes/DateEdits.h"
#include "startup/frmTransaction_UserValidation.h"

#include <QComboBox>
#include <QTest>

namespace {

const QString admission = Trial::Ordinary;

// A patient with three readings of her own, the latest first in the list: NURSE2's of 130/85, then 120/80, then 110/70
void SetReadings(Hospital &hospital)
{
    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatient SET AdmDate = '20260301' WHERE IDNum = ?"_s, admission);
    hospital.Inside().Query(u"DELETE FROM STATION..tbStationLogs; DELETE FROM STATION..tbNurseVitalSigns"_s);
    hospital.Inside().Query(
        u"INSERT INTO STATION..tbNurseVitalSigns (IDNUM, TRANSDATE, BP, TEMPERATURE, PULSERATE, RESPRATE, O2Sat, "
        "NInitial, Protocol, ProcItemID) "
        "VALUES (?, CONVERT(datetime, '03/01/2026 06:00:00 AM'), '110/70', '36.5', '70', '18', '97', 'NURSE1', "
        "'Every Hour', '2'), "
        "(?, CONVERT(datetime, '03/01/2026 10:00:00 AM'), '120/80', '37.25', '80', '20', '98', 'NURSE1', 'Every 4 "
        "hours', '4'), "
        "(?, CONVERT(datetime, '03/01/2026 02:00:00 PM'), '130/85', '38', '90', '22', '99', 'NURSE2', 'Every 4 "
        "hours', '4')"_s,
        admission, admission, admission);
}

void TypeReading(QWidget &page)
{
    Type(page, u"txtBloodPressure_0"_s, u"125"_s);
    Type(page, u"txtBloodPressure_1"_s, u"82"_s);
    Type(page, u"txtTemperature"_s, u"37.1"_s);
    Type(page, u"txtRespiratoryrate"_s, u"19"_s);
    Type(page, u"txtPulserate"_s, u"77"_s);
    Type(page, u"txtO2Sat"_s, u"96"_s);
    Find<QComboBox>(page, u"cmbProfile"_s).setCurrentIndex(4);
}

QString KeyOf(Hospital &hospital, const QString &bloodPressure)
{
    return hospital.Value(u"SELECT TransNum FROM STATION..tbNurseVitalSigns WHERE BP = '%1'"_s.arg(bloodPressure));
}

QString StoredReading(Hospital &hospital, const QString &bloodPressure)
{
    return Stored(hospital,
                  u"SELECT IDNUM, TRANSDATE, TEMPERATURE, RESPRATE, PULSERATE, O2Sat, NInitial, Protocol, ProcItemID "
                  "FROM STATION..tbNurseVitalSigns WHERE BP = ?"_s,
                  bloodPressure);
}

void PassAMinute(QWidget &page)
{
    auto *clock = page.findChild<QTimer *>(u"tmrRefresh"_s);
    clock->start(0);
    QTest::qWait(20);
    clock->start(60'000);
}

}

class TestVitalSigns : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void initTestCase() { m_hospital = std::make_unique<Hospital>(); }
    void init();
    void cleanup() { CheckExpectations(); }
    void cleanupTestCase() { m_hospital.reset(); }

    void StoresANewReadingWhole();
    void AnEditKeepsItsReadingAndItsTime();
    void RefusesWhatIsMissingOrOutOfRange_data();
    void RefusesWhatIsMissingOrOutOfRange();
    void AsksAboutExchangedValues_data();
    void AsksAboutExchangedValues();
    void EnterChecksTheRange_data();
    void EnterChecksTheRange();
    void OnlyTheLastAuthorDeletesAReading();
    void DeletesTheSelectedReadingWithItsLog();
    void KeepsWhatIsTypedWhileTheChartIsReadAnew();
    void AnUntouchedEditIsOverWhenSheComesBack();
    void DoesNotOpenAReadingByHalf();
    void TheClockMovesOnlyANewReading();
    void ATypedTimeIsStored();
    void TakesNoReadingBeforeItIsLoaded();
    void OnlyShowsAPastAdmission();
    void SaysThatAReadingIsSavedWhenTheListFails();

private:
    std::unique_ptr<Hospital> m_hospital;    // one for all, since each test puts back what it needs
};

void TestVitalSigns::init()
{
    m_hospital->Inside().Query(u"UPDATE STATION..tbNursing_Settings SET EditVSByAuthor = 0"_s);
    m_hospital->SetClock(QDateTime(QDate(2026, 3, 2), QTime(8, 5)));
    SetReadings(*m_hospital);
}

void TestVitalSigns::StoresANewReadingWhole()
{
    VitalSignsPage page(m_hospital->Station(), m_hospital->Patient(admission), ChartPage::Editable, nullptr);
    page.Load();
    TypeReading(page);
    QVERIFY(page.HasUnsavedText());

    WhenAsked<frmTransaction_UserValidation>([](QWidget &dialog) { static_cast<QDialog &>(dialog).reject(); });
    ExpectMessage(u"Are you sure you want to SAVE VITAL SIGNS?"_s, Answer::Yes);
    WhenAsked<frmTransaction_UserValidation>([](QWidget &dialog) { static_cast<QDialog &>(dialog).reject(); });
    ExpectMessage(u"Are you sure you want to SAVE VITAL SIGNS?"_s, Answer::No);
    Click(page, u"cmdSaveVitalSign"_s);
    QCOMPARE(TextOf(page, u"txtTemperature"_s), u"37.1"_s);

    ProveSave(*m_hospital, page, [&] {
        SignAs(u"NURSE2"_s);
        Click(page, u"cmdSaveVitalSign"_s);
    });
    QCOMPARE(StoredReading(*m_hospital, u"125/82"_s),
             u"%1|03/02/2026 08:05:00 AM|37.1|19|77|96|NURSE2|Every 15 minutes|5"_s.arg(Trial::Ordinary));
    QCOMPARE(Stored(*m_hospital,
                    u"SELECT BP, Temperature, PulseRate, RespRate, UserID, Protocol, ProcItemID "
                    "FROM STATION..tbMarkerForMonitor WHERE IDNum = ?"_s,
                    Trial::Ordinary),
             u"125/82|37.1|77|19|NURSE2|Every 15 minutes|5"_s);
    QCOMPARE(Find<ListGrid>(page, u"mshflexProcessed_3"_s).Count(), 4);
    QCOMPARE(Find<ListGrid>(page, u"mshflexProcessed_3"_s).Selected()->Text(u"BLOOD PRESSURE"), u"125/82"_s);
    QVERIFY(!page.HasUnsavedText());

    Press(page, Qt::Key_Return);    // one too many: no message takes her next reading
    TypeKeys(page, u"118\n"_s);
    QCOMPARE(TextOf(page, u"txtBloodPressure_0"_s), u"118"_s);
}

void TestVitalSigns::AnEditKeepsItsReadingAndItsTime()
{
    VitalSignsPage page(m_hospital->Station(), m_hospital->Patient(admission), ChartPage::Editable, nullptr);
    page.Load();
    Find<ListGrid>(page, u"mshflexProcessed_3"_s).SetCurrentRow(1);
    Click(page, u"cmdEditVitalSigns"_s);
    QVERIFY(!page.HasUnsavedText());
    Find<ListGrid>(page, u"mshflexProcessed_3"_s).SetCurrentRow(2);
    PassAMinute(page);
    Type(page, u"txtBloodPressure_0"_s, u"121"_s);

    ProveSave(*m_hospital, page, [&] {
        SignAs(u"NURSE2"_s);
        Click(page, u"cmdSaveVitalSign"_s);
    });
    QCOMPARE(StoredReading(*m_hospital, u"121/80"_s),
             u"%1|03/01/2026 10:00:00 AM|37.25|20|80|98|NURSE2|Every 4 hours|4"_s.arg(Trial::Ordinary));
    QCOMPARE(m_hospital->Value(u"SELECT Remarks FROM STATION..tbStationLogs WHERE UserID = 'NURSE2'"_s),
             u"UPDATE VITAL SIGNS: "_s + KeyOf(*m_hospital, u"121/80"_s)
                 + u";03/01/2026 10:00:00 AM;121/80;37.25;80;20;98;Every 4 hours;4"_s);
    QCOMPARE(m_hospital->Value(u"SELECT COUNT(*) FROM STATION..tbNurseVitalSigns"_s), u"3"_s);

    // Deleted at another station while it is corrected here: the typed text stays
    Click(page, u"cmdEditVitalSigns"_s);
    QVERIFY(!Find(page, u"mshflexProcessed_3"_s)->isEnabled());    // no other reading looks like the edited one
    m_hospital->Inside().Query(u"DELETE FROM STATION..tbNurseVitalSigns"_s);
    SignAs(u"NURSE2"_s);
    ExpectMessage(u"were deleted by somebody else"_s);
    Click(page, u"cmdSaveVitalSign"_s);
    QCOMPARE(TextOf(page, u"txtBloodPressure_0"_s), u"121"_s);

    ExpectMessage(u"Are you sure you want to cancel editing"_s);
    Click(page, u"cmdCancelEditVitalSigns"_s);
    QCOMPARE(Find<DateEdit>(page, u"dtpVitalSigns_0"_s).date(), QDate(2026, 3, 2));
}

void TestVitalSigns::RefusesWhatIsMissingOrOutOfRange_data()
{
    QTest::addColumn<QString>("box");
    QTest::addColumn<QString>("text");
    QTest::addColumn<QString>("message");
    QTest::addRow("no pressure") << u"txtBloodPressure_1"_s << QString() << u"Please enter blood pressure."_s;
    QTest::addRow("no temperature") << u"txtTemperature"_s << QString() << u"Please enter body temperature."_s;
    QTest::addRow("no respiratory rate") << u"txtRespiratoryrate"_s << QString() << u"Please enter respiratory rate."_s;
    QTest::addRow("a blank") << u"txtTemperature"_s << u" "_s << u"Please enter body temperature."_s;
    QTest::addRow("systolic") << u"txtBloodPressure_0"_s << u"301"_s << u"It must be equal or lesser than 300."_s;
    QTest::addRow("diastolic") << u"txtBloodPressure_1"_s << u"29"_s << u"It must be equal or greater than 30."_s;
    QTest::addRow("a digit too few") << u"txtBloodPressure_0"_s << u"12"_s
                                     << u"Systolic must always be higher than diastolic."_s;
    QTest::addRow("a point too early") << u"txtTemperature"_s << u"3.7"_s << u"It must be equal or greater than 20."_s;
    QTest::addRow("no point") << u"txtTemperature"_s << u"378"_s << u"It must be equal or lesser than 45."_s;
    QTest::addRow("a digit too many") << u"txtPulserate"_s << u"780"_s << u"It must be equal or lesser than 350."_s;
    QTest::addRow("two rates in one box")
        << u"txtRespiratoryrate"_s << u"181"_s << u"It must be equal or lesser than 150."_s;
    QTest::addRow("above all oxygen") << u"txtO2Sat"_s << u"101"_s << u"It must be equal or lesser than 100."_s;
    QTest::addRow("a lone digit of a pulse") << u"txtPulserate"_s << u"6"_s << u"the Pulse Rate. It lacks a digit."_s;
    QTest::addRow("a lone digit of a percentage") << u"txtO2Sat"_s << u"7"_s << u"Saturation. It lacks a digit."_s;
    QTest::addRow("part of a percent") << u"txtO2Sat"_s << u"98.5"_s << u"a whole number, such as 98."_s;
    QTest::addRow("no protocol") << QString() << QString() << u"Please select Monitoring Protocol"_s;
}

void TestVitalSigns::RefusesWhatIsMissingOrOutOfRange()
{
    QFETCH(QString, box);
    QFETCH(QString, text);
    QFETCH(QString, message);
    VitalSignsPage page(m_hospital->Station(), m_hospital->Patient(admission), ChartPage::Editable, nullptr);
    page.Load();
    TypeReading(page);
    if (box.isEmpty())
        Find<QComboBox>(page, u"cmbProfile"_s).setCurrentIndex(-1);
    else
        Type(page, box, text);
    ExpectMessage(message);
    Click(page, u"cmdSaveVitalSign"_s);
    if (box.isEmpty()) {    // there the next patient's name is told again, and does not pass
        TypeKeys(page, u"gala"_s);
        ExpectMessage(message);
        Press(page, Qt::Key_Return);
        QCOMPARE(page.focusWidget()->objectName(), u"cmbProfile"_s);
    }
    QCOMPARE(m_hospital->Value(u"SELECT COUNT(*) FROM STATION..tbNurseVitalSigns"_s), u"3"_s);
}

void TestVitalSigns::AsksAboutExchangedValues_data()
{
    QTest::addColumn<QString>("temperature");
    QTest::addColumn<QString>("respiration");
    QTest::addColumn<QString>("pulse");
    QTest::addColumn<bool>("isAsked");
    QTest::addRow("pulse and respiration") << u"37"_s << u"84"_s << u"20"_s << true;
    QTest::addRow("temperature and respiration") << u"20"_s << u"37"_s << u"84"_s << true;
    QTest::addRow("a digit too few") << u"37"_s << u"2"_s << u"84"_s << true;
    QTest::addRow("a newborn") << u"36.8"_s << u"44"_s << u"140"_s << false;
    QTest::addRow("no pulse taken") << u"37"_s << u"20"_s << QString() << false;
    QTest::addRow("a slow breath") << u"34"_s << u"10"_s << u"38"_s << false;
    QTest::addRow("a death") << u"34"_s << u"0"_s << u"0"_s << false;
}

void TestVitalSigns::AsksAboutExchangedValues()
{
    QFETCH(QString, temperature);
    QFETCH(QString, respiration);
    QFETCH(QString, pulse);
    QFETCH(bool, isAsked);
    VitalSignsPage page(m_hospital->Station(), m_hospital->Patient(admission), ChartPage::Editable, nullptr);
    page.Load();
    TypeReading(page);
    Type(page, u"txtTemperature"_s, temperature);
    Type(page, u"txtRespiratoryrate"_s, respiration);
    Type(page, u"txtPulserate"_s, pulse);
    const QString question
        = u"Temperature: %1\nRespiratory Rate: %2\nPulse Rate: %3\n"_s.arg(temperature, respiration, pulse);
    if (isAsked) {
        ExpectMessage(question, Answer::No);
        Click(page, u"cmdSaveVitalSign"_s);
        QCOMPARE(page.focusWidget()->objectName(), u"txtRespiratoryrate"_s);
        QCOMPARE(m_hospital->Value(u"SELECT COUNT(*) FROM STATION..tbNurseVitalSigns"_s), u"3"_s);
        ExpectMessage(question);    // a dying patient
    }
    SignAs();
    Click(page, u"cmdSaveVitalSign"_s);
    QCOMPARE(m_hospital->Value(u"SELECT COUNT(*) FROM STATION..tbNurseVitalSigns"_s), u"4"_s);
}

void TestVitalSigns::EnterChecksTheRange_data()
{
    QTest::addColumn<QString>("box");
    QTest::addColumn<QString>("text");
    QTest::addColumn<QString>("message");    // empty: accepted, and the next field has the focus
    QTest::addRow("coldest") << u"txtTemperature"_s << u"35"_s << QString();
    QTest::addRow("hottest") << u"txtTemperature"_s << u"42"_s << QString();
    QTest::addRow("too hot") << u"txtTemperature"_s << u"42.1"_s << u"Temperature Range 35 - 42."_s;
    QTest::addRow("no temperature") << u"txtTemperature"_s << QString() << u"Temperature Range 35 - 42."_s;
    QTest::addRow("fast breath") << u"txtRespiratoryrate"_s << u"51"_s << u"Respiratory Rate Range 0 - 50."_s;
    QTest::addRow("fastest breath") << u"txtRespiratoryrate"_s << u"50"_s << QString();
    QTest::addRow("fast pulse") << u"txtPulserate"_s << u"201"_s << u"Pulse Rate Range 0 - 200."_s;
    QTest::addRow("saturation") << u"txtO2Sat"_s << u"101"_s << u"Oxygen Saturation Value Range 0 - 100."_s;
    QTest::addRow("low systolic") << u"txtBloodPressure_0"_s << u"29"_s
                                  << u"Please validate systolic. Range is from 30-300 mmHg."_s;
    QTest::addRow("no systolic yet") << u"txtBloodPressure_1"_s << u"80"_s
                                     << u"Systolic must always be higher than diastolic."_s;
}

void TestVitalSigns::EnterChecksTheRange()
{
    QFETCH(QString, box);
    QFETCH(QString, text);
    QFETCH(QString, message);
    VitalSignsPage page(m_hospital->Station(), m_hospital->Patient(admission), ChartPage::Editable, nullptr);
    page.Load();
    Type(page, box, text);
    if (!message.isEmpty())
        ExpectMessage(message);
    Press(page, Qt::Key_Return);
    QCOMPARE(TextOf(page, box), message.isEmpty() ? text : QString());
    QCOMPARE(page.focusWidget()->objectName() != box, message.isEmpty() || box == u"txtBloodPressure_1");
}

void TestVitalSigns::OnlyTheLastAuthorDeletesAReading()
{
    m_hospital->Inside().Query(u"UPDATE STATION..tbNursing_Settings SET EditVSByAuthor = 1"_s);
    VitalSignsPage page(m_hospital->Station(), m_hospital->Patient(admission), ChartPage::Editable, nullptr);
    page.Load();
    const QByteArray before = m_hospital->Fingerprint();

    ExpectMessage(u"Blood Pressure: 130/85\nTemperature: 38\n"_s);
    SignAs();
    ExpectMessage(u"Sorry, only Mr./Ms. Aguilar, Jose may delete this patient's vital signs."_s);
    Click(page, u"cmdDeleteVitalSign"_s);
    QCOMPARE(m_hospital->Fingerprint(), before);

    Click(page, u"cmdEditVitalSigns"_s);    // which anybody may, and becomes its author
    Type(page, u"txtPulserate"_s, u"91"_s);
    SignAs();
    Click(page, u"cmdSaveVitalSign"_s);
    ExpectMessage(u"Pulse Rate: 91\n"_s);
    SignAs();
    Click(page, u"cmdDeleteVitalSign"_s);
    QCOMPARE(Find<ListGrid>(page, u"mshflexProcessed_3"_s).Count(), 2);
}

void TestVitalSigns::DeletesTheSelectedReadingWithItsLog()
{
    VitalSignsPage page(m_hospital->Station(), m_hospital->Patient(admission), ChartPage::Editable, nullptr);
    page.Load();
    ClickRow(page, u"mshflexProcessed_3"_s, 1);
    const QString key = KeyOf(*m_hospital, u"120/80"_s);
    ProveSave(*m_hospital, page, [&] {
        ExpectMessage(u"Are you sure to delete this patient's vital signs?"_s);
        SignAs();
        Click(page, u"cmdDeleteVitalSign"_s);
    });
    QCOMPARE(m_hospital->Value(u"SELECT COUNT(*) FROM STATION..tbNurseVitalSigns WHERE BP <> '120/80'"_s), u"2"_s);
    QCOMPARE(m_hospital->Value(u"SELECT Remarks FROM STATION..tbStationLogs WHERE Idnum = '%1'"_s.arg(Trial::Ordinary)),
             u"DELETE VITAL SIGNS: "_s + key);
    TypeKeys(page, u"118"_s);    // the right one
    QCOMPARE(TextOf(page, u"txtBloodPressure_0"_s), u"118"_s);
}

void TestVitalSigns::KeepsWhatIsTypedWhileTheChartIsReadAnew()
{
    frmFinal chart(m_hospital->Station(), m_hospital->Patient(admission), nullptr);
    auto &tabs = Find<QTabWidget>(chart, u"tabSSTab1"_s);
    tabs.setCurrentIndex(3);
    Click(chart, u"cmdEditVitalSigns"_s);
    Type(chart, u"txtPulserate"_s, u"91"_s);

    m_hospital->Inside().Query(
        u"INSERT INTO STATION..tbNurseVitalSigns (IDNUM, TRANSDATE, BP, ProcItemID) VALUES (?, GETDATE(), '140/90', "
        "'x')"_s,
        Trial::Ordinary);
    tabs.setCurrentIndex(0);
    tabs.setCurrentIndex(3);
    QCOMPARE(Find<ListGrid>(chart, u"mshflexProcessed_3"_s).Count(), 4);
    QCOMPARE(TextOf(chart, u"txtPulserate"_s), u"91"_s);

    for (const bool isSure : {false, true}) {
        ExpectMessage(u"All previous changes on vital signs will be lost."_s, isSure ? Answer::Yes : Answer::No);
        Click(chart, u"cmdVitalExit_1"_s);
        QCOMPARE(TextOf(chart, u"txtPulserate"_s), isSure ? QString() : u"91"_s);
    }
    TypeKeys(chart, u"120"_s);
    QCOMPARE(TextOf(chart, u"txtBloodPressure_0"_s), u"120"_s);
}

// Or her next reading would replace that one
void TestVitalSigns::AnUntouchedEditIsOverWhenSheComesBack()
{
    frmFinal chart(m_hospital->Station(), m_hospital->Patient(admission), nullptr);
    auto &tabs = Find<QTabWidget>(chart, u"tabSSTab1"_s);
    tabs.setCurrentIndex(3);
    const std::function<void()> comingBack[]
        = {[&] {
               tabs.setCurrentIndex(4);
               tabs.setCurrentIndex(3);
           },
           [&] { chart.FollowUser(false); }};    // to the station, which was locked
    for (int stored = 3; const auto &comeBack : comingBack) {
        Find<ListGrid>(chart, u"mshflexProcessed_3"_s).SetCurrentRow(1);
        Click(chart, u"cmdEditVitalSigns"_s);
        comeBack();
        TypeReading(chart);
        SignAs();
        Click(chart, u"cmdSaveVitalSign"_s);
        QCOMPARE(m_hospital->Value(u"SELECT COUNT(*) FROM STATION..tbNurseVitalSigns"_s), QString::number(++stored));
    }
}

void TestVitalSigns::DoesNotOpenAReadingByHalf()
{
    m_hospital->Inside().Query(u"UPDATE STATION..tbNurseVitalSigns SET ProcItemID = 'x'"_s);
    VitalSignsPage page(m_hospital->Station(), m_hospital->Patient(admission), ChartPage::Editable, nullptr);
    page.Load();
    ExpectMessage(u"The monitoring protocol of these vital signs is unknown."_s);
    Click(page, u"cmdEditVitalSigns"_s);
    QVERIFY(!page.HasUnsavedText());
    QVERIFY(Find(page, u"cmdCancelEditVitalSigns"_s)->isHidden());
}

void TestVitalSigns::TheClockMovesOnlyANewReading()
{
    VitalSignsPage page(m_hospital->Station(), m_hospital->Patient(admission), ChartPage::Editable, nullptr);
    m_hospital->SetClock(QDateTime(QDate(2026, 3, 2), QTime(23, 59)));
    page.Load();
    page.show();
    auto &day = Find<DateEdit>(page, u"dtpVitalSigns_0"_s);
    auto &time = Find<TimeEdit>(page, u"dtpVitalSigns_1"_s);
    m_hospital->SetClock(QDateTime(QDate(2026, 3, 3), QTime(0, 1)));
    PassAMinute(page);
    QCOMPARE(QDateTime(day.date(), time.time()), QDateTime(QDate(2026, 3, 3), QTime(0, 1)));

    Type(page, u"dtpVitalSigns_0"_s, u"03/01/2026"_s);    // a late entry
    m_hospital->SetClock(QDateTime(QDate(2026, 3, 3), QTime(0, 2)));
    PassAMinute(page);
    page.Load();    // as after each window over the chart
    QCOMPARE(QDateTime(day.date(), time.time()), QDateTime(QDate(2026, 3, 1), QTime(0, 1)));

    m_hospital->SetSite(Site::QOLAVIR);
    Click(page, u"cmdVitalExit_1"_s);    // Refresh
    m_hospital->SetClock(QDateTime(QDate(2026, 3, 3), QTime(0, 3)));
    PassAMinute(page);
    QCOMPARE(time.time(), QTime(0, 2));
    m_hospital->SetSite({});
}

void TestVitalSigns::ATypedTimeIsStored()
{
    const QDateTime taken(QDate(2026, 3, 2), QTime(23, 50));
    Station &station = m_hospital->Station();
    VitalSignsPage page(station, m_hospital->Patient(admission), ChartPage::Editable, nullptr);
    m_hospital->SetClock(QDateTime(QDate(2026, 3, 3), QTime(0, 10)));
    page.Load();
    TypeReading(page);
    Type(page, u"dtpVitalSigns_0"_s, u"03/02/2026"_s);
    Type(page, u"dtpVitalSigns_1"_s, u"23:50"_s);
    PassAMinute(page);
    WhenAsked<frmTransaction_UserValidation>([&](QWidget &dialog) {
        PassAMinute(page);
        LogInAs(u"NURSE2"_s)(dialog);
    });
    Click(page, u"cmdSaveVitalSign"_s);
    const Row last
        = m_hospital->Row(u"SELECT TOP 1 TRANSDATE, NInitial FROM STATION..tbNurseVitalSigns ORDER BY TransNum DESC"_s);
    QCOMPARE(last.Text(1), u"NURSE2"_s);
    QCOMPARE(last.Moment(0), taken);
}

void TestVitalSigns::TakesNoReadingBeforeItIsLoaded()
{
    Station &station = m_hospital->Station();
    VitalSignsPage page(station, m_hospital->Patient(admission), ChartPage::Editable, nullptr);
    station.database.watch = [](const QString &) { throw DatabaseError(DatabaseError::Lost, u"No connection"_s); };
    QVERIFY_EXCEPTION_THROWN(page.Load(), DatabaseError);
    station.database.watch = nullptr;
    QVERIFY(!Find(page, u"cmdSaveVitalSign"_s)->isEnabled());
    page.Load();
    QVERIFY(Find(page, u"cmdSaveVitalSign"_s)->isEnabled());
}

void TestVitalSigns::OnlyShowsAPastAdmission()
{
    VitalSignsPage page(m_hospital->Station(), m_hospital->Patient(admission), ChartPage::ReadOnly, nullptr);
    page.Load();
    page.show();
    QCOMPARE(Find<ListGrid>(page, u"mshflexProcessed_3"_s).Count(), 3);
    for (const QString &name : {u"cmdSaveVitalSign"_s, u"cmdEditVitalSigns"_s, u"cmdDeleteVitalSign"_s})
        QVERIFY(!Find(page, name)->isVisible());
    ExpectReport({m_hospital->Patient(admission).name, u"130/85 38 22 90 99 Every 4 hours"_s,
                  u"120/80 37.25 20 80 98"_s, u"110/70 36.5 18 70 97 Every Hour"_s});
    Click(page, u"cmdPrintVitalSigns"_s);
}

void TestVitalSigns::SaysThatAReadingIsSavedWhenTheListFails()
{
    Station &station = m_hospital->Station();
    VitalSignsPage page(station, m_hospital->Patient(admission), ChartPage::Editable, nullptr);
    for (const bool isEdit : {false, true}) {
        page.Load();
        if (isEdit)
            Click(page, u"cmdEditVitalSigns"_s);
        TypeReading(page);
        station.database.watch = [isSaved = false](const QString &statement) mutable {
            isSaved |= statement == u"COMMITTED";
            if (isSaved && statement.contains(u"Quorvin_GetVitalSigns"))
                throw DatabaseError(DatabaseError::TimedOut, u"Too late."_s);
        };
        SignAs(u"NURSE2"_s);
        ExpectMessage(u"were saved."_s);
        Click(page, u"cmdSaveVitalSign"_s);
        station.database.watch = nullptr;
    }
}

QTEST_MAIN(TestVitalSigns)
#include "TestVitalSigns.moc"
