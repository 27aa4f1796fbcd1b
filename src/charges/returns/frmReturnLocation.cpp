#include "frmReturnLocation.h"

#include "components/Drugs.h"
#include "frmReturnER.h"
#include "ui_frmReturnLocation.h"

frmReturnLocation::frmReturnLocation(Station &station, const Patient &visit, bool isCSRMode,
                                     const QString &chartAdmission, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmReturnLocation>())
{
    m_ui->setupUi(this);
    NamePatient(visit);
    const auto offer = [&](QPushButton *button, const QString &caption, const QString &location) {
        const ReturnScope scope = ReturnScope::Emergency(visit, isCSRMode, location);
        button->setText(caption);
        On(button, &QPushButton::clicked, [=, this] { OpenWindow<frmReturnER>(scope, chartAdmission); });
    };
    if (isCSRMode) {
        offer(m_ui->cmdRequest_1, u"CSR Dispensing"_s, Location::CentralSupply);
        offer(m_ui->cmdRequest_3, u"ER Supplies"_s, Location::EmergencySupplies);
    } else {
        offer(m_ui->cmdRequest_1, u"Pharmacy Dispensing"_s, Location::Pharmacy);
        offer(m_ui->cmdRequest_3, u"ER Medicines"_s, Location::EmergencyMedicines);
    }
    SetButtons(nullptr, m_ui->cmdRequest_2);
    m_ui->cmdRequest_1->setFocus();
}

frmReturnLocation::~frmReturnLocation() = default;
