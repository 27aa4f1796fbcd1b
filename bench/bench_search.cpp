// Searches in catalogues of 20,000 medicines and 20,000 examinations, on the embedded hospital.

#include "Bench.h"
#include "Catalogues.h"
#include "app/TrialHospital.h"
#include "components/CodeSearch.h"
#include "components/Drugs.h"
#include "data/Station.h"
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
    FillCatalogues(database);

    const auto measure = [](const char *what, const std::function<void()> &search) {
        std::printf("%-44s %6.2f ms\n", what, Microseconds(3, search) / 1000);
    };
    const auto list = [&](bool byGeneric) {
        database.Call(u"STATION..Quorvin_FindDrugs"_s, Location::Pharmacy, byGeneric, byGeneric, u"M"_s);
    };
    measure("a medicine with stock and prices", [&] { SearchDrug(station, u"41234"_s).value(); });
    measure("a medicine's code in the pick list",
            [&] { PickDrug(station, nullptr, u"41234"_s, Location::Pharmacy).value(); });
    measure("the medicines of one letter", [&] { list(false); });
    measure("the same by generic name", [&] { list(true); });
    measure("an examination by its code", [&] { FindExam(station, nullptr, u"LB"_s, u"41234"_s).value(); });
    measure("the examinations of one letter",
            [&] { database.Call(u"STATION..Quorvin_FindExams"_s, u"LB"_s, false, u"M"_s); });
}
