#include "frmReportDate.h"

#include "platform/database/Database.h"
#include "ui_frmReportDate.h"

frmReportDate::frmReportDate(Station &station, DateEdit::Unit unit, const QDate &proposed, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmReportDate>())
{
    m_ui->setupUi(this);
    m_ui->dtpDate->SetUnit(unit);
    const QDate today = station.database.Now().date();
    m_ui->dtpDate->SetLatest([&station] { return station.database.Now().date(); });
    m_ui->dtpDate->setDate(proposed.isValid() ? proposed : today);
    m_ui->dtpDate->setFocus(Qt::TabFocusReason);
    On(m_ui->cmdOK, &QPushButton::clicked, [this] {
        m_ui->dtpDate->CheckEntry();
        accept();
    });
    SetButtons(m_ui->cmdOK, m_ui->cmdCancel);
}

frmReportDate::~frmReportDate() = default;

QDate frmReportDate::Date() const
{
    return m_ui->dtpDate->date();
}

std::optional<QDate> AskReportDate(Station &station, QWidget *parent, DateEdit::Unit unit, const QDate &proposed)
{
    frmReportDate dialog(station, unit, proposed, parent);
    return dialog.exec() == QDialog::Accepted ? std::optional(dialog.Date()) : std::nullopt;
}
