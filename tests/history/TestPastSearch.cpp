#include "../charges/Charging.h"
#include "Results.h"
#include "SignAs.h"
#include "census/frmPatientList.h"
#include "history/frmDischargeViewing.h"
#include "history/frmSearchRecievable.h"
#include "platform/look/Legend.h"

#include <QAction>
#include <QClipboard>

// The search for patients who were billed or have gone home, and the late charge
class TestPastSearch : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }
    void EachMenuEntryListsItsOwnPatients();
    void SearchesByOneCriterion();
    void ATypedNumberOpensNobodyElse();
    void ColoursBilledAndCashPatients();
    void ALateChargeLandsOnThePickedVisit();
    void AnHmoPatientPaysTheHmoRateLateToo();
    void StaysUsableWhenTheServerFails();
    void OpensNothingForAnInvoicedOrUnknownAccount();
};

namespace {

const QString list = u"MSHFlexList"_s;

struct Search : frmSearchRecievable {
    Search(Hospital &hospital, SearchMode mode) : frmSearchRecievable(hospital.Station(), mode, nullptr)
    {
        show();
        QVERIFY(QTest::qWaitForWindowActive(this));
    }
};

QStringList Listed(QWidget &search)
{
    QStringList admissions;
    const auto &grid = Find<ListGrid>(search, list);
    for (int row = 0; row < grid.Count(); ++row)
        admissions.append(grid.Text(row, u"Admission #"));
    return admissions;
}

void Open(QWidget &search, const QString &admission)
{
    Choose(search, list, int(Listed(search).indexOf(admission)));
}

QColor ColorOf(QWidget &search, const QString &admission)
{
    const QAbstractItemModel *rows = Find<ListGrid>(search, list).model();
    return rows->index(int(Listed(search).indexOf(admission)), 2).data(Qt::ForegroundRole).value<QColor>();
}

}

void TestPastSearch::EachMenuEntryListsItsOwnPatients()
{
    Hospital hospital;
    frmPatientList census(hospital.Station(u"3W"_s, u"HEAD1"_s));
    census.show();
    QStringList discharged;
    WhenAsked<frmSearchRecievable>([&](QWidget &search) {
        discharged = Listed(search);
        QCOMPARE(search.windowTitle(), u"Search Patient - Previous Records");
        QVERIFY(Find<Legend>(search, u"fraLegend"_s).Texts().isEmpty());
        QCOMPARE(ColorOf(search, u"2600185"_s), ColorOf(search, u"2600187"_s));
        WhenAsked<frmDischargeViewing>([](QWidget &viewer) {
            QCOMPARE(TextOf(viewer, u"txtId"_s), u"2500185");
            Click(viewer, u"CmdClose"_s);
        });
        Open(search, u"2500185"_s);

        hospital.Inside().Query(u"DELETE FROM PATIENT_DATA..tbOutPatient WHERE IDNum = '2500185B'"_s);
        WhenAsked<frmDischargeViewing>(
            [](QWidget &viewer) {    // with the list's numbers, and nothing of the one before
                QCOMPARE(TextOf(viewer, u"txtId"_s) + u'|' + TextOf(viewer, u"txtPno"_s) + u'|'
                             + TextOf(viewer, u"txtPatient"_s),
                         u"2500185B|410185|"_s);
                Click(viewer, u"CmdClose"_s);
            });
        Open(search, u"2500185B"_s);
        discharged.removeOne(u"2500185B"_s);
        Click(search, u"cmdClose"_s);
    });
    census.findChild<QAction *>(u"mnuDischargedResultsHistory"_s)->trigger();
    QVERIFY(discharged.contains(u"2600190B") && discharged.contains(u"2400044B"));
    QVERIFY(!discharged.contains(Trial::Billed)
            && !discharged.contains(u"2500044"));    // still here; another station's
    QVERIFY(discharged.indexOf(u"2600185") < discharged.indexOf(u"2500185"));

    WhenAsked<frmSearchRecievable>([&](QWidget &search) {
        QCOMPARE(search.windowTitle(), u"Search Patient");
        QStringList receivable = Listed(search);
        QVERIFY(receivable.removeOne(Trial::Billed) && !receivable.contains(Trial::Ordinary));
        for (const QString &admission : discharged)
            QVERIFY(receivable.contains(admission));
        Click(search, u"cmdClose"_s);
    });
    census.findChild<QAction *>(u"mnuReceivable"_s)->trigger();

    QVERIFY(census.findChild<QAction *>(u"mnuDischargedResultsHistory"_s)->isVisible());
    hospital.Set(u"ShowDischargedResultHistory"_s, u"0"_s);
    const frmPatientList without(hospital.Station(u"3W"_s, u"HEAD1"_s));
    QVERIFY(!without.findChild<QAction *>(u"mnuDischargedResultsHistory"_s)->isVisible());
}

void TestPastSearch::SearchesByOneCriterion()
{
    Hospital hospital;
    hospital.Inside().Query(
        u"UPDATE PATIENT_DATA..tbMaster SET LastName = 'MOÑTEZZA' WHERE HospNum = '410185'; "
        "UPDATE PATIENT_DATA..tbMaster SET LastName = 'MONTEZZA' WHERE HospNum = '410186'; "
        "UPDATE PATIENT_DATA..tbPatient SET AdmDate = '20210301 08:00', BillingDate = '20210304 09:00', "
        "DcrDate = '20210305 10:00' WHERE IDNum = '2500185'"_s);
    Search search(hospital, SearchMode::Discharged);
    TypeKeys(search, u"mon'tezz5\n"_s);
    Press(search, Qt::Key_Down);
    QCOMPARE(TextOf(search, u"txtSearch_0"_s), u"MONTEZZ");
    QCOMPARE(Listed(search), QStringList({u"2600186"_s, u"2600185"_s, u"2500185B"_s, u"2500185"_s}));
    TypeKeys(search, u"montezza, ana\n"_s);
    QCOMPARE(Listed(search), QStringList());
    TypeKeys(search, u"montezza, aurora salcedo\n"_s);
    QCOMPARE(Listed(search).size(), 3);
    const QAbstractItemModel *rows = Find<ListGrid>(search, list).model();
    QStringList cells;
    for (int column = 0; column < rows->columnCount(); ++column)
        cells.append(rows->headerData(column, Qt::Horizontal).toString() + u' '
                     + rows->index(2, column).data().toString());
    QCOMPARE(cells.join(u'|'),
             u"Hospital # 410185|ADM. Num. 2500185|Patient Name MOÑTEZZA, AURORA SALCEDO|"
             "Admission Date 03/01/2021 08:00:00 AM|Discharged Date 03/05/2021 10:00:00 AM|"
             "Billing Date 03/04/2021 09:00:00 AM");

    TypeKeys(search, u"\t"_s);
    QVERIFY(TextOf(search, u"txtSearch_0"_s).isEmpty() && !Find(search, u"cmdSearch"_s)->isEnabled());
    TypeKeys(search, u"41018\n"_s);
    QCOMPARE(Listed(search), QStringList());
    TypeKeys(search, u"410186"_s);
    Click(search, u"cmdSearch"_s);
    QVERIFY(Listed(search).contains(u"2600186") && !Listed(search).contains(u"2600185"));
    Find(search, u"txtSearch_2"_s)->setFocus();
    TypeKeys(search, u"2500185\n"_s);
    QCOMPARE(Listed(search), QStringList{u"2500185"_s});

    Find(search, u"txtSearch_0"_s)->setFocus();
    QApplication::clipboard()->setText(u"Ñáñez-O'B"_s);
    Press(search, Qt::Key_V, Qt::ControlModifier);
    TypeKeys(search, u"\n"_s);
    QVERIFY(Listed(search).contains(Trial::PastAdmissionOfBilled) && !Listed(search).contains(u"2500185"));

    Click(search, u"optPatientType_0"_s);
    QCOMPARE(Listed(search), QStringList());
    QVERIFY(Find(search, u"optPatientType_0"_s)->property("checked").toBool());
}

void TestPastSearch::ATypedNumberOpensNobodyElse()
{
    Hospital hospital;
    Search search(hospital, SearchMode::Receivable);
    QVERIFY(Listed(search).first() != u"2500185B");
    Find(search, u"txtSearch_2"_s)->setFocus();
    TypeKeys(search, u"2500185B\t"_s);
    QVERIFY(Find(search, list)->hasFocus());
    TypeKeys(search, u"\n\n"_s);
    QCOMPARE(Listed(search), QStringList{u"2500185B"_s});
}

void TestPastSearch::ColoursBilledAndCashPatients()
{
    Hospital hospital;
    // A visit that a company pays for, with the number of an admission on cash basis
    hospital.Inside().Query(u"INSERT INTO PATIENT_DATA..tbOutPatient (IDNum, HospNum, AdmDate, DcrDate, AccountNum) "
                            "VALUES ('2600187B', '410186', GETDATE(), GETDATE(), 'C1002'); "
                            "UPDATE PATIENT_DATA..tbPatient SET OkeyLab = 0 WHERE IDNum = '2600185'"_s);
    Search search(hospital, SearchMode::Receivable);
    QCOMPARE(ColorOf(search, u"2600185"_s), QColor(Qt::blue));
    QCOMPARE(ColorOf(search, u"2600187"_s), QColor(Qt::red));
    QCOMPARE(ColorOf(search, u"2600190B"_s), QColor(Qt::red));
    for (const QString &plain : {u"2600186"_s, u"2600187B"_s})
        QVERIFY(ColorOf(search, plain) != Qt::red && ColorOf(search, plain) != Qt::blue);
}

void TestPastSearch::ALateChargeLandsOnThePickedVisit()
{
    Charging nurse;
    Search search(nurse.hospital, SearchMode::Receivable);
    const QString billed = u"SELECT IDNum, HospNum, SUM(Amount) FROM BILLING..tbBillDailyBill "
                           "WHERE HospNum = '410185' GROUP BY IDNum, HospNum"_s;
    WhenAsked<frmCharge>([&](QWidget &charges) {
        QCOMPARE(charges.windowTitle(), u"RECEIVABLE UPDATE");
        QCOMPARE(TextOf(charges, u"txtPatient"_s), u"MONTEMAYOR, AURORA SALCEDO");
        TypeKeys(charges, u"ns\n101\n\n"_s);
        Charging::ExpectConfirmation();
        ExpectMessage(u"Print Charge Slip."_s, Answer::No);
        ExpectReport({u"2500185B"_s, u"Total 150.00"_s});
        Click(charges, u"Command1_0"_s);
        QTest::qWait(1);
        QCOMPARE(nurse.Stored(billed), u"2500185B|410185|150"_s);

        ExpectMessage(u"Are you sure you want to revoke"_s);
        SignAs(u"NURSE1"_s, u"NOT GIVEN"_s);
        Choose(charges, u"mshflexList"_s, 0);
        charges.close();
    });
    Open(search, u"2500185B"_s);
    QCOMPARE(nurse.Stored(billed), u"2500185B|410185|0"_s);
    QVERIFY(Find(search, list)->hasFocus());    // for the next patient
}

void TestPastSearch::AnHmoPatientPaysTheHmoRateLateToo()
{
    Charging nurse;
    nurse.hospital.Set(u"EnableNurseHMORate"_s, u"1"_s);
    Search search(nurse.hospital, SearchMode::Receivable);
    WhenAsked<frmCharge>([](QWidget &charges) {
        TypeKeys(charges, u"ns\n101\n\n"_s);
        Charging::ExpectConfirmation();
        ExpectMessage(u"Print Charge Slip."_s, Answer::No);
        ExpectReport({u"FABELLA, CRISANTO"_s, u"2600188"_s, u"Total 143.00"_s});
        Click(charges, u"Command1_0"_s);
        QTest::qWait(1);
        charges.close();
    });
    Open(search, u"2600188"_s);    // billed already
    QCOMPARE(nurse.Stored(u"SELECT HospNum, Amount FROM BILLING..tbBillDailyBill WHERE IDNum = '2600188'"_s),
             u"410188|143"_s);
}

void TestPastSearch::StaysUsableWhenTheServerFails()
{
    Hospital hospital;
    FailOn(hospital.Station(), u"NurseReceivablePatient"_s);
    ExpectMessage(u"The server is busy."_s);
    Search search(hospital, SearchMode::Receivable);
    QVERIFY(Find<ListGrid>(search, list).EmptyText().contains(u"could not be read"));

    FailOn(hospital.Station(), u"If_CashBasis"_s);
    ExpectMessage(u"The server is busy."_s);
    TypeKeys(search, u"\n"_s);
    QCOMPARE(ColorOf(search, u"2600185"_s), QColor(Qt::blue));
    QVERIFY(!Find(search, u"fraLoading"_s)->isVisible());
}

void TestPastSearch::OpensNothingForAnInvoicedOrUnknownAccount()
{
    Hospital hospital;
    Search search(hospital, SearchMode::Receivable);
    ExpectMessage(u"Account was already been invoiced."_s);
    Open(search, u"2600189"_s);

    hospital.Inside().Query(u"DELETE FROM PATIENT_DATA..tbPatient WHERE IDNum = '2600186'"_s);
    ExpectMessage(u"The patient of admission 2600186 was not found."_s);
    Open(search, u"2600186"_s);
}

QTEST_MAIN(TestPastSearch)
#include "TestPastSearch.moc"
