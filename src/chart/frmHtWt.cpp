#include "frmHtWt.h"

#include "components/PatientSearch.h"
#include "nursing/HeightWeight.h"
#include "platform/Messages.h"
#include "platform/NumberEdit.h"
#include "startup/ActingUser.h"
#include "ui_frmHtWt.h"

frmHtWt::frmHtWt(Station &station, const Patient &patient, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmHtWt>()), m_patient(patient)
{
    m_ui->setupUi(this);
    NamePatient(patient);
    On(m_ui->cmdOption_0, &QPushButton::clicked, [this] { Save(); });
    SetButtons(m_ui->cmdOption_0, m_ui->cmdOption_1);
    Load();
}

frmHtWt::~frmHtWt() = default;

NumberEdit &frmHtWt::HeightBox() const
{
    return *m_ui->txtHeight_1;
}

NumberEdit &frmHtWt::WeightBox() const
{
    return *m_ui->txtHeight_0;
}

// As they are stored now: the chart may have been open for hours, and Save writes both
void frmHtWt::Load()
{
    m_patient = RequirePatient(m_station, m_patient.admission);
    HeightBox().setText(m_patient.height);
    WeightBox().setText(m_patient.weight);
}

void frmHtWt::Save()
{
    const QString height = HeightBox().Entered(), weight = WeightBox().Entered();
    const auto user = ConfirmActingUser(m_station, this, m_patient);
    if (!user)
        return;
    SaveHeightWeight(m_station, m_patient, height, weight, user->id);
    Tell(this, u"Height and Weight was succesfully updated."_s);
    accept();
}
