#include "ItemEntry.h"

#include "MedicineChecks.h"
#include "components/CodeSearch.h"
#include "components/Drugs.h"
#include "data/Account.h"
#include "data/Station.h"
#include "dialogs/RequestGate.h"
#include "dialogs/frmMessage.h"
#include "orders/OrderList.h"
#include "platform/database/Database.h"
#include "platform/text/Formats.h"

namespace {

constexpr double stationMarkUp = 0.35;
constexpr int quantityLength = 3;

bool IsMarkUpStation(const Station &station)
{
    return station.id == u"3D" || station.id == u"3E";
}

bool IsAboveStock(const RequestLine &line)
{
    return line.stock && line.quantity > line.stock;
}

}

ItemEntry::ItemEntry(Station &station, const Patient &patient, const EntryProfile &profile, bool isAllStat,
                     EntryGrid *grid)
    : m_station(station), m_patient(patient), m_profile(profile), m_isAllStat(isAllStat), m_grid(grid), m_lines(station)
{
    if (profile.guardsWardMedicines && station.settings.CheckZPDFirstPackage)
        m_lastPDTransaction = FindZFirstPackage(station, patient.hospitalNumber);
    m_lines.ShowIn(grid, {.columns = Columns(), .isComplete = std::bind_front(&ItemEntry::RowIsComplete, this)});
}

QList<EntryColumn<RequestLine>> ItemEntry::Columns()
{
    const auto isOpen = [this](const RequestLine &line) { return line.HasItem() || m_profile.opensRowWithoutItem; };
    const bool isWhole = m_profile.needsWholeQuantity && !m_station.settings.AllowDecimalQty;
    const auto enterRemarks = [this](RequestLine &line, const QString &typed) {
        // A short number is the quantity, typed one column too late. A longer one, such as 0800, may be an hour.
        if (ParseTyped(typed, {.length = quantityLength}))
            throw Refused({u"This is the column for remarks. The quantity has its own, before it."_s});
        line.remarks = typed;
        line.isStat |= m_profile.showsStat && IsStatRemark(typed);
        return EntryResult::Accepted;
    };
    return {
        {.field = {.title = u"Code"_s, .width = 10, .hint = m_profile.texts.codeHint, .isLookup = true},
         .text = &RequestLine::code,
         .enter = std::bind_front(&ItemEntry::EnterCode, this)},
        {.field = {.title = u"Item Description"_s, .width = 35, .stretches = true}, .text = &RequestLine::description},
        {.field = {.title = m_profile.dosageTitle,
                   .width = m_profile.isForMedicines ? 8 : 0,
                   .hint = u"Type Dosage Code or first letters of Dosage Name then Press <Enter>."_s,
                   .isLookup = true},
         .text = &RequestLine::dosage,
         .isOpen = isOpen,
         .enter = std::bind_front(&ItemEntry::EnterDosage, this)},
        {.field = {.title = u"Quantity"_s,
                   .width = 8,
                   .number = {{.decimals = isWhole ? 0 : 4, .isSigned = true, .length = quantityLength}},
                   .refusal = isWhole ? u"You are only allowed to enter whole number for quantity."_s : QString(),
                   .hint = u"Type Quantity to request then Press <Enter>."_s,
                   .alignment = Qt::AlignRight},
         .text = [](const RequestLine &line) { return line.quantity ? PlainNumber(*line.quantity) : QString(); },
         .isOpen = [=, this](const RequestLine &line) { return isOpen(line) && !m_profile.locksQuantity; },
         .enter = std::bind_front(&ItemEntry::EnterQuantity, this),
         .isSettled = [this](const RequestLine &line) { return line.quantity > 0.0 && !CheckStock(line); }},
        {.field = {.title = u"Amount"_s, .width = m_profile.showsAmount ? 10 : 0, .alignment = Qt::AlignRight},
         .text = [](const RequestLine &line) { return line.HasItem() ? line.Amount().ToDisplay() : QString(); }},
        {.field
         = {.title = u"Remarks"_s, .width = 32, .length = 30, .hint = m_profile.texts.remarksHint, .isExtra = true},
         .text = &RequestLine::remarks,
         .isOpen = isOpen,
         .enter = enterRemarks},
        {.field
         = {.title = u"STAT"_s,
            .width = m_profile.showsStat ? 4 : 0,
            .hint = u"Type [Y]-YES if the medicine is STAT and [N]-NO if it is Routine and then Press <Enter>."_s},
         .text = [](const RequestLine &line) { return line.isStat   ? u"Y"_s
                                                   : line.HasItem() ? u"N"_s
                                                                    : QString(); },
         .isOpen = [=, this](const RequestLine &line) { return isOpen(line) && !m_isAllStat; },
         .enter = std::bind_front(&ItemEntry::EnterStat, this)},
    };
}

bool ItemEntry::RowIsComplete(const RequestLine &line) const
{
    return line.HasItem() && line.quantity && (!m_profile.isForMedicines || !line.dosage.isEmpty());
}

QList<RequestLine> ItemEntry::LinesToSend()
{
    QList<RequestLine> lines;
    for (int row = 0; row < m_lines.rowCount(); ++row) {
        const RequestLine &line = m_lines.All()[row];
        if (!line.HasEntry())
            continue;
        const auto askFor = [&](Column column, const QString &text) {
            Tell(Parent(), text.arg(line.HasItem() ? line.description : QString::number(row + 1)));
            m_grid->MoveTo(row, column);
            m_grid->setFocus();
            return QList<RequestLine>();
        };
        if (!line.HasItem())
            return askFor(Code, u"Please enter the code of the item in row %1."_s);
        if (m_profile.isForMedicines && line.dosage.isEmpty())
            return askFor(Frequency, u"Please provide dosage for %1."_s);
        // With locksQuantity, a dosage without a number of doses gives 0, and the pharmacy decides how many it issues
        if (!line.quantity || (*line.quantity <= 0 && !m_profile.locksQuantity))
            return askFor(m_profile.locksQuantity ? Frequency : Quantity,
                          u"Please enter quantity to request for %1."_s);
        lines.append(line);
    }
    if (lines.isEmpty())
        Tell(Parent(), m_profile.texts.nothingEntered);
    return lines;
}

void ItemEntry::Clear()
{
    m_lines.Reset();
    m_grid->setFocus();
}

void ItemEntry::DeleteEntryRow()
{
    const RequestLine line = m_lines.Current();
    if (!line.HasEntry())
        Tell(Parent(), u"Row cannot be deleted because there are no entries yet."_s);
    else if (Ask(Parent(),
                 QString(m_profile.texts.deleteQuestion)
                     .replace(u"%1"_s, line.HasItem() ? line.description : line.code)))
        m_lines.Remove(m_grid->CurrentRow());
    m_grid->setFocus();
}

void ItemEntry::RemoveEntryRow()
{
    if (m_grid->CurrentRow() == 0) {
        m_lines.Set(0, {});
        m_lines.AwaitEntry();
    } else {
        m_lines.Remove(m_grid->CurrentRow());
    }
    m_grid->setFocus();
}

// FindItem changes a copy, so that the row keeps its former item when the database fails halfway
EntryResult ItemEntry::EnterCode(RequestLine &line, const QString &typed)
{
    if (m_profile.isForMedicines && typed == u"00")
        return EntryResult::Accepted;
    if (typed.isEmpty() && !line.HasEntry())
        return EntryResult::Refused;    // one Enter too many
    try {
        RequestLine entered = line;
        const EntryResult result = FindItem(entered, typed);
        line = entered;
        // A refused code is emptied only where the row has no item. Typed over one, it stays to be corrected: in an
        // empty box, one Enter too many would open the list of all items.
        return result == EntryResult::Cleared && line.HasItem() ? EntryResult::Refused : result;
    } catch (const DatabaseError &error) {
        ReportError(m_station, Parent(), error, m_profile.texts.entryFailed);
        return EntryResult::Refused;
    }
}

bool ItemEntry::IsCode(const QString &typed) const
{
    const double number = LeadingNumber(typed);
    return number > 0 && (!m_profile.needsExactNumber || PlainNumber(number) == typed);
}

EntryResult ItemEntry::FindItem(RequestLine &line, const QString &typed)
{
    const bool isTyped = IsCode(typed);
    const auto drug = isTyped ? PickedDrug{typed} : PickDrugOrGeneric(m_station, Parent(), typed, m_profile.location);
    if (!drug)
        return EntryResult::Refused;

    if (!m_profile.isForMedicines || !m_station.settings.Bygeneric)
        return TakeBrand(line, drug->code, isTyped ? Route::Typed : Route::Picked);
    // Enter on the code of a picked brand keeps that brand
    const bool isBrand = drug->isBrand || (line.HasItem() && line.isByGeneric != true && typed == line.code);
    if (const auto generic = isBrand ? std::nullopt : SearchGeneric(m_station, drug->code))
        return TakeGeneric(line, drug->code, u"%1(%2)"_s.arg(generic->name, generic->classification));
    return TakeBrand(line, drug->code, isTyped ? Route::TypedAmongGenerics : Route::PickedAmongGenerics);
}

// The pharmacy chooses the brand, so there is neither a price nor a stock yet
EntryResult ItemEntry::TakeGeneric(RequestLine &line, const QString &code, const QString &description)
{
    const RepeatCheck repeat = CheckRepeatOf(code);
    if (!repeat.isPassed)
        return EntryResult::Cleared;
    if (const auto refusal = RefuseItem(code))
        return *refusal;
    PutItem(line,
            {.code = code,
             .description = description,
             .isByGeneric = true,
             .knownProcessing = repeat.knownProcessing,
             .knownPending = repeat.knownPending},
            m_profile.startDosage.value_or(QString()));
    ShowInRow(line);
    WarnHighAlertRefrigerated(line);
    return EntryResult::Accepted;
}

EntryResult ItemEntry::TakeBrand(RequestLine &line, const QString &code, Route route)
{
    const bool isAmongGenerics = route == Route::TypedAmongGenerics || route == Route::PickedAmongGenerics;
    const auto drug = SearchDrug(m_station, code, m_profile.location,
                                 m_profile.usesRoomClassRate && !isAmongGenerics ? m_patient.admission : QString());
    if (!drug) {
        TellRefusal(Parent(), u"Code does not exist."_s);
        return EntryResult::Refused;
    }
    if (drug->isInactive) {
        Tell(Parent(), m_profile.texts.inactive.For(route), Icon::Warning);
        return EntryResult::Refused;
    }
    if (IsItemRequested(drug->code)) {
        TellRefusal(Parent(), m_profile.texts.duplicate.For(route));
        return EntryResult::Cleared;
    }
    const RepeatCheck repeat = CheckRepeatOf(drug->code);
    if (!repeat.isPassed)
        return EntryResult::Cleared;
    if (const auto refusal = RefuseItem(drug->code))
        return *refusal;
    if (m_profile.testsStock && drug->stockOnHand <= 0 && route != Route::PickedAmongGenerics) {
        Tell(Parent(), u"There is no stock left for %1. The system can't process the specified item."_s.arg(drug->name),
             Icon::Critical);
        return EntryResult::Cleared;
    }

    PutItem(line,
            {.code = drug->code,
             .description = drug->LineText(m_profile.joinsDescription),
             .name = drug->name,
             .stock = drug->stockOnHand,
             .unitPrice = PriceOf(*drug, route),
             .isByGeneric = isAmongGenerics ? std::nullopt : std::optional(false),
             .knownProcessing = repeat.knownProcessing,
             .knownPending = repeat.knownPending},
            m_profile.startDosage.value_or(isAmongGenerics ? u"PRN"_s : QString()));
    // Where a frequency is proposed, the quantity follows from it when Enter accepts that
    const bool proposesFrequency = !m_profile.startDosage.value_or(QString()).isEmpty();
    const bool proposesOne = !line.quantity && !proposesFrequency && (isAmongGenerics || !m_profile.isForMedicines);
    if (proposesOne)
        line.quantity = 1;
    ShowInRow(line);
    if (!proposesOne && TellIfRefused(Parent(), CheckStock(line)))
        line.quantity.reset();    // it was entered before this stock was known
    WarnHighAlertRefrigerated(line);
    return EntryResult::Accepted;
}

// Puts the item into the row. What the nurse has entered there stays, unless it belonged to another item: that one's
// own frequency, quantity and, of a medicine, remarks go with it. The default frequency only comes into a row that had
// neither an item nor a frequency. It never replaces one that she has typed, since she might not notice.
void ItemEntry::PutItem(RequestLine &line, const RequestLine &item, const QString &defaultDosage) const
{
    if (!line.HasItem() && line.dosage.isEmpty())
        line.dosage = defaultDosage;
    if (line.HasItem() && line.code != item.code) {
        if (line.dosage != defaultDosage)
            line.dosage.clear();
        line.quantity.reset();
        line.hasOwnQuantity = false;
        if (m_profile.isForMedicines)
            line.remarks.clear();
    }
    line.isStat |= m_isAllStat;
    line.ReplaceItem(item);
}

bool ItemEntry::IsItemRequested(const QString &code) const
{
    return m_lines.HasOther([&](const RequestLine &other) { return other.HasItem() && other.code == code; });
}

RepeatCheck ItemEntry::CheckRepeatOf(const QString &code)
{
    if (!m_profile.checksRepeats)
        return {.isPassed = true};
    return CheckRepeat(m_station, Parent(), m_patient, m_profile.department, code);
}

// Tells the nurse what else speaks against this item for this patient. Nothing when it may be requested.
std::optional<EntryResult> ItemEntry::RefuseItem(const QString &code)
{
    if (!m_profile.guardsWardMedicines)
        return std::nullopt;

    if (RefuseIfUnadministeredMeds(code))
        return EntryResult::Cleared;
    ShowPDFirstPackageNotice(code);
    if (!PassesFormulary(m_station, Parent(), m_patient.admission, code))
        return EntryResult::Refused;
    return std::nullopt;
}

bool ItemEntry::RefuseIfUnadministeredMeds(const QString &code)
{
    if (!m_station.settings.ValidateUnusedMedClearance || !HasUnusedMeds(m_station, m_patient.admission, code))
        return false;
    Tell(Parent(),
         u"Please administer previously requested medicines before requesting again. \n"
         "Please check list of medicines for this patient."_s,
         Icon::Warning);
    return true;
}

void ItemEntry::ShowPDFirstPackageNotice(const QString &code)
{
    if (!m_lastPDTransaction || !IsZPackageCaseRateItem(m_station, code))
        return;
    Tell(Parent(),
         u"This patient is under PD First Package Z-Package and receives 3x bags per day from Philhealth.\n"
         "Note: Patient Last Transaction: %1"_s.arg(*m_lastPDTransaction));
}

Money ItemEntry::PriceOf(const Drug &drug, Route route)
{
    if (m_profile.usesCompanyPrice && IsChargeAccount(m_station, m_patient.admission)) {
        if (const auto price = GetCompanyPrice(m_station, drug.code, m_profile.location))
            return *price;
    }
    const bool isMarkedUp = m_profile.marksUp && IsMarkUpStation(m_station) && route != Route::PickedAmongGenerics;
    return isMarkedUp ? drug.sellingPriceIn + drug.sellingPriceIn * stationMarkUp : drug.sellingPriceIn;
}

// The notices that follow do not name the item, so it must stand in the row behind them
void ItemEntry::ShowInRow(const RequestLine &line)
{
    m_lines.Set(m_grid->CurrentRow(), line);
}

void ItemEntry::WarnHighAlertRefrigerated(const RequestLine &line)
{
    if (!m_profile.warnsOfHighAlert)
        return;
    try {
        if (const QString notice = HighAlertNotice(m_station, line); !notice.isEmpty())
            ShowImportantNotice(m_station, Parent(), notice);
    } catch (const DatabaseError &error) {
        ReportError(m_station, Parent(), error, u"It is not known whether this item is high-alert or refrigerated."_s);
    }
}

EntryResult ItemEntry::EnterDosage(RequestLine &line, const QString &typed)
{
    const auto dosage = FindDosage(m_station, Parent(), typed);
    if (!dosage)
        return EntryResult::Refused;    // she has closed the list, and types another one
    line.dosage = dosage->code;
    if (!line.KeepsQuantity())
        line.quantity = dosage->frequency;
    if (m_profile.testsStockAtDosage && IsAboveStock(line))
        throw Refused({u"There is no enough stock left for %1. Remaining stock is %2. The system can't process the "
                       "specified item."_s.arg(line.name, PlainNumber(*line.stock)),
                       Icon::Critical});
    return EntryResult::Accepted;
}

EntryResult ItemEntry::EnterQuantity(RequestLine &line, const QString &typed)
{
    const double quantity = ParseNumber(typed).value_or(0);
    if (quantity <= 0)
        throw Refused({u"Quantity should be greater than zero(0)."_s});
    line.hasOwnQuantity = true;    // also where it is the proposed one
    line.quantity = quantity;
    if (const auto refusal = CheckStock(line))
        throw Refused(*refusal);
    return EntryResult::Accepted;
}

std::optional<Refusal> ItemEntry::CheckStock(const RequestLine &line) const
{
    if (!m_profile.testsStock || !IsAboveStock(line))
        return std::nullopt;
    return Refusal{u"Stock is not enough for the quantity entered. Remaining stock is: "_s + PlainNumber(*line.stock)};
}

EntryResult ItemEntry::EnterStat(RequestLine &line, const QString &typed)
{
    if (typed != u"Y" && typed != u"N")
        throw Refused({m_profile.texts.invalidStat});
    line.isStat = typed == u"Y";
    if (!line.isStat && IsStatRemark(line.remarks))
        line.remarks.clear();
    return EntryResult::Accepted;
}
