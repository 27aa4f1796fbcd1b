#include "CodingFrame.h"

#include "platform/grid/ListGrid.h"
#include "platform/look/Theme.h"
#include "ui_CodingFrame.h"

CodingFrame::CodingFrame(Station &station, const Patient &patient, CodingUse use, QWidget *parent)
    : QWidget(parent), m_ui(std::make_unique<Ui::CodingFrame>()), m_grid(new CodingGrid(station, patient, use, this))
{
    m_ui->setupUi(this);
    setObjectName(u"fraICDDiagnosis"_s);
    m_ui->layFrame->insertWidget(1, m_grid, 1);
    m_ui->fraLegend->SetEntries({{.text = u"PHIC First Case Rate"_s, .background = CodingGrid::FirstColor},
                                 {.text = u"PHIC Second Case Rate"_s, .background = CodingGrid::SecondColor}});
    m_ui->lblNote->setVisible(m_grid->OffersTags());
    m_ui->fraTotals->setVisible(m_grid->OffersTags());
    if (use == CodingUse::Editor && station.settings.isClearFinalDiag)
        SetRole(m_ui->lblHeading, Role::Danger);
    connect(m_grid, &EntryGrid::LinesChanged, this, &CodingFrame::ShowTotals);
}

CodingFrame::~CodingFrame() = default;

void CodingFrame::ShowTotals()
{
    const Shares total = TotalShares(m_grid->Rows());
    m_ui->lblHF->setText(ShareText(total.hospital));
    m_ui->lblPF->setText(ShareText(total.professional));
}

Result ShowPostedProcedures(Station &station, const QString &admission, ListGrid &list)
{
    list.SetColumns({{PostedProcedure::Code, u"RVS Code"_s},
                     {PostedProcedure::Description, u"Description"_s, ColumnStyle::Rest},
                     {PostedProcedure::Unit, u"RUV Points"_s, ColumnStyle::Number},
                     {PostedProcedure::Date, u"Operation Date"_s, ColumnStyle::Day},
                     {PostedProcedure::HospitalFee, u"Hospital Fee"_s, ColumnStyle::Amount},
                     {PostedProcedure::ProfessionalFee, u"Professional Fee"_s, ColumnStyle::Amount},
                     {PostedProcedure::CaseRate, u"Case Rate"_s}});
    list.SetEmptyText(u"No procedure was posted"_s);
    list.SetStartRow(ListGrid::StartRow::None);
    Result posted;
    list.Load([&] { return posted = ReadPostedProcedures(station, admission); });
    return posted;
}
