#include "Account.h"

#include "Admissions.h"
#include "Errors.h"
#include "Patient.h"
#include "Station.h"
#include "platform/database/Database.h"

Refusal AdmissionNotFound(const QString &admission)
{
    return {u"The admission %1 was not found."_s.arg(admission), Icon::Warning};
}

std::optional<Refusal> CheckAccountOpen(Station &station, const QString &admission)
{
    const Result found = GetAdmission(station, admission);
    if (found.IsEmpty())
        return AdmissionNotFound(admission);
    if (found.First().IsNull(u"BillingDate"))
        return std::nullopt;
    return Refusal{
        u"The patient's account has already been closed. \n\nIf you have transaction to make, please notify the "
        "Billing staff immediately for further instructions."_s,
        Icon::Warning};
}

bool IsAccountClosed(Station &station, const QString &admission)
{
    return CheckAccountOpen(station, admission).has_value();
}

bool IsReceivableUpdate(Station &station, const QString &admission)
{
    const Result found
        = station.database.Call(u"PATIENT_DATA..sp_Check_Patient_For_ReceivableUpdate"_s, admission.trimmed());
    return !found.IsEmpty() && found.First().Flag(u"IsReceivableUpdate");
}

std::optional<Refusal> CheckNotInvoiced(Station &station, const QString &admission)
{
    if (IsReceivableUpdate(station, admission))
        return std::nullopt;
    return Refusal{u"Record indicates that the Patient's Account was already been invoiced. \n Please contact Accounts "
                   "Receivable Section."_s};
}

bool IsDepartmentCleared(Station &station, const QString &admission, const QString &department)
{
    const Result cleared = station.database.Call(u"STATION..sp_Nurse_Check_ClearedDepartment"_s, admission.trimmed(),
                                                 department.trimmed());
    return !cleared.IsEmpty() && !cleared.First().Trimmed(u"ClearDate").isEmpty();
}

bool HasDischargeNotice(Station &station, const QString &admission)
{
    return station.database.Exists(
        u"SELECT TOP 1 1 FROM STATION..tbNurseDischargeNotice WHERE IDNum = ? AND RecordStatus IN ('F', 'P')"_s,
        admission.trimmed());
}

bool IsHMOPatient(Station &station, const QString &admission)
{
    const Result hmo = station.database.Call(u"RADIOLOGY..Radiology_CheckIfHMO"_s, admission.trimmed());
    return !hmo.IsEmpty() && hmo.First().Trimmed(u"Class").compare(u'P', Qt::CaseInsensitive) == 0;
}

bool IsChargeAccount(Station &station, const QString &admission)
{
    const Result found = station.database.Query(
        u"SELECT HospNum, AccountNum FROM PATIENT_DATA..tbPatient WHERE IDNum = ?"_s, admission.trimmed());
    return !found.IsEmpty() && found.First().Trimmed(u"AccountNum") != found.First().Trimmed(u"HospNum");
}

bool IsCF4Applicable(Station &station, const QString &admission)
{
    const QString number = admission.trimmed();
    const QString start = station.settings.RequireCF4Start.trimmed();
    const QString table = IsOutPatientNumber(number) ? u"PATIENT_DATA..tbOutPatient"_s : u"PATIENT_DATA..tbPatient"_s;
    const QString admittedSince
        = u"SELECT 1 AS Found FROM %1 WHERE IDNum = ? AND CONVERT(varchar(10), AdmDate, 121) >= ?"_s;
    return (start.isEmpty() || station.database.Exists(admittedSince.arg(table), number, start))
        && !station.database.Call(u"STATION..CheckIfValidPHICPatient"_s, number).IsEmpty();
}

Money GetTotalPHCharges(Station &station, const QString &admission)
{
    const Result total = station.database.Call(u"STATION..GetTotalPHCharges_Requests"_s, admission.trimmed());
    return total.IsEmpty() ? Money() : total.First().Amount(u"TotalPH");
}

bool IsOverPHCreditLimit(Station &station, const QString &admission) noexcept
{
    try {
        return GetTotalPHCharges(station, admission).ToDouble() > station.settings.PHCreditLimit;
    } catch (const std::exception &error) {
        WriteErrorLog(station, QString::fromUtf8(error.what()), u"IsOverPHCreditLimit"_s);
        return false;
    }
}

bool IsCovered(Station &station, const QString &admission, const QString &column)
{
    const Result found = GetAdmission(station, admission);
    return !found.IsEmpty() && found.First().Flag(column);
}

bool IsNotOkeyNS(Station &station, const QString &admission)
{
    const Result found
        = station.database.Query(u"SELECT OkeyNS FROM PATIENT_DATA..tbPatient2 WHERE IDNum = ?"_s, admission.trimmed());
    return !found.IsEmpty() && !found.First().IsNull(u"OkeyNS") && !found.First().Flag(u"OkeyNS");
}

bool HasRoomClass(Station &station, const QString &admission)
{
    const Result found = GetAdmission(station, admission);
    return !found.IsEmpty() && !found.First().Trimmed(u"RoomClassID").isEmpty();
}

bool HasAdmittingDiagnosis(const Station &station, const Patient &patient)
{
    return !station.settings.isRequireAdmittingDiagnosis || !patient.admittingDiagnosis.trimmed().isEmpty();
}

bool HasHeightWeight(const Station &station, const Patient &patient)
{
    return !station.settings.RequireHtWt || !(patient.height.trimmed().isEmpty() || patient.weight.trimmed().isEmpty());
}

std::optional<Refusal> CheckTransactionPrerequisites(const Station &station, const Patient &patient)
{
    if (!HasAdmittingDiagnosis(station, patient))
        return Refusal{u"Please provide patient's admitting diagnosis first before making any transaction."_s,
                       Icon::Critical};
    if (!HasHeightWeight(station, patient))
        return Refusal{u"Please provide patient's height and weight before making any transaction."_s, Icon::Critical};
    return std::nullopt;
}
