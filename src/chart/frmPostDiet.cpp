#include "frmPostDiet.h"

#include "components/CodeSearch.h"
#include "dialogs/frmSearch.h"
#include "platform/messages/Messages.h"
#include "platform/text/Formats.h"
#include "startup/ActingUser.h"
#include "ui_frmPostDiet.h"
#include "window/KeyFilters.h"

frmPostDiet::frmPostDiet(Station &station, const Patient &patient, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmPostDiet>()), m_patient(patient)
{
    m_ui->setupUi(this);
    NamePatient(patient);
    IgnoreApostrophes(this);
    m_ui->cmdAddRemarks->setVisible(station.settings.SearchDietRemarks);
    m_ui->chkCounsel->setVisible(station.settings.showDietCounsel);
    m_ui->fraLegend->setVisible(station.settings.IsSite(Site::JERLO));

    On(m_ui->txtNewDiet, &QLineEdit::returnPressed, [this] { SearchDiet(m_ui->txtNewDiet->text()); });
    On(m_ui->txtNewDiet, &QLineEdit::textEdited, [this] {
        m_chosen.code = m_loaded.code;
        m_chosen.name = m_loaded.name;
        if (!m_ui->txtRemarks->document()->isModified())
            m_ui->txtRemarks->setPlainText(m_loaded.remarks);    // and not those of a diet that she has given up
    });
    On(m_ui->cmdSearchDiet, &QToolButton::clicked, [this] {
        SearchDiet({});
        m_ui->txtRemarks->setFocus();
    });
    On(m_ui->cmdAddRemarks, &QPushButton::clicked, [this] { AddRemark(); });
    On(m_ui->Command1_0, &QPushButton::clicked, [this] { Save(); });
    SetButtons(m_ui->Command1_0, m_ui->Command1_1);
    Load();
    m_ui->txtNewDiet->setFocus();    // Enter there opens the list of diets
}

frmPostDiet::~frmPostDiet() = default;

void frmPostDiet::Load()
{
    m_loaded = ReadDiet(m_station, m_patient.admission);
    m_chosen = m_loaded;
    m_ui->txtOldDiet->setText(m_loaded.name);
    m_ui->txtRemarks->setPlainText(m_loaded.remarks);
    m_ui->chkCounsel->setChecked(m_loaded.wantsCounseling);
}

// Tab finds what she has typed as Enter does, before she goes on to its remarks
bool frmPostDiet::focusNextPrevChild(bool next)
{
    const QLineEdit &diet = *m_ui->txtNewDiet;
    if (next && focusWidget() == &diet && diet.isModified() && !diet.text().isEmpty())
        Attempt([&] { SearchDiet(diet.text()); });
    return Window::focusNextPrevChild(next);
}

void frmPostDiet::SearchDiet(const QString &key)
{
    m_ui->txtNewDiet->setModified(false);    // so that Tab does not search once more for what was not found
    const auto diet = FindDiet(m_station, this, key);
    if (!diet)
        return;
    m_chosen.code = diet->code;
    m_chosen.name = diet->name;
    m_ui->txtNewDiet->setText(diet->name);
    const bool hasTyped = m_ui->txtRemarks->document()->isModified();
    if (!hasTyped || Ask(this, u"Do you want to replace your remarks with those of this diet?"_s, Answer::No))
        m_ui->txtRemarks->setPlainText(diet->remarks.isEmpty() ? QString() : diet->remarks + u' ');
    m_ui->txtRemarks->moveCursor(QTextCursor::End);    // behind the blank, where she adds her own
}

void frmPostDiet::AddRemark()
{
    const auto remark
        = PickFrom(m_station, this,
                   {u"Search Diet Remarks"_s,
                    u"DIET REMARKS"_s,
                    {{u"Code", u"Code"_s}, {u"Remarks", u"Description"_s, ColumnStyle::Rest}, {u"Status", u"Status"_s}},
                    [this](const QString &text) { return SearchDietRemarks(m_station, text); }});
    if (!remark)
        return;
    m_ui->txtRemarks->setFocus();
    m_ui->txtRemarks->moveCursor(QTextCursor::End);
    if (m_ui->txtRemarks->toPlainText().endsWith(u' '))
        m_ui->txtRemarks->textCursor().deletePreviousChar();
    const QString separator = m_ui->txtRemarks->toPlainText().trimmed().isEmpty() ? QString() : u"; "_s;
    if (!m_ui->txtRemarks->Append(separator + remark->Trimmed(u"Remarks") + u' '))
        Tell(this, u"The remarks have no room for this one."_s, Icon::Warning);
}

void frmPostDiet::Save()
{
    const QString typed = m_ui->txtNewDiet->text().trimmed();
    if (!typed.isEmpty() && typed != m_chosen.name)
        throw RefusedEntry(m_ui->txtNewDiet,
                           {u"%1 was not chosen from the list of diets. Enter opens it."_s.arg(typed)});
    if (m_chosen.code.isEmpty())
        return SearchDiet({});
    QString remarks = WithCrLf(m_ui->txtRemarks->toPlainText());
    if (remarks.endsWith(u' ') && remarks != m_loaded.remarks)    // the blank behind a remark that was picked
        remarks.chop(1);
    const auto user = ConfirmActingUser(m_station, this, m_patient);
    if (!user)
        return;
    const RecordEdit<DietOrder> edit{.admission = m_patient.admission,
                                     .fields = DietFields(),
                                     .loaded = m_loaded,
                                     .entered = {.code = m_chosen.code,
                                                 .name = m_chosen.name,
                                                 .remarks = remarks,
                                                 .wantsCounseling = m_ui->chkCounsel->isChecked(),
                                                 .hasExtraMeal = m_ui->chkExtraMeal->isChecked()},
                                     .read = [this] { return ReadDiet(m_station, m_patient.admission); }};
    PostRecord(
        m_station, this, m_posting, edit,
        [&](const DietOrder &order, const DietOrder &present) {
            return PostDiet(m_station, m_patient, present, order, *user);
        },
        [this] {
            Tell(this, u"Successfully updated patient's diet."_s);
            accept();
        });
}
