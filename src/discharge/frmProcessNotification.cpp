#include "frmProcessNotification.h"

#include "components/PatientSearch.h"
#include "data/Refusal.h"
#include "dialogs/RoomTransfer.h"
#include "platform/Database.h"
#include "platform/Formats.h"
#include "startup/ActingUser.h"
#include "ui_frmProcessNotification.h"

namespace {

// By position: the hospitals' procedures name their columns differently
enum Column {
    PatientName,
    HospitalNumber,
    Admission,
    Requested,
    OldRoom,
    NewRoom,
    RoomRate,
    OldStation = 8,
    NewStation,
    TransNum
};

bool MovesPatientItself(const Station &station)
{
    return station.settings.IsSite(Site::QRHC);
}

RoomTransfer TransferOf(const Row &transfer)
{
    return {.hospitalNumber = transfer.Trimmed(HospitalNumber),
            .admission = transfer.Trimmed(Admission),
            .oldRoom = transfer.Trimmed(OldRoom),
            .newRoom = transfer.Trimmed(NewRoom),
            .number = transfer.HasColumn(TransNum) ? transfer.Integer(TransNum) : 0};
}

// Confirms the transfer and moves the patient at this moment, at the rate that the transfer names
void Move(Station &station, const Row &transfer, const QString &userId)
{
    const QString admission = transfer.Trimmed(Admission);
    const auto rate = Money::FromText(transfer.Text(RoomRate));
    if (!rate)
        throw Refused(
            {u"The room rate of this transfer cannot be read. The patient was not transfered."_s, Icon::Critical});
    const QString now = DateTimeText(station.database.Now());
    const QDateTime last = station.database
                               .Value(u"SELECT TransferDate FROM PATIENT_DATA..tbAdmRoomTransfer WHERE IDNum = ? "
                                      "ORDER BY IDNum, TransferDate DESC"_s,
                                      admission)
                               .toDateTime();
    if (last.isValid() && *ParseDateTime(now) <= last)
        throw Refused({u"Invalid transfer time. Records indicate that this patient has previous room transfer at "_s
                           + DateTimeText(last),
                       Icon::Critical});

    station.database.Call(u"STATION..sp_Nurse_Confirm_NotificationForRoomTransfer"_s, transfer.Trimmed(HospitalNumber),
                          admission, userId, transfer.Trimmed(OldRoom), transfer.Trimmed(NewRoom));
    station.database.Call(u"PATIENT_DATA..sp_Adm_RoomTransfer"_s, admission, transfer.Trimmed(NewRoom), now, userId,
                          *rate, u"0"_s);
}

}

frmProcessNotification::frmProcessNotification(Station &station, ShowType type, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmProcessNotification>()), m_type(type)
{
    m_ui->setupUi(this);
    setWindowTitle(type == FromOtherStations
                       ? u"List of Pending Request of Notifications for Room Transfer ( From Other Stations )"_s
                       : u"List of Notifications for Room Transfer to Other Stations"_s);
    m_ui->mshflexnotification->SetColumns({{PatientName, u"Patient Name"_s, ColumnStyle::Rest},
                                           {HospitalNumber, u"Hosp. No."_s},
                                           {Admission, u"Adm. No."_s},
                                           {Requested, u"Request Date/Time"_s},
                                           {OldRoom, u"From Room#"_s},
                                           {NewRoom, u"To Room#"_s},
                                           {RoomRate, u"Room Rate"_s, ColumnStyle::Amount}});
    m_ui->mshflexnotification->SetEmptyText(u"No room transfer waits for an answer"_s);
    m_ui->mshflexnotification->SetStartRow(ListGrid::StartRow::None);
    m_ui->cmdConfirm->setVisible(type == FromOtherStations);

    On(m_ui->mshflexnotification, &ListGrid::CurrentChanged, [this](int row) { Pick(row); });
    On(m_ui->cmdConfirm, &QPushButton::clicked, [this] { ShowDetails(true); });
    On(m_ui->cmdOption_0, &QPushButton::clicked, [this] { Revoke(); });
    SetButtons(m_ui->cmdConfirm, m_ui->cmdOption_1);
    On(m_ui->cmdSave_0, &QPushButton::clicked, [this] { Save(); });
    On(m_ui->cmdSave_1, &QPushButton::clicked, [this] { ShowDetails(false); });
    Load();
}

frmProcessNotification::~frmProcessNotification() = default;

void frmProcessNotification::Load()
{
    m_ui->dtpTime->setTime(m_station.database.Now().time());
    m_ui->mshflexnotification->Load([this] { return ReadPending(); });
    ShowDetails(false);
}

Result frmProcessNotification::ReadPending()
{
    return m_station.database.Call(u"STATION..sp_Nurse_Process_Pending_NotificationOfRoomTransfer"_s, m_station.id,
                                   int(m_type));
}

// False when somebody else was faster; the nurse has then been told
bool frmProcessNotification::SaveAnswer(const Row &transfer, const std::function<void()> &answer)
{
    const auto isPending = [&] {
        for (const Row &pending : ReadPending()) {
            if (pending.Trimmed(Admission) == transfer.Trimmed(Admission)
                && pending.Trimmed(NewRoom) == transfer.Trimmed(NewRoom))
                return true;
        }
        return false;
    };
    return !IsRefused(this, AnswerOnce(m_station, transfer.Trimmed(Admission), isPending, answer));
}

void frmProcessNotification::Pick(int row)
{
    m_transfer = row < 0 ? std::nullopt : std::optional(m_ui->mshflexnotification->Record(row));
    m_ui->cmdConfirm->setEnabled(m_transfer.has_value());
    m_ui->cmdOption_0->setEnabled(m_transfer.has_value());
}

// Over the details the list is closed, so that they stay those of the transfer that was picked; afterwards the
// nurse picks anew.
void frmProcessNotification::ShowDetails(bool on)
{
    m_ui->pctDetails->setVisible(on);
    m_ui->mshflexnotification->setEnabled(!on && m_ui->mshflexnotification->Count() > 0);
    m_ui->cmdConfirm->setEnabled(false);
    m_ui->cmdOption_0->setEnabled(false);
    if (!on)
        return m_ui->mshflexnotification->SetCurrentRow(-1);

    const std::pair<QLineEdit *, Column> fields[] = {
        {m_ui->txtInfo_0, PatientName}, {m_ui->txtInfo_1, HospitalNumber}, {m_ui->txtInfo_2, Admission},
        {m_ui->txtInfo_3, OldRoom},     {m_ui->txtInfo_4, OldStation},     {m_ui->txtInfo_5, NewRoom},
        {m_ui->txtInfo_6, NewStation},
    };
    for (const auto &[field, column] : fields)
        field->setText(m_transfer->Trimmed(column));
    m_ui->cmdSave_0->setFocus();
}

void frmProcessNotification::Revoke()
{
    const Row transfer = *m_transfer;
    const auto user = ConfirmActingUser(m_station, this, FindPatient(m_station, transfer.Trimmed(Admission)));
    if (!user)
        return;
    const auto revoke = [&] {
        if (MovesPatientItself(m_station))
            RevokeByRooms(m_station, TransferOf(transfer), user->id);
        else
            AnswerRoomTransfer(m_station, TransferOf(transfer), TransferAnswer::Revoke, user->id);
    };
    if (Ask(this, u"Are you sure you want to revoke this notification?"_s) && SaveAnswer(transfer, revoke))
        Tell(this, u"Successfully revoked the room transfer of "_s + transfer.Trimmed(PatientName));
    if (!Attempt([this] { Load(); }))
        reject();
}

void frmProcessNotification::Save()
{
    const Row transfer = *m_transfer;
    const auto user = ConfirmActingUser(m_station, this, FindPatient(m_station, transfer.Trimmed(Admission)));
    if (!user)
        return;
    if (MovesPatientItself(m_station))
        Tell(this,
             u"Please verify that the transfer time entered is correct. This is required for accurate patient's "
             "billing."_s,
             Icon::Information, u"MESSAGE"_s);
    if (!Ask(this, u"Are you sure you want to confirm this transfer?"_s))
        return;

    const auto confirm = [&] {
        if (MovesPatientItself(m_station))
            Move(m_station, transfer, user->id);
        else
            AnswerRoomTransfer(m_station, TransferOf(transfer), TransferAnswer::Confirm, user->id);
    };
    if (!SaveAnswer(transfer, confirm))
        return Load();
    Tell(this, u"Patient successfully transfered to "_s + transfer.Trimmed(NewRoom));
    accept();
}
