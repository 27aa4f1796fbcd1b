#include "frmLevelCare.h"

#include "data/Locks.h"
#include "data/StationLog.h"
#include "platform/boxes/MomentBoxes.h"
#include "platform/database/Database.h"
#include "platform/messages/Refusal.h"
#include "platform/text/Formats.h"
#include "startup/ActingUser.h"
#include "ui_frmLevelCare.h"
#include "window/RecordDeletion.h"

frmLevelCare::frmLevelCare(Station &station, const Patient &patient, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmLevelCare>()), m_patient(patient),
      m_shifts(NurseShifts(station))
{
    m_ui->setupUi(this);
    NamePatient(patient);
    int level = 0;
    for (QRadioButton *option : {m_ui->optLevel_0, m_ui->optLevel_1, m_ui->optLevel_2, m_ui->optLevel_3}) {
        m_levels.addButton(option, ++level);
        QPixmap sample(option->iconSize());
        sample.fill(LevelColor(level));
        option->setIcon(sample);
    }
    m_ui->grdLOC->SetColumns({{ColumnKey::Marker, {}, ColumnStyle::Mark},
                              {LevelColumn::Date, u"Date"_s},
                              {LevelColumn::Shift, u"Shift"_s},
                              {LevelColumn::Level, u"Level"_s},
                              {LevelColumn::Nurse, u"Nurse"_s, ColumnStyle::Rest},
                              {LevelColumn::Stamp, u"Transdate"_s}});
    m_ui->grdLOC->SetStartRow(ListGrid::StartRow::Last);
    m_ui->grdLOC->SetEmptyText(u"No level of care was entered yet"_s);

    On(&m_levels, &QButtonGroup::idToggled, [this](int chosen, bool isOn) {
        if (isOn)
            m_clicks += u";Click Level %1"_s.arg(chosen);
    });
    On(m_ui->cmdSave, &QPushButton::clicked, [this] { Save(); });
    On(m_ui->cmdEdit, &QPushButton::clicked, [this] { m_isEditing ? CancelEdit() : Edit(); });
    On(m_ui->cmdDelete, &QPushButton::clicked, [this] { Delete(); });
    On(m_ui->cmdPrint, &QPushButton::clicked, [this] {
        if (m_ui->grdLOC->Count() == 0)
            Tell(this, u"No record to print."_s);
    });
    SetButtons(m_ui->cmdSave, m_ui->Close);
    m_day = new MomentBoxes(station.database, m_ui->dtpTransdate);
    m_day->SetEarliest(patient.FirstRecordDay());
    m_ui->dtpTransdate->SetLatest([this] { return m_station.database.Now().date().addDays(1); });    // the next shift's
    m_ui->cboShift->addItems(m_shifts);
    for (const auto chosen : {&QComboBox::activated, &QComboBox::currentIndexChanged})
        On(m_ui->cboShift, chosen, [this] { m_day->StandStill(); });
    On(m_ui->dtpTransdate, &DateEdit::dateChanged, [this](const QDate &day) {
        if (day != m_running.day && m_ui->cboShift->currentText() == m_running.shift)
            m_ui->cboShift->setCurrentIndex(-1);    // the nurse has to choose the shift of that day
    });
    m_day->SetProposal([this](const QDateTime &now) { return ProposeShift(now); });
    LoadLevelHistory();
    m_day->ProposeNow();
}

frmLevelCare::~frmLevelCare() = default;

// Chooses the proposed shift and returns its day: each minute anew, until the nurse changes either. Where that shift
// has just ended and its level is entered already, the next one is chosen.
QDateTime frmLevelCare::ProposeShift(const QDateTime &now)
{
    const QSignalBlocker blocker(m_ui->cboShift);    // the nurse has not chosen it herself
    m_running = ProposedShiftOfDay(m_shifts, now);
    if (HoursOf(m_running.shift).end == now.time().hour() && RowOf({m_running.day, m_running.shift}) >= 0)
        m_running = ProposedShiftOfDay(m_shifts, now.addSecs(60 * 60));
    m_ui->cboShift->setCurrentText(m_running.shift);
    return m_running.day.startOfDay();
}

void frmLevelCare::LoadLevelHistory()
{
    m_ui->grdLOC->Load([this] { return LoadLevels(m_station, m_patient.admission); });
    for (int row = 0; row < m_ui->grdLOC->Count(); ++row)
        m_ui->grdLOC->SetCellColor(row, ColumnKey::Marker, LevelColor(Listed(row).level));
}

LevelEntry frmLevelCare::Listed(int row) const
{
    if (row < 0)
        return {};
    const Row record = m_ui->grdLOC->Record(row);
    return {record.Moment(LevelColumn::Date).date(), record.Text(LevelColumn::Shift),
            record.Integer(LevelColumn::Level)};
}

// Of the same date and shift; -1 without one
int frmLevelCare::RowOf(const LevelEntry &entry) const
{
    int row = m_ui->grdLOC->Count() - 1;
    while (row >= 0
           && (Listed(row).date != entry.date || Listed(row).shift.compare(entry.shift, Qt::CaseInsensitive) != 0))
        --row;
    return row;
}

// Begins or ends the correction of a listed entry. Either way no level is chosen afterwards.
void frmLevelCare::SetEditing(bool on)
{
    m_isEditing = on;
    m_ui->frmNewEntry->setTitle(on ? u"Edit Entry"_s : u"New Entry"_s);
    m_ui->cmdEdit->setText(on ? u"Cancel"_s : u"&Edit"_s);
    for (QWidget *widget :
         QWidgetList{m_ui->grdLOC, m_ui->dtpTransdate, m_ui->cboShift, m_ui->cmdDelete, m_ui->cmdPrint})
        widget->setEnabled(!on);
    m_levels.setExclusive(false);
    for (QAbstractButton *option : m_levels.buttons())
        option->setChecked(false);
    m_levels.setExclusive(true);
}

// Refuses a day that was only proposed, and may not be that of the shift which the nurse has chosen. Before 6 AM
// yesterday is proposed, for the night, and she may enter the morning shift ahead. In the morning today is proposed,
// and she may still enter the night that has just ended: under today it would count as the coming night's, and hold all
// day.
void frmLevelCare::RequireDayOfShift(const LevelEntry &entry)
{
    const QDateTime now = m_station.database.Now();
    const ShiftHours hours = HoursOf(entry.shift);
    const bool isOfToday = hours.begin < 12 && entry.date < now.date();
    const bool hasJustEnded = hours.begin >= 18 && hours.end == HoursOf(m_running.shift).begin;
    const bool isOfYesterday = hasJustEnded && entry.date == now.date() && now.time() < QTime(14, 0);
    if (!m_isEditing && !m_day->IsChanged() && (isOfToday || isOfYesterday))
        throw RefusedEntry(m_ui->dtpTransdate,
                           {u"Is it %1 of %2, or of %3? Please enter the date too."_s.arg(
                                entry.shift, DateText(entry.date), isOfToday ? u"today"_s : u"yesterday"_s),
                            Icon::Warning});
}

void frmLevelCare::Save()
{
    const LevelEntry entry{m_day->Moment().date(), m_ui->cboShift->currentText(), m_levels.checkedId()};
    if (m_ui->cboShift->currentIndex() < 0 && m_ui->cboShift->count() > 0)
        throw RefusedEntry(m_ui->cboShift, {u"Please choose the shift."_s, Icon::Information, u"Incomplete Data"_s});
    RequireDayOfShift(entry);
    if (!m_levels.checkedButton())
        throw RefusedEntry(m_levels.buttons().first(),
                           {u"Please choose level of care."_s, Icon::Information, u"Incomplete Data"_s});
    if (!m_isEditing && RowOf(entry) >= 0)
        throw Refused(LevelAlreadyEntered());
    const auto user = ConfirmActingUser(m_station, this, m_patient);
    if (!user)
        return;
    try {
        m_isEditing ? Change(entry, user->id) : Add(entry, user->id);
    } catch (const Refused &refused) {
        TellIfRefused(this, refused.refusal);
        LoadLevelHistory();    // which shows what the other station did
    }
}

void frmLevelCare::Add(const LevelEntry &entry, const QString &userId)
{
    {
        Transaction change(m_station.database);
        LockAdmission(m_station, m_patient.admission);
        if (FindLevel(m_station, m_patient.admission, entry))
            throw Refused(LevelAlreadyEntered());
        AddLevel(m_station, m_patient, entry, userId);
        change.Commit();
    }
    AfterSave(m_station, this, [&] { ShowSaved(entry, userId); });
}

void frmLevelCare::Change(const LevelEntry &entry, const QString &userId)
{
    const RecordEdit<LevelEntry> edit{
        .admission = m_patient.admission, .fields = LevelFields(), .loaded = m_edited, .entered = entry, .read = [&] {
            return StillStored(FindLevel(m_station, m_patient.admission, entry),
                               u"Nothing was saved: this level of care has been deleted meanwhile."_s);
        }};
    SaveRecord(
        m_station, this, edit, [&](const LevelEntry &changed) { ChangeLevel(m_station, m_patient, changed, userId); },
        [&] { ShowSaved(entry, userId); });
}

void frmLevelCare::ShowSaved(const LevelEntry &entry, const QString &userId)
{
    TryWriteStationLog(m_station, m_patient.admission, u"UPDATE LEVEL OF CARE: "_s + m_clicks, userId);
    Tell(this, u"Level of care of updated."_s);
    if (m_isEditing) {
        CancelEdit();    // which proposes the running shift again, in place of the corrected entry's
    } else {
        SetEditing(false);
        // The shift stays as it is. With the next one proposed, a nurse who enters the level again to correct it would
        // store it there.
        m_day->StandStill();
    }
    LoadLevelHistory();
    m_ui->grdLOC->SetCurrentRow(RowOf(entry));    // Edit and Delete then mean it, and not the last of the list
}

void frmLevelCare::Edit()
{
    const LevelEntry entry = Listed(m_ui->grdLOC->CurrentRow());
    if (!entry.date.isValid())
        return;
    SetEditing(true);
    m_edited = entry;
    m_day->Show(entry.date.startOfDay());
    if (m_ui->cboShift->findText(entry.shift) < 0)
        m_ui->cboShift->addItem(entry.shift);    // one that the hospital no longer lists
    m_ui->cboShift->setCurrentText(entry.shift);
    if (QAbstractButton *option = m_levels.button(entry.level)) {
        option->setChecked(true);
        option->setFocus();
    }
}

void frmLevelCare::CancelEdit()
{
    SetEditing(false);
    m_day->ProposeNow();
}

void frmLevelCare::Delete()
{
    const LevelEntry entry = Listed(m_ui->grdLOC->CurrentRow());
    if (!entry.date.isValid()
        || !Ask(this, u"Are you sure to delete record for %1 %2?"_s.arg(DateText(entry.date), entry.shift), Answer::No))
        return;
    const auto user = ConfirmActingUser(m_station, this, m_patient);
    if (!user)
        return;
    const RecordDeletion<LevelEntry> deletion{
        .admission = m_patient.admission,
        .fields = LevelFields(),
        .shown = entry,
        .find = [&] { return FindLevel(m_station, m_patient.admission, entry); },
        .erase = [&](const LevelEntry &) { DeleteLevel(m_station, m_patient, entry, user->id); }};
    DeleteRecord(m_station, this, deletion, [this] {
        Tell(this, u"Record successfully deleted."_s);
        LoadLevelHistory();
        m_ui->grdLOC->SetCurrentRow(-1);    // a second press deletes no other one
    });
}

void frmLevelCare::Close()
{
    if (m_isEditing ? AskToLeave(u"Unsaved changes will be lost.\n\nWould you like to close this window?"_s)
                    : ConfirmDropEntries())
        reject();
}
