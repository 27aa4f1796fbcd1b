#include "frmNotificationOfRoomTransfer.h"

#include "PendingTransfers.h"
#include "components/PatientSearch.h"
#include "dialogs/AskAbout.h"
#include "startup/ActingUser.h"
#include "window/AfterSave.h"

#include <QPushButton>

frmNotificationOfRoomTransfer::frmNotificationOfRoomTransfer(Station &station, QWidget *parent)
    : ListWindow(station, parent, u"List of Requests Entered of Notifications for Room Transfer"_s,
                 u"No room transfer waits for an answer"_s)
{
    List().SetColumns({{u"Patient", u"Patient Name"_s, ColumnStyle::Rest},
                       {u"HospNum", u"Hosp. No."_s},
                       {u"IdNum", u"Adm. No."_s},
                       {u"Requestdate", u"Request Date/Time"_s},
                       {u"From Room", u"From Room#"_s},
                       {u"To Room", u"To Room#"_s},
                       {u"Room Rate", u"Room Rate"_s, ColumnStyle::Amount}});
    List().SetStartRow(ListGrid::StartRow::None);
    List().SetNameColumn(u"Patient", u"IdNum");
    findChild<QPushButton *>(u"cmdClose"_s)->setText(u"Exit"_s);
    AddRowButton(u"cmdOption_0"_s, u"Revoke Request"_s, [this](const Row &sent) { Revoke(sent); });
    Load();
}

Result frmNotificationOfRoomTransfer::Read()
{
    return ReadSentTransfers(m_station);
}

void frmNotificationOfRoomTransfer::Revoke(const Row &sent)
{
    if (AskAbout(this, sent.Text(u"Patient"), sent.Text(u"IdNum"),
                 u"Are you sure you want to revoke this notification?"_s)) {
        const auto user = ConfirmActingUser(m_station, this, FindPatient(m_station, sent.Trimmed(u"IdNum")));
        if (user && !TellIfRefused(this, RevokeSentTransfer(m_station, sent, user->id)))
            return AfterSave(
                m_station, this, [this] { Load(); }, u"The room transfer was revoked."_s);
    }
    if (!Attempt([this] { Load(); }))
        reject();
}
