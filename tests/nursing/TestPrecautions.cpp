#include "AtCommit.h"
#include "FailOn.h"
#include "Hospital.h"
#include "Nurse.h"
#include "SignAs.h"
#include "Stored.h"
#include "nursing/PrecautionMenu.h"
#include "nursing/Precautions.h"
#include "nursing/frmPrecautions.h"
#include "platform/database/Database.h"

#include <QMenu>
#include <QPlainTextEdit>
#include <QTest>

class TestPrecautions : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }
    void ColoursTheListWithOneQuestion();
    void OffersTheHospitalsCategories();
    void MarksThePickedPatient();
    void KeepsTheNote_data();
    void KeepsTheNote();
};

void TestPrecautions::ColoursTheListWithOneQuestion()
{
    Hospital hospital;
    Station &station = hospital.Station();
    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatient SET PrecautionID = '9' WHERE IDNum = ?"_s,
                            Trial::CashBasis);
    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatient SET PrecautionID = '' WHERE IDNum = ?"_s,
                            Trial::ForDischarge);
    const QStringList admissions{Trial::Ordinary, Trial::ForDischarge, Trial::CashBasis, Trial::ContactIsolation};
    int asked = 0;
    station.database.watch = [&](const QString &) { ++asked; };

    auto found = FindPrecautions(station, admissions);
    QCOMPARE(asked, 1);
    QCOMPARE(found[Trial::Ordinary].color.name(), u"#ffffff"_s);    // none stored
    QCOMPARE(found[Trial::ForDischarge].name, u"Standard Precaution"_s);
    QCOMPARE(found[Trial::ContactIsolation].color.name(), u"#ffd882"_s);    // 8575231, red in the low byte
    QCOMPARE(found[Trial::CashBasis].color.name(), u"#008080"_s);           // not in the hospital's list
    QCOMPARE(FindPrecaution(station, Trial::ContactIsolation)->name, u"Contact Precaution"_s);

    station.settings.UseBuildPrecaution = false;
    found = FindPrecautions(station, admissions);
    QCOMPARE(found[Trial::ContactIsolation].color.name(), u"#0000ff"_s);
    QVERIFY(!found.contains(Trial::CashBasis));
    QCOMPARE(FindPrecaution(station, Trial::ContactIsolation)->name, u"Droplet Precaution"_s);
    QCOMPARE(FindPrecaution(station, Trial::CashBasis)->name, u"Category 9"_s);

    station.settings.EnableNewPrecaution = false;
    asked = 0;
    QVERIFY(FindPrecautions(station, admissions).isEmpty());
    QCOMPARE(asked, 0);
}

void TestPrecautions::OffersTheHospitalsCategories()
{
    Hospital hospital;
    Station &station = hospital.Station();
    const auto offered = [&station] {
        QMenu popup;
        const QMenu *menu = AddPrecautionMenu(station, popup);
        QStringList commands;
        for (const QAction *command : menu->actions())
            commands.append(command->data().toString() + u' ' + command->text());
        return menu->isEnabled() ? commands.join(u'|') : u"closed"_s;
    };
    QCOMPARE(offered(),
             u"1 Standard Precaution|2 Contact Precaution|3 Droplet Precaution|4 Airborne Precaution|5 Protective "
             "Environment"_s);
    hospital.Inside().Query(u"UPDATE BUILD_FILE..tbCoPrecautions SET Status = 'X'"_s);
    QCOMPARE(offered(), u"closed"_s);

    station.settings.UseBuildPrecaution = false;
    hospital.SetSite(Site::DAQ);
    QCOMPARE(offered(),
             u"1 Standard Precaution (Regular/White)|2 Droplet Precaution(Yellow)|3 Contact Precaution (Green)|"
             "4 Airborne Precaution (Red)|5 Protective Environment(Pink)"_s);
    station.settings.EnableNewPrecaution = false;
    QCOMPARE(offered(), u"closed"_s);
}

void TestPrecautions::MarksThePickedPatient()
{
    Hospital hospital;
    Station &station = hospital.Station();
    hospital.Inside().Query(
        u"INSERT INTO PATIENT_DATA..tbOutPatient (IDNum, HospNum, AdmDate, ERNum) VALUES ('77001B', '410019', "
        "GETDATE(), 'E1')"_s);
    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatient SET OPDIDNum = '77001B' WHERE IDNum = ?"_s,
                            Trial::ForDischarge);
    QWidget census;
    const Patient patient = hospital.Patient(Trial::ForDischarge);
    const auto mark = [&](const QString &category) {
        SignAs(u"NURSE2"_s);
        ExpectMessage(u"Precaution successfully updated for patient CARIÑO, SOLEDAD MENDOZA: "_s);
        SetPrecaution(station, &census, patient, category);
    };
    const auto stored = [&hospital] {
        return hospital.Value(u"SELECT p.PrecautionID + '/' + o.PrecautionID + '/' + l.Remarks + '/' + l.UserID FROM "
                              "PATIENT_DATA..tbPatient p "
                              "INNER JOIN PATIENT_DATA..tbOutPatient o ON o.IDNum = p.OPDIDNum "
                              "INNER JOIN STATION..tbStationLogs l ON l.Idnum = p.IDNum ORDER BY l.Transdate DESC"_s);
    };
    mark(u"4"_s);
    QCOMPARE(stored(), u"4/4/UPDATE PRECAUTION: 4/NURSE2"_s);

    // Another station isolates him while she signs
    ChangeAtCommit(hospital, u"UPDATE PATIENT_DATA..tbPatient SET PrecautionID = '3'"_s);
    SignAs(u"NURSE2"_s);
    ExpectMessage(u"Precaution: Droplet Precaution"_s, Answer::No);
    SetPrecaution(station, &census, patient, u"1"_s);
    station.database.watch = nullptr;
    QCOMPARE(GetPrecautionCategory(station, Trial::ForDischarge), u"3"_s);

    // The mark stands when its copy fails, and the nurse reads that
    FailOn(station, u"tbOutPatient"_s);
    SignAs(u"NURSE2"_s);
    ExpectMessage(u"The precaution was saved, but not for the emergency visit.\n\nThe server is busy."_s);
    SetPrecaution(station, &census, patient, u"5"_s);
    station.database.watch = nullptr;
    QCOMPARE(hospital.Value(u"SELECT PrecautionID FROM PATIENT_DATA..tbPatient WHERE IDNum = ?"_s, Trial::ForDischarge),
             u"5"_s);

    station.settings.UseBuildPrecaution = false;
    FailOn(station, u"WriteStationLog"_s);    // which keeps nobody from being isolated
    mark(u"2"_s);
    QCOMPARE(GetPrecautionCategory(station, Trial::ForDischarge), u"2"_s);
    QCOMPARE(hospital.Value(u"SELECT PrecautionID FROM PATIENT_DATA..tbOutPatient WHERE IDNum = '77001B'"_s), u"4"_s);
}

void TestPrecautions::KeepsTheNote_data()
{
    QTest::addColumn<QString>("admission");
    QTest::addColumn<QString>("table");
    QTest::addRow("in-patient") << Trial::ContactIsolation << u"tbPatientHistory"_s;
    QTest::addRow("out-patient") << u"77001B"_s << u"tbOutpatientHistory"_s;
}

void TestPrecautions::KeepsTheNote()
{
    QFETCH(QString, admission);
    QFETCH(QString, table);
    Hospital hospital;
    hospital.Inside().Query(
        u"INSERT INTO PATIENT_DATA..tbOutPatient (IDNum, HospNum, AdmDate) VALUES ('77001B', '410019', GETDATE())"_s);
    hospital.Inside().Query(
        u"INSERT INTO PATIENT_DATA..tbOutpatientHistory (IDNum, Precautions) VALUES ('77001B', 'Gown')"_s);
    const Patient patient = hospital.Patient(admission);
    frmPrecautions window(hospital.Station(), patient, nullptr);
    QVERIFY(TextOf(window, u"txtPrecautions"_s).startsWith(u"Gown"));
    TypeKeys(window, u"wash hands"_s);    // words begin the edit
    QCOMPARE(TextOf(window, u"txtPrecautions"_s).right(11), u" wash hands"_s);
    Type(window, u"txtPrecautions"_s, u"Doctor's own gown\nMask"_s);
    ExpectMessage(u"Do you want to continue?"_s, Answer::No);
    Click(window, u"cmdBtn_1"_s);
    ProveSave(hospital, window, [&] {
        ExpectMessage(u"You are about to save the changes made."_s);
        SignAs(u"NURSE2"_s);
        ExpectMessage(u"Successfully updated precautions for the patient."_s);
        Click(window, u"cmdBtn_1"_s);
    });
    QCOMPARE(GetPrecautions(hospital.Station(), patient), u"Doctor's own gown\r\nMask"_s);
    QCOMPARE(
        Stored(hospital,
               u"SELECT Idnum, UserID FROM STATION..tbStationLogs WHERE Remarks LIKE 'UPDATE PRECAUTIONS: Doc%'"_s),
        admission + u"|NURSE2"_s);

    frmPrecautions marked(hospital.Station(), patient, nullptr);
    QVERIFY(marked.findChild<QPlainTextEdit *>(u"txtPrecautions"_s)->find(u"own"_s));    // as by a double-click
    TypeKeys(marked, u"new"_s);
    QCOMPARE(TextOf(marked, u"txtPrecautions"_s), u"Doctor's new gown\nMask"_s);

    frmPrecautions second(hospital.Station(), patient, nullptr);
    hospital.Inside().Query(u"DELETE FROM PATIENT_DATA..%1"_s.arg(table));
    Click(second, u"cmdBtn_1"_s);
    ExpectMessage(u"Do you want to continue?"_s);
    SignAs();
    hospital.Inside().Query(u"DELETE FROM STATION..tbNurseErrLog"_s);
    ExpectMessage(u"Nothing was saved."_s);
    Click(second, u"cmdBtn_1"_s);
    QVERIFY(!hospital.Inside().Exists(u"SELECT 1 FROM STATION..tbNurseErrLog"_s));    // nothing for the IT department
    QVERIFY(second.isVisible());
}

QTEST_MAIN(TestPrecautions)
#include "TestPrecautions.moc"
