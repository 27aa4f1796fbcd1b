#include "frmUserLogs.h"

#include "UserLogs.h"
#include "platform/database/Database.h"
#include "platform/messages/Refusal.h"
#include "platform/text/Formats.h"
#include "ui_frmUserLogs.h"
#include "window/Report.h"

frmUserLogs::frmUserLogs(Station &station, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmUserLogs>())
{
    m_ui->setupUi(this);
    m_ui->mshLogs->SetColumns({{u"Transdate", u"Date and time"_s},
                               {u"UserID", u"User ID"_s},
                               {u"Idnum", u"Adm. #"_s},
                               {u"Remarks", u"Activity"_s, ColumnStyle::Wrapped},
                               {u"Hostname", u"Workstation"_s}});
    m_ui->mshLogs->SetEmptyText(u"No activity in these days"_s);

    On(m_ui->cmdSearch, &QPushButton::clicked, [this] { Search(); });
    On(m_ui->cmdPrint, &QPushButton::clicked, [this] { Print(); });
    SetButtons(nullptr, m_ui->cmdClose);
    Attempt([this] {
        const auto today = [this] { return m_station.database.Now().date(); };
        m_ui->dtpFrom->SetAsFirstDay();
        m_ui->dtpTo->SetAsLastDay();
        for (DateEdit *day : {m_ui->dtpFrom, m_ui->dtpTo}) {
            day->SetLatest(today);
            day->setDate(today());
        }
        Search();
    });
}

frmUserLogs::~frmUserLogs() = default;

Result frmUserLogs::Search()
{
    if (m_ui->dtpFrom->date() > m_ui->dtpTo->date())
        throw RefusedEntry(m_ui->dtpTo, {u"Invalid dates."_s});
    Result logs;
    m_ui->mshLogs->Load([&] {
        return logs
            = ReadUserLogs(m_station, m_ui->dtpFrom->date(), m_ui->dtpTo->date(), m_ui->txtUserID->text().trimmed());
    });
    return logs;
}

// It searches first, or the rows of the last search would stand under the dates that were typed since
void frmUserLogs::Print()
{
    Report report{u"NurseActivityLog"_s,
                  {{u"ListStation"_s, m_station.name},
                   {u"ListPeriod"_s, DateText(m_ui->dtpFrom->date()) + u" to "_s + DateText(m_ui->dtpTo->date())}}};
    report.AddRows(u"Logs"_s, Search());
    ShowReport(m_station, this, report, u"Nurse Activity Log"_s);
}
