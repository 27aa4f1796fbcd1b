#include "frmHCPTemplate.h"

#include "platform/messages/Refusal.h"
#include "startup/ActingUser.h"
#include "ui_frmHCPTemplate.h"

frmHCPTemplate::frmHCPTemplate(Station &station, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmHCPTemplate>())
{
    m_ui->setupUi(this);
    ListGrid *list = m_ui->MSHFlexBuild;
    list->SetColumns({{u"Code"}, {u"Description", {}, ColumnStyle::Rest}, {u"Status"}});
    list->SetEmptyText(u"This station has no templates"_s);
    list->SetStartRow(ListGrid::StartRow::None);
    OnOtherRow(list, &ListGrid::Picked, [this, list](int row) {
        if (row < 0)
            EmptyBoxes(Mode::Empty);
        else
            Show(ReadCareTemplate(m_station, list->Record(row)), Mode::Viewing);
    });
    On(&TitleBox(), &QLineEdit::textEdited, [this](QString title) {
        if (!title.contains(u'\''))
            return;
        const int cursor = TitleBox().cursorPosition();
        TitleBox().setText(title.replace(u'\'', u'`'));
        TitleBox().setCursorPosition(cursor);
    });
    On(m_ui->cmdNew, &QPushButton::clicked, [this] { EmptyBoxes(Mode::Entering); });
    On(m_ui->cmdEdit, &QPushButton::clicked, [this] { SetMode(Mode::Entering); });
    On(m_ui->cmdSave, &QPushButton::clicked, [this] { Save(); });
    SetButtons(m_ui->cmdSave, m_ui->cmdClose);
    SetMode(Mode::Empty);
    LoadTemplateList();
}

frmHCPTemplate::~frmHCPTemplate() = default;

QLineEdit &frmHCPTemplate::TitleBox() const
{
    return *m_ui->txtHCP_0;
}

QLineEdit &frmHCPTemplate::CodeBox() const
{
    return *m_ui->txtHCP_6;
}

CareBoxes frmHCPTemplate::Texts() const
{
    return {.activityLevel = m_ui->txtHCP_1,
            .dietInstruction = m_ui->txtHCP_2,
            .treatment = m_ui->txtHCP_5,
            .whatToObserve = m_ui->txtHCP_4,
            .consideration = m_ui->txtHCP_3};
}

void frmHCPTemplate::LoadTemplateList()
{
    m_ui->MSHFlexBuild->Load([this] { return GetCareTemplates(m_station); });
}

void frmHCPTemplate::Show(const CareTemplate &shown, Mode mode)
{
    m_shown = shown;
    CodeBox().setText(shown.code);
    ShowStoredText(TitleBox(), shown.title);
    m_ui->chkStatus->setChecked(shown.isActive);
    Texts().Show(shown.texts);
    SetMode(mode);
}

void frmHCPTemplate::EmptyBoxes(Mode mode)
{
    Show({.code = {}, .title = {}, .isActive = m_ui->chkStatus->isChecked(), .texts = {}}, mode);
}

void frmHCPTemplate::SetMode(Mode mode)
{
    const bool isEntering = mode == Mode::Entering;
    TitleBox().setEnabled(isEntering);
    Texts().SetEnabled(isEntering);
    m_ui->chkStatus->setEnabled(isEntering);
    m_ui->cmdNew->setEnabled(!isEntering);
    m_ui->cmdEdit->setEnabled(mode == Mode::Viewing);
    m_ui->cmdSave->setEnabled(isEntering);
    if (isEntering)
        TitleBox().setFocus();
    if (isEntering || mode == Mode::Cancelled) {
        m_closeCancels = isEntering;
        m_ui->cmdClose->setText(isEntering ? u"Cancel"_s : u"&Close"_s);
    }
}

void frmHCPTemplate::reject()
{
    if (!m_closeCancels || m_posting.IsInDoubt())
        return Window::reject();
    EmptyBoxes(Mode::Cancelled);
    ForgetEntries();    // the tick of "Active" stays, but is no entry any more
}

void frmHCPTemplate::Save()
{
    const CareTemplate entered{.code = CodeBox().text(),
                               .title = TitleBox().text(),
                               .isActive = m_ui->chkStatus->isChecked(),
                               .texts = Texts().Entered()};
    if (entered.title.trimmed().isEmpty())
        throw RefusedEntry(&TitleBox(), {u"Please provide template title."_s});
    const auto user
        = ConfirmOrGiveUp(m_station, this, u"Template was not saved. \nDo you want to save the template?"_s);
    if (!user)
        return;
    const bool isNew = entered.code.isEmpty();
    const RecordEdit<CareTemplate> edit{.subject = u"CARE TEMPLATE "_s + entered.code,
                                        .fields = TemplateFields(),
                                        .loaded = m_shown,
                                        .entered = entered,
                                        .read
                                        = [&] { return isNew ? m_shown : FindCareTemplate(m_station, entered.code); }};
    PostRecord(
        m_station, this, m_posting, edit,
        [&](const CareTemplate &changed) { return SaveCareTemplate(m_station, changed, user->id); },
        [this] {
            Show({}, Mode::Empty);
            LoadTemplateList();
        });
}
