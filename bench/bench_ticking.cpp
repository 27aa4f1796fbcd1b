// An examination ticked in a catalogue of 2,000: the gate's checks, the remarks dialog, the price, the row in the order
// list. The nurse waits for all of it, but for her own typing.

#include "Hospital.h"
#include "Nurse.h"
#include "orders/OrderEntryPage.h"
#include "orders/frmRemarks.h"

#include <QApplication>
#include <QElapsedTimer>

int main(int argc, char *argv[])
{
    qputenv("QT_QPA_PLATFORM", "offscreen");
    const QApplication application(argc, argv);
    Hospital hospital;
    hospital.Inside().Query(
        u"DECLARE @no int = 0; WHILE @no < 2000 BEGIN "
        "INSERT INTO BUILD_FILE..tbCoLabExam (LabExamID, LabExam, LabSectionID, Status, Common, RateA) "
        "VALUES ('#' + CONVERT(varchar(5), @no), 'EXAMINATION ' + CONVERT(varchar(5), @no), 'CHE', 'A', 'Y', @no); "
        "SET @no = @no + 1; END"_s);
    OrderEntryPage page(hospital.Station(), hospital.Patient(Trial::Ordinary), ChartPage::Editable, nullptr);
    QElapsedTimer time;
    time.start();
    page.Load();
    const double loaded = time.nsecsElapsed() / 1e6;
    page.show();
    QApplication::processEvents();

    QList<double> ticks;
    for (int row = 500; row < 530; ++row) {
        WhenAsked<frmRemarks>([](QWidget &dialog) { Click(dialog, u"cmdEnter"_s); });
        time.restart();
        Choose(page, u"lstListLaboratory"_s, row);
        ticks.append(time.nsecsElapsed() / 1e6);
    }
    std::sort(ticks.begin(), ticks.end());
    std::printf("lists loaded in %.1f ms; a tick takes %.1f ms, the slowest of 30 %.1f ms\n", loaded, ticks[15],
                ticks.last());
}
