#include "EntryGrid.h"

#include "RowPainter.h"
#include "platform/boxes/Edits.h"
#include "platform/keys/Keys.h"
#include "platform/text/Formats.h"

#include <QHeaderView>
#include <QKeyEvent>
#include <QLabel>
#include <QLineEdit>
#include <QScopedValueRollback>
#include <QToolButton>

class EntryGrid::Validator : public QValidator
{
public:
    using QValidator::QValidator;

    State validate(QString &text, int &) const override
    {
        if (field.filter != EntryFilter::AsTyped && text != stored)
            text = text.toUpper();
        return Acceptable;
    }

    EntryField field;
    QString stored;
};

EntryGrid::EntryGrid(QWidget *parent)
    : QTableView(parent), m_box(new QLineEdit(viewport())), m_picker(new QToolButton(viewport())),
      m_up(AddArrow(u"cmdUp"_s, Qt::UpArrow, 1)), m_down(AddArrow(u"cmdDown"_s, Qt::DownArrow, -1)),
      m_validator(new Validator(this))
{
    RowPainter::Dress(*this);
    setSelectionMode(NoSelection);
    setEditTriggers(NoEditTriggers);
    setAutoScroll(false);
    setHorizontalScrollMode(ScrollPerPixel);
    setTabKeyNavigation(false);
    setShowGrid(false);
    verticalHeader()->hide();
    horizontalHeader()->setHighlightSections(false);
    horizontalHeader()->setSectionsClickable(false);

    // The focus stays with the grid, which hands the keys on: none can fall between two cells
    m_box->setObjectName(u"txtEntry"_s);
    m_box->setFocusPolicy(Qt::NoFocus);
    m_box->setFocusProxy(this);
    m_box->setValidator(m_validator);
    for (QWidget *part : std::initializer_list<QWidget *>{m_box, m_picker, m_up, m_down})
        part->installEventFilter(this);
    m_box->hide();
    m_picker->setObjectName(u"cmdEntry"_s);
    m_picker->setText(u"..."_s);
    m_picker->setFocusPolicy(Qt::NoFocus);
    m_picker->hide();

    connect(m_box, &QLineEdit::textEdited, this, [this] {
        m_isEdited = m_isTyping = true;
        ClearForTyping();
    });
    connect(m_picker, &QToolButton::clicked, this, [this] { Enter(EntryModel::Request::Pick); });
    connect(horizontalHeader(), &QHeaderView::sectionResized, this, &EntryGrid::PlaceBox);
    connect(this, &EntryGrid::LinesChanged, this, &EntryGrid::ShareWidth);
}

QToolButton *EntryGrid::AddArrow(const QString &name, Qt::ArrowType arrow, int step)
{
    auto *button = new QToolButton(viewport());
    button->setObjectName(name);
    button->setArrowType(arrow);
    button->setAutoRepeat(true);
    button->setFocusPolicy(Qt::NoFocus);
    button->hide();
    connect(button, &QToolButton::clicked, this, [this, step] {
        const int counted = qRound(ParseNumber(m_box->text()).value_or(0)) + step;
        if (counted >= 0 && !m_isSubmitting)
            m_box->setText(QString::number(counted));
        m_isClicked = false;
        setFocus();
        m_box->selectAll();
    });
    return button;
}

void EntryGrid::SetModel(EntryModel &model)
{
    m_model = &model;
    setModel(&model);
    for (int column = 0; column < model.columnCount(); ++column) {
        setColumnWidth(column, WidthOf(column));
        setColumnHidden(column, model.Field(column).width == 0);
    }
    connect(&model, &EntryModel::dataChanged, this, [this](const QModelIndex &first, const QModelIndex &last) {
        if (!m_isSubmitting && first.row() <= CurrentRow() && CurrentRow() <= last.row())
            OpenBox();
        Q_EMIT LinesChanged();
    });
    connect(&model, &EntryModel::rowsInserted, this, &EntryGrid::LinesChanged);
    connect(&model, &EntryModel::rowsRemoved, this, &EntryGrid::LinesChanged);
    connect(&model, &EntryModel::modelReset, this, [this] {
        MoveToRow(0);
        Q_EMIT LinesChanged();
    });
    connect(&model, &QObject::destroyed, this, [this] { m_model = nullptr; });
    MoveToRow(0);
}

int EntryGrid::WidthOf(int column) const
{
    const int letters = m_model->Field(column).width * fontMetrics().horizontalAdvance(u'0') + 16;
    return qMax(letters, horizontalHeader()->sectionSizeHint(column));
}

// The columns that stretch share what the others leave. Where that would cut the name that belongs to a code, the lines
// rather scroll sideways.
void EntryGrid::ShareWidth()
{
    QList<int> stretching;
    int room = viewport()->width();
    for (int column = 0; m_model && column < m_model->columnCount(); ++column) {
        if (m_model->Field(column).stretches && !isColumnHidden(column))
            stretching.append(column);
        else
            room -= columnWidth(column);
    }
    while (!stretching.isEmpty()) {
        const int share = room / int(stretching.size()), column = stretching.takeFirst();
        const bool isTyped = m_model->Field(column).length > 0;
        const int least = isTyped ? horizontalHeader()->minimumSectionSize() : sizeHintForColumn(column);
        setColumnWidth(column, share > 0 ? qMax(share, qMin(least, WidthOf(column))) : WidthOf(column));
        room -= columnWidth(column);
    }
}

void EntryGrid::SetHintLabel(QLabel *label)
{
    m_hint = label;
    OpenBox();
}

void EntryGrid::ShowHint(const QString &hint)
{
    if (m_hint)
        m_hint->setText(hint);
}

QString EntryGrid::Text(int row, int column) const
{
    return model()->index(row, column).data().toString();
}

QString EntryGrid::Typed() const
{
    return m_box->text();
}

void EntryGrid::SetTyped(const QString &text)
{
    m_box->setText(text);
}

bool EntryGrid::HasTyped() const
{
    return !m_box->isHidden() && m_box->text() != m_validator->stored;
}

bool EntryGrid::TakesNumber() const
{
    return m_validator->field.number.has_value();
}

void EntryGrid::MarkValue()
{
    if (IsReplaced())
        m_box->selectAll();
}

bool EntryGrid::IsReplaced() const
{
    return TakesNumber() || m_validator->field.isValue || m_box->text().size() == 1;    // the N of a STAT
}

bool EntryGrid::IsOpen(int row, int column) const
{
    return m_model && m_model->hasIndex(row, column) && !isColumnHidden(column)
        && m_model->IsOpen(m_model->index(row, column));
}

int EntryGrid::OpenColumn(int row, int from, int step) const
{
    for (int column = from; column >= 0 && column < model()->columnCount(); column += step) {
        if (IsOpen(row, column))
            return column;
    }
    return -1;
}

int EntryGrid::StopColumn(int row, int from, int step) const
{
    int column = OpenColumn(row, from, step);
    while (column >= 0 && m_model->Field(column).isPassedOver)
        column = OpenColumn(row, column + step, step);
    return column;
}

void EntryGrid::MoveTo(int row, int column)
{
    setCurrentIndex(model()->index(row, column));
    scrollTo(currentIndex());
    OpenBox();
}

void EntryGrid::MoveToRow(int row)
{
    MoveTo(row, qMax(0, OpenColumn(row, 0, 1)));
}

void EntryGrid::MoveToEntry(int row)
{
    int column = StopColumn(row, 0, 1);
    while (column >= 0 && !Text(row, column).isEmpty()) {
        const int next = StopColumn(row, column + 1, 1);
        if (next >= 0 && m_model->Field(next).isExtra)    // what lacks hangs on this cell, such as on a frequency
            break;
        column = next;
    }
    column < 0 ? MoveToRow(row) : MoveTo(row, column);
}

// For a key or a click of the nurse. A check may have moved the cursor itself.
bool EntryGrid::LeaveCell()
{
    const QPersistentModelIndex cell = currentIndex();
    return TakeOverTyped() && cell == currentIndex();
}

void EntryGrid::StepRows(int rows)
{
    if (!LeaveCell())
        return;
    const int row = qBound(0, CurrentRow() + rows, model()->rowCount() - 1);
    const int column = OpenColumn(row, CurrentColumn(), -1);
    if (row == CurrentRow() || (column != CurrentColumn() && m_model->Field(CurrentColumn()).staysInColumn))
        return;
    MoveTo(row, column < 0 ? CurrentColumn() : column);
}

void EntryGrid::StepColumn(int step)
{
    if (!LeaveCell())
        return;
    if (const int column = OpenColumn(CurrentRow(), CurrentColumn() + step, step); column >= 0)
        MoveTo(CurrentRow(), column);
}

// To the next cell that Enter stops at; after the last of all, to the start of its row. Behind what she has
// corrected, such as a dose and its quantity, she types the next line, which must not become a remark on this one.
void EntryGrid::Advance()
{
    int row = CurrentRow(), column = StopColumn(row, CurrentColumn() + 1, 1);
    if (column >= 0 && m_hasCorrected && m_model->Field(column).isExtra)
        column = -1;
    const auto next = column < 0 ? m_model->NextEntry(row) : std::nullopt;
    if (next)
        return *next < model()->rowCount() ? MoveToEntry(*next) : void();
    while (column < 0 && ++row < model()->rowCount())
        column = StopColumn(row, 0, 1);
    column < 0 ? MoveToRow(CurrentRow()) : MoveTo(row, column);
}

// A stored text that she has left alone passes, whatever it is
std::optional<Refusal> EntryGrid::CheckTyped() const
{
    const EntryField &field = m_validator->field;
    const QString text = field.filter == EntryFilter::AsTyped ? m_box->text() : m_box->text().trimmed();
    if (!HasTyped() || text.isEmpty())
        return std::nullopt;
    if (!field.number) {
        if (field.length == 0 || text.size() <= field.length)
            return std::nullopt;
        return Refusal{u"This text is too long: there is room for %1 characters, and it has %2."_s.arg(field.length)
                           .arg(text.size())};
    }
    if (ParseTyped(text, *field.number))
        return std::nullopt;
    return Refusal{RefusalOf(text, *field.number, field.refusal)};
}

bool EntryGrid::Submit(EntryModel::Request request)
{
    const QModelIndex cell = currentIndex();
    const QScopedValueRollback submitting(m_isSubmitting, true);
    if (request == EntryModel::Request::Enter && IsLeftAlone())
        request = EntryModel::Request::Pass;
    const bool isRefused = request == EntryModel::Request::Enter && TellIfRefused(window(), CheckTyped());
    const bool isCorrection = m_hasCleared;
    if (isCorrection)    // what hangs on the former code goes to the new one
        m_model->TakeBackClearing(cell);
    const EntryResult answer
        = isRefused ? EntryResult::Refused : m_model->Submit(cell, m_box->text().trimmed(), request);
    const QString typed = m_box->text();
    const bool staysHere = answer != EntryResult::Accepted && cell == currentIndex();
    if (isCorrection && staysHere)
        m_model->ClearForTyping(cell);
    OpenBox();
    if (staysHere) {
        m_box->setText(answer == EntryResult::Refused ? typed : QString());
        m_box->selectAll();
        m_hasCleared = isCorrection;
    }
    return answer == EntryResult::Accepted;
}

bool EntryGrid::Enter(EntryModel::Request request)
{
    if (m_isSubmitting)
        return false;
    const QModelIndex cell = currentIndex();
    const bool isTyped = !IsLeftAlone();
    const bool isAccepted = m_box->isHidden() || Submit(request);
    const QList<Key> typedAhead = std::exchange(m_typedAhead, {});
    setFocus();
    if (!isAccepted)
        return false;    // what was typed ahead was meant for the next cell, and must not be taken for a code
    if (cell == currentIndex()) {
        if (isTyped && cell.column() == StopColumn(cell.row(), 0, 1))
            m_hasComeBack = false;    // another item, whose whole line she types
        m_hasCorrected = m_hasComeBack && (m_hasCorrected || isTyped);
        Advance();
    }
    for (m_typedAhead = typedAhead; !m_typedAhead.isEmpty();) {
        const Key key = m_typedAhead.takeFirst();
        QKeyEvent press(QEvent::KeyPress, key.code, key.modifiers, key.text);
        QWidget *next = window()->focusWidget();    // a Tab may have left the grid
        QCoreApplication::sendEvent(next ? next : this, &press);
    }
    return true;
}

bool EntryGrid::TakeOverTyped()
{
    if (m_isSubmitting)
        return false;
    if (!HasTyped()) {
        m_hasCleared = false;    // an emptied code is deleted, and no correction
        return true;
    }
    if (m_model->Field(CurrentColumn()).isLookup) {
        const bool isEmptied = m_box->text().trimmed().isEmpty();
        if (isEmptied && m_validator->stored.isEmpty()) {
            OpenBox();
            return true;
        }
        // She takes its line for removed, or types the next cell's entry over this one
        TellRefusal(window(),
                    isEmptied ? u"%1 still stands in this line. Press <Esc> to keep it, or delete the line."_s.arg(
                        m_validator->stored)
                              : u"%1 is not accepted yet. Press <Enter> to look it up, or <Esc> to take it back."_s.arg(
                                  m_box->text().trimmed()));
    } else {
        const bool isAccepted = Submit(EntryModel::Request::Enter);
        m_typedAhead.clear();
        if (isAccepted)
            return true;
    }
    scrollTo(currentIndex());
    setFocus();
    m_box->selectAll();
    return false;
}

void EntryGrid::ClearForTyping()
{
    if (m_isSubmitting || m_hasCleared || !HasTyped())
        return;
    const QScopedValueRollback keepsTheBox(m_isSubmitting, true);
    m_hasCleared = m_model->ClearForTyping(currentIndex());
    m_validator->stored = Text(CurrentRow(), CurrentColumn());
}

void EntryGrid::TakeBackTyped()
{
    if (m_hasCleared)
        m_model->TakeBackClearing(currentIndex());
    OpenBox();
}

void EntryGrid::OpenBox()
{
    const bool isOpen = IsOpen(CurrentRow(), CurrentColumn());
    const EntryField field = isOpen ? m_model->Field(CurrentColumn()) : EntryField();
    m_isEdited = m_isTyping = m_isClicked = m_hasCleared = false;
    m_validator->field = field;
    m_validator->stored = isOpen ? Text(CurrentRow(), CurrentColumn()) : QString();
    m_box->setText(m_validator->stored);
    m_box->selectAll();
    m_box->setAlignment(field.alignment | Qt::AlignVCenter);
    m_box->setVisible(isOpen);
    m_picker->setVisible(isOpen && m_model->HasPicker(CurrentColumn()));
    m_up->setVisible(field.hasUpDown);
    m_down->setVisible(field.hasUpDown);
    setAttribute(Qt::WA_InputMethodEnabled, isOpen);    // for letters that take two keys
    PlaceBox();
    ShowHint(field.hint);
}

void EntryGrid::PlaceBox()
{
    const QRect cell = visualRect(currentIndex());
    const int button = m_picker->isHidden() && m_up->isHidden() ? 0 : cell.height();
    m_box->setGeometry(cell.adjusted(0, 0, -button, 0));
    const QRect beside = cell.adjusted(cell.width() - button, 0, 0, 0);
    m_picker->setGeometry(beside);
    m_up->setGeometry(beside.adjusted(0, 0, 0, -button / 2));
    m_down->setGeometry(beside.adjusted(0, button - button / 2, 0, 0));
}

bool EntryGrid::Navigate(int key)
{
    const int page = qMax(1, viewport()->height() / verticalHeader()->defaultSectionSize());
    const bool arrowsLeave = m_box->isHidden() || (m_model->Field(CurrentColumn()).arrowsLeave && IsLeftAlone());
    if (IsEnter(key))
        Enter(EntryModel::Request::Enter);
    else if (key == Qt::Key_Up || key == Qt::Key_Down)
        StepRows(key == Qt::Key_Up ? -1 : 1);
    else if (key == Qt::Key_PageUp || key == Qt::Key_PageDown)
        StepRows(key == Qt::Key_PageUp ? -page : page);
    else if (key == Qt::Key_Home || (key == Qt::Key_Left && arrowsLeave))
        StepColumn(-1);
    else if (key == Qt::Key_End || (key == Qt::Key_Right && arrowsLeave))
        StepColumn(1);
    else if (key == Qt::Key_Escape && (HasTyped() || m_hasCleared))
        TakeBackTyped();
    else
        return false;
    return true;
}

void EntryGrid::keyPressEvent(QKeyEvent *event)
{
    // Enter is one also with Shift still held from the capitals
    const bool isPlain = IsEnter(event->key()) || !(event->modifiers() & ~Qt::KeypadModifier);
    if (isPlain && currentIndex().isValid() && Navigate(event->key()))
        return;
    if (TypedSign(*event).isLetterOrNumber() && m_box->isHidden() && currentIndex().isValid())
        LeaveLockedCell();
    if (m_box->isHidden())
        return event->ignore();
    scrollTo(currentIndex());
    if (!MarksAgain(*m_box, *event))
        m_box->event(event);
}

// What she types there is what this line still lacks, or begins a new line. Lost, it would let the next text replace
// what this line holds. On the empty line itself that holds for words, but a quantity without its item is none.
void EntryGrid::LeaveLockedCell()
{
    if (HasEntries(CurrentRow()) && m_model->NextEntry(CurrentRow() - 1) == CurrentRow())
        return MoveToEntry(CurrentRow());
    const int next = m_model->NextEntry(CurrentRow()).value_or(-1);
    const int first = m_model->Field(CurrentColumn()).number ? CurrentRow() + 1 : CurrentRow();
    if (first <= next && next < model()->rowCount() && !HasEntries(next))
        MoveToRow(next);
}

bool EntryGrid::HasEntries(int row) const
{
    for (int column = 0; column < model()->columnCount(); ++column) {
        if (IsOpen(row, column) && !Text(row, column).isEmpty())
            return true;
    }
    return false;
}

bool EntryGrid::event(QEvent *event)
{
    if (event->type() == QEvent::ShortcutOverride && !m_box->isHidden())
        return m_box->event(event);
    if (event->type() != QEvent::KeyPress || !m_isSubmitting)
        return QTableView::event(event);
    const auto &key = *static_cast<QKeyEvent *>(event);
    m_typedAhead.append({key.key(), key.modifiers(), key.text()});
    return true;
}

bool EntryGrid::eventFilter(QObject *watched, QEvent *event)
{
    // The first press of a double-click on the cell has only brought the button under the pointer
    if (watched == m_picker || watched == m_up || watched == m_down)
        return event->type() == QEvent::MouseButtonDblClick && m_isClicked;
    if (watched != m_box)
        return QTableView::eventFilter(watched, event);
    if (event->type() == QEvent::MouseButtonDblClick) {
        const bool isCorrected = TakesNumber() && !HasTyped();    // the number that stands there is marked everywhere
        if (m_validator->field.entersOnDoubleClick && !isCorrected) {
            Enter(EntryModel::Request::Enter);
            return true;
        }
        m_isTyping &= !IsReplaced();    // it marks 2.5 whole, and not a part of it
    }
    if (event->type() == QEvent::MouseButtonPress)
        m_isTyping &= m_box->selectedText() != m_box->text();    // marked by an arrow or a refusal, and typed anew
    const bool isMarked = (IsReplaced() || !m_isClicked) && !m_isTyping && MarkAllAtClick(*m_box, *event);
    m_isClicked |= event->type() == QEvent::MouseButtonRelease;
    return isMarked;
}

void EntryGrid::inputMethodEvent(QInputMethodEvent *event)
{
    if (!m_box->isHidden() && !m_isSubmitting)
        m_box->event(event);
}

void EntryGrid::resizeEvent(QResizeEvent *event)
{
    QTableView::resizeEvent(event);
    ShareWidth();
}

void EntryGrid::focusInEvent(QFocusEvent *event)
{
    QTableView::focusInEvent(event);
    setAttribute(Qt::WA_InputMethodEnabled, !m_box->isHidden());
    m_isTyping &= ComesBack(*event);    // while a message is open, the keys go elsewhere without a focusOutEvent
    m_isClicked &= ComesBack(*event);
    m_box->event(event);
    if (!m_isTyping && (!HasTyped() || IsReplaced()))
        m_box->selectAll();
}

void EntryGrid::focusOutEvent(QFocusEvent *event)
{
    QTableView::focusOutEvent(event);
    m_isTyping &= ComesBack(*event);
    m_isClicked &= ComesBack(*event);
    m_hasCleared &= HasTyped() || ComesBack(*event);
    m_box->event(event);
}

void EntryGrid::mousePressEvent(QMouseEvent *event)
{
    const QPersistentModelIndex cell = indexAt(event->position().toPoint());
    const bool isBelow = !cell.isValid();
    if (m_isSubmitting || cell == currentIndex() || !LeaveCell())
        return;
    if (isBelow) {    // she must not type on in a remark. What a line lacks comes first.
        const auto next = m_model->NextEntry(CurrentRow());
        if (next && *next < model()->rowCount())
            MoveToEntry(*next);
    } else if (cell.isValid()) {    // leaving another line may have removed this one
        // Where she goes from row to row no empty line takes what she types at a line's name: it would be lost
        const bool isName = !m_model->NextEntry(cell.row()) && !IsOpen(cell.row(), cell.column())
            && IsOpen(cell.row(), CurrentColumn());
        // Scrolled, the next line would come under the second press
        setCurrentIndex(isName ? cell.sibling(cell.row(), CurrentColumn()) : QModelIndex(cell));
        m_isClicked = true;
    }
}

// Its second press belongs to the cell of the first, whose edge a hand that is not quite still may cross
void EntryGrid::mouseDoubleClickEvent(QMouseEvent *event)
{
    if (!m_isClicked || m_box->isHidden())
        mousePressEvent(event);
}

void EntryGrid::currentChanged(const QModelIndex &current, const QModelIndex &previous)
{
    QTableView::currentChanged(current, previous);
    viewport()->update();    // the whole row is marked
    OpenBox();
    if (current.row() == previous.row())
        return;
    if (!m_isSubmitting)    // and not a check that removes other lines
        m_hasComeBack = current.isValid() && HasEntries(current.row());
    m_hasCorrected = false;
    Q_EMIT CurrentChanged(current.row());
}

// In a line with entries Tab goes on as Enter does, as in a spreadsheet, and Shift+Tab back. It passes an empty cell,
// where Enter may open a list. It leaves the grid from an empty line and behind the last cell of all.
bool EntryGrid::focusNextPrevChild(bool next)
{
    if (!isEnabled())    // Qt takes the keys from a grid that is greyed by this way, and she has pressed none
        return QTableView::focusNextPrevChild(next);
    if (!next)
        return StepBack() || QTableView::focusNextPrevChild(next);
    const QPersistentModelIndex from = currentIndex();
    // An empty number has its place in a table of them, and may be passed
    if (!HasTyped() && Typed().isEmpty())
        TakesNumber() || HasEntries(CurrentRow()) ? Advance() : void();
    else if (!Enter(EntryModel::Request::Enter))
        return true;
    const bool lacksSomething = from != currentIndex() && m_model->NextEntry(CurrentRow());
    return from < currentIndex() || lacksSomething || QTableView::focusNextPrevChild(next);
}

// To the cell before this one, also of the line above. False when there is none.
bool EntryGrid::StepBack()
{
    int row = CurrentRow(), column = StopColumn(row, CurrentColumn() - 1, -1);
    while (column < 0 && --row >= 0)
        column = StopColumn(row, model()->columnCount() - 1, -1);
    if (column >= 0 && LeaveCell())
        MoveTo(row, column);
    return column >= 0;
}

void EntryGrid::updateGeometries()
{
    QTableView::updateGeometries();
    PlaceBox();
}
