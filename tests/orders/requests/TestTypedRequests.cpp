#include "AtCommit.h"
#include "Nurse.h"
#include "Requests.h"
#include "SignAs.h"
#include "Stored.h"
#include "chart/frmFinal.h"
#include "orders/OrderEntryPage.h"
#include "orders/requests/TypedExam.h"
#include "orders/requests/frmEyeCare.h"
#include "orders/requests/frmRequest.h"

#include <QTest>

class TestTypedRequests : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }

    void ATypedExamArrivesWithItsQuantity();
    void BehindACorrectionComesTheNextExam();
    void AnExamThatIsRoutineAfterAllHasNoUrgentRemark();
    void ARefusedExamLeavesNoRow();
    void AProfileReplacesItsMembersOnlyAtAccept();
    void RowsAreRemovedWithTheirMembers();
    void ImagingTakesOneOnly();
    void TheFirstHeartExamAsksForItsReader();
    void EveryDepartmentHasItsCatalogueAndQuantity();
    void PricesByItsOwnRule();
    void EachEntryOpensItsWindow();
    void CashBasisAndTheBypass();
    void ThePathologyButtonTurnsToTheOrders();
    void EarAndEyeItemsAreSavedOnce();
    void WhatAnotherStationSentMeanwhileIsNotSentAgain();
    void ARepeatThatWasAgreedToIsSent();
    void OnlyAPickedItemCounts();
};

namespace {

void ExpectEscape(const char *window)
{
    WhenAsked(window, [](QWidget &dialog) { Press(dialog, Qt::Key_Escape); });
}

EntryGrid &Rows(QWidget &window)
{
    return Find<EntryGrid>(window, u"mshflexEntry"_s);
}

QString Column(QWidget &window, int column)
{
    QStringList cells;
    for (int row = 0; row < Rows(window).model()->rowCount(); ++row)
        cells.append(Rows(window).Text(row, column));
    return cells.join(u',');
}

struct Typing {
    explicit Typing(const Department &department = Laboratory(), const QStringList &ordered = {})
        : window(hospital.Station(), hospital.Patient(Trial::Ordinary), department, orders, {}, nullptr)
    {
        for (const QString &code : ordered) {
            OrderLine line;
            line.exam = {code.left(2), {}, code.mid(3), code};
            orders.Add(line);
        }
    }

    void Enter(const QString &code)
    {
        ExpectRemarks();
        TypeKeys(window, code + u"\n\n\n"_s);
    }

    QString Ordered() const
    {
        QStringList codes;
        for (const OrderLine &line : orders.Lines())
            codes.append(line.exam.department + u' ' + line.exam.code);
        return codes.join(u',');
    }

    Hospital hospital;
    OrderList orders;
    frmRequest window;
};

struct Chart {
    explicit Chart(const QString &admission = Trial::Ordinary)
        : page(station, hospital.Patient(admission), ChartPage::Editable, nullptr)
    {
        page.Load();
    }

    void Open(const QString &department)
    {
        auto &list = Find<ListGrid>(page, u"lstListOthers"_s);
        for (int row = 0; row < list.Count(); ++row) {
            if (list.Record(row).Trimmed(u"RevenueID") == department)
                return ClickRow(page, u"lstListOthers"_s, row);
        }
        Fail(department + u" is not in the list"_s);
    }

    Hospital hospital;
    Station &station = hospital.Station();
    OrderEntryPage page;
};

void ExpectRequestWindow(const QString &caption)
{
    WhenAsked<frmRequest>([caption](QWidget &window) {
        Click(window, u"cmdOption_1"_s);
        QCOMPARE(window.windowTitle(), caption);
    });
}

void TickAmPickUp(QWidget &remarks)
{
    Click(remarks, u"chkAMPickUp"_s);
    Click(remarks, u"cmdEnter"_s);
}

// Over the cholesterol that she has requested, and back in its line
void EnterWrongProfile(Typing &nurse)
{
    nurse.Enter(u"chol"_s);
    ExpectMessage(u"The Exam TOTAL CHOLESTEROL in the ORDER LIST is included in this Profile(LIPID PROFILE)"_s);
    nurse.Enter(u"p001"_s);
    ClickCell(nurse.window, u"mshflexEntry"_s, 0, frmRequest::Code);
}

}

void TestTypedRequests::ATypedExamArrivesWithItsQuantity()
{
    Chart chart;
    WhenAsked<frmRequest>([](QWidget &window) {
        WhenAsked("frmRemarks", [](QWidget &dialog) {
            Type(dialog, u"txtRemarks"_s, u"LEFT\nSIDE"_s);
            Type(dialog, u"txtReason"_s, u"FALL"_s);
            Click(dialog, u"chkPortable"_s);
            Click(dialog, u"cmdEnter"_s);
        });
        for (int refused = 0; refused < 2; ++refused)
            ExpectMessage(u"Quantity should be > 0 and <=  2."_s);
        TypeKeys(window, u"ribs\n3\n.5\n2\n"_s);
        Press(window, Qt::Key_Home);
        ExpectMessage(u"Please enter Y for STAT or N for ROUTINE."_s);
        TypeKeys(window, u"2\nx\ny"_s);
        Click(window, u"cmdOption_0"_s);
    });
    Click(chart.page, u"cmdXrayMore"_s);
    QCOMPARE(Find<ListGrid>(chart.page, u"mshflexOrders"_s).Text(0, 4), u"1,080.00"_s);

    AcceptProposedDoctor();
    SignAs();
    Click(chart.page, u"cmdSave"_s);
    QCOMPARE(Stored(chart.hospital,
                    u"SELECT IDNum, RevenueID, Description, Quantity, Amount, Stat, Remarks, Reason, Portable "
                    "FROM STATION..tbNurseCommunicationFile WHERE ItemID = 'RIBS'"_s),
             u"2600017|XR|RIBS, ONE SIDE|2|1080|Y|LEFT SIDE|FALL|1"_s);
}

void TestTypedRequests::BehindACorrectionComesTheNextExam()
{
    Typing nurse;
    nurse.Enter(u"retc"_s);
    ClickCell(nurse.window, u"mshflexEntry"_s, 0, frmRequest::Stat);
    WhenAsked("frmRemarks", TickAmPickUp);
    TypeKeys(nurse.window, u"y\nesr\n"_s);
    QCOMPARE(Column(nurse.window, frmRequest::Code), u"RETC,ESR,"_s);
    QCOMPARE(Column(nurse.window, frmRequest::Stat), u"Y,N,"_s);

    // Another examination is as urgent as the one that it corrects
    for (const int row : {0, 1}) {
        ClickCell(nurse.window, u"mshflexEntry"_s, row, frmRequest::Code);
        ExpectRemarks();
        TypeKeys(nurse.window, row == 0 ? u"fib\n"_s : u"uric\n"_s);
    }
    QCOMPARE(Column(nurse.window, frmRequest::Remarks), u"STAT,In AM PICK UP,"_s);

    // Also where she gives the correction up, and not over the quantity
    Typing other(Xray());
    other.Enter(u"ribs"_s);
    ClickCell(other.window, u"mshflexEntry"_s, 0, frmRequest::Code);
    ExpectEscape("frmRemarks");
    ExpectRemarks();
    TypeKeys(other.window, u"abds\nchst\n"_s);
    QCOMPARE(Column(other.window, frmRequest::Code), u"RIBS,CHST,"_s);

    // The same one, typed again for its reason, stays as many
    ClickCell(other.window, u"mshflexEntry"_s, 0, frmRequest::Quantity);
    TypeKeys(other.window, u"2\n"_s);
    ClickCell(other.window, u"mshflexEntry"_s, 0, frmRequest::Code);
    ExpectRemarks();
    TypeKeys(other.window, u"ribs\n"_s);
    QCOMPARE(Column(other.window, frmRequest::Quantity), u"2,1,"_s);

    // Behind another examination she passes STAT and remarks as in every line, and orders no sodium with that N
    Typing another;
    another.Enter(u"retc"_s);
    ClickCell(another.window, u"mshflexEntry"_s, 0, frmRequest::Code);
    ExpectRemarks();
    TypeKeys(another.window, u"fib\nn\n\n"_s);
    another.Enter(u"esr"_s);
    QCOMPARE(Column(another.window, frmRequest::Code), u"FIB,ESR,"_s);
}

void TestTypedRequests::AnExamThatIsRoutineAfterAllHasNoUrgentRemark()
{
    Typing nurse;
    for (const auto &[code, remarks] : {std::pair{u"esr"_s, u""_s}, {u"retc"_s, u"fever"_s}}) {
        WhenAsked("frmRemarks", [remarks = remarks](QWidget &dialog) {
            Click(dialog, u"optStat_1"_s);
            TypeKeys(dialog, remarks + u'\n');
        });
        TypeKeys(nurse.window, code + u"\nn\n\n"_s);
    }
    QCOMPARE(Column(nurse.window, frmRequest::Stat), u"N,N,"_s);
    QCOMPARE(Column(nurse.window, frmRequest::Remarks), u",FEVER,"_s);
    ClickCell(nurse.window, u"mshflexEntry"_s, 0, frmRequest::Remarks);
    TypeKeys(nurse.window, u"stat\n"_s);
    QCOMPARE(Column(nurse.window, frmRequest::Stat), u"Y,N,"_s);

    // Behind STAT comes the next code, and no further remark
    ExpectRemarks();
    ExpectRemarks();
    TypeKeys(nurse.window, u"fib\ny\nuric\n"_s);
    QCOMPARE(Column(nurse.window, frmRequest::Code), u"ESR,RETC,FIB,URIC,"_s);

    // One that was ticked there stays so when she corrects its remarks, her own or those that the tick has written.
    // Where she deletes them, nothing would say any more that it waits.
    for (const auto &[ownRemarks, corrected] :
         {std::pair(u"fasting"_s, u"FASTING 8 HRS"_s), {u""_s, u"FASTING 8 HRS"_s}, {u""_s, u""_s}}) {
        Typing ticked;
        WhenAsked("frmRemarks", [ownRemarks](QWidget &dialog) {
            Click(dialog, u"chkAMPickUp"_s);
            if (!ownRemarks.isEmpty())
                Type(dialog, u"txtRemarks"_s, ownRemarks);
            Click(dialog, u"cmdEnter"_s);
        });
        TypeKeys(ticked.window, u"bun\nn\n\n"_s);
        ClickCell(ticked.window, u"mshflexEntry"_s, 0, frmRequest::Remarks);
        Press(ticked.window, Qt::Key_Delete);
        TypeKeys(ticked.window, corrected + u'\n');
        Click(ticked.window, u"cmdOption_0"_s);
        QCOMPARE(ticked.orders.Lines().value(0).remarks, corrected);
        QCOMPARE(ticked.orders.Lines()[0].IsAmPickUp(), !corrected.isEmpty());
    }

    // What the dialog has written follows the STAT beside it, and her own words stay
    Typing changed;
    WhenAsked("frmRemarks", [](QWidget &dialog) {
        Click(dialog, u"chkAMPickUp"_s);
        TypeKeys(dialog, u"fasting\n"_s);
    });
    ExpectRemarks(u"REPEAT OF STAT CREA"_s);
    ExpectMessage(u"Is it STAT?"_s, Answer::No);
    TypeKeys(changed.window, u"bun\ny\ncrea\nn\n"_s);
    QCOMPARE(Column(changed.window, frmRequest::Remarks), u"STAT FASTING,REPEAT OF STAT CREA,"_s);
    ClickCell(changed.window, u"mshflexEntry"_s, 0, frmRequest::Stat);
    TypeKeys(changed.window, u"n\n"_s);
    QCOMPARE(Column(changed.window, frmRequest::Remarks), u"In AM PICK UP FASTING,REPEAT OF STAT CREA,"_s);
}

void TestTypedRequests::ARefusedExamLeavesNoRow()
{
    Typing nurse(Laboratory(), {u"LB ESR"_s, u"XR RETC"_s});
    nurse.Enter(u"retc"_s);
    ExpectMessage(u"Can't request the same examination."_s);
    ExpectMessage(u"Examination is already in the Orders List."_s);
    ExpectEscape("frmRemarks");
    TypeKeys(nurse.window, u"retc\nesr\nmals\n"_s);
    nurse.hospital.Station().database.watch = [&](const QString &statement) {
        if (statement.contains(u"Nurse_CheckExamStatus"))
            throw DatabaseError(DatabaseError::Statement,
                                u"No answer for "_s + Column(nurse.window, frmRequest::Description));
    };
    ExpectMessage(u"No answer for RETICULOCYTE COUNT,FIBRINOGEN"_s);
    TypeKeys(nurse.window, u"fib\n"_s);
    QCOMPARE(Column(nurse.window, frmRequest::Code), u"RETC,"_s);

    TypeKeys(nurse.window, u"ddim"_s);
    ExpectMessage(u"DDIM is not accepted yet."_s);
    Click(nurse.window, u"cmdOption_0"_s);
    QCOMPARE(nurse.orders.Count(), 2);
    Press(nurse.window, Qt::Key_Escape);    // only takes the typing back
    ExpectMessage(u"Your entries are not saved and will be lost."_s, Answer::No);
    Press(nurse.window, Qt::Key_Escape);
    QVERIFY(nurse.window.isVisible());
    ExpectMessage(u"Code does not exist."_s);
    TypeKeys(nurse.window, u"unknown\n"_s);
    ExpectMessage(u"UNKNOWN is not accepted yet."_s);
    Click(nurse.window, u"cmdOption_0"_s);
    Press(nurse.window, Qt::Key_Escape);
    Click(nurse.window, u"cmdOption_0"_s);
    QCOMPARE(nurse.Ordered(), u"LB ESR,XR RETC,LB RETC"_s);
    QCOMPARE(nurse.orders.Lines().last().exam.section, u"HEM"_s);
}

void TestTypedRequests::AProfileReplacesItsMembersOnlyAtAccept()
{
    Typing nurse(Laboratory(), {u"LB HDL"_s, u"XR LDL"_s});
    nurse.Enter(u"chol"_s);
    nurse.Enter(u"retc"_s);
    ExpectEscape("frmRemarks");
    TypeKeys(nurse.window, u"p001\n"_s);
    QCOMPARE(Column(nurse.window, frmRequest::Code), u"CHOL,RETC,"_s);

    ExpectRemarks(u"FASTING"_s);
    ExpectMessage(u"The Exam TOTAL CHOLESTEROL, LB HDL in the ORDER LIST is included in this Profile(LIPID PROFILE)"_s);
    TypeKeys(nurse.window, u"p001\ny\n\n"_s);
    QCOMPARE(Column(nurse.window, frmRequest::Code), u"RETC,P001,"_s);
    QCOMPARE(Column(nurse.window, frmRequest::Stat), u"N,Y,"_s);
    QCOMPARE(Column(nurse.window, frmRequest::Remarks), u",FASTING,"_s);
    ExpectMessage(u"This Exam TRIGLYCERIDES is included in this Profile(LIPID PROFILE)"_s);
    TypeKeys(nurse.window, u"trig\n"_s);
    QCOMPARE(nurse.Ordered(), u"LB HDL,XR LDL"_s);
    Click(nurse.window, u"cmdOption_0"_s);
    QCOMPARE(nurse.Ordered(), u"XR LDL,LB RETC,LB P001"_s);
    const CatalogueExam wrong = nurse.orders.Lines().last().exam;
    nurse.orders.Remove(wrong);
    QCOMPARE(nurse.Ordered(), u"XR LDL,LB RETC,LB CHOL,LB HDL"_s);

    // What is urgent does not wait for a routine profile
    Typing urgent;
    ExpectRemarks(u"STAT"_s);
    TypeKeys(urgent.window, u"k\n\n\n"_s);
    ExpectRemarks();
    ExpectMessage(u"POTASSIUM (which stays, as STAT)"_s);
    ExpectMessage(u"If the exam is STAT, please enter it before the profile."_s);
    TypeKeys(urgent.window, u"p004\n\n\nna\n"_s);
    Click(urgent.window, u"cmdOption_0"_s);
    QCOMPARE(urgent.Ordered(), u"LB K,LB P004"_s);
    Typing routine;    // after all
    ExpectRemarks(u"STAT"_s);
    ExpectRemarks(u"STAT"_s);
    ExpectMessage(u"The Exam POTASSIUM in the ORDER LIST"_s);
    TypeKeys(routine.window, u"k\n\n\np004\nn\n"_s);
    QCOMPARE(Column(routine.window, frmRequest::Code), u"P004,K,"_s);
    ClickCell(routine.window, u"mshflexEntry"_s, 1, frmRequest::Stat);
    TypeKeys(routine.window, u"n\n"_s);
    Click(routine.window, u"cmdOption_0"_s);
    QCOMPARE(routine.Ordered(), u"LB P004"_s);    // and not the potassium twice

    // Another code is typed over the wrong one, which stays where that is given up
    for (const bool isRepeated : {false, true}) {
        Typing other;
        EnterWrongProfile(other);
        if (isRepeated) {
            ProcessElsewhere(other.hospital, u"LB"_s, u"NA"_s);
            ExpectMessage(u"Do you wish to repeat it?"_s, Answer::No);
            TypeKeys(other.window, u"na\n"_s);
        } else {
            other.Enter(u"na"_s);
        }
        QCOMPARE(Column(other.window, frmRequest::Code), isRepeated ? u"P001,"_s : u"NA,CHOL,"_s);
    }
}

void TestTypedRequests::RowsAreRemovedWithTheirMembers()
{
    Typing nurse;
    ExpectMessage(u"Row cannot be deleted because there are no entries yet."_s);
    Click(nurse.window, u"cmdOption_2"_s);
    nurse.Enter(u"p001"_s);
    nurse.Enter(u"retc"_s);
    ClickCell(nurse.window, u"mshflexEntry"_s, 0, frmRequest::Code);
    Press(nurse.window, Qt::Key_F3);
    nurse.Enter(u"trig"_s);
    QCOMPARE(Column(nurse.window, frmRequest::Code), u",RETC,TRIG,"_s);
    ClickCell(nurse.window, u"mshflexEntry"_s, 1, frmRequest::Code);
    ExpectMessage(u"Are you sure to delete the request?"_s);
    Click(nurse.window, u"cmdOption_2"_s);
    Click(nurse.window, u"cmdOption_0"_s);
    QCOMPARE(nurse.Ordered(), u"LB TRIG"_s);

    // A wrong profile brings back those whose place it took
    for (const bool isByKey : {true, false}) {
        Typing other;
        EnterWrongProfile(other);
        if (!isByKey)
            ExpectMessage(u"Are you sure to delete the request?"_s);
        isByKey ? Press(other.window, Qt::Key_F3) : Click(other.window, u"cmdOption_2"_s);
        other.Enter(u"na"_s);
        Click(other.window, u"cmdOption_0"_s);
        QCOMPARE(other.Ordered(), u"LB CHOL,LB NA"_s);
    }

    // Also an antigen that both wrong profiles include, typed over each other or one behind the other
    for (const bool isTypedOver : {true, false}) {
        Typing other;
        other.Enter(u"hbsa"_s);
        ExpectMessage(u"is included in this Profile"_s);
        other.Enter(u"p006"_s);
        if (isTypedOver)
            ClickCell(other.window, u"mshflexEntry"_s, 0, frmRequest::Code);
        other.Enter(u"p008"_s);
        QCOMPARE(Column(other.window, frmRequest::Code), isTypedOver ? u"P008,"_s : u"P006,P008,"_s);
        while (Rows(other.window).Text(0, frmRequest::Code).startsWith(u'P')) {
            ClickCell(other.window, u"mshflexEntry"_s, 0, frmRequest::Code);
            ExpectMessage(u"Are you sure to delete the request?"_s);
            Click(other.window, u"cmdOption_2"_s);
        }
        Click(other.window, u"cmdOption_0"_s);
        QCOMPARE(other.Ordered(), u"LB HBSA"_s);
    }
}

void TestTypedRequests::ImagingTakesOneOnly()
{
    Typing nurse(OtherDepartment(u"MI"_s));
    ExpectRemarks();
    ExpectMessage(u"You can only enter one(1) as quantity for this procedure."_s);
    TypeKeys(nurse.window, u"mrcp\n2\n"_s);
    Press(nurse.window, Qt::Key_Escape);
    Click(nurse.window, u"cmdOption_0"_s);
    QCOMPARE(nurse.orders.Total().ToText(), u"13900"_s);
}

void TestTypedRequests::TheFirstHeartExamAsksForItsReader()
{
    Typing nurse(OtherDepartment(u"HS"_s));
    nurse.hospital.SetSite(Site::RUX);
    WhenAsked("frmRemarks", [](QWidget &dialog) {
        Type(dialog, u"txtOnCall"_s, u"DR. UY"_s);
        Click(dialog, u"cmdEnter"_s);
    });
    WhenAsked("frmRemarks", [](QWidget &dialog) {
        const bool asksAgain = !Find(dialog, u"fraReader"_s)->isHidden();
        Click(dialog, u"cmdEnter"_s);
        QVERIFY(!asksAgain);
    });
    TypeKeys(nurse.window, u"tmt\n\n\nholt\n"_s);
    Click(nurse.window, u"cmdOption_0"_s);
    QCOMPARE(nurse.orders.Lines().value(0).onCall, u"DR. UY"_s);
}

void TestTypedRequests::EveryDepartmentHasItsCatalogueAndQuantity()
{
    Hospital hospital;
    Station &station = hospital.Station();
    const struct {
        QString department, code;
        int maxQuantity = 1;
    } exams[] = {{u"LB"_s, u"XMAT"_s, 4}, {u"XR"_s, u"RIBS"_s, 2}, {u"US"_s, u"MSK"_s, 4}, {u"CT"_s, u"BRPL"_s},
                 {u"HS"_s, u"ECG"_s},     {u"NU"_s, u"BONE"_s},    {u"PT"_s, u"EVAL"_s},   {u"PA"_s, u"SPIR"_s},
                 {u"AU"_s, u"PTA"_s},     {u"NE"_s, u"EEG"_s},     {u"MI"_s, u"BRPL"_s},   {u"WC"_s, u"MAMB"_s}};
    for (const auto &exam : exams) {
        const auto found = FindRequestedExam(station, nullptr, exam.department, exam.code);
        QCOMPARE(found ? found->code : u"none of "_s + exam.department, exam.code);
        QCOMPARE(GetExamMaxQty(station, exam.department, exam.code), exam.maxQuantity);
    }
}

void TestTypedRequests::PricesByItsOwnRule()
{
    Hospital hospital;
    Station &station = hospital.Station();
    const auto price = [&](const QString &admission) {
        const auto exam = FindRequestedExam(station, nullptr, u"XR"_s, u"RIBS"_s);
        const auto amount = GetRequestedExamPrice(station, hospital.Patient(admission), u"XR"_s, *exam);
        return amount ? amount->ToText() : u"none"_s;
    };
    const QString &withHmo = Trial::DropletIsolation;    // in a room of class C
    station.settings.AllowInternationalRate = true;
    QCOMPARE(price(withHmo), u"648"_s);
    QCOMPARE(price(Trial::International), u"594"_s);
    station.settings.EnableHMORate = true;
    QCOMPARE(price(withHmo), u"513"_s);
    station.settings.HMORateByRoomClass = true;
    QCOMPARE(price(withHmo), u"648"_s);    // as when it is ticked
    hospital.Inside().Query(
        u"INSERT INTO BUILD_FILE..tbCoHMORate (RevenueID, ItemID, RoomClassID, HMORate) VALUES ('XR', 'RIBS', 'C', 600)"_s);
    QCOMPARE(price(withHmo), u"600"_s);
    hospital.Inside().Query(u"UPDATE BUILD_FILE..tbCoRoom SET RoomClassID = 'Z'"_s);
    QCOMPARE(price(Trial::International), u"none"_s);
}

void TestTypedRequests::EachEntryOpensItsWindow()
{
    Chart chart;
    for (const auto &[code, caption] :
         {std::pair(u"MI"_s, u"MRI Request Entry"_s), std::pair(u"WC"_s, u"Centre for Women Request Entry"_s),
          std::pair(u"EN"_s, u"Endoscopy"_s)}) {
        ExpectRequestWindow(caption);
        chart.Open(code);
    }
    WhenAsked("frmPTRequestEntry", [](QWidget &window) {
        ExpectMessage(u"Are you sure to close Rehabilitation Medicine request entry?"_s);
        Click(window, u"Command1_2"_s);
    });
    chart.Open(u"PT"_s);
    chart.station.settings.SearchOtherExamRequests = true;
    ExpectRequestWindow(u"Physical Therapy Request Entry"_s);
    chart.Open(u"PT"_s);

    chart.hospital.Inside().Query(u"DELETE FROM PATIENT_DATA..tbPatient2"_s);
    chart.Open(u"MI"_s);    // neither a message nor a window

    Chart incomplete(Trial::Incomplete);
    incomplete.hospital.Inside().Query(
        u"INSERT INTO STATION..tbNurseDischargeNotice (IDNum, RecordStatus) VALUES (?, 'F')"_s, Trial::Incomplete);
    ExpectMessage(u"admitting diagnosis first before making any transaction."_s);
    Click(incomplete.page, u"cmdLabMore"_s);
    ExpectMessage(u"Final discharge order was already sent"_s);
    Click(incomplete.page, u"cmdUltraMore"_s);
}

void TestTypedRequests::CashBasisAndTheBypass()
{
    Chart chart(Trial::CashBasis);
    for (const auto &[code, charges] : {std::pair(u"MI"_s, u"MRI Charges"_s), std::pair(u"EN"_s, u"Endoscopy"_s)}) {
        ExpectMessage(u"cash basis for ( %1 ) by the Credit & Collection Officer."_s.arg(charges));
        ExpectMessage(u"You can bypass"_s, Answer::No);
        chart.Open(code);
    }
    ExpectRequestWindow(u"Centre for Women Request Entry"_s);    // it has a cover of its own
    chart.Open(u"WC"_s);

    const auto expectApproval = [](const QString &charges, const QString &verb) {
        ExpectMessage(charges);
        ExpectMessage(u"You can "_s + verb);
        WhenAsked("frmSupervisorAccessCode", LogInAs(u"HEAD1"_s));
    };
    chart.hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatient SET OkeyPT = 0"_s);
    expectApproval(u"Physical Therapy Charges"_s, u"bypass"_s);
    ExpectEscape("frmExamPicker");
    chart.Open(u"PT"_s);

    expectApproval(u"Xray Charges"_s, u"by pass"_s);
    WhenAsked<frmRequest>([](QWidget &window) {
        ExpectRemarks();
        ExpectRemarks();
        TypeKeys(window, u"mand\nribs\n"_s);    // STAT cannot be reached, and no code becomes a remark
        Click(window, u"cmdOption_0"_s);
    });
    Click(chart.page, u"cmdXrayMore"_s);
    const auto &orders = Find<ListGrid>(chart.page, u"mshflexOrders"_s);
    QCOMPARE(orders.Count(), 2);
    const auto line = orders.Item<OrderLine>(0);
    QVERIFY(line.isStat);
    QCOMPARE(line.approval.value_or(Approval()).supervisor, u"HEAD1"_s);
}

void TestTypedRequests::ThePathologyButtonTurnsToTheOrders()
{
    Hospital hospital;
    hospital.SetSite(Site::QRHC);
    frmFinal chart(hospital.Station(), hospital.Patient(Trial::Ordinary), nullptr);
    auto &tabs = Find<QTabWidget>(chart, u"tabSSTab1"_s);
    tabs.setCurrentIndex(1);
    WhenAsked<frmRequest>([](QWidget &window) {
        ExpectRemarks();
        TypeKeys(window, u"frz\n"_s);
        Click(window, u"cmdOption_0"_s);
        QCOMPARE(window.windowTitle(), u"Cytology/Surgical Pathology Exam"_s);
    });
    Click(chart, u"cmdMenu_19"_s);
    QCOMPARE(tabs.currentIndex(), 0);
    QCOMPARE(Find<ListGrid>(chart, u"mshflexOrders"_s).Text(0, 1), u"FRZ"_s);

    ExpectEscape("frmNotificationforHemodialysis");
    Click(chart, u"cmdMenu_14"_s);
}

void TestTypedRequests::EarAndEyeItemsAreSavedOnce()
{
    Hospital hospital;
    frmEyeCare window(hospital.Station(), hospital.Patient(Trial::CashBasis), nullptr);    // in a room of class B
    ExpectMessage(u"Quantity should be greater than zero(0)."_s);
    TypeKeys(window, u"xx\n hc \n401\n"_s);
    Press(window, Qt::Key_End);
    TypeKeys(window, u"0\n1.5\nleft ear\nec\n502\n\n\nec\n"_s);
    ExpectMessage(u"No item was picked in row 3."_s);
    ExpectEscape("frmRequestingDoctor");
    Click(window, u"cmdMedOption_0"_s);
    QVERIFY(window.isVisible());

    ProveSave(hospital, window, [&] {
        ExpectMessage(u"No item was picked in row 3."_s);
        AcceptProposedDoctor();
        Click(window, u"cmdMedOption_0"_s);
    });
    const QString request
        = u"SELECT IDNum, HospNum, ItemID, Description, Quantity, Amount, Remarks, DoctorID, RequestBy, "
          "StationID, Stat FROM STATION..tbNurseCommunicationFile WHERE RevenueID = ?"_s;
    QCOMPARE(Stored(hospital, request, u"HC"_s),
             u"2600018|410018|401|EAR IRRIGATION|1.5|742.5|LEFT EAR|D024|NURSE1|3W|N"_s);
    QCOMPARE(Stored(hospital, request, u"EC"_s), u"2600018|410018|502|FUNDOSCOPY|1|550||D024|NURSE1|3W|N"_s);
    QVERIFY(!window.isVisible());
}

void TestTypedRequests::WhatAnotherStationSentMeanwhileIsNotSentAgain()
{
    Hospital hospital;
    frmEyeCare slower(hospital.Station(), hospital.Patient(Trial::Ordinary), nullptr);
    TypeKeys(slower, u"hc\n401\n"_s);
    frmEyeCare quicker(hospital.Station(), hospital.Patient(Trial::Ordinary), nullptr);
    TypeKeys(quicker, u"hc\n401\n"_s);
    AcceptProposedDoctor();
    Click(quicker, u"cmdMedOption_0"_s);

    const QByteArray before = hospital.Fingerprint();
    AcceptProposedDoctor();
    ExpectMessage(u"Nothing was sent because of EAR IRRIGATION."_s);
    Click(slower, u"cmdMedOption_0"_s);
    QCOMPARE(hospital.Fingerprint(), before);

    ChangeAtCommit(hospital, closeAccounts);
    AcceptProposedDoctor();
    ExpectMessage(u"account has already been closed"_s);
    Click(slower, u"cmdMedOption_0"_s);

    ChangeAtCommit(hospital, moveElsewhere);    // where another price holds
    AcceptProposedDoctor();
    ExpectMessage(u"Patient was transferred to room 401"_s);
    Click(slower, u"cmdMedOption_0"_s);
}

void TestTypedRequests::ARepeatThatWasAgreedToIsSent()
{
    Hospital hospital;
    const Patient patient = hospital.Patient(Trial::Ordinary);
    ProcessElsewhere(hospital, u"HC"_s, u"401"_s);
    frmEyeCare eyeCare(hospital.Station(), patient, nullptr);
    ExpectMessage(u"Do you wish to repeat it?"_s);
    TypeKeys(eyeCare, u"hc\n401\n"_s);
    AcceptProposedDoctor();
    Click(eyeCare, u"cmdMedOption_0"_s);
    QCOMPARE(eyeCare.result(), QDialog::Accepted);

    ProcessElsewhere(hospital, u"XR"_s, u"ABDS"_s);
    OrderList orders;
    frmRequest request(hospital.Station(), patient, Xray(), orders, {}, nullptr);
    ExpectMessage(u"Do you wish to repeat it?"_s);
    ExpectRemarks();
    TypeKeys(request, u"abds\n"_s);
    Click(request, u"cmdOption_0"_s);
    QCOMPARE(orders.Lines().value(0).knownProcessing,
             PostedTodayAt(hospital.Station(), patient, u"XR"_s, u"ABDS"_s).value());
}

void TestTypedRequests::OnlyAPickedItemCounts()
{
    Hospital hospital;
    frmEyeCare window(hospital.Station(), hospital.Patient(Trial::Ordinary), nullptr);
    TypeKeys(window, u"ear\n"_s);
    QCOMPARE(Find<EntryGrid>(window, u"mshflexEntry"_s).Typed(), u"EAR"_s);
    ExpectMessage(u"Can't request the same exam."_s);
    ExpectMessage(u"Code does not exist."_s);
    TypeKeys(window, u"hc\n401\n\n\nhc\n401\nnothing\n"_s);
    QCOMPARE(Column(window, frmEyeCare::Code), u"401,"_s);
    Press(window, Qt::Key_Escape);

    ClickCell(window, u"mshflexEntry"_s, 0, frmEyeCare::Department);
    hospital.Inside().Query(u"UPDATE BUILD_FILE..tbCoRoom SET RoomClassID = 'I'"_s);
    ExpectMessage(u"No rate available for room 301."_s);
    TypeKeys(window, u"ec\n"_s);
    QCOMPARE(Column(window, frmEyeCare::Description), u","_s);
    TypeKeys(window, u"501\n"_s);
    ExpectMessage(u"No data to save."_s);
    Click(window, u"cmdMedOption_0"_s);
    QVERIFY(window.isVisible());
}

QTEST_MAIN(TestTypedRequests)
#include "TestTypedRequests.moc"
