#include "frmPrecautions.h"

#include "Precautions.h"
#include "data/Refusal.h"
#include "data/StationLog.h"
#include "platform/Database.h"
#include "platform/Formats.h"
#include "platform/Messages.h"
#include "startup/ActingUser.h"
#include "ui_frmPrecautions.h"

frmPrecautions::frmPrecautions(Station &station, const Patient &patient, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmPrecautions>()), m_patient(patient)
{
    m_ui->setupUi(this);
    NamePatient(patient);
    m_ui->txtPrecautions->setPlainText(GetPrecautions(station, patient));
    On(m_ui->cmdBtn_1, &QPushButton::clicked, [this] { m_ui->txtPrecautions->isReadOnly() ? Edit() : Save(); });
    SetButtons(m_ui->cmdBtn_1, m_ui->cmdBtn_0);
}

frmPrecautions::~frmPrecautions() = default;

void frmPrecautions::Edit()
{
    m_ui->txtPrecautions->setReadOnly(false);
    m_ui->txtPrecautions->setFocus();
    m_ui->cmdBtn_1->setText(u"&Save"_s);
}

void frmPrecautions::Save()
{
    if (!Ask(this, u"You are about to save the changes made. Do you want to continue?"_s, Icon::Information))
        return;
    const auto user = ConfirmActingUser(m_station, this, m_patient);
    if (!user)
        return;

    const QString note = WithCrLf(m_ui->txtPrecautions->toPlainText());
    Transaction change(m_station.database);
    const bool isSaved = m_station.database.Change(
        m_patient.IsOutPatient() ? u"UPDATE PATIENT_DATA..tbOutpatientHistory SET Precautions = ? WHERE IDNum = ?"_s
                                 : u"UPDATE PATIENT_DATA..tbPatientHistory SET Precautions = ? WHERE IDNum = ?"_s,
        note, m_patient.admission);
    if (!isSaved)
        throw Refused({u"This admission has no history to keep the precautions in. Nothing was saved."_s});
    WriteStationLog(m_station, m_patient.admission, u"UPDATE PRECAUTIONS: "_s + note, user->id);
    change.Commit();

    Tell(this, u"Successfully updated precautions for the patient."_s);
    accept();
}
