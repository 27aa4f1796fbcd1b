#include "Nurse.h"
#include "platform/Messages.h"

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
    void EnterPressesOnlyWhatIsPreset();
};

namespace {

// "v" is the key Down, and "^" is Escape. A capital comes with Shift.
void TypeOn(QWidget &box, const QString &keys)
{
    for (const QChar key : keys) {
        QTest::qWait(40);
        if (key.isUpper())
            Press(box, Qt::Key_Shift, Qt::ShiftModifier);
        if (key == u'v' || key == u'^')
            Press(box, key == u'v' ? Qt::Key_Down : Qt::Key_Escape);
        else
            TypeKeys(box, key);
    }
}

}

void TestQuestions::WhatSheTypesOnIsNoAnswer_data()
{
    QTest::addColumn<std::optional<Answer>>("preset");
    QTest::addColumn<QString>("typedOn");
    QTest::addColumn<QString>("answer");    // after a pause
    QTest::addColumn<bool>("isYes");

    QTest::newRow("a quantity") << std::optional(Answer::Neither) << u"2\n"_s << u"y"_s << true;
    QTest::newRow("a code") << std::optional(Answer::Neither) << u"y2"_s << u"^"_s << false;
    QTest::newRow("the next name") << std::optional(Answer::No) << u"yabut"_s << u"\n"_s << false;
    QTest::newRow("the next row") << std::optional(Answer::No) << u"v\n"_s << u"Y"_s << true;
    QTest::newRow("a warning") << std::optional<Answer>() << u"2\n"_s << u"\n"_s << false;
}

void TestQuestions::WhatSheTypesOnIsNoAnswer()
{
    QFETCH(std::optional<Answer>, preset);
    QFETCH(QString, typedOn);
    QFETCH(QString, answer);
    QFETCH(bool, isYes);
    WhenAsked<QMessageBox>([&](QWidget &box) {
        TypeOn(box, typedOn);
        TakeTimeToRead();
        QVERIFY(box.isVisible());
        TypeOn(box, answer);
        QTRY_VERIFY(!box.isVisible());
    });
    if (preset)
        QCOMPARE(Ask(nullptr, u"Shall it be?"_s, *preset), isYes);
    else
        Tell(nullptr, u"There is none left."_s, Icon::Critical);
}

void TestQuestions::EnterPressesOnlyWhatIsPreset()
{
    WhenAsked<QMessageBox>([](QWidget &box) {
        Press(box, Qt::Key_Return);
        QVERIFY(!box.isVisible());    // a known question, at once
    });
    QVERIFY(Ask(nullptr, u"Shall it be?"_s, Answer::Yes));
    WhenAsked<QMessageBox>([](QWidget &box) {
        TakeTimeToRead();
        Press(box, Qt::Key_Return);
        QVERIFY(box.isVisible());
        box.close();
    });
    QVERIFY(!Ask(nullptr, u"Shall it be?"_s, Answer::Neither));
}

QTEST_MAIN(TestQuestions)
#include "TestQuestions.moc"
