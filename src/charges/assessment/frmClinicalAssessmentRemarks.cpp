#include "frmClinicalAssessmentRemarks.h"

#include "data/DepartmentCodes.h"
#include "orders/LabSpecimens.h"
#include "platform/messages/Refusal.h"
#include "platform/text/Formats.h"
#include "ui_frmClinicalAssessmentRemarks.h"

frmClinicalAssessmentRemarks::frmClinicalAssessmentRemarks(Station &station, const Patient &patient,
                                                           const ChargeLine &line, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmClinicalAssessmentRemarks>()),
      m_isLaboratory(line.department == Dept::Laboratory)
{
    m_ui->setupUi(this);
    NamePatient(patient);
    SetMainButton(m_ui->cmdOption);
    m_ui->lblItem->setText(line.description);
    m_ui->fraSpecimen->setVisible(m_isLaboratory);
    m_ui->txtRemarks->setFocus();
    if (m_isLaboratory)
        LoadSpecimens(line.code);
    On(m_ui->cmdOption, &QPushButton::clicked, [this] { Accept(); });
    adjustSize();
}

frmClinicalAssessmentRemarks::~frmClinicalAssessmentRemarks() = default;

void frmClinicalAssessmentRemarks::LoadSpecimens(const QString &exam)
{
    ListGrid &list = *m_ui->mshflexSpecimen;
    list.SetColumns({{0, u"List of Specimens"_s, ColumnStyle::Rest}});
    list.SetStartRow(ListGrid::StartRow::None);
    list.Load([&] { return GetLabExamSpecimens(m_station, exam); },
              [](const NamedCode &specimen) { return QVariantList{specimen.name}; });
    if (list.Count() == 1) {
        m_ui->Picture1->hide();
        return PickSpecimen(0);
    }
    On(&list, &ListGrid::Picked, [this](int row) { PickSpecimen(row); });
    On(&list, &ListGrid::Chosen, [this](int row) {
        PickSpecimen(row);
        ExpectEnter(m_ui->cmdOption, m_ui->txtRemarks);
    });
}

void frmClinicalAssessmentRemarks::PickSpecimen(int row)
{
    const auto specimen = row < 0 ? NamedCode() : m_ui->mshflexSpecimen->Item<NamedCode>(row);
    m_entered.specimen = specimen.code;
    m_ui->lblSpecimen_1->setText(specimen.name);
}

void frmClinicalAssessmentRemarks::Accept()
{
    if (ParseNumber(m_ui->txtRemarks->toPlainText().trimmed())) {
        m_ui->txtRemarks->selectAll();
        throw RefusedEntry(m_ui->txtRemarks, {u"This box is for remarks. The quantity has its own, after this one."_s});
    }
    if (m_isLaboratory && m_entered.specimen.isEmpty())
        throw RefusedEntry(m_ui->mshflexSpecimen, {u"Please select specimen."_s, Icon::Warning});
    // In one line and without apostrophes, as the hospital's other programs expect it
    m_entered.remarks = m_ui->txtRemarks->toPlainText().trimmed().replace(u'\'', u'`').replace(u'\n', u"  "_s);
    accept();
}
