// From the command to the first page on the screen, for a detailed income report of 2,000 bill lines.

#include "Bench.h"
#include "app/TrialHospital.h"
#include "platform/LocalTime.h"
#include "platform/sql/EmbeddedDatabase.h"
#include "reports/ReportTable.h"

#include <QApplication>
#include <QDialog>
#include <QTemporaryDir>
#include <QTimer>

int main(int argc, char **argv)
{
    ReadTimeZoneOnce();
    qputenv("QT_QPA_PLATFORM", "offscreen");
    QApplication application(argc, argv);
    const QTemporaryDir folder;
    EmbeddedDatabase database(folder.filePath(u"bench.db"_s));
    BuildHospital(database, QApplication::applicationDirPath() + u"/database"_s);
    database.Query(
        u"DECLARE @no int = 0; WHILE @no < 2000 BEGIN "
        "INSERT INTO BILLING..tbBillDailyBill (HospNum, IDNum, TransDate, RevenueID, ItemID, Description, "
        "Quantity, Amount, RefNum, StationID) VALUES ('410017', '2600017', GETDATE(), "
        "SUBSTRING('PHCSLBXRNS', @no % 5 * 2 + 1, 2), '1', 'PARACETAMOL 500 MG TABLET', 2, @no, 'C1', 'BENCH'); "
        "SET @no = @no + 1; END"_s);
    Station station{.database = database, .settings = LoadSettings(database), .id = u"BENCH"_s};
    ReportCommand income = *FindReport(station.settings, Door::CensusList, ReportType::MonthlyIncome);
    income.period = Period::Today;

    const double shown = Microseconds(1, [&] {
        QTimer::singleShot(0, [] {
            QWidget *viewer = QApplication::activeModalWidget();
            viewer->grab();
            viewer->close();
        });
        RunReport(station, nullptr, income);
    });
    std::printf("2,000 bill lines read, grouped and previewed in %.0f ms\n", shown / 1000);
}
