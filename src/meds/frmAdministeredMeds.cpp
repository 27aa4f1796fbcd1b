#include "frmAdministeredMeds.h"

#include "AdministeredMedsControls.h"
#include "MedicationSheet.h"
#include "components/StockCard.h"
#include "frmNurseShift.h"
#include "platform/boxes/MomentBoxes.h"
#include "platform/boxes/NumberEdit.h"
#include "platform/keys/Keys.h"
#include "platform/look/Theme.h"
#include "platform/messages/Refusal.h"
#include "platform/text/Formats.h"
#include "window/KeyFilters.h"
#include "window/RecordEdit.h"

#include <QKeyEvent>

namespace {

enum ListColumn { Mark, Description, Frequency, Issued, Given, Unused };

// Whether the box was changed: compared as text, since a stored quantity may have more decimals than the box shows
bool IsChanged(const NumberEdit &box, double stored)
{
    const auto typed = ParseNumber(box.text());
    return !typed || PlainNumber(*typed) != PlainNumber(stored);
}

void ColorCaption(QCheckBox &box)
{
    QPalette palette = box.palette();
    for (const auto group : {QPalette::Active, QPalette::Inactive})
        palette.setColor(group, QPalette::WindowText, box.isChecked() ? Color::Danger : Color::Accent);
    box.setPalette(palette);
}

// -1 for none
void ColorOnly(ListGrid &list, int marked)
{
    for (int row = 0; row < list.Count(); ++row)
        list.SetRowColor(row, row == marked ? Color::Danger : QColor());
}

}

frmAdministeredMeds::frmAdministeredMeds(Station &station, const Patient &patient, const ActingUser &user,
                                         QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Controls>()), m_patient(patient), m_user(user)
{
    m_ui->setupUi(this);
    NamePatient(patient);
    IgnoreApostrophes(this);
    SetUpLists();
    SetUpDoseEntry();
    SetUpCorrections();
    m_ui->cmdSheetPerShift->setVisible(station.settings.ShowMedSheetByShift);
    On(m_ui->cmdPrintMedsSheet, &QPushButton::clicked,
       [this] { ShowReport(m_station, this, MedicationSheet(m_station, m_patient), u"Medication Sheet"_s); });
    On(m_ui->cmdSheetPerShift, &QPushButton::clicked, [this] { PrintSheetPerShift(); });
    SetButtons(m_ui->save, m_ui->cmdOption_1);
    Load();
}

frmAdministeredMeds::~frmAdministeredMeds() = default;

void frmAdministeredMeds::SetUpLists()
{
    ListGrid &medicines = *m_ui->mshFlexList;
    medicines.SetColumns({{Mark, u" "_s, ColumnStyle::Mark},
                          {Description, u"Description"_s, ColumnStyle::Wrapped},
                          {Frequency, u"Frequency"_s},
                          {Issued, u"Qty"_s, ColumnStyle::Number},
                          {Given, u"Administered"_s, ColumnStyle::Number},
                          {Unused, u"Unused/GHM"_s, ColumnStyle::Number}});
    medicines.SetEmptyText(u"No medicine has been issued to this patient"_s);
    medicines.SetStartRow(ListGrid::StartRow::None);
    medicines.SetChosenByClick();
    medicines.installEventFilter(this);
    OnOtherRow(&medicines, &ListGrid::Chosen, [this](int row) { Select(row); });
    // Once the nurse goes to another row, the former medicine is deselected. Otherwise she could name another one,
    // click into the quantity, and record a dose of the former.
    On(&medicines, &ListGrid::Picked, [this](int row) {
        if (row >= 0 && m_ui->mshFlexList->IsSearching()) {    // by its name, she means the line that has some left
            row = qMax(row, FindAvailable(m_ui->mshFlexList->Item<Medicine>(row).code));
            m_ui->mshFlexList->SetCurrentRow(row);
        }
        if (m_selectedRow >= 0 && row != m_selectedRow && !HasUnsavedEntries())
            Select(-1);
    });

    m_ui->mshflexMeds->SetColumns({{DrugLineColumn::Date, u"Trans. Date"_s, ColumnStyle::Moment},
                                   {DrugLineColumn::Name, u"Drug Name"_s, ColumnStyle::Rest},
                                   {DrugLineColumn::Quantity, u"Qty"_s, ColumnStyle::Number}});
    On(m_ui->mshflexMeds, &ListGrid::Picked, [this](int row) { SelectTransaction(row); });
    m_ui->mshFlexTrans->SetColumns({{PostedColumn::Date, u"Trans. Date"_s},
                                    {PostedColumn::IssuedBy, u"Issued By"_s, ColumnStyle::Rest},
                                    {PostedColumn::Kind, u"Transaction"_s},
                                    {PostedColumn::Quantity, u"Qty"_s, ColumnStyle::Number}});
    m_ui->mshflexDetails->SetColumns({{DoseColumn::Entered, u"Date/Time Entered"_s},
                                      {DoseColumn::Given, u"Date/Time Administered"_s},
                                      {DoseColumn::Nurse, u"Administered By"_s},
                                      {DoseColumn::Quantity, u"Qty"_s, ColumnStyle::Number},
                                      {DoseColumn::Remarks, u"Remarks"_s, ColumnStyle::Wrapped}});
    m_ui->mshflexDetails->SetEmptyText(u"No dose has been recorded"_s);
    On(m_ui->tabAdministered, &QTabWidget::tabBarClicked, [this](int tab) {
        if (tab == 0 && !HasUnsavedEntries())
            Load();
    });
}

void frmAdministeredMeds::SetUpCorrections()
{
    m_ordered = new MomentBoxes(m_station.database, m_ui->dtpOrder, m_ui->dtpOrderTime, MomentBoxes::Latest::Now);
    m_ui->dtpOrderTime->SetDay(nullptr);    // of an order the day is enough
    On(m_ui->chkOrder, &QCheckBox::toggled, [this] {
        ShowOrderDate(m_patient.admitted);
        EnableCorrections();
    });
    On(m_ui->chkFromPx, &QCheckBox::toggled, [this] {
        ShowFromPatient();
        EnableCorrections();
    });
    // She types the correction next
    On(m_ui->chkOrder, &QCheckBox::clicked, [this] { m_ui->dtpOrder->setFocus(); });
    On(m_ui->chkFromPx, &QCheckBox::clicked, [this] {
        m_ui->txtRecievedFromPx->setFocus();
        m_ui->txtRecievedFromPx->selectAll();
    });
    On(m_ui->cmdUpdate, &QPushButton::clicked, [this] { SaveCorrections(); });
    On(m_ui->chkUnusedEntry, &QCheckBox::toggled, [this](bool isTicked) {
        ShowUnused();
        (isTicked ? static_cast<QWidget *>(m_ui->txtUnused) : m_ui->mshFlexList)->setFocus();
        m_ui->txtUnused->selectAll();
        m_ui->fraUnusedMeds->setEnabled(isTicked);
    });
    On(m_ui->cmdUpdateUnusedMeds, &QPushButton::clicked, [this] { SaveUnused(); });
    EnableCorrections();
}

bool frmAdministeredMeds::eventFilter(QObject *watched, QEvent *event)
{
    if (event->type() == QEvent::KeyPress && watched == m_ui->mshFlexList
        && LeaveList(*static_cast<QKeyEvent *>(event)))
        return true;
    // Once the nurse has left the list, no other row than the selected one may stand out in it
    if (event->type() == QEvent::FocusOut && watched == m_ui->mshFlexList && isVisible()
        && m_ui->mshFlexList->CurrentRow() != m_selectedRow)
        m_ui->mshFlexList->SetCurrentRow(m_selectedRow);
    if (event->type() == QEvent::FocusIn && watched == m_ui->txtQuantity) {
        const Qt::FocusReason reason = static_cast<QFocusEvent *>(event)->reason();
        // Not when the keys only come back, as from a message
        const bool hasComeBack = reason == Qt::ActiveWindowFocusReason || reason == Qt::PopupFocusReason;
        if (!hasComeBack)
            QTimer::singleShot(0, this, [this] { Attempt([this] { TellIfUsedUp(Selected()); }); });
    }
    return Window::eventFilter(watched, event);
}

// Tab, or typing the quantity while the keys are still in the list, selects the medicine of the current row and goes on
// to its quantity. True when nothing else may happen to the key.
bool frmAdministeredMeds::LeaveList(QKeyEvent &key)
{
    ListGrid &list = *m_ui->mshFlexList;
    // After Enter the keys are still in the list, but she may think that they are in the quantity. Shift+Tab then means
    // "back to the list", to name another medicine.
    if (key.key() == Qt::Key_Backtab && m_selectedRow >= 0)
        return true;
    const bool isTab = key.key() == Qt::Key_Tab;
    const QChar sign = TypedSign(key);
    // While she types a name, a digit belongs to that
    const bool isQuantity = (sign.isDigit() || sign == u'.') && !list.IsSearching();
    const int row = list.CurrentRow();
    if (row < 0 || !(isTab || isQuantity))
        return false;
    if (row != m_selectedRow)
        Q_EMIT list.Chosen(row);
    if (isTab)
        return false;
    if (row != m_selectedRow)
        return true;    // asked about unsaved entries, she has kept the former medicine, and this is not its quantity
    m_ui->txtQuantity->setFocus(Qt::TabFocusReason);
    return QCoreApplication::sendEvent(m_ui->txtQuantity, &key);
}

void frmAdministeredMeds::keyPressEvent(QKeyEvent *event)
{
    // One Enter too many stays in the list, where she names the next medicine. It would lead on to the quantity, and a
    // message there would swallow what she types.
    if (!IsEnter(event->key()) || focusWidget() != m_ui->mshFlexList)
        Window::keyPressEvent(event);
}

// The list and the selected medicine

void frmAdministeredMeds::Load()
{
    ClearDose();
    LoadList();
    m_given->ProposeNow();
    ForgetEntries();
}

void frmAdministeredMeds::LoadList()
{
    m_ui->chkFromPx->setChecked(false);
    m_ui->chkUnusedEntry->setChecked(false);
    Deselect();
    const QScopeGuard enable([this] { EnableForList(); });
    m_ui->mshFlexList->Load([this] { return GetMedicines(m_station, m_patient.admission); },
                            [](const Medicine &medicine) {
                                return QVariantList{QString(),       medicine.name,  medicine.frequency,
                                                    medicine.issued, medicine.given, medicine.unused};
                            });
}

// Reads the list again, and selects the medicine with all that was entered for it and is not saved yet: a dose that was
// typed beside a correction, or was refused, and an unused quantity
void frmAdministeredMeds::LoadKeepingEntries(const Medicine &medicine)
{
    const QString unused = HasUnusedEntry(medicine) ? m_ui->txtUnused->text() : QString();
    if (!HasDose() && unused.isEmpty())
        return Load();
    const auto transaction = m_ui->mshflexMeds->Selected();
    LoadList();
    for (int row = 0; row < m_ui->mshFlexList->Count(); ++row) {
        if (m_ui->mshFlexList->Item<Medicine>(row).IsSameLine(medicine)) {
            Show(row, transaction ? transaction->Trimmed(DrugLineColumn::Request) : QString());
            m_isEntryKept = true;
            m_ui->chkUnusedEntry->setChecked(!unused.isEmpty());
            m_ui->txtUnused->setText(unused);
            NumberEdit &box = unused.isEmpty() ? *m_ui->txtQuantity : *m_ui->txtUnused;
            box.setFocus();
            return box.selectAll();    // or the same quantity, typed again, would be joined to it
        }
    }
}

bool frmAdministeredMeds::HasEntries() const
{
    return Window::HasEntries() || m_isEntryKept;
}

void frmAdministeredMeds::EnableForList()
{
    // The list itself stays enabled when it is empty, and keeps the focus: a name typed there does nothing
    for (QWidget *control :
         std::initializer_list<QWidget *>{m_ui->mshflexMeds, m_ui->mshFlexTrans, m_ui->mshflexDetails, m_ui->save,
                                          m_ui->chkFromPx, m_ui->chkOrder, m_ui->cmdPrintMedsSheet})
        control->setEnabled(m_ui->mshFlexList->Count() > 0);
    m_ui->mshFlexList->setFocus();
}

void frmAdministeredMeds::Deselect()
{
    if (m_selectedRow >= 0)
        m_ui->mshFlexList->SetText(m_selectedRow, Mark, {});
    m_selectedRow = -1;
    m_ui->mshFlexList->setFocus();
    for (ListGrid *list : {m_ui->mshflexMeds, m_ui->mshFlexTrans, m_ui->mshflexDetails})
        list->Clear();
    ShowSelected();
}

void frmAdministeredMeds::Select(int row)
{
    Deselect();
    ClearDose();
    m_given->ProposeNow();
    ForgetEntries();
    if (row >= 0)
        Show(row);
}

// A medicine whose doses cannot be read is not selected: the nurse could not see that it was just given
void frmAdministeredMeds::Show(int row, const QString &transaction)
{
    const auto medicine = m_ui->mshFlexList->Item<Medicine>(row);
    m_ui->mshflexMeds->Load([&] { return GetTransactions(m_station, m_patient.admission, medicine); });
    m_ui->mshflexDetails->Load([&] { return GetDoses(m_station, m_patient.admission, medicine); });
    m_selectedRow = row;
    m_ui->mshFlexList->SetCurrentRow(row);    // the question about unsaved entries has put it on the former one
    m_ui->mshFlexList->SetText(row, Mark, u"►"_s);
    ShowSelected();

    const bool hasTransactions = m_ui->mshflexMeds->Count() > 0;
    m_ui->mshflexMeds->setEnabled(hasTransactions);
    m_ui->save->setEnabled(hasTransactions);
    if (!hasTransactions)
        return;
    int chosen = transaction.isEmpty() ? 0 : m_ui->mshflexMeds->Count() - 1;
    while (chosen > 0 && m_ui->mshflexMeds->Record(chosen).Trimmed(DrugLineColumn::Request) != transaction)
        --chosen;
    m_ui->mshflexMeds->SetCurrentRow(chosen);
    SelectTransaction(chosen);
}

void frmAdministeredMeds::SelectTransaction(int row)
{
    ColorOnly(*m_ui->mshflexMeds, row);
    m_ui->save->setEnabled(row >= 0);
    if (row < 0)
        return m_ui->mshFlexTrans->Clear();
    m_ui->mshFlexTrans->Load(
        [&] { return GetStockIssues(m_station, m_patient.admission, m_ui->mshflexMeds->Record(row)); });
}

void frmAdministeredMeds::ShowSelected()
{
    const auto selected = Selected();
    const Medicine medicine = selected.value_or(Medicine());
    const auto number = [&](double quantity) { return selected ? PlainNumber(quantity) : QString(); };
    ColorOnly(*m_ui->mshFlexList, m_selectedRow);
    m_ui->lblMed_4->setText(medicine.request);
    m_ui->lblMed_5->setText(medicine.name);
    m_ui->lblMed_6->setText(number(medicine.Posted()));
    m_ui->lblMed_7->setText(number(medicine.given));
    m_ui->lblRemaining->setText(number(medicine.Remaining()));
    m_ui->tabAdministered->setTabText(
        0,
        selected ? u"Detailed Transaction of ( %1 )"_s.arg(medicine.name).replace(u'&', u"&&"_s)
                 : u"Details of Medicine"_s);
    m_ui->fraEntry->setEnabled(selected.has_value());
    m_ui->fraUnusedMeds->setEnabled(selected.has_value());
    m_ui->chkOrder->setChecked(medicine.ordered.isValid());
    ShowOrderDate(medicine.ordered.isValid() ? medicine.ordered : m_patient.admitted);
    ShowFromPatient();
    ShowUnused();
}

std::optional<Medicine> frmAdministeredMeds::Selected() const
{
    return m_selectedRow < 0 ? std::nullopt : std::optional(m_ui->mshFlexList->Item<Medicine>(m_selectedRow));
}

Medicine frmAdministeredMeds::RequireSelected() const
{
    if (const auto medicine = Selected())
        return *medicine;
    throw RefusedEntry(m_ui->mshFlexList, {u"Please select a medicine from the list."_s});
}

// The first line of the medicine that has some left; -1 for none
int frmAdministeredMeds::FindAvailable(const QString &code) const
{
    for (int row = 0; row < m_ui->mshFlexList->Count(); ++row) {
        const auto lot = m_ui->mshFlexList->Item<Medicine>(row);
        if (lot.code == code && !lot.IsUsedUp())
            return row;
    }
    return -1;
}

// Corrections, and what stays unused

bool frmAdministeredMeds::HasCorrection(const Medicine &medicine) const
{
    return (m_ui->chkOrder->isChecked() && (!medicine.ordered.isValid() || m_ordered->IsChanged()))
        || IsChanged(*m_ui->txtRecievedFromPx, medicine.fromPatient);
}

bool frmAdministeredMeds::HasUnusedEntry(const Medicine &medicine) const
{
    return m_ui->chkUnusedEntry->isChecked() && IsChanged(*m_ui->txtUnused, medicine.unused);
}

// For a save that would drop the other entry, since the list is read again after it
Refusal frmAdministeredMeds::OtherEntryUnsaved()
{
    return {u"Another entry for this medicine is not saved yet. Please press its Update first."_s, Icon::Warning};
}

// The box takes no day before the admission, unless the stored order is older
void frmAdministeredMeds::ShowOrderDate(const QDateTime &ordered)
{
    const QDateTime stored = Selected().value_or(Medicine()).ordered;
    const QDate first = m_patient.FirstRecordDay();
    m_ui->dtpOrder->setMinimumDate(stored.isValid() ? qMin(stored.date(), first) : first);
    m_ordered->Show(ordered);
    if (ordered != stored)
        m_ui->dtpOrderTime->Propose(ordered.time());
}

void frmAdministeredMeds::ShowFromPatient()
{
    m_ui->txtRecievedFromPx->setText(PlainNumber(Selected().value_or(Medicine()).fromPatient));
}

void frmAdministeredMeds::EnableCorrections()
{
    const bool hasOrder = m_ui->chkOrder->isChecked(), hasFromPatient = m_ui->chkFromPx->isChecked();
    m_ui->dtpOrder->setEnabled(hasOrder);
    m_ui->dtpOrderTime->setEnabled(hasOrder);
    m_ui->txtRecievedFromPx->setEnabled(hasFromPatient);
    m_ui->cmdUpdate->setEnabled(hasOrder || hasFromPatient);
    ColorCaption(*m_ui->chkOrder);
    ColorCaption(*m_ui->chkFromPx);
}

void frmAdministeredMeds::SaveCorrections()
{
    const Medicine medicine = RequireSelected();
    const double fromPatient = m_ui->txtRecievedFromPx->Number().value_or(0);
    QDateTime ordered;    // none while its box is not ticked
    if (m_ui->chkOrder->isChecked()) {
        ordered = m_ordered->Moment();
        if (!Ask(this, u"Are you sure you entered the correct Order Date of the Doctor?"_s, Icon::Critical))
            return m_ui->dtpOrder->setFocus();
    }
    const auto user = ConfirmOrGiveUp(
        m_station, this, u"Transaction data will not be saved. \nAre you sure you want to save this transaction?"_s,
        m_patient);
    if (!user)
        return;
    m_user = *user;
    Medicine entered = medicine;
    if (m_ui->chkFromPx->isChecked())
        entered.fromPatient = fromPatient;
    entered.ordered = ordered;
    const RecordEdit<Medicine> edit{.admission = m_patient.admission,
                                    .fields = {Field(u"Received from the patient"_s, &Medicine::fromPatient),
                                               Field(u"Order date"_s, &Medicine::ordered)},
                                    .loaded = medicine,
                                    .entered = entered,
                                    .read = [&] { return ReadMedicine(m_station, m_patient.admission, medicine); }};
    SaveRecord(
        m_station, this, edit, [&](const Medicine &changed) { CorrectMedicine(m_station, changed, m_user.id); },
        [&] {
            Tell(this, u"Medicine : %1 Successfully Updated."_s.arg(medicine.name));
            LoadKeepingEntries(medicine);
        });
}

void frmAdministeredMeds::ShowUnused()
{
    const auto medicine = Selected();
    const bool isOpen = medicine && m_ui->chkUnusedEntry->isChecked();
    m_ui->txtUnused->setEnabled(isOpen);
    m_ui->cmdUpdateUnusedMeds->setEnabled(isOpen);
    m_ui->txtUnused->setText(isOpen ? PlainNumber(medicine->unused) : QString());
}

void frmAdministeredMeds::SaveUnused()
{
    const Medicine medicine = RequireSelected();
    NumberEdit &box = *m_ui->txtUnused;
    const auto quantity = box.Number();
    if (!quantity)
        throw RefusedEntry(&box, {u"Please enter quantity of unused medicine(s)."_s, Icon::Critical});
    const double limit = MostUnused(medicine);
    if (Exceeds(*quantity, limit))
        throw RefusedEntry(&box, {u"Invalid quantity entered. It should be <= %1"_s.arg(PlainNumber(limit))});
    if (HasCorrection(medicine))
        throw Refused(OtherEntryUnsaved());
    Medicine entered = medicine;
    entered.unused = *quantity;
    const RecordEdit<Medicine> edit{.admission = m_patient.admission,
                                    .fields = {Field(u"Unused"_s, &Medicine::unused)},
                                    .loaded = medicine,
                                    .entered = entered,
                                    .read = [&] { return ReadMedicine(m_station, m_patient.admission, medicine); }};
    SaveRecord(
        m_station, this, edit, [&](const Medicine &changed) { SaveUnusedQuantity(m_station, changed); },
        [&] {
            Tell(this, u"Unused medicine(s) successfully saved."_s);
            LoadKeepingEntries(entered);
        });
}

void frmAdministeredMeds::PrintSheetPerShift()
{
    if (const auto asked = AskShiftOfDay(m_station, this))
        ShowReport(m_station, this, MedicationSheetOfShift(m_station, m_patient, asked->shift, asked->day),
                   u"Medication Sheet per Shift"_s);
}
