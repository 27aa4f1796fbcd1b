#include "frmProcessNotification.h"

#include "components/PatientSearch.h"
#include "dialogs/AskAbout.h"
#include "platform/database/Database.h"
#include "startup/ActingUser.h"
#include "ui_frmProcessNotification.h"

#include <QKeyEvent>

using namespace TransferColumn;

// True names for numbered controls
struct frmProcessNotification::Controls : Ui::frmProcessNotification {
    QPushButton *&revoke = cmdOption_0;
    QPushButton *&saveDetails = cmdSave_0;
};

frmProcessNotification::frmProcessNotification(Station &station, TransferSide side, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Controls>()), m_side(side)
{
    m_ui->setupUi(this);
    setWindowTitle(side == TransferSide::FromOtherStations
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
    m_ui->mshflexnotification->SetNameColumn(PatientName, Admission);
    m_ui->cmdConfirm->setVisible(side == TransferSide::FromOtherStations);

    On(m_ui->mshflexnotification, &ListGrid::CurrentChanged, [this](int row) { Pick(row); });
    On(m_ui->cmdConfirm, &QPushButton::clicked, [this] { ShowDetails(true); });
    On(m_ui->revoke, &QPushButton::clicked, [this] { Revoke(); });
    SetButtons(m_ui->cmdConfirm, m_ui->cmdOption_1);
    On(m_ui->saveDetails, &QPushButton::clicked, [this] { Save(); });
    On(m_ui->cmdSave_1, &QPushButton::clicked, [this] { ShowDetails(false); });
    Load();
}

frmProcessNotification::~frmProcessNotification() = default;

void frmProcessNotification::Load()
{
    m_ui->dtpTime->Propose(m_station.database.Now().time());
    m_ui->mshflexnotification->Load([this] { return ReadPendingTransfers(m_station, m_side); });
    ShowDetails(false);
}

void frmProcessNotification::Pick(int row)
{
    m_transfer = row < 0 ? std::nullopt : std::optional(m_ui->mshflexnotification->Record(row));
    m_ui->cmdConfirm->setEnabled(m_transfer.has_value());
    m_ui->revoke->setEnabled(m_transfer.has_value());
    m_ui->saveDetails->setEnabled(m_transfer.has_value());    // it may keep the focus after the details have closed
}

// While the details are shown the list is disabled, so that they stay those of the transfer that was picked. When they
// close, none is picked any more.
void frmProcessNotification::ShowDetails(bool on)
{
    m_ui->pctDetails->setVisible(on);
    m_ui->mshflexnotification->setEnabled(!on && m_ui->mshflexnotification->Count() > 0);
    m_ui->cmdConfirm->setEnabled(false);
    m_ui->revoke->setEnabled(false);
    ForgetEntries();
    if (!on) {
        m_ui->mshflexnotification->SetCurrentRow(-1);
        return m_ui->mshflexnotification->setFocus();
    }

    const std::pair<QLineEdit *, int> fields[] = {
        {m_ui->txtInfo_0, PatientName}, {m_ui->txtInfo_1, HospitalNumber}, {m_ui->txtInfo_2, Admission},
        {m_ui->txtInfo_3, OldRoom},     {m_ui->txtInfo_4, OldStation},     {m_ui->txtInfo_5, NewRoom},
        {m_ui->txtInfo_6, NewStation},
    };
    for (const auto &[field, column] : fields)
        field->setText(m_transfer->Trimmed(column));
    m_ui->saveDetails->setFocus();
}

void frmProcessNotification::keyPressEvent(QKeyEvent *event)
{
    if (event->key() == Qt::Key_Escape && m_ui->pctDetails->isVisible())
        ShowDetails(false);
    else
        Window::keyPressEvent(event);
}

void frmProcessNotification::Revoke()
{
    const Row transfer = *m_transfer;
    const auto user = ConfirmActingUser(m_station, this, FindPatient(m_station, transfer.Trimmed(Admission)));
    if (!user)
        return;
    if (AskAbout(this, transfer.Text(PatientName), transfer.Text(Admission),
                 u"Are you sure you want to revoke this notification?"_s)
        && !TellIfRefused(this, RevokeTransfer(m_station, m_side, transfer, user->id)))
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
    if (!AskAbout(this, transfer.Text(PatientName), transfer.Text(Admission),
                  u"Are you sure you want to confirm this transfer?"_s))
        return ShowDetails(false);    // it may be the wrong patient, and she types the right one's name

    if (TellIfRefused(this, ConfirmTransfer(m_station, transfer, user->id)))
        return Load();
    Tell(this, u"Patient successfully transfered to "_s + transfer.Trimmed(NewRoom));
    accept();
}
