#include "FeesFrame.h"

#include "components/CodeSearch.h"
#include "frmSearchDx.h"
#include "platform/text/Formats.h"
#include "ui_FeesFrame.h"

namespace {

enum Column { DoctorId, DoctorName, Amount };

constexpr int rolesInLegend = 5;

QString AmountText(const FeeLine &line)
{
    return line.amount ? GroupedNumber(WholeAmount(*line.amount)) : QString();
}

}

FeesFrame::FeesFrame(Station &station, QWidget *parent)
    : Guarded<QWidget>(station, parent), m_ui(std::make_unique<Ui::FeesFrame>()), m_roles(station)
{
    m_ui->setupUi(this);
    setObjectName(u"fraGridPF"_s);
    for (const CaseTag list : Fees::Lists)
        SetUpList(list);
    if (station.settings.MultipleDxNurseCaseRate)
        m_ui->lblcase2->setText(u"Case Rate 2 Doctors:"_s);
    if (station.settings.HideCaseRateOptions) {
        m_ui->fraCase1->hide();
        m_ui->fraCase2->hide();
        m_ui->Label13_0->setText(u"Doctors"_s);
    }
    ShowRoles();
    FollowCoding({});
    On(m_ui->cmdSearchDx, &QToolButton::clicked, [this] { SearchByRole(); });
}

FeesFrame::~FeesFrame() = default;

EntryGrid &FeesFrame::Grid(CaseTag list) const
{
    return *(list == CaseTag::First        ? m_ui->flxCaseRate1Dr
                 : list == CaseTag::Second ? m_ui->flxCaseRate2Dr
                                           : m_ui->mshflxPF);
}

void FeesFrame::SetUpList(CaseTag list)
{
    const auto color = [this](const FeeLine &line) { return ColorOf(line); };
    const QList<EntryColumn<FeeLine>> columns{
        {.field = {.title = u"Doctor's ID"_s, .width = 9},
         .text = &FeeLine::doctorId,
         .isOpen = [this](const FeeLine &) { return !m_isLocked; },
         .enter = [=, this](FeeLine &line, const QString &key) { return EnterDoctor(list, line, key); },
         .pick = [=, this](FeeLine &line, const QString &) { return EnterDoctor(list, line, {}); },
         .clear = [](FeeLine &line) { line = {}; },
         .color = color},
        {.field = {.title = u"Doctor's Name"_s, .width = 20, .length = 100, .stretches = true},
         .text = &FeeLine::name,
         .isOpen = [this](const FeeLine &line) { return !m_isLocked && line.doctorId == FeeLine::Unlisted; },
         .enter =
             [](FeeLine &line, const QString &typed) {
                 line.name = typed;
                 return EntryResult::Accepted;
             },
         .color = color},
        {.field = {.title = u"Amount"_s,
                   .width = 9,
                   .number = {{.decimals = 0, .hasCommas = true, .length = 9}},
                   .alignment = Qt::AlignRight},
         .text = AmountText,
         .isOpen = [this](const FeeLine &line) { return !m_isLocked && line.HasDoctor(); },
         .enter = [=, this](FeeLine &line, const QString &typed) { return EnterAmount(list, line, typed); },
         .color = color},
    };
    const bool takesSeveral = list == CaseTag::None || m_station.settings.MultipleDxNurseCaseRate;
    m_lines[int(list)] = std::make_unique<EntryLines<FeeLine>>(m_station);
    Lines(list).ShowIn(&Grid(list),
                       {.columns = columns,
                        .isComplete = &FeeLine::HasDoctor,
                        .needsMore = [](const FeeLine &line) { return line.HasDoctor() && !line.amount; },
                        .maxLines = takesSeveral ? 0 : 1});
}

void FeesFrame::ShowRoles()
{
    const Settings &settings = m_station.settings;
    m_ui->cmdSearchDx->setVisible(settings.ShowDoctorRoles);
    if (!settings.ShowDoctorRoles || !settings.HideCaseRateOptions)
        return;
    for (const DoctorRole &role : m_roles.Active().mid(0, rolesInLegend))
        m_ui->fraRoles->Add({.text = role.name, .letters = role.color});
}

QColor FeesFrame::ColorOf(const FeeLine &line) const
{
    if (const QColor ofRole = m_roles.WithId(line.roleId).color; ofRole.isValid())
        return ofRole;
    return line.doctorId == m_attendingDoctor ? QColor(Qt::blue) : QColor();
}

void FeesFrame::Load(const Fees &fees)
{
    m_formerFees.clear();
    SetFees(fees);
}

void FeesFrame::SetFees(const Fees &fees)
{
    for (const CaseTag list : Fees::Lists) {
        if (fees[list] != Lines(list).All())
            Lines(list).Reset(fees[list]);
    }
}

Fees FeesFrame::AsShown() const
{
    Fees fees;
    for (const CaseTag list : Fees::Lists)
        fees[list] = Lines(list).All();
    return fees;
}

Fees FeesFrame::Entered() const
{
    Fees fees;
    for (const CaseTag list : Fees::Lists)
        fees[list] = Lines(list).Complete();
    return fees;
}

void FeesFrame::SetAttendingDoctor(const QString &code)
{
    m_attendingDoctor = code;
    update();
}

// As soon as the nurse types over the code of the first case rate, or deletes it, its tag is gone too. Escape brings
// both back. So its fees are only remembered here, and FollowTags removes them later.
void FeesFrame::FollowCoding(const Coding &coding)
{
    const bool hadFirst = TaggedShares(m_coding, CaseTag::First).has_value();
    const bool hasFirst = TaggedShares(coding, CaseTag::First).has_value();
    m_coding = coding;
    if (hasFirst)
        m_formerFees.clear();
    else if (hadFirst) {
        TakeOverAmounts();
        m_formerFees = Lines(CaseTag::First).All();
    }
    m_ui->flxCaseRate2Dr->setEnabled(TaggedShares(coding, CaseTag::Second).has_value());
    m_ui->lblCase1->setText(hasFirst ? u"Case Rate 1 Doctor:"_s : u"Attending Doctor:"_s);
}

// Takes over a fee that was typed without Enter, since it was meant for the former case rate too. A doctor's code stays
// as typed: its search would open a window while the nurse types a diagnosis.
void FeesFrame::TakeOverAmounts()
{
    for (const CaseTag list : {CaseTag::First, CaseTag::Second}) {
        if (Grid(list).CurrentColumn() == Amount)
            std::ignore = Grid(list).TakeOverTyped();
    }
}

void FeesFrame::FollowTags(CaseTag from, CaseTag to)
{
    TakeOverAmounts();
    const Fees shown = AsShown();
    Fees fees = shown;
    for (FeeLine &line : fees[CaseTag::First]) {
        if (m_formerFees.contains(line))
            line.amount.reset();
    }
    m_formerFees.clear();
    DropFormerFees(fees, m_coding, from, to);
    SetFees(fees);
    if (fees != shown && !m_isLocked)
        Tell(window(), u"The tagged case rates have changed. Fees that were entered for another one were removed."_s);
}

void FeesFrame::SetLocked(bool on)
{
    const bool isAsBefore = std::exchange(m_isLocked, on) == on;
    m_ui->cmdSearchDx->setEnabled(!on);
    for (const CaseTag list : Fees::Lists) {
        // A save ends here too. The nurse may then type the next doctor's code, which belongs in the last row, and not
        // in the cell of a missing amount.
        if (isAsBefore)
            Grid(list).MoveToEntry(Lines(list).rowCount() - 1);
        else
            Lines(list).AwaitEntry();
    }
}

bool FeesFrame::TakeOverTyped()
{
    return std::ranges::all_of(Fees::Lists, [this](CaseTag list) { return Grid(list).TakeOverTyped(); });
}

EntryResult FeesFrame::EnterDoctor(CaseTag list, FeeLine &line, const QString &key)
{
    if (!key.isEmpty() && key == line.doctorId)
        return EntryResult::Accepted;
    if (key == FeeLine::Unlisted) {
        line = {.doctorId = key};
        return EntryResult::Accepted;
    }
    const auto found = FindDoctor(m_station, window(), key);
    if (!found && key.isEmpty())
        return EntryResult::Refused;
    const auto doctor = found ? ReadFeeDoctor(m_station, found->Code, list, m_attendingDoctor) : std::nullopt;
    if (!doctor)
        throw Refused({u"You have entered an invalid doctor code."_s});
    if (IsDoctorListed(AsShown(), doctor->doctorId, list, Grid(list).CurrentRow()))
        throw Refused({u"Name of doctor already exists. Please double-check the list."_s});
    if (doctor->doctorId != line.doctorId)
        line = *doctor;
    return EntryResult::Accepted;
}

// Where a list takes several doctors, only their sum must reach the least fee. That is tested when the order is sent.
EntryResult FeesFrame::EnterAmount(CaseTag list, FeeLine &line, const QString &typed)
{
    if (list == CaseTag::First && !Grid(list).IsLeftAlone())
        m_formerFees.removeOne(line);
    const auto number = ParseNumber(typed);
    if (typed != AmountText(line))    // an amount left as it is shown keeps its cents
        line.amount = number ? std::optional(Money::FromDouble(*number)) : std::nullopt;
    QList<FeeLine> lines = Lines(list).All();
    lines[Grid(list).CurrentRow()] = line;
    if (const auto refusal = CheckLeastFee(lines, list, m_coding);
        refusal && !m_station.settings.MultipleDxNurseCaseRate)
        throw Refused(*refusal);
    return EntryResult::Accepted;
}

void FeesFrame::SearchByRole()
{
    if (!m_ui->mshflxPF->TakeOverTyped())
        return;
    frmSearchDx search(m_station, m_roles, window());
    search.exec();
    if (!search.Chosen())
        return;
    EntryLines<FeeLine> &lines = Lines(CaseTag::None);
    const int row = int(std::ranges::find_if_not(lines.All(), &FeeLine::HasDoctor) - lines.All().begin());
    m_ui->mshflxPF->MoveTo(row, DoctorId);
    FeeLine line;
    if (EnterDoctor(CaseTag::None, line, search.Chosen()->doctorId) != EntryResult::Accepted)
        return;
    if (line.doctorId == search.Chosen()->doctorId)
        line.roleId = m_roles.Named(search.Chosen()->role).id;
    lines.Set(row, line);
    m_ui->mshflxPF->MoveTo(row, Amount);
    m_ui->mshflxPF->setFocus();
}
