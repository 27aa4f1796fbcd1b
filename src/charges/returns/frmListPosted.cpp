#include "frmListPosted.h"

#include "ReturnReports.h"
#include "ui_frmListPosted.h"

#include <QHelpEvent>
#include <QToolTip>

frmListPosted::frmListPosted(Station &station, const ReturnScope &scope, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmListPosted>()), m_scope(scope)
{
    m_ui->setupUi(this);
    setWindowTitle(u"List of Posted "_s + scope.Kind());
    m_ui->fraList->setTitle(windowTitle());
    ListGrid *const list = m_ui->flexMSHList;
    list->SetColumns({{PostedColumn::Date, u"Trans. Date"_s},
                      {PostedColumn::Reference, u"Ref. #"_s},
                      {PostedColumn::IssuedBy, u"Issued by"_s},
                      {PostedColumn::Name, scope.NameTitle(), ColumnStyle::Wrapped},
                      {PostedColumn::Code, scope.CodeTitle()},
                      {PostedColumn::Kind, u"Transaction"_s},
                      {PostedColumn::Quantity, u"Quantity"_s, ColumnStyle::Number},
                      {PostedColumn::Amount, u"Amount"_s, ColumnStyle::Amount},
                      FurtherColumns(PostedColumn::Encoder),
                      ShownIf(false, {PostedColumn::Hidden}),
                      ShownIf(false, {PostedColumn::Reason})});
    list->SetEmptyText(u"No %1 were posted"_s.arg(scope.Kind().toLower()));
    list->viewport()->installEventFilter(this);

    On(list, &ListGrid::CurrentChanged, [this] { m_ui->cmdPrint->setEnabled(!SelectedCreditMemo().isEmpty()); });
    On(
        m_ui->cmdPrint, &QPushButton::clicked,
        [this] {
            ShowReport(m_station, this, PrepareReprint(m_station, m_scope, SelectedCreditMemo()),
                       u"Reprint Credit Memo Slip"_s);
        },
        u"frmListPosted.GetChargeRecords"_s);
    SetButtons(m_ui->cmdPrint, m_ui->cmdClose);
    if (scope.patient.admission.isEmpty())
        list->Clear();
    else
        Attempt([&] { Load(scope.patient); });
    list->setFocus();
}

frmListPosted::~frmListPosted() = default;

void frmListPosted::Load(const Patient &patient)
{
    m_ui->fraPatInfo->Show(m_station, patient);
    NamePatient(patient);
    m_scope.patient = patient;
    m_shown = {};
    ShowTotals();
    AllowPrinting(false);
    m_ui->chkSenior->setChecked(false);

    m_ui->flexMSHList->Load([this] {
        m_ui->chkSenior->setChecked(IsSeniorDiscounted(m_station, m_scope.patient.admission));
        return m_shown = ListPosted(m_station, m_scope, PostedQuery::AllTransactions);
    });
    ShowTotals();
    AllowPrinting(true);
}

void frmListPosted::ShowTotals()
{
    const PostedTotals totals = ComputePostedTotals(m_shown);
    const auto show
        = [this](QLabel *label, Money sum) { label->setText(m_shown.IsEmpty() ? QString() : sum.ToDisplay()); };
    show(m_ui->lblTotalPosted, totals.posted);
    show(m_ui->lblTotalReturn, totals.returned);
    show(m_ui->lblAdjusted, totals.adjusted);
    show(m_ui->lblTotal, totals.Total());
}

void frmListPosted::AllowPrinting(bool isAllowed)
{
    m_ui->cdmPrintPosted->setEnabled(isAllowed);
    m_ui->cmdDrugProfile->setEnabled(isAllowed);
}

// A revoked charge is listed as "Returned" too, but under the slip on which it was issued: there is no credit memo
QString frmListPosted::SelectedCreditMemo() const
{
    const auto row = m_ui->flexMSHList->Selected();
    if (!row || row->Trimmed(PostedColumn::Kind) != u"Returned")
        return {};
    const QString reference = row->Trimmed(PostedColumn::Reference);
    for (const Row &other : m_shown) {
        if (other.Trimmed(PostedColumn::Kind).toUpper() == u"ISSUED"
            && other.Trimmed(PostedColumn::Reference) == reference)
            return {};
    }
    return reference;
}

// The reason of a return stands under the pointer
bool frmListPosted::eventFilter(QObject *watched, QEvent *event)
{
    if (event->type() != QEvent::ToolTip || watched != m_ui->flexMSHList->viewport())
        return Window::eventFilter(watched, event);
    const auto *help = static_cast<QHelpEvent *>(event);
    const int row = m_ui->flexMSHList->indexAt(help->pos()).row();
    const bool hasReason = row >= 0 && m_shown[row].HasColumn(PostedColumn::Reason);
    const QString reason = hasReason ? m_shown[row].Trimmed(PostedColumn::Reason) : QString();
    QToolTip::showText(help->globalPos(), reason.isEmpty() ? QString() : u"<p>%1</p>"_s.arg(reason.toHtmlEscaped()));
    return true;
}
