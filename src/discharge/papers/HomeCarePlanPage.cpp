#include "HomeCarePlanPage.h"

#include "SheetPage.h"
#include "components/CodeSearch.h"
#include "data/Station.h"
#include "frmSearchHCP.h"
#include "platform/database/Database.h"
#include "platform/keys/Keys.h"
#include "platform/messages/Messages.h"
#include "platform/messages/Refusal.h"
#include "platform/text/Formats.h"
#include "ui_HomeCarePlanPage.h"

#include <QKeyEvent>

HomeCarePlanPage::HomeCarePlanPage(Station &station, SheetKind kind, QWidget *parent)
    : Guarded<QWidget>(station, parent), m_ui(std::make_unique<Ui::HomeCarePlanPage>())
{
    m_ui->setupUi(this);
    On(m_ui->cmdShowdoctor, &QToolButton::clicked,
       [this, kind] { SearchDoctor(kind == SheetKind::Plain ? QString() : m_ui->txtDoc->text()); });
    // Once the nurse enters a day it is no longer a proposal, even if it is the same one
    On(m_ui->dtDocDate, &DateEdit::Entered, [this] { m_proposedFollowUp = {}; });
}

HomeCarePlanPage::~HomeCarePlanPage() = default;

CareBoxes HomeCarePlanPage::Texts() const
{
    return {.activityLevel = m_ui->txtActivityLevel,
            .dietInstruction = m_ui->txtDietInstructions,
            .treatment = m_ui->txtTreatments,
            .whatToObserve = m_ui->txtObserve,
            .consideration = m_ui->txtConsideration};
}

void HomeCarePlanPage::Show(const SheetPatient &patient, const HomeCarePlan &plan, const QDateTime &now)
{
    m_ui->txtName->setText(patient.name);
    m_ui->txtAdmNum->setText(patient.admission);
    m_ui->txtPhysician->setText(patient.head.physician);
    m_ui->txtAge2->setText(patient.head.age);
    m_ui->dtpOrder->setDate(now.date());

    Texts().Show(plan.texts);
    ShowTemplate(plan.templateCode, plan.templateTitle);
    ShowStoredText(*m_ui->txtDoc, plan.doctor);
    m_ui->dtDocDate->PlanFrom(now.date());
    m_ui->dtDocDate->SetMoment(plan.followUp.isValid() ? plan.followUp : now);
    m_proposedFollowUp = FollowUpDay(plan).isValid() ? QDate() : m_ui->dtDocDate->date();
    ShowStoredText(*m_ui->txtReceivedBy, plan.receivedBy);
    // A plan that nobody has received has the day on which it was written. Once that has passed, today is proposed.
    const bool isReceived = !plan.receivedBy.trimmed().isEmpty() || plan.received.date() >= now.date();
    m_ui->dtReceivedDate->SetMoment(plan.received.isValid() && isReceived ? plan.received : now);
    ShowStoredText(*m_ui->txtGuardian, plan.guardian);
    ShowStoredText(*m_ui->txtDiscNurse, plan.dischargeNurse);
    m_ui->SSTab1->setCurrentIndex(0);
    MarkSaved();
}

void HomeCarePlanPage::ShowTemplate(const QString &code, const QString &title)
{
    m_templateCode = code;
    ShowStoredText(*m_ui->txtSearch, title);
    m_searched = m_ui->txtSearch->text();
}

// A doctor who is stored with the plan, or whom the nurse has entered here, stays, and so does a stored day that has
// not passed. A day that she has entered here stays only with its doctor. Another one from the sheet brings his own
// day, or none: on that of the former doctor the patient would come to the wrong one. What is only proposed goes into
// m_saved too, so that closing the window does not ask whether to drop it.
void HomeCarePlanPage::FollowSheet(const SheetEntries &sheet, const HomeCarePlan &stored)
{
    const bool hasDay = FollowUpDay(stored) >= m_station.database.Now().date();
    const bool isSameDoctor = IsSameName(sheet.checkUpTo, m_saved.doctor);
    const bool isDayHers = hasDay || m_ui->dtDocDate->HasTyped() || m_ui->dtDocDate->Moment() != m_saved.followUp;
    if (!stored.doctor.trimmed().isEmpty() || sheet.checkUpTo.trimmed().isEmpty()
        || m_ui->txtDoc->text() != m_saved.doctor || (isSameDoctor && isDayHers))
        return;
    const auto day = ParseDateTime(sheet.checkUpInOn);
    if (!hasDay && (day || !m_saved.doctor.trimmed().isEmpty())) {
        m_ui->dtDocDate->SetMoment(day.value_or(m_station.database.Now()));
        m_saved.followUp = m_ui->dtDocDate->Moment();
        m_proposedFollowUp = day ? QDate() : m_ui->dtDocDate->date();
    }
    m_ui->txtDoc->setText(sheet.checkUpTo);
    m_saved.doctor = m_ui->txtDoc->text();
}

// Also refuses a title that was typed into the search box and not searched for: the nurse expects that template's texts
// in the plan
void HomeCarePlanPage::TakeOverTyped()
{
    if (HasUnsearched())
        throw RefusedEntry(
            m_ui->txtSearch,
            {u"%1 was not chosen from the list of templates. Enter opens it."_s.arg(m_ui->txtSearch->text())});
    NameDoctorOfCode(m_station, *m_ui->txtDoc);
    if (m_ui->dtDocDate->Moment() != m_saved.followUp)
        RequireNotPast(m_station, m_ui->dtDocDate, m_ui->dtDocDate->date());
}

PlanHead HomeCarePlanPage::Head() const
{
    return {.admission = m_ui->txtAdmNum->text(),
            .name = m_ui->txtName->text(),
            .age = m_ui->txtAge2->text(),
            .date = m_ui->dtpOrder->date(),
            .proposedFollowUp = m_proposedFollowUp};
}

HomeCarePlan HomeCarePlanPage::Entered() const
{
    return {.texts = Texts().Entered(),
            .templateCode = m_templateCode,
            .templateTitle = {},    // only shown: a plan stores the template's code
            .doctor = m_ui->txtDoc->text(),
            .followUp = m_ui->dtDocDate->Moment(),
            .receivedBy = m_ui->txtReceivedBy->text(),
            .received = m_ui->dtReceivedDate->Moment(),
            .guardian = m_ui->txtGuardian->text(),
            .dischargeNurse = m_ui->txtDiscNurse->text()};
}

bool HomeCarePlanPage::HasChanges() const
{
    return m_ui->dtDocDate->HasTyped() || m_ui->dtReceivedDate->HasTyped() || HasUnsearched() || Entered() != m_saved;
}

bool HomeCarePlanPage::HasUnsearched() const
{
    return !m_ui->txtSearch->text().isEmpty() && m_ui->txtSearch->text() != m_searched;
}

// Enter searches for what was typed, and moves on from what was found
void HomeCarePlanPage::keyPressEvent(QKeyEvent *event)
{
    const QWidget *box = IsEnter(event->key()) ? focusWidget() : nullptr;
    if (box == m_ui->txtSearch && (m_ui->txtSearch->text().isEmpty() || HasUnsearched()))
        Attempt([this] { SearchTemplate(); });
    else if (box == m_ui->txtDoc && m_ui->txtDoc->isModified())
        Attempt([this] {
            SearchDoctor(m_ui->txtDoc->text());
            m_ui->dtDocDate->setFocus();    // one who is not in the list stays as she typed him
        });
    else
        event->ignore();
}

// Tab in the search box searches as Enter does. Otherwise a nurse who took that box for the first text would go on
// typing, and each of her texts would stand in the wrong box.
bool HomeCarePlanPage::focusNextPrevChild(bool next)
{
    if (!next || focusWidget() != m_ui->txtSearch || !HasUnsearched())
        return Guarded<QWidget>::focusNextPrevChild(next);
    Attempt([this] { SearchTemplate(); });
    return true;
}

void HomeCarePlanPage::SearchTemplate()
{
    m_searched = m_ui->txtSearch->text();
    const auto picked = PickCareTemplate(m_station, this, m_searched);
    // Texts that were saved without a template are a colleague's own words. Some stand on the other tab, where the
    // nurse would not see them go.
    const bool isOwnText = Texts().HasTyped() || (m_templateCode.isEmpty() && Texts().Entered() != CareTexts());
    if (!picked
        || (isOwnText && !Ask(this, u"The template will replace the texts of the plan. Continue?"_s, Answer::No)))
        return;
    ShowTemplate(picked->code, picked->title);
    Texts().Show(picked->texts);
    focusNextChild();
}

void HomeCarePlanPage::SearchDoctor(const QString &key)
{
    if (const auto doctor = FindDoctor(m_station, this, key)) {
        m_ui->txtDoc->setText(doctor->CompleteName);
        m_ui->dtDocDate->setFocus();
    }
}
