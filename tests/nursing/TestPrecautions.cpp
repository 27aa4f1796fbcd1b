#include "Hospital.h"
#include "Nurse.h"
#include "nursing/Precautions.h"
#include "nursing/frmPrecautions.h"
#include "platform/Database.h"
#include "startup/frmTransaction_UserValidation.h"

#include <QMenu>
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

namespace {

// The census's list: a marker column in front
void Fill(Hospital &hospital, ListGrid &list)
{
    list.SetColumns({{{}, 3}, {u"ADM. #"_s, 9}, {u"LastName"_s, 18}}, 1);
    list.SetRows(hospital.Station().database.Call(u"STATION..sp_Nurse_PatientList_New"_s, u"3W"_s), u"IDNum"_s);
}

QString ColorOf(const ListGrid &list, const QString &admission)
{
    for (int row = 0; row < list.Count(); ++row) {
        if (list.Text(row, 1) == admission)
            return list.model()->index(row, 0).data(Qt::BackgroundRole).value<QColor>().name();
    }
    return {};
}

}

void TestPrecautions::ColoursTheListWithOneQuestion()
{
    Hospital hospital;
    Station &station = hospital.Station();
    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatient SET PrecautionID = '9' WHERE IDNum = '2600018'"_s);
    ListGrid list;
    Fill(hospital, list);
    list.SetCurrentRow(5);
    int asked = 0;
    station.database.watch = [&](const QString &) { ++asked; };

    PaintPrecautions(station, list);
    QCOMPARE(asked, 1);
    QCOMPARE(list.CurrentRow(), 5);
    QCOMPARE(ColorOf(list, u"2600017"_s), u"#ffffff"_s);    // none stored
    QCOMPARE(ColorOf(list, u"2600027"_s), u"#ffd882"_s);    // 8575231, red in the low byte
    QCOMPARE(ColorOf(list, u"2600018"_s), u"#008080"_s);    // not in the hospital's list
    QCOMPARE(FindPrecaution(station, u"2600027"_s)->name, u"Contact Precaution"_s);

    station.settings.UseBuildPrecaution = false;
    Fill(hospital, list);
    PaintPrecautions(station, list);
    QCOMPARE(ColorOf(list, u"2600027"_s), u"#0000ff"_s);
    QCOMPARE(ColorOf(list, u"2600018"_s), QColor().name());
    QCOMPARE(FindPrecaution(station, u"2600027"_s)->name, u"Droplet Precaution"_s);
    QVERIFY(!FindPrecaution(station, u"2600018"_s));

    station.settings.EnableNewPrecaution = false;
    Fill(hospital, list);
    asked = 0;
    PaintPrecautions(station, list);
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
    QCOMPARE(offered(), u"1 Standard Precaution|2 Contact Precaution|3 Droplet Precaution|4 Airborne Precaution|5 Protective Environment"_s);
    hospital.Inside().Query(u"UPDATE BUILD_FILE..tbCoPrecautions SET Status = 'X'"_s);
    QCOMPARE(offered(), u"closed"_s);

    station.settings.UseBuildPrecaution = false;
    station.settings.SiteCode = u"DAQ"_s;
    QCOMPARE(offered(), u"1 Standard Precaution (Regular/White)|2 Droplet Precaution(Yellow)|3 Contact Precaution (Green)|"
                        "4 Airborne Precaution (Red)|5 Protective Environment(Pink)"_s);
    station.settings.EnableNewPrecaution = false;
    QCOMPARE(offered(), u"closed"_s);
}

void TestPrecautions::MarksThePickedPatient()
{
    Hospital hospital;
    Station &station = hospital.Station();
    hospital.Inside().Query(u"INSERT INTO PATIENT_DATA..tbOutPatient (IDNum, HospNum, AdmDate, ERNum) VALUES ('77001B', '410019', GETDATE(), 'E1')"_s);
    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatient SET OPDIDNum = '77001B' WHERE IDNum = '2600019'"_s);
    ListGrid census;
    Fill(hospital, census);
    const Row patient = census.Record(2);
    const auto mark = [&](const QString &category) {
        WhenAsked<frmTransaction_UserValidation>([&](QWidget &dialog) {
            census.SetCurrentRow(7);    // the list reloads behind the login
            LogInAs(u"NURSE2"_s)(dialog);
        });
        ExpectMessage(u"Precaution successfully updated for patient CARIÑO, SOLEDAD MENDOZA."_s);
        SetPrecaution(station, &census, patient, category);
    };
    const auto stored = [&hospital] {
        return hospital.Value(u"SELECT p.PrecautionID + '/' + o.PrecautionID + '/' + l.Remarks + '/' + l.UserID FROM PATIENT_DATA..tbPatient p "
                              "INNER JOIN PATIENT_DATA..tbOutPatient o ON o.IDNum = p.OPDIDNum "
                              "INNER JOIN STATION..tbStationLogs l ON l.Idnum = p.IDNum ORDER BY l.Transdate DESC"_s);
    };
    mark(u"4"_s);
    QCOMPARE(stored(), u"4/4/UPDATE PRECAUTION: 4/NURSE2"_s);

    // The mark stands when its copy fails, and the nurse reads that
    station.database.watch = [](const QString &statement) {
        if (statement.contains(u"tbOutPatient"))
            throw DatabaseError(DatabaseError::Statement, u"The cable was pulled."_s);
    };
    WhenAsked<frmTransaction_UserValidation>(LogInAs(u"NURSE2"_s));
    ExpectMessage(u"The precaution was saved, but not for the emergency visit.\nThe cable was pulled."_s);
    QVERIFY(SetPrecaution(station, &census, patient, u"5"_s));
    station.database.watch = nullptr;
    QCOMPARE(hospital.Value(u"SELECT PrecautionID FROM PATIENT_DATA..tbPatient WHERE IDNum = '2600019'"_s), u"5"_s);

    station.settings.UseBuildPrecaution = false;
    mark(u"2"_s);
    QCOMPARE(hospital.Value(u"SELECT PrecautionID FROM PATIENT_DATA..tbOutPatient WHERE IDNum = '77001B'"_s), u"4"_s);
}

void TestPrecautions::KeepsTheNote_data()
{
    QTest::addColumn<QString>("admission");
    QTest::addColumn<QString>("table");
    QTest::addRow("in-patient") << u"2600027"_s << u"tbPatientHistory"_s;
    QTest::addRow("out-patient") << u"77001B"_s << u"tbOutpatientHistory"_s;
}

void TestPrecautions::KeepsTheNote()
{
    QFETCH(QString, admission);
    QFETCH(QString, table);
    Hospital hospital;
    hospital.Inside().Query(u"INSERT INTO PATIENT_DATA..tbOutPatient (IDNum, HospNum, AdmDate) VALUES ('77001B', '410019', GETDATE())"_s);
    hospital.Inside().Query(u"INSERT INTO PATIENT_DATA..tbOutpatientHistory (IDNum, Precautions) VALUES ('77001B', 'Gown')"_s);
    const Patient patient = hospital.Patient(admission);
    frmPrecautions window(hospital.Station(), patient, nullptr);
    QVERIFY(TextOf(window, u"txtPrecautions"_s).startsWith(u"Gown"));
    Click(window, u"cmdBtn_1"_s);
    Type(window, u"txtPrecautions"_s, u"Doctor's own gown\nMask"_s);
    ExpectMessage(u"Do you want to continue?"_s, false);
    Click(window, u"cmdBtn_1"_s);
    ProveSave(hospital, window, [&] {
        ExpectMessage(u"You are about to save the changes made."_s);
        WhenAsked<frmTransaction_UserValidation>(LogInAs(u"NURSE1"_s));
        ExpectMessage(u"Successfully updated precautions for the patient."_s);
        Click(window, u"cmdBtn_1"_s);
    });
    QCOMPARE(GetPrecautions(hospital.Station(), patient), u"Doctor's own gown\nMask"_s);

    frmPrecautions second(hospital.Station(), patient, nullptr);
    hospital.Inside().Query(u"DELETE FROM PATIENT_DATA..%1"_s.arg(table));
    Click(second, u"cmdBtn_1"_s);
    ExpectMessage(u"Do you want to continue?"_s);
    WhenAsked<frmTransaction_UserValidation>(LogInAs(u"NURSE1"_s));
    ExpectMessage(u"Nothing was saved."_s);
    Click(second, u"cmdBtn_1"_s);
    QVERIFY(second.isVisible());
}

QTEST_MAIN(TestPrecautions)
#include "TestPrecautions.moc"
