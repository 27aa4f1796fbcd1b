#include "frmHomeMeds.h"

#include "HomeMeds.h"
#include "PharmacyGates.h"
#include "SendRequests.h"
#include "data/Account.h"
#include "data/Requests.h"
#include "dialogs/BeginSave.h"
#include "orders/frmRequestingDoctor.h"
#include "ui_frmHomeMeds.h"
#include "window/AfterSave.h"
#include "window/KeyFilters.h"

namespace {

enum Column { Department, Item, Description, Quantity, Amount, Status, Request };

}

frmHomeMeds::frmHomeMeds(Station &station, const Patient &patient, QWidget *parent)
    : EntryWindow(station, patient, HomeMedsProfile(station.settings), false, parent),
      m_ui(std::make_unique<Ui::frmHomeMeds>())
{
    m_ui->setupUi(AddPanel());
    setWindowTitle(u"Take Home Meds Request Entry"_s);
    resize(width(), height() + 80);
    IgnoreApostrophes(this);

    ListGrid *list = m_ui->mshflexList;
    list->SetColumns({{Department, u"Dept."_s},
                      {Item, u"Item. #"_s},
                      {Description, u"Item Description"_s, ColumnStyle::Rest},
                      {Quantity, u"QTY"_s, ColumnStyle::Number},
                      ShownIf(station.settings.IsShowAmount, {Amount, u"Amount"_s, ColumnStyle::Amount}),
                      {Status, u"ChargeSlip #"_s},
                      {Request, u"Request #"_s}});
    list->SetEmptyText(u"No take-home medicine was requested"_s);
    list->SetKey(Request);
    list->SetStartRow(ListGrid::StartRow::None);
    On(list, &ListGrid::CurrentChanged, [this](int row) { m_ui->cmdOption->setEnabled(row >= 0); });
    On(list, &ListGrid::Chosen, [this] { Revoke(); });
    On(m_ui->cmdOption, &QPushButton::clicked, [this] { Revoke(); });
    On(m_ui->Command1, &QPushButton::clicked, [this] { LoadRequestList(); });
    LoadRequestList();
}

frmHomeMeds::~frmHomeMeds() = default;

void frmHomeMeds::LoadRequestList()
{
    m_ui->mshflexList->Load(
        [this] { return ListHomeMeds(m_station, m_patient); },
        [](const HomeMed &line) {
            return QVariantList{
                line.department, line.item,   line.description, line.quantity, QVariant::fromValue(line.amount),
                line.status,     line.request};
        });
}

void frmHomeMeds::Save()
{
    if (!PassGate(m_station, this, m_patient, HomeMedsSaveGate()))
        return;
    const QList<RequestLine> lines = Entry().LinesToSend();
    if (lines.isEmpty())
        return;
    const auto user = ConfirmOrGiveUp(
        m_station, this, u"Entered request(s) will not be save. \nDo you want to save and send the request(s)?"_s,
        m_patient);
    if (!user)
        return;
    const auto doctor = AskRequestingDoctor(m_station, m_patient, this);
    if (!doctor)
        return;

    m_posting.Post(
        [&] {
            BeginSave(m_station, m_patient, {.gates = {HomeMedsSaveGate()}, .dependsOnStation = true});
            return SendHomeMeds(m_station, m_patient, lines, *doctor, user->id);
        },
        [this] {
            Entry().Clear();
            LoadRequestList();
        });
}

void frmHomeMeds::Revoke()
{
    const int row = m_ui->mshflexList->CurrentRow();
    if (row < 0)
        return;
    const auto medicine = m_ui->mshflexList->Item<HomeMed>(row);
    if (TellIfRefused(this, CheckAccountOpen(m_station, m_patient.admission)))
        return;
    if (medicine.IsRevoked())
        return Tell(this, u"You can only revoke pending requests."_s);
    if (medicine.request.isEmpty())
        return Tell(this, u"This line has no request number and cannot be revoked here."_s);
    if (!Attempt([&] { ConfirmAndRevoke(medicine); }))
        LoadRequestList();
}

void frmHomeMeds::ConfirmAndRevoke(const HomeMed &medicine)
{
    if (const auto refusal = IsRequestRevokeBlocked(m_station, medicine.request))
        throw Refused(*refusal);
    if (!Ask(this, u"Are you sure you want to revoke this request?\n\n"_s + medicine.description, Icon::Question, {}))
        return;
    const auto user = ConfirmOrGiveUp(
        m_station, this, u"Request was not revoked. \nDo you want to revoke the request?"_s, m_patient, AskReason::Yes);
    if (!user)
        return;
    RevokeHomeMed(m_station, m_patient, medicine.request, user->id);
    AfterRemoval(
        m_station, this,
        [this] {
            Entry().TakeKeys();
            LoadRequestList();
        },
        u"The request was revoked."_s);
}
