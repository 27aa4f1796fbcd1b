#include "Hospital.h"
#include "Nurse.h"
#include "Requests.h"
#include "SignAs.h"
#include "Stored.h"
#include "Tabs.h"
#include "admin/frmChargeSlipVerification.h"
#include "admin/frmMarkupSettings.h"
#include "charges/pharmacy/frmHomeMeds.h"
#include "charges/pharmacy/frmPHEntry.h"
#include "charges/posting/frmCharge.h"
#include "charges/sheet/frmPSIReading.h"
#include "chart/frmHtWt.h"
#include "chart/notes/NursesNotesPage.h"
#include "chart/vitals/VitalSignsPage.h"
#include "components/results/frmCBGResult.h"
#include "discharge/order/frmHBPSCaseRate.h"
#include "discharge/papers/frmDCRInstructionMedicationSheet.h"
#include "meds/frmAdministeredMeds.h"
#include "meds/frmMedQuantity.h"
#include "nursing/codeblue/frmAddCodeBlue.h"
#include "nursing/codeblue/frmCodeBlue.h"
#include "nursing/fluids/frmFluid.h"
#include "nursing/operation/ChecklistWindow.h"
#include "nursing/operation/frmSurgicalTreatment.h"
#include "nursing/supervisor/frmDailyMonitoring.h"
#include "orders/frmRemarks.h"
#include "orders/frmRequestingDoctor.h"
#include "orders/requests/frmEyeCare.h"
#include "orders/requests/frmRequest.h"
#include "orders/schedules/OperationSchedulePage.h"
#include "orders/schedules/frmNotificationforHemodialysis.h"
#include "platform/boxes/Edits.h"
#include "platform/grid/EntryGrid.h"
#include "platform/text/Formats.h"

#include <QApplication>
#include <QCheckBox>
#include <QClipboard>
#include <QComboBox>
#include <QLineEdit>
#include <QMimeData>
#include <QPlainTextEdit>
#include <QTest>
#include <QToolTip>

// What a hurried nurse types is what is stored, or it is refused. A new kind of box gets its rows here.
class TestTypings : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void initTestCase() { m_hospital = std::make_unique<Hospital>(); }
    void cleanup() { CheckExpectations(); }
    void cleanupTestCase() { m_hospital.reset(); }
    void Numbers_data();
    void Numbers();
    void AStoredTextIsNoTyping();
    void AClickMarksAValue_data();
    void AClickMarksAValue();
    void ASecondClickFindsAPlace_data();
    void ASecondClickFindsAPlace();
    void AClickIntoHerTypingFindsAPlace();
    void TextsAtTheirLimit();
    void TextsWithoutALimit_data();
    void TextsWithoutALimit();
    void NumberInAText();
    void Cells_data();
    void Cells();
    void WordsLandWhereSheMeansThem_data();
    void WordsLandWhereSheMeansThem();

private:
    std::unique_ptr<Hospital> m_hospital;
};

namespace {

const QString admission = Trial::WithResults;

// A window that can be saved but for one box
struct Form {
    std::unique_ptr<QWidget> window;
    QString save;                        // its button
    std::function<void()> expectSave;    // messages and dialogs
    std::function<QString()> stored;
};

Form HeightAndWeight(Hospital &hospital, const QString &box)
{
    const QString column = box == u"txtHeight_0" ? u"Weight"_s : u"Height"_s;    // which is how they are named
    return {std::make_unique<frmHtWt>(hospital.Station(), hospital.Patient(admission), nullptr), u"cmdOption_0"_s,
            [] {
                SignAs();
                ExpectMessage(u"succesfully updated"_s);
            },
            [&hospital, column] {
                return Stored(hospital, u"SELECT %1 FROM PATIENT_DATA..tbPatientHistory WHERE IDNum = ?"_s.arg(column),
                              admission);
            }};
}

Form VitalSigns(Hospital &hospital, const QString &box)
{
    auto page = std::make_unique<VitalSignsPage>(hospital.Station(), hospital.Patient(admission), ChartPage::Editable,
                                                 nullptr);
    page->Load();
    for (const auto &[name, text] : {std::pair(u"txtBloodPressure_0"_s, u"120"_s),
                                     {u"txtBloodPressure_1"_s, u"80"_s},
                                     {u"txtTemperature"_s, u"37"_s},
                                     {u"txtRespiratoryrate"_s, u"18"_s}})
        Type(*page, name, text);
    Find<QComboBox>(*page, u"cmbProfile"_s).setCurrentIndex(1);
    static const QHash<QString, QString> columns{
        {u"txtTemperature"_s, u"TEMPERATURE"_s}, {u"txtRespiratoryrate"_s, u"RESPRATE"_s}, {u"txtO2Sat"_s, u"O2Sat"_s}};
    return {std::move(page), u"cmdSaveVitalSign"_s, [] { SignAs(); },
            [&hospital, column = columns.value(box)] {
                return Stored(hospital,
                              u"SELECT TOP 1 %1 FROM STATION..tbNurseVitalSigns ORDER BY TransNum DESC"_s.arg(column));
            }};
}

Form Medicines(Hospital &hospital, const QString &box)
{
    auto window = std::make_unique<frmAdministeredMeds>(hospital.Station(), hospital.Patient(admission),
                                                        ActingUser{u"NURSE1"_s, {}, {}}, nullptr);
    ClickRow(*window, u"mshFlexList"_s, 2);    // 12 tablets, of which 6 were given
    if (box == u"txtUnused") {
        Click(*window, u"chkUnusedEntry"_s);
        return {std::move(window), u"cmdUpdateUnusedMeds"_s, [] { ExpectMessage(u"successfully saved"_s); },
                [&hospital] {
                    return Stored(hospital,
                                  u"SELECT QuantityRec FROM INVENTORY..tbInvStockcard WHERE IDNum = ? AND ItemID = "
                                  "'PARA5'"_s,
                                  admission);
                }};
    }
    if (box == u"txtRecievedFromPx") {
        Click(*window, u"chkFromPx"_s);
        return {std::move(window), u"cmdUpdate"_s,
                [] {
                    SignAs();
                    ExpectMessage(u"Successfully Updated"_s);
                },
                [&hospital] {
                    return Stored(hospital,
                                  u"SELECT QtyFromPatient FROM STATION..tbNursePatientMedicines WHERE IDNum = ? AND "
                                  "ItemID = 'PARA5'"_s,
                                  admission);
                }};
    }
    return {std::move(window), u"cmdOption_0"_s,
            [] {
                ExpectMessage(u"Save administered medicine?"_s);
                ExpectMessage(u"successfully recorded"_s);
            },
            [&hospital] {
                return Stored(hospital,
                              u"SELECT TOP 1 Quantity FROM STATION..tbNurse_AdministeredMedicines ORDER BY TransNum "
                              "DESC"_s);
            }};
}

Form AdvancedQuantity(Hospital &hospital, const QString &)
{
    const Patient patient = hospital.Patient(admission);
    MedicineLeft medicine;
    medicine.medicine.code = u"PARA5"_s;
    auto dialog = std::make_unique<frmMedQuantity>(hospital.Station(), patient, medicine, nullptr);
    const auto *amounts = dialog.get();
    Type(*dialog, u"txtUnit"_s, u"mg"_s);
    Type(*dialog, u"txtCurrentAmt"_s, u"500"_s);
    return {std::move(dialog), u"cmdSave"_s, [] {},
            [amounts] { return amounts->Entry() ? PlainNumber(amounts->Entry()->administered) : QString(); }};
}

Form OxygenTank(Hospital &hospital, const QString &box)
{
    auto dialog = std::make_unique<frmPSIReading>(hospital.Station(), hospital.Patient(admission),
                                                  NamedCode{u"204"_s, u"OXYGEN BY PRESSURE"_s}, nullptr);
    const auto *readings = dialog.get();
    if (box == u"txtLast")
        TypeKeys(*dialog, u"9\n2000\n"_s);
    return {std::move(dialog), u"lblExit_1"_s, [] {},
            [readings] { return readings->Saved() ? PlainNumber(readings->Saved()->last) : QString(); }};
}

Form SlipCounter(Hospital &hospital, const QString &)
{
    return {std::make_unique<frmChargeSlipVerification>(hospital.Station(), nullptr), u"lblExit_1"_s,
            [] { ExpectMessage(u"Available Charge Slip Number"_s); },
            [&hospital] {
                return Stored(hospital,
                              u"SELECT ChargeSlip FROM STATION..tbNurseChargeSlipTerminal WHERE StationID = "
                              "'3W'"_s);
            }};
}

Form MarkUp(Hospital &hospital, const QString &)
{
    auto window = std::make_unique<frmMarkupSettings>(hospital.Station(), nullptr);
    Click(*window, u"cmdAdd"_s);
    Type(*window, u"txtDesc"_s, u"NIGHT"_s);
    Click(*window, u"optMarkup_0"_s);
    return {std::move(window), u"cmdSave"_s,
            [] {
                ExpectMessage(u"Are you sure"_s);
                ExpectMessage(u"successfully saved"_s);
            },
            [&hospital] {
                return Stored(hospital, u"SELECT TOP 1 MarkUp FROM STATION..tbNurseMarkUp ORDER BY MarkupID DESC"_s);
            }};
}

const QHash<QString, Form (*)(Hospital &, const QString &)> places{
    {u"txtHeight_0"_s, HeightAndWeight},
    {u"txtHeight_1"_s, HeightAndWeight},
    {u"txtTemperature"_s, VitalSigns},
    {u"txtRespiratoryrate"_s, VitalSigns},
    {u"txtO2Sat"_s, VitalSigns},
    {u"txtQuantity"_s, Medicines},
    {u"txtRecievedFromPx"_s, Medicines},
    {u"txtUnused"_s, Medicines},
    {u"txtAmtAdministered"_s, AdvancedQuantity},
    {u"txtTank"_s, OxygenTank},
    {u"txtLast"_s, OxygenTank},
    {u"txtChargeSlip"_s, SlipCounter},
    {u"txtMarkup"_s, MarkUp},
};

struct RibsRequest : private OrderList, public frmRequest {
    RibsRequest(Station &station, const Patient &patient)
        : frmRequest(station, patient, Xray(), static_cast<OrderList &>(*this), {}, nullptr)
    {
    }
};

// Opens a window with the cursor in a cell
using Opener = std::function<std::unique_ptr<QWidget>(Station &, const Patient &)>;

// By the keys that lead to the cell
template <typename Opened, typename... Arguments>
Opener With(const QString &keys, Arguments... arguments)
{
    return [=](Station &station, const Patient &patient) {
        auto window = std::make_unique<Opened>(station, patient, arguments...);
        TypeKeys(*window, keys);
        return window;
    };
}

std::unique_ptr<QWidget> OpenRibs(Station &station, const Patient &patient)
{
    ExpectRemarks();
    return With<RibsRequest>(u"ribs\n"_s)(station, patient);
}

std::unique_ptr<QWidget> OpenFee(Station &station, const Patient &patient)
{
    auto window = std::make_unique<frmHBPSCaseRate>(station, patient, u"NURSE1"_s, nullptr);
    ClickCell(*window, u"mshflxPF"_s, 0, 0);
    TypeKeys(*window, u"D002\n"_s);
    return window;
}

std::unique_ptr<QWidget> OpenTally(Station &station, const Patient &)
{
    auto window = std::make_unique<frmDailyMonitoring>(station, nullptr);
    ClickCell(*window, u"grdActivities"_s, 0, 2);
    return window;
}

std::unique_ptr<QWidget> OpenDose(Station &station, const Patient &patient)
{
    auto window = std::make_unique<frmDCRInstructionMedicationSheet>(station, SheetOpener::CaseRateOrder,
                                                                     patient.admission, nullptr);
    window->show();
    ClickTab(*window, u"SSTab2"_s, u"MEDICATIONS"_s);
    TypeKeys(*window, u"Salbutamol\n\ntid\n"_s);
    Press(*window, Qt::Key_Home);
    Press(*window, Qt::Key_Home);
    return window;
}

std::unique_ptr<QWidget> OpenMedicine(Station &station, const Patient &patient)
{
    auto window = std::make_unique<frmAdministeredMeds>(station, patient, ActingUser{u"NURSE1"_s, {}, {}}, nullptr);
    ClickRow(*window, u"mshFlexList"_s, 2);
    return window;
}

template <typename Page>
std::unique_ptr<QWidget> OpenPage(Station &station, const Patient &patient)
{
    auto page = std::make_unique<Page>(station, patient, ChartPage::Editable, nullptr);
    page->Load();
    return page;
}

EntryGrid &GridOf(QWidget &window)
{
    return dynamic_cast<EntryGrid &>(*window.focusWidget());
}

}

void TestTypings::Numbers_data()
{
    QTest::addColumn<QString>("box");
    QTest::addColumn<QString>("typed");
    QTest::addColumn<QString>("stored");    // empty: refused
    const QList<QStringList> rows{
        {u"txtHeight_0"_s, u"63.2"_s, u"63.2"_s},
        {u"txtHeight_0"_s, u"3,2"_s, {}},
        {u"txtHeight_1"_s, u"5'6"_s, {}},
        {u"txtHeight_1"_s, u"3 1/2"_s, {}},
        {u"txtHeight_1"_s, u"5/4"_s, u"5/4"_s},
        {u"txtTemperature"_s, u"37.5"_s, u"37.5"_s},
        {u"txtTemperature"_s, u"37,5"_s, {}},
        {u"txtTemperature"_s, u"36.85"_s, {}},
        {u"txtRespiratoryrate"_s, u"18.5"_s, {}},
        {u"txtO2Sat"_s, u"99"_s, u"99"_s},
        {u"txtO2Sat"_s, u"99,5"_s, {}},
        {u"txtO2Sat"_s, u"99.5"_s, {}},
        {u"txtQuantity"_s, u"1.5"_s, u"1.5"_s},
        {u"txtQuantity"_s, u"1,5"_s, {}},
        {u"txtQuantity"_s, u"1/2"_s, {}},
        {u"txtQuantity"_s, u"1'5"_s, {}},
        {u"txtRecievedFromPx"_s, u"1.5"_s, u"1.5"_s},
        {u"txtRecievedFromPx"_s, u"1,5"_s, {}},
        {u"txtUnused"_s, u"1.5"_s, u"1.5"_s},
        {u"txtUnused"_s, u"1,5"_s, {}},
        {u"txtAmtAdministered"_s, u"0.5"_s, u"0.5"_s},
        {u"txtAmtAdministered"_s, u"0,5"_s, {}},
        {u"txtTank"_s, u"T-15"_s, {}},
        {u"txtLast"_s, u"1,500"_s, u"1500"_s},
        {u"txtLast"_s, u"15,00"_s, {}},
        {u"txtChargeSlip"_s, u"4000"_s, u"4000"_s},
        {u"txtChargeSlip"_s, u"12.5"_s, {}},
        {u"txtMarkup"_s, u"0.15"_s, u"0.15"_s},
        {u"txtMarkup"_s, u"0,15"_s, {}},
    };
    for (const QStringList &row : rows)
        QTest::newRow(qPrintable(row[0] + u' ' + row[1])) << row[0] << row[1] << row[2];
}

void TestTypings::Numbers()
{
    QFETCH(QString, box);
    QFETCH(QString, typed);
    QFETCH(QString, stored);
    const Form place = places.value(box)(*m_hospital, box);
    auto &line = Find<QLineEdit>(*place.window, box);
    const QByteArray before = m_hospital->Fingerprint();
    line.setFocus();
    line.selectAll();
    TypeKeys(*place.window, typed);
    QCOMPARE(line.text(), typed);

    if (!stored.isEmpty()) {
        place.expectSave();
        Click(*place.window, place.save);
        QCOMPARE(place.stored(), stored);
        return;
    }
    const auto isRefused = [&] { return place.window->focusWidget() == &line && line.selectedText() == typed; };
    ExpectMessage({});
    Press(*place.window, Qt::Key_Return);
    QVERIFY(isRefused());
    ExpectMessage({});
    Click(*place.window, place.save);
    QVERIFY(isRefused());
    QCOMPARE(m_hospital->Fingerprint(), before);
}

void TestTypings::AStoredTextIsNoTyping()
{
    m_hospital->Inside().Query(u"UPDATE PATIENT_DATA..tbPatientHistory SET Height = '5 FT 4' WHERE IDNum = ?"_s,
                               admission);
    const Form height = HeightAndWeight(*m_hospital, u"txtHeight_1"_s);
    Type(*height.window, u"txtHeight_0"_s, u"61"_s);
    height.expectSave();
    Click(*height.window, height.save);
    QCOMPARE(height.stored(), u"5 FT 4"_s);
}

void TestTypings::AClickMarksAValue_data()
{
    QTest::addColumn<Opener>("open");
    QTest::addColumn<QString>("box");
    QTest::newRow("fluids") << With<frmFluid>({}, nullptr) << u"txtOral_0"_s;
    QTest::newRow("glucose") << With<frmCBGResult>({}, QString(), nullptr) << u"txtResult"_s;
    QTest::newRow("blood flow") << With<frmNotificationforHemodialysis>({}, nullptr) << u"cboBFR"_s;
    QTest::newRow("surgeon") << With<frmSurgicalTreatment>({}, nullptr) << u"txtSurgeon"_s;
    QTest::newRow("anesthesiologist") << With<frmNursePreopChecklist>({}, nullptr) << u"txtPx_2"_s;
    QTest::newRow("shift") << Opener(OpenPage<NursesNotesPage>) << u"cboShift_0"_s;
    QTest::newRow("time") << Opener(OpenPage<OperationSchedulePage>) << u"cboStartTime"_s;
    QTest::newRow("date") << Opener(OpenPage<OperationSchedulePage>) << u"dtpSchedule_0"_s;
}

void TestTypings::AClickMarksAValue()
{
    QFETCH(Opener, open);
    QFETCH(QString, box);
    const auto window = open(m_hospital->Station(), m_hospital->Patient(Trial::Ordinary));
    QWidget *entry = Find(*window, box);
    auto *line = qobject_cast<QLineEdit *>(entry);
    if (!line)
        line = entry->findChild<QLineEdit *>();
    window->show();
    QVERIFY(QTest::qWaitForWindowActive(window.get()));
    Type(*window, box, u"1130"_s);
    Press(*window, Qt::Key_Tab);
    const QPoint behind(line->width() - 3, line->height() / 2);
    for (int visit = 0; visit < 2; ++visit) {
        line->clearFocus();
        QTest::mouseClick(window->windowHandle(), Qt::LeftButton, {}, line->mapTo(window.get(), behind));
    }
    TypeKeys(*window, u"1215"_s);
    QCOMPARE(line->text(), u"1215"_s);    // and not 11301215, nor 11/30/1215

    line->clearFocus();
    QTest::mouseClick(window->windowHandle(), Qt::LeftButton, {}, line->mapTo(window.get(), behind));
    Press(*window, Qt::Key_Home, Qt::ShiftModifier);
    TypeKeys(*window, u"0830"_s);
    QCOMPARE(line->text(), u"0830"_s);
}

void TestTypings::ASecondClickFindsAPlace_data()
{
    QTest::addColumn<Opener>("open");
    QTest::addColumn<QString>("box");
    QTest::addColumn<int>("clicks");
    QTest::addColumn<QString>("corrected");    // from 37.2, by Backspace and a 9
    QTest::newRow("temperature") << Opener(OpenPage<VitalSignsPage>) << u"txtTemperature"_s << 2 << u"37.9"_s;
    QTest::newRow("weight") << With<frmHtWt>({}, nullptr) << u"txtHeight_0"_s << 2 << u"37.9"_s;
    QTest::newRow("once") << With<frmHtWt>({}, nullptr) << u"txtHeight_0"_s << 1 << u"9"_s;
    QTest::newRow("heparin") << With<frmNotificationforHemodialysis>({}, nullptr) << u"cboHeparin"_s << 1 << u"37.9"_s;
}

void TestTypings::ASecondClickFindsAPlace()
{
    QFETCH(Opener, open);
    QFETCH(QString, box);
    QFETCH(int, clicks);
    QFETCH(QString, corrected);
    const auto window = open(m_hospital->Station(), m_hospital->Patient(Trial::Ordinary));
    window->show();
    QVERIFY(QTest::qWaitForWindowActive(window.get()));
    Type(*window, box, u"37.2"_s);
    Press(*window, Qt::Key_Tab);
    auto *list = qobject_cast<QComboBox *>(Find(*window, box));
    QLineEdit &line = list ? *list->lineEdit() : Find<QLineEdit>(*window, box);
    for (int click = 0; click < clicks; ++click)
        QTest::mouseClick(window->windowHandle(), Qt::LeftButton, {},
                          line.mapTo(window.get(), QPoint(line.width() - 3, line.height() / 2)));
    Press(*window, Qt::Key_Backspace);
    TypeKeys(*window, u"9"_s);
    QCOMPARE(line.text(), corrected);
}

void TestTypings::AClickIntoHerTypingFindsAPlace()
{
    frmSurgicalTreatment consent(m_hospital->Station(), m_hospital->Patient(Trial::Ordinary), nullptr);
    consent.show();
    QVERIFY(QTest::qWaitForWindowActive(&consent));
    TypeKeys(consent, u"cruz, an"_s);
    auto &surgeon = Find<QLineEdit>(consent, u"txtSurgeon"_s);
    QTest::mouseClick(consent.windowHandle(), Qt::LeftButton, {},
                      surgeon.mapTo(&consent, QPoint(surgeon.width() - 3, surgeon.height() / 2)));
    TypeKeys(consent, u"a"_s);
    QCOMPARE(surgeon.text(), u"CRUZ, ANA"_s);
}

void TestTypings::TextsAtTheirLimit()
{
    const Form place = AdvancedQuantity(*m_hospital, {});
    QWidget &dialog = *place.window;
    auto &unit = Find<QLineEdit>(dialog, u"txtUnit"_s);
    const QString text = u"millilitres of a 5% solution"_s;
    unit.setFocus();
    unit.selectAll();
    TypeKeys(dialog, text);
    QCOMPARE(unit.text(), text.left(20));
    QFocusEvent fromMenu(QEvent::FocusIn, Qt::PopupFocusReason);    // as after a paste from the box's menu
    QApplication::sendEvent(&unit, &fromMenu);
    QTRY_COMPARE(QToolTip::text(), u"No room for more: this box takes 20 characters."_s);

    unit.setText(u"mL"_s);
    QApplication::clipboard()->setText(text);
    Press(dialog, Qt::Key_V, Qt::ControlModifier);
    QCOMPARE(unit.text(), u"mL"_s);

    ShowStoredText(unit, text);
    TypeKeys(dialog, u"s"_s);
    QCOMPARE(unit.text(), text);
    Press(dialog, Qt::Key_Backspace);
    QCOMPARE(unit.text(), text.chopped(1));
}

void TestTypings::TextsWithoutALimit_data()
{
    QTest::addColumn<Opener>("open");
    QTest::addColumn<QString>("box");
    QTest::newRow("note") << Opener(OpenPage<NursesNotesPage>) << u"txtNotesEntry"_s;
    QTest::newRow("past note") << Opener(OpenPage<NursesNotesPage>) << u"txtPrevNotes"_s;
    QTest::newRow("code blue") << With<frmCodeBlue>({}, nullptr) << u"txtRemarks"_s;
    QTest::newRow("new code blue") << With<frmAddCodeBlue>({}, CodeBlueEvent(), nullptr) << u"txtRemarks"_s;
    QTest::newRow("glucose") << With<frmCBGResult>({}, QString(), nullptr) << u"txtRemarks"_s;
}

void TestTypings::TextsWithoutALimit()
{
    QFETCH(Opener, open);
    QFETCH(QString, box);
    const auto window = open(m_hospital->Station(), m_hospital->Patient(Trial::Ordinary));
    auto &text = Find<QPlainTextEdit>(*window, box);
    text.setReadOnly(false);
    text.clear();
    const auto paste = [&](QMimeData *copied) {
        QApplication::clipboard()->setMimeData(copied);
        QTest::keyClick(&text, Qt::Key_V, Qt::ControlModifier);
    };
    paste(new QMimeData);    // nothing was copied yet
    QCOMPARE(text.toPlainText(), QString());
    auto *longNote = new QMimeData;
    longNote->setText(QString(20'000, u'7'));
    paste(longNote);
    QTest::keyClick(&text, Qt::Key_8);
    QCOMPARE(text.toPlainText().size(), 20'001);
}

void TestTypings::NumberInAText()
{
    const auto window = OpenPage<NursesNotesPage>(m_hospital->Station(), m_hospital->Patient(Trial::Ordinary));
    auto &text = Find<QPlainTextEdit>(*window, u"txtNotesEntry"_s);
    text.setPlainText(u"38.5"_s);
    text.moveCursor(QTextCursor::End);
    const QPoint end = text.cursorRect().center();
    QTest::mouseDClick(window.get(), Qt::LeftButton);    // has opened a window, which its release does not reach
    QTest::mouseClick(text.viewport(), Qt::LeftButton, {}, end);
    QTest::keyClicks(&text, u" C"_s);
    QCOMPARE(text.toPlainText(), u"38.5 C"_s);

    const QPoint point = end - QPoint(3, 0);
    QTest::mouseDClick(text.viewport(), Qt::LeftButton, {}, point);
    QTest::mouseRelease(text.viewport(), Qt::LeftButton, {}, point);
    QTest::keyClicks(&text, u"37.2"_s);
    QCOMPARE(text.toPlainText(), u"37.2 C"_s);
}

void TestTypings::Cells_data()
{
    QTest::addColumn<Opener>("open");
    QTest::addColumn<QStringList>("taken");    // and as it is shown then, where that differs
    QTest::addColumn<QStringList>("refused");

    const QString dosed = u"1005\ntid\n"_s;
    const QStringList noCount{u"1000"_s, u"12.5"_s, u"2x3"_s, u"-5"_s, u"1,5"_s, u"1/2"_s, u"1'2"_s, u"0"_s};
    QTest::newRow("request") << Opener(OpenRibs) << QStringList{u"2"_s} << noCount;
    QTest::newRow("medicine") << With<frmPHEntry>(dosed, std::nullopt, nullptr) << QStringList{u"21"_s} << noCount;
    QTest::newRow("take-home medicine") << With<frmHomeMeds>(dosed, nullptr) << QStringList{u"21"_s} << noCount;
    QTest::newRow("eye care") << With<frmEyeCare>(u"hc\n401\n"_s, nullptr) << QStringList{u"1.5"_s}
                              << QStringList{u"1000"_s, u"2x3"_s, u"1,5"_s, u"1'2"_s};
    QTest::newRow("charge") << With<frmCharge>(u"ns\n101\n"_s, ChargeMode::Ward, nullptr)
                            << QStringList{u"12"_s, u"1,000=1000"_s}
                            << QStringList{u"1,00"_s, u"2x3"_s, u"1/2"_s, u"1'2"_s, u"999999999999"_s, u"0"_s};
    QTest::newRow("charge from a stock of 3") << With<frmCharge>(u"cs\n2018\n"_s, ChargeMode::Ward, nullptr)
                                              << QStringList{u"3"_s} << QStringList{u"4"_s, u"2.5"_s, u"0"_s};
    QTest::newRow("fee") << Opener(OpenFee) << QStringList{u"3,500.00=3,500"_s, u"2240=2,240"_s}
                         << QStringList{u"2240.50"_s, u"3,50"_s, u"9x600"_s, u"1234567890"_s, u"-1"_s};
    QTest::newRow("tally") << Opener(OpenTally) << QStringList{u"1.5"_s} << QStringList{u"1,5"_s, u"1/2"_s, u"-1"_s};
    QTest::newRow("urgent") << With<frmPHEntry>(dosed + u"21\n\n"_s, std::nullopt, nullptr) << QStringList{u"y=Y"_s}
                            << QStringList{u"x"_s};
    QTest::newRow("glucose tests") << With<frmCharge>(u"ns\n111\n"_s, ChargeMode::Ward, nullptr)
                                   << QStringList{u"3=1"_s} << QStringList{u"3x"_s};
    QTest::newRow("remarks") << With<frmPHEntry>(dosed + u"21\n"_s, std::nullopt, nullptr)
                             << QStringList{u"After meals=AFTER MEALS"_s}
                             << QStringList{u"Give only if systolic BP is above 160"_s};
    QTest::newRow("dose") << Opener(OpenDose) << QStringList{u"0.5 mg/kg"_s}
                          << QStringList{u"0.5 mg/kg (half a 20 mg tablet)"_s};
}

void TestTypings::Cells()
{
    QFETCH(Opener, open);
    QFETCH(QStringList, taken);
    QFETCH(QStringList, refused);
    m_hospital->Set(u"UseNewNurseMarkUp"_s, u"0"_s);    // which is asked for every charge
    const auto window = open(m_hospital->Station(), m_hospital->Patient(Trial::Ordinary));
    EntryGrid &grid = GridOf(*window);
    const QPersistentModelIndex cell = grid.currentIndex();
    const auto line = [&] {
        QStringList cells;
        for (int column = 0; column < grid.model()->columnCount(); ++column)
            cells.append(grid.Text(cell.row(), column));
        return cells;
    };
    const QStringList before = line();
    for (const QString &text : std::as_const(refused)) {
        for (const auto key : {Qt::Key_Return, Qt::Key_Home}) {
            ExpectMessage({});
            TypeKeys(*window, text);
            Press(*window, key);
            QCOMPARE(grid.Typed().toLower(), text.toLower());
            QCOMPARE(grid.currentIndex(), cell);
            QCOMPARE(line(), before);
        }
    }
    for (const QString &text : std::as_const(taken)) {
        // In place of what was offered or refused, also after a click on it
        if (grid.TakesNumber() || grid.Typed().size() == 1)
            ClickCell(*window, grid.objectName(), cell.row(), cell.column());
        Press(*window, Qt::Key_Home, Qt::ShiftModifier);
        TypeKeys(*window, text.section(u'=', 0, 0));
        Press(*window, Qt::Key_Home);
        QVERIFY(grid.currentIndex() != cell);
        QCOMPARE(grid.Text(cell.row(), cell.column()), text.section(u'=', -1));
        grid.MoveTo(cell.row(), cell.column());
    }

    // Enter through the whole line leaves it as it is
    const QStringList entered = line();
    grid.MoveToRow(cell.row());
    for (int key = 0; key < entered.size() && grid.CurrentRow() == cell.row(); ++key)
        Press(*window, Qt::Key_Return);
    QCOMPARE(line(), entered);
}

void TestTypings::WordsLandWhereSheMeansThem_data()
{
    QTest::addColumn<Opener>("open");
    QTest::addColumn<QString>("from");    // empty: where the window opens
    QTest::addColumn<QString>("typed");
    QTest::addColumn<QString>("box");
    QTest::addColumn<QString>("shown");

    const frmRemarks::Subject chest{{u"XR"_s, {}, u"CHST"_s, u"Chest pa"_s}};
    const QString profile = u"cmbProfile"_s, surgeon = u"txtSurgeon"_s, unused = u"chkUnusedEntry"_s;
    QTest::newRow("several words") << Opener(OpenPage<VitalSignsPage>) << profile << u"every 4 hours"_s << profile
                                   << u"Every 4 hours"_s;
    QTest::newRow("a later word") << Opener(OpenPage<VitalSignsPage>) << profile << u"30 min"_s << profile
                                  << u"Every 30 minutes"_s;
    QTest::newRow("no such name") << Opener(OpenPage<VitalSignsPage>) << profile << u"every 3 hours"_s << profile
                                  << QString();
    QTest::newRow("words on a tick box") << Opener(OpenMedicine) << unused << u"one tablet"_s << unused << u"off"_s;
    QTest::newRow("a blank on it") << Opener(OpenMedicine) << unused << u" "_s << unused << u"on"_s;
    QTest::newRow("remarks") << With<frmRemarks>({}, chest, nullptr) << QString() << u"with contrast"_s
                             << u"txtRemarks"_s << u"WITH CONTRAST"_s;
    QTest::newRow("another doctor") << With<frmRequestingDoctor>({}, nullptr) << QString() << u"d003"_s << u"txtCode"_s
                                    << u"D003"_s;
    QTest::newRow("past a search button")
        << With<frmSurgicalTreatment>({}, nullptr) << surgeon << u"\tsuture"_s << u"txtOperation"_s << u"SUTURE"_s;
}

void TestTypings::WordsLandWhereSheMeansThem()
{
    QFETCH(Opener, open);
    QFETCH(QString, from);
    QFETCH(QString, typed);
    QFETCH(QString, box);
    QFETCH(QString, shown);
    const auto window = open(m_hospital->Station(), m_hospital->Patient(admission));
    window->show();
    if (!from.isEmpty())
        Find(*window, from)->setFocus();
    TypeKeys(*window, typed);
    QWidget *entry = Find(*window, box);
    const auto *tick = qobject_cast<QCheckBox *>(entry);
    const auto *list = qobject_cast<QComboBox *>(entry);
    QCOMPARE(tick       ? (tick->isChecked() ? u"on"_s : u"off"_s)
                 : list ? list->currentText()
                        : TextOf(*window, box),
             shown);
}

QTEST_MAIN(TestTypings)
#include "TestTypings.moc"
