#include "ListGrid.h"

#include "Keys.h"
#include "Refusal.h"
#include "Theme.h"
#include "platform/grid/RowModel.h"
#include "platform/grid/RowPainter.h"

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

// What the edge of the list leaves of a heading ends in an ellipsis, like the texts below it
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

QString WithoutAccents(const QString &text)
{
    QString letters = text.normalized(QString::NormalizationForm_D);
    return letters.removeIf([](QChar letter) { return letter.isMark(); });
}

// The Menu key asks for the menu of the place where the current cell is. A hidden cell is at the top of the list.
QModelIndex FirstShownCell(const QTableView &list, int row)
{
    int column = 0;
    while (column + 1 < list.model()->columnCount() && list.isColumnHidden(column))
        ++column;
    return list.model()->index(row, column);
}

}

ListGrid::ListGrid(QWidget *parent)
    : QTableView(parent), m_model(new RowModel(this)), m_painter(new RowPainter(*this, *m_model)), m_notice(unread)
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
    // What stands at the edge is painted otherwise than when it was whole
    for (QWidget *part : {viewport(), horizontalHeader()->viewport()})
        connect(horizontalScrollBar(), &QScrollBar::valueChanged, part, qOverload<>(&QWidget::update));
}

void ListGrid::SetColumns(const QList<GridColumn> &columns)
{
    m_model->SetColumns(columns);
    HideColumns();
    scheduleDelayedItemsLayout();
}

// The head forgets them whenever the model is filled anew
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

// Its proxy's focus counts as the list's own, so that the mark is strong while the box has the keys
void ListGrid::FollowKeysOf(QLineEdit *box)
{
    setFocusProxy(box);
    box->installEventFilter(this);
}

bool ListGrid::eventFilter(QObject *box, QEvent *event)
{
    if (box != focusProxy())
        return QTableView::eventFilter(box, event);
    if (event->type() == QEvent::FocusIn || event->type() == QEvent::FocusOut)
        viewport()->update();
    if (event->type() == QEvent::FocusIn)
        return !focusProxy()->hasFocus();    // Qt tells a new dialog's box of a Tab, at which it would mark the name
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
    // What is clicked meanwhile comes a moment after the program goes on
    QTimer::singleShot(0, this, [this, load = ++m_loads] {
        QTimer::singleShot(TakesClicks() ? 0 : 100, this, [this, load] { EndLoading(load); });
    });
    Result rows;
    try {
        rows = read();
    } catch (const RefusedEntry &) {
        throw;    // of a date that says what to read: the list stays as it is
    } catch (...) {
        Clear(unread);
        throw;
    }
    if (!TakesClicks())
        m_pointedKey = KeyUnderPointer();    // she has moved it over the rows before
    Show(rows, std::nullopt);
}

void ListGrid::LoadMatches(const QString &typed, const std::function<Result()> &read)
{
    const QString text = typed.trimmed();
    SetStartRow(text.isEmpty() ? StartRow::None : StartRow::First);
    Load(read);
    if (const int named = FindRowNamed(text); named >= 0)
        SetCurrentRow(named);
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
    const bool hasMissed = std::exchange(m_hasMissed, false) || std::exchange(m_isNamesake, false);
    m_notice = notice;
    m_pressedRow = -1;
    m_model->SetRows(rows);
    HideColumns();
    scheduleDelayedItemsLayout();

    m_isRowGone = m_isRowGone || hasMissed || !key.isEmpty();
    const int row = RowAfterLoad(key);
    m_isRowGone = m_isRowGone && row < 0;
    setCurrentIndex(FirstShownCell(*this, row));
    ScrollToCurrent();
    m_pointerRestsAt = QCursor::pos();
    m_isPicked = false;    // the mouse picks again behind a window, a search or a report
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
    m_hasMissed = m_isNamesake = m_isRowGone = false;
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
    m_pointedKey = KeyUnderPointer();    // where the list has scrolled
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
    const QHash<int, int> steps{{Qt::Key_Up, -1},         {Qt::Key_Down, 1},        {Qt::Key_PageUp, -page},
                                {Qt::Key_PageDown, page}, {Qt::Key_Home, -Count()}, {Qt::Key_End, Count()}};
    if (!steps.contains(key))
        return std::nullopt;
    return qMax(0, qMin(currentIndex().row() + steps[key], Count() - 1));
}

void ListGrid::keyPressEvent(QKeyEvent *event)
{
    // The server has paused between two letters, and not she; or she looks for the first name of several
    const bool goesOn = IsPressedSoonAfter(m_lastKey, *event) || (m_isNamesake && m_typed.endsWith(u' '));
    if (goesOn && m_typing != QDeadlineTimer())
        m_typing.setRemainingTime(pauseInName);
    const int key = event->key();
    const bool isLetter = !TypedSign(*event).isNull();
    const bool isBetweenWords = !m_typing.hasExpired() && !m_typed.endsWith(u' ');
    if (isLetter && (key != Qt::Key_Space || isBetweenWords))
        return keyboardSearch(event->text());
    if (key == Qt::Key_Backspace && m_typed.size() > 1 && (m_hasMissed || !m_typing.hasExpired())) {
        m_typed.chop(1);
        m_typing.setRemainingTime(pauseInName);
        return FindTyped(0);
    }
    const bool isEnter = IsEnter(key);
    if (m_hasMissed && isEnter)
        return TellMissed();
    if (m_isNamesake && isEnter)
        return TellNamesakes();
    if ((m_hasMissed || m_isNamesake) && key == Qt::Key_Space) {
        m_typed = m_typed.trimmed() + u' ';
        return m_typing.setRemainingTime(pauseInName);
    }
    if (key != Qt::Key_Shift)
        m_typing = QDeadlineTimer();
    if (const auto row = RowAfterKey(key)) {
        if (*row != CurrentRow())
            Pick(*row);
    } else if (key == Qt::Key_Left || key == Qt::Key_Right) {
        QAbstractScrollArea::keyPressEvent(event);
    } else if (isEnter && m_isRowGone && Count() > 0) {
        return;    // one too many: she names the next row here, and a button would not hear it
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

// A blank belongs to the name; the next one is meant for the row. Where the .ui sets "ticksByBlank", already the
// first ticks it, and a name that goes on behind the blank takes that back.
void ListGrid::keyboardSearch(const QString &letters)
{
    const bool isBlank = letters == u" ";
    if (property("ticksByBlank").toBool() && !m_typing.hasExpired() && CurrentRow() >= 0) {
        const bool isNextWord = m_typed.endsWith(u' ');
        if (isNextWord && FindRowBeginning(m_typed + letters, 0) < 0)
            m_typing = QDeadlineTimer();    // of the next item
        else if (isNextWord || isBlank)
            Act(CurrentRow());
    }
    const bool isNew = m_typing.hasExpired();
    m_typed = isNew ? letters : m_typed + letters;
    m_typing.setRemainingTime(pauseInName);
    if (!isBlank)    // a letter goes on to the next row, but the same name means the same patient when it is typed
                     // again
        FindTyped(isNew ? CurrentRow() + 1 : 0);
}

void ListGrid::FindTyped(int from)
{
    int row = FindRowNamed(m_typed);
    if (row < 0)
        row = FindRowBeginning(m_typed, from);
    // The same letter again and again walks through the rows that begin with it
    if (row < 0 && m_typed.count(m_typed.front(), Qt::CaseInsensitive) == m_typed.size())
        row = FindRowBeginning(m_typed.first(1), CurrentRow() + 1);
    if (row < 0)
        return Miss();
    Pick(row);
    m_isNamesake = IsShared(row);
    if (!m_isNamesake)
        return;
    Q_EMIT CurrentChanged(-1);
    Q_EMIT Picked(-1);
}

void ListGrid::TellNamesakes()
{
    m_typing = QDeadlineTimer();
    TellRefusal(
        this,
        u"Several rows match \"%1\". Type the surname and the first name, or choose with the arrows."_s.arg(m_typed),
        Icon::Warning);
}

// Or Enter, a button or what stands beside the list would mean the row that was current before
void ListGrid::Miss()
{
    viewport()->update();
    m_isPicked = true;    // nobody, also for the mouse
    if (m_hasMissed)
        return;
    SetCurrentRow(-1);
    if (CurrentRow() >= 0)
        return;    // the window keeps the row whose entries she did not want to lose
    m_hasMissed = true;
    Q_EMIT Picked(-1);
}

QString ListGrid::MissedText() const
{
    return m_hasMissed ? u"Nothing in this list begins with \"%1\""_s.arg(m_typed) : QString();
}

// Or what she types on would be lost unseen, or mean another row
void ListGrid::TellMissed()
{
    const QString text = MissedText();
    SetCurrentRow(-1);    // it is told once
    m_isRowGone = true;
    m_typing = QDeadlineTimer();
    TellRefusal(this, text, Icon::Warning);
    Q_EMIT Missed();
}

// Qt also asks for the next place when the list is hidden or disabled: she has gone on by a button. Where "tabTakes" is
// set, Tab behind a name takes its row as Enter does, or it would only be marked.
bool ListGrid::focusNextPrevChild(bool isNext)
{
    const bool takes = property("tabTakes").toBool() && m_typing != QDeadlineTimer() && CurrentRow() >= 0;
    if (!(m_hasMissed || takes) || !isNext || !isVisible() || !isEnabled())
        return QTableView::focusNextPrevChild(isNext);
    if (m_hasMissed) {
        TellMissed();
    } else {
        m_typing = QDeadlineTimer();
        Q_EMIT Chosen(CurrentRow());
    }
    return true;
}

bool ListGrid::IsSearched(int section, const QString &text) const
{
    return m_model->Columns()[section].isShown && m_model->HoldsNames(section)
        && (!m_nameColumn || !text.front().isLetter() || m_model->IsColumn(section, *m_nameColumn));
}

// As "VERGARA, PILAR", also where her first name stands in the next column
QString ListGrid::NameAt(int row, int section) const
{
    const QString text = m_model->TextAt(row, section);
    const bool isSurname = m_patientColumn && m_model->IsColumn(section, *m_nameColumn) && !text.contains(u',');
    return isSurname ? text + u", "_s + m_model->index(row, section + 1).data().toString() : text;
}

// Whether another patient has the surname or room too that she has typed or begun, or a first name that goes on so. One
// letter only walks through the rows.
bool ListGrid::IsShared(int found) const
{
    const auto letters
        = [](QString name) { return WithoutAccents(name.replace(u',', u' ')).simplified().toCaseFolded(); };
    const QString typed = letters(m_typed);
    QSet<QString> patients;
    for (int section = 0; m_patientColumn && section < m_model->columnCount(); ++section) {
        const QString name = letters(NameAt(found, section)) + u' ';
        const QString surname = letters(NameAt(found, section).section(u',', 0, 0));
        if (!IsSearched(section, m_typed) || !name.startsWith(typed) || (typed.size() == 1 && surname != typed))
            continue;
        const QString wanted = name.startsWith(typed + u' ') ? typed + u' ' : typed;    // ANA is not ANABELLE
        for (int row = 0; row < Count(); ++row) {
            const QString other = NameAt(row, section);
            if (typed.size() > surname.size() ? (letters(other) + u' ').startsWith(wanted)
                                              : letters(other.section(u',', 0, 0)) == surname)
                patients.insert(Text(row, *m_patientColumn));
        }
    }
    return patients.size() > 1;
}

// In a column where each row has its own: a sex or a state is no name
int ListGrid::FindRowNamed(const QString &text) const
{
    for (int section = 0; !text.isEmpty() && section < m_model->columnCount(); ++section) {
        QHash<QString, int> rows;
        for (int row = 0; IsSearched(section, text) && row < Count(); ++row)
            rows.insert(m_model->TextAt(row, section).toCaseFolded(), row);
        if (const auto named = rows.constFind(text.toCaseFolded()); named != rows.cend() && rows.size() == Count())
            return *named;
    }
    return -1;
}

// In the first column that has such a row, so that letters find a name behind a number. What is whole comes first:
// "TAN" is TAN, ANA, also below TANGCO, LUZ, and "260" the room, not an admission number. Who types "CARINO" also means
// CARIÑO, if there is no other, and "TAN A" is TAN, ANA.
int ListGrid::FindRowBeginning(const QString &text, int from) const
{
    const auto find = [&](const QString &wanted, bool hasAccents, bool hasComma) {
        for (int section = 0; section < m_model->columnCount(); ++section) {
            for (int step = 0; IsSearched(section, text) && step < Count(); ++step) {
                const int row = (from + step) % Count();
                QString cell = NameAt(row, section) + u',';
                if (!hasComma)
                    cell.remove(u',');
                if ((hasAccents ? cell : WithoutAccents(cell)).startsWith(wanted, Qt::CaseInsensitive))
                    return row;
            }
        }
        return -1;
    };
    for (const QString &wanted : {text.size() > 1 ? text + u',' : text, text}) {
        for (const bool hasAccents : {true, false}) {
            if (const int row = find(wanted, hasAccents, true); row >= 0)
                return row;
        }
    }
    return find(text, false, false);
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
    // A bump against the table means nothing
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
    m_typing = QDeadlineTimer();
    // Where the nurse saw another row under the pointer, the rows have moved since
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

// When the rows were read anew between the two clicks, nobody knows which one was meant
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

// A table would make its first row the current one
void ListGrid::focusInEvent(QFocusEvent *event)
{
    QAbstractScrollArea::focusInEvent(event);
    viewport()->update();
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
    if (Count() > 0 && !m_hasMissed)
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
