#include "frmDoctors.h"

#include "components/DoctorEdit.h"
#include "components/PatientSearch.h"
#include "platform/look/Theme.h"
#include "platform/messages/Messages.h"
#include "platform/text/Formats.h"
#include "startup/ActingUser.h"
#include "ui_frmDoctors.h"
#include "window/KeyFilters.h"
#include "window/RecordEdit.h"

namespace {

// A doctor's number is 1 to 15 for those who attend the patient
constexpr int admitting = 16;
constexpr int referring = 17;

// The place from 0 at which the hospital's procedures have a doctor: behind the fifth attending one come the admitting
// and the referring one, and then the other attending ones
int PlaceOf(int number)
{
    if (number >= admitting)
        return 5 + number - admitting;
    return number <= 5 ? number - 1 : number + 1;
}

QString Caption(int number, const Settings &settings)
{
    if (number == admitting)
        return u"Admitting Dr."_s;
    if (number == referring)
        return u"Referring Dr."_s;
    if (settings.IsSite(Site::QRHC))
        return number == 1 ? u"Attending Dr."_s : u"Referral %1"_s.arg(number - 1);
    if (settings.IsSite(Site::KOBRAV) && number > 10)
        return u"Referring Dr%1"_s.arg(number - 10);
    return u"Attending Dr.%1"_s.arg(number);
}

// The code alone is stored; the name beside it can be written in more than one way
RecordField<QList<Doctor>> DoctorField(const QString &caption, int place)
{
    return {.label = caption,
            .text = [place](const QList<Doctor> &doctors) { return doctors[place].Code; },
            .take = [place](QList<Doctor> &doctors, const QList<Doctor> &from) { doctors[place] = from[place]; },
            .shown = [place](const QList<Doctor> &doctors) { return doctors[place].CompleteName; }};
}

bool ShowsDates(const Settings &settings)
{
    return settings.IsSite(Site::QRHC) || settings.IsSite(Site::KOBRAV);
}

// Among the referrals, the one doctor who is in charge stands out
void MarkInCharge(QLabel &caption, DoctorEdit &doctor)
{
    QList<QWidget *> texts = doctor.findChildren<QWidget *>();
    texts.append(&caption);
    for (QWidget *text : std::as_const(texts)) {
        QPalette palette = text->palette();
        palette.setColor(QPalette::Text, Color::Accent);
        palette.setColor(QPalette::WindowText, Color::Accent);
        text->setPalette(palette);
    }
}

}

frmDoctors::frmDoctors(Station &station, const Patient &patient, Mode mode, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmDoctors>()), m_patient(patient), m_mode(mode)
{
    m_ui->setupUi(this);
    NamePatient(patient);
    for (int number = 1; number <= referring; ++number)
        AddDoctor(number);
    IgnoreApostrophes(this);

    On(m_ui->cmdOption_0, &QPushButton::clicked, [this] { Save(); });
    m_ui->cmdOption_2->setVisible(mode == Mode::Sms);
    On(m_ui->cmdOption_2, &QPushButton::clicked, [this] { Close(); });
    if (mode == Mode::Sms)
        resize(width() + 240, height());
    SetButtons(m_ui->cmdOption_0, m_ui->cmdOption_1);
    Load();
    GoToFreePlace();
}

frmDoctors::~frmDoctors() = default;

// Goes to the next box in which an attending doctor can be entered without replacing another. The former place of a
// doctor whom the nurse has just entered further up is free too.
void frmDoctors::GoToFreePlace(int firstNumber, const QString &movedDoctor)
{
    for (int number = firstNumber; number < admitting; ++number) {
        const int place = PlaceOf(number);
        const QString code = m_doctors[place]->Value().Code;
        if (place < m_storableDoctors && (code.isEmpty() || code == movedDoctor))
            return m_doctors[place]->setFocus(Qt::TabFocusReason);    // which marks a name that still stands there
    }
    m_ui->cmdOption_1->setFocus();
}

// Enter or Tab behind a doctor whom the nurse has typed leads to the next free place, past those who attend already
bool frmDoctors::focusNextPrevChild(bool next)
{
    for (int number = 1; next && m_mode == Mode::Plain && number < admitting; ++number) {
        const int place = PlaceOf(number);
        const QString code = m_doctors[place]->Value().Code;
        const bool isTyped = !code.isEmpty() && code != m_loaded[place].Code.trimmed();
        if (isTyped && m_doctors[place]->isAncestorOf(focusWidget())) {
            GoToFreePlace(number + 1, code);
            return true;
        }
    }
    return Window::focusNextPrevChild(next);
}

void frmDoctors::AddDoctor(int number)
{
    const int place = PlaceOf(number);
    auto *doctor = new DoctorEdit(this);
    doctor->setObjectName(u"txtDoctor_%1"_s.arg(place));
    auto *caption = new QLabel(Caption(number, m_station.settings), this);
    caption->setBuddy(doctor);
    auto *date = new QLabel(this);

    m_ui->laySlots->addWidget(caption, number, 0);
    m_ui->laySlots->addWidget(doctor, number, 1);
    m_ui->laySlots->addWidget(date, number, 2);
    m_doctors[place] = doctor;
    m_dates[place] = date;
    doctor->SetUp(m_station, {.upperCases = false, .showsMiddleName = true});
    if (number == 1 && m_station.settings.IsSite(Site::QRHC))
        MarkInCharge(*caption, *doctor);
    if (number == referring && ShowsDates(m_station.settings)) {
        caption->hide();
        doctor->hide();
        date->hide();
    } else if (m_mode == Mode::Sms) {
        AddCellphone(number, *doctor);
    }
}

void frmDoctors::AddCellphone(int number, DoctorEdit &doctor)
{
    auto *cellphone = new QLineEdit(this);
    cellphone->setObjectName(u"txtCPNo_%1"_s.arg(PlaceOf(number)));
    cellphone->setMaxLength(20);
    cellphone->setProperty("isEntry", false);    // it is sent, never saved
    cellphone->setPlaceholderText(u"Cellphone No."_s);
    auto *send = new QPushButton(u"Send"_s, this);
    send->setObjectName(u"cmdSend_%1"_s.arg(PlaceOf(number)));
    m_ui->laySlots->addWidget(cellphone, number, 3);
    m_ui->laySlots->addWidget(send, number, 4);
    m_ui->laySlots->setVerticalSpacing(1);

    // Another doctor brings his own number, or the notice would go to the one who stood here before
    On(&doctor, &DoctorEdit::Changed, [this, &doctor, cellphone] {
        cellphone->clear();
        if (!doctor.Value().CompleteName.isEmpty())
            cellphone->setText(GetDoctorCellphone(m_station, doctor.Value().Code));
    });
    On(send, &QPushButton::clicked, [this, &doctor, cellphone] { SendSms(doctor.Value().CompleteName, *cellphone); });
}

void frmDoctors::SendSms(const QString &name, QLineEdit &box)
{
    const QString cellphone = box.text().trimmed();
    if (name.isEmpty())
        return Tell(this, u"Please enter doctor name."_s);
    if (cellphone.isEmpty())
        throw RefusedEntry(&box, {u"Please provide cellphone number of Dr. %1."_s.arg(name)});
    if (cellphone.size() != 11)
        throw RefusedEntry(&box, {u"Invalid cellphone number for Dr. %1."_s.arg(name)});
    if (!Ask(this, u"You are about to notify Dr. %1. Proceed? "_s.arg(name)))
        return;
    if (m_station.lastActingUser.isEmpty() && !ConfirmActingUser(m_station, this, m_patient))
        return;
    SendDischargeOrderSms(m_station, m_patient, name, cellphone, m_station.lastActingUser);
    Tell(this, u"SMS notification sent to Dr. %1."_s.arg(name));
}

QList<Doctor> frmDoctors::ReadStored() const
{
    const Patient patient = RequirePatient(m_station, m_patient.admission);
    const auto attending = ReadAttendingDoctors(m_station, patient);
    QList<Doctor> doctors(DoctorCount);
    doctors[PlaceOf(admitting)] = patient.admittingDoctor;
    doctors[PlaceOf(referring)] = patient.referringDoctor;
    for (int number = 1; number <= 15; ++number)
        doctors[PlaceOf(number)] = attending[number - 1];
    return doctors;
}

void frmDoctors::Load()
{
    m_loaded = ReadStored();
    m_storableDoctors = CountStorableDoctors(m_station);
    for (int place = 0; place < DoctorCount; ++place)
        m_doctors[place]->SetValue(m_loaded[place]);
    for (int place = m_storableDoctors; place < DoctorCount; ++place)
        m_doctors[place]->SetReadOnly(true);
    if (ShowsDates(m_station.settings))
        Attempt([this] { LoadDates(); });    // without them the doctors can still be changed
}

void frmDoctors::LoadDates()
{
    m_dates[0]->setText(u"DATE REFERRED"_s);    // heads the column: the first doctor was not referred
    const QHash<int, QDate> dates = ReadReferralDates(m_station, m_patient.admission);
    for (const auto &[number, date] : dates.asKeyValueRange())
        m_dates[PlaceOf(number)]->setText(DateText(date));
}

void frmDoctors::Save()
{
    for (int place = 0; place < DoctorCount; ++place) {
        const bool isTyped = m_doctors[place]->Value().Code != m_loaded[place].Code;
        if (isTyped && !m_doctors[place]->Resolve())
            return;
    }
    const auto user = ConfirmActingUser(m_station, this, m_patient);
    if (!user)
        return;
    RecordEdit<QList<Doctor>> edit{
        .admission = m_patient.admission, .fields = {}, .loaded = m_loaded, .entered = {}, .read = [this] {
            return ReadStored();
        }};
    for (const DoctorEdit *doctor : m_doctors)
        edit.entered.append(doctor->Value());
    for (int number = 1; number <= referring; ++number)
        edit.fields.append(DoctorField(Caption(number, m_station.settings), PlaceOf(number)));

    const auto write = [&](const QList<Doctor> &doctors) {
        QStringList codes;
        for (const Doctor &doctor : doctors)
            codes.append(doctor.Code);
        SavePatientDoctors(m_station, m_patient.admission, codes, m_storableDoctors, user->id);
    };
    SaveRecord(m_station, this, edit, write, [this] {
        Tell(this, u"Successfully updated patient's doctors."_s);
        accept();
    });
}
