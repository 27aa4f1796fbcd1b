#include "FailOn.h"
#include "Hospital.h"
#include "ListRows.h"
#include "Nurse.h"
#include "Paper.h"
#include "Requests.h"
#include "SignAs.h"
#include "census/Census.h"
#include "census/frmPatientList.h"
#include "orders/LabReprints.h"
#include "orders/OrderList.h"
#include "orders/SaveOrders.h"
#include "orders/frmPrintRequestForm.h"
#include "orders/frmReprintLabForm.h"
#include "orders/frmReprintLabFormQRHC.h"
#include "orders/frmRequestingDoctor.h"
#include "startup/frmTransaction_UserValidation.h"
#include "window/Posting.h"
#include "window/frmReportViewer.h"

#include <QLineEdit>
#include <QMenu>
#include <QTest>

// The road from the nurse's Save to the request form in her hand, and to the same form a day later.
class TestSaveOrders : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }
    void RefusesWhatMayNotBeSent_data();
    void RefusesWhatMayNotBeSent();
    void SendsNothingWithoutADoctorOrAUser();
    void OnlyItsOwnRequestsSettleADoubt();
    void AsksForTheDoctor();
    void ALongDoctorCodeGoesOutWhole();
    void TheFormNamesThePresentBed();
    void AFormThatFailsIsNotAFailedSave();
    void ReprintsWhatWasPrintedTogether();
    void ReprintsAChargeSlipAtOneSite();
    void TheCensusReprintsForThePatientUnderTheMouse();

private:
    static void Order(OrderList &orders, const QString &code, bool isStat = false)
    {
        OrderLine line;
        line.exam = {u"LB"_s, u"HEM"_s, code, code + u" EXAMINATION"_s};
        line.price = Money::FromDouble(100);
        line.specimen = u"1"_s;
        line.isStat = isStat;
        line.quantity = code == u"PLT" ? 3 : 1;
        orders.Add(line);
    }

    static bool Save(Station &station, const Patient &patient, OrderList &orders)
    {
        QWidget window;
        Posting posting(station, &window);
        return SaveOrders(station, patient, orders, posting, nullptr);
    }

    static void Confirm(const QString &user = u"NURSE1"_s)
    {
        AcceptProposedDoctor();
        SignAs(user);
    }

    static void ExpectForm(const QString &caption)
    {
        WhenAsked<frmReportViewer>([caption](QWidget &viewer) {
            QCOMPARE(viewer.windowTitle(), caption);
            Click(viewer, u"cmdClose"_s);
        });
    }
};

void TestSaveOrders::RefusesWhatMayNotBeSent_data()
{
    QTest::addColumn<QString>("change");
    QTest::addColumn<QString>("message");
    QTest::addColumn<int>("left");
    const auto add = [](const char *name, const QString &change, const QString &message, int left = 1) {
        QTest::newRow(name) << change << message << left;
    };
    add("closed account", u"UPDATE PATIENT_DATA..tbPatient SET BillingDate = GETDATE()"_s,
        u"account has already been closed"_s);
    add("final notice",
        u"INSERT INTO STATION..tbNurseDischargeNotice (IDNum, RecordStatus) VALUES ('%1', 'F')"_s.arg(Trial::Ordinary),
        u"Final discharge order was already sent for ABESAMIS, MILAGROS GARCIA."_s);
    add("no diagnosis", u"UPDATE PATIENT_DATA..tbPatientHistory SET ADMDiagnosis = ''"_s,
        u"Can't save request with a blank admitting diagnosis."_s);
    add("another user", u"UPDATE STATION..tbNurseUserRights SET EmployeeRights = '|10'"_s,
        u"Sorry, you don't have access right to send requests."_s);
    add("moved", u"UPDATE PATIENT_DATA..tbPatient SET RoomID = '401'"_s,
        u"Patient was transferred to room 401  -4E.\n\nThe requests were not sent"_s, 0);
}

void TestSaveOrders::RefusesWhatMayNotBeSent()
{
    QFETCH(QString, change);
    QFETCH(QString, message);
    QFETCH(int, left);
    Hospital hospital;
    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbHospitalInfo SET Clientname = 'HUQL'"_s);
    const Patient patient = hospital.Patient(Trial::Ordinary);
    hospital.Inside().Query(change);
    OrderList orders;
    Order(orders, u"CBC"_s);
    ExpectMessage(message);
    QVERIFY(!Save(hospital.Station(), patient, orders));
    QCOMPARE(orders.Count(), left);
}

void TestSaveOrders::SendsNothingWithoutADoctorOrAUser()
{
    Hospital hospital;
    Station &station = hospital.Station();
    const Patient patient = hospital.Patient(Trial::Ordinary);
    const QByteArray before = hospital.Fingerprint();
    OrderList orders;
    ExpectMessage(u"No data to save. Please enter your requests."_s);
    QVERIFY(!Save(station, patient, orders));

    Order(orders, u"CBC"_s);
    WhenAsked<frmRequestingDoctor>([](QWidget &dialog) { Press(dialog, Qt::Key_Escape); });
    QVERIFY(!Save(station, patient, orders));

    const auto cancel = [](QWidget &dialog) { Click(dialog, u"cmdCancel"_s); };
    AcceptProposedDoctor();
    WhenAsked<frmTransaction_UserValidation>(cancel);
    ExpectMessage(u"Requests were not saved. Try again?"_s, Answer::Yes);
    WhenAsked<frmTransaction_UserValidation>(cancel);
    ExpectMessage(u"Requests were not saved. Try again?"_s, Answer::No);
    QVERIFY(!Save(station, patient, orders));
    QCOMPARE(orders.Count(), 1);
    QCOMPARE(hospital.Fingerprint(), before);
}

void TestSaveOrders::OnlyItsOwnRequestsSettleADoubt()
{
    Hospital hospital;
    hospital.SetClock(QDateTime(QDate(2026, 3, 1), QTime(8, 0)));
    Station &station = hospital.Station();
    const Patient patient = hospital.Patient(Trial::Ordinary);
    hospital.Inside().Query(u"DELETE FROM STATION..tbNurseCommunicationFile"_s);
    const auto request = [&](const QString &from, const QString &status) {
        hospital.Inside().Query(u"INSERT INTO STATION..tbNurseCommunicationFile "
                                "(IDNum, RevenueID, ItemID, StationID, RecordStatus, RequestDate, RequestBy) "
                                "VALUES (?, 'LB', 'CBC', ?, ?, GETDATE(), 'NURSE1')"_s,
                                Trial::Ordinary, from, status);
    };
    QWidget window;
    Posting posting(station, &window);
    OrderList orders;
    Order(orders, u"CBC"_s, true);
    const auto saveLosing = [&](const QString &lostAt) {
        station.database.watch = [lostAt, isLost = false](const QString &statement) mutable {
            isLost |= statement == lostAt;
            if (isLost)
                throw DatabaseError(DatabaseError::Lost, u"The cable was pulled."_s);
        };
        Confirm();
        QVERIFY(!SaveOrders(station, patient, orders, posting, &window));
        QVERIFY(!SaveOrders(station, patient, orders, posting, &window));    // asks the nurse nothing
        station.database.watch = nullptr;
    };

    request(u"3W"_s, u"R"_s);    // her own, revoked in the same second
    saveLosing(u"COMMIT"_s);
    request(u"4E"_s, u"X"_s);
    ExpectMessage(u"The requests were not sent."_s);
    QVERIFY(!SaveOrders(station, patient, orders, posting, &window));
    QCOMPARE(orders.Count(), 1);

    saveLosing(u"COMMITTED"_s);
    ExpectForm(u"LABORATORY REQUEST FORM"_s);
    QVERIFY(SaveOrders(station, patient, orders, posting, &window));
    QVERIFY(orders.IsEmpty());
    QCOMPARE(hospital.Value(u"SELECT COUNT(*) FROM STATION..tbNurseCommunicationFile WHERE Stat = 'Y'"_s), u"1"_s);
}

void TestSaveOrders::AsksForTheDoctor()
{
    Hospital hospital;
    Station &station = hospital.Station();
    Patient patient = hospital.Patient(Trial::Ordinary);
    {
        frmRequestingDoctor dialog(station, patient, nullptr);
        for (const Qt::Key key : {Qt::Key_O, Qt::Key_C}) {    // of OCAMPO and CRUZ, with the Alt of Alt+S still down
            PressAlt(dialog, key);
            QVERIFY(dialog.isVisible());
        }
        Press(dialog, Qt::Key_Return);
        QCOMPARE(dialog.Entered()->Code, patient.attendingDoctor1.Code);
    }
    {
        frmRequestingDoctor dialog(station, patient, nullptr);
        Type(dialog, u"txtCode"_s, u"d005"_s);
        QCOMPARE(TextOf(dialog, u"txtName"_s),
                 QString());    // no other doctor's name beside the new code
        Click(dialog, u"cmdOK"_s);
        QCOMPARE(dialog.Entered()->Code + dialog.Entered()->CompleteName, u"D005Escudero, Marco"_s);
    }
    {
        frmRequestingDoctor dialog(station, patient, nullptr);
        Type(dialog, u"txtCode"_s, u"0"_s);
        Press(dialog, Qt::Key_Return);
        QCOMPARE(dialog.focusWidget(), Find(dialog, u"txtName"_s));
        Type(dialog, u"txtName"_s, u"  Visiting, Ana "_s);
        Click(dialog, u"cmdOK"_s);
        QCOMPARE(dialog.Entered()->Code + dialog.Entered()->CompleteName, u"0VISITING, ANA"_s);
    }

    station.settings.NoDefaultRequestingDR = true;
    frmRequestingDoctor dialog(station, patient, nullptr);
    ExpectMessage(u"Please provide requesting doctor."_s);
    Click(dialog, u"cmdOK"_s);
    QVERIFY(!dialog.Entered());
}

void TestSaveOrders::ALongDoctorCodeGoesOutWhole()
{
    Hospital hospital;
    hospital.Inside().Query(u"UPDATE BUILD_FILE..tbCoDoctor SET DoctorID = 'D0012345' WHERE DoctorID = 'D005'"_s);
    OrderList orders;
    Order(orders, u"CBC"_s);
    WhenAsked<frmRequestingDoctor>([](QWidget &dialog) {
        Type(dialog, u"txtCode"_s, u"d0012345"_s);
        TypeKeys(dialog, u"\n\n"_s);
    });
    SignAs();
    WhenAsked<frmReportViewer>([](QWidget &viewer) { Click(viewer, u"cmdClose"_s); });
    QVERIFY(Save(hospital.Station(), hospital.Patient(Trial::Ordinary), orders));
    for (const QString &table : {u"STATION..tbNurseCommunicationFile"_s, u"LABORATORY..tbLabRequestForm"_s})
        QCOMPARE(hospital.Value(u"SELECT COUNT(*) FROM %1 WHERE DoctorID = 'D0012345'"_s.arg(table)), u"1"_s);
}

void TestSaveOrders::TheFormNamesThePresentBed()
{
    Hospital hospital;
    const Patient patient = hospital.Patient(Trial::Ordinary);
    OrderList orders;
    Order(orders, u"CBC"_s);
    WhenAsked<frmRequestingDoctor>([&](QWidget &dialog) {
        hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatient SET RoomID = '302' WHERE IDNum = ?"_s,
                                Trial::Ordinary);
        Click(dialog, u"cmdOK"_s);
    });
    SignAs();
    ExpectReport({u"Room: 302"_s});
    QVERIFY(Save(hospital.Station(), patient, orders));
}

void TestSaveOrders::AFormThatFailsIsNotAFailedSave()
{
    Hospital hospital;
    Station &station = hospital.Station();
    OrderList orders;
    Order(orders, u"CBC"_s);
    Confirm();
    station.settings.ShowReprintLab = false;
    station.database.watch = [](const QString &statement) {
        if (statement.contains(u"Lab_SaveRequestForm"))
            throw DatabaseError(DatabaseError::Deadlocked, u"Please try again."_s);
    };
    ExpectMessage(
        u"The requests were sent. Only the laboratory request form cannot be shown.\n\n"
        "Another station was saving at the same moment.\n\nPlease notify"_s);    // and not "Nothing was saved"
    QVERIFY(Save(station, hospital.Patient(Trial::Ordinary), orders));
    QVERIFY(orders.IsEmpty());
}

void TestSaveOrders::ReprintsWhatWasPrintedTogether()
{
    Hospital hospital;
    Station &station = hospital.Station();
    const Patient patient = hospital.Patient(Trial::Ordinary);
    hospital.Inside().Query(u"DELETE FROM STATION..tbNurseCommunicationFile WHERE IDNum = ?"_s, Trial::Ordinary);
    OrderList orders;
    const auto send = [&](const QStringList &codes) {
        for (const QString &code : codes)
            Order(orders, code, code == u"PLT");
        Confirm();
        if (!station.settings.DontPrintLabRequestForm)
            ExpectForm(u"LABORATORY REQUEST FORM"_s);
        QVERIFY(Save(station, patient, orders));
    };
    station.settings.ShowReprintLab = false;
    station.settings.DontPrintLabRequestForm = true;
    send({u"ESR"_s, u"RETI"_s});    // never printed
    station.settings.ShowReprintLab = true;
    station.settings.DontPrintLabRequestForm = false;
    send({u"CBC"_s, u"PLT"_s});
    const auto staged = [&](const QString &owner) {
        QStringList exams;
        for (const Row &exam : hospital.Inside().Query(
                 u"SELECT ExamID, Priority FROM LABORATORY..tbLabRequestForm WHERE UserID = ? ORDER BY ExamID"_s,
                 owner))
            exams.append(exam.Text(0) + u' ' + exam.Text(1));
        return exams;
    };
    const QStringList together{u"CBC ROUTINE"_s, u"PLT STAT"_s};
    QCOMPARE(staged(u"NURSE1"_s), together);

    hospital.Inside().Query(u"UPDATE STATION..tbNurseCommunicationFile SET StationID = '4E', "    // he came from there
                            "DoctorName = CASE ItemID WHEN 'PLT' THEN 'VISITING, ANA' ELSE '' END"_s);
    frmReprintLabForm window(station, patient, nullptr);
    ExpectMessage(u"No laboratory exams was selected."_s);
    Click(window, u"cmdOption_0"_s);
    auto &list = Find<ListGrid>(window, u"grdList"_s);
    const auto reprint = [&](const QString &code, const QString &line, const QString &doctor) {
        for (int row = 0; row < list.Count(); ++row) {
            if (list.Record(row).Text(0) == code)
                list.SetCurrentRow(row);
        }
        SignAs(u"NURSE2"_s);
        ExpectReport({u"DUPLICATE"_s, patient.name, line, doctor});
        Click(window, u"cmdOption_0"_s);
    };
    reprint(u"PLT"_s, u"PLT PLATELET COUNT 3 "_s, u"VISITING, ANA"_s);
    QCOMPARE(staged(u"NURSE2"_s), together);
    reprint(u"ESR"_s, u"ESR"_s, patient.attendingDoctor1.CompleteName);
    QCOMPARE(staged(u"NURSE2"_s), QStringList{u"ESR ROUTINE"_s});
}

void TestSaveOrders::ReprintsAChargeSlipAtOneSite()
{
    Hospital hospital;
    hospital.SetSite(Site::QRHC);
    hospital.Inside().Query(u"DELETE FROM STATION..tbNurseCommunicationFile WHERE IDNum = ?"_s, Trial::Ordinary);
    Station &station = hospital.Station();
    const Patient patient = hospital.Patient(Trial::Ordinary);
    OrderList orders;
    Order(orders, u"CBC"_s);
    Order(orders, u"PLT"_s);
    Confirm();
    ExpectForm(u"LABORATORY REQUEST FORM"_s);
    WhenAsked<frmPrintRequestForm>([](QWidget &question) {
        TypeKeys(question, u"crea\n"_s);    // the next examination
        QVERIFY(question.isVisible());
        ExpectForm(u"REPRINT LABORATORY REQUEST FORM"_s);
        Click(question, u"cmdOption_1"_s);
    });
    QVERIFY(Save(station, patient, orders));

    // The station that he came from
    hospital.Inside().Query(u"UPDATE STATION..tbNurseCommunicationFile SET StationID = '4E'"_s);
    frmReprintLabFormQRHC window(station, patient, nullptr);
    auto &exams = Find<ListGrid>(window, u"grdList"_s);
    QCOMPARE(exams.Count(), 2);
    QVERIFY(QDateTime::fromString(exams.Text(0, PostedExamColumn::Charged), u"MM/dd/yyyy HH:mm:ss"_s).isValid());
    Printer printer;
    Click(window, u"cmdOption_0"_s);
    QCOMPARE(printer.printed.size(), 1);
    CheckPaper(printer.printed.first(),
               {u"REPRINT"_s, patient.name, patient.attendingDoctor1.CompleteName,
                u"CBC COMPLETE BLOOD COUNT 1 Whole blood"_s, u"PLT PLATELET COUNT 3 "_s});

    TypeKeys(exams, exams.Text(0, PostedExamColumn::Charged).left(2));    // what she types is no month
    QCOMPARE(exams.CurrentRow(), -1);
}

void TestSaveOrders::TheCensusReprintsForThePatientUnderTheMouse()
{
    Hospital hospital;
    frmPatientList census(hospital.Station());
    census.show();
    const auto row
        = [&](const QString &admission) { return RowWith(census, u"mshPxList"_s, CensusColumn::Admission, admission); };
    WhenAsked<frmReprintLabForm>([](QWidget &window) {
        QCOMPARE(window.windowTitle(), u"List of Requested Laboratory Exams - BAGTAS, AMELIA BAUTISTA"_s);
        Click(window, u"cmdClose"_s);
    });
    RightClick(census, u"mshPxList"_s, row(Trial::CashBasis), [&](QMenu &menu) {
        // On its way to the menu the mouse has passed another patient
        Find<ListGrid>(census, u"mshPxList"_s).SetCurrentRow(row(Trial::Ordinary));
        Pick(menu, u"mnuReprintLab"_s);
    });
}

QTEST_MAIN(TestSaveOrders)
#include "TestSaveOrders.moc"
