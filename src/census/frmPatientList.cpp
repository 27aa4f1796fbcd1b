#include "frmPatientList.h"

#include "Census.h"
#include "CensusColors.h"
#include "CensusColumns.h"
#include "PatientMenu.h"
#include "admin/frmAccessCode.h"
#include "admin/frmMarkupSettings.h"
#include "census/alerts/AlertBar.h"
#include "census/rooms/frmRoomStatus.h"
#include "chart/frmFinal.h"
#include "components/PatientSearch.h"
#include "data/StationLog.h"
#include "dialogs/RoomTransfer.h"
#include "discharge/papers/frmHCPTemplate.h"
#include "discharge/social/frmListMSSReferrals.h"
#include "history/frmSearchRecievable.h"
#include "nursing/Precautions.h"
#include "platform/look/Theme.h"
#include "platform/look/WorkArea.h"
#include "platform/messages/OpenMessages.h"
#include "reports/ReportLists.h"
#include "startup/frmDebug.h"
#include "startup/frmStandBy.h"
#include "startup/frmUserLogs.h"
#include "ui_frmPatientList.h"
#include "window/KeyFilters.h"

#include <QCloseEvent>
#include <QHeaderView>
#include <QScrollArea>
#include <QScrollBar>

namespace {

const QString noRight = u"Sorry, you don't have access right to this function."_s;

frmFinal *OpenedChart()
{
    for (QWidget *window : QApplication::topLevelWidgets()) {
        if (auto *chart = qobject_cast<frmFinal *>(window); chart && chart->isVisible())
            return chart;
    }
    return nullptr;
}

}

frmPatientList::frmPatientList(Station &station, int secondsToLock)
    : Guarded<QMainWindow>(station), m_ui(std::make_unique<Ui::frmPatientList>()),
      m_alerts(new AlertBar(station, Alerts(), this)), m_userLabel(new QLabel(this)),
      m_idle([this] { return m_station.settings.NurseAutoLock && MayLock(); }, secondsToLock)
{
    m_ui->setupUi(this);
    m_ui->layAlerts->insertWidget(0, m_alerts, 1);
    m_ui->layAlerts->setAlignment(m_ui->cmdExit, Qt::AlignTop);
    m_ui->splLists->setStretchFactor(0, 1);
    setWindowTitle(u"Quorvin %1 - Patient List ( %2 ) "_s.arg(QApplication::applicationVersion(), station.name));
    m_userLabel->setText(u"User  "_s + station.user.employeename);
    statusBar()->addWidget(m_userLabel);
    statusBar()->addPermanentWidget(m_ui->fraServer);
    IgnoreApostrophes(this);
    m_ui->fraStates->SetEntries(CensusLegend(station.settings));
    // On a small screen the legend scrolls, so that the list keeps room for seven lines
    QScrollArea *states = ScrollInPlace(*m_ui->fraStates);
    states->setSizePolicy(QSizePolicy::Maximum, QSizePolicy::Preferred);
    states->setHorizontalScrollBarPolicy(Qt::ScrollBarAlwaysOff);
    m_ui->fraStates->setContentsMargins(0, 0, states->verticalScrollBar()->sizeHint().width(), 0);
    m_ui->mshPxList->setMinimumHeight(7 * m_ui->mshPxList->verticalHeader()->defaultSectionSize());
    SetUpMenus();
    SetUpSearch();
    SetUpList();
    SetUpSideList();
    On(m_alerts, &AlertBar::WindowClosed, [this] {
        m_ui->mshPxList->setFocus();    // the alert's button may be hidden now, and Exit Station would have the keys
        Refresh();
    });
    On(&m_idle, &IdleLock::Idle, [this] { Lock(); });

    TryWriteStationLog(station, station.user.EmployeeCode, u"Log In: Version: "_s + QApplication::applicationVersion(),
                       station.user.EmployeeCode);
    Attempt([this] { Refresh(); });
    m_ui->mshPxList->setFocus();
}

frmPatientList::~frmPatientList()
{
    qApp->disconnect(this);    // the focus moves once more while the search boxes are deleted
}

void frmPatientList::SetUpList()
{
    ListGrid *list = m_ui->mshPxList;
    list->SetColumns(CensusColumns(m_station.settings));
    list->SetKey(CensusColumn::Admission);
    list->SetNameColumn(CensusColumn::LastName, CensusColumn::Admission);
    list->setAlternatingRowColors(true);
    list->SetMarks([this, list](int row) { return list->Record(row).Trimmed(CensusColumn::Admission) == m_picked; });
    list->FollowMouse([this] { return !m_isSearchOpen; });
    list->setContextMenuPolicy(Qt::CustomContextMenu);

    const auto show = [this](int row) { ShowRecord(row); };
    const auto open = [this, list](int row) { OpenPatient(list->Record(row)); };
    // The Menu key opens the menu of the current row. Where there is none, Qt names the middle of the list, and so a
    // patient whom the nurse has not chosen: no menu opens then.
    const auto offerMenu = [this, list](const QPoint &position) {
        if (const int row = list->rowAt(position.y()); row >= 0 && row == list->CurrentRow())
            OpenMenu(list->Record(row), list->viewport()->mapToGlobal(position));
    };
    On(list, &ListGrid::CurrentChanged, show, u"mshPxList_EnterCell"_s);
    On(list, &ListGrid::Chosen, open, u"Double-click patient"_s);
    // The patient whose name she has typed may be hidden by a search, or have come since the list was read
    On(list, &ListGrid::Missed, [this] {
        ClearSearch();
        Refresh();
    });
    On(list, &QWidget::customContextMenuRequested, offerMenu, u"mshPxList_MouseDown"_s);
    On(list, &ListGrid::Picked,
       [this, list](int row) { PickPatient(row < 0 ? u""_s : list->Record(row).Trimmed(CensusColumn::Admission)); });
}

void frmPatientList::SetUpSideList()
{
    if (m_station.settings.IsSite(Site::QRHC)) {
        m_ui->fraNewAdmission->setTitle(u"MAINTAINED ROOMS"_s);
        m_ui->mshflexNewAdmission->SetColumns(MaintainedRoomColumns());
        SetListColor(m_ui->mshflexNewAdmission, Color::Notice);
    } else {
        m_ui->mshflexNewAdmission->SetColumns(NewAdmissionColumns());
    }
    // Or a report would be for the patient whom she has picked in the ward's list before
    On(m_ui->mshflexNewAdmission, &ListGrid::Picked, [this] { PickPatient({}); });
}

void frmPatientList::SetUpMenus()
{
    m_ui->mnuDischargedResultsHistory->setVisible(m_station.settings.ShowDischargedResultHistory);
    On(m_ui->mnuDischargedResultsHistory, &QAction::triggered, [this] {
        OpenWithRight(NurseRight::ViewDischargedPatients,
                      u"Sorry, you don't have access right to view exam results and history of discharged patients."_s,
                      [this] { OpenWindow<frmSearchRecievable>(SearchMode::Discharged); });
    });
    On(m_ui->mnuReceivable, &QAction::triggered, [this] {
        OpenWithRight(NurseRight::ReceivableEntry, u"Sorry, you don't have access right for Receivable Entry."_s,
                      [this] { OpenWindow<frmSearchRecievable>(SearchMode::Receivable); });
    });
    if (m_station.settings.HideRoomStatus) {    // from the menu; its key still works
        m_ui->mnuFile->removeAction(m_ui->mnuRoomStatus);
        addAction(m_ui->mnuRoomStatus);
    }
    On(m_ui->mnuRoomStatus, &QAction::triggered,
       [this] { OpenWithRight(NurseRight::RoomStatus, noRight, [this] { OpenWindow<frmRoomStatus>(); }); });
    m_ui->mnuMarkUp->setVisible(m_station.settings.UseNewNurseMarkUp);
    On(m_ui->mnuMarkUp, &QAction::triggered, [this] { OpenWindow<frmMarkupSettings>(); });
    On(m_ui->mnuLogs, &QAction::triggered,
       [this] { OpenWithRight(NurseRight::UserLogs, noRight, [this] { OpenWindow<frmUserLogs>(); }); });
    On(m_ui->mnuHCPTemplates, &QAction::triggered,
       [this] { OpenWithRight(NurseRight::HomeCarePlanTemplates, noRight, [this] { OpenWindow<frmHCPTemplate>(); }); });
    m_ui->mnuListMSSReferrals->setVisible(m_station.settings.ShowMSSReferral);
    On(m_ui->mnuListMSSReferrals, &QAction::triggered, [this] { OpenWindow<frmListMSSReferrals>(); });
    On(m_ui->mnuUserRights, &QAction::triggered, [this] { OpenWindow<frmAccessCode>(frmAccessCode::UserRights); });
    On(m_ui->mnuSettings, &QAction::triggered, [this] { OpenWindow<frmAccessCode>(frmAccessCode::ControlPanel); });
    On(m_ui->mnuDebug, &QAction::triggered, [this] { OpenWindow<frmDebug>(); });
    On(m_ui->mnuLock, &QAction::triggered, [this] { Lock(); });
    On(m_ui->mnuExit, &QAction::triggered, [this] { close(); });
    On(m_ui->cmdExit, &QPushButton::clicked, [this] { close(); });
    Attempt([this] {
        LoadReportsMenu(m_station, *m_ui->mnuMainReports,
                        [this](const ReportCommand &command) { Attempt([&] { RunMenuReport(command); }); });
    });
    m_ui->mnuDebug->setShortcuts({Qt::CTRL | Qt::Key_F9, Qt::CTRL | Qt::SHIFT | Qt::Key_F6});
    addActions({m_ui->mnuSettings, m_ui->mnuDebug});    // they stand in no menu, but their keys work
}

void frmPatientList::PickPatient(const QString &admission)
{
    m_picked = admission;
    m_ui->mshPxList->viewport()->update();
}

// A report for one patient is for the one whom the nurse has picked, if he is still listed. The current row does not
// count: it follows the mouse, which has crossed other patients on its way up to the menu.
void frmPatientList::RunMenuReport(const ReportCommand &command)
{
    std::optional<Patient> patient;
    if (command.isForPatient && !m_picked.isEmpty()) {
        const ListGrid &list = *m_ui->mshPxList;
        for (int row = 0; row < list.Count() && !patient; ++row) {
            if (list.Record(row).Trimmed(CensusColumn::Admission) == m_picked)
                patient = RequirePatient(m_station, m_picked);
        }
    }
    RunReport(m_station, this, command, patient);
}

void frmPatientList::OpenWithRight(NurseRight right, const QString &refusal, const std::function<void()> &open)
{
    if (HasNurseRight(m_station, right))
        open();
    else
        Tell(this, refusal);
}

void frmPatientList::SetUpSearch()
{
    const QList<QLineEdit *> boxes{m_ui->txtSearch_0, m_ui->txtSearch_1, m_ui->txtSearch_2};
    for (QLineEdit *box : boxes) {
        On(box, &QLineEdit::textEdited, [this, boxes, box] {
            for (QLineEdit *other : boxes) {
                if (other != box)
                    other->clear();
            }
            m_isSearchOpen = true;
            PickPatient({});    // a report is for whom she is looking for, not for the last one
            if (!box->text().isEmpty())
                m_ui->Command1->setEnabled(true);
        });
        On(box, &QLineEdit::returnPressed, [this] { Search(); });
    }
    On(qApp, &QApplication::focusChanged, [this, boxes](QWidget *, QWidget *now) {
        const bool isInBox = std::ranges::find(boxes, now) != boxes.end();
        const bool isBlank = std::ranges::all_of(boxes, [](const QLineEdit *box) { return box->text().isEmpty(); });
        if (isInBox || isBlank)
            m_isSearchOpen = isInBox;
    });
    On(m_ui->Command1, &QPushButton::clicked, [this] { Search(); });
    On(m_ui->cmdClear, &QPushButton::clicked, [this] {
        if (!m_ui->mshPxList->hasFocus())
            m_ui->txtSearch_0->setFocus();    // or the next name would be typed into the box of a number
        ClearSearch();
        Search();
    });
}

void frmPatientList::ClearSearch()
{
    for (QLineEdit *box : {m_ui->txtSearch_0, m_ui->txtSearch_1, m_ui->txtSearch_2})
        box->clear();
}

// The list then begins at its first row. A patient who alone was found counts as picked.
void frmPatientList::Search()
{
    ListGrid &list = *m_ui->mshPxList;
    list.SetCurrentRow(-1);
    LoadPatientList();
    if (list.Count() == 1)
        PickPatient(list.Record(0).Trimmed(CensusColumn::Admission));
}

// After one of the program's windows has closed over the census: the same patient stays current
void frmPatientList::Refresh()
{
    m_ui->lblCS_1->setText(m_station.ServerBanner());
    LoadPatientList();
    Attempt([this] { LoadSideList(); }, u"Reloadform"_s);    // it may still name a patient's former room
}

void frmPatientList::LoadPatientList()
{
    m_isSearchOpen = false;
    const CensusSearch search{.lastName = m_ui->txtSearch_0->text(),
                              .hospitalNumber = m_ui->txtSearch_1->text(),
                              .admission = m_ui->txtSearch_2->text()};
    const QString wanted = (search.lastName + search.hospitalNumber + search.admission).trimmed();
    m_ui->mshPxList->SetEmptyText(wanted.isEmpty()
                                      ? u"Sorry, there are no patients currently confined in this station."_s
                                      : u"No patient of this station matches \"%1\"."_s.arg(wanted));
    Result patients;
    m_ui->mshPxList->Load([&] { return patients = GetCensus(m_station, search); });
    PatientList_ColorCoding(patients);
}

void frmPatientList::PatientList_ColorCoding(const Result &patients)
{
    QHash<QString, CensusFlags> flags;
    // When this fails, the other colours still hold
    Attempt([&] { flags = ReadCensusFlags(m_station, patients); }, u"PatientList_ColorCoding"_s);
    ListGrid &list = *m_ui->mshPxList;
    for (int row = 0; row < list.Count(); ++row) {
        const Row patient = list.Record(row);
        const LegendEntry state
            = CensusState(m_station.settings, patient, flags.value(patient.Trimmed(CensusColumn::Admission)));
        list.SetRowColor(row, state.letters);
        if (state.background.isValid())
            list.SetRowBackground(row, state.background);
        if (m_station.settings.PendingLegend && patient.TrimmedIfGiven(CensusColumn::HasPending) == u"Y")
            list.SetText(row, ColumnKey::Marker, u"+"_s);
    }
    PaintPrecautions();
}

void frmPatientList::PaintPrecautions()
{
    ListGrid &list = *m_ui->mshPxList;
    QStringList admissions;
    for (int row = 0; row < list.Count(); ++row)
        admissions.append(list.Record(row).Trimmed(CensusColumn::Admission));
    const QHash<QString, Precaution> precautions = FindPrecautions(m_station, admissions);
    for (int row = 0; row < list.Count(); ++row) {
        if (precautions.contains(admissions[row]))
            list.SetCellColor(row, ColumnKey::Marker, precautions[admissions[row]].color);
    }
    m_ui->fraIsolation->SetEntries(PrecautionLegend(precautions.values()));
}

void frmPatientList::LoadSideList()
{
    m_ui->mshflexNewAdmission->Load([this] {
        return m_station.settings.IsSite(Site::QRHC) ? GetMaintainedRooms(m_station) : GetNewAdmissions(m_station);
    });
}

void frmPatientList::ShowRecord(int row)
{
    const int count = m_ui->mshPxList->Count();
    m_ui->lblRecNum->setText(row < 0 ? QString() : u"%1  out of  %2"_s.arg(row + 1).arg(count));
    const bool isCash = row >= 0 && IsOnCashBasis(m_ui->mshPxList->Record(row));
    QString detail = isCash ? m_ui->mshPxList->Record(row).TrimmedIfGiven(CensusColumn::CashBasisDetail) : QString();
    detail.chop(1);    // it ends in a separator
    m_ui->lblLegend_1->setText(detail.isEmpty() ? detail : u"Cash basis for\n"_s + detail);
}

// The patient is the one of the row that was clicked, whatever the list shows by the time the chart opens
void frmPatientList::OpenPatient(const Row &patient)
{
    const QString admission = patient.Trimmed(CensusColumn::Admission);
    if (admission.isEmpty() || (!m_station.settings.IsSite(Site::QRHC) && RefuseDuringTransfer(admission)))
        return;
    m_station.ReloadSettings();
    const Patient found = RequirePatient(m_station, admission);
    const TransferOutcome transfer = ConfirmPendingRoomTransfer(m_station, this, found);
    if (!isVisible())
        return;    // somebody has left the station at the lock, which stood over the last message
    if (transfer.isAnswered)
        m_alerts->PollAll();
    if (!transfer.mayGoOn)
        return Refresh();
    PickPatient(admission);
    const Patient present = transfer.isAnswered ? RequirePatient(m_station, admission) : found;    // in his new room
    const ChartOutcome outcome = OpenChart(m_station, present, this);
    if (!isVisible())
        return;    // left at the lock, over the chart
    if (outcome == ChartOutcome::LeaveStation)
        close();
    else
        Refresh();
}

// Where the admitting section answers the requests for a room transfer, it has to do so before anything else is done
// for the patient.
bool frmPatientList::RefuseDuringTransfer(const QString &admission)
{
    const bool isBarred = HasPendingRoomTransfer(m_station, admission);
    if (isBarred)
        Tell(this,
             u"Patient has a pending request for room transfer.\n\nPlease call Admitting department to process or "
             "cancel it."_s);
    return isBarred;
}

// Everything in the menu is for the patient whose row was under the mouse when it opened
void frmPatientList::OpenMenu(const Row &patient, const QPoint &position)
{
    const QString admission = patient.Trimmed(CensusColumn::Admission);
    if (admission.isEmpty())
        return Tell(this, u"Please select patient."_s);
    if (!PatientMenu::OpensDuringTransfer(m_station.settings) && RefuseDuringTransfer(admission))
        return;
    if (PatientMenu(m_station, this).Offer(admission, position))
        Refresh();
}

// The census and the chart may be locked, other windows over them must first be finished. A message that was left open
// is no such window: an unwatched station would stay open behind it all night.
bool frmPatientList::MayLock() const
{
    const QWidgetList windows = QApplication::topLevelWidgets();
    return isVisible() && std::none_of(windows.begin(), windows.end(), [](const QWidget *window) {
               return window->isVisible() && window->isModal() && !OnlyTells(*window)
                   && !qobject_cast<const frmFinal *>(window);
           });
}

void frmPatientList::Lock()
{
    frmFinal *chart = OpenedChart();
    QWidget *front = QApplication::activeModalWidget();
    const QString user = m_station.user.EmployeeCode;
    frmStandBy lock(m_station, front ? front : this);
    QTimer::singleShot(0, m_alerts, &AlertBar::TellAgain);
    const bool leaves = lock.exec() == frmStandBy::LeaveStation;
    const bool isAnother = m_station.user.EmployeeCode != user;
    m_userLabel->setText(u"User  "_s + m_station.user.employeename);
    if (leaves) {
        m_station.isLeft = true;
        CloseMessages();
        if (chart)
            chart->done(int(ChartOutcome::LeaveStation));
        close();    // at once: OpenPatient may wait behind a message, and goes on only while the census is open
    } else if (chart) {
        chart->FollowUser(isAnother);
    } else {
        if (isAnother)
            PickPatient({});    // the new user has picked nobody yet
        Refresh();
    }
}

void frmPatientList::closeEvent(QCloseEvent *event)
{
    event->accept();
    Q_EMIT Closed();
}
