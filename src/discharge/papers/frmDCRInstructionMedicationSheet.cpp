#include "frmDCRInstructionMedicationSheet.h"

#include "HomeCarePlanPage.h"
#include "PaperReports.h"
#include "SheetPage.h"
#include "components/PatientSearch.h"
#include "data/Station.h"
#include "platform/database/Database.h"
#include "platform/database/Rows.h"
#include "platform/keys/Keys.h"
#include "platform/messages/Messages.h"
#include "platform/text/Formats.h"
#include "startup/ActingUser.h"
#include "ui_frmDCRInstructionMedicationSheet.h"

namespace {

constexpr QColor forDischarge(0, 128, 0);
constexpr QColor discharged(192, 64, 0);

enum Tab { ListTab, SheetTab };

// What a sheet says of its patient until it is saved. From a discharge order, in which the final diagnosis is only
// being entered, it shows the admitting one.
SheetHead HeadOf(const Patient &patient, bool isForOrder)
{
    return {.civilStatus = patient.civilStatus,
            .sex = patient.sex,
            .age = patient.age,
            .physician = patient.attendingDoctor1.CompleteName,
            .finalDiagnosis = isForOrder ? patient.admittingDiagnosis : patient.finalDiagnosis};
}

// Whether the nurse has begun to type in this box. On the way back to its page she goes on there, but not in a text
// that was stored.
bool IsBegun(const QWidget *box)
{
    const auto *line = qobject_cast<const QLineEdit *>(box);
    const auto *text = qobject_cast<const QPlainTextEdit *>(box);
    return TakesTyping(box) && (line ? line->isModified() : text && text->document()->isModified());
}

}

// True names for numbered controls
struct frmDCRInstructionMedicationSheet::Controls : Ui::frmDCRInstructionMedicationSheet {
    QPushButton *&saveAndPrintSheet = lblExit_1;
    QPushButton *&saveSheetAsDraft = lblExit_2;
    QPushButton *&saveAndPrintPlan = lblHomeCare_1;
    QPushButton *&savePlanAsDraft = lblHomeCare_2;
};

frmDCRInstructionMedicationSheet::frmDCRInstructionMedicationSheet(Station &station, QWidget *parent)
    : frmDCRInstructionMedicationSheet(station, SheetOpener::Census, std::nullopt, parent)
{
}

frmDCRInstructionMedicationSheet::frmDCRInstructionMedicationSheet(Station &station, SheetOpener opener,
                                                                   const std::optional<QString> &admission,
                                                                   QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Controls>()), m_kind(ChooseSheet(station.settings, opener)),
      m_onlyAdmission(admission)
{
    m_ui->setupUi(this);
    m_sheet = new SheetPage(station, m_kind, this);
    m_plan = new HomeCarePlanPage(station, m_kind, this);
    m_ui->tabDcr->addTab(m_sheet,
                         m_kind == SheetKind::TwoSaves ? u"Discharge Instructions"_s
                                                       : u"Discharge Instructions && Medications Sheet Entry"_s);
    m_ui->tabDcr->addTab(m_plan, u"Home Care Plan"_s);
    if (QWidget *medications = m_sheet->MedicationsPage())
        m_ui->tabDcr->addTab(medications, u"Medications Sheet Entry"_s);
    m_ui->tabDcr->setTabEnabled(ListTab, !admission);
    SetUpList();
    SetUpButtons();
    On(m_ui->tabDcr, &QTabWidget::currentChanged, [this](int tab) { TurnTo(tab); });
    for (QTabWidget *tabs : findChildren<QTabWidget *>()) {
        tabs->tabBar()->setFocusPolicy(Qt::NoFocus);    // the Tab key goes past them, as Enter does
        OnPageTurned(*tabs, [tabs] {
            const QWidget &page = *tabs->currentWidget();
            if (QWidget *box = IsBegun(page.focusWidget()) ? page.focusWidget() : FirstEntry(page))
                box->setFocus();
        });
    }
    Load();
}

frmDCRInstructionMedicationSheet::~frmDCRInstructionMedicationSheet() = default;

void frmDCRInstructionMedicationSheet::SetUpList()
{
    using namespace DischargeListColumn;
    ListGrid *list = m_ui->mshFlexDcrList;
    list->SetColumns({{Admission}, {Room}, {Name, {}, ColumnStyle::Rest}, {Discharged}, {Ordered}});
    list->SetKey(Admission);
    list->SetNameColumn(Name, Admission);
    list->SetEmptyText(u"No patient is for discharge or was discharged today"_s);
    m_ui->fraLegend->SetEntries({{u"For Discharge"_s, forDischarge}, {u"Discharged Patient(s)"_s, discharged}});
    On(list, &ListGrid::Chosen, [this, list](int row) { Open(list->Record(row).Trimmed(Admission)); });
}

void frmDCRInstructionMedicationSheet::SetUpButtons()
{
    const auto add = [this](QPushButton *button, auto action) {
        On(button, &QPushButton::clicked, action);
        SetMainButton(button);    // only one of them is shown at a time
    };
    add(m_ui->saveAndPrintSheet, [this] { SaveSheet(InstructionsTexts(), SheetSave::AndPrint); });
    add(m_ui->saveSheetAsDraft, [this] { SaveSheet(InstructionsTexts(), SheetSave::AsDraft); });
    add(m_ui->saveAndPrintPlan, [this] { SavePlan(SheetSave::AndPrint); });
    add(m_ui->savePlanAsDraft, [this] { SavePlan(SheetSave::AsDraft); });
    add(m_ui->cmdSaveMedication, [this] {
        SaveSheet({.required = {&SheetEntries::medications},
                   .missing = u"Please enter medications."_s,
                   .subject = u"medication sheet"_s,
                   .saved = u"Medication sheet successfully saved."_s},
                  Prints() ? SheetSave::AndPrint : SheetSave::AsDraft);
    });
    On(m_ui->cmdRefreshList, &QPushButton::clicked, [this] { Load(); });
    SetButtons(nullptr, m_ui->cmdClose);

    QWidget *before = m_ui->tabDcr;    // the pages were made after the buttons, which the Tab key must reach last
    while (before->nextInFocusChain() != this)
        before = before->nextInFocusChain();
    for (QPushButton *button : findChildren<QPushButton *>(Qt::FindDirectChildrenOnly))
        setTabOrder(std::exchange(before, button), button);
}

bool frmDCRInstructionMedicationSheet::Prints() const
{
    return !m_onlyAdmission || (m_station.settings.AllowPrintHCPDraft && m_kind != SheetKind::TwoSaves);
}

void frmDCRInstructionMedicationSheet::ShowButtons()
{
    const QWidget *page = m_ui->tabDcr->currentWidget();
    const bool isRead = page == m_plan ? m_isPlanLoaded : m_loaded.has_value();
    const auto offer = [isRead](QPushButton *save, bool isShown) {
        save->setVisible(isShown);
        save->setEnabled(isRead);
    };
    offer(m_ui->saveAndPrintSheet, page == m_sheet && Prints());
    offer(m_ui->saveSheetAsDraft, page == m_sheet && !Prints());
    offer(m_ui->saveAndPrintPlan, page == m_plan && Prints());
    offer(m_ui->savePlanAsDraft, page == m_plan && !Prints());
    offer(m_ui->cmdSaveMedication, page == m_sheet->MedicationsPage());
    m_ui->cmdRefreshList->setVisible(page == m_ui->pageList);
    m_ui->cmdClose->setText(page == m_sheet && m_kind == SheetKind::TwoSaves ? u"E&xit"_s : u"&Close"_s);
    m_ui->lblUnread->setVisible(m_patient && !isRead);
}

frmDCRInstructionMedicationSheet::SaveTexts frmDCRInstructionMedicationSheet::InstructionsTexts() const
{
    const QString subject
        = m_kind == SheetKind::TwoSaves ? u"Discharge Instructions"_s : u"Discharge Instructions and Medications"_s;
    SaveTexts texts{.required = {&SheetEntries::instructions},
                    .missing = u"Please enter discharge instructions."_s,
                    .subject = subject,
                    .saved = subject + u" successfully saved."_s};
    if (m_kind == SheetKind::Plain) {
        texts.required.append(&SheetEntries::medications);
        texts.missing = u"Please enter discharge instructions and discharge medications."_s;
    }
    return texts;
}

void frmDCRInstructionMedicationSheet::Load()
{
    ForgetPatient();
    if (m_onlyAdmission)
        Open(*m_onlyAdmission);
    else
        Attempt([this] { LoadDischargeList(); });
}

void frmDCRInstructionMedicationSheet::LoadDischargeList()
{
    ListGrid &list = *m_ui->mshFlexDcrList;
    list.Load([this] {
        const Result patients = GetPatientsGoingHome(m_station);
        // Who still waits comes before a namesake who has left
        return Sorted(patients, {patients.Columns().value(DischargeListColumn::Discharged)});
    });
    for (int row = 0; row < list.Count(); ++row) {
        const bool hasLeft = !list.Record(row).Trimmed(DischargeListColumn::Discharged).isEmpty();
        list.SetRowColor(row, hasLeft ? discharged : forDischarge);
    }
}

void frmDCRInstructionMedicationSheet::ForgetPatient()
{
    m_patient.reset();
    m_loaded.reset();
    m_isPlanLoaded = false;
    m_sheet->Show({}, {}, {});
    m_plan->Show({}, {}, {});
    m_ui->fraStrip->hide();
    if (!m_onlyAdmission) {
        m_ui->tabDcr->setCurrentIndex(ListTab);
        EnablePatientTabs(false);
        m_ui->mshFlexDcrList->setFocus();
    }
    ShowButtons();
}

void frmDCRInstructionMedicationSheet::EnablePatientTabs(bool on)
{
    for (int tab = SheetTab; tab < m_ui->tabDcr->count(); ++tab)
        m_ui->tabDcr->setTabEnabled(tab, on);
}

void frmDCRInstructionMedicationSheet::Open(const QString &admission)
{
    const QDateTime now = m_station.database.Now();
    m_patient = m_onlyAdmission ? FindPatient(m_station, admission) : RequirePatient(m_station, admission);
    if (m_patient) {
        m_ui->fraStrip->SetPatient(*m_patient);
        m_ui->fraStrip->show();
        LoadDischargeInstructions(now);
    }
    EnablePatientTabs(true);
    m_ui->tabDcr->setCurrentIndex(SheetTab);
    m_sheet->ReturnTo(&SheetEntries::instructions);
    ShowButtons();
}

// The sheet and the plan are read each by itself; what cannot be read is shown empty, and cannot be saved
void frmDCRInstructionMedicationSheet::LoadDischargeInstructions(const QDateTime &now)
{
    HomeCarePlan plan;
    Attempt([this] { m_loaded = ReadDischargeSheet(m_station, m_kind, m_patient->admission); });
    m_isPlanLoaded = Attempt([&] { plan = ReadHomeCarePlan(m_station, m_patient->admission).value_or(plan); });
    m_loadedPlan = plan;

    const DischargeSheet sheet = m_loaded.value_or(DischargeSheet());
    const SheetPatient shown{.admission = m_patient->admission,
                             .name = m_patient->name,
                             .admitted = m_patient->admitted,
                             .discharged = m_patient->discharged,
                             .datesCarryTime = m_onlyAdmission.has_value(),
                             .head = sheet.head.value_or(HeadOf(*m_patient, m_onlyAdmission.has_value()))};
    m_sheet->Show(shown, sheet.entries, now);
    m_plan->Show(shown, plan, now);
    if (m_kind != SheetKind::Plain)
        m_plan->FollowSheet(sheet.entries, plan);
    if (m_kind == SheetKind::Plain && !m_onlyAdmission)
        m_sheet->MarkUnknownWords();
}

// The user ID of the nurse who answers for the save; nothing where nobody does
std::optional<QString> frmDCRInstructionMedicationSheet::ConfirmSave(const QString &subject)
{
    const auto user = ConfirmOrGiveUp(
        m_station, this,
        u"Selected transaction(s) will not be saved. \nAre you sure you want to save %1?"_s.arg(subject), m_patient);
    return user ? std::optional(user->id) : std::nullopt;
}

void frmDCRInstructionMedicationSheet::SaveSheet(const SaveTexts &texts, SheetSave save)
{
    if (!m_sheet->TakeOverTyped())
        return;
    const SheetEntries entered = m_sheet->Entered();
    for (const auto text : texts.required) {
        if (!(entered.*text).trimmed().isEmpty())
            continue;
        Tell(this, texts.missing);
        return m_sheet->ReturnTo(text);    // the keys may still be in the grid of medicines
    }
    const auto userId = ConfirmSave(texts.subject);
    if (!userId)
        return;
    const QString admission = m_patient->admission;
    DischargeSheet shown = *m_loaded, now = *m_loaded;
    shown.entries = m_sheet->Saved();
    now.entries = entered;
    const RecordEdit<DischargeSheet> edit{.admission = admission,
                                          .fields = SheetFields(),
                                          .loaded = *m_loaded,
                                          .entered = TakeChanges(*m_loaded, SheetFields(), shown, now),
                                          .read = [&] { return ReadDischargeSheet(m_station, m_kind, admission); }};
    const auto write = [&](const DischargeSheet &sheet, const DischargeSheet &present) {
        SaveDischargeSheet(m_station,
                           {.kind = m_kind,
                            .save = save,
                            .admission = admission,
                            .present = present,
                            .entered = sheet.entries,
                            .userId = *userId});
    };
    SaveRecord(m_station, this, edit, write, [&](const DischargeSheet &stored) {
        m_loaded = stored;
        m_sheet->MarkSaved();
        Tell(this, texts.saved);
        TellOfOtherFollowUp(stored.entries, shown.entries.checkUpTo);
        EndSheet(save);
    });
}

// The sheet and the plan both go home with the patient. The one in front was just saved: tells the nurse where the
// other still names the former doctor for the follow-up, or another day.
void frmDCRInstructionMedicationSheet::TellOfOtherFollowUp(const SheetEntries &sheet, const QString &formerDoctor)
{
    const bool isPlan = m_ui->tabDcr->currentWidget() == m_plan;
    const QString still = isPlan ? u"The discharge instructions still have %1 for the follow-up."_s
                                 : u"The home care plan still has %1 for the follow-up."_s;
    const QString otherDoctor = isPlan ? sheet.checkUpTo : m_loadedPlan.doctor;
    const auto day = ParseDateTime(sheet.checkUpInOn);
    const QDate inPlan = FollowUpDay(m_loadedPlan);
    if (!IsSameName(sheet.checkUpTo, m_loadedPlan.doctor)) {
        if (!otherDoctor.isEmpty() && otherDoctor == formerDoctor)
            Tell(this, still.arg(otherDoctor));
    } else if (day && inPlan.isValid() && day->date() != inPlan) {
        Tell(this, still.arg(DateText(isPlan ? day->date() : inPlan)));
    }
}

void frmDCRInstructionMedicationSheet::EndSheet(SheetSave save)
{
    const auto read = [this] { return SheetReport(m_station, m_kind, m_patient->admission, *m_loaded); };
    if (save == SheetSave::AndPrint && !Print(InstructionsTexts().subject, u"The sheet is saved."_s, read))
        return;
    if (m_plan->HasChanges() && !ConfirmLoss())
        return;
    if (save == SheetSave::AndPrint)
        Load();
    else
        accept();
}

void frmDCRInstructionMedicationSheet::SavePlan(SheetSave save)
{
    m_plan->TakeOverTyped();
    const PlanHead head = m_plan->Head();
    const HomeCarePlan entered = m_plan->Entered();
    const auto userId = ConfirmSave(u"Home Care Plan record"_s);
    if (!userId)
        return;
    const HomeCarePlan proposed = m_plan->Saved();
    // Where the page proposes another doctor, follow-up or day of the receipt than is stored, that is saved like an
    // entry. So these are compared with what is stored, and not with what the boxes showed.
    HomeCarePlan shown = proposed;
    shown.doctor = m_loadedPlan.doctor;
    if (m_loadedPlan.followUp.isValid())
        shown.followUp = m_loadedPlan.followUp;
    if (m_loadedPlan.received.isValid())
        shown.received = m_loadedPlan.received;
    // A new plan begins with what is proposed. Where another station has stored one meanwhile, only what the nurse has
    // changed herself is laid over it.
    const bool isStored = m_loadedPlan.isStored;
    const RecordEdit<HomeCarePlan> edit{
        .admission = head.admission,
        .fields = PlanFields(),
        .loaded = isStored ? m_loadedPlan : proposed,
        .entered = isStored ? TakeChanges(m_loadedPlan, PlanFields(), shown, entered) : entered,
        .read = [&] { return ReadHomeCarePlan(m_station, head.admission).value_or(proposed); }};
    SaveRecord(
        m_station, this, edit, [&](const HomeCarePlan &plan) { SaveHomeCarePlan(m_station, head, plan, *userId); },
        [&](const HomeCarePlan &stored) {
            m_loadedPlan = stored;
            m_plan->MarkSaved();
            Tell(this, u"Home care plan successfully saved."_s);
            if (!m_sheet->HasChanges())    // otherwise the sheet's own save tells of it
                TellOfOtherFollowUp(m_sheet->Entered(), proposed.doctor);
            EndPlan(head, save);
        });
}

void frmDCRInstructionMedicationSheet::EndPlan(const PlanHead &head, SheetSave save)
{
    const auto readBack = [&] { return HomeCarePlanReport(m_station, head); };
    if (save == SheetSave::AndPrint && !Print(u"Home Care Plan"_s, u"The plan is saved."_s, readBack))
        return;
    if (!m_sheet->HasChanges() || ConfirmLoss())
        accept();
}

// After a failure the window stays on the patient, so that the nurse can try again
bool frmDCRInstructionMedicationSheet::Print(const QString &caption, const QString &outcome,
                                             const std::function<Report()> &read)
{
    try {
        return ShowReport(m_station, this, read(), caption, {.outcome = outcome}) != ReportOutcome::Failed;
    } catch (const std::exception &error) {
        ReportErrorAfterSave(m_station, this, error, outcome);
        return false;
    }
}

bool frmDCRInstructionMedicationSheet::HasEntries() const
{
    return m_patient && (m_sheet->HasChanges() || m_plan->HasChanges());
}

bool frmDCRInstructionMedicationSheet::ConfirmLoss()
{
    return Ask(this, u"Are you sure to close the window? Unsaved data will be lost."_s, Answer::No);
}

void frmDCRInstructionMedicationSheet::Close()
{
    if (m_ui->tabDcr->currentWidget() == m_sheet->MedicationsPage() ? ConfirmLoss() : ConfirmDropEntries())
        reject();
}

// Going back to the list gives the patient's papers up
void frmDCRInstructionMedicationSheet::TurnTo(int tab)
{
    if (tab == ListTab && !ConfirmDropEntries())
        return m_ui->tabDcr->setCurrentIndex(m_tab);
    m_tab = tab;
    if (tab == ListTab)
        ForgetPatient();
    ShowButtons();
    if (m_ui->tabDcr->currentWidget() == m_plan && m_kind != SheetKind::Plain)
        m_plan->FollowSheet(m_sheet->Entered(), m_loadedPlan);
}
