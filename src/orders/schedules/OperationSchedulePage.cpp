#include "OperationSchedulePage.h"

#include "Entries.h"
#include "components/CodeSearch.h"
#include "data/DepartmentCodes.h"
#include "dialogs/BeginSave.h"
#include "frmOthers.h"
#include "frmScheduleRequestStatus.h"
#include "platform/boxes/Edits.h"
#include "platform/boxes/TypedMoment.h"
#include "platform/database/Database.h"
#include "platform/text/Formats.h"
#include "startup/ActingUser.h"
#include "ui_OperationSchedulePage.h"

#include <QRegularExpression>

namespace {

const QString inTheMorning = u"On Call AM"_s;
const QStringList specialStarts{inTheMorning, u"On Call PM"_s, u"Emergency"_s};
constexpr int shortestTypedProcedure = 6;

[[noreturn]] void RefuseAt(QWidget *box, const QString &text)
{
    throw RefusedEntry(box, {text, Icon::Critical});
}

}

// True names for numbered controls
struct OperationSchedulePage::Controls : Ui::OperationSchedulePage {
    QLineEdit *&procedureCode = txtOperation_0;
    QLineEdit *&procedure = txtOperation_1;
    DateEdit *&day = dtpSchedule_0;
};

OperationSchedulePage::OperationSchedulePage(Station &station, const Patient &patient, Mode mode, QWidget *parent)
    : ChartPage(station, patient, mode, parent), m_ui(std::make_unique<Controls>())
{
    m_ui->setupUi(this);
    m_ui->fraSchedule->setEnabled(mode == Editable);
    m_ui->pictSchedule->hide();
    SetUpEntry();
    // These tell what the nurse has chosen, also where it is the marked day. A change of the mark alone is no choice.
    for (const auto chosen : {&QCalendarWidget::clicked, &QCalendarWidget::activated})
        On(m_ui->MonthView1, chosen, [this](const QDate &day) { ChooseDay(day); });
    m_ui->MonthView1->focusProxy()->setFocusPolicy(Qt::TabFocus);    // a click leaves her in the box where she types
    On(m_ui->Schedule1, &RoomCalendar::Chosen, [this](const Booking &booking) { ShowDetails(booking); });
    On(m_ui->cmdSaveSchedule_0, &QPushButton::clicked, [this] { Save(); });
    On(m_ui->cmdSaveSchedule_2, &QPushButton::clicked, [this] { m_ui->pictSchedule->hide(); });
    On(m_ui->cmdSaveSchedule_3, &QPushButton::clicked, [this] { OpenWindow<frmScheduleRequestStatus>(); });
}

OperationSchedulePage::~OperationSchedulePage()
{
    hide();    // while the page is whole: the box that loses the focus by this is read once more
}

void OperationSchedulePage::SetUpEntry()
{
    for (DoctorEdit *box : DoctorBoxes())
        box->SetUp(m_station, {.searchesByName = true});
    for (int hour = 1; hour < 24; ++hour)
        m_ui->cboStartTime->addItem(StartText({hour, 0}));
    m_ui->cboStartTime->addItems(specialStarts);
    m_ui->cboStartTime->setLineEdit(new ValueEdit);
    m_ui->cboStartTime->setCompleter(nullptr);    // it would make "1:00:00 AM" of a "1"
    On(m_ui->cboStartTime, &QComboBox::activated, [this] {
        m_isStartProposed = false;
        ReadStart();
    });
    On(m_ui->cboStartTime->lineEdit(), &QLineEdit::editingFinished, [this] { ReadStart(); });
    On(m_ui->day, &DateEdit::dateChanged, [this] { FollowDay(); });
    On(m_ui->day, &DateEdit::Entered, [this] { m_proposedDay = {}; });    // also where she has entered just that day

    const bool isFreeText = m_station.settings.ORScheduleProcedureFreeTyping;
    m_ui->procedureCode->setVisible(!isFreeText);
    m_ui->cmdProcedure->setVisible(!isFreeText);
    On(m_ui->cmdProcedure, &QToolButton::clicked, [this] { PickProcedure(); });
    On(m_ui->procedure, &QLineEdit::returnPressed, [this, isFreeText] {
        if (!isFreeText && m_ui->procedureCode->text().isEmpty())
            PickProcedure();
    });
    // The code of a picked procedure stays while the text still has its name, with a blank or a sign around it. Words
    // may be added, but a procedure that is typed in its place, or right behind it, has no code yet.
    On(m_ui->procedure, &QLineEdit::textEdited, [this](const QString &text) {
        const QString picked = QRegularExpression::escape(m_pickedProcedure.trimmed());
        const QRegularExpression whole(u"(?<!\\w)%1(?!\\w)"_s.arg(picked), QRegularExpression::CaseInsensitiveOption);
        if (!text.contains(whole))
            m_ui->procedureCode->clear();
    });

    m_ui->chkClearance->setVisible(!m_station.settings.HideORSchedClearanceDetails);
    On(m_ui->chkClearance, &QCheckBox::toggled,
       [this](bool isTicked) { m_clearances = isTicked ? AskClearances(m_station, this, m_patient) : Clearances(); });
}

QList<DoctorEdit *> OperationSchedulePage::DoctorBoxes() const
{
    return {m_ui->txtSurgeon, m_ui->txtCoSurgeon1, m_ui->txtCoSurgeon2, m_ui->txtCoSurgeon3, m_ui->txtAnesthesiologist};
}

void OperationSchedulePage::Load()
{
    m_shownDay = m_station.database.Now().date();
    ResetORScheduleEntry();
}

bool OperationSchedulePage::HasUnsavedText() const
{
    QString typed = m_ui->procedure->text() + m_ui->txtScheduleRemarks->text();
    for (const DoctorEdit *box : DoctorBoxes())
        typed += box->Value().Code + box->Value().CompleteName;
    return !typed.trimmed().isEmpty() || m_ui->chkClearance->isChecked();
}

void OperationSchedulePage::ChooseDay(const QDate &day)
{
    const QDate today = m_station.database.Now().date();
    if (day.year() != today.year() || day.month() != today.month()) {
        Tell(this, day < today ? u"Can't view last month's schedule."_s : u"Can't view next month's schedule."_s);
        m_ui->MonthView1->setSelectedDate(today);
    } else {
        m_shownDay = day;
        const QDate planned = m_ui->day->date();    // first, since it also reads what she has typed there
        if (planned == m_proposedDay)
            ProposeDay(today);
        if (m_ui->day->hasFocus())
            m_ui->cboStartTime->setFocus(Qt::TabFocusReason);    // with the day chosen, she types the time next
        LoadCalendar();    // the request stays: she may be looking for a free room
    }
}

// Proposes the day of the calendar for the request, or today where that has passed
void OperationSchedulePage::ProposeDay(const QDate &today)
{
    m_proposedDay = qMax(m_shownDay, today);
    m_ui->day->setDate(m_proposedDay);
}

void OperationSchedulePage::ClearCalendar()
{
    m_ui->MonthView1->setSelectedDate(m_shownDay);
    m_ui->lblDay->setText(QLocale::c().toString(m_shownDay, u"dddd, MM/dd/yyyy"_s));
    m_ui->pictSchedule->hide();
    m_ui->Schedule1->Clear();
}

void OperationSchedulePage::LoadCalendar()
{
    ClearCalendar();
    if (!m_rooms)
        m_rooms = LoadORRooms(m_station);
    m_ui->Schedule1->Show(*m_rooms, LoadORDayCalendar(m_station, m_shownDay));
}

void OperationSchedulePage::ShowDetails(const Booking &booking)
{
    if (booking.description.isEmpty())
        return;
    m_ui->txtScheduleRoom_2->setText(booking.room);
    m_ui->txtDuration_5->setText(DateText(m_shownDay));
    m_ui->txtDuration_2->setText(TimeText(booking.start));
    m_ui->txtDuration_3->setText(u"%1 minutes"_s.arg(booking.minutes));
    m_ui->txtDuration_4->setPlainText(booking.DescriptionInLines());
    m_ui->pictSchedule->show();
}

// Empties the boxes before it reads anything: when a read fails, what was saved must not stand there to be saved again
void OperationSchedulePage::ResetORScheduleEntry()
{
    m_ui->procedureCode->clear();
    m_ui->procedure->clear();
    for (DoctorEdit *box : DoctorBoxes())
        box->SetValue({});
    m_ui->txtScheduleRemarks->clear();
    m_ui->chkClearance->setChecked(false);
    ClearCalendar();

    const QDateTime now = m_station.database.Now();
    m_ui->day->setMinimumDate(now.date());
    m_ui->day->PlanFrom(now.date());
    ProposeDay(now.date());
    m_shownStart = QTime(now.time().hour(), 0);
    m_lacksHalf = false;
    m_isStartProposed = true;
    ProposeStart(now.date());
    LoadCalendar();
}

// Proposes the present hour for an operation of today, and no start for another day
void OperationSchedulePage::ProposeStart(const QDate &today)
{
    const QString start = m_ui->day->QDateTimeEdit::date() == today ? StartText(m_shownStart) : QString();
    m_ui->cboStartTime->setCurrentIndex(m_ui->cboStartTime->findText(start));
    m_ui->cboStartTime->setEditText(start);
}

void OperationSchedulePage::PickProcedure()
{
    const QString key = m_ui->procedureCode->text().isEmpty() ? m_ui->procedure->text() : QString();
    const auto procedure = FindOperation(m_station, this, key);
    if (!procedure)
        return;
    m_pickedProcedure = procedure->name;
    m_ui->procedureCode->setText(procedure->code);
    ShowStoredText(*m_ui->procedure, procedure->name);
}

// Nothing when she has left a question or a list of doctors
std::optional<OperationRequest> OperationSchedulePage::TakeRequest()
{
    OperationRequest request;
    request.procedureCode = m_ui->procedureCode->text();
    request.procedure = m_ui->procedure->text().trimmed();
    request.remarks = m_ui->txtScheduleRemarks->text();
    request.clearances = m_clearances;
    const bool isFreeText = m_station.settings.ORScheduleProcedureFreeTyping;
    const QString wanted = u"Please enter operation procedure."_s;
    if (isFreeText && request.procedure.size() < shortestTypedProcedure)
        RefuseAt(m_ui->procedure, wanted + u" It takes at least %1 letters."_s.arg(shortestTypedProcedure));
    if (!isFreeText && request.procedureCode.isEmpty())
        RefuseAt(m_ui->procedure, wanted);
    const auto surgeon = m_ui->txtSurgeon->LookUp();
    if (!surgeon)
        return std::nullopt;
    if (surgeon->Code.isEmpty())
        RefuseAt(m_ui->txtSurgeon, u"Please enter surgeon."_s);
    request.surgeon = *surgeon;
    if (!TakeStart(request))
        RefuseAt(m_ui->cboStartTime, u"You have entered an invalid Starting Time for the operation."_s);
    return TakeOptionalDoctors(request) ? std::optional(request) : std::nullopt;
}

// Reads the start that the nurse has typed, such as "1430" or "2:30", and shows it with AM or PM, so that she sees at
// once how it is understood. False where it is no time, or may be either half of the day.
bool OperationSchedulePage::ReadStart()
{
    const QString typed = m_ui->cboStartTime->currentText();
    const QDate day = m_ui->day->QDateTimeEdit::date();
    const QDateTime now = m_station.database.Now();
    const auto start = ReadPlannedTime(typed, day, now);
    if (!start || MayBeEitherHalf(typed, day, now))
        return false;
    if (typed != StartText(m_shownStart)) {
        m_lacksHalf = LacksHalf(typed);
        m_isStartProposed = false;
    }
    m_shownStart = *start;
    m_ui->cboStartTime->setEditText(StartText(*start));
    return true;
}

// Another day was entered: proposes its start, or reads a "9:30" that was typed before once more, which may now mean
// the other half of the day
void OperationSchedulePage::FollowDay()
{
    const QString shown = m_ui->cboStartTime->currentText();
    if (m_isStartProposed && (shown.isEmpty() || shown == StartText(m_shownStart)))
        return ProposeStart(m_station.database.Now().date());
    if (!m_lacksHalf || shown != StartText(m_shownStart))
        return;
    m_ui->cboStartTime->setEditText(shown.section(u' ', 0, 0));
    ReadStart();
}

bool OperationSchedulePage::TakeStart(OperationRequest &request)
{
    const QString typed = m_ui->cboStartTime->currentText().trimmed();
    request.day = m_ui->day->date();
    if (specialStarts.contains(typed, Qt::CaseInsensitive)) {
        const QDateTime now = m_station.database.Now();
        const bool isMorningOver = now.time().hour() >= 12 && typed.compare(inTheMorning, Qt::CaseInsensitive) == 0;
        // The day may have been proposed before midnight
        if (request.day < now.date() || (request.day == now.date() && isMorningOver))
            throw RefusedEntry(m_ui->day, {u"The schedule date has passed."_s});
        request.specialStart = typed;
        return true;
    }
    if (MayBeEitherHalf(typed, request.day, m_station.database.Now()))
        RefuseAt(m_ui->cboStartTime, HalfQuestion(typed));
    if (!ReadStart())
        return false;
    request.start = m_shownStart;
    return QDateTime(request.day, request.start) > m_station.database.Now();
}

bool OperationSchedulePage::TakeOptionalDoctors(OperationRequest &request)
{
    const std::array coSurgeons{m_ui->txtCoSurgeon1, m_ui->txtCoSurgeon2, m_ui->txtCoSurgeon3};
    for (size_t i = 0; i < coSurgeons.size(); ++i) {
        const auto coSurgeon = ConfirmOptionalDoctor(*coSurgeons[i], u"co-surgeon"_s);
        if (!coSurgeon)
            return false;
        request.coSurgeons[i] = *coSurgeon;
    }
    // An anesthesiologist who is not in the list can be booked by his name, but not by a code
    DoctorEdit &box = *m_ui->txtAnesthesiologist;
    const auto anesthesiologist
        = box.Value().Code.isEmpty() ? box.LookUp() : ConfirmOptionalDoctor(box, u"anesthesiologist"_s);
    request.anesthesiologist = anesthesiologist.value_or(Doctor());
    return anesthesiologist.has_value();
}

void OperationSchedulePage::Save()
{
    const RequestGate gate{
        .department = Dept::OperatingRoom,
        .cover = {},
        .steps = {{RequestGate::Clearance,
                   u"Patient is already cleared by (Operating Room Department). If you have requests to make, please "
                   "notify the Billing staff immediately for further instructions."_s}}};
    if (!PassGate(m_station, this, m_patient, gate))
        return;
    const auto request = TakeRequest();
    if (!request)
        return;
    const auto same = FindSameOperation(m_station, m_patient.admission, *request);
    if (same && !ConfirmSecondRequest(this, same->Trimmed(ORColumn::Procedure), same->Trimmed(ORColumn::Schedule)))
        return;
    const auto user = ConfirmOrGiveUp(
        m_station, this, u"Selected charge(s) will not be saved. \nAre you sure you want to request schedule?"_s,
        m_patient);
    if (!user)
        return;
    m_posting.Post(
        [&] {
            BeginSave(m_station, m_patient, {.gates = {gate}});
            return SaveOperationRequest(m_station, m_patient, *request, user->id);
        },
        [this] {
            Tell(this, u"Request for schedule of operation saved."_s);
            m_ui->procedure->setFocus();
            ResetORScheduleEntry();
        });
}
