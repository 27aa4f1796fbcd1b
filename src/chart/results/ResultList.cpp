#include "ResultList.h"

#include "data/Rights.h"
#include "platform/grid/ListGrid.h"
#include "platform/look/ElidedLabel.h"
#include "platform/look/Theme.h"
#include "platform/text/RichText.h"

#include <QPushButton>
#include <QScopeGuard>
#include <QTextBrowser>
#include <QVBoxLayout>

namespace {

QLabel *Caption(const QString &text, QWidget *parent)
{
    auto *label = new QLabel(text, parent);
    SetRole(label, Role::Caption);
    return label;
}

}

ResultList::ResultList(Station &station, const Patient &patient, const ResultDepartment &department, QWidget *parent)
    : Guarded<QWidget>(station, parent), m_patient(patient), m_department(department), m_list(new ListGrid(this)),
      m_middle(new QHBoxLayout), m_buttonRow(new QHBoxLayout)
{
    m_list->setObjectName(department.name);
    m_list->SetColumns(department.columns);
    m_list->SetEmptyText(u"No results"_s);
    m_list->SetStartRow(ListGrid::StartRow::None);
    if (department.background)
        m_list->SetMarks([this](int row) { return row == m_list->CurrentRow(); });
    setFocusProxy(m_list);

    auto *page = new QVBoxLayout(this);
    if (!department.details.isEmpty())
        page->addWidget(MakeDetails());
    page->addLayout(m_middle, 1);
    page->addLayout(m_buttonRow);
    if (!department.readings.isEmpty())
        m_middle->addLayout(MakeReadings(), 2);
    m_middle->addWidget(m_list, 3);

    m_buttonRow->addStretch();
    for (const ResultDepartment::Button &button : m_department.buttons) {
        m_buttons.append(AddButton(button.name, button.caption));
        On(m_buttons.last(), &QPushButton::clicked, [this, &button] { Run(button); });
    }
    if (!department.refreshName.isEmpty()) {
        m_refresh = AddButton(department.refreshName, department.refreshCaption);
        On(m_refresh, &QPushButton::clicked, [this] { Load(); });
    }

    On(m_list, &ListGrid::CurrentChanged, [this] { ShowSelected(); });
    On(m_list, &ListGrid::Picked, [this](int row) {
        m_isNewPick = row >= 0;
        EnableButtons();
    });
    if (department.chosen)
        On(m_list, &ListGrid::Chosen, [this](int row) { m_department.chosen(Viewing(), m_list->Record(row)); });
    ResultList::EnableButtons();
}

QWidget *ResultList::MakeDetails()
{
    constexpr int inALine = 3;
    auto *card = new QFrame(this);
    SetRole(card, Role::Card);
    auto *grid = new QGridLayout(card);
    for (const ResultDepartment::Detail &detail : m_department.details) {
        const int line = int(m_details.size()) / inALine, column = int(m_details.size()) % inALine * 2;
        grid->addWidget(Caption(detail.caption, card), line, column);
        auto *value = new ElidedLabel(card);
        value->setSizePolicy(QSizePolicy::Ignored, QSizePolicy::Preferred);    // the captions stay where they are
        SetRole(value, Role::Value);
        grid->addWidget(value, line, column + 1);
        grid->setColumnStretch(column + 1, 1);
        m_details.append(value);
    }
    return card;
}

QLayout *ResultList::MakeReadings()
{
    auto *column = new QVBoxLayout;
    for (const ResultDepartment::Reading &reading : m_department.readings) {
        auto *box = new QTextBrowser(this);
        box->setObjectName(reading.name);
        box->setMinimumHeight(40);
        column->addWidget(Caption(reading.title, this));
        column->addWidget(box);
        m_readings.append(box);
    }
    return column;
}

void ResultList::AddBesideList(QWidget *widget)
{
    m_middle->addWidget(widget, 3);
}

QPushButton *ResultList::AddButton(const QString &name, const QString &caption)
{
    auto *button = new QPushButton(caption, this);
    button->setObjectName(name);
    button->setAutoDefault(false);
    m_buttonRow->insertWidget(m_refresh ? m_buttonRow->indexOf(m_refresh) : -1, button);
    if (m_refresh)
        setTabOrder(button, m_refresh);
    return button;
}

// The right to print is asked for each report, so that it counts at once when it is taken away
ResultViewing ResultList::Viewing()
{
    return {.station = m_station,
            .parent = window(),
            .patient = m_patient,
            .mayPrint = !m_department.asksPrintRight || HasNurseRight(m_station, NurseRight::PrintResults)};
}

void ResultList::Load(bool keepsSelection)
{
    const auto selected = m_list->Selected();
    const QString key = selected && keepsSelection ? m_department.key(*selected) : QString();
    m_state = State::Loading;
    const auto finish = qScopeGuard([this] {
        if (!IsLoaded())
            m_state = State::Unread;
        EnableButtons();
    });
    m_list->Load([this] { return m_department.read(m_station, Admission()); });
    for (int row = 0; row < m_list->Count(); ++row)
        FormatRow(row);
    const int row = FindRow(key);
    m_list->SetCurrentRow(row < 0 && m_department.startsOnFirstRow && m_list->Count() > 0 ? 0 : row);
    ReadMore();
    m_state = State::Loaded;
}

void ResultList::FormatRow(int row)
{
    const Row result = m_list->Record(row);
    for (const GridColumn &column : m_department.columns) {
        if (column.key.Name() == u"Interpretation")
            m_list->SetText(row, column.key, RichTextAsPlain(result.Text(column.key.Name())).simplified());
    }
    if (m_department.background)
        m_list->SetRowBackground(row, m_department.background(result));
}

int ResultList::FindRow(const QString &key) const
{
    for (int row = 0; !key.isEmpty() && row < m_list->Count(); ++row) {
        if (m_department.key(m_list->Record(row)) == key)
            return row;
    }
    return -1;
}

void ResultList::ShowSelected()
{
    for (QTextBrowser *box : std::as_const(m_readings)) {
        box->clear();
        box->setPlaceholderText({});
    }
    EnableButtons();
    const auto result = m_list->Selected();
    for (qsizetype i = 0; i < m_details.size(); ++i)
        m_details[i]->setText(result ? m_department.details[i].value(*result) : QString());

    for (qsizetype i = 0; result && i < m_readings.size(); ++i) {
        m_readings[i]->setPlaceholderText(u"This text could not be read."_s);
        const QString text = m_department.readings[i].text(m_station, *result);
        m_readings[i]->setPlaceholderText({});
        m_readings[i]->setHtml(u"<p style=\"white-space:pre-wrap\">%1</p>"_s.arg(RichTextAsHtml(text)));
    }
}

void ResultList::EnableButtons()
{
    using Button = ResultDepartment::Button;
    const bool hasRow = m_list->CurrentRow() >= 0 && !m_list->isHidden();
    for (qsizetype i = 0; i < m_buttons.size(); ++i) {
        const Button::Needs needs = m_department.buttons[i].needs;
        const bool isEnabled = needs == Button::Nothing || (hasRow && (needs == Button::Selection || m_isNewPick));
        if (!isEnabled && window()->focusWidget() == m_buttons[i])    // hasFocus() says no while a viewer is closing
            m_list->setFocus();
        m_buttons[i]->setEnabled(isEnabled);
    }
}

void ResultList::Run(const ResultDepartment::Button &button)
{
    if (button.runForAll)
        return button.runForAll(Viewing());
    const auto result = m_list->Selected();
    if (!result || !button.run(Viewing(), *result))
        return;
    m_isNewPick = false;
    EnableButtons();
    if (button.changesList)
        Load(/* keepsSelection */ true);
}
