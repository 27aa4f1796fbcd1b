#include "GoingHome.h"
#include "dialogs/frmSearch.h"
#include "discharge/caserates/StoredCoding.h"
#include "discharge/caserates/frmEditDiagnosis.h"
#include "discharge/caserates/frmPHICRVS.h"
#include "discharge/caserates/frmSearchDx.h"
#include "discharge/caserates/frmSpecificDiagnosis.h"
#include "discharge/caserates/frmSpecificProcedure.h"
#include "discharge/order/frmHBPS.h"
#include "nursing/frmDoctors.h"
#include "platform/boxes/DateEdits.h"

#include <QLineEdit>
#include <QTest>

namespace {

const QString firstList = u"flxCaseRate1Dr"_s, secondList = u"flxCaseRate2Dr"_s, otherList = u"mshflxPF"_s;

void Reopen(Hospital &hospital, const QString &admission)
{
    hospital.Inside().Query(u"UPDATE STATION..tbNurseDischargeNotice SET RecordStatus = 'S' WHERE IDNum = ?"_s,
                            admission);
}

}

class TestCaseRates : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }

    void TagsMoveSharesAndFees_data();
    void TagsMoveSharesAndFees();
    void CodesAndSavesAndLosesNothing();
    void RefusesWhatIsNoNewCode();
    void TheSecondCasesDoctorGoesWithIt();
    void AnotherCodeTakesNothingOver();
    void AnotherProcedureTakesNothingOver();
    void ATypedProcedureIsPricedAsWhenItIsReadAgain();
    void EveryFeeOfACaseGoesWithIt();
    void NoFeesForACaseThatIsGone();
    void WhatStandsAmongTheFeesStopsNoDiagnosis();
    void ARevocationKeepsNoFeeOfACaseThatIsGone();
    void AfterARevocationTheNextDoctorIsProposed();
    void SavedTagsHoldAtEveryHospital();
    void EscapeBringsBackWhatAStrayKeyEmptied();
    void EntersEachDoctorOnce();
    void TheNextAmountIsTheNextDoctors();
    void OneDoctorMustReachTheShare();
    void AFailedReadWipesNothing();
    void KeepsTypedProceduresWhereNoneArePosted();
    void ReadsBackAProcedureThatIsNotPosted();
    void ThePlainOrderKeepsWhatItDoesNotShow();
    void TheEditorShowsThePostedFees();
    void TheEditorCorrectsOneCode();
    void TellsTheRightDoctorBySms();
    void TheFeesFollowAnotherAttendingDoctor();
    void SelectsOnlyWhatWasSearched();
    void AFeeFindsNoDoctor();
    void RefusesDiagnosesThatAreTogetherTooLong();
    void EnterOnAnEmptyCellCodesNoProcedure();
    void ATypedProcedureIsNoFee();
};

// A step is a row and what it is tagged: "0f" first, "1s" second, "0u" untag
void TestCaseRates::TagsMoveSharesAndFees_data()
{
    QTest::addColumn<QString>("steps");
    QTest::addColumn<QString>("tags");
    QTest::addColumn<QString>("totals");
    QTest::addColumn<QString>("feesLeft");    // of two in each case-rate list, after the last step

    QTest::newRow("first") << "0f"
                           << "1--"
                           << "6300 2700"
                           << "....";
    QTest::newRow("first again") << "0f 0f"
                                 << "1--"
                                 << "6300 2700"
                                 << "xxxx";
    QTest::newRow("first moves, second stays") << "0f 2s 1f"
                                               << "-12"
                                               << "20230 8670"
                                               << "..xx";
    QTest::newRow("second at half") << "0f 1s"
                                    << "12-"
                                    << "9800 4200"
                                    << "xx..";
    QTest::newRow("second moves") << "1s 2s"
                                  << "--2"
                                  << "13230 5670"
                                  << "xx..";
    QTest::newRow("second refused") << "1s 0s"
                                    << "-2-"
                                    << "3500 1500"
                                    << "xxxx";
    QTest::newRow("first becomes second") << "1f 1s"
                                          << "-2-"
                                          << "3500 1500"
                                          << "....";
    QTest::newRow("second becomes first") << "1s 1f"
                                          << "-1-"
                                          << "7000 3000"
                                          << "....";
    QTest::newRow("first untagged") << "0f 1s 0u"
                                    << "-2-"
                                    << "3500 1500"
                                    << "..xx";
    QTest::newRow("second untagged") << "0f 1s 1u"
                                     << "1--"
                                     << "6300 2700"
                                     << "xx..";
}

void TestCaseRates::TagsMoveSharesAndFees()
{
    QFETCH(QString, steps);
    Hospital hospital;
    Coding coding;
    for (const QString &code : {u"J45.9"_s, u"D50.9"_s, u"I21.9"_s})
        coding.emplace_back().SetDiagnosis(LookUpDiagnosis(hospital.Station(), code));
    Fees fees;
    for (const QString &step : steps.split(u' ')) {
        const FeeLine fee{u"0"_s, u"REYES"_s, Money::FromDouble(100)};
        fees[CaseTag::First] = fees[CaseTag::Second] = {fee, fee};
        const int row = step[0].digitValue();
        const CaseTag before = coding[row].tag, tag = CaseTag(u"ufs"_s.indexOf(step[1]));
        if (TagRow(coding, row, tag) && tag != before)
            DropFormerFees(fees, coding, before, tag);
    }

    QString tags, feesLeft;
    for (const CodingRow &row : coding)
        tags += CaseTypeOf(row.tag).leftJustified(1, u'-');
    for (const FeeLine &line : fees[CaseTag::First] + fees[CaseTag::Second])
        feesLeft += line.amount ? u'x' : u'.';
    QTEST(tags, "tags");
    QTEST(u"%1 %2"_s.arg(TotalShares(coding).hospital).arg(TotalShares(coding).professional), "totals");
    QTEST(feesLeft, "feesLeft");
}

void TestCaseRates::CodesAndSavesAndLosesNothing()
{
    Hospital hospital;
    {
        OpenedOrder order(hospital, afterAppendectomy);
        QCOMPARE(Shown(order, icdGrid, 0), u"|44950|APPENDECTOMY|114|APPENDECTOMY|14,400|9,600|"_s);
        Enter(order, icdGrid, 0, 0, u"k35.8\n"_s);
        WhenAsked<frmSpecificDiagnosis>([](QWidget &dialog) {
            ExpectMessage(u"Please provide description of final diagnosis."_s);
            Click(dialog, u"cmdOk"_s);
            Choose(dialog, u"flxDiagnoses"_s, 0);
            QVERIFY(Find(dialog, u"txtFinal"_s)->isEnabled());
            ExpectMessage(u"Nothing in this list begins with \"e87.6\""_s);
            TypeKeys(dialog, u"e87.6\n"_s);    // the next code neither joins it nor is lost
            Choose(dialog, u"flxDiagnoses"_s, 0);
        });
        TypeKeys(order, u"J18.9\nE87.6\n"_s);
        QCOMPARE(Shown(order, icdGrid, 2), u"E87.6||HYPOKALAEMIA||No case rate.|||"_s);
        TypeKeys(order, u"D50.9\n"_s);
        WhenAsked<frmPHICRVS>([](QWidget &picker) {
            const ListGrid &list = Find<ListGrid>(picker, u"mshflexEntry"_s);
            QCOMPARE(list.Text(0, u"Amount") + u' ' + list.Text(0, u"PF"), u"2800 840"_s);
            ExpectMessage(u"no match for code or description"_s);
            Type(picker, u"txtKey"_s, u"incisional"_s);    // inactive
            Press(picker, Qt::Key_Return);
            Type(picker, u"txtKey"_s, u"3643"_s);
            Press(picker, Qt::Key_Return);
            Choose(picker, u"mshflexEntry"_s, 0);
        });
        Enter(order, icdGrid, 4, 1, u"fusion\n"_s);
        WhenAsked<frmSpecificProcedure>([](QWidget &dialog) { TypeKeys(dialog, u", open\n\n"_s); });
        FromMenu(order, 0, u"mnuEditRVS"_s);
        WhenAsked<frmSpecificDiagnosis>([](QWidget &dialog) {
            Choose(dialog, u"flxDiagnoses"_s, 0);
            TypeKeys(dialog, u", resolved\n\n"_s);
        });
        FromMenu(order, 1, u"mnuEdit"_s);
        QCOMPARE(Find<EntryGrid>(order, icdGrid).CurrentRow(), 5);    // where the next code is typed
        FromMenu(order, 0, u"mnuCase1"_s);
        ExpectMessage(u"Case rate PNEUMONIA, MODERATE RISK is not allowed for PHIC Second Case Rate."_s);
        FromMenu(order, 1, u"mnuCase2"_s);
        FromMenu(order, 3, u"mnuCase2"_s);
        for (const int row : {0, 1, 3})
            Enter(order, icdGrid, row, 0, u"\n"_s);    // past a code, which keeps its case rate and its wording
        QCOMPARE(TextOf(order, u"lblHF"_s) + u' ' + TextOf(order, u"lblPF"_s), u"17,900 11,100"_s);

        ExpectMessage(u"2240.50 cannot be taken. Please enter a whole number"_s);
        Enter(order, firstList, 0, 2, u"2240.50\n9,600.00\n"_s);
        Enter(order, secondList, 0, 0, u"D016\n1500\n"_s);
        Enter(order, otherList, 0, 0, u"0\nde la Paz\n0\nD005\n"_s);
        Type(order, u"txtRemarks"_s, u"mother's room"_s);
        ProveSave(hospital, order, [&] { SaveOrder(order, u"NURSE2"_s); });
    }
    const QString coding = u"1|K35.8|ACUTE APPENDICITIS|44950|APPENDECTOMY, OPEN\n"
                           "|J18.9|COMMUNITY-ACQUIRED PNEUMONIA, MODERATE RISK, RESOLVED||\n|E87.6|HYPOKALAEMIA||\n"
                           "2|D50.9|IRON DEFICIENCY ANEMIA||\n|||36430|TRANSFUSION OF BLOOD"_s;
    const QString fees = u"1|D016|Peralta, Isabel Bautista|9600|\n2|D016|Peralta, Isabel Bautista|1500|\n"
                         "|0|DE LA PAZ|0|\n|D005|Escudero, Marco Garcia||"_s;
    const QString text = u"ACUTE APPENDICITIS; COMMUNITY-ACQUIRED PNEUMONIA, MODERATE RISK, RESOLVED; HYPOKALAEMIA; "
                         "IRON DEFICIENCY ANEMIA"_s;
    QCOMPARE(StoredState(hospital, afterAppendectomy), u"S|NURSE2|0"_s);
    for (int time = 0; time < 2; ++time) {
        QCOMPARE(StoredCoding(hospital, afterAppendectomy), coding);
        QCOMPARE(StoredFees(hospital, afterAppendectomy), fees);
        QCOMPARE(StoredLines(
                     hospital,
                     u"SELECT DiagnosisID, OrderNumber, PrimaryDiagnosis FROM PATIENT_DATA..TBPATIENTDIAGNOSIS WHERE "
                     "IDNum = ? ORDER BY OrderNumber"_s,
                     afterAppendectomy),
                 u"K35.8|1|Y\nJ18.9|2|N\nE87.6|3|N\nD50.9|4|N"_s);
        QCOMPARE(StoredLines(hospital,
                             u"SELECT FinalDiagnosis, Remarks FROM STATION..tbNurseDischargeNotice WHERE IDNum = ?"_s,
                             afterAppendectomy),
                 text + u"|MOTHER`S ROOM"_s);
        QCOMPARE(hospital.Patient(afterAppendectomy).finalDiagnosis, text);
        OpenedOrder again(hospital, afterAppendectomy);
        SaveOrder(again);
        Click(again, u"Command1_2"_s);    // asks nothing
    }
}

void TestCaseRates::RefusesWhatIsNoNewCode()
{
    Hospital hospital;
    OpenedOrder order(hospital, afterAppendectomy);
    ExpectMessage(u"at least three characters for the search keyword"_s);
    TypeKeys(order, u"AB\n"_s);
    TypeKeys(order, u"A27.9\n"_s);    // only the insurer has it
    QCOMPARE(Shown(order, icdGrid, 1), u"A27.9||LEPTOSPIROSIS||LEPTOSPIROSIS|7,700|3,300|"_s);
    ExpectMessage(u"A27.9 is already selected."_s);
    TypeKeys(order, u"a27.9\n"_s);
    WhenAsked<frmSpecificDiagnosis>([](QWidget &dialog) {
        QCOMPARE(Find<ListGrid>(dialog, u"flxDiagnoses"_s).Text(1, 0), u"INFECTIOUS DIARRHEA"_s);
        dialog.close();
    });
    TypeKeys(order, u"A09\n"_s);
    QCOMPARE(Shown(order, icdGrid, 2), u"|||||||"_s);
    Press(order, Qt::Key_Escape);

    ExpectMessage(u"44950 already exists."_s);
    Enter(order, icdGrid, 1, 1, u"44950\n"_s);
    Press(order, Qt::Key_Escape);
    QCOMPARE(Shown(order, icdGrid, 1), u"A27.9||LEPTOSPIROSIS||LEPTOSPIROSIS|7,700|3,300|"_s);

    Enter(order, icdGrid, 2, 0, u"ZZZ"_s);    // a code that is refused stops the save
    WhenAsked<frmSearch>([](QWidget &search) { search.close(); });
    Click(order, u"Command1_0"_s);
    QCOMPARE(StoredCoding(hospital, afterAppendectomy), QString());
    ExpectMessage(u"are not saved and will be lost"_s, Answer::No);
    Click(order, u"Command1_2"_s);
    QVERIFY(order.isVisible());
}

void TestCaseRates::TheSecondCasesDoctorGoesWithIt()
{
    Hospital hospital;
    Reopen(hospital, Trial::ForDischarge);
    OpenedOrder order(hospital, Trial::ForDischarge);
    Enter(order, icdGrid, 0, 1, u"10060\n"_s);
    QCOMPARE(Shown(order, icdGrid, 0), u"J45.9|10060|INCISION AND DRAINAGE OF ABSCESS|10|MINOR SURGERY|2,800|840|"_s);
    FromMenu(order, 0, u"mnuCase1"_s);
    QCOMPARE(TextOf(order, u"lblPF"_s), u"2,340"_s);
    ClickCell(order, icdGrid, 0, 1);
    Press(order, Qt::Key_Backspace);
    QCOMPARE(Shown(order, icdGrid, 0),
             u"J45.9||BRONCHIAL ASTHMA IN ACUTE EXACERBATION||ASTHMA IN ACUTE EXACERBATION|6,300|2,700|"_s);

    Enter(order, icdGrid, 1, 0, u"I"_s);
    QCOMPARE(Shown(order, icdGrid, 1), u"|||||||"_s);
    QVERIFY(!Find(order, secondList)->isEnabled());
    ExpectMessage(u"Fees that were entered for another one were removed."_s);
    TypeKeys(order, u"10\n"_s);
    Enter(order, otherList, 0, 0, u"D002\n700\n"_s);
    SaveOrder(order);
    QCOMPARE(StoredCoding(hospital, Trial::ForDischarge),
             u"1|J45.9|BRONCHIAL ASTHMA IN ACUTE EXACERBATION||\n|I10|ESSENTIAL HYPERTENSION||"_s);
    QCOMPARE(StoredFees(hospital, Trial::ForDischarge),
             u"1|D022|Valdez, Sofia Aquino|3500|\n|D002|Basilio, Carmina Santos|700|"_s);

    Enter(order, otherList, 1, 0, u"D005\n"_s);
    Enter(order, otherList, 2, 0, u"D014\n900"_s);
    SaveOrder(order);
    TypeKeys(order, u"D009\n800\n"_s);    // the next doctor, and no fee of the one who lacks his
    QCOMPARE(Shown(order, otherList, 3), u"D009|Inocencio, Rafael Ramos|800"_s);
}

void TestCaseRates::AnotherCodeTakesNothingOver()
{
    for (const bool isDeletedFirst : {false, true}) {
        Hospital hospital;
        Reopen(hospital, Trial::ForDischarge);
        const QString coding = StoredCoding(hospital, Trial::ForDischarge),
                      fees = StoredFees(hospital, Trial::ForDischarge);
        OpenedOrder order(hospital, Trial::ForDischarge);
        Enter(order, icdGrid, 0, 0, u"J45.9\n"_s);    // the same again
        Enter(order, firstList, 0, 0, u"D022\n"_s);
        SaveOrder(order);
        QCOMPARE(StoredCoding(hospital, Trial::ForDischarge), coding);
        QCOMPARE(StoredFees(hospital, Trial::ForDischarge), fees);

        const auto replace = [&](const QString &grid, const QString &code, const std::function<void()> &goOn) {
            if (isDeletedFirst) {
                ClickCell(order, grid, 0, 0);
                Press(order, Qt::Key_Delete);
                goOn();
            }
            Enter(order, grid, 0, 0, code + u'\n');
        };
        if (!isDeletedFirst)
            ExpectMessage(u"Fees that were entered for another one were removed."_s);
        replace(icdGrid, u"N39.0"_s, [&] { ClickCell(order, icdGrid, 1, 0); });
        replace(firstList, u"D012"_s, [&] { ClickCell(order, otherList, 0, 0); });
        replace(otherList, u"D014"_s, [&] {
            WhenAsked<frmTransaction_UserValidation>([](QWidget &signature) { signature.close(); });
            Click(order, u"Command1_0"_s);
        });
        SaveOrder(order);
        QCOMPARE(StoredCoding(hospital, Trial::ForDischarge),
                 u"|N39.0|URINARY TRACT INFECTION||\n2|D50.9|IRON DEFICIENCY ANEMIA||"_s);
        QCOMPARE(StoredFees(hospital, Trial::ForDischarge),
                 u"1|D012|Ledesma, Cristina Rivera||\n2|D001|Alvarado, Renato Reyes|1500|\n"
                 "|D014|Nieto, Rosario Santos||"_s);
    }
}

void TestCaseRates::AnotherProcedureTakesNothingOver()
{
    for (const bool isDeletedFirst : {false, true}) {
        Hospital hospital;
        OpenedOrder order(hospital, afterAppendectomy);
        FromMenu(order, 0, u"mnuCase1"_s);
        Enter(order, firstList, 0, 2, u"9600\n"_s);
        WhenAsked<frmPHICRVS>([](QWidget &picker) { Choose(picker, u"mshflexEntry"_s, 0); });
        Enter(order, icdGrid, 0, 1, u"4495\n"_s);    // the same again
        SaveOrder(order);
        QCOMPARE(StoredCoding(hospital, afterAppendectomy), u"1|||44950|APPENDECTOMY"_s);
        QCOMPARE(StoredFees(hospital, afterAppendectomy), u"1|D016|Peralta, Isabel Bautista|9600|"_s);

        ExpectMessage(u"Fees that were entered for another one were removed."_s);
        if (isDeletedFirst) {
            ClickCell(order, icdGrid, 0, 1);
            Press(order, Qt::Key_Delete);
            ClickCell(order, firstList, 0, 0);
        }
        Enter(order, icdGrid, 0, 1, u"10060\n"_s);
        SaveOrder(order);
        QCOMPARE(StoredCoding(hospital, afterAppendectomy), u"|||10060|INCISION AND DRAINAGE OF ABSCESS"_s);
        QCOMPARE(StoredFees(hospital, afterAppendectomy), u"1|D016|Peralta, Isabel Bautista||"_s);
    }
}

void TestCaseRates::ATypedProcedureIsPricedAsWhenItIsReadAgain()
{
    Hospital hospital;
    Reopen(hospital, Trial::ForDischarge);
    Settle(hospital, Trial::ForDischarge);
    const auto shown = [](QWidget &order) {
        return QStringList{Shown(order, icdGrid, 0),  Shown(order, icdGrid, 1),   TextOf(order, u"lblHF"_s),
                           TextOf(order, u"lblPF"_s), Shown(order, firstList, 0), Shown(order, secondList, 0)}
            .join(u'\n');
    };
    const QString entered = u"J45.9|27506|OPEN TREATMENT OF FRACTURE, SHAFT OF FEMUR|250|FIXATION OF THE FEMUR|25,500|"
                            "21,000|\nD50.9|59514|CESAREAN DELIVERY|90|CESAREAN SECTION|11,400|7,600|\n25,500\n21,000\n"
                            "D022|Valdez, Sofia Aquino|21,000\n||"_s;
    {
        OpenedOrder order(hospital, Trial::ForDischarge);
        Enter(order, icdGrid, 0, 1, u"27506\n"_s);
        ExpectMessage(u"Case rate CESAREAN SECTION is not allowed for PHIC Second Case Rate."_s);
        ExpectMessage(u"Fees that were entered for another one were removed."_s);
        Enter(order, icdGrid, 1, 1, u"59514\n"_s);
        ExpectMessage(u"The total amount for 'Case Rate 1 Doctor' must not be less than 21,000."_s);
        Click(order, u"Command1_1"_s);
        Enter(order, firstList, 0, 2, u"21000\n"_s);
        QCOMPARE(shown(order), entered);
        SaveOrder(order);
    }
    OpenedOrder again(hospital, Trial::ForDischarge);
    QCOMPARE(shown(again), entered);
}

void TestCaseRates::EveryFeeOfACaseGoesWithIt()
{
    const QList<std::function<void(QWidget &, int)>> ways{
        [](QWidget &order, int row) { Enter(order, icdGrid, row, 0, row == 0 ? u"E87.6\n"_s : u"I10\n"_s); },
        [](QWidget &order, int row) { FromMenu(order, row, u"mnuUntag"_s); },
        [](QWidget &order, int row) {
            ClickCell(order, icdGrid, row, 0);
            Press(order, Qt::Key_Delete);
        },
    };
    for (const auto &lose : ways) {
        Hospital hospital;
        Reopen(hospital, Trial::ForDischarge);
        OpenedOrder order(hospital, Trial::ForDischarge);
        const auto billed = [&] {
            SaveOrder(order);
            return StoredLines(hospital,
                               u"SELECT CaseType, CONVERT(int, Amount) AS Fee FROM STATION..tbNurseProfFees "
                               "WHERE IDNum = ? AND Amount IS NOT NULL ORDER BY TransNum"_s,
                               Trial::ForDischarge);
        };
        Enter(order, firstList, 1, 0, u"D012\n700\n"_s);
        Enter(order, secondList, 1, 0, u"D014\n900\n"_s);
        QCOMPARE(billed(), u"1|3500\n1|700\n2|1500\n2|900\n|2000"_s);
        ExpectMessage(u"Fees that were entered for another one were removed."_s);
        lose(order, 1);
        QCOMPARE(billed(), u"1|3500\n1|700\n|2000"_s);
        ExpectMessage(u"Fees that were entered for another one were removed."_s);
        lose(order, 0);
        QCOMPARE(billed(), u"|2000"_s);
        QCOMPARE(billed(), u"|2000"_s);    // nothing more is told
    }
}

void TestCaseRates::NoFeesForACaseThatIsGone()
{
    Hospital hospital;
    Reopen(hospital, Trial::ForDischarge);
    const QString fees = StoredFees(hospital, Trial::ForDischarge);
    frmEditDiagnosis editor(hospital.Station(), hospital.Patient(Trial::ForDischarge), nullptr);
    editor.show();
    FromMenu(editor, 1, u"mnuUntag"_s);
    ExpectMessage(u"You are about to save the final diagnosis"_s);
    SignAs();
    Click(editor, u"Command1_0"_s);
    QCOMPARE(StoredFees(hospital, Trial::ForDischarge), fees);    // they are the order's

    OpenedOrder order(hospital, Trial::ForDischarge);
    QVERIFY(!Find(order, secondList)->isEnabled());
    ExpectMessage(u"Fees that were entered for another one were removed."_s);
    SaveOrder(order);
    QCOMPARE(StoredFees(hospital, Trial::ForDischarge), QString(fees).remove(u"1500"_s));

    const auto firstFee = [&] {
        SaveOrder(order);
        return StoredFees(hospital, Trial::ForDischarge).section(u'\n', 0, 0);
    };
    const auto tagFirst = [&] {
        FromMenu(order, 0, u"mnuCase1"_s);
        Enter(order, firstList, 0, 2, u"3500\n"_s);
    };
    Enter(order, firstList, 0, 2, u"4000"_s);    // the same without its Enter
    ClickCell(order, icdGrid, 0, 0);
    Press(order, Qt::Key_Delete);
    ExpectMessage(u"Fees that were entered for another one were removed."_s);
    FromMenu(order, 1, u"mnuCase2"_s);    // which is not its successor
    QCOMPARE(firstFee(), u"1|D022|Valdez, Sofia Aquino||"_s);
    Enter(order, firstList, 0, 2, u"700"_s);
    ExpectMessage(u"Fees that were entered for another one were removed."_s);
    tagFirst();
    ExpectMessage(u"Fees that were entered for another one were removed."_s);
    Enter(order, icdGrid, 0, 0, u"E87.6\n"_s);
    QCOMPARE(firstFee(), u"1|D022|Valdez, Sofia Aquino||"_s);

    Enter(order, icdGrid, 0, 0, u"J45.9\n"_s);
    tagFirst();
    ClickCell(order, icdGrid, 0, 0);
    Press(order, Qt::Key_Delete);
    Enter(order, firstList, 0, 2, u"3500\n"_s);    // now the attending doctor's
    QCOMPARE(firstFee(), u"1|D022|Valdez, Sofia Aquino|3500|"_s);
}

void TestCaseRates::WhatStandsAmongTheFeesStopsNoDiagnosis()
{
    Hospital hospital;
    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbHospitalInfo SET MultipleDxNurseCaseRate = 0"_s);
    Reopen(hospital, Trial::ForDischarge);
    OpenedOrder order(hospital, Trial::ForDischarge);
    Enter(order, otherList, 1, 0, u"CRUZ"_s);    // two doctors who are not looked up yet
    Enter(order, secondList, 0, 0, u"REYES"_s);
    Enter(order, firstList, 0, 2, u"700"_s);    // less than the share, and without its Enter
    ExpectMessage(u"Fees that were entered for another one were removed."_s);
    Enter(order, icdGrid, 0, 0, u"E87.6\n"_s);
    QVERIFY(Shown(order, icdGrid, 0).startsWith(u"E87.6|"_s));
    QCOMPARE(Shown(order, firstList, 0), u"D022|Valdez, Sofia Aquino|"_s);
}

// A doctor may still change a sent order, and what he has changed stands there after the revocation
void TestCaseRates::ARevocationKeepsNoFeeOfACaseThatIsGone()
{
    Hospital hospital;
    OpenedOrder order(hospital, Trial::ForDischarge, u"DOCTOR1"_s);
    ClickCell(order, icdGrid, 0, 0);
    Press(order, Qt::Key_Delete);
    Enter(order, firstList, 0, 2, u"\nD012\n700\n"_s);    // past the fee, to another doctor's
    ExpectMessage(u"Are you sure you want to revoke the discharge order?"_s);
    SignAs(u"DOCTOR1"_s, u"FEVER AGAIN"_s);
    Click(order, u"cmdRevoke"_s);
    ExpectMessage(u"Fees that were entered for another one were removed."_s);
    SaveOrder(order, u"DOCTOR1"_s);
    QVERIFY(StoredFees(hospital, Trial::ForDischarge)
                .startsWith(u"1|D022|Valdez, Sofia Aquino||\n1|D012|Ledesma, Cristina Rivera|700|"));
}

void TestCaseRates::AfterARevocationTheNextDoctorIsProposed()
{
    Hospital hospital;
    Station &station = hospital.Station();
    const Patient patient = hospital.Patient(Trial::Ordinary);
    WriteDischargeOrder(station, patient.admission, ReadOrderEntries(station, patient, CodingUse::CaseRateOrder),
                        OrderStep::Send, u"NURSE1"_s);
    QVERIFY(StoredFees(hospital, patient.admission).startsWith(u"1|D023|Yatco, Eduardo"));
    RevokeDischargeOrder(station, patient.admission, {u"NURSE1"_s, u"CRUZ, MARIA SANTOS"_s, u"FEVER"_s});
    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatient SET AttendingDr1 = 'D014' WHERE IDNum = ?"_s,
                            patient.admission);
    QCOMPARE(ReadFees(station, hospital.Patient(patient.admission))[CaseTag::First].first().doctorId, u"D014"_s);
}

void TestCaseRates::SavedTagsHoldAtEveryHospital()
{
    Hospital hospital;
    hospital.SetSite(Site::QRHC);
    Reopen(hospital, Trial::ForDischarge);
    const QString coding = StoredCoding(hospital, Trial::ForDischarge),
                  fees = StoredFees(hospital, Trial::ForDischarge);
    QVERIFY(coding.contains(u"\n2|D50.9|"));
    hospital.Inside().Query(u"UPDATE MEDICARE..tbMedPackage SET isAllowSecondCR = 0"_s);    // since then
    OpenedOrder order(hospital, Trial::ForDischarge);
    for (int time = 0; time < 2; ++time) {
        SaveOrder(order);
        QCOMPARE(StoredCoding(hospital, Trial::ForDischarge), coding);
        QCOMPARE(StoredFees(hospital, Trial::ForDischarge), fees);
    }
    const auto tags = [&] {
        return StoredLines(hospital,
                           u"SELECT CaseType, ICD FROM STATION..tbPxICDRVS WHERE IDNum = ? ORDER BY TransNum"_s,
                           Trial::ForDischarge);
    };
    ExpectMessage(u"is not allowed for PHIC Second Case Rate"_s);
    ExpectMessage(u"Fees that were entered for another one were removed."_s);
    Enter(order, icdGrid, 1, 1, u"59514\n"_s);    // which may not be a second case
    SaveOrder(order);
    QCOMPARE(tags(), u"1|J45.9\n|D50.9"_s);
    QVERIFY(!StoredFees(hospital, Trial::ForDischarge).contains(u"\n2|"));
    ExpectMessage(u"Fees that were entered for another one were removed."_s);
    FromMenu(order, 1, u"mnuCase1"_s);    // hers replaces the old one
    Enter(order, firstList, 1, 0, u"D011\n"_s);
    SaveOrder(order);
    QCOMPARE(tags(), u"|J45.9\n1|D50.9"_s);
    QVERIFY(StoredFees(hospital, Trial::ForDischarge).contains(u"\n1|D011|Kabiling, Noel Castro||\n"));    // no role

    // A tag empties the fee that was typed before it, and billing would wait for that in vain
    Settle(hospital, Trial::ForDischarge);
    ExpectMessage(u"The total amount for 'Case Rate 1 Doctor' must not be less than"_s);
    Click(order, u"Command1_1"_s);
}

void TestCaseRates::EscapeBringsBackWhatAStrayKeyEmptied()
{
    Hospital hospital;
    Reopen(hospital, Trial::ForDischarge);
    OpenedOrder order(hospital, Trial::ForDischarge);
    FromMenu(order, 0, u"mnuCase1"_s);
    Enter(order, firstList, 0, 2, u"5000\n"_s);
    const auto shown = [&] {
        return QStringList{Shown(order, icdGrid, 0), Shown(order, firstList, 0), TextOf(order, u"lblPF"_s)};
    };
    const QStringList entered = shown();
    QVERIFY(entered[1].endsWith(u"|5,000"));
    for (const QString &grid : {icdGrid, firstList}) {
        for (const auto key : {Qt::Key_Space, Qt::Key_Backspace}) {
            ClickCell(order, grid, 0, 0);
            Press(order, key);
            QVERIFY(shown() != entered);
            Press(order, Qt::Key_Escape);
            QCOMPARE(shown(), entered);
        }
    }
    ExpectMessage(u"Fees that were entered for another one were removed."_s);
    FromMenu(order, 1, u"mnuCase1"_s);    // no stray key: the fee was for the other case rate
    ClickCell(order, icdGrid, 0, 0);
    Press(order, Qt::Key_Space);
    Press(order, Qt::Key_Escape);
    QVERIFY(shown()[1].endsWith(u'|'));
    QVERIFY(order.isVisible());
}

void TestCaseRates::EntersEachDoctorOnce()
{
    Hospital hospital;
    OpenedOrder order(hospital, Trial::DropletIsolation);    // attended by D012 and D005
    ExpectMessage(u"Name of doctor already exists."_s);
    Enter(order, otherList, 1, 0, u"D012\n"_s);
    WhenAsked<frmSearch>([](QWidget &search) {
        ExpectMessage(u"You have entered an invalid doctor code."_s);
        search.close();
    });
    TypeKeys(order, u"X99\n"_s);
    Press(order, Qt::Key_Escape);

    for (const bool isListed : {false, true}) {
        WhenAsked<frmSearchDx>([isListed](QWidget &search) {
            Click(search, u"chkFilter"_s);
            Press(search, Qt::Key_Tab);
            TypeKeys(search, u"surgeon\t"_s);
            QCOMPARE(TextOf(search, u"lblTotal"_s), u"4"_s);
            Press(search, Qt::Key_Down);
            QVERIFY(TextOf(search, u"txtSearchStr"_s).contains(u", "_s));
            Press(search, Qt::Key_Backspace);    // of the whole name
            if (isListed)
                ExpectMessage(u"Name of doctor already exists."_s);
            TypeKeys(search, u"ni\n"_s);
        });
        Click(order, u"cmdSearchDx"_s);
        if (!isListed)
            TypeKeys(order, u"5000\n"_s);
    }
    SaveOrder(order);
    QCOMPARE(
        StoredFees(hospital, Trial::DropletIsolation),
        u"1|D012|Ledesma, Cristina Rivera||\n|D005|Escudero, Marco Garcia||\n|D014|Nieto, Rosario Santos|5000|2"_s);
}

void TestCaseRates::TheNextAmountIsTheNextDoctors()
{
    Hospital hospital;
    for (const int clicked : {2, 1}) {    // the first doctor's amount, or his name
        OpenedOrder order(hospital, Trial::DropletIsolation);
        Enter(order, otherList, 1, 0, u"D014\n\nD002\n\n"_s);
        ClickCell(order, otherList, 0, clicked);
        TypeKeys(order, u"5000\n4000\n3000\n"_s);
        const auto &fees = Find<EntryGrid>(order, otherList);
        QCOMPARE(QStringList({fees.Text(0, 2), fees.Text(1, 2), fees.Text(2, 2)}),
                 QStringList({u"5,000"_s, u"4,000"_s, u"3,000"_s}));
    }
}

void TestCaseRates::OneDoctorMustReachTheShare()
{
    Hospital hospital;
    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbHospitalInfo SET MultipleDxNurseCaseRate = 0"_s);
    OpenedOrder order(hospital, afterAppendectomy);
    FromMenu(order, 0, u"mnuCase1"_s);
    ExpectMessage(u"The total amount for 'Case Rate 1 Doctor' must not be less than 9,600."_s);
    Enter(order, firstList, 0, 2, u"9599\n"_s);
    QCOMPARE(Find<EntryGrid>(order, firstList).Typed(), u"9599"_s);
    TypeKeys(order, u"9600\n"_s);
    QCOMPARE(Shown(order, firstList, 0), u"D016|Peralta, Isabel Bautista|9,600"_s);
    QCOMPARE(Find<EntryGrid>(order, firstList).model()->rowCount(), 1);
}

void TestCaseRates::AFailedReadWipesNothing()
{
    Hospital hospital;
    Station &station = hospital.Station();
    const Patient patient = hospital.Patient(Trial::ForDischarge);
    for (const QString &failing : {u"GetDiagnosisCode"_s, u"tbPxICDRVS"_s, u"PostedProcedure"_s}) {
        station.database.watch = [&](const QString &statement) {
            if (statement.contains(failing))
                throw DatabaseError(DatabaseError::Statement, u"No answer."_s);
        };
        QVERIFY_THROWS_EXCEPTION(DatabaseError, frmHBPSCaseRate(station, patient, u"NURSE1"_s, nullptr));
        QVERIFY_THROWS_EXCEPTION(DatabaseError, frmEditDiagnosis(station, patient, nullptr));
    }
    station.database.watch = nullptr;
}

void TestCaseRates::KeepsTypedProceduresWhereNoneArePosted()
{
    Hospital hospital;
    hospital.SetSite(Site::QRHC);
    hospital.Set(u"HideCaseRateOptions"_s, u"1"_s);
    {
        OpenedOrder order(hospital, afterAppendectomy);
        TypeKeys(order, u"K35.8\n"_s);
        Enter(order, icdGrid, 0, 1, u"44970\n"_s);
        QCOMPARE(Shown(order, icdGrid, 0), u"K35.8|44970|ACUTE APPENDICITIS|LAPAROSCOPIC APPENDECTOMY"_s);
        Enter(order, otherList, 1, 0, u"D011\n800\n"_s);
        Click(order, u"optWithOperation_0"_s);
        TypeKeys(order, u"\n0045\nappendectomy"_s);    // on the day that is proposed
        SaveOrder(order);
    }
    OpenedOrder again(hospital, afterAppendectomy);
    SaveOrder(again);
    QCOMPARE(StoredCoding(hospital, afterAppendectomy), u"|K35.8|ACUTE APPENDICITIS|44970|LAPAROSCOPIC APPENDECTOMY"_s);
    QCOMPARE(StoredFees(hospital, afterAppendectomy),
             u"|D016|Peralta, Isabel Bautista||1\n|D011|Kabiling, Noel Castro|800|3"_s);
    QCOMPARE(
        StoredLines(
            hospital,
            u"SELECT WithOperation, Operation, DATEDIFF(day, OperationDate, TransDate) AS Days, DATEPART(minute, OperationDate) AS Minutes FROM "
            "STATION..tbNurseDischargeNotice WHERE IDNum = ?"_s,
            afterAppendectomy),
        u"1|APPENDECTOMY|0|45"_s);

    Click(again, u"optWithOperation_1"_s);
    SaveOrder(again);
    QCOMPARE(
        StoredLines(
            hospital,
            u"SELECT WithOperation, Operation, OperationDate FROM STATION..tbNurseDischargeNotice WHERE IDNum = ?"_s,
            afterAppendectomy),
        u"0||"_s);
}

void TestCaseRates::ReadsBackAProcedureThatIsNotPosted()
{
    Hospital hospital;
    hospital.Inside().Query(u"UPDATE STATION..tbPxICDRVS SET RVS = '36430' WHERE IDNum = ?"_s, Trial::Billed);
    const auto read = [&](bool areTyped, CodingUse use) {
        hospital.Set(u"HBPSSearchRVS"_s, QString::number(areTyped));
        const CodingRow row = ReadCoding(hospital.Station(), Trial::Billed, use, {}).first();
        return u"%1|%2|%3"_s.arg(row.rvs, CaseTypeOf(row.tag), row.Rate().name);
    };
    QCOMPARE(read(true, CodingUse::Editor), u"36430|1|MINOR SURGERY"_s);
    QCOMPARE(read(false, CodingUse::PlainOrder), u"36430|1|MINOR SURGERY"_s);
    QCOMPARE(read(false, CodingUse::CaseRateOrder), u"|1|DENGUE FEVER"_s);
    QCOMPARE(read(false, CodingUse::Editor), u"||DENGUE FEVER"_s);
    hospital.Inside().Query(u"UPDATE STATION..tbNursing_Settings SET DOrderCaseRate = 0"_s);
    QCOMPARE(read(false, CodingUse::Editor), u"36430|1|MINOR SURGERY"_s);
}

void TestCaseRates::ThePlainOrderKeepsWhatItDoesNotShow()
{
    Hospital hospital;
    const QString admission = Trial::ForDischarge;
    Reopen(hospital, admission);
    const QString coding = StoredCoding(hospital, admission), fees = StoredFees(hospital, admission);
    for (const bool isCoded : {true, false}) {
        hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbHospitalInfo SET UseICDNurseDischarge = ?"_s, isCoded);
        hospital.Station().ReloadSettings();
        frmHBPS order(hospital.Station(), hospital.Patient(admission), nullptr);
        if (isCoded)
            Type(order, u"txtMedicalFees"_s, u"dr. valdez 3500"_s);
        else
            Type(order, u"txtMedDiagnosis"_s, u"asthma"_s);
        SaveOrder(order);
        QCOMPARE(StoredCoding(hospital, admission), coding);
        QCOMPARE(StoredFees(hospital, admission), fees);
    }
    QCOMPARE(StoredLines(
                 hospital,
                 u"SELECT FinalDiagnosis, MedicalFees, Remarks FROM STATION..tbNurseDischargeNotice WHERE IDNum = ?"_s,
                 admission),
             u"ASTHMA|DR. VALDEZ 3500|MAY GO HOME AFTER LUNCH"_s);
}

void TestCaseRates::TheEditorShowsThePostedFees()
{
    Hospital hospital;
    Station &station = hospital.Station();
    const Result posted = ReadPostedProcedures(station, afterAppendectomy);
    hospital.Inside().Query(u"UPDATE MEDICARE..tbMedPackage SET PF = 9000 WHERE PackageID = 'APPY'"_s);
    QCOMPARE(ReadCoding(station, afterAppendectomy, CodingUse::CaseRateOrder, posted)[0].shares, Shares({15000, 9000}));
    Coding coding = ReadCoding(station, afterAppendectomy, CodingUse::Editor, posted);
    QCOMPARE(coding[0].shares, Shares({14400, 9600}));
    QVERIFY(TagRow(coding, 0, CaseTag::First));
    WriteCoding(station, afterAppendectomy, coding);
    QCOMPARE(TotalShares(ReadCoding(station, afterAppendectomy, CodingUse::CaseRateOrder, posted)),
             Shares({15000, 9000}));
}

void TestCaseRates::TheEditorCorrectsOneCode()
{
    Hospital hospital;
    frmEditDiagnosis editor(hospital.Station(), hospital.Patient(Trial::Billed), nullptr);
    editor.show();
    ExpectMessage(u"DENGUE WITH WARNING SIGNS diagnosis is already selected."_s);
    TypeKeys(editor, u"A97.1\n"_s);
    TypeKeys(editor, u"A09\nD50.9\n"_s);
    ExpectMessage(u"Case rate ACUTE GASTROENTERITIS is not allowed for PHIC Case 2."_s);
    FromMenu(editor, 1, u"mnuCase2"_s);
    FromMenu(editor, 2, u"mnuCase2"_s);

    hospital.Inside().Query(u"UPDATE MEDICARE..tbMed_MedicalCaseRates SET ICDCode = 'A09x' WHERE ICDCode = 'A09'"_s);
    hospital.Inside().Query(u"DELETE FROM BUILD_FILE..tbICDDiagMain WHERE ICDCode = 'A09'"_s);
    ExpectMessage(u"A09 is an invalid ICD."_s);
    Click(editor, u"Command1_0"_s);
    hospital.Inside().Query(u"UPDATE MEDICARE..tbMed_MedicalCaseRates SET ICDCode = 'A09' WHERE ICDCode = 'A09x'"_s);

    ProveSave(hospital, editor, [&] {
        ExpectMessage(u"You are about to save the final diagnosis"_s);
        SignAs();
        Click(editor, u"Command1_0"_s);
    });
    const QString edited = u"DENGUE FEVER WITH WARNING SIGNS, RESOLVED"_s;
    const QString unsplit = u"ACUTE GASTROENTERITIS; INFECTIOUS DIARRHEA; INFECTIOUS COLITIS"_s;
    QCOMPARE(StoredCoding(hospital, Trial::Billed),
             u"1|A97.1|%1||\n|A09|%2||\n2|D50.9|IRON DEFICIENCY ANEMIA||"_s.arg(edited, unsplit));
    const QString text = u"%1; %2; IRON DEFICIENCY ANEMIA"_s.arg(edited, unsplit);
    QCOMPARE(hospital.Patient(Trial::Billed).finalDiagnosis, text);
    QCOMPARE(StoredLines(hospital, u"SELECT FinalDiagnosis FROM STATION..tbNurseDischargeNotice WHERE IDNum = ?"_s,
                         Trial::Billed),
             text);
}

void TestCaseRates::TellsTheRightDoctorBySms()
{
    Hospital hospital;
    OpenedOrder order(hospital, afterAppendectomy);
    WhenAsked<frmDoctors>([](QWidget &doctors) {
        QCOMPARE(TextOf(doctors, u"txtCPNo_0"_s), u"09175550655"_s);
        const auto choose = [&](const QString &keys) {
            Type(*Find(doctors, u"txtDoctor_0"_s), u"txtCode"_s, {});
            TypeKeys(doctors, keys);
        };
        const auto send = [&](const QString &message) {
            ExpectMessage(message);
            Click(doctors, u"cmdSend_0"_s);
        };
        choose(u"D01"_s);
        QCOMPARE(TextOf(doctors, u"txtCPNo_0"_s), QString());
        send(u"Please enter doctor name."_s);
        choose(u"D012\n"_s);
        send(u"Please provide cellphone number of Dr. Ledesma"_s);
        Type(doctors, u"txtCPNo_0"_s, u"0917555010 "_s);
        send(u"Invalid cellphone number for Dr. Ledesma"_s);
        choose(u"D001\n"_s);
        SignAs(u"NURSE2"_s);    // once: the next notice is hers, too
        for (int notice = 0; notice < 2; ++notice) {
            ExpectMessage(u"You are about to notify Dr. Alvarado"_s);
            send(u"SMS notification sent to Dr. Alvarado"_s);
        }
        ExpectMessage(u"Your entries are not saved and will be lost."_s);
        Click(doctors, u"cmdOption_2"_s);
    });
    Click(order, u"cmdSMSDoctor"_s);
    const QString notice = u"Alvarado, Renato| Patient : FAJARDO, JULIO TORRES|09175550100|NURSE2"_s;
    QCOMPARE(
        StoredLines(
            hospital,
            u"SELECT LEFT(DoctorName, 16) AS Name, Patient, CellPhone, UserID FROM STATION..tbNurseSMSNotice WHERE IDNum = ?"_s,
            afterAppendectomy),
        notice + u'\n' + notice);
}

void TestCaseRates::TheFeesFollowAnotherAttendingDoctor()
{
    Hospital hospital;
    OpenedOrder order(hospital, afterAppendectomy);
    TypeKeys(order, u"E87.6\n"_s);
    Enter(order, firstList, 0, 2, u"600\n"_s);
    Enter(order, otherList, 0, 0, u"D011\n800"_s);    // and no Enter behind the fee
    const auto saveDoctors = [&] {
        WhenAsked<frmDoctors>([](QWidget &doctors) {
            Type(*Find(doctors, u"txtDoctor_0"_s), u"txtCode"_s, {});
            TypeKeys(doctors, u"D012\n"_s);
            SignAs();
            ExpectMessage(u"Successfully updated patient's doctors."_s);
            Click(doctors, u"cmdOption_0"_s);
        });
        Click(order, u"cmdSMSDoctor"_s);
    };
    saveDoctors();
    QCOMPARE(Shown(order, firstList, 0), u"D012|Ledesma, Cristina Rivera|"_s);
    Enter(order, firstList, 0, 2, u"600\n"_s);
    saveDoctors();    // who stays keeps what was typed
    SaveOrder(order);
    QVERIFY(StoredFees(hospital, afterAppendectomy)
                .startsWith(u"1|D012|Ledesma, Cristina Rivera|600|\n|D011|Kabiling, Noel Castro|800|"));
}

void TestCaseRates::SelectsOnlyWhatWasSearched()
{
    Hospital hospital;
    frmPHICRVS procedures(hospital.Station(), u"ap"_s, nullptr);
    procedures.show();
    Type(procedures, u"txtKey"_s, u"59514"_s);
    Click(procedures, u"cmdSelect"_s);
    QVERIFY(procedures.isVisible());
    Click(procedures, u"cmdSelect"_s);
    QCOMPARE(procedures.PHICCode(), u"59514"_s);

    frmPHICRVS byKeys(hospital.Station(), u"ap"_s, nullptr);
    byKeys.show();
    const QString second = Find<ListGrid>(byKeys, u"mshflexEntry"_s).Text(1, u"RVSCODE");
    ExpectMessage(u"Several rows match \"AP\""_s);
    Press(byKeys, Qt::Key_Return);
    Press(byKeys, Qt::Key_Down);
    Press(byKeys, Qt::Key_Down);
    Press(byKeys, Qt::Key_Return);
    QCOMPARE(byKeys.PHICCode(), second);

    frmSearchDx doctors(hospital.Station(), DoctorRoles(hospital.Station()), nullptr);
    doctors.show();
    Click(doctors, u"chkAutoSearch"_s);
    Type(doctors, u"txtSearchStr"_s, u"nieto"_s);
    Click(doctors, u"cmdSelect"_s);
    QVERIFY(doctors.isVisible());
    Click(doctors, u"cmdSelect"_s);
    QVERIFY(doctors.Chosen() && doctors.Chosen()->doctorId == u"D014");
}

void TestCaseRates::AFeeFindsNoDoctor()
{
    Hospital hospital;
    frmSearchDx doctors(hospital.Station(), DoctorRoles(hospital.Station()), nullptr);
    const ListGrid &list = Find<ListGrid>(doctors, u"grdDispWindow"_s);
    TypeKeys(doctors, u"\n\n"_s);
    QVERIFY(!doctors.Chosen() && list.Count() > 2);
    Press(doctors, Qt::Key_Down);
    Press(doctors, Qt::Key_Down);
    const QString second = list.Record(1).Trimmed(1);
    TypeKeys(doctors, u"5\n"_s);
    QVERIFY(!doctors.Chosen() && list.Count() == 0);
    Type(doctors, u"txtSearchStr"_s, second);
    TypeKeys(doctors, u"\n"_s);
    QCOMPARE(doctors.Chosen()->doctorId, second);

    frmSearchDx several(hospital.Station(), DoctorRoles(hospital.Station()), nullptr);
    ExpectMessage(u"Several rows match \"D01\""_s);
    TypeKeys(several, u"D01\n"_s);
    QVERIFY(!several.Chosen());

    hospital.Inside().Query(u"UPDATE BUILD_FILE..tbCoDoctor SET DoctorID = 'D01' WHERE DoctorID = 'D014'"_s);
    frmSearchDx again(hospital.Station(), DoctorRoles(hospital.Station()), nullptr);
    TypeKeys(again, u"D01\n\n"_s);    // all of D010 to D019 begin so
    QCOMPARE(again.Chosen()->doctorId, u"D01");
}

// The hospital keeps them in one text of 1,000 characters too
void TestCaseRates::RefusesDiagnosesThatAreTogetherTooLong()
{
    Hospital hospital;
    Reopen(hospital, Trial::ForDischarge);
    hospital.Inside().Query(u"UPDATE STATION..tbPxICDRVS SET ICDDescription = ? WHERE IDNum = ?"_s, QString(500, u'A'),
                            Trial::ForDischarge);
    const QString refusal = u"room for 1000 characters, and together they have 1002."_s;
    OpenedOrder order(hospital, Trial::ForDischarge);
    Type(order, u"txtRemarks"_s, u"BY WHEELCHAIR"_s);
    SignAs();
    ExpectMessage(refusal);
    Click(order, u"Command1_0"_s);
    QCOMPARE(TextOf(order, u"txtRemarks"_s), u"BY WHEELCHAIR"_s);

    frmEditDiagnosis editor(hospital.Station(), hospital.Patient(Trial::ForDischarge), nullptr);
    editor.show();
    FromMenu(editor, 1, u"mnuUntag"_s);
    ExpectMessage(u"You are about to save the final diagnosis"_s);
    SignAs();
    ExpectMessage(refusal);
    Click(editor, u"Command1_0"_s);
}

void TestCaseRates::EnterOnAnEmptyCellCodesNoProcedure()
{
    Hospital hospital;
    Reopen(hospital, Trial::ForDischarge);
    OpenedOrder order(hospital, Trial::ForDischarge);
    const QString before = Shown(order, icdGrid, 0);
    WhenAsked<frmPHICRVS>([](QWidget &picker) {
        TypeKeys(picker, u"\n"_s);
        QVERIFY(picker.isVisible());
        picker.close();
    });
    Enter(order, icdGrid, 0, 1, u"\n"_s);
    QCOMPARE(Shown(order, icdGrid, 0), before);
}

void TestCaseRates::ATypedProcedureIsNoFee()
{
    Hospital hospital;
    OpenedOrder order(hospital, Trial::DropletIsolation);
    TypeKeys(order, u"I10\n\t49505\n\t\t5000\n"_s);
    QVERIFY(Shown(order, icdGrid, 1).startsWith(u"|49505|"_s));
    QVERIFY(Shown(order, firstList, 0).endsWith(u"|5,000"_s));
}

QTEST_MAIN(TestCaseRates)
#include "TestCaseRates.moc"
