#include "frmStockMonitoring.h"

#include "data/Report.h"
#include "platform/Database.h"
#include "platform/Messages.h"
#include "ui_frmStockMonitoring.h"

namespace {

constexpr auto stationMedicines = u"EM";
constexpr auto stationSupplies = u"RS";

}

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
    Report report{u"StockMonitoring"_s, {{u"Choice"_s, choice.text().toUpper()}}};
    report.AddRows(u"Items"_s,
                   m_station.database.Call(u"STATION..Quorvin_GetStockOnHand"_s,
                                           isMedicines ? stationMedicines : stationSupplies));
    if (ShowReport(m_station, this, report, u"Stocks Monitoring"_s) != ReportOutcome::Failed)
        accept();
}
