#include "frmDocCompliance.h"

#include "components/PatientSearch.h"
#include "platform/Database.h"
#include "platform/Messages.h"
#include "startup/ActingUser.h"
#include "ui_frmDocCompliance.h"

frmDocCompliance::frmDocCompliance(Station &station, const DoctorOrder &order, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmDocCompliance>()), m_order(order.TransNum),
      m_admission(order.AdmNum)
{
    m_ui->setupUi(this);
    if (const auto patient = FindPatient(station, m_admission))
        NamePatient(*patient);
    m_ui->txtTransnum->setText(order.TransNum);
    m_ui->txtHospNum->setText(order.HospNum);
    m_ui->txtAdmNum->setText(order.AdmNum);
    m_ui->txtRoom->setText(order.Room);
    m_ui->txtDoctor->setText(order.Doctor);
    m_ui->txtPatientName->setText(order.PatientName);
    m_ui->txtDocOrder->setPlainText(order.DocOrder);

    SetButtons(m_ui->cmdInput_1, m_ui->cmdInput_0);
    On(m_ui->cmdInput_1, &QPushButton::clicked, [this] { Save(); });
    On(m_ui->cmdInput_2, &QPushButton::clicked, [this] { Edit(); });

    const Row note = Note();
    m_author = note.Trimmed(u"NurseID");
    m_ui->txtNurseCompliance->setPlainText(note.Text(u"NurseNote"));
    m_ui->txtNurseCompliance->setReadOnly(!note.Text(u"NurseNote").isEmpty());
}

frmDocCompliance::~frmDocCompliance() = default;

void frmDocCompliance::reject()
{
    if (Ask(this, u"Are you sure you want to leave Doc Orders?"_s))
        Window::reject();
}

// The note as it is stored now
Row frmDocCompliance::Note()
{
    const Result note
        = m_station.database.Query(u"SELECT NurseNote, NurseID FROM DOCTORS..DOC_ORDERS WHERE TransNum = ?"_s, m_order);
    if (note.IsEmpty())
        throw std::runtime_error("This order does not exist any more.");
    return note.First();
}

void frmDocCompliance::Edit()
{
    const QString author = Note().Trimmed(u"NurseID");
    if (author != m_author)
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

    const bool isSaved = m_station.database.Change(u"UPDATE DOCTORS..DOC_ORDERS SET NurseNote = ?, NurseID = ? "
                                                   "WHERE TransNum = ? AND ISNULL(NurseID, '') IN ('', ?)"_s,
                                                   note, user->id, m_order, user->id);
    if (!isSaved)
        return Tell(this, u"Only User '%1' can edit this text"_s.arg(Note().Trimmed(u"NurseID")));
    Tell(this, u"Nurse Notes Successfuly Saved!"_s);
    accept();
}
