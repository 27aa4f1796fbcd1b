#include "ChecklistWindow.h"

#include "components/CodeSearch.h"
#include "platform/boxes/Edits.h"
#include "platform/keys/Keys.h"
#include "platform/look/Theme.h"
#include "platform/messages/Messages.h"
#include "startup/ActingUser.h"
#include "ui_ChecklistWindow.h"
#include "window/Report.h"

#include <QButtonGroup>
#include <QKeyEvent>
#include <QRadioButton>
#include <QRegularExpression>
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
        if (!item.yes && item.remark) {
            QLineEdit *remark = NewRemark(item);
            remark->setFocusPolicy(Qt::ClickFocus);    // Enter and Tab go from answer to answer
            grid.addWidget(remark, row, Remark);
        }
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
            m_items.last().boxes.append(box);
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
        On(option, &QRadioButton::pressed, [this] { AnswerByLetter(); });    // what she types next is a remark
    }
    QLineEdit *remark = NewRemark(item);
    grid.addWidget(remark, row, Remark);
    m_items.append({pair, remark});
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

// The beginning of a name opens the list of doctors. A doctor from outside is not in it, and stays as he was typed.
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

// One Enter leads from item to item: from an answer it passes the remark. So does Tab, except after a click on the
// answer.
void ChecklistWindow::keyPressEvent(QKeyEvent *event)
{
    if (IsEnter(event->key()) && qobject_cast<QRadioButton *>(focusWidget()))
        CurrentItem()->remark->setFocus();
    RecordForm::keyPressEvent(event);
}

// Leads from answer to answer, and only after a Yes through the item's further boxes. Shift+Tab leads back to an
// answer, to correct it.
bool ChecklistWindow::focusNextPrevChild(bool next)
{
    if (next && m_asked.item && qobject_cast<QRadioButton *>(focusWidget()))
        m_asked.item->remark->setFocus();
    AnswerByLetter();
    const Item *done = CurrentItem();
    if (next && done && done != &m_items.last() && focusWidget() == done->remark && done->answers->checkedId() != Yes) {
        GoToAnswer(*(done + 1));
        return true;
    }
    const bool hasMoved = RecordForm::focusNextPrevChild(next);
    const Item *item = CurrentItem();
    auto *box = qobject_cast<QLineEdit *>(focusWidget());
    if (item && (!next || !box))
        GoToAnswer(*item);
    else if (item && item != &m_items.last() && box != item->remark)
        m_asked = {item + 1, box, box->text()};
    return hasMoved;
}

const ChecklistWindow::Item *ChecklistWindow::CurrentItem() const
{
    const auto item = std::ranges::find_if(m_items, [current = focusWidget()](const Item &each) {
        return each.remark == current || each.boxes.contains(current) || each.answers->buttons().contains(current);
    });
    return item == m_items.end() ? nullptr : &*item;
}

void ChecklistWindow::GoToAnswer(const Item &item)
{
    QAbstractButton *answer = item.answers->checkedButton();
    (answer ? answer : item.answers->button(Yes))->setFocus();
    m_asked = {&item};
}

// What she types at an answer goes into its remark, in place of the former one
QWidget *ChecklistWindow::FindBoxFor(QChar sign)
{
    const Item *item = CurrentItem();
    if (!item || sign == u' ')
        return RecordForm::FindBoxFor(sign);
    if (m_asked.item == item)
        m_asked = {item, item->remark, item->remark->text()};
    item->remark->setFocus(Qt::TabFocusReason);
    return item->remark;
}

// Where the nurse has typed Y or N, ticks that answer. This is done when she goes on, since an N may have been the
// beginning of "NPO since 12MN". "Y denture cup" is a Yes with a remark.
void ChecklistWindow::AnswerByLetter()
{
    const auto [item, box, former] = std::exchange(m_asked, {});
    if (!box || box->text() == former)
        return;
    static const QRegularExpression answer(u"^([YN])(?: +(.*))?$"_s);
    const auto typed = answer.match(box->text().toUpper());
    const QString remark = typed.captured(2);
    const bool isName = !remark.isEmpty() && box != item->remark;    // such as "N Cruz", who has signed
    if (!typed.hasMatch() || isName)
        return;
    item->answers->button(typed.captured(1) == u"Y" ? Yes : No)->setChecked(true);
    ShowAsStored(*box, remark.isEmpty() ? former : remark);
    if (focusWidget() == box)
        item->remark->setFocus();
}

RecordEdit<FormRecord> ChecklistWindow::Edit() const
{
    return m_boxes.Edit(m_patient.admission, [this] { return ReadChecklist(m_station, m_form, m_patient.admission); });
}

void ChecklistWindow::Store(const std::function<void(const FormRecord &stored)> &then)
{
    AnswerByLetter();    // no Enter may have followed the last one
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
