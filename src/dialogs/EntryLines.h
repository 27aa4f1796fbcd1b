#pragma once

#include "data/Errors.h"
#include "platform/grid/EntryGrid.h"

#include <QColor>

// A column of an entry grid over lines of this type
template <typename Line>
struct EntryColumn {
    // Checks what was typed (trimmed) and writes it into the line. What it writes stays, whatever it answers, so
    // "line = {}" empties a refused row. When it throws, as with Refused, the nurse is told and the line is as before.
    using Check = std::function<EntryResult(Line &line, const QString &typed)>;
    using Text = std::function<QString(const Line &)>;
    using Test = std::function<bool(const Line &)>;
    using Color = std::function<QColor(const Line &)>;

    EntryField field;
    Text text{};      // without it the column numbers the rows
    Test isOpen{};    // without it the column is open in every row
    Check enter{};    // without it the column is only shown
    Check pick{};     // a "..." button beside the box
    // Whether Enter only moves on where the nurse has typed nothing in this cell. The check would undo what she has
    // entered behind it: a code looked up again would bring back its usual price. Without this test, Enter only moves
    // on from the code of a complete line.
    Test isSettled{};
    // Empties what belongs to this code, as soon as the nurse types another one over it. Escape brings that back. The
    // check of the new code gets the line as it was, since she may have typed the same code again. Where she leaves the
    // code empty, the line is deleted.
    std::function<void(Line &line)> clear{};
    Color color{};
    Color background{};
};

// The lines behind an EntryGrid. A window keeps one, and reads its facts here, never from the cells.
template <typename Line>
class EntryLines : public EntryModel
{
public:
    using Test = typename EntryColumn<Line>::Test;

    struct Rules {
        QList<EntryColumn<Line>> columns;
        // An empty line is added as soon as the last one is complete. Without this test none is ever added.
        Test isComplete{};
        // An empty line is also added behind a last line like this, such as one with an item but no quantity yet
        Test isFinished{};
        // From the end of a line, Enter goes to the next line like this, and to the empty one only when there is none
        Test needsMore{};
        int maxLines = 0;    // 0 is any number
    };

    explicit EntryLines(Station &station) : m_station(station) { }

    void ShowIn(EntryGrid *grid, Rules rules)
    {
        m_grid = grid;
        m_rules = std::move(rules);
        Grow();
        grid->SetModel(*this);
    }

    const QList<Line> &All() const { return m_lines; }
    const Line &Current() const { return m_lines.at(m_grid->CurrentRow()); }

    QList<Line> Complete() const
    {
        QList<Line> lines = m_lines;
        lines.removeIf([this](const Line &line) { return m_rules.isComplete && !m_rules.isComplete(line); });
        return lines;
    }

    // Whether a line other than the current one is like this
    bool HasOther(const Test &matches) const
    {
        for (int row = 0; row < m_lines.size(); ++row) {
            if (row != m_grid->CurrentRow() && matches(m_lines[row]))
                return true;
        }
        return false;
    }

    void Reset(const QList<Line> &lines = {})
    {
        beginResetModel();
        m_lines = lines;
        if (NeedsEmptyLine())
            m_lines.append(Line());
        endResetModel();
        AwaitEntry();
    }

    // Puts the cursor where the nurse types next, such as on the empty line. On any other, a stray key would change it.
    void AwaitEntry()
    {
        if (const auto next = NextEntry(-1))
            m_grid->MoveToEntry(qMin(*next, rowCount() - 1));
    }

    void Set(int row, const Line &line)
    {
        m_lines[row] = line;
        Q_EMIT dataChanged(index(row, 0), index(row, columnCount() - 1));
        Grow();
    }

    void Insert(int row, const Line &line)
    {
        beginInsertRows({}, row, row);
        m_lines.insert(row, line);
        endInsertRows();
        Grow();
    }

    void Remove(int row)
    {
        beginRemoveRows({}, row, row);
        m_lines.removeAt(row);
        endRemoveRows();
        Grow();
        m_grid->MoveToRow(qMin(row, rowCount() - 1));
        AwaitEntry();
    }

    int rowCount(const QModelIndex &parent = {}) const override { return parent.isValid() ? 0 : int(m_lines.size()); }
    int columnCount(const QModelIndex & = {}) const override { return int(m_rules.columns.size()); }

private:
    QVariant data(const QModelIndex &cell, int role) const override
    {
        const EntryColumn<Line> &column = m_rules.columns[cell.column()];
        const Line &line = m_lines[cell.row()];
        if (role == Qt::DisplayRole)
            return column.text ? column.text(line) : QString::number(cell.row() + 1);
        if (role == Qt::TextAlignmentRole)
            return int(column.field.alignment | Qt::AlignVCenter);
        const auto &paint = role == Qt::ForegroundRole ? column.color : column.background;
        if ((role == Qt::ForegroundRole || role == Qt::BackgroundRole) && paint && paint(line).isValid())
            return paint(line);
        return {};
    }

    QVariant headerData(int column, Qt::Orientation orientation, int role) const override
    {
        if (orientation != Qt::Horizontal || column < 0)    // Qt asks for -1 where there is no current cell
            return {};
        if (role == Qt::DisplayRole)
            return Field(column).title;
        return role == Qt::TextAlignmentRole ? int(Field(column).alignment | Qt::AlignVCenter) : QVariant();
    }

    const EntryField &Field(int column) const override { return m_rules.columns[column].field; }
    bool HasPicker(int column) const override { return bool(m_rules.columns[column].pick); }

    // Behind a corrected line the nurse types a new one: that must not replace the line below
    std::optional<int> NextEntry(int row) const override
    {
        if (!m_rules.isComplete)
            return std::nullopt;
        for (int next = row + 1; m_rules.needsMore && next < rowCount(); ++next) {
            if (m_rules.needsMore(m_lines[next]))
                return next;
        }
        const bool isFull = m_rules.isComplete(m_lines.last());    // or an empty line would follow it
        return isFull ? rowCount() : rowCount() - 1;
    }

    bool IsOpen(const QModelIndex &cell) const override
    {
        const EntryColumn<Line> &column = m_rules.columns[cell.column()];
        return column.enter && (!column.isOpen || column.isOpen(m_lines[cell.row()]));
    }

    // The check works on a copy of the line. It may add other lines, so the copy goes back to where its row is by then.
    EntryResult Submit(const QModelIndex &cell, const QString &typed, Request request) override
    {
        const EntryColumn<Line> &column = m_rules.columns[cell.column()];
        const QPersistentModelIndex place(cell);
        Line line = m_lines[cell.row()];
        try {
            if (request == Request::Pass && IsSettled(column, line))
                return EntryResult::Accepted;
            const EntryResult answer = (request == Request::Pick ? column.pick : column.enter)(line, typed);
            RefuseUnlessShowable(line);
            if (place.isValid())
                Set(place.row(), line);
            return answer;
        } catch (const std::exception &error) {
            ReportError(m_station, m_grid->window(), error);
            return EntryResult::Refused;
        }
    }

    bool IsSettled(const EntryColumn<Line> &column, const Line &line) const
    {
        if (column.isSettled)
            return column.isSettled(line);
        return column.field.isLookup && m_rules.isComplete && m_rules.isComplete(line);
    }

    // The text of an amount that is too large throws. Here the nurse can be told; while the grid is painted she cannot.
    void RefuseUnlessShowable(const Line &line) const
    {
        for (const EntryColumn<Line> &column : m_rules.columns) {
            if (column.text)
                column.text(line);
        }
    }

    bool ClearForTyping(const QModelIndex &cell) override
    {
        const EntryColumn<Line> &column = m_rules.columns[cell.column()];
        Line line = m_lines[cell.row()];
        if (!column.clear || column.text(line).isEmpty())
            return false;
        m_cleared = line;
        column.clear(line);
        Set(cell.row(), line);
        return true;
    }

    void TakeBackClearing(const QModelIndex &cell) override { Set(cell.row(), m_cleared); }

    bool NeedsEmptyLine() const
    {
        const bool isFull = m_rules.maxLines > 0 && m_lines.size() >= m_rules.maxLines;
        const auto isFinished = [this](const Line &line) {
            return m_rules.isComplete(line) || (m_rules.isFinished && m_rules.isFinished(line));
        };
        return m_rules.isComplete && !isFull && (m_lines.isEmpty() || isFinished(m_lines.last()));
    }

    void Grow()
    {
        if (!NeedsEmptyLine())
            return;
        beginInsertRows({}, rowCount(), rowCount());
        m_lines.append(Line());
        endInsertRows();
    }

    Station &m_station;
    EntryGrid *m_grid = nullptr;
    Rules m_rules;
    QList<Line> m_lines;
    Line m_cleared;    // as it was before its code was typed over
};
