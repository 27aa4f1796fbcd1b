// From the double-click on a patient to a chart that can be worked in, with its first page read.

#include "Bench.h"
#include "Trial.h"
#include "app/TrialHospital.h"
#include "chart/frmFinal.h"
#include "components/PatientSearch.h"
#include "platform/grid/ListGrid.h"
#include "platform/sql/EmbeddedDatabase.h"

#include <QApplication>
#include <QTemporaryDir>

// The examinations are what it reads last
void CloseOnceRead()
{
    QWidget *chart = QApplication::activeModalWidget();
    const auto *exams = chart ? chart->findChild<ListGrid *>(u"lstListLaboratory"_s) : nullptr;
    if (exams && exams->Count() > 0)
        chart->close();
    else
        QTimer::singleShot(0, CloseOnceRead);
}

int main(int argc, char **argv)
{
    QApplication application(argc, argv);
    const QTemporaryDir folder;
    EmbeddedDatabase database(TrialHospitalFile(QApplication::applicationDirPath() + u"/database"_s, folder.path()));
    Station station{
        database, {u"NURSE1"_s, u"Cruz, Maria"_s, u"3W"_s}, LoadSettings(database), u"3W"_s, u"3 West Medical"_s, true};
    int statements = 0;
    database.watch = [&statements](const QString &) { ++statements; };

    const double opened = Microseconds(1, [&] {
        statements = 0;
        QTimer::singleShot(0, CloseOnceRead);
        station.ReloadSettings();
        OpenChart(station, RequirePatient(station, Trial::Ordinary), nullptr);
    });
    std::printf("a chart opens in %.1f ms with %d statements\n", opened / 1000, statements);
}
