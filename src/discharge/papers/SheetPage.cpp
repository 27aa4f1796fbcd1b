#include "SheetPage.h"

#include "SheetLines.h"
#include "components/CodeSearch.h"
#include "data/Station.h"
#include "platform/database/Database.h"
#include "platform/keys/Keys.h"
#include "platform/messages/Refusal.h"
#include "platform/text/Formats.h"
#include "ui_SheetPage.h"

using Checking = SpellCheckedEdit::Checking;

void RequireNotPast(Station &station, QWidget *box, const QDate &day)
{
    if (day < station.database.Now().date())
        throw RefusedEntry(box, {u"%1 has passed. Please correct the date."_s.arg(DateText(day)), Icon::Warning});
}

SheetPage::SheetPage(Station &station, SheetKind kind, QWidget *parent)
    : Guarded<QWidget>(station, parent), m_ui(std::make_unique<Ui::SheetPage>()), m_kind(kind)
{
    m_ui->setupUi(this);
    m_medicines = std::make_unique<MedicineLines>(station, *m_ui->grdDrugs);
    m_appointments = std::make_unique<AppointmentLines>(station, *m_ui->grdConsultation);
    if (station.settings.EnableSpellChecker && kind != SheetKind::TwoSaves) {
        m_ui->txtDCRInstructions->SetChecking(Checking::Marks);
        m_ui->txtDCRMedications->SetChecking(Checking::MarksAndSuggests);
    }
    if (kind == SheetKind::Structured)
        SetUpStructured();
    else
        SetUpTexts();
}

SheetPage::~SheetPage() = default;

void SheetPage::SetUpStructured()
{
    m_ui->fraDCRMedications->hide();
    m_ui->txtCheckInOn->hide();
    m_ui->lblCheckUp->setText(u"&Follow-up/Check-up with"_s);
    On(m_ui->cmdSearchDoctor, &QToolButton::clicked, [this] { SearchDoctor(); });
    const auto takeDate = [this] {
        m_noDate.reset();
        m_ui->lblFollowUpText->clear();
    };
    On(m_ui->dtpFollowUp, &DateEdit::dateChanged, takeDate);
    On(m_ui->dtpFollowUp, &DateEdit::Entered, takeDate);
    On(m_ui->SSTab2, &QTabWidget::currentChanged, [this] {
        for (EntryGrid *grid : {m_ui->grdDrugs, m_ui->grdConsultation}) {
            if (grid->parentWidget() != m_ui->SSTab2->currentWidget())
                continue;
            if (!grid->HasTyped())
                grid->MoveToRow(grid->model()->rowCount() - 1);    // the empty line, where a stray key does no harm
            grid->setFocus();
        }
    });
}

void SheetPage::SetUpTexts()
{
    for (QWidget *page : {m_ui->pageDrugs, m_ui->pageAppointments})
        m_ui->SSTab2->removeTab(m_ui->SSTab2->indexOf(page));
    for (QWidget *part : QWidgetList{m_ui->cmdSearchDoctor, m_ui->dtpFollowUp, m_ui->lblFollowUpText, m_ui->Frame9})
        part->hide();
    if (m_kind != SheetKind::TwoSaves)
        return;
    m_medicationsPage = new QWidget(this);
    m_secondFrame = new SheetPatientFrame;
    auto *column = new QVBoxLayout(m_medicationsPage);
    column->addWidget(m_secondFrame);
    column->addWidget(m_ui->fraDCRMedications, 1);
}

void SheetPage::Show(const SheetPatient &patient, const SheetEntries &entries, const QDateTime &now)
{
    m_ui->fraPatient->Show(patient);
    if (m_secondFrame)
        m_secondFrame->Show(patient);
    m_ui->txtDCRInstructions->setPlainText(entries.instructions);
    m_ui->txtDCRMedications->setPlainText(entries.medications);
    ShowStoredText(*m_ui->txtCheckUp, entries.checkUpTo);
    ShowFollowUp(entries.checkUpInOn, now);
    ShowStoredText(*m_ui->txtDiet, entries.diet);
    ShowStoredText(*m_ui->txtFoodAllergy, entries.foodAllergy);
    ShowStoredText(*m_ui->txtDrugAllergy, entries.drugAllergy);
    ShowStoredText(*m_ui->txtAgencyReferral, entries.agencyReferral);
    ShowStoredText(*m_ui->txtActivity, entries.activity);

    m_ui->txtMedicationsText->setPlainText(entries.medications);
    const bool hasText = !entries.medications.trimmed().isEmpty();
    const bool isKept = HasMedicationsText(m_station.settings);    // otherwise a label says that the lines replace it
    m_ui->txtMedicationsText->setVisible(hasText);
    m_ui->lblMedicationsText->setVisible(hasText && !isKept);
    m_medicines->Reset(entries.medicines);
    m_appointments->Reset(entries.appointments);
    m_ui->SSTab2->setCurrentIndex(0);
    MarkSaved();
}

void SheetPage::ShowFollowUp(const QString &stored, const QDateTime &now)
{
    const auto moment = ParseDateTime(stored);
    ShowStoredText(*m_ui->txtCheckInOn, stored);
    m_ui->dtpFollowUp->PlanFrom(now.date());
    m_ui->dtpFollowUp->SetMoment(moment.value_or(now));
    m_noDate = moment ? std::nullopt : std::optional(stored.trimmed());
    QString note;
    if (m_noDate)
        note = m_noDate->isEmpty() ? u"No date until you change it"_s
                                   : u"Stays \"%1\" until you change the date"_s.arg(*m_noDate);
    m_ui->lblFollowUpText->setText(note);
    m_ui->lblFollowUpText->setMinimumWidth(m_ui->lblFollowUpText->sizeHint().width());    // keeps the date in its place
}

void SheetPage::MarkUnknownWords()
{
    m_ui->txtDCRInstructions->MarkUnknownWords();
    m_ui->txtDCRMedications->MarkUnknownWords();
}

bool SheetPage::TakeOverTyped()
{
    for (EntryGrid *grid : {m_ui->grdDrugs, m_ui->grdConsultation}) {
        if (!grid->HasTyped())
            continue;
        m_ui->SSTab2->setCurrentWidget(grid->parentWidget());
        if (!grid->TakeOverTyped())
            return false;
    }
    NameDoctorOfCode(m_station, *m_ui->txtCheckUp);
    QWidget *box = m_ui->dtpFollowUp;
    if (m_kind != SheetKind::Structured)
        box = m_ui->txtCheckInOn;
    const QString typed = Entered().checkUpInOn;
    if (const auto followUp = ParseDateTime(typed); followUp && typed != m_saved.checkUpInOn)
        RequireNotPast(m_station, box, followUp->date());
    return true;
}

void SheetPage::ReturnTo(QString SheetEntries::*text)
{
    m_ui->SSTab2->setCurrentIndex(0);
    (text == &SheetEntries::medications ? m_ui->txtDCRMedications : m_ui->txtDCRInstructions)->setFocus();
}

SheetEntries SheetPage::Entered() const
{
    const QDateTime followUp = m_ui->dtpFollowUp->Moment();
    const QString picked = m_noDate.value_or(ShownText(followUp));
    return {.instructions = m_ui->txtDCRInstructions->toPlainText(),
            .medications = m_ui->txtDCRMedications->toPlainText(),
            .checkUpTo = m_ui->txtCheckUp->text(),
            .checkUpInOn = m_kind == SheetKind::Structured ? picked : m_ui->txtCheckInOn->text(),
            .diet = m_ui->txtDiet->text(),
            .foodAllergy = m_ui->txtFoodAllergy->text(),
            .drugAllergy = m_ui->txtDrugAllergy->text(),
            .agencyReferral = m_ui->txtAgencyReferral->text(),
            .activity = m_ui->txtActivity->text(),
            .medicines = m_medicines->Complete(),
            .appointments = m_appointments->Complete()};
}

bool SheetPage::HasChanges() const
{
    return m_ui->dtpFollowUp->HasTyped() || Entered() != m_saved || m_ui->grdDrugs->HasTyped()
        || m_ui->grdConsultation->HasTyped();
}

void SheetPage::SearchDoctor()
{
    if (const auto doctor = FindDoctor(m_station, this, m_ui->txtCheckUp->text())) {
        m_ui->txtCheckUp->setText(doctor->CompleteName);
        m_ui->dtpFollowUp->setFocus();
    }
}

// Enter searches for the follow-up doctor. One who is not in the list stays as she typed him.
void SheetPage::keyPressEvent(QKeyEvent *event)
{
    if (!IsEnter(event->key()) || m_kind != SheetKind::Structured || focusWidget() != m_ui->txtCheckUp)
        return event->ignore();
    Attempt([this] {
        if (m_ui->txtCheckUp->isModified() || m_ui->txtCheckUp->text().isEmpty())
            SearchDoctor();
        m_ui->dtpFollowUp->setFocus();
    });
}
