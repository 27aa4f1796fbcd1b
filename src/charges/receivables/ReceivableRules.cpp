#include "ReceivableRules.h"

#include "charges/sheet/Pricing.h"
#include "data/DepartmentCodes.h"
#include "data/Rates.h"

namespace {

using namespace Step;

const QString callEDP = u" \nPlease contact EDP for further assistance."_s;

Outcome PriceStockItem(CellEntry &entry)
{
    entry.line.SetFoundPrice(entry.drug->sellingPriceIn);
    return Outcome::GoOn;
}

Outcome PriceOtherItem(CellEntry &entry)
{
    const Patient &patient = entry.patient;
    const auto rate = PriceByRateClass(entry.station, patient, AsPriced(entry.station, patient).PatientRoomClass,
                                       entry.line.department, *entry.rated);
    if (!rate) {
        TellRefusal(entry.window, u"No rate available for room %1."_s.arg(patient.room));
        return Outcome::ClearItem;
    }
    entry.line.SetFoundPrice(*rate * InternationalFactor(entry.station, patient));
    return Outcome::GoOn;
}

QList<ItemCatalogue> Catalogues(Station &station)
{
    const SheetStep arCode = SetARCode(u"ICU"_s, ARCodeFor::LateCharge);    // whatever the nurse's own station is
    const SheetStep zeroPrice = CheckZeroPrice(u"Record(s) indicate that the amount of the item is zero."_s + callEDP);
    return {
        {KeepsStock(station),
         {FindStockItem(u"Code does not exist."_s),
          RefuseInactive(u"Record is inactive. Please check build file of items."_s), NeedStock,
          WhenPicked(CheckFormulary), RefuseDuplicate(u"Can't charge the same Medicine/Supply."_s),
          WhenTyped(CheckFormulary), NotePosting, WriteItem, PriceStockItem, arCode, zeroPrice}},
        {OneOf({Dept::DoctorsFee}),
         {FindDoctorItem, NotePosting, WriteItem,
          PriceDoctorFee(u"No Record(s) found in the Doctor's Fee table."_s + callEDP), zeroPrice}},
        {AnyDepartment,
         {FindOtherItem, RefuseDuplicate(u"Can't charge the same Service."_s), NotePosting, WriteItem, PriceOtherItem,
          arCode, zeroPrice}},
    };
}

SheetTexts Texts()
{
    return {
        .departmentHint = u"Type the Charging Code..(See Department Codes for the list)"_s,
        .codeHint = u"Type the Service Code or First letters of Service Name then Press the <Enter> Key"_s,
        .quantityHint = u"Type how many quantity to charge."_s,
        .priceHint = u"Type the unit price."_s,
        .amountHint = u"Type the total amount to charge."_s,
        .unknownDepartment = u"Department code does not exist."_s,
        .ignoreQuestion = u"Entered items will be removed. Continue?"_s,
        .closeQuestion = u"Are you sure you want to leave Receivable Entry?"_s,
        .blank = u"Can't save a blank data. Please enter charges first."_s,
        .listTitle = u"List of Charges Entered"_s,
        .emptyList = u"No Charges Entered"_s,
        .listNote
        = u"Note  :  To cancel charges, click on the list of charges entered.Use the Arrow Keys to choose and "
          "then press the Enter Key or Double Click the Charges.."_s,
    };
}

// Up and Down go to any row, and only End and the mouse reach a doctor's price
void FreeCursor(QList<EntryColumn<ChargeLine>> &columns)
{
    for (EntryColumn<ChargeLine> &column : columns)
        column.field.staysInColumn = false;
    columns[SheetColumn::Price].field.isPassedOver = true;
}

}

SheetRules ReceivableRules(Station &station)
{
    const bool isAmountOpen = station.settings.IsAllowEditAmount;
    const SheetSteps amount{IgnoreOnOxygen, NeedAboveZero(u"Amount should be greater than zero(0)."_s),
                            WriteAmount(u"Total Amount should be greater than or equal to QTY * Unit Price."_s)};
    return {
        .texts = Texts(),
        .departments = [&station] { return ChargingCodes(station, {}); },
        .isComplete = [](const ChargeLine &line) { return line.HasAmount() && line.Amount() > Money(); },
        .isPriceOpen
        = [isAmountOpen](const ChargeLine &line) { return !isAmountOpen && line.department == Dept::DoctorsFee; },
        .catalogues = Catalogues(station),
        .quantity
        = {NeedAboveZero(u"Quantity should be greater than zero(0)."_s), NeedWholeQuantity, RefuseFeeAsQuantity,
           ConfirmDoubtfulQuantity, NeedStockForQuantity, WriteQuantity, AskOxygenReading(Icon::Question)},
        .price = {NeedReferencePrice(u"Unit Price should be greater >= %1"_s), WritePrice},
        .amount = isAmountOpen ? amount : SheetSteps(),
        .adaptColumns = FreeCursor,
        .readsListAfterDialogs = false,
    };
}
