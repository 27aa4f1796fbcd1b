#include "Hospital.h"
#include "Nurse.h"
#include "SignAs.h"
#include "chart/frmPostDiet.h"
#include "chart/notes/NursesNotesPage.h"

#include <QTest>

// What the nurse sees when the connection is lost at the end of a save. ProveSave runs each window's own rounds.
class TestPostingOnce : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }
    void ALostAnswerGoesUnnoticed();
    void ACommitThatNeverArrivesIsAFailure();
    void InDoubtSheCanOnlyAskAgainOrLeave();
    void AFailureAfterwardsSaysThatItWasSaved();
    void ASaveThatGaveWayMayBeRepeated();
};

namespace {

void LoseServerAfterCommit(Database &database)
{
    database.watch = [isLost = false](const QString &statement) mutable {
        isLost |= statement == u"COMMITTED";
        if (isLost)
            throw DatabaseError(DatabaseError::Lost, u"The cable was pulled."_s);
    };
}

}

void TestPostingOnce::ALostAnswerGoesUnnoticed()
{
    Hospital hospital({u"--drop-after"_s, u"commit"_s});
    frmPostDiet window(hospital.Station(), hospital.Patient(Trial::Ordinary), nullptr);
    SignAs();
    ExpectMessage(u"Successfully updated patient's diet."_s);
    Click(window, u"Command1_0"_s);
    QCOMPARE(hospital.Value(u"SELECT COUNT(*) FROM STATION..tbNurseDiet"_s), u"1"_s);
}

void TestPostingOnce::ACommitThatNeverArrivesIsAFailure()
{
    Hospital hospital({u"--silent-from"_s, u"commit"_s});
    Station &station = hospital.Station();
    frmPostDiet window(station, hospital.Patient(Trial::Ordinary), nullptr);
    const TimeLimit limit(station.database, 4);
    SignAs();
    ExpectMessage(u"Nothing was saved; please save again."_s);
    Click(window, u"Command1_0"_s);
    QVERIFY(Find(window, u"Command1_0"_s)->isEnabled());
    QCOMPARE(hospital.Value(u"SELECT COUNT(*) FROM STATION..tbNurseDiet"_s), u"0"_s);
}

void TestPostingOnce::InDoubtSheCanOnlyAskAgainOrLeave()
{
    Hospital hospital;
    Station &station = hospital.Station();
    frmPostDiet window(station, hospital.Patient(Trial::Ordinary), nullptr);
    LoseServerAfterCommit(station.database);
    SignAs();
    Click(window, u"Command1_0"_s);
    QVERIFY(!Find(window, u"txtRemarks"_s)->isEnabled());
    QCOMPARE(window.focusWidget(), Find(window, u"cmdCheckAgain"_s));

    Press(window, Qt::Key_S, Qt::AltModifier);
    Press(window, Qt::Key_Return);
    Click(window, u"cmdCheckAgain"_s);
    QVERIFY(window.isVisible());
    Click(window, u"cmdLeave"_s);
    QVERIFY(!window.isVisible());
    QCOMPARE(hospital.Value(u"SELECT COUNT(*) FROM STATION..tbNurseDiet"_s), u"1"_s);
}

void TestPostingOnce::AFailureAfterwardsSaysThatItWasSaved()
{
    Hospital hospital;
    Station &station = hospital.Station();
    NursesNotesPage page(station, hospital.Patient(Trial::Ordinary), ChartPage::Editable, nullptr);
    page.Load();
    Type(page, u"txtNotesEntry"_s, u"Slept well."_s);
    station.database.watch = [](const QString &statement) {
        if (statement.contains(u"Nurse_GetNotes"))
            throw DatabaseError(DatabaseError::TimedOut, u"Too slow."_s);
    };
    SignAs();
    ExpectMessage(u"Your entries were saved."_s);
    Click(page, u"cmdSaveNotes_0"_s);
    QVERIFY(!page.HasUnsavedText());
}

void TestPostingOnce::ASaveThatGaveWayMayBeRepeated()
{
    Hospital hospital;
    Station &station = hospital.Station();
    frmPostDiet window(station, hospital.Patient(Trial::Ordinary), nullptr);
    station.database.watch = [](const QString &statement) {
        if (statement.contains(u"Quorvin_LockAdmission"))
            throw DatabaseError(DatabaseError::Deadlocked, u"Please try again."_s);
    };
    SignAs();
    ExpectMessage(u"Another station was saving at the same moment. Nothing was saved; please save again."_s);
    Click(window, u"Command1_0"_s);
}

QTEST_MAIN(TestPostingOnce)
#include "TestPostingOnce.moc"
