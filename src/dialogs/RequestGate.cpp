#include "RequestGate.h"

#include "data/Account.h"
#include "data/DepartmentCodes.h"
#include "data/Errors.h"
#include "data/Generics.h"
#include "data/Patient.h"
#include "data/Rights.h"
#include "data/Station.h"
#include "platform/database/Database.h"
#include "platform/text/Formats.h"

namespace {

std::optional<Refusal> CheckFinalNotice(Station &station, const Patient &patient)
{
    if (!station.settings.NoRequestingAfterFinalNotice || !HasDischargeNotice(station, patient.admission))
        return std::nullopt;
    return Refusal{u"Final discharge order was already sent for %1."_s.arg(patient.name), Icon::Critical};
}

// Every step but the cover, which PassCover asks and CheckCover repeats
std::optional<Refusal> CheckStep(Station &station, const Patient &patient, const RequestGate &gate,
                                 const RequestGate::Step &step)
{
    const auto unless = [&](bool isFine, Icon icon) {
        return isFine ? std::nullopt
                      : std::optional(Refusal{QString(step.refusal).replace(u"%1"_s, patient.name), icon});
    };
    switch (step.check) {
    case RequestGate::Right:
        return unless(HasNurseRight(station, NurseRight::Request), Icon::Information);
    case RequestGate::OpenAccount:
        return CheckAccountOpen(station, patient.admission);
    case RequestGate::NotBilled:
        return unless(!IsAccountClosed(station, patient.admission), Icon::Warning);
    case RequestGate::Clearance:
        return unless(!IsDepartmentCleared(station, patient.admission, gate.department), Icon::Information);
    case RequestGate::FinalNotice:
        return CheckFinalNotice(station, patient);
    case RequestGate::DischargeOrder:
        return unless(!station.settings.NoChargesAfterDOrder || !HasDischargeNotice(station, patient.admission),
                      Icon::Critical);
    case RequestGate::RoomClass:
        return unless(HasRoomClass(station, patient.admission), Icon::Critical);
    case RequestGate::NursingCover:
        return unless(station.settings.ISAllowNursePostChargesIfCashBasis || !IsNotOkeyNS(station, patient.admission),
                      Icon::Warning);
    case RequestGate::Diagnosis:
        return unless(HasAdmittingDiagnosis(station, patient), Icon::Critical);
    case RequestGate::HeightWeight:
        return unless(HasHeightWeight(station, patient), Icon::Critical);
    case RequestGate::Prerequisites:
        return CheckTransactionPrerequisites(station, patient);
    case RequestGate::Cover:
        break;
    }
    throw std::logic_error("A request gate has a step that is not checked.");
}

// The answer, or nothing when the question fails; the nurse is then told
template <typename Question>
auto AskAccounting(Station &station, QWidget *parent, Question question) -> std::optional<decltype(question())>
{
    try {
        return question();
    } catch (const DatabaseError &error) {
        ReportError(station, parent, error, u"The pharmacy credit limit could not be checked in full."_s);
        return std::nullopt;
    }
}

std::optional<Refusal> CheckTotal(const Station &station, Money total)
{
    if (total <= Money::FromDouble(station.settings.PHCreditLimit))
        return std::nullopt;
    return Refusal{u"Pharmacy credit limit for this patient is not enough to accomodate your requests."_s,
                   Icon::Critical};
}

std::optional<Approval> ApproveStat(Station &station, QWidget *parent, const Patient &patient, const RequestGate &gate)
{
    if (gate.statQuestion.isEmpty() || !station.settings.IsAllowByPassClinicalDepartmentCashBasis
        || !Ask(parent, gate.statQuestion))
        return std::nullopt;
    return ApproveOrGiveUp(station, parent, gate.statRetry, patient);
}

std::optional<RequestGate::Coverage> ReadCoverage(Station &station, const Patient &patient, const RequestGate &gate)
{
    return gate.readCoverage ? gate.readCoverage(station, patient.admission)
                             : RequestGate::Coverage{IsCovered(station, patient.admission, gate.cover)};
}

Refusal NotCovered(const Patient &patient, const RequestGate::Coverage &coverage, QString refusal)
{
    return {refusal.replace(u"%1"_s, patient.name).replace(u"%2"_s, coverage.name), Icon::Warning};
}

bool PassCover(Station &station, QWidget *parent, const Patient &patient, const RequestGate &gate,
               const QString &refusal, GateResult &gateResult)
{
    const auto coverage = ReadCoverage(station, patient, gate);
    if (!coverage || coverage->isCovered)
        return coverage.has_value();
    TellIfRefused(parent, NotCovered(patient, *coverage, refusal));
    gateResult.approval = ApproveStat(station, parent, patient, gate);
    return gateResult.approval.has_value();
}

// The item itself and, where the hospital goes by generics, the other codes of a medicine
QStringList CodesOf(Station &station, const QString &department, const QString &item)
{
    const bool hasOthers = department == Dept::Pharmacy && station.settings.Bygeneric;
    return hasOthers ? CodesOfMedicine(station, item) : QStringList{item};
}

std::optional<Refusal> CheckCover(Station &station, const Patient &patient, const RequestGate &gate,
                                  const QString &refusal)
{
    const auto coverage = ReadCoverage(station, patient, gate);
    if (!coverage)
        return AdmissionNotFound(patient.admission);
    return coverage->isCovered ? std::nullopt : std::optional(NotCovered(patient, *coverage, refusal));
}

// Whether the nurse has agreed to repeat this processing of today. That holds also for one before the one that she was
// told of: the hospital names it when the later one was revoked.
bool IsKnown(const QString &processing, const QString &known)
{
    const auto moment = ParseDateTime(processing), knownMoment = ParseDateTime(known);
    return moment && knownMoment ? *moment <= *knownMoment : processing == known;
}

const QString enterAgain = u" Please remove it from the list, and enter it again only if it is to be repeated."_s;

std::optional<Refusal> CheckPostedMeanwhile(Station &station, const Patient &patient, const RequestedItem &item,
                                            const QString &what)
{
    const auto time = PostedTodayAt(station, patient, item.department, item.code);
    if (!time || IsKnown(*time, item.knownProcessing))
        return std::nullopt;
    return EnteredMeanwhile(what.arg(*time));
}

// Asks for pending requests first: one that the department processes between the two questions is found by the second
std::optional<Refusal> CheckSentMeanwhile(Station &station, const Patient &patient, const RequestedItem &item)
{
    if (const auto pending = CheckPending(station, patient, item.department, item.code))
        return pending;
    if (item.knownPending) {
        for (const QString &pending : PendingOfAnyBrand(station, patient, item.department, item.code)) {
            if (!item.knownPending->contains(pending))
                return Refusal{pending + enterAgain, Icon::Warning};
        }
    }
    return CheckPostedMeanwhile(station, patient, item, u"A request for this item was processed today at %1"_s);
}

}

Refusal EnteredMeanwhile(const QString &what)
{
    return {what + u", after you had entered yours."_s + enterAgain, Icon::Warning};
}

std::optional<GateResult> PassGate(Station &station, QWidget *parent, const Patient &patient, const RequestGate &gate)
{
    GateResult gateResult;
    for (const RequestGate::Step &step : gate.steps) {
        if (step.check == RequestGate::Cover && gate.hasCreditLimit && AskIfCreditLimited(station, parent, patient)) {
            if (AskPHCreditLimit(station, parent, patient) == CreditLimit::Exceeded)
                return std::nullopt;
            continue;
        }
        const bool isPassed = step.check == RequestGate::Cover
            ? PassCover(station, parent, patient, gate, step.refusal, gateResult)
            : !TellIfRefused(parent, CheckStep(station, patient, gate, step));
        if (!isPassed)
            return std::nullopt;
    }
    return gateResult;
}

std::optional<Refusal> CheckGate(Station &station, const Patient &patient, const RequestGate &gate,
                                 const std::optional<Approval> &approval)
{
    for (const RequestGate::Step &step : gate.steps) {
        const bool isCover = step.check == RequestGate::Cover;
        if (isCover && approval)
            continue;
        if (auto refusal
            = isCover ? CheckCover(station, patient, gate, step.refusal) : CheckStep(station, patient, gate, step))
            return refusal;
    }
    return std::nullopt;
}

bool AskIfCreditLimited(Station &station, QWidget *parent, const Patient &patient)
{
    return station.settings.UsePHCreditLimit
        && !AskAccounting(station, parent, [&] { return IsHMOPatient(station, patient.admission); }).value_or(false);
}

CreditLimit AskPHCreditLimit(Station &station, QWidget *parent, const Patient &patient, Money requested)
{
    const auto charged = AskAccounting(station, parent, [&] { return GetTotalPHCharges(station, patient.admission); });
    if (TellIfRefused(parent, CheckTotal(station, charged.value_or(Money()) + requested)))
        return CreditLimit::Exceeded;
    return charged ? CreditLimit::Kept : CreditLimit::Unknown;
}

std::optional<Refusal> CheckPHCreditLimit(Station &station, const Patient &patient, Money requested)
{
    return CheckTotal(station, GetTotalPHCharges(station, patient.admission) + requested);
}

std::optional<Refusal> CheckPending(Station &station, const Patient &patient, const QString &department,
                                    const QString &item)
{
    const Result pending
        = station.database.Call(u"STATION..Nurse_CheckExamStatus"_s, patient.admission, item, department);
    if (pending.IsEmpty())
        return std::nullopt;
    return Refusal{
        u"The same exam had been requested at %1 and it is pending."_s.arg(pending.First().Trimmed(u"Requestdate")),
        Icon::Question, u"Confirmation"_s};
}

QStringList PendingOfAnyBrand(Station &station, const Patient &patient, const QString &department, const QString &item)
{
    QStringList texts;
    for (const QString &code : CodesOf(station, department, item)) {
        if (const auto pending = CheckPending(station, patient, department, code))
            texts.append(pending->text);
    }
    return texts;
}

void RequireNoneSentMeanwhile(Station &station, const Patient &patient, const QList<RequestedItem> &items)
{
    for (const RequestedItem &item : items) {
        if (auto refusal = CheckSentMeanwhile(station, patient, item)) {
            refusal->text.prepend(u"Nothing was sent because of %1.\n\n"_s.arg(item.description.toUpper()));
            throw Refused(*refusal);
        }
    }
}

void RequireNonePostedMeanwhile(Station &station, const Patient &patient, const QList<RequestedItem> &items)
{
    for (const RequestedItem &item : items) {
        if (auto refusal = CheckPostedMeanwhile(station, patient, item, u"This item was posted today at %1"_s)) {
            refusal->text.prepend(u"Nothing was saved because of %1.\n\n"_s.arg(item.description.toUpper()));
            throw Refused(*refusal);
        }
    }
}

std::optional<QString> PostedTodayAt(Station &station, const Patient &patient, const QString &department,
                                     const QString &item)
{
    std::optional<QString> latest;
    for (const QString &code : CodesOf(station, department, item)) {
        const Result posted
            = station.database.Call(u"STATION..Nurse_CheckExam_Posted"_s, patient.admission, code, department);
        if (posted.IsEmpty())
            continue;
        const QString time = posted.First().Trimmed(u"ProcessDate");
        if (!latest || !IsKnown(time, *latest))
            latest = time;
    }
    return latest;
}

RepeatCheck CheckRepeat(Station &station, QWidget *parent, const Patient &patient, const QString &department,
                        const QString &item)
{
    if (TellIfRefused(parent, CheckPending(station, patient, department, item)))
        return {};
    const QStringList pending = PendingOfAnyBrand(station, patient, department, item);
    if (!pending.isEmpty()
        && !Ask(parent, pending.first() + u"\n\nDo you wish to request this one too?"_s, Icon::Critical, u"Message "_s,
                Answer::Neither))
        return {};
    const auto time = PostedTodayAt(station, patient, department, item);
    if (!time)
        return {.isPassed = true, .knownPending = pending};
    const QString question = u"A request for this item was processed today at %1. Do you wish to repeat it?"_s;
    return {.isPassed = Ask(parent, question.arg(*time), Icon::Critical, u"Message "_s, Answer::Neither),
            .knownProcessing = *time,
            .knownPending = pending};
}
