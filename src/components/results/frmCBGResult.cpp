#include "frmCBGResult.h"

#include "platform/boxes/Edits.h"
#include "platform/boxes/MomentBoxes.h"
#include "platform/database/Database.h"
#include "platform/look/Theme.h"
#include "platform/messages/Messages.h"
#include "platform/messages/Refusal.h"
#include "platform/text/Formats.h"
#include "startup/ActingUser.h"
#include "ui_frmCBGResult.h"
#include "window/RecordDeletion.h"

namespace {

constexpr QColor readingColor(192, 255, 192);

// A stored moment that was left alone keeps its seconds. Any other has none, since the boxes do not show them.
QDateTime EnteredMoment(MomentBoxes &boxes, const QDateTime &stored)
{
    const QDateTime moment = boxes.Moment();
    return moment == stored ? stored : QDateTime(moment.date(), {moment.time().hour(), moment.time().minute()});
}

// Nobody validates what another nurse has changed since it was shown
void RequireAsShown(const GlucoseResult &result, const GlucoseResult &shown)
{
    if (const auto changed = ChangedFields(GlucoseFields(), result, shown); !changed.isEmpty())
        throw Refused({StoredNow(changed) + u"The result was not validated. Please open it again."_s, Icon::Warning});
}

}

frmCBGResult::frmCBGResult(Station &station, const Patient &patient, const QString &chargeSlip, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmCBGResult>()),
      m_patient(patient), m_test{patient.admission.trimmed(), chargeSlip}
{
    m_ui->setupUi(this);
    setWindowTitle(u"CBG Result  Entry - %1(%2)"_s.arg(patient.name, chargeSlip));
    NamePatient(patient);
    for (QLineEdit *box : std::initializer_list<QLineEdit *>{m_ui->txtResult, m_ui->txtUnit, m_ui->txtNormalValues}) {
        SetBoxColor(box, readingColor);
        box->setAlignment(Qt::AlignCenter);
    }
    for (TimeEdit *time : {m_ui->dtpTPerformed, m_ui->dtpTValidated})
        time->setDisplayFormat(u"hh:mm AP"_s);
    m_performed = new MomentBoxes(station.database, m_ui->dtpDPerformed, m_ui->dtpTPerformed, MomentBoxes::Latest::Now);
    m_validated = new MomentBoxes(station.database, m_ui->dtpDValidated, m_ui->dtpTValidated, MomentBoxes::Latest::Now);
    for (MomentBoxes *moment : {m_performed, m_validated})
        moment->SetEarliest(patient.FirstRecordDay());
    On(m_ui->cmdSave, &QPushButton::clicked, [this] { Save(GlucoseStatus::Saved); });
    On(m_ui->cmdValidate, &QPushButton::clicked, [this] { Save(GlucoseStatus::Validated); });
    On(m_ui->cmdDelete, &QPushButton::clicked, [this] { Delete(); });
    SetButtons(m_ui->cmdSave, m_ui->cmdClose);
    Load();
}

frmCBGResult::~frmCBGResult() = default;

void frmCBGResult::Load()
{
    QStringList validators = ReadGlucoseValidators(m_station);
    m_loaded = ReadGlucoseResult(m_station, m_test);
    if (!m_loaded.validatedBy.trimmed().isEmpty() && !validators.contains(m_loaded.validatedBy))
        validators.append(m_loaded.validatedBy);    // she has left the staff since
    validators.sort(Qt::CaseInsensitive);

    ShowStoredText(*m_ui->txtResult, m_loaded.value);
    ShowStoredText(*m_ui->txtUnit, m_loaded.unit);
    ShowStoredText(*m_ui->txtNormalValues, m_loaded.normalValues);
    ShowStoredText(*m_ui->txtPerformedBy, m_loaded.performedBy);
    m_ui->txtRemarks->setPlainText(m_loaded.remarks);
    m_ui->cboValidatedBy->addItems(validators);
    m_ui->cboValidatedBy->setCurrentIndex(int(validators.indexOf(m_loaded.validatedBy)));
    if (m_loaded.performed.isValid())
        m_performed->Show(m_loaded.performed);
    else
        m_performed->ProposeNow();
    if (m_loaded.isValidated && m_loaded.validated.isValid())
        m_validated->Show(m_loaded.validated);
    else
        m_validated->ProposeNow();    // a save without validation has stored a moment too, but nobody validated then
}

GlucoseResult frmCBGResult::Entered(GlucoseStatus status) const
{
    const bool keepsValidated
        = status == GlucoseStatus::Saved && m_loaded.validated.isValid() && !m_validated->IsChanged();
    const QPlainTextEdit &remarks = *m_ui->txtRemarks;
    return {.value = m_ui->txtResult->text(),
            .unit = m_ui->txtUnit->text(),
            .normalValues = m_ui->txtNormalValues->text(),
            .remarks = remarks.document()->isModified() ? WithCrLf(remarks.toPlainText()) : m_loaded.remarks,
            .performedBy = m_ui->txtPerformedBy->text(),
            .validatedBy = m_ui->cboValidatedBy->currentText(),
            .performed = EnteredMoment(*m_performed, m_loaded.performed),
            .validated = keepsValidated ? m_loaded.validated : EnteredMoment(*m_validated, m_loaded.validated)};
}

// The result may stand in the next box, or have a digit too many. "HI" and "LO" are results, too.
bool frmCBGResult::ConfirmValues()
{
    constexpr int lowestUnlikelyResult = 1000;
    const QString result = m_ui->txtResult->text(), unit = m_ui->txtUnit->text();
    const QString normalValues = m_ui->txtNormalValues->text();
    const auto number = ParseNumber(result);
    const bool isElsewhere = ParseNumber(unit) || (!number && ParseNumber(normalValues));
    if ((!isElsewhere && number.value_or(0) < lowestUnlikelyResult)
        || Ask(this, u"Result: %1\nUnit: %2\nNormal Values: %3\n\nIs that correct?"_s.arg(result, unit, normalValues),
               Answer::No))
        return true;
    m_ui->txtResult->setFocus();
    m_ui->txtResult->selectAll();
    return false;
}

void frmCBGResult::Save(GlucoseStatus status)
{
    const bool validates = status == GlucoseStatus::Validated;
    if (validates && m_ui->cboValidatedBy->currentText().isEmpty())
        throw RefusedEntry(m_ui->cboValidatedBy, {u"Please provide validator"_s});
    if (!ConfirmValues())
        return;
    const GlucoseResult entered = Entered(status);
    const auto user = ConfirmActingUser(m_station, this, m_patient);
    if (!user)
        return;
    const RecordEdit<GlucoseResult> edit{.admission = m_patient.admission,
                                         .fields = GlucoseFields(),
                                         .loaded = m_loaded,
                                         .entered = entered,
                                         .read = [this] { return ReadGlucoseResult(m_station, m_test); }};
    const auto write = [&](const GlucoseResult &result) {
        if (validates)
            RequireAsShown(result, entered);
        SaveGlucoseResult(m_station, m_test, result, status, user->id);
    };
    SaveRecord(m_station, this, edit, write, [this, validates] {
        Tell(this, validates ? u"Result successfully validated."_s : u"Result successfully saved."_s);
        accept();
    });
}

void frmCBGResult::Delete()
{
    if (!ReadGlucoseResult(m_station, m_test).isStored)
        return Tell(this, u"There is no stored result to delete."_s);
    const auto user = ConfirmActingUser(m_station, this, m_patient, AskReason::Yes);
    if (!user)
        return;
    const RecordDeletion<GlucoseResult> deletion{
        .admission = m_patient.admission,
        .fields = GlucoseFields(),
        .shown = m_loaded,
        .find = [this] { return IfStored(ReadGlucoseResult(m_station, m_test)); },
        .erase = [&](const GlucoseResult &) { DeleteGlucoseResult(m_station, m_test, user->id, user->reason); }};
    DeleteRecord(m_station, this, deletion, [this] {
        Tell(this, u"Result successfully deleted."_s);
        accept();
    });
}

void frmCBGResult::Close()
{
    if (AskToLeave(u"Unsaved data will be lost. Would you like to continue?"_s))
        reject();
}
