#include "AtCommit.h"
#include "Requesting.h"
#include "SignAs.h"
#include "charges/pharmacy/frmHomeMeds.h"
#include "charges/pharmacy/frmPharmacyRequest.h"
#include "charges/pharmacy/frmTranscription.h"
#include "charges/pharmacy/frmTranscriptionStatus.h"
#include "data/DepartmentCodes.h"

namespace {

const QString list = u"mshflexList"_s;

QString StatusOf(QWidget &window, int row)
{
    constexpr int status = 5;
    return Find<ListGrid>(window, list).Text(row, status);
}

}

class TestHomeMedsAndNotes : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }
    void HomeMedsAreSentOnce();
    void WhatStopsHomeMeds();
    void WhatHappenedWhileSheSignedCounts();
    void RevokingHomeMeds();
    void Transcription();
    void WhatIsRevokedWithANoteIsNamed();
};

void TestHomeMedsAndNotes::HomeMedsAreSentOnce()
{
    Hospital hospital;
    frmHomeMeds window(hospital.Station(), hospital.Patient(Trial::Ordinary), nullptr);
    TypeKeys(window, u"1024\n"_s);
    ExpectMessage(u"Please provide dosage for ATORVASTATIN 40 MG."_s);
    Click(window, saveButton);
    TypeKeys(window, u"hs\n30\nat night\ny\n"_s);
    SignAs(u"NURSE2"_s);
    WhenAsked<frmRequestingDoctor>(Dismiss);
    Click(window, saveButton);
    ProveSave(hospital, window, [&] {
        SignAs(u"NURSE2"_s);
        AcceptProposedDoctor();
        Click(window, saveButton);
    });
    ExpectMessage(u"The same exam had been requested"_s);
    TypeKeys(window, u"1024\n"_s);    // at once, without a click
    ExpectMessage(u"Please enter medicines to request."_s);
    Click(window, saveButton);
    QCOMPARE(StoredRows(
                 hospital,
                 u"SELECT HospNum, RevenueID, ItemID, Description, Dosage, Quantity, Amount, Remarks, Stat, ByGeneric, "
                 "DoctorID, DoctorName, RequestBy, StationID FROM STATION..TBNURSEHOMEMEDS WHERE IDNum = ?"_s,
                 Trial::Ordinary),
             QStringList{u"410017|PH|1024|ATORVASTATIN 40 MG|HS|30|900|AT NIGHT|Y|0|D023|Yatco, Eduardo|NURSE2|3W"_s});
    QCOMPARE(StatusOf(window, 0), u"PENDING"_s);

    // They are billed, but are not for the ward to give
    LetDepartmentsWork(hospital);
    Click(window, u"Command1"_s);
    QCOMPARE(StoredRows(hospital, u"SELECT IDNum, Amount FROM BILLING..tbBillDailyBill WHERE RefNum = ?"_s,
                        StatusOf(window, 0)),
             QStringList{u"2600017|900"_s});
    ClickCell(window, u"mshflexEntry"_s, 0, 0);
    ExpectMessage(u"A request for this item was processed today"_s, Answer::No);
    TypeKeys(window, u"1024\n"_s);
    hospital.Inside().Call(u"STATION..sp_Nurse_InsertMedicines_Into_tbNursePatientMedicines"_s, Trial::Ordinary);
    QCOMPARE(StoredRows(hospital, u"SELECT ItemID FROM STATION..tbNursePatientMedicines WHERE ItemID = '1024'"_s),
             QStringList());
}

void TestHomeMedsAndNotes::WhatStopsHomeMeds()
{
    Hospital hospital;
    const Patient patient = hospital.Patient(Trial::Ordinary);
    frmHomeMeds student(hospital.Station(u"3W"_s, u"STUDENT1"_s), patient, nullptr);
    TypeKeys(student, u"1032\nod\n"_s);
    ExpectMessage(u"Sorry, you don't have access right to Request Medicines."_s);
    Click(student, saveButton);
    student.hide();
    frmHomeMeds billed(hospital.Station(), hospital.Patient(Trial::Billed), nullptr);
    TypeKeys(billed, u"1032\nod\n"_s);
    ExpectMessage(u"already been closed"_s);
    Click(billed, saveButton);
    billed.hide();

    // Two stations have entered the same medicine
    frmHomeMeds first(hospital.Station(), patient, nullptr), second(hospital.Station(), patient, nullptr);
    for (QWidget *window : {&first, &second})
        TypeKeys(*window, u"1032\nod\n"_s);
    for (QWidget *window : {&first, &second}) {
        SignAs(u"NURSE2"_s);
        AnswerDoctor();
        if (window == &second)
            ExpectMessage(u"Nothing was sent because of LOSARTAN 50 MG."_s);
        Click(*window, saveButton);
    }
    QCOMPARE(StoredRows(hospital, u"SELECT IDNum FROM STATION..TBNURSEHOMEMEDS WHERE ItemID = '1032'"_s),
             QStringList{patient.admission});
}

void TestHomeMedsAndNotes::WhatHappenedWhileSheSignedCounts()
{
    for (const auto &[change, message] : {std::pair(closeAccounts, u"account has already been closed"_s),
                                          std::pair(moveElsewhere, u"Patient was transferred to room 401  -4E."_s)}) {
        Hospital hospital;
        frmHomeMeds window(hospital.Station(), hospital.Patient(Trial::Ordinary), nullptr);
        TypeKeys(window, u"1032\nod\n"_s);
        ChangeAtCommit(hospital, change);
        SignAs(u"NURSE2"_s);
        AcceptProposedDoctor();
        ExpectMessage(message);
        Click(window, saveButton);
        QCOMPARE(Rows(window).value(0).left(5), u"1032|"_s);
        QCOMPARE(hospital.Value(u"SELECT COUNT(*) FROM STATION..TBNURSEHOMEMEDS WHERE IDNum = '2600017'"_s), u"0"_s);
    }
}

void TestHomeMedsAndNotes::RevokingHomeMeds()
{
    enum { Pending, Revoked, Issued };
    Hospital hospital;
    const auto setStatus = [&](const QString &status) {
        hospital.Inside().Query(u"UPDATE STATION..TBNURSEHOMEMEDS SET RECORDSTATUS = ? WHERE REQUESTNUM = 9000003"_s,
                                status);
    };
    frmPharmacyRequest menu(hospital.Station(), hospital.Patient(Trial::WithHomeMeds), Dept::Pharmacy, nullptr);
    WhenAsked<frmHomeMeds>([&](QWidget &window) {
        QVERIFY(!Find(window, u"cmdOption"_s)->isEnabled());
        ExpectMessage(u"You can only revoke pending requests."_s);
        Choose(window, list, Revoked);
        ExpectMessage(u"has been processed by: DEPT"_s);
        Choose(window, list, Issued);

        ExpectMessage(u"Are you sure you want to revoke this request?"_s);
        WhenAsked<frmTransaction_UserValidation>([&](QWidget &dialog) {
            setStatus(u"X"_s);    // while she signs
            ExpectMessage(u"has been processed"_s);
            LogInAs(u"NURSE2"_s, u"CHANGED"_s)(dialog);
        });
        Choose(window, list, Pending);
        QVERIFY(StatusOf(window, Pending) != u"REVOKED");

        setStatus(u""_s);
        ChangeBefore(hospital, u"UPDATE STATION..TBNURSEHOMEMEDS"_s,
                     u"UPDATE STATION..TBNURSEHOMEMEDS SET RECORDSTATUS = 'X' WHERE REQUESTNUM = 9000003"_s);
        ExpectMessage(u"Are you sure you want to revoke this request?"_s);
        SignAs(u"NURSE2"_s, u"CHANGED"_s);
        ExpectMessage(u"has been processed"_s);
        Click(window, u"cmdOption"_s);
        hospital.Station().database.watch = nullptr;

        const auto revoke = [&](const QString &answer) {
            Click(window, u"Command1"_s);
            ClickRow(window, list, Pending);
            ExpectMessage(u"Are you sure you want to revoke this request?"_s);
            SignAs(u"NURSE2"_s, u"CHANGED"_s);
            ExpectMessage(answer);
            Click(window, u"cmdOption"_s);
        };
        setStatus(u""_s);
        ChangeAtCommit(hospital, closeAccounts);
        revoke(u"account has already been closed"_s);
        hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatient SET BillingDate = NULL"_s);

        hospital.Station().database.watch = [isCommitted = false](const QString &statement) mutable {
            isCommitted |= statement == u"COMMIT"_s;
            if (isCommitted && statement.contains(u"List_AllTakeHomeMeds"_s))
                throw DatabaseError(DatabaseError::Statement, u"The server is busy."_s);
        };
        revoke(u"The request was revoked.\n\nThe server is busy."_s);
        hospital.Station().database.watch = nullptr;
        QCOMPARE(window.focusWidget()->objectName(), entryGrid);    // where the next code is typed
        Click(window, u"Command1"_s);
        QCOMPARE(StatusOf(window, Pending), u"REVOKED"_s);
        Click(window, u"cmdMedOption_1"_s);
    });
    Click(menu, u"cmdRequest_4"_s);
    QCOMPARE(
        StoredRows(
            hospital,
            u"SELECT RECORDSTATUS, REVOKE_USERID, REVOKE_STATIONID FROM STATION..TBNURSEHOMEMEDS ORDER BY REQUESTNUM"_s),
        QStringList({u"X||"_s, u"R|NURSE1|3W"_s, u"R|NURSE2|3W"_s}));
}

void TestHomeMedsAndNotes::Transcription()
{
    Hospital hospital;
    const Patient patient = hospital.Patient(Trial::Ordinary);
    frmTranscription window(hospital.Station(), patient, nullptr);
    ExpectMessage(u"Please enter medicines to request."_s);
    Click(window, saveButton);
    ClickCell(window, entryGrid, 0, ItemEntry::Code);
    ExpectMessage(u"1/2 cannot be taken."_s);
    TypeKeys(window, u"1015\nbid\n1/2\n2.5\ndoctor's order\n1032\nod\n"_s);
    ProveSave(hospital, window, [&] {
        ExpectMessage(u"Transcription successfully saved."_s);
        Click(window, saveButton);
    });
    const QString assessment = TextOf(window, u"txtAssessment"_s);
    QVERIFY(assessment.startsWith(u"AS7"));
    const QString common = u"|%1|301|D023|NURSE1|Y|0"_s.arg(assessment);
    QCOMPARE(
        StoredRows(
            hospital,
            u"SELECT ItemID, Dosage, Quantity, Amount, Remarks, AssessNum, RoomID, DoctorID, RequestBy, Stat, ByGeneric "
            "FROM STATION..tbNurseTranscription ORDER BY TransNum"_s),
        QStringList({u"1015|BID|2.5|2225|DOCTOR'S ORDER"_s + common, u"1032|OD|1|10.5|"_s + common}));

    frmTranscription next(hospital.Station(), patient, nullptr);
    WhenAsked<frmTranscriptionStatus>([&](QWidget &status) {
        const QString name = patient.lastName.left(3);
        ExpectMessage(u"Nothing in this list begins with \"%1\""_s.arg(name));
        TypeKeys(status, name + u'\n');    // a medicine, and not the patient of every row
        ChangeAtCommit(hospital, u"SELECT 1 AS Nothing"_s);
        ExpectMessage(u"Are you sure to revoke this transcription?\n\nVANCOMYCIN"_s);
        Choose(status, u"grdList"_s, 1);
        ExpectMessage(u"already been REVOKED"_s);
        Click(status, u"cmdOption_0"_s);

        // The list still shows the other note as pending
        LetDepartmentsWork(hospital);
        ExpectMessage(u"Are you sure to revoke this transcription?"_s);
        ExpectMessage(u"already been PROCESSED BY the PHARMACY"_s);
        Choose(status, u"grdList"_s, 0);
        ExpectMessage(u"already been PROCESSED BY the PHARMACY"_s);
        Choose(status, u"grdList"_s, 0);
        Click(status, u"cmdClose"_s);
    });
    Click(next, u"cmdListTranscription"_s);
    QCOMPARE(next.focusWidget(), Find(next, u"mshflexEntry"_s));    // for the next medicine
}

// The pharmacy revokes by item, and a generic may stand on one note in two frequencies
void TestHomeMedsAndNotes::WhatIsRevokedWithANoteIsNamed()
{
    Hospital hospital;
    Station &station = hospital.Station();
    station.settings.Bygeneric = true;
    const Patient patient = hospital.Patient(Trial::Ordinary);
    frmTranscription window(station, patient, nullptr);
    TypeKeys(window, u"7001\ntid\n\n\n7001\nprn\n\n\n"_s);
    ExpectMessage(u"Transcription successfully saved."_s);
    Click(window, saveButton);
    frmTranscriptionStatus status(station, patient, nullptr);
    TypeKeys(status, u"\n"_s);    // one Enter too many asks to revoke nothing
    for (const auto &[answer, stored] : {std::pair(Answer::No, u"PENDING"_s), {Answer::Yes, u"REVOKED"_s}}) {
        ExpectMessage(u"The 2 lines of Amoxicillin(Anti-infectives) on this note are revoked together."_s, answer);
        Choose(status, u"grdList"_s, 0);
        QCOMPARE(StoredRows(hospital, u"SELECT Dosage, Status FROM STATION..tbNurseTranscription ORDER BY TransNum"_s),
                 QStringList({u"TID|"_s + stored, u"PRN|"_s + stored}));
    }
}

QTEST_MAIN(TestHomeMedsAndNotes)
#include "TestHomeMedsAndNotes.moc"
