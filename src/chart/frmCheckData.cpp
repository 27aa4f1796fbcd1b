#include "frmCheckData.h"

#include "data/StationLog.h"
#include "ui_frmCheckData.h"
#include "window/KeyFilters.h"

frmCheckData::frmCheckData(Station &station, const Patient &patient, const ActingUser &user, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmCheckData>()), m_patient(patient), m_user(user)
{
    m_ui->setupUi(this);
    NamePatient(patient);
    IgnoreApostrophes(this);
    On(m_ui->cmdOption_0, &QPushButton::clicked, [this] { Save(); });
    SetButtons(m_ui->cmdOption_0, m_ui->cmdOption_1);
    Load();
}

frmCheckData::~frmCheckData() = default;

AdmittingDiagnosis frmCheckData::Entries() const
{
    return {WithCrLf(m_ui->txtEntry_0->toPlainText()), WithCrLf(m_ui->txtEntry_1->toPlainText())};
}

// As it is stored now: the chart may have been open for hours
void frmCheckData::Load()
{
    m_stored = ReadAdmittingDiagnosis(m_station, m_patient.admission);
    m_ui->txtEntry_0->setPlainText(m_stored.diagnosis);
    m_ui->txtEntry_1->setPlainText(m_stored.complaint);
    m_shown = Entries();
}

void frmCheckData::Save()
{
    const auto fields = AdmittingDiagnosisFields();
    const RecordEdit<AdmittingDiagnosis> edit{
        .admission = m_patient.admission,
        .fields = fields,
        .loaded = m_stored,
        .entered = TakeChanges(m_stored, fields, m_shown, Entries()),
        .read = [this] { return ReadAdmittingDiagnosis(m_station, m_patient.admission); }};
    QString remark;
    SaveRecord(
        m_station, this, edit,
        [&](const AdmittingDiagnosis &entered) {
            remark = SaveAdmittingDiagnosis(m_station, m_patient.admission, entered);
        },
        [&] {
            TryWriteStationLog(m_station, m_patient.admission, remark, m_user.id);
            accept();
        });
}
