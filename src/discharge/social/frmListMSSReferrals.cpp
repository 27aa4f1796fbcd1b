#include "frmListMSSReferrals.h"

#include "Referrals.h"
#include "components/PatientSearch.h"
#include "frmMSSReferral.h"
#include "platform/look/Theme.h"
#include "platform/messages/Messages.h"
#include "startup/ActingUser.h"
#include "window/AfterSave.h"

#include <QPushButton>

using namespace ReferralColumn;

namespace {

struct StatusLook {
    ReferralStatus status;
    QString legend;
    QColor color;
};

const QList<StatusLook> looks{{ReferralStatus::Pending, u"Pending"_s, Color::Ground},
                              {ReferralStatus::IncludeToBill, u"Include To Bill"_s, QColor(128, 255, 128)},
                              {ReferralStatus::CashBasis, u"Cash-basis"_s, QColor(192, 192, 255)},
                              {ReferralStatus::Disapproved, u"Disapproved"_s, QColor(255, 128, 128)},
                              {ReferralStatus::Revoked, u"Revoked"_s, QColor(255, 192, 128)}};

}

frmListMSSReferrals::frmListMSSReferrals(Station &station, QWidget *parent)
    : ListWindow(station, parent, u"List of MSS Referrals (Currently Admitted)"_s, u"No patient was referred"_s)
{
    List().SetColumns({{Admission, u"Admission No."_s},
                       {Name, u"Patient"_s},
                       {Date, u"Referral Date"_s},
                       {ReferredBy, u"Referred By"_s},
                       {Status, u"Status"_s},
                       {Remarks, u"MSS Remarks"_s, ColumnStyle::Wrapped}});
    List().SetStartRow(ListGrid::StartRow::None);
    List().SetNameColumn(Name, Admission);
    for (const StatusLook &look : looks)
        AddLegend(look.legend, look.color);
    QPushButton *print = AddButton(u"cmdPending_0"_s, u"&Print"_s, [this] { PrintReferral(Selected().value()); });
    QPushButton *revoke = AddButton(u"cmdPending_1"_s, u"Re&voke"_s, [this] { Revoke(Selected().value()); });
    On(&List(), &ListGrid::CurrentChanged, [this, print, revoke](int row) {
        const ReferralStatus status = row < 0 ? ReferralStatus::Unknown : StatusOf(List().Record(row));
        print->setEnabled(status == ReferralStatus::IncludeToBill || status == ReferralStatus::CashBasis);
        revoke->setEnabled(status == ReferralStatus::Pending);
    });
    On(&List(), &ListGrid::Chosen, [this](int row) { View(List().Record(row)); });
    Attempt([this] { Load(); });
}

Result frmListMSSReferrals::Read()
{
    return GetReferrals(m_station);
}

void frmListMSSReferrals::Paint(int row, const Row &referral)
{
    for (const StatusLook &look : looks) {
        if (look.status == StatusOf(referral))
            List().SetRowBackground(row, look.color);
    }
}

void frmListMSSReferrals::View(const Row &referral)
{
    OpenWindow<frmMSSReferral>(RequirePatient(m_station, referral.Trimmed(Admission)), referral.Trimmed(Number));
}

void frmListMSSReferrals::PrintReferral(const Row &referral)
{
    ShowReport(m_station, this, ReferralReport(m_station, referral), u"Referral to Medical Team"_s);
}

void frmListMSSReferrals::Revoke(const Row &referral)
{
    const auto user
        = ConfirmActingUser(m_station, this, FindPatient(m_station, referral.Trimmed(Admission)), AskReason::Yes);
    if (!user)
        return;
    if (RevokeReferral(m_station, referral, user->id))
        return AfterSave(
            m_station, this, [this] { Load(); }, u"The referral was revoked."_s);
    Tell(this, u"This referral is no longer pending, so it was not revoked."_s);
    Load();
}
