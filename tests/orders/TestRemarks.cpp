#include "AtCommit.h"
#include "FailOn.h"
#include "Hospital.h"
#include "Nurse.h"
#include "orders/frmRemarks.h"

#include <QAbstractItemView>
#include <QComboBox>
#include <QPlainTextEdit>
#include <QTest>

class TestRemarks : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }

    void TheSpecimenOfALaboratoryExam_data();
    void TheSpecimenOfALaboratoryExam();
    void ASpecimenIsTypedIntoItsList();
    void EnterEndsTheRemarks();
    void OptionsWriteTheRemarks();
    void AnApprovedRequestStaysUrgent();
    void ImagingNeedsAReason();
    void KeepsThePatientsStatusWhereItIsAsked();
    void LeavesAStatusThatItCouldNotOrWasNotToChange();
    void TheHeartStationsReader();
};

namespace {

const CatalogueExam bloodCount{u"LB"_s, u"HEM"_s, u"CBC"_s, u"Complete blood count"_s};
const CatalogueExam chest{u"XR"_s, {}, u"CHST"_s, u"Chest pa"_s};

QString StoredStatus(Hospital &hospital)
{
    return hospital.Value(u"SELECT TransplantID + DialysisID FROM PATIENT_DATA..tbPatient2 WHERE IDNum = ?"_s,
                          Trial::Ordinary);
}

}

void TestRemarks::TheSpecimenOfALaboratoryExam_data()
{
    QTest::addColumn<QString>("exam");
    QTest::addColumn<QString>("specimen");
    QTest::addRow("one") << u"CBC"_s << u"1"_s;
    QTest::addRow("none") << u"CTBT"_s << u"0"_s;
    QTest::addRow("several") << u"AFB"_s << u"6"_s;
}

void TestRemarks::TheSpecimenOfALaboratoryExam()
{
    QFETCH(QString, exam);
    QFETCH(QString, specimen);
    Hospital hospital;
    frmRemarks dialog(hospital.Station(), hospital.Patient(Trial::Ordinary), {{u"LB"_s, {}, exam, {}}}, nullptr);
    if (exam == u"AFB") {
        ExpectMessage(u"Please select specimen."_s);
        TypeKeys(dialog, u"\n"_s);    // at once, or the next examination that she types becomes a remark
        QVERIFY(!dialog.Entered());
        Find<QComboBox>(dialog, u"cboSpecimen"_s).setCurrentText(u"Sputum"_s);
    }
    Click(dialog, u"cmdEnter"_s);
    QCOMPARE(dialog.Entered().value().specimen, specimen);
}

void TestRemarks::ASpecimenIsTypedIntoItsList()
{
    Hospital hospital;
    const Patient patient = hospital.Patient(Trial::Ordinary);
    frmRemarks slow(hospital.Station(), patient, {{u"LB"_s, {}, u"AFB"_s, {}}}, nullptr);
    TypeKeys(slow, u"sp"_s);
    QTest::qWait(500);    // she looks for the next letter, with which urine begins
    TypeKeys(slow, u"uy"_s);
    Press(slow, Qt::Key_Backspace);
    TypeKeys(slow, u"t"_s);
    QCOMPARE(Find<QComboBox>(slow, u"cboSpecimen"_s).currentText(), u"Sputum"_s);

    frmRemarks open(hospital.Station(), patient, {{u"LB"_s, {}, u"AFB"_s, {}}}, nullptr);
    open.show();
    auto &specimen = Find<QComboBox>(open, u"cboSpecimen"_s);
    specimen.showPopup();
    QTest::keyClick(specimen.view(), Qt::Key_Down);
    QTest::keyClick(specimen.view(), Qt::Key_Return);
    QCOMPARE(specimen.currentIndex(), 0);
    specimen.setCurrentIndex(-1);
    specimen.showPopup();
    QTest::keyClicks(specimen.view(), u"stool"_s);    // which is none, although sputum begins so
    QTest::keyClick(specimen.view(), Qt::Key_Return);
    QCOMPARE(specimen.currentText(), QString());
    specimen.showPopup();
    QTest::keyClick(specimen.view(), Qt::Key_Return);
    QCOMPARE(specimen.currentText(), QString());
    QTest::qWait(1300);    // another name
    specimen.showPopup();
    QTest::keyClicks(specimen.view(), u"swab"_s);
    QTest::mouseMove(specimen.view()->viewport(), {50, 5});    // pushed by her hand
    QTest::keyClick(specimen.view(), Qt::Key_Tab);
    QCOMPARE(specimen.currentText(), u"Wound swab"_s);
    QVERIFY(!specimen.view()->isVisible() && !specimen.hasFocus());
}

// Or the next examination that she types becomes one
void TestRemarks::EnterEndsTheRemarks()
{
    Hospital hospital;
    const Patient patient = hospital.Patient(Trial::Ordinary);
    frmRemarks smear(hospital.Station(), patient, {{u"LB"_s, {}, u"AFB"_s, {}}}, nullptr);
    TypeKeys(smear, u"sputum\nfasting"_s);
    Press(smear, Qt::Key_Return, Qt::ControlModifier);
    TypeKeys(smear, u"early\n"_s);
    QCOMPARE(smear.Entered().value().specimen + smear.Entered()->remarks, u"6FASTING\nEARLY"_s);
    frmRemarks plain(hospital.Station(), patient, {{u"LB"_s, {}, u"AFB"_s, {}}}, nullptr);
    TypeKeys(plain, u"sputum\n\n"_s);    // from the specimen to the button
    QVERIFY(plain.Entered());
    frmRemarks passed(hospital.Station(), patient, {bloodCount}, nullptr);
    TypeKeys(passed, u"\t\n\n"_s);    // behind the button the first box follows, and not Cancel
    QVERIFY(passed.Entered());
    frmRemarks chosen(hospital.Station(), patient, {{u"LB"_s, {}, u"AFB"_s, {}}}, nullptr);
    chosen.show();
    auto &specimen = Find<QComboBox>(chosen, u"cboSpecimen"_s);
    specimen.showPopup();
    QTest::keyClicks(specimen.view(), u"sputum"_s);
    QTest::keyClick(specimen.view(), Qt::Key_Return);
    QTRY_VERIFY(chosen.focusWidget() != &specimen);
    TypeKeys(chosen, u"early\n"_s);    // and not another specimen
    QCOMPARE(chosen.Entered().value().specimen + chosen.Entered()->remarks, u"6EARLY"_s);
    frmRemarks urgent(hospital.Station(), patient, {bloodCount}, nullptr);
    PressAlt(urgent, Qt::Key_S);    // Save, behind one Enter too few
    PressAlt(urgent, Qt::Key_A);
    QVERIFY(TextOf(urgent, u"txtRemarks"_s).isEmpty());
    Find(urgent, u"optStat_1"_s)->setFocus();
    TypeKeys(urgent, u" \n"_s);
    QVERIFY(urgent.Entered().value().isStat);

    // STAT alone counts as its option. Where it stands among other words, she is asked; the morning is only ticked.
    for (const auto &[option, remarks, isAsked, isStat, isAmPickUp] :
         {std::tuple(u""_s, u"stat"_s, false, true, false),
          {u""_s, u"y"_s, false, true, false},
          {u""_s, u"run stat now"_s, true, true, false},
          {u""_s, u"stat k low, for repeat"_s, true, false, false},
          {u""_s, u"am pick up hemolyzed, pls repeat"_s, false, false, false},
          {u"optStat_1"_s, u"stat k low"_s, false, true, false},
          {u"chkAMPickUp"_s, u"stat k low"_s, true, false, true},
          {u"chkAMPickUp"_s, u"stat"_s, true, true, false}}) {
        frmRemarks typed(hospital.Station(), patient, {bloodCount}, nullptr);
        if (!option.isEmpty())
            Click(typed, option);
        if (isAsked)
            ExpectMessage(u"Is it STAT?"_s, isStat ? Answer::Yes : Answer::No);
        TypeKeys(typed, remarks + u'\n');
        QVERIFY(typed.Entered().value().remarks.endsWith(remarks.toUpper()));
        QCOMPARE(typed.Entered()->isStat, isStat);
        QCOMPARE(typed.Entered()->IsAmPickUp(), isAmPickUp);
    }

    // One Enter too few behind the blood count
    frmRemarks next(hospital.Station(), patient, {bloodCount}, nullptr);
    for (const char16_t *exam : {u"blood cul", u"sodi", u"sodium"}) {
        ExpectMessage(u"As a remark it is not requested."_s, Answer::No);
        TypeKeys(next, QString::fromUtf16(exam) + u'\n');    // each in place of the one before
        QVERIFY(!next.Entered());
    }
    ExpectMessage(u"SODIUM looks like an examination"_s);
    TypeKeys(next, u"\n"_s);
    QCOMPARE(next.Entered().value().remarks, u"SODIUM"_s);
    for (const auto &[exam, other] : {std::pair(chest, u"KUB"_s), {{u"EN"_s, {}, u"EGD"_s, {}}, u"COLO"_s}}) {
        frmRemarks elsewhere(hospital.Station(), patient, {exam}, nullptr);
        ExpectMessage(other + u" looks like an examination"_s);
        TypeKeys(elsewhere, other.toLower() + u'\n');
        QCOMPARE(elsewhere.Entered().value().remarks, other);
    }
    frmRemarks morning(hospital.Station(), patient, {bloodCount}, nullptr);
    Click(morning, u"chkAMPickUp"_s);    // which writes words of its own before hers
    ExpectMessage(u"NA looks like an examination"_s, Answer::No);
    TypeKeys(morning, u"na\n"_s);
    TypeKeys(morning, u"npo\n"_s);    // in place of her own words alone
    QCOMPARE(morning.Entered().value().remarks, u"In AM PICK UP NPO"_s);

    frmRemarks early(hospital.Station(), patient, {bloodCount}, nullptr);
    TypeKeys(early, u"fasting"_s);
    Click(early, u"chkAMPickUp"_s);
    TypeKeys(early, u" since 12mn"_s);    // whose first blank does not take the tick back
    QVERIFY(TextOf(early, u"txtRemarks"_s).endsWith(u"FASTING SINCE 12MN"));
    QVERIFY(Find<QAbstractButton>(early, u"chkAMPickUp"_s).isChecked());

    Station &station = hospital.Station();
    station.settings.blnRequireRadioReason = true;
    frmRemarks xray(station, patient, {chest}, nullptr);
    ExpectMessage(u"KUB looks like an examination"_s, Answer::No);
    TypeKeys(xray, u"sitting\nkub\n"_s);    // as if the remark were the last text
    TypeKeys(xray, u"cough\n"_s);
    QCOMPARE(xray.Entered().value().remarks + u'|' + xray.Entered()->reason, u"SITTING|COUGH"_s);
}

void TestRemarks::OptionsWriteTheRemarks()
{
    Hospital hospital;
    hospital.SetClock(QDateTime(QDate(2026, 3, 4), QTime(9, 0)));
    frmRemarks dialog(hospital.Station(), hospital.Patient(Trial::Ordinary), {bloodCount}, nullptr);
    Click(dialog, u"optStat_1"_s);
    QCOMPARE(TextOf(dialog, u"txtRemarks"_s), u"STAT "_s);
    Click(dialog, u"optStat_0"_s);
    // The edge shows the focus, and so it has to choose, too
    QWidget *stat = Find(dialog, u"optStat_1"_s);
    QTest::mouseClick(stat, Qt::LeftButton, {}, QPoint(stat->sizeHint().width() - 2, 2));
    QCOMPARE(TextOf(dialog, u"txtRemarks"_s), u"STAT "_s);
    Click(dialog, u"optStat_0"_s);
    QTest::mouseClick(Find(dialog, u"chkAMPickUp"_s), Qt::LeftButton, {}, QPoint(1, 1));
    QCOMPARE(TextOf(dialog, u"txtRemarks"_s), u"In AM PICK UP "_s);
    QVERIFY(!Find(dialog, u"optStat_1"_s)->isEnabled());
    Click(dialog, u"cmdEnter"_s);
    QVERIFY(dialog.Entered()->isAmPickUpTicked && !dialog.Entered()->isStat);

    // After five the laboratory takes what has no rule of its own as urgent
    hospital.SetClock(QDateTime(QDate(2026, 3, 4), QTime(18, 0)));
    frmRemarks evening(hospital.Station(), hospital.Patient(Trial::Ordinary), {bloodCount}, nullptr);
    Click(evening, u"chkAMPickUp"_s);
    Click(evening, u"chkAMPickUp"_s);
    QTest::keyClicks(Find(evening, u"txtRemarks"_s), u"extract"_s);
    QCOMPARE(TextOf(evening, u"txtRemarks"_s), u"STAT EXTRACT"_s);

    // What she has typed stays under every option
    Click(evening, u"chkAMPickUp"_s);
    QCOMPARE(TextOf(evening, u"txtRemarks"_s), u"In AM PICK UP EXTRACT"_s);
    Click(evening, u"chkAMPickUp"_s);
    QCOMPARE(TextOf(evening, u"txtRemarks"_s), u"STAT EXTRACT"_s);
    Click(evening, u"optStat_0"_s);
    QCOMPARE(TextOf(evening, u"txtRemarks"_s), u"EXTRACT"_s);

    // "Stat" was a mistake, and it is wanted today all the same
    hospital.Set(u"NurseShowTodayOnRemarks"_s, u"1"_s);
    frmRemarks today(hospital.Station(), hospital.Patient(Trial::Ordinary), {chest}, nullptr);
    for (const auto &[option, remarks] : {std::pair(u"Check1"_s, u"TODAY "_s),
                                          {u"optStat_1"_s, u"STAT "_s},
                                          {u"optStat_0"_s, u"TODAY "_s},
                                          {u"Check1"_s, QString()}}) {
        Click(today, option);
        QCOMPARE(TextOf(today, u"txtRemarks"_s), remarks);
    }

    // Words that only begin as a proposal does are hers
    Click(evening, u"optStat_1"_s);
    Type(evening, u"txtRemarks"_s, u"STATUS POST STROKE"_s);
    Click(evening, u"optStat_0"_s);
    QCOMPARE(TextOf(evening, u"txtRemarks"_s), u"STATUS POST STROKE"_s);

    const QString full(98, u'X');
    Type(evening, u"txtRemarks"_s, full);
    Click(evening, u"optStat_1"_s);
    QCOMPARE(TextOf(evening, u"txtRemarks"_s), full);
    QVERIFY(Find(evening, u"chkToInclude"_s)->isHidden());    // only one site sends it

    auto &reason = Find<QPlainTextEdit>(evening, u"txtReason"_s);
    QTest::keyClicks(&reason, u"patient's cough "_s + QString(100, u'x'));
    QCOMPARE(reason.toPlainText().left(16), u"PATIENT`S COUGH "_s);
    QCOMPARE(reason.toPlainText().size(), 100);
}

void TestRemarks::AnApprovedRequestStaysUrgent()
{
    Hospital hospital;
    frmRemarks dialog(hospital.Station(), hospital.Patient(Trial::Ordinary),
                      {bloodCount, Approval{u"HEAD1"_s, u"Allowed "_s}}, nullptr);
    for (const char16_t *option : {u"optStat_0", u"optStat_1", u"chkAMPickUp"})
        QVERIFY(!Find(dialog, QString::fromUtf16(option))->isEnabled());
    Click(dialog, u"cmdEnter"_s);
    QVERIFY(dialog.Entered()->isStat);
    QCOMPARE(dialog.Entered()->remarks, u"STAT"_s);
    QCOMPARE(dialog.Entered()->approval->supervisor, u"HEAD1"_s);
}

void TestRemarks::ImagingNeedsAReason()
{
    Hospital hospital;
    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbHospitalInfo SET blnRequireRadioReason = 1"_s);
    const Patient patient = hospital.Patient(Trial::Ordinary);
    for (const QString &department : {u"US"_s, u"CT"_s, u"MR"_s, u"MI"_s}) {
        frmRemarks other(hospital.Station(), patient, {{department, {}, u"HEAD"_s, {}}}, nullptr);
        ExpectMessage(u"Please enter reason of procedure."_s);
        Click(other, u"cmdEnter"_s);
        QVERIFY(!other.Entered());
    }
    frmRemarks dialog(hospital.Station(), patient, {chest}, nullptr);
    ExpectMessage(u"Please enter reason of procedure."_s);
    Click(dialog, u"cmdEnter"_s);
    Type(dialog, u"txtReason"_s, u"COUGH"_s);
    Click(dialog, u"chkPortable"_s);
    Click(dialog, u"cmdEnter"_s);
    QVERIFY(dialog.Entered()->isPortable);
    QCOMPARE(dialog.Entered()->specimen, u"0"_s);
}

void TestRemarks::KeepsThePatientsStatusWhereItIsAsked()
{
    Hospital hospital;
    hospital.SetSite(Site::QRHC);
    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatient2 SET DialysisID = '1' WHERE IDNum = ?"_s, Trial::Ordinary);
    Station &station = hospital.Station();
    const Patient patient = hospital.Patient(Trial::Ordinary);

    frmRemarks laboratory(station, patient, {bloodCount}, nullptr);
    Type(laboratory, u"txtRemarks"_s, u"to include the last sample"_s);
    ExpectMessage(u"Please use the checkbox below to tag exam as TO INCLUDE."_s);
    Click(laboratory, u"cmdEnter"_s);
    Type(laboratory, u"txtRemarks"_s, {});
    Find<QComboBox>(laboratory, u"cboTransplant"_s).setCurrentText(u"Transplant"_s);
    Click(laboratory, u"chkAMPickUp"_s);
    Click(laboratory, u"chkAMPickUp"_s);
    Click(laboratory, u"chkToInclude"_s);
    QVERIFY(Find(laboratory, u"chkAMPickUp"_s)->isHidden());
    Click(laboratory, u"cmdEnter"_s);
    QVERIFY(laboratory.Entered()->toInclude && !laboratory.Entered()->IsAmPickUp());
    QCOMPARE(StoredStatus(hospital), u"11"_s);

    frmRemarks smear(station, patient, {{u"LB"_s, {}, u"AFB"_s, {}}}, nullptr);
    TypeKeys(smear, u"sputum\tpost op site\n"_s);
    QCOMPARE(smear.Entered().value().specimen + smear.Entered()->remarks, u"6POST OP SITE"_s);

    frmRemarks xray(station, patient, {chest}, nullptr);
    Click(xray, u"cmdEnter"_s);
    QCOMPARE(StoredStatus(hospital), u"11"_s);

    // Another station notes the dialysis, and she the transplant
    frmRemarks beside(station, patient, {bloodCount}, nullptr);
    Find<QComboBox>(beside, u"cboTransplant"_s).setCurrentText(u"Non-Transplant"_s);
    ChangeAtCommit(hospital, u"UPDATE PATIENT_DATA..tbPatient2 SET DialysisID = '2' WHERE IDNum = '2600017'"_s);
    Click(beside, u"cmdEnter"_s);
    QCOMPARE(StoredStatus(hospital), u"02"_s);
}

void TestRemarks::LeavesAStatusThatItCouldNotOrWasNotToChange()
{
    Hospital hospital;
    hospital.SetSite(Site::QRHC);
    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatient2 SET TransplantID = '0', DialysisID = '3'"_s);
    Station &station = hospital.Station();
    const auto order = [&](const QString &transplant) {
        frmRemarks dialog(station, hospital.Patient(Trial::Ordinary), {bloodCount}, nullptr);
        Find<QComboBox>(dialog, u"cboTransplant"_s).setCurrentText(transplant);
        Click(dialog, u"cmdEnter"_s);
        return dialog.Entered() ? StoredStatus(hospital) : u"not ordered"_s;
    };
    QCOMPARE(order(u"Non-Transplant"_s), u"03"_s);
    QCOMPARE(order(u"Transplant"_s), u"13"_s);

    FailOn(station, u"sp_Nurse_Update_OtherInfo"_s);
    ExpectMessage(u"The transplant and dialysis status was not changed."_s);
    QCOMPARE(order(u"Non-Transplant"_s), u"13"_s);
}

void TestRemarks::TheHeartStationsReader()
{
    Hospital hospital;
    frmRemarks dialog(hospital.Station(), hospital.Patient(Trial::Ordinary), {{u"HS"_s, {}, u"ECG"_s, {}}, {}, true},
                      nullptr);
    QWidget &reader = *Find(dialog, u"txtRequestingDoctor"_s);
    Type(reader, u"txtCode"_s, u"D099"_s);
    WhenAsked("frmSearch", [](QWidget &list) { Click(list, u"cmdCancel"_s); });
    ExpectMessage(u"Doctor code does not exist."_s);
    Click(dialog, u"cmdEnter"_s);
    Type(reader, u"txtCode"_s, u"D005"_s);
    Press(dialog, Qt::Key_Tab);
    Click(dialog, u"cmdEnter"_s);
    QCOMPARE(dialog.Entered()->reader, u"D005"_s);
}

QTEST_MAIN(TestRemarks)
#include "TestRemarks.moc"
