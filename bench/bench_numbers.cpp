// Two processes draw 1,000 slip numbers each from one counter of the embedded hospital. None may come twice.

#include "app/TrialHospital.h"
#include "components/Numbers.h"
#include "data/Station.h"
#include "platform/sql/EmbeddedDatabase.h"

#include <QCoreApplication>
#include <QElapsedTimer>
#include <QProcess>
#include <QSet>
#include <QTemporaryDir>

#include <array>
#include <cstdio>

namespace {

constexpr int numbersEach = 1000;

void PrintNumbers(const QString &file)
{
    EmbeddedDatabase database(file);
    Station station{database, {}, LoadSettings(database), u"3W"_s, {}};
    for (int i = 0; i < numbersEach; ++i)
        std::puts(qPrintable(DrawNumber(station, NumberFor::ChargeSlip)));
}

}

int main(int argc, char **argv)
{
    const QCoreApplication application(argc, argv);
    if (argc > 1) {
        PrintNumbers(QCoreApplication::arguments().at(1));
        return 0;
    }
    const QTemporaryDir folder;
    const QString file = TrialHospitalFile(QCoreApplication::applicationDirPath() + u"/database"_s, folder.path());

    QElapsedTimer time;
    time.start();
    std::array<QProcess, 2> stations;
    for (QProcess &station : stations)
        station.start(QCoreApplication::applicationFilePath(), {file});
    QStringList numbers;
    for (QProcess &station : stations) {
        station.waitForFinished(-1);
        numbers += QString::fromUtf8(station.readAllStandardOutput()).split(u'\n', Qt::SkipEmptyParts);
    }
    const qsizetype different = QSet(numbers.begin(), numbers.end()).size();
    std::printf("%d numbers drawn in %d ms, %d of them different\n", int(numbers.size()), int(time.elapsed()),
                int(different));
    return different == 2 * numbersEach ? 0 : 1;
}
