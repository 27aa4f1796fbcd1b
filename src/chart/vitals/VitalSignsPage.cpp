#include "VitalSignsPage.h"

#include "components/PatientSearch.h"
#include "dialogs/BeginSave.h"
#include "nursing/fluids/frmFluid.h"
#include "platform/boxes/MomentBoxes.h"
#include "platform/boxes/NumberEdit.h"
#include "platform/database/Database.h"
#include "platform/database/Rows.h"
#include "platform/keys/Keys.h"
#include "platform/messages/Refusal.h"
#include "startup/ActingUser.h"
#include "ui_VitalSignsPage.h"
#include "window/RecordDeletion.h"
#include "window/Report.h"
#include "window/ReportPatient.h"

#include <QKeyEvent>

namespace {

Refusal ReversedPressure()
{
    return {u"Please verify blood pressure. Systolic must always be higher than diastolic."_s, Icon::Critical};
}

}

// True names for numbered controls
struct VitalSignsPage::Controls : Ui::VitalSignsPage {
    NumberEdit *&systolic = txtBloodPressure_0;
    NumberEdit *&diastolic = txtBloodPressure_1;
    ListGrid *&readings = mshflexProcessed_3;
};

VitalSignsPage::VitalSignsPage(Station &station, const Patient &patient, Mode mode, QWidget *parent)
    : ChartPage(station, patient, mode, parent), m_ui(std::make_unique<Controls>())
{
    m_ui->setupUi(this);
    m_taken = new MomentBoxes(station.database, m_ui->dtpVitalSigns_0, m_ui->dtpVitalSigns_1, MomentBoxes::Latest::Now);
    m_taken->SetEarliest(patient.FirstRecordDay());
    m_ui->readings->SetColumns({{u"Date / Time", u"Date / Time"_s},
                                {u"BLOOD PRESSURE", u"BP"_s},
                                {u"Temperature", u"Temp."_s, ColumnStyle::Number},
                                {u"RESPIRATORY RATE", u"R.R"_s, ColumnStyle::Number},
                                {u"Pulse RATE", u"P.R"_s, ColumnStyle::Number},
                                {u"Oxygen Saturation", u"O.S."_s, ColumnStyle::Number},
                                {u"Encoder", u"Encoder"_s, ColumnStyle::Rest},
                                {u"ScheduleTime", u"ScheduleTime"_s}});
    m_ui->readings->SetEmptyText(u"No vital signs were recorded yet"_s);
    m_ui->readings->SetKey(u"TransNum");
    m_ui->cmbProfile->addItems(MonitoringProtocols());
    m_ui->cmbProfile->setCurrentIndex(-1);
    m_ui->fraVitalSigns->setVisible(mode == Editable);
    m_ui->fraVitalSigns->setEnabled(false);    // until the page is loaded
    m_untouched = EnteredSigns();
    ShowMode();

    On(m_ui->cmdSaveVitalSign, &QPushButton::clicked, [this] { Save(); });
    On(m_ui->cmdEditVitalSigns, &QPushButton::clicked, [this] { Edit(); });
    On(m_ui->cmdCancelEditVitalSigns, &QPushButton::clicked, [this] { CancelEdit(); });
    On(m_ui->cmdDeleteVitalSign, &QPushButton::clicked, [this] { Delete(); });
    On(m_ui->cmdPrintVitalSigns, &QPushButton::clicked, [this] { Print(); });
    m_ui->cmdFluid->setVisible(mode == Editable && station.settings.ShowInOutFluid);
    On(m_ui->cmdFluid, &QPushButton::clicked, [this] { OpenWindow<frmFluid>(m_patient); });
    On(m_ui->cmdVitalExit_1, &QPushButton::clicked, [this] {
        if (!ConfirmDropEntry())
            return;
        m_ui->systolic->setFocus();
        Get_VitalSigns();
    });
}

VitalSignsPage::~VitalSignsPage() = default;

// Reads the list anew. What is being typed stays in the boxes. A correction in which nothing was changed ends: the
// nurse's next reading would replace the old one.
void VitalSignsPage::Load()
{
    if (HasUnsavedText() || m_taken->IsChanged())
        ShowReadings();
    else
        Get_VitalSigns();
}

void VitalSignsPage::Get_VitalSigns()
{
    ShowReadings();
    StartNewReading(m_station.database.Now());
    m_ui->fraVitalSigns->setEnabled(true);
}

void VitalSignsPage::ShowReadings()
{
    m_ui->readings->Load([this] { return GetVitalSigns(m_station, m_patient.admission); });
}

void VitalSignsPage::StartNewReading(const QDateTime &now)
{
    for (NumberEdit *box : Boxes())
        box->clear();
    m_ui->cmbProfile->setCurrentIndex(-1);
    m_taken->Propose(now);
    if (m_station.settings.IsSite(Site::QOLAVIR))
        m_taken->StandStill();
    m_edited.reset();
    m_untouched = EnteredSigns();
    ShowMode();
}

void VitalSignsPage::ShowMode()
{
    const bool mayChange = m_mode == Editable && m_station.settings.AllowEditDeleteVitalSigns && !m_edited;
    m_ui->cmdEditVitalSigns->setVisible(mayChange);
    m_ui->cmdDeleteVitalSign->setVisible(mayChange);
    m_ui->cmdCancelEditVitalSigns->setVisible(m_edited.has_value());
    m_ui->readings->setEnabled(!m_edited);    // no other row is marked while this one is changed
}

bool VitalSignsPage::HasUnsavedText() const
{
    return EnteredSigns() != m_untouched || (m_edited && m_taken->IsChanged());
}

bool VitalSignsPage::ConfirmDropEntry()
{
    return !HasUnsavedText() || Ask(this, u"All previous changes on vital signs will be lost. Continue?"_s, Answer::No);
}

QList<NumberEdit *> VitalSignsPage::Boxes() const
{
    return {m_ui->systolic,           m_ui->diastolic,    m_ui->txtTemperature,
            m_ui->txtRespiratoryrate, m_ui->txtPulserate, m_ui->txtO2Sat};
}

// Without their moment
VitalSigns VitalSignsPage::EnteredSigns() const
{
    return {.taken = {},
            .bloodPressure = m_ui->systolic->text().trimmed() + u'/' + m_ui->diastolic->text().trimmed(),
            .temperature = m_ui->txtTemperature->text().trimmed(),
            .respiratoryRate = m_ui->txtRespiratoryrate->text().trimmed(),
            .pulseRate = m_ui->txtPulserate->text().trimmed(),
            .oxygenSaturation = m_ui->txtO2Sat->text().trimmed(),
            .protocol = m_ui->cmbProfile->currentIndex() + 1};
}

void VitalSignsPage::Save()
{
    const SaveTests::Test isKnown = [this] {
        return FindPatient(m_station, m_patient.admission)
            ? std::nullopt
            : std::optional(
                Refusal{u"Invalid patient information. Please notify your IT department."_s, Icon::Critical});
    };
    if (TellIfRefused(this, isKnown()))
        return;
    for (NumberEdit *box : Boxes())
        box->CheckEntry();
    RequireWholeReading();
    if (!ConfirmUnlikelyRates())
        return;
    VitalSigns reading = EnteredSigns();
    reading.taken = m_taken->Moment();
    const auto user = ConfirmOrGiveUp(
        m_station, this, u"Unable to continue this transaction. \nAre you sure you want to SAVE VITAL SIGNS?"_s,
        m_patient);
    if (!user)
        return;

    const QDateTime now = m_station.database.Now();
    const auto startNext = [this, now, reading] {
        StartNewReading(now);    // it is stored, also when the list cannot be read now
        m_ui->systolic->setFocus();
        Get_VitalSigns();
        SelectReading(reading);
    };
    if (!m_edited) {
        m_posting.Post(
            [&] {
                BeginSave(m_station, m_patient, {.others = {isKnown}});
                return AddVitalSigns(m_station, m_patient.admission, reading, user->id);
            },
            startNext);
        return;
    }
    const QString transNum = m_edited->Trimmed(u"TransNum");
    const VitalSigns listed = ToReading(*m_edited);
    const RecordEdit<VitalSigns> edit{.admission = m_patient.admission,
                                      .fields = VitalSignFields(),
                                      .loaded = listed,
                                      .entered = TakeChanges(listed, VitalSignFields(), m_untouched, reading),
                                      .read = [&] {
                                          return StillStored(
                                              FindVitalSigns(m_station, m_patient.admission, transNum),
                                              u"These vital signs were deleted by somebody else and cannot be changed "
                                              "any more."_s);
                                      }};
    SaveRecord(
        m_station, this, edit,
        [&](const VitalSigns &changed) {
            ChangeVitalSigns(m_station, m_patient.admission, transNum, changed, user->id);
        },
        startNext);
}

// Marks the reading that was just saved, which the nurse may want to correct. When it is not in the list no row is
// marked, so that Edit and Delete do not mean another one.
void VitalSignsPage::SelectReading(const VitalSigns &reading)
{
    ListGrid &list = *m_ui->readings;
    for (int row = 0; row < list.Count(); ++row) {
        const VitalSigns listed = ToReading(list.Record(row));
        if (qAbs(listed.taken.secsTo(reading.taken)) <= 30    // a column may keep its moments to the minute
            && listed.bloodPressure == reading.bloodPressure && listed.temperature.trimmed() == reading.temperature)
            return list.SetCurrentRow(row);
    }
    list.SetCurrentRow(-1);
}

void VitalSignsPage::RequireWholeReading() const
{
    const Settings &settings = m_station.settings;
    const auto systolic = m_ui->systolic->Number(), diastolic = m_ui->diastolic->Number();

    if (m_ui->cmbProfile->currentIndex() < 0)
        throw RefusedEntry(m_ui->cmbProfile, {u"Please select Monitoring Protocol"_s});
    if (!settings.VSAllowINC) {
        if (!systolic || !diastolic)
            throw RefusedEntry(systolic ? m_ui->diastolic : m_ui->systolic,
                               {u"Please enter blood pressure."_s, Icon::Critical});
        if (!m_ui->txtTemperature->Number())
            throw RefusedEntry(m_ui->txtTemperature, {u"Please enter body temperature."_s, Icon::Critical});
        if (!m_ui->txtRespiratoryrate->Number())
            throw RefusedEntry(m_ui->txtRespiratoryrate, {u"Please enter respiratory rate."_s, Icon::Critical});
    }
    // Above these a point is missing, or a digit is too many. What is only rare gets in with Tab.
    const struct {
        NumberEdit *box;
        int highest;
        QString name;
    } limits[] = {
        {m_ui->systolic, settings.SystolicMax, u"Systolic"_s},  {m_ui->txtTemperature, 45, u"Temperature"_s},
        {m_ui->txtRespiratoryrate, 150, u"Respiratory Rate"_s}, {m_ui->txtPulserate, 350, u"Pulse Rate"_s},
        {m_ui->txtO2Sat, 100, u"Oxygen Saturation"_s},
    };
    for (const auto &limit : limits) {
        if (limit.box->Number() > limit.highest)
            throw RefusedEntry(
                limit.box,
                {u"Please verify the %1. It must be equal or lesser than %2."_s.arg(limit.name).arg(limit.highest),
                 Icon::Critical});
    }
    constexpr int lowestTemperature = 20;    // "3.7"
    if (m_ui->txtTemperature->Number().value_or(lowestTemperature) < lowestTemperature)
        throw RefusedEntry(
            m_ui->txtTemperature,
            {u"Please verify the Temperature. It must be equal or greater than %1."_s.arg(lowestTemperature),
             Icon::Critical});
    // "6", where a click had marked the 84 that was to become 86. But a heart may stand still.
    for (const auto &[box, name] :
         {std::pair(m_ui->txtPulserate, u"Pulse Rate"_s), std::pair(m_ui->txtO2Sat, u"Oxygen Saturation"_s)}) {
        if (const double value = box->Number().value_or(0); value > 0 && value < 10)
            throw RefusedEntry(box, {u"Please verify the %1. It lacks a digit."_s.arg(name), Icon::Critical});
    }
    if (diastolic && *diastolic < settings.DiastolicMin)
        throw RefusedEntry(
            m_ui->diastolic,
            {u"Please verify the Diastolic. It must be equal or greater than %1."_s.arg(settings.DiastolicMin),
             Icon::Critical});
    if (systolic && diastolic && *diastolic > *systolic)    // "12/80", which Tab has let pass
        throw RefusedEntry(m_ui->systolic, ReversedPressure());
}

// With Tab, respiration gets in where the pulse or the temperature belongs, or without a digit. But what is read from a
// dying patient may be true. A small child's respiration is often above his temperature.
bool VitalSignsPage::ConfirmUnlikelyRates()
{
    constexpr int lowestUsualTemperature = 35, lowestUsualRespiration = 10;
    NumberEdit &respirationBox = *m_ui->txtRespiratoryrate;
    const double temperature = m_ui->txtTemperature->Number().value_or(lowestUsualTemperature);
    const double respiration = respirationBox.Number().value_or(0), pulse = m_ui->txtPulserate->Number().value_or(0);
    const bool isUnlikely = respiration > 0
        && (respiration < lowestUsualRespiration || (pulse > 0 && respiration >= pulse)
            || (temperature < lowestUsualTemperature && temperature < respiration));
    if (!isUnlikely
        || Ask(this,
               u"Temperature: %1\nRespiratory Rate: %2\nPulse Rate: %3\n\nIs that correct?"_s.arg(
                   m_ui->txtTemperature->text(), respirationBox.text(), m_ui->txtPulserate->text()),
               Answer::No))
        return true;
    respirationBox.setFocus();
    respirationBox.selectAll();
    return false;
}

void VitalSignsPage::Edit()
{
    const auto selected = m_ui->readings->Selected();
    if (!selected || !ConfirmDropEntry())
        return;
    const VitalSigns reading = ToReading(*selected);
    if (reading.protocol < 1 || reading.protocol > MonitoringProtocols().size())
        throw std::runtime_error("The monitoring protocol of these vital signs is unknown.");

    const qsizetype slash = reading.bloodPressure.indexOf(u'/');
    m_ui->systolic->setText(reading.bloodPressure.left(qMax(slash, 0)));
    m_ui->diastolic->setText(reading.bloodPressure.mid(slash + 1));
    m_ui->txtTemperature->setText(reading.temperature);
    m_ui->txtRespiratoryrate->setText(reading.respiratoryRate);
    m_ui->txtPulserate->setText(reading.pulseRate);
    m_ui->txtO2Sat->setText(reading.oxygenSaturation);
    m_ui->cmbProfile->setCurrentIndex(reading.protocol - 1);
    m_taken->Show(reading.taken);
    m_edited = selected;
    m_untouched = EnteredSigns();
    m_ui->systolic->setFocus();
    m_ui->systolic->selectAll();
    ShowMode();
}

void VitalSignsPage::CancelEdit()
{
    if (!Ask(this, u"Are you sure you want to cancel editing this patient's vital signs?"_s,
             HasUnsavedText() ? Answer::No : Answer::Yes))
        return;
    m_ui->systolic->setFocus();
    StartNewReading(m_station.database.Now());
}

void VitalSignsPage::Delete()
{
    const auto selected = m_ui->readings->Selected();
    if (!selected)
        return;
    const VitalSigns reading = ToReading(*selected);
    const QString details
        = u"Date/Time Entered: %1\nBlood Pressure: %2\nTemperature: %3\nRespiratory Rate: %4\n"
          "Pulse Rate: %5\nOxygen Saturation: %6\nMonitoring Protocol: %7\n"_s.arg(
              selected->Text(u"Date / Time"), reading.bloodPressure, reading.temperature, reading.respiratoryRate,
              reading.pulseRate, reading.oxygenSaturation, selected->Text(u"Protocol"));
    if (!Ask(this,
             u"Are you sure to delete this patient's vital signs? Click Yes to  permanently delete this record.\n\n"
             "Details of the vital signs you are about to delete: \n\n"_s
                 + details,
             Answer::No))
        return;
    const auto user = ConfirmActingUser(m_station, this, m_patient);
    if (!user)
        return;
    const QString admission = m_patient.admission, transNum = selected->Trimmed(u"TransNum");
    if (m_station.settings.EditVSByAuthor && !IsVitalSignOwner(m_station, admission, transNum, user->id))
        return Tell(
            this,
            u"Sorry, only Mr./Ms. %1 may delete this patient's vital signs."_s.arg(selected->Trimmed(u"Encoder")));

    const RecordDeletion<VitalSigns> deletion{
        .admission = admission,
        .fields = VitalSignFields(),
        .shown = reading,
        .find = [&] { return FindVitalSigns(m_station, admission, transNum); },
        .erase = [&](const VitalSigns &) { DeleteVitalSigns(m_station, admission, transNum, user->id); }};
    DeleteRecord(m_station, this, deletion, [this] {
        if (!HasUnsavedText())
            m_ui->systolic->setFocus();    // she types the right reading next, and not into the list
        Load();
    });
}

void VitalSignsPage::Print()
{
    Report report{u"Vital Signs"_s};
    AddPatient(report, PatientNow(m_station, m_patient));
    report.AddRows(u"Readings"_s, WithTimes(GetVitalSigns(m_station, m_patient.admission), u"Date / Time"_s));
    ShowReport(m_station, this, report, u"Vital Signs"_s);
}

void VitalSignsPage::keyPressEvent(QKeyEvent *event)
{
    // Enter on a missing protocol saves, and so refuses again. The nurse may have pressed Escape to leave this chart,
    // but only closed the refusal: the next patient's name, typed into the list of protocols, must not lead on to a
    // box.
    const bool lacksProfile = focusWidget() == m_ui->cmbProfile && m_ui->cmbProfile->currentIndex() < 0;
    if (lacksProfile && IsEnter(event->key()) && HasUnsavedText())
        return m_ui->cmdSaveVitalSign->click();
    auto *box = qobject_cast<NumberEdit *>(focusWidget());
    if (!box || !IsEnter(event->key()))
        return ChartPage::keyPressEvent(event);
    if (box == m_ui->systolic && box->text().isEmpty() && !HasUnsavedText())
        return;    // one Enter too many, such as behind a save: a message would take her next reading
    Attempt([&] {
        if (ValidateRange(box))
            focusNextChild();
    });
}

// Asked when she presses Enter in a box. A rare reading outside the range gets in with Tab.
bool VitalSignsPage::ValidateRange(NumberEdit *box)
{
    if (box == m_ui->systolic || box == m_ui->diastolic)
        return ValidatePressure(box);

    const struct {
        NumberEdit *box;
        int from, to;
        QString name;
        Icon icon;
    } ranges[] = {
        {m_ui->txtTemperature, 35, 42, u"Temperature"_s, Icon::Information},
        {m_ui->txtRespiratoryrate, 0, m_station.settings.MaxRespiratoryRate, u"Respiratory Rate"_s, Icon::Critical},
        {m_ui->txtPulserate, 0, 200, u"Pulse Rate"_s, Icon::Critical},
        {m_ui->txtO2Sat, 0, 100, u"Oxygen Saturation Value"_s, Icon::Critical},
    };
    const double value = box->Number().value_or(0);
    for (const auto &range : ranges) {
        if (range.box != box || (value >= range.from && value <= range.to))
            continue;
        Tell(this, u"Please enter valid %1 Range %2 - %3."_s.arg(range.name).arg(range.from).arg(range.to), range.icon);
        box->clear();
        box->setFocus();
        return false;
    }
    return true;
}

bool VitalSignsPage::ValidatePressure(NumberEdit *box)
{
    const int lowest = m_station.settings.DiastolicMin;
    const int highest = m_station.settings.SystolicMax;
    NumberEdit *systolic = m_ui->systolic;
    NumberEdit *diastolic = m_ui->diastolic;

    const double value = box->Number().value_or(0);
    if (value < lowest || value > highest) {
        const QString name = box == systolic ? u"systolic"_s : u"diastolic"_s;
        Tell(this, u"Please validate %1. Range is from %2-%3 mmHg."_s.arg(name).arg(lowest).arg(highest),
             Icon::Critical);
        if (box == systolic)
            systolic->clear();
    } else if (diastolic->Number().value_or(0) > systolic->Number().value_or(0)) {
        TellIfRefused(this, ReversedPressure());
        systolic->clear();
        diastolic->clear();
    } else {
        return true;
    }
    systolic->setFocus();
    return false;
}
