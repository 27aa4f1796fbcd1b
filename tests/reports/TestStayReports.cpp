#include "Hospital.h"
#include "Paper.h"
#include "app/TrialHospital.h"
#include "census/Census.h"
#include "components/PatientSearch.h"
#include "dialogs/frmReport.h"
#include "dialogs/frmReportDate.h"
#include "platform/look/Theme.h"
#include "platform/paper/Graph.h"
#include "platform/text/Formats.h"
#include "reports/ReportTable.h"
#include "reports/stays/CensusCount.h"
#include "reports/stays/StayReports.h"
#include "window/frmReportViewer.h"

#include <QTest>

class TestStayReports : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }

    void PrintsWhatHappened_data();
    void PrintsWhatHappened();
    void ListsOnePatientsTransfers();
    void ListsPrecautions();
    void PreparesFirst();
    void ChartAsksForNothing();
    void CountsAddUp();
    void CensusAgreesWithTheScreen();
    void TrialHospitalHasSomethingAtAnyHour_data();
    void TrialHospitalHasSomethingAtAnyHour();
    void BarsAreAsHighAsTheirCounts();
};

namespace {

const QDate today(2020, 3, 10);    // long before the trial hospital's own patients
const QDate yesterday(2020, 3, 9);

// Eight admissions, several of which come or go in the first or the last second of a day
void Admit(Hospital &hospital)
{
    hospital.SetClock(QDateTime(today, QTime(14, 0)));
    hospital.Inside().Query(uR"(
        INSERT INTO PATIENT_DATA..tbMaster (HospNum, LastName, FirstName, MiddleName, Sex, BirthDate) VALUES
        ('H1', 'ALBA', 'ANA', 'A', 'F', '19800101'), ('H2', 'BOCO', 'BEN', NULL, 'M', '19700101'),
        ('H3', 'CRUZ', 'CORA', 'C', 'F', '19900101'), ('H4', 'DIAZ', 'DAN', 'D', 'M', '19400101'),
        ('H5', 'ENO', 'EVA', 'E', 'F', '20190101'), ('H6', 'FAJA', 'FIL', 'F', 'M', '19500101'),
        ('H7', 'GO', 'GIL', 'G', 'M', '19300101'), ('H8', 'HAO', 'HANA', 'H', 'F', '20000101');
        INSERT INTO PATIENT_DATA..tbPatient (IDNum, HospNum, AdmDate, DcrDate, RoomID, AttendingDr1, PrecautionID) VALUES
        ('1', 'H1', '20200227 08:00', NULL, '301', 'D001', '3'), ('2', 'H2', '20200301', NULL, 'U01', 'D002', '2'),
        ('3', 'H3', '20200309 07:00', '20200309 18:00', '304', 'D001', '1'),
        ('4', 'H4', '20200220 11:00', '20200309 05:00', '305', 'D002', NULL),
        ('5', 'H5', '20200305 12:00', '20200310', '306', 'D003', '2'), ('6', 'H6', '20200308 13:00', NULL, '307', 'D001', NULL),
        ('7', 'H7', '20200201 15:00', '20200229 23:30', '308', 'D002', '4'), ('8', 'H8', '20200310 09:00', NULL, '301', NULL, '');
        INSERT INTO PATIENT_DATA..tbPatient2 (IDNum, isExpired, DietID, DietRemarks, LevelOfCare, NurseAcknowledged) VALUES
        ('1', 0, NULL, NULL, '1', '20200227'), ('2', 0, 'SOFT', 'NO PORK', '4', '20200301'), ('4', 1, NULL, NULL, NULL, '20200220'),
        ('6', 1, NULL, NULL, '2', '20200308'), ('7', 1, NULL, NULL, NULL, '20200201');
        INSERT INTO PATIENT_DATA..tbPatientHistory (IDNum, ADMDiagnosis, FinalDiagnosis) VALUES
        ('1', 'ASTHMA', NULL), ('2', 'STROKE', ''), ('4', 'CHEST PAIN', 'INFARCT');
        EXEC PATIENT_DATA..sp_Adm_RoomTransfer '1', '303', '20200302 10:00', 'NURSE1', 3000;
        EXEC PATIENT_DATA..sp_Adm_RoomTransfer '1', '402', '20200309 23:59:59', 'NURSE1', 1800;
        EXEC PATIENT_DATA..sp_Adm_RoomTransfer '2', '302', '20200309', 'NURSE1', 1750;
        INSERT INTO STATION..tbNurseDischargeNotice (IDNum, RecordStatus, TransDate, PrintDate) VALUES
        ('2', 'R', '20200309 08:00', NULL), ('2', 'F', '20200310 08:00', NULL), ('6', 'P', '20200310 09:00', '20200310 09:30'),
        ('5', 'P', '20200309 09:00', NULL);
        INSERT INTO STATION..tbNurseCodeBlue (IDNum, StationID, RoomID, EventDate, Remarks, UserID, DateLogged) VALUES
        ('4', '3W', '305', '20200229 23:59:59', 'Revived', 'X1', '20200301 00:30'),
        ('2', 'ICU', 'U01', '20200301', 'One shock', 'X2', '20200301 01:00'),
        ('4', '3W', '305', '20200309 04:00', 'No response', 'X1', '20200309 06:00');
        INSERT INTO STATION..tbNurseHAMA (IDNum, [Date], [Time], Transdate, UserID, Reason, ReasonHAMA) VALUES
        ('3', '03/09/2020', '05:45:00 PM', '20200401', 'X1', 'WEAK', 'NO MONEY'), ('5', 'soon', '', '20200309 22:00', 'X2', '', 'FAR'),
        ('1', '03/09/2020', '05:45:00 PM', '20200309', 'X1', '', 'OTHER STATION'))"_s);
}

void AnswerPrompt(const ReportCommand &command, const QDate &from, const QDate &to)
{
    if (command.period == Period::Range) {
        WhenAsked<frmReport>([=](QWidget &dialog) {
            Type(dialog, u"dtpFrom"_s, DateText(from));
            Type(dialog, u"dtpTo"_s, DateText(to));
            Click(dialog, u"cmdOption_0"_s);
        });
    } else if (command.period != Period::Today) {
        WhenAsked<frmReportDate>([=](QWidget &dialog) {
            Find<DateEdit>(dialog, u"dtpDate"_s).setDate(from);
            Click(dialog, u"cmdOK"_s);
        });
    }
}

QString Print(Station &station, const ReportCommand &command, const QDate &from = {}, const QDate &to = {},
              const std::optional<Patient> &patient = {})
{
    QString paper;
    station.settings.RestrictCensusAll = false;
    AnswerPrompt(command, from, to);
    WhenAsked<frmReportViewer>([&](QWidget &viewer) {
        paper = PaperText(viewer);
        Click(viewer, u"cmdClose"_s);
    });
    RunReport(station, nullptr, command, patient);
    return paper;
}

const ReportCommand &InCensus(const Station &station, ReportType type)
{
    return *FindReport(station.settings, Door::CensusList, type);
}

}

void TestStayReports::PrintsWhatHappened_data()
{
    QTest::addColumn<int>("type");
    QTest::addColumn<QDate>("from");
    QTest::addColumn<QDate>("to");
    QTest::addColumn<QStringList>("texts");
    const auto row = [](const char *name, ReportType type, const QDate &from, const QDate &to,
                        const QStringList &texts) { QTest::newRow(name) << int(type) << from << to << texts; };
    using enum ReportType;

    row("diets", DietList, {}, {},
        {u"Remarks 301 HAO, HANA H (not yet acknowledged) 8 302 BOCO, BEN 2 Soft diet NO PORK 307 FAJA, FIL F (expired) 6 "
         "Total patients: 3"_s});
    row("census of an earlier day", CensusByStation, yesterday, {},
        {u"3 West Medical · 03/09/2020"_s,
         u"Diagnosis 302 BOCO, BEN 2 50 yr/s M 03/01/2020 12:00:00 AM Basilio, Carmina STROKE "
         "306 ENO, EVA E 5 14 mo/s F 03/05/2020 12:00:00 PM Cordero, Luis 307 FAJA, FIL F 6 70 yr/s"_s,
         u"Total patients: 3"_s});
    row("census of a day to come", CensusByStation, today.addDays(1), {}, {u"There is nothing to list."_s});
    row("all stations", CensusAllStations, {2020, 3, 1}, {},
        {u"3 West Medical 301 ALBA, ANA A 1 40 yr/s F 02/27/2020 08:00:00 AM Alvarado, Renato ASTHMA 305 DIAZ"_s,
         u"INFARCT Patients: 2 Intensive Care U01 BOCO"_s, u"Patients: 1 Total patients: 3"_s});
    row("discharges", Discharged, {}, {},
        {u"Doctor 306 ENO, EVA E 5 03/05/2020 12:00:00 PM 03/10/2020 Cordero, Luis Total discharges: 1"_s});
    row("notices", DischargeNoticeStatus, {}, {},
        {u"Since 302 BOCO, BEN 2 Sent to Billing 03/10/2020 08:00:00 AM "
         "307 FAJA, FIL F (expired) 6 Printed by Billing 03/10/2020 09:30:00 AM Total patients: 2"_s});
    row("levels", LevelOfCare, {}, {},
        {u"Level 2 307 FAJA, FIL F (expired) 6 Alvarado, Renato Patients: 1 Level 4 302 BOCO, BEN 2 Basilio, Carmina "
         "Patients: 1 Without a level 301 HAO"_s,
         u"Total patients: 3"_s});
    row("doctors", PatientsByDoctor, {}, {},
        {u"No attending doctor 3 West Medical 301 HAO"_s, u"Alvarado, Renato 3 West Medical 307 FAJA"_s,
         u"4 East Surgical 402 ALBA, ANA A 1 02/27/2020 08:00:00 AM ASTHMA Patients: 2 Basilio, Carmina"_s,
         u"Total patients: 4"_s});
    row("transfers", TransfersByDate, {2020, 3, 3}, yesterday,
        {u"New rate 03/09/2020 12:00:00 AM BOCO, BEN 2 U01 (ICU) 6,500.00 302 (3W) 1,750.00 "
         "03/09/2020 11:59:59 PM ALBA, ANA A 1 303 (3W) 3,000.00 402 (4E) 1,800.00 Total transfers: 2"_s});
    row("24 hours", Census24Hours, yesterday, {},
        {u"At the end 4 1 1 1 1 1 3"_s,
         u"Admitted: 1 07:00:00 AM 304 CRUZ, CORA C 3 Alvarado, Renato "
         "Transferred in: 1 12:00:00 AM 302 BOCO, BEN 2 Basilio, Carmina U01 (ICU) "
         "Transferred out: 1 11:59:59 PM 303 ALBA, ANA A 1 Alvarado, Renato 402 (4E) "
         "Discharged: 1 06:00:00 PM 304 CRUZ, CORA C 3 Alvarado, Renato Died: 1 05:00:00 AM 305 DIAZ"_s});
    row("24 hours in which nobody came or went", Census24Hours, {2020, 3, 2}, {},
        {u"At the end 2 0 0 0 0 0 2"_s, u"Admitted: 0 Transferred in: 0 Transferred out: 0 Discharged: 0 Died: 0"_s});
    row("a move within the station is no movement", WardDailyCensus, {2020, 2, 29}, {2020, 3, 2},
        {u"02/29/2020 Sat 3 0 0 0 0 1 2 03/01/2020 Sun 2 0 0 0 0 0 2 03/02/2020 Mon 2 0 0 0 0 0 2 Total 3 0 0 0 0 1 2"_s});
    row("the year ends today", MonthlyStatistics, today, {},
        {u"January 2020 0 0 0 0 0 0 0 0 February 2020 0 3 0 0 0 1 2 41 March 2020 2 4 1 1 2 1 3 27 "
         "Total 0 7 1 1 2 2 3 68"_s});
    row("62 days", TransInOut, today.addDays(-61), today,
        {u"Day Transferred in Transferred out 01/09/2020 Thu 0 0"_s,
         u"03/09/2020 Mon 1 1 03/10/2020 Tue 0 0 Total 1 1"_s});
    row("63 days", AdmissionsAndDischarges, today.addDays(-62), today,
        {u"Month Admitted Discharged January 2020 0 0 February 2020 3 0 March 2020 4 2 Total 7 2"_s});
    row("deaths of an earlier month", Expired, {2020, 2, 3}, {},
        {u"Diagnosis 308 GO, GIL G 7 90 yr/s M 02/01/2020 03:00:00 PM 02/29/2020 11:30:00 PM Basilio, Carmina "
         "Total patients: 1"_s});
    row("deaths of this month", Expired, today, {},
        {u"307 FAJA, FIL F 6 70 yr/s M 03/08/2020 01:00:00 PM Still listed"_s, u"305 DIAZ"_s, u"Total patients: 2"_s});
    row("code blues", CodeBlueSummary, today, {},
        {u"3 West Medical 03/09/2020 04:00:00 AM 305 DIAZ, DAN D 4 No response X1 Events: 1 "
         "Intensive Care 03/01/2020 12:00:00 AM U01 BOCO, BEN 2 One shock X2 Events: 1 Total events: 2"_s});
    row("code blues by patient", CodeBlueHistory, {2020, 2, 29}, yesterday,
        {u"All stations · 02/29/2020 to 03/09/2020"_s,
         u"BOCO, BEN Admission no. 2 03/01/2020 12:00:00 AM Intensive Care"_s,
         u"DIAZ, DAN D Admission no. 4 02/29/2020 11:59:59 PM 3 West Medical 305 Revived X1 03/01/2020 12:30:00 AM "
         "03/09/2020 04:00:00 AM"_s});
    row("against advice", HamaSummary, today, {},
        {u"03/09/2020 05:45:00 PM 304 CRUZ, CORA C 3 NO MONEY X1 03/09/2020 10:00:00 PM 306 ENO, EVA E 5 FAR X2 "
         "Total patients: 2"_s});
}

void TestStayReports::PrintsWhatHappened()
{
    QFETCH(int, type);
    QFETCH(QDate, from);
    QFETCH(QDate, to);
    QFETCH(QStringList, texts);
    Hospital hospital;
    Admit(hospital);
    Station &station = hospital.Station();
    CheckPaper(Print(station, InCensus(station, ReportType(type)), from, to), texts);
}

void TestStayReports::ListsOnePatientsTransfers()
{
    Hospital hospital;
    Admit(hospital);
    Station &station = hospital.Station();
    CheckPaper(Print(station, InCensus(station, ReportType::TransfersByPatient), {}, {}, hospital.Patient(u"1"_s)),
               {u"ALBA, ANA A"_s,
                u"New rate 03/02/2020 10:00:00 AM 301 (3W) 900.00 303 (3W) 3,000.00 "
                "03/09/2020 11:59:59 PM 303 (3W) 3,000.00 402 (4E) 1,800.00 Total transfers: 2"_s});
}

void TestStayReports::ListsPrecautions()
{
    Hospital hospital;
    Admit(hospital);
    Station &station = hospital.Station();
    const auto print = [&](const QString &item) {
        return Print(station, *FindReport(station.settings, item), {2020, 3, 1}, today);
    };
    CheckPaper(print(u"mnuPrecautionCurrent"_s),
               {u"Diagnosis Contact Precaution 3 West Medical 302 BOCO"_s, u"306 ENO"_s,
                u"Patients: 2 Droplet Precaution 3 West Medical 303 ALBA"_s, u"Total patients: 3"_s});

    // Without a list of the hospital's own, the same numbers are other categories
    station.settings.UseBuildPrecaution = false;
    CheckPaper(print(u"mnuPrecautionAll"_s),
               {u"Diagnosis Contact Precaution 4 East Surgical 402 ALBA"_s, u"Total patients: 3"_s});
}

void TestStayReports::PreparesFirst()
{
    Hospital hospital;
    Admit(hospital);
    hospital.Inside().Query(u"DELETE FROM STATION..tbNurseCodeBlue"_s);
    const auto listen = [&](const QString &database, const QString &procedure) {
        hospital.Inside().Define(
            u"CREATE PROCEDURE %1 @a varchar(20), @b varchar(20) = '' AS "
            "INSERT INTO STATION..tbNurseCodeBlue (IDNum, Remarks) VALUES ('0', @a + '|' + @b)"_s.arg(procedure),
            database);
    };
    listen(u"PATIENT_DATA"_s, u"sp_Adm_CensusByStation"_s);
    listen(u"STATION"_s, u"Nurse_dischargeList"_s);
    listen(u"PATIENT_DATA"_s, u"sp_adm_SummaryOfRoomTransfer"_s);

    Station &station = hospital.Station();
    Print(station, InCensus(station, ReportType::CensusByStation), yesterday);
    Print(station, *FindReport(station.settings, Door::ChartList, ReportType::CensusByStation));
    Print(station, InCensus(station, ReportType::Discharged));
    Print(station, InCensus(station, ReportType::TransfersByPatient), {}, {}, hospital.Patient(u"2"_s));
    QStringList calls;
    for (const Row &call :
         hospital.Inside().Query(u"SELECT Remarks FROM STATION..tbNurseCodeBlue ORDER BY SequenceNo"_s))
        calls.append(call.Text(0));
    QCOMPARE(calls.join(u' '), u"2020/03/09|3W 2020/03/10|3W 3W|03/10/2020 2|"_s);
}

void TestStayReports::ChartAsksForNothing()
{
    Hospital hospital;
    Admit(hospital);
    Station &station = hospital.Station();
    QVERIFY(station.settings.RestrictCensusAll);
    WhenAsked("frmSupervisorAccessCode", [](QWidget &dialog) { Press(dialog, Qt::Key_Escape); });
    RunReport(station, nullptr, InCensus(station, ReportType::CensusAllStations));

    ExpectReport({u"All stations · 03/10/2020"_s, u"402 ALBA"_s, u"Total patients: 4"_s});
    RunReport(station, nullptr, *FindReport(station.settings, Door::ChartList, ReportType::CensusAllStations));
    QVERIFY(!FindReport(station.settings, Door::ChartList, ReportType::TransfersByPatient));
    QVERIFY(!FindReport(station.settings, Door::ChartList, ReportType::MonthlyStatistics));
}

// Every day of the trial hospital's year, at every station
void TestStayReports::CountsAddUp()
{
    Hospital hospital;
    Station &station = hospital.Station();
    const QDate to = station.database.Now().date(), from = to.addYears(-1);
    int transfers = 0;
    for (const QString &id : {u"3W"_s, u"4E"_s, u"ICU"_s, u"OB"_s, u"PED"_s}) {
        const QList<CensusCount> days = CountDays(GetStays(station, id, from, to), from, to);
        const CensusCount year = Total(days);
        for (const CensusCount &count : days + ByMonth(days) + QList{year}) {
            using enum Movement;
            QCOMPARE(count.atStart + count[Admitted] + count[TransferredIn] - count[TransferredOut] - count[Discharged]
                         - count[Died],
                     count.atEnd);
        }
        transfers += year[Movement::TransferredIn] - year[Movement::TransferredOut];

        // A day that is asked for alone has the figures that it has in the year
        for (const CensusCount &count : days.last(10)) {
            const CensusCount alone
                = Total(CountDays(GetStays(station, id, count.day, count.day), count.day, count.day));
            QCOMPARE(std::tie(alone.atStart, alone.movements, alone.atEnd),
                     std::tie(count.atStart, count.movements, count.atEnd));
        }
    }
    QCOMPARE(transfers, 0);
}

void TestStayReports::CensusAgreesWithTheScreen()
{
    Hospital hospital;
    // Admitting corrects a room without recording a transfer
    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatient SET RoomID = '319' WHERE IDNum = ?"_s, Trial::Vip);
    Station &station = hospital.Station();
    const QDate day = station.database.Now().date();
    const Result listed = GetCensus(station),
                 waiting = station.database.Call(u"STATION..LoadNewPatients"_s, station.id);
    const int patients = listed.Count() + waiting.Count();

    const QString census = Print(station, InCensus(station, ReportType::CensusByStation), day);
    for (const Row &patient : listed) {
        CheckPaper(census,
                   {u"%1 %2, %3"_s.arg(patient.Text(CensusColumn::Room), patient.Text(CensusColumn::LastName),
                                       patient.Text(CensusColumn::FirstName))});
    }
    QVERIFY(!waiting.IsEmpty());
    QCOMPARE(census.count(u"(not yet acknowledged)"_s), waiting.Count());
    CheckPaper(census,
               {u"Total patients: %1 (%2 on the patient list, %3 not yet acknowledged)"_s.arg(patients)
                    .arg(listed.Count())
                    .arg(waiting.Count())});
    CheckPaper(Print(station, InCensus(station, ReportType::Census24Hours), day),
               {u" %1 At the start +"_s.arg(patients)});
}

void TestStayReports::TrialHospitalHasSomethingAtAnyHour_data()
{
    QTest::addColumn<QDateTime>("now");
    QTest::newRow("New Year") << QDateTime(QDate(2027, 1, 1), QTime(0, 0, 30));
    QTest::newRow("late") << QDateTime(QDate(2027, 2, 28), QTime(23, 55));
}

void TestStayReports::TrialHospitalHasSomethingAtAnyHour()
{
    if (Hospital::IsOverOdbc())
        QSKIP("It makes an embedded hospital of its own.");
    QFETCH(QDateTime, now);
    const QTemporaryDir folder;
    EmbeddedDatabase database(folder.filePath(u"hospital.db"_s));
    database.SetClock(now);
    BuildHospital(database, QCoreApplication::applicationDirPath() + u"/database"_s);
    Station station{database, {}, LoadSettings(database), u"3W"_s, u"3 West Medical"_s};

    const QDate day = now.date();
    const CensusCount count = Total(CountDays(GetStays(station, station.id, day, day), day, day));
    QCOMPARE(std::ranges::count(count.movements, 0), 0);
    for (const Row &stay : GetStays(station, u""_s, day.addYears(-2), day.addYears(1))) {
        const QDateTime until = stay.IsNull(u"Until") ? now : stay.Moment(u"Until");
        QVERIFY2(stay.Moment(u"Since") <= until && until <= now, qPrintable(stay.Text(u"IDNum")));
    }
    for (const ReportCommand &command : StayReports() + PrecautionReports()) {
        const QDate from = command.period == Period::Range && now.time().hour() > 0 ? day.addDays(-40) : day;
        const QString paper = Print(station, command, from, day, FindPatient(station, Trial::Vip));
        QVERIFY2(!paper.isEmpty() && !paper.contains(u"nothing to list"_s), qPrintable(command.form));
    }
}

void TestStayReports::BarsAreAsHighAsTheirCounts()
{
    const QImage picture
        = DrawGraph(BarGraph{{u"In"_s, u"Out"_s}, {{u"1"_s, {6, 0}}, {u"2"_s, {0, 0}}, {u"3"_s, {2, 5}}}});
    QList<int> heights;    // of the first series' bars, from the left
    int before = 0;
    for (int x = 0; x < picture.width(); ++x) {
        int height = 0;
        for (int y = picture.height() / 12; y < picture.height(); ++y)
            height += picture.pixel(x, y) == Color::Accent.rgb();
        if (height > 20 && before <= 20)
            heights.append(height);
        before = height;
    }
    QCOMPARE(heights.size(), 2);
    QCOMPARE(qRound(10.0 * heights[0] / heights[1]), 30);
}

QTEST_MAIN(TestStayReports)
#include "TestStayReports.moc"
