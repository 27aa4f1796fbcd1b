// An order list of 30 examinations, posted on the embedded hospital with every department charging at once.

#include "Bench.h"
#include "Trial.h"
#include "app/TrialHospital.h"
#include "components/PatientSearch.h"
#include "data/Station.h"
#include "orders/PostOrders.h"
#include "platform/sql/EmbeddedDatabase.h"

#include <QCoreApplication>
#include <QTemporaryDir>

int main(int argc, char **argv)
{
    const QCoreApplication application(argc, argv);
    const QTemporaryDir folder;
    EmbeddedDatabase database(
        TrialHospitalFile(QCoreApplication::applicationDirPath() + u"/database"_s, folder.path()));
    Station station{database, {}, LoadSettings(database), u"3W"_s, {}};
    const Patient patient = FindPatient(station, Trial::Ordinary).value();

    QList<OrderLine> lines;
    for (int exam = 0; exam < 30; ++exam) {
        OrderLine line;
        line.exam = {exam % 3 == 0 ? u"XR"_s : u"LB"_s, {}, u"E%1"_s.arg(exam), u"EXAMINATION"_s};
        line.price = Money::FromDouble(250);
        lines.append(line);
    }
    const double posting = Microseconds(1, [&] {
        PostOrderList(station, patient, lines, {u"D001"_s, u"Alvarado, Renato"_s}, u"NURSE1"_s);
    });
    std::printf("30 examinations posted in %.1f ms\n", posting / 1000);
}
