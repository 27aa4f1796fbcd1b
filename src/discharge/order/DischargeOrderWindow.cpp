#include "DischargeOrderWindow.h"

#include "data/Account.h"
#include "discharge/caserates/CodingFrame.h"
#include "discharge/papers/frmDCRInstructionMedicationSheet.h"
#include "discharge/problems/PatientProblems.h"
#include "discharge/problems/frmListOfCharges.h"
#include "discharge/problems/frmPatientProblem.h"
#include "discharge/problems/frmPatientProblemMultiple.h"
#include "frmBillingChecklist.h"
#include "platform/Database.h"
#include "platform/WorkArea.h"
#include "startup/ActingUser.h"
#include "ui_DischargeOrderWindow.h"

#include <QElapsedTimer>

namespace {

QString StateText(const StoredOrder &order)
{
    const QString signature = u" %1 by %2"_s.arg(DateTimeText(order.since), order.by);
    switch (order.state) {
    case OrderState::None:
        break;
    case OrderState::Saved:
        return u"Not sent yet. Saved"_s + signature;
    case OrderState::Sent:
        return u"Sent to Billing"_s + signature;
    case OrderState::Printed:
        return u"Received by Billing. Sent"_s + signature;
    case OrderState::Revoked:
        return u"Revoked"_s + signature;
    }
    return u"Not saved yet"_s;
}

QString ReplaceQuestion(const StoredOrder &shown, const StoredOrder &now)
{
    const bool isSignedAnew = now.since != shown.since || now.by != shown.by;
    return u"The discharge order was changed %1, after you opened it.\nReplace it with your entries?"_s.arg(
        isSignedAnew ? u"by %1 on %2"_s.arg(now.by, DateTimeText(now.since)) : u"elsewhere"_s);
}

struct SavedOrder {
    Receipt receipt;
    OrderEntries entries;
};

}

DischargeOrderWindow::DischargeOrderWindow(Station &station, const Patient &patient, SheetOpener form,
                                           const QString &userId, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::DischargeOrderWindow>()), m_patient(patient), m_form(form),
      m_userId(userId)
{
    m_ui->setupUi(this);
    NamePatient(patient);
    m_ui->fraCovid->setVisible(station.settings.ShowPatientProblemMenu);
    m_ui->cmdAddPP->setVisible(station.settings.ShowPatientProblemMenu);
    SetUpDiagnosis();
    SetUpButtons();
    StartClock();
}

DischargeOrderWindow::~DischargeOrderWindow() = default;

void DischargeOrderWindow::SetUpDiagnosis()
{
    if (!m_station.settings.UseICDNurseDischarge)
        return m_ui->txtMedDiagnosis->setFocus();
    const CodingUse use = m_form == SheetOpener::PlainOrder ? CodingUse::PlainOrder : CodingUse::CaseRateOrder;
    auto *frame = new CodingFrame(m_station, m_patient, use, this);
    m_ui->fraOldDiagnosis->hide();
    m_ui->layDiagnosis->addWidget(frame);
    m_grid = &frame->Grid();
    m_grid->setFocus();
}

void DischargeOrderWindow::SetUpButtons()
{
    On(m_ui->btnDischargeMedication, &QPushButton::clicked,
       [this] { OpenWindow<frmDCRInstructionMedicationSheet>(m_form, m_patient.admission); });
    On(m_ui->cmdAddPP, &QPushButton::clicked, [this] { OpenWindow<frmPatientProblemMultiple>(m_patient); });
    On(m_ui->cmdChecklist, &QPushButton::clicked, [this] { OpenWindow<frmBillingChecklist>(m_patient); });
    On(m_ui->cmdRevoke, &QPushButton::clicked, [this] { Revoke(); });
    On(m_ui->Command1_0, &QPushButton::clicked, [this] { Save(); });
    On(m_ui->Command1_1, &QPushButton::clicked, [this] { Send(); });
    SetButtons(m_ui->Command1_1, m_ui->Command1_2);
}

void DischargeOrderWindow::StartClock()
{
    QElapsedTimer since;
    since.start();
    const auto show = [this, since, read = m_station.database.Now()] {
        m_ui->lblClock->setText(DateTimeText(read.addMSecs(since.elapsed())));
    };
    auto *clock = new QTimer(this);
    connect(clock, &QTimer::timeout, this, show);
    clock->start(1000);
    show();
}

void DischargeOrderWindow::Load()
{
    const OrderEntries saved
        = ReadSavedEntries(m_station, m_patient.admission);    // first, so that no change is missed
    const StoredOrder order = ReadDischargeOrder(m_station, m_patient.admission, m_userId);
    m_stored = order.entries;
    const Result procedures = LoadProcedures();    // before the diagnoses, whose rows and tags hang on them
    if (m_grid) {
        m_stored.coding = ReadCoding(m_station, m_patient.admission, m_grid->Use(), procedures);
        m_grid->SetCoding(*m_stored.coding);
    }
    m_ui->txtMedDiagnosis->SetStored(m_stored.diagnosis);
    m_ui->txtRemarks->SetStored(m_stored.remarks);
    if (m_stored.isCovidOnly)
        (*m_stored.isCovidOnly ? m_ui->optCovid_0 : m_ui->optCovid_1)->setChecked(true);
    LoadOwn(m_stored);
    m_stored = Entered();
    m_replaceable = saved;
    ShowState(order);
    TabInReadingOrder(*this);
}

void DischargeOrderWindow::ShowState(const StoredOrder &order)
{
    m_shown = order;
    m_ui->lblState->setText(StateText(order));
    m_ui->Command1_0->setEnabled(m_shown.mayChange);
    m_ui->Command1_1->setEnabled(m_shown.mayChange);
    m_ui->cmdRevoke->setEnabled(order.state == OrderState::Sent);
    m_ui->txtMedDiagnosis->setReadOnly(!m_shown.mayChange);
    m_ui->txtRemarks->setReadOnly(!m_shown.mayChange);
    m_ui->fraCovid->setEnabled(m_shown.mayChange);
    if (m_grid)
        m_grid->SetLocked(!m_shown.mayChange);
    LockOwn(!m_shown.mayChange);
}

OrderEntries DischargeOrderWindow::Entered() const
{
    OrderEntries entries = m_stored;
    if (!m_grid) {
        entries.diagnosis = m_ui->txtMedDiagnosis->ToStore();
    } else {
        entries.coding = m_grid->Rows();
        // A text that was never coded stays
        if (HasDiagnosis(*entries.coding) || HasDiagnosis(*m_stored.coding))
            entries.diagnosis = FinalDiagnosisText(*entries.coding);
    }
    entries.remarks = m_ui->txtRemarks->ToStore();
    const bool isAnswered = m_ui->optCovid_0->isChecked() || m_ui->optCovid_1->isChecked();
    entries.isCovidOnly = isAnswered ? std::optional(m_ui->optCovid_0->isChecked()) : std::nullopt;
    AddOwn(entries);
    return entries;
}

bool DischargeOrderWindow::TakeOverTyped()
{
    return (!m_grid || m_grid->TakeOverTyped()) && TakeOverOwn();
}

// Another station may have saved or sent the order since it was opened, and a doctor's time runs out
bool DischargeOrderWindow::ConfirmReplacing(const OrderEntries &entries, const QString &userId)
{
    const StoredOrder order = ReadDischargeOrder(m_station, m_patient.admission, userId);
    if (!order.mayChange) {
        Tell(this, u"The discharge order has already been sent to Billing. Your changes were not saved."_s);
        return false;
    }
    const bool isAtBilling = order.state == OrderState::Sent || order.state == OrderState::Printed;
    if (isAtBilling && IsRefused(this, CheckEntries(m_station.settings, entries)))
        return false;    // billing reads a mere save too
    const OrderEntries saved = ReadSavedEntries(m_station, m_patient.admission);
    if (saved != m_replaceable && !Ask(this, ReplaceQuestion(m_shown, order), Answer::No))
        return false;
    m_replaceable = saved;
    return true;
}

Receipt DischargeOrderWindow::Write(OrderEntries entries, OrderStep step, const QString &userId)
{
    if (ReadSavedEntries(m_station, m_patient.admission) != m_replaceable)
        throw Refused(
            Refusal{u"The discharge order was changed again in the meantime. Your changes were not saved."_s});
    if (m_grid && !ReadsTags(m_station.settings, m_grid->Use()))
        RestoreTags(*entries.coding, *m_replaceable.coding);
    if (m_grid && entries.fees)
        DropFeesWithoutCase(*entries.fees, *entries.coding);
    return WriteDischargeOrder(m_station, m_patient.admission, entries, step, userId);
}

void DischargeOrderWindow::Save()
{
    if (!TakeOverTyped() || IsRefused(this, IsAccountClosed(m_station, m_patient.admission)))
        return;
    const OrderEntries entries = Entered();
    const auto user = ConfirmActingUser(m_station, this, m_patient);
    if (!user || !ConfirmReplacing(entries, user->id))
        return;
    m_posting.Post(
        [&] {
            const Receipt receipt = Write(entries, OrderStep::Save, user->id);
            return SavedOrder{receipt, ReadSavedEntries(m_station, m_patient.admission)};
        },
        [this, entries](const SavedOrder &saved) {
            m_stored = entries;
            m_replaceable = saved.entries;
            ShowState(ReadDischargeOrder(m_station, m_patient.admission, m_userId));
            Tell(this, u"Discharge order saved."_s);
        });
}

void DischargeOrderWindow::Send()
{
    if (!TakeOverTyped())
        return;
    const OrderEntries entries = Entered();
    const auto check = [&] { return CheckSending(m_station, m_patient.admission, entries, m_form); };
    if (IsRefused(this, check()))
        return;
    if (const auto question = ProblemQuestion(entries.isCovidOnly);
        question && m_station.settings.ShowPatientProblemMenu)
        SettleProblems(*question);
    if (!Ask(this, u"Are you sure you want to Send Final Discharge Order to the Billing department?"_s))
        return;
    const auto user = ConfirmActingUser(m_station, this, m_patient);
    if (!user || !ConfirmReplacing(entries, user->id))
        return;
    m_posting.Post(
        [&] {
            if (const auto refusal = check())    // a request may have been made during the questions
                throw Refused(*refusal);
            return Write(entries, OrderStep::Send, user->id);
        },
        [this] {
            Tell(this, u"Final discharge order sent."_s);
            accept();
        });
}

void DischargeOrderWindow::SettleProblems(const QString &question)
{
    while (GetSeparateClaimProblems(m_station, m_patient.admission).isEmpty()) {
        if (Ask(this, question, Answer::No))
            return;
        if (m_station.settings.ShowMultiplePPmenu)
            OpenWindow<frmPatientProblemMultiple>(m_patient);
        else
            OpenWindow<frmPatientProblem>(m_patient, frmPatientProblem::Opener::DischargeOrder);
    }
    OpenWindow<frmListOfCharges>(m_patient);
}

// A locked order is read whole: tags that were moved on the screen alone are not the order's
void DischargeOrderWindow::ShowNewState()
{
    if (m_shown.mayChange)
        ShowState(ReadDischargeOrder(m_station, m_patient.admission, m_userId));
    else
        Load();
}

bool DischargeOrderWindow::CheckStillSent()
{
    const OrderState state = ReadDischargeOrder(m_station, m_patient.admission, m_userId).state;
    if (state == OrderState::Sent)
        return true;
    ShowNewState();
    Tell(this,
         state == OrderState::Printed
             ? u"Billing has already received the discharge order. Please notify the Billing staff for further "
               "instructions."_s
             : u"The discharge order was revoked by somebody else in the meantime."_s);
    return false;
}

void DischargeOrderWindow::Revoke()
{
    if (!CheckStillSent() || !Ask(this, u"Are you sure you want to revoke the discharge order?"_s))
        return;
    const auto user = ConfirmActingUser(m_station, this, m_patient, AskReason::Yes);
    if (user && CheckStillSent())
        m_posting.Post([&] { return RevokeDischargeOrder(m_station, m_patient.admission, *user); },
                       [this] { ShowNewState(); });
}

bool DischargeOrderWindow::HasEntries() const
{
    const bool hasTyped = m_ui->dtpOperation->HasTyped() || m_ui->dtpOperTime->HasTyped()
        || std::ranges::any_of(findChildren<EntryGrid *>(), &EntryGrid::HasTyped);
    return m_shown.mayChange && (hasTyped || Entered() != m_stored);
}

void DischargeOrderWindow::Close()
{
    if (MayDropEntries())
        reject();
}
