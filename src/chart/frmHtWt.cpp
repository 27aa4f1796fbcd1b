#include "frmHtWt.h"

#include "components/PatientSearch.h"
#include "data/StationLog.h"
#include "platform/Database.h"
#include "platform/Messages.h"
#include "startup/ActingUser.h"
#include "ui_frmHtWt.h"

frmHtWt::frmHtWt(Station &station, const Patient &patient, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmHtWt>()), m_patient(patient)
{
    m_ui->setupUi(this);
    auto *digits = new QRegularExpressionValidator(QRegularExpression(u"[0-9./]*"_s), this);
    m_ui->txtHeight_1->setValidator(digits);
    m_ui->txtHeight_0->setValidator(digits);
    On(m_ui->cmdOption_0, &QPushButton::clicked, [this] { Save(); });
    On(m_ui->cmdOption_1, &QPushButton::clicked, [this] { reject(); });
    m_ui->cmdOption_0->setEnabled(Attempt([this] { Load(); }));
}

frmHtWt::~frmHtWt() = default;

// As they are stored now: the chart may have been open for hours, and Save writes both
void frmHtWt::Load()
{
    const auto patient = FindPatient(m_station, m_patient.admission);
    if (!patient)
        throw std::runtime_error("The admission was not found.");
    m_patient = *patient;
    m_ui->txtHeight_1->setText(m_patient.height);
    m_ui->txtHeight_0->setText(m_patient.weight);
}

void frmHtWt::Save()
{
    const auto user = ConfirmActingUser(m_station, this);
    if (!user)
        return;
    const QString height = m_ui->txtHeight_1->text();
    const QString weight = m_ui->txtHeight_0->text();

    Transaction change(m_station.database);
    m_station.database.Call(u"STATION..sp_Nurse_Save_Patient_HTWT"_s, m_patient.admission, height, weight);
    WriteStationLog(m_station, m_patient.admission,
                    u"OLDH:%1 OLDW:%2 NEWH:%3 NEWW:%4"_s.arg(m_patient.height, m_patient.weight, height, weight), user->id);
    change.Commit();

    Tell(this, u"Height and Weight was succesfully updated."_s);
    accept();
}
