#include "frmHAMA.h"

#include "data/Station.h"
#include "platform/boxes/MomentBoxes.h"
#include "platform/database/Database.h"
#include "platform/messages/Messages.h"
#include "platform/messages/Refusal.h"
#include "startup/ActingUser.h"
#include "ui_frmHAMA.h"
#include "window/RecordDeletion.h"

frmHAMA::frmHAMA(Station &station, const Patient &patient, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmHAMA>()), m_patient(patient)
{
    m_ui->setupUi(this);
    NamePatient(patient);
    m_left = new MomentBoxes(station.database, m_ui->dtpDate, m_ui->dtpTime, MomentBoxes::Latest::Now);
    m_left->SetEarliest(patient.FirstRecordDay());
    if (Prints())
        m_ui->cmdButton_0->setText(u"&Save/Print"_s);
    On(m_ui->cmdButton_0, &QPushButton::clicked, [this] { Save(); });
    On(m_ui->cmdButton_2, &QPushButton::clicked, [this] { Delete(); });
    SetButtons(m_ui->cmdButton_0, m_ui->cmdButton_1);
    Load();
}

frmHAMA::~frmHAMA() = default;

bool frmHAMA::Prints() const
{
    return m_station.settings.IsSite(Site::XJ);
}

void frmHAMA::Load()
{
    Show(ReadHama(m_station, m_patient.admission));
}

void frmHAMA::Show(const Hama &hama)
{
    ShowStoredText(*m_ui->txtRelative, hama.relative);
    ShowStoredText(*m_ui->txtRelation, hama.relation);
    ShowStoredText(*m_ui->txtWitness, hama.witness);
    m_left->ProposeNow();
    m_left->StandStill();    // the patient left before the nurse began to write
    if (hama.date.isValid())
        m_left->Show({hama.date, hama.time.isValid() ? hama.time : m_left->Moment().time()});
    m_ui->txtReasonCantSign->setPlainText(hama.reasonCantSign);
    m_ui->txtReasonHAMA->setPlainText(hama.reason);
    m_loaded = hama;
    m_shown = hama.isStored ? Entered() : Hama();
    // Where no moment is stored the boxes propose one, which is saved like an entry
    if (!hama.date.isValid() || !hama.time.isValid()) {
        m_shown.date = {};
        m_shown.time = {};
    }
}

Hama frmHAMA::Entered() const
{
    const QDateTime left = m_left->Moment();
    return {.relative = m_ui->txtRelative->text(),
            .relation = m_ui->txtRelation->text(),
            .witness = m_ui->txtWitness->text(),
            .date = left.date(),
            .time = left.time(),
            .reasonCantSign = m_ui->txtReasonCantSign->toPlainText(),
            .reason = m_ui->txtReasonHAMA->toPlainText()};
}

void frmHAMA::Save()
{
    const Hama entered = Entered();
    if (entered.reason.trimmed().isEmpty())
        throw RefusedEntry(m_ui->txtReasonHAMA, {u"Please provide reason for HAMA."_s});
    const auto user = ConfirmOrGiveUp(m_station, this, invalidUserQuestion, m_patient);
    if (!user)
        return;
    const RecordEdit<Hama> edit{.admission = m_patient.admission,
                                .fields = HamaFields(),
                                .loaded = m_loaded,
                                .entered = TakeChanges(m_loaded, HamaFields(), m_shown, entered),
                                .read = [this] { return ReadHama(m_station, m_patient.admission); }};
    SaveRecord(
        m_station, this, edit, [&](const Hama &hama) { SaveHama(m_station, m_patient.admission, hama, user->id); },
        [this](const Hama &stored) { TellSaved(stored); });
}

void frmHAMA::TellSaved(const Hama &stored)
{
    const QString saved = u"HAMA details successfully recorded."_s;
    if (Prints()) {
        Show(stored);
        ShowReport(m_station, this, HamaReport(m_patient, stored), windowTitle(), {.outcome = saved});
        return;
    }
    Tell(this, saved);
    accept();
}

void frmHAMA::Delete()
{
    if (!Ask(this,
             u"Are you sure you want to delete Leaving Hospital Against Medical Advice record for this patient?"_s,
             Answer::No))
        return;
    const auto user = ConfirmActingUser(m_station, this, m_patient);
    if (!user)
        return;
    const RecordDeletion<Hama> deletion{
        .admission = m_patient.admission,
        .fields = HamaFields(),
        .shown = m_loaded,
        .find = [this] { return IfStored(ReadHama(m_station, m_patient.admission)); },
        .erase = [&](const Hama &stored) { DeleteHama(m_station, m_patient.admission, stored, user->id); }};
    DeleteRecord(m_station, this, deletion, [this] {
        Tell(this, u"Leaving Hospital Against Medical Advice record deleted."_s);
        accept();
    });
}
