#include "frmRequest.h"

#include "TypedExam.h"
#include "orders/OrderExam.h"
#include "platform/text/Formats.h"

frmRequest::frmRequest(Station &station, const Patient &patient, const Department &department, OrderList &orders,
                       const GateResult &gateResult, QWidget *parent)
    : TypedRequestWindow(station, patient, {department.requestCaption, u"cmdOption"_s, u"&Accept"_s}, parent),
      m_department(department), m_orders(orders), m_approval(gateResult.approval)
{
    setWindowFlag(Qt::WindowCloseButtonHint, false);
    if (m_approval)
        ShowStatOnly();
    ShowLines(m_lines, Columns());
}

QList<EntryColumn<frmRequest::Line>> frmRequest::Columns()
{
    return {
        {.field = {.title = u"CODE"_s,
                   .width = 10,
                   .hint = u"Type the Examination Code or first few Letter(s) of the Examination name then press the "
                           "<Enter> Key."_s,
                   .isLookup = true},
         .text = [](const Line &line) { return line.order.exam.code; },
         .enter = std::bind_front(&frmRequest::EnterCode, this)},
        {.field = {.title = u"DESCRIPTION"_s, .width = 40, .stretches = true},
         .text = [](const Line &line) { return line.order.exam.description; }},
        {.field = {.title = u"QTY"_s, .width = 4, .number = {{.isSigned = true}}, .alignment = Qt::AlignRight},
         .text = [](const Line &line) { return line.HasEntries() ? QString::number(line.order.quantity) : QString(); },
         .isOpen = std::bind_front(&frmRequest::IsQuantityOpen, this),
         .enter = std::bind_front(&frmRequest::EnterQuantity, this)},
        {.field = {.title = u"SECTION"_s, .width = 7},
         .text = [](const Line &line) { return line.order.exam.section; }},
        {.field = {.title = u"STAT"_s,
                   .width = 4,
                   .hint = u"Type [Y]-YES if the Examination is STAT and [N]-NO if it is ROUTINE."_s,
                   .isExtra = true},
         .text = [](const Line &line) { return !line.HasEntries() ? QString()
                                            : line.order.isStat   ? u"Y"_s
                                                                  : u"N"_s; },
         .isOpen = [this](const Line &line) { return line.IsComplete() && !m_approval; },
         .enter = std::bind_front(&frmRequest::EnterStat, this)},
        // Enter skips the remarks: the dialog has asked for them, and behind STAT the nurse types the next code
        {.field = {.title = u"REMARKS"_s,
                   .width = 24,
                   .length = 100,
                   .hint = u"Type additional remarks."_s,
                   .isPassedOver = true},
         .text = [](const Line &line) { return line.order.remarks; },
         .isOpen = &Line::IsComplete,
         .enter =
             [this](Line &line, const QString &typed) {
                 line.order.remarks = typed;
                 line.order.isAmPickUpTicked &= !typed.isEmpty();    // "In AM PICK UP" was deleted with them
                 line.order.isStat = line.order.isStat || ConfirmStat(this, typed);
                 return EntryResult::Accepted;
             },
         .isSettled = &Line::IsComplete},
        {.field = {.title = u"REASON"_s, .width = 20},
         .text = [](const Line &line) { return line.order.reason.simplified(); }},
    };
}

bool frmRequest::IsQuantityOpen(const Line &line) const
{
    return line.IsComplete() && (line.maxQuantity > 1 || m_department.hasOpenQuantity);
}

EntryResult frmRequest::EnterCode(Line &line, const QString &typed)
{
    if (typed.isEmpty() && !line.HasEntries())
        return EntryResult::Refused;    // one Enter too many
    const auto item = FindRequestedExam(m_station, this, m_department.code, typed);
    if (!item)
        return EntryResult::Refused;

    // The row shows the examination already during the checks, whose messages say only "this item"
    const Line former = std::exchange(line, {});
    line.order.exam = {m_department.code, item->labSection, item->code, item->name};
    line.order.isStat = m_approval.has_value();
    m_lines.Set(Grid().CurrentRow(), line);

    std::optional<Line> detailed;
    Attempt([&] { detailed = CheckAndDetail(line.order.exam, *item, former); });
    line = detailed.value_or(former);
    if (!detailed)
        return former.IsComplete() ? EntryResult::Refused : EntryResult::Cleared;
    BringBackReplaced(line);
    if (line.order.exam.IsSame(former.order.exam))    // typed again for its reason or specimen
        line.order.quantity = former.order.quantity;
    RemoveMembersOf(line);
    return EntryResult::Accepted;
}

std::optional<frmRequest::Line> frmRequest::CheckAndDetail(const CatalogueExam &exam, const RatedItem &item,
                                                           const Line &former)
{
    OrderList otherRows;
    for (const Line &other : m_lines.Complete())
        otherRows.Add(other.order);
    if (otherRows.Contains(exam))
        throw Refused({u"Can't request the same examination."_s, Icon::Warning});
    if (TellIfRefused(this, m_orders.CheckNotOrdered(exam)))
        return std::nullopt;
    const auto checked = CheckExam(m_station, this, m_patient, exam, {&otherRows, &m_orders});
    if (!checked)
        return std::nullopt;

    const auto price = GetRequestedExamPrice(m_station, m_patient, exam.department, item);
    const int maxQuantity = GetExamMaxQty(m_station, exam.department, exam.code);
    const bool asksReader = WantsReader(m_station, m_department) && !m_lines.HasOther(&Line::hasAskedReader);
    auto order
        = AskRemarks(m_station, this, m_patient,
                     {.exam = exam, .approval = m_approval, .asksReader = asksReader, .corrected = former.order});
    if (!order && former.IsComplete()) {    // she has given up the new one: the one that it was typed over stays
        m_lines.Set(Grid().CurrentRow(), former);
        m_lines.AwaitEntry();
        return former;
    }
    if (!order)
        return std::nullopt;
    order->members = checked->members;
    TellOfReplaced(this, *order, {&otherRows, &m_orders});
    order->knownProcessing = checked->knownProcessing;
    order->price = price;
    order->remarks.replace(u'\r', u' ').replace(u'\n', u' ');
    return Line{.order = *order, .maxQuantity = maxQuantity, .isChecked = true, .hasAskedReader = asksReader};
}

// Removes the rows that the profile replaces. Its own row may move up by that, and the cursor follows it to the next
// cell in which Enter stops.
void frmRequest::RemoveMembersOf(Line &profile)
{
    const auto isMember = [&profile](const Line &line) { return profile.order.Replaces(line.order); };
    if (!m_lines.HasOther(isMember))
        return;
    int ownRow = Grid().CurrentRow();
    m_lines.Set(ownRow, profile);
    for (int row = m_lines.rowCount() - 1; row >= 0; --row) {
        if (row == ownRow || !isMember(m_lines.All()[row]))
            continue;
        m_replaced.append(m_lines.All()[row].order);
        m_lines.Remove(row);
        if (row < ownRow)
            --ownRow;
    }
    if (IsQuantityOpen(profile) || !m_approval)
        Grid().MoveTo(ownRow, IsQuantityOpen(profile) ? Quantity : Stat);
}

// Requests again the examinations that a profile had replaced, when it is removed, typed over or made routine. Those
// stay replaced that another row replaces, or the successor: what now stands in the profile's row.
void frmRequest::BringBackReplaced(const Line &successor)
{
    for (qsizetype at = m_replaced.size() - 1; at >= 0; --at) {
        const CatalogueExam exam = m_replaced[at].exam;
        const auto replacesIt = [&](const Line &line) { return line.order.Replaces(m_replaced[at]); };
        if (replacesIt(successor) || m_lines.HasOther(replacesIt))
            continue;
        const int maxQuantity = GetExamMaxQty(m_station, exam.department, exam.code);
        const OrderLine order = m_replaced.takeAt(at);
        if (!exam.IsSame(successor.order.exam))
            m_lines.Insert(m_lines.rowCount() - 1, {.order = order, .maxQuantity = maxQuantity, .isChecked = true});
    }
}

EntryResult frmRequest::EnterQuantity(Line &line, const QString &typed)
{
    const double quantity = ParseNumber(typed).value_or(0);
    if (quantity >= 1 && quantity <= line.maxQuantity && quantity == int(quantity)) {
        line.order.quantity = int(quantity);
        return EntryResult::Accepted;
    }
    throw Refused({line.maxQuantity == 1 ? u"You can only enter one(1) as quantity for this procedure."_s
                                         : u"Quantity should be > 0 and <=  %1."_s.arg(line.maxQuantity)});
}

EntryResult frmRequest::EnterStat(Line &line, const QString &typed)
{
    if (typed != u"Y" && typed != u"N")
        throw Refused({u"Please enter Y for STAT or N for ROUTINE."_s});
    const bool isStat = typed == u"Y";
    const QString stat = u"STAT"_s, routine = line.order.isAmPickUpTicked ? u"In AM PICK UP"_s : QString();
    if (isStat != line.order.isStat)    // the remarks begin with the same words as behind the dialog's options
        line.order.remarks = WithoutProposal(line.order.remarks, isStat ? routine : stat, isStat ? stat : routine);
    line.order.isStat = isStat;
    if (!isStat)
        BringBackReplaced(line);    // a routine profile replaces no STAT examination any more
    return EntryResult::Accepted;
}

void frmRequest::Finish()
{
    // First what the profiles have replaced: the order list brings it back when a profile is removed there
    for (const OrderLine &order : m_replaced)
        m_orders.Add(order);
    for (const Line &line : m_lines.Complete())
        m_orders.Add(line.order);
    accept();
}
