#include "frmMarkupSettings.h"

#include "platform/messages/Messages.h"
#include "platform/text/Formats.h"
#include "ui_frmMarkupSettings.h"
#include "window/RecordEdit.h"

namespace {

enum Column { Code, Value, Description, Status, Operation };

}

frmMarkupSettings::frmMarkupSettings(Station &station, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmMarkupSettings>())
{
    m_ui->setupUi(this);
    SetButtons(m_ui->cmdSave, m_ui->cmdExit);
    m_ui->grdListing->SetColumns({{Code, u"Code"_s},
                                  {Value, u"MarkUp"_s, ColumnStyle::Number},
                                  {Description, u"Description"_s, ColumnStyle::Rest},
                                  {Status, u"Status"_s},
                                  {Operation, u"Operation"_s}});
    m_ui->grdListing->SetEmptyText(u"No mark-ups are set up"_s);
    m_ui->grdListing->SetStartRow(ListGrid::StartRow::None);
    On(m_ui->grdListing, &ListGrid::Picked, [this](int row) {
        if (row >= 0)
            ShowEntry(row);
    });
    On(m_ui->txtSearch, &QLineEdit::returnPressed, [this] { Search(); });
    // No row is current while a name is typed. If it is not found, Edit would otherwise open the mark-up from before.
    On(m_ui->txtSearch, &QLineEdit::textEdited, [this] { m_ui->grdListing->SetCurrentRow(-1); });
    On(m_ui->tlbbtnSearch, &QPushButton::clicked, [this] { Search(); });
    On(m_ui->cmdAdd, &QPushButton::clicked, [this] { Add(); });
    On(m_ui->cmdEdit, &QPushButton::clicked, [this] { Edit(); });
    On(m_ui->cmdSave, &QPushButton::clicked, [this] { Save(); });
    SetEditing(false);
    Load();
}

frmMarkupSettings::~frmMarkupSettings() = default;

void frmMarkupSettings::Load(const QString &beginning)
{
    m_ui->grdListing->Load([&] { return FindMarkUps(m_station, beginning); },
                           [](const MarkUp &markUp) {
                               return QVariantList{markUp.code, PlainNumber(markUp.value), markUp.description,
                                                   markUp.isActive ? u"Active"_s : u"Inactive"_s, markUp.operation};
                           });
}

void frmMarkupSettings::Search()
{
    if (!FindMarkUps(m_station, m_ui->txtSearch->text()).isEmpty())
        Load(m_ui->txtSearch->text());
}

bool frmMarkupSettings::ShowEntry(int row)
{
    const auto markUp = MarkUpByCode(m_station, m_ui->grdListing->Item<MarkUp>(row).code);
    if (!markUp) {
        Tell(this, u"No data found."_s, Icon::Information, u"Message"_s);
        return false;
    }
    m_loaded = *markUp;
    m_ui->txtCode->setText(markUp->code);
    m_ui->txtMarkup->setText(PlainNumber(markUp->value));
    ShowStoredText(*m_ui->txtDesc, markUp->description);
    m_ui->chkActive->setChecked(markUp->isActive);
    ClearOptions({m_ui->optMarkup_0, m_ui->optMarkup_1});    // one without an operation must not take the last row's
    if (markUp->operation == u"*" || markUp->operation == u"+")
        (markUp->operation == u"*" ? m_ui->optMarkup_0 : m_ui->optMarkup_1)->setChecked(true);
    return true;
}

void frmMarkupSettings::SetEditing(bool on)
{
    m_ui->fraDetails->setEnabled(on);
    for (QWidget *browsing : std::initializer_list<QWidget *>{m_ui->grdListing, m_ui->cmdAdd, m_ui->cmdEdit})
        browsing->setEnabled(!on);
    QLineEdit *first = on ? m_ui->txtMarkup : static_cast<QLineEdit *>(m_ui->txtSearch);
    first->setFocus();
    first->selectAll();
}

void frmMarkupSettings::Add()
{
    m_loaded = {.code = NewMarkUpCode};
    m_ui->txtCode->setText(NewMarkUpCode);
    m_ui->txtDesc->clear();
    ClearOptions({m_ui->optMarkup_0, m_ui->optMarkup_1});    // 0.25 is 25% with one, and 0.25 pesos with the other
    SetEditing(true);
}

void frmMarkupSettings::Edit()
{
    const int row = m_ui->grdListing->CurrentRow();
    if (row < 0)
        return Tell(this, u"Sorry, no code to edit."_s, Icon::Critical);
    if (ShowEntry(row))
        SetEditing(true);
}

void frmMarkupSettings::Save()
{
    const auto value = m_ui->txtMarkup->Number();
    const bool isFarMore = m_ui->optMarkup_0->isChecked() && value >= 1;    // such as 25, where 25% are 0.25
    const QString more = isFarMore ? u"This adds %1% to a price.\n\n"_s.arg(PlainNumber(*value * 100)) : QString();
    if (!Ask(this, more + u"Are you sure you want to save this entry?"_s, Icon::Question, u"Notification"_s,
             isFarMore ? Answer::No : Answer::Yes))
        return Load();
    if (m_ui->txtDesc->text().trimmed().isEmpty())
        throw RefusedEntry(m_ui->txtDesc, {u"Can't save blank description."_s, Icon::Warning});
    if (!value)
        m_ui->txtMarkup->Refuse();
    if (!m_ui->optMarkup_0->isChecked() && !m_ui->optMarkup_1->isChecked())
        throw RefusedEntry(m_ui->optMarkup_0, {u"Please choose * or + for this mark up."_s});
    const MarkUp markUp{.code = m_ui->txtCode->text(),
                        .value = *value,
                        .description = m_ui->txtDesc->text().trimmed(),
                        .isActive = m_ui->chkActive->isChecked(),
                        .operation = m_ui->optMarkup_0->isChecked() ? u"*"_s : u"+"_s};
    const auto read = [this] {
        return m_loaded.code == NewMarkUpCode ? m_loaded : MarkUpByCode(m_station, m_loaded.code).value_or(m_loaded);
    };
    const RecordEdit<MarkUp> edit{.subject = u"MARK-UP"_s,
                                  .fields
                                  = {Field(u"Mark up"_s, &MarkUp::value), Field(u"Description"_s, &MarkUp::description),
                                     Field(u"Active"_s, &MarkUp::isActive), Field(u"Operation"_s, &MarkUp::operation)},
                                  .loaded = m_loaded,
                                  .entered = markUp,
                                  .read = read};
    PostRecord(
        m_station, this, m_posting, edit, [this](const MarkUp &changed) { return SaveMarkUp(m_station, changed); },
        [this] { ShowSaved(); });
}

void frmMarkupSettings::ShowSaved()
{
    for (QLineEdit *box : std::initializer_list<QLineEdit *>{m_ui->txtCode, m_ui->txtMarkup, m_ui->txtDesc})
        box->clear();
    ClearOptions({m_ui->optMarkup_0, m_ui->optMarkup_1});
    SetEditing(false);
    Tell(this, u"Mark up successfully saved."_s);
    Load();
}
