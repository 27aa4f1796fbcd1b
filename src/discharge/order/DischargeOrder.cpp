#include "DischargeOrder.h"

#include "data/DepartmentCodes.h"
#include "data/Requests.h"
#include "data/Station.h"
#include "platform/database/Database.h"
#include "platform/text/Formats.h"

namespace {

const QString notNow = u"You can't send discharge order at this time. "_s;

bool HasUnpaidAssessments(Station &station, const QString &admission)
{
    return !station.database.Call(u"STATION..Check_UnpaidAssessments"_s, admission, Dept::NursingServices).IsEmpty();
}

bool HasRemoteControlCharges(Station &station, const QString &admission)
{
    const Result charged = station.database.Call(u"STATION..sp_Check_RemoteControl_Charges"_s, admission);
    return !charged.IsEmpty() && charged.First().Amount(0) > Money();
}

QStringList DepartmentsWithPendingResults(Station &station, const QString &admission)
{
    QStringList departments;
    for (const Row &row : station.database.Call(u"STATION..CheckWithPendingResults"_s, admission))
        departments.append(row.Trimmed(0));
    departments.removeDuplicates();    // there may be a row for each result
    return departments;
}

bool HasPendingReturns(Station &station, const QString &admission)
{
    return station.database.Exists(
        u"SELECT TOP 1 1 FROM INVENTORY..tbPharmaCommunication WHERE IDNum = ? AND ISNULL(RecordStatus, '') = ''"_s,
        admission);
}

}

std::optional<Refusal> CheckDischargeOrder(Station &station, const QString &admission, Occasion occasion)
{
    const Settings &settings = station.settings;
    const QTime cutoff = settings.CutoffClearanceTime.time();
    if (settings.IsCutoffClearance && cutoff.isValid() && cutoff <= station.database.Now().time())
        return Refusal{
            u"Sending of Discharge Order is up to  %1 only.\nPlease notify immediately the Billing staff  for "
            "further instructions."_s.arg(TimeText(cutoff))};
    if ((occasion == Occasion::Sending || !settings.EnableSaveButtonDischargeOrder)
        && HasPendingRequests(station, admission))
        return Refusal{
            notNow
            + u"There are still pending requests.\nPlease cancel pending requests first or notify concerned cost "
              "centers to process requests for this patient."_s};
    if (settings.ChkUnpaidAssessDOrder && HasUnpaidAssessments(station, admission))
        return Refusal{notNow + u"There are still unpaid assessments."_s};
    if (settings.CheckRemoteCharges && HasRemoteControlCharges(station, admission))
        return Refusal{u"Records indicate that the patient has Remote Control charges. \n"
                       "Please credit first the Remote Control charges before sending Discharge Order."_s};
    if (settings.CheckPendingResultDcrOrder) {
        if (const QStringList departments = DepartmentsWithPendingResults(station, admission); !departments.isEmpty())
            return Refusal{notNow + u"There are still pending results.\nPlease notify the following departments: "_s
                           + departments.join(u", "_s)};
    }
    if (settings.CheckPendingReturnDcrOrder && HasPendingReturns(station, admission))
        return Refusal{notNow + u"There are still pending requests for returned items."_s};
    return std::nullopt;
}
