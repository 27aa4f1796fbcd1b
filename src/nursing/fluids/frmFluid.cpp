#include "frmFluid.h"

#include "components/PatientSearch.h"
#include "platform/boxes/Edits.h"
#include "platform/boxes/MomentBoxes.h"
#include "platform/database/Database.h"
#include "platform/look/Theme.h"
#include "platform/messages/Messages.h"
#include "platform/text/Formats.h"
#include "startup/ActingUser.h"
#include "ui_frmFluid.h"
#include "window/Report.h"

#include <QShortcut>

namespace {

enum GridPlace { Groups, Labels, FirstColumn };
constexpr int morningColumn = 0, nightColumn = 2, totalColumn = 3;

constexpr int hour = 60 * 60;
constexpr int firstHour = 7, hoursOfShift = 8;

// The sheet of a date runs from 7 AM to the next 7 AM. This takes 7 hours off a moment: its date is then that of the
// sheet, and its hours count from the beginning of the first shift.
QDateTime OnSheet(const QDateTime &moment)
{
    return moment.addSecs(-firstHour * hour);
}

}

frmFluid::frmFluid(Station &station, const Patient &patient, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmFluid>()), m_patient(patient)
{
    m_ui->setupUi(this);
    NamePatient(patient);
    LayOutRows();
    for (int column = 0; column < FluidColumnCount; ++column)
        LayOutColumn(column);
    setTabOrder(m_saveButtons.last(), m_ui->Command1_2);
    setTabOrder(m_ui->Command1_2, m_ui->Command1_1);

    m_day = new MomentBoxes(station.database, m_ui->dtpDate, nullptr, MomentBoxes::Latest::Now);
    m_day->SetEarliest(patient.FirstRecordDay());
    m_day->Show(TimeOnSheet());    // not ProposeNow: the date must not go on with the clock while amounts are typed
    OnOtherDate(m_ui->dtpDate, [this] { LoadShiftEntries(); });
    On(m_ui->Command1_1, &QPushButton::clicked, [this] { PrintDay(); });
    On(m_ui->Command1_2, &QPushButton::clicked, [this] { Print(ReadFluidDays(m_station, m_patient.admission)); });
    SetButtons(nullptr, m_ui->Command1_0);
    LoadShiftEntries();
    GoToNextAmount();    // an amount must not be typed as a date
}

frmFluid::~frmFluid() = default;

void frmFluid::LayOutRows()
{
    int line = 0;
    for (const FluidRow &row : FluidRows()) {
        auto *group = new QLabel(row.group, this);
        SetRole(group, Role::Heading);
        m_ui->layAmounts->addWidget(group, ++line, Groups);
        m_ui->layAmounts->addWidget(new QLabel(row.label, this), line, Labels);
    }
}

void frmFluid::LayOutColumn(int column)
{
    auto *title = new QLabel(FluidColumnTitle(column), this);
    SetRole(title, Role::Heading);
    int line = 0;
    m_ui->layAmounts->addWidget(title, line, FirstColumn + column, Qt::AlignHCenter);
    for (const FluidRow &row : FluidRows()) {
        auto *box = new ValueEdit(this);
        box->setObjectName(u"txt%1_%2"_s.arg(row.field).arg(column));
        box->setAccessibleName(row.field + u' ' + title->text());
        m_ui->layAmounts->addWidget(box, ++line, FirstColumn + column);
        m_columns[column].Bind(box, {row.field});
        // Alt+S saves, as in other windows. Without this it would do nothing here, and the ID that the nurse types next
        // would be joined to the amount.
        new QShortcut(
            Qt::ALT | Qt::Key_S, box, [this, column] { m_saveButtons[column]->click(); }, Qt::WidgetShortcut);
    }
    auto *save = new QPushButton(u"Save"_s, this);
    save->setObjectName(u"cmdSave_%1"_s.arg(column));
    new QShortcut(Qt::ALT | Qt::Key_S, save, save, &QPushButton::click, Qt::WidgetShortcut);
    m_ui->layAmounts->addWidget(save, ++line, FirstColumn + column);
    On(save, &QPushButton::clicked, [this, column] { Save(column); });
    m_saveButtons.append(save);
}

// A day that could not be read looks empty, and must not be saved over what is stored
void frmFluid::ShowDay(const FluidDay &day, bool isLoaded)
{
    for (int column = 0; column < FluidColumnCount; ++column) {
        m_columns[column].Show(day.columns[column]);
        m_saveButtons[column]->setEnabled(isLoaded);
    }
    m_ui->lblUnread->setVisible(!isLoaded);
}

// The moment whose shift is being entered, as OnSheet has it. It is an hour ago, since a shift's amounts are written
// down until an hour after its end, but not before the patient came.
QDateTime frmFluid::TimeOnSheet() const
{
    return OnSheet(qMax(m_station.database.Now().addSecs(-hour), m_patient.admitted));
}

// The column that is being filled on the sheet of this date; -1 on an earlier day's
int frmFluid::RunningColumn(const QDate &date) const
{
    const QDateTime onSheet = TimeOnSheet();
    if (onSheet.date() < date)
        return morningColumn;    // before 8 AM, if the nurse has chosen the sheet of the day that begins
    return onSheet.date() == date ? onSheet.time().hour() / hoursOfShift : -1;
}

void frmFluid::LoadShiftEntries()
{
    ShowDay(FluidDay(), false);
    const FluidDay day = ReadFluidDay(m_station, m_patient.admission, m_ui->dtpDate->date());
    ShowDay(day, true);
    m_running = RunningColumn(m_ui->dtpDate->date());
    if (m_station.database.Now() < QDateTime(m_ui->dtpDate->date(), QTime(firstHour, 0)))
        Tell(this, u"This sheet begins at 7 AM. The night's amounts belong to the day before."_s, Icon::Warning);
    if (!day.strangeShifts.isEmpty())
        Tell(this,
             u"A record of this date belongs to no column and is not shown. Its shift is %1."_s.arg(
                 day.strangeShifts.join(u", "_s)),
             Icon::Warning);
}

// The column's rows up to its last amount
int frmFluid::FilledRows(int column) const
{
    const FormRecord amounts = m_columns[column].Entered();
    int rows = int(FluidRows().size());
    while (rows > 0 && amounts.Text({FluidRows()[rows - 1].field}).isEmpty())
        --rows;
    return rows;
}

// The column that the nurse fills next; "saved" is the one that she has just saved, or -1
int frmFluid::NextColumn(int saved) const
{
    if (const auto begun = std::ranges::find_if(m_columns, &RecordBoxes::HasUnsaved); begun != m_columns.end())
        return int(begun - m_columns.begin());
    if (m_running >= 0) {
        // The running shift's, also where an earlier one is empty. The day's totals follow only when she has just saved
        // the whole night: a night that she finds filled may hold what was noted so far.
        const bool isNightDone
            = m_running == nightColumn && saved >= nightColumn && FilledRows(nightColumn) == FluidRows().size();
        return isNightDone ? totalColumn : m_running;
    }
    int column = qMin(saved + 1, totalColumn);
    while (column < totalColumn && FilledRows(column) > 0)
        ++column;
    return column;
}

// Behind the last amount of the next column
void frmFluid::GoToNextAmount(int saved)
{
    const int column = NextColumn(saved);
    m_ui->layAmounts->itemAtPosition(FilledRows(column) + 1, FirstColumn + column)->widget()->setFocus();
}

QLineEdit *frmFluid::AmountBox(const FluidRow &row, int column) const
{
    return findChild<QLineEdit *>(u"txt%1_%2"_s.arg(row.field).arg(column));
}

// Enter or Tab in the date leads to the amounts
bool frmFluid::focusNextPrevChild(bool next)
{
    const bool leavesDate = next && focusWidget() == m_ui->dtpDate;
    const bool hasMoved = Window::focusNextPrevChild(next);    // only now it shows the amounts of that day
    if (leavesDate)
        GoToNextAmount();
    return hasMoved;
}

// One Enter too many leads from the last total to Save. An amount that the nurse types there goes into that total.
QWidget *frmFluid::FindBoxFor(QChar sign)
{
    const int column = int(m_saveButtons.indexOf(focusWidget()));
    if (column < 0)
        return Window::FindBoxFor(sign);
    QLineEdit *total = AmountBox(FluidRows().last(), column);
    if (!sign.isLetter() && total->text().isEmpty())
        return total;
    Tell(this,
         sign.isLetter() ? u"Press Enter to save, and then sign."_s    // one Enter too soon: her ID is no total
                         : u"This column is full. Please click the amount that you mean."_s);
    return nullptr;
}

// Asks about a total that is not the sum of its amounts: after one Enter too many, the next amount stands in it. Where
// an amount is no number, such as "1 L", there is no sum.
bool frmFluid::ConfirmTotals(int column)
{
    double sum = 0, others = 0;
    for (const FluidRow &row : FluidRows()) {
        QLineEdit *box = AmountBox(row, column);
        const auto number = ParseNumber(box->text());
        if (row.label != u"Total:") {
            // "Others" may say how often something came, and not how much: a total without it is right too
            others = row.field == u"Others" ? number.value_or(0) : 0;
            sum += number.value_or(box->text().isEmpty() ? 0 : qQNaN());
            continue;
        }
        const QString amounts = PlainNumber(sum);
        const bool isRight = PlainNumber(number.value_or(sum)) == amounts || number == sum - others;
        if (sum > 0 && !isRight
            && !Ask(this, u"The total is %1, but its amounts make %2. Is that correct?"_s.arg(box->text(), amounts),
                    Answer::No)) {
            box->setFocus();
            box->selectAll();
            return false;
        }
        sum = 0;
    }
    return true;
}

// Until 8 AM the window shows yesterday's sheet, for the night's amounts. Asks whether amounts in the morning's column
// are of that day too, unless the nurse has chosen it herself: they may be those of the morning that has just begun.
bool frmFluid::ConfirmEarlierDay(const QDate &date, int column)
{
    const bool isEarlierDay = date < OnSheet(m_station.database.Now()).date();
    return column != morningColumn || !isEarlierDay || m_day->IsChanged()
        || Ask(this,
               u"Save these amounts under %1? For today's, answer No and enter the date first."_s.arg(DateText(date)),
               Answer::No);
}

// Asks about a shift that has not begun. At 8 AM the night on today's sheet is the coming one, and the amounts may be
// those of the last. A nurse whose shift begins at 2 or 10 PM is not asked, being an hour ahead of the sheet, nor is
// one who corrects what is stored.
bool frmFluid::ConfirmComingShift(const QDate &date, int column)
{
    const int hoursOnSheet = column == totalColumn ? 0 : column * hoursOfShift;
    const QDateTime begin(date, QTime(firstHour + hoursOnSheet, 0));
    return begin <= m_station.database.Now().addSecs(hour) || m_columns[column].Entered().IsStored()
        || Ask(this,
               u"The shift %1 of %2 has not begun. Save the amounts under this date all the same?"_s.arg(
                   FluidColumnTitle(column).simplified(), DateText(date)),
               Answer::No);
}

void frmFluid::Save(int column)
{
    if (m_ui->dtpDate->HasTyped())
        return m_ui->dtpDate->CheckEntry();    // the amounts on the screen are of another day
    for (const FluidRow &row : FluidRows()) {
        QLineEdit *box = AmountBox(row, column);
        // Two amounts may have been joined, by a missing Enter or by a second click into the box
        if (ParseNumber(box->text()).value_or(0) >= 10'000
            && !Ask(this, u"%1 is a large amount. Is that correct?"_s.arg(box->text()), Answer::No)) {
            box->setFocus();
            return box->selectAll();
        }
    }
    const QDate date = m_day->Moment().date();
    if (!ConfirmEarlierDay(date, column))
        return m_ui->dtpDate->setFocus();
    if (!ConfirmComingShift(date, column) || !ConfirmTotals(column))
        return;
    const auto user = ConfirmOrGiveUp(m_station, this, invalidUserQuestion, m_patient);
    if (!user)
        return;
    const auto read = [&] { return ReadFluidDay(m_station, m_patient.admission, date).columns[column]; };
    SaveRecord(
        m_station, this, m_columns[column].Edit(m_patient.admission, read),
        [&](const FormRecord &amounts) {
            SaveFluidColumn(m_station, m_patient.admission, date, column, amounts, user->id);
        },
        [&](const FormRecord &stored) {
            m_columns[column].Show(stored);
            Tell(this, u"Record updated."_s);
            GoToNextAmount(column);
        });
}

bool frmFluid::HasEntries() const
{
    return std::ranges::any_of(m_columns, &RecordBoxes::HasUnsaved);
}

void frmFluid::PrintDay()
{
    const QDate date = m_ui->dtpDate->date();
    QList<FluidDay> days = ReadFluidDays(m_station, m_patient.admission);
    days.removeIf([date](const FluidDay &day) { return day.date != date; });
    Print({days.value(0, FluidDay(date))});
}

void frmFluid::Print(const QList<FluidDay> &days)
{
    if (HasEntries())    // the paper has the stored ones
        throw Refused({u"Please save the amounts first."_s});
    ShowReport(m_station, this, FluidReport(PatientNow(m_station, m_patient), days),
               u"Fluid Intake and Output Sheet"_s);
}
