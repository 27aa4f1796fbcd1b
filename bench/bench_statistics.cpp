// A year's statistics over 20,000 admissions, of which every fourth changed its room: from the question to the first
// page on the screen. Once they are spread over the five stations, once all lay in the station that asks.

#include "Bench.h"
#include "app/TrialHospital.h"
#include "platform/LocalTime.h"
#include "platform/sql/EmbeddedDatabase.h"
#include "reports/ReportCommand.h"
#include "reports/stays/Statistics.h"
#include "window/frmReportViewer.h"

#include <QApplication>
#include <QTemporaryDir>

namespace {

void Measure(const char *name, const QString &room)
{
    const QTemporaryDir folder;
    EmbeddedDatabase database(folder.filePath(u"bench.db"_s));
    BuildHospital(database, QApplication::applicationDirPath() + u"/database"_s);
    database.Query(uR"(
        INSERT INTO PATIENT_DATA..tbPatient (IDNum, HospNum, AdmDate, DcrDate, RoomID, AttendingDr1)
        SELECT CONVERT(varchar(10), 9000000 + n), CONVERT(varchar(10), 410017 + n % 60), DATEADD(minute, n * 26, '20200101'),
            DATEADD(minute, n * 26 + 5000, '20200101'), %1, 'D001'
        FROM (
            SELECT (a.No - 17) * 400 + (b.No - 17) * 20 + c.No - 17 AS n
            FROM TRIAL..Patient a CROSS JOIN TRIAL..Patient b CROSS JOIN TRIAL..Patient c
            WHERE a.No < 67 AND b.No < 37 AND c.No < 37
        ) numbers;
        INSERT INTO PATIENT_DATA..tbPatient2 (IDNum, DietID, isExpired)
        SELECT IDNum, 'FULL', 0 FROM PATIENT_DATA..tbPatient WHERE IDNum LIKE '9%';
        INSERT INTO PATIENT_DATA..tbPatientHistory (IDNum, ADMDiagnosis)
        SELECT IDNum, 'COMMUNITY ACQUIRED PNEUMONIA' FROM PATIENT_DATA..tbPatient WHERE IDNum LIKE '9%';
        INSERT INTO STATION..tbNurseDischargeNotice (IDNum, RecordStatus, TransDate)
        SELECT IDNum, 'P', DcrDate FROM PATIENT_DATA..tbPatient WHERE IDNum LIKE '9%';
        INSERT INTO PATIENT_DATA..tbAdmRoomTransfer (IDNum, OldRoomID, RoomID, TransferDate)
        SELECT IDNum, 'U01', RoomID, DATEADD(day, 1, AdmDate) FROM PATIENT_DATA..tbPatient
        WHERE IDNum LIKE '9%' AND CONVERT(int, IDNum) % 4 = 0)"_s.arg(room));

    Station station{database};
    const ReportScope scope{
        .station = station, .stationId = u"3W"_s, .now = database.Now(), .from = {2020, 1, 1}, .to = {2020, 12, 31}};
    int discharged = 0;
    const double shown = Microseconds(1, [&] {
        Report report{u"NurseMonthlyStatistics"_s, {{u"IsEmpty"_s, false}}};
        for (const QString &field : {u"ListStation"_s, u"ListPeriod"_s, u"PrintedAt"_s, u"PrintedBy"_s})
            report.values.insert(field, field);
        CollectMonthlyStatistics(report, scope);
        frmReportViewer(station, report, {}, nullptr).grab();
        discharged = report.values[u"Total"_s].toList().first().toHash()[u"Discharged"_s].toInt();
    });
    std::printf("%s: a year with %d discharges from the station previewed in %.0f ms\n", name, discharged,
                shown / 1000);
}

}

int main(int argc, char **argv)
{
    ReadTimeZoneOnce();
    qputenv("QT_QPA_PLATFORM", "offscreen");
    QApplication application(argc, argv);
    Measure("five stations",
            u"CASE n % 5 WHEN 0 THEN '301' WHEN 1 THEN '401' WHEN 2 THEN 'P01' WHEN 3 THEN 'B01' ELSE 'U02' END"_s);
    Measure("one station", u"'301'"_s);
}
