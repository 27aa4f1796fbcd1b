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

// Whatever a line shows belongs to the item that stands there now. A new kind of line gets its row here.
class TestAnotherItem : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }
    void LeavesNothingOfTheFormerOne_data();
    void LeavesNothingOfTheFormerOne();
    void TheSameOneKeepsWhatWasEntered_data() { LeavesNothingOfTheFormerOne_data(); }
    void TheSameOneKeepsWhatWasEntered();
    void IsTypedBehindATabTooMany_data() { LeavesNothingOfTheFormerOne_data(); }
    void IsTypedBehindATabTooMany();
};

void TestAnotherItem::LeavesNothingOfTheFormerOne_data()
{
    QTest::addColumn<Opener>("open");
    QTest::addColumn<int>("codeCell");
    QTest::addColumn<QString>("department");
    QTest::addColumn<QString>("former");
    QTest::addColumn<QString>("present");
    QTest::addColumn<std::function<void()>>("expectDialog");
    const auto add
        = [](
              const char *name, const Opener &open, int codeCell, const QString &department, const QString &former,
              const QString &present, const std::function<void()> &expectDialog = [] {}) {
              QTest::newRow(name) << open << codeCell << department << former << present << expectDialog;
          };
    constexpr int request = ItemEntry::Code, exam = frmRequest::Code, charge = SheetColumn::Code;
    const QString medicine = Medicine + u"\ntid\n6\n"_s, service = u"101\n3\n"_s;
    add("medicine", Opens<frmPHEntry>(std::optional<Approval>()), request, {}, medicine, OtherMedicine);
    add("take-home medicine", Opens<frmHomeMeds>(), request, {}, medicine, OtherMedicine);
    add("transcription", Opens<frmTranscription>(), request, {}, medicine, OtherMedicine);
    add("supply", Opens<frmCSREntry>(std::optional<Approval>()), request, {}, Supply + u"\n3\n"_s,
        SupplyWithCompanyPrice);
    add("examination", OpenUltrasound, exam, {}, u"msk\n3\n"_s, u"soft"_s, [] { ExpectRemarks(); });
    add("charge", Opens<frmCharge>(ChargeMode::Ward), charge, u"ns\n"_s, service, u"102"_s);
    add("charge that stood there once", Opens<frmCharge>(ChargeMode::Ward), charge, u"ns\n"_s, Glucose + u"\n3\n"_s,
        u"102"_s);
    add("doctor", Opens<frmCharge>(ChargeMode::Ward), charge, u"md\n"_s, u"d004\n2\n900\n"_s, u"d005"_s);
    add("late charge", Opens<frmRecievable>(), charge, u"ns\n"_s, service, u"102"_s);
    add("cash assessment", Opens<frmCashAssessment>(), charge, u"ns\n"_s, service, u"102"_s);
    add("assessed examination, of which one is taken", Opens<frmAssessmentClinical>(), charge, u"lb\n"_s,
        u"xmat\n4\n"_s, u"retc"_s, ExpectLaboratoryRemarks);
}

void TestAnotherItem::LeavesNothingOfTheFormerOne()
{
    QFETCH(const Opener, open);
    QFETCH(const int, codeCell);
    QFETCH(const QString, department);
    QFETCH(const QString, former);
    QFETCH(const QString, present);
    QFETCH(const std::function<void()>, expectDialog);
    Hospital hospital;
    hospital.Set(u"UseNewNurseMarkUp"_s, u"0"_s);
    hospital.Inside().Query(u"UPDATE BUILD_FILE..tbCoUltraExam SET IsProcedure = 1, OpenQuantity = 1, MaxQty = 3"_s);
    const Patient patient = hospital.Patient(Trial::CashBasis);
    const auto corrected = open(hospital.Station(), patient), entered = open(hospital.Station(), patient);
    expectDialog();
    TypeKeys(*corrected, department + former);
    ClickCell(*corrected, grid, 0, codeCell);
    expectDialog();
    TypeKeys(*corrected, present + u'\n');

    expectDialog();
    TypeKeys(*entered, department + present + u'\n');
    QCOMPARE(FirstLine(*corrected), FirstLine(*entered));
}

void TestAnotherItem::TheSameOneKeepsWhatWasEntered()
{
    QFETCH(const Opener, open);
    QFETCH(const int, codeCell);
    QFETCH(const QString, department);
    QFETCH(const QString, former);
    QFETCH(const std::function<void()>, expectDialog);
    Hospital hospital;
    hospital.Set(u"UseNewNurseMarkUp"_s, u"0"_s);
    hospital.Inside().Query(u"UPDATE BUILD_FILE..tbCoUltraExam SET IsProcedure = 1, OpenQuantity = 1, MaxQty = 3"_s);
    const auto window = open(hospital.Station(), hospital.Patient(Trial::CashBasis));
    expectDialog();
    TypeKeys(*window, department + former);
    const QString entered = FirstLine(*window);
    ClickCell(*window, grid, 0, codeCell);
    expectDialog();
    TypeKeys(*window, former.section(u'\n', 0, 0) + u'\n');
    QCOMPARE(FirstLine(*window), entered);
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
