#include "SheetLines.h"

#include "components/CodeSearch.h"
#include "components/Drugs.h"
#include "data/Station.h"
#include "platform/messages/Refusal.h"
#include "platform/text/Formats.h"

#include <QRegularExpression>

namespace {

constexpr int longestText = 500;        // in columns that have no other limit
constexpr int lettersOfSameName = 4;    // two names that begin with the same ones are spellings of one medicine

// Such as "1 tab" or "500 mg", but not "5 FU"
bool IsDose(const QString &text)
{
    static const QRegularExpression numberAndUnit(
        uR"(^(\d*\.?\d+|1/\d)( +(m?c?g|ml|cc|iu|units?|tab(let)?s?|cap(sule)?s?|sachets?|tb?sp|drops?|puffs?)\.?)?$)"_s,
        QRegularExpression::CaseInsensitiveOption);
    return numberAndUnit.match(text).hasMatch();
}

}

MedicineLines::MedicineLines(Station &station, EntryGrid &grid) : SheetLines(station, grid, &TakeHomeMedicine::drug)
{
    using Line = TakeHomeMedicine;
    const bool isShort = station.settings.IsSite(Site::DAQ);
    const auto detail = [&](const QString &title, int width, int length, QString Line::*text) {
        return TextColumn({.title = title, .width = isShort ? 0 : width, .length = length, .isValue = true}, text);
    };
    auto drug = TextColumn({.title = u"Drugs"_s, .width = 30, .length = 200, .stretches = true}, &Line::drug);
    drug.enter = [this](Line &line, const QString &) { return TakeMedicine(line, m_grid.Typed()); };
    drug.pick = std::bind_front(&MedicineLines::PickMedicine, this);
    auto frequency = TextColumn({.title = u"Frequency"_s, .width = 8}, &Line::frequency);
    frequency.enter = std::bind_front(&MedicineLines::EnterFrequency, this);
    // Refuses a value that must belong to another column. After one Enter too many or too few, all that follow would
    // stand in the wrong one.
    const auto refusing = [](const QString &other, auto isOther, EntryColumn<Line> column) {
        column.enter = [=, take = column.enter](Line &line, const QString &typed) {
            if (typed != column.text(line).trimmed() && isOther(line, typed))
                throw Refused({u"%1 is a %2. It does not belong in this column."_s.arg(typed, other)});
            return take(line, typed);
        };
        return column;
    };
    const auto isDose = [](const Line &, const QString &typed) { return IsDose(typed); };
    const auto isFrequency = [&station](const Line &line, const QString &typed) {
        return line.frequency.isEmpty() && DosageByCode(station, typed);
    };
    const auto isQuantity = [](const Line &, const QString &typed) { return ParseNumber(typed).has_value(); };

    ShowIn(&grid,
           {.columns
            = {NumberColumn(), refusing(u"dose"_s, isDose, drug), detail(u"Dose"_s, 9, 20, &Line::dose), frequency,
               refusing(u"frequency"_s, isFrequency, detail(u"Duration"_s, 8, 50, &Line::duration)),
               detail(u"A"_s, 4, 20, &Line::timeA), detail(u"P"_s, 4, 20, &Line::timeB),
               detail(u"N"_s, 4, 20, &Line::timeC),
               TextColumn({.title = u"Time"_s, .width = isShort ? 0 : 12, .length = longestText}, &Line::time),
               detail(u"Quantity"_s, 6, longestText, &Line::quantity),
               refusing(u"quantity"_s, isQuantity, detail(u"Route"_s, 9, longestText, &Line::route)),
               TextColumn({.title = u"Remarks"_s, .width = isShort ? 50 : 18, .length = longestText}, &Line::remarks)},
            .isComplete = [this](const Line &line) { return HasSubject(line); }});
}

// Where another medicine takes the place of one that has directions, asks whether to remove these: the patient would
// take the new one by them. A corrected spelling keeps them without a question.
EntryResult MedicineLines::TakeMedicine(TakeHomeMedicine &line, const QString &drug)
{
    const QString former = std::exchange(line.drug, drug);
    TakeHomeMedicine alone;
    alone.drug = drug;
    if (line == alone || drug.startsWith(former.left(lettersOfSameName).trimmed(), Qt::CaseInsensitive))
        return EntryResult::Accepted;
    if (drug.trimmed().isEmpty()
        || Ask(m_grid.window(),
               u"%1 takes the place of %2. Do you want to remove the directions of %2?"_s.arg(drug, former),
               Answer::Neither))
        line = alone;
    return EntryResult::Accepted;
}

EntryResult MedicineLines::PickMedicine(TakeHomeMedicine &line, const QString &typed)
{
    const auto code = PickDrug(m_station, m_grid.window(), typed, Location::Pharmacy);
    const auto drug = code ? SearchDrug(m_station, *code) : std::nullopt;
    if (!drug) {
        Tell(m_grid.window(),
             u"Medicine not found in the inventory.\n\nYou may however type the name of medicine manually."_s,
             Icon::Information, u"Notifcation"_s);
        return EntryResult::Refused;
    }
    return TakeMedicine(line, drug->name + u' ' + drug->description);
}

EntryResult MedicineLines::EnterFrequency(TakeHomeMedicine &line, const QString &typed)
{
    if (typed.isEmpty() && !line.frequency.isEmpty()) {
        line.frequency.clear();
        return EntryResult::Accepted;
    }
    const auto dosage = FindDosage(m_station, m_grid.window(), typed);
    if (!dosage)
        return EntryResult::Refused;    // she has closed the list, and types another one
    line.frequency = dosage->code;
    return EntryResult::Accepted;
}

AppointmentLines::AppointmentLines(Station &station, EntryGrid &grid)
    : SheetLines(station, grid, &ReturnAppointment::doctor)
{
    using Line = ReturnAppointment;
    const auto column = [this](const QString &title, QString Line::*text) {
        return TextColumn({.title = title, .width = 20, .length = longestText, .stretches = true}, text);
    };
    auto doctor = column(u"Doctor"_s, &Line::doctor);
    doctor.enter = std::bind_front(&AppointmentLines::EnterDoctor, this);
    auto specialization = column(u"Specialization"_s, &Line::specialization);
    specialization.enter = std::bind_front(&AppointmentLines::EnterSpecialization, this);

    ShowIn(&grid,
           {.columns = {NumberColumn(), doctor, specialization, column(u"Clinic"_s, &Line::clinic),
                        column(u"Date"_s, &Line::date), column(u"Remarks"_s, &Line::remarks)},
            .isComplete = [this](const Line &line) { return HasSubject(line); }});
}

// A doctor from outside the hospital stays as typed, without a code. Emptying the name takes the appointment back.
EntryResult AppointmentLines::EnterDoctor(ReturnAppointment &line, const QString &typed)
{
    const bool isTakenBack = typed.isEmpty() && !line.doctor.isEmpty();
    const ReturnAppointment former = line;
    if (m_grid.Typed() != line.doctor)
        line.doctorId.clear();
    line.doctor = m_grid.Typed();
    if (isTakenBack)
        return EntryResult::Accepted;
    const auto doctor = FindDoctor(m_station, m_grid.window(), typed);
    if (doctor) {
        line.doctor = doctor->CompleteName;
        line.doctorId = doctor->Code;
    } else {
        Tell(m_grid.window(), u"Doctor code does not exist."_s);
    }
    // Another doctor has another clinic, to which the patient must not be sent. A name to which only words were added
    // is still the same doctor's.
    const bool isOther
        = doctor ? doctor->Code != former.doctorId : !line.doctor.contains(former.doctor, Qt::CaseInsensitive);
    if (!former.doctorId.isEmpty() && isOther)
        line.specialization = line.specializationId = line.clinic = QString();
    return EntryResult::Accepted;
}

EntryResult AppointmentLines::EnterSpecialization(ReturnAppointment &line, const QString &typed)
{
    if (typed.isEmpty() && !line.specialization.isEmpty()) {
        line.specialization.clear();
        line.specializationId.clear();
        return EntryResult::Accepted;
    }
    const auto service = FindService(m_station, m_grid.window(), typed);
    if (!service)
        return EntryResult::Refused;    // she has closed the list, and types another one
    line.specialization = service->name;
    line.specializationId = service->code;
    return EntryResult::Accepted;
}
