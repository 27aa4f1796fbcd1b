#include "frmRevokedRequests.h"

#include "Notices.h"
#include "components/PatientSearch.h"
#include "platform/messages/Messages.h"
#include "startup/ActingUser.h"

namespace {

constexpr QColor acknowledged(128, 255, 128);

enum Column {
    RequestNumber,
    LastName,
    FirstName,
    MiddleName,
    Room,
    Exam,
    Revoked,
    RevokedBy,
    Remarks,
    Admission,
    Acknowledged,
    AcknowledgedBy,
    State
};

bool IsAcknowledged(const Row &request)
{
    return request.Trimmed(State) == u"A";
}

}

frmRevokedRequests::frmRevokedRequests(Station &station, QWidget *parent)
    : ListWindow(station, parent, u"Revoked Requests Monitoring"_s, u"No request was revoked"_s)
{
    // The columns have the titles that the hospital gives them: it may deliver them in another order, except for the
    // request number and the state.
    List().SetColumns({{LastName},
                       {FirstName},
                       {MiddleName},
                       {Room},
                       {Exam, {}, ColumnStyle::Rest},
                       {Revoked},
                       {RevokedBy},
                       {Remarks, {}, ColumnStyle::Wrapped},
                       {Admission},
                       {Acknowledged},
                       {AcknowledgedBy},
                       FurtherColumns(State + 1)});
    List().SetKey(RequestNumber);
    List().SetNameColumn(LastName, Admission);
    SetNote(station.settings.NurseNotifyRevokedNote);
    AddLegend(u"Acknowledged"_s, acknowledged);
    AddButton(u"cmdAcknowledge"_s, u"&Acknowledge"_s, [this] { Acknowledge(); });
    Attempt([this] { Load(); });
}

Result frmRevokedRequests::Read()
{
    return GetRevokedRequests(m_station);
}

void frmRevokedRequests::Paint(int row, const Row &request)
{
    if (IsAcknowledged(request))
        List().SetRowBackground(row, acknowledged);
}

void frmRevokedRequests::Acknowledge()
{
    const auto request = Selected();
    if (!request || request->Trimmed(RequestNumber).isEmpty())
        return Tell(this, u"Please select revoked request to acknowledge."_s);
    const QString alreadyDone = u"This revoked request was previously acknowledged."_s;
    if (IsAcknowledged(*request))
        return Tell(this, alreadyDone);
    const QString admission = request->Trimmed(Admission);
    const auto user = ConfirmActingUser(m_station, this, FindPatient(m_station, admission));
    if (!user)
        return;

    const bool isFirst = AcknowledgeRevokedRequest(m_station, admission, request->Value(RequestNumber), user->id);
    Tell(this, isFirst ? u"You have successfully acknowledged the revoked request."_s : alreadyDone);
    Load();
}
