#include "frmCheckData.h"

#include "nursing/AdmittingDiagnosis.h"
#include "components/PatientSearch.h"
#include "platform/Edits.h"
#include "platform/Formats.h"
#include "platform/Messages.h"
#include "ui_frmCheckData.h"

frmCheckData::frmCheckData(Station &station, const Patient &patient, const ActingUser &user, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmCheckData>()), m_patient(patient), m_user(user)
{
    m_ui->setupUi(this);
    NamePatient(patient);
    IgnoreApostrophes(this);
    On(m_ui->cmdOption_0, &QPushButton::clicked, [this] { Save(); });
    SetButtons(m_ui->cmdOption_0, m_ui->cmdOption_1);
    Load();
    m_loaded = Entries();
}

frmCheckData::~frmCheckData() = default;

QStringList frmCheckData::Entries() const
{
    return {m_ui->txtEntry_0->toPlainText(), m_ui->txtEntry_1->toPlainText()};
}

// As it is stored now: the chart may have been open for hours
void frmCheckData::Load()
{
    const Patient patient = RequirePatient(m_station, m_patient.admission);
    m_ui->txtEntry_0->setPlainText(patient.admittingDiagnosis);
    m_ui->txtEntry_1->setPlainText(patient.chiefComplaint);
}

void frmCheckData::Save()
{
    const auto changed = [this, typed = Entries()](int entry) {
        return typed[entry] == m_loaded[entry] ? std::nullopt : std::optional(WithCrLf(typed[entry]));
    };
    SaveAdmittingDiagnosis(m_station, m_patient.admission, changed(0), changed(1), m_user.id);
    accept();
}

void frmCheckData::Close()
{
    if (Entries() == m_loaded || !Ask(this, u"Do you want to save the data entered?"_s))
        reject();
}
