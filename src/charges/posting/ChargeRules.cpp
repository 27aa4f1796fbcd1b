#include "ChargeRules.h"

#include "OxygenTanks.h"
#include "charges/sheet/Pricing.h"
#include "data/Account.h"
#include "data/DepartmentCodes.h"
#include "frmMarkUp.h"

namespace {

constexpr QColor packagePink(255, 192, 192);

const QString callIT = u" \nPlease contact your IT department for further assistance."_s;

Refusal NoDosage(const QString &medicine)
{
    return {u"DOSAGE ID for %1 is empty. The system can't process the specified item."_s.arg(medicine), Icon::Critical};
}

bool NeedsDosage(Station &station, const ChargeLine &line)
{
    return station.settings.ShowDosagePostMedicines && IsPharmacyRevenue(station, line.department);
}

bool LacksDosage(Station &station, const ChargeLine &line)
{
    return line.dosage.isEmpty() && NeedsDosage(station, line);
}

bool IsPackageRow(const ChargeLine &line)
{
    return !line.package.isEmpty();
}

// An item of a package costs what the package says, also when the nurse enters its code again to add a missing dosage
SheetStep UnlessInPackage(const SheetStep &price)
{
    return [=](CellEntry &entry) { return IsPackageRow(entry.line) ? Outcome::GoOn : price(entry); };
}

Outcome PriceStockItem(CellEntry &entry)
{
    const StockPrice found = PriceInventoryItem(entry.station, entry.patient, *entry.drug, entry.line.location);
    entry.line.SetFoundPrice(found.price);
    entry.line.factor = found.factor;
    return Outcome::GoOn;
}

Outcome AskDosage(CellEntry &entry)
{
    if (!NeedsDosage(entry.station, entry.line))
        return Outcome::GoOn;
    if (const auto dosage = FindDosage(entry.station, entry.window, {})) {
        if (entry.line.dosage != dosage->code && !IsPackageRow(entry.line))
            entry.line.SetQuantity(dosage->frequency);
        entry.line.dosage = dosage->code;
        entry.item.quantity = entry.line.quantity;
        return Step::NeedStock(entry);
    }
    if (!entry.line.dosage.isEmpty())
        return Outcome::GoOn;
    TellIfRefused(entry.window, NoDosage(entry.drug->name));
    return Outcome::Stop;
}

Outcome PriceRatedItem(CellEntry &entry)
{
    const auto price = PriceService(entry.station, entry.patient, entry.line.department, *entry.rated);
    entry.line.SetFoundPrice(price);
    if (!price) {
        TellRefusal(entry.window, u"No rate available for room %1."_s.arg(entry.patient.room));
        return Outcome::Stop;
    }
    return Outcome::GoOn;
}

Outcome AskMarkUp(CellEntry &entry)
{
    if (entry.station.settings.UseNewNurseMarkUp && entry.line.department == Dept::NursingServices) {
        frmMarkUp dialog(entry.station, entry.patient, entry.window);
        dialog.exec();
        entry.line.price = ApplyNurseMarkUp(*entry.line.price, dialog.Chosen());
    }
    return Outcome::GoOn;
}

// Asks before an item is charged twice: a pending request for it will be charged by its department
Outcome ConfirmRepeat(CellEntry &entry)
{
    const QStringList pending = PendingOfAnyBrand(entry.station, entry.patient, entry.item.department, entry.item.code);
    const bool goesOn = pending.isEmpty()
        || Ask(entry.window,
               pending.first() + u"\n\nIts department will charge it. Do you wish to CHARGE it here too?"_s,
               Icon::Critical, u"Message "_s, Answer::Neither);
    return goesOn ? Step::ConfirmRepeatPostedCharge(entry) : Outcome::RestartRow;
}

SheetStep RefuseSecondTank(ChargeMode mode)
{
    return [mode](CellEntry &entry) {
        if (mode != ChargeMode::Ward || !IsTankItem(entry.station.settings, entry.line.department, entry.line.code)
            || !HasOpenTank(entry.station, entry.patient.admission))
            return Outcome::GoOn;
        TellIfRefused(entry.window, TankStillOpen());
        return Outcome::Stop;
    };
}

// A glucose test stands on the bill once, with the amount of as many as were typed
Outcome CountGlucoseOnce(CellEntry &entry)
{
    if (IsGlucoseTest(entry.station.settings, entry.line.department, entry.line.code))
        entry.line.quantity = 1;
    return Outcome::GoOn;
}

QList<ItemCatalogue> Catalogues(Station &station, ChargeMode mode)
{
    using namespace Step;
    const SheetStep arCode = SetARCode(station.id, ARCodeFor::Charge);
    const SheetStep zeroPrice
        = CheckZeroPrice(u"Records indicate that the price amount of the item is zero(0)."_s + callIT);
    return {
        {KeepsStock(station),
         {FindStockItem(u"Item code does not exist."_s), NeedStock, ConfirmRepeat,
          RefuseDuplicate(u"Can't charge the same Medicine/Supply."_s), CheckFormulary, WriteItem, arCode,
          UnlessInPackage(PriceStockItem), AskDosage, zeroPrice}},
        {[&station](const QString &department) {
             return station.settings.EnableHSPostCharge && department == Dept::HeartStation;
         },
         {FindExamItem, ConfirmRepeat, RefuseDuplicate(u"Can't charge the same Service."_s), WriteItem,
          UnlessInPackage(PriceRatedItem), arCode, SetFixedRateFlag, zeroPrice}},
        {OneOf({Dept::DoctorsFee, Dept::AnaesthetistsFee}),
         {FindDoctorItem, ConfirmRepeat, WriteItem,
          UnlessInPackage(PriceDoctorFee(u"No record(s) found in the Doctor's Fee table."_s + callIT)), zeroPrice}},
        {AnyDepartment,
         {FindOtherItem, ConfirmRepeat, RefuseDuplicate(u"Can't charge the same service."_s), WriteItem,
          RefuseSecondTank(mode), UnlessInPackage(PriceRatedItem), zeroPrice, arCode, UnlessInPackage(AskMarkUp),
          SetFixedRateFlag}},
    };
}

SheetSteps QuantitySteps()
{
    using namespace Step;
    return {NeedAboveZero(u"Quantity should be greater than zero(0)."_s),
            NeedWholeQuantity,
            RefuseFeeAsQuantity,
            ConfirmDoubtfulQuantity,
            NeedStockForQuantity,
            WriteQuantity,
            CountGlucoseOnce,
            AskOxygenReading(Icon::Information),
            AskStatRate};
}

SheetSteps PriceSteps(const Settings &settings)
{
    using namespace Step;
    SheetSteps steps{NeedTwoDecimals(u"You may only enter up to two decimal digits."_s)};
    if (settings.isAllowLowerUnitPrice)    // in spite of its name, this setting forbids a lower price
        steps.append(NeedReferencePrice(u"Unit price should be greater or equal to %1"_s));
    return steps + SheetSteps{ConfirmDoubtfulPrice, ApprovePriceChange, WritePrice};
}

SheetTexts Texts(bool showsTanks)
{
    return {
        .departmentHint = u"Enter Department Code."_s,
        .codeHint = u"Enter the Service Code or First letters of Service Name then Press the <Enter> Key"_s,
        .quantityHint = u"Enter quantity to charge."_s,
        .priceHint = u"Enter unit price."_s,
        .unknownDepartment = u"Department code does not exist. Please refer to the list of department codes."_s,
        .ignoreQuestion = u"Entered data will be cleared. Do you want to continue?"_s,
        .closeQuestion = u"Are you sure you want to leave Post Charges?"_s,
        .blank = u"Can't save a blank data. Please enter charges first."_s,
        .listTitle = u"List of Charges Entered"_s,
        .emptyList = u"No Charges Entered"_s,
        .listNote = showsTanks
            ? QString()
            : u"Note: To cancel charges, click on the list of charges entered. Use the arrow keys to  "
              "choose and then press Enter or double-click the item."_s,
    };
}

// Rows of a package are pink. As the hospital has set, they show no price, are locked, or lock the whole sheet.
void ShowPackageRows(QList<EntryColumn<ChargeLine>> &columns, const Settings &settings, const QList<ChargeLine> &lines)
{
    for (int at = SheetColumn::Department; at < columns.size(); ++at) {
        EntryColumn<ChargeLine> &column = columns[at];
        const bool isSecret = settings.HidePackageItemPrice && (at == SheetColumn::Price || at == SheetColumn::Amount);
        column.background = [](const ChargeLine &line) { return IsPackageRow(line) ? packagePink : QColor(); };
        column.text = [isSecret, text = column.text](const ChargeLine &line) {
            return isSecret && IsPackageRow(line) ? QString() : text(line);
        };
        column.isOpen = [&settings, &lines, isSecret, isOpen = column.isOpen](const ChargeLine &line) {
            const bool isLocked = (IsPackageRow(line) && (isSecret || settings.NoPackageItemExclude))
                || (settings.DontMixPackages && IsPackageRow(lines.first()));
            return !isLocked && (!isOpen || isOpen(line));
        };
    }
}

}

RequestGate ChargeGate()
{
    return {
        .department = Dept::NursingServices,
        .cover = {},
        .steps = {
            {RequestGate::OpenAccount},
            {RequestGate::RoomClass,
             u"Patient has incomplete admission records.\n\nPlease refer to the Admission Dept. to check his/her records "
             "especially the room."_s},
            {RequestGate::NursingCover,
             u"The patient's account has been placed under cash basis for ( Nursing Charges ) by the Billing Officer. "
             "\n\nPlease advise the patient/watcher to see the Billing staff immediately for further instructions."_s},
            {RequestGate::DischargeOrder, u"Sorry, discharge order was already sent for this patient."_s},
        }};
}

SaveTests ChargeTests(Station &station, const Patient &patient, ChargeMode mode)
{
    if (mode == ChargeMode::Ward)
        return {.gates = {ChargeGate()}, .dependsOnStation = true};
    return {.others = {[&station, &patient] { return CheckNotInvoiced(station, patient.admission); }}};
}

SheetRules ChargeRules(Station &station, ChargeMode mode, const QList<ChargeLine> &lines)
{
    const Settings &settings = station.settings;
    const auto isComplete = [&settings](const ChargeLine &line) {
        const bool isFree = settings.AllowZeroMD && line.department == Dept::DoctorsFee && line.Amount() == Money();
        return line.HasItem() && line.quantity && (isFree || line.Amount() > Money());
    };
    return {
        .texts = Texts(mode == ChargeMode::Ward && settings.AllowOpenCloseTank),
        .departments = [&station] { return ChargingCodes(station, station.id); },
        .isComplete = isComplete,
        .isPriceOpen =
            [&settings](const ChargeLine &line) {
                return line.department == Dept::DoctorsFee || !line.isPriceFixed || settings.IsAllowEditAmount;
            },
        .catalogues = Catalogues(station, mode),
        .quantity = QuantitySteps(),
        .price = PriceSteps(settings),
        .checkDeletion = [&settings](const ChargeLine &line) -> std::optional<Refusal> {
            if (!settings.NoPackageItemExclude || !IsPackageRow(line))
                return std::nullopt;
            return Refusal{u"Sorry, you are not allowed to exclude package items.\n\nIf you want to clear the grid, "
                           "please use Ignore All button."_s};
        },
        .adaptColumns =
            [=, &station, &settings, &lines](QList<EntryColumn<ChargeLine>> &columns) {
                // On the code of a complete line, or of a package's, Enter only moves on. Where the dosage is missing,
                // it enters the code again, which asks for that.
                columns[SheetColumn::Code].isSettled = [=, &station](const ChargeLine &line) {
                    return (isComplete(line) || IsPackageRow(line)) && !LacksDosage(station, line);
                };
                if (settings.ShowDosagePostMedicines)
                    columns.append({.field = {.title = u"Dosage ID"_s, .width = 8}, .text = &ChargeLine::dosage});
                ShowPackageRows(columns, settings, lines);
            },
    };
}

bool IsGlucoseTest(const Settings &settings, const QString &department, const QString &code)
{
    return department.compare(settings.GlucoseRevenue, Qt::CaseInsensitive) == 0
        && code.compare(settings.GlucoseCode, Qt::CaseInsensitive) == 0;
}

std::optional<Refusal> CheckDosages(Station &station, const QList<ChargeLine> &lines)
{
    for (const ChargeLine &line : lines) {
        if (LacksDosage(station, line))
            return NoDosage(line.description);
    }
    return std::nullopt;
}
