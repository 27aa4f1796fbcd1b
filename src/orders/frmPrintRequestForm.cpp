#include "frmPrintRequestForm.h"

#include "LabReprints.h"
#include "platform/keys/TypedOn.h"
#include "platform/messages/Messages.h"
#include "ui_frmPrintRequestForm.h"

frmPrintRequestForm::frmPrintRequestForm(Station &station, const Patient &patient, const QString &reference,
                                         QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmPrintRequestForm>()), m_patient(patient),
      m_reference(reference)
{
    m_ui->setupUi(this);
    NamePatient(patient);
    // The nurse may be typing the next examination. No letter of it presses a button here: the rest of its code would
    // then name another examination.
    IgnoreTypedOn(*this, AtOnce::FirstEnter);
    On(m_ui->cmdOption_0, &QPushButton::clicked, [this] { accept(); });
    On(m_ui->cmdOption_1, &QPushButton::clicked, [this] { Reprint(); });
}

frmPrintRequestForm::~frmPrintRequestForm() = default;

void frmPrintRequestForm::Reprint()
{
    const LabRequestForm form = FindPostedForm(m_station, m_patient, m_reference);
    if (form.exams.isEmpty())
        Tell(this, u"There is no laboratory request to reprint."_s);
    else
        ShowReport(m_station, this, PrepareForm(m_station, m_patient, form), u"REPRINT LABORATORY REQUEST FORM"_s);
    accept();
}
