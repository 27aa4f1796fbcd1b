#include "frmPTRequestEntry.h"

#include "PTRequests.h"
#include "data/DepartmentCodes.h"
#include "dialogs/BeginSave.h"
#include "orders/Departments.h"
#include "platform/look/Theme.h"
#include "platform/messages/Refusal.h"
#include "platform/text/Formats.h"
#include "startup/ActingUser.h"
#include "ui_frmPTRequestEntry.h"

namespace {

constexpr QColor processed(0x00, 0x7A, 0x1F);

}

frmPTRequestEntry::frmPTRequestEntry(Station &station, const Patient &patient, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmPTRequestEntry>()), m_patient(patient)
{
    m_ui->setupUi(this);
    NamePatient(patient);
    m_ui->txtPno->setText(patient.hospitalNumber);
    m_ui->txtAge->setText(patient.age);
    m_ui->txtDateAdmitted->setText(DateTimeText(patient.admitted));
    m_ui->txtDoctor1->setText(patient.admittingDoctor.CompleteName);
    m_ui->txtDoctor2->setText(patient.attendingDoctor1.CompleteName);
    m_ui->txtRequestingDoctor->SetUp(station,
                                     {.isChecked = true,
                                      .takesUnlisted = true,
                                      .unknownCode = u"Doctor code not exist."_s,
                                      .missingName = u"Please enter the name of the requesting doctor."_s});
    SetUpList();

    On(m_ui->Command1_0, &QPushButton::clicked, [this] { Save(); });
    On(m_ui->Command1_6, &QPushButton::clicked, [this] { Load(); });
    On(m_ui->cmdRevoke, &QPushButton::clicked, [this] { Revoke(); });
    SetButtons(m_ui->Command1_0, m_ui->Command1_2);
    Load();
}

frmPTRequestEntry::~frmPTRequestEntry() = default;

void frmPTRequestEntry::SetUpList()
{
    ListGrid &list = *m_ui->mshflexList;
    list.SetColumns({{PTColumn::Remarks, u"Remarks"_s, ColumnStyle::Wrapped},
                     {PTColumn::Doctor, u"Requesting MD"_s},
                     {PTColumn::Requested, u"Date Requested"_s},
                     {PTColumn::RequestedBy, u"Requested By"_s},
                     {PTColumn::Status, u"Status"_s},
                     {PTColumn::Processed, u"Process Date"_s},
                     {PTColumn::ProcessedBy, u"Processed By"_s},
                     {PTColumn::Revoked, u"Revoke Date"_s},
                     {PTColumn::RevokedBy, u"Revoked By"_s},
                     {PTColumn::Number, u"Request No."_s}});
    list.SetEmptyText(u"No Requests Entered"_s);
    list.SetStartRow(ListGrid::StartRow::None);
    On(&list, &ListGrid::Picked, [this](int row) { m_ui->cmdRevoke->setEnabled(row >= 0); });
    m_ui->fraLegend->SetEntries(
        {{.text = u"Processed"_s, .letters = processed}, {.text = u"Canceled"_s, .letters = Color::Danger}});
}

void frmPTRequestEntry::Load()
{
    ListGrid &list = *m_ui->mshflexList;
    m_ui->cmdRevoke->setEnabled(false);
    list.Load([this] { return LoadPTRequests(m_station, m_patient.admission); });
    for (int row = 0; row < list.Count(); ++row) {
        if (const PTState state = StateOfPTRequest(list.Record(row)); state != PTState::Pending)
            list.SetRowColor(row, state == PTState::Processed ? processed : Color::Danger);
    }
}

void frmPTRequestEntry::Save()
{
    if (!m_ui->txtRequestingDoctor->Resolve())
        return;
    const Doctor doctor = m_ui->txtRequestingDoctor->Value();
    const QString remarks = WithCrLf(m_ui->txtRemarks->toPlainText().trimmed());
    if (doctor.Code.isEmpty())
        throw RefusedEntry(m_ui->txtRequestingDoctor, {u"Please provide requesting doctor."_s});
    if (remarks.isEmpty())
        throw RefusedEntry(m_ui->txtRemarks, {u"Please provide remarks written by requesting doctor."_s});
    const auto user = ConfirmActingUser(m_station, this, m_patient);
    if (!user)
        return Load();
    m_posting.Post(
        [&] {
            BeginSave(m_station, m_patient, {.gates = {FindDepartment(Dept::PhysicalTherapy).gate}});
            return SavePTRequest(m_station, m_patient.admission, doctor, remarks, user->id);
        },
        [this] {
            m_ui->txtRequestingDoctor->SetValue({});
            m_ui->txtRemarks->clear();
            m_ui->txtRequestingDoctor->setFocus();
            Tell(this, u"PT request successfully saved."_s);
            Load();
        });
}

void frmPTRequestEntry::Revoke()
{
    const auto request = m_ui->mshflexList->Selected();
    if (request && TellIfRefused(this, CheckPTRequestOpen(*request)))
        return;
    const QString number = request ? request->Trimmed(PTColumn::Number) : QString();
    if (number.isEmpty())
        return Tell(this, u"Please select item to cancel."_s);
    const auto user = ConfirmActingUser(m_station, this, m_patient);
    if (!user)
        return;
    if (!TellIfRefused(this, CancelPTRequest(m_station, m_patient.admission, number, user->id)))
        Tell(this, u"Item was successfully canceled."_s);
    Load();
}

void frmPTRequestEntry::Close()
{
    if (AskToLeave(u"Are you sure to close Rehabilitation Medicine request entry?"_s))
        reject();
}
