#include "frmCheckData.h"

#include "components/PatientSearch.h"
#include "data/Account.h"
#include "data/StationLog.h"
#include "platform/Database.h"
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
    Transaction change(m_station.database);
    const Result stored = m_station.database.Call(u"STATION..Quorvin_GetAdmission"_s, m_patient.admission);
    if (stored.IsEmpty())
        throw Refused(AdmissionNotFound(m_patient.admission));
    // What the nurse did not touch stays as the record has it by now
    const auto textOf = [&, typed = Entries()](int entry, QStringView column) {
        return typed[entry] == m_loaded[entry] ? stored.First().Text(column) : WithCrLf(typed[entry]);
    };
    const QString diagnosis = textOf(0, u"ADMDiagnosis");
    const QString complaint = textOf(1, u"ChiefComplaint");
    // The procedure stores the diet as well, and the kitchen may have changed it in the meantime
    const QString diet
        = m_station.database
              .Value(u"SELECT DietID FROM PATIENT_DATA..tbPatient2 WHERE IDNum = ?"_s, m_patient.admission)
              .toString();
    m_station.database.Call(u"STATION..Nurse_UpdatePatientHistory"_s, m_patient.admission, diet, diagnosis, complaint);
    WriteStationLog(m_station, m_patient.admission,
                    u"frmCheckData: "_s + QStringList{diet, diagnosis, complaint}.join(u'|'), m_user.id);
    change.Commit();
    accept();
}

void frmCheckData::reject()
{
    if (Entries() == m_loaded || !Ask(this, u"Do you want to save the data entered?"_s))
        Window::reject();
}
