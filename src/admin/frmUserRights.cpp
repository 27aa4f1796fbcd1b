#include "frmUserRights.h"

#include "Administration.h"
#include "data/Rights.h"
#include "platform/messages/Messages.h"
#include "ui_frmUserRights.h"
#include "window/RecordEdit.h"

namespace {

struct Right {
    NurseRight code;
    QStringView name;
};

constexpr Right rights[] = {
    {NurseRight::Request, u"Request examinations, medicines and supplies"},
    {NurseRight::CancelRequest, u"Cancel requested examinations"},
    {NurseRight::PostCharges, u"Post charges"},
    {NurseRight::DischargePatients, u"Discharge patients"},
    {NurseRight::PostDiet, u"Post a new diet, send the discharge order"},
    {NurseRight::EnterAdmittingDiagnosis, u"Enter the admitting diagnosis"},
    {NurseRight::CashAssessment, u"Cash assessment"},
    {NurseRight::ViewResults, u"View examination results"},
    {NurseRight::PatientProfile, u"Patient profile"},
    {NurseRight::ScheduleOperation, u"Schedule operations"},
    {NurseRight::ReceivableEntry, u"Receivable entry"},
    {NurseRight::PrintResults, u"Print examination results"},
    {NurseRight::PrintStatement, u"Print the statement of account"},
    {NurseRight::DetailedIncomeReport, u"Detailed income report"},
    {NurseRight::ViewStatement, u"View the statement of account"},
    {NurseRight::SummaryIncomeReport, u"Summary income report"},
    {NurseRight::Revoke, u"Revoke charges and assessments"},
    {NurseRight::Supervisor, u"Supervisor"},
    {NurseRight::ViewDischargedPatients, u"Results and history of discharged patients"},
    {NurseRight::HomeCarePlanTemplates, u"Home care plan templates"},
    {NurseRight::UserLogs, u"User logs"},
    {NurseRight::RoomStatus, u"Room status"},
    {NurseRight::RevokePackageCharges, u"Revoke packages"},
};

QString CodeOf(const Right &right)
{
    return QString::number(int(right.code));
}

void GiveRight(QStringList &held, const QString &code, bool isGiven)
{
    if (!isGiven)
        held.removeAll(code);
    else if (!held.contains(code))
        held.append(code);
}

RecordField<QStringList> RightField(const QString &name, const QString &code)
{
    return {.label = name,
            .text = [code](const QStringList &held) { return FieldText(held.contains(code)); },
            .take = [code](QStringList &held, const QStringList &from) { GiveRight(held, code, from.contains(code)); }};
}

}

frmUserRights::frmUserRights(Station &station, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmUserRights>())
{
    m_ui->setupUi(this);
    m_ui->mshUsers->SetColumns({{u"EmployeeID", u"User ID"_s}, {u"Name", u"Name"_s, ColumnStyle::Rest}});
    m_ui->mshUsers->SetEmptyText(u"Nobody of this name"_s);
    m_ui->lstRights->SetColumns({{0, u"Right"_s, ColumnStyle::Rest}});
    m_ui->lstRights->SetStartRow(ListGrid::StartRow::None);
    m_ui->lstRights->SetTicks([this](int row) { return m_entered.contains(CodeOf(rights[row])); });
    m_ui->lstRights->Load([] { return QList<Right>(std::begin(rights), std::end(rights)); },
                          [](const Right &right) { return QVariantList{right.name.toString()}; });

    On(m_ui->txtSearch, &QLineEdit::returnPressed, [this] { Search(); });
    On(m_ui->cmdSearch, &QPushButton::clicked, [this] { Search(); });
    // While a name is typed nobody is marked. The rights could otherwise go to the employee who was marked before.
    On(m_ui->txtSearch, &QLineEdit::textEdited, [this] {
        if (!HasEntries())
            m_ui->mshUsers->SetCurrentRow(-1);
    });
    On(m_ui->mshUsers, &ListGrid::CurrentChanged, [this](int row) { ShowRights(row); });
    On(m_ui->lstRights, &ListGrid::Toggled, [this](int row) {
        if (m_employee.isEmpty())
            return;
        const QString code = CodeOf(rights[row]);
        GiveRight(m_entered, code, !m_entered.contains(code));
        m_ui->cmdSave->setEnabled(true);
    });
    On(m_ui->cmdSave, &QPushButton::clicked, [this] { Save(); });
    SetButtons(m_ui->cmdSave, m_ui->cmdClose);
    // Enter leads from the name to Search. What is typed there is the next name, and goes back into its box.
    ExpectEnter(m_ui->cmdSearch, m_ui->txtSearch);
    m_ui->txtSearch->setFocus();
    Attempt([this] { Search(); });
}

frmUserRights::~frmUserRights() = default;

bool frmUserRights::HasEntries() const
{
    return m_ui->cmdSave->isEnabled();
}

void frmUserRights::Search()
{
    if (!ConfirmDropEntries())
        return;
    m_ui->cmdSave->setEnabled(false);
    m_ui->mshUsers->Load([this] { return SearchEmployees(m_station, m_ui->txtSearch->text().trimmed()); });
}

void frmUserRights::ShowRights(int row)
{
    const QString employee = row < 0 ? QString() : m_ui->mshUsers->Record(row).Trimmed(u"EmployeeID");
    if (HasEntries() && employee == m_employee)
        return;
    if (!ConfirmDropEntries())
        return m_ui->mshUsers->SetCurrentRow(m_row);
    m_ui->cmdSave->setEnabled(false);
    m_employee.clear();
    if (row < 0) {
        m_ui->lblEmployee->clear();
        return ShowHeld({});
    }
    ShowHeld(ReadNurseRights(m_station, employee));
    m_employee = employee;
    m_row = row;
    m_ui->lblEmployee->setText(m_ui->mshUsers->Record(row).Text(u"Name"));
}

void frmUserRights::ShowHeld(const QStringList &held)
{
    m_held = held;
    m_entered = held;
    m_ui->lstRights->viewport()->update();
}

// Rights in the hospital's other programs are not listed here: they have no field, and so stay as they are
void frmUserRights::Save()
{
    RecordEdit<QStringList> edit{
        .subject = u"RIGHTS "_s + m_employee, .fields = {}, .loaded = m_held, .entered = m_entered, .read = [this] {
            return ReadNurseRights(m_station, m_employee);
        }};
    for (const Right &right : rights)
        edit.fields.append(RightField(right.name.toString(), CodeOf(right)));
    SaveRecord(
        m_station, this, edit, [this](const QStringList &held) { SaveNurseRights(m_station, m_employee, held); },
        [this](const QStringList &held) {
            ShowHeld(held);
            m_ui->cmdSave->setEnabled(false);
            m_ui->txtSearch->setFocus(Qt::TabFocusReason);    // or the next name, typed in the list, might tick a right
            Tell(this, u"The rights of %1 were saved."_s.arg(m_ui->lblEmployee->text()));
        });
}
