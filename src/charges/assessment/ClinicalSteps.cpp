#include "ClinicalSteps.h"

#include "data/DepartmentCodes.h"
#include "data/Rates.h"
#include "frmClinicalAssessmentRemarks.h"
#include "orders/requests/TypedExam.h"
#include "platform/messages/Refusal.h"
#include "platform/text/Formats.h"

namespace {

QString AccommodationClass(const CellEntry &entry)
{
    return entry.patient.IsOutPatient() ? u"A"_s : GetRoomClassification(entry.station, entry.patient.room);
}

QString ItemRateClass(const CellEntry &entry)
{
    const Settings &settings = entry.station.settings;
    return settings.IsRateforClinicalAssessmentByAccomodation ? AccommodationClass(entry)
                                                              : settings.RateForClinicalAssessment.trimmed();
}

QString ExamRateClass(const CellEntry &entry)
{
    const QString &department = entry.line.department;
    if (entry.station.settings.IsSite(Site::VOMEK)) {
        if (department == Dept::CtScan || department == Dept::HeartStation)
            return AccommodationClass(entry);
        if (QStringList{Dept::Laboratory, Dept::Xray, Dept::Ultrasound}.contains(department)
            && !entry.patient.IsOutPatient())
            return u"B"_s;
    }
    return ItemRateClass(entry);
}

Outcome PriceInClass(CellEntry &entry, const QString &rateClass)
{
    entry.line.SetFoundPrice(RateOfClass(*entry.rated, rateClass));
    return Outcome::GoOn;
}

}

SheetStep Step::FindCatalogueDrug(const QString &notFound)
{
    return [=](CellEntry &entry) {
        const bool isSupply = entry.line.department == Dept::CentralSupply;
        const QString location = isSupply ? Location::CentralSupply : Location::Pharmacy;
        const auto code = isSupply ? PickDrug(entry.station, entry.window, entry.typed, location) : entry.typed;
        if (!code)
            return Outcome::Stop;
        entry.drug = SearchDrug(entry.station, *code, location);
        if (!entry.drug)
            throw Refused({notFound});
        entry.typed = entry.drug->code;
        entry.item = {.department = entry.line.department, .code = entry.drug->code, .description = entry.drug->name};
        return Outcome::GoOn;
    };
}

Outcome Step::PriceCatalogueDrug(CellEntry &entry)
{
    const bool isByRoom = entry.station.settings.IsRateforClinicalAssessmentByAccomodation;
    entry.line.SetFoundPrice(isByRoom ? entry.drug->sellingPriceIn : entry.drug->sellingPriceOut);
    return Outcome::GoOn;
}

Outcome Step::PriceClinicalItem(CellEntry &entry)
{
    return PriceInClass(entry, ItemRateClass(entry));
}

Outcome Step::PriceClinicalExam(CellEntry &entry)
{
    return PriceInClass(entry, ExamRateClass(entry));
}

Outcome Step::AskPortableMachine(CellEntry &entry)
{
    ChargeLine &line = entry.line;
    if (line.department == Dept::Xray && Ask(entry.window, u"Use Portable Machine?"_s, Answer::Neither))
        line.price = line.price.value_or(Money()) + Money::FromDouble(entry.station.settings.PortableAmount);
    return Outcome::GoOn;
}

// With an amount of 0 the row would be complete before the nurse has come to its price
Outcome Step::LeaveFeeOpen(CellEntry &entry)
{
    entry.line.SetFoundPrice(Money());
    entry.line.isAmountPending = true;
    return Outcome::GoOn;
}

Outcome Step::AskRemarksAndSpecimen(CellEntry &entry)
{
    frmClinicalAssessmentRemarks dialog(entry.station, entry.patient, entry.line, entry.window);
    dialog.exec();
    entry.line.remarks = dialog.Entered().remarks;
    entry.line.specimen = dialog.Entered().specimen;
    if (entry.line.department != Dept::Laboratory || !entry.line.specimen.isEmpty())
        return Outcome::GoOn;
    // She has closed the dialog, and the laboratory would not know what to examine
    Tell(entry.window, u"%1 needs a specimen, and was not entered."_s.arg(entry.line.description), Icon::Warning);
    return Outcome::ClearItem;
}

Outcome Step::LimitLabQuantity(CellEntry &entry)
{
    if (entry.line.department != Dept::Laboratory)
        return Outcome::GoOn;
    const int most = GetExamMaxQty(entry.station, Dept::Laboratory, entry.line.code);
    const double typed = ParseNumber(entry.typed).value_or(0);
    if (typed <= 0 || typed > most)
        throw Refused({u"Quantity should be > 0 and <=  %1."_s.arg(most)});
    return Outcome::GoOn;
}
