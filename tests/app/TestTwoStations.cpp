#include "AtCommit.h"
#include "BesideAnotherStation.h"
#include "Nurse.h"
#include "Paper.h"
#include "SignAs.h"
#include "Stored.h"
#include "Tabs.h"
#include "admin/frmControlPanel.h"
#include "admin/frmMarkupSettings.h"
#include "admin/frmUserRights.h"
#include "census/alerts/frmDocCompliance.h"
#include "census/rooms/frmUpdateRoom.h"
#include "chart/frmCheckData.h"
#include "chart/frmHtWt.h"
#include "chart/frmPostDiet.h"
#include "chart/frmStopMeds.h"
#include "chart/notes/NursesNotesPage.h"
#include "chart/vitals/VitalSignsPage.h"
#include "components/DoctorEdit.h"
#include "components/results/frmCBGResult.h"
#include "discharge/caserates/frmEditDiagnosis.h"
#include "discharge/frmHAMA.h"
#include "discharge/papers/frmDCRInstructionMedicationSheet.h"
#include "discharge/papers/frmHCPTemplate.h"
#include "meds/frmAdministeredMeds.h"
#include "nursing/codeblue/frmCodeBlue.h"
#include "nursing/fluids/frmFluid.h"
#include "nursing/frmDoctors.h"
#include "nursing/frmPrecautions.h"
#include "nursing/level/frmLevelCare.h"
#include "nursing/operation/ChecklistWindow.h"
#include "nursing/operation/frmSurgicalTreatment.h"
#include "nursing/supervisor/frmDailyMonitoring.h"
#include "orders/schedules/frmCathlabSched.h"
#include "orders/schedules/frmNotificationforHemodialysis.h"

#include <QComboBox>
#include <QTableWidget>
#include <QTest>

// A window stays open while another station saves the same record. What the nurse did not touch must stay as the other
// has stored it.
class TestTwoStations : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }
    void LocksTheAdmissionForANewRecord();
    void AsksWhereBothChangedTheSame();
    void StopsAMedicine();
    void StopsAgainWhatGoesOn();
    void PostsADiet();
    void EntersTheDiagnosis();
    void EditsTheFinalDiagnosis();
    void ChangesALevelOfCare();
    void ChangesADoctor();
    void ChangesThePrecautions();
    void OnlyPrintsAConsent();
    void StoresAConsentThatWasDeleted();
    void DeletesNoConsentUnseen();
    void DeletesNoVitalSignUnseen();
    void AnswersAChecklist();
    void SavesTheFluidsOfAShift();
    void EntersAGlucose();
    void CorrectsAVitalSign();
    void CorrectsANote();
    void RecordsALeaving();
    void GivesARight();
    void ChangesASetting();
    void ChangesTheStatusOfARoom();
    void AnswersADoctorsOrder();
    void RevokesNoOtherHemodialysis();
    void CorrectsACatheterisation();
    void CountsInTheTally();
    void CorrectsAMedicine();
    void KeepsAnOrderDateThatCameMeanwhile();
    void EntersWhatIsUnused();
    void CorrectsACodeBlue();
    void ChangesAMarkUp();
    void WritesADischargeSheet();
    void WritesAHomeCarePlan();
    void WritesTheFirstHomeCarePlan();
    void ChangesACareTemplate();
};

namespace {

const QString admission = Trial::Ordinary;
const QString prepared = u"2600043"_s;    // has all the forms of an operation

}

void TestTwoStations::LocksTheAdmissionForANewRecord()
{
    Hospital hospital;
    Station &station = hospital.Station();
    const Patient patient = hospital.Patient(admission);
    const auto save = [&](QWidget &window, const QString &button) {
        ChangeAtCommit(hospital, u"UPDATE PATIENT_DATA..tbPatient SET RoomID = RoomID"_s);
        SignAs();
        Click(window, button);
        station.database.watch = nullptr;
    };
    NursesNotesPage notes(station, patient, ChartPage::Editable, nullptr);
    notes.Load();
    Type(notes, u"txtNotesEntry"_s, u"Slept well."_s);
    save(notes, u"cmdSaveNotes_0"_s);

    VitalSignsPage vitalSigns(station, patient, ChartPage::Editable, nullptr);
    vitalSigns.Load();
    int value = 130;
    for (const QString &box :
         {u"txtBloodPressure_0"_s, u"txtBloodPressure_1"_s, u"txtTemperature"_s, u"txtRespiratoryrate"_s})
        Type(vitalSigns, box, QString::number(value -= 30));
    Find<QComboBox>(vitalSigns, u"cmbProfile"_s).setCurrentIndex(0);
    save(vitalSigns, u"cmdSaveVitalSign"_s);

    frmCodeBlue codeBlue(station, patient, nullptr);
    Click(codeBlue, u"cmdNew"_s);
    ExpectMessage(u"Successfully added new record."_s);
    save(codeBlue, u"cmdSave"_s);

    frmLevelCare level(station, patient, nullptr);
    Click(level, u"optLevel_1"_s);
    ExpectMessage(u"Level of care of updated."_s);
    save(level, u"cmdSave"_s);
}

void TestTwoStations::AsksWhereBothChangedTheSame()
{
    const QString size = u"SELECT Height, Weight FROM PATIENT_DATA..tbPatientHistory WHERE IDNum = ?"_s;
    const QString weigh = u"UPDATE PATIENT_DATA..tbPatientHistory SET Weight = ? WHERE IDNum = ?"_s;
    const auto save = [](QWidget &window) {
        SignAs();
        Click(window, u"cmdOption_0"_s);
    };
    BesideAnotherStation([&](Hospital &hospital, const Meanwhile &meanwhile) {
        frmHtWt window(hospital.Station(), hospital.Patient(admission), nullptr);
        const QString height = hospital.Patient(admission).height;
        Type(window, u"txtHeight_1"_s, u"171"_s);
        Type(window, u"txtHeight_0"_s, u"60"_s);
        meanwhile([&] { hospital.Inside().Query(weigh, u"61"_s, admission); });
        ExpectMessage(u"\nWeight: 61\n"_s, Answer::No);
        save(window);
        QCOMPARE(Stored(hospital, size, admission), height + u"|61"_s);
        QCOMPARE(TextOf(window, u"txtHeight_0"_s), u"60"_s);
        QVERIFY(window.isVisible());
    });

    // She agrees to replace what she was shown, and not what came after it
    Hospital hospital;
    frmHtWt window(hospital.Station(), hospital.Patient(admission), nullptr);
    Type(window, u"txtHeight_0"_s, u"60"_s);
    hospital.Station().database.watch = [&, weight = 61](const QString &statement) mutable {
        if (statement == u"BEGIN TRANSACTION"_s && weight <= 62)
            hospital.Inside().Query(weigh, QString::number(weight++), admission);
    };
    ExpectMessage(u"\nWeight: 61\n"_s);
    ExpectMessage(u"\nWeight: 62\n"_s);
    ExpectMessage(u"succesfully updated"_s);
    save(window);
    QCOMPARE(hospital.Patient(admission).weight, u"60"_s);
}

void TestTwoStations::StopsAMedicine()
{
    BesideAnotherStation([](Hospital &hospital, const Meanwhile &meanwhile) {
        hospital.Inside().Query(u"DELETE FROM STATION..tbNurseUnitDose"_s);
        hospital.Inside().Query(
            u"INSERT INTO STATION..tbNurseUnitDose (IDNum, ItemID, Medicine, RecordStatus) VALUES (?, 'A', 'HEPARIN', ''), "
            "(?, 'B', 'PARACETAMOL', '')"_s,
            admission, admission);
        frmStopMeds window(hospital.Station(), hospital.Patient(admission), nullptr);
        Choose(window, u"mshflexMeds"_s, 1);
        meanwhile([&] {
            hospital.Inside().Query(
                u"UPDATE STATION..tbNurseUnitDose SET RecordStatus = 'R' WHERE Medicine = 'HEPARIN'"_s);
        });
        SignAs();
        Click(window, u"cmdOption_0"_s);
        QCOMPARE(StoredRows(hospital, u"SELECT Medicine, RecordStatus FROM STATION..tbNurseUnitDose"_s),
                 (QStringList{u"HEPARIN|R"_s, u"PARACETAMOL|R"_s}));
    });
}

void TestTwoStations::StopsAgainWhatGoesOn()
{
    BesideAnotherStation([](Hospital &hospital, const Meanwhile &meanwhile) {
        hospital.Inside().Query(u"DELETE FROM STATION..tbNurseUnitDose"_s);
        hospital.Inside().Query(u"INSERT INTO STATION..tbNurseUnitDose (IDNum, ItemID, Medicine, RecordStatus) "
                                "VALUES (?, 'A', 'HEPARIN', 'R')"_s,
                                admission);
        frmStopMeds window(hospital.Station(), hospital.Patient(admission), nullptr);
        Click(window, u"optOption_1"_s);
        meanwhile([&] { hospital.Inside().Query(u"UPDATE STATION..tbNurseUnitDose SET RecordStatus = ' '"_s); });
        SignAs();
        ExpectMessage(u"\nHEPARIN: YES\n"_s);
        Click(window, u"cmdOption_0"_s);
        QCOMPARE(hospital.Value(u"SELECT RecordStatus FROM STATION..tbNurseUnitDose"_s), u"R"_s);
    });
}

void TestTwoStations::PostsADiet()
{
    const QString diet = u"SELECT DietID, DietRemarks FROM PATIENT_DATA..tbPatient2 WHERE IDNum = ?"_s;
    for (const QString &typed : {u"NO SALT"_s, QString()}) {    // or the same diet again
        BesideAnotherStation([&](Hospital &hospital, const Meanwhile &meanwhile) {
            frmPostDiet window(hospital.Station(), hospital.Patient(admission), nullptr);
            Type(window, u"txtRemarks"_s, typed);
            meanwhile([&] {
                hospital.Inside().Query(
                    u"UPDATE PATIENT_DATA..tbPatient2 SET DietID = 'NPO', DietRemarks = 'FROM MIDNIGHT' WHERE IDNum = ?"_s,
                    admission);
            });
            SignAs();
            ExpectMessage(u"FROM MIDNIGHT"_s, Answer::No);
            Click(window, u"Command1_0"_s);
            QCOMPARE(Stored(hospital, diet, admission), u"NPO|FROM MIDNIGHT"_s);
            QCOMPARE(TextOf(window, u"txtRemarks"_s), typed);
        });
    }
}

void TestTwoStations::EntersTheDiagnosis()
{
    BesideAnotherStation([](Hospital &hospital, const Meanwhile &meanwhile) {
        const auto setHistory = [&](const QString &column, const QString &text) {
            hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatientHistory SET %1 = ? WHERE IDNum = ?"_s.arg(column),
                                    text, admission);
        };
        setHistory(u"ADMDiagnosis"_s, u"FEVER\nRASH"_s);
        frmCheckData window(hospital.Station(), hospital.Patient(admission), {u"NURSE1"_s, {}, {}}, nullptr);
        Type(window, u"txtEntry_1"_s, u"VOMITING"_s);
        meanwhile([&] { setHistory(u"ADMDiagnosis"_s, u"DENGUE"_s); });
        Click(window, u"cmdOption_0"_s);
        QCOMPARE(Stored(hospital,
                        u"SELECT ADMDiagnosis, ChiefComplaint FROM PATIENT_DATA..tbPatientHistory WHERE IDNum = ?"_s,
                        admission),
                 u"DENGUE|VOMITING"_s);
    });
}

void TestTwoStations::EditsTheFinalDiagnosis()
{
    BesideAnotherStation([](Hospital &hospital, const Meanwhile &meanwhile) {
        const QString tags = u"SELECT ICD, CaseType FROM STATION..tbPxICDRVS WHERE IDNum = ? ORDER BY TransNum"_s;
        frmEditDiagnosis editor(hospital.Station(), hospital.Patient(Trial::ForDischarge), nullptr);
        editor.show();
        TypeKeys(editor, u"A97.1\n"_s);
        meanwhile([&] {
            hospital.Inside().Query(u"UPDATE STATION..tbPxICDRVS SET CaseType = '2' WHERE IDNum = ?"_s,
                                    Trial::ForDischarge);
        });
        const QStringList before = StoredRows(hospital, tags, Trial::ForDischarge);
        ExpectMessage(u"You are about to save the final diagnosis"_s);
        SignAs();
        ExpectMessage(u"\nFinal diagnosis: "_s, Answer::No);
        Click(editor, u"Command1_0"_s);
        const QStringList after = StoredRows(hospital, tags, Trial::ForDischarge);
        QCOMPARE(after.size(), before.size());
        QVERIFY(after[0].endsWith(u"|2"));
    });
}

void TestTwoStations::ChangesALevelOfCare()
{
    BesideAnotherStation([](Hospital &hospital, const Meanwhile &meanwhile) {
        const QString levels = u"SELECT LevelOfCare FROM STATION..tbNurseLOC WHERE IDNum = ?"_s;
        hospital.Inside().Query(u"DELETE FROM STATION..tbNurseLOC"_s);
        hospital.Inside().Query(u"INSERT INTO STATION..tbNurseLOC (IDNum, Transdate, Shift, LevelOfCare) "
                                "VALUES (?, '03/04/2026', '6AM-2PM', '1')"_s,
                                admission);
        frmLevelCare window(hospital.Station(), hospital.Patient(admission), nullptr);
        Click(window, u"cmdEdit"_s);
        Click(window, u"optLevel_1"_s);
        meanwhile([&] { hospital.Inside().Query(u"UPDATE STATION..tbNurseLOC SET LevelOfCare = '4'"_s); });
        SignAs();
        ExpectMessage(u"Level of care: 4"_s, Answer::No);
        Click(window, u"cmdSave"_s);
        QCOMPARE(Stored(hospital, levels, admission), u"4"_s);
        QVERIFY(Find<QAbstractButton>(window, u"optLevel_1"_s).isChecked());
    });
}

void TestTwoStations::ChangesADoctor()
{
    BesideAnotherStation([](Hospital &hospital, const Meanwhile &meanwhile) {
        frmDoctors window(hospital.Station(), hospital.Patient(admission), nullptr);
        Find<DoctorEdit>(window, u"txtDoctor_3"_s).SetValue({u"D002"_s, {}});
        meanwhile([&] {
            hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatient SET AttendingDr2 = 'D009' WHERE IDNum = ?"_s,
                                    admission);
        });
        SignAs();
        ExpectMessage(u"Successfully updated patient's doctors."_s);
        Click(window, u"cmdOption_0"_s);
        frmDoctors again(hospital.Station(), hospital.Patient(admission), nullptr);
        QCOMPARE(Find<DoctorEdit>(again, u"txtDoctor_1"_s).Value().Code, u"D009"_s);
        QCOMPARE(Find<DoctorEdit>(again, u"txtDoctor_3"_s).Value().Code, u"D002"_s);
    });
}

void TestTwoStations::ChangesThePrecautions()
{
    BesideAnotherStation([](Hospital &hospital, const Meanwhile &meanwhile) {
        const QString note
            = u"SELECT Precautions FROM PATIENT_DATA..tbPatientHistory WHERE IDNum = '%1'"_s.arg(admission);
        frmPrecautions window(hospital.Station(), hospital.Patient(admission), nullptr);
        Click(window, u"cmdBtn_1"_s);
        meanwhile([&] {
            hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatientHistory SET Precautions = ? WHERE IDNum = ?"_s,
                                    u"NO BP ON LEFT ARM"_s, admission);
        });
        ExpectMessage(u"You are about to save the changes made."_s);
        SignAs();
        ExpectMessage(u"Successfully updated"_s);
        Click(window, u"cmdBtn_1"_s);
        QCOMPARE(hospital.Value(note), u"NO BP ON LEFT ARM"_s);
    });
}

void TestTwoStations::OnlyPrintsAConsent()
{
    BesideAnotherStation([](Hospital &hospital, const Meanwhile &meanwhile) {
        frmSurgicalTreatment form(hospital.Station(), hospital.Patient(prepared), nullptr);
        meanwhile([&] {
            hospital.Inside().Query(
                u"UPDATE STATION..tbSurgicalAuthorization SET Operation = 'RIGHT LEG', DateSigned = '02/05/2024'"_s);
        });
        SignAs();
        ExpectReport({u"on me: RIGHT LEG"_s, u"02/05/2024"_s});
        Click(form, u"cmdButton_0"_s);
        QCOMPARE(Stored(hospital,
                        u"SELECT Operation, DateSigned FROM STATION..tbSurgicalAuthorization WHERE IDNum = ?"_s,
                        prepared),
                 u"RIGHT LEG|02/05/2024"_s);
        QCOMPARE(TextOf(form, u"txtOperation"_s), u"RIGHT LEG"_s);
    });
}

void TestTwoStations::StoresAConsentThatWasDeleted()
{
    BesideAnotherStation([](Hospital &hospital, const Meanwhile &meanwhile) {
        const QString consent
            = u"SELECT Surgeon, Operation, Witness FROM STATION..tbSurgicalAuthorization WHERE IDNum = ?"_s;
        const QString before = Stored(hospital, consent, prepared);
        frmSurgicalTreatment form(hospital.Station(), hospital.Patient(prepared), nullptr);
        Type(form, u"txtWitness"_s, u"ANA"_s);
        meanwhile([&] { hospital.Inside().Query(u"DELETE FROM STATION..tbSurgicalAuthorization"_s); });
        SignAs();
        ExpectMessage(u"has deleted this record"_s);
        ExpectReport({u"ANA"_s});
        Click(form, u"cmdButton_0"_s);
        QCOMPARE(Stored(hospital, consent, prepared), before.section(u'|', 0, 1) + u"|ANA"_s);
    });
}

void TestTwoStations::DeletesNoConsentUnseen()
{
    BesideAnotherStation([](Hospital &hospital, const Meanwhile &meanwhile) {
        const QString operation = u"SELECT Operation FROM STATION..tbSurgicalAuthorization WHERE IDNum = ?"_s;
        frmSurgicalTreatment form(hospital.Station(), hospital.Patient(prepared), nullptr);
        meanwhile(
            [&] { hospital.Inside().Query(u"UPDATE STATION..tbSurgicalAuthorization SET Operation = 'RIGHT LEG'"_s); });
        ExpectMessage(u"Are you sure you want to delete"_s);
        ExpectMessage(u"RIGHT LEG\n\nDelete it all the same?"_s, Answer::No);
        Click(form, u"cmdButton_2"_s);
        QCOMPARE(Stored(hospital, operation, prepared), u"RIGHT LEG"_s);
        ExpectMessage(u"Are you sure you want to delete"_s);
        ExpectMessage(u"RIGHT LEG"_s);
        ExpectMessage(u"record deleted."_s);
        Click(form, u"cmdButton_2"_s);
        QCOMPARE(Stored(hospital, operation, prepared), QString());
    });
}

void TestTwoStations::DeletesNoVitalSignUnseen()
{
    BesideAnotherStation([](Hospital &hospital, const Meanwhile &meanwhile) {
        VitalSignsPage page(hospital.Station(), hospital.Patient(admission), ChartPage::Editable, nullptr);
        page.Load();
        const QString before = hospital.Value(u"SELECT COUNT(*) FROM STATION..tbNurseVitalSigns"_s);
        meanwhile([&] { hospital.Inside().Query(u"UPDATE STATION..tbNurseVitalSigns SET TEMPERATURE = '40.2'"_s); });
        ExpectMessage(u"Are you sure to delete this patient's vital signs?"_s);
        SignAs();
        ExpectMessage(u"Temperature: 40.2"_s, Answer::No);
        Click(page, u"cmdDeleteVitalSign"_s);
        QCOMPARE(hospital.Value(u"SELECT COUNT(*) FROM STATION..tbNurseVitalSigns"_s), before);
    });
}

// Yes and No are one answer
void TestTwoStations::AnswersAChecklist()
{
    const QString letters = u"SELECT LEFT(YesNo, 12), Operation FROM STATION..tbNursePreOp WHERE IDNum = ?"_s;
    const auto answer = [](Hospital &hospital, const QString &first) {
        hospital.Inside().Query(
            u"UPDATE STATION..tbNursePreOp SET Operation = 'HERNIA', YesNo = ? + SUBSTRING(YesNo, 13, 200)"_s, first);
    };
    BesideAnotherStation([&](Hospital &hospital, const Meanwhile &meanwhile) {
        answer(hospital, u":;N:;N:;N:;N"_s);
        frmNursePreopChecklist form(hospital.Station(), hospital.Patient(prepared), nullptr);
        Click(form, u"optYesNo_0"_s);
        meanwhile([&] { answer(hospital, u":;N:;Y:;Y:;N"_s); });
        SignAs();
        ExpectMessage(u"Answer: 1. Consent for Operation Signed No"_s, Answer::No);
        Click(form, u"Command1_1"_s);
        QCOMPARE(Stored(hospital, letters, prepared), u":;N:;Y:;Y:;N|HERNIA"_s);
        SignAs();
        ExpectMessage(u"Answer: 1. Consent for Operation Signed No"_s);
        ExpectMessage(u"successfully saved"_s);
        Click(form, u"Command1_1"_s);
        QCOMPARE(Stored(hospital, letters, prepared), u":;Y:;N:;Y:;N|HERNIA"_s);
    });
}

void TestTwoStations::SavesTheFluidsOfAShift()
{
    BesideAnotherStation([](Hospital &hospital, const Meanwhile &meanwhile) {
        frmFluid form(hospital.Station(), hospital.Patient(admission), nullptr);
        Type(form, u"txtOral_0"_s, u"200"_s);
        meanwhile([&] {
            hospital.Inside().Query(u"INSERT INTO STATION..tbNurseFluid (IDNum, DateEntered, Shift, Urine) "
                                    "VALUES (?, CONVERT(varchar(10), GETDATE(), 101), '0', '150')"_s,
                                    admission);
        });
        SignAs();
        ExpectMessage(u"Record updated."_s);
        Click(form, u"cmdSave_0"_s);
        QCOMPARE(StoredRows(hospital,
                            u"SELECT Oral, Urine FROM STATION..tbNurseFluid WHERE IDNum = ? AND Shift = '0' AND "
                            "DateEntered = CONVERT(varchar(10), GETDATE(), 101)"_s,
                            admission),
                 QStringList(u"200|150"_s));
        QCOMPARE(TextOf(form, u"txtUrine_0"_s), u"150"_s);
    });
}

void TestTwoStations::EntersAGlucose()
{
    BesideAnotherStation([](Hospital &hospital, const Meanwhile &meanwhile) {
        frmCBGResult window(hospital.Station(), hospital.Patient(admission), u"CBG1"_s, nullptr);
        Type(window, u"txtRemarks"_s, u"Left hand"_s);
        meanwhile([&] {
            hospital.Inside().Query(
                u"INSERT INTO STATION..tbGlucoseResult (IDNo, RefNo, Result) VALUES (?, 'CBG1', '42')"_s, admission);
        });
        SignAs();
        ExpectMessage(u"Result successfully saved."_s);
        Click(window, u"cmdSave"_s);
        QCOMPARE(Stored(hospital, u"SELECT Result, Remarks FROM STATION..tbGlucoseResult WHERE RefNo = 'CBG1'"_s),
                 u"42|Left hand"_s);
    });
}

void TestTwoStations::CorrectsAVitalSign()
{
    BesideAnotherStation([](Hospital &hospital, const Meanwhile &meanwhile) {
        hospital.Inside().Query(u"DELETE FROM STATION..tbNurseVitalSigns"_s);
        hospital.Inside().Query(
            u"INSERT INTO STATION..tbNurseVitalSigns (IDNUM, TRANSDATE, BP, TEMPERATURE, PULSERATE, RESPRATE, O2Sat, "
            "NInitial, Protocol, ProcItemID) VALUES (?, GETDATE(), '120/80', '37', '80', '20', '98', 'NURSE1', "
            "'Every 4 hours', '4')"_s,
            admission);
        VitalSignsPage page(hospital.Station(), hospital.Patient(admission), ChartPage::Editable, nullptr);
        page.Load();
        Click(page, u"cmdEditVitalSigns"_s);
        Type(page, u"txtBloodPressure_0"_s, u"121"_s);
        meanwhile([&] { hospital.Inside().Query(u"UPDATE STATION..tbNurseVitalSigns SET TEMPERATURE = '39.5'"_s); });
        SignAs();
        Click(page, u"cmdSaveVitalSign"_s);
        QCOMPARE(StoredRows(hospital, u"SELECT BP, TEMPERATURE FROM STATION..tbNurseVitalSigns"_s),
                 QStringList(u"121/80|39.5"_s));
    });
}

void TestTwoStations::CorrectsANote()
{
    BesideAnotherStation([](Hospital &hospital, const Meanwhile &meanwhile) {
        const QString note = u"SELECT Notes FROM STATION..tbNurseNotes"_s;
        hospital.Inside().Query(u"DELETE FROM STATION..tbNurseNotes"_s);
        hospital.Inside().Query(
            u"INSERT INTO STATION..tbNurseNotes (IDNum, Transdate, Dayshift, Notes, UserID, StationID) "
            "VALUES (?, GETDATE(), '6AM-2PM', 'Slept well.', 'NURSE1', '3W')"_s,
            admission);
        NursesNotesPage page(hospital.Station(), hospital.Patient(admission), ChartPage::Editable, nullptr);
        page.Load();
        Find<QTabWidget>(page, u"SSNotebookNotes"_s).setCurrentIndex(1);
        ClickRow(page, u"mshflexPrevNotes"_s, 0);
        QTest::qWait(1);
        SignAs();
        Click(page, u"cmdSaveNotes_1"_s);
        Type(page, u"txtPrevNotes"_s, u"Slept badly."_s);
        meanwhile([&] { hospital.Inside().Query(u"UPDATE STATION..tbNurseNotes SET Notes = 'Fell at 3 AM.'"_s); });
        ExpectMessage(u"Note: Fell at 3 AM."_s, Answer::No);
        Click(page, u"cmdSaveNotes_2"_s);
        QCOMPARE(hospital.Value(note), u"Fell at 3 AM."_s);
        QCOMPARE(TextOf(page, u"txtPrevNotes"_s), u"Slept badly."_s);
    });
}

void TestTwoStations::RecordsALeaving()
{
    BesideAnotherStation([](Hospital &hospital, const Meanwhile &meanwhile) {
        hospital.Inside().Query(
            u"INSERT INTO STATION..tbNurseHAMA (IDNum, Relative, Witness, [Date], [Time], ReasonHAMA) "
            "VALUES (?, 'ANA', 'BEN', '11/18/2026', '01:00:00 PM', 'No money')"_s,
            admission);
        frmHAMA window(hospital.Station(), hospital.Patient(admission), nullptr);
        Type(window, u"txtWitness"_s, u"CARL"_s);
        meanwhile([&] {
            hospital.Inside().Query(u"UPDATE STATION..tbNurseHAMA SET Relative = 'DINA', [Time] = '02:00:00 PM'"_s);
        });
        SignAs();
        ExpectMessage(u"successfully recorded"_s);
        Click(window, u"cmdButton_0"_s);
        QCOMPARE(Stored(hospital, u"SELECT Relative, Witness, [Time] FROM STATION..tbNurseHAMA WHERE IDNum = ?"_s,
                        admission),
                 u"DINA|CARL|02:00:00 PM"_s);
    });
}

void TestTwoStations::GivesARight()
{
    BesideAnotherStation([](Hospital &hospital, const Meanwhile &meanwhile) {
        const auto setRights = [&](const QString &held) {
            hospital.Inside().Query(
                u"UPDATE STATION..tbNurseUserRights SET EmployeeRights = ? WHERE EmployeeID = 'STUDENT1'"_s, held);
        };
        setRights(u"|10|29|77"_s);
        frmUserRights window(hospital.Station(), nullptr);
        Type(window, u"txtSearch"_s, u"pineda"_s);
        Press(window, Qt::Key_Return);
        auto &rights = Find<ListGrid>(window, u"lstRights"_s);
        rights.SetCurrentRow(0);
        QTest::keyClick(&rights, Qt::Key_Space);
        meanwhile([&] { setRights(u"|10|78"_s); });    // the right of a supervisor is withdrawn
        ExpectMessage(u"were saved."_s);
        Click(window, u"cmdSave"_s);
        QCOMPARE(
            hospital.Value(u"SELECT EmployeeRights FROM STATION..tbNurseUserRights WHERE EmployeeID = 'STUDENT1'"_s),
            u"|10|78|1"_s);
    });
}

void TestTwoStations::ChangesASetting()
{
    BesideAnotherStation([](Hospital &hospital, const Meanwhile &meanwhile) {
        hospital.Set(u"SystolicMax"_s, u"250"_s);
        hospital.Set(u"DiastolicMin"_s, u"40"_s);
        frmControlPanel window(hospital.Station(), nullptr);
        auto &table = Find<QTableWidget>(window, u"tblSettings"_s);
        const auto enter = [&](const QString &setting, const QString &value) {
            table.item(table.findItems(setting, Qt::MatchExactly).first()->row(), 1)->setText(value);
        };
        enter(u"SystolicMax"_s, u"260"_s);
        enter(u"DiastolicMin"_s, u"45"_s);
        meanwhile([&] {
            hospital.Inside().Query(u"UPDATE STATION..tbNurseSetup SET value = '35' WHERE Field = 'DiastolicMin'"_s);
        });
        ExpectMessage(u"DiastolicMin: 35"_s, Answer::No);
        Click(window, u"cmdSave"_s);
        ExpectMessage(u"DiastolicMin: 35"_s);
        ExpectMessage(u"The settings were saved."_s);
        Click(window, u"cmdSave"_s);
        QCOMPARE(hospital.Value(u"SELECT value FROM STATION..tbNurseSetup WHERE Field = 'SystolicMax'"_s), u"260"_s);
        QCOMPARE(hospital.Value(u"SELECT value FROM STATION..tbNurseSetup WHERE Field = 'DiastolicMin'"_s), u"45"_s);
    });
}

void TestTwoStations::ChangesTheStatusOfARoom()
{
    BesideAnotherStation([](Hospital &hospital, const Meanwhile &meanwhile) {
        const auto set = [&](const QString &status) {
            hospital.Inside().Query(u"UPDATE BUILD_FILE..tbCoRoom SET RoomStatusID = ? WHERE RoomID = '314'"_s, status);
        };
        const auto stored
            = [&] { return hospital.Value(u"SELECT RoomStatusID FROM BUILD_FILE..tbCoRoom WHERE RoomID = '314'"_s); };
        const auto update = [&](frmUpdateRoom &window) {
            SignAs();
            Click(window, u"cmdOption"_s);
        };
        set(u"3"_s);
        frmUpdateRoom window(hospital.Station(), FindRoom(hospital.Station(), u"314"_s), nullptr);
        frmUpdateRoom untouched(hospital.Station(), FindRoom(hospital.Station(), u"314"_s), nullptr);
        auto &status = Find<QComboBox>(window, u"cboStatus"_s);
        status.setCurrentIndex(status.findData(u"1"_s));
        meanwhile([&] { set(u"5"_s); });
        ExpectMessage(u"Status: Defective"_s, Answer::No);
        update(window);
        QCOMPARE(stored(), u"5"_s);
        ExpectMessage(u"It was left so."_s);
        update(untouched);
        QCOMPARE(stored(), u"5"_s);
    });
}

void TestTwoStations::AnswersADoctorsOrder()
{
    BesideAnotherStation([](Hospital &hospital, const Meanwhile &meanwhile) {
        const QString note = u"SELECT NurseID + ': ' + NurseNote FROM DOCTORS..DOC_ORDERS WHERE IDNum = '%1'"_s.arg(
            Trial::DropletIsolation);
        const Result orders = GetDoctorOrders(hospital.Station());
        int row = 0;
        while (orders[row].Trimmed(DoctorOrderColumn::AdmNum) != Trial::DropletIsolation)
            ++row;
        frmDocCompliance window(hospital.Station(), orders[row], nullptr);
        Click(window, u"cmdInput_2"_s);
        Type(window, u"txtNurseCompliance"_s, u"O2 at 2 L"_s);
        meanwhile([&] {
            hospital.Inside().Query(
                u"UPDATE DOCTORS..DOC_ORDERS SET NurseNote = 'O2 at 4 L', NurseID = 'NURSE2' WHERE IDNum = ?"_s,
                Trial::DropletIsolation);
        });
        ExpectMessage(u"Please verify that the text entered are true and correct."_s);
        SignAs(u"NURSE1"_s);
        ExpectMessage(u"Compliance: O2 at 4 L"_s);
        ExpectMessage(u"Nurse Notes Successfuly Saved!"_s);
        Click(window, u"cmdInput_1"_s);
        QCOMPARE(hospital.Value(note), u"NURSE1: O2 at 2 L"_s);
    });
}

void TestTwoStations::RevokesNoOtherHemodialysis()
{
    BesideAnotherStation([](Hospital &hospital, const Meanwhile &meanwhile) {
        hospital.Inside().Query(
            u"INSERT INTO HEMODIALYSIS..tbHemo_Communication (HospNum, IDNum, Ward, RoomID, Transdate, DialysisDate, "
            "Treatment, Priority, RecordStatus) VALUES ('410017', ?, '3W', '301', GETDATE(), '11/19/2026', '0', '0', '')"_s,
            admission);
        frmNotificationforHemodialysis window(hospital.Station(), hospital.Patient(admission), nullptr);
        Click(window, u"cmdList"_s);
        auto &list = Find<ListGrid>(window, u"mshflexLsitHemodialysis"_s);
        QTRY_COMPARE(list.visibleRegion().boundingRect().height(), list.height());
        meanwhile([&] {    // revoked, and sent anew
            hospital.Inside().Query(u"UPDATE HEMODIALYSIS..tbHemo_Communication "
                                    "SET Transdate = DATEADD(minute, 1, GETDATE()) WHERE IDNum = ?"_s,
                                    admission);
        });
        ExpectMessage(u"Are you sure you want to revoke this request?"_s);
        SignAs();
        ExpectMessage(u"Nothing was revoked."_s);
        Choose(window, u"mshflexLsitHemodialysis"_s, 0);
        QCOMPARE(Stored(hospital, u"SELECT RecordStatus FROM HEMODIALYSIS..tbHemo_Communication WHERE IDNum = ?"_s,
                        admission),
                 QString());
    });
}

void TestTwoStations::CorrectsACatheterisation()
{
    const QString listed = u"2600039"_s;
    const QString request
        = u"SELECT ScheduleDate, ProcedureName, Remarks FROM SCHEDULE..tbCLSchedule WHERE IDNum = ?"_s;
    BesideAnotherStation([&](Hospital &hospital, const Meanwhile &meanwhile) {
        frmCathlabSched window(hospital.Station(), hospital.Patient(admission), nullptr);
        Choose(window, u"grdPending"_s, 0);
        Click(window, u"cmdEdit"_s);
        QCOMPARE(TextOf(window, u"txtID"_s), listed);
        Type(window, u"txtRemarks"_s, u"No contrast"_s);
        meanwhile([&] {
            hospital.Inside().Query(
                u"UPDATE SCHEDULE..tbCLSchedule SET ScheduleDate = '03/04/2031 02:05 PM', ProcedureName = 'LEFT LEG' "
                "WHERE IDNum = ?"_s,
                listed);
        });
        SignAs();
        ExpectMessage(u"Successfully updated schedule request."_s);
        Click(window, u"cmdSaveReq"_s);
        QCOMPARE(Stored(hospital, request, listed), u"03/04/2031 02:05:00 PM|LEFT LEG|No contrast"_s);
    });
}

// Each count stands by itself
void TestTwoStations::CountsInTheTally()
{
    BesideAnotherStation([](Hospital &hospital, const Meanwhile &meanwhile) {
        const auto setTally = [&](const QString &counts) {
            hospital.Inside().Query(u"DELETE FROM STATION..tbSupervisorActivities"_s);
            hospital.Inside().Query(u"INSERT INTO STATION..tbSupervisorActivities (Value, SupervisorShift1, Date) "
                                    "VALUES (?, 'ANA', CONVERT(varchar(10), GETDATE(), 101))"_s,
                                    counts);
        };
        setTally(u"Rounds:1:::|Transfers:::1:|"_s);
        frmDailyMonitoring window(hospital.Station(), nullptr);
        ClickCell(window, u"grdActivities"_s, 0, 2);
        TypeKeys(window, u"5\n"_s);
        meanwhile([&] { setTally(u"Rounds:2:::|Transfers:::3:|Falls:1:::|"_s); });
        SignAs();
        ExpectMessage(u"Successfully saved activity record."_s);
        Click(window, u"cmdSave"_s);
        QCOMPARE(Stored(hospital, u"SELECT Value, SupervisorShift1 FROM STATION..tbSupervisorActivities"_s),
                 u"Rounds:2:5::|Transfers:::3:|Falls:1:::||ANA"_s);
    });
}

void TestTwoStations::CorrectsAMedicine()
{
    BesideAnotherStation([](Hospital &hospital, const Meanwhile &meanwhile) {
        frmAdministeredMeds window(hospital.Station(), hospital.Patient(Trial::WithResults), {u"NURSE1"_s, {}, {}},
                                   nullptr);
        ClickRow(window, u"mshFlexList"_s, 0);
        meanwhile([&] {
            hospital.Inside().Query(u"UPDATE STATION..tbNursePatientMedicines SET QtyFromPatient = 1 WHERE IDNum = ?"_s,
                                    Trial::WithResults);
        });
        ExpectMessage(u"correct Order Date"_s);
        SignAs(u"NURSE2"_s);
        ExpectMessage(u"Successfully Updated."_s);
        Click(window, u"cmdUpdate"_s);
        QCOMPARE(
            hospital.Row(u"SELECT QtyFromPatient FROM STATION..tbNursePatientMedicines WHERE UpdatedBy = 'NURSE2'"_s)
                .Number(0),
            1.0);
    });
}

// Some hospitals delete an order date that is not sent
void TestTwoStations::KeepsAnOrderDateThatCameMeanwhile()
{
    BesideAnotherStation([](Hospital &hospital, const Meanwhile &meanwhile) {
        hospital.Inside().Define(
            u"CREATE PROCEDURE sp_Nurse_Update_PatientMedicines @RequestNum int, @QtyFromPatient money, "
            "@OrderDate datetime, @UserID varchar(10) AS UPDATE STATION..tbNursePatientMedicines SET "
            "QtyFromPatient = @QtyFromPatient, OrderDate = @OrderDate, UpdatedBy = @UserID "
            "WHERE RequestNum = @RequestNum"_s,
            u"STATION"_s);
        hospital.Inside().Query(u"UPDATE STATION..tbNursePatientMedicines SET OrderDate = NULL"_s);
        frmAdministeredMeds window(hospital.Station(), hospital.Patient(Trial::WithResults), {u"NURSE1"_s, {}, {}},
                                   nullptr);
        ClickRow(window, u"mshFlexList"_s, 0);
        Click(window, u"chkFromPx"_s);
        TypeKeys(window, u"1"_s);
        meanwhile([&] {
            hospital.Inside().Query(u"UPDATE STATION..tbNursePatientMedicines SET OrderDate = '2026-12-24'"_s);
        });
        SignAs(u"NURSE2"_s);
        ExpectMessage(u"Successfully Updated."_s);
        Click(window, u"cmdUpdate"_s);
        QCOMPARE(Stored(hospital,
                        u"SELECT QtyFromPatient, OrderDate FROM STATION..tbNursePatientMedicines "
                        "WHERE UpdatedBy = 'NURSE2'"_s),
                 u"1|12/24/2026"_s);
    });
}

void TestTwoStations::EntersWhatIsUnused()
{
    BesideAnotherStation([](Hospital &hospital, const Meanwhile &meanwhile) {
        frmAdministeredMeds window(hospital.Station(), hospital.Patient(Trial::WithResults), {u"NURSE1"_s, {}, {}},
                                   nullptr);
        ClickRow(window, u"mshFlexList"_s, 2);    // has some left
        Click(window, u"chkUnusedEntry"_s);
        Type(window, u"txtUnused"_s, u"1"_s);
        meanwhile([&] {
            hospital.Inside().Query(u"UPDATE INVENTORY..tbInvStockcard SET QuantityRec = 2 WHERE IDNum = ?"_s,
                                    Trial::WithResults);
        });
        ExpectMessage(u"\nUnused: 2\n"_s, Answer::No);
        Click(window, u"cmdUpdateUnusedMeds"_s);
        QCOMPARE(TextOf(window, u"txtUnused"_s), u"1"_s);
        QCOMPARE(StoredRows(hospital, u"SELECT DISTINCT QuantityRec FROM INVENTORY..tbInvStockcard WHERE IDNum = ?"_s,
                            Trial::WithResults),
                 QStringList(u"2"_s));
    });
}

void TestTwoStations::CorrectsACodeBlue()
{
    BesideAnotherStation([](Hospital &hospital, const Meanwhile &meanwhile) {
        frmCodeBlue log(hospital.Station(), hospital.Patient(Trial::Expired), nullptr);
        ClickRow(log, u"grdCodeBlue"_s, 1);
        Click(log, u"cmdEdit"_s);
        Type(log, u"txtRemarks"_s, u"Revived"_s);
        meanwhile([&] {
            hospital.Inside().Query(
                u"UPDATE STATION..tbNurseCodeBlue SET EventDate = '2026-11-17 03:04:05' WHERE SequenceNo = 1"_s);
        });
        SignAs();
        ExpectMessage(u"Successfully updated record."_s);
        Click(log, u"cmdSave"_s);
        QCOMPARE(Stored(hospital,
                        u"SELECT Remarks, CONVERT(varchar(30), EventDate, 120) FROM STATION..tbNurseCodeBlue "
                        "WHERE SequenceNo = 1"_s),
                 u"Revived|2026-11-17 03:04:05"_s);
    });
}

void TestTwoStations::ChangesAMarkUp()
{
    BesideAnotherStation([](Hospital &hospital, const Meanwhile &meanwhile) {
        frmMarkupSettings window(hospital.Station(), nullptr);
        ClickRow(window, u"grdListing"_s, 1);
        Click(window, u"cmdEdit"_s);
        Click(window, u"chkActive"_s);
        meanwhile(
            [&] { hospital.Inside().Query(u"UPDATE STATION..tbNurseMarkUp SET MarkUp = 75 WHERE MarkupID = 2"_s); });
        ExpectMessage(u"Are you sure you want to save this entry?"_s);
        ExpectMessage(u"Mark up successfully saved."_s);
        Click(window, u"cmdSave"_s);
        QCOMPARE(Stored(hospital, u"SELECT MarkUp, Status FROM STATION..tbNurseMarkUp WHERE MarkupID = 2"_s),
                 u"75|I"_s);
    });
}

void TestTwoStations::WritesADischargeSheet()
{
    const QString allergies
        = u"SELECT FoodAllergy, DrugAllergy FROM STATION..tbNurseDischargeInstructions WHERE IDNum = ?"_s;
    const QString drugs = u"SELECT Drug FROM STATION..tbNurseDischargeMedications WHERE IDNum = ?"_s;
    BesideAnotherStation([&](Hospital &hospital, const Meanwhile &meanwhile) {
        frmDCRInstructionMedicationSheet sheet(hospital.Station(), SheetOpener::CaseRateOrder, Trial::WithPapers,
                                               nullptr);
        Type(sheet, u"txtFoodAllergy"_s, u"Crab"_s);
        meanwhile([&] {
            hospital.Inside().Query(
                u"UPDATE STATION..tbNurseDischargeInstructions SET DrugAllergy = 'Sulfa' WHERE IDNum = ?"_s,
                Trial::WithPapers);
            hospital.Inside().Query(
                u"DELETE FROM STATION..tbNurseDischargeMedications WHERE Drug LIKE 'PARACETAMOL%' AND IDNum = ?"_s,
                Trial::WithPapers);
        });
        SignAs();
        ExpectMessage(u"successfully saved."_s);
        Click(sheet, u"lblExit_2"_s);
        QCOMPARE(Stored(hospital, allergies, Trial::WithPapers), u"Crab|Sulfa"_s);
        const QStringList left = StoredRows(hospital, drugs, Trial::WithPapers);
        QVERIFY(!left.isEmpty() && left.filter(u"PARACETAMOL"_s).isEmpty());
    });
}

void TestTwoStations::WritesAHomeCarePlan()
{
    BesideAnotherStation([](Hospital &hospital, const Meanwhile &meanwhile) {
        hospital.Inside().Query(u"UPDATE STATION..tbNurseHomeCarePlan SET DocDate = NULL"_s);
        frmDCRInstructionMedicationSheet sheet(hospital.Station(), SheetOpener::CaseRateOrder, Trial::WithPapers,
                                               nullptr);
        sheet.show();
        ClickTab(sheet, u"tabDcr"_s, 2);
        Type(sheet, u"txtActivityLevel"_s, u"Rest"_s);
        meanwhile([&] { hospital.Inside().Query(u"UPDATE STATION..tbNurseHomeCarePlan SET Treatment = 'Inhaler'"_s); });
        SignAs();
        ExpectMessage(u"Home care plan successfully saved."_s);
        Click(sheet, u"lblHomeCare_2"_s);
        QCOMPARE(Stored(hospital,
                        u"SELECT ActivityLevel, Treatment, DocDate FROM STATION..tbNurseHomeCarePlan WHERE IDNum = ?"_s,
                        Trial::WithPapers),
                 u"Rest|Inhaler|"_s);
    });
}

// The days that are proposed for a plan are no entry of hers
void TestTwoStations::WritesTheFirstHomeCarePlan()
{
    BesideAnotherStation([](Hospital &hospital, const Meanwhile &meanwhile) {
        frmDCRInstructionMedicationSheet sheet(hospital.Station(), SheetOpener::CaseRateOrder, Trial::WithoutPapers,
                                               nullptr);
        sheet.show();
        ClickTab(sheet, u"tabDcr"_s, 2);
        Type(sheet, u"txtActivityLevel"_s, u"Rest"_s);
        meanwhile([&] {
            hospital.Inside().Query(
                u"INSERT INTO STATION..tbNurseHomeCarePlan (IDNum, Treatment, DocDate, ReceivedDate) "
                "VALUES (?, 'Inhaler', '2026-11-25', '2026-11-19')"_s,
                Trial::WithoutPapers);
        });
        SignAs();
        ExpectMessage(u"Home care plan successfully saved."_s);
        Click(sheet, u"lblHomeCare_2"_s);
        QCOMPARE(Stored(hospital,
                        u"SELECT ActivityLevel, Treatment, CONVERT(varchar(10), DocDate, 101) "
                        "FROM STATION..tbNurseHomeCarePlan WHERE IDNum = ?"_s,
                        Trial::WithoutPapers),
                 u"Rest|Inhaler|11/25/2026"_s);
    });
}

void TestTwoStations::ChangesACareTemplate()
{
    BesideAnotherStation([](Hospital &hospital, const Meanwhile &meanwhile) {
        frmHCPTemplate templates(hospital.Station(), nullptr);
        ClickRow(templates, u"MSHFlexBuild"_s, 0);
        const QString code = TextOf(templates, u"txtHCP_6"_s);
        Click(templates, u"cmdEdit"_s);
        Type(templates, u"txtHCP_3"_s, u"Call the ward"_s);
        meanwhile([&] {
            hospital.Inside().Query(
                u"UPDATE STATION..tbHCPInterpretation SET Treatment = 'Inhaler' WHERE StationID = '3W' AND Code = ?"_s,
                code);
        });
        SignAs();
        Click(templates, u"cmdSave"_s);
        QCOMPARE(
            Stored(
                hospital,
                u"SELECT Treatment, Consideration FROM STATION..tbHCPInterpretation WHERE StationID = '3W' AND Code = ?"_s,
                code),
            u"Inhaler|Call the ward"_s);
    });
}

QTEST_MAIN(TestTwoStations)
#include "TestTwoStations.moc"
