#include "frmReturnER.h"

#include "frmListPostedER.h"
#include "ui_ReturnWindow.h"

namespace {

QString Caption(const ReturnScope &scope)
{
    if (!scope.IsDispensing())
        return u"Post Returned ER "_s + scope.Kind();
    return scope.isCSRMode ? u"Post Returned Supplies to CSR Dispensing (from ER)"_s
                           : u"Post Returned Medicines to Pharmacy Dispensing (from ER)"_s;
}

}

frmReturnER::frmReturnER(Station &station, const ReturnScope &scope, const QString &chartAdmission, QWidget *parent)
    : ReturnWindow(station, scope, chartAdmission, parent)
{
    setWindowTitle(Caption(scope));
    m_ui->fraPatInfo->SetNumberCaption(u"OPD No."_s);
    m_ui->Frame1->setTitle(u"&List of Requests"_s);
    m_ui->cmdClearRow->setText(u"Clear &Row"_s);    // Alt+C closes
    m_ui->cmdClearRow->setToolTip(u"Cancel Request"_s);
    m_ui->cmdPrintSave->setToolTip(u"Print/Save Entry"_s);
    m_ui->cmdClose->setToolTip(u"Close this Window"_s);
    m_ui->cmdReturnER->hide();
    m_ui->cmdRevoke->hide();
    On(m_ui->cmdPosted, &QPushButton::clicked, [this] { OpenWindow<frmListPostedER>(m_scope); });
}
