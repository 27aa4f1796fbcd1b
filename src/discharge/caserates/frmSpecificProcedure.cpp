#include "frmSpecificProcedure.h"

#include "platform/messages/Messages.h"
#include "ui_frmSpecificProcedure.h"

frmSpecificProcedure::frmSpecificProcedure(Station &station, const Patient &patient, const ProcedureCode &procedure,
                                           const QString &present, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmSpecificProcedure>())
{
    m_ui->setupUi(this);
    NamePatient(patient);
    m_ui->txtRVS->setText(procedure.code);
    m_ui->txtOriginalProcedure->setPlainText(procedure.description);
    m_ui->txtProcedure->SetUpperCases(!station.settings.DisableAutoUCaseHBPS);
    m_ui->txtProcedure->SetDescription(present);
    m_ui->txtProcedure->setFocus();
    On(m_ui->cmdOk, &QPushButton::clicked, [this] { Confirm(); });
    SetButtons(m_ui->cmdOk, m_ui->cmdCancel);
}

frmSpecificProcedure::~frmSpecificProcedure() = default;

QString frmSpecificProcedure::Description() const
{
    return m_ui->txtProcedure->Description();
}

void frmSpecificProcedure::Confirm()
{
    if (Description().isEmpty())
        return Tell(this, u"Please enter the Final RVS Description."_s);
    accept();
}

std::optional<QString> DescribeProcedure(Station &station, QWidget *parent, const Patient &patient,
                                         const ProcedureCode &procedure, const QString &present)
{
    frmSpecificProcedure dialog(station, patient, procedure, present, parent);
    return dialog.exec() == QDialog::Accepted ? std::optional(dialog.Description()) : std::nullopt;
}
