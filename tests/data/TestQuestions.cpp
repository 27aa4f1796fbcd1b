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
};

void TestQuestions::WhatSheTypesOnIsNoAnswer_data()
{
    QTest::addColumn<std::optional<Answer>>("preset");
    QTest::addColumn<QString>("typedOn");    // "v" is the key Down
    QTest::addColumn<QString>("answer");     // after a pause
    QTest::addColumn<bool>("isYes");

    QTest::newRow("a quantity") << std::optional(Answer::Neither) << u"2\n"_s << u"y"_s << true;
    QTest::newRow("the next name") << std::optional(Answer::No) << u"yabut"_s << u"\n"_s << false;
    QTest::newRow("the next row") << std::optional(Answer::No) << u"v\n"_s << u"Y"_s << true;
    QTest::newRow("nothing") << std::optional(Answer::Neither) << QString() << u"n"_s << false;
    QTest::newRow("a warning") << std::optional<Answer>() << u"2\n"_s << u"\n"_s << false;
}

void TestQuestions::WhatSheTypesOnIsNoAnswer()
{
    QFETCH(std::optional<Answer>, preset);
    QFETCH(QString, typedOn);
    QFETCH(QString, answer);
    QFETCH(bool, isYes);
    const auto press = [](QWidget &box, const QString &keys) {
        for (const QChar key : keys) {
            if (key == u'v')
                Press(box, Qt::Key_Down);
            else if (key.isUpper())
                Press(box, Qt::Key_Shift, Qt::ShiftModifier);
            if (key != u'v')
                TypeKeys(box, key);
        }
    };
    WhenAsked<QMessageBox>([&](QWidget &box) {
        press(box, typedOn);
        TakeTimeToRead();
        QVERIFY(box.isVisible());
        press(box, answer);
        QTRY_VERIFY(!box.isVisible());
    });
    if (preset)
        QCOMPARE(Ask(nullptr, u"Shall it be?"_s, *preset), isYes);
    else
        Tell(nullptr, u"There is none left."_s, Icon::Critical);
}

QTEST_MAIN(TestQuestions)
#include "TestQuestions.moc"
