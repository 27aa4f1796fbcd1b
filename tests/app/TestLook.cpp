#include "Hospital.h"
#include "Nurse.h"
#include "census/alerts/AlertLook.h"
#include "census/frmPatientList.h"
#include "chart/frmFinal.h"
#include "dialogs/PatientHeader.h"
#include "platform/look/Blinker.h"
#include "platform/look/ElidedLabel.h"
#include "platform/look/Legend.h"
#include "platform/look/Theme.h"

#include <QDateEdit>
#include <QRadioButton>
#include <QTabBar>
#include <QTest>

namespace {

// What a screen of 1366 x 768 leaves beside a title bar and a task bar
constexpr QSize smallScreen(1366, 704);

void ShowOnSmallScreen(QWidget &window)
{
    window.show();
    QTest::qWait(1);
    window.resize(smallScreen);
    QTest::qWait(1);
}

// The captions of those that are cut, lie outside the window or cover another
QStringList Misplaced(const QList<QPushButton *> &buttons)
{
    QStringList misplaced;
    QRegion taken;
    for (const QPushButton *button : buttons) {
        const QRect place(button->mapTo(button->window(), QPoint()), button->size());
        const QRect wanted(QPoint(), button->sizeHint());
        if (!button->visibleRegion().boundingRect().contains(wanted) || taken.intersects(place)
            || !QRect(QPoint(), smallScreen).contains(place))
            misplaced.append(button->text());
        taken += place;
    }
    return misplaced;
}

// As it is painted, right of the letters
QColor FillOf(QWidget &widget)
{
    return widget.grab().toImage().pixelColor(widget.width() - 7, widget.height() / 2);
}

}

class TestLook : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void initTestCase() { CheckExpectations(); }    // which also applies the theme
    void cleanup() { CheckExpectations(); }

    void ThirteenAlertsFitASmallScreen();
    void NineteenMenuButtonsFitASmallScreen();
    void ThePanicAlertIsTheLoudest();
    void TheHeaderShortensOnlyWhatHasNoRoom();
    void TheCensusExplainsItsColours();
    void EveryControlShowsItsFocus();
    void WhatCanOnlyBeReadLooksSo();
    void TheMainActionIsFilled();
};

void TestLook::ThirteenAlertsFitASmallScreen()
{
    Hospital hospital;
    frmPatientList census(hospital.Station());
    QWidget *bar = Find(census, u"barAlerts"_s);
    QList<QPushButton *> buttons;
    for (const Alert &alert : Alerts()) {
        auto *button = bar->findChild<QPushButton *>(alert.button);
        if (!button)
            bar->layout()->addWidget(button = NewAlertButton(alert, bar));
        button->show();
        buttons.append(button);
    }
    ShowOnSmallScreen(census);

    QCOMPARE(buttons.size(), 13);
    QCOMPARE(census.size(), smallScreen);
    QCOMPARE(Misplaced(buttons << &Find<QPushButton>(census, u"cmdExit"_s)), QStringList());
    QVERIFY2(bar->height() < 3 * buttons.first()->height(), "The alerts take more than two lines from the list");
}

void TestLook::NineteenMenuButtonsFitASmallScreen()
{
    Hospital hospital;
    frmFinal chart(hospital.Station(), hospital.Patient(Trial::ContactIsolation), nullptr);
    QList<QPushButton *> buttons = Find(chart, u"ctrMenu1"_s)->findChildren<QPushButton *>();
    for (QPushButton *button : buttons)
        button->show();
    ShowOnSmallScreen(chart);

    QCOMPARE(buttons.size(), 19);
    QCOMPARE(chart.size(), smallScreen);
    QCOMPARE(Misplaced(buttons << &Find<QPushButton>(chart, u"cmdPrecautions"_s)), QStringList());
}

// By what is painted: a style sheet can take the colour from a button whose palette has it
void TestLook::ThePanicAlertIsTheLoudest()
{
    QWidget bar;
    for (const Alert &alert : Alerts()) {
        QPushButton *button = NewAlertButton(alert, &bar);
        button->adjustSize();
        Blinker blinker(button, BlinkSteps(alert), 1);
        blinker.SetOn(true);
        const QColor first = FillOf(*button);
        QTRY_VERIFY(FillOf(*button) != first);
        QCOMPARE(first.hsvSaturation() > 128, alert.button == u"cmdPanicLab");
    }
}

void TestLook::TheHeaderShortensOnlyWhatHasNoRoom()
{
    Hospital hospital;
    Patient patient = hospital.Patient(Trial::Billed);
    patient.attendingDoctor1.CompleteName = u"Villanueva-Macapagal, Maria Concepcion"_s;
    patient.diet = u"Low salt, low fat, diabetic 1800 kcal, no dark food"_s;
    PatientHeader header;
    header.setFixedWidth(1160);
    const auto shortened = [&] {
        header.SetPatient(hospital.Station(), patient);
        header.show();
        QTest::qWait(1);
        QStringList names;
        for (const ElidedLabel *value : header.findChildren<ElidedLabel *>()) {
            if (value->IsShortened())
                names.append(value->objectName());
        }
        return names;
    };
    QCOMPARE(shortened(), QStringList());
    patient.admittingDiagnosis = u"COMMUNITY-ACQUIRED PNEUMONIA, MODERATE RISK;\n"_s.repeated(10);
    const QStringList names = shortened();
    QCOMPARE(names, QStringList{u"txtDiagnosis"_s});
}

void TestLook::TheCensusExplainsItsColours()
{
    Hospital hospital;
    frmPatientList census(hospital.Station());
    const auto &isolation = Find<Legend>(census, u"fraIsolation"_s);
    QCOMPARE(isolation.Texts(),
             QStringList({u"Contact Precaution"_s, u"Droplet Precaution"_s, u"Standard Precaution"_s}));
    Type(census, u"txtSearch_2"_s, Trial::DropletIsolation);
    Click(census, u"Command1"_s);
    QCOMPARE(isolation.Texts(), QStringList{u"Droplet Precaution"_s});

    census.show();
    const QWidget *cashBasisDetail = Find(census, u"lblLegend_1"_s);    // a splitter styles it before it has its role
    QCOMPARE(cashBasisDetail->palette().color(QPalette::WindowText), Color::Danger);
}

void TestLook::EveryControlShowsItsFocus()
{
    QWidget window;
    auto *main = new QPushButton(u"Save"_s);
    main->setProperty("main", true);
    auto *tabs = new QTabBar;
    tabs->addTab(u"Notes"_s);
    auto *answer = new QRadioButton;    // of a checklist, under its column's "YES"
    answer->setChecked(true);
    const QList<QWidget *> controls{new QPushButton(u"Close"_s),
                                    main,
                                    new QCheckBox(u"Stat"_s),
                                    new QRadioButton(u"Routine"_s),
                                    answer,
                                    new QLineEdit,
                                    new QPlainTextEdit,
                                    new QComboBox,
                                    new QDateEdit,
                                    new ListGrid,
                                    tabs};
    auto *layout = new QVBoxLayout(&window);
    for (QWidget *control : controls)
        layout->addWidget(control);
    window.show();
    QVERIFY(QTest::qWaitForWindowActive(&window));

    for (QWidget *control : controls) {
        const bool hasWords = qobject_cast<QAbstractButton *>(control);
        const QRect edge(0, 0, hasWords ? control->width() : 3, control->height());    // where no text cursor blinks
        window.setFocus();
        const QImage without = control->grab(edge).toImage();
        control->setFocus();
        const QImage with = control->grab(edge).toImage();
        int changed = 0;
        for (int y = 0; y < with.height(); ++y) {
            for (int x = 0; x < with.width(); ++x)
                changed += with.pixel(x, y) != without.pixel(x, y);
        }
        QVERIFY2(changed > 40, control->metaObject()->className());    // nobody sees a few
    }
}

void TestLook::WhatCanOnlyBeReadLooksSo()
{
    QLineEdit line;
    QPlainTextEdit text;
    for (const bool isReadOnly : {true, false, true}) {
        line.setReadOnly(isReadOnly);
        text.setReadOnly(isReadOnly);
        QCOMPARE(FillOf(line), isReadOnly ? Color::Ground : Color::Paper);
        QCOMPARE(FillOf(text), isReadOnly ? Color::Ground : Color::Paper);
    }
}

void TestLook::TheMainActionIsFilled()
{
    QPushButton save, enter;
    QCOMPARE(FillOf(save), Color::Paper);
    save.setProperty("main", true);
    enter.setDefault(true);
    QCOMPARE(FillOf(save), Color::Accent);
    QCOMPARE(FillOf(enter), Color::Accent);
    save.setEnabled(false);
    QVERIFY(FillOf(save) != Color::Accent);
}

QTEST_MAIN(TestLook)
#include "TestLook.moc"
