#include "frmUserRights.h"

#include "data/StationLog.h"
#include "platform/Database.h"
#include "platform/Messages.h"
#include "ui_frmUserRights.h"

namespace {

struct Right {
    QStringView code;
    QStringView name;
};

constexpr Right rights[] = {
    {u"1", u"Request examinations, medicines and supplies"},
    {u"2", u"Cancel requested examinations"},
    {u"3", u"Post charges"},
    {u"4", u"Discharge patients"},
    {u"6", u"Post a new diet"},
    {u"8", u"Enter the admitting diagnosis"},
    {u"9", u"Cash assessment"},
    {u"10", u"View examination results"},
    {u"11", u"Patient profile"},
    {u"12", u"Schedule operations"},
    {u"13", u"Receivable entry"},
    {u"16", u"Print examination results"},
    {u"17", u"Print the statement of account"},
    {u"18", u"Detailed income report"},
    {u"19", u"View the statement of account"},
    {u"21", u"Summary income report"},
    {u"22", u"Revoke assessments"},
    {u"29", u"Supervisor"},
    {u"30", u"Results and history of discharged patients"},
    {u"31", u"Home care plan templates"},
    {u"32", u"User logs"},
    {u"33", u"Room status"},
    {u"38", u"Revoke charges"},
};

}

frmUserRights::frmUserRights(Station &station, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmUserRights>())
{
    m_ui->setupUi(this);
    m_ui->mshUsers->SetColumns({{u"User ID"_s, 10}, {u"Name"_s, 40}});
    m_ui->mshUsers->SetEmptyText(u"Nobody of this name"_s);
    for (const Right &right : rights) {
        auto *item = new QListWidgetItem(right.name.toString(), m_ui->lstRights);
        item->setData(Qt::UserRole, right.code.toString());
        item->setCheckState(Qt::Unchecked);
    }

    On(m_ui->cmdSearch, &QPushButton::clicked, [this] { Search(); });
    On(m_ui->mshUsers, &ListGrid::CurrentChanged, [this](int row) { ShowRights(row); });
    On(m_ui->lstRights, &QListWidget::itemClicked, [this] { m_ui->cmdSave->setEnabled(!m_employee.isEmpty()); });
    On(m_ui->cmdSave, &QPushButton::clicked, [this] { Save(); });
    On(m_ui->cmdClose, &QPushButton::clicked, [this] { reject(); });
    Attempt([this] { Search(); });
}

frmUserRights::~frmUserRights() = default;

void frmUserRights::Search()
{
    m_ui->mshUsers->SetRows(m_station.database.Call(u"STATION..Quorvin_FindEmployees"_s, m_ui->txtSearch->text().trimmed()));
}

void frmUserRights::ShowRights(int row)
{
    m_ui->cmdSave->setEnabled(false);
    m_employee.clear();
    if (row < 0)
        return;
    const QString employee = m_ui->mshUsers->Record(row).Trimmed(u"EmployeeID");
    QStringList held = m_station.database.Value(u"SELECT EmployeeRights FROM STATION..tbNurseUserRights WHERE EmployeeID = ?"_s, employee)
                           .toString().split(u'|', Qt::SkipEmptyParts);
    for (int i = 0; i < m_ui->lstRights->count(); ++i) {
        QListWidgetItem *item = m_ui->lstRights->item(i);
        item->setCheckState(held.removeAll(item->data(Qt::UserRole).toString()) > 0 ? Qt::Checked : Qt::Unchecked);
    }
    m_otherRights = held;
    m_employee = employee;
    m_ui->lblEmployee->setText(m_ui->mshUsers->Record(row).Text(u"Name"));
}

void frmUserRights::Save()
{
    QStringList held = m_otherRights;
    for (int i = 0; i < m_ui->lstRights->count(); ++i) {
        if (m_ui->lstRights->item(i)->checkState() == Qt::Checked)
            held.append(m_ui->lstRights->item(i)->data(Qt::UserRole).toString());
    }
    const QString stored = u'|' + held.join(u'|');

    Transaction change(m_station.database);
    if (m_station.database.Exists(u"SELECT 1 FROM STATION..tbNurseUserRights WHERE EmployeeID = ?"_s, m_employee))
        m_station.database.Query(u"UPDATE STATION..tbNurseUserRights SET EmployeeRights = ? WHERE EmployeeID = ?"_s, stored, m_employee);
    else
        m_station.database.Query(u"INSERT INTO STATION..tbNurseUserRights (EmployeeID, EmployeeRights) VALUES (?, ?)"_s, m_employee, stored);
    WriteStationLog(m_station, m_employee, u"USER RIGHTS: "_s + stored, m_station.user.EmployeeCode);
    change.Commit();

    m_ui->cmdSave->setEnabled(false);
    Tell(this, u"The rights of %1 were saved."_s.arg(m_ui->lblEmployee->text()));
}
