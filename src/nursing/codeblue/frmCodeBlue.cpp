#include "frmCodeBlue.h"

#include "data/RoomStation.h"
#include "frmAddCodeBlue.h"
#include "platform/messages/Messages.h"
#include "platform/text/Formats.h"
#include "startup/ActingUser.h"
#include "ui_frmCodeBlue.h"
#include "window/RecordDeletion.h"
#include "window/Report.h"
#include "window/ReportPatient.h"

#include <QKeyEvent>

frmCodeBlue::frmCodeBlue(Station &station, const Patient &patient, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmCodeBlue>()), m_patient(patient),
      m_entry(station, patient, CodeBlueEntry::LogNewEvent::Yes, this)
{
    m_ui->setupUi(this);
    NamePatient(patient);
    m_ui->txtPname->setText(patient.name);
    m_ui->txtPhysician->setText(patient.attendingDoctor1.CompleteName);
    m_ui->txtStationID->setText(GetRoomStation(station, patient.room));
    m_ui->txtRoomID->setText(patient.room);
    m_ui->txtHospNo->setText(patient.hospitalNumber);
    m_ui->txtIDNo->setText(patient.admission);
    m_ui->grdCodeBlue->SetColumns({{u"Station", u"STATION"_s},
                                   {u"Room", u"ROOM"_s},
                                   {u"Attended", u"DATE/TIME"_s},
                                   {u"Remarks", u"REMARKS"_s, ColumnStyle::Wrapped},
                                   {u"EnteredBy", u"ENTERED BY"_s},
                                   {u"Entered", u"DATE ENTERED"_s},
                                   ShownIf(false, {u"Sequence"})});
    m_ui->grdCodeBlue->SetKey(u"Sequence");
    m_ui->grdCodeBlue->SetEmptyText(u"No code blue is logged for this admission"_s);

    On(m_ui->cmdNew, &QPushButton::clicked,
       [this] { Enter({.station = m_ui->txtStationID->text(), .room = m_patient.room}); });
    On(m_ui->cmdEdit, &QPushButton::clicked, [this] { Edit(); });
    On(m_ui->cmdDelete, &QPushButton::clicked, [this] { Delete(); });
    On(m_ui->cmdPrint, &QPushButton::clicked, [this] { Print(); });
    On(m_ui->cmdCancel, &QPushButton::clicked, [this] { ClosePanel(); });
    On(m_ui->cmdSave, &QPushButton::clicked, [this] {
        m_entry.Save({}, [this] {
            ClosePanel();
            ShowSaved();
        });
    });
    SetButtons(m_ui->cmdNew, m_ui->cmdClose);
    LoadLogs();
}

frmCodeBlue::~frmCodeBlue() = default;

void frmCodeBlue::LoadLogs()
{
    m_ui->grdCodeBlue->Load([this] { return LoadCodeBlueLogs(m_station, m_patient.admission); },
                            [](const CodeBlueEvent &event) -> QVariantList {
                                return {event.station, event.room,      DateTimeText(event.attended),
                                        event.remarks, event.enteredBy, DateTimeText(event.entered),
                                        event.sequence};
                            });
}

// Reads the list again and marks the event that was just saved, so that Edit and Delete mean it. A new one has the
// highest number, and may stand anywhere, since the list goes by the time of the event.
void frmCodeBlue::ShowSaved()
{
    ListGrid &list = *m_ui->grdCodeBlue;
    const bool isNew = list.CurrentRow() < 0;
    LoadLogs();
    if (!isNew)
        return;
    const auto numberIn = [&list](int row) { return list.Item<CodeBlueEvent>(row).sequence.toInt(); };
    int newest = 0;
    for (int row = 1; row < list.Count(); ++row) {
        if (numberIn(row) >= numberIn(newest))
            newest = row;
    }
    list.SetCurrentRow(newest);
}

std::optional<CodeBlueEvent> frmCodeBlue::Selected() const
{
    const int row = m_ui->grdCodeBlue->CurrentRow();
    if (row < 0)
        return std::nullopt;
    const auto event = m_ui->grdCodeBlue->Item<CodeBlueEvent>(row);
    return event.sequence.isEmpty() ? std::nullopt : std::optional(event);
}

void frmCodeBlue::Enter(const CodeBlueEvent &event)
{
    if (event.sequence.isEmpty())
        m_ui->grdCodeBlue->SetCurrentRow(-1);    // which tells ShowSaved that the event is new
    if (m_station.settings.ShowRadioButtonCodeBlueLogs) {
        if (OpenWindow<frmAddCodeBlue>(m_patient, event) == Accepted)
            ShowSaved();
        return;
    }
    m_entry.Begin({m_ui->dtpDate, m_ui->dtpTime, m_ui->txtRemarks}, event);
    m_ui->lblCaption->setText(event.sequence.isEmpty() ? u"NEW ENTRY"_s : u"EDIT ENTRY"_s);
    m_ui->pctEntry->show();
    m_ui->dtpDate->setFocus();
    EnableBrowsing(false);
}

void frmCodeBlue::ClosePanel()
{
    EnableBrowsing(true);
    m_ui->grdCodeBlue->setFocus();
    m_ui->pctEntry->hide();
    ForgetEntries();
}

void frmCodeBlue::EnableBrowsing(bool on)
{
    for (QWidget *widget :
         QWidgetList{m_ui->grdCodeBlue, m_ui->cmdNew, m_ui->cmdEdit, m_ui->cmdDelete, m_ui->cmdPrint, m_ui->cmdClose})
        widget->setEnabled(on);
}

void frmCodeBlue::keyPressEvent(QKeyEvent *event)
{
    if (event->key() != Qt::Key_Escape || !m_ui->pctEntry->isVisible())
        Window::keyPressEvent(event);
    else if (ConfirmDropEntries())
        ClosePanel();
}

void frmCodeBlue::Edit()
{
    if (const auto event = Selected())
        Enter(*event);
    else
        Tell(this, u"Sorry, no record selected for editing."_s);
}

void frmCodeBlue::Delete()
{
    const auto event = Selected();
    if (!event)
        return Tell(this, u"Sorry, no record selected for deletion."_s);
    if (!Ask(this,
             u"Are you sure to delete this code blue history?\n\n%1\n%2"_s.arg(DateTimeText(event->attended),
                                                                               event->remarks.simplified().left(400)),
             Answer::No))
        return;
    const auto user = ConfirmActingUser(m_station, this, m_patient);
    if (!user)
        return;
    const RecordDeletion<CodeBlueEvent> deletion{
        .admission = m_patient.admission,
        .fields = CodeBlueFields(),
        .shown = *event,
        .find = [&] { return FindCodeBlue(m_station, m_patient.admission, event->sequence); },
        .erase
        = [&](const CodeBlueEvent &stored) { DeleteCodeBlue(m_station, m_patient.admission, stored, user->id); }};
    DeleteRecord(m_station, this, deletion, [this] {
        Tell(this, u"Successfully deleted record."_s);
        LoadLogs();
    });
}

void frmCodeBlue::Print()
{
    Report report
        = CodeBlueReport({{m_patient.name, m_patient.admission, LoadCodeBlueLogs(m_station, m_patient.admission)}});
    AddPatient(report, m_patient);
    ShowReport(m_station, this, report, u"Code Blue History"_s, {.showsOutline = true});
}
