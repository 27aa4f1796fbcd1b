// A medicine entered with all its checks among 20,000, and 20 lines sent, on the embedded hospital.

#include "Bench.h"
#include "Catalogues.h"
#include "Trial.h"
#include "app/TrialHospital.h"
#include "charges/pharmacy/frmPHEntry.h"
#include "components/PatientSearch.h"
#include "data/DepartmentCodes.h"
#include "platform/sql/EmbeddedDatabase.h"

#include <QApplication>
#include <QKeyEvent>
#include <QLineEdit>
#include <QTemporaryDir>

int main(int argc, char **argv)
{
    qputenv("QT_QPA_PLATFORM", "offscreen");
    const QApplication application(argc, argv);
    const QTemporaryDir folder;
    EmbeddedDatabase database(
        TrialHospitalFile(QCoreApplication::applicationDirPath() + u"/database"_s, folder.path()));
    FillCatalogues(database);
    database.Query(u"UPDATE INVENTORY..tbInvMaster SET IsPNF = 1"_s);
    Station station{database, {}, LoadSettings(database), u"3W"_s, {}};
    station.settings.ValidateUnusedMedClearance = true;
    const Patient patient = FindPatient(station, Trial::Ordinary).value();

    frmPHEntry window(station, patient, {}, nullptr);
    auto *grid = window.findChild<EntryGrid *>();
    int code = 41234;
    const double entry = Microseconds(3, [&] {
        grid->MoveTo(0, ItemEntry::Code);
        grid->findChild<QLineEdit *>()->setText(QString::number(++code));
        QKeyEvent enter(QEvent::KeyPress, Qt::Key_Return, Qt::NoModifier);
        QApplication::sendEvent(grid, &enter);
    });
    std::printf("%s entered in %.1f ms\n", qPrintable(grid->Text(0, ItemEntry::Description)), entry / 1000);

    code = 30000;    // other medicines in each round, since a pending one is refused
    const double sending = Microseconds(1, [&] {
        QList<RequestLine> lines;
        while (lines.size() < 20)
            lines.append(
                {.code = QString::number(code++), .description = u"MEDICINE"_s, .dosage = u"OD"_s, .quantity = 1});
        Transaction change(database);
        SendRequests(station, patient, Dept::Pharmacy, lines, patient.attendingDoctor1, u"NURSE1"_s, {});
        change.Commit();
    });
    std::printf("20 lines sent in %.1f ms\n", sending / 1000);
}
