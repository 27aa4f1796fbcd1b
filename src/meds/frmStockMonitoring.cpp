#include "frmStockMonitoring.h"

#include "components/StockOnHand.h"
#include "data/DepartmentCodes.h"
#include "platform/messages/Messages.h"
#include "ui_frmStockMonitoring.h"
#include "window/Report.h"

frmStockMonitoring::frmStockMonitoring(Station &station, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmStockMonitoring>())
{
    m_ui->setupUi(this);
    On(m_ui->cmdBtn_0, &QPushButton::clicked, [this] { View(); });
    SetButtons(m_ui->cmdBtn_0, m_ui->cmdBtn_1);
}

frmStockMonitoring::~frmStockMonitoring() = default;

void frmStockMonitoring::View()
{
    const bool isMedicines = m_ui->optLocations_0->isChecked();
    const QRadioButton &choice = isMedicines ? *m_ui->optLocations_0 : *m_ui->optLocations_1;
    if (!choice.isChecked())
        return Tell(this, u"Please select revenue to view stock monitoring."_s);
    Report report{u"StockMonitoring"_s, {{u"Choice"_s, choice.text().toUpper()}, {u"ListStation"_s, m_station.name}}};
    report.AddRows(u"Items"_s, GetStockOfDepartment(m_station, isMedicines ? Dept::WardMedicines : Dept::WardSupplies));
    if (ShowReport(m_station, this, report, u"Stocks Monitoring"_s) != ReportOutcome::Failed)
        accept();
}
