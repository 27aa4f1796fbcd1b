#include "RequestStatusPage.h"

#include "ReportPictures.h"
#include "charges/assessment/Assessments.h"
#include "components/NurseRequest.h"
#include "data/DepartmentCodes.h"
#include "data/Requests.h"
#include "data/Rights.h"
#include "platform/keys/Keys.h"
#include "reports/ReportLists.h"
#include "reports/ReportTable.h"
#include "startup/ActingUser.h"
#include "ui_RequestStatusPage.h"
#include "window/AfterSave.h"
#include "window/Report.h"

#include <QKeyEvent>

namespace {

QList<GridColumn> RequestColumns(RequestList list, bool showDosage)
{
    const bool isProcessed = list != RequestList::Pending;
    const bool hasResults = list == RequestList::WithResults;
    return {{u"ITEM DESCRIPTION", u"ITEM DESCRIPTION"_s, ColumnStyle::Wrapped},
            ShownIf(showDosage, {u"Dosage", u"DOSAGE"_s}),
            {u"QTY", u"QTY"_s, ColumnStyle::Number},
            {u"Dept", u"DEPT"_s},
            {u"REQUEST DATE/TIME", u"REQUEST DATE/TIME"_s},
            {u"Code", u"Code"_s},
            {u"REQUESTED BY", u"REQUESTED BY"_s},
            ShownIf(isProcessed, {u"PROCESS DATE/TIME", u"PROCESS DATE/TIME"_s}),
            ShownIf(isProcessed, {u"PROCESSED BY", u"PROCESSED BY"_s}),
            ShownIf(hasResults, {u"RESULT DATE/TIME", u"RESULT DATE/TIME"_s}),
            ShownIf(hasResults, {u"RESULT BY", u"RESULT BY"_s}),
            {u"Remarks", u"REMARKS"_s, ColumnStyle::Wrapped},
            ShownIf(!isProcessed, {u"RequestNum", u"Request No."_s})};
}

}

RequestStatusPage::RequestStatusPage(Station &station, const Patient &patient, Mode mode, QWidget *parent)
    : ChartPage(station, patient, mode, parent), m_ui(std::make_unique<Ui::RequestStatusPage>())
{
    m_ui->setupUi(this);
    SetUpLists();

    On(m_ui->imgRequest_1, &QPushButton::clicked, [this] { ShowAlone(m_ui->fraProcessed); });
    On(m_ui->imgRequest_2, &QPushButton::clicked, [this] { ShowAlone(m_ui->fraPending); });
    On(m_ui->imgRequest_3, &QPushButton::clicked, [this] { ShowAlone(m_ui->fraResults); });
    On(m_ui->cmdView_0, &QPushButton::clicked, [this] { Load(); });
    On(m_ui->imgPendingRequest_0, &QPushButton::clicked,
       [this] { PrintPending(m_station.id, u"List of All Pending Requests By Station"_s); });
    On(m_ui->imgPendingRequest_1, &QPushButton::clicked,
       [this] { PrintPending({}, u"List of All Pending Requests By All Station"_s); });

    On(m_ui->mshflexReports, &ListGrid::Chosen, [this](int row) {
        const ReportType type = m_ui->mshflexReports->Item<ListedReport>(row).type;
        if (const ReportCommand *command = FindReport(m_station.settings, Door::ChartList, type))
            RunReport(m_station, this, *command, m_patient);
    });

    m_ui->lblCancel->setVisible(mode == Editable);
    if (mode == Editable)
        On(m_ui->mshflexProcessed_1, &ListGrid::Chosen,
           [this](int row) { Cancel(m_ui->mshflexProcessed_1->Record(row)); });
}

RequestStatusPage::~RequestStatusPage() = default;

void RequestStatusPage::SetUpLists()
{
    m_ui->mshflexProcessed_0->SetColumns(RequestColumns(RequestList::Processed, m_station.settings.ShowDosageRequests));
    m_ui->mshflexProcessed_1->SetColumns(RequestColumns(RequestList::Pending, false));
    m_ui->mshflexProcessed_1->SetStartRow(ListGrid::StartRow::None);    // one Enter too many cancels nothing
    m_ui->mshflexProcessed_2->SetColumns(RequestColumns(RequestList::WithResults, false));

    m_ui->mshflexList->SetColumns({{AssessedColumn::Department, u"Dept"_s},
                                   {m_station.settings.IsShowAmount ? AssessedColumn::Item : AssessedColumn::Name,
                                    u"Item"_s, ColumnStyle::Wrapped},
                                   {AssessedColumn::User, u"Assessed By"_s},
                                   {AssessedColumn::Moment, u"Date/Time"_s},
                                   {AssessedColumn::Status, u"Status"_s}});
    m_ui->mshflexReports->SetColumns({{0, u"Report Name"_s, ColumnStyle::Wrapped}});
    m_ui->mshflexReports->SetPictures(
        [this](int row) { return ReportPicture(m_ui->mshflexReports->Item<ListedReport>(row).type); });

    m_ui->mshflexProcessed_0->SetEmptyText(u"No processed request"_s);
    m_ui->mshflexProcessed_1->SetEmptyText(u"No pending request"_s);
    m_ui->mshflexProcessed_2->SetEmptyText(u"No exam with results"_s);
    m_ui->mshflexList->SetEmptyText(u"No Assessment Entered"_s);
}

// Enter in a list does not move on to the next one, where the request that the nurse names next would not be found
void RequestStatusPage::keyPressEvent(QKeyEvent *event)
{
    if (!IsEnter(event->key()) || !qobject_cast<ListGrid *>(focusWidget()))
        ChartPage::keyPressEvent(event);
}

void RequestStatusPage::Load()
{
    ReadLists();
    ShowAlone(nullptr);
}

void RequestStatusPage::ReadLists()
{
    // When one fails, those that follow are not read, and must not go on showing what was true before
    for (ListGrid *list : findChildren<ListGrid *>())
        list->Clear(u"Not loaded"_s);
    const QString &admission = m_patient.admission;
    m_ui->mshflexProcessed_1->Load([&] { return GetRequests(m_station, admission, RequestList::Pending); });
    m_ui->mshflexProcessed_0->Load([&] { return GetRequests(m_station, admission, RequestList::Processed); });
    m_ui->mshflexProcessed_2->Load([&] { return GetRequests(m_station, admission, RequestList::WithResults); });
    m_ui->mshflexList->Load([&] { return ListAssessments(m_station, admission, AssessmentKind::Clinical); });
    m_ui->mshflexReports->Load([&] { return GetListedReports(m_station); },
                               [](const ListedReport &report) { return QVariantList{report.name}; });
}

void RequestStatusPage::ShowAlone(QWidget *panel)
{
    m_shownAlone = m_shownAlone ? nullptr : panel;
    for (QWidget *each : {m_ui->fraLeft, m_ui->fraProcessed, m_ui->fraResults, m_ui->fraMiddle, m_ui->fraPending,
                          m_ui->fraList, m_ui->fraReports})
        each->setVisible(!m_shownAlone || each == m_shownAlone || each->isAncestorOf(m_shownAlone));
}

// For one station, or for all of them with an empty number
void RequestStatusPage::PrintPending(const QString &stationId, const QString &caption)
{
    Report report{
        u"List_Of_All_PendingRequest_ByAll_Station"_s,
        {{u"Title"_s, caption}, {u"ListStation"_s, stationId.isEmpty() ? u"All stations"_s : m_station.name}}};
    report.AddRows(u"Requests"_s, GetPendingRequests(m_station, stationId));
    ShowReport(m_station, this, report, caption);
}

void RequestStatusPage::Cancel(const Row &request)
{
    if (m_station.settings.DisableLBCancellation && request.Trimmed(u"Dept") == Dept::Laboratory) {
        return Tell(this,
                    u"Sorry, cancellation of laboratory requests was disabled by your administrator.\n\n"
                    "Please notify the laboratory department to do the cancellation instead."_s);
    }
    if (!HasNurseRight(m_station, NurseRight::CancelRequest))
        return Tell(this, u"Sorry, you don't have access right to cancel requested exams."_s);

    const QString number = request.Text(u"RequestNum");
    const QString question = u"Are you sure you want to cancel %1?"_s.arg(request.Trimmed(u"ITEM DESCRIPTION"));
    if (TellIfRefused(this, IsRequestRevokeBlocked(m_station, number)) || !Ask(this, question))
        return ReadLists();
    const auto user
        = ConfirmOrGiveUp(m_station, this, u"Request was not canceled. \n"_s + question, m_patient, AskReason::Yes);
    if (!user || TellIfRefused(this, RevokeRequest(m_station, m_patient.admission, number, *user)))
        return ReadLists();
    AfterRemoval(
        m_station, this,
        [this] {
            Q_EMIT PatientChanged(u"The request was canceled."_s);
            ReadLists();
        },
        u"The request was canceled."_s);
}
