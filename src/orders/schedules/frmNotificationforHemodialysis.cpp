#include "frmNotificationforHemodialysis.h"

#include "Entries.h"
#include "components/PatientSearch.h"
#include "dialogs/AskAbout.h"
#include "dialogs/BeginSave.h"
#include "dialogs/PatientColumn.h"
#include "dialogs/frmSearch.h"
#include "platform/boxes/Edits.h"
#include "platform/database/Database.h"
#include "platform/text/Formats.h"
#include "startup/ActingUser.h"
#include "ui_frmNotificationforHemodialysis.h"

namespace {

constexpr int none = -1;

// The position of the chosen option in its group, or none
int ChosenIn(const QWidget *group)
{
    const QList<QRadioButton *> options = group->findChildren<QRadioButton *>();
    const auto chosen = std::find_if(options.begin(), options.end(), std::mem_fn(&QRadioButton::isChecked));
    return chosen == options.end() ? none : int(chosen - options.begin());
}

}

// True names for numbered controls
struct frmNotificationforHemodialysis::Controls : Ui::frmNotificationforHemodialysis {
    DateEdit *&day = dtpHemo_0;
    TimeEdit *&start = dtpHemo_1;
    QLineEdit *&dialyzer = txtDialyzer_0;
    QLineEdit *&dialyzerCode = txtDialyzer_1;
};

frmNotificationforHemodialysis::frmNotificationforHemodialysis(Station &station, const Patient &patient,
                                                               QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Controls>()), m_patient(patient)
{
    m_ui->setupUi(this);
    for (DoctorEdit *box : {m_ui->txtConsultant, m_ui->txtResident})
        box->SetUp(station, {.upperCases = false, .searchesByName = true});
    for (QComboBox *box : {m_ui->cboDuration, m_ui->cboBFR, m_ui->cboDFR})
        box->setLineEdit(new ValueEdit);
    for (QComboBox *box : {m_ui->cboDuration, m_ui->cboDialyzate, m_ui->cboHeparin, m_ui->cboBFR, m_ui->cboDFR}) {
        box->lineEdit()->setMaxLength(50);
        box->setCompleter(nullptr);    // it would make "300" of a "30"
    }
    m_ui->start->PlanFor(m_ui->day, [this] { return m_station.database.Now(); });
    m_ui->fraList->hide();
    m_ui->lblList->setText(u"List of Notification for Hemodialysis: all patients of "_s + station.name);
    m_ui->mshflexLsitHemodialysis->SetEmptyText(u"No pending notifications"_s);
    m_ui->mshflexLsitHemodialysis->SetStartRow(ListGrid::StartRow::None);    // one Enter too many revokes nothing

    On(m_ui->cmdDialyzer, &QToolButton::clicked, [this] { PickDialyzer({}); });
    On(m_ui->dialyzer, &QLineEdit::returnPressed, [this] { PickDialyzer(m_ui->dialyzer->text().trimmed()); });
    On(m_ui->dialyzer, &QLineEdit::textEdited, [this] { m_ui->dialyzerCode->clear(); });
    On(m_ui->cmdOption_0, &QPushButton::clicked, [this] { Save(); });
    On(m_ui->cmdList, &QPushButton::clicked, [this] { ToggleList(); });
    On(m_ui->mshflexLsitHemodialysis, &ListGrid::Chosen,
       [this](int row) { Revoke(m_ui->mshflexLsitHemodialysis->Record(row)); });
    SetButtons(m_ui->cmdOption_0, m_ui->cmdOption_1);
    Load();
}

frmNotificationforHemodialysis::~frmNotificationforHemodialysis() = default;

void frmNotificationforHemodialysis::Load()
{
    const QDateTime now = m_station.database.Now();
    const QDateTime inAnHour = now.addSecs(3600);
    m_ui->day->setMinimumDate(now.date());
    m_ui->day->PlanFrom(now.date());
    m_ui->day->setDate(inAnHour.date());
    m_ui->start->Propose(inAnHour.time());

    m_patient = RequirePatient(m_station, m_patient.admission);    // the unit fetches him from his present room
    m_patientClass = GetDialysisClass(m_station, m_patient.admission);
    ShowPatient();
    m_ui->cboAccessType->addItems(GetAccessTypes(m_station));
    m_ui->cboAccessType->setCurrentIndex(none);
}

void frmNotificationforHemodialysis::ShowPatient()
{
    NamePatient(m_patient);
    m_ui->lblData_0->setText(m_patient.lastName);
    m_ui->lblData_1->setText(m_patient.firstName);
    m_ui->lblData_2->setText(m_patient.middleName);
    m_ui->lblData_3->setText(DateText(m_patient.birthDate));
    m_ui->lblData_4->setText(m_patient.age);
    m_ui->lblData_5->setText(m_patient.sex == u"M" ? u"MALE"_s : u"FEMALE"_s);
    m_ui->lblData_6->setText(m_patient.stationId);
    m_ui->lblData_7->setText(m_patient.room);
    if (!m_patientClass.isEmpty())
        m_ui->lblData_8->setText(m_patientClass == u"P" ? u"P-ay Patient"_s : u"S-ervice Patient"_s);
    m_ui->txtDiagnosis->setPlainText(m_patient.admittingDiagnosis.trimmed() + u' ');
    m_ui->txtDiagnosis->moveCursor(QTextCursor::End);    // where she types on
}

void frmNotificationforHemodialysis::PickDialyzer(const QString &typed)
{
    const auto search = [this](const QString &text) { return FindDialyzers(m_station, text); };
    if (search({}).IsEmpty())
        return Tell(this, u"Please check build file of dialyzers."_s);
    const auto picked
        = PickFrom(m_station, this,
                   {.title = u"Dialyzers"_s,
                    .heading = {},
                    .columns = {{u"Code", u"Code"_s}, {u"Description", u"Description"_s, ColumnStyle::Rest}},
                    .search = search},
                   typed);
    if (!picked)
        return;
    m_ui->dialyzer->setText(picked->Trimmed(u"Description"));
    m_ui->dialyzerCode->setText(picked->Trimmed(u"Code"));
}

// All but the doctors, about whom Save may have to ask
HemodialysisRequest frmNotificationforHemodialysis::Entered() const
{
    return {.patientClass = m_patientClass,
            .day = m_ui->day->date(),
            .start = m_ui->start->time(),
            .duration = m_ui->cboDuration->currentText(),
            .access = m_ui->cboAccessType->currentText(),
            .dialyzerCode = m_ui->dialyzerCode->text(),
            .consultant = {},
            .fellow = {},
            .diagnosis = m_ui->txtDiagnosis->toPlainText().simplified(),
            .dialyzate = m_ui->cboDialyzate->currentText(),
            .heparin = m_ui->cboHeparin->currentText(),
            .others = m_ui->txtOthers->toPlainText(),
            .protamine = m_ui->txtPS->text(),
            .isCash = m_ui->optTransaction_0->isChecked(),
            .treatment = ChosenIn(m_ui->fraTreatment),
            .priority = ChosenIn(m_ui->fraLevel),
            .bloodFlow = m_ui->cboBFR->currentText(),
            .dialysateFlow = m_ui->cboDFR->currentText()};
}

// Names all that is missing in one message, and leads to the first box of them
void frmNotificationforHemodialysis::RequireAll(const HemodialysisRequest &request) const
{
    const auto isBlank = [](const QString &text) { return text.trimmed().isEmpty(); };
    const std::tuple<bool, QWidget *, QString> needs[] = {
        {ChosenIn(m_ui->fraTransaction) == none, m_ui->optTransaction_0, u"Please enter Transaction Type."_s},
        {isBlank(request.duration), m_ui->cboDuration, u"Please enter Duration."_s},
        {isBlank(request.access), m_ui->cboAccessType, u"Please enter Type of Access."_s},
        {isBlank(request.diagnosis), m_ui->txtDiagnosis, u"Please enter Diagnosis."_s},
        {isBlank(request.dialyzate), m_ui->cboDialyzate, u"Please enter Dialyzate."_s},
        {isBlank(request.protamine), m_ui->txtPS, u"Please enter Protamine Sulfate."_s},
        {isBlank(request.bloodFlow), m_ui->cboBFR, u"Please enter Blood Flow Rate/BFR."_s},
        {isBlank(request.dialysateFlow), m_ui->cboDFR, u"Please enter Dialysis Flow Rate/DFR."_s},
        {request.priority == none, m_ui->optLevel_0, u"Please enter Priority Level."_s},
        {request.treatment == none, m_ui->optTreatment_0, u"Please enter Type of Treatment."_s},
        {isBlank(request.dialyzerCode), m_ui->dialyzer, u"Please choose Dialyzer."_s},
        {isBlank(request.heparin), m_ui->cboHeparin, u"Please enter Heparin."_s},
    };
    QWidget *first = nullptr;
    QStringList missing;
    for (const auto &[isMissing, box, text] : needs) {
        if (!isMissing)
            continue;
        first = first ? first : box;
        missing.append(text);
    }
    if (first)
        throw RefusedEntry(first, {missing.join(u'\n')});
}

void frmNotificationforHemodialysis::Save()
{
    if (const auto pending = CheckNoPendingNotification(m_station, m_patient.admission))
        return Tell(this, pending->text, pending->icon, u"Confirmation"_s);
    HemodialysisRequest request = Entered();
    RequireAll(request);
    if (!ConfirmStart(m_station, {request.day, request.start}, m_ui->start))
        return;
    const auto consultant = ConfirmOptionalDoctor(*m_ui->txtConsultant, u"consultant"_s);
    const auto fellow = consultant ? ConfirmOptionalDoctor(*m_ui->txtResident, u"nephrology fellow"_s) : std::nullopt;
    const auto user = fellow ? ConfirmActingUser(m_station, this, m_patient) : std::nullopt;
    if (!user)
        return;
    request.consultant = consultant->Code;
    request.fellow = fellow->Code;
    m_posting.Post(
        [&] {
            const auto isPending = [this] { return CheckNoPendingNotification(m_station, m_patient.admission); };
            BeginSave(m_station, m_patient, {.others = {isPending}});
            const Patient present = RequirePatient(m_station, m_patient.admission);    // he may have moved meanwhile
            return SaveHemodialysisRequest(m_station, present, request, user->id);
        },
        [this] {
            Tell(this, u"Notification for Hemodialysis saved."_s);
            accept();
        });
}

void frmNotificationforHemodialysis::ToggleList()
{
    const QPoint centre = geometry().center();
    m_ui->fraList->setVisible(m_ui->fraList->isHidden());
    layout()->activate();
    QRect place(QPoint(), QSize(width(), minimumSizeHint().height()));
    place.moveCenter(centre);
    setGeometry(place);
    if (!m_ui->fraList->isHidden())
        LoadList();
}

void frmNotificationforHemodialysis::LoadList()
{
    ListGrid &list = *m_ui->mshflexLsitHemodialysis;
    list.Load([&] {
        m_listedAt = m_station.database.Now();
        const Result requests = LoadHemodialysisRequests(m_station);
        SetPatientColumn(list, requests, HemodialysisColumn::Admission);
        return requests;
    });
}

void frmNotificationforHemodialysis::Revoke(const Row &request)
{
    const QString admission = request.Trimmed(HemodialysisColumn::Admission);
    const auto patient = FindPatient(m_station, admission);    // seldom the one of this window
    if (!AskAbout(this, patient ? patient->name : QString(), admission,
                  u"Are you sure you want to revoke this request?"_s))
        return;
    const auto user = ConfirmActingUser(m_station, this, patient);
    if (!user)
        return;
    if (!Attempt([&] { RevokeHemodialysisRequest(m_station, admission, m_listedAt, user->id); }))
        return LoadList();
    Tell(this, u"Request successfully revoked."_s);
    LoadList();
}
