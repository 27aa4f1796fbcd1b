#include "AssessmentSheet.h"

#include "AssessmentRules.h"
#include "charges/posting/ChargeSlip.h"
#include "charges/sheet/RevokingUser.h"
#include "dialogs/BeginSave.h"
#include "orders/frmRequestingDoctor.h"
#include "window/AfterSave.h"

namespace {

constexpr QColor revokedLetters(255, 0, 0);

QList<GridColumn> ListColumns(const Settings &settings, AssessmentKind kind)
{
    using namespace AssessedColumn;
    QList<GridColumn> columns{{Number},
                              {Department},
                              {Code},
                              {settings.IsShowAmount ? Item : Name, {}, ColumnStyle::Wrapped},
                              {Quantity, {}, ColumnStyle::Number},
                              {Status},
                              {AssessedColumn::Receipt},
                              {Moment},
                              {User}};
    if (kind == AssessmentKind::Clinical)
        columns.append({Remarks, {}, ColumnStyle::Wrapped});
    return columns;
}

}

AssessmentSheet::AssessmentSheet(Station &station, const Patient &patient, const QString &caption, AssessmentKind kind,
                                 const AssessmentTexts &texts, QWidget *parent)
    : ChargeSheet(station, patient, caption, parent), m_kind(kind), m_texts(texts)
{
    List().SetColumns(ListColumns(m_station.settings, kind));
    On(&List(), &ListGrid::Picked,
       [this](int row) { EnableListButtons(row >= 0 && m_station.settings.IsPrintChargeSlip, row >= 0); });
    On(&List(), &ListGrid::Chosen, [this](int row) { Revoke(row); });
}

void AssessmentSheet::Open(const SheetRules &rules)
{
    SetRules(rules);
    OfferCdf();
    LoadList();
}

void AssessmentSheet::Save()
{
    if (!ValidateLines() || !ConfirmCompleteLines() || !ConfirmSave())
        return;
    std::optional<Doctor> doctor;
    if (NeedsRequestingDoctor()) {
        doctor = AskRequestingDoctor(m_station, m_patient, this);
        if (!doctor)
            return;
    }
    const auto user = ConfirmOrGiveUp(m_station, this, m_texts.saveAgain, m_patient);
    if (!user)
        return;

    const QList<ChargeLine> lines = CompleteLines();
    QList<Remark> remarks;
    for (const ChargeLine &line : lines)
        remarks.append({line.department, line.remarks});
    const FurtherValues further = EntryValues(doctor);
    const NumberFor paper = Numbering(lines);
    const RequestGate gate = m_kind == AssessmentKind::Cash ? CashAssessmentGate() : ClinicalAssessmentGate();
    PostUnderNumber(m_station, paper, [&](const QString &number) {
        const NewAssessment assessment{
            .lines = lines, .paper = paper, .number = number, .user = user->id, .further = further};
        m_posting.Post(
            [&] {
                BeginSave(m_station, m_patient, {.gates = {gate}, .dependsOnStation = true});
                return SaveAssessment(m_station, m_patient, assessment);
            },
            [this, user, remarks](const SavedAssessment &saved) {
                ShowSaved({.number = saved.number,
                           .moment = saved.moment,
                           .assessedBy = SignedBy(*user),
                           .printedBy = user->name,
                           .remarks = SlipRemarks(remarks, false)});
            });
    });
}

void AssessmentSheet::ShowSaved(const AssessmentSlip &slip)
{
    const QString saved = AssessmentSavedUnder(slip.number);
    StartAnew(saved);
    const auto print = [&] {
        if (m_station.settings.IsPrintChargeSlip && !ShowAssessmentSlip(m_station, this, m_patient, slip))
            throw Refused({u"No lines were found for its slip."_s, Icon::Warning});
    };
    AfterSave(m_station, this, print, saved);
}

void AssessmentSheet::ReadList()
{
    List().Load([this] { return ListAssessments(m_station, m_patient.admission, m_kind); });
    for (int row = 0; row < List().Count(); ++row) {
        if (StateOf(List().Record(row)) == AssessedState::Revoked)
            List().SetRowColor(row, revokedLetters);
    }
}

void AssessmentSheet::Reprint(int row)
{
    const Row line = List().Record(row);
    if (IsReprintBarred(line))
        return Tell(this, m_texts.revokedNoReprint, Icon::Warning);
    const QString number = line.Trimmed(AssessedColumn::Number);
    const QString remarks = SlipRemarks(ListedRemarks(number), true);
    const auto user = ConfirmActingUser(m_station, this, m_patient);
    if (!user)
        return;
    const AssessmentSlip slip{.number = number,
                              .moment = line.Moment(AssessedColumn::Moment),
                              .assessedBy = line.Trimmed(AssessedColumn::User),
                              .printedBy = user->name,
                              .remarks = remarks,
                              .isReprint = true};
    if (!ShowAssessmentSlip(m_station, this, m_patient, slip))
        Tell(this, m_texts.revokedNoReprint, Icon::Warning);
}

QList<AssessmentSheet::Remark> AssessmentSheet::ListedRemarks(const QString &number) const
{
    QList<Remark> remarks;
    for (int row = 0; row < List().Count(); ++row) {
        const Row line = List().Record(row);
        if (line.Trimmed(AssessedColumn::Number) == number && line.HasColumn(AssessedColumn::Remarks))
            remarks.append({line.Trimmed(AssessedColumn::Department), line.Trimmed(AssessedColumn::Remarks)});
    }
    return remarks;
}

void AssessmentSheet::Revoke(int row)
{
    const Row line = List().Record(row);
    RefuseUnlessOpen(line);
    if (!Ask(this, u"Are you sure you want to revoke %1?"_s.arg(line.Trimmed(AssessedColumn::Item))))
        return LoadList();
    const auto user = AskRevokingUser(m_station, this, m_patient, m_texts.revokeAgain, m_texts.noRightToRevoke);
    if (!user)
        return;
    m_posting.Post(
        [&] {
            // The cashier may have taken the payment while the dialogs were open
            RefuseUnlessOpen(LockAssessedLine(m_station, m_patient.admission, m_kind, line));
            return RevokeAssessedLine(m_station, m_patient.admission, line, user->id, user->reason);
        },
        [this, item = line.Trimmed(AssessedColumn::Item)] { LoadListAfter(u"%1 was revoked."_s.arg(item)); });
}

void AssessmentSheet::RefuseUnlessOpen(const Row &line) const
{
    const AssessedState state = StateOf(line);
    if (state != AssessedState::Open)
        throw Refused(
            {state == AssessedState::Revoked ? m_texts.alreadyRevoked : m_texts.alreadyProcessed, Icon::Warning});
}
