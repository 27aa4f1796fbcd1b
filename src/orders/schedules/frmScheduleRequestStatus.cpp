#include "frmScheduleRequestStatus.h"

#include "Operations.h"
#include "components/PatientSearch.h"
#include "dialogs/AskAbout.h"
#include "platform/look/Theme.h"
#include "startup/ActingUser.h"

#include <QPushButton>

namespace {

constexpr QColor confirmed(0, 0, 192);

}

frmScheduleRequestStatus::frmScheduleRequestStatus(Station &station, QWidget *parent)
    : ListWindow(station, parent, u"List of OR Schedule Requests"_s, u"No schedule requests"_s)
{
    List().SetColumns({{ORColumn::PatientName, u"Patient name"_s},
                       {ORColumn::Procedure, u"Procedure"_s, ColumnStyle::Wrapped},
                       {ORColumn::Surgeon, u"Surgeon"_s},
                       {ORColumn::Anesthesiologist, u"Anesthesiologist"_s},
                       {ORColumn::Schedule, u"Schedule Date/Time"_s},
                       {ORColumn::Admission, u"Adm. #"_s},
                       {ORColumn::Code, u"Code"_s},
                       {ORColumn::Status, u"Status"_s},
                       {ORColumn::Number, u"No."_s}});
    List().SetStartRow(ListGrid::StartRow::None);
    List().SetNameColumn(ORColumn::PatientName, ORColumn::Admission);
    m_revoke = AddButton(u"cmdPending_1"_s, u"&Revoke"_s, [this] { Revoke(); });
    On(&List(), &ListGrid::CurrentChanged, [this](int row) { ShowPosition(row); });
    Load();
}

Result frmScheduleRequestStatus::Read()
{
    return ListOperationRequests(m_station);
}

void frmScheduleRequestStatus::Paint(int row, const Row &request)
{
    if (const ORState state = StateOfOperationRequest(request); state != ORState::Open)
        List().SetRowColor(row, state == ORState::Confirmed ? confirmed : Color::Danger);
}

void frmScheduleRequestStatus::ShowPosition(int row)
{
    m_revoke->setEnabled(row >= 0);
    SetNote(row < 0 ? u"Click on the item to select request."_s
                    : u"Rec. No. %1  out of  %2"_s.arg(row + 1).arg(Count()));
}

// The question names the operation and its moment, since the patient may have two: to move one to another day, the
// nurse books the new one before she revokes the old
void frmScheduleRequestStatus::Revoke()
{
    const auto request = Selected();
    if (!request || TellIfRefused(this, CheckOperationRequestOpen(*request))
        || !AskAbout(this, request->Text(ORColumn::PatientName), request->Text(ORColumn::Admission),
                     u"Are you sure to revoke  this request?\n\n%1\n%2"_s.arg(request->Trimmed(ORColumn::Procedure),
                                                                              request->Trimmed(ORColumn::Schedule))))
        return;
    const auto user = ConfirmActingUser(m_station, this, FindPatient(m_station, request->Trimmed(ORColumn::Admission)));
    if (!user)
        return;
    if (!TellIfRefused(this, RevokeOperationRequest(m_station, *request, user->id)))
        Tell(this, u"OR Schedule request successfully revoked."_s, Icon::Warning);
    Load();
}
