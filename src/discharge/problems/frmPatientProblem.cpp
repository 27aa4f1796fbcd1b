#include "frmPatientProblem.h"

#include "PatientProblems.h"
#include "platform/messages/Messages.h"
#include "startup/ActingUser.h"
#include "ui_frmPatientProblem.h"

frmPatientProblem::frmPatientProblem(Station &station, const Patient &patient, Opener opener, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmPatientProblem>()), m_patient(patient)
{
    m_ui->setupUi(this);
    NamePatient(patient);
    On(m_ui->cmdClick_2, &QPushButton::clicked, [this] { SaveProblem(); });
    SetButtons(m_ui->cmdClick_2, m_ui->cmdClick_0);

    m_ui->cboPatientProblem->addItems(GetProblemChoices(station));
    m_ui->cboPatientProblem->setCurrentIndex(-1);
    if (opener == Opener::DischargeOrder)
        m_ui->cboPatientProblem->setCurrentText(GetLatestPatientProblem(station, patient.admission));
    else
        m_ui->lblProblem->setText(u"&Patient Problem Selection"_s);
}

frmPatientProblem::~frmPatientProblem() = default;

void frmPatientProblem::SaveProblem()
{
    const QString code = GetPatientProblemCode(m_station, m_ui->cboPatientProblem->currentText());
    const QString hospitalNumber = GetAdmissionHospitalNumber(m_station, m_patient.admission);
    const auto user = ConfirmActingUser(m_station, this, m_patient);
    if (!user)
        return;
    const RecordedProblem problem{
        .admission = m_patient.admission, .hospitalNumber = hospitalNumber, .code = code, .userId = user->id};
    m_posting.Post([&] { return SavePatientProblem(m_station, problem); },
                   [this] {
                       Tell(this, u"Successfully updated patient's problem."_s);
                       accept();
                   });
}
