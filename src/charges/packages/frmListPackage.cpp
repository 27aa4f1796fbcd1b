#include "frmListPackage.h"

#include "data/DepartmentCodes.h"
#include "dialogs/RequestGate.h"
#include "frmSpecimenEntry.h"
#include "platform/boxes/Edits.h"
#include "platform/text/Formats.h"
#include "ui_frmListPackage.h"

namespace {

constexpr QColor unusedLetters(255, 0, 0);

enum Column { Code, Department, Description, Quantity, Amount, Specimen };
constexpr int PackageTitle = 1;

}

// True names for numbered controls
struct frmListPackage::Controls : Ui::frmListPackage {
    QPushButton *&accept = cmdOption_1;
    QLabel *&packageName = lblInfo_1;
    QLabel *&packageGross = lblInfo_2;
    QLabel *&packageCode = lblInfo_3;
};

frmListPackage::frmListPackage(Station &station, const Patient &patient, const QList<ChargeLine> &entered,
                               QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Controls>()), m_patient(patient), m_entered(entered)
{
    const Settings &settings = m_station.settings;
    m_ui->setupUi(this);
    NamePatient(patient);
    SetButtons(m_ui->accept, m_ui->cmdOption_0);
    m_ui->optCheckAll->setHidden(settings.NoPackageItemExclude);
    m_ui->optUncheckAll->setHidden(settings.NoPackageItemExclude);
    m_ui->fraLegend->SetEntries({{.text = u"Selected Item"_s, .letters = palette().color(QPalette::Text)},
                                 {.text = u"Un-used Item"_s, .letters = unusedLetters}});

    ListGrid *items = m_ui->mshflexPackageItems;
    items->SetColumns({{Code, u"Code"_s},
                       {Department, u"Revenue"_s},
                       {Description, u"Description"_s, ColumnStyle::Rest},
                       {Quantity, u"Qty"_s, ColumnStyle::Number},
                       ShownIf(!settings.HidePackageItemPrice, {Amount, u"Amt"_s, ColumnStyle::Amount}),
                       {Specimen, u"Specimen"_s}});
    items->SetEmptyText(u"This package has no items"_s);
    items->SetStartRow(ListGrid::StartRow::None);
    // In spite of its name, AllowExcludePackageItems also forbids to leave items out
    if (!settings.AllowExcludePackageItems && !settings.NoPackageItemExclude) {
        items->SetChosenByClick();
        items->SetTicks([this](int row) { return m_items.value(row).isSelected; });
        for (const auto ticked : {&ListGrid::Toggled, &ListGrid::Chosen})
            On(items, ticked, [this](int row) { ToggleItem(row); });
    }

    ListGrid *packages = m_ui->mshflexPackage;
    packages->SetColumns({{Code, u"Code"_s}, {PackageTitle, u"Description"_s, ColumnStyle::Rest}});
    packages->SetEmptyText(u"No packages are set up"_s);
    packages->SetChosenByClick();
    packages->Load([this] { return ListPackages(m_station); },
                   [](const Package &package) {
                       return QVariantList{package.code, package.name};
                   });

    ClearItems();
    On(packages, &ListGrid::CurrentChanged, [this] { ClearItems(); });
    On(packages, &ListGrid::Chosen, [=, this](int row) { ChoosePackage(packages->Item<Package>(row)); });
    On(m_ui->optCheckAll, &QRadioButton::clicked, [this] { SelectAll(true); });
    On(m_ui->optUncheckAll, &QRadioButton::clicked, [this] { SelectAll(false); });
    On(m_ui->accept, &QPushButton::clicked, [this] { Accept(); });
}

frmListPackage::~frmListPackage() = default;

// Once another package is marked, Accept must not charge the items of the former one
void frmListPackage::ClearItems()
{
    m_items.clear();
    m_ui->accept->setEnabled(false);
    for (QLabel *label : {m_ui->packageName, m_ui->packageGross, m_ui->packageCode})
        label->clear();
    m_ui->mshflexPackageItems->Clear(u"Click on the List of Packages to view the details."_s);
}

void frmListPackage::ChoosePackage(const Package &package)
{
    ClearItems();
    m_ui->packageCode->setText(package.code);
    m_ui->packageName->setText(package.name);
    m_ui->packageGross->setText(u"Gross: "_s + package.gross.ToDisplay());
    m_ui->mshflexPackageItems->Load([&] { return m_items = PrepareItems(package); },
                                    [](const PackageItem &item) {
                                        const ChargeLine &line = item.line;
                                        return QVariantList{line.code,
                                                            line.department,
                                                            line.description,
                                                            PlainNumber(line.units),
                                                            QVariant::fromValue(item.amount),
                                                            line.specimen};
                                    });
    m_ui->optCheckAll->setChecked(true);
    m_ui->accept->setEnabled(!m_items.isEmpty() && !(m_isShortOfStock && m_station.settings.DontAllowINCPackage));
    ShowSelection();
}

QList<PackageItem> frmListPackage::PrepareItems(const Package &package)
{
    QList<PackageItem> items = LoadPackageItems(m_station, package.code);
    // The package proposes items only while Check All is on already. Otherwise that goes on now, and takes all.
    const bool selectsAll = !m_ui->optCheckAll->isChecked() || std::ranges::none_of(items, &PackageItem::isSelected);
    m_isShortOfStock = false;
    for (PackageItem &item : items) {
        item.isSelected = ValidateItem(item) && (item.isSelected || selectsAll);
        item.line.knownPosting
            = PostedTodayAt(m_station, m_patient, item.line.department, item.line.code).value_or(QString());
        if (m_station.settings.IsAllowOPDShowLabSpecimen && item.line.department == Dept::Laboratory) {
            item.line.specimen = PickSpecimen(m_station, this, m_patient, {item.line.code, item.line.description});
            item.line.dosage = GetLabSectionID(m_station, item.line.code);    // stored where a medicine has its dosage
        }
    }
    return items;
}

// Whether the item can be charged; if not, the nurse has been told why
bool frmListPackage::ValidateItem(const PackageItem &item)
{
    QString why;
    if (item.line.units <= 0) {
        why = u"The package has no quantity for "_s;
    } else if (IsShortOfStock(m_station, item.line)) {
        why = u"There is no stock left for "_s;
        m_isShortOfStock = true;
    } else {
        return true;
    }
    Tell(this, why + item.line.description + u". The item will not be included in the request."_s, Icon::Critical);
    return false;
}

void frmListPackage::ToggleItem(int row)
{
    PackageItem &item = m_items[row];
    item.isSelected = !item.isSelected && ValidateItem(item);
    ShowSelection();
}

void frmListPackage::SelectAll(bool on)
{
    if (m_items.isEmpty()) {
        ClearOptions({m_ui->optCheckAll, m_ui->optUncheckAll});
        return Tell(this, u"Please select package from the left pane."_s);
    }
    QList<PackageItem> items = m_items;
    for (PackageItem &item : items)
        item.isSelected = on && ValidateItem(item);
    m_items = items;
    ShowSelection();
}

void frmListPackage::ShowSelection()
{
    for (int row = 0; row < m_items.size(); ++row)
        m_ui->mshflexPackageItems->SetRowColor(row, m_items[row].isSelected ? QColor() : unusedLetters);
    m_ui->mshflexPackageItems->viewport()->update();
}

QList<ChargeLine> frmListPackage::ChosenLines() const
{
    QList<ChargeLine> lines;
    for (const PackageItem &item : m_items) {
        if (item.isSelected)
            lines.append(item.line);
    }
    return lines;
}

void frmListPackage::Accept()
{
    const QList<ChargeLine> lines = ChosenLines();
    if (lines.isEmpty())
        return Tell(this, u"Please select package items."_s, Icon::Critical);
    if (!TellIfRefused(this, CheckPackage(m_station.settings, lines.first().package, m_entered))
        && ConfirmRepeat(lines))
        accept();
}

bool frmListPackage::ConfirmRepeat(const QList<ChargeLine> &lines)
{
    QStringList charged;
    for (const ChargeLine &line : lines) {
        const QStringList pending = PendingOfAnyBrand(m_station, m_patient, line.department, line.code);
        if (!pending.isEmpty())
            charged.append(u"%1: %2 Its department will charge it."_s.arg(line.description, pending.first()));
        else if (!line.knownPosting.value_or(QString()).isEmpty())
            charged.append(u"%1 has been POSTED TODAY AT %2."_s.arg(line.description, *line.knownPosting));
    }
    return charged.isEmpty()
        || Ask(this, charged.join(u'\n') + u"\n\nDo you wish to CHARGE this again?"_s, Icon::Critical, u"Message "_s,
               Answer::Neither);
}
