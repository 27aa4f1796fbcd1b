#include "Hospital.h"
#include "Nurse.h"
#include "charges/posting/frmCharge.h"
#include "dialogs/frmMessage.h"
#include "nursing/operation/ChecklistWindow.h"
#include "platform/messages/Messages.h"
#include "platform/messages/Refusal.h"

#include <QLabel>
#include <QMessageBox>
#include <QTest>

// Real questions and warnings that open while a nurse types on
class TestQuestions : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void initTestCase() { UseRealMessages(); }
    void cleanup() { CheckExpectations(); }
    void WhatSheTypesOnIsNoAnswer_data();
    void WhatSheTypesOnIsNoAnswer();
    void WhatLosesNothingIsAnsweredAtOnce_data();
    void WhatLosesNothingIsAnsweredAtOnce();
    void WithoutAPresetButtonEnterDoesNothing();
    void OrdersThatAreNotSentTakeALetterToo();
    void EnterKeepsWhatAWrongButtonWouldLose();
};

namespace {

// Opens a message, and says whether it ended with Yes
using Shown = std::function<bool()>;

Shown Question(Answer preset)
{
    return [preset] { return Ask(nullptr, u"Shall it be?"_s, preset); };
}

Shown Notice(Icon icon)
{
    return [icon] {
        Tell(nullptr, u"There is none left."_s, icon);
        return false;
    };
}

// "v" is the key Down, "^" is Escape, "~" is Alt+S, for which she takes her time, "*" a click on the message's text,
// and "_" a look at the paper. A capital comes with Shift.
void TypeOn(QWidget &box, const QString &keys)
{
    for (const QChar key : keys) {
        QTest::qWait(key == u'~' ? 450 : 40);
        if (key.isUpper())
            Press(box, Qt::Key_Shift, Qt::ShiftModifier);
        if (key == u'_')
            QTest::qWait(600);
        else if (key == u'*')
            QTest::mouseClick(box.findChild<QLabel *>(u"qt_msgbox_label"_s), Qt::LeftButton);
        else if (key == u'v' || key == u'^')
            Press(box, key == u'v' ? Qt::Key_Down : Qt::Key_Escape);
        else if (key == u'~')
            Press(box, Qt::Key_S, Qt::AltModifier);
        else
            TypeKeys(box, key);
    }
}

}

void TestQuestions::WhatSheTypesOnIsNoAnswer_data()
{
    QTest::addColumn<Shown>("show");
    QTest::addColumn<QString>("typedOn");
    QTest::addColumn<QString>("answer");    // after a pause
    QTest::addColumn<bool>("isYes");

    QTest::newRow("a quantity") << Question(Answer::Neither) << u"2\n"_s << u"y"_s << true;
    QTest::newRow("a code") << Question(Answer::Neither) << u"y2"_s << u"^"_s << false;
    QTest::newRow("a remark, behind a click beside the buttons")
        << Question(Answer::Neither) << u"*npo"_s << u"y"_s << true;
    QTest::newRow("the next name") << Question(Answer::No) << u"yabut\n"_s << u"\n"_s << false;
    QTest::newRow("a name with an N in it") << Question(Answer::Yes) << u"santos\n"_s << u"\n"_s << true;
    QTest::newRow("her own ID") << Question(Answer::Yes) << u"nurse1\n"_s << u"\n"_s << true;
    QTest::newRow("a name with a pause in it") << Question(Answer::Yes) << u"sa_ntos\n"_s << u"\n"_s << true;
    QTest::newRow("the next row") << Question(Answer::No) << u"v\n"_s << u"Y"_s << true;
    QTest::newRow("a warning") << Notice(Icon::Critical) << u"\n2\n"_s << u"\n"_s << false;
    QTest::newRow("a notice") << Notice(Icon::Information) << u"2\n"_s << u"\n"_s << false;
    QTest::newRow("the next dose, saved") << Notice(Icon::Information) << u"2~\n"_s << u"\n"_s << false;
    QTest::newRow("a refusal") << Shown([] { return TellIfRefused(nullptr, Refusal{u"10PCS cannot be taken."_s}); })
                               << u"\n2\n"_s << u"\n"_s << true;
    QTest::newRow("cells that she passes") << Notice(Icon::Warning) << u"2"_s + QString(15, u'\n') << u"\n"_s << false;
    QTest::newRow("a failure") << Shown([] {
        Hospital hospital;
        ReportError(hospital.Station(), nullptr, std::runtime_error("Nothing was saved."));
        return false;
    }) << u"\n2\n"_s << u"\n"_s << false;
}

void TestQuestions::WhatSheTypesOnIsNoAnswer()
{
    QFETCH(Shown, show);
    QFETCH(QString, typedOn);
    QFETCH(QString, answer);
    QFETCH(bool, isYes);
    WhenAsked<QMessageBox>([&](QWidget &box) {
        TypeOn(box, typedOn);
        TakeTimeToRead();
        QVERIFY(box.isVisible());
        const bool isToldAsLost = static_cast<QMessageBox &>(box).informativeText().contains(u"was not entered"_s);
        QCOMPARE(isToldAsLost, typedOn != u"v\n");
        TypeOn(box, answer);
        QTRY_VERIFY(!box.isVisible());
    });
    QCOMPARE(show(), isYes);
}

// Or the next thing that she types is lost
void TestQuestions::WhatLosesNothingIsAnsweredAtOnce_data()
{
    QTest::addColumn<Shown>("show");
    QTest::addColumn<QString>("answer");
    QTest::addColumn<bool>("isYes");

    QTest::newRow("a known question") << Question(Answer::Yes) << u"\n"_s << true;
    QTest::newRow("by its letter") << Question(Answer::Yes) << u"y"_s << true;
    QTest::newRow("by the other letter with Enter") << Question(Answer::Yes) << u"n\n"_s << false;
    QTest::newRow("a question that keeps all") << Question(Answer::No) << u"\n"_s << false;
    QTest::newRow("its other letter with Enter") << Question(Answer::No) << u"y\n"_s << true;
    QTest::newRow("a notice") << Notice(Icon::Information) << u"^"_s << false;
}

void TestQuestions::WhatLosesNothingIsAnsweredAtOnce()
{
    QFETCH(Shown, show);
    QFETCH(QString, answer);
    QFETCH(bool, isYes);
    WhenAsked<QMessageBox>([&](QWidget &box) {
        TypeOn(box, answer);
        QVERIFY(!box.isVisible());
    });
    QCOMPARE(show(), isYes);
}

void TestQuestions::WithoutAPresetButtonEnterDoesNothing()
{
    WhenAsked<QMessageBox>([](QWidget &box) {
        TakeTimeToRead();
        Press(box, Qt::Key_Return);
        QVERIFY(box.isVisible());
        box.close();
    });
    QVERIFY(!Ask(nullptr, u"Shall it be?"_s, Answer::Neither));
}

void TestQuestions::OrdersThatAreNotSentTakeALetterToo()
{
    Hospital hospital;
    WhenAsked<frmMessage>([](QWidget &question) {
        TypeOn(question, u"y"_s);
        QTRY_VERIFY(!question.isVisible());
    });
    QVERIFY(AskToSendOrders(hospital.Station(), nullptr));
}

void TestQuestions::EnterKeepsWhatAWrongButtonWouldLose()
{
    Hospital hospital;
    const Patient patient = hospital.Patient(Trial::Ordinary);
    const auto pressEnter = [](QWidget &question) {
        TakeTimeToRead();
        Press(question, Qt::Key_Return);
    };
    frmCharge sheet(hospital.Station(), patient, ChargeMode::Ward, nullptr);
    sheet.show();
    TypeKeys(sheet, u"ns\n101"_s);
    WhenAsked<QMessageBox>(pressEnter);
    Click(sheet, u"Command1_2"_s);    // Close
    QVERIFY(sheet.isVisible());

    frmNursePreopChecklist checklist(hospital.Station(), patient, nullptr);
    WhenAsked<QMessageBox>(pressEnter);
    Click(checklist, u"Command1_3"_s);    // Delete, which would now ask who she is
}

QTEST_MAIN(TestQuestions)
#include "TestQuestions.moc"
