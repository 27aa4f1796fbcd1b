#include "frmExamPicker.h"

#include "OrderExam.h"
#include "ui_frmExamPicker.h"

frmExamPicker::frmExamPicker(Station &station, const Patient &patient, const Department &department, OrderList &orders,
                             const GateResult &gateResult, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmExamPicker>()), m_patient(patient),
      m_department(department), m_orders(orders), m_gateResult(gateResult)
{
    m_ui->setupUi(this);
    setObjectName(department.window);
    setWindowTitle(department.caption);
    NamePatient(patient);
    m_ui->lblStat->setVisible(gateResult.approval.has_value());
    m_ui->lstExams->setObjectName(department.list);
    m_ui->lstExams->SetOrders(u"Examination"_s, orders);
    m_ui->lstExams->LoadExams([&] { return ReadCatalogue(station, department); });

    On(m_ui->lstExams, &ExamList::Wanted, [this](const CatalogueExam &exam) { Order(exam); });
    SetButtons(nullptr, m_ui->cmdExit);
}

frmExamPicker::~frmExamPicker() = default;

// The reader is asked for once, with the first examination. When that is no longer ordered, the next one asks again.
void frmExamPicker::Order(const CatalogueExam &exam)
{
    const bool asksReader = WantsReader(m_station, m_department) && !(m_withReader && m_orders.Contains(*m_withReader));
    if (OrderExam(m_station, this, m_patient, m_department, m_orders, {exam, m_gateResult.approval, asksReader})
        && asksReader)
        m_withReader = exam;
}
