#include "Hospital.h"
#include "Nurse.h"
#include "Paper.h"
#include "Screen.h"
#include "SignAs.h"
#include "chart/frmCheckData.h"
#include "chart/frmHtWt.h"
#include "chart/frmPostDiet.h"
#include "chart/frmStopMeds.h"
#include "chart/profile/PatientProfilePage.h"
#include "components/CodeSearch.h"
#include "data/DepartmentCodes.h"
#include "dialogs/frmSearch.h"
#include "nursing/PrecautionMenu.h"
#include "nursing/fluids/frmFluid.h"
#include "nursing/frmDoctors.h"
#include "nursing/frmPrecautions.h"
#include "orders/frmRemarks.h"
#include "platform/boxes/CheckedEntry.h"
#include "platform/boxes/Edits.h"
#include "platform/messages/Refusal.h"
#include "platform/text/Formats.h"
#include "startup/ActingUser.h"
#include "startup/frmTransaction_UserValidation.h"
#include "window/RecordEdit.h"

#include <QClipboard>
#include <QLabel>
#include <QScreen>
#include <QScrollArea>
#include <QTest>

// What every dialog has from its base
class TestWindow : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }
    void AnAltKeyPressesItsButtonAtOnce();
    void ALabelShowsItsTextAsItStands();
    void OpensNothingInsideATransaction();
    void LogsWhereItFailed();
    void NamesThePatient();
    void KeepsStripAndButtonsOnASmallScreen();
    void PutsTheFirstFocusWhereWorkBegins();
    void GivesAnAltKeyToThePageBeforeTheTab();
    void TheAltKeyOfAGreyButtonTypesNothing();
    void TheSearchBoxKeepsTheKeys();
    void AWholeCodeIsTakenFromTheList();
    void PicksNoRowThatNobodyMarked();
    void LeavesNoBoxWithARefusedEntry();
    void AHeldKeyActsOnce();
    void ADoubleClickStaysInItsWindow();
    void TakesNoMoreThanAColumnHolds();
    void CutsNoStoredText();
    void KeysLeadToTheEndOfAText();
    void AClickOnAButtonLeavesTheKeysWhereSheWorks();
    void ALongStoredTextLeavesTheAnswersOnTheScreen();

private:
    Hospital m_hospital;
};

namespace {

class Dialog : public Window
{
public:
    explicit Dialog(Station &station) : Window(station, nullptr)
    {
        auto *row = new QHBoxLayout;
        row->addStretch();
        row->addWidget(save);
        row->addWidget(close);
        column->addWidget(box);
        column->addLayout(row);
        SetButtons(save, close);
    }

    using Window::NamePatient;
    using Window::On;

    QVBoxLayout *const column = new QVBoxLayout(this);
    QLineEdit *const box = new QLineEdit(this);
    QPushButton *const save = new QPushButton(u"&Save"_s, this);
    QPushButton *const close = new QPushButton(u"&Close"_s, this);
};

QString FocusOf(QWidget &window)
{
    window.show();
    return window.focusWidget() ? window.focusWidget()->objectName() : QString();
}

}

// Or the second of two quick keys would find the first one's dialog over its window, or its row gone
void TestWindow::AnAltKeyPressesItsButtonAtOnce()
{
    Dialog dialog(m_hospital.Station());
    QStringList pressed;
    dialog.On(dialog.save, &QPushButton::clicked, [&] {
        pressed.append(u"save"_s);
        dialog.box->setEnabled(false);
        dialog.save->setEnabled(false);
    });
    dialog.show();
    QVERIFY(QTest::qWaitForWindowActive(&dialog));
    QTest::keyClick(dialog.windowHandle(), Qt::Key_S, Qt::AltModifier);
    QCOMPARE(pressed.size(), 1);
    QTest::keyClick(dialog.windowHandle(), Qt::Key_S, Qt::AltModifier);
    QTest::qWait(150);
    QCOMPARE(pressed.size(), 1);
}

void TestWindow::ALabelShowsItsTextAsItStands()
{
    Dialog dialog(m_hospital.Station());
    auto *name = new QLabel(u"REYES <b>ANA</b> <img src=\"/dev/zero\">"_s, &dialog);
    auto *markup = new QLabel(u"<b>Room</b>"_s, &dialog);
    markup->setTextFormat(Qt::RichText);
    dialog.show();
    QCOMPARE(name->textFormat(), Qt::PlainText);
    QCOMPARE(markup->textFormat(), Qt::RichText);
}

void TestWindow::OpensNothingInsideATransaction()
{
    Station &station = m_hospital.Station();
    const Transaction change(station.database);
    QVERIFY_THROWS_EXCEPTION(std::logic_error, ConfirmActingUser(station, nullptr));
}

void TestWindow::LogsWhereItFailed()
{
    Station &station = m_hospital.Station();
    station.settings.SaveErrLog = true;
    Dialog dialog(station);
    dialog.On(
        dialog.save, &QPushButton::clicked, [] { throw std::runtime_error("No line"); }, u"Saving"_s);
    ExpectMessage(u"No line"_s);
    dialog.save->click();
    QCOMPARE(m_hospital.Value(u"SELECT Source FROM STATION..tbNurseErrLog WHERE Description = 'No line'"_s),
             u"Saving"_s);
}

void TestWindow::NamesThePatient()
{
    Station &station = m_hospital.Station();
    const Patient patient = m_hospital.Patient(Trial::CashBasis);
    const QString named = u"%1 Birth Date %2 Sex %3 Adm. No. %4 Room %5"_s.arg(
        patient.name, DateText(patient.birthDate), patient.sex, Trial::CashBasis, patient.room);

    frmStopMeds medicines(station, patient, nullptr);
    frmHtWt weight(station, patient, nullptr);
    frmPostDiet diet(station, patient, nullptr);
    frmCheckData diagnosis(station, patient, {}, nullptr);
    frmPrecautions precautions(station, patient, nullptr);
    frmDoctors doctors(station, patient, nullptr);
    frmRemarks remarks(station, patient, {}, nullptr);
    for (QWidget *window : QWidgetList{&medicines, &weight, &diet, &diagnosis, &precautions, &doctors, &remarks})
        QCOMPARE(NamedPatient(*window), named);

    WhenAsked<frmTransaction_UserValidation>([&](QWidget &dialog) {
        QCOMPARE(NamedPatient(dialog), named);
        Click(dialog, u"cmdCancel"_s);
    });
    SetPrecaution(station, nullptr, patient, {});

    WhenAsked("frmSupervisorAccessCode", [](QWidget &dialog) {    // the narrowest
        const QWidget *strip = Find(dialog, u"fraPatientStrip"_s);
        QCOMPARE_GE(strip->width(), strip->sizeHint().width());
        Click(dialog, u"cmdClose"_s);
    });
    QVERIFY(!AskSupervisor(station, nullptr, patient));
}

void TestWindow::KeepsStripAndButtonsOnASmallScreen()
{
    const QRect screen = QApplication::primaryScreen()->availableGeometry();
    enum { WishesMore, NeedsMore, GrowsLater };
    for (const int kind : {WishesMore, NeedsMore, GrowsLater}) {
        Dialog dialog(m_hospital.Station());
        dialog.NamePatient(m_hospital.Patient(Trial::Ordinary));
        dialog.resize(screen.size() * 2);
        if (kind == GrowsLater)
            dialog.show();
        if (kind != WishesMore)
            dialog.box->setMinimumSize(screen.size());
        dialog.show();
        QTest::qWait(10);

        QVERIFY(dialog.width() <= screen.width() && dialog.height() < screen.height());
        QCOMPARE(dialog.findChild<QScrollArea *>() != nullptr, kind != WishesMore);
        for (const QWidget *part : QWidgetList{dialog.save, dialog.close, Find(dialog, u"fraPatientStrip"_s)})
            QCOMPARE(part->visibleRegion().boundingRect(), part->rect());
        QVERIFY(dialog.box->isVisible());
        QCOMPARE(dialog.focusWidget(), dialog.box);
    }
}

void TestWindow::PutsTheFirstFocusWhereWorkBegins()
{
    Station &station = m_hospital.Station();
    const Patient patient = m_hospital.Patient(Trial::Ordinary);
    frmHtWt weight(station, patient, nullptr);
    QCOMPARE(FocusOf(weight), u"txtHeight_1"_s);
    frmPrecautions readOnly(station, patient, nullptr);
    QCOMPARE(FocusOf(readOnly), u"cmdBtn_1"_s);

    frmFluid fluids(station, patient, nullptr);    // on its date, an amount would be a month
    QCOMPARE(FocusOf(fluids), u"txtOral_0"_s);

    frmRemarks remarks(station, patient, {}, nullptr);
    Press(remarks, Qt::Key_Return);
    QVERIFY(remarks.Entered());

    PatientProfilePage profile(station, patient, ChartPage::Editable, nullptr);
    profile.Load();
    Click(profile, u"cmdUpdate"_s);
    QCOMPARE(FocusOf(profile), u"txtADMDiagnosis"_s);
}

void TestWindow::GivesAnAltKeyToThePageBeforeTheTab()
{
    Dialog dialog(m_hospital.Station());
    auto *tabs = new QTabWidget(&dialog);
    tabs->addTab(new QWidget, u"&Send Requests"_s);
    tabs->addTab(new QWidget, u"Vita&l Signs"_s);
    dialog.column->insertWidget(0, tabs);
    int saves = 0;
    dialog.On(dialog.save, &QPushButton::clicked, [&] { ++saves; });

    PressAlt(dialog, Qt::Key_L);
    PressAlt(dialog, Qt::Key_S);
    PressAlt(dialog, Qt::Key_S);    // Qt offers a shared key to its owners in turn
    QTRY_COMPARE(saves, 2);
    QCOMPARE(tabs->currentIndex(), 1);

    dialog.close->setText(u"Clo&se"_s);
    QCOMPARE(AltKeyClashes(dialog), QStringList{u"\"&Save\" and \"Clo&se\""_s});
}

void TestWindow::TheAltKeyOfAGreyButtonTypesNothing()
{
    Dialog dialog(m_hospital.Station());
    auto *box = new QLineEdit(&dialog);
    dialog.column->insertWidget(0, box);
    dialog.save->setEnabled(false);
    dialog.show();
    box->setFocus();
    PressAlt(dialog, Qt::Key_S);
    TypeKeys(dialog, u"ñ"_s);
    QCOMPARE(box->text(), u"ñ"_s);
}

// A quantity that is typed too early finds nothing, and takes nothing in the wanted item's place
void TestWindow::TheSearchBoxKeepsTheKeys()
{
    QString second;
    WhenAsked<frmSearch>([&](QWidget &picker) {
        TypeKeys(picker, u"2\n"_s);
        QVERIFY(picker.isVisible());
        QCOMPARE(TextOf(picker, u"txtSearch"_s), u"D2"_s);
        Press(picker, Qt::Key_Backspace);
        Press(picker, Qt::Key_Down);
        Press(picker, Qt::Key_Down);
        second = Find<ListGrid>(picker, u"mshResult"_s).Record(1).Trimmed(1);
        Press(picker, Qt::Key_Return);
    });
    const auto diet = FindDiet(m_hospital.Station(), nullptr, u"d"_s);
    QVERIFY(!second.isEmpty());
    QCOMPARE(diet->name, second);
}

// Creatine kinase comes first by name
void TestWindow::AWholeCodeIsTakenFromTheList()
{
    WhenAsked<frmSearch>([](QWidget &picker) { TypeKeys(picker, u"ea\n"_s); });
    QCOMPARE(FindExam(m_hospital.Station(), nullptr, Dept::Laboratory, u"cr"_s).value().name, u"CREATININE"_s);
}

// Enter, Enter would order the first diet of the catalogue
void TestWindow::PicksNoRowThatNobodyMarked()
{
    frmPostDiet diet(m_hospital.Station(), m_hospital.Patient(Trial::Ordinary), nullptr);
    diet.show();
    WhenAsked<frmSearch>([](QWidget &picker) {
        Press(picker, Qt::Key_Return);
        QVERIFY(!picker.isVisible());
    });
    Press(diet, Qt::Key_Return);
    QCOMPARE(TextOf(diet, u"txtNewDiet"_s), QString());
}

void TestWindow::LeavesNoBoxWithARefusedEntry()
{
    class EvenBox : public QLineEdit, public CheckedEntry
    {
    public:
        void CheckEntry() override
        {
            if (text().toInt() % 2)
                throw RefusedEntry(this, {u"Odd"_s});
        }
    };
    Dialog dialog(m_hospital.Station());
    auto *box = new EvenBox;
    dialog.column->insertWidget(0, box);
    dialog.show();
    box->setFocus();

    ExpectMessage(u"Odd"_s);
    TypeKeys(dialog, u"3\n"_s);
    QCOMPARE(dialog.focusWidget(), box);
    TypeKeys(dialog, u"4\n"_s);    // in place of the 3
    QCOMPARE(box->text(), u"4"_s);
    QCOMPARE(dialog.focusWidget(), dialog.box);
}

void TestWindow::AHeldKeyActsOnce()
{
    Dialog dialog(m_hospital.Station());
    int saves = 0;
    dialog.On(dialog.save, &QPushButton::clicked, [&] { ++saves; });
    auto *text = new LimitedTextEdit(&dialog);
    dialog.column->insertWidget(0, text);
    dialog.show();
    dialog.box->setFocus();

    const auto send = [&](QEvent::Type type, Qt::Key key, quint64 time, bool isRepeat = false) {
        QKeyEvent event(type, key, Qt::NoModifier, type == QEvent::KeyPress ? u"\r"_s : QString(), isRepeat);
        event.setTimestamp(time);
        QApplication::sendEvent(dialog.focusWidget(), &event);
    };
    const auto repeat = [&](quint64 time) {
        send(QEvent::KeyPress, Qt::Key_Return, time, true);
        send(QEvent::KeyRelease, Qt::Key_Return, time + 40);    // some come like new keys, but at one moment
        send(QEvent::KeyPress, Qt::Key_Return, time + 40);
        send(QEvent::KeyRelease, Qt::Key_Return, time + 60);
    };
    const auto hold = [&](quint64 time) {
        send(QEvent::KeyPress, Qt::Key_Return, time);
        repeat(time + 500);
    };
    hold(1000);
    QCOMPARE(dialog.focusWidget(), dialog.save);
    QCOMPARE(saves, 0);
    send(QEvent::KeyRelease, Qt::Key_5, 2000);    // a scanner's last digit is no longer ago
    hold(2000);
    QCOMPARE(saves, 1);

    text->setFocus();
    hold(3000);
    QCOMPARE(text->toPlainText(), u"\n\n\n"_s);
    Press(dialog, Qt::Key_Return, Qt::ControlModifier);
    QCOMPARE(text->toPlainText(), u"\n\n\n\n"_s);
    QCOMPARE(dialog.focusWidget(), text);

    dialog.box->setFocus();
    send(QEvent::KeyPress, Qt::Key_Return, 4000);
    text->setFocus();    // as where the Enter has led there
    repeat(4500);
    QCOMPARE(text->toPlainText(), u"\n\n\n\n"_s);

    text->clear();
    send(QEvent::KeyPress, Qt::Key_Escape, 5500, true);    // held since it left the window over this one
    QVERIFY(dialog.isVisible());
    send(QEvent::KeyPress, Qt::Key_Escape, 6000);
    QVERIFY(!dialog.isVisible());
}

// Its second press would choose what lies there in the window that the first has opened, or in the one behind
void TestWindow::ADoubleClickStaysInItsWindow()
{
    Dialog first(m_hospital.Station());
    Dialog opened(m_hospital.Station());
    int opens = 0;
    int saves = 0;
    first.On(first.save, &QPushButton::clicked, [&] {
        ++opens;
        opened.show();
    });
    opened.On(opened.save, &QPushButton::clicked, [&] { ++saves; });
    first.show();
    opened.show();
    opened.setGeometry(first.geometry());
    opened.hide();
    const QPoint place = first.save->geometry().center();
    QTest::mouseClick(first.windowHandle(), Qt::LeftButton, {}, place);
    QTest::lastMouseTimestamp -= QTest::mouseDoubleClickInterval;
    QTest::mouseClick(opened.windowHandle(), Qt::LeftButton, {}, place);
    QCOMPARE(opens, 1);
    QCOMPARE(saves, 0);
    QTest::mouseClick(opened.windowHandle(), Qt::LeftButton, {}, place);
    QCOMPARE(saves, 1);
    QTest::mouseDClick(opened.windowHandle(), Qt::LeftButton, {}, place);    // as on an Edit that is now a Cancel
    QCOMPARE(saves, 2);
    opened.hide();
    first.hide();

    // Nor does it slip into the next amount of a column, whose boxes touch
    frmFluid fluids(m_hospital.Station(), m_hospital.Patient(Trial::Ordinary), nullptr);
    fluids.show();
    const QWidget *oral = Find(fluids, u"txtOral_0"_s);
    const QPoint edge = oral->mapTo(&fluids, QPoint(20, oral->height() - 1));
    QTest::mouseClick(fluids.windowHandle(), Qt::LeftButton, {}, edge);
    QTest::lastMouseTimestamp -= QTest::mouseDoubleClickInterval;
    QTest::mouseClick(fluids.windowHandle(), Qt::LeftButton, {}, edge + QPoint(0, 3));
    QCOMPARE(fluids.focusWidget(), oral);
}

void TestWindow::TakesNoMoreThanAColumnHolds()
{
    Hospital hospital;
    Station &station = hospital.Station();
    const Patient patient = hospital.Patient(Trial::Ordinary);
    const auto fill = [](QWidget &window, const QString &name) {
        const QString words(100, u'7');
        Type(window, name, words);
        for (int round = 0; round < 50; ++round) {
            QInputMethodEvent more;
            more.setCommitString(words);
            QApplication::sendEvent(Find(window, name), &more);
        }
    };
    const auto stored = [&](const QString &column) {
        return hospital.Value(u"SELECT LEN(%1) FROM PATIENT_DATA..tbPatientHistory h JOIN PATIENT_DATA..tbPatient2 p "
                              "ON p.IDNum = h.IDNum WHERE h.IDNum = ?"_s.arg(column),
                              Trial::Ordinary);
    };

    frmCheckData diagnosis(station, patient, {u"NURSE1"_s, {}, {}}, nullptr);
    fill(diagnosis, u"txtEntry_0"_s);
    Click(diagnosis, u"cmdOption_0"_s);
    QCOMPARE(stored(u"ADMDiagnosis"_s), u"500"_s);

    frmPostDiet diet(station, patient, nullptr);
    fill(diet, u"txtRemarks"_s);
    SignAs();
    ExpectMessage(u"Successfully updated"_s);
    Click(diet, u"Command1_0"_s);
    QCOMPARE(stored(u"DietRemarks"_s), u"200"_s);

    PatientProfilePage profile(station, patient, ChartPage::Editable, nullptr);
    profile.Load();
    Click(profile, u"cmdUpdate"_s);
    for (const QString &box : {u"txtChiefComplaints"_s, u"txtBriefHistory"_s, u"txtAllergyOthers"_s})
        fill(profile, box);
    SignAs();
    ExpectMessage(u"successfully updated"_s);
    Click(profile, u"cmdSaveprofile"_s);
    QCOMPARE(stored(u"BriefHistory"_s), u"4000"_s);
}

void TestWindow::CutsNoStoredText()
{
    LimitedTextEdit box;
    box.setMaxLength(6);
    TypeKeys(box, u"ab\ncdef"_s);
    QCOMPARE(box.toPlainText(), u"ab\ncd"_s);    // a line's end is stored as two
    box.selectAll();
    for (const QString &pasted : {u"123456"_s, u"123456789"_s}) {    // whole, or not at all
        QApplication::clipboard()->setText(pasted);
        Press(box, Qt::Key_V, Qt::ControlModifier);
        QCOMPARE(box.toPlainText(), u"123456"_s);
        box.selectAll();
    }
    QApplication::clipboard()->setText(u"≥1≤2"_s);
    Press(box, Qt::Key_V, Qt::ControlModifier);
    QCOMPARE(box.toPlainText(), u">=1<=2"_s);

    box.setPlainText(u"from another program"_s);
    QVERIFY(!box.Append(u"!"_s));
    TypeKeys(box, u"x\n"_s);
    Press(box, Qt::Key_Left);
    QCOMPARE(box.toPlainText(), u"from another program"_s);
    Press(box, Qt::Key_Delete);
    QCOMPARE(box.toPlainText(), u"from another progra"_s);
}

void TestWindow::KeysLeadToTheEndOfAText()
{
    LimitedTextEdit box;
    box.setPlainText(u"low salt"_s);
    QFocusEvent byTab(QEvent::FocusIn, Qt::TabFocusReason);
    QApplication::sendEvent(&box, &byTab);
    TypeKeys(box, u", no eggs"_s);
    QCOMPARE(box.toPlainText(), u"low salt, no eggs"_s);

    box.show();
    QVERIFY(QTest::qWaitForWindowActive(&box));
    box.setPlainText(u"LOW SALT, NO EGGS"_s);    // as it was saved
    QApplication::processEvents();
    TypeKeys(box, u", soft"_s);
    QCOMPARE(box.toPlainText(), u"LOW SALT, NO EGGS, soft"_s);

    box.appendPlainText(u"no eggs"_s);
    const int right = box.viewport()->width() - 5, lineEnd = box.cursorRect().top();
    for (const auto &[from, to] : {std::pair(7, 2), {lineEnd + 1, lineEnd - 2}}) {    // a hand that is not quite still
        QTest::mousePress(box.viewport(), Qt::LeftButton, {}, {right, from});
        QTest::mouseMove(box.viewport(), {right, to});
        QTest::mouseRelease(box.viewport(), Qt::LeftButton, {}, {right, to});
        TypeKeys(box, u" diet"_s);
    }
    QTest::mouseClick(box.viewport(), Qt::LeftButton, {}, {right, 2});
    TypeKeys(box, u"."_s);
    QCOMPARE(box.toPlainText(), u"LOW SALT, NO EGGS, soft diet.\nno eggs diet"_s);

    const int height = 3 * box.cursorRect().height();    // with the margin above, the third line is cut
    box.resize(box.width(), box.height() - box.viewport()->height() + height);
    box.setPlainText(u"1\n2\n3\n4\n5"_s);
    QTest::mousePress(box.viewport(), Qt::LeftButton, {}, {right, height - 2});
    QTest::mouseMove(box.viewport(), {right, height - 3});
    QTest::mouseRelease(box.viewport(), Qt::LeftButton, {}, {right, height - 3});
    TypeKeys(box, u"."_s);
    QCOMPARE(box.toPlainText(), u"1\n2\n3.\n4\n5"_s);
}

void TestWindow::AClickOnAButtonLeavesTheKeysWhereSheWorks()
{
    frmFluid fluids(m_hospital.Station(), m_hospital.Patient(Trial::Ordinary), nullptr);
    fluids.show();
    QVERIFY(QTest::qWaitForWindowActive(&fluids));
    TypeKeys(fluids, u"300"_s);
    const QString box = fluids.focusWidget()->objectName();
    ExpectMessage(u"Please save the amounts first."_s);
    Click(fluids, u"Command1_1"_s);
    TypeKeys(fluids, u"250"_s);
    QCOMPARE(TextOf(fluids, box), u"250"_s);    // and not 300250
    const QPoint next = fluids.focusWidget()->nextInFocusChain()->mapTo(&fluids, QPoint(5, 5));
    QTest::mouseClick(fluids.windowHandle(), Qt::MiddleButton, {}, next);    // she only meant to scroll
    QCOMPARE(fluids.focusWidget()->objectName(), box);
}

void TestWindow::ALongStoredTextLeavesTheAnswersOnTheScreen()
{
    const QString question = ReplaceQuestion({{u"Compliance"_s, u"given\n"_s.repeated(200)}});
    QVERIFY2(question.count(u'\n') < 15, qPrintable(question));
}

QTEST_MAIN(TestWindow)
#include "TestWindow.moc"
