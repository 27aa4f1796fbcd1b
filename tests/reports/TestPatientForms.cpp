#include "Hospital.h"
#include "Nurse.h"
#include "Paper.h"
#include "Results.h"
#include "census/Census.h"
#include "census/frmPatientList.h"
#include "chart/ClinicalSummary.h"
#include "components/StockCard.h"
#include "discharge/Hama.h"
#include "platform/paper/Graph.h"
#include "reports/ReportTable.h"
#include "reports/forms/TprGraphs.h"

#include <QContextMenuEvent>
#include <QLineEdit>
#include <QMenu>
#include <QTest>

namespace {

// The census of 3W at a site
struct Census : frmPatientList {
    Census(Hospital &hospital, std::optional<Site> site) : frmPatientList(hospital.Station()), station(m_station)
    {
        hospital.SetSite(site);
    }

    int RowOf(const QString &admission)
    {
        const ListGrid &list = Find<ListGrid>(*this, u"mshPxList"_s);
        int row = 0;
        while (row < list.Count() && list.Record(row).Trimmed(CensusColumn::Admission) != admission)
            ++row;
        return row;
    }

    void Open(const QString &admission, const QString &entry, Where where = Where::current())
    {
        RightClick(
            *this, u"mshPxList"_s, RowOf(admission), [&](QMenu &menu) { Pick(menu, entry, where); }, where);
    }

    QStringList Entries(const QString &admission = Trial::Ordinary)
    {
        QStringList captions;
        RightClick(*this, u"mshPxList"_s, RowOf(admission), [&](QMenu &menu) {
            for (const QAction *entry : menu.actions()) {
                if (entry->isVisible())
                    captions.append(entry->text());
            }
        });
        return captions;
    }

    using frmPatientList::Refresh;

    Station &station;
};

void Delete(Hospital &hospital, const QString &admission, const QStringList &tables)
{
    for (const QString &table : tables)
        hospital.Inside().Query(u"DELETE FROM %1 WHERE IDNum = ?"_s.arg(table), admission);
}

void ReplaceReadings(Hospital &hospital, const QString &readings)
{
    Delete(hospital, Trial::Ordinary, {u"STATION..tbNurseVitalSigns"_s});
    hospital.Inside().Query(
        u"INSERT INTO STATION..tbNurseVitalSigns (IDNUM, TRANSDATE, BP, TEMPERATURE, PULSERATE, RESPRATE, O2Sat, NInitial) "
        "VALUES "_s
        + readings.arg(Trial::Ordinary));
}

}

class TestPatientForms : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }
    void EachSiteHasItsMenu();
    void OnlyTheGeneralMenuWaitsForATransfer();
    void TheFormIsOfThePatientWhoWasClicked();
    void TheMenuKeyIsForTheCurrentRow();
    void EveryFormPrints_data();
    void EveryFormPrints();
    void SheetsShowWhatIsRecorded();
    void TheKardexGathersTheCare();
    void TheKardexSaysWhichMedicinesGoOn();
    void TheKardexAsksOnlyForWhatTheHospitalKeeps();
    void TheSummaryTellsTheStay();
    void TheAccountsOfAStayListItsMedicines();
    void EachResultIsOnItsOwnSheet();
    void ALongSheetLosesNoReading();
    void GraphsAWeekAPage();
    void ThePhysiciansSheetNeedsAnOrder();
    void TheClaimFormIsPrintedOnlyWhereAllowed();
    void AFailedReadIsNoEmptySheet();
};

void TestPatientForms::EachSiteHasItsMenu()
{
    Hospital hospital;
    Census census(hospital, std::nullopt);
    QCOMPARE(census.Entries().join(u'|'),
             u"Patient Problem|Fluid Input and Output|PhilHealth CF4 Entry|MSS Referral|Precautions|"
             "Reprint Laboratory Requests|Request Cathlab Schedule "_s);
    for (const auto setting : {&Settings::ShowCovidPatients, &Settings::ShowFluidIO, &Settings::ShowCF4,
                               &Settings::ShowMSSReferral, &Settings::ShowReprintLab, &Settings::EnableCLSched})
        census.station.settings.*setting = false;
    QCOMPARE(census.Entries(), {u"Precautions"_s});

    hospital.SetSite(Site::XJ);
    QCOMPARE(census.Entries().join(u'|'),
             u"Authorization (Surgical Treatment)|Fluid Intake and Output|HAMA|IV  Tag|Nurse's Pre-Operative Checklist|"
             "Pre-Anesthetic Evaluation|Physician's Order Sheet"_s);

    hospital.SetSite(Site::VARPE);
    const QStringList forms = census.Entries();
    QCOMPARE(forms.size(), 30);
    QCOMPARE(forms.first(), u"24 HOUR FLUID INTAKE AND OUTPUT "_s);
    QCOMPARE(forms.last(), u"WAIVER ON RESUSCITATION"_s);
}

void TestPatientForms::OnlyTheGeneralMenuWaitsForATransfer()
{
    Hospital hospital;
    hospital.Inside().Query(u"INSERT INTO STATION..tbRoomTransferRequest (IDNum, RecordStatus) VALUES (?, 'P')"_s,
                            Trial::TransferringOut);
    Census census(hospital, std::nullopt);
    for (const Site site : {Site::XJ, Site::VARPE}) {
        hospital.SetSite(site);
        census.station.settings.DisableRoomTransferNotice = true;
        QVERIFY(!census.Entries(Trial::TransferringOut).isEmpty());
    }

    hospital.SetSite(std::nullopt);
    QVERIFY(!census.Entries(Trial::Ordinary).isEmpty());
    ListGrid &list = Find<ListGrid>(census, u"mshPxList"_s);
    const int row = census.RowOf(Trial::TransferringOut);
    ClickRow(census, u"mshPxList"_s, row);
    ExpectMessage(u"Patient has a pending request for room transfer."_s);
    QTimer::singleShot(0, &census, [] {    // a menu that opened all the same would wait for ever
        if (QWidget *menu = QApplication::activePopupWidget())
            menu->close();
    });
    QTest::mouseClick(census.windowHandle(), Qt::RightButton, {},
                      list.viewport()->mapTo(&census, QPoint(40, list.rowViewportPosition(row) + 5)));
}

void TestPatientForms::TheFormIsOfThePatientWhoWasClicked()
{
    Hospital hospital;
    Census census(hospital, std::nullopt);
    ListGrid &list = Find<ListGrid>(census, u"mshPxList"_s);
    const std::pair<std::optional<Site>, QString> doors[]
        = {{std::nullopt, u"mnuCF4"_s}, {Site::XJ, u"mnuPhysicianOrder"_s}, {Site::VARPE, u"mnuConsentOperation"_s}};
    for (const auto &door : doors) {
        hospital.SetSite(door.first);
        Type(census, u"txtSearch_2"_s, {});
        census.Refresh();
        ClickRow(census, u"mshPxList"_s, census.RowOf(Trial::Ordinary));
        ExpectReport({u"Patient: ZAMORA, LUZ AQUINO Admission no.: 2600040"_s}, {u"ABESAMIS"_s});
        RightClick(census, u"mshPxList"_s, census.RowOf(Trial::WithResults), [&](QMenu &menu) {
            // Behind the open menu the list is read anew, and only another patient is left in it
            Find<QLineEdit>(census, u"txtSearch_2"_s).setText(Trial::Ordinary);
            census.Refresh();
            QCOMPARE(list.Count(), 1);
            QCOMPARE(list.Record(0).Trimmed(CensusColumn::Admission), Trial::Ordinary);
            Pick(menu, door.second);
        });
    }
}

// Also in a census without the column of markers, which is then its hidden first one
void TestPatientForms::TheMenuKeyIsForTheCurrentRow()
{
    Hospital hospital;
    hospital.Inside().Query(
        u"DELETE FROM STATION..tbNurseSetup WHERE Field IN ('NurseEnableNewPrecaution', 'NursePendingLegend')"_s);
    Census census(hospital, Site::VARPE);
    ClickRow(census, u"mshPxList"_s, census.RowOf(Trial::ForDischarge));
    census.activateWindow();
    QVERIFY(QTest::qWaitForWindowActive(&census));
    QContextMenuEvent key(QContextMenuEvent::Keyboard, {}, {});
    Find<ListGrid>(census, u"mshPxList"_s).SetCurrentRow(-1);    // as behind a name that the list does not have
    bool hasOpened = false;
    QTimer::singleShot(0, &census, [&hasOpened] {
        if (QWidget *menu = QApplication::activePopupWidget())
            hasOpened = menu->close();
    });
    QApplication::sendEvent(census.windowHandle(), &key);
    QVERIFY(!hasOpened);

    ClickRow(census, u"mshPxList"_s, census.RowOf(Trial::ForDischarge));
    ExpectReport({u"Admission no.: "_s + Trial::ForDischarge});
    QTimer::singleShot(0, &census, [] {
        if (auto *menu = qobject_cast<QMenu *>(QApplication::activePopupWidget()))
            Pick(*menu, u"mnuConsentOperation"_s);
    });
    QApplication::sendEvent(census.windowHandle(), &key);
}

void TestPatientForms::EveryFormPrints_data()
{
    QTest::addColumn<QString>("admission");
    QTest::addColumn<QString>("name");
    QTest::newRow("with records") << Trial::WithResults << u"ZAMORA, LUZ AQUINO"_s;
    QTest::newRow("without") << Trial::Incomplete << u"QUIAMBAO, TOMAS GARCIA"_s;
}

void TestPatientForms::EveryFormPrints()
{
    QFETCH(QString, admission);
    QFETCH(QString, name);
    Hospital hospital;
    Delete(hospital, Trial::Incomplete,
           {u"STATION..tbNurseVitalSigns"_s, u"STATION..tbNurseNotes"_s, u"STATION..tbNurseCommunicationFile"_s,
            u"LABORATORY..tbLabLogBook"_s});
    Census census(hospital, Site::VARPE);
    const QHash<QString, QString> otherCaptions{
        {u"REQUEST FOR PRESENCE OF HUSBAND  DURING LABOR AND DELIVERY"_s,
         u"REQUEST FOR PRESENCE OF HUSBAND OR SUPPORT PERSON DURING LABOR AND DELIVERY"_s},
        {u"RISK ASSESSMENT TOOL"_s, u"RISK ASSESSMENT FOR FALL"_s},
        {u"VITAL SIGNS MONITORING"_s, u"VITAL SIGNS MONITORING SHEET"_s}};
    const QHash<QString, QString> otherTitles{
        {u"24 HOUR FLUID INTAKE AND OUTPUT"_s, u"FLUID INTAKE AND OUTPUT"_s},
        {u"HOME AGAINST MEDICAL ADVICE"_s, u"LEAVING THE HOSPITAL AGAINST MEDICAL ADVICE"_s},
        {u"ISOLATION PRECAUTIONS FOR INFECTIOUS FORM"_s, u"ISOLATION PRECAUTIONS"_s},
        {u"PREOPERATIVE CHECKLIST"_s, u"PRE-OPERATIVE CHECKLIST"_s}};
    static const QRegularExpression consent(u"^(CONSENT|WAIVER|RELEASE|REQUEST)"_s);

    for (const QString &entry : census.Entries()) {
        WhenAsked<frmReportViewer>([&](QWidget &viewer) {
            const QString caption = viewer.windowTitle(), paper = PaperText(viewer);
            const int pages = dynamic_cast<frmReportViewer &>(viewer).PageCount();
            Click(viewer, u"cmdClose"_s);
            QCOMPARE(caption, otherCaptions.value(entry, entry.trimmed()));
            CheckPaper(
                paper,
                {u"%1 Patient: %2 Admission no.: %3"_s.arg(otherTitles.value(caption, caption), name, admission)});
            if (entry.contains(consent))
                CheckPaper(paper,
                           {u"in a language that I understand"_s, u"I may change my mind"_s,
                            u"Why the patient cannot sign"_s, u"Witness"_s});
            if (entry.contains(consent) || admission == Trial::Incomplete)
                QVERIFY2(pages == 1, qPrintable(entry));
        });
        census.Open(admission, entry);
    }
}

void TestPatientForms::SheetsShowWhatIsRecorded()
{
    Hospital hospital;
    ReplaceReadings(hospital,
                    u"('%1', '03/05/2031 08:00', '110/70', '37.1', '76', '18', '98', 'NURSE1'), "
                    "('%1', '03/05/2031 00:00', '130/90', '38.6', '104', '24', '95', 'X1')"_s);
    Delete(hospital, Trial::Ordinary, {u"STATION..tbNurseNotes"_s});
    hospital.Inside().Query(u"INSERT INTO STATION..tbNurseNotes (IDNum, Transdate, Dayshift, Notes, UserID, StationID) "
                            "VALUES (?, '03/05/2031 00:00', '10PM-6AM', 'Sponged for fever <39>.', 'X1', '3W')"_s,
                            Trial::Ordinary);
    hospital.Inside().Query(u"UPDATE STATION..tbNursePreOp SET IDNum = ?"_s, Trial::Ordinary);
    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatientHistory SET Precautions = 'Own commode' WHERE IDNum = ?"_s,
                            Trial::ContactIsolation);
    Census census(hospital, Site::VARPE);
    SaveHama(census.station, Trial::Ordinary,
             {.relative = u"ANA"_s,
              .relation = u"DAUGHTER"_s,
              .witness = u"BEN"_s,
              .date = {2031, 3, 6},
              .time = {9, 5},
              .reasonCantSign = u"Weak hand"_s,
              .reason = u"Cost"_s},
             u"NURSE1"_s);

    const struct {
        QString admission, entry;
        QStringList texts;
    } sheets[] = {
        {Trial::Ordinary, u"mnu24Hour"_s, {u"Oral: 400 350 100 850"_s, u"Oral: 600 550"_s, u"Date: ____"_s}},
        {Trial::Ordinary, u"mnuPreOPChecklist"_s, {u"DEBRIDEMENT, LEFT LEG"_s, u"CEFAZOLIN 1 G IV 1:00 PM"_s}},
        {Trial::Ordinary,
         u"mnuHAMAVARPE"_s,
         {u"03/06/2031 09:05:00 AM"_s, u"Weak hand"_s, u"ANA Relative (DAUGHTER)"_s}},
        {Trial::Ordinary, u"mnuNurseNotes"_s, {u"03/05/2031 12:00:00 AM 10PM-6AM Sponged for fever <39>. X1"_s}},
        {Trial::Ordinary,
         u"mnuNurseNotesFDAR"_s,
         {u"Response Nurse 03/05/2031 12:00:00 AM Sponged for fever <39>. X1"_s}},
        {Trial::Ordinary,
         u"mnuVitalSignsMonitor"_s,
         {u"BP Temp. Pulse Resp. O2 Sat. Nurse 03/05/2031 12:00:00 AM 130/90 38.6 104 24 95 X1 "
          "03/05/2031 08:00:00 AM 110/70 37.1 76 18 98"_s}},
        {Trial::WithResults, u"mnuMedicationSheet"_s, {u"HYDROCORTISONE"_s, u"25 mg, slow push"_s}},
        {Trial::ContactIsolation, u"mnuIsolation"_s, {u"Precaution Contact"_s, u"Note Own commode"_s}},
        {Trial::WithResults,
         u"mnuDischargeSummary"_s,
         {u"Admitting diagnosis DENGUE FEVER WITH WARNING SIGNS"_s, u"History Known to have: Fever and rash."_s,
          u"Past history Chicken Pox, Arthritis, APPENDECTOMY 2011 Course in the ward Admitted with Fever and rash."_s,
          u"PARACETAMOL 500 MG TABLET Q6H 12"_s}},
    };
    for (const auto &[admission, entry, texts] : sheets) {
        ExpectReport(texts);
        census.Open(admission, entry);
    }
}

void TestPatientForms::TheKardexGathersTheCare()
{
    Hospital hospital;
    hospital.Inside().Query(
        u"UPDATE PATIENT_DATA..tbPatient2 SET DietRemarks = 'no pork', LevelOfCare = '3' WHERE IDNum = ?"_s,
        Trial::Ordinary);
    Census census(hospital, Site::VARPE);
    ExpectReport(
        {u"Diagnosis DENGUE FEVER WITH WARNING SIGNS Allergies Penicillin, Shrimps, CEFTRIAXONE: RASH IN 2019"_s,
         u"Diet %1 (no pork)"_s.arg(hospital.Patient(Trial::Ordinary).diet), u"Level of care 3"_s});
    census.Open(Trial::Ordinary, u"mnuKardex"_s);
    ExpectReport({u"Allergies Crabs, Allergy codes: LX LATEX GLOVES"_s});    // a code that the profile has no box for
    census.Open(Trial::CashBasis, u"mnuKardex"_s);
    ExpectReport({u"Allergies None recorded"_s, u"HYDROCORTISONE"_s}, {u"URINALYSIS"_s});
    census.Open(Trial::WithResults, u"mnuKardex"_s);
    ExpectReport({hospital.Value(u"SELECT Description FROM STATION..tbNurseCommunicationFile "
                                 "WHERE IDNum = ? AND ISNULL(RecordStatus, '') = ''"_s,
                                 Trial::WithPendingRequests)});
    census.Open(Trial::WithPendingRequests, u"mnuKardex"_s);
}

void TestPatientForms::TheKardexSaysWhichMedicinesGoOn()
{
    Hospital hospital;
    hospital.Inside().Query(u"UPDATE STATION..tbNurseUnitDose SET StartDate = '2031-03-04 08:00' WHERE IDNum = ?"_s,
                            Trial::Ordinary);
    Census census(hospital, Site::VARPE);
    ExpectReport({u"Medicine Quantity Dosage Started Continue "
                  "AMLODIPINE 5 MG TABLET 1 1 tablet once a day 03/04/2031 08:00:00 AM YES "
                  "OMEPRAZOLE 40 MG VIAL 1 40 mg once a day 03/04/2031 08:00:00 AM NO "
                  "PARACETAMOL 500 MG TABLET 4 1 tablet every 6 hours 03/04/2031 08:00:00 AM YES "
                  "Medicines issued so far"_s});
    census.Open(Trial::Ordinary, u"mnuKardex"_s);

    Delete(hospital, Trial::WithResults, {u"STATION..tbNurseUnitDose"_s});
    const auto print = [&] {
        ExpectReport({u"No medicine for unit dose"_s, u"HYDROCORTISONE"_s});
        census.Open(Trial::WithResults, u"mnuKardex"_s);
    };
    print();
    hospital.Inside().Define(
        u"CREATE PROCEDURE Nurse_GetUnitDose @IDNum varchar(10) AS IF 1 = 0 SELECT @IDNum AS Medicine"_s,
        u"STATION"_s);    // which answers without any columns
    print();
}

// Without these settings the columns may be missing, and "Standard" would be nobody's word
void TestPatientForms::TheKardexAsksOnlyForWhatTheHospitalKeeps()
{
    Hospital hospital;
    Census census(hospital, Site::VARPE);
    ExpectReport({u"Precaution Contact"_s});
    census.Open(Trial::ContactIsolation, u"mnuKardex"_s);

    for (const auto setting : {&Settings::EnableNewPrecaution, &Settings::ShowPrecautions, &Settings::ShowLevelOfCare})
        census.station.settings.*setting = false;
    for (const QString &column : {u"PrecautionID"_s, u"SELECT Precautions"_s, u"SELECT LevelOfCare"_s}) {
        FailOn(census.station, column);
        ExpectReport({u"KARDEX"_s}, {u"Precaution Contact"_s});
        census.Open(Trial::ContactIsolation, u"mnuKardex"_s);
    }
}

void TestPatientForms::TheSummaryTellsTheStay()
{
    Hospital hospital;
    Census census(hospital, Site::VARPE);
    const Patient patient = hospital.Patient(Trial::Ordinary);
    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatient SET DcrDate = '2031-03-06 09:05' WHERE IDNum = ?"_s,
                            patient.admission);
    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatientHistory SET ChiefComplaint = 'Cough', "
                            "ADMDiagnosis = 'BRONCHITIS', FinalDiagnosis = 'PNEUMONIA' WHERE IDNum = ?"_s,
                            patient.admission);
    ExpectReport({u"Discharged 03/06/2031 09:05:00 AM Chief complaint Cough Admitting diagnosis BRONCHITIS "
                  "Final diagnosis PNEUMONIA"_s});
    RunReport(census.station, &census, *FindReport(census.station.settings, u"mnuDischargeSummary"_s), patient);
    ExpectReport({u"Diagnosis PNEUMONIA"_s});
    RunReport(census.station, &census, *FindReport(census.station.settings, u"mnuKardex"_s), patient);
}

// From ward stock too, and without what came back
void TestPatientForms::TheAccountsOfAStayListItsMedicines()
{
    Hospital hospital;
    hospital.Inside().Query(
        u"INSERT INTO INVENTORY..tbInvStockcard (IDNum, ItemID, LocationID, Kind, TransDate, RefNum, Quantity, Amount) "
        "SELECT IDNum, ItemID, LocationID, 'C', GETDATE(), RefNum, 5, 0 FROM INVENTORY..tbInvStockcard "
        "WHERE IDNum = ? AND ItemID = 'PARA5'"_s,
        Trial::WithResults);
    hospital.Inside().Query(
        u"INSERT INTO INVENTORY..tbInvStockcard (IDNum, ItemID, LocationID, Kind, TransDate, RefNum, Quantity, Amount) "
        "SELECT IDNum, '1005', LocationID, Kind, TransDate, 'T1', 5, 0 FROM INVENTORY..tbInvStockcard "
        "WHERE IDNum = ? AND ItemID = 'PARA5' AND ISNULL(Kind, '') = ''; "
        "INSERT INTO INVENTORY..tbInvStockcard (IDNum, ItemID, LocationID, Kind, TransDate, RefNum, Quantity, Amount) "
        "SELECT IDNum, ItemID, LocationID, 'C', TransDate, RefNum, 5, 0 FROM INVENTORY..tbInvStockcard "
        "WHERE RefNum = 'T1'"_s,
        Trial::WithResults);
    const QStringList medicines{u"HYDROCORTISONE 100 MG VIAL Q6H 1"_s, u"PARACETAMOL 500 MG TABLET Q6H 7"_s};
    Census census(hospital, Site::VARPE);
    const QStringList wentBackWhole{u"AMOXICILLIN"_s};
    ExpectReport(medicines, wentBackWhole);
    census.Open(Trial::WithResults, u"mnuDischargeSummary"_s);
    hospital.SetSite(std::nullopt);
    ExpectReport(medicines, wentBackWhole);
    census.Open(Trial::WithResults, u"mnuCF4"_s);
    ExpectReport(medicines, wentBackWhole);
    ShowReport(census.station, &census, ClinicalSummaryReport(census.station, Trial::WithResults), {});
}

void TestPatientForms::EachResultIsOnItsOwnSheet()
{
    Hospital hospital;
    hospital.Inside().Query(u"UPDATE LABORATORY..tbLabLogBook SET LabExam = 'EARLIER STAY' WHERE IDNum = '2500040'"_s);
    Census census(hospital, Site::VARPE);
    const QMap<QString, QString> results{{u"mnuLabChemistry"_s, u"Sodium 138 mmol/L 135 - 145"_s},
                                         {u"mnuLabHematology"_s, u"Hemoglobin 13.1 g/dL"_s},
                                         {u"mnuLabImmunoSerology"_s, u"DENGUE NS1 ANTIGEN"_s},
                                         {u"mnuLabMicroBiology"_s, u"No growth after 72 hours."_s},
                                         {u"mnuLabMicroscopic"_s, u"Pus cells 3 /hpf"_s}};
    for (const auto &[entry, result] : results.asKeyValueRange()) {
        QStringList others = results.values() << u"EARLIER STAY"_s << u"no result"_s;
        others.removeOne(result);
        ExpectReport({result}, others);
        census.Open(Trial::WithResults, entry);
    }
    WhenAsked<frmReportViewer>([](QWidget &viewer) {
        const QString paper = PaperText(viewer);
        Click(viewer, u"cmdClose"_s);
        static const QRegularExpression heading(uR"(HEMATOLOGY, (\S+ \S+ [AP]M))"_s);
        QList<QDateTime> dates;
        for (const QRegularExpressionMatch &match : heading.globalMatch(paper))
            dates.append(QLocale::c().toDateTime(match.captured(1), u"MM/dd/yyyy hh:mm:ss AP"_s));
        QVERIFY(dates.size() > 1 && dates.first() < dates.last() && std::ranges::is_sorted(dates));
    });
    census.Open(Trial::WithResults, u"mnuLabHematology"_s);
    hospital.Inside().Query(u"UPDATE LABORATORY..tbLabResult SET isPanic = 1 WHERE Exam = 'Sodium'"_s);
    ExpectReport({u"Sodium 138 (panic) mmol/L"_s});
    census.Open(Trial::WithResults, u"mnuLabChemistry"_s);
    ExpectReport({u"This admission has no result for this sheet."_s});
    census.Open(Trial::Incomplete, u"mnuLabMicroBiology"_s);
}

void TestPatientForms::ALongSheetLosesNoReading()
{
    Hospital hospital;
    QStringList readings;
    for (int minute = 10; minute < 60; ++minute)
        readings.append(u"('%1', '03/01/2031 08:"_s + QString::number(minute)
                        + u"', '110/70', '37', '76', '18', '', '')"_s);
    ReplaceReadings(hospital, readings.join(u", "_s));
    Census census(hospital, Site::VARPE);
    WhenAsked<frmReportViewer>([](QWidget &viewer) {
        const QString paper = PaperText(viewer);
        const int pages = dynamic_cast<frmReportViewer &>(viewer).PageCount();
        Click(viewer, u"cmdClose"_s);
        QVERIFY(pages > 1);
        QCOMPARE(paper.count(u"110/70"_s), 50);
    });
    census.Open(Trial::Ordinary, u"mnuVitalSignsMonitor"_s);
}

void TestPatientForms::GraphsAWeekAPage()
{
    Hospital hospital;
    ReplaceReadings(hospital,
                    u"('%1', '03/01/2031 08:00', '', '38.6', '104', '24', '', ''), "
                    "('%1', '03/03/2031 12:00', '', '', 'weak', '', '', ''), "
                    "('%1', '03/07/2031 23:59', '', '37 C', '188', '18', '', ''), "
                    "('%1', '03/17/2031 00:10', '', '370', '70', '16', '', '')"_s);
    Census census(hospital, Site::VARPE);
    WhenAsked<frmReportViewer>([](QWidget &viewer) {
        CheckPaper(PaperText(viewer), {u"Week of 03/01/2031 to 03/07/2031"_s, u"Week of 03/15/2031 to 03/21/2031"_s});
        Click(viewer, u"cmdClose"_s);
        QCOMPARE(dynamic_cast<frmReportViewer &>(viewer).PageCount(), 2);
    });
    census.Open(Trial::Ordinary, u"mnuGraphingSheet"_s);

    Report report;
    CollectTprGraphs(report, {.station = census.station, .patient = hospital.Patient(Trial::Ordinary)});
    const QVariantList graphs = report.values[u"Weeks"_s].toList().value(0).toHash()[u"Signs"_s].toList();
    const QDateTime first({2031, 3, 1}, {8, 0}), last({2031, 3, 7}, {23, 59});
    const auto drawn = [&](double atFirst, double atLast, double low, double high, double step) {
        return DrawGraph({.curves = {{{{first, atFirst}, {last, atLast}}}},
                          .grid = Graph::Grid{first.date(), 7, 6, low, high, step},
                          .size = {720, 215}});
    };
    QCOMPARE(graphs.value(0).toHash()[u"Graph"_s].value<QImage>(), drawn(38.6, 37, 35, 41, 0.5));
    // The pulse of 188 has widened its scale
    QCOMPARE(graphs.value(1).toHash()[u"Graph"_s].value<QImage>(), drawn(104, 188, 40, 200, 10));
    QCOMPARE(graphs.value(2).toHash()[u"Graph"_s].value<QImage>(), drawn(24, 18, 5, 45, 5));

    Delete(hospital, Trial::Ordinary, {u"STATION..tbNurseVitalSigns"_s});
    hospital.Inside().SetClock(first);
    ExpectReport({u"Week of 03/01/2031 to 03/07/2031"_s});
    census.Open(Trial::Ordinary, u"mnuGraphingSheet"_s);
}

void TestPatientForms::ThePhysiciansSheetNeedsAnOrder()
{
    Hospital hospital;
    hospital.Inside().Query(u"INSERT INTO DOCTORS..DOC_ORDERS (IDNum, DoctorID, OrderDate, DocOrder, NurseNote) VALUES "
                            "('2600025', 'X9', '03/05/2031 08:00', 'Stop insulin.', 'Stopped.'), "
                            "('2600025', 'D008', '03/04/2031 09:00', 'Start insulin.', 'Begun.')"_s);
    const QString doctor = hospital.Patient(Trial::WithResults).attendingDoctor1.CompleteName;
    const QString orders = u"Signature 03/04/2031 09:00:00 AM Start insulin. Begun. %1 "
                           "03/05/2031 08:00:00 AM Stop insulin. Stopped. X9"_s.arg(doctor);
    Census census(hospital, Site::XJ);
    ExpectMessage(u"No physician's order for patient ABESAMIS, MILAGROS GARCIA."_s);
    census.Open(Trial::Ordinary, u"mnuPhysicianOrder"_s);
    ExpectReport({u"PHYSICIAN'S ORDER SHEET"_s, orders}, {u"potassium"_s});
    census.Open(Trial::AlsoWithPendingRequests, u"mnuPhysicianOrder"_s);

    hospital.SetSite(Site::VARPE);
    ExpectReport({orders});
    census.Open(Trial::AlsoWithPendingRequests, u"mnuDoctorsOrder"_s);
}

void TestPatientForms::TheClaimFormIsPrintedOnlyWhereAllowed()
{
    Hospital hospital;
    Census census(hospital, std::nullopt);
    for (const QString &admission : {Trial::ForDischarge, Trial::CashBasis})
        UpdateMedicineList(census.station, admission);
    hospital.Inside().Query(u"UPDATE STATION..tbPxICDRVS SET ICDDescription = 'ANEMIA, MILD' WHERE ICD = 'D50.9'"_s);
    const QByteArray before = hospital.Fingerprint();
    for (const bool mayPrint : {true, false}) {
        census.station.settings.NursePrintCF4 = mayPrint;
        WhenAsked<frmReportViewer>([&](QWidget &viewer) {
            CheckPaper(PaperText(viewer),
                       {u"not the insurer's own form"_s, u"PhilHealth no.: 12-502001563-1"_s,
                        u"J45.9 BRONCHIAL ASTHMA IN ACUTE EXACERBATION D50.9 ANEMIA, MILD"_s, u"Skin warm, no pallor"_s,
                        u"Course in the ward Admitted with Difficulty of breathing."_s});
            const bool isPrintable = Find(viewer, u"cmdPrint"_s)->isEnabled();
            Click(viewer, u"cmdClose"_s);
            QCOMPARE(isPrintable, mayPrint);
            QCOMPARE(viewer.windowTitle(), u"PhilHealth CF4 Entries  - CARIÑO, SOLEDAD MENDOZA ( 2600019 )"_s);
        });
        census.Open(Trial::ForDischarge, u"mnuCF4"_s);
    }
    ExpectReport({u"PhilHealth no.: none recorded"_s, u"No diagnosis has been coded."_s});
    census.Open(Trial::CashBasis, u"mnuCF4"_s);
    QCOMPARE(hospital.Fingerprint(), before);
}

void TestPatientForms::AFailedReadIsNoEmptySheet()
{
    Hospital hospital;
    Census census(hospital, Site::VARPE);
    FailOn(census.station, u"tbMasterAllergies"_s);
    ExpectMessage(u"The server is busy."_s);
    census.Open(Trial::Ordinary, u"mnuKardex"_s);

    hospital.SetSite(Site::XJ);
    FailOn(census.station, u"DOC_Orders"_s);
    ExpectMessage(u"The server is busy."_s);
    census.Open(Trial::WithResults, u"mnuPhysicianOrder"_s);
}

QTEST_MAIN(TestPatientForms)
#include "TestPatientForms.moc"
