#include "frmExamPicker.h"

#include "OrderExam.h"
#include "ui_frmExamPicker.h"

frmExamPicker::frmExamPicker(Station &station, const Patient &patient, const Department &department, OrderList &orders,
                             const GateResult &gateResult, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmExamPicker>()), m_patient(patient),
      m_department(department), m_orders(orders), m_gateResult(gateResult),
      m_asksReader(WantsReader(station, department))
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

void frmExamPicker::Order(const CatalogueExam &exam)
{
    if (OrderExam(m_station, this, m_patient, m_department, m_orders, {exam, m_gateResult.approval, m_asksReader}))
        m_asksReader = false;    // one reader for the whole request
}
