#include "frmDocCompliance.h"

#include "components/PatientSearch.h"
#include "platform/messages/Messages.h"
#include "startup/ActingUser.h"
#include "ui_frmDocCompliance.h"
#include "window/RecordEdit.h"

using namespace DoctorOrderColumn;

frmDocCompliance::frmDocCompliance(Station &station, const Row &order, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmDocCompliance>()), m_listed(order),
      m_order(order.Text(TransNum)), m_admission(order.Text(AdmNum))
{
    m_ui->setupUi(this);
    if (const auto patient = FindPatient(station, m_admission))
        NamePatient(*patient);
    m_ui->txtTransnum->setText(order.Text(TransNum));
    m_ui->txtHospNum->setText(order.Text(HospNum));
    m_ui->txtAdmNum->setText(order.Text(AdmNum));
    m_ui->txtRoom->setText(order.Text(Room));
    m_ui->txtDoctor->setText(order.Text(DoctorName));
    m_ui->txtPatientName->setText(order.Text(PatientName));
    m_ui->txtDocOrder->setPlainText(order.Text(DocOrder));

    SetButtons(m_ui->cmdInput_1, m_ui->cmdInput_0);
    On(m_ui->cmdInput_1, &QPushButton::clicked, [this] { Save(); });
    On(m_ui->cmdInput_2, &QPushButton::clicked, [this] { Edit(); });

    m_loaded = ReadCompliance(station, m_order);
    m_ui->txtNurseCompliance->setPlainText(m_loaded.note);
    m_ui->txtNurseCompliance->setReadOnly(!m_loaded.note.isEmpty());
    m_ui->cmdInput_1->setEnabled(m_loaded.note.isEmpty());
}

frmDocCompliance::~frmDocCompliance() = default;

void frmDocCompliance::Close()
{
    if (AskToLeave(u"Are you sure you want to leave Doc Orders?"_s))
        reject();
}

void frmDocCompliance::Edit()
{
    const QString author = ReadCompliance(m_station, m_order).author;
    if (author != m_loaded.author)
        return Tell(this, u"Only User '%1' can edit this text"_s.arg(author));
    m_ui->txtNurseCompliance->setReadOnly(false);
    m_ui->txtNurseCompliance->setFocus();
    m_ui->cmdInput_1->setEnabled(true);
}

void frmDocCompliance::Save()
{
    const QString note = m_ui->txtNurseCompliance->toPlainText();
    if (note.trimmed().isEmpty())
        return Tell(this, u"Can't save blank data. Please enter nurse compliance first"_s, Icon::Warning);
    if (!Ask(this,
             u"Please verify that the text entered are true and correct. \nDo you want to proceed in saving these "
             "text?"_s))
        return;
    const auto user
        = ConfirmOrGiveUp(m_station, this, u"Charges were not saved. \nAre you sure you want to save these text?"_s,
                          FindPatient(m_station, m_admission));
    if (!user)
        return;

    const auto read = [&] {
        RequireAsListed(m_station, m_listed);
        return ReadCompliance(m_station, m_order);
    };
    const RecordEdit<Compliance> edit{.admission = m_admission,
                                      .fields = {Field(u"Compliance"_s, &Compliance::note)},
                                      .loaded = m_loaded,
                                      .entered = {note, user->id},
                                      .read = read};
    SaveRecord(
        m_station, this, edit,
        [&](const Compliance &changed) {
            SaveCompliance(m_station, m_order, {changed.note, user->id});
        },
        [this] {
            Tell(this, u"Nurse Notes Successfuly Saved!"_s);
            accept();
        });
}
