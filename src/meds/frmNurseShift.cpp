#include "frmNurseShift.h"

#include "data/NurseShifts.h"
#include "platform/Database.h"
#include "platform/Messages.h"
#include "ui_frmNurseShift.h"

frmNurseShift::frmNurseShift(Station &station, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmNurseShift>())
{
    m_ui->setupUi(this);
    On(m_ui->cmdOption_0, &QPushButton::clicked, [this] { Confirm(); });
    SetButtons(m_ui->cmdOption_0, m_ui->cmdOption_1);
    const QStringList shifts = NurseShifts(station);
    m_ui->cboShifts->addItems(shifts);
    m_ui->cboShifts->setCurrentText(ProposedShift(shifts, station.database.Now().time()));
}

frmNurseShift::~frmNurseShift() = default;

QString frmNurseShift::Shift() const
{
    return m_ui->cboShifts->currentText();
}

void frmNurseShift::Confirm()
{
    if (!Shift().trimmed().isEmpty())
        return accept();
    Tell(this, u"Please select nurse shift to generate report."_s);
    reject();
}

std::optional<QString> PickNurseShift(Station &station, QWidget *parent)
{
    frmNurseShift dialog(station, parent);
    return dialog.exec() == QDialog::Accepted ? std::optional(dialog.Shift()) : std::nullopt;
}
