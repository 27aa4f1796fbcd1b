#include "frmHBPS.h"

#include "DischargeOrderControls.h"

frmHBPS::frmHBPS(Station &station, const Patient &patient, QWidget *parent)
    : DischargeOrderWindow(station, patient, SheetOpener::PlainOrder, station.user.EmployeeCode, parent)
{
    m_ui->cmdSMSDoctor->hide();
    m_ui->frmNewOR->hide();
    m_ui->fraOperationQRHC->hide();
    m_ui->lblCovid->hide();
    m_ui->covidOnly->setText(u"Covid-19 only"_s);
    m_ui->notCovidOnly->setText(u"Non Covid-19 related"_s);
    Load();
}

void frmHBPS::ShowOwn(const OrderEntries &order)
{
    m_ui->txtMedicalFees->SetStored(order.feeText);
}

void frmHBPS::AddOwn(OrderEntries &entries) const
{
    entries.feeText = m_ui->txtMedicalFees->ToStore();
}

void frmHBPS::LockOwn(bool on)
{
    m_ui->txtMedicalFees->setReadOnly(on);
}

std::optional<QString> frmHBPS::ProblemQuestion(std::optional<bool> isCovidOnly) const
{
    if (isCovidOnly.has_value())
        return std::nullopt;
    return u"No patient problem for separate claims tagged for this patient. Do you wish to continue?"_s;
}
