#include "frmDischargeMenu.h"

#include "Discharge.h"
#include "components/PatientSearch.h"
#include "dialogs/frmSearch.h"
#include "discharge/caserates/frmEditDiagnosis.h"
#include "discharge/transfer/Transfer.h"
#include "discharge/transfer/frmNotificationOfRoomTransfer.h"
#include "discharge/transfer/frmProcessNotification.h"
#include "platform/database/Database.h"
#include "platform/text/Formats.h"
#include "startup/ActingUser.h"
#include "ui_frmDischargeMenu.h"
#include "window/AfterSave.h"

namespace {

QString AccountText(const Patient &patient)
{
    return patient.billed.isValid() ? u"Billing closed the account on %1."_s.arg(DateTimeText(patient.billed))
                                    : u"The patient's account has not been closed by Billing yet."_s;
}

}

// True names for numbered controls
struct frmDischargeMenu::Controls : Ui::frmDischargeMenu {
    QPushButton *&transfer = cmdOptions_0;
    QPushButton *&discharge = cmdOptions_1;
    QPushButton *&editDiagnosis = cmdOptions_2;
};

frmDischargeMenu::frmDischargeMenu(Station &station, const Patient &patient, const ChartWork &chart, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Controls>()), m_patient(patient), m_chart(chart)
{
    m_ui->setupUi(this);
    m_ui->SSTab1->setTabEnabled(0, !station.settings.NoRoomTransfer);
    m_ui->discharge->setVisible(station.settings.IsAllowNurseToDischarge);
    m_ui->discharge->setProperty("main", true);
    (station.settings.NoRoomTransfer ? m_ui->editDiagnosis : m_ui->cmdRoom)->setFocus();

    On(m_ui->cmdRoom, &QPushButton::clicked, [this] { PickRoom(); });
    On(m_ui->cmdRoomRequest, &QPushButton::clicked, [this] { ShowNotifications(); });
    On(m_ui->transfer, &QPushButton::clicked, [this] { TransferPatient(); });
    On(m_ui->discharge, &QPushButton::clicked, [this] {
        Discharge(m_station, this, m_posting, m_patient,
                  {.before = [this] { return LeaveChart(); }, .after = [this] { accept(); }});
    });
    On(m_ui->editDiagnosis, &QPushButton::clicked, [this] { OpenWindow<frmEditDiagnosis>(m_patient); });
    On(m_ui->SSTab1, &QTabWidget::currentChanged, [this] { FollowAccount(); });
    auto *poll = new QTimer(this);
    poll->setObjectName(u"tmrAccount"_s);
    On(poll, &QTimer::timeout, [this] { FollowAccount(); });
    poll->start(15'000);
    SetButtons(m_ui->transfer, m_ui->cmdClose);
    Load();
}

frmDischargeMenu::~frmDischargeMenu() = default;

void frmDischargeMenu::Load()
{
    m_patient = RequirePatient(m_station, m_patient.admission);
    NamePatient(m_patient);
    m_ui->txtADMDate->setText(DateText(m_patient.admitted.date()));
    m_ui->txtADMTime->setText(TimeText(m_patient.admitted.time()));
    m_ui->txtPresentRoom->setText(u"%1, %2"_s.arg(m_patient.room, m_patient.accommodation));
    m_ui->lblAccount->setText(AccountText(m_patient));
    m_ui->transfer->setEnabled(m_room.has_value());
}

// Shows whether billing has closed the account by now, for which the nurse may be waiting here. m_patient stays as it
// was read: a transfer must start from the room that she sees.
void frmDischargeMenu::FollowAccount()
{
    const TimeLimit brief(m_station.database, 3);
    try {
        m_ui->lblAccount->setText(AccountText(RequirePatient(m_station, m_patient.admission)));
    } catch (const std::exception &error) {
        m_ui->lblAccount->setText(u"The state of the account could not be read."_s);
        LogError(m_station, error, u"frmDischargeMenu.tmrAccount"_s);
    }
}

void frmDischargeMenu::PickRoom()
{
    const auto room = PickFrom(m_station, this,
                               {.title = u"Rooms with a Free Bed"_s,
                                .heading = {},
                                .columns = {{u"RoomID", u"Room"_s},
                                            {u"Station", u"Station"_s, ColumnStyle::Rest},
                                            {u"Accommodation", u"Accommodation"_s},
                                            {u"RoomRate", u"Rate"_s},
                                            {u"FreeBeds", u"Free Beds"_s}},
                                .search = [this](const QString &key) { return FindFreeRooms(m_station, key); }});
    if (!room)
        return;
    if (room->Trimmed(u"RoomID") == m_patient.room)
        return Tell(this, u"The patient is already in room %1."_s.arg(m_patient.room));
    m_room = room;
    m_ui->txtNewRoom->setText(
        u"%1, %2, %3"_s.arg(room->Trimmed(u"RoomID"), room->Trimmed(u"Accommodation"), room->Trimmed(u"Station")));
    m_ui->transfer->setEnabled(true);
    m_ui->transfer->setFocus();
}

void frmDischargeMenu::TransferPatient()
{
    const bool hadOrders = m_chart.hasOrders();
    if (!m_chart.sendOrders())
        return;
    const bool wereSent = hadOrders && !m_chart.hasOrders();
    AfterRemoval(
        m_station, this, [this] { MoveToRoom(); },
        wereSent ? u"The requests were sent. Do not enter them again. The patient was not transferred."_s : QString());
}

void frmDischargeMenu::MoveToRoom()
{
    const QString room = m_room->Trimmed(u"RoomID");
    // Nothing is done for a patient whose transfer waits for its answer: the chart closes, and loses unsaved text
    const bool willWait
        = m_station.settings.DisableRoomTransferNotice || m_room->Trimmed(u"StationID") != m_patient.stationId;
    if (TellIfRefused(this, CheckTransfer(m_station, m_patient.admission)) || (willWait && !m_chart.dropText()))
        return;
    if (!Ask(this, u"Are you sure you want to transfer %1 to room %2?"_s.arg(m_patient.name, room)))
        return m_ui->cmdRoom->setFocus();    // she chooses another one, and Enter must not ask for this one again
    const auto user = ConfirmActingUser(m_station, this, m_patient);
    if (!user)
        return;
    m_posting.Post([&] { return TransferRoom(m_station, m_patient, room, user->id); },
                   [this, room](const Transfer &transfer) {
                       if (transfer.road == TransferRoad::WithinStation) {
                           m_chart.followMove(room);
                           Tell(this, u"Patient successfully transfered to "_s + room);
                           return done(Rejected);
                       }
                       Tell(this,
                            transfer.road == TransferRoad::ThroughAdmitting ? u"Room transfer request sent."_s
                                                                            : u"Notification of room transfer sent."_s);
                       accept();
                   });
}

void frmDischargeMenu::ShowNotifications()
{
    if (MovesPatientItself(m_station))
        OpenWindow<frmNotificationOfRoomTransfer>();
    else
        OpenWindow<frmProcessNotification>(TransferSide::ToOtherStations);
}

// Orders that cannot be sent any more, since the account is closed, do not hold up the discharge
bool frmDischargeMenu::LeaveChart()
{
    if (!m_chart.sendOrders())
        Tell(this, u"The unsent orders could not be sent. They will be dropped when the patient is discharged."_s,
             Icon::Warning);
    return m_chart.dropText();
}
