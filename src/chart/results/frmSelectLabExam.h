#pragma once

#include "components/results/ResultViewing.h"
#include "dialogs/frmReport.h"

namespace Ui {
class frmSelectLabExam;
}

// Shows a person's laboratory results of some days: those of one examination at a time, or all
class frmSelectLabExam : public Window
{
    Q_OBJECT

public:
    frmSelectLabExam(const ResultViewing &viewing, const DateRange &range);
    ~frmSelectLabExam() override;

private:
    void AllowExam();
    void SearchExam();
    void View();

    const std::unique_ptr<Ui::frmSelectLabExam> m_ui;
    ResultViewing m_viewing;
    const DateRange m_range;
};
