#include "CodingGrid.h"

#include "components/CodeSearch.h"
#include "frmPHICRVS.h"
#include "frmSpecificDiagnosis.h"
#include "frmSpecificProcedure.h"

#include <QContextMenuEvent>
#include <QLineEdit>
#include <QMenu>

namespace {

enum Column { IcdCode, RvsCode };    // those in which codes are typed

QColor TagColor(const CodingRow &row)
{
    return row.tag == CaseTag::First ? CodingGrid::FirstColor
        : row.tag == CaseTag::Second ? CodingGrid::SecondColor
                                     : QColor();
}

QString RateText(const CodingRow &row)
{
    return row.IsEmpty() || row.MayBeTagged() ? row.Rate().name : u"No case rate."_s;
}

QString NotAllowedAs(CaseTag tag, const QString &caseRate)
{
    return u"Case rate %1 is not allowed for PHIC %2 Case Rate."_s.arg(
        caseRate.toUpper(), tag == CaseTag::Second ? u"Second"_s : u"First"_s);
}

bool IsSameCode(const QString &code, const QString &other)
{
    return code.compare(other, Qt::CaseInsensitive) == 0;
}

}

CodingGrid::CodingGrid(Station &station, const Patient &patient, CodingUse use, QWidget *parent)
    : Guarded<EntryGrid>(station, parent), m_patient(patient), m_use(use)
{
    setObjectName(u"mshflxICD"_s);
    findChild<QLineEdit *>()->setContextMenuPolicy(Qt::NoContextMenu);    // the row's menu opens over the box too
    m_lines.ShowIn(this, {.columns = Columns(), .isComplete = [](const CodingRow &row) { return !row.IsEmpty(); }});
}

void CodingGrid::SetCoding(const Coding &coding)
{
    m_lines.Reset(coding);
    scrollToTop();
}

bool CodingGrid::OffersTags() const
{
    return IsEditor() || (m_use == CodingUse::CaseRateOrder && !m_station.settings.HideCaseRateOptions);
}

void CodingGrid::SetLocked(bool on)
{
    m_isLocked = on;
    MoveToRow(CurrentRow());
}

bool CodingGrid::ShowsBothDescriptions() const
{
    return !IsEditor() && m_station.settings.IsSite(Site::QRHC);
}

QList<EntryColumn<CodingRow>> CodingGrid::Columns()
{
    const bool both = ShowsBothDescriptions();
    const bool typesProcedures = !IsEditor() && m_station.settings.HBPSSearchRVS;
    const auto rates = [both](int width) { return both ? 0 : width; };    // hidden where both descriptions are shown
    QList<EntryColumn<CodingRow>> columns{
        {.field = {.title = u"ICD"_s, .width = 11},
         .text = &CodingRow::icd,
         .isOpen = [this](const CodingRow &) { return !m_isLocked; },
         .enter = [this](CodingRow &row, const QString &key) { return EnterDiagnosis(row, key); },
         .pick = [this](CodingRow &row, const QString &) { return EnterDiagnosis(row, {}); },
         .isSettled = [](const CodingRow &row) { return !row.icd.isEmpty(); },
         .clear = &CodingRow::ClearDiagnosis},
        {.field = {.title = u"RVS Code"_s, .width = both && !typesProcedures ? 0 : 9, .isPassedOver = true},
         .text = &CodingRow::rvs,
         .isOpen = [=, this](const CodingRow &) { return typesProcedures && !m_isLocked; },
         .enter = [this](CodingRow &row, const QString &key) { return EnterProcedure(row, key); },
         .clear = &CodingRow::ClearProcedure},
        {.field = {.title = both && typesProcedures ? u"ICD Description"_s : u"Description/Diagnosis"_s,
                   .width = 30,
                   .stretches = true},
         .text = [both](const CodingRow &row) { return both ? row.icdDescription : row.Description(); }},
        {.field = {.title = u"RVS Description"_s, .width = both ? 30 : 0, .stretches = true},
         .text = &CodingRow::rvsDescription},
        {.field = {.title = u"RUV Pts."_s, .width = rates(6), .alignment = Qt::AlignRight}, .text = &CodingRow::unit},
        {.field = {.title = u"Case Rate/Subgroup"_s, .width = rates(34)},
         .text = RateText,
         .color = [](const CodingRow &row) { return QColor(row.MayBeTagged() ? Qt::blue : Qt::red); }},
        {.field = {.title = u"Hosp. Fee"_s, .width = rates(9), .alignment = Qt::AlignRight},
         .text = [](const CodingRow &row) { return ShareText(row.shares.hospital); }},
        {.field = {.title = u"Prof. Fee"_s, .width = rates(9), .alignment = Qt::AlignRight},
         .text = [](const CodingRow &row) { return ShareText(row.shares.professional); }},
        {.field = {.title = u"Operation Date"_s, .width = rates(10)}, .text = &CodingRow::operationDate},
    };
    if (m_use != CodingUse::PlainOrder) {
        for (EntryColumn<CodingRow> &column : columns)
            column.background = TagColor;
    }
    return columns;
}

void CodingGrid::RefuseShortKey(const QString &key) const
{
    if (!key.isEmpty() && key.size() < 3)
        throw Refused({IsEditor() ? u"Please enter at least three characters for the keyword."_s
                                  : u"Please enter at least three characters for the search keyword."_s});
}

EntryResult CodingGrid::EnterDiagnosis(CodingRow &row, const QString &key)
{
    RefuseShortKey(key);
    const auto found = FindDiagnosis(m_station, window(), key, WithCaseRates::Yes);
    if (!found)
        return EntryResult::Refused;
    if (m_lines.HasOther([&](const CodingRow &other) { return IsSameCode(other.icd, found->code); }))
        throw Refused({(IsEditor() ? found->description.toUpper() + u" diagnosis"_s : found->code.toUpper())
                       + u" is already selected. Please double-check the code."_s});

    DiagnosisCode diagnosis = LookUpDiagnosis(m_station, found->code);
    if (const Wordings wordings = IsEditor() ? Wordings() : ReadWordings(m_station, diagnosis); wordings.needsChoice) {
        const auto chosen = DescribeDiagnosis(m_station, window(), m_patient, diagnosis.code, wordings.texts, {});
        if (!chosen)
            return EntryResult::Refused;
        diagnosis.description = *chosen;
    }
    const CaseTag former = row.tag;
    if (row.rvs.isEmpty() && !IsSameCode(row.icd, diagnosis.code))
        row = {};    // the tag was given to the former diagnosis
    row.SetDiagnosis(diagnosis);
    TellTagChange(row, former);
    return EntryResult::Accepted;
}

EntryResult CodingGrid::EnterProcedure(CodingRow &row, const QString &key)
{
    if (!key.isEmpty() && IsSameCode(key, row.rvs))
        return EntryResult::Accepted;
    RefuseShortKey(key);
    ProcedureCode procedure = LookUpProcedure(m_station, key);
    if (procedure.description.isEmpty()) {
        const auto picked = PickProcedure(m_station, window(), key);
        if (!picked)
            return EntryResult::Refused;
        procedure = LookUpProcedure(m_station, *picked);
    }
    if (m_lines.HasOther([&](const CodingRow &other) { return IsSameCode(other.rvs, procedure.code); }))
        throw Refused({procedure.code.toUpper() + u" already exists. Please double-check the code."_s});
    const CaseTag former = row.tag;
    if (!row.rvs.isEmpty() && !IsSameCode(row.rvs, procedure.code)) {
        row.ClearProcedure();
        row.SetTag(CaseTag::None);    // it was given to the former procedure
    }
    row.SetProcedure(procedure);
    if (!row.Rate().Allows(row.tag)) {
        Tell(window(), NotAllowedAs(row.tag, row.MayBeTagged() ? row.Rate().name : row.rvs));
        row.SetTag(CaseTag::None);
    }
    TellTagChange(row, former);
    return EntryResult::Accepted;
}

void CodingGrid::TellTagChange(const CodingRow &row, CaseTag former)
{
    if (row.tag == former)
        return;
    m_lines.Set(CurrentRow(), row);    // already shown when a message tells what becomes of the fees
    Q_EMIT TagChanged(former, row.tag);
}

void CodingGrid::mouseReleaseEvent(QMouseEvent *event)
{
    if (m_isLocked && event->button() == Qt::LeftButton)
        Tell(window(), u"Sorry, you're no longer allowed to alter this information."_s);
}

void CodingGrid::contextMenuEvent(QContextMenuEvent *event)
{
    const bool isByKey = event->reason() == QContextMenuEvent::Keyboard;
    const QPoint point = isByKey ? visualRect(currentIndex()).center() : viewport()->mapFromGlobal(event->globalPos());
    const int row = isByKey ? CurrentRow() : indexAt(point).row();
    if (row >= 0 && TakeOverTyped())
        Attempt([&] { ShowMenu(row, viewport()->mapToGlobal(point)); });
}

// Tab leaves the grid, but from an empty ICD code it goes to the RVS code. Otherwise a nurse who types that next would
// type it into the fees.
bool CodingGrid::focusNextPrevChild(bool next)
{
    const EntryModel &cells = m_lines;
    const QModelIndex procedure = currentIndex().siblingAtColumn(RvsCode);
    if (!next || CurrentColumn() != IcdCode || !Typed().isEmpty() || !cells.IsOpen(procedure))
        return EntryGrid::focusNextPrevChild(next);
    MoveTo(CurrentRow(), RvsCode);
    return true;
}

void CodingGrid::ShowMenu(int row, const QPoint &place)
{
    const CodingRow line = m_lines.All().at(row);
    if (IsEditor() && !line.MayBeTagged())
        return Tell(window(),
                    line.IsEmpty() ? u"Invalid selection. Please select final diagnosis."_s
                                   : u"Selected final diagnosis has no corresponding case rate."_s);
    QMenu menu(this);
    menu.setObjectName(u"mnuPop"_s);
    std::function<void()> chosen;
    const auto offer = [&](bool isOffered, const QString &name, const QString &text, std::function<void()> action) {
        if (isOffered)
            menu.addAction(text, [&chosen, action] { chosen = action; })->setObjectName(name);
    };
    const bool tags = OffersTags() && line.MayBeTagged();
    offer(tags, u"mnuCase1"_s, u"PHIC First Case Rate"_s, [&] { Tag(row, CaseTag::First); });
    offer(tags, u"mnuCase2"_s, u"PHIC Second Case Rate"_s, [&] { Tag(row, CaseTag::Second); });
    offer(m_use != CodingUse::PlainOrder && line.tag != CaseTag::None, u"mnuUntag"_s, u"Untag"_s,
          [&] { Tag(row, CaseTag::None); });
    offer(!IsEditor() && !line.icd.isEmpty(), u"mnuEdit"_s, u"Edit ICD Description"_s,
          [&] { EditDiagnosisDescription(row); });
    offer(!IsEditor() && !line.rvs.isEmpty(), u"mnuEditRVS"_s, u"Edit RVS Description"_s,
          [&] { EditProcedureDescription(row); });
    if (!menu.isEmpty())
        menu.exec(place);
    if (!chosen)
        return;
    chosen();
    m_lines.AwaitEntry();    // otherwise a code that she types next would replace this diagnosis
}

void CodingGrid::Tag(int row, CaseTag tag)
{
    Coding coding = m_lines.All();
    const CodingRow before = coding[row];
    if (!TagRow(coding, row, tag)) {
        const QString &name = before.Rate().name;
        return IsEditor() ? Tell(window(),
                                 u"Case rate %1 is not allowed for PHIC Case 2.\nThis won't be included in PHIC "
                                 "computation."_s.arg(name.toUpper()),
                                 Icon::Critical)
                          : Tell(window(), NotAllowedAs(tag, name));
    }
    for (int each = 0; each < coding.size(); ++each)
        m_lines.Set(each, coding[each]);
    if (tag != before.tag)
        Q_EMIT TagChanged(before.tag, tag);
}

void CodingGrid::EditDiagnosisDescription(int row)
{
    CodingRow line = m_lines.All().at(row);
    const Wordings wordings = ReadWordings(m_station, LookUpDiagnosis(m_station, line.icd));
    line.icdDescription
        = DescribeDiagnosis(m_station, window(), m_patient, line.icd, wordings.texts, line.icdDescription)
              .value_or(line.icdDescription);
    m_lines.Set(row, line);
}

void CodingGrid::EditProcedureDescription(int row)
{
    CodingRow line = m_lines.All().at(row);
    line.rvsDescription
        = DescribeProcedure(m_station, window(), m_patient, LookUpProcedure(m_station, line.rvs), line.rvsDescription)
              .value_or(line.rvsDescription);
    m_lines.Set(row, line);
}
