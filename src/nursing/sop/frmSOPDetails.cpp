#include "frmSOPDetails.h"

#include "ui_frmSOPDetails.h"

frmSOPDetails::frmSOPDetails(Station &station, const Row &procedure, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmSOPDetails>())
{
    m_ui->setupUi(this);
    m_ui->txtSOPCode->setText(procedure.Text(u"SOPCode"));
    m_ui->txtSOPNo->setText(procedure.Text(u"QPNumber"));
    m_ui->txtTitle->setText(procedure.Text(u"SOPTitle"));
    m_ui->txtDescription->setPlainText(procedure.Text(u"SOPDescription"));
    On(m_ui->cmdBack, &QPushButton::clicked, [this] { reject(); });
    SetButtons(nullptr, m_ui->cmdClose);
    m_ui->txtDescription->setFocus();
}

frmSOPDetails::~frmSOPDetails() = default;
