#include "PatientProfilePage.h"

#include "ToggleFindingText.h"
#include "chart/ClinicalSummary.h"
#include "components/PatientSearch.h"
#include "nursing/ProfileFields.h"
#include "platform/boxes/Edits.h"
#include "platform/keys/Keys.h"
#include "platform/look/Theme.h"
#include "platform/messages/Messages.h"
#include "platform/messages/Refusal.h"
#include "startup/ActingUser.h"
#include "ui_PatientProfilePage.h"
#include "window/Report.h"

#include <QCheckBox>
#include <QScrollArea>
#include <QTabBar>

namespace {

constexpr int boxesInARow = 4;
constexpr int boxWidth = 152;    // a longer caption takes two columns

QFrame *NewRule()
{
    auto *rule = new QFrame;
    SetRole(rule, Role::Rule);
    return rule;
}

QString NotStoredText(const QStringList &labels)
{
    return u"These entries could not be stored and are still on your screen:\n\n%1\n\nAll else was saved."_s.arg(
        labels.join(u'\n'));
}

}

PatientProfilePage::PatientProfilePage(Station &station, const Patient &patient, Mode mode, QWidget *parent)
    : ChartPage(station, patient, mode, parent), m_ui(std::make_unique<Ui::PatientProfilePage>())
{
    m_ui->setupUi(this);
    for (const ProfileSection &section : ProfileSections())
        AddSection(section);
    setTabOrder(m_findingBoxes.last(), m_ui->cmdSaveprofile);    // from there Tab leads to the chart's menu
    m_ui->tabPatientProfile->setTabVisible(CourseInTheWard, mode == ReadOnly || !station.settings.IsSite(Site::TOLBX));
    m_texts[u"txtLympNodes"]->installEventFilter(this);
    m_ui->tabPatientProfile->hide();
    OnPageTurned(*m_ui->tabPatientProfile, [this] { TakeKeys(); });
    if (mode == ReadOnly) {
        for (QWidget *button : {m_ui->cmdUpdate, m_ui->cmdSaveprofile, m_ui->cmdProfileRefresh})
            button->hide();
        m_ui->cmdViewSummary->setText(u"Print Clinical Summary"_s);
    }

    On(m_ui->cmdUpdate, &QPushButton::clicked, [this] { Edit(); });
    On(m_ui->cmdSaveprofile, &QPushButton::clicked, [this] { Save(); });
    On(m_ui->cmdProfileRefresh, &QPushButton::clicked, [this] { ReloadAfterAsking(); });
    On(m_ui->cmdPrintPhysicalExam, &QPushButton::clicked, [this] {
        RequireSaved();
        ShowReport(m_station, this, PhysicalExamReport(PatientNow(m_station, m_patient), ReadStored()),
                   u"Physical Examination Summary"_s);
    });
    On(m_ui->cmdViewSummary, &QPushButton::clicked, [this] {
        RequireSaved();
        ShowReport(m_station, this, ClinicalSummaryReport(m_station, m_patient.admission), u"Clinical Summary"_s);
    });
}

PatientProfilePage::~PatientProfilePage() = default;

// Enter moves on from this one field; in all others it begins a new line
bool PatientProfilePage::eventFilter(QObject *object, QEvent *event)
{
    if (event->type() != QEvent::KeyPress || static_cast<QKeyEvent *>(event)->text() != u"\r")
        return ChartPage::eventFilter(object, event);
    focusNextChild();
    return true;
}

void PatientProfilePage::AddSection(const ProfileSection &section)
{
    auto *form = new QWidget;
    auto *grid = new QGridLayout(form);
    grid->setColumnStretch(1, 1);
    bool followsBoxes = false;
    LimitedTextEdit *lastText = nullptr;
    for (const ProfileField &field : section.fields) {
        const bool hasBoxes = !field.boxes.name.isEmpty();
        if (&field != &section.fields.front() && (hasBoxes || followsBoxes))
            grid->addWidget(NewRule(), grid->rowCount(), 0, 1, 3);
        followsBoxes = hasBoxes;

        const int row = grid->rowCount();
        auto *label = new QLabel(field.label.toString());
        label->setWordWrap(true);
        label->setContentsMargins(0, 4, 0, 0);
        SetRole(label, Role::Heading);
        grid->addWidget(label, row, 0, Qt::AlignTop);
        LimitedTextEdit *text = field.name.isEmpty() ? nullptr : AddText(field);
        if (text)
            grid->addWidget(text, row, 1, 1, hasBoxes ? 1 : 2);
        LimitedTextEdit *wordsOfBoxes = text ? text : lastText;    // the social history has no text of its own
        if (hasBoxes)
            grid->addWidget(AddBoxes(field.boxes, wordsOfBoxes), row, 2, Qt::AlignTop);
        if (text && lastText)
            setTabOrder(lastText, text);    // Tab comes to the boxes last, since words typed on a box are lost
        if (text)
            lastText = text;
    }

    auto *area = new QScrollArea;
    area->setWidgetResizable(true);
    area->setFocusPolicy(Qt::ClickFocus);
    area->setWidget(form);
    m_ui->tabPatientProfile->addTab(area, section.title.toString());
}

LimitedTextEdit *PatientProfilePage::AddText(const ProfileField &field)
{
    auto *text = new LimitedTextEdit;
    text->setObjectName(field.name.toString());
    text->setMaxLength(field.MaxLength());
    text->setPlaceholderText(field.boxes.columns > 0 ? u"OTHERS:"_s : QString());
    text->setSizePolicy(QSizePolicy::Expanding, QSizePolicy::Ignored);
    text->setMinimumHeight(text->fontMetrics().lineSpacing() * 2 + 12);
    if (!field.IsEditable())
        text->setFocusPolicy(Qt::ClickFocus);
    m_texts.insert(field.name, text);
    return text;
}

QWidget *PatientProfilePage::AddBoxes(const CheckBoxes &boxes, LimitedTextEdit *text)
{
    auto *frame = new QWidget;
    auto *grid = new QGridLayout(frame);
    grid->setContentsMargins(8, 0, 0, 0);
    grid->setHorizontalSpacing(0);
    grid->setVerticalSpacing(2);
    for (int column = 0; column < boxesInARow; ++column)
        grid->setColumnMinimumWidth(column, boxWidth);    // the same columns all down the page
    const QList<QStringView> captions = boxes.captions.split(u'|');
    const QList<QStringView> codes = boxes.codes.split(u'|');
    int place = 0;
    for (int i = 0; i < captions.size(); ++i) {
        const QString caption = captions[i].toString();
        auto *box = new QCheckBox(caption);
        box->setObjectName(u"%1_%2"_s.arg(boxes.name).arg(i));
        box->setEnabled(false);
        box->setFocusPolicy(Qt::TabFocus);
        const int span = box->sizeHint().width() > boxWidth ? 2 : 1;
        if (place % boxesInARow + span > boxesInARow)
            ++place;
        grid->addWidget(box, place / boxesInARow, place % boxesInARow, 1, span, Qt::AlignLeft);
        place += span;
        if (boxes.columns > 0) {
            m_codedBoxes.append({boxes.name, codes[i].toString(), box});
            On(box, &QCheckBox::clicked, [this, &boxes, box] { CheckLimit(boxes, box); });
        } else {
            m_findingBoxes.append(box);
            On(box, &QCheckBox::clicked, [text, caption](bool isTicked) {
                text->setPlainText(ToggleFindingText(text->toPlainText(), caption, isTicked));
            });
        }
        On(box, &QCheckBox::clicked, [text, box] {
            if (!text || box->hasFocus())
                return;
            text->setFocus();    // after a click, the words that she types belong to what she has ticked
            text->GoBehind();
        });
    }
    if (boxes.columns > 0) {
        auto *others = new QLabel;
        others->setObjectName(u"lblOtherCodes_%1"_s.arg(boxes.name));
        others->setWordWrap(true);
        SetRole(others, Role::Warning);
        m_otherCodes.insert(boxes.name, others);
        grid->addWidget(others, grid->rowCount(), 0, 1, boxesInARow);
    }
    return frame;
}

// Names the stored codes for which there is no box, since other programs have codes of their own. A past profile has
// them among its texts.
void PatientProfilePage::ShowOtherCodes(const PatientProfile &profile)
{
    for (auto label = m_otherCodes.begin(); label != m_otherCodes.end(); ++label) {
        QStringList codes;
        for (const QString &code : profile.codes[label.key()]) {
            if (std::ranges::none_of(
                    m_codedBoxes, [&](const CodedBox &each) { return each.group == label.key() && each.code == code; }))
                codes.append(code.trimmed());
        }
        label.value()->setText(u"Other codes: "_s + codes.join(u", "_s));
        label.value()->setVisible(!codes.isEmpty() && m_mode != ReadOnly);
    }
}

void PatientProfilePage::CheckLimit(const CheckBoxes &boxes, QCheckBox *clicked)
{
    if (Shown().codes[boxes.name].size() <= boxes.columns)
        return;
    clicked->setChecked(false);
    Tell(this, u"You may only choose four(4) items."_s);
}

bool PatientProfilePage::HasUnsavedText() const
{
    return !m_isLocked && !Differences(Shown(), *m_loaded).isEmpty();
}

// The papers have what is stored, and would contradict what she has typed
void PatientProfilePage::RequireSaved() const
{
    if (HasUnsavedText())
        throw Refused({u"Your entries are not saved yet. Please save them before you print."_s, Icon::Warning});
}

PatientProfile PatientProfilePage::ReadStored() const
{
    return m_mode == ReadOnly ? ReadPastProfile(m_station, m_patient)
                              : ReadPatientProfile(m_station, m_patient.admission);
}

// While she edits, nothing is read anew
void PatientProfilePage::Load()
{
    if (m_isLocked)
        LoadPatientProfile();
}

// The next visit begins at the first page, unless she is editing
void PatientProfilePage::hideEvent(QHideEvent *event)
{
    ChartPage::hideEvent(event);
    if (m_isLocked && !event->spontaneous() && window()->isVisible())
        m_ui->tabPatientProfile->setCurrentIndex(AdmittingInformation);
}

void PatientProfilePage::LoadPatientProfile()
{
    Show(ReadStored());
    LockPatientProfile(m_isLocked);
    if (m_record.texts[u"txtADMDiagnosis"].trimmed() != m_patient.admittingDiagnosis)
        Q_EMIT PatientChanged();
}

void PatientProfilePage::Show(const PatientProfile &profile)
{
    Fill(profile);
    m_record = profile;
    m_loaded = Shown();
    m_ui->lblNotLoaded->hide();
    m_ui->tabPatientProfile->show();
}

void PatientProfilePage::Fill(const PatientProfile &profile)
{
    for (auto text = m_texts.begin(); text != m_texts.end(); ++text)
        text.value()->setPlainText(profile.texts[text.key()]);
    for (const CodedBox &each : m_codedBoxes)
        each.box->setChecked(profile.codes[each.group].contains(each.code));
    for (QCheckBox *box : m_findingBoxes)
        box->setChecked(false);
    ShowOtherCodes(profile);
}

PatientProfile PatientProfilePage::Shown() const
{
    PatientProfile profile;
    for (auto text = m_texts.begin(); text != m_texts.end(); ++text)
        profile.texts[text.key()] = text.value()->toPlainText();
    for (const CodedBox &each : m_codedBoxes) {
        if (each.box->isChecked())
            profile.codes[each.group].append(each.code);
    }
    return profile;
}

void PatientProfilePage::LockPatientProfile(bool locked)
{
    m_isLocked = locked;
    for (const ProfileField &field : ProfileFields()) {
        if (LimitedTextEdit *text = m_texts.value(field.name))
            text->setReadOnly(locked || !field.IsEditable());
    }
    for (const CodedBox &each : m_codedBoxes)
        each.box->setEnabled(!locked);
    for (QCheckBox *box : m_findingBoxes)
        box->setEnabled(!locked);
    m_ui->cmdUpdate->setEnabled(locked);
    m_ui->cmdSaveprofile->setEnabled(!locked);
}

void PatientProfilePage::Edit()
{
    LockPatientProfile(false);
    TakeKeys();
}

// Puts the keyboard into the text of this page that she was in, or the first one. While she only reads, it goes to the
// tabs, so that the arrow keys turn the pages.
void PatientProfilePage::TakeKeys()
{
    QWidget &page = *m_ui->tabPatientProfile->currentWidget();
    QWidget *box = TakesTyping(page.focusWidget()) ? page.focusWidget() : FirstEntry(page);
    (box && !m_isLocked ? box : m_ui->tabPatientProfile->tabBar())->setFocus();
}

void PatientProfilePage::ReloadAfterAsking()
{
    if (Ask(this, u"All previous changes on patient profile will be lost. Continue?"_s,
            HasUnsavedText() ? Answer::No : Answer::Yes))
        LoadPatientProfile();
}

RecordEdit<PatientProfile> PatientProfilePage::NewEdit(const PatientProfile &loaded,
                                                       const PatientProfile &entered) const
{
    return {.admission = m_patient.admission,
            .fields = ProfileRecordFields(),
            .loaded = loaded,
            .entered = entered,
            .read = [this] { return ReadPatientProfile(m_station, m_patient.admission); }};
}

void PatientProfilePage::Save()
{
    const auto user = ConfirmActingUser(m_station, this, m_patient);
    if (!user)
        return;

    PatientProfile wanted;
    const RecordEdit<PatientProfile> edit
        = NewEdit(m_record, TakeChanges(m_record, ProfileRecordFields(), *m_loaded, Shown()));
    const auto write = [&](const PatientProfile &profile) {
        wanted = profile;
        SavePatientProfile(m_station, profile, user->id);
    };
    SaveRecord(m_station, this, edit, write,
               [&](const PatientProfile &stored) { SaveFurtherTexts(wanted, stored, user->id); });
}

void PatientProfilePage::SaveFurtherTexts(const PatientProfile &wanted, PatientProfile stored, const QString &userId)
{
    const RecordEdit<PatientProfile> edit = NewEdit(stored, wanted);
    // Where a hospital cannot take one of these two, the allergies are saved all the same
    const auto save = [&](const std::function<void(const PatientProfile &)> &write) {
        AfterSave(
            m_station, this, [&] { SaveRecord(m_station, this, edit, write, [] {}); },
            u"The patient profile was saved, but not all of it."_s);
    };
    save([&](const PatientProfile &profile) { SaveReviewOfSystems(m_station, profile); });
    if (m_station.settings.UseCourseWardTable)
        save([&](const PatientProfile &profile) { SaveCourseInTheWard(m_station, profile, userId); });
    Q_EMIT PatientChanged(u"The patient profile was saved."_s);

    Attempt([&] { stored = ReadPatientProfile(m_station, m_patient.admission); });
    Show(stored);    // the next save counts its changes from here
    const QStringList missing = Differences(stored, wanted);
    if (!missing.isEmpty()) {
        Fill(wanted);
        return Tell(this, NotStoredText(missing), Icon::Warning);
    }
    LockPatientProfile(true);
    TakeKeys();    // Save is disabled now, and the keyboard would go on to the precautions
    Tell(this, u"Patient profile successfully updated."_s);
}
