// The search for billed and discharged patients opens with 500 of them. None is billed, so each is checked for cash
// basis.

#include "Bench.h"
#include "app/TrialHospital.h"
#include "history/frmSearchRecievable.h"
#include "platform/grid/ListGrid.h"
#include "platform/sql/EmbeddedDatabase.h"
#include "startup/AccessCheck.h"

#include <QApplication>
#include <QTemporaryDir>

int main(int argc, char **argv)
{
    qputenv("QT_QPA_PLATFORM", "offscreen");
    QApplication application(argc, argv);
    const QTemporaryDir folder;
    EmbeddedDatabase database(folder.filePath(u"bench.db"_s));
    BuildHospital(database, QApplication::applicationDirPath() + u"/database"_s);
    database.Query(u"INSERT INTO BUILD_FILE..tbCoRoom (RoomID, StationID) VALUES ('BENCH', 'BENCH'); "
                   "DECLARE @no int = 0; WHILE @no < 500 BEGIN "
                   "INSERT INTO PATIENT_DATA..tbPatient (IDNum, HospNum, AdmDate, DcrDate, RoomID, OkeyLab) "
                   "VALUES (CONVERT(varchar(10), 9900000 + @no), '410185', GETDATE(), GETDATE(), 'BENCH', @no % 2); "
                   "SET @no = @no + 1; END"_s);
    Station station{
        database, LogIn(database, u"HEAD1"_s, u"trial"_s).value(), LoadSettings(database), u"BENCH"_s, u"Bench"_s,
        true};

    for (const auto &[mode, name] :
         {std::pair(SearchMode::Discharged, "discharged"), {SearchMode::Receivable, "receivable"}}) {
        int listed = 0;
        const double opened = Microseconds(1, [&, mode = mode] {
            frmSearchRecievable search(station, mode, nullptr);
            search.show();
            QApplication::processEvents();
            listed = search.findChild<ListGrid *>()->Count();
        });
        std::printf("%s: %d patients listed in %.0f ms\n", name, listed, opened / 1000);
    }
}
