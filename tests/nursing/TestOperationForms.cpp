#include "Paper.h"
#include "Signing.h"
#include "dialogs/frmSearch.h"
#include "nursing/operation/ChecklistWindow.h"
#include "nursing/operation/Consent.h"
#include "nursing/operation/frmSurgicalTreatment.h"
#include "platform/boxes/DateEdits.h"
#include "platform/paper/Printout.h"
#include "window/Report.h"

#include <QScrollArea>
#include <QTest>

namespace {

const QString prepared = u"2600043"_s;    // has all three forms
const QString child = u"2600150"_s;

QString Letters(int count, const QList<int> &ticked)
{
    QString letters;
    for (int index = 0; index < count; ++index)
        letters += ticked.contains(index) ? u":;Y"_s : u":;N"_s;
    return letters;
}

// Only then Tab comes to one answer of each item
void Activate(QWidget &form)
{
    form.show();
    form.activateWindow();
    QVERIFY(QTest::qWaitForWindowActive(&form));
}

QString Empty(int count)
{
    return u":;"_s.repeated(count);
}

}

class TestOperationForms : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }
    void WorksThroughTheChecklistByKeyboard();
    void TakesOnlyALoneLetterForAnAnswer();
    void ChangesNoClickedAnswerByALetter();
    void TakesAnotherValueAfterAClick();
    void LeavesAStoredChecklistAsItIs();
    void KeepsEachItemInItsStoredPlace();
    void PrintsTheEvaluation();
    void FitsEachChecklistOnOnePage();
    void SavesAndPrintsAConsent();
    void KeepsTheDayOfSigning();
    void TellsAMinorsAge();
};

void TestOperationForms::WorksThroughTheChecklistByKeyboard()
{
    Hospital hospital;
    frmNursePreopChecklist form(hospital.Station(), hospital.Patient(Trial::Ordinary), nullptr);
    WhenAsked<frmSearch>([](QWidget &list) { TypeKeys(list, u"\n"_s); });
    TypeKeys(form, u"basil\nd011"_s);    // the second Enter chooses from the list
    QCOMPARE(TextOf(form, u"txtPx_1"_s), u"BASILIO, CARMINA"_s);
    Type(form, u"txtPx_1"_s, {});
    TypeKeys(form, u"o'neil\nd011"_s);
    QVERIFY(!form.findChild<QScrollArea *>());
    Click(form, u"cmdRedAnes"_s);
    TypeKeys(form, u"\n8 am\nmonday\nbiopsy\nprayed\ny a:~;b\nson\nn\nopen\n"_s);
    Type(form, u"txtMeds_1"_s, u"cefazolin"_s);
    TypeKeys(form, u"\n1 g\n7:30"_s);
    Type(form, u"txtSigns_4"_s, u"head"_s);
    DeclineToSign();
    ExpectMessage(u"Do you want to save Nurse Pre-Operative Checklist?"_s, Answer::No);
    Click(form, u"Command1_1"_s);
    ProveSave(hospital, form, [&] {
        SignAs(u"NURSE2"_s);
        ExpectReport({u"Surgeon: O'NEIL"_s, u"Signed ☒ ☐ A:B By Whom: SON"_s, u"Prepared: ☐ ☒"_s,
                      u"Done by: ☐ ☐ OPEN"_s, u"CEFAZOLIN 1 G 7:30"_s, u"HEAD Prepared For O.R. By:"_s});
        Click(form, u"Command1_2"_s);
    });
    QVERIFY(!form.isVisible());
    QCOMPARE(
        StoredWithNulls(hospital,
                        u"SELECT Surgeon, Anesthesiologist, TimeSched, DateSched, Operation, Spiritual, ByWhom, YesNo, "
                        "Remarks, Medicine, Dose, Time, Signs, UserID FROM STATION..tbNursePreOp WHERE IDNum = ?"_s,
                        Trial::Ordinary),
        u"O'NEIL|KABILING, NOEL|8 AM|MONDAY|BIOPSY|PRAYED|SON|%1|:;A:B:;:;:;OPEN%2|:;:;CEFAZOLIN:;:;|:;:;1 G:;:;|"
        ":;:;7:30:;:;|:;:;:;:;:;HEAD|NURSE2"_s.arg(Letters(40, {0, 3}), Empty(18)));
}

void TestOperationForms::TakesOnlyALoneLetterForAnAnswer()
{
    Hospital hospital;
    const struct {
        QString typed, letters, remark;
    } cases[] = {{u"y"_s, u"YN"_s, {}},
                 {u"n"_s, u"NY"_s, {}},
                 {u"npo since 12mn"_s, u"NN"_s, u"NPO SINCE 12MN"_s},
                 {u"yes"_s, u"NN"_s, u"YES"_s},
                 {u"n/a"_s, u"NN"_s, u"N/A"_s},
                 {{}, u"NN"_s, {}},
                 {u"n still eating"_s, u"NY"_s, u"STILL EATING"_s},
                 {u"120/80"_s, u"NN"_s, u"120/80"_s}};
    const auto answer = [](frmNursePreopChecklist &form, int option) {
        return Find<QAbstractButton>(form, u"optYesNo_%1"_s.arg(option)).isChecked() ? u'Y' : u'N';
    };
    for (const QChar goOn : {u'\n', u'\t'}) {
        for (const auto &each : cases) {
            frmNursePreopChecklist form(hospital.Station(), hospital.Patient(Trial::Ordinary), nullptr);
            Find(form, u"txtSpiritual"_s)->setFocus();
            TypeKeys(form, goOn + each.typed + goOn + u'y' + goOn);
            QCOMPARE(QString(answer(form, 0)) + answer(form, 1), each.letters);
            QCOMPARE(TextOf(form, u"txtRemarks_0"_s), each.remark);
            QCOMPARE(TextOf(form, u"txtByWhom"_s), QString());
            QCOMPARE(answer(form, 2), u'Y');
            QCOMPARE(form.focusWidget()->objectName(), u"optYesNo_4"_s);
        }
    }

    frmNursePreopChecklist form(hospital.Station(), hospital.Patient(Trial::Ordinary), nullptr);
    Activate(form);
    Find(form, u"txtSpiritual"_s)->setFocus();
    TypeKeys(form, u"\nn"_s);
    QVERIFY(form.HasUnsavedEntries());
    TypeKeys(form, u"\n"_s);
    QVERIFY(form.HasUnsavedEntries());
    Press(form, Qt::Key_Backtab, Qt::ShiftModifier);
    TypeKeys(form, u"y\nn cruz\nn"_s);    // corrects the answer
    Press(form, Qt::Key_Backspace);
    TypeKeys(form, u"y shaved\n\nn\n"_s);    // and passes an item
    QCOMPARE(QString(answer(form, 0)) + answer(form, 2) + answer(form, 4) + answer(form, 5) + answer(form, 7),
             u"YYNNY"_s);
    for (int item = 0; item < 4; ++item)
        Press(form, Qt::Key_Backtab, Qt::ShiftModifier);
    TypeKeys(form, u"y\nn\n"_s);    // the answers a second time: the second one over his name
    QCOMPARE(TextOf(form, u"txtByWhom"_s), u"N CRUZ"_s);
    QCOMPARE(TextOf(form, u"txtRemarks_2"_s), u"SHAVED"_s);
    QCOMPARE(answer(form, 3), u'Y');

    Press(form, Qt::Key_Backtab, Qt::ShiftModifier);
    Press(form, Qt::Key_Backtab, Qt::ShiftModifier);
    TypeKeys(form, u"n minor\n"_s);    // the answer that stands is corrected together with its remark
    QCOMPARE(answer(form, 1), u'Y');
    QCOMPARE(TextOf(form, u"txtRemarks_0"_s), u"MINOR"_s);
}

// What she types behind a click is the remark, by Tab or not
void TestOperationForms::ChangesNoClickedAnswerByALetter()
{
    Hospital hospital;
    frmPreAnesthetic form(hospital.Station(), hospital.Patient(Trial::Ordinary), nullptr);
    Activate(form);
    for (const QString &remark : {u"niddm"_s, u"n"_s, u"\tniddm"_s, u"\tn"_s}) {
        Find(form, u"txtRemarks_8"_s)->setFocus();
        TypeKeys(form, u"\n"_s);
        Click(form, u"optYesNo_18"_s);
        TypeKeys(form, remark + u"\nn\n"_s);
        QVERIFY(Find<QAbstractButton>(form, u"optYesNo_18"_s).isChecked());
        QCOMPARE(TextOf(form, u"txtRemarks_9"_s), remark.trimmed().toUpper());
        QVERIFY(Find<QAbstractButton>(form, u"optYesNo_21"_s).isChecked());    // the next one
    }
    Click(form, u"optYesNo_18"_s);
    TypeKeys(form, u"\ny\n"_s);    // Enter leads to the next item
    QCOMPARE(TextOf(form, u"txtRemarks_9"_s), u"N"_s);
    QVERIFY(Find<QAbstractButton>(form, u"optYesNo_20"_s).isChecked());
}

void TestOperationForms::TakesAnotherValueAfterAClick()
{
    Hospital hospital;
    frmNursePreopChecklist form(hospital.Station(), hospital.Patient(Trial::Ordinary), nullptr);
    for (const QString &value : {u"txtPx_4"_s, u"txtTime_0"_s, u"txtRemarks_18"_s, u"txtRemarks_20"_s}) {
        Type(form, value, u"120/80"_s);
        TypeKeys(form, u"\n"_s);
        QTest::mouseClick(Find(form, value), Qt::LeftButton);
        TypeKeys(form, u"130/90"_s);
        QCOMPARE(TextOf(form, value), u"130/90"_s);
    }
}

void TestOperationForms::LeavesAStoredChecklistAsItIs()
{
    Hospital hospital;
    hospital.Inside().Query(u"UPDATE STATION..tbNursePreOp SET Surgeon = 'de la Cruz ', Spiritual = ?, ByWhom = NULL, "
                            "YesNo = ':;Y:;Y', Remarks = ':;about ~5:;second', Dose = ':;1:;2:;3:;4:;one too many'"_s,
                            u"two\r\nlines"_s);
    const auto stored = [&] {
        return StoredWithNulls(
            hospital, u"SELECT Surgeon, Spiritual, ByWhom, YesNo, Dose, Signs, Remarks FROM STATION..tbNursePreOp"_s);
    };
    const QString before = stored();
    for (const bool isTouched : {false, true}) {
        frmNursePreopChecklist form(hospital.Station(), hospital.Patient(prepared), nullptr);
        QCOMPARE(TextOf(form, u"txtRemarks_0"_s), u"about ~5"_s);
        if (isTouched)
            Type(form, u"txtRemarks_2"_s, u"new"_s);
        SignAs(u"NURSE1"_s);
        ExpectMessage(u"Nurse Pre-Operative Checklist successfully saved."_s);
        Click(form, u"Command1_1"_s);
        QCOMPARE(stored(), isTouched ? before + u":;NEW"_s + Empty(19) : before);
    }

    hospital.Inside().Query(u"INSERT INTO STATION..tbNursePreOp (IDNum) VALUES (?)"_s, child);
    frmNursePreopChecklist form(hospital.Station(), hospital.Patient(prepared), nullptr);
    ExpectMessage(u"Are you sure you want to delete"_s, Answer::No);
    Click(form, u"Command1_3"_s);
    ExpectMessage(u"Are you sure you want to delete"_s);
    ExpectMessage(u"record deleted."_s);
    Click(form, u"Command1_3"_s);
    QCOMPARE(StoredWithNulls(hospital, u"SELECT IDNum FROM STATION..tbNursePreOp"_s), child);
}

// The hospital's stored lists run in the order of the form. Only the evaluation's last four have No before Yes.
void TestOperationForms::KeepsEachItemInItsStoredPlace()
{
    constexpr int firstTurned = 60;
    for (const Checklist *form : {&PreOperativeChecklist(), &PreAnestheticEvaluation()}) {
        int letter = 0, remark = 0;
        for (const ChecklistItem &item : form->left + form->right) {
            if (item.remark)
                QCOMPARE(*item.remark, remark++);
            if (item.yes) {
                QCOMPARE(*item.yes, letter < firstTurned ? letter : letter + 1);
                letter += 2;
            }
        }
    }
}

void TestOperationForms::FitsEachChecklistOnOnePage()
{
    Hospital hospital;
    Station &station = hospital.Station();
    for (const Checklist *form : {&PreOperativeChecklist(), &PreAnestheticEvaluation()}) {
        const Report report
            = ChecklistReport(*form, hospital.Patient(prepared), ReadChecklist(station, *form, prepared));
        QCOMPARE(Printout(OpenReport(station, report), {}, {}).PageCount(), 1);
    }
}

void TestOperationForms::PrintsTheEvaluation()
{
    Hospital hospital;
    frmPreAnesthetic form(hospital.Station(), hospital.Patient(Trial::Ordinary), nullptr);
    TypeKeys(form, u"Reyes\nd002\n\n\n\nhernia\ny"_s);
    Find(form, u"txtRemarks_30"_s)->setFocus();
    TypeKeys(form, u"\ny cigars\n12\n20\n\nn"_s);    // of the next item, though no Enter follows
    SignAs(u"NURSE1"_s);
    ExpectReport({u"PRE-ANESTHETIC EVALUATION"_s, u"Anesthesiologist: Basilio, Carmina"_s, u"Diagnosis: HERNIA"_s,
                  u"pressure ☒ ☐"_s, u"No. of yrs 12 sticks/day 20"_s, u"☒ ☐ CIGARS"_s, u"☐ ☒ 5 Effort Tolerance"_s,
                  u"XJ-ANES-001"_s});
    Click(form, u"Command1_2"_s);
    QCOMPARE(StoredWithNulls(
                 hospital,
                 u"SELECT Surgeon, PreOperative, YesNo, Remarks, OtherBoxes, UserID FROM STATION..tbNursePreAnesthetic "
                 "WHERE IDNum = ?"_s,
                 Trial::Ordinary),
             u"Reyes|HERNIA|%1|%2CIGARS:;:;|:;12:;20%3|NURSE1"_s.arg(Letters(68, {0, 63, 64}), Empty(32), Empty(6)));
}

void TestOperationForms::SavesAndPrintsAConsent()
{
    Hospital hospital;
    hospital.SetClock({QDate(2031, 3, 4), QTime(12, 0)});
    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbMaster SET BirthDate = NULL"_s);
    frmSurgicalTreatment form(hospital.Station(), hospital.Patient(Trial::Ordinary), nullptr);
    QCOMPARE(TextOf(form, u"txtMinor"_s), QString());
    ExpectMessage(u"Please provide name of surgeon."_s);
    Click(form, u"cmdButton_0"_s);
    WhenAsked<frmSearch>([](QWidget &list) { Click(list, u"cmdCancel"_s); });
    TypeKeys(form, u"visiting, ana\n\n"_s);
    QCOMPARE(form.focusWidget()->objectName(), u"txtOperation"_s);
    TypeKeys(form, u"cranioplasty"_s);
    Type(form, u"txtSurgeon"_s, u"d002"_s);
    TypeKeys(form, u"\n"_s);
    QCOMPARE(Find<QLineEdit>(form, u"txtOperation"_s).selectedText(), u"CRANIOPLASTY"_s);
    Type(form, u"txtOperation"_s, {});
    ExpectMessage(u"Please provide operation details."_s);
    Click(form, u"cmdButton_0"_s);
    TypeKeys(form, u"burr hole\nether\nd'souza\n\n17 years\nasleep\nana\nsister"_s);
    ProveSave(hospital, form, [&] {
        SignAs(u"NURSE2"_s);
        ExpectReport({u"(age unknown, sex F), allow the surgeon BASILIO, CARMINA"_s, u"on me: BURR HOLE"_s,
                      u"exceptions: ETHER"_s, u"D'SOUZA 03/04/2031"_s, u"minor 17 YEARS"_s, u"because ASLEEP"_s,
                      u"ANA SISTER"_s});
        Click(form, u"cmdButton_0"_s);
    });
    QCOMPARE(StoredWithNulls(
                 hospital,
                 u"SELECT Surgeon, Operation, Exception, Witness, DateSigned, Reason, Representative, Relation, UserID "
                 "FROM STATION..tbSurgicalAuthorization WHERE IDNum = ?"_s,
                 Trial::Ordinary),
             u"BASILIO, CARMINA|BURR HOLE|ETHER|D'SOUZA|03/04/2031|ASLEEP|ANA|SISTER|NURSE2"_s);

    Find(form, u"txtRelation"_s)->setFocus();
    SignAs(u"NURSE2"_s);
    ExpectReport({u"ANA SISTER"_s});
    PressAlt(form, Qt::Key_S);
    TypeKeys(form, u" in law"_s);
    QCOMPARE(TextOf(form, u"txtRelation"_s), u"SISTER IN LAW"_s);
}

void TestOperationForms::KeepsTheDayOfSigning()
{
    Hospital hospital;
    hospital.SetClock({QDate(2031, 3, 4), QTime(12, 0)});
    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbMaster SET BirthDate = '01/01/2020'"_s);
    hospital.Inside().Query(u"UPDATE STATION..tbSurgicalAuthorization SET DateSigned = '02/05/2030'"_s);
    frmSurgicalTreatment form(hospital.Station(), hospital.Patient(child), nullptr);
    ProveSave(hospital, form, [&] {
        SignAs(u"NURSE1"_s);
        ExpectReport({u"02/05/2030"_s, u"a minor 10 years of age"_s});
        Click(form, u"cmdButton_0"_s);
    });
    QCOMPARE(
        StoredWithNulls(hospital, u"SELECT DateSigned FROM STATION..tbSurgicalAuthorization WHERE IDNum = ?"_s, child),
        u"02/05/2030"_s);
    Find<DateEdit>(form, u"dtpDate"_s).setDate({2030, 2, 6});
    Type(form, u"txtSurgeon"_s, u"d002"_s);    // left without Enter
    SignAs(u"NURSE1"_s);
    ExpectReport({u"allow the surgeon BASILIO, CARMINA"_s, u"02/06/2030"_s});
    Click(form, u"cmdButton_0"_s);
    QCOMPARE(
        StoredWithNulls(hospital, u"SELECT DateSigned FROM STATION..tbSurgicalAuthorization WHERE IDNum = ?"_s, child),
        u"02/06/2030"_s);

    hospital.Inside().Query(u"UPDATE STATION..tbSurgicalAuthorization SET DateSigned = NULL"_s);
    ExpectMessage(u"cannot be read"_s);
    frmSurgicalTreatment undated(hospital.Station(), hospital.Patient(child), nullptr);
    hospital.SetClock({QDate(2031, 3, 5), QTime(0, 5)});    // an untouched date goes on at midnight
    SignAs(u"NURSE1"_s);
    ExpectReport({u"03/05/2031"_s});
    Click(undated, u"cmdButton_0"_s);

    hospital.Inside().Query(u"UPDATE STATION..tbSurgicalAuthorization SET DateSigned = '25.12.2030'"_s);
    ExpectMessage(u"\"25.12.2030\", cannot be read"_s);
    frmSurgicalTreatment again(hospital.Station(), hospital.Patient(child), nullptr);
    QCOMPARE(Find<DateEdit>(again, u"dtpDate"_s).date(), QDate(2031, 3, 5));
    ExpectMessage(u"delete Authorization record"_s);
    ExpectMessage(u"record deleted."_s);
    Click(again, u"cmdButton_2"_s);
    QCOMPARE(StoredWithNulls(hospital, u"SELECT IDNum FROM STATION..tbSurgicalAuthorization"_s), prepared);
}

void TestOperationForms::TellsAMinorsAge()
{
    Hospital hospital;
    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbMaster SET BirthDate = '01/15/2020'"_s);
    const std::pair<QDate, QString> cases[] = {{{2020, 2, 14}, u"30 days"_s},
                                               {{2020, 2, 15}, u"1 months"_s},
                                               {{2021, 1, 14}, u"11 months"_s},
                                               {{2038, 1, 14}, u"17 years"_s},
                                               {{2038, 1, 15}, {}}};
    for (const auto &[day, told] : cases)
        QCOMPARE(MinorsAge(AgeCode(hospital.Station(), child, day)), told);
}

QTEST_MAIN(TestOperationForms)
#include "TestOperationForms.moc"
