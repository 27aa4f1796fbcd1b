// From the click on the laboratory's tab to its table on the screen, for a stay of 60 days with 80 values on each.

#include "Bench.h"
#include "Trial.h"
#include "app/TrialHospital.h"
#include "chart/results/LabResultList.h"
#include "components/PatientSearch.h"
#include "platform/sql/EmbeddedDatabase.h"

#include <QApplication>
#include <QPushButton>
#include <QTemporaryDir>

int main(int argc, char **argv)
{
    QApplication application(argc, argv);
    const QTemporaryDir folder;
    EmbeddedDatabase database(TrialHospitalFile(QApplication::applicationDirPath() + u"/database"_s, folder.path()));
    Station station{database, {u"NURSE1"_s, u"Cruz, Maria"_s, u"3W"_s}, LoadSettings(database), u"3W"_s};
    const Patient patient = RequirePatient(station, Trial::Ordinary);

    Transaction filling(database);
    for (int day = 0; day < 60; ++day) {
        database.Query(
            u"INSERT INTO LABORATORY..tbLabLogBook (RequestNum, IDNum, LabExamID, LabExam, SectionName, ResultDate) "
            "VALUES (?, ?, 'ALL', 'PANEL', 'HEMATOLOGY', DATEADD(day, ?, GETDATE()))"_s,
            900000 + day, patient.admission, -day);
        for (int line = 0; line < 80; ++line) {
            database.Query(
                u"INSERT INTO LABORATORY..tbLabResult (RequestNum, LineNum, Exam, Result, isPanic) VALUES (?, ?, ?, ?, 0)"_s,
                900000 + day, line, u"Value %1"_s.arg(line), QString::number(day * line % 400));
        }
    }
    filling.Commit();

    int statements = 0;
    database.watch = [&statements](const QString &) { ++statements; };
    const double shown = Microseconds(1, [&] {
        statements = 0;
        LabResultList list(station, patient, ResultsOf::Laboratory(), nullptr);
        list.resize(1120, 470);
        list.show();
        list.Load();
        list.findChild<QPushButton *>(u"cmdTabular"_s)->click();
        list.grab();
    });
    std::printf("a table of 60 days and 80 values shows in %.1f ms with %d statements\n", shown / 1000, statements);
}
