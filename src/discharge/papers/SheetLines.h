#pragma once

#include "DischargeSheet.h"
#include "dialogs/EntryLines.h"

// What the two grids of the structured sheet have in common. The first column numbers the lines. Each line has a
// subject, its medicine or its doctor: until that is entered no other cell can be, and with it the line is complete.
template <typename Line>
class SheetLines : public EntryLines<Line>
{
protected:
    SheetLines(Station &station, EntryGrid &grid, QString Line::*subject)
        : EntryLines<Line>(station), m_station(station), m_grid(grid), m_subject(subject)
    {
        // Loaded lines are not numbered until one is added
        QObject::connect(this, &EntryModel::modelReset, &grid, [&grid] { grid.hideColumn(0); });
        QObject::connect(this, &EntryModel::rowsInserted, &grid, [&grid] { grid.showColumn(0); });
    }

    static EntryColumn<Line> NumberColumn() { return {.field = {.title = u"#"_s, .width = 2}}; }

    // Stores the text exactly as it was typed, even a single blank
    EntryColumn<Line> TextColumn(EntryField field, QString Line::*text) const
    {
        field.filter = EntryFilter::AsTyped;
        return {.field = field,
                .text = text,
                .isOpen = [this, text](const Line &line) { return text == m_subject || HasSubject(line); },
                .enter =
                    [this, text](Line &line, const QString &) {
                        line.*text = m_grid.Typed();
                        return EntryResult::Accepted;
                    }};
    }

    bool HasSubject(const Line &line) const { return !(line.*m_subject).trimmed().isEmpty(); }

    Station &m_station;
    EntryGrid &m_grid;
    QString Line::*m_subject;
};

class MedicineLines : public SheetLines<TakeHomeMedicine>
{
public:
    MedicineLines(Station &station, EntryGrid &grid);

private:
    EntryResult TakeMedicine(TakeHomeMedicine &line, const QString &drug);
    EntryResult PickMedicine(TakeHomeMedicine &line, const QString &typed);
    EntryResult EnterFrequency(TakeHomeMedicine &line, const QString &typed);
};

class AppointmentLines : public SheetLines<ReturnAppointment>
{
public:
    AppointmentLines(Station &station, EntryGrid &grid);

private:
    EntryResult EnterDoctor(ReturnAppointment &line, const QString &typed);
    EntryResult EnterSpecialization(ReturnAppointment &line, const QString &typed);
};
