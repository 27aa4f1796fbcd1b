#include "frmNurseShift.h"

#include "dialogs/frmReportDate.h"
#include "platform/database/Database.h"
#include "platform/messages/Refusal.h"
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
    const ShiftOfDay running = ProposedShiftOfDay(shifts, station.database.Now());
    const auto day = AskReportDate(station, parent, DateEdit::Unit::Day, running.day);
    if (!day)
        return std::nullopt;
    const QString shift = *day == running.day ? running.shift : shifts.value(0);
    // Where the names tell no hours, nobody knows the running shift, and none is proposed
    const QString proposed = HoursOf(shift).begin < 0 ? QString() : shift;
    frmNurseShift dialog(station, shifts, proposed, parent);
    return dialog.exec() == QDialog::Accepted ? std::optional(ShiftOfDay{*day, dialog.Shift()}) : std::nullopt;
}
