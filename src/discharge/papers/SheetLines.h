#pragma once

#include "DischargeSheet.h"
#include "dialogs/EntryLines.h"

#include <QKeyEvent>

// What the two grids of the structured sheet have in common. The first column numbers the lines. A line counts once
// its second column is filled, whatever else is missing, and Up and Down do not pass an empty second or fourth.
template <typename Line>
class SheetLines : public EntryLines<Line>
{
protected:
    enum Column { Number, Subject, Detail = 3 };

    SheetLines(Station &station, EntryGrid &grid) : EntryLines<Line>(station), m_station(station), m_grid(grid)
    {
        grid.installEventFilter(this);
        // Loaded lines are not numbered until one is added
        QObject::connect(this, &EntryModel::modelReset, &grid, [&grid] { grid.hideColumn(Number); });
        QObject::connect(this, &EntryModel::rowsInserted, &grid, [&grid] { grid.showColumn(Number); });
    }

    static EntryColumn<Line> NumberColumn() { return {.field = {.title = u"#"_s, .width = 2}}; }

    // Takes the text as it is typed: a blank fills the cell
    EntryColumn<Line> TextColumn(EntryField field, QString Line::*text) const
    {
        field.filter = EntryFilter::AsTyped;
        return {.field = field, .text = text, .enter = [this, text](Line &line, const QString &) {
                    line.*text = m_grid.Typed();
                    return EntryResult::Accepted;
                }};
    }

    bool eventFilter(QObject *, QEvent *event) override
    {
        const int key = event->type() == QEvent::KeyPress ? static_cast<QKeyEvent *>(event)->key() : 0;
        if (key != Qt::Key_Up && key != Qt::Key_Down)
            return false;
        const int row = m_grid.CurrentRow() + (key == Qt::Key_Up ? -1 : 1);
        const auto bars
            = [&](Column column) { return m_grid.CurrentColumn() > column && m_grid.Text(row, column).isEmpty(); };
        return bars(Subject) || bars(Detail);
    }

    Station &m_station;
    EntryGrid &m_grid;
};

class MedicineLines : public SheetLines<TakeHomeMedicine>
{
public:
    MedicineLines(Station &station, EntryGrid &grid);

private:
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
