#include "ReturnWindow.h"

#include "IssuedPicker.h"
#include "ReturnReports.h"
#include "components/Drugs.h"
#include "components/Numbers.h"
#include "data/Account.h"
#include "data/Locks.h"
#include "platform/text/Formats.h"
#include "ui_ReturnWindow.h"
#include "window/AfterSave.h"

namespace {

constexpr int maxLines = 30;

EntryResult EnterQuantity(ReturnLine &line, const QString &typed)
{
    const auto quantity = ParseNumber(typed);
    if (quantity.value_or(0) > qMax(0.0, line.left.quantity))
        throw Refused(MoreThanIssued());
    line.quantity = quantity;
    return EntryResult::Accepted;
}

EntryResult EnterRemarks(ReturnLine &line, const QString &typed)
{
    line.remarks = typed;
    return EntryResult::Accepted;
}

}

ReturnWindow::ReturnWindow(Station &station, const ReturnScope &scope, const QString &chartAdmission, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::ReturnWindow>()), m_scope(scope),
      m_isRequestMode(station.settings.NoDirectReturnSupplies), m_chartAdmission(chartAdmission)
{
    m_ui->setupUi(this);
    NamePatient(scope.patient);
    m_ui->fraPatInfo->Show(station, scope.patient);
    m_ui->cmdPosted->setText(u"List of Posted "_s + scope.Kind());
    if (!scope.isCSRMode)
        m_ui->cmdPosted->setToolTip(u"Posted Medicines"_s);

    EntryGrid *const grid = m_ui->flexMSEntry;
    grid->SetHintLabel(m_ui->lblHint);
    m_lines.ShowIn(grid,
                   {.columns = Columns(), .isComplete = &ReturnLine::IsComplete, .isFinished = &ReturnLine::HasItem});
    ShowState();
    On(grid, &EntryGrid::LinesChanged, [this] { ShowState(); });
    On(grid, &EntryGrid::CurrentChanged, [this] { ShowState(); });
    On(m_ui->cmdClearRow, &QPushButton::clicked, [this] { DeleteLine(); });
    On(m_ui->cmdPrintSave, &QPushButton::clicked, [this] { Post(); });
    SetButtons(m_ui->cmdPrintSave, m_ui->cmdClose);
    ReturnWindow::Refresh();
}

ReturnWindow::~ReturnWindow() = default;

// The number is only a preview: the posting draws its own
void ReturnWindow::Refresh()
{
    m_ui->flexMSEntry->setFocus();
    m_ui->lblPatInfo_5->clear();
    m_ui->lblPatInfo_5->setText(CurrentCreditMemo(m_station));
}

QList<EntryColumn<ReturnLine>> ReturnWindow::Columns()
{
    const auto pick = std::bind_front(&ReturnWindow::PickItem, this);
    const auto number = [](auto field) {
        return [field](const ReturnLine &line) { return line.HasItem() ? PlainNumber(field(line)) : QString(); };
    };
    return {
        {.field = {.title = u"Charge Slip"_s, .width = 15}, .text = &ReturnLine::slip},
        {.field = {.title = u"Code"_s,
                   .width = 10,
                   .hint = u"Press <Enter> to pick an item that was issued."_s,
                   .isLookup = true,
                   .entersOnDoubleClick = true},
         .text = &ReturnLine::code,
         .enter = pick,
         .pick = pick,
         .isSettled = [](const ReturnLine &) { return false; }},
        {.field = {.title = u"Product Description"_s, .width = 36, .stretches = true},
         .text = &ReturnLine::description},
        {.field = {.title = u"Qty. Issued"_s, .width = 6, .alignment = Qt::AlignRight},
         .text = number([](const ReturnLine &line) { return line.left.quantity; })},
        {.field = {.title = u"Qty. Returned"_s,
                   .width = 8,
                   .number = {{.length = 5}},
                   .hint = u"Type how much goes back, then press <Enter>."_s,
                   .alignment = Qt::AlignRight,
                   .entersOnDoubleClick = true,
                   .hasUpDown = true},
         .text = [](const ReturnLine &line) { return line.quantity ? PlainNumber(*line.quantity) : QString(); },
         .isOpen = &ReturnLine::HasItem,
         .enter = EnterQuantity},
        {.field = {.title = u"Stock"_s, .width = 6, .alignment = Qt::AlignRight},
         .text = number([](const ReturnLine &line) { return line.stock; })},
        {.field = {.title = u"Amount"_s, .width = 9, .alignment = Qt::AlignRight},
         .text = [](const ReturnLine &line) { return line.quantity ? line.Amount().ToDisplay() : QString(); }},
        {.field = {.title = u"Remarks/Reason"_s,
                   .width = 20,
                   .hint = u"For your own use: the reason that is stored is asked when you post."_s,
                   .isPassedOver = true,
                   .entersOnDoubleClick = true},
         .text = &ReturnLine::remarks,
         .isOpen = &ReturnLine::HasItem,
         .enter = EnterRemarks},
    };
}

EntryResult ReturnWindow::PickItem(ReturnLine &line, const QString &typed)
{
    if (!line.HasItem() && m_lines.All().size() > maxLines)
        throw Refused({u"There is only room for %1 items. Please post these first."_s.arg(maxLines)});
    const auto item = AskItem(line, typed);
    if (!item)
        return EntryResult::Refused;
    if (TakesOneRequestAtATime()
        && HasPendingReturnRequest(m_station, m_scope.patient.admission, item->slip, item->code))
        throw Refused(ReturnRequestPending());
    const int row = FindEntryLine(*item);
    if (row < 0)
        line = LookUp(*item);
    else if (row != m_ui->flexMSEntry->CurrentRow())
        throw Refused({u"Drug code is already in line %1."_s.arg(row + 1)});
    return EntryResult::Accepted;
}

// Enter on the code that the line already has keeps its item and slip. If the patient has none of the item left, the
// nurse picks another one of the same slip. For an empty line or another code, she picks item and slip.
std::optional<IssuedItem> ReturnWindow::AskItem(const ReturnLine &line, const QString &typed)
{
    if (!line.HasItem() || typed != line.code)
        return frmIssuedMedsByDrugs(m_station, m_scope, typed, this).Pick();
    if (QuantityIssued(m_station, m_scope.patient.admission, line.code) > 0)
        return IssuedItem{line.code, line.slip, line.left};
    Tell(this, u"That medicine was not posted to the patient."_s);
    return frmIssuedMeds(m_station, m_scope, line.slip, this).Pick();
}

// -1 when no line has it
int ReturnWindow::FindEntryLine(const IssuedItem &item) const
{
    for (int row = 0; row < m_lines.All().size(); ++row) {
        if (m_lines.All()[row].code == item.code && m_lines.All()[row].slip == item.slip)
            return row;
    }
    return -1;
}

ReturnLine ReturnWindow::LookUp(const IssuedItem &item)
{
    const auto drug = SearchDrug(m_station, item.code, m_scope.location, m_scope.patient.admission);
    if (!drug)
        throw Refused(
            {u"Item %1 is not kept at location %2, and cannot be returned there."_s.arg(item.code, m_scope.location)});
    return {.slip = item.slip,
            .code = item.code,
            .description = u"%1 %2"_s.arg(drug->name, drug->description).trimmed(),
            .left = item.left,
            .stock = drug->stockOnHand,
            .unitAmount = GetActualAmount(m_station, item.slip, item.code),
            .remarks = m_lines.Current().remarks};
}

void ReturnWindow::DeleteLine()
{
    if (!Ask(this, u"Are you sure to delete the item?"_s))
        return;
    m_ui->flexMSEntry->setFocus();
    m_lines.Remove(m_ui->flexMSEntry->CurrentRow());
}

void ReturnWindow::ShowState()
{
    const QList<ReturnLine> lines = m_lines.Complete();
    Money total;
    for (const ReturnLine &line : lines)
        total += line.Amount();
    m_ui->lblPatInfo_6->setText(lines.isEmpty() ? QString() : total.ToDisplay());
    // Not only for complete lines: a quantity may have been typed without Enter, and Post takes it over
    m_ui->cmdPrintSave->setEnabled(std::ranges::any_of(m_lines.All(), &ReturnLine::HasItem));
    m_ui->cmdClearRow->setEnabled(m_ui->flexMSEntry->CurrentRow() >= 0 && m_lines.Current().HasItem());
}

bool ReturnWindow::HasEntries() const
{
    return !m_lines.Complete().isEmpty() || m_ui->flexMSEntry->HasTyped();
}

bool ReturnWindow::AskToDropEntries()
{
    return Ask(this, u"You have unsaved entry.  Do you wish to exit?"_s, Answer::No);
}

void ReturnWindow::Close()
{
    if (Ask(this, u"Are you sure to leave this window?"_s) && ConfirmDropEntries())
        reject();
}

void ReturnWindow::Post()
{
    if (!m_ui->flexMSEntry->TakeOverTyped())
        return;
    if (TellIfRefused(this, CheckAccountOpen(m_station, m_chartAdmission)))
        return;
    if (m_isRequestMode && !m_scope.IsDispensing())
        return Tell(this, u"Return requests cannot be sent for the emergency room's own stock."_s);
    // Asked before she signs: Escape answers No, which goes on without the unfinished line, and she can still stop at
    // the signature
    if (!ConfirmCompleteLines() || m_lines.Complete().isEmpty())
        return;

    const QString notSaved = u"Selected transaction(s) will not be saved. \n"_s;
    const auto user
        = ConfirmOrGiveUp(m_station, this, notSaved + u"Are you sure you want to return this medicine(s)?"_s,
                          m_scope.patient, AskReason::Yes);
    if (!user)
        return;
    std::optional<Approval> approval;
    if (m_station.settings.IsAllowSupervisorCodeForCancellationOfCharges) {
        approval = ApproveOrGiveUp(m_station, this,
                                   notSaved + u"Are you sure you want to save/continue this transaction(s)?"_s,
                                   m_scope.patient);
        if (!approval)
            return;
    }

    const CreditMemo memo{.lines = m_lines.Complete(),
                          .user = user->id,
                          .supervisor = approval ? approval->supervisor : u""_s,
                          .reason = approval ? ApprovedReason(*approval, *user) : user->reason,
                          .isRequest = m_isRequestMode,
                          .oneRequestAtATime = TakesOneRequestAtATime(),
                          .sendsReason = CommunicationTakesReason(m_station)};
    m_posting.Post(
        [&] {
            LockAdmission(m_station, m_chartAdmission);
            if (const auto closed = CheckAccountOpen(m_station, m_chartAdmission))
                throw Refused(*closed);
            return PostCreditMemo(m_station, m_scope, memo);
        },
        [this, user, reason = memo.reason](const PostedMemo &posted) { FinishPosting(posted.number, *user, reason); });
}

bool ReturnWindow::ConfirmCompleteLines()
{
    const QString question = u"Row %1 can't be saved. Please enter the quantity to be returned. Do you want to enter "
                             "the quantity now?"_s;
    for (int row = 0; row < m_lines.All().size(); ++row) {
        const ReturnLine &line = m_lines.All()[row];
        if (line.HasItem() && !line.IsComplete() && Ask(this, question.arg(row + 1), Icon::Critical)) {
            m_ui->flexMSEntry->MoveTo(row, Returned);
            m_ui->flexMSEntry->setFocus();
            return false;
        }
    }
    return true;
}

void ReturnWindow::FinishPosting(const QString &number, const ActingUser &user, const QString &reason)
{
    m_ui->flexMSEntry->setFocus();
    m_lines.Reset();

    const QString outcome = m_isRequestMode ? u"The return request was sent under credit memo %1."_s.arg(number)
                                            : u"The return was posted under credit memo %1."_s.arg(number);
    const auto afterwards = [&](const auto &step) { AfterSave(m_station, this, step, outcome); };
    afterwards([&] {
        Refresh();
        if (m_isRequestMode)
            Tell(this, outcome);
    });
    if (!m_isRequestMode)
        afterwards([&] {
            ShowReport(m_station, this, PrepareFirstSlip(m_station, m_scope, number, user, reason),
                       u"Credit Memo Slip"_s, {.outcome = outcome});
        });
}
