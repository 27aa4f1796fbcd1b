#include "frmDailyMonitoring.h"

#include "data/NurseShifts.h"
#include "platform/database/Database.h"
#include "platform/look/Theme.h"
#include "platform/messages/Messages.h"
#include "platform/text/Formats.h"
#include "startup/ActingUser.h"
#include "ui_frmDailyMonitoring.h"
#include "window/RecordDeletion.h"
#include "window/Report.h"

namespace {

constexpr QColor shiftColors[TallyShiftCount]{{255, 192, 192}, {192, 192, 255}, {255, 255, 192}};

EntryColumn<TallyLine> CountColumn(int shift)
{
    return {.field = {.title = TallyShiftTitle(shift),
                      .width = 10,
                      .number = NumberKind(),
                      .alignment = Qt::AlignRight,
                      .arrowsLeave = true},
            .text = [shift](const TallyLine &line) { return line.counts[shift]; },
            .isOpen = [](const TallyLine &line) { return !line.IsBlank(); },
            .enter =
                [shift](TallyLine &line, const QString &typed) {
                    line.counts[shift] = typed;
                    return EntryResult::Accepted;
                },
            .background = [shift](const TallyLine &) { return shiftColors[shift]; }};
}

// Each date is locked by itself
QString TallySubject(const QDate &date)
{
    return u"TALLY "_s + DateText(date);
}

QList<EntryColumn<TallyLine>> Columns()
{
    return {{.field = {.title = u"Activity"_s, .width = 40, .stretches = true}, .text = &TallyLine::activity},
            CountColumn(0),
            CountColumn(1),
            CountColumn(2),
            {.field = {.title = u"TOTAL"_s, .width = 8, .alignment = Qt::AlignRight}, .text = &TallyLine::Total}};
}

}

frmDailyMonitoring::frmDailyMonitoring(Station &station, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmDailyMonitoring>())
{
    m_ui->setupUi(this);
    m_lines.ShowIn(m_ui->grdActivities, {.columns = Columns()});
    int shift = 0;
    for (QLineEdit *box : {m_ui->txtSupervisor_0, m_ui->txtSupervisor_1, m_ui->txtSupervisor_2}) {
        SetBoxColor(box, shiftColors[shift]);
        m_supervisors.Bind(box, SupervisorPlace(shift++));
    }
    // The night ends at 6 AM. Its counts are known only then, so until 7 AM the day on which it began is proposed.
    m_ui->dtpDate->setDate(ProposedShiftOfDay(UsualShifts(), station.database.Now().addSecs(-60 * 60)).day);
    OnOtherDate(m_ui->dtpDate, [this] { LoadDailyMonitoring(); });
    On(m_ui->cmdSave, &QPushButton::clicked, [this] { Save([](const Tally &) {}); });
    On(m_ui->cmdPrint, &QPushButton::clicked, [this] { SaveAndPrint(); });
    On(m_ui->cmdReset, &QPushButton::clicked, [this] { Reset(); });
    SetButtons(m_ui->cmdSave, m_ui->cmdClose);
    LoadDailyMonitoring();
    m_ui->grdActivities->setFocus();
}

frmDailyMonitoring::~frmDailyMonitoring() = default;

// A tally without a date stands for one that could not be read. It looks empty, and must not be saved over what is
// stored.
void frmDailyMonitoring::ShowTally(const Tally &tally)
{
    m_loaded = tally;
    m_lines.Reset(tally.lines);
    m_supervisors.Show(tally.record);
    m_ui->cmdSave->setEnabled(tally.date.isValid());
    m_ui->cmdPrint->setEnabled(tally.date.isValid());
    m_ui->lblUnread->setVisible(!tally.date.isValid());
    ForgetEntries();
}

void frmDailyMonitoring::LoadDailyMonitoring()
{
    ShowTally(EmptyTally());
    ShowTally(ReadTally(m_station, m_ui->dtpDate->date()));
    GoToNextShift();
}

// Goes to the first shift without counts, or else to the last, so that its counts do not replace the morning's
void frmDailyMonitoring::GoToNextShift()
{
    const auto hasCounted = [this](int shift) {
        return std::ranges::any_of(m_lines.All(), [&](const TallyLine &line) { return !line.counts[shift].isEmpty(); });
    };
    int shift = 0;
    while (shift < TallyShiftCount - 1 && hasCounted(shift))
        ++shift;
    m_ui->grdActivities->MoveTo(0, 1 + shift);    // behind the activity
}

Tally frmDailyMonitoring::Entered() const
{
    return {m_ui->dtpDate->date(), m_supervisors.Entered(), m_lines.All()};
}

void frmDailyMonitoring::Save(const std::function<void(const Tally &stored)> &then)
{
    if (!m_ui->grdActivities->TakeOverTyped())
        return;
    const Tally entered = Entered();
    const auto user = ConfirmActingUser(m_station, this);
    if (!user)
        return;
    const RecordEdit<Tally> edit{.subject = TallySubject(entered.date),
                                 .fields = TallyFields(entered),
                                 .loaded = m_loaded,
                                 .entered = entered,
                                 .read = [&] { return ReadTally(m_station, entered.date); }};
    SaveRecord(
        m_station, this, edit, [&](const Tally &tally) { SaveTally(m_station, tally, user->id); },
        [&](const Tally &stored) {
            const QModelIndex place = m_ui->grdActivities->currentIndex();
            ShowTally(stored);
            m_ui->grdActivities->MoveTo(place.row(), place.column());    // where she goes on
            Tell(this, u"Successfully saved activity record."_s);
            then(stored);
        });
}

void frmDailyMonitoring::SaveAndPrint()
{
    Save([this](const Tally &stored) {
        ShowReport(m_station, this, TallyReport(stored), u"Nurse Supervisor Daily Monitoring Sheet"_s,
                   {.showsOutline = true});
    });
}

void frmDailyMonitoring::Reset()
{
    const QDate date = m_ui->dtpDate->date();
    if (!Ask(this, u"This will delete delete records saved for this date. Would you like to continue?"_s, Answer::No))
        return;
    const auto user = ConfirmActingUser(m_station, this);
    if (!user)
        return;
    const RecordDeletion<Tally> deletion{.subject = TallySubject(date),
                                         .fields = TallyFields(m_loaded),
                                         .shown = m_loaded,
                                         .find = [&] { return IfStored(ReadTally(m_station, date)); },
                                         .erase = [&](const Tally &) { ResetTally(m_station, date, user->id); }};
    DeleteRecord(m_station, this, deletion, [this, date] {
        Tell(this, u"Records for %1 was reset."_s.arg(DateText(date)));
        LoadDailyMonitoring();
    });
}
