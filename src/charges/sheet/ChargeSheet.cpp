#include "ChargeSheet.h"

#include "components/PatientSearch.h"
#include "frmCdfViewing.h"
#include "platform/text/Formats.h"
#include "ui_ChargeSheet.h"
#include "window/AfterSave.h"
#include "window/KeyFilters.h"

#include <QKeyEvent>

namespace {

bool HasDepartment(const ChargeLine &line)
{
    return !line.department.isEmpty();
}

// Whether the amount is not simply quantity times price: it was typed, or it is that of three glucose tests, which
// stand on the bill as one. Enter only passes the cells of such a line: the same quantity, entered again, would compute
// the amount anew, and charge only one test.
bool HasOwnAmount(const ChargeLine &line)
{
    return line.typedAmount || (line.quantity && line.units != *line.quantity && !line.reading);
}

}

// True names for numbered controls
struct ChargeSheet::Controls : Ui::ChargeSheet {
    QPushButton *&deleteRow = Command1_4;
    QPushButton *&reprint = cmdOption_0;
    QPushButton *&revoke = cmdOption_1;
};

ChargeSheet::ChargeSheet(Station &station, const Patient &patient, const QString &caption, QWidget *parent)
    : Window(station, parent), m_patient(patient), m_ui(std::make_unique<Controls>()), m_lines(station)
{
    m_station.ReloadSettings();
    m_ui->setupUi(this);
    setWindowTitle(caption);
    IgnoreApostrophes(this);
    m_ui->frame3->SetPatient(m_station, patient);
    m_ui->frame3->HideDoctorsButton();
    m_ui->cmdCDF->hide();
    m_ui->lvwDepartments->SetColumns({{u"RevenueID", u"Code"_s}, {u"ItemName", u"Department"_s, ColumnStyle::Rest}});
    m_ui->lvwDepartments->SetStartRow(ListGrid::StartRow::None);
    m_ui->lvwDepartments->SetEmptyText(u"No department codes"_s);
    List().SetStartRow(ListGrid::StartRow::None);
    m_listButtons = {m_ui->reprint, m_ui->revoke};

    SetButtons(m_ui->Command1_0, m_ui->Command1_2);
    On(m_ui->Command1_0, &QPushButton::clicked, [this] { Save(); });
    On(m_ui->Command1_3, &QPushButton::clicked, [this] { LoadList(); });
    On(m_ui->deleteRow, &QPushButton::clicked, [this] { DeleteEntryRow(); });
    On(m_ui->Command1_5, &QPushButton::clicked, [this] { IgnoreAll(); });
    On(m_ui->reprint, &QPushButton::clicked, [this] {
        // The nurse goes on with the next line, which would be lost if she typed it in the list
        m_ui->mshflexEntry->setFocus();
        Reprint(List().CurrentRow());
    });
    On(m_ui->revoke, &QPushButton::clicked, [this] { Revoke(List().CurrentRow()); });
    DisableListButtons();
}

ChargeSheet::~ChargeSheet() = default;

void ChargeSheet::SetRules(const SheetRules &rules)
{
    m_rules = rules;
    m_ui->lblList->setText(rules.texts.listTitle);
    m_ui->lblNote->setText(rules.texts.listNote);
    m_ui->lblNote->setHidden(rules.texts.listNote.isEmpty());
    List().SetEmptyText(rules.texts.emptyList);
    m_ui->lvwDepartments->Load(rules.departments);

    QList<EntryColumn<ChargeLine>> columns = Columns();
    if (rules.adaptColumns)
        rules.adaptColumns(columns);
    m_ui->mshflexEntry->SetHintLabel(m_ui->lblMessage);
    // An empty line also follows an item that has no price yet: what she types next must not replace that item. The
    // save names it.
    m_lines.ShowIn(m_ui->mshflexEntry,
                   {.columns = columns, .isComplete = rules.isComplete, .isFinished = &ChargeLine::HasItem});
    m_ui->mshflexEntry->setFocus();
}

QList<EntryColumn<ChargeLine>> ChargeSheet::Columns()
{
    const SheetTexts &texts = m_rules.texts;
    const int moneyWidth = m_station.settings.IsShowAmount ? 11 : 0;
    const auto number = [](const QString &title, int width, const QString &hint) {
        return EntryField{.title = title,
                          .width = width,
                          .number = {{.hasCommas = true, .isSigned = true, .length = 12}},
                          .hint = hint,
                          .alignment = Qt::AlignRight,
                          .staysInColumn = true};
    };
    return {
        {.field = {.title = u"#"_s, .width = 2}},
        {.field = {.title = u"Dept.Code"_s, .width = 6, .hint = texts.departmentHint, .isLookup = true},
         .text = &ChargeLine::department,
         .enter = std::bind_front(&ChargeSheet::AcceptDepartmentCode, this)},
        {.field
         = {.title = u"Item Code"_s, .width = 12, .hint = texts.codeHint, .isLookup = true, .staysInColumn = true},
         .text = &ChargeLine::code,
         .isOpen = HasDepartment,
         .enter = ToCheck({std::bind_front(&ChargeSheet::AcceptItemCode, this)})},
        {.field = {.title = u"Item Description"_s, .width = 36, .stretches = true}, .text = &ChargeLine::description},
        {.field = number(u"Quantity"_s, 8, texts.quantityHint),
         .text = [](const ChargeLine &line) { return line.quantity ? PlainNumber(*line.quantity) : QString(); },
         .isOpen = &ChargeLine::HasItem,
         .enter = ToCheck(m_rules.quantity),
         .isSettled = HasOwnAmount},
        {.field = number(u"Unit Price"_s, moneyWidth, texts.priceHint),
         .text = [](const ChargeLine &line) { return line.price ? PriceText(*line.price) : QString(); },
         .isOpen = [this](const ChargeLine &line) { return line.HasItem() && m_rules.isPriceOpen(line); },
         .enter = ToCheck(m_rules.price),
         .isSettled = HasOwnAmount},
        {.field = number(u"Amount"_s, moneyWidth, texts.amountHint),
         .text = [](const ChargeLine &line) { return line.HasAmount() ? line.Amount().ToDisplay() : u""_s; },
         .isOpen = &ChargeLine::HasItem,
         .enter = ToCheck(m_rules.amount)},
    };
}

// What Enter does in a column; a column without steps is never typed in
EntryColumn<ChargeLine>::Check ChargeSheet::ToCheck(const SheetSteps &steps)
{
    if (steps.isEmpty())
        return {};
    return [this, steps](ChargeLine &line, const QString &typed) { return RunInCell(steps, line, typed); };
}

Patient ChargeSheet::PatientInPresentRoom() const
{
    return m_patient.IsOutPatient() ? m_patient : PatientNow(m_station, m_patient);
}

// Runs the steps for the current cell, and tells the grid what follows from their outcome
EntryResult ChargeSheet::RunInCell(const SheetSteps &steps, ChargeLine &line, const QString &typed)
{
    EntryGrid &grid = *m_ui->mshflexEntry;
    QList<ChargeLine> others = Lines();
    others.removeAt(grid.CurrentRow());
    const ChargeLine before = line;
    CellEntry entry{m_station, this, m_patient, others, line, typed, !grid.IsLeftAlone()};
    Outcome outcome = RunSteps(steps, entry);
    const bool isGivenUp = outcome == Outcome::ClearItem || outcome == Outcome::RestartRow;
    if (isGivenUp && before.HasItem() && before.code != entry.item.code) {
        line = before;
        outcome = Outcome::Stop;    // what she typed stays to be corrected, and no save passes over it
    }
    switch (outcome) {
    case Outcome::GoOn:
    case Outcome::Accept:
        return EntryResult::Accepted;
    case Outcome::ClearItem:
        line.ClearItem();
        return EntryResult::Cleared;
    case Outcome::RestartRow:
        line = {};
        grid.MoveTo(grid.CurrentRow(), SheetColumn::Department);
        return EntryResult::Cleared;
    case Outcome::Stop:
    case Outcome::NotHere:
        break;
    }
    grid.SetTyped(entry.typed);
    return EntryResult::Refused;
}

bool ChargeSheet::IsChargingCode(const QString &code) const
{
    for (int row = 0; row < m_ui->lvwDepartments->Count(); ++row) {
        if (m_ui->lvwDepartments->Record(row).Trimmed(u"RevenueID") == code)
            return !code.isEmpty();
    }
    return false;
}

EntryResult ChargeSheet::AcceptDepartmentCode(ChargeLine &line, const QString &typed)
{
    if (typed.isEmpty() && !HasDepartment(line))
        return EntryResult::Refused;    // one Enter too many
    if (m_rules.maxLines > 0 && !HasDepartment(line)
        && std::ranges::count_if(Lines(), HasDepartment) >= m_rules.maxLines) {
        Tell(this, u"There is only room for %1 items. Please save these first."_s.arg(m_rules.maxLines), Icon::Warning);
        return EntryResult::Cleared;
    }
    if (!IsChargingCode(typed))
        throw Refused({m_rules.texts.unknownDepartment});
    // If she types the same code again over an item, she may mean the next line, and have pressed Up once too often:
    // then she is asked as with another code
    if (typed == line.department && (!line.HasItem() || m_ui->mshflexEntry->IsLeftAlone()))
        return EntryResult::Accepted;
    if (line.HasItem()
        && !Ask(this, u"This will remove %1.\n\nAre you sure you want to continue?"_s.arg(line.description),
                Answer::No)) {
        m_ui->mshflexEntry->SetTyped(line.department);
        return EntryResult::Refused;
    }
    line = {.department = typed};
    return EntryResult::Accepted;
}

// A package may bring a department that is not on the list; its item is left as it is
Outcome ChargeSheet::AcceptItemCode(CellEntry &entry)
{
    if (!IsChargingCode(entry.line.department))
        return Outcome::Accept;
    entry.patient = PatientInPresentRoom();
    try {
        for (const ItemCatalogue &catalogue : m_rules.catalogues) {
            if (!catalogue.serves(entry.line.department))
                continue;
            if (const Outcome outcome = RunSteps(catalogue.steps, entry); outcome != Outcome::NotHere)
                return outcome;
        }
    } catch (const UnknownCode &) {    // the last catalogue that serves the department does not have it
    }
    if (!entry.hasClosedList)
        throw UnknownCode();
    return Outcome::Stop;    // the code is not unknown: the list that she has closed had it
}

void ChargeSheet::DeleteEntryRow()
{
    const int row = m_ui->mshflexEntry->CurrentRow();
    const ChargeLine line = m_lines.Current();
    m_ui->mshflexEntry->setFocus();
    if (m_rules.checkDeletion && TellIfRefused(this, m_rules.checkDeletion(line)))
        return;
    if (!HasDepartment(line))
        return Tell(this, u"Row cannot be deleted because there are no entries yet."_s);
    if (Ask(this, u"Are you sure to delete %1?"_s.arg(line.HasItem() ? line.description : line.department)))
        m_lines.Remove(row);
}

void ChargeSheet::IgnoreAll()
{
    if (Ask(this, m_rules.texts.ignoreQuestion, Answer::No))
        SetLines({});
    m_ui->mshflexEntry->setFocus();
}

void ChargeSheet::SetLines(const QList<ChargeLine> &lines)
{
    m_lines.Reset(lines);
    m_ui->mshflexEntry->setFocus();
    DisableListButtons();
}

void ChargeSheet::StartAnew(const QString &outcome)
{
    SetLines({});
    LoadListAfter(outcome);
}

bool ChargeSheet::TakeOverTyped()
{
    return m_ui->mshflexEntry->TakeOverTyped();
}

// Enters the proposed quantity of a row where the nurse has not pressed Enter, so that the save also asks what Enter
// asks there, such as the pressure of an oxygen tank. False when the save must stop.
bool ChargeSheet::AcceptProposedQuantity(int row)
{
    EntryGrid &grid = *m_ui->mshflexEntry;
    const QPersistentModelIndex place = grid.currentIndex();
    grid.MoveTo(row, SheetColumn::Quantity);
    ChargeLine line = Lines()[row];
    const QString proposed = PlainNumber(*line.quantity);
    if (RunInCell(m_rules.quantity, line, proposed) != EntryResult::Accepted)
        return false;
    m_lines.Set(row, line);
    grid.MoveTo(place.row(), place.column());
    return true;
}

bool ChargeSheet::ValidateLines()
{
    EntryGrid &grid = *m_ui->mshflexEntry;
    if (!grid.TakeOverTyped())
        return false;
    grid.setFocus();
    for (int row = 0; row < Lines().size(); ++row) {
        const ChargeLine &line = Lines()[row];
        if (line.isQuantityProposed && m_rules.isComplete(line) && !AcceptProposedQuantity(row))
            return false;
        if (Lines()[row].HasItem() && !Lines()[row].quantity) {
            grid.MoveTo(row, SheetColumn::Quantity);
            Tell(this, u"Please enter quantity to request for %1."_s.arg(Lines()[row].description));
            return false;
        }
    }
    if (std::ranges::any_of(Lines(), &ChargeLine::HasItem))
        return true;
    const SheetTexts &texts = m_rules.texts;
    Tell(this, Lines().size() > 1 && !texts.blankRows.isEmpty() ? texts.blankRows : texts.blank, Icon::Warning);
    return false;
}

bool ChargeSheet::ConfirmCompleteLines()
{
    QStringList incomplete;
    for (int row = 0; row < Lines().size(); ++row) {
        if (Lines()[row].HasItem() && !m_rules.isComplete(Lines()[row]))
            incomplete.append(u"Row %1: %2"_s.arg(QString::number(row + 1), Lines()[row].description));
    }
    if (incomplete.isEmpty())
        return true;
    const QString named = u"These rows have no price or no amount and cannot be saved:\n\n"_s + incomplete.join(u'\n');
    if (!CompleteLines().isEmpty())
        return Ask(this, named + u"\n\nDo you want to go on without them?"_s, Answer::No);
    Tell(this, named + u"\n\nNothing was saved."_s, Icon::Warning);
    return false;
}

// Unlike Escape, the closing button asks on an empty sheet too
void ChargeSheet::Close()
{
    if (AskToLeave(m_rules.texts.closeQuestion))
        reject();
}

bool ChargeSheet::HasEntries() const
{
    return std::ranges::any_of(Lines(), HasDepartment) || m_ui->mshflexEntry->HasTyped();
}

bool ChargeSheet::AskToDropEntries()
{
    return AskToLeave(m_rules.texts.closeQuestion);
}

void ChargeSheet::OfferCdf()
{
    if (!m_station.settings.IsSite(Site::QRHC))
        return;
    Attempt([this] {
        const CdfPosition position = ComputeCDFBalance(m_station, m_patient);
        m_ui->cmdCDF->setVisible(position.HasBalance());
        On(m_ui->cmdCDF, &QPushButton::clicked, [=, this] { OpenWindow<frmCdfViewing>(m_patient, position); });
    });
}

QPushButton *ChargeSheet::AddButton(QBoxLayout &row, const QString &name, const QString &caption,
                                    std::function<void()> action)
{
    auto *button = new QPushButton(caption, this);
    button->setObjectName(name);
    setTabOrder(row.itemAt(row.count() - 1)->widget(), button);
    row.addWidget(button);
    On(button, &QPushButton::clicked, std::move(action));
    return button;
}

QPushButton *ChargeSheet::AddEntryButton(const QString &name, const QString &caption, std::function<void()> action)
{
    return AddButton(*m_ui->layEntryButtons, name, caption, std::move(action));
}

QPushButton *ChargeSheet::AddListButton(const QString &name, const QString &caption, std::function<void()> action)
{
    m_listButtons.append(AddButton(*m_ui->layListButtons, name, caption, std::move(action)));
    DisableListButtons();
    return m_listButtons.last();
}

ListGrid &ChargeSheet::List() const
{
    return *m_ui->mshflexList;
}

Legend &ChargeSheet::ListLegend() const
{
    return *m_ui->frOxLegend;
}

void ChargeSheet::LoadList()
{
    m_hasShownDialog = false;    // what is read now need not be read again after the dialogs
    // After a revocation the nurse goes on with the next line: in the list, Enter would offer to revoke another charge
    if (focusWidget() == &List() || m_listButtons.contains(qobject_cast<QPushButton *>(focusWidget())))
        m_ui->mshflexEntry->setFocus();
    DisableListButtons();
    ReadList();
}

void ChargeSheet::LoadListAfter(const QString &outcome)
{
    m_outcome = outcome;
    AfterSave(
        m_station, this, [this] { LoadList(); }, outcome);
}

void ChargeSheet::EnableListButtons(bool reprint, bool revoke)
{
    m_ui->reprint->setEnabled(reprint);
    m_ui->revoke->setEnabled(revoke);
}

void ChargeSheet::DisableListButtons()
{
    for (QPushButton *button : m_listButtons)
        button->setEnabled(false);
}

// Reads the list anew when a dialog over the sheet has closed. A message does not count as one: the reading takes away
// the nurse's ticks.
bool ChargeSheet::event(QEvent *event)
{
    if (event->type() == QEvent::WindowBlocked)
        m_hasShownDialog |= qobject_cast<Window *>(QApplication::activeModalWidget()) != nullptr;
    else if (event->type() == QEvent::WindowUnblocked && m_rules.readsListAfterDialogs)
        QTimer::singleShot(0, this, [this] { Attempt([this] { LoadListAfterDialog(); }); });
    return Window::event(event);
}

// Not between two dialogs of one action, and not while a save is in doubt, which disables the list
void ChargeSheet::LoadListAfterDialog()
{
    const QWidget *top = QApplication::activeModalWidget();
    if ((top && top != this) || !isVisible() || !List().isEnabled())
        return;
    const QString outcome = std::exchange(m_outcome, {});
    if (!std::exchange(m_hasShownDialog, false))
        return;
    if (outcome.isEmpty())
        LoadList();
    else
        AfterSave(
            m_station, this, [this] { LoadList(); }, outcome);
}

void ChargeSheet::keyPressEvent(QKeyEvent *event)
{
    if (event->key() == Qt::Key_F3)
        m_ui->deleteRow->click();
    else
        Window::keyPressEvent(event);
}
