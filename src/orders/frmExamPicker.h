#pragma once

#include "Departments.h"
#include "data/Patient.h"
#include "window/Window.h"

namespace Ui {
class frmExamPicker;
}

// The examinations of one of the other departments, to be ticked like those on the chart. Whoever opens this window has
// passed the department's gate.
class frmExamPicker : public Window
{
    Q_OBJECT

public:
    frmExamPicker(Station &station, const Patient &patient, const Department &department, OrderList &orders,
                  const GateResult &gateResult, QWidget *parent);
    ~frmExamPicker() override;

private:
    void Order(const CatalogueExam &exam);

    const std::unique_ptr<Ui::frmExamPicker> m_ui;
    const Patient m_patient;
    const Department &m_department;
    OrderList &m_orders;
    const GateResult m_gateResult;
    std::optional<CatalogueExam> m_withReader;    // the examination for which the reader was entered
};
