// From the login to the filled census, and a reload of it, with 20 and with 200 patients in the station.

#include "Bench.h"
#include "app/TrialHospital.h"
#include "census/frmPatientList.h"
#include "platform/sql/EmbeddedDatabase.h"
#include "startup/AccessCheck.h"

#include <QTemporaryDir>

namespace {

void AddPatients(Database &database, int from, int to)
{
    database.Query(
        u"DECLARE @no int = ?; WHILE @no < ? BEGIN "
        "INSERT INTO PATIENT_DATA..tbMaster (HospNum, LastName, FirstName) VALUES (CONVERT(varchar(10), 900000 + "
        "@no), 'BENCH', 'PATIENT'); "
        "INSERT INTO PATIENT_DATA..tbPatient (IDNum, HospNum, AdmDate, RoomID) VALUES (CONVERT(varchar(10), 9900000 "
        "+ @no), CONVERT(varchar(10), 900000 + @no), GETDATE(), 'BENCH'); "
        "INSERT INTO PATIENT_DATA..tbPatient2 (IDNum, NurseAcknowledged) VALUES (CONVERT(varchar(10), 9900000 + "
        "@no), GETDATE()); "
        "SET @no = @no + 1; END"_s,
        from, to);
}

}

int main(int argc, char **argv)
{
    qputenv("QT_QPA_PLATFORM", "offscreen");
    QApplication application(argc, argv);
    const QTemporaryDir folder;
    EmbeddedDatabase database(folder.filePath(u"bench.db"_s));
    BuildHospital(database, QApplication::applicationDirPath() + u"/database"_s);
    database.Query(u"INSERT INTO BUILD_FILE..tbCoRoom (RoomID, StationID) VALUES ('BENCH', 'BENCH')"_s);
    database.Query(
        u"DECLARE @no int = 0; WHILE @no < 20000 BEGIN INSERT INTO INVENTORY..tbInvMaster (ItemID, ItemName) VALUES "
        "(CONVERT(varchar(10), 500000 + @no), 'ITEM'); "
        "SET @no = @no + 1; END"_s);

    int patients = 0;
    for (const int wanted : {20, 200}) {
        AddPatients(database, patients, wanted);
        patients = wanted;
        int statements = 0;
        const double opened = Microseconds(1, [&] {
            statements = 0;
            database.watch = [&statements](const QString &) { ++statements; };
            Station station{database,
                            LogIn(database, u"HEAD1"_s, u"trial"_s).value(),
                            LoadSettings(database),
                            u"BENCH"_s,
                            u"Bench"_s,
                            true};
            frmPatientList census(station);
            census.show();
            QApplication::processEvents();
        });
        std::printf("%d patients: login to filled census %.0f ms, %d statements\n", wanted, opened / 1000, statements);
    }
}
