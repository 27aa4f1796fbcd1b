#include "DischargeOrderWindow.h"

#include "DischargeOrderControls.h"
#include "components/PatientSearch.h"
#include "data/Account.h"
#include "discharge/caserates/CodingFrame.h"
#include "discharge/papers/frmDCRInstructionMedicationSheet.h"
#include "discharge/problems/PatientProblems.h"
#include "discharge/problems/frmListOfCharges.h"
#include "discharge/problems/frmPatientProblem.h"
#include "discharge/problems/frmPatientProblemMultiple.h"
#include "frmBillingChecklist.h"
#include "platform/database/Database.h"
#include "platform/look/WorkArea.h"
#include "startup/ActingUser.h"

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

// Ends the sending when somebody else has changed the order: billing gets no text that the nurse has not read
struct ChangedSinceShown : Refused {
    ChangedSinceShown(const QList<ContestedField> &changed, const OrderEntries &stored)
        : Refused({StoredNow(changed)
                       + u"The order was not sent. It is shown as it is now, with your own entries. "
                         "Please read it, and send it again."_s,
                   Icon::Warning}),
          stored(stored)
    {
    }

    OrderEntries stored;
};

}

DischargeOrderWindow::DischargeOrderWindow(Station &station, const Patient &patient, SheetOpener form,
                                           const QString &userId, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Controls>()), m_patient(patient), m_form(form), m_userId(userId)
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
    if (m_station.settings.UseICDNurseDischarge) {
        auto *frame = new CodingFrame(m_station, m_patient, UseOfCoding(), this);
        m_ui->fraOldDiagnosis->hide();
        m_ui->layDiagnosis->addWidget(frame);
        m_grid = &frame->Grid();
    }
    FocusDiagnosis();
}

void DischargeOrderWindow::FocusDiagnosis()
{
    (m_grid ? static_cast<QWidget *>(m_grid) : m_ui->txtMedDiagnosis)->setFocus();
}

void DischargeOrderWindow::SetUpButtons()
{
    On(m_ui->btnDischargeMedication, &QPushButton::clicked,
       [this] { OpenWindow<frmDCRInstructionMedicationSheet>(m_form, m_patient.admission); });
    On(m_ui->cmdAddPP, &QPushButton::clicked, [this] { OpenWindow<frmPatientProblemMultiple>(m_patient); });
    On(m_ui->cmdChecklist, &QPushButton::clicked, [this] { OpenWindow<frmBillingChecklist>(m_patient); });
    On(m_ui->cmdRevoke, &QPushButton::clicked, [this] { Revoke(); });
    On(m_ui->save, &QPushButton::clicked, [this] { Save(); });
    On(m_ui->send, &QPushButton::clicked, [this] { Send(); });
    SetButtons(m_ui->send, m_ui->Command1_2);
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

CodingUse DischargeOrderWindow::UseOfCoding() const
{
    return m_form == SheetOpener::PlainOrder ? CodingUse::PlainOrder : CodingUse::CaseRateOrder;
}

void DischargeOrderWindow::Load()
{
    m_loaded = ReadOrderEntries(m_station, m_patient, UseOfCoding());
    Show(m_loaded);
    m_shown = Entered();
    ShowState(ReadDischargeOrder(m_station, m_patient.admission, m_userId));
    TabInReadingOrder(*this);
    setTabOrder(m_ui->send, m_ui->cmdChecklist);    // Tab leads from the last box to Save, and to Revoke last
    setTabOrder(m_ui->cmdChecklist, m_ui->cmdRevoke);
}

void DischargeOrderWindow::Show(const OrderEntries &entries)
{
    if (m_grid)
        m_grid->SetCoding(*entries.coding);
    m_ui->txtMedDiagnosis->SetStored(entries.diagnosis);
    m_ui->txtRemarks->SetStored(entries.remarks);
    (!entries.isCovidOnly       ? m_ui->covidUnanswered
         : *entries.isCovidOnly ? m_ui->covidOnly
                                : m_ui->notCovidOnly)
        ->setChecked(true);
    ShowOwn(entries);
}

// Shows the order as it is stored now, with what the nurse has changed laid over it
void DischargeOrderWindow::ShowUnderEntries(const OrderEntries &stored)
{
    const OrderEntries before = m_shown, hers = Entered(), loaded = std::exchange(m_loaded, stored);
    // What she has changed keeps its former value in m_loaded: where somebody else has changed it too, the next save
    // still finds that out, and asks
    for (const auto &field : OrderFields()) {
        if (field.text(before) != field.text(hers) && field.text(hers) != field.text(stored))
            field.take(m_loaded, loaded);
    }
    Show(stored);
    m_shown = Entered();
    Show(TakeChanges(m_shown, OrderFields(), before, hers));
    Attempt([this] { ShowState(ReadDischargeOrder(m_station, m_patient.admission, m_userId)); });
}

Fees DischargeOrderWindow::ReplaceProposedFees(const Fees &fees)
{
    m_shown.fees = fees;
    return std::exchange(m_loaded.fees, fees).value_or(Fees());
}

void DischargeOrderWindow::ShowState(const StoredOrder &order)
{
    m_order = order;
    m_ui->lblState->setText(StateText(order));
    m_ui->save->setEnabled(m_order.mayChange);
    m_ui->send->setEnabled(m_order.mayChange);
    m_ui->cmdRevoke->setEnabled(order.state == OrderState::Sent);
    m_ui->txtMedDiagnosis->setReadOnly(!m_order.mayChange);
    m_ui->txtRemarks->setReadOnly(!m_order.mayChange);
    m_ui->fraCovid->setEnabled(m_order.mayChange);
    if (m_grid)
        m_grid->SetLocked(!m_order.mayChange);
    LockOwn(!m_order.mayChange);
}

OrderEntries DischargeOrderWindow::Entered() const
{
    OrderEntries entries = m_loaded;
    if (m_grid)
        entries.coding = m_grid->Rows();
    else
        entries.diagnosis = m_ui->txtMedDiagnosis->ToStore();
    entries.remarks = m_ui->txtRemarks->ToStore();
    const bool isAnswered = m_ui->covidOnly->isChecked() || m_ui->notCovidOnly->isChecked();
    entries.isCovidOnly = isAnswered ? std::optional(m_ui->covidOnly->isChecked()) : std::nullopt;
    AddOwn(entries);
    return entries;
}

bool DischargeOrderWindow::TakeOverTyped()
{
    return (!m_grid || m_grid->TakeOverTyped()) && TakeOverOwn();
}

void DischargeOrderWindow::Post(OrderStep step, const OrderEntries &entered, const QString &userId,
                                const std::function<void()> &then)
{
    // A field that the nurse has changed counts as her decision. Where somebody else has changed it too, the save asks.
    QList<RecordField<OrderEntries>> fields = OrderFields();
    for (auto &field : fields)
        field.isDecision = field.text(m_shown) != field.text(entered);
    const auto read = [&] {
        // Read anew, since fees are proposed for the doctors whom the patient has now
        m_patient = RequirePatient(m_station, m_patient.admission);
        const OrderEntries stored = ReadOrderEntries(m_station, m_patient, UseOfCoding());
        const bool hasUnread = std::ranges::any_of(fields, [&](const auto &field) {
            const QString now = field.text(stored);
            return !field.isDecision && now != field.text(m_loaded) && now != field.text(m_shown);
        });
        if (step == OrderStep::Send && hasUnread
            && ReadDischargeOrder(m_station, m_patient.admission, userId).mayChange)
            throw ChangedSinceShown(ChangedFields(OrderFields(), stored, m_loaded), stored);
        return stored;
    };
    const RecordEdit<OrderEntries> edit{.admission = m_patient.admission,
                                        .fields = fields,
                                        .loaded = m_loaded,
                                        .entered = TakeChanges(m_loaded, OrderFields(), m_shown, entered),
                                        .read = read};
    PostRecord(
        m_station, this, m_posting, edit,
        [&](const OrderEntries &entries, const OrderEntries &present) { return Write(entries, present, step, userId); },
        then);
}

Receipt DischargeOrderWindow::Write(OrderEntries entries, const OrderEntries &present, OrderStep step,
                                    const QString &userId)
{
    auto refusal = CheckSaving(m_station, m_patient.admission, entries, userId);
    if (!refusal && step == OrderStep::Send)
        refusal = CheckSending(m_station, m_patient.admission, entries, m_form);
    if (refusal)
        throw Refused(*refusal);
    if (m_grid) {
        if (entries.fees)
            DropFormerFees(*entries.fees, *entries.coding);
        // The text is made of the codes. Where there are none, and were none, it stays as it was written.
        if (HasDiagnosis(*entries.coding) || HasDiagnosis(*present.coding))
            entries.diagnosis = FinalDiagnosisText(*entries.coding);
    }
    // Fees that nobody has changed may only be proposed. A mere save does not store them, so that the order proposes
    // them again, for the doctors whom the patient has when it is sent.
    if (step == OrderStep::Save && entries.fees == present.fees)
        entries.fees.reset();
    return WriteDischargeOrder(m_station, m_patient.admission, entries, step, userId);
}

void DischargeOrderWindow::Save()
{
    if (!TakeOverTyped() || TellIfRefused(this, CheckAccountOpen(m_station, m_patient.admission)))
        return;
    const OrderEntries entered = Entered();
    if (const auto user = ConfirmActingUser(m_station, this, m_patient))
        Post(OrderStep::Save, entered, user->id, [this] {
            Load();
            Tell(this, u"Discharge order saved."_s);
        });
}

void DischargeOrderWindow::Send()
{
    if (!TakeOverTyped())
        return;
    const OrderEntries entered = Entered();
    if (TellIfRefused(this, CheckSending(m_station, m_patient.admission, entered, m_form)))
        return;
    if (const auto question = ProblemQuestion(entered.isCovidOnly);
        question && m_station.settings.ShowPatientProblemMenu)
        SettleProblems(*question);
    if (!Ask(this, u"Are you sure you want to Send Final Discharge Order to the Billing department?"_s))
        return;
    const auto user = ConfirmActingUser(m_station, this, m_patient);
    if (!user)
        return;
    try {
        Post(OrderStep::Send, entered, user->id, [this] {
            Tell(this, u"Final discharge order sent."_s);
            accept();
        });
    } catch (const ChangedSinceShown &changed) {
        ShowUnderEntries(changed.stored);
        throw;
    }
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

// Reads whether the order is sent or revoked by now. What the nurse has entered stays. But one that was locked is read
// whole: its tags may have been moved on the screen alone, and must not be saved later.
void DischargeOrderWindow::ShowPresentState()
{
    if (m_order.mayChange)
        ShowState(ReadDischargeOrder(m_station, m_patient.admission, m_userId));
    else
        Load();
}

bool DischargeOrderWindow::CheckStillSent()
{
    const OrderState state = ReadDischargeOrder(m_station, m_patient.admission, m_userId).state;
    if (state == OrderState::Sent)
        return true;
    ShowPresentState();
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
                       [this] {
                           ShowPresentState();
                           FocusDiagnosis();    // otherwise another button has the focus, and Enter presses it
                       });
}

bool DischargeOrderWindow::HasEntries() const
{
    const bool hasTyped = m_ui->dtpOperation->HasTyped() || m_ui->dtpOperTime->HasTyped()
        || std::ranges::any_of(findChildren<EntryGrid *>(), &EntryGrid::HasTyped);
    return m_order.mayChange && (hasTyped || Entered() != m_shown);
}
