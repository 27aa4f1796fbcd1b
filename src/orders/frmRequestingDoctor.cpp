#include "frmRequestingDoctor.h"

#include "components/CodeSearch.h"
#include "platform/Edits.h"
#include "platform/Messages.h"
#include "ui_frmRequestingDoctor.h"

#include <QKeyEvent>

namespace {

const QString notListed = u"0"_s;

}

frmRequestingDoctor::frmRequestingDoctor(Station &station, const Patient &patient, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmRequestingDoctor>())
{
    m_ui->setupUi(this);
    IgnoreApostrophes(this);
    m_ui->lblPatient->setText(u"%1, room %2"_s.arg(patient.name, patient.room));
    Show(station.settings.NoDefaultRequestingDR ? Doctor() : patient.attendingDoctor1);
    if (!Shown().Code.isEmpty() && Shown().CompleteName.isEmpty())
        Tell(parent, u"Doctor code does not exist."_s);
    (Shown().CompleteName.isEmpty() ? static_cast<QWidget *>(m_ui->txtRequestingDoctor_1) : m_ui->cmdOK)->setFocus();

    On(m_ui->txtRequestingDoctor_1, &QLineEdit::textEdited, [this](const QString &code) { Show({code, {}}); });
    On(m_ui->cmdReqDoc, &QPushButton::clicked, [this] { Find(); });
    On(m_ui->cmdOK, &QPushButton::clicked, [this] { Accept(); });
    On(m_ui->cmdCancel, &QPushButton::clicked, [this] { reject(); });
}

frmRequestingDoctor::~frmRequestingDoctor() = default;

Doctor frmRequestingDoctor::Shown() const
{
    const QString code = m_ui->txtRequestingDoctor_1->text().trimmed();
    const QString name = m_ui->txtRequestingDoctor_0->text().trimmed();
    return {code, code == notListed ? name.toUpper() : name};
}

void frmRequestingDoctor::Show(const Doctor &doctor)
{
    if (m_ui->txtRequestingDoctor_1->text() != doctor.Code)
        m_ui->txtRequestingDoctor_1->setText(doctor.Code);
    m_ui->txtRequestingDoctor_0->setText(doctor.CompleteName);
    const bool isTyped = doctor.Code.trimmed() == notListed;
    m_ui->txtRequestingDoctor_0->setReadOnly(!isTyped);
    m_ui->txtRequestingDoctor_0->setFocusPolicy(isTyped ? Qt::StrongFocus : Qt::NoFocus);
}

void frmRequestingDoctor::Find()
{
    const QString key = Shown().Code;
    if (const auto doctor = FindDoctor(m_station, this, key == notListed ? QString() : key)) {
        Show(*doctor);
        m_ui->cmdOK->setFocus();
    } else if (!key.isEmpty()) {
        Tell(this, u"Doctor code does not exist."_s);
    }
}

bool frmRequestingDoctor::ResolveDoctor()
{
    const Doctor doctor = Shown();
    if (doctor.Code.isEmpty()) {
        Tell(this, u"Please provide requesting doctor."_s);
    } else if (doctor.Code == notListed && doctor.CompleteName.isEmpty()) {
        Tell(this, u"Please provide the name of the requesting doctor."_s, Icon::Warning);
        m_ui->txtRequestingDoctor_0->setFocus();
    } else if (doctor.CompleteName.isEmpty()) {
        Find();
    }
    return !Shown().CompleteName.isEmpty();
}

void frmRequestingDoctor::Accept()
{
    if (!ResolveDoctor())
        return;
    m_entered = Shown();
    accept();
}

// Enter in the code box looks the doctor up, and a second Enter takes him
void frmRequestingDoctor::keyPressEvent(QKeyEvent *event)
{
    const bool isEnter = event->key() == Qt::Key_Return || event->key() == Qt::Key_Enter;
    if (isEnter && focusWidget() == m_ui->txtRequestingDoctor_1)
        Attempt([this] {
            if (ResolveDoctor())
                m_ui->cmdOK->setFocus();
        });
    else
        Window::keyPressEvent(event);
}

std::optional<Doctor> AskRequestingDoctor(Station &station, const Patient &patient, QWidget *parent)
{
    frmRequestingDoctor dialog(station, patient, parent);
    dialog.exec();
    return dialog.Entered();
}
