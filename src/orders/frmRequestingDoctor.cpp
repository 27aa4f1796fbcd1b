#include "frmRequestingDoctor.h"

#include "platform/messages/Messages.h"
#include "platform/messages/Refusal.h"
#include "ui_frmRequestingDoctor.h"
#include "window/KeyFilters.h"

frmRequestingDoctor::frmRequestingDoctor(Station &station, const Patient &patient, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmRequestingDoctor>())
{
    m_ui->setupUi(this);
    IgnoreApostrophes(this);
    NamePatient(patient);

    DoctorEdit *doctor = m_ui->txtRequestingDoctor;
    doctor->SetUp(station, {.isChecked = true, .takesUnlisted = true});
    doctor->setFocus();
    if (!station.settings.NoDefaultRequestingDR && !patient.attendingDoctor1.Code.isEmpty()) {
        if (doctor->Propose(patient.attendingDoctor1.Code))
            ExpectEnter(m_ui->cmdOK, doctor);
        else
            Tell(parent, u"Doctor code does not exist."_s);
    }

    On(m_ui->cmdOK, &QPushButton::clicked, [this] { Accept(); });
    SetButtons(m_ui->cmdOK, m_ui->cmdCancel);
}

frmRequestingDoctor::~frmRequestingDoctor() = default;

void frmRequestingDoctor::Accept()
{
    DoctorEdit *doctor = m_ui->txtRequestingDoctor;
    if (!doctor->Resolve())
        return;
    if (doctor->Value().Code.isEmpty())
        throw RefusedEntry(doctor, {u"Please provide requesting doctor."_s});
    m_entered = doctor->Value();
    accept();
}

std::optional<Doctor> AskRequestingDoctor(Station &station, const Patient &patient, QWidget *parent)
{
    frmRequestingDoctor dialog(station, patient, parent);
    dialog.exec();
    return dialog.Entered();
}
