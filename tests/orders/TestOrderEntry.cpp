#include "AtCommit.h"
#include "Hospital.h"
#include "Nurse.h"
#include "Paper.h"
#include "Requests.h"
#include "SignAs.h"
#include "Stored.h"
#include "orders/OrderEntryPage.h"
#include "orders/frmExamPicker.h"
#include "orders/frmRemarks.h"
#include "startup/frmSupervisorAccessCode.h"

#include <QComboBox>
#include <QSignalSpy>
#include <QTest>

class TestOrderEntry : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }

    void TicksAreTheOrderList();
    void ADoubleClickIsOneClick();
    void RefusesInItsOrder();
    void GreysTheListsOfDepartmentsOnCashBasis();
    void WithdrawingNeedsNoPermission();
    void TheSameExamAgain();
    void AProfileTakesThePlaceOfItsExams();
    void OrdersWithTheKeys();
    void AnotherDepartmentsExams();
    void AnotherFirstHeartExamAsksForItsReader();
    void PricesFollowThePatient();
    void ASupervisorLetsAnUrgentRequestThrough();
    void WhatIsSavedIsRequestedOnce();
    void AnOrderArrivesWithAllItsValues();
    void WhatAnotherStationSentMeanwhileIsNotSentAgain();
    void WhatWasProcessedMeanwhileIsRepeatedOnlyKnowingly();
    void AnAgreedRepeatIsSentAlthoughTheLastOneWasRevoked();
    void EachDepartmentHasItsOwnCover();
    void AnUnreadableListIsNoErrorAndASaveReadsItAgain();
    void APatientWhoMovedIsNotOrderedForHere();
    void WhatHappenedWhileSheSignedCounts_data();
    void WhatHappenedWhileSheSignedCounts();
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

void ExpectCancelledRemarks()
{
    WhenAsked<frmRemarks>([](QWidget &dialog) { Press(dialog, Qt::Key_Escape); });
}

void ExpectConfirmation()
{
    AcceptProposedDoctor();
    SignAs();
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
        Patient shown = nurse.hospital.Patient(Trial::Ordinary);
        shown.OkeyLab = true;    // as when billing withdraws the cover while the chart is open
        nurse.page.SetPatient(shown);
        ExpectMessage(refusal);
        ClickExam(nurse.page, u"lstListLaboratory"_s, u"CBC"_s);
        QCOMPARE(nurse.Codes(), QStringList());
    }
}

void TestOrderEntry::GreysTheListsOfDepartmentsOnCashBasis()
{
    Hospital hospital;
    Station &station = hospital.Station();
    const auto covered = [&hospital](int laboratory, int xray, int ultrasound) {
        hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatient SET OkeyLab = ?, OkeyXray = ?, OkeyUltra = ?"_s,
                                laboratory, xray, ultrasound);
        return hospital.Patient(Trial::Ordinary);
    };
    OrderEntryPage page(station, covered(0, 1, 1), ChartPage::Editable, nullptr);
    const auto greyed = [&page] {
        QStringList names{u"lstListLaboratory"_s, u"lstListXray"_s, u"lstListUltra"_s,
                          u"cmdLabMore"_s,        u"cmdXrayMore"_s, u"cmdUltraMore"_s};
        names.removeIf([&page](const QString &name) { return Find(page, name)->isEnabled(); });
        return names.join(u' ');
    };
    QCOMPARE(greyed(), u"lstListLaboratory"_s);
    page.Load();
    page.SetPatient(covered(1, 0, 1));
    QCOMPARE(greyed(), u"lstListXray"_s);
    QCOMPARE(Titles(Find<ListGrid>(page, u"lstListXray"_s)), u"X-ray (cash basis)|Code"_s);
    QCOMPARE(Titles(Find<ListGrid>(page, u"lstListLaboratory"_s)), u"Laboratory|Code"_s);
    QCOMPARE(Find<ListGrid>(page, u"lstListXray"_s).Text(0, 1), u"ABDS"_s);
    page.SetPatient(covered(1, 1, 0));
    QCOMPARE(greyed(), u"lstListUltra"_s);
    station.settings.IsAllowClinicalAssessmentWithoutValidation = true;
    page.SetPatient(covered(0, 0, 0));
    QCOMPARE(greyed(), QString());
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
    ProcessElsewhere(nurse.hospital, u"LB"_s, u"CBC"_s);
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
    ExpectCancelledRemarks();    // nothing is told before them, whose Enter would close it
    ClickExam(nurse.page, u"lstListLaboratory"_s, u"P004"_s);
    QCOMPARE(nurse.Codes(), (QStringList{u"XR K"_s, u"LB K"_s}));

    ExpectMessage(replaced);
    ExpectRemarks();
    ClickExam(nurse.page, u"lstListLaboratory"_s, u"P004"_s);
    QCOMPARE(nurse.Codes(), (QStringList{u"XR K"_s, u"LB P004"_s}));
    ExpectMessage(u"This Exam Sodium is included in this Profile(Electrolytes"_s);
    ClickExam(nurse.page, u"lstListLaboratory"_s, u"NA"_s);

    ClickExam(nurse.page, u"lstListLaboratory"_s, u"P004"_s);    // it was the wrong one
    QCOMPARE(nurse.Codes(), (QStringList{u"XR K"_s, u"LB K"_s}));
    ExpectRemarks();
    ClickExam(nurse.page, u"lstListLaboratory"_s, u"NA"_s);
    QCOMPARE(nurse.Codes(), (QStringList{u"XR K"_s, u"LB K"_s, u"LB NA"_s}));

    // Another profile that was ordered still includes the antigen, which must not be charged twice
    OrderList orders;
    OrderLine line;
    line.exam = {u"LB"_s, {}, u"HBSA"_s, {}};
    orders.Add(line);
    line.members = {line.exam};
    line.members.first().code = u"hbsa"_s;    // as a profile may name it
    for (const QString &profile : {u"P006"_s, u"P008"_s}) {
        line.exam.code = profile;
        orders.Add(line);
    }
    orders.Remove(orders.Lines().first().exam);
    QCOMPARE(orders.Count(), 1);
    orders.Remove(orders.Lines().first().exam);    // until both were the wrong one
    QCOMPARE(orders.Count(), 1);
    QCOMPARE(orders.Lines()[0].exam.code, u"HBSA"_s);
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
    ExpectMessage(u"Nothing in this list begins with \"hba1c\""_s);    // or the next code would join it
    TypeKeys(nurse.page, u"hba1c\n"_s);
    ExpectRemarks();
    TypeKeys(nurse.page, u"chst\t\n"_s);                // Tab takes it, too
    ExpectMessage(u"already in the Orders List."_s);    // or the remarks that she types next would be searched
    TypeKeys(nurse.page, u"chst\n\n"_s);
    for (const QString &half : {u"chest\n"_s, u"chest\t"_s, u"chest p  \n"_s}) {    // the blanks tick none either
        ExpectMessage(u"Several rows match \"%1\""_s.arg(half.trimmed()));
        TypeKeys(nurse.page, half);
    }
    QCOMPARE(nurse.Codes(), QStringList{u"XR CHST"_s});
    ExpectRemarks();
    TypeKeys(nurse.page, u"chest lat\n"_s);
    QCOMPARE(nurse.Codes(), (QStringList{u"XR CHST"_s, u"XR CHLD"_s}));
}

void TestOrderEntry::AnotherDepartmentsExams()
{
    Ordering nurse;
    auto &departments = Find<ListGrid>(nurse.page, u"lstListOthers"_s);
    QCOMPARE(departments.Text(0, u"ItemName"), u"Audiometry"_s);
    WhenAsked<frmExamPicker>([](QWidget &picker) {
        QCOMPARE(picker.windowTitle(), u"Audiometry Examinations"_s);
        TypeKeys(picker, u"\n\n"_s);    // the keys stay in the list
        WhenAsked<frmRemarks>([](QWidget &dialog) {
            Click(dialog, u"optStat_1"_s);
            Click(dialog, u"cmdEnter"_s);
        });
        TypeKeys(picker, u"oae\n"_s);
        Click(picker, u"cmdExit"_s);
    });
    ClickRow(nurse.page, u"lstListOthers"_s, 0);
    QCOMPARE(nurse.Codes(), QStringList{u"AU OAE"_s});
    QCOMPARE(nurse.orders.Text(0, 6), u"Y"_s);
    QVERIFY(nurse.orders.model()->index(0, 0).data(Qt::BackgroundRole).isValid());
    QCOMPARE(nurse.orders.Text(0, 4), QString());
    ExpectRemarks();
    TypeKeys(nurse.page, u"pt\n"_s);    // the laboratory's list still has the keys
    QCOMPARE(nurse.Codes(), (QStringList{u"AU OAE"_s, u"LB PT"_s}));

    ClickRow(nurse.page, u"mshflexOrders"_s, 0);
    ExpectMessage(u"This transaction will remove"_s);
    Click(nurse.page, u"cmdDelete"_s);
    ExpectMessage(u"Please select request to remove."_s);
    Click(nurse.page, u"cmdDelete"_s);    // a second press asks to remove no other one
    ExpectRemarks();
    TypeKeys(nurse.page, u"mg\n"_s);    // also behind a removed request
    QCOMPARE(nurse.Codes(), (QStringList{u"LB PT"_s, u"LB MG"_s}));
}

void TestOrderEntry::AnotherFirstHeartExamAsksForItsReader()
{
    Ordering nurse;
    nurse.hospital.SetSite(Site::RUX);
    WhenAsked<frmExamPicker>([](QWidget &picker) {
        const auto order = [&](const QString &exam, bool asksReader) {
            WhenAsked<frmRemarks>([=](QWidget &dialog) {
                QCOMPARE(!Find(dialog, u"fraReader"_s)->isHidden(), asksReader);
                Click(dialog, u"cmdEnter"_s);
            });
            ClickExam(picker, u"lstListHS"_s, exam);
        };
        order(u"ECG"_s, true);
        ClickExam(picker, u"lstListHS"_s, u"ECG"_s);    // it was the wrong one
        order(u"TMT"_s, true);
        order(u"HOLT"_s, false);
        Click(picker, u"cmdExit"_s);
    });
    ClickRow(nurse.page, u"lstListOthers"_s, 4);
}

void TestOrderEntry::PricesFollowThePatient()
{
    Hospital hospital;
    hospital.Set(u"NurseAllowInternationalRate"_s, u"1"_s);
    Station &station = hospital.Station();
    Patient patient = hospital.Patient(Trial::Ordinary);
    const auto price = [&](const QString &department, const QString &code) {
        const auto amount = GetExamAmount(station, patient, OtherDepartment(department), {department, {}, code, {}});
        return amount ? amount->ToText() : u"none"_s;
    };
    QCOMPARE(price(u"HS"_s, u"ECG"_s), u"380"_s);
    QCOMPARE(price(u"HS"_s, u"PACE"_s), u"none"_s);
    patient.PatientRateClass = u"B"_s;
    QCOMPARE(price(u"HS"_s, u"ECG"_s), u"418"_s);

    station.settings.EnableHMORate = true;
    QCOMPARE(price(u"HS"_s, u"ECG"_s), u"418"_s);
    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatient2 SET isHMO = 1 WHERE IDNum = ?"_s, Trial::Ordinary);
    QCOMPARE(price(u"HS"_s, u"ECG"_s), u"361"_s);
    hospital.Inside().Define(
        u"CREATE PROCEDURE Radiology_CheckIfHMO @IDNum varchar(10) AS SELECT CASE WHEN isHMO = 1 THEN 'p' ELSE '' END AS "
        "Class FROM PATIENT_DATA..tbPatient2 WHERE IDNum = @IDNum"_s,
        u"RADIOLOGY"_s);
    QCOMPARE(price(u"HS"_s, u"ECG"_s), u"361"_s);
    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatient2 SET isHMO = 0 WHERE IDNum = ?"_s, Trial::Ordinary);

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
    ClickRow(nurse.page, u"lstListOthers"_s, 2);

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
    ClickRow(nurse.page, u"lstListOthers"_s, 2);
    QCOMPARE(nurse.orders.Text(0, 6), u"Y"_s);
    QVERIFY(nurse.orders.model()->index(0, 0).data(Qt::BackgroundRole).isValid());
    QCOMPARE(nurse.orders.Text(0, 7), u"STAT"_s);
}

void TestOrderEntry::WhatIsSavedIsRequestedOnce()
{
    Ordering nurse;
    ExpectRemarks();
    ClickExam(nurse.page, u"lstListLaboratory"_s, u"CBC"_s);
    ExpectConfirmation();
    WhenAsked("frmReportViewer", [](QWidget &form) { Press(form, Qt::Key_Escape); });
    const QSignalSpy balanceChanged(&nurse.page, &ChartPage::PatientChanged);
    Click(nurse.page, u"cmdSave"_s);
    QCOMPARE(balanceChanged.count(), 1);
    QVERIFY(!nurse.page.HasUnsentOrders());
    QCOMPARE(nurse.Codes(), QStringList());
    ExpectMessage(u"The same exam had been requested at "_s);
    ClickExam(nurse.page, u"lstListLaboratory"_s, u"CBC"_s);
}

void TestOrderEntry::AnOrderArrivesWithAllItsValues()
{
    Ordering nurse;
    nurse.hospital.SetClock(QDateTime(QDate(2026, 3, 4), QTime(9, 0, 5)));
    WhenAsked<frmRemarks>([](QWidget &dialog) {
        Find<QComboBox>(dialog, u"cboSpecimen"_s).setCurrentText(u"Sputum"_s);
        Click(dialog, u"optStat_1"_s);
        Type(dialog, u"txtRemarks"_s, u"FIRST OF THREE"_s);
        Type(dialog, u"txtReason"_s, u"COUGH"_s);
        Click(dialog, u"cmdEnter"_s);
    });
    ClickExam(nurse.page, u"lstListLaboratory"_s, u"AFB"_s);
    // Noted with another examination, which she has removed again
    nurse.hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatient2 SET TransplantID = '1', DialysisID = '2'"_s);
    WhenAsked("frmRequestingDoctor", [](QWidget &dialog) {
        Type(dialog, u"txtCode"_s, u"D005"_s);
        Click(dialog, u"cmdOK"_s);
    });
    SignAs(u"NURSE2"_s);
    ExpectReport({u"ABESAMIS, MILAGROS GARCIA"_s, Trial::Ordinary, u"Escudero, Marco"_s, u" 1 Sputum STAT"_s,
                  u"Post-Dialysis"_s, u"Reference No.: LB"_s, u"03/04/2026 09:00:05 AM by NURSE2"_s},
                 {u"DUPLICATE"_s, u"NURSE1"_s});
    Click(nurse.page, u"cmdSave"_s);

    const Result sent = nurse.hospital.Inside().Query(
        u"SELECT * FROM STATION..tbNurseCommunicationFile WHERE ItemID = 'AFB' AND IDNum = ?"_s, Trial::Ordinary);
    QCOMPARE(sent.Count(), 1);
    const QMap<QString, QString> wanted{
        {u"HospNum"_s, nurse.patient.hospitalNumber},
        {u"PatientType"_s, u"I"_s},
        {u"RevenueID"_s, u"LB"_s},
        {u"Description"_s, u"Acid fast bacilli smear"_s},
        {u"Quantity"_s, u"1"_s},
        {u"Amount"_s, u"310"_s},
        {u"Dosage"_s, u" "_s},
        {u"SectionID"_s, u"BAC"_s},
        {u"Remarks"_s, u"FIRST OF THREE"_s},
        {u"Reason"_s, u"COUGH"_s},
        {u"DoctorID"_s, u"D005"_s},
        {u"DoctorName"_s, u"Escudero, Marco"_s},
        {u"StationID"_s, u"3W"_s},
        {u"Stat"_s, u"Y"_s},
        {u"ByGeneric"_s, u"0"_s},
        {u"SpecimenID"_s, u"6"_s},
        {u"TransplantID"_s, u"1"_s},
        {u"DialysisID"_s, u"2"_s},
        {u"AMPickUp"_s, u"0"_s},
        {u"Portable"_s, u"0"_s},
        {u"ReaderID"_s, {}},
        {u"OnCall"_s, {}},
        {u"toinclude"_s, u"0"_s},
        {u"RecordStatus"_s, {}},
        {u"RequestDate"_s, u"03/04/2026 09:00:05 AM"_s},
        {u"RequestBy"_s, u"NURSE2"_s},
    };
    for (const auto &[column, value] : wanted.asKeyValueRange())
        QCOMPARE(column + u'=' + sent.First().Text(column), column + u'=' + value);
    QCOMPARE(Stored(nurse.hospital,
                    u"SELECT UserID, Source, ExamID, SpecimenID, SectionID, Nurse, Priority, DoctorID, "
                    "RequestDate, AccountNum, RequestNum FROM LABORATORY..tbLabRequestForm"_s),
             u"NURSE2|NS|AFB|6|BAC|NURSE2|STAT|D005|03/04/2026 09:00:05 AM|%1|%2"_s.arg(
                 nurse.patient.accountNumber, sent.First().Text(u"RequestNum")));
}

void TestOrderEntry::WhatAnotherStationSentMeanwhileIsNotSentAgain()
{
    Ordering nurse;
    for (const auto &[list, code] : {std::pair{u"lstListXray"_s, u"ABDS"_s}, {u"lstListLaboratory"_s, u"CBC"_s}}) {
        ExpectRemarks();
        ClickExam(nurse.page, list, code);
    }
    // The other station commits at the very last moment; from then on this one holds the lock while it asks
    QByteArray before;
    QStringList sent;
    nurse.hospital.Station().database.watch = [&](const QString &statement) {
        if (statement == u"BEGIN TRANSACTION") {
            nurse.hospital.Inside().Query(
                u"INSERT INTO STATION..tbNurseCommunicationFile (IDNum, RevenueID, ItemID, RequestDate) "
                "VALUES (?, 'LB', 'CBC', GETDATE())"_s,
                Trial::Ordinary);
            before = nurse.hospital.Fingerprint();
            sent.clear();
        } else {
            sent.append(statement);
        }
    };
    ExpectConfirmation();
    ExpectMessage(u"COMPLETE BLOOD COUNT.\n\nThe same exam had been requested at "_s);
    Click(nurse.page, u"cmdSave"_s);
    QCOMPARE(nurse.Codes(), (QStringList{u"XR ABDS"_s, u"LB CBC"_s}));
    QCOMPARE(nurse.hospital.Fingerprint(), before);
    QVERIFY(sent.value(0).contains(u"Quorvin_LockAdmission"));
}

// The second time she has agreed to repeat the first processing, but knows nothing of the next
void TestOrderEntry::WhatWasProcessedMeanwhileIsRepeatedOnlyKnowingly()
{
    Ordering nurse;
    ExpectRemarks();
    ClickExam(nurse.page, u"lstListXray"_s, u"ABDS"_s);
    for (int time = 0; time < 2; ++time) {
        ProcessElsewhere(nurse.hospital, u"XR"_s, u"ABDS"_s);
        const QByteArray before = nurse.hospital.Fingerprint();
        ExpectConfirmation();
        ExpectMessage(u"SUPINE AND UPRIGHT.\n\nA request for this item was processed today at "_s);
        Click(nurse.page, u"cmdSave"_s);
        QCOMPARE(nurse.Codes(), QStringList{u"XR ABDS"_s});
        QCOMPARE(nurse.hospital.Fingerprint(), before);

        ClickExam(nurse.page, u"lstListXray"_s, u"ABDS"_s);
        ExpectMessage(u"Do you wish to repeat it?"_s);
        ExpectRemarks();
        ClickExam(nurse.page, u"lstListXray"_s, u"ABDS"_s);
    }
    ExpectConfirmation();
    Click(nurse.page, u"cmdSave"_s);
    QCOMPARE(
        Stored(nurse.hospital,
               u"SELECT IDNum FROM STATION..tbNurseCommunicationFile WHERE ItemID = 'ABDS' AND DoctorName <> ''"_s),
        Trial::Ordinary);
}

void TestOrderEntry::AnAgreedRepeatIsSentAlthoughTheLastOneWasRevoked()
{
    Ordering nurse;
    ProcessElsewhere(nurse.hospital, u"XR"_s, u"ABDS"_s);
    ProcessElsewhere(nurse.hospital, u"XR"_s, u"ABDS"_s);
    ExpectMessage(u"Do you wish to repeat it?"_s);
    ExpectRemarks();
    ClickExam(nurse.page, u"lstListXray"_s, u"ABDS"_s);
    nurse.hospital.Inside().Query(u"UPDATE STATION..tbNurseCommunicationFile SET RecordStatus = 'R' WHERE RequestNum = "
                                  "(SELECT MAX(c.RequestNum) FROM STATION..tbNurseCommunicationFile c)"_s);
    ExpectConfirmation();
    Click(nurse.page, u"cmdSave"_s);
    QCOMPARE(
        Stored(nurse.hospital,
               u"SELECT IDNum FROM STATION..tbNurseCommunicationFile WHERE ItemID = 'ABDS' AND DoctorName <> ''"_s),
        Trial::Ordinary);
}

// With one flag off at a time, exactly its own department refuses; neurology has none
void TestOrderEntry::EachDepartmentHasItsOwnCover()
{
    const struct {
        QString department, flag, charges;
    } covers[] = {
        {u"LB"_s, u"OkeyLab"_s, u"Laboratory"_s},      {u"XR"_s, u"OkeyXray"_s, u"Xray"_s},
        {u"US"_s, u"OkeyUltra"_s, u"Ultrasound"_s},    {u"CT"_s, u"OkeyCT"_s, u"CT-SCAN"_s},
        {u"HS"_s, u"OkeyHS"_s, u"Heart Station"_s},    {u"NU"_s, u"OkeyNU"_s, u"Nuclear Medicine"_s},
        {u"PT"_s, u"OkeyPT"_s, u"Physical Therapy"_s}, {u"PA"_s, u"OkeyRTS"_s, u"PULMONARY"_s},
        {u"AU"_s, u"OkeyAU"_s, u"Audiometry"_s},
    };
    Hospital hospital;
    Station &station = hospital.Station();
    QList<Department> departments{Laboratory(), Xray(), Ultrasound()};
    for (const QString &code : {u"CT"_s, u"HS"_s, u"NU"_s, u"PT"_s, u"PA"_s, u"AU"_s, u"NE"_s})
        departments.append(OtherDepartment(code));

    for (const auto &cover : covers) {
        const QString set = u"UPDATE PATIENT_DATA..tbPatient SET %1 = ? WHERE IDNum = ?"_s.arg(cover.flag);
        hospital.Inside().Query(set, 0, Trial::Ordinary);
        const Patient patient = hospital.Patient(Trial::Ordinary);
        for (const Department &department : departments) {
            const bool isOwn = department.code == cover.department;
            if (isOwn)
                ExpectMessage(u"cash basis for ( %1 Charges )"_s.arg(cover.charges));
            if (isOwn && !department.gate.statQuestion.isEmpty())
                ExpectMessage(u"Do you want to proceed?"_s, Answer::No);
            QVERIFY2(PassGate(station, nullptr, patient, department.gate).has_value() != isOwn,
                     qPrintable(cover.flag + u' ' + department.code));
        }
        hospital.Inside().Query(set, 1, Trial::Ordinary);
    }
}

void TestOrderEntry::AnUnreadableListIsNoErrorAndASaveReadsItAgain()
{
    Ordering nurse;
    Database &database = nurse.hospital.Station().database;
    database.watch = [](const QString &statement) {
        if (statement.contains(u"OtherExams"))
            throw DatabaseError(DatabaseError::Statement, u"Invalid object name."_s);
    };
    nurse.page.Load();
    database.watch = nullptr;
    auto &departments = Find<ListGrid>(nurse.page, u"lstListOthers"_s);
    QCOMPARE(departments.Count(), 0);

    ExpectRemarks();
    ClickExam(nurse.page, u"lstListXray"_s, u"ABDS"_s);
    ExpectConfirmation();
    Click(nurse.page, u"cmdSave"_s);
    QCOMPARE(departments.Text(0, u"ItemName"), u"Audiometry"_s);
}

void TestOrderEntry::APatientWhoMovedIsNotOrderedForHere()
{
    Ordering nurse;
    ExpectRemarks();
    ClickExam(nurse.page, u"lstListLaboratory"_s, u"CBC"_s);
    nurse.hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatient SET RoomID = '401' WHERE IDNum = ?"_s,
                                  Trial::Ordinary);
    nurse.page.SetPatient(nurse.hospital.Patient(Trial::Ordinary));    // as after any window over the chart
    ExpectMessage(
        u"Patient was transferred to room 401  -4E.\n\nThe requests were not sent and are no longer in the list. Close this chart and open the patient again"_s);
    Click(nurse.page, u"cmdSave"_s);
    QCOMPARE(nurse.Codes(), QStringList());
}

void TestOrderEntry::WhatHappenedWhileSheSignedCounts_data()
{
    QTest::addColumn<QString>("change");
    QTest::addColumn<QString>("message");
    QTest::addColumn<int>("left");
    QTest::newRow("account closed") << closeAccounts << "account has already been closed" << 1;
    QTest::newRow("final notice") << sendFinalNotices << "Final discharge order was already sent" << 1;
    QTest::newRow("cash basis") << u"UPDATE PATIENT_DATA..tbPatient SET OkeyXray = 0"_s
                                << "placed under cash basis for ( Xray Charges )" << 1;
    QTest::newRow("department cleared")
        << u"INSERT INTO STATION..tbClearedDepartments (IDNum, RevenueID, ClearDate) VALUES ('2600017', 'XR', GETDATE())"_s
        << "already cleared by (Xray Department)" << 1;
    QTest::newRow("moved") << moveElsewhere << "Patient was transferred to room 401  -4E.\n\nThe requests were not sent"
                           << 0;
}

void TestOrderEntry::WhatHappenedWhileSheSignedCounts()
{
    QFETCH(QString, change);
    QFETCH(QString, message);
    QFETCH(int, left);
    Ordering nurse;
    ExpectRemarks();
    ClickExam(nurse.page, u"lstListXray"_s, u"ABDS"_s);
    ChangeAtCommit(nurse.hospital, change);
    ExpectConfirmation();
    ExpectMessage(message);
    Click(nurse.page, u"cmdSave"_s);
    QCOMPARE(nurse.Codes().size(), left);
    QCOMPARE(nurse.hospital.Value(u"SELECT COUNT(*) FROM STATION..tbNurseCommunicationFile WHERE ItemID = 'ABDS' "
                                  "AND IDNum = '2600017'"_s),
             u"0"_s);
}

QTEST_MAIN(TestOrderEntry)
#include "TestOrderEntry.moc"
