#include "ChecklistWindow.h"

#include "components/CodeSearch.h"
#include "platform/boxes/Edits.h"
#include "platform/keys/Keys.h"
#include "platform/look/Theme.h"
#include "platform/look/WorkArea.h"
#include "platform/messages/Messages.h"
#include "startup/ActingUser.h"
#include "ui_ChecklistWindow.h"
#include "window/Report.h"

#include <QButtonGroup>
#include <QKeyEvent>
#include <QRadioButton>
#include <QToolButton>

namespace {

enum ItemColumn { Question, Yes, No, Remark };

constexpr int rowHeight = 24;    // lower than other boxes, so that the checklist fits a ward's screen
constexpr int smallBoxWidth = 52;

}

ChecklistWindow::ChecklistWindow(Station &station, const Checklist &form, const Patient &patient, QWidget *parent)
    : RecordForm(station, patient, parent), m_ui(std::make_unique<Ui::ChecklistWindow>()), m_form(form)
{
    m_ui->setupUi(this);
    setWindowTitle(form.title);
    NamePatient(patient);
    m_ui->txtPx_0->setText(patient.name);
    m_ui->txtPx_3->setText(patient.room);
    m_ui->lblDocumentCode->setText(form.documentCode);
    m_ui->lblDocumentCode->setVisible(!form.documentCode.isEmpty());
    LayOutHead();
    LayOutItems(*m_ui->layLeft, form.left);
    LayOutItems(*m_ui->layRight, form.right);
    LayOutMedicines();
    LayOutSignatures();

    On(m_ui->Command1_1, &QPushButton::clicked, [this] { Save(); });
    On(m_ui->Command1_2, &QPushButton::clicked, [this] { Print(); });
    On(m_ui->Command1_3, &QPushButton::clicked, [this] {
        Delete(
            m_form.deleteQuestion, Edit(), [this] { DeleteChecklist(m_station, m_form, m_patient.admission); },
            m_form.deleted);
    });
    SetButtons(m_ui->Command1_1, m_ui->Command1_0);
    m_boxes.Show(ReadChecklist(station, form, patient.admission));
}

ChecklistWindow::~ChecklistWindow() = default;

// Beside the patient's name and room
void ChecklistWindow::LayOutHead()
{
    int row = 0;
    for (const FieldLine &line : {m_form.doctors, m_form.schedule, m_form.operation}) {
        int column = 2;
        for (const ChecklistField &field : line) {
            m_ui->layHead->addWidget(new QLabel(field.label, this), row, column);
            if (field.doctorButton.isEmpty())
                m_ui->layHead->addWidget(NewBox(field), row, column + 1);
            else
                m_ui->layHead->addLayout(NewDoctorBox(field), row, column + 1);
            column += 2;
        }
        ++row;
    }
}

void ChecklistWindow::LayOutItems(QGridLayout &grid, const QList<ChecklistItem> &items)
{
    grid.addWidget(NewHeading(m_form.itemsTitle), 0, Question);
    grid.addWidget(NewHeading(u"YES"_s), 0, Yes);
    grid.addWidget(NewHeading(u"NO"_s), 0, No);
    grid.addWidget(NewHeading(m_form.remarksTitle), 0, Remark);
    grid.setColumnStretch(Question, 4);
    grid.setColumnStretch(Remark, 3);
    int row = 0;
    for (const ChecklistItem &item : items) {
        ++row;
        if (item.yes)
            AddAnswers(grid, row, item);    // before the boxes under the label, which only some answers need
        grid.addLayout(NewQuestion(item), row, Question);
        if (!item.yes && item.remark)
            grid.addWidget(m_unasked.emplaceBack(NewRemark(item)), row, Remark);
    }
    grid.setRowStretch(row + 1, 1);
}

QLayout *ChecklistWindow::NewQuestion(const ChecklistItem &item)
{
    auto *lines = new QVBoxLayout;
    if (!item.label.isEmpty()) {
        auto *label = new QLabel(item.label, this);
        SetRole(label, item.IsHeading() ? Role::Value : Role::Plain);
        label->setWordWrap(item.label.size() > 50);
        lines->addWidget(label);
    }
    for (const FieldLine &fields : item.lines) {
        auto *line = new QHBoxLayout;
        line->setSpacing(6);
        line->addSpacing(16);
        for (const ChecklistField &field : fields) {
            line->addWidget(new QLabel(field.label, this));
            QLineEdit *box = NewBox(field);
            m_nextItem[box] = m_items.size();
            box->installEventFilter(this);
            if (field.place.element)
                box->setFixedWidth(smallBoxWidth);
            line->addWidget(box, 1);
            if (!field.unit.isEmpty())
                line->addWidget(new QLabel(field.unit, this));
        }
        line->addStretch();
        lines->addLayout(line);
    }
    return lines;
}

void ChecklistWindow::AddAnswers(QGridLayout &grid, int row, const ChecklistItem &item)
{
    auto *pair = new QButtonGroup(this);
    for (const ItemColumn column : {Yes, No}) {
        const int index = column == Yes ? *item.yes : item.No();
        auto *option = new QRadioButton(this);
        option->setObjectName(u"optYesNo_%1"_s.arg(index));
        option->setAccessibleName(item.label + (column == Yes ? u" Yes"_s : u" No"_s));
        pair->addButton(option, column);
        grid.addWidget(option, row, column);
        m_boxes.Bind(option, LetterPlace(index));
        On(option, &QRadioButton::clicked, [this, pair] {
            m_clicked.insert(pair);
            m_typed = {};
        });
    }
    const Item asked{pair, NewRemark(item)};
    grid.addWidget(asked.remark, row, Remark);
    On(asked.remark, &QLineEdit::textEdited, [this, asked] { TakeBackLetter(asked); });
    asked.remark->installEventFilter(this);
    m_items.append(asked);
}

QLineEdit *ChecklistWindow::NewRemark(const ChecklistItem &item)
{
    return NewBox({.name = u"txtRemarks_%1"_s.arg(*item.remark),
                   .label = item.label,
                   .place = RemarkPlace(*item.remark),
                   .isValue = item.isValue});
}

void ChecklistWindow::LayOutMedicines()
{
    for (int row = 0; row < m_form.medicines.size(); ++row) {
        m_ui->layMedicines->addWidget(new QLabel(u"%1."_s.arg(row + 1), this), row + 1, 0);
        int column = 0;
        for (const ChecklistField &field : m_form.medicines[row]) {
            ++column;
            if (row == 0)
                m_ui->layMedicines->addWidget(NewHeading(field.label), 0, column);
            m_ui->layMedicines->addWidget(NewBox(field), row + 1, column);
        }
    }
}

void ChecklistWindow::LayOutSignatures()
{
    int row = 0;
    for (const ChecklistField &field : m_form.signatures) {
        m_ui->laySignatures->addWidget(new QLabel(field.label, this), row, 0);
        m_ui->laySignatures->addWidget(NewBox(field), row++, 1);
    }
}

QLayout *ChecklistWindow::NewDoctorBox(const ChecklistField &field)
{
    QLineEdit *box = NewBox(field);
    auto *button = new QToolButton(this);
    button->setObjectName(field.doctorButton);
    button->setText(u"..."_s);
    button->setToolTip(u"Search the doctor"_s);
    button->setFixedHeight(rowHeight);
    On(button, &QToolButton::clicked, [this, box] { PickDoctor(*box); });
    SearchOnEnter(box);
    m_doctors.append(box);
    auto *both = new QHBoxLayout;
    both->addWidget(box);
    both->addWidget(button);
    return both;
}

QLineEdit *ChecklistWindow::NewBox(const ChecklistField &field)
{
    QLineEdit *box = nullptr;
    if (field.isValue)
        box = field.isUpper ? new UpperValueEdit(this) : new ValueEdit(this);
    else
        box = field.isUpper ? new UpperEdit(this) : new QLineEdit(this);
    box->setObjectName(field.name);
    box->setAccessibleName(field.label);
    box->setFixedHeight(rowHeight);
    m_boxes.Bind(box, field.place);
    return box;
}

QLabel *ChecklistWindow::NewHeading(const QString &text)
{
    auto *label = new QLabel(text, this);
    SetRole(label, Role::Heading);
    return label;
}

// Enter also passes the remark of an answer that she has clicked
void ChecklistWindow::keyPressEvent(QKeyEvent *event)
{
    if (const auto item = CurrentItem(); IsEnter(event->key()) && item != m_items.end())
        item->remark->setFocus();
    RecordForm::keyPressEvent(event);
}

// The one way through the items, by Tab as by Enter: only behind a Yes through the boxes that belong to it
bool ChecklistWindow::GoOn()
{
    PassAnswerOn();
    if (const auto item = CurrentItem(); item != m_items.end()) {
        m_typed = {};
        item->remark->setFocus();
        if (item->answers->checkedId() != Yes && item + 1 != m_items.end()) {
            GoToAnswer(*(item + 1)->answers);
            return true;
        }
    }
    const bool hasMoved = RecordForm::focusNextPrevChild(true);
    return m_unasked.contains(focusWidget()) ? RecordForm::focusNextPrevChild(true) : hasMoved;
}

// Y or N alone in a box between two answers: she has nothing to say there, and gives the next one
void ChecklistWindow::PassAnswerOn()
{
    auto *box = qobject_cast<QLineEdit *>(focusWidget());
    const qsizetype next = m_nextItem.value(box, m_items.size());
    const QString typed = box && box->text() != m_formerText ? box->text().toUpper() : QString();
    if (next == m_items.size() || m_clicked.contains(m_items[next].answers) || (typed != u"Y" && typed != u"N"))
        return;
    box->setText(m_formerText);
    GoToAnswer(*m_items[next].answers);
    m_items[next].answers->button(typed == u"Y" ? Yes : No)->setChecked(true);
}

QList<ChecklistWindow::Item>::const_iterator ChecklistWindow::CurrentItem() const
{
    const auto *option = qobject_cast<QAbstractButton *>(focusWidget());
    return std::ranges::find_if(m_items, [&](const Item &each) {
        return each.remark == focusWidget() || (option && each.answers == option->group());
    });
}

// The beginning of a name opens the list. Who comes from outside is in none, and stays as she has typed him.
bool ChecklistWindow::FindTypedDoctor(QLineEdit &box)
{
    const QString typed = box.text().trimmed();
    if (typed.isEmpty() || !HasDoctorsBeginning(m_station, typed))
        return true;
    const auto doctor = ExactDoctor(m_station, typed);
    if (doctor)
        box.setText(doctor->CompleteName);
    return doctor || PickDoctor(box);
}

bool ChecklistWindow::focusNextPrevChild(bool next)
{
    if (!next)
        return GoBack();
    const auto item = CurrentItem();
    if (item == m_items.end() || item->remark == focusWidget() || !m_clicked.contains(item->answers))
        return GoOn();
    m_nextItem[item->remark] = item - m_items.begin() + 1;
    item->remark->setFocus(Qt::TabFocusReason);
    return true;
}

// Back at an item she corrects its answer: a letter typed there is one, and other words are the remark. Empty boxes
// between two items are passed, as by Enter, or the right letter would stand there beside the wrong answer.
bool ChecklistWindow::GoBack()
{
    const auto *option = qobject_cast<QAbstractButton *>(focusWidget());
    const bool isBehindItem = option && option->group() && option->group() != m_items.first().answers;
    const auto item = [this] { return std::ranges::find(m_items, focusWidget(), &Item::remark); };
    const auto isEmptyBetween = [&] {
        const auto *box = qobject_cast<QLineEdit *>(focusWidget());
        return box && box->text().isEmpty() && item() == m_items.end();
    };
    bool hasMoved = RecordForm::focusNextPrevChild(false);
    while (hasMoved && isBehindItem && isEmptyBetween())
        hasMoved = RecordForm::focusNextPrevChild(false);
    if (const auto reached = CurrentItem(); reached != m_items.end()) {
        m_clicked.remove(reached->answers);
        GoToAnswer(*reached->answers);
    }
    return hasMoved;
}

void ChecklistWindow::GoToAnswer(QButtonGroup &answers)
{
    QAbstractButton *answer = answers.checkedButton() ? answers.checkedButton() : answers.button(Yes);
    answer->setFocus();
    ScrollIntoSight(*answer);
}

// A word begins the remark, in place of the former one
QWidget *ChecklistWindow::FindBoxFor(QChar sign)
{
    const auto item = CurrentItem();
    if (item == m_items.end() || sign == u' ')
        return RecordForm::FindBoxFor(sign);
    item->remark->setFocus(Qt::TabFocusReason);
    m_typed = {};
    const QChar answer = sign.toUpper();
    if (m_clicked.contains(item->answers) || (answer != u'Y' && answer != u'N'))
        return item->remark;
    m_typed = {item->remark, sign, item->answers->checkedButton(), QDeadlineTimer(1000)};
    item->answers->button(answer == u'Y' ? Yes : No)->setChecked(true);
    return nullptr;
}

// Straight behind a letter, Backspace takes it back: the right one would be a remark beside the wrong answer
bool ChecklistWindow::eventFilter(QObject *control, QEvent *event)
{
    auto *box = qobject_cast<QLineEdit *>(control);
    if (event->type() == QEvent::FocusIn && m_nextItem.contains(box) && !ComesBack(*static_cast<QFocusEvent *>(event)))
        m_formerText = box->text();
    if (event->type() != QEvent::KeyPress || static_cast<QKeyEvent *>(event)->key() != Qt::Key_Backspace
        || control != m_typed.remark || !m_typed.remark->text().isEmpty())
        return RecordForm::eventFilter(control, event);
    const auto item = std::ranges::find(m_items, m_typed.remark, &Item::remark);
    TakeBackAnswer(*item->answers, std::exchange(m_typed, {}).former);
    GoToAnswer(*item->answers);
    return true;
}

void ChecklistWindow::TakeBackAnswer(QButtonGroup &answers, QAbstractButton *former)
{
    answers.setExclusive(false);
    answers.checkedButton()->setChecked(false);
    answers.setExclusive(true);
    if (former)
        former->setChecked(true);
}

// "NPO since 12MN" is no No
void ChecklistWindow::TakeBackLetter(const Item &item)
{
    const LetterAnswer typed = std::exchange(m_typed, {});
    const QString text = item.remark->text();
    if (typed.remark != item.remark || typed.pause.hasExpired() || text.isEmpty())
        return;
    if (text[0].isSpace())
        return item.remark->setText(text.trimmed());    // as in "Y denture cup"
    TakeBackAnswer(*item.answers, typed.former);
    item.remark->home(false);
    item.remark->insert(typed.letter);
    item.remark->end(false);
}

RecordEdit<FormRecord> ChecklistWindow::Edit() const
{
    return m_boxes.Edit(m_patient.admission, [this] { return ReadChecklist(m_station, m_form, m_patient.admission); });
}

void ChecklistWindow::Store(const std::function<void(const FormRecord &stored)> &then)
{
    PassAnswerOn();    // where no Enter has followed her last answer
    for (QLineEdit *doctor : std::as_const(m_doctors))
        NameDoctorOfCode(m_station, *doctor);
    const auto user
        = ConfirmOrGiveUp(m_station, this, u"Entered data will not be saved. \n"_s + m_form.saveQuestion, m_patient);
    if (!user)
        return;
    SaveRecord(
        m_station, this, Edit(),
        [&](const FormRecord &record) { SaveChecklist(m_station, m_form, m_patient.admission, record, user->id); },
        then);
}

void ChecklistWindow::Save()
{
    Store([this](const FormRecord &) {
        Tell(this, m_form.saved, Icon::Information, u"Notificatioin"_s);
        accept();
    });
}

void ChecklistWindow::Print()
{
    Store([this](const FormRecord &stored) {
        m_boxes.Show(stored);
        const Report report = ChecklistReport(m_form, m_patient, stored);
        if (ShowReport(m_station, this, report, u"Physician's Order Sheet"_s, {.outcome = m_form.saved})
            != ReportOutcome::Failed)
            accept();
    });
}
