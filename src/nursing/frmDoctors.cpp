#include "frmDoctors.h"

#include "components/DoctorEdit.h"
#include "components/PatientSearch.h"
#include "data/Procedures.h"
#include "data/StationLog.h"
#include "platform/Database.h"
#include "platform/Edits.h"
#include "platform/Formats.h"
#include "platform/Messages.h"
#include "startup/ActingUser.h"
#include "ui_frmDoctors.h"

namespace {

// A doctor's number is 1 to 15 for those who attend the patient
constexpr int admitting = 16;
constexpr int referring = 17;

// The hospital's procedures put the admitting and the referring doctor between the attending ones
int PlaceOf(int number)
{
    if (number == admitting || number == referring)
        return number - 11;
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

bool ShowsDates(const Settings &settings)
{
    return settings.IsSite(Site::QRHC) || settings.IsSite(Site::KOBRAV);
}

}

frmDoctors::frmDoctors(Station &station, const Patient &patient, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmDoctors>()), m_patient(patient)
{
    m_ui->setupUi(this);
    NamePatient(patient);
    for (int number = 1; number <= referring; ++number)
        AddDoctor(number);
    IgnoreApostrophes(this);
    m_doctors[0]->setFocus();

    On(m_ui->cmdOption_0, &QPushButton::clicked, [this] { Save(); });
    SetButtons(m_ui->cmdOption_0, m_ui->cmdOption_1);
    Load();
}

frmDoctors::~frmDoctors() = default;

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
    if (number == referring && ShowsDates(m_station.settings)) {
        caption->hide();
        doctor->hide();
        date->hide();
    }
}

void frmDoctors::Load()
{
    const Patient patient = RequirePatient(m_station, m_patient.admission);
    const Result others = ReadOtherDoctors();
    m_storedDoctors = GetProcParamCount(m_station, u"sp_Nurse_Update_Patient_Doctors"_s) > 17 ? 17 : 10;

    m_doctors[PlaceOf(1)]->SetValue(patient.attendingDoctor1);
    m_doctors[PlaceOf(2)]->SetValue(patient.attendingDoctor2);
    m_doctors[PlaceOf(admitting)]->SetValue(patient.admittingDoctor);
    m_doctors[PlaceOf(referring)]->SetValue(patient.referringDoctor);
    for (int number = 3; number <= 15 && !others.IsEmpty(); ++number) {
        const QString column = u"ADr%1"_s.arg(number);
        if (others.HasColumn(column + u"Code"_s))
            m_doctors[PlaceOf(number)]->SetValue(
                {others.First().Trimmed(column + u"Code"_s), others.First().Trimmed(column + u"Name"_s)});
    }
    for (int place = m_storedDoctors; place < 17; ++place)
        m_doctors[place]->SetReadOnly(true);
    if (ShowsDates(m_station.settings))
        LoadDates();
}

void frmDoctors::LoadDates()
{
    m_dates[0]->setText(u"DATE REFERRED"_s);    // heads the column: the first doctor was not referred
    const Result dates
        = m_station.database.Query(u"SELECT * FROM STATION..TBUPDATEDRLOGS WHERE IDNUM = ?"_s, m_patient.admission);
    for (int number = 2; number <= referring && !dates.IsEmpty(); ++number)
        m_dates[PlaceOf(number)]->setText(DateText(dates.First().Moment(u"DR%1"_s.arg(number)).date()));
}

// The attending doctors from the third on. Older hospitals have no procedure for them and only three more columns.
Result frmDoctors::ReadOtherDoctors()
{
    Database &database = m_station.database;
    if (!database.Value(u"SELECT OBJECT_ID('STATION..Nurse_LoadPxDoctors') AS ObjectID"_s).isNull())
        return database.Call(u"STATION..Nurse_LoadPxDoctors"_s, m_patient.admission);

    const int first = m_station.settings.Has3rd4thDxFields ? 3 : 5;
    return database.Query(
        u"SELECT A.AttendingDr%1 AS ADr3Code, D3.LastName + ', ' + ISNULL(D3.FirstName, '') + ' ' + "
        "ISNULL(D3.MiddleName, '') AS ADr3Name, "
        "A.AttendingDr%2 AS ADr4Code, D4.LastName + ', ' + ISNULL(D4.FirstName, '') + ' ' + ISNULL(D4.MiddleName, "
        "'') AS ADr4Name, "
        "A.AttendingDr%3 AS ADr5Code, D5.LastName + ', ' + ISNULL(D5.FirstName, '') + ' ' + ISNULL(D5.MiddleName, "
        "'') AS ADr5Name "
        "FROM PATIENT_DATA..tbPatient A "
        "LEFT JOIN BUILD_FILE..tbCoDoctor D3 ON D3.DoctorID = A.AttendingDr%1 "
        "LEFT JOIN BUILD_FILE..tbCoDoctor D4 ON D4.DoctorID = A.AttendingDr%2 "
        "LEFT JOIN BUILD_FILE..tbCoDoctor D5 ON D5.DoctorID = A.AttendingDr%3 "
        "WHERE A.IDNum = ?"_s.arg(first)
            .arg(first + 1)
            .arg(first + 2),
        m_patient.admission);
}

void frmDoctors::Save()
{
    const auto user = ConfirmActingUser(m_station, this, m_patient);
    if (!user)
        return;
    QStringList codes;
    for (const DoctorEdit *doctor : m_doctors)
        codes.append(doctor->Value().Code);
    QVariantList stored{m_patient.admission};
    for (const QString &code : codes.first(m_storedDoctors))
        stored.append(code);

    Transaction change(m_station.database);
    m_station.database.CallWith(u"STATION..sp_Nurse_Update_Patient_Doctors"_s, stored);
    SaveStationLog(m_station, m_patient.admission, codes.join(u',') + u" - DOCTORS"_s, user->id);
    change.Commit();

    Tell(this, u"Successfully updated patient's doctors."_s);
    accept();
}
