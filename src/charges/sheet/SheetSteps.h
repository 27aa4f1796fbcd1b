#pragma once

#include "ChargeLine.h"
#include "Revenue.h"
#include "components/CodeSearch.h"
#include "components/Drugs.h"
#include "platform/messages/Messages.h"

#include <functional>

struct Settings;

// One Enter in a cell of a charge sheet, as it passes from step to step
struct CellEntry {
    Station &station;
    QWidget *window;
    Patient patient;
    const QList<ChargeLine> others;    // the sheet's other rows
    ChargeLine &line;
    QString typed;         // by the nurse. A step may change it: when the steps stop, the box shows what it is then.
    const bool isTyped;    // false when she has only pressed Enter over what stood there

    // What a lookup has found; it reaches the line with WriteItem
    ChargeLine item = {};
    std::optional<Drug> drug = {};
    std::optional<RatedItem> rated = {};
    bool isPicked = false;         // she has typed no code, but picked the medicine or supply from the list
    bool hasClosedList = false;    // a catalogue had what she typed, and she has picked nothing: it is no unknown code
};

// What follows from a step. Where the nurse has typed another item over the line's own, ClearItem and RestartRow leave
// the line as it was.
enum class Outcome {
    GoOn,
    Accept,        // without the steps that follow
    Stop,          // the line keeps what was written into it so far
    ClearItem,     // all but the department is emptied
    RestartRow,    // the department too: she has given the item up, and types the next line
    NotHere,       // the next catalogue that serves the department is searched
};

using SheetStep = std::function<Outcome(CellEntry &)>;
using SheetSteps = QList<SheetStep>;

Outcome RunSteps(const SheetSteps &steps, CellEntry &entry);

// Where the items of some departments are found, and all that happens to one before it stands in its row
struct ItemCatalogue {
    using Serves = std::function<bool(const QString &department)>;

    Serves serves;
    SheetSteps steps;
};

ItemCatalogue::Serves KeepsStock(Station &station);
ItemCatalogue::Serves OneOf(const QStringList &departments);
bool AnyDepartment(const QString &department);

// What the sheets make their rules of. A step is given its refusal where the sheets word it differently; what a %1 in
// it stands for is said beside the step.
namespace Step {

// The first step of a catalogue
SheetStep FindStockItem(const QString &notFound);
Outcome FindExamItem(CellEntry &entry);
Outcome FindOtherItem(CellEntry &entry);
Outcome TryOtherItem(CellEntry &entry);    // goes on to the next catalogue when nothing is found or picked
Outcome FindDoctorItem(CellEntry &entry);

// Before the item is written
SheetStep WhenPicked(const SheetStep &step);
SheetStep WhenTyped(const SheetStep &step);
SheetStep RefuseInactive(const QString &refusal);
Outcome NeedStock(CellEntry &entry);    // for the quantity of the item, where it has one
Outcome ConfirmRepeatPostedCharge(CellEntry &entry);
Outcome NotePosting(CellEntry &entry);    // asks nothing; the save refuses the item if it has been posted since
SheetStep RefuseDuplicate(const QString &refusal);
Outcome CheckFormulary(CellEntry &entry);

// Puts the item into the row, once and without a price. The same one, typed again, stays there as it was: the steps
// that follow look its price up anew, and ask again.
Outcome WriteItem(CellEntry &entry);

SheetStep SetARCode(const QString &stationId, ARCodeFor use);
Outcome SetFixedRateFlag(CellEntry &entry);
SheetStep PriceDoctorFee(const QString &noFees);
// Refuses a price of 0 where amounts are hidden, since nobody could see or mend it
SheetStep CheckZeroPrice(const QString &refusal, std::optional<Money> ChargeLine::*price = &ChargeLine::price);

// For any column with numbers
SheetStep NeedAboveZero(const QString &refusal);
Outcome IgnoreOnOxygen(CellEntry &entry);    // the steps that follow are left out

// Enter in Quantity, in this order
Outcome NeedWholeQuantity(CellEntry &entry);
Outcome RefuseFeeAsQuantity(CellEntry &entry);
Outcome ConfirmDoubtfulQuantity(CellEntry &entry);
Outcome NeedStockForQuantity(CellEntry &entry);
Outcome WriteQuantity(CellEntry &entry);
// What the quantity becomes where a tank's readings come to no PSI. LeavesEmpty also empties it when the nurse closes
// the readings.
enum class NothingConsumed { CountsOne, LeavesEmpty };
SheetStep AskOxygenReading(Icon icon, NothingConsumed nothing = NothingConsumed::CountsOne);
Outcome AskStatRate(CellEntry &entry);

// Enter in Unit Price, in this order
bool IsPriceUnchanged(const CellEntry &entry);
SheetStep NeedTwoDecimals(const QString &refusal);
SheetStep NeedReferencePrice(const QString &refusal);    // or a higher one; %1 is the reference price
Outcome ConfirmDoubtfulPrice(CellEntry &entry);
Outcome ApprovePriceChange(CellEntry &entry);
Outcome WritePrice(CellEntry &entry);

// Enter in Amount, which must not be below the computed one. A row without a price gets the amount divided by the
// quantity.
SheetStep WriteAmount(const QString &tooLow);

}
