#include "Hospital.h"
#include "Nurse.h"
#include "Requests.h"
#include "TrialItems.h"
#include "charges/assessment/frmAssessmentClinical.h"
#include "charges/assessment/frmCashAssessment.h"
#include "charges/assessment/frmClinicalAssessmentRemarks.h"
#include "charges/pharmacy/ItemEntry.h"
#include "charges/pharmacy/frmCSREntry.h"
#include "charges/pharmacy/frmHomeMeds.h"
#include "charges/pharmacy/frmPHEntry.h"
#include "charges/pharmacy/frmTranscription.h"
#include "charges/posting/frmCharge.h"
#include "charges/receivables/frmRecievable.h"
#include "orders/requests/frmRequest.h"

#include <QPushButton>
#include <QTest>

using namespace Trial::Item;

namespace {

const QString grid = u"mshflexEntry"_s;

using Opener = std::function<std::unique_ptr<QWidget>(Station &, const Patient &)>;

template <typename Dialog, typename... Arguments>
Opener Opens(Arguments... arguments)
{
    return [=](Station &station, const Patient &patient) {
        return std::make_unique<Dialog>(station, patient, arguments..., nullptr);
    };
}

std::unique_ptr<QWidget> OpenUltrasound(Station &station, const Patient &patient)
{
    static OrderList orders;
    return std::make_unique<frmRequest>(station, patient, Ultrasound(), orders, GateResult(), nullptr);
}

void ExpectLaboratoryRemarks()
{
    WhenAsked<frmClinicalAssessmentRemarks>([](QWidget &dialog) { Click(dialog, u"cmdOption"_s); });
}

QString FirstLine(QWidget &window)
{
    const EntryGrid &lines = Find<EntryGrid>(window, grid);
    QStringList cells;
    for (int column = 0; column < lines.model()->columnCount(); ++column)
        cells.append(lines.Text(0, column));
    return cells.join(u'|');
}

}

// Whatever a line shows belongs to the item that stands there now, but for the quantity that she has typed. A new kind
// of line gets its row here.
class TestAnotherItem : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }
    void LeavesNothingOfTheFormerOne_data();
    void LeavesNothingOfTheFormerOne();
    void IsTypedBehindATabTooMany_data() { LeavesNothingOfTheFormerOne_data(); }
    void IsTypedBehindATabTooMany();
};

void TestAnotherItem::LeavesNothingOfTheFormerOne_data()
{
    QTest::addColumn<Opener>("open");
    QTest::addColumn<QList<int>>("cells");    // of the code and of the quantity
    QTest::addColumn<QString>("department");
    QTest::addColumn<QString>("former");
    QTest::addColumn<QString>("present");
    QTest::addColumn<QString>("quantity");    // that stays
    QTest::addColumn<std::function<void()>>("expectDialog");
    const auto add = [](
                         const char *name, const Opener &open, const QList<int> &cells, const QString &department,
                         const QString &former, const QString &present, const QString &quantity,
                         const std::function<void()> &expectDialog = [] {}) {
        QTest::newRow(name) << open << cells << department << former << present << quantity << expectDialog;
    };
    const QList<int> request{ItemEntry::Code, ItemEntry::Quantity}, exam{frmRequest::Code, frmRequest::Quantity},
        charge{SheetColumn::Code, SheetColumn::Quantity};
    const QString medicine = Medicine + u"\ntid\n6\n"_s, service = u"101\n3\n"_s;
    add("medicine", Opens<frmPHEntry>(std::optional<Approval>()), request, {}, medicine, OtherMedicine, u"6"_s);
    add("take-home medicine", Opens<frmHomeMeds>(), request, {}, medicine, OtherMedicine, u"6"_s);
    add("transcription", Opens<frmTranscription>(), request, {}, medicine, OtherMedicine, u"6"_s);
    add("supply", Opens<frmCSREntry>(std::optional<Approval>()), request, {}, Supply + u"\n3\n"_s,
        SupplyWithCompanyPrice, u"3"_s);
    add("examination", OpenUltrasound, exam, {}, u"msk\n3\n"_s, u"soft"_s, u"3"_s, [] { ExpectRemarks(); });
    add("charge", Opens<frmCharge>(ChargeMode::Ward), charge, u"ns\n"_s, service, u"102"_s, u"3"_s);
    add("charge that stood there once", Opens<frmCharge>(ChargeMode::Ward), charge, u"ns\n"_s, Glucose + u"\n3\n"_s,
        u"102"_s, u"3"_s);
    add("late charge", Opens<frmRecievable>(), charge, u"ns\n"_s, service, u"102"_s, u"3"_s);
    add("cash assessment", Opens<frmCashAssessment>(), charge, u"ns\n"_s, service, u"102"_s, u"3"_s);
    add("assessed examination, of which one is taken", Opens<frmAssessmentClinical>(), charge, u"lb\n"_s,
        u"xmat\n4\n"_s, u"retc"_s, u"1"_s, ExpectLaboratoryRemarks);
}

void TestAnotherItem::LeavesNothingOfTheFormerOne()
{
    QFETCH(const Opener, open);
    QFETCH(const QList<int>, cells);
    QFETCH(const QString, department);
    QFETCH(const QString, former);
    QFETCH(const QString, present);
    QFETCH(const QString, quantity);
    QFETCH(const std::function<void()>, expectDialog);
    Hospital hospital;
    hospital.Set(u"UseNewNurseMarkUp"_s, u"0"_s);
    hospital.Inside().Query(u"UPDATE BUILD_FILE..tbCoUltraExam SET IsProcedure = 1, OpenQuantity = 1, MaxQty = 3"_s);
    const Patient patient = hospital.Patient(Trial::CashBasis);
    const auto corrected = open(hospital.Station(), patient), entered = open(hospital.Station(), patient);
    expectDialog();
    TypeKeys(*corrected, department + former);
    ClickCell(*corrected, grid, 0, cells[0]);
    expectDialog();
    TypeKeys(*corrected, present + u'\n');

    expectDialog();
    TypeKeys(*entered, department + present + u'\n');
    ClickCell(*entered, grid, 0, cells[1]);
    TypeKeys(*entered, quantity + u'\n');
    QCOMPARE(FirstLine(*corrected), FirstLine(*entered));
}

void TestAnotherItem::IsTypedBehindATabTooMany()
{
    QFETCH(const Opener, open);
    QFETCH(const QString, department);
    Hospital hospital;
    const auto window = open(hospital.Station(), hospital.Patient(Trial::CashBasis));
    TypeKeys(*window, u"\t"_s);
    QVERIFY(qobject_cast<QPushButton *>(window->focusWidget()));
    const QString next = department.isEmpty() ? u"IVSET"_s : department.trimmed().toUpper();
    TypeKeys(*window, next);
    QCOMPARE(window->focusWidget(), Find(*window, grid));
    QCOMPARE(TextOf(*window, u"txtEntry"_s), next);
}

QTEST_MAIN(TestAnotherItem)
#include "TestAnotherItem.moc"
