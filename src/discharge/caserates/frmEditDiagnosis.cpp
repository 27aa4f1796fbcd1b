#include "frmEditDiagnosis.h"

#include "CodingFrame.h"
#include "platform/Edits.h"
#include "platform/WorkArea.h"
#include "startup/ActingUser.h"
#include "ui_frmEditDiagnosis.h"

frmEditDiagnosis::frmEditDiagnosis(Station &station, const Patient &patient, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmEditDiagnosis>()), m_patient(patient)
{
    m_ui->setupUi(this);
    setWindowTitle(u"Edit Final Diagnosis - "_s + patient.name);
    NamePatient(patient);
    m_ui->frmNewOR->setVisible(station.settings.DOrderCaseRate);
    m_ui->Label4->setVisible(!station.settings.DOrderCaseRate);
    if (station.settings.UseICDNurseDischarge) {
        m_coding = new CodingFrame(station, patient, CodingUse::Editor, this);
        m_ui->layCoding->addWidget(m_coding);
        m_coding->Grid().setFocus();
    }
    TabInReadingOrder(*this);
    IgnoreApostrophes(this);
    On(m_ui->Command1_0, &QPushButton::clicked, [this] { Save(); });
    SetButtons(m_ui->Command1_0, m_ui->Command1_2);
    Load();
}

frmEditDiagnosis::~frmEditDiagnosis() = default;

void frmEditDiagnosis::Load()
{
    const Result posted = m_station.settings.DOrderCaseRate
        ? ShowPostedProcedures(m_station, m_patient.admission, *m_ui->flxRVS)
        : Result();
    if (!m_coding)
        return;
    m_saved = ReadSavedCoding(m_station, m_patient.admission);
    m_coding->Grid().SetCoding(ReadCoding(m_station, m_patient.admission, CodingUse::Editor, posted));
}

bool frmEditDiagnosis::Confirm()
{
    while (Ask(this, u"You are about to save the final diagnosis of the patient. Continue saving?"_s, Icon::Question,
               u"Notification"_s, Answer::No)) {
        if (ConfirmActingUser(m_station, this, m_patient))
            return true;
        if (!Ask(this,
                 u"You have entered invalid user information. Selected transaction(s) will not be saved. \n"
                 "Are you sure you want to Send Final Discharge Order to the Billing department?"_s,
                 Icon::Information, u"Notification"_s))
            break;
    }
    return false;
}

// A Yes holds for what was stored when she was asked: a save during the question brings it up again
bool frmEditDiagnosis::ConfirmReplacing()
{
    for (Coding replaceable = m_saved;;) {
        const Coding saved = ReadSavedCoding(m_station, m_patient.admission);
        if (saved == replaceable)
            return true;
        if (!Ask(this,
                 u"The final diagnosis was changed elsewhere after you opened it.\nReplace it with your entries?"_s,
                 Answer::No))
            return false;
        replaceable = saved;
    }
}

void frmEditDiagnosis::Save()
{
    if (m_coding
        && (!m_coding->Grid().TakeOverTyped() || IsRefused(this, CheckCoding(m_station, m_coding->Grid().Rows()))))
        return;
    if (!Confirm() || (m_coding && !ConfirmReplacing()))
        return;
    if (m_coding)
        SaveFinalDiagnosis(m_station, m_patient.admission, m_coding->Grid().Rows());
    accept();
}
