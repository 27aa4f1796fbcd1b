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

// The columns that stretch share what the others leave. Before that would cut the name that belongs to a code, the
// lines scroll sideways.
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
    if (IsReplacedWhole())
        m_box->selectAll();
}

// Whether the nurse never corrects a part of this text, but types it anew
bool EntryGrid::IsReplacedWhole() const
{
    return TakesNumber() || m_validator->field.isValue || m_box->text().size() == 1;    // such as N under "Stat"
}

// A stored text that was left alone passes, whatever it is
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
    if (isCorrection)
        m_model->TakeBackClearing(cell);    // the check begins with the line as it was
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
        if (isTyped)
            NoteCorrection();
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
        m_hasCleared = false;    // a code that was emptied, and not replaced, stays deleted
        return true;
    }
    if (m_model->Field(CurrentColumn()).isLookup) {
        const bool isEmptied = m_box->text().trimmed().isEmpty();
        if (isEmptied && m_validator->stored.isEmpty()) {
            OpenBox();
            return true;
        }
        // If the cursor stayed without a word, the nurse would type the entry of the next cell over this one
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

void EntryGrid::keyPressEvent(QKeyEvent *event)
{
    // Enter also counts while Shift is still held from the capitals
    const bool isPlain = IsEnter(event->key()) || !(event->modifiers() & ~Qt::KeypadModifier);
    if (isPlain && currentIndex().isValid() && Navigate(event->key()))
        return;
    if (TypedSign(*event).isLetterOrNumber() && m_box->isHidden() && currentIndex().isValid())
        LeaveLockedCell();
    if (m_box->isHidden())
        return event->ignore();
    scrollTo(currentIndex());
    if (!WouldUnmark(*m_box, *event))
        m_box->event(event);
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
    // A double-click on the cell: its first press has opened the cell, and so put the button under the pointer
    if (watched == m_picker || watched == m_up || watched == m_down)
        return event->type() == QEvent::MouseButtonDblClick && m_isClicked;
    if (watched != m_box)
        return QTableView::eventFilter(watched, event);
    if (event->type() == QEvent::MouseButtonDblClick) {
        const bool marksNumber = TakesNumber() && !HasTyped();    // a double-click does so in every box
        if (m_validator->field.entersOnDoubleClick && !marksNumber) {
            Enter(EntryModel::Request::Enter);
            return true;
        }
        m_isTyping &= !IsReplacedWhole();    // of 2.5 Qt would mark only the 2 or the 5
    }
    if (event->type() == QEvent::MouseButtonPress)
        m_isTyping
            &= m_box->selectedText() != m_box->text();    // what is marked whole, as after a refusal, is typed anew
    const bool isMarked = (IsReplacedWhole() || !m_isClicked) && !m_isTyping && MarkAllAtClick(*m_box, *event);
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
    m_isTyping &= IsInterruption(*event);    // an open message takes the keys without a focusOutEvent
    m_isClicked &= IsInterruption(*event);
    m_box->event(event);
    if (!m_isTyping && (!HasTyped() || IsReplacedWhole()))
        m_box->selectAll();
}

void EntryGrid::focusOutEvent(QFocusEvent *event)
{
    QTableView::focusOutEvent(event);
    m_isTyping &= IsInterruption(*event);
    m_isClicked &= IsInterruption(*event);
    m_hasCleared &= HasTyped() || IsInterruption(*event);
    m_box->event(event);
}

void EntryGrid::updateGeometries()
{
    QTableView::updateGeometries();
    PlaceBox();
}
