#include "OrderEntryPage.h"

#include "OrderExam.h"
#include "SaveOrders.h"
#include "data/DepartmentCodes.h"
#include "frmExamPicker.h"
#include "orders/requests/frmPTRequestEntry.h"
#include "orders/requests/frmRequest.h"
#include "platform/database/Database.h"
#include "platform/look/Theme.h"
#include "platform/messages/Messages.h"
#include "ui_OrderEntryPage.h"

namespace {

constexpr QColor statLine(0xFD, 0xE7, 0xE5);

QVariantList OrderCells(const OrderLine &line)
{
    return {line.exam.department,
            line.exam.code,
            line.exam.description,
            line.quantity,
            line.price ? QVariant::fromValue(*line.Amount()) : QVariant(),
            line.exam.section,
            line.isStat ? u"Y"_s : u"N"_s,
            line.remarks};
}

}

OrderEntryPage::OrderEntryPage(Station &station, const Patient &patient, Mode mode, QWidget *parent)
    : ChartPage(station, patient, mode, parent), m_ui(std::make_unique<Ui::OrderEntryPage>()), m_room(patient.room)
{
    m_ui->setupUi(this);
    setEnabled(mode == Editable);
    Connect(m_ui->lstListLaboratory, u"Laboratory"_s, Laboratory());
    Connect(m_ui->lstListXray, u"X-ray"_s, Xray());
    Connect(m_ui->lstListUltra, u"Ultrasound"_s, Ultrasound());
    m_ui->lstListOthers->SetChosenByClick();
    m_ui->lstListOthers->SetColumns({{u"ItemName", u"Other Departments"_s, ColumnStyle::Rest}});
    On(m_ui->lstListOthers, &ListGrid::Chosen, [this](int row) {
        const Row entry = m_ui->lstListOthers->Record(row);
        OpenDepartment(OtherDepartment(entry.Trimmed(u"RevenueID"), entry.Trimmed(u"ItemName")));
    });
    for (QWidget *list : std::initializer_list<QWidget *>{m_ui->lstListLaboratory, m_ui->lstListXray,
                                                          m_ui->lstListUltra, m_ui->lstListOthers})
        SetListColor(list, Color::Catalogue);
    On(m_ui->cmdLabMore, &QPushButton::clicked, [this] { SearchExams(Laboratory()); });
    On(m_ui->cmdXrayMore, &QPushButton::clicked, [this] { SearchExams(Xray()); });
    On(m_ui->cmdUltraMore, &QPushButton::clicked, [this] { SearchExams(Ultrasound()); });

    m_ui->mshflexOrders->SetColumns(
        {{u"Department", u"DEPT"_s},
         {u"Code", u"CODE"_s},
         {u"Description", u"DESCRIPTION"_s, ColumnStyle::Rest},
         {u"Quantity", u"QTY"_s, ColumnStyle::Number},
         ShownIf(station.settings.IsShowAmount, {u"Amount", u"AMOUNT"_s, ColumnStyle::Amount}),
         {u"Section", u"SECTION"_s},
         {u"Stat", u"STAT"_s},
         {u"Remarks", u"REMARKS"_s, ColumnStyle::Wrapped}});
    m_ui->mshflexOrders->SetStartRow(ListGrid::StartRow::Last);    // what was ordered last is in sight
    m_ui->mshflexOrders->SetEmptyText(u"No request is waiting to be sent"_s);
    On(&m_orders, &OrderList::Changed, [this] { ShowOrders(); });
    On(m_ui->mshflexOrders, &ListGrid::Chosen, [this](int row) { Remove(row); });
    On(m_ui->cmdDelete, &QPushButton::clicked, [this] { Remove(m_ui->mshflexOrders->CurrentRow()); });
    On(m_ui->cmdSave, &QPushButton::clicked, [this] { SendOrders(); });
    ShowOrders();
    EnableCoveredLists();
}

OrderEntryPage::~OrderEntryPage() = default;

void OrderEntryPage::SetPatient(const Patient &patient)
{
    ChartPage::SetPatient(patient);
    EnableCoveredLists();
}

// Before the move the nurse was asked whether to send her orders. Those that are still here she did not want to send.
void OrderEntryPage::FollowMove(const QString &room)
{
    m_room = room;
    m_orders.Clear();
}

// Disables the lists of the departments that the account does not cover. The search button beside each stays enabled:
// it leads to a supervisor's approval of an urgent request.
void OrderEntryPage::EnableCoveredLists()
{
    const bool isUnchecked = m_station.settings.IsAllowClinicalAssessmentWithoutValidation;
    const auto cover = [&](ExamList *list, QPushButton *search, bool isCovered) {
        const bool hasFocus = window()->focusWidget() == list;
        list->SetCovered(isUnchecked || isCovered);
        // Qt would give the focus to the next department's list, where the same code is another examination
        if (hasFocus && !list->isEnabled())
            search->setFocus();
    };
    cover(m_ui->lstListLaboratory, m_ui->cmdLabMore, m_patient.OkeyLab);
    cover(m_ui->lstListXray, m_ui->cmdXrayMore, m_patient.OkeyXray);
    cover(m_ui->lstListUltra, m_ui->cmdUltraMore, m_patient.OkeyUltra);
    setFocusProxy(isUnchecked || m_patient.OkeyLab ? nullptr : m_ui->cmdLabMore);
}

// The save is given the room for which the orders were entered. m_patient may have been read again since, and would
// hide from the save that another station has moved him.
bool OrderEntryPage::SendOrders()
{
    Patient patient = m_patient;
    patient.room = m_room;
    return SaveOrders(m_station, patient, m_orders, m_posting, this, [this] {
        Q_EMIT PatientChanged(u"The requests were sent. Do not enter them again."_s);
        if (!m_areListsRead)
            Load();
    });
}

void OrderEntryPage::Connect(ExamList *list, const QString &title, const Department &department)
{
    list->SetOrders(title, m_orders);
    On(list, &ExamList::Wanted, [this, &department](const CatalogueExam &exam) { Order(department, exam); });
}

void OrderEntryPage::Load()
{
    m_areListsRead = true;
    Fill(m_ui->lstListLaboratory, Laboratory());
    Fill(m_ui->lstListXray, Xray());
    Fill(m_ui->lstListUltra, Ultrasound());
    TryToRead(u"STATION..OtherExams"_s, [this] { FillDepartments(); });
}

void OrderEntryPage::Fill(ExamList *list, const Department &department)
{
    TryToRead(department.catalogueQuery,
              [&] { list->LoadExams([&] { return ReadCatalogue(m_station, department); }); });
}

// A list that cannot be read says so itself, and does not keep the nurse from ordering from the others
void OrderEntryPage::TryToRead(const QString &source, const std::function<void()> &read)
{
    try {
        read();
    } catch (const DatabaseError &error) {
        m_areListsRead = false;
        if (error.kind != DatabaseError::Statement)
            throw;
        WriteErrorLog(m_station, error.Text(), source);
    }
}

void OrderEntryPage::FillDepartments()
{
    m_ui->lstListOthers->Load([this] { return ReadOtherDepartments(m_station); });
}

void OrderEntryPage::Order(const Department &department, const CatalogueExam &exam)
{
    if (PassGate(m_station, this, m_patient, department.gate))
        OrderExam(m_station, this, m_patient, department, m_orders, {exam});
}

bool OrderEntryPage::SearchExams(const Department &department)
{
    const auto gateResult = PassGate(m_station, this, m_patient, department.searchGate);
    return gateResult && OpenWindow<frmRequest>(m_patient, department, m_orders, *gateResult) == QDialog::Accepted;
}

// Opens the department's list of examinations, or a window in which they are typed. With a supervisor's approval it is
// always the list, if there is one.
void OrderEntryPage::OpenDepartment(const Department &department)
{
    const auto gateResult = PassGate(m_station, this, m_patient, department.gate);
    if (!gateResult)
        return;
    const Settings &settings = m_station.settings;
    if (department.catalogueQuery.isEmpty() || (settings.SearchOtherExamRequests && !gateResult->approval))
        OpenWindow<frmRequest>(m_patient, department, m_orders, *gateResult);
    else if (department.code == Dept::PhysicalTherapy && settings.FreeTypingPT && !gateResult->approval)
        OpenWindow<frmPTRequestEntry>(m_patient);
    else
        OpenWindow<frmExamPicker>(m_patient, department, m_orders, *gateResult);
}

void OrderEntryPage::Remove(int row)
{
    if (row < 0)    // without a message, the Enter that she means for the question would order an examination
        return Tell(this, u"Please select request to remove."_s, Icon::Warning);
    const CatalogueExam exam = m_ui->mshflexOrders->Item<OrderLine>(row).exam;
    if (!Ask(this,
             u"This transaction will remove %1 from the list. \n\nAre you sure you want to continue?"_s.arg(
                 exam.description.toUpper())))
        return;
    m_orders.Remove(exam);
    m_ui->mshflexOrders->SetCurrentRow(-1);    // a second press removes no other one
}

void OrderEntryPage::ShowOrders()
{
    ListGrid &list = *m_ui->mshflexOrders;
    list.Load([this] { return m_orders.Lines(); }, OrderCells);
    for (int row = 0; row < list.Count(); ++row) {
        if (list.Item<OrderLine>(row).isStat) {
            list.SetRowBackground(row, statLine);
            list.SetAlarming(row, u"Description");
            list.SetAlarming(row, u"Stat");
        }
    }
    m_ui->lblLabel8_36->setText(QString::number(m_orders.Count()));
    m_ui->lblAmount->setText(m_station.settings.IsShowAmount ? u"Total Amount: %1"_s.arg(m_orders.Total().ToDisplay())
                                                             : QString());
    m_ui->cmdDelete->setEnabled(!m_orders.IsEmpty());
}
