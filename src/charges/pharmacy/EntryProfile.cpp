#include "EntryProfile.h"

#include "components/Drugs.h"
#include "data/DepartmentCodes.h"
#include "data/Settings.h"

namespace {

const QString codeHint = u"Type Item Code or first 4 letters of Item Name then Press <Enter>."_s;
const QString remarksHint = u"Type Addition Remarks and then Press <Enter>."_s;
const QString checkBuild = u"Record is inactive. Please check build of items."_s;
const QString checkBuildFile = u"Record is inactive. Please check build file of items."_s;
const QString sameMedicine = u"Can't request the same medicine."_s;
const QString invalidStat = u"Invalid entry. Please enter <Y> STAT and <N> Non STAT."_s;
const QString noMedicines = u"Please enter medicines to request."_s;
const QString deleteItem = u"Are you sure to delete %1?"_s;
const QString deleteRequest = u"Are you sure to delete the request?"_s;
const QString pharmacyFailed = u"Error While Saving Pharmacy Requests  "_s;

}

EntryProfile PharmacyProfile(const Settings &settings)
{
    return {
        .department = Dept::Pharmacy,
        .location = Location::Pharmacy,
        .dosageTitle = u"Freq."_s,
        .showsAmount = settings.IsShowAmount && !settings.HideCSPHRequestAmt,
        .showsStat = !settings.HidePHCSSTATCol,
        .locksQuantity = settings.PHQtyBaseFrequency,
        .needsExactNumber = true,
        .joinsDescription = settings.AppendDrugDescCharge,
        .startDosage = settings.DefaultDosage.trimmed(),
        .usesRoomClassRate = true,
        .usesCompanyPrice = settings.IsCompanyPrice,
        .marksUp = settings.AllowNurseRequestPHMarkUp,
        .checksRepeats = true,
        .guardsWardMedicines = true,
        .warnsOfHighAlert = settings.HighAlert,
        .testsStock = settings.ChecksStock(),
        .testsStockAtDosage = settings.ChecksStock(),
        .needsWholeQuantity = true,
        .texts = {
            .openingHint = u"Type Item Code or first 4 letters of Item Name then press <Enter>."_s,
            .codeHint = codeHint,
            .remarksHint = u"Type additional remarks and then press <Enter>."_s,
            .inactive = {u"Item is inactive. Please check build file of items."_s},
            .duplicate = {u"Can't request the same medicine. Please check previous requests."_s},
            .invalidStat = invalidStat,
            .nothingEntered = noMedicines,
            .deleteQuestion = deleteItem,
            .saveFailed = pharmacyFailed,
        },
    };
}

EntryProfile SupplyProfile(const Settings &settings)
{
    return {
        .department = Dept::CentralSupply,
        .location = Location::CentralSupply,
        .isForMedicines = false,
        .showsAmount = settings.IsShowAmount && !settings.HideCSPHRequestAmt,
        .showsStat = !settings.HidePHCSSTATCol,
        .needsExactNumber = true,
        .joinsDescription = settings.AppendDrugDescCharge,
        .usesRoomClassRate = true,
        .usesCompanyPrice = settings.IsCompanyPrice,
        .marksUp = settings.AllowNurseRequestCSMarkUp && !settings.IsCompanyPrice,
        .checksRepeats = true,
        .testsStock = settings.ChecksStock(),
        .needsWholeQuantity = true,
        .texts = {
            .codeHint = u"Type Item Code or first four letters of Item Name then Press <Enter>."_s,
            .remarksHint = remarksHint,
            .inactive = {checkBuild, {{Route::Picked, checkBuildFile}}},
            .duplicate = {u"Can't request the same supply."_s, {{Route::Picked, u"Can't Request the Same Supply."_s}}},
            .invalidStat = u"Invalid entry. Please Enter <Y> STAT and <N> Non STAT."_s,
            .nothingEntered = u"Please enter supplies to request."_s,
            .deleteQuestion = deleteItem,
            .entryFailed = u"Error While Selecting Supply.  "_s,
            .saveFailed = u"Error while saving requested supplies.  "_s,
        },
    };
}

EntryProfile TranscriptionProfile()
{
    return {
        .department = Dept::Pharmacy,
        .location = Location::Pharmacy,
        .dosageTitle = u"Dosage"_s,
        .opensRowWithoutItem = true,
        .removesAtOnce = true,
        .texts = {
            .openingHint = codeHint + u"..."_s,
            .codeHint = codeHint,
            .remarksHint = remarksHint,
            .inactive = {checkBuild, {{Route::PickedAmongGenerics, checkBuildFile}}},
            .duplicate = {sameMedicine},
            .nothingEntered = noMedicines,
            .deleteQuestion = deleteRequest,
        },
    };
}

EntryProfile HomeMedsProfile(const Settings &settings)
{
    return {
        .department = Dept::Pharmacy,
        .location = Location::Pharmacy,
        .dosageTitle = u"Freq."_s,
        .showsAmount = settings.IsShowAmount,
        .showsStat = true,
        .locksQuantity = settings.PHQtyBaseFrequency,
        .opensRowWithoutItem = true,
        .usesCompanyPrice = settings.IsCompanyPrice,
        .checksRepeats = true,
        .warnsOfHighAlert = settings.HighAlert,
        .testsStock = settings.ChecksStock(),
        .needsWholeQuantity = true,
        .removesAtOnce = true,
        .texts = {
            .openingHint = codeHint + u"..."_s,
            .codeHint = codeHint,
            .remarksHint = remarksHint,
            .inactive = {checkBuildFile},
            .duplicate = {sameMedicine},
            .invalidStat = invalidStat,
            .nothingEntered = noMedicines,
            .deleteQuestion = deleteRequest,
            .saveFailed = pharmacyFailed,
        },
    };
}
