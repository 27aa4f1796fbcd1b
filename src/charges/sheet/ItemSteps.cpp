#include "Pricing.h"
#include "SheetSteps.h"
#include "data/DepartmentCodes.h"
#include "data/Station.h"
#include "dialogs/RequestGate.h"
#include "frmDoctorsFee.h"
#include "platform/messages/Messages.h"
#include "platform/text/Formats.h"

namespace {

Outcome SetItem(CellEntry &entry, const QString &code, const QString &description)
{
    entry.typed = code;
    entry.item.department = entry.line.department;
    entry.item.code = code;
    entry.item.description = description;
    return Outcome::GoOn;
}

}

Outcome RunSteps(const SheetSteps &steps, CellEntry &entry)
{
    for (const SheetStep &step : steps) {
        if (const Outcome outcome = step(entry); outcome != Outcome::GoOn)
            return outcome;
    }
    return Outcome::Accept;
}

ItemCatalogue::Serves KeepsStock(Station &station)
{
    return [&station](const QString &department) { return !LoadRevenueLocation(station, department).isEmpty(); };
}

ItemCatalogue::Serves OneOf(const QStringList &departments)
{
    return [=](const QString &department) { return departments.contains(department); };
}

bool AnyDepartment(const QString &)
{
    return true;
}

SheetStep Step::FindStockItem(const QString &notFound)
{
    return [=](CellEntry &entry) {
        const QString location = LoadRevenueLocation(entry.station, entry.line.department);
        entry.isPicked = LeadingNumber(entry.typed) < 1;
        const auto code = entry.isPicked ? PickDrug(entry.station, entry.window, entry.typed, location) : entry.typed;
        if (!code)
            return Outcome::Stop;
        entry.drug = SearchDrug(entry.station, *code, location, entry.patient.admission);
        if (!entry.drug) {
            TellRefusal(entry.window, notFound);
            return Outcome::Stop;
        }
        const Drug &drug = *entry.drug;
        entry.item.location = location;
        return SetItem(entry, drug.code, drug.LineText(entry.station.settings.AppendDrugDescCharge));
    };
}

Outcome Step::FindExamItem(CellEntry &entry)
{
    entry.rated = FindExam(entry.station, entry.window, entry.line.department, entry.typed);
    return entry.rated ? SetItem(entry, entry.rated->code, entry.rated->name) : Outcome::Stop;
}

Outcome Step::FindOtherItem(CellEntry &entry)
{
    entry.rated = FindOtherRevenue(entry.station, entry.window, entry.line.department, entry.typed);
    return entry.rated ? SetItem(entry, entry.rated->code, entry.rated->name) : Outcome::Stop;
}

Outcome Step::TryOtherItem(CellEntry &entry)
{
    try {
        entry.hasClosedList = FindOtherItem(entry) == Outcome::Stop;
        return entry.hasClosedList ? Outcome::NotHere : Outcome::GoOn;
    } catch (const UnknownCode &) {
        return Outcome::NotHere;
    }
}

Outcome Step::FindDoctorItem(CellEntry &entry)
{
    const auto doctor = FindDoctor(entry.station, entry.window, entry.typed);
    return doctor ? SetItem(entry, doctor->Code, doctor->CompleteName) : Outcome::Stop;
}

SheetStep Step::WhenPicked(const SheetStep &step)
{
    return [=](CellEntry &entry) { return entry.isPicked ? step(entry) : Outcome::GoOn; };
}

SheetStep Step::WhenTyped(const SheetStep &step)
{
    return [=](CellEntry &entry) { return entry.isPicked ? Outcome::GoOn : step(entry); };
}

SheetStep Step::RefuseInactive(const QString &refusal)
{
    return [=](CellEntry &entry) {
        if (!entry.drug->isInactive)
            return Outcome::GoOn;
        Tell(entry.window, refusal, Icon::Warning);
        return Outcome::Stop;
    };
}

Outcome Step::NeedStock(CellEntry &entry)
{
    const double stock = entry.drug->stockOnHand;
    if (!entry.station.settings.ChecksStock() || (stock > 0 && stock >= entry.item.quantity.value_or(0)))
        return Outcome::GoOn;
    Tell(entry.window,
         u"There is no stock left for %1. The system can't process the specified item."_s.arg(entry.drug->name),
         Icon::Critical);
    return Outcome::ClearItem;
}

Outcome Step::ConfirmRepeatPostedCharge(CellEntry &entry)
{
    const auto time = PostedTodayAt(entry.station, entry.patient, entry.item.department, entry.item.code);
    const bool goesOn = !time
        || Ask(entry.window, u"This Item has been POSTED TODAY AT %1. Do you wish to REPEAT it ?"_s.arg(*time),
               Icon::Critical, u"Message "_s, Answer::Neither);
    entry.item.knownPosting = time.value_or(QString());
    return goesOn ? Outcome::GoOn : Outcome::RestartRow;
}

Outcome Step::NotePosting(CellEntry &entry)
{
    entry.item.knownPosting
        = PostedTodayAt(entry.station, entry.patient, entry.item.department, entry.item.code).value_or(QString());
    return Outcome::GoOn;
}

SheetStep Step::RefuseDuplicate(const QString &refusal)
{
    return [=](CellEntry &entry) {
        const auto isSame = [&](const ChargeLine &other) {
            return other.department == entry.item.department && other.code == entry.item.code;
        };
        if (std::none_of(entry.others.begin(), entry.others.end(), isSame))
            return Outcome::GoOn;
        TellRefusal(entry.window, refusal);
        return Outcome::RestartRow;
    };
}

Outcome Step::CheckFormulary(CellEntry &entry)
{
    const bool passes = IsSupplyLocation(entry.station, entry.item.location)
        || PassesFormulary(entry.station, entry.window, entry.patient.admission, entry.item.code);
    return passes ? Outcome::GoOn : Outcome::RestartRow;
}

Outcome Step::WriteItem(CellEntry &entry)
{
    ChargeLine &line = entry.line;
    if (line.code == entry.item.code) {
        line.knownPosting = entry.item.knownPosting;
        line.knownAssessment = entry.item.knownAssessment;
        return Outcome::GoOn;
    }
    line = entry.item;
    line.SetQuantity(1);
    line.isQuantityProposed = true;
    return Outcome::GoOn;
}

SheetStep Step::SetARCode(const QString &stationId, ARCodeFor use)
{
    return [=](CellEntry &entry) {
        entry.line.arCode = GetARCode(entry.station, entry.line.department, stationId, use);
        return Outcome::GoOn;
    };
}

Outcome Step::SetFixedRateFlag(CellEntry &entry)
{
    entry.line.isPriceFixed = !entry.station.settings.UseBFileFixRate || entry.rated->fixRate != u"N";
    return Outcome::GoOn;
}

SheetStep Step::PriceDoctorFee(const QString &noFees)
{
    return [=](CellEntry &entry) {
        ChargeLine &line = entry.line;
        if (HasDoctorBillRate(entry.station, line.code)) {
            line.SetFoundPrice(
                PickDoctorsFee(entry.station, entry.window, entry.patient, {line.code, line.description}));
        } else if (entry.station.settings.IsShowAmount) {
            if (!line.isRepriced)    // a fee that she has typed stays when she enters the same doctor again
                line.SetFoundPrice(GetDoctorsRate(entry.station, entry.patient, line.code));
        } else {
            Tell(entry.window, noFees, Icon::Critical);
            return Outcome::RestartRow;
        }
        return Outcome::GoOn;
    };
}

SheetStep Step::CheckZeroPrice(const QString &refusal, std::optional<Money> ChargeLine::*price)
{
    return [=](CellEntry &entry) {
        if (entry.station.settings.IsShowAmount || entry.line.*price > Money())
            return Outcome::GoOn;
        Tell(entry.window, refusal, Icon::Critical);
        return Outcome::RestartRow;
    };
}
