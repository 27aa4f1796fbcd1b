#include "frmPrecautions.h"

#include "Precautions.h"
#include "data/StationLog.h"
#include "platform/messages/Messages.h"
#include "platform/text/Formats.h"
#include "startup/ActingUser.h"
#include "ui_frmPrecautions.h"
#include "window/RecordEdit.h"

frmPrecautions::frmPrecautions(Station &station, const Patient &patient, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmPrecautions>()), m_patient(patient)
{
    m_ui->setupUi(this);
    NamePatient(patient);
    m_loaded = GetPrecautions(station, patient);
    m_ui->txtPrecautions->setPlainText(m_loaded);
    On(m_ui->cmdBtn_1, &QPushButton::clicked, [this] { m_ui->txtPrecautions->isReadOnly() ? Edit() : Save(); });
    SetButtons(m_ui->cmdBtn_1, m_ui->cmdBtn_0);
}

frmPrecautions::~frmPrecautions() = default;

// The nurse can type without pressing Edit first. What she types goes behind the text, or replaces what she has marked.
QWidget *frmPrecautions::FindBoxFor(QChar sign)
{
    if (!sign.isLetterOrNumber() || !m_ui->txtPrecautions->isReadOnly())
        return Window::FindBoxFor(sign);
    Edit();
    if (!m_ui->txtPrecautions->textCursor().hasSelection())
        m_ui->txtPrecautions->GoBehind();
    return m_ui->txtPrecautions;
}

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

    const RecordEdit<QString> edit{.admission = m_patient.admission,
                                   .fields = {WholeField<QString>(u"Precautions"_s)},
                                   .loaded = m_loaded,
                                   .entered = WithCrLf(m_ui->txtPrecautions->toPlainText()),
                                   .read = [this] { return GetPrecautions(m_station, m_patient); }};
    SaveRecord(
        m_station, this, edit, [&](const QString &note) { SavePrecautions(m_station, m_patient, note); },
        [&](const QString &stored) {
            TryWriteStationLog(m_station, m_patient.admission, u"UPDATE PRECAUTIONS: "_s + stored, user->id);
            Tell(this, u"Successfully updated precautions for the patient."_s);
            accept();
        });
}
