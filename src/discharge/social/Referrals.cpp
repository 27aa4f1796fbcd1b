#include "Referrals.h"

#include "components/PatientSearch.h"
#include "data/Locks.h"
#include "data/Patient.h"
#include "data/Rates.h"
#include "data/Station.h"
#include "data/StationLog.h"
#include "platform/database/Database.h"
#include "platform/messages/Refusal.h"
#include "platform/text/Formats.h"
#include "window/ReportPatient.h"

using namespace ReferralColumn;

namespace {

QString GetEmployeeName(Station &station, const QString &employeeId)
{
    return station.database
        .Value(u"SELECT ISNULL(LastName, '') + ', ' + ISNULL(FirstName, '') AS Employee "
               "FROM PASSWORD..tbPasswordMaster WHERE EmployeeID = ?"_s,
               employeeId)
        .toString();
}

bool IsStillPending(Station &station, const QString &number)
{
    for (const Row &referral : GetReferrals(station)) {
        if (referral.Trimmed(Number) == number)
            return StatusOf(referral) == ReferralStatus::Pending;
    }
    return false;
}

}

void RequireServicePatient(Station &station, const Patient &patient)
{
    if (FindPatientClass(station, patient.admission) != u"S")
        throw Refused({u"Patient %1 is not a SERVICE patient."_s.arg(patient.name)});
}

Receipt SaveReferral(Station &station, const Patient &patient, const ReferralReasons &reasons, const QString &userId)
{
    LockAdmission(station, patient.admission);
    RequireServicePatient(station, patient);
    QVariantList content;
    for (const bool isTicked : reasons.ticks)
        content.append(isTicked ? u"Y"_s : u"N"_s);
    content.append(WithCrLf(reasons.others));
    station.database.CallWith(u"STATION..SaveNurseMSSReferral"_s,
                              QVariantList{patient.admission, patient.hospitalNumber, CurrentDiagnosis(patient)}
                                  + content + QVariantList{userId, station.id});
    return Receipt::Query(u"SELECT ReferralNo FROM STATION..tbNurseMSSReferral WHERE Idnum = ? AND Tick1 = ? "
                          "AND Tick2 = ? AND Tick3 = ? AND Tick4 = ? AND Tick5 = ? "
                          "AND CONVERT(varchar(8000), Others) = ?"_s,
                          QVariantList{patient.admission} + content);
}

ReferralReasons LoadReferral(Station &station, const QString &admission, const QString &number)
{
    const Result found = station.database.Query(
        u"SELECT Tick1, Tick2, Tick3, Tick4, Tick5, Others FROM STATION..tbNurseMSSReferral WHERE Idnum = ? AND ReferralNo = ?"_s,
        admission, number);
    if (found.IsEmpty())
        return {};
    ReferralReasons reasons{.others = found.First().Text(u"Others")};
    for (size_t reason = 0; reason < reasons.ticks.size(); ++reason)
        reasons.ticks[reason] = found.First().Text(int(reason)) == u"Y";
    return reasons;
}

Result GetReferrals(Station &station)
{
    return station.database.Call(u"STATION..GetNurseMSSReferrals"_s, station.id);
}

ReferralStatus StatusOf(const Row &referral)
{
    static const QHash<QString, ReferralStatus> statuses{{u"PENDING"_s, ReferralStatus::Pending},
                                                         {u"INCLUDE TO BILL"_s, ReferralStatus::IncludeToBill},
                                                         {u"CASH-BASIS"_s, ReferralStatus::CashBasis},
                                                         {u"DISAPPROVED"_s, ReferralStatus::Disapproved},
                                                         {u"REVOKED"_s, ReferralStatus::Revoked}};
    return statuses.value(referral.Trimmed(Status).toUpper(), ReferralStatus::Unknown);
}

// Which codes in the table mean that a referral is pending is the hospital's own matter, so that only the list can say.
// The update tests that the code is still the one from before the list was read: the social service may answer in
// between.
bool RevokeReferral(Station &station, const Row &referral, const QString &userId)
{
    const QString admission = referral.Trimmed(Admission), number = referral.Trimmed(Number);
    Transaction change(station.database);
    LockAdmission(station, admission);
    const QString status
        = station.database
              .Value(u"SELECT ISNULL(Status, '') AS Status FROM STATION..tbNurseMSSReferral WHERE ReferralNo = ?"_s,
                     number)
              .toString();
    const bool isRevoked = IsStillPending(station, number)
        && station.database.Change(
            u"UPDATE STATION..tbNurseMSSReferral SET Status = 'R' WHERE ReferralNo = ? AND ISNULL(Status, '') = ?"_s,
            number, status);
    change.Commit();
    if (isRevoked)
        TryWriteStationLog(station, admission, u"Revoke MSS Referral"_s, userId);
    return isRevoked;
}

Report ReferralReport(Station &station, const Row &referral)
{
    const Result found = station.database.Query(
        u"SELECT Others, CONVERT(varchar(10), DateApproved, 101) AS DateApproved, Re, Category, "
        "CONVERT(varchar(10), ScheduleDate, 101) AS ScheduleDate, ApprovedBy "
        "FROM STATION..tbNurseMSSReferral WHERE ReferralNo = ?"_s,
        referral.Trimmed(Number));
    const auto text = [&](QStringView column) { return found.IsEmpty() ? QString() : found.First().Text(column); };
    Report report{u"MSSReferral"_s,
                  {{u"Name"_s, referral.Trimmed(Name)},
                   {u"Admission"_s, referral.Trimmed(Admission)},
                   {u"Approver"_s, GetEmployeeName(station, text(u"ApprovedBy"))}}};
    for (const QString &column : {u"DateApproved"_s, u"Re"_s, u"Category"_s, u"Others"_s, u"ScheduleDate"_s})
        report.values.insert(column, text(column));
    if (const auto patient = FindPatient(station, referral.Trimmed(Admission)))
        AddPatient(report, *patient);    // for the foot of the page
    return report;
}
