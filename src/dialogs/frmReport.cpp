#include "frmReport.h"

#include "platform/database/Database.h"
#include "platform/messages/Messages.h"
#include "ui_frmReport.h"

frmReport::frmReport(Station &station, int daysAhead, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmReport>())
{
    m_ui->setupUi(this);
    On(m_ui->cmdOption_0, &QPushButton::clicked, [this] { View(); });
    SetButtons(m_ui->cmdOption_0, m_ui->cmdOption_1);
    Load(daysAhead);
}

frmReport::~frmReport() = default;

void frmReport::Load(int daysAhead)
{
    const QDate today = m_station.database.Now().date();
    m_latest = today.addDays(daysAhead);
    m_ui->dtpFrom->SetAsFirstDay();
    m_ui->dtpTo->SetAsLastDay();
    for (DateEdit *day : {m_ui->dtpFrom, m_ui->dtpTo}) {
        day->SetLatest([this] { return m_latest; });
        day->setMaximumDate(m_latest);
        day->setDate(today);
    }
}

// The end of the running month may be typed although it is still to come: the report shows what there is so far
DateRange frmReport::Range() const
{
    return {m_ui->dtpFrom->date(), qMin(m_ui->dtpTo->date(), m_latest)};
}

void frmReport::View()
{
    const DateRange range = Range();
    if (range.from > range.to)
        return Tell(this, u"Invalid dates."_s);
    accept();
}

std::optional<DateRange> AskDateRange(Station &station, QWidget *parent, const QString &title, int daysAhead)
{
    frmReport dialog(station, daysAhead, parent);
    if (!title.isEmpty()) {
        constexpr int titleBarButtons = 160;
        dialog.setWindowTitle(title);
        dialog.setMinimumWidth(
            std::max(dialog.sizeHint().width(), dialog.fontMetrics().horizontalAdvance(title) + titleBarButtons));
    }
    return dialog.exec() == QDialog::Accepted ? std::optional(dialog.Range()) : std::nullopt;
}
