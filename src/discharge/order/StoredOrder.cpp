#include "StoredOrder.h"

#include "data/Account.h"
#include "data/Station.h"
#include "data/StationLog.h"
#include "discharge/caserates/StoredCoding.h"
#include "platform/Database.h"
#include "startup/ActingUser.h"

namespace {

// Any letter that we do not know is one of billing's
OrderState StateOf(const QString &status)
{
    static const QMap<QString, OrderState> states{{QString(), OrderState::None},
                                                  {u"S"_s, OrderState::Saved},
                                                  {u"F"_s, OrderState::Sent},
                                                  {u"R"_s, OrderState::Revoked}};
    return states.value(status.toUpper(), OrderState::Printed);
}

std::optional<bool> AnswerOf(const QString &stored)
{
    return stored.isEmpty() ? std::nullopt : std::optional(stored == u"1");
}

QString AnswerText(std::optional<bool> answer)
{
    return answer ? QString::number(*answer) : u""_s;
}

}

StoredOrder ReadDischargeOrder(Station &station, const QString &admission, const QString &userId)
{
    const Result found = station.database.Call(u"STATION..Quorvin_GetDischargeOrder"_s, admission, userId);
    if (found.IsEmpty())
        throw Refused(AdmissionNotFound(admission));
    const Row order = found.First();
    return {.state = StateOf(order.Trimmed(u"RecordStatus")),
            .since = order.Moment(u"TransDate"),
            .by = order.Trimmed(u"UserName"),
            .mayChange = order.Flag(u"MayChange"),
            .entries = {.diagnosis = order.Text(u"FinalDiagnosis"),
                        .feeText = order.Text(u"MedicalFees"),
                        .remarks = order.Text(u"Remarks"),
                        .withOperation = AnswerOf(order.Trimmed(u"WithOperation")),
                        .operated = order.Moment(u"OperationDate"),
                        .operation = order.Text(u"Operation"),
                        .isCovidOnly = AnswerOf(order.Trimmed(u"CovidOnly"))}};
}

OrderEntries ReadSavedEntries(Station &station, const QString &admission)
{
    OrderEntries entries = ReadDischargeOrder(station, admission, station.user.EmployeeCode).entries;
    if (station.settings.UseICDNurseDischarge)
        entries.coding = ReadSavedCoding(station, admission);
    if (station.settings.DOrderCaseRate)
        entries.fees = ReadSavedFees(station, admission);
    return entries;
}

Receipt WriteDischargeOrder(Station &station, const QString &admission, const OrderEntries &entries, OrderStep step,
                            const QString &userId)
{
    station.database.Call(u"STATION..Quorvin_SaveDischargeOrder"_s, admission, userId, step == OrderStep::Send,
                          entries.diagnosis, entries.feeText, entries.remarks, AnswerText(entries.withOperation),
                          entries.operated.isValid() ? QVariant(entries.operated) : QVariant(), entries.operation,
                          AnswerText(entries.isCovidOnly));
    if (entries.coding)
        WriteCoding(station, admission, *entries.coding);
    if (entries.fees)
        WriteFees(station, admission, *entries.fees);
    return WriteLoggedReceipt(station, admission,
                              step == OrderStep::Send ? u"DISCHARGE ORDER SENT"_s : u"DISCHARGE ORDER SAVED"_s, userId);
}

Receipt RevokeDischargeOrder(Station &station, const QString &admission, const ActingUser &user)
{
    station.database.Call(u"STATION..Quorvin_RevokeDischargeOrder"_s, admission, user.id, user.reason);
    return WriteLoggedReceipt(station, admission, u"DISCHARGE ORDER REVOKED: "_s + user.reason, user.id);
}

Result ReadBillingChecklist(Station &station, const QString &admission)
{
    return station.database.Call(u"STATION..Quorvin_GetBillingChecklist"_s, admission);
}

bool IsDoctorUser(Station &station, const QString &employee)
{
    return station.database.Value(u"SELECT STATION.dbo.Quorvin_IsDoctorUser(?) AS IsDoctor"_s, employee).toInt() == 1;
}
