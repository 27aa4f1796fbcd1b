#include "Hospital.h"
#include "Nurse.h"
#include "orders/OrderEntryPage.h"
#include "orders/frmExamPicker.h"
#include "orders/frmRemarks.h"
#include "startup/frmSupervisorAccessCode.h"
#include "startup/frmTransaction_UserValidation.h"

#include <QTest>

class TestOrderEntry : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }

    void TicksAreTheOrderList();
    void ADoubleClickIsOneClick();
    void RefusesInItsOrder();
    void WithdrawingNeedsNoPermission();
    void TheSameExamAgain();
    void AProfileTakesThePlaceOfItsExams();
    void OrdersWithTheKeys();
    void AnotherDepartmentsExams();
    void PricesFollowThePatient();
    void ASupervisorLetsAnUrgentRequestThrough();
    void WhatIsSavedIsRequestedOnce();
    void APatientWhoMovedIsNotOrderedForHere();
};

namespace {

// The nurse clicks the examination of that code
void ClickExam(QWidget &window, const QString &list, const QString &code)
{
    auto &exams = Find<ListGrid>(window, list);
    for (int row = 0; row < exams.Count(); ++row) {
        if (exams.Record(row).Text(u"Code") == code)
            return ClickRow(window, list, row);
    }
    QFAIL(qPrintable(code + u" is not in the list"_s));
}

void ExpectRemarks(const QString &remarks = {})
{
    WhenAsked<frmRemarks>([remarks](QWidget &dialog) {
        if (!remarks.isEmpty())
            Type(dialog, u"txtRemarks"_s, remarks);
        Click(dialog, u"cmdEnter"_s);
    });
}

void ExpectCancelledRemarks()
{
    WhenAsked<frmRemarks>([](QWidget &dialog) { Press(dialog, Qt::Key_Escape); });
}

struct Ordering {
    explicit Ordering(const QString &user = u"NURSE1"_s, const QString &admission = Trial::Ordinary)
        : patient(hospital.Patient(admission)),
          page(hospital.Station(u"3W"_s, user), patient, ChartPage::Editable, nullptr)
    {
        page.Load();
        page.show();
    }

    QStringList Codes()
    {
        QStringList codes;
        for (int row = 0; row < orders.Count(); ++row)
            codes.append(orders.Text(row, 0) + u' ' + orders.Text(row, 1));
        return codes;
    }

    Hospital hospital;
    const Patient patient;
    OrderEntryPage page;
    ListGrid &orders = Find<ListGrid>(page, u"mshflexOrders"_s);
};

}

void TestOrderEntry::TicksAreTheOrderList()
{
    Ordering nurse;
    const auto isTicked = [&nurse](const QString &list, int row) {
        return Find<ListGrid>(nurse.page, list).model()->index(row, 0).data(Qt::CheckStateRole) == Qt::Checked;
    };
    ExpectRemarks(u"FASTING"_s);
    ClickRow(nurse.page, u"lstListXray"_s, 0);
    QVERIFY(isTicked(u"lstListXray"_s, 0));
    QCOMPARE(nurse.Codes(), QStringList{u"XR ABDS"_s});
    QCOMPARE(nurse.orders.Text(0, 7), u"FASTING"_s);
    QCOMPARE(nurse.orders.Text(0, 4), u"720.00"_s);

    ExpectCancelledRemarks();
    ClickRow(nurse.page, u"lstListUltra"_s, 0);
    QVERIFY(!isTicked(u"lstListUltra"_s, 0));
    QCOMPARE(TextOf(nurse.page, u"lblLabel8_36"_s), u"1"_s);

    ExpectMessage(u"This transaction will remove ABDOMEN SUPINE AND UPRIGHT from the list."_s, Answer::No);
    Click(nurse.page, u"cmdDelete"_s);
    QVERIFY(isTicked(u"lstListXray"_s, 0));
    ExpectMessage(u"This transaction will remove ABDOMEN SUPINE AND UPRIGHT from the list."_s);
    Choose(nurse.page, u"mshflexOrders"_s, 0);
    QVERIFY(!isTicked(u"lstListXray"_s, 0));
    QCOMPARE(TextOf(nurse.page, u"lblLabel8_36"_s), u"0"_s);
}

void TestOrderEntry::ADoubleClickIsOneClick()
{
    Ordering nurse;
    ExpectRemarks();
    Choose(nurse.page, u"lstListXray"_s, 0);
    QCOMPARE(nurse.Codes(), QStringList{u"XR ABDS"_s});
    Choose(nurse.page, u"lstListXray"_s, 0);
    QCOMPARE(nurse.Codes(), QStringList());
}

// From the last check to the first: each new obstacle is told in place of those behind it
void TestOrderEntry::RefusesInItsOrder()
{
    const QString patient = u"UPDATE PATIENT_DATA..tbPatient SET %2 WHERE IDNum = '%1'"_s.arg(Trial::Ordinary);
    const QString history = u"UPDATE PATIENT_DATA..tbPatientHistory SET %2 WHERE IDNum = '%1'"_s.arg(Trial::Ordinary);
    const std::pair<QString, QString> obstacles[] = {
        {u"INSERT INTO STATION..tbNurseCommunicationFile (IDNum, RevenueID, ItemID, RequestDate) VALUES ('%1', "
         "'LB', 'CBC', GETDATE())"_s.arg(Trial::Ordinary),
         u"The same exam had been requested at "_s},
        {patient.arg(u"OkeyLab = NULL"_s),
         u"placed under cash basis for ( Laboratory Charges ) by the Billing Officer."_s},
        {history.arg(u"Weight = NULL"_s),
         u"Please provide patient's height and weight before sending laboratory requests."_s},
        {history.arg(u"ADMDiagnosis = ' '"_s),
         u"Please provide patient's admitting diagnosis first before sending any requests."_s},
        {u"INSERT INTO STATION..tbNurseDischargeNotice (IDNum, RecordStatus) VALUES ('%1', 'F')"_s.arg(Trial::Ordinary),
         u"Final discharge order was already sent for ABESAMIS"_s},
        {u"INSERT INTO STATION..tbClearedDepartments (IDNum, RevenueID, ClearDate) VALUES ('%1', 'LB', GETDATE())"_s
             .arg(Trial::Ordinary),
         u"Patient is already cleared by (Laboratory Department)."_s},
        {patient.arg(u"BillingDate = GETDATE()"_s), u"The patient's account has already been closed."_s},
        {u"UPDATE STATION..tbNurseUserRights SET EmployeeRights = '|10' WHERE EmployeeID = 'NURSE1'"_s,
         u"Sorry, you don't have access right to request laboratory exams."_s},
    };
    Ordering nurse;
    for (const auto &[change, refusal] : obstacles) {
        nurse.hospital.Inside().Query(change);
        nurse.page.SetPatient(nurse.hospital.Patient(Trial::Ordinary));
        ExpectMessage(refusal);
        ClickExam(nurse.page, u"lstListLaboratory"_s, u"CBC"_s);
        QCOMPARE(nurse.Codes(), QStringList());
    }
}

void TestOrderEntry::WithdrawingNeedsNoPermission()
{
    Ordering nurse;
    ExpectRemarks();
    ClickExam(nurse.page, u"lstListLaboratory"_s, u"CBC"_s);
    nurse.hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatient SET BillingDate = GETDATE()"_s);
    ClickExam(nurse.page, u"lstListLaboratory"_s, u"CBC"_s);
    QCOMPARE(nurse.Codes(), QStringList());
}

void TestOrderEntry::TheSameExamAgain()
{
    Ordering nurse;
    nurse.hospital.Inside().Query(
        u"INSERT INTO STATION..tbNurseCommunicationFile (IDNum, RevenueID, ItemID, RecordStatus, ProcessDate) "
        "VALUES (?, 'LB', 'CBC', 'X', GETDATE())"_s,
        Trial::Ordinary);
    ExpectMessage(u"Do you wish to repeat it?"_s, Answer::No);
    ClickExam(nurse.page, u"lstListLaboratory"_s, u"CBC"_s);
    QCOMPARE(nurse.Codes(), QStringList());
    ExpectMessage(u"Do you wish to repeat it?"_s);
    ExpectRemarks();
    ClickExam(nurse.page, u"lstListLaboratory"_s, u"CBC"_s);
    QCOMPARE(nurse.Codes(), QStringList{u"LB CBC"_s});
}

void TestOrderEntry::AProfileTakesThePlaceOfItsExams()
{
    Ordering nurse;
    nurse.hospital.Inside().Query(
        u"INSERT INTO BUILD_FILE..tbCoXrayExam (XrayExamID, XrayExam, Status, Common) VALUES ('K', 'KNEE, SITTING', "
        "'A', 'Y')"_s);
    nurse.page.Load();
    for (const auto &[list, code] : {std::pair{u"lstListXray"_s, u"K"_s}, {u"lstListLaboratory"_s, u"K"_s}}) {
        ExpectRemarks();
        ClickExam(nurse.page, list, code);
    }
    const QString replaced = u"The Exam Potassium in the ORDER LIST is included in this Profile"_s;
    ExpectMessage(replaced);
    ExpectCancelledRemarks();
    ClickExam(nurse.page, u"lstListLaboratory"_s, u"P004"_s);
    QCOMPARE(nurse.Codes(), (QStringList{u"XR K"_s, u"LB K"_s}));

    ExpectMessage(replaced);
    ExpectRemarks();
    ClickExam(nurse.page, u"lstListLaboratory"_s, u"P004"_s);
    QCOMPARE(nurse.Codes(), (QStringList{u"XR K"_s, u"LB P004"_s}));
    ExpectMessage(u"This Exam Sodium is included in this Profile(Electrolytes"_s);
    ClickExam(nurse.page, u"lstListLaboratory"_s, u"NA"_s);

    ClickExam(nurse.page, u"lstListLaboratory"_s, u"P004"_s);
    ExpectRemarks();
    ClickExam(nurse.page, u"lstListLaboratory"_s, u"NA"_s);
    QCOMPARE(nurse.Codes(), (QStringList{u"XR K"_s, u"LB NA"_s}));
}

void TestOrderEntry::OrdersWithTheKeys()
{
    Ordering nurse;
    auto &list = Find<ListGrid>(nurse.page, u"lstListXray"_s);
    list.setFocus();
    TypeKeys(nurse.page, u"chest pa"_s);
    QVERIFY(list.Text(list.CurrentRow(), u"Description").startsWith(u"CHEST PA", Qt::CaseInsensitive));
    QCOMPARE(nurse.Codes(), QStringList());

    ExpectRemarks();
    TypeKeys(nurse.page, u"\n\n"_s);
    QCOMPARE(nurse.Codes(), QStringList{u"XR "_s + list.Text(list.CurrentRow(), u"Code")});
    TypeKeys(nurse.page, u" "_s);
    QCOMPARE(nurse.Codes(), QStringList());
}

void TestOrderEntry::AnotherDepartmentsExams()
{
    Ordering nurse;
    auto &departments = Find<ListGrid>(nurse.page, u"lstListOthers"_s);
    QCOMPARE(departments.Count(), 7);
    QCOMPARE(departments.Text(0, u"ItemName"), u"Audiometry"_s);
    WhenAsked<frmExamPicker>([](QWidget &picker) {
        QCOMPARE(picker.windowTitle(), u"Audiometry Examinations"_s);
        WhenAsked<frmRemarks>([](QWidget &dialog) {
            Click(dialog, u"optStat_1"_s);
            Click(dialog, u"cmdEnter"_s);
        });
        ClickExam(picker, u"lstListAudio"_s, u"OAE"_s);
        Click(picker, u"cmdExit"_s);
    });
    ClickRow(nurse.page, u"lstListOthers"_s, 0);
    QCOMPARE(nurse.Codes(), QStringList{u"AU OAE"_s});
    QCOMPARE(nurse.orders.Text(0, 6), u"Y"_s);
    QCOMPARE(nurse.orders.Text(0, 4), QString());
}

void TestOrderEntry::PricesFollowThePatient()
{
    Hospital hospital;
    hospital.Set(u"NurseAllowInternationalRate"_s, u"1"_s);
    Station &station = hospital.Station();
    Patient patient = hospital.Patient(Trial::Ordinary);
    const auto price = [&](const QString &department, const QString &code) {
        const auto amount
            = GetExamAmount(station, patient, *FindOtherDepartment(station, department), {department, {}, code, {}});
        return amount ? amount->ToText() : u"none"_s;
    };
    QCOMPARE(price(u"HS"_s, u"ECG"_s), u"380"_s);
    QCOMPARE(price(u"HS"_s, u"PACE"_s), u"none"_s);
    patient.PatientRateClass = u"B"_s;
    QCOMPARE(price(u"HS"_s, u"ECG"_s), u"418"_s);

    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatient2 SET isSpecial = '9' WHERE IDNum = ?"_s, Trial::Ordinary);
    QCOMPARE(price(u"HS"_s, u"ECG"_s), u"304"_s);
    QCOMPARE(price(u"NE"_s, u"EEG"_s), u"2640"_s);    // has no fixed rates

    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatient2 SET isInternational = 1 WHERE IDNum = ?"_s,
                            Trial::Ordinary);
    QCOMPARE(price(u"HS"_s, u"ECG"_s), u"334.4"_s);
    QCOMPARE(price(u"HS"_s, u"PACE"_s), u"none"_s);
}

void TestOrderEntry::ASupervisorLetsAnUrgentRequestThrough()
{
    Ordering nurse;
    nurse.hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatient SET OkeyCT = 0"_s);
    const QString cash = u"placed under cash basis for ( CT-SCAN Charges )"_s;
    ExpectMessage(cash);
    ExpectMessage(u"Do you want to proceed?"_s, Answer::No);
    ClickRow(nurse.page, u"lstListOthers"_s, 1);

    ExpectMessage(cash);
    ExpectMessage(u"Do you want to proceed?"_s);
    WhenAsked<frmSupervisorAccessCode>([](QWidget &dialog) { Press(dialog, Qt::Key_Escape); });
    ExpectMessage(u"Selected transaction will not continue."_s);
    WhenAsked<frmSupervisorAccessCode>(LogInAs(u"HEAD1"_s));
    WhenAsked<frmExamPicker>([](QWidget &picker) {
        ExpectRemarks();
        ClickExam(picker, u"lstListCT"_s, u"BRPL"_s);
        Click(picker, u"cmdExit"_s);
    });
    ClickRow(nurse.page, u"lstListOthers"_s, 1);
    QCOMPARE(nurse.orders.Text(0, 6), u"Y"_s);
    QCOMPARE(nurse.orders.Text(0, 7), u"STAT"_s);
}

void TestOrderEntry::WhatIsSavedIsRequestedOnce()
{
    Ordering nurse;
    ExpectRemarks();
    ClickExam(nurse.page, u"lstListLaboratory"_s, u"CBC"_s);
    WhenAsked("frmRequestingDoctor", [](QWidget &dialog) { Click(dialog, u"cmdOK"_s); });
    WhenAsked<frmTransaction_UserValidation>(LogInAs(u"NURSE1"_s));
    WhenAsked("frmReportViewer", [](QWidget &form) { Press(form, Qt::Key_Escape); });
    Click(nurse.page, u"cmdSave"_s);
    QVERIFY(!nurse.page.HasUnsentOrders());
    QCOMPARE(nurse.Codes(), QStringList());
    ExpectMessage(u"The same exam had been requested at "_s);
    ClickExam(nurse.page, u"lstListLaboratory"_s, u"CBC"_s);
}

void TestOrderEntry::APatientWhoMovedIsNotOrderedForHere()
{
    Ordering nurse;
    ExpectRemarks();
    ClickExam(nurse.page, u"lstListLaboratory"_s, u"CBC"_s);
    nurse.hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatient SET RoomID = '401' WHERE IDNum = ?"_s,
                                  Trial::Ordinary);
    nurse.page.SetPatient(nurse.hospital.Patient(Trial::Ordinary));    // as after any window over the chart
    ExpectMessage(u"Patient was transferred to room 401  -4E."_s);
    Click(nurse.page, u"cmdSave"_s);
    QCOMPARE(nurse.Codes(), QStringList());
}

QTEST_MAIN(TestOrderEntry)
#include "TestOrderEntry.moc"
