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

#include <algorithm>
#include <limits>

namespace {

struct Range {
    int from = std::numeric_limits<int>::min();
    int to = std::numeric_limits<int>::max();

    bool Contains(double value) const { return value >= from && value <= to; }
};

// Such as the "6" that is left of 84 where a click had marked the whole number and the nurse wanted to make it 86. But
// 0 can be true: a heart may stand still.
bool LacksDigit(double value)
{
    return value > 0 && value < 10;
}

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

// One number of a reading: its box, and the limits that it is checked against
struct VitalSignsPage::Limits {
    NumberEdit *box;
    QString name;
    Range possible;                 // outside it the number is mistyped, such as 375 for 37.5: a save refuses it
    Range usual;                    // outside it Enter refuses the number; Tab passes one that is rare but true
    bool needsTwoDigits = false;    // a save also refuses a single digit, except for 0
    QString nameOnEnter = name;
    Icon iconOnEnter = Icon::Critical;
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

// Reads the list anew. What is being typed stays in the boxes. A correction in which nothing was changed ends, or the
// nurse's next reading would be stored in place of the old one.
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
    RequireComplete();
    RequirePossible();
    if (!ConfirmRespiratoryRate())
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

// The one place for the limits of all numbers, in the order in which a save checks them
QList<VitalSignsPage::Limits> VitalSignsPage::AllLimits() const
{
    const Settings &settings = m_station.settings;
    const Range usualPressure{settings.DiastolicMin, settings.SystolicMax};
    return {{.box = m_ui->systolic,
             .name = u"Systolic"_s,
             .possible = {.to = settings.SystolicMax},
             .usual = usualPressure},
            {.box = m_ui->txtTemperature,
             .name = u"Temperature"_s,
             .possible = {20, 45},
             .usual = {35, 42},
             .iconOnEnter = Icon::Information},
            {.box = m_ui->txtRespiratoryrate,
             .name = u"Respiratory Rate"_s,
             .possible = {.to = 150},
             .usual = {0, settings.MaxRespiratoryRate}},
            {.box = m_ui->txtPulserate,
             .name = u"Pulse Rate"_s,
             .possible = {.to = 350},
             .usual = {0, 200},
             .needsTwoDigits = true},
            {.box = m_ui->txtO2Sat,
             .name = u"Oxygen Saturation"_s,
             .possible = {.to = 100},
             .usual = {0, 100},
             .needsTwoDigits = true,
             .nameOnEnter = u"Oxygen Saturation Value"_s},
            {.box = m_ui->diastolic,
             .name = u"Diastolic"_s,
             .possible = {.from = settings.DiastolicMin},
             .usual = usualPressure}};
}

VitalSignsPage::Limits VitalSignsPage::LimitsOf(const NumberEdit *box) const
{
    const QList<Limits> all = AllLimits();
    return *std::ranges::find(all, box, &Limits::box);
}

void VitalSignsPage::RequireComplete() const
{
    if (m_ui->cmbProfile->currentIndex() < 0)
        throw RefusedEntry(m_ui->cmbProfile, {u"Please select Monitoring Protocol"_s});
    if (m_station.settings.VSAllowINC)
        return;
    for (NumberEdit *box : {m_ui->systolic, m_ui->diastolic}) {
        if (!box->Number())
            throw RefusedEntry(box, {u"Please enter blood pressure."_s, Icon::Critical});
    }
    if (!m_ui->txtTemperature->Number())
        throw RefusedEntry(m_ui->txtTemperature, {u"Please enter body temperature."_s, Icon::Critical});
    if (!m_ui->txtRespiratoryrate->Number())
        throw RefusedEntry(m_ui->txtRespiratoryrate, {u"Please enter respiratory rate."_s, Icon::Critical});
}

void VitalSignsPage::RequirePossible() const
{
    const QList<Limits> all = AllLimits();
    for (const Limits &limits : all) {
        if (limits.box->Number() > limits.possible.to)
            throw RefusedEntry(limits.box,
                               {u"Please verify the %1. It must be equal or lesser than %2."_s.arg(limits.name)
                                    .arg(limits.possible.to),
                                Icon::Critical});
    }
    for (const Limits &limits : all) {
        const auto number = limits.box->Number();
        if (number && *number < limits.possible.from)
            throw RefusedEntry(limits.box,
                               {u"Please verify the %1. It must be equal or greater than %2."_s.arg(limits.name)
                                    .arg(limits.possible.from),
                                Icon::Critical});
        if (number && limits.needsTwoDigits && LacksDigit(*number))
            throw RefusedEntry(limits.box,
                               {u"Please verify the %1. It lacks a digit."_s.arg(limits.name), Icon::Critical});
    }
    const auto systolic = m_ui->systolic->Number(), diastolic = m_ui->diastolic->Number();
    if (systolic && diastolic && *diastolic > *systolic)    // "12/80", which Tab has let pass
        throw RefusedEntry(m_ui->systolic, ReversedPressure());
}

// Asks about a respiratory rate that lacks a digit, or that looks like the pulse or the temperature, typed into the
// wrong box. It is not refused, since what is read from a dying patient may be true. A small child's rate is often
// above his temperature, so that alone is no reason to ask.
bool VitalSignsPage::ConfirmRespiratoryRate()
{
    NumberEdit &box = *m_ui->txtRespiratoryrate;
    const int lowestUsualTemperature = LimitsOf(m_ui->txtTemperature).usual.from;
    const double temperature = m_ui->txtTemperature->Number().value_or(lowestUsualTemperature);
    const double respiration = box.Number().value_or(0), pulse = m_ui->txtPulserate->Number().value_or(0);
    const bool isUnlikely = LacksDigit(respiration) || (pulse > 0 && respiration >= pulse)
        || (temperature < lowestUsualTemperature && temperature < respiration);
    if (!isUnlikely
        || Ask(this,
               u"Temperature: %1\nRespiratory Rate: %2\nPulse Rate: %3\n\nIs that correct?"_s.arg(
                   m_ui->txtTemperature->text(), box.text(), m_ui->txtPulserate->text()),
               Answer::No))
        return true;
    box.setFocus();
    box.selectAll();
    return false;
}

void VitalSignsPage::Edit()
{
    const auto selected = m_ui->readings->Selected();
    if (!selected || !ConfirmDropEntry())
        return;
    const VitalSigns reading = ToReading(*selected);
    const bool hasProtocol = !selected->Trimmed(u"ItemID").isEmpty();    // another program may have recorded none
    if (hasProtocol && (reading.protocol < 1 || reading.protocol > MonitoringProtocols().size()))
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
    // While no protocol is chosen, Enter in its list repeats the refusal of the save and leads on to no box. The nurse
    // may have pressed Escape to leave this chart, which only closed the first refusal. She then types the next
    // patient's name into this list, and his readings would follow in this patient's boxes.
    const bool lacksProtocol = focusWidget() == m_ui->cmbProfile && m_ui->cmbProfile->currentIndex() < 0;
    if (lacksProtocol && IsEnter(event->key()) && HasUnsavedText())
        return m_ui->cmdSaveVitalSign->click();
    auto *box = qobject_cast<NumberEdit *>(focusWidget());
    if (!box || !IsEnter(event->key()))
        return ChartPage::keyPressEvent(event);
    if (box == m_ui->systolic && box->text().isEmpty() && !HasUnsavedText())
        return;    // one Enter too many, such as after a save: a message would swallow the next reading that she types
    Attempt([&] {
        if (!TellIfUnusual(box))
            focusNextChild();
    });
}

// Checks the box in which the nurse pressed Enter, and says whether she was told of something
bool VitalSignsPage::TellIfUnusual(NumberEdit *box)
{
    if (box == m_ui->systolic || box == m_ui->diastolic)
        return TellIfPressureUnusual(box);

    const Limits limits = LimitsOf(box);
    if (limits.usual.Contains(box->Number().value_or(0)))
        return false;
    Tell(this,
         u"Please enter valid %1 Range %2 - %3."_s.arg(limits.nameOnEnter).arg(limits.usual.from).arg(limits.usual.to),
         limits.iconOnEnter);
    box->clear();
    box->setFocus();
    return true;
}

bool VitalSignsPage::TellIfPressureUnusual(NumberEdit *box)
{
    NumberEdit *systolic = m_ui->systolic;
    NumberEdit *diastolic = m_ui->diastolic;
    const Limits limits = LimitsOf(box);

    if (!limits.usual.Contains(box->Number().value_or(0))) {
        Tell(this,
             u"Please validate %1. Range is from %2-%3 mmHg."_s.arg(limits.name.toLower())
                 .arg(limits.usual.from)
                 .arg(limits.usual.to),
             Icon::Critical);
        if (box == systolic)
            systolic->clear();
    } else if (diastolic->Number().value_or(0) > systolic->Number().value_or(0)) {
        TellIfRefused(this, ReversedPressure());
        systolic->clear();
        diastolic->clear();
    } else {
        return false;
    }
    systolic->setFocus();
    return true;
}
