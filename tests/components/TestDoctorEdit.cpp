#include "FailOn.h"
#include "Hospital.h"
#include "Nurse.h"
#include "components/DoctorEdit.h"
#include "dialogs/frmSearch.h"
#include "platform/database/Database.h"
#include "window/Window.h"

#include <QLineEdit>
#include <QTest>
#include <QVBoxLayout>

namespace {

// A doctor box and the field after it
struct Form : Window {
    Form(Station &station, const DoctorEdit::Rules &rules) : Window(station, nullptr)
    {
        auto *layout = new QVBoxLayout(this);
        layout->addWidget(doctor);
        layout->addWidget(next);
        doctor->SetUp(station, rules);
        doctor->setFocus();
    }

    QString Shown() const { return doctor->Value().Code + u'|' + doctor->Value().CompleteName; }

    DoctorEdit *const doctor = new DoctorEdit(this);
    QLineEdit *const next = new QLineEdit(this);
};

void PickFirst(QWidget &list)
{
    Choose(list, u"mshResult"_s, 0);
}

void PickNone(QWidget &list)
{
    Click(list, u"cmdCancel"_s);
}

}

class TestDoctorEdit : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }
    void SearchesAtEnterAndByItsButton();
    void EnterPassesTheEmptyBox();
    void AClickLeavesAProposedCodeMarked();
    void SearchesWhenLeftIfChecked();
    void TheNameIsTypedToSearchOrUnderCodeZero();
    void AFailedSearchIsTold();
};

void TestDoctorEdit::SearchesAtEnterAndByItsButton()
{
    Hospital hospital;
    Form form(hospital.Station(), {.upperCases = false});
    WhenAsked<frmSearch>(PickFirst);
    TypeKeys(form, u"a\n"_s);
    QCOMPARE(form.Shown(), u"D001|Alvarado, Renato"_s);
    QCOMPARE(form.focusWidget(), form.next);

    Type(form, u"txtCode"_s, u"x"_s);
    Press(form, Qt::Key_Escape);
    QCOMPARE(form.Shown(), u"D001|Alvarado, Renato"_s);
    QVERIFY(form.isVisible());

    Type(form, u"txtCode"_s, u"d005"_s);
    TypeKeys(form, u"\t"_s);
    QCOMPARE(form.Shown(), u"d005|"_s);

    // A code that would need no list, first only typed and then looked up
    for (int round = 0; round < 2; ++round) {
        WhenAsked<frmSearch>(PickFirst);
        Click(form, u"cmdSearch"_s);
        QCOMPARE(form.Shown(), u"D001|Alvarado, Renato"_s);
    }
}

void TestDoctorEdit::EnterPassesTheEmptyBox()
{
    Hospital hospital;
    Form form(hospital.Station(), {.searchesByName = true});
    TypeKeys(form, u"\n"_s);
    QCOMPARE(form.Shown(), u"|"_s);
    QCOMPARE(form.focusWidget(), form.next);
    form.doctor->setFocus();
    TypeKeys(form, u"d005\n"_s);
    QCOMPARE(form.Shown(), u"D005|Escudero, Marco"_s);

    // From a code that she has clicked, too, the keys do not go into his name
    for (const QString &leaving : {u"\t"_s, u"\n"_s}) {
        Type(form, u"txtCode"_s, u"d002"_s);
        TypeKeys(form, leaving);
        QCOMPARE(form.focusWidget(), form.next);
    }

    // Shift+Tab goes back to the box before, and not into his code
    form.doctor->setFocus();
    Press(form, Qt::Key_Backtab, Qt::ShiftModifier);
    QCOMPARE(form.focusWidget(), form.next);
}

void TestDoctorEdit::AClickLeavesAProposedCodeMarked()
{
    Hospital hospital;
    Form form(hospital.Station(), {});
    QVERIFY(form.doctor->Propose(u"D001"_s));
    form.show();
    form.next->setFocus();
    QTest::mouseClick(form.windowHandle(), Qt::LeftButton, {}, form.doctor->geometry().topLeft() + QPoint(20, 10));
    TypeKeys(form, u"d005\n"_s);
    QCOMPARE(form.Shown(), u"D005|Escudero, Marco"_s);
}

void TestDoctorEdit::SearchesWhenLeftIfChecked()
{
    Hospital hospital;
    Form form(hospital.Station(), {.isChecked = true});
    WhenAsked<frmSearch>(PickNone);
    ExpectMessage(u"Doctor code does not exist."_s);
    TypeKeys(form, u"d099\t"_s);
    QCOMPARE(form.Shown(), u"D099|"_s);
    TypeKeys(form, u"d005\t"_s);
    QCOMPARE(form.Shown(), u"D005|Escudero, Marco"_s);
    QCOMPARE(form.focusWidget(), form.next);

    form.activateWindow();
    QVERIFY(QTest::qWaitForWindowActive(&form));
    Type(form, u"txtCode"_s, u"d002"_s);
    QTest::mouseClick(form.windowHandle(), Qt::LeftButton, {}, form.next->geometry().center());
    QTRY_COMPARE(form.Shown(), u"D002|Basilio, Carmina"_s);
}

void TestDoctorEdit::TheNameIsTypedToSearchOrUnderCodeZero()
{
    Hospital hospital;
    Form form(hospital.Station(), {.isChecked = true, .takesUnlisted = true, .searchesByName = true});
    WhenAsked<frmSearch>([](QWidget &list) {
        TypeKeys(list, u"\n"_s);
        if (list.isVisible())
            PickNone(list);
    });
    TypeKeys(form, u"escu\n"_s);
    QCOMPARE(form.Shown(), u"D005|Escudero, Marco"_s);
    Type(form, u"txtName"_s, u"x"_s);
    QCOMPARE(form.Shown(), u"|X"_s);

    Type(form, u"txtCode"_s, u"0"_s);
    ExpectMessage(u"Please provide the name of the requesting doctor."_s);
    TypeKeys(form, u"\t\tvisiting, ana\t"_s);
    QCOMPARE(form.Shown(), u"0|VISITING, ANA"_s);
    QCOMPARE(form.focusWidget(), form.next);
    Type(form, u"txtCode"_s, u"0"_s);
    TypeKeys(form, u"\nvisiting, ben\n"_s);
    QCOMPARE(form.Shown(), u"0|VISITING, BEN"_s);
}

void TestDoctorEdit::AFailedSearchIsTold()
{
    Hospital hospital;
    Form form(hospital.Station(), {.isChecked = true});
    FailOn(hospital.Station(), u"FindDoctors"_s);
    ExpectMessage(u"The server is busy."_s);
    TypeKeys(form, u"d005\t"_s);
    QCOMPARE(form.Shown(), u"D005|"_s);
    QVERIFY(form.focusWidget() != form.next);
}

QTEST_MAIN(TestDoctorEdit)
#include "TestDoctorEdit.moc"
