#include "frmEditDiagnosis.h"

#include "CodingFrame.h"
#include "platform/look/WorkArea.h"
#include "startup/ActingUser.h"
#include "ui_frmEditDiagnosis.h"
#include "window/KeyFilters.h"
#include "window/RecordEdit.h"

namespace {

// The coding is one field of its record
QList<RecordField<Coding>> CodingFields()
{
    return {{.label = u"Final diagnosis"_s,
             .text = StoredText,
             .take = [](Coding &coding, const Coding &from) { coding = from; },
             .shown = DescribeCoding}};
}

}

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
    m_shown = m_coding->Grid().Rows();
}

bool frmEditDiagnosis::HasEntries() const
{
    return m_coding && (m_coding->Grid().Rows() != m_shown || m_coding->Grid().HasTyped());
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

void frmEditDiagnosis::Save()
{
    if (m_coding
        && (!m_coding->Grid().TakeOverTyped() || TellIfRefused(this, CheckCoding(m_station, m_coding->Grid().Rows()))))
        return;
    if (!Confirm())
        return;
    if (!m_coding)
        return accept();
    const RecordEdit<Coding> edit{.admission = m_patient.admission,
                                  .fields = CodingFields(),
                                  .loaded = m_saved,
                                  .entered = m_coding->Grid().Rows(),
                                  .read = [this] { return ReadSavedCoding(m_station, m_patient.admission); }};
    SaveRecord(
        m_station, this, edit,
        [this](const Coding &coding) { SaveFinalDiagnosis(m_station, m_patient.admission, coding); },
        [this] { accept(); });
}
