#include "FailOn.h"
#include "Hospital.h"
#include "KeyRules.h"
#include "Nurse.h"
#include "SignAs.h"
#include "admin/frmChargeSlipVerification.h"
#include "census/alerts/frmDocCompliance.h"
#include "census/rooms/frmUpdateRoom.h"
#include "charges/pharmacy/frmCSREntry.h"
#include "charges/pharmacy/frmHomeMeds.h"
#include "charges/pharmacy/frmTranscription.h"
#include "charges/posting/frmMarkUp.h"
#include "charges/sheet/frmPSIReading.h"
#include "chart/frmHtWt.h"
#include "chart/frmPostDiet.h"
#include "chart/frmStopMeds.h"
#include "components/DoctorEdit.h"
#include "components/results/frmCBGResult.h"
#include "dialogs/frmSearch.h"
#include "discharge/caserates/frmEditDiagnosis.h"
#include "discharge/frmHAMA.h"
#include "discharge/order/frmHBPS.h"
#include "discharge/order/frmHBPSCaseRate.h"
#include "discharge/papers/frmDCRInstructionMedicationSheet.h"
#include "discharge/papers/frmHCPTemplate.h"
#include "discharge/problems/frmListOfCharges.h"
#include "discharge/problems/frmPatientProblem.h"
#include "nursing/codeblue/frmAddCodeBlue.h"
#include "nursing/codeblue/frmCodeBlue.h"
#include "nursing/fluids/frmFluid.h"
#include "nursing/frmDoctors.h"
#include "nursing/frmPrecautions.h"
#include "nursing/level/frmLevelCare.h"
#include "nursing/operation/ChecklistWindow.h"
#include "nursing/operation/frmSurgicalTreatment.h"
#include "nursing/supervisor/frmDailyMonitoring.h"
#include "orders/frmRemarks.h"
#include "orders/requests/frmEyeCare.h"
#include "orders/requests/frmPTRequestEntry.h"
#include "orders/schedules/frmNotificationforHemodialysis.h"
#include "orders/schedules/frmOthers.h"
#include "platform/boxes/DateEdits.h"
#include "startup/ActingUser.h"
#include "startup/frmTransaction_UserValidation.h"

#include <QTabWidget>
#include <QTest>

using Open = std::function<std::unique_ptr<Window>(Station &, const Patient &)>;
using Enter = std::function<void(QWidget &)>;
Q_DECLARE_METATYPE(Open)
Q_DECLARE_METATYPE(Enter)

// Escape and the X ask before they drop what was entered, and never otherwise
class TestUnsavedEntries : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }
    void AsksBeforeLeaving_data();
    void AsksBeforeLeaving();
    void AsksNothingOfWhatIsNoEntry();
    void AsksNothingAfterASave();
    void ADeletionSavesNoEntries();
    void AsksAlsoWhenTheClockCannotBeRead();
    void AsksBeforeAnotherDate();
    void AsksBeforeGoingBackToTheList();
    void AsksBeforeAnotherRecord();
    void KeepsTheRulesInTheInnerDialogs();

private:
    Hospital m_hospital;
};

namespace {

const QString dropQuestion = u"Your entries are not saved and will be lost."_s;

template <typename Dialog, typename... Arguments>
Open Opener(Arguments... arguments)
{
    return [=](Station &station, const Patient &patient) -> std::unique_ptr<Window> {
        return std::make_unique<Dialog>(station, patient, arguments..., nullptr);
    };
}

Enter Typing(const QString &box, const QString &keys = u"7"_s)
{
    return [=](QWidget &window) {
        Find(window, box)->setFocus();
        TypeKeys(window, keys);
    };
}

// A row of the list that the button opens
Enter Picking(const QString &button)
{
    return [=](QWidget &window) {
        WhenAsked<frmSearch>([](QWidget &list) { Choose(list, u"mshResult"_s, 1); });
        Click(window, button);
    };
}

Enter Clicking(const QString &option)
{
    return [=](QWidget &window) { Click(window, option); };
}

}

void TestUnsavedEntries::AsksBeforeLeaving_data()
{
    QTest::addColumn<Open>("open");
    QTest::addColumn<Enter>("enter");
    const auto row
        = [](const char *name, const Open &open, const Enter &enter) { QTest::newRow(name) << open << enter; };

    row("weight", Opener<frmHtWt>(), Typing(u"txtHeight_0"_s));
    row("diet", Opener<frmPostDiet>(), Typing(u"txtRemarks"_s));
    row("diet's option", Opener<frmPostDiet>(), Clicking(u"chkExtraMeal"_s));
    row("diet from the list", Opener<frmPostDiet>(), Picking(u"cmdSearchDiet"_s));
    row("unit doses", Opener<frmStopMeds>(), Clicking(u"optOption_1"_s));
    row("against advice", Opener<frmHAMA>(), Typing(u"txtRelative"_s));
    row("discharge order", Opener<frmHBPS>(), Typing(u"txtRemarks"_s));
    row("doctors", Opener<frmDoctors>(), Typing(u"txtCode"_s));
    row("fluids", Opener<frmFluid>(), Typing(u"txtOral_0"_s));
    row("code blue", Opener<frmAddCodeBlue>(CodeBlueEvent()), Clicking(u"Option1_0"_s));
    row("checklist", Opener<frmNursePreopChecklist>(), Clicking(u"optYesNo_0"_s));
    row("consent", Opener<frmSurgicalTreatment>(), Typing(u"txtWitness"_s));
    row("hemodialysis", Opener<frmNotificationforHemodialysis>(), Typing(u"txtPS"_s));
    row("dialyzer", Opener<frmNotificationforHemodialysis>(), Picking(u"cmdDialyzer"_s));
    row("supplies", Opener<frmCSREntry>(std::optional<Approval>()), Typing(u"mshflexEntry"_s));
    row("transcription", Opener<frmTranscription>(), Typing(u"mshflexEntry"_s));
    row("eye care", Opener<frmEyeCare>(), Typing(u"mshflexEntry"_s));
}

void TestUnsavedEntries::AsksBeforeLeaving()
{
    QFETCH(Open, open);
    QFETCH(Enter, enter);
    const Patient patient = m_hospital.Patient(Trial::Ordinary);

    const auto untouched = open(m_hospital.Station(), patient);
    Press(*untouched, Qt::Key_Tab);
    Press(*untouched, Qt::Key_Escape);
    QVERIFY(!untouched->isVisible());

    const auto window = open(m_hospital.Station(), patient);
    window->show();
    enter(*window);
    ExpectMessage(dropQuestion, Answer::No);
    window->close();
    QVERIFY(window->isVisible());
    for (QPushButton *button : window->findChildren<QPushButton *>()) {
        if (!QStringList{u"Close"_s, u"Exit"_s}.contains(button->text().remove(u'&')))
            continue;
        ExpectMessage(dropQuestion, Answer::No);
        Click(*window, button->objectName());
        QVERIFY(window->isVisible());
    }
    const QWidget &box = *window->focusWidget();
    if (qobject_cast<const EntryGrid *>(&box) || qobject_cast<DoctorEdit *>(box.parentWidget()))
        Press(*window, Qt::Key_Escape);    // only takes the typing back
    else
        ExpectMessage(dropQuestion);
    Press(*window, Qt::Key_Escape);
    QVERIFY(!window->isVisible());
}

void TestUnsavedEntries::AsksNothingOfWhatIsNoEntry()
{
    const Patient patient = m_hospital.Patient(Trial::Ordinary);
    frmHtWt weight(m_hospital.Station(), patient, nullptr);
    weight.show();
    Find(weight, u"txtHeight_0"_s)->setFocus();
    TypeKeys(weight, u"7"_s);
    Press(weight, Qt::Key_Z, Qt::ControlModifier);    // taken back
    Press(weight, Qt::Key_Escape);
    QVERIFY(!weight.isVisible());

    WhenAsked<frmTransaction_UserValidation>([](QWidget &signing) {
        TypeKeys(signing, u"nurse"_s);
        Press(signing, Qt::Key_Escape);
    });
    QVERIFY(!ConfirmActingUser(m_hospital.Station(), nullptr));

    frmPostDiet diet(m_hospital.Station(), patient, nullptr);
    WhenAsked<frmSearch>([](QWidget &list) { Press(list, Qt::Key_Escape); });    // nothing picked
    Click(diet, u"cmdSearchDiet"_s);
    Press(diet, Qt::Key_Escape);
    QVERIFY(!diet.isVisible());

    frmDoctors doctors(m_hospital.Station(), patient, nullptr);
    doctors.show();
    WhenAsked<frmSearch>([](QWidget &list) { Press(list, Qt::Key_Escape); });
    Find(doctors, u"txtDoctor_0"_s)->setFocus();
    TypeKeys(doctors, u"x\n"_s);
    Press(doctors, Qt::Key_Escape);    // brings the stored doctor back
    Press(doctors, Qt::Key_Escape);
    QVERIFY(!doctors.isVisible());
}

void TestUnsavedEntries::AsksNothingAfterASave()
{
    Hospital hospital;
    frmFluid fluids(hospital.Station(), hospital.Patient(Trial::Ordinary), nullptr);
    fluids.show();
    TypeKeys(fluids, u"500"_s);
    QCOMPARE(TextOf(fluids, u"txtOral_0"_s), u"500"_s);    // and not in May
    Typing(u"txtOral_3"_s)(fluids);
    SignAs();
    ExpectMessage(u"Record updated."_s);
    Click(fluids, u"cmdSave_0"_s);
    ExpectMessage(dropQuestion, Answer::No);    // of the last column
    Press(fluids, Qt::Key_Escape);
    SignAs();
    ExpectMessage(u"Record updated."_s);
    Click(fluids, u"cmdSave_3"_s);
    Press(fluids, Qt::Key_Escape);
    QVERIFY(!fluids.isVisible());
}

void TestUnsavedEntries::AsksAlsoWhenTheClockCannotBeRead()
{
    Hospital hospital;
    hospital.Set(u"HideCaseRateOptions"_s, u"1"_s);    // which shows when the patient was operated
    frmHBPSCaseRate order(hospital.Station(), hospital.Patient(Trial::Ordinary), u"NURSE1"_s, nullptr);
    Click(order, u"optWithOperation_0"_s);
    Find<TimeEdit>(order, u"dtpOperTime"_s).setTime(QTime(0, 45));
    FailOn(hospital.Station(), u"GETDATE"_s);
    ExpectMessage(dropQuestion, Answer::No);
    Press(order, Qt::Key_Escape);
}

void TestUnsavedEntries::ADeletionSavesNoEntries()
{
    Hospital hospital;
    hospital.Inside().Query(u"INSERT INTO STATION..tbNurseLOC (IDNum, Transdate, Shift, LevelOfCare) "
                            "VALUES (?, '03/04/2026', '6AM-2PM', '1')"_s,
                            Trial::Ordinary);
    frmLevelCare level(hospital.Station(), hospital.Patient(Trial::Ordinary), nullptr);
    level.show();
    Click(level, u"optLevel_2"_s);
    ExpectMessage(u"Are you sure to delete"_s);
    SignAs();
    ExpectMessage(u"Record successfully deleted."_s);
    Click(level, u"cmdDelete"_s);
    ExpectMessage(dropQuestion, Answer::No);
    Press(level, Qt::Key_Escape);

    frmHomeMeds medicines(hospital.Station(), hospital.Patient(Trial::WithHomeMeds), nullptr);
    medicines.show();
    TypeKeys(medicines, u"1032\nod\n"_s);
    ClickRow(medicines, u"mshflexList"_s, 0);
    ExpectMessage(u"Are you sure you want to revoke this request?"_s);
    SignAs(u"NURSE2"_s, u"CHANGED"_s);
    Click(medicines, u"cmdOption"_s);
    ExpectMessage(dropQuestion, Answer::No);
    medicines.close();
    QVERIFY(medicines.isVisible());
}

void TestUnsavedEntries::AsksBeforeAnotherDate()
{
    frmFluid fluids(m_hospital.Station(), m_hospital.Patient(Trial::Ordinary), nullptr);
    fluids.show();
    TypeKeys(fluids, u"500"_s);
    auto &date = Find<DateEdit>(fluids, u"dtpDate"_s);
    const QDate shown = date.date();
    ExpectMessage(dropQuestion, Answer::No);
    date.setDate(shown.addDays(-1));
    QCOMPARE(date.date(), shown);
    QCOMPARE(TextOf(fluids, u"txtOral_0"_s), u"500"_s);
    ExpectMessage(dropQuestion);
    date.setDate(shown.addDays(-1));
    QVERIFY(TextOf(fluids, u"txtOral_0"_s) != u"500");
    date.setDate(shown);    // nothing is left to lose

    frmDailyMonitoring tally(m_hospital.Station(), nullptr);
    tally.show();
    TypeKeys(tally, u"3\n"_s);
    ExpectMessage(dropQuestion);
    Find<DateEdit>(tally, u"dtpDate"_s).setDate(shown.addDays(-1));
    Press(tally, Qt::Key_Escape);
    QVERIFY(!tally.isVisible());
}

void TestUnsavedEntries::AsksBeforeGoingBackToTheList()
{
    frmDCRInstructionMedicationSheet sheet(m_hospital.Station(), nullptr);
    Choose(sheet, u"mshFlexDcrList"_s, 0);
    auto &tabs = Find<QTabWidget>(sheet, u"tabDcr"_s);
    Typing(u"txtDCRInstructions"_s, u"Rest"_s)(sheet);
    const QString typed = TextOf(sheet, u"txtDCRInstructions"_s);
    ExpectMessage(dropQuestion, Answer::No);
    QTest::mouseClick(tabs.tabBar(), Qt::LeftButton, {}, tabs.tabBar()->tabRect(0).center());
    QCOMPARE(tabs.currentIndex(), 1);
    QCOMPARE(TextOf(sheet, u"txtDCRInstructions"_s), typed);
    ExpectMessage(dropQuestion);
    tabs.tabBar()->setFocus();
    Press(sheet, Qt::Key_Left);
    QCOMPARE(tabs.currentIndex(), 0);
    Press(sheet, Qt::Key_Escape);
    QVERIFY(!sheet.isVisible());
}

void TestUnsavedEntries::AsksBeforeAnotherRecord()
{
    Hospital hospital;
    frmHCPTemplate templates(hospital.Station(), nullptr);
    Click(templates, u"cmdNew"_s);
    Typing(u"txtHCP_0"_s, u"Stroke"_s)(templates);
    const QString typed = TextOf(templates, u"txtHCP_0"_s);
    ExpectMessage(dropQuestion, Answer::No);
    ClickRow(templates, u"MSHFlexBuild"_s, 0);
    QCOMPARE(TextOf(templates, u"txtHCP_0"_s), typed);
    QCOMPARE(Find<ListGrid>(templates, u"MSHFlexBuild"_s).CurrentRow(), -1);    // none of them is being written
    ExpectMessage(dropQuestion);
    ClickRow(templates, u"MSHFlexBuild"_s, 0);
    QVERIFY(TextOf(templates, u"txtHCP_0"_s) != typed);
    Click(templates, u"cmdEdit"_s);
    ClickRow(templates, u"MSHFlexBuild"_s, 0);    // nothing was entered
    Click(templates, u"cmdEdit"_s);
    Click(templates, u"chkStatus"_s);
    Click(templates, u"cmdClose"_s);    // which says Cancel
    ClickRow(templates, u"MSHFlexBuild"_s, 0);
}

// TestEveryDoor tries the windows that have a door of their own
void TestUnsavedEntries::KeepsTheRulesInTheInnerDialogs()
{
    Hospital hospital;
    Station &station = hospital.Station();
    const Patient patient = hospital.Patient(Trial::Ordinary);
    frmRemarks::Subject subject;
    subject.exam.department = u"LB"_s;
    enum EnterKey { MovesOn, Acts };    // it may search or save
    const std::pair<EnterKey, std::function<Window *()>> dialogs[] = {
        {MovesOn, [&] { return new frmRemarks(station, patient, subject, nullptr); }},
        {MovesOn, [&] { return new frmMarkUp(station, patient, nullptr); }},
        {MovesOn, [&] { return new frmAddCodeBlue(station, patient, {}, nullptr); }},
        {MovesOn, [&] { return new frmPrecautions(station, patient, nullptr); }},
        {MovesOn, [&] { return new frmEditDiagnosis(station, patient, nullptr); }},
        {MovesOn, [&] { return new frmHBPS(station, patient, nullptr); }},
        {Acts, [&] { return new frmPTRequestEntry(station, patient, nullptr); }},
        {MovesOn, [&] { return new frmEyeCare(station, patient, nullptr); }},
        {MovesOn, [&] { return new frmOthers(station, patient, nullptr); }},
        {MovesOn, [&] { return new frmTranscription(station, patient, nullptr); }},
        {Acts,
         [&] {
             return new frmPSIReading(station, patient, {u"OX1"_s, u"OXYGEN"_s}, nullptr);
         }},
        {MovesOn, [&] { return new frmCBGResult(station, patient, {}, nullptr); }},
        {Acts, [&] { return new frmChargeSlipVerification(station, nullptr); }},
        {MovesOn, [&] { return new frmUpdateRoom(station, FindRoom(station, u"314"_s), nullptr); }},
        {MovesOn, [&] { return new frmDocCompliance(station, GetDoctorOrders(station).First(), nullptr); }},
        {MovesOn,
         [&] { return new frmPatientProblem(station, patient, frmPatientProblem::Opener::ProblemList, nullptr); }},
        {MovesOn, [&] { return new frmListOfCharges(station, patient, nullptr); }},
    };
    for (const auto &[enterKey, open] : dialogs) {
        const std::unique_ptr<Window> dialog(open());
        dialog->show();
        QVERIFY2(!dialog->HasUnsavedEntries(), dialog->metaObject()->className());
        QStringList faults = FaultsOfWheel(*dialog) + FaultsOfNames(*dialog);
        if (enterKey == MovesOn)
            faults += FaultsOfEnter(*dialog);
        faults += FaultsOfEscape(*dialog);
        QVERIFY2(faults.isEmpty(), qPrintable(faults.join(u'\n')));
    }
}

QTEST_MAIN(TestUnsavedEntries)
#include "TestUnsavedEntries.moc"
