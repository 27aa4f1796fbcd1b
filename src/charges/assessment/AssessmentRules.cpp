#include "AssessmentRules.h"

#include "Assessments.h"
#include "ClinicalSteps.h"
#include "data/DepartmentCodes.h"
#include "data/Rates.h"
#include "orders/Departments.h"
#include "platform/text/Formats.h"

namespace {

using namespace Step;

const RequestGate::Step noDischargeOrder{RequestGate::DischargeOrder,
                                         u"Sorry, discharge order was already sent for this patient."_s};

const QString callIT = u" \nPlease contact your IT department for further assistance."_s;
const QString notFound = u"Code does not exist."_s;
const QString inactive = u"Record is inactive. Please enter an active item."_s;
const QString sameMedicine = u"Can't charge the same Medicine/Supply."_s;
const QString noAmount = u"Amount should be greater than zero(0)."_s;

enum class SellingPrice { In, Out };

SheetStep PriceStockItem(SellingPrice selling)
{
    return [selling](CellEntry &entry) {
        ChargeLine &line = entry.line;
        if (line.department == Dept::Pharmacy && entry.station.settings.IsSite(Site::JERLO))
            line.SetFoundPrice(entry.drug->sellingPriceOut);
        else if (line.code.endsWith(u'P', Qt::CaseInsensitive))
            line.SetFoundPrice(
                GetPackageRate(entry.station, line.code, AsPriced(entry.station, entry.patient).PatientRoomClass));
        else
            line.SetFoundPrice(selling == SellingPrice::In ? entry.drug->sellingPriceIn : entry.drug->sellingPriceOut);
        return Outcome::GoOn;
    };
}

Outcome PriceOtherItemByRoom(CellEntry &entry)
{
    entry.line.SetFoundPrice(RateOfClass(*entry.rated, GetRoomClassification(entry.station, entry.patient.room)));
    return Outcome::GoOn;
}

// Unlike other items, heart examinations may have a rate in class "I", which RateOfClass never gives
Outcome PriceHeartExamByRoom(CellEntry &entry)
{
    const QString rateClass = GetRoomClassification(entry.station, entry.patient.room);
    const auto &rates = entry.rated->rates;
    entry.line.SetFoundPrice(rates.contains(rateClass) ? std::optional(rates[rateClass]) : std::nullopt);
    return Outcome::GoOn;
}

// A new price is charged as it was typed, although the line stays marked as urgent
Outcome DropSurcharge(CellEntry &entry)
{
    entry.line.isSurcharged &= IsPriceUnchanged(entry);
    return Outcome::GoOn;
}

// Asks before an examination or a doctor's fee is assessed or charged again on one day. The catalogues of medicines,
// supplies and services do without this step, since several on one day are ordinary.
Outcome ConfirmRepeat(CellEntry &entry)
{
    const auto moment = AssessedTodayAt(entry.station, entry.patient.admission, entry.item.department, entry.item.code);
    if (!moment)
        return ConfirmRepeatPostedCharge(entry);
    const bool goesOn
        = Ask(entry.window,
              u"This Item has been ASSESSED TODAY AT %1. Do you wish to REPEAT it ?"_s.arg(DateTimeText(*moment)),
              Icon::Critical, u"Message "_s, Answer::Neither);
    entry.item.knownAssessment = *moment;
    return goesOn ? NotePosting(entry) : Outcome::RestartRow;
}

QList<ItemCatalogue> CashCatalogues(Station &station)
{
    const SheetStep sameService = RefuseDuplicate(u"Can't charge the same service."_s);
    const SheetStep zeroPrice = CheckZeroPrice(u"Record(s) indicate that the amount of the item is zero."_s + callIT);
    return {
        {KeepsStock(station),
         {FindStockItem(notFound), RefuseInactive(inactive), NeedStock, RefuseDuplicate(sameMedicine), WriteItem,
          PriceStockItem(SellingPrice::In), zeroPrice}},
        {OneOf(station.settings.EnableHSPostCharge ? QStringList{Dept::HeartStation} : QStringList()),
         {FindExamItem, sameService, ConfirmRepeat, WriteItem, PriceHeartExamByRoom, SetFixedRateFlag, zeroPrice}},
        {OneOf({Dept::DoctorsFee}),
         {FindDoctorItem, ConfirmRepeat, WriteItem,
          PriceDoctorFee(u"No Record(s) found in the Doctor's Fee table."_s + callIT), zeroPrice}},
        {AnyDepartment, {FindOtherItem, sameService, WriteItem, PriceOtherItemByRoom, SetFixedRateFlag, zeroPrice}},
    };
}

QList<ItemCatalogue> ClinicalCatalogues(Station &station)
{
    const QString sameItem = u"Can't charge the same item."_s;
    const SellingPrice selling
        = station.settings.IsRateforClinicalAssessmentByAccomodation ? SellingPrice::In : SellingPrice::Out;
    // Looks at the item's own rate: with the portable machine added, an item without a rate would pass
    const SheetStep zeroPrice = CheckZeroPrice(u"Records indicate that the amount of the item is zero(0)."_s + callIT,
                                               &ChargeLine::referencePrice);
    const SheetSteps takeDrug{RefuseDuplicate(sameItem), WriteItem, PriceCatalogueDrug, AskRemarksAndSpecimen,
                              zeroPrice};
    return {
        {KeepsStock(station),
         {FindStockItem(notFound), WhenPicked(RefuseDuplicate(sameMedicine)), WhenTyped(RefuseDuplicate(sameItem)),
          NeedStock, WriteItem, PriceStockItem(selling), zeroPrice}},
        {OneOf({Dept::DoctorsFee}), {FindDoctorItem, ConfirmRepeat, WriteItem, LeaveFeeOpen, zeroPrice}},
        {AnyDepartment,
         {TryOtherItem, RefuseDuplicate(sameItem), WriteItem, PriceClinicalItem, AskRemarksAndSpecimen,
          SetFixedRateFlag, zeroPrice}},
        {[](const QString &department) { return FindDepartment(department).isTypedFromCatalogue; },
         {FindExamItem, RefuseDuplicate(u"Can't charge the same exam."_s), ConfirmRepeat, WriteItem, PriceClinicalExam,
          AskPortableMachine, AskRemarksAndSpecimen, SetFixedRateFlag, zeroPrice}},
        {OneOf({Dept::Pharmacy}), SheetSteps{FindCatalogueDrug(notFound), RefuseInactive(inactive)} + takeDrug},
        {OneOf({Dept::CentralSupply}),
         SheetSteps{FindCatalogueDrug(notFound),
                    RefuseInactive(u"Record is inactive. Please check build file of items."_s)}
             + takeDrug},
    };
}

SheetSteps QuantitySteps(NothingConsumed nothing)
{
    return {NeedAboveZero(u"Quantity should be greater than zero(0)."_s),
            NeedWholeQuantity,
            RefuseFeeAsQuantity,
            ConfirmDoubtfulQuantity,
            NeedStockForQuantity,
            WriteQuantity,
            AskOxygenReading(Icon::Question, nothing),
            AskStatRate};
}

void AddFixedRateColumn(QList<EntryColumn<ChargeLine>> &columns)
{
    const auto flag = [](const ChargeLine &line) {
        return !line.HasItem() || line.department == Dept::DoctorsFee ? QString() : line.isPriceFixed ? u"Y"_s : u"N"_s;
    };
    columns.append({.field = {.width = 2}, .text = flag});
}

// What the two windows have in common
SheetRules AssessmentRules(const Settings &settings)
{
    SheetRules rules;
    SheetTexts &texts = rules.texts;
    texts.departmentHint = u"Type the Department Code.(See Department Codes for the list)"_s;
    texts.codeHint = u"Type the Service Code or First letters of Service Name then Press the <Enter> Key."_s;
    texts.quantityHint = u"Type quantity to charge."_s;
    texts.priceHint = u"Type the unit price."_s;
    texts.unknownDepartment = u"Department code does not exist. Please refer to the list of department codes."_s;
    texts.blankRows = u"Can't save a blank data. Please enter charges first."_s;
    texts.listTitle = u"List of Assessments Entered"_s;
    rules.maxLines = settings.AssessmentMaxItems;
    rules.isPriceOpen = [&settings](const ChargeLine &line) {
        return line.department == Dept::DoctorsFee
            || (line.department != Dept::Oxygen && (!line.isPriceFixed || settings.IsAllowEditAmount));
    };
    rules.price = {NeedAboveZero(noAmount), ConfirmDoubtfulPrice, WritePrice};
    rules.adaptColumns = AddFixedRateColumn;
    return rules;
}

}

RequestGate CashAssessmentGate()
{
    return {.department = Dept::NursingServices,
            .cover = {},
            .steps
            = {{RequestGate::RoomClass,
                u"Patient has incomplete admission records. Please refer to the Admission Dept. to check his/her "
                "record especially the room."_s},
               noDischargeOrder}};
}

RequestGate ClinicalAssessmentGate()
{
    return {.department = Dept::NursingServices, .cover = {}, .steps = {noDischargeOrder}};
}

SheetRules CashAssessmentRules(Station &station)
{
    SheetRules rules = AssessmentRules(station.settings);
    SheetTexts &texts = rules.texts;
    texts.ignoreQuestion = u"Entered items will be removed. Do you want to continue?"_s;
    texts.closeQuestion = u"Are you sure you want to leave Cash Assessment?"_s;
    texts.blank = u"Can't save a blank charge. Please enter a charge first."_s;
    texts.emptyList = u"No Assessments Entered"_s;
    texts.listNote = u"Note  :  To cancel assessment, click on the list of cash assessment entered. Use the Arrow Keys "
                     "to choose and then press the Enter key or double-click item."_s;
    rules.departments = [&station] { return ChargingCodes(station, station.id); };
    rules.isComplete = [](const ChargeLine &line) { return line.HasAmount() && line.Amount() > Money(); };
    rules.catalogues = CashCatalogues(station);
    rules.quantity = QuantitySteps(NothingConsumed::CountsOne);
    rules.price = {NeedAboveZero(noAmount), ConfirmDoubtfulPrice, DropSurcharge, WritePrice};
    return rules;
}

SheetRules ClinicalAssessmentRules(Station &station, const Patient &patient)
{
    SheetRules rules = AssessmentRules(station.settings);
    SheetTexts &texts = rules.texts;
    texts.ignoreQuestion = u"Entered items will be removed. Continue?"_s;
    texts.closeQuestion = u"Are you sure you want to leave Clinical Assessment?"_s;
    texts.blank = u"Can't save a blank charge. Please enter charges."_s;
    texts.emptyList = u"No Assessment Entered"_s;
    texts.listNote
        = u"Note :  To cancel assessment, click on the list of cash assessment entered.Use the Arrow Keys to "
          "choose and then press the Enter Key or Double Click the Assessment."_s;
    rules.departments = [&station, admission = patient.admission] { return ClinicalDepartments(station, admission); };
    rules.isComplete = &ChargeLine::HasAmount;    // also one of 0, which the cashier may price
    rules.catalogues = ClinicalCatalogues(station);
    rules.quantity = SheetSteps{LimitLabQuantity} + QuantitySteps(NothingConsumed::LeavesEmpty);
    return rules;
}
