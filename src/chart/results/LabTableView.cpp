#include "LabTableView.h"

#include "platform/grid/ListGrid.h"
#include "platform/look/Theme.h"

#include <QHBoxLayout>
#include <QHeaderView>
#include <QScopeGuard>
#include <QScrollBar>
#include <QTimer>

#include <algorithm>

namespace {

constexpr QColor resultsColor(255, 192, 192);

// Scrolls by whole columns, so that a glucose of 247 is never cut to "47". That holds also when it is scrolled to its
// end: an empty last column is as wide as the room that the latest days leave.
class DayGrid : public ListGrid
{
public:
    explicit DayGrid(QWidget *parent) : ListGrid(parent) { setHorizontalScrollMode(ScrollPerItem); }

    void doItemsLayout() override
    {
        ListGrid::doItemsLayout();
        FitLatestDays();
    }

protected:
    void resizeEvent(QResizeEvent *event) override
    {
        const QScrollBar &place = *horizontalScrollBar();
        const bool showsLatest = place.value() == place.maximum();
        ListGrid::resizeEvent(event);
        FitLatestDays();
        if (showsLatest)
            horizontalScrollBar()->setValue(place.maximum());
    }

private:
    void FitLatestDays()
    {
        const int rest = model()->columnCount() - 1;
        int room = viewport()->width(), first = rest;
        while (first > 0 && columnWidth(first - 1) + horizontalHeader()->minimumSectionSize() <= room)
            room -= columnWidth(--first);
        if (first > 0 && first < rest) {
            setColumnWidth(rest, room);
            updateGeometries();
        }
        // While the scroll bar keeps its value, Qt does not notice that the column at that place begins elsewhere now
        horizontalHeader()->setOffsetToSectionPosition(horizontalScrollBar()->value());
    }
};

// A report in words would widen its day for every line; the list's View shows it whole
QString Shortened(const QString &text)
{
    constexpr int longest = 32;
    const QString line = text.simplified();
    return line.size() > longest ? line.left(longest) + u"..."_s : line;
}

// All results of the day, however many there are
QString ReadingsOfDay(const LabTable::Line &line, const QDate &day)
{
    QStringList results;
    for (const QString &result : line.cells.value(day))
        results.append(Shortened(result));
    return results.join(u", ");
}

// A day with so many that its column could be wider than the list is shortened, and shown whole under the pointer
ColumnStyle StyleOfDay(const LabTable &table, const QDate &day)
{
    constexpr int longest = 34;
    const bool isLong = std::ranges::any_of(
        table.lines, [&](const LabTable::Line &line) { return ReadingsOfDay(line, day).size() > longest; });
    return isLong ? ColumnStyle::Rest : ColumnStyle::Number;
}

}

LabTableView::LabTableView(QWidget *parent) : QWidget(parent), m_names(new ListGrid(this)), m_days(new DayGrid(this))
{
    m_names->setObjectName(u"mshflexLabNames"_s);
    m_days->setObjectName(u"mshflexLabTabular"_s);
    m_names->SetColumns({{0, u"EXAMINATION"_s, ColumnStyle::Rest}, {1, u"NORMAL VALUES"_s}});
    m_names->setFocusPolicy(Qt::NoFocus);
    m_names->setVerticalScrollBarPolicy(Qt::ScrollBarAlwaysOff);
    setFocusProxy(m_days);

    auto *row = new QHBoxLayout(this);
    row->setContentsMargins({});
    row->setSpacing(0);
    for (const auto &[list, other] : {std::pair(m_names, m_days), std::pair(m_days, m_names)}) {
        row->addWidget(list);
        list->SetStartRow(ListGrid::StartRow::None);
        list->SetChosenByClick();
        list->setHorizontalScrollBarPolicy(Qt::ScrollBarAlwaysOn);    // so that both have room for the same lines
        connect(list, &ListGrid::Chosen, this, &LabTableView::Chosen);
        connect(list, &ListGrid::Picked, other, &ListGrid::SetCurrentRow);
        connect(list->verticalScrollBar(), &QScrollBar::valueChanged, other->verticalScrollBar(),
                &QScrollBar::setValue);
    }
}

void LabTableView::Load(const std::function<LabTable()> &read)
{
    m_table = {};
    const auto show = qScopeGuard([this] { ShowTable(); });
    m_table = read();
}

void LabTableView::ShowTable()
{
    QList<GridColumn> columns;
    for (const QDate &day : std::as_const(m_table.days))
        columns.append({int(columns.size()), DayHeading(day), StyleOfDay(m_table, day)});
    columns.append({int(columns.size()), u" "_s, ColumnStyle::Rest});
    m_days->SetColumns(columns);

    const auto lines = [this] { return m_table.lines; };
    m_names->Load(lines, [](const LabTable::Line &line) {
        return QVariantList{line.isSection ? line.name : u"   "_s + line.name.simplified(),
                            line.normalValue.simplified()};
    });
    m_days->Load(lines, [this](const LabTable::Line &line) {
        QVariantList cells;
        for (const QDate &day : std::as_const(m_table.days))
            cells.append(ReadingsOfDay(line, day));
        return cells << QString();
    });

    for (int row = 0; row < m_table.lines.size(); ++row) {
        const bool isSection = m_table.lines[row].isSection;
        m_names->SetRowBackground(row, isSection ? Color::Rule : Color::Paper);
        m_days->SetRowBackground(row, isSection ? Color::Rule : resultsColor);
    }
    m_names->setFixedWidth(std::min(m_names->WantedWidth(), 520));
    if (const QDate latest = m_table.days.isEmpty() ? QDate() : m_table.days.last(); latest != m_latest) {
        m_latest = latest;
        ShowLatestDays();
    }
}

// Opens on the latest days, which the doctors ask for first on their round
void LabTableView::showEvent(QShowEvent *event)
{
    QWidget::showEvent(event);
    if (!event->spontaneous())
        ShowLatestDays();
}

void LabTableView::ShowLatestDays()
{
    QTimer::singleShot(0, this, [this] { m_days->horizontalScrollBar()->triggerAction(QScrollBar::SliderToMaximum); });
}
