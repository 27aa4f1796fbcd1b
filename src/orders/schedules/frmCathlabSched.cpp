#include "frmCathlabSched.h"

#include "Entries.h"
#include "components/PatientSearch.h"
#include "dialogs/frmSearchCurrent.h"
#include "platform/boxes/Edits.h"
#include "platform/database/Database.h"
#include "platform/messages/Messages.h"
#include "platform/messages/Refusal.h"
#include "startup/ActingUser.h"
#include "ui_frmCathlabSched.h"

// True names for numbered controls
struct frmCathlabSched::Controls : Ui::frmCathlabSched {
    DateEdit *&day = dtpSchedule_0;
    TimeEdit *&start = dtpSchedule_1;
    QLineEdit *&procedure = txtOperation_1;
};

frmCathlabSched::frmCathlabSched(Station &station, const Patient &patient, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Controls>()), m_default(patient)
{
    m_ui->setupUi(this);
    SetUpLists();
    m_ui->start->PlanFor(m_ui->day, [this] { return m_station.database.Now(); });
    ResetCathlabEntry();
    LoadLists();

    On(m_ui->cmdSearchPatient, &QPushButton::clicked, [this] { SearchPatient(); });
    On(m_ui->cmdSaveReq, &QPushButton::clicked, [this] { Save(); });
    On(m_ui->cmdCancel, &QPushButton::clicked, [this] { ResetCathlabEntry(); });
    On(m_ui->cmdEdit, &QPushButton::clicked, [this] { Edit(); });
    On(m_ui->cmdRevoke, &QPushButton::clicked, [this] { Revoke(); });
    On(m_ui->optConfirmed_1, &QRadioButton::toggled, [this](bool isByDay) {
        m_ui->dtpDateConfirmed->setEnabled(isByDay);
        LoadConfirmed();
    });
    On(m_ui->dtpDateConfirmed, &QDateEdit::dateChanged, [this] {
        if (View().isByDay)
            LoadConfirmed();
    });
    On(m_ui->cmdPrint, &QPushButton::clicked, [this] {
        ShowReport(m_station, this, ConfirmedCathlabScheds(m_station, View()), u"Confirmed Cathlab Schedules"_s);
    });
    SetButtons(m_ui->cmdSaveReq, m_ui->cmdClose);
    m_ui->procedure->setFocus();
}

frmCathlabSched::~frmCathlabSched() = default;

void frmCathlabSched::SetUpLists()
{
    QList<GridColumn> columns{{CLColumn::Station, u"Station"_s},
                              {CLColumn::Room, u"Room"_s},
                              {CLColumn::Admission, u"Adm. No."_s},
                              {CLColumn::PatientName, u"Patient Name"_s},
                              {CLColumn::Day, u"Schedule Date"_s},
                              {CLColumn::Start, u"Start Time"_s},
                              {CLColumn::Procedure, u"Procedure"_s, ColumnStyle::Wrapped},
                              {CLColumn::Remarks, u"Remarks"_s, ColumnStyle::Wrapped},
                              {CLColumn::Requested, u"Requested In"_s},
                              {CLColumn::RequestedBy, u"Requested By"_s}};
    m_ui->grdPending->SetColumns(columns);
    m_ui->grdPending->SetEmptyText(u"No pending requests"_s);
    m_ui->grdPending->SetStartRow(ListGrid::StartRow::None);
    m_ui->grdPending->SetNameColumn(CLColumn::PatientName, CLColumn::Admission);
    columns.append({CLColumn::Confirmed, u"Confirmed In"_s});
    columns.append({CLColumn::ConfirmedBy, u"Confirmed By"_s});
    m_ui->grdConfirmed->SetColumns(columns);
    m_ui->grdConfirmed->SetEmptyText(u"No confirmed schedules"_s);
    m_ui->grdConfirmed->SetStartRow(ListGrid::StartRow::None);
    m_ui->grdConfirmed->SetNameColumn(CLColumn::PatientName, CLColumn::Admission);
}

ConfirmedView frmCathlabSched::View() const
{
    return {m_ui->optConfirmed_1->isChecked(), m_ui->dtpDateConfirmed->date()};
}

void frmCathlabSched::LoadLists()
{
    m_ui->grdPending->Load([this] { return LoadPendingCathlabRequests(m_station); });
    LoadConfirmed();
}

void frmCathlabSched::LoadConfirmed()
{
    m_ui->grdConfirmed->Load([this] { return LoadConfirmedCathlabSchedules(m_station, View()); });
}

void frmCathlabSched::ShowPatient(const Patient &patient)
{
    m_patient = patient;
    Patient named = patient;
    if (patient.admission.isEmpty())
        named.name = u"No patient selected"_s;
    NamePatient(named);
    m_ui->txtPxName->setText(patient.name);
    m_ui->txtHosp->setText(patient.hospitalNumber);
    m_ui->txtID->setText(patient.admission);
}

// The patient of a row in a list, with all else that the hospital knows of him
Patient frmCathlabSched::PatientOf(const QString &admission, const QString &hospitalNumber, const QString &name)
{
    Patient listed;
    listed.admission = admission;
    listed.hospitalNumber = hospitalNumber;
    listed.name = name;
    return FindPatient(m_station, admission).value_or(listed);
}

// Says which request is being changed; without a number, a new one is entered
void frmCathlabSched::SetEdited(const QString &number)
{
    m_editedRequestNo = number;
    const bool isNew = number.isEmpty();
    for (QWidget *control :
         std::initializer_list<QWidget *>{m_ui->grdPending, m_ui->cmdEdit, m_ui->cmdRevoke, m_ui->cmdSearchPatient})
        control->setEnabled(isNew);
    m_ui->cmdSaveReq->setText(isNew ? u"&Save"_s : u"&Update"_s);
    m_ui->cmdCancel->setVisible(!isNew);
    m_ui->cmdClose->setText(isNew ? u"&Close"_s : u"Close"_s);    // meanwhile Alt+C is Cancel
}

void frmCathlabSched::ResetCathlabEntry()
{
    SetEdited({});
    ShowPatient(m_default);
    m_ui->procedure->clear();
    m_ui->txtRemarks->clear();
    const QDateTime now = m_station.database.Now();
    m_ui->day->PlanFrom(now.date());
    m_ui->day->setDate(now.date());
    m_ui->start->Propose(now.time());
    m_ui->dtpDateConfirmed->setDate(now.date());
}

void frmCathlabSched::SearchPatient()
{
    frmSearchCurrent search(m_station, this);
    search.exec();
    m_default = {};
    ShowPatient({});    // stays so where nobody was picked, or he cannot be read
    const auto &picked = search.Picked();
    if (!picked)
        return;
    ShowPatient(PatientOf(picked->admission, picked->hospitalNumber, picked->name));
    if (focusWidget() == m_ui->cmdSearchPatient)    // after a key; a click leaves her where she was typing
        m_ui->procedure->setFocus();
}

CathlabRequest frmCathlabSched::Entered() const
{
    return {.admission = m_patient.admission,
            .start = {m_ui->day->date(), m_ui->start->time()},
            .procedure = m_ui->procedure->text(),
            .remarks = m_ui->txtRemarks->text()};
}

void frmCathlabSched::Save()
{
    const CathlabRequest request = Entered();
    if (request.admission.isEmpty())
        throw RefusedEntry(m_ui->cmdSearchPatient,
                           {u"Please select patient to schedule."_s, Icon::Information, u"Required Data"_s});
    if (request.procedure.trimmed().isEmpty())
        throw RefusedEntry(m_ui->procedure,
                           {u"Please enter procedure to schedule."_s, Icon::Information, u"Required Data"_s});
    if ((m_editedRequestNo.isEmpty() || request.start != m_edited.start)
        && !ConfirmStart(m_station, request.start, m_ui->start))
        return;
    const auto same = m_editedRequestNo.isEmpty() ? FindSameCathlabRequest(m_station, request) : std::nullopt;
    if (same
        && !ConfirmSecondRequest(this, same->procedure,
                                 DateText(same->start.date()) + u' ' + TimeText(same->start.time())))
        return;
    const auto user = ConfirmActingUser(m_station, this, m_patient);
    if (!user)
        return;
    if (m_editedRequestNo.isEmpty())
        m_posting.Post([&] { return SaveCathlabRequest(m_station, request, user->id); },
                       [this] { StartNext(u"Successfully saved schedule request."_s); });
    else if (!Attempt([&] { Update(request, user->id); }))
        LoadLists();
}

void frmCathlabSched::Update(const CathlabRequest &entered, const QString &userId)
{
    const RecordEdit<CathlabRequest> edit{.admission = entered.admission,
                                          .fields = CathlabFields(),
                                          .loaded = m_edited,
                                          .entered = entered,
                                          .read = [this] { return ReadCathlabRequest(m_station, m_editedRequestNo); }};
    SaveRecord(
        m_station, this, edit,
        [&](const CathlabRequest &request) { UpdateCathlabRequest(m_station, m_editedRequestNo, request, userId); },
        [this] { StartNext(u"Successfully updated schedule request."_s); });
}

void frmCathlabSched::StartNext(const QString &outcome)
{
    Tell(this, outcome);
    ResetCathlabEntry();
    m_ui->procedure->setFocus();
    LoadLists();
}

void frmCathlabSched::Edit()
{
    const auto request = m_ui->grdPending->Selected();
    if (!request || request->Trimmed(CLColumn::Number).isEmpty())
        return Tell(this, u"Please select request to edit."_s);
    if (!ConfirmDropEntries())
        return;
    ShowPatient(PatientOf(request->Trimmed(CLColumn::Admission), request->Trimmed(CLColumn::HospitalNumber),
                          request->Trimmed(CLColumn::PatientName)));
    m_default = {};
    m_edited = ToCathlabRequest(*request);
    m_ui->day->setDate(m_edited.start.date());
    m_ui->start->setTime(m_edited.start.time());
    // A day or a time that cannot be read is left empty. The nurse must then enter it before she can save; otherwise
    // the request would be moved to today, or to midnight.
    if (!m_edited.start.date().isValid())
        m_ui->day->ShowUnread({});
    if (!ReadStart(*request))
        m_ui->start->ShowUnread({});
    ShowStoredText(*m_ui->procedure, m_edited.procedure);
    ShowStoredText(*m_ui->txtRemarks, m_edited.remarks);
    SetEdited(request->Trimmed(CLColumn::Number));
    m_ui->procedure->setFocus();
    m_ui->procedure->selectAll();
}

void frmCathlabSched::Revoke()
{
    const auto request = m_ui->grdPending->Selected();
    if (!request || request->Trimmed(CLColumn::Number).isEmpty())
        return Tell(this, u"Please select request to revoke."_s);
    // The question names the procedure and the moment too, since the patient may have two requests
    const auto shown = [&](int column) { return m_ui->grdPending->Text(m_ui->grdPending->CurrentRow(), column); };
    if (!Ask(this,
             u"Are you sure you want to revoke schedule request for patient %1?\n\n%2\n%3 %4"_s.arg(
                 request->Trimmed(CLColumn::PatientName), shown(CLColumn::Procedure), shown(CLColumn::Day),
                 shown(CLColumn::Start))))
        return;
    const auto user = ConfirmActingUser(m_station, this, FindPatient(m_station, request->Trimmed(CLColumn::Admission)),
                                        AskReason::Yes);
    if (!user)
        return;
    if (Attempt([&] { RevokeCathlabRequest(m_station, *request, user->id, user->reason); }))
        Tell(this, u"Request successfully revoked."_s);
    LoadLists();
}

void frmCathlabSched::Close()
{
    if (AskToLeave(u"Are you sure you want to leave Cathlab schedule entry?"_s))
        reject();
}
