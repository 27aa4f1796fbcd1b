#include "SheetPatientFrame.h"

#include "platform/text/Formats.h"
#include "ui_SheetPatientFrame.h"

SheetPatientFrame::SheetPatientFrame(QWidget *parent)
    : QGroupBox(parent), m_ui(std::make_unique<Ui::SheetPatientFrame>())
{
    m_ui->setupUi(this);
}

SheetPatientFrame::~SheetPatientFrame() = default;

void SheetPatientFrame::Show(const SheetPatient &patient)
{
    const auto date = [&](const QDateTime &moment) {
        return patient.datesCarryTime ? DateTimeText(moment) : DateText(moment.date());
    };
    m_ui->txtIDnum->setText(patient.admission);
    m_ui->txtSex->setText(patient.head.sex);
    m_ui->txtAge->setText(patient.head.age);
    m_ui->txtCS->setText(patient.head.civilStatus);
    m_ui->txtADMDate->setText(date(patient.admitted));
    m_ui->txtADMTime->setText(TimeText(patient.admitted.time()));
    m_ui->txtDcrDate->setText(date(patient.discharged));
    m_ui->txtDcrTime->setText(TimeText(patient.discharged.time()));
    m_ui->txtDoctors->setText(patient.head.physician);
    m_ui->txtFinalDiagnosis->setPlainText(patient.head.finalDiagnosis);
    for (QLineEdit *box : findChildren<QLineEdit *>())
        box->setCursorPosition(0);
}
