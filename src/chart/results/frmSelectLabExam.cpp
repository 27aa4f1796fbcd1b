#include "frmSelectLabExam.h"

#include "components/CodeSearch.h"
#include "components/results/LabPrints.h"
#include "data/DepartmentCodes.h"
#include "platform/messages/Refusal.h"
#include "ui_frmSelectLabExam.h"

frmSelectLabExam::frmSelectLabExam(const ResultViewing &viewing, const DateRange &range)
    : Window(viewing.station, viewing.parent), m_ui(std::make_unique<Ui::frmSelectLabExam>()), m_viewing(viewing),
      m_range(range)
{
    m_ui->setupUi(this);
    m_viewing.parent = this;
    NamePatient(viewing.patient);
    On(m_ui->chkAllExams, &QCheckBox::toggled, [this] { AllowExam(); });
    On(m_ui->txtCode, &QLineEdit::textEdited, [this] { m_ui->txtExam->clear(); });
    On(m_ui->cmdSearchExam, &QPushButton::clicked, [this] { SearchExam(); });
    On(m_ui->cmdView, &QPushButton::clicked, [this] { View(); });
    SetButtons(m_ui->cmdView, m_ui->cmdCancel);
    AllowExam();
    m_ui->chkAllExams->setFocus();
}

frmSelectLabExam::~frmSelectLabExam() = default;

void frmSelectLabExam::AllowExam()
{
    const bool isOne = !m_ui->chkAllExams->isChecked();
    if (!isOne) {
        m_ui->txtCode->clear();
        m_ui->txtExam->clear();
    }
    m_ui->txtCode->setEnabled(isOne);
    m_ui->cmdSearchExam->setEnabled(isOne);
    m_ui->txtExam->setEnabled(isOne);
    m_ui->txtCode->setFocus();    // which does nothing while it is disabled
}

void frmSelectLabExam::SearchExam()
{
    const auto exam = FindExam(m_station, this, Dept::Laboratory, m_ui->txtCode->text().trimmed());
    if (!exam)
        throw RefusedEntry(m_ui->txtCode, {u"Please choose an examination of the laboratory."_s});
    m_ui->txtCode->setText(exam->code);
    m_ui->txtExam->setText(exam->name);
}

void frmSelectLabExam::View()
{
    const auto history
        = [this] { return LabHistoryReport(m_station, m_viewing.patient, m_range, m_ui->txtCode->text()); };
    Report report = history();
    // Only a code without results is looked up in the catalogue, which lacks what the laboratory no longer offers
    if (report.values[u"isEmpty"_s].toBool() && !m_ui->txtCode->text().isEmpty() && m_ui->txtExam->text().isEmpty()) {
        SearchExam();
        report = history();
    }
    m_viewing.Show(report, labTableCaption);
}
