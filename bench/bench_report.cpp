// From the rows of a list of 2,000 activities to its first page on the screen.

#include "Bench.h"
#include "platform/sql/EmbeddedDatabase.h"
#include "window/Report.h"
#include "window/frmReportViewer.h"

#include <QTemporaryDir>

int main(int argc, char **argv)
{
    qputenv("QT_QPA_PLATFORM", "offscreen");
    QApplication application(argc, argv);
    const QTemporaryDir folder;
    EmbeddedDatabase database(folder.filePath(u"bench.db"_s));
    Station station{database};

    QList<QVariantList> rows;
    for (int i = 0; i < 2000; ++i)
        rows.append({QDateTime::currentDateTime(), u"NURSE1"_s, 2600000 + i, u"Saved vital signs"_s, u"WARD-3W"_s});
    const Result logs({u"Transdate"_s, u"UserID"_s, u"Idnum"_s, u"Remarks"_s, u"Hostname"_s}, rows);

    const double shown = Microseconds(1, [&] {
        Report report{u"NurseActivityLog"_s, {{u"ListStation"_s, u"3 West"_s}, {u"ListPeriod"_s, QString()}}};
        report.AddRows(u"Logs"_s, logs);
        frmReportViewer(station, report, {}, nullptr).grab();
    });
    std::printf("2,000 rows previewed in %.0f ms\n", shown / 1000);
}
