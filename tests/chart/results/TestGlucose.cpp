#include "../../charges/Charging.h"
#include "Results.h"
#include "SignAs.h"
#include "Stored.h"
#include "components/results/frmCBGResult.h"
#include "platform/boxes/DateEdits.h"

#include <QComboBox>
#include <QMenu>

class TestGlucose : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }
    void EntersValidatesAndPrints();
    void AValueInTheNextBoxIsNotStored();
    void StoresTheTimesThatWereEntered();
    void IsValidatedAtThePresentMomentAndKeepsIt();
    void KeepsWhatNobodyTouched();
    void ValidatesOnlyWhatWasShown();
    void DeletesWithAReason();
    void AFailureOpensNothingAndLosesNothing();
    void OpensFromItsCharge();
};

namespace {

const QString untested = u"CBG003"_s, saved = u"CBG002"_s, validated = u"CBG001"_s;

QString StoredTest(Hospital &hospital, const QString &slip)
{
    return Stored(hospital,
                  u"SELECT Result, Unit, NormalVal, Remarks, PerformedBy, validatedBy, ResultStatus, UserID "
                  "FROM STATION..tbGlucoseResult WHERE IDNo = ? AND RefNo = ?"_s,
                  Trial::WithResults, slip);
}

void Edit(Results &page, const QString &slip, const std::function<void(QWidget &)> &action)
{
    page.Pick(u"mshCBG"_s, slip);
    WhenAsked<frmCBGResult>(action);
    Click(page, u"cmdCBG_0"_s);
}

void Sign(QWidget &dialog, const QString &button, const QString &message, const QString &reason = {})
{
    SignAs(u"NURSE2"_s, reason);
    ExpectMessage(message);
    Click(dialog, button);
}

}

void TestGlucose::EntersValidatesAndPrints()
{
    Hospital hospital;
    Results page(hospital);
    Edit(page, untested, [](QWidget &dialog) {
        QVERIFY(NamedPatient(dialog).contains(u"ZAMORA"));
        TypeKeys(dialog, u"142\tmg/dL\n70-140\npatient's left hand\nO'Neil"_s);
        ExpectMessage(u"There is no stored result to delete."_s);
        Click(dialog, u"cmdDelete"_s);
        ExpectMessage(u"Please provide validator"_s);
        Click(dialog, u"cmdValidate"_s);
        ExpectMessage(u"Unsaved data will be lost."_s, Answer::No);
        Click(dialog, u"cmdClose"_s);
        Sign(dialog, u"cmdSave"_s, u"Result successfully saved."_s);
    });
    QCOMPARE(StoredTest(hospital, untested), u"142|mg/dL|70-140|patient's left hand|O'Neil||S|NURSE2");
    ExpectMessage(u"Result is not yet validated"_s);
    Click(page, u"cmdPrint"_s);

    Edit(page, untested, [](QWidget &dialog) {
        Find<QComboBox>(dialog, u"cboValidatedBy"_s).setCurrentIndex(0);
        Sign(dialog, u"cmdValidate"_s, u"Result successfully validated."_s);
    });
    ExpectReport({u"ZAMORA"_s, u"CBG003"_s, u"142 mg/dL"_s, u"by Aguilar, Jose Reyes"_s});
    Click(page, u"cmdPrint"_s);
    ExpectReport({u"CBG001 96 mg/dL 70 - 140 Maria Cruz Validated by Villareal"_s,
                  u"CBG002 118 mg/dL 70 - 140 Maria Cruz Not validated"_s});
    Click(page, u"cmdPrintTabular"_s);
    Click(page, u"cmdCBG_1"_s);
    QVERIFY(!page.IsEnabled(u"cmdCBG_0"_s) && !page.IsEnabled(u"cmdPrint"_s));
}

void TestGlucose::AValueInTheNextBoxIsNotStored()
{
    Hospital hospital;
    Results page(hospital);
    Edit(page, untested, [](QWidget &dialog) {
        TypeKeys(dialog, u"70-140\tmg/dL\t182"_s);
        ExpectMessage(u"Result: 70-140\nUnit: mg/dL\nNormal Values: 182\n\nIs that correct?"_s, Answer::No);
        Click(dialog, u"cmdSave"_s);
        TypeKeys(dialog, u"182"_s);    // in its place
        Type(dialog, u"txtUnit"_s, u"250"_s);
        ExpectMessage(u"Unit: 250\n"_s, Answer::No);
        Click(dialog, u"cmdSave"_s);
        TypeKeys(dialog, u"1820"_s);
        Type(dialog, u"txtUnit"_s, u"mg/dL"_s);
        ExpectMessage(u"Result: 1820\n"_s, Answer::No);
        Click(dialog, u"cmdSave"_s);
        TypeKeys(dialog, u"182"_s);
        Sign(dialog, u"cmdSave"_s, u"saved"_s);    // a single normal value is usual
    });
    QVERIFY(StoredTest(hospital, untested).startsWith(u"182|mg/dL|182|"));
}

void TestGlucose::StoresTheTimesThatWereEntered()
{
    Hospital hospital;
    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatient SET AdmDate = '20260102'"_s);
    Results page(hospital);
    const QDateTime now = QDateTime(hospital.Inside().Now().date().addDays(1), {9, 30});
    hospital.SetClock(now);
    Edit(page, validated, [](QWidget &dialog) {
        Find<DateEdit>(dialog, u"dtpDPerformed"_s).setDate({2026, 1, 2});
        Find<TimeEdit>(dialog, u"dtpTPerformed"_s).setTime({23, 50});
        Find<DateEdit>(dialog, u"dtpDValidated"_s).setDate({2026, 1, 3});
        Find<TimeEdit>(dialog, u"dtpTValidated"_s).setTime({0, 10});
        Sign(dialog, u"cmdValidate"_s, u"validated"_s);
    });
    const Row listed = *page.List(u"mshCBG"_s).Selected();
    QCOMPARE(listed.Moment(u"Date Performed"), QDateTime({2026, 1, 2}, {23, 50}));
    QCOMPARE(listed.Moment(u"Date Validated"), QDateTime({2026, 1, 3}, {0, 10}));
    QCOMPARE(listed.Moment(u"RESULT DATE").date(), now.date());
    ExpectReport({u"Performed 01/02/2026 11:50:00 PM"_s, u"Validated 01/03/2026 12:10:00 AM"_s});
    Click(page, u"cmdPrint"_s);
}

// The first save, and one after it, have stored a moment too
void TestGlucose::IsValidatedAtThePresentMomentAndKeepsIt()
{
    Hospital hospital;
    Results page(hospital);
    const QDate today = hospital.Inside().Now().date().addDays(1);
    const auto save = [&](const QTime &now, const QString &button, const QString &corrected = {}) {
        hospital.SetClock({today, now});
        Edit(page, untested, [&](QWidget &dialog) {
            TypeKeys(dialog, corrected);
            Find<QComboBox>(dialog, u"cboValidatedBy"_s).setCurrentIndex(0);
            Sign(dialog, button, u"Result successfully"_s);
        });
        return Stored(hospital,
                      u"SELECT CONVERT(varchar(5), DatePerformed, 108), CONVERT(varchar(5), DateValidated, 108) "
                      "FROM STATION..tbGlucoseResult WHERE IDNo = ? AND RefNo = ?"_s,
                      Trial::WithResults, untested);
    };
    QCOMPARE(save({14, 20}, u"cmdSave"_s), u"14:20|14:20"_s);
    QCOMPARE(save({15, 0}, u"cmdSave"_s), u"14:20|14:20"_s);
    QCOMPARE(save({17, 20}, u"cmdValidate"_s), u"14:20|17:20"_s);
    QCOMPARE(save({18, 0}, u"cmdValidate"_s, u"142"_s), u"14:20|17:20"_s);
}

void TestGlucose::KeepsWhatNobodyTouched()
{
    Hospital hospital;
    hospital.Inside().Query(
        u"UPDATE STATION..tbGlucoseResult SET NormalVal = '70 - 140 after a meal', validatedBy = 'Gone, Long ', Remarks = 'a' + CHAR(10) + 'b', DatePerformed = '2026-01-02 15:04:05'"_s);
    Results page(hospital);
    Edit(page, validated, [](QWidget &dialog) { Sign(dialog, u"cmdSave"_s, u"saved"_s); });
    QCOMPARE(StoredTest(hospital, validated), u"96|mg/dL|70 - 140 after a meal|a\nb|Maria Cruz|Gone, Long |S|NURSE2");
    QCOMPARE(page.List(u"mshCBG"_s).Selected()->Moment(u"Date Performed"), QDateTime({2026, 1, 2}, {15, 4, 5}));
    QCOMPARE(page.List(u"mshCBG"_s).Selected()->Text(0), validated);
}

void TestGlucose::ValidatesOnlyWhatWasShown()
{
    Hospital hospital;
    Results page(hospital);
    Edit(page, saved, [&](QWidget &dialog) {
        Find<QComboBox>(dialog, u"cboValidatedBy"_s).setCurrentIndex(0);
        hospital.Inside().Query(u"UPDATE STATION..tbGlucoseResult SET Result = '418' WHERE RefNo = ?"_s, saved);
        Sign(dialog, u"cmdValidate"_s, u"Result: 418"_s);
        ExpectMessage(u"Unsaved data"_s);
        Click(dialog, u"cmdClose"_s);
    });
    QVERIFY(StoredTest(hospital, saved).startsWith(u"418|"));
    QVERIFY(StoredTest(hospital, saved).contains(u"|S|"));
}

void TestGlucose::DeletesWithAReason()
{
    Hospital hospital;
    hospital.Inside().Query(u"UPDATE BILLING..tbBillDailyBill SET Quantity = 0 WHERE RefNum = ?"_s, saved);
    Results page(hospital);
    Edit(page, saved, [](QWidget &dialog) { Sign(dialog, u"cmdDelete"_s, u"deleted"_s, u"WRONG PATIENT"_s); });
    QCOMPARE(Stored(hospital, u"SELECT RefNo, UserID, Reason FROM STATION..tbGlucoseResultLog"_s),
             u"CBG002|NURSE2|DELETE RESULT: WRONG PATIENT");
    QCOMPARE(page.List(u"mshCBG"_s).Count(), 2);    // its charge was revoked
    QVERIFY(!page.IsEnabled(u"cmdCBG_0"_s));
}

void TestGlucose::AFailureOpensNothingAndLosesNothing()
{
    Hospital hospital;
    Results page(hospital);
    page.Pick(u"mshCBG"_s, saved);
    for (const QString &statement : {u"tbGlucoseResult"_s, u"tbPasswordMain"_s}) {
        FailOn(page.Workstation(), statement);
        ExpectMessage(u"The server is busy."_s);
        Click(page, u"cmdCBG_0"_s);
    }
    FailOn(page.Workstation(), u"SaveGlucose"_s);
    Edit(page, saved, [](QWidget &dialog) {
        Type(dialog, u"txtResult"_s, u"200"_s);
        Sign(dialog, u"cmdSave"_s, u"The server is busy."_s);
        QCOMPARE(TextOf(dialog, u"txtResult"_s), u"200");
        ExpectMessage(u"Unsaved data"_s);
        Click(dialog, u"cmdClose"_s);
    });
    QVERIFY(StoredTest(hospital, saved).startsWith(u"118|"));
}

void TestGlucose::OpensFromItsCharge()
{
    Charging nurse;
    frmCharge &window = nurse.Open();
    nurse.Keys(u"ns\n111\n1\n"_s);
    nurse.Save();
    const auto edit = [&] {
        RightClick(window, u"mshflexList"_s, nurse.Listed(u"111"_s),
                   [](QMenu &menu) { Pick(menu, u"mnuEditResult"_s); });
    };
    WhenAsked<frmCBGResult>([](QWidget &dialog) {
        Type(dialog, u"txtResult"_s, u"88"_s);
        Sign(dialog, u"cmdSave"_s, u"saved"_s);
    });
    edit();
    const Row listed = nurse.hospital.Inside().Call(u"STATION..Nurse_GetCBG"_s, nurse.admission).First();
    QCOMPARE(listed.Text(u"REF. NO"), nurse.List().Item<PostedCharge>(nurse.Listed(u"111"_s)).slip);
    QCOMPARE(listed.Text(u"Result"), u"88");

    nurse.Revoke(u"111"_s);
    ExpectMessage(u"Can't edit revoked exams."_s);
    edit();
}

QTEST_MAIN(TestGlucose)
#include "TestGlucose.moc"
