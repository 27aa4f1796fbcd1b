#include "frmPendingReturnedItems.h"

#include "CreditMemo.h"
#include "PatientFacts.h"
#include "platform/look/Theme.h"
#include "startup/ActingUser.h"
#include "window/AfterSave.h"

#include <QBoxLayout>

frmPendingReturnedItems::frmPendingReturnedItems(Station &station, const Patient &patient, QWidget *parent)
    : ListWindow(station, parent, u"Pending Requests for Returned Items"_s, u"No return was requested"_s),
      m_patient(patient)
{
    auto *facts = new PatientFacts(this);
    facts->Show(station, patient);
    static_cast<QBoxLayout *>(layout())->insertWidget(0, facts);
    NamePatient(patient);
    SetNote(u"List of Pending Requests"_s);
    List().SetColumns({{RequestColumn::Requested, u"Date/Time Requested"_s},
                       {RequestColumn::Slip, u"Ref. No."_s},
                       {RequestColumn::Code, u"Code"_s},
                       {RequestColumn::Description, u"Description"_s, ColumnStyle::Rest},
                       {RequestColumn::Quantity, u"Qty"_s, ColumnStyle::Number},
                       {RequestColumn::Amount, u"Net Amount"_s, ColumnStyle::Amount},
                       {RequestColumn::Status, u"Status"_s},
                       {RequestColumn::CreditMemo, u"Credit Memo"_s}});
    List().SetStartRow(ListGrid::StartRow::None);    // or Revoke would take an item that the nurse has not chosen
    AddButton(u"cmdRevoke"_s, u"&Revoke"_s, [this] { Revoke(); });
    Attempt([this] { Load(); });
}

Result frmPendingReturnedItems::Read()
{
    return LoadPendingReturns(m_station, m_patient.admission);
}

void frmPendingReturnedItems::Paint(int row, const Row &request)
{
    if (!IsPendingReturn(request))
        List().SetRowColor(row, Color::Danger);
}

void frmPendingReturnedItems::Revoke()
{
    const QString notPending = u"Sorry, you can't revoke this item. It's no longer pending."_s;
    const auto request = Selected();
    if (!request || request->Trimmed(RequestColumn::Slip).isEmpty())
        return Tell(this, u"Please select item to revoke."_s);
    if (!IsPendingReturn(*request))
        return Tell(this, notPending);
    const auto user = ConfirmActingUser(m_station, this, m_patient, AskReason::Yes);
    if (!user)
        return;

    if (!RevokeReturnRequest(m_station, m_patient.admission, *request, user->id, user->reason)) {
        Tell(this, notPending);
        return Load();
    }
    const QString outcome = u"You have successfully revoked %1."_s.arg(request->Trimmed(RequestColumn::Description));
    Tell(this, outcome);
    AfterSave(
        m_station, this, [this] { Load(); }, outcome);
}
