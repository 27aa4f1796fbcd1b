#include "frmCdfViewing.h"

#include "ui_frmCdfViewing.h"

namespace {

QString Figure(Money amount)
{
    return amount < Money() ? u"(%1)"_s.arg((-amount).ToDisplay()) : amount.ToDisplay();
}

}

frmCdfViewing::frmCdfViewing(Station &station, const Patient &patient, const CdfPosition &position, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmCdfViewing>())
{
    m_ui->setupUi(this);
    NamePatient(patient);
    SetButtons(nullptr, m_ui->cmdClose);
    m_ui->txtHospBill->setText(Figure(position.HospBill));
    m_ui->txtTotalCDF->setText(Figure(position.TotalCDF));
    m_ui->txtPaidCDF->setText(Figure(position.PaidCDF));
    m_ui->txtCDFBalance->setText(Figure(position.CDFBalance));
    m_ui->txtNetHospBill->setText(Figure(position.NetHospBill));
}

frmCdfViewing::~frmCdfViewing() = default;
