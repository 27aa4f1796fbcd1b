#include "frmEyeCare.h"

#include "components/CodeSearch.h"
#include "components/PatientSearch.h"
#include "data/DepartmentCodes.h"
#include "data/Rates.h"
#include "dialogs/BeginSave.h"
#include "orders/frmRequestingDoctor.h"
#include "platform/messages/Refusal.h"
#include "platform/text/Formats.h"

#include <QKeyEvent>

void frmEyeCare::Line::ForgetItem()
{
    code.clear();
    description.clear();
    price.reset();
    quantity = 0;
}

LogBookLine frmEyeCare::Line::ToLogBook() const
{
    return {.department = department,
            .item = code,
            .description = description,
            .quantity = quantity,
            .amount = price ? std::optional(*price * quantity) : std::nullopt,
            .remarks = remarks};
}

frmEyeCare::frmEyeCare(Station &station, const Patient &patient, QWidget *parent)
    : TypedRequestWindow(station, patient, {u"Ear Care and Eye Care Request Entry"_s, u"cmdMedOption"_s, u"&Save"_s},
                         parent)
{
    ShowLines(m_lines, Columns());
    Grid().installEventFilter(this);
}

QList<EntryColumn<frmEyeCare::Line>> frmEyeCare::Columns()
{
    return {
        {.field = {.title = u"#"_s, .width = 2}},
        {.field = {.title = u"Dept."_s,
                   .width = 6,
                   .hint = u"Type Department Code: \n     HC - EAR CARE CENTER       EC - EYE CARE CENTER"_s,
                   .isLookup = true},
         .text = &Line::department,
         .enter = &frmEyeCare::EnterDepartment},
        {.field = {.title = u"Code"_s,
                   .width = 12,
                   .hint = u"Type Item Code or first 4 letters of Item Name then Press <Enter>."_s,
                   .isLookup = true},
         .text = &Line::code,
         .isOpen = &Line::HasEntries,
         .enter = std::bind_front(&frmEyeCare::EnterCode, this)},
        {.field = {.title = u"Item Description"_s, .width = 40, .stretches = true}, .text = &Line::description},
        {.field = {.title = u"Qty"_s,
                   .width = 5,
                   .number = {{.isSigned = true, .length = 3}},
                   .hint = u"Type Quantity to request then Press <Enter>."_s,
                   .alignment = Qt::AlignRight},
         .text = [](const Line &line) { return line.IsComplete() ? PlainNumber(line.quantity) : QString(); },
         .isOpen = &Line::IsComplete,
         .enter =
             [](Line &line, const QString &typed) {
                 line.quantity = ParseNumber(typed).value_or(0);
                 if (line.quantity <= 0)
                     throw Refused({u"Quantity should be greater than zero(0)."_s});
                 return EntryResult::Accepted;
             }},
        {.field = {.title = u"Remarks"_s,
                   .width = 36,
                   .length = 500,
                   .hint = u"Type Addition Remarks and then Press <Enter>."_s},
         .text = &Line::remarks,
         .isOpen = &Line::HasEntries,
         .enter =
             [](Line &line, const QString &typed) {
                 line.remarks = typed;
                 return EntryResult::Accepted;
             }},
    };
}

EntryResult frmEyeCare::EnterDepartment(Line &line, const QString &typed)
{
    if (typed != Dept::EarCare && typed != Dept::EyeCare)
        return EntryResult::Refused;
    if (typed != std::exchange(line.department, typed))
        line.ForgetItem();
    return EntryResult::Accepted;
}

EntryResult frmEyeCare::EnterCode(Line &line, const QString &typed)
{
    try {
        return PickItem(line, typed);
    } catch (const Refused &) {
        throw;
    } catch (const std::exception &error) {
        ReportError(m_station, this, error, u"Error While Selecting Ear Care and Eye Care  "_s);
        return EntryResult::Refused;
    }
}

// A failure leaves the line as it was
EntryResult frmEyeCare::PickItem(Line &line, const QString &typed)
{
    const auto item = FindOtherRevenue(m_station, this, line.department, typed);
    if (!item)
        return EntryResult::Refused;
    const auto refuse = [&](const QString &text = {}) {
        if (!text.isEmpty())
            Tell(this, text);
        line.ForgetItem();
        return EntryResult::Cleared;
    };
    if (m_lines.HasOther(
            [&](const Line &other) { return other.department == line.department && other.code == item->code; }))
        return refuse(u"Can't request the same exam."_s);
    const RepeatCheck repeat = CheckRepeat(m_station, this, m_patient, line.department, item->code);
    if (!repeat.isPassed)
        return refuse();
    const QString room = RequirePatient(m_station, m_patient.admission).room;
    const QString roomClass = GetRoomClassification(m_station, room);
    if (!IsRequestRateClass(roomClass))
        return refuse(u"No rate available for room %1."_s.arg(room));

    line.code = item->code;
    line.description = item->name;
    line.knownProcessing = repeat.knownProcessing;
    line.price = RateOfClass(*item, roomClass);
    line.quantity = 1;
    return EntryResult::Accepted;
}

// From the quantity, the End key does not go on to the remarks
bool frmEyeCare::eventFilter(QObject *watched, QEvent *event)
{
    const auto *key = event->type() == QEvent::KeyPress ? static_cast<QKeyEvent *>(event) : nullptr;
    if (key && watched == &Grid() && key->matches(QKeySequence::MoveToEndOfLine) && Grid().CurrentColumn() == Quantity)
        return true;
    return TypedRequestWindow::eventFilter(watched, event);
}

// While it is not known whether the rows were saved, F3 removes none
void frmEyeCare::keyPressEvent(QKeyEvent *event)
{
    if (!m_posting.IsInDoubt())
        TypedRequestWindow::keyPressEvent(event);
}

void frmEyeCare::Finish()
{
    if (m_lines.Complete().isEmpty())
        return Tell(this, u"No data to save. Please enter your requests."_s);
    if (!ConfirmIncompleteRows())
        return;
    try {
        Save();
    } catch (const std::exception &error) {
        ReportError(m_station, this, error, u"Error While Saving Pharmacy Requests  "_s);
    }
}

bool frmEyeCare::ConfirmIncompleteRows()
{
    QStringList numbers;
    for (int row = 0; row < m_lines.rowCount(); ++row) {
        if (const Line &line = m_lines.All()[row]; line.HasEntries() && !line.IsComplete())
            numbers.append(QString::number(row + 1));
    }
    return numbers.isEmpty()
        || Ask(this, u"No item was picked in row %1. Save the other rows only?"_s.arg(numbers.join(u", "_s)),
               Answer::No);
}

void frmEyeCare::Save()
{
    const auto doctor = AskRequestingDoctor(m_station, m_patient, this);
    if (!doctor)
        return;
    const QList<Line> lines = m_lines.Complete();
    QList<RequestedItem> items;
    for (const Line &line : lines)
        items.append({line.department, line.code, line.description, line.knownProcessing});
    const RequestGate openAccount{.department = {}, .cover = {}, .steps = {{RequestGate::OpenAccount}}};
    m_posting.Post(
        [&] {
            BeginSave(m_station, m_patient, {.gates = {openAccount}, .dependsOnStation = true});
            RequireNoneSentMeanwhile(m_station, m_patient, items);
            LogBook logBook(m_station, m_patient, *doctor, m_station.user.EmployeeCode);
            for (const Line &line : lines)
                logBook.Append(line.ToLogBook());
            return logBook.MakeReceipt();
        },
        [this] { accept(); });
}
