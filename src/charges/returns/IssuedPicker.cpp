#include "IssuedPicker.h"

#include "ui_IssuedPicker.h"

IssuedPicker::IssuedPicker(Station &station, const ReturnScope &scope, const QString &slip, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::IssuedPicker>()), m_scope(scope), m_slip(slip)
{
    m_ui->setupUi(this);
    NamePatient(scope.patient);
    ListGrid *const items = m_ui->flexMSHIssuedMeds;
    items->SetColumns({{PostedItemColumn::Name, scope.NameTitle(), ColumnStyle::Rest},
                       {PostedItemColumn::Code, scope.CodeTitle()},
                       {PostedItemColumn::Quantity, u"Quantity"_s, ColumnStyle::Number}});
    items->SetEmptyText(u"No %1 were issued"_s.arg(scope.Kind().toLower()));
    m_ui->flexMSHCSlip->SetColumns({{0, u"Charge Slip #"_s, ColumnStyle::Rest}});
    m_ui->flexMSHDetails->SetColumns({{PostedColumn::Date, u"Trans. Date"_s},
                                      {PostedColumn::IssuedBy, u"Encoder"_s, ColumnStyle::Rest},
                                      {PostedColumn::Kind, u"Transaction"_s},
                                      {PostedColumn::Quantity, u"Quantity"_s, ColumnStyle::Number},
                                      {PostedColumn::Amount, u"Amount"_s, ColumnStyle::Amount}});
    m_ui->fraSlips->setVisible(slip.isEmpty());
    items->Load([this] { return ListPosted(m_station, m_scope, PostedQuery::Items, {}, m_slip); });

    if (slip.isEmpty()) {
        if (!scope.isCSRMode)
            UpdateMedicineList(station, scope.patient.admission);    // where LoadCSlip looks up what was given
        LoadCSlip();
        On(items, &ListGrid::CurrentChanged, [this] { LoadCSlip(); });
        On(items, &ListGrid::Chosen, [this] { m_ui->flexMSHCSlip->setFocus(); });
    }
    LoadDetails();
    ListGrid *const lastChoice = slip.isEmpty() ? m_ui->flexMSHCSlip : items;
    On(lastChoice, &ListGrid::CurrentChanged, [this] { LoadDetails(); });
    On(lastChoice, &ListGrid::Chosen, [this] { Confirm(); });
    On(m_ui->cmdOK, &QPushButton::clicked, [this] { Confirm(); });
    SetButtons(m_ui->cmdOK, m_ui->cmdCancel);
    items->setFocus();
}

IssuedPicker::~IssuedPicker() = default;

void IssuedPicker::SetTitles(const QString &window, const QString &list)
{
    setWindowTitle(window);
    m_ui->fraItems->setTitle(list);
}

void IssuedPicker::Search(const QString &item)
{
    if (item.isEmpty())
        return;
    m_ui->flexMSHIssuedMeds->SetCurrentRow(-1);    // or the search would begin behind the first item
    m_ui->flexMSHIssuedMeds->keyboardSearch(item);
}

std::optional<IssuedItem> IssuedPicker::Pick()
{
    exec();
    return m_picked;
}

QString IssuedPicker::CurrentItem() const
{
    const auto item = m_ui->flexMSHIssuedMeds->Selected();
    return item ? item->Trimmed(PostedItemColumn::Code) : QString();
}

QString IssuedPicker::CurrentSlip() const
{
    const auto slip = m_ui->flexMSHCSlip->Selected();
    return slip ? slip->Trimmed(0) : m_slip;
}

// Lists the item's slips and proposes the first with some that was not given, since only that can come back. The ward's
// slips are tried before those of take-home medicines: what comes back from the ward on one of these would stay in the
// ward's list.
void IssuedPicker::LoadCSlip()
{
    ListGrid &slips = *m_ui->flexMSHCSlip;
    const QString item = CurrentItem();
    if (item.isEmpty())
        return slips.Clear();
    slips.Load([&] { return ListPosted(m_station, m_scope, PostedQuery::Slips, item); });
    for (const bool isOfWard : {true, false}) {
        for (int row = 0; row < slips.Count(); ++row) {
            const QString slip = slips.Record(row).Trimmed(0);
            if (IsOnWardList(m_station, m_scope, item, slip) == isOfWard && HasUngiven(m_station, m_scope, item, slip))
                return slips.SetCurrentRow(row);
        }
    }
}

void IssuedPicker::LoadDetails()
{
    if (CurrentItem().isEmpty() || CurrentSlip().isEmpty())
        return m_ui->flexMSHDetails->Clear();
    m_ui->flexMSHDetails->Load(
        [this] { return ListPosted(m_station, m_scope, PostedQuery::Transactions, CurrentItem(), CurrentSlip()); });
}

// Reads again what is left. The details on the screen do not tell: where they could not be read, the list is empty, as
// if nothing were left.
void IssuedPicker::Confirm()
{
    if (CurrentItem().isEmpty() || CurrentSlip().isEmpty())
        return reject();
    m_picked = {CurrentItem(), CurrentSlip(), GetIssueLeft(m_station, m_scope, CurrentItem(), CurrentSlip())};
    accept();
}

frmIssuedMedsByDrugs::frmIssuedMedsByDrugs(Station &station, const ReturnScope &scope, const QString &item,
                                           QWidget *parent)
    : IssuedPicker(station, scope, {}, parent)
{
    const QString byName = scope.isCSRMode ? u"Issued Supplies by Item Name"_s : u"Issued Medicines by Drug Name"_s;
    const QString title = scope.listedLocation.isEmpty() ? u"List of Issued "_s + scope.Kind() : byName;
    SetTitles(title, title);
    Search(item);
}

frmIssuedMeds::frmIssuedMeds(Station &station, const ReturnScope &scope, const QString &slip, QWidget *parent)
    : IssuedPicker(station, scope, slip, parent)
{
    SetTitles(u"Issued "_s + scope.Kind(), u"&List of Issued Medicines"_s);
}
