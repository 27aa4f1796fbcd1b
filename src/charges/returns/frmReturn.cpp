#include "frmReturn.h"

#include "components/PatientSearch.h"
#include "frmListPosted.h"
#include "frmPendingReturnedItems.h"
#include "frmReturnER.h"
#include "ui_ReturnWindow.h"

frmReturn::frmReturn(Station &station, const Patient &patient, bool isCSRMode, QWidget *parent)
    : ReturnWindow(station, ReturnScope::Ward(patient, isCSRMode), patient.admission, parent)
{
    setWindowTitle(u"Post Returned "_s + m_scope.Kind());
    m_ui->cmdReturnER->setText(u"Return %1(from ER)"_s.arg(m_scope.Kind()));
    m_ui->cmdReturnER->setVisible(station.settings.ReturnERPostedItems);
    m_ui->cmdRevoke->setVisible(m_isRequestMode);
    if (m_isRequestMode)
        m_ui->cmdPrintSave->setText(u"&Send"_s);

    On(m_ui->cmdPosted, &QPushButton::clicked, [this] { OpenWindow<frmListPosted>(m_scope); });
    On(m_ui->cmdReturnER, &QPushButton::clicked, [this] { ReturnFromEmergency(); });
    On(m_ui->cmdRevoke, &QPushButton::clicked, [this] { OpenWindow<frmPendingReturnedItems>(m_scope.patient); });
}

void frmReturn::ReturnFromEmergency()
{
    const QString &admission = m_scope.patient.admission;
    const QString visit = GetEROPDNumber(m_station, admission);
    if (visit.isEmpty())
        return Tell(this, u"Sorry, no ER account found. Please make sure ER account of patient is consolidated."_s);
    OpenWindow<frmReturnER>(
        ReturnScope::Emergency(RequirePatient(m_station, visit), m_scope.isCSRMode, m_scope.location), admission);
}
