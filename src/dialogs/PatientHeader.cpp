#include "PatientHeader.h"

#include "data/Errors.h"
#include "data/Insurance.h"
#include "platform/text/Formats.h"
#include "ui_PatientHeader.h"

namespace {

// This is only a label. Where it cannot be read, the chart opens all the same.
QString ShownInsurance(Station &station, const Patient &patient)
{
    try {
        return InsuranceLabel(station, patient);
    } catch (const std::exception &error) {
        LogError(station, error, u"PatientHeader"_s);
        return u" PHIC not known"_s;
    }
}

}

PatientHeader::PatientHeader(QWidget *parent) : QFrame(parent), m_ui(std::make_unique<Ui::PatientHeader>())
{
    m_ui->setupUi(this);
    m_ui->lblBalance->setContentsMargins(m_ui->label_4->indent(), 0, 0, 0);    // in line with the captions above
    connect(m_ui->cmdShowdoctor, &QPushButton::clicked, this, &PatientHeader::DoctorsWanted);
}

PatientHeader::~PatientHeader() = default;

void PatientHeader::SetPatient(Station &station, const Patient &patient)
{
    const std::pair<QLabel *, QString> values[] = {
        {m_ui->txtPatient, patient.name},
        {m_ui->txtRoom, patient.room},
        {m_ui->txtAge, patient.age},
        {m_ui->txtSex, patient.sex},
        {m_ui->txtId, patient.admission},
        {m_ui->txtPno, patient.hospitalNumber},
        {m_ui->txtDob, DateText(patient.birthDate)},
        {m_ui->txtStatus, patient.civilStatus},
        {m_ui->txtBloodType, patient.bloodType},
        {m_ui->txtDateAdmitted, DateTimeText(patient.admitted)},
        {m_ui->txtDateDischarged, DateTimeText(patient.discharged)},
        {m_ui->txtDoctor1, patient.admittingDoctor.CompleteName},
        {m_ui->txtDoctor2, patient.attendingDoctor1.CompleteName},
        {m_ui->txtDoctor3, patient.attendingDoctor2.CompleteName},
        {m_ui->txtPxAccount, patient.account},
        {m_ui->lblPhilhealth_1, ShownInsurance(station, patient)},
        {m_ui->txtAdiet, patient.diet},
        {m_ui->txtDiagnosis, patient.admittingDiagnosis},
        {m_ui->txtHt, patient.height},
        {m_ui->txtWt, patient.weight},
    };
    for (const auto &[label, text] : values)
        label->setText(text);
}

void PatientHeader::HideDoctorsButton()
{
    m_ui->cmdShowdoctor->hide();
}

void PatientHeader::SetProblem(const QString &text)
{
    m_ui->Label2->setText(text);
}

void PatientHeader::SetBalance(const QString &text)
{
    m_ui->lblBalance->setText(text);
}
