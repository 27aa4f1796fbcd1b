#include "Hospital.h"
#include "Nurse.h"
#include "Paper.h"
#include "admin/frmControlPanel.h"
#include "admin/frmUserRights.h"
#include "data/Rights.h"
#include "startup/frmDebug.h"
#include "startup/frmUserLogs.h"

#include <QTableWidget>
#include <QTest>

class TestAdministration : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }

    void SettingsOutliveAFailedRead();
    void RightsAreSavedWhole();
    void ATypedNameGivesNobodyElseARight();
    void AnotherEmployeeAsksBeforeRightsAreDropped();
    void SettingsAreSavedWhole();
    void TheTrialHospitalHasEverything();
    void ShowsTheStationsActivity();
    void TheValueThatWasFoundIsTypedInto();
    void RefusesASettingThatCouldNotBeLoaded();
    void TheCutOffIsATimeOfDayOrNothing();
    void AnOddSetupValueKeepsTheDefault();
};

namespace {

QTableWidgetItem *ValueOf(QWidget &panel, const QString &setting)
{
    auto &table = Find<QTableWidget>(panel, u"tblSettings"_s);
    return table.item(table.findItems(setting, Qt::MatchExactly).first()->row(), 1);
}

}

void TestAdministration::SettingsOutliveAFailedRead()
{
    Hospital hospital;
    Station &station = hospital.Station();
    QVERIFY(station.settings.RequireHtWt);
    QVERIFY(station.settings.NoRequestingAfterFinalNotice);
    QCOMPARE(station.settings.MaxRespiratoryRate, 50);
    QCOMPARE(station.settings.NurseNotifyRevokedNote,
             u"Call the department before you send a revoked request again."_s);

    station.database.watch = [](const QString &) { throw DatabaseError(DatabaseError::Lost, u"gone"_s); };
    station.ReloadSettings();
    QVERIFY(station.settings.RequireHtWt);

    station.database.watch = nullptr;
    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbHospitalInfo SET Clientname = 'qolavir '"_s);
    hospital.Inside().Query(u"UPDATE STATION..tbNursing_Settings SET RequireHtWt = 0"_s);
    station.ReloadSettings();
    QVERIFY(!station.settings.RequireHtWt);
    QVERIFY(station.settings.IsSite(Site::QOLAVIR));
}

void TestAdministration::RightsAreSavedWhole()
{
    Hospital hospital;
    hospital.Inside().Query(
        u"UPDATE STATION..tbNurseUserRights SET EmployeeRights = '29|10| 77' WHERE EmployeeID = 'STUDENT1'; "
        "UPDATE PASSWORD..tbPasswordMain SET LastName = 'Piñeda' WHERE EmployeeID = 'STUDENT1'"_s);
    Station &station = hospital.Station();
    frmUserRights window(station, nullptr);
    Type(window, u"txtSearch"_s, u"pineda, c"_s);
    Press(window, Qt::Key_Return);

    QVERIFY(!Find(window, u"cmdSave"_s)->isEnabled());
    auto &rights = Find<ListGrid>(window, u"lstRights"_s);
    rights.setFocus();
    TypeKeys(window, u"request examinations "_s);
    ProveSave(hospital, window, [&] {
        ExpectMessage(u"The rights of Piñeda, Carlo were saved."_s);
        Click(window, u"cmdSave"_s);
    });
    QVERIFY(HasNurseRight(station, NurseRight::Request, u"student1 "_s));
    QVERIFY(!HasNurseRight(station, NurseRight::Supervisor, u"STUDENT1"_s));    // no "|" stood before the 29
    QCOMPARE(hospital.Value(u"SELECT EmployeeRights FROM STATION..tbNurseUserRights WHERE EmployeeID = 'STUDENT1'"_s),
             u"|10|77|1"_s);
}

void TestAdministration::ATypedNameGivesNobodyElseARight()
{
    Hospital hospital;
    frmUserRights window(hospital.Station(), nullptr);
    window.show();
    Type(window, u"txtSearch"_s, u"pineda"_s);
    auto &rights = Find<ListGrid>(window, u"lstRights"_s);
    rights.SetCurrentRow(0);
    QTest::keyClick(&rights, Qt::Key_Space);
    QVERIFY(!Find(window, u"cmdSave"_s)->isEnabled());
    QCOMPARE(TextOf(window, u"lblEmployee"_s), QString());

    TypeKeys(window, u"\naguilar\ncruz\n"_s);
    QCOMPARE(TextOf(window, u"lblEmployee"_s), u"Cruz, Maria"_s);

    rights.setFocus();
    TypeKeys(window, u"supervisor "_s);
    ExpectMessage(u"The rights of Cruz, Maria were saved."_s);
    Click(window, u"cmdSave"_s);
    TypeKeys(window, u"aguilar\n"_s);
    QCOMPARE(TextOf(window, u"lblEmployee"_s), u"Aguilar, Jose"_s);
}

void TestAdministration::AnotherEmployeeAsksBeforeRightsAreDropped()
{
    Hospital hospital;
    frmUserRights window(hospital.Station(), nullptr);
    ClickRow(window, u"mshUsers"_s, 1);
    const QString employee = TextOf(window, u"lblEmployee"_s);
    auto &rights = Find<ListGrid>(window, u"lstRights"_s);
    rights.SetCurrentRow(0);
    QTest::keyClick(&rights, Qt::Key_Space);
    const auto isTicked = [&] { return rights.model()->index(0, 0).data(Qt::CheckStateRole) == Qt::Checked; };
    const bool entered = isTicked();

    const QString question = u"Your entries are not saved and will be lost."_s;
    ExpectMessage(question, Answer::No);
    ClickRow(window, u"mshUsers"_s, 2);
    ExpectMessage(question, Answer::No);
    Click(window, u"cmdSearch"_s);
    QCOMPARE(TextOf(window, u"lblEmployee"_s), employee);
    QCOMPARE(Find<ListGrid>(window, u"mshUsers"_s).CurrentRow(), 1);
    QCOMPARE(isTicked(), entered);

    ExpectMessage(question);
    ClickRow(window, u"mshUsers"_s, 2);
    QVERIFY(TextOf(window, u"lblEmployee"_s) != employee);
    Press(window, Qt::Key_Escape);
    QVERIFY(!window.isVisible());
}

void TestAdministration::SettingsAreSavedWhole()
{
    Hospital hospital;
    Station &station = hospital.Station();
    QVERIFY(station.settings.IsAllowEntryOfReasonForCancellation);    // which stands in the other table
    frmControlPanel window(station, nullptr);
    ProveSave(hospital, window, [&] {
        for (const QString &setting : {u"RequireHtWt"_s, u"IsAllowEntryOfReasonForCancellation"_s})
            ValueOf(window, setting)->setCheckState(Qt::Unchecked);
        ValueOf(window, u"MaxRespiratoryRate"_s)->setText(u"60"_s);
        ExpectMessage(u"The settings were saved."_s);
        Click(window, u"cmdSave"_s);
    });
    QVERIFY(!station.settings.RequireHtWt && !station.settings.IsAllowEntryOfReasonForCancellation);
    QCOMPARE(station.settings.MaxRespiratoryRate, 60);

    QTableWidgetItem *rate = ValueOf(window, u"MaxRespiratoryRate"_s);
    rate->tableWidget()->editItem(rate);
    TypeKeys(window, u"70"_s);
    ExpectMessage(u"The settings were saved."_s);
    PressAlt(window, Qt::Key_S);
    QCOMPARE(station.settings.MaxRespiratoryRate, 70);
    rate->tableWidget()->editItem(rate);
    TypeKeys(window, u"80"_s);
    ExpectMessage(u"The settings were saved."_s);
    Click(window, u"cmdSave"_s);
    QCOMPARE(station.settings.MaxRespiratoryRate, 80);
    ExpectMessage(u"No setting was changed."_s);
    Click(window, u"cmdSave"_s);

    hospital.Inside().Query(
        u"INSERT INTO STATION..tbNurseSetup (Field, value, status) VALUES ('NurseAllowZeroOnHand', '1', '1')"_s);
    ValueOf(window, u"AllowZeroOnHand"_s)->setCheckState(Qt::Unchecked);
    ExpectMessage(u"The settings were saved."_s);
    Click(window, u"cmdSave"_s);
    QVERIFY(!station.settings.AllowZeroOnHand);

    Type(window, u"txtFind"_s, u"icd search"_s);
    const auto &table = Find<QTableWidget>(window, u"tblSettings"_s);
    QStringList found;
    for (int row = 0; row < table.rowCount(); ++row) {
        if (!table.isRowHidden(row))
            found.append(table.item(row, 0)->text());
    }
    QCOMPARE(found, QStringList(u"UseICDNurseDischarge (ICD Searching)"_s));
}

void TestAdministration::TheTrialHospitalHasEverything()
{
    Hospital hospital;
    frmDebug window(hospital.Station(), nullptr);
    auto &missing = Find<ListGrid>(window, u"mshObjects"_s);
    QVERIFY2(missing.Count() == 0, qPrintable(missing.Count() > 0 ? missing.Text(0, 0) : QString()));

    // One that a header names, one that the program calls, and one that only a component uses
    hospital.Inside().Query(
        u"DELETE FROM [sys..Routines] WHERE Name IN "
        "('RADIOLOGY..SPRADIO_ResultPrint', 'STATION..Nurse_GetNotes', 'STATION..fn_NBBPatientFilter')"_s);
    Click(window, u"cmdCheck"_s);
    QCOMPARE(missing.Count(), 3);
    QCOMPARE(missing.Text(0, 0), u"RADIOLOGY..SPRADIO_ResultPrint"_s);
    QCOMPARE(missing.Text(1, 0) + u' ' + missing.Text(2, 0), u"STATION..Nurse_GetNotes STATION..fn_NBBPatientFilter"_s);
}

void TestAdministration::ShowsTheStationsActivity()
{
    Hospital hospital;
    hospital.Inside().Query(u"DELETE FROM STATION..tbStationLogs"_s);
    hospital.Inside().Call(u"STATION..sp_Save_Station_Logs"_s, Trial::Ordinary, u"Ñ's note"_s, u"NURSE1"_s, u"3W"_s);
    hospital.Inside().Call(u"STATION..sp_Save_Station_Logs"_s, Trial::CashBasis, u"other"_s, u"NURSE1"_s, u"4E"_s);
    frmUserLogs window(hospital.Station(), nullptr);
    auto &logs = Find<ListGrid>(window, u"mshLogs"_s);
    QCOMPARE(logs.Count(), 1);
    QCOMPARE(logs.Text(0, 3), u"Ñ's note"_s);

    ExpectReport({u"NURSE1 %1 Ñ's note"_s.arg(Trial::Ordinary)}, {Trial::CashBasis});
    Click(window, u"cmdPrint"_s);

    Type(window, u"dtpFrom"_s, u"02/30/2020"_s);
    ExpectMessage(u"02/30/2020"_s);
    Click(window, u"cmdSearch"_s);
    QCOMPARE(logs.Count(), 1);

    // Other days, and no search before the print
    Type(window, u"dtpFrom"_s, u"01/05/2020"_s);
    Type(window, u"dtpTo"_s, u"01/06/2020"_s);
    ExpectReport({u"01/05/2020"_s, u"01/06/2020"_s}, {Trial::Ordinary});
    Click(window, u"cmdPrint"_s);
    Type(window, u"dtpTo"_s, u"01/04/2020"_s);
    ExpectMessage(u"Invalid dates."_s);
    Click(window, u"cmdSearch"_s);
}

void TestAdministration::TheValueThatWasFoundIsTypedInto()
{
    Hospital hospital;
    frmControlPanel window(hospital.Station(), nullptr);
    ValueOf(window, u"MaxRespiratoryRate"_s)->tableWidget()->setCurrentItem(ValueOf(window, u"BirCSlipFormat"_s));
    const QString format = ValueOf(window, u"BirCSlipFormat"_s)->text();
    TypeKeys(window, u"maxresp\t55\n"_s);
    QTRY_COMPARE(ValueOf(window, u"MaxRespiratoryRate"_s)->text(), u"55"_s);
    QCOMPARE(ValueOf(window, u"BirCSlipFormat"_s)->text(), format);
}

void TestAdministration::RefusesASettingThatCouldNotBeLoaded()
{
    Hospital hospital;
    hospital.Inside().Query(u"DELETE FROM STATION..tbNursing_Settings"_s);
    const QByteArray before = hospital.Fingerprint();
    for (const auto &[setting, text, refusal] : {
             std::tuple(u"SystolicMax"_s, u"abc"_s, u"SystolicMax takes a whole number."_s),
             {u"SystolicMax"_s, u"250.5"_s, u"SystolicMax takes a whole number."_s},
             {u"SystolicMax"_s, QString(201, u'0'), u"SystolicMax takes at most 200 characters."_s},
             {u"CashStatRate"_s, u"10%"_s, u"CashStatRate takes a number."_s},
             {u"CutoffClearanceTime"_s, u"25:00"_s, u"takes a time of day"_s},
             {u"AssessmentMaxItems"_s, u"12"_s, u"tbNursing_Settings has no row"_s},
         }) {
        frmControlPanel window(hospital.Station(), nullptr);
        ValueOf(window, setting)->setText(text);
        ExpectMessage(refusal);
        Click(window, u"cmdSave"_s);
        QCOMPARE(ValueOf(window, setting)->text(), text);
    }

    frmControlPanel window(hospital.Station(), nullptr);
    ValueOf(window, u"SystolicMax"_s)->setText(u"3,00"_s);
    Type(window, u"txtFind"_s, u"glucose"_s);
    ExpectMessage(u"SystolicMax takes a whole number."_s);
    Click(window, u"cmdSave"_s);
    TypeKeys(window, u"250\n"_s);    // in the cell that was refused
    QTRY_COMPARE(ValueOf(window, u"SystolicMax"_s)->text(), u"250"_s);
    QCOMPARE(hospital.Fingerprint(), before);
}

void TestAdministration::TheCutOffIsATimeOfDayOrNothing()
{
    Hospital hospital;
    Station &station = hospital.Station();
    frmControlPanel window(station, nullptr);
    for (const auto &[text, time] : {std::pair(u"5:30 pm"_s, QTime(17, 30)),
                                     {u"09:15:00 AM"_s, QTime(9, 15)},
                                     {u"16:00"_s, QTime(16, 0)},
                                     {u""_s, QTime()}}) {
        ValueOf(window, u"CutoffClearanceTime"_s)->setText(text);
        ExpectMessage(u"The settings were saved."_s);
        Click(window, u"cmdSave"_s);
        QCOMPARE(station.settings.CutoffClearanceTime.time(), time);
    }
}

void TestAdministration::AnOddSetupValueKeepsTheDefault()
{
    Hospital hospital;
    for (const QString &value : {u"1"_s, u"0"_s, u""_s, u"2"_s, u"Y"_s}) {
        for (const QString &key : {u"NurseAutoLock"_s, u"NurseCheckRemoteCharges"_s})
            hospital.Set(key, value);
        QCOMPARE(hospital.Station().settings.NurseAutoLock, value == u"1");
        QCOMPARE(hospital.Station().settings.CheckRemoteCharges, value != u"0");
    }
    hospital.Set(u"SystolicMax"_s, u"abc"_s);
    QCOMPARE(hospital.Station().settings.SystolicMax, 300);
}

QTEST_MAIN(TestAdministration)
#include "TestAdministration.moc"
