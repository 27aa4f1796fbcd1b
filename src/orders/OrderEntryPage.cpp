#include "OrderEntryPage.h"

#include "OrderExam.h"
#include "SaveOrders.h"
#include "frmExamPicker.h"
#include "platform/Database.h"
#include "platform/Messages.h"
#include "ui_OrderEntryPage.h"

#include <QHeaderView>

OrderEntryPage::OrderEntryPage(Station &station, const Patient &patient, Mode mode, QWidget *parent)
    : ChartPage(station, patient, mode, parent), m_ui(std::make_unique<Ui::OrderEntryPage>()), m_room(patient.room)
{
    m_ui->setupUi(this);
    setEnabled(mode == Editable);
    Connect(m_ui->lstListLaboratory, u"Laboratory"_s, Laboratory());
    Connect(m_ui->lstListXray, u"X-ray"_s, Xray());
    Connect(m_ui->lstListUltra, u"Ultrasound"_s, Ultrasound());
    m_ui->lstListOthers->SetChosenByClick();
    m_ui->lstListOthers->SetColumns({{u"ItemName", u"Other Departments"_s, 20}});
    On(m_ui->lstListOthers, &ListGrid::Chosen,
       [this](int row) { OpenDepartment(m_ui->lstListOthers->Record(row).Trimmed(u"RevenueID")); });

    m_ui->mshflexOrders->SetColumns({{u"Department", u"DEPT"_s, 6},
                                     {u"Code", u"CODE"_s, 7},
                                     {u"Description", u"DESCRIPTION"_s, 38},
                                     {u"Quantity", u"QTY"_s, 5, Qt::AlignRight},
                                     {u"Amount", u"AMOUNT"_s, station.settings.IsShowAmount ? 11 : 0, Qt::AlignRight},
                                     {u"Section", u"SECTION"_s, 9},
                                     {u"Stat", u"STAT"_s, 6},
                                     {u"Remarks", u"REMARKS"_s, 40}});
    for (ListGrid *list : {m_ui->lstListOthers, m_ui->mshflexOrders})
        list->horizontalHeader()->setStretchLastSection(true);
    m_ui->mshflexOrders->SetEmptyText(u"Nothing ordered yet"_s);
    On(&m_orders, &OrderList::Changed, [this] { ShowOrders(); });
    On(m_ui->mshflexOrders, &ListGrid::Chosen, [this](int row) { Remove(row); });
    On(m_ui->cmdDelete, &QPushButton::clicked, [this] { Remove(m_ui->mshflexOrders->CurrentRow()); });
    On(m_ui->cmdSave, &QPushButton::clicked, [this] { SendOrders(); });
    ShowOrders();
}

OrderEntryPage::~OrderEntryPage() = default;

// The chart reads its patient anew, and must not hide from the save that he has moved
bool OrderEntryPage::SendOrders()
{
    Patient patient = m_patient;
    patient.room = m_room;
    return SaveOrders(m_station, patient, m_orders, m_posting, this);
}

void OrderEntryPage::Connect(ExamList *list, const QString &title, const Department &department)
{
    list->SetOrders(title, m_orders);
    On(list, &ExamList::Chosen, [this, list, &department](int row) { Toggle(department, list->Exam(row)); });
    On(m_ui->txtFind, &QLineEdit::textChanged, [list](const QString &text) { list->Filter(text); });
}

void OrderEntryPage::Load()
{
    Fill(m_ui->lstListLaboratory, Laboratory());
    Fill(m_ui->lstListXray, Xray());
    Fill(m_ui->lstListUltra, Ultrasound());
    FillDepartments();
}

// A department whose catalogue is out of order does not keep the nurse from ordering at the others
void OrderEntryPage::Fill(ExamList *list, const Department &department)
{
    try {
        list->SetEmptyText(u"No examination of this name"_s);
        list->SetExams(ReadCatalogue(m_station, department));
    } catch (const DatabaseError &error) {
        if (error.kind != DatabaseError::Statement)
            throw;
        list->SetExams({});
        list->SetEmptyText(u"This list cannot be read now"_s);
        WriteErrorLog(m_station, error.Text(), department.catalogue);
    }
}

void OrderEntryPage::FillDepartments()
{
    const Result all
        = m_station.database.Query(u"SELECT RevenueID, ItemName FROM STATION..OtherExams ORDER BY ItemName"_s);
    QList<QVariantList> rows;
    for (const Row &row : all) {
        if (FindOtherDepartment(m_station, row.Trimmed(u"RevenueID")))
            rows.append({row.Trimmed(u"RevenueID"), row.Trimmed(u"ItemName")});
    }
    m_ui->lstListOthers->SetRows({all.Columns(), rows});
}

void OrderEntryPage::Toggle(const Department &department, const CatalogueExam &exam)
{
    if (m_orders.Contains(exam))
        m_orders.Remove(exam);
    else if (PassGate(m_station, this, m_patient, department.gate))
        OrderExam(m_station, this, m_patient, department, m_orders, {exam});
}

void OrderEntryPage::OpenDepartment(const QString &code)
{
    const Department *department = FindOtherDepartment(m_station, code);
    const auto gateResult = department ? PassGate(m_station, this, m_patient, department->gate) : std::nullopt;
    if (gateResult)
        OpenWindow<frmExamPicker>(m_patient, *department, m_orders, *gateResult);
}

void OrderEntryPage::Remove(int row)
{
    if (row < 0)
        return;
    const CatalogueExam exam = m_orders.Lines()[row].exam;
    if (Ask(this,
            u"This transaction will remove %1 from the list. \n\nAre you sure you want to continue?"_s.arg(
                exam.description.toUpper())))
        m_orders.Remove(exam);
}

void OrderEntryPage::ShowOrders()
{
    QList<QVariantList> rows;
    for (const OrderLine &line : m_orders.Lines()) {
        rows.append({line.exam.department, line.exam.code, line.exam.description, line.quantity,
                     line.price ? QVariant(line.price->ToDisplay()) : QVariant(), line.exam.section,
                     line.isStat ? u"Y"_s : u"N"_s, line.remarks});
    }
    m_ui->mshflexOrders->SetRows({{u"Department"_s, u"Code"_s, u"Description"_s, u"Quantity"_s, u"Amount"_s,
                                   u"Section"_s, u"Stat"_s, u"Remarks"_s},
                                  rows});
    m_ui->mshflexOrders->SetCurrentRow(m_orders.Count() - 1);    // what was ordered last is in sight
    m_ui->lblLabel8_36->setText(QString::number(m_orders.Count()));
    m_ui->lblAmount->setText(m_station.settings.IsShowAmount ? u"Total Amount: %1"_s.arg(m_orders.Total().ToDisplay())
                                                             : QString());
    m_ui->cmdDelete->setEnabled(!m_orders.IsEmpty());
}
