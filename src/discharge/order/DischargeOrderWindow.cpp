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

// Billing gets no text that she has not read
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
        auto *frame = new CodingFrame(m_station, m_patient, Use(), this);
        m_ui->fraOldDiagnosis->hide();
        m_ui->layDiagnosis->addWidget(frame);
        m_grid = &frame->Grid();
    }
    EnterDiagnosis();
}

// Where the window opens
void DischargeOrderWindow::EnterDiagnosis()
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

CodingUse DischargeOrderWindow::Use() const
{
    return m_form == SheetOpener::PlainOrder ? CodingUse::PlainOrder : CodingUse::CaseRateOrder;
}

void DischargeOrderWindow::Load()
{
    m_loaded = ReadOrderEntries(m_station, m_patient, Use());
    Show(m_loaded);
    m_shown = Entered();
    ShowState(ReadDischargeOrder(m_station, m_patient.admission, m_userId));
    TabInReadingOrder(*this);
    setTabOrder(m_ui->send, m_ui->cmdChecklist);    // from the last box to Save, and not to Revoke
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
    LoadOwn(entries);
}

void DischargeOrderWindow::ShowBesideEntries(const OrderEntries &stored)
{
    const OrderEntries before = m_shown, hers = Entered(), loaded = std::exchange(m_loaded, stored);
    for (const auto &field : OrderFields()) {
        if (field.text(before) != field.text(hers) && field.text(hers) != field.text(stored))
            field.take(m_loaded, loaded);    // so that the next save asks before hers replaces what is stored
    }
    Show(stored);
    m_shown = Entered();
    Show(TakeChanges(m_shown, OrderFields(), before, hers));
    Attempt([this] { ShowState(ReadDischargeOrder(m_station, m_patient.admission, m_userId)); });
}

Fees DischargeOrderWindow::TakeProposedFees(const Fees &fees)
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
    // What she has changed is hers: the save asks where others have changed it too
    QList<RecordField<OrderEntries>> fields = OrderFields();
    for (auto &field : fields)
        field.isDecision = field.text(m_shown) != field.text(entered);
    const auto read = [&] {
        // Proposed fees go to the doctors whom he has now
        m_patient = RequirePatient(m_station, m_patient.admission);
        const OrderEntries stored = ReadOrderEntries(m_station, m_patient, Use());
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
        // A text that was never coded stays
        if (HasDiagnosis(*entries.coding) || HasDiagnosis(*present.coding))
            entries.diagnosis = FinalDiagnosisText(*entries.coding);
    }
    if (step == OrderStep::Save && entries.fees == present.fees)
        entries.fees.reset();    // proposed ones are not hers: they go to the doctors whom he has when he leaves
    return WriteDischargeOrder(m_station, m_patient.admission, entries, step, userId);
}

void DischargeOrderWindow::Save()
{
    if (!TakeOverTyped() || TellIfRefused(this, IsAccountClosed(m_station, m_patient.admission)))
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
        ShowBesideEntries(changed.stored);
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

// A locked order is read whole: tags that were moved on the screen alone are not the order's
void DischargeOrderWindow::ShowNewState()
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
                       [this] {
                           ShowNewState();
                           EnterDiagnosis();    // and not on Save, which has taken the focus from the grey button
                       });
}

bool DischargeOrderWindow::HasEntries() const
{
    const bool hasTyped = m_ui->dtpOperation->HasTyped() || m_ui->dtpOperTime->HasTyped()
        || std::ranges::any_of(findChildren<EntryGrid *>(), &EntryGrid::HasTyped);
    return m_order.mayChange && (hasTyped || Entered() != m_shown);
}
