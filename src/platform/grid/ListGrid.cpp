#include "ListGrid.h"

#include "RowModel.h"
#include "RowPainter.h"
#include "platform/boxes/Edits.h"
#include "platform/keys/Keys.h"
#include "platform/look/Theme.h"
#include "platform/messages/Refusal.h"

#include <QApplication>
#include <QHeaderView>
#include <QKeyEvent>
#include <QLineEdit>
#include <QPainter>
#include <QScrollBar>
#include <QTimer>

namespace {

const QString unread = u"The list could not be read"_s;

constexpr int sidePadding = 6;    // of a heading

// Shortens a heading that the edge of the list cuts off, as the texts below it are
class ListHead : public QHeaderView
{
public:
    explicit ListHead(QWidget *parent) : QHeaderView(Qt::Horizontal, parent) { }

protected:
    void paintSection(QPainter *painter, const QRect &place, int section) const override
    {
        QHeaderView::paintSection(painter, place & viewport()->rect(), section);
    }

    void initStyleOptionForIndex(QStyleOptionHeader *option, int section) const override
    {
        QHeaderView::initStyleOptionForIndex(option, section);
        const int left = sectionViewportPosition(section), right = left + sectionSize(section);
        const int seen = qMin(right, viewport()->width()) - qMax(left, 0);
        if (seen < sectionSize(section))
            option->text = option->fontMetrics.elidedText(option->text, Qt::ElideRight, seen - 2 * sidePadding);
    }
};

// The cell that is current when the row is. The Menu key opens the menu where the current cell is: with a hidden one
// that would be the top of the list.
QModelIndex FirstShownCell(const QTableView &list, int row)
{
    int column = 0;
    while (column + 1 < list.model()->columnCount() && list.isColumnHidden(column))
        ++column;
    return list.model()->index(row, column);
}

}

ListGrid::ListGrid(QWidget *parent)
    : QTableView(parent), m_model(new RowModel(this)), m_painter(new RowPainter(*this, *m_model)), m_notice(unread),
      m_search(*m_model)
{
    setModel(m_model);
    setItemDelegate(m_painter);
    setSelectionMode(NoSelection);    // the current row is all there is
    setEditTriggers(NoEditTriggers);
    setAutoScroll(false);
    setShowGrid(false);
    setTabKeyNavigation(false);
    setHorizontalScrollMode(ScrollPerPixel);
    setVerticalScrollMode(ScrollPerPixel);
    verticalHeader()->hide();
    setHorizontalHeader(new ListHead(this));
    m_painter->Measure();
    horizontalHeader()->setSectionsClickable(false);
    horizontalHeader()->setHighlightSections(false);
    horizontalHeader()->setMinimumSectionSize(fontMetrics().height());
    // Texts are shortened where the edge cuts them off, so they change when the list is scrolled sideways
    for (QWidget *part : {viewport(), horizontalHeader()->viewport()})
        connect(horizontalScrollBar(), &QScrollBar::valueChanged, part, qOverload<>(&QWidget::update));
}

void ListGrid::SetColumns(const QList<GridColumn> &columns)
{
    m_model->SetColumns(columns);
    HideColumns();
    scheduleDelayedItemsLayout();
}

// To be called after each change of the model, since the head then shows all columns again
void ListGrid::HideColumns()
{
    for (int section = 0; section < m_model->columnCount(); ++section)
        setColumnHidden(section, !m_model->Columns()[section].isShown);
}

void ListGrid::SetEmptyText(const QString &text)
{
    m_emptyText = text;
    viewport()->update();
}

void ListGrid::FollowMouse(std::function<bool()> mayTakeFocus)
{
    m_mayTakeFocus = std::move(mayTakeFocus);
    setMouseTracking(true);
    connect(this, &ListGrid::Chosen, this, [this] { m_isPicked = false; });
}

void ListGrid::FollowKeysOf(QLineEdit *box)
{
    setFocusProxy(box);    // so that the current row is painted as in a list that has the keys
    box->installEventFilter(this);
}

bool ListGrid::eventFilter(QObject *box, QEvent *event)
{
    if (box != focusProxy())
        return QTableView::eventFilter(box, event);
    if (event->type() == QEvent::FocusIn || event->type() == QEvent::FocusOut)
        viewport()->update();
    if (event->type() == QEvent::FocusIn)
        return !focusProxy()->hasFocus();    // a dialog that opens sends one too early, which would mark the typed name
    if (event->type() != QEvent::KeyPress)
        return false;
    auto *key = static_cast<QKeyEvent *>(event);
    const bool isForList = RowAfterKey(key->key()) && key->key() != Qt::Key_Home && key->key() != Qt::Key_End;
    if (isForList)
        keyPressEvent(key);
    return isForList;
}

void ListGrid::SetTicks(std::function<bool(int row)> isTicked)
{
    m_model->isTicked = std::move(isTicked);
    scheduleDelayedItemsLayout();
}

void ListGrid::SetPictures(std::function<QIcon(int row)> picture)
{
    m_model->picture = std::move(picture);
    scheduleDelayedItemsLayout();
}

void ListGrid::SetMarks(std::function<bool(int row)> isMarked)
{
    m_model->isMarked = std::move(isMarked);
}

void ListGrid::Load(const std::function<Result()> &read)
{
    if (isVisible() && !m_loading.isValid())
        m_loading.start();
    // Clicks that were made during a long read arrive a moment after it
    QTimer::singleShot(0, this, [this, load = ++m_loads] {
        QTimer::singleShot(TakesClicks() ? 0 : 100, this, [this, load] { EndLoading(load); });
    });
    Result rows;
    try {
        rows = read();
    } catch (const RefusedEntry &) {
        throw;    // the nurse has to correct what is to be read, such as a date: the list stays as it is
    } catch (...) {
        Clear(unread);
        throw;
    }
    if (!TakesClicks())
        m_pointedKey = KeyUnderPointer();    // the pointer may have moved during the read, over the old rows
    Show(rows, std::nullopt);
}

void ListGrid::LoadMatches(const QString &typed, const std::function<Result()> &read)
{
    const QString text = typed.trimmed();
    SetStartRow(StartRow::None);
    Load(read);
    if (text.isEmpty() || Count() == 0)
        return;
    SetCurrentRow(Count() == 1 ? 0 : m_search.FindNamed(text));
    if (CurrentRow() < 0)
        m_found = Found::Several;
}

void ListGrid::EndLoading(int load)
{
    if (load != m_loads)
        return;
    if (!TakesClicks() && m_pointerRestsAt != QCursor::pos())
        m_pointedKey = KeyUnderPointer();
    m_loading.invalidate();
}

void ListGrid::Clear(const QString &notice)
{
    Show({}, notice);
}

Result ListGrid::UnderColumns(const QList<QVariantList> &rows) const
{
    QStringList names;
    for (const GridColumn &column : m_model->Columns())
        names.append(column.key.Name());
    if (!rows.isEmpty())
        names.resize(rows.first().size());
    return {names, rows};
}

void ListGrid::Show(const Result &rows, const std::optional<QString> &notice)
{
    const QString key = m_key ? Text(CurrentRow(), *m_key) : QString();
    const bool wasFound = std::exchange(m_found, Found::One) == Found::One;
    m_notice = notice;
    m_pressedRow = -1;
    m_model->SetRows(rows);
    HideColumns();
    scheduleDelayedItemsLayout();

    // No start row takes the place of a row that was current, nor of a name that was not found
    m_isRowGone = m_isRowGone || !wasFound || !key.isEmpty();
    const int row = RowAfterLoad(key);
    m_isRowGone = m_isRowGone && row < 0;
    setCurrentIndex(FirstShownCell(*this, row));
    ScrollToCurrent();
    m_pointerRestsAt = QCursor::pos();
    m_isPicked = false;
    Q_EMIT CurrentChanged(CurrentRow());
}

int ListGrid::RowAfterLoad(const QString &key) const
{
    for (int row = 0; !key.isEmpty() && row < Count(); ++row) {
        if (Text(row, *m_key) == key)
            return row;
    }
    if (m_isRowGone)
        return -1;
    return m_startRow == StartRow::First ? 0 : m_startRow == StartRow::Last ? Count() - 1 : -1;
}

int ListGrid::Count() const
{
    return m_model->rowCount();
}

Row ListGrid::Record(int row) const
{
    return m_model->Rows()[row];
}

std::optional<Row> ListGrid::Selected() const
{
    return CurrentRow() < 0 ? std::nullopt : std::optional(Record(CurrentRow()));
}

QString ListGrid::Text(int row, const ColumnKey &column) const
{
    return m_model->Text(row, column);
}

int ListGrid::WantedWidth()
{
    ensurePolished();
    m_painter->Measure();
    return m_painter->WantedWidth() + verticalScrollBar()->sizeHint().width() + 2 * frameWidth();
}

void ListGrid::SetText(int row, const ColumnKey &column, const QString &text)
{
    m_model->Look(row, column).text = text;
    scheduleDelayedItemsLayout();
}

void ListGrid::SetRowColor(int row, const QColor &color)
{
    m_model->Look(row).letters = color;
    viewport()->update();
}

void ListGrid::SetRowBackground(int row, const QColor &color)
{
    m_model->Look(row).background = color;
    viewport()->update();
}

void ListGrid::SetCellColor(int row, const ColumnKey &column, const QColor &color)
{
    m_model->Look(row, column).background = color;
    viewport()->update();
}

void ListGrid::SetAlarming(int row, const ColumnKey &column)
{
    m_model->Look(row, column).isAlarming = true;
    scheduleDelayedItemsLayout();
}

void ListGrid::SetCurrentRow(int row)
{
    MakeCurrent(row);
    ScrollToCurrent();
}

void ListGrid::MakeCurrent(int row)
{
    const int before = CurrentRow();
    m_found = Found::One;
    m_isRowGone = false;
    setCurrentIndex(FirstShownCell(*this, row));
    viewport()->update();
    if (CurrentRow() != before)
        Q_EMIT CurrentChanged(CurrentRow());
}

// Up or down only: the columns that the nurse has scrolled to stay
void ListGrid::ScrollToCurrent()
{
    m_scrollsWhenShown = !isVisible();
    if (m_scrollsWhenShown || CurrentRow() < 0)
        return;
    executeDelayedItemsLayout();
    const int top = rowViewportPosition(CurrentRow());
    const int below = top + rowHeight(CurrentRow()) - viewport()->height();
    verticalScrollBar()->setValue(verticalScrollBar()->value() + qMin(top, qMax(below, 0)));
}

void ListGrid::Pick(int row)
{
    m_isPicked = true;
    SetCurrentRow(row);
    m_pointedKey = KeyUnderPointer();    // the list may have scrolled
    if (CurrentRow() >= 0)
        Q_EMIT Picked(CurrentRow());
}

void ListGrid::Act(int row)
{
    if (m_model->isTicked)
        Q_EMIT Toggled(row);
    else
        Q_EMIT Chosen(row);
    viewport()->update();
}

std::optional<int> ListGrid::RowAfterKey(int key) const
{
    const int page = qMax(1, viewport()->height() / verticalHeader()->defaultSectionSize());
    const int down = m_found == Found::Several ? 0 : 1;    // the first of several is marked, and Down chooses it
    const QHash<int, int> steps{{Qt::Key_Up, -1},         {Qt::Key_Down, down},     {Qt::Key_PageUp, -page},
                                {Qt::Key_PageDown, page}, {Qt::Key_Home, -Count()}, {Qt::Key_End, Count()}};
    if (!steps.contains(key))
        return std::nullopt;
    return qMax(0, qMin(currentIndex().row() + steps[key], Count() - 1));
}

void ListGrid::keyPressEvent(QKeyEvent *event)
{
    if (IsModifier(event->key()))
        return event->ignore();    // Shift belongs to the capital that follows, and does not end the name
    if (SearchByKey(*event))
        return;
    const int key = event->key();
    const bool isEnter = IsEnter(key);
    m_typed.End();
    if (const auto row = RowAfterKey(key)) {
        if (*row != CurrentRow())
            Pick(*row);
    } else if (key == Qt::Key_Left || key == Qt::Key_Right) {
        QAbstractScrollArea::keyPressEvent(event);
    } else if (isEnter && m_isRowGone && Count() > 0) {
        return;    // one Enter too many: going on to a button would lose the name that the nurse types next
    } else if (CurrentRow() < 0 || (!isEnter && key != Qt::Key_Space)) {
        event->ignore();
    } else if (event->isAutoRepeat()) {
        return;    // a key that is held down acts once
    } else if (isEnter) {
        Q_EMIT Chosen(CurrentRow());
    } else if (m_isChosenByClick || m_model->isTicked) {
        Act(CurrentRow());
    } else {
        Pick(CurrentRow());
    }
}

QString ListGrid::KeyOf(int row) const
{
    return m_key ? Text(row, *m_key) : QString::number(row);
}

QString ListGrid::KeyUnderPointer() const
{
    return KeyOf(rowAt(viewport()->mapFromGlobal(QCursor::pos()).y()));
}

void ListGrid::mouseMoveEvent(QMouseEvent *event)
{
    const int row = rowAt(event->pos().y());
    if (!m_mayTakeFocus || row < 0 || event->buttons() != Qt::NoButton)
        return;
    m_pointedKey = KeyOf(row);
    // Less than the height of a row is no movement of the nurse's, but a bump against the table
    const QPoint place = event->globalPosition().toPoint();
    if (m_pointerRestsAt && (place - *m_pointerRestsAt).manhattanLength() < verticalHeader()->defaultSectionSize())
        return;
    m_pointerRestsAt.reset();
    if (!m_isPicked)
        MakeCurrent(row);
    if (m_mayTakeFocus())
        setFocus();
}

bool ListGrid::ActsOnClickAt(const QPoint &point) const
{
    const int inRow = point.x() + horizontalScrollBar()->value();
    return m_isChosenByClick || (m_model->isTicked && inRow < RowPainter::TickWidth);
}

void ListGrid::mousePressEvent(QMouseEvent *event)
{
    const int row = rowAt(event->pos().y());
    m_typed.End();
    // Where the nurse saw another row under the pointer, the rows have moved, and the click acts on none
    m_pressedRow = m_mayTakeFocus && KeyOf(row) != m_pointedKey ? -1 : row;
    m_pointedKey = KeyOf(row);
    m_pressedAt = event->pos();
    m_actsOnRelease = event->button() == Qt::LeftButton && ActsOnClickAt(event->pos());
    if (row < 0)
        return;
    m_isPicked = true;
    MakeCurrent(row);
    if (CurrentRow() == row)
        Q_EMIT Picked(row);
}

void ListGrid::mouseReleaseEvent(QMouseEvent *event)
{
    // A hand that is not quite still may leave the row by a few pixels
    const bool isStill = (event->pos() - m_pressedAt).manhattanLength() < QApplication::startDragDistance();
    const QPoint place = isStill ? m_pressedAt : event->pos();
    const int row = viewport()->rect().contains(place) ? rowAt(place.y()) : -1;
    if (std::exchange(m_actsOnRelease, false) && row >= 0 && row == m_pressedRow)
        Act(row);
}

// Opens nothing when the rows were read anew between the two clicks: nobody knows which one was meant
void ListGrid::mouseDoubleClickEvent(QMouseEvent *event)
{
    const int row = rowAt(event->pos().y());
    m_actsOnRelease = false;
    if (event->button() == Qt::LeftButton && !ActsOnClickAt(event->pos()) && row >= 0 && row == m_pressedRow)
        Q_EMIT Chosen(row);
}

void ListGrid::wheelEvent(QWheelEvent *event)
{
    QTableView::wheelEvent(event);
    if (const int row = rowAt(int(event->position().y())); m_mayTakeFocus && row >= 0) {
        m_pointedKey = KeyOf(row);
        if (!m_isPicked)
            MakeCurrent(row);
    }
}

// Not QTableView's own, which would make the first row the current one
void ListGrid::focusInEvent(QFocusEvent *event)
{
    QAbstractScrollArea::focusInEvent(event);
    viewport()->update();
}

void ListGrid::focusOutEvent(QFocusEvent *event)
{
    QTableView::focusOutEvent(event);
    if (!IsInterruption(*event))
        m_typed.End();    // what she types when she comes back is another name
}

void ListGrid::showEvent(QShowEvent *event)
{
    QTableView::showEvent(event);
    if (m_scrollsWhenShown)
        ScrollToCurrent();
}

void ListGrid::doItemsLayout()
{
    m_painter->Measure();
    m_painter->Fit();
    QTableView::doItemsLayout();
}

void ListGrid::resizeEvent(QResizeEvent *event)
{
    if (event->size().width() != event->oldSize().width())
        m_painter->Fit();
    QTableView::resizeEvent(event);
}

bool ListGrid::viewportEvent(QEvent *event)
{
    switch (event->type()) {
    case QEvent::Enter:    // also a resting pointer, when a window over the list has closed
        if (TakesClicks())
            m_pointedKey = KeyOf(rowAt(int(static_cast<QEnterEvent *>(event)->position().y())));
        break;
    case QEvent::ToolTip:
        if (m_mayTakeFocus)
            return true;    // where the mouse picks the row, no cell's text may float over another row
        break;
    case QEvent::MouseButtonPress:
    case QEvent::MouseButtonRelease:
    case QEvent::MouseButtonDblClick:
    case QEvent::MouseMove:
    case QEvent::ContextMenu:
        if (!TakesClicks())
            return true;
        break;
    default:
        break;
    }
    return QTableView::viewportEvent(event);
}

void ListGrid::paintEvent(QPaintEvent *event)
{
    QTableView::paintEvent(event);
    if (Count() > 0 && m_found != Found::None)
        return;
    QPainter painter(viewport());
    if (Count() > 0) {
        const QRect line = viewport()->rect().adjusted(0, viewport()->height() - 2 * fontMetrics().height(), 0, 0);
        painter.fillRect(line, Color::Notice);
        painter.setPen(Color::Danger);
        return painter.drawText(line, Qt::AlignCenter | Qt::TextWordWrap, MissedText());
    }
    painter.setPen(m_notice == unread ? Color::Danger : Color::Muted);
    painter.drawText(viewport()->rect().adjusted(16, 12, -16, 0), Qt::AlignHCenter | Qt::AlignTop | Qt::TextWordWrap,
                     EmptyText());
}
