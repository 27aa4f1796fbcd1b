#include "frmNurseShift.h"

#include "dialogs/frmReportDate.h"
#include "platform/Database.h"
#include "platform/Refusal.h"
#include "ui_frmNurseShift.h"

frmNurseShift::frmNurseShift(Station &station, const QStringList &shifts, const QString &proposed, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmNurseShift>())
{
    m_ui->setupUi(this);
    On(m_ui->cmdOption_0, &QPushButton::clicked, [this] { Confirm(); });
    SetButtons(m_ui->cmdOption_0, m_ui->cmdOption_1);
    m_ui->cboShifts->addItems(shifts);
    m_ui->cboShifts->setCurrentIndex(int(shifts.indexOf(proposed)));
}

frmNurseShift::~frmNurseShift() = default;

QString frmNurseShift::Shift() const
{
    return m_ui->cboShifts->currentText();
}

void frmNurseShift::Confirm()
{
    if (Shift().trimmed().isEmpty())
        throw RefusedEntry(m_ui->cboShifts, {u"Please select nurse shift to generate report."_s});
    accept();
}

std::optional<ShiftOfDay> AskShiftOfDay(Station &station, QWidget *parent)
{
    const QStringList shifts = NurseShifts(station);
    const QDateTime now = station.database.Now();
    const ShiftOfDay running = ProposedShiftOfDay(shifts, now);
    const auto day = AskReportDate(station, parent, DateEdit::Unit::Day, running.day);
    if (!day)
        return std::nullopt;
    // The hours of the hospital's own names are not known
    const QString shift = *day == running.day ? ProposedShift({}, now.time()) : shifts.value(0);
    frmNurseShift dialog(station, shifts, UsualShifts().contains(shift) ? shift : QString(), parent);
    return dialog.exec() == QDialog::Accepted ? std::optional(ShiftOfDay{*day, dialog.Shift()}) : std::nullopt;
}
