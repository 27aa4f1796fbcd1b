#include "Assessments.h"

#include "charges/sheet/AsEntered.h"
#include "charges/sheet/OxygenReadings.h"
#include "components/RatedItem.h"
#include "data/Locks.h"
#include "data/Station.h"
#include "dialogs/RequestGate.h"
#include "platform/database/Database.h"
#include "platform/messages/Refusal.h"
#include "platform/text/Formats.h"

namespace {

// Refused when another nurse has assessed the same since it was entered: the family would pay for it twice
void RequireNoneAssessedMeanwhile(Station &station, const QString &admission, const QList<ChargeLine> &lines)
{
    for (const ChargeLine &line : lines) {
        if (!line.knownPosting)    // an item that may be repeated without a question
            continue;
        const auto moment = AssessedTodayAt(station, admission, line.department, line.code);
        if (!moment || *moment <= line.knownAssessment)
            continue;
        Refusal refusal = EnteredMeanwhile(u"This item was assessed today at "_s + DateTimeText(*moment));
        refusal.text.prepend(u"Nothing was saved because of %1.\n\n"_s.arg(line.description.toUpper()));
        throw Refused(refusal);
    }
}

}

Result ListAssessments(Station &station, const QString &admission, AssessmentKind kind)
{
    return station.database.Call(kind == AssessmentKind::Cash ? u"STATION..sp_Nurse_AssessmentStatus"_s
                                                              : u"STATION..sp_Nurse_Clinical_AssessmentStatus"_s,
                                 admission);
}

Result ClinicalDepartments(Station &station, const QString &admission)
{
    return station.database.Call(u"STATION..sp_Nurse_Get_Assess_ClinicalDeparment"_s, admission,
                                 station.settings.IsAllowClinicalAssessmentWithoutValidation ? 1 : 0);
}

AssessedState StateOf(const Row &line)
{
    const QString status = line.Trimmed(AssessedColumn::Status).toUpper();
    if (status == u"REVOKED")
        return AssessedState::Revoked;
    return status == u"GIVEN" || status.startsWith(u"OR") ? AssessedState::Processed : AssessedState::Open;
}

std::optional<QDateTime> AssessedTodayAt(Station &station, const QString &admission, const QString &department,
                                         const QString &item)
{
    const Result found = station.database.Call(u"STATION..Quorvin_GetLastAssessment"_s, admission, department, item);
    return found.IsEmpty() ? std::nullopt : std::optional(found.First().Moment(u"Moment"));
}

SavedAssessment SaveAssessment(Station &station, const Patient &patient, const NewAssessment &assessment)
{
    const QString &number = assessment.number;
    SecureNumber(station, assessment.paper, number);
    RequireAsEntered(station, patient, assessment.lines, TakesStock::No);
    RequireNoneAssessedMeanwhile(station, patient.admission, assessment.lines);
    const QDateTime moment = station.database.Now();
    station.database.Query(u"DELETE FROM STATION..tbNurseAssessPrint"_s);
    for (const ChargeLine &line : assessment.lines) {
        station.database.CallWith(u"STATION..sp_Nurse_AssessmentEntry"_s,
                                  QVariantList{patient.hospitalNumber, patient.admission, patient.name,
                                               DateTimeText(moment), line.code, line.quantity.value(), number,
                                               line.Amount().ToText(), assessment.user, line.department}
                                      + assessment.further(line));
        SaveOxygenReading(station, patient.admission, number, line, assessment.user);
    }
    return {Receipt::Query(u"SELECT Refnum FROM BILLING..tbCashAssessment WHERE Refnum = ?"_s, {number}), number,
            moment};
}

Row LockAssessedLine(Station &station, const QString &admission, AssessmentKind kind, const Row &line)
{
    LockAdmission(station, admission);
    LockNumber(station, line.Trimmed(AssessedColumn::Number));
    for (const Row &current : ListAssessments(station, admission, kind)) {
        const auto isSame = [&](int column) { return current.Trimmed(column) == line.Trimmed(column); };
        if (isSame(AssessedColumn::Id) && isSame(AssessedColumn::Number))
            return current;
    }
    throw Refused({u"This assessment is no longer on the list. Nothing was revoked."_s, Icon::Warning});
}

Receipt RevokeAssessedLine(Station &station, const QString &admission, const Row &line, const QString &user,
                           const QString &reason)
{
    const QString id = line.Trimmed(AssessedColumn::Id);
    station.database.Call(u"STATION..sp_Nurse_Revoke_Assessment"_s, admission, id, user, reason);
    return Receipt::Call(u"STATION..Quorvin_FindRevokedAssessment"_s, {admission, id});
}

std::optional<Money> GetPackageRate(Station &station, const QString &code, const QString &rateClass)
{
    const Result found = station.database.Query(u"SELECT * FROM INVENTORY..tbInvPackage WHERE PackageID = ?"_s, code);
    const QString column = u"Rate"_s + rateClass;
    if (found.IsEmpty() || !IsRequestRateClass(rateClass) || found.First().IsNull(column))
        return std::nullopt;
    return found.First().Amount(column);
}
