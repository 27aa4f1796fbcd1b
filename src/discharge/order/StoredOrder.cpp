#include "StoredOrder.h"

#include "components/PatientSearch.h"
#include "data/Account.h"
#include "data/Locks.h"
#include "data/Patient.h"
#include "data/Station.h"
#include "data/StationLog.h"
#include "platform/database/Database.h"
#include "startup/ActingUser.h"

namespace {

// Any other letter is billing's, which has received the order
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

QString OperationText(const OrderEntries &entries)
{
    if (!entries.withOperation)
        return {};
    return *entries.withOperation ? u"%1 on %2"_s.arg(entries.operation, DateTimeText(entries.operated)) : u"None"_s;
}

QString CovidText(const OrderEntries &entries)
{
    return entries.isCovidOnly ? FieldText(*entries.isCovidOnly) : QString();
}

QString DiagnosisText(const OrderEntries &entries)
{
    return entries.coding ? StoredText(*entries.coding) : entries.diagnosis;
}

// All that is stored of the fees, to tell whether they have changed
QString FeesText(const OrderEntries &entries)
{
    const Fees fees = entries.fees.value_or(Fees());
    QStringList lines;
    for (const CaseTag list : Fees::Lists) {
        for (const FeeLine &line : fees[list])
            lines.append(JoinedText({CaseTypeOf(list), line.doctorId, line.name.trimmed(),
                                     line.amount ? FieldText(*line.amount) : QString(), line.roleId}));
    }
    return lines.join(u'\n');
}

}

QList<RecordField<OrderEntries>> OrderFields()
{
    using Order = OrderEntries;
    return {{.label = u"Final diagnosis"_s,
             .text = [](const Order &order) { return DiagnosisText(order) + u'\n' + FeesText(order); },
             .take =
                 [](Order &order, const Order &from) {
                     order.coding = from.coding;
                     order.diagnosis = from.diagnosis;
                     order.fees = from.fees;    // they depend on the coding's tags
                 },
             .shown =
                 [](const Order &order) {
                     const QString diagnosis = order.coding ? DescribeCoding(*order.coding) : order.diagnosis;
                     return order.fees ? diagnosis + u"\nDoctors' fees: "_s + DescribeFees(*order.fees) : diagnosis;
                 }},
            Field(u"Medical fees"_s, &Order::feeText),
            {.label = u"Operation"_s,
             .text = OperationText,
             .take =
                 [](Order &order, const Order &from) {
                     order.withOperation = from.withOperation;
                     order.operated = from.operated;
                     order.operation = from.operation;
                 }},
            Field(u"Remarks"_s, &Order::remarks),
            {.label = u"Covid-19 only"_s, .text = CovidText, .take = [](Order &order, const Order &from) {
                 order.isCovidOnly = from.isCovidOnly;
             }}};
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

OrderEntries ReadOrderEntries(Station &station, const Patient &patient, CodingUse use)
{
    const Settings &settings = station.settings;
    const bool isCaseRate = use == CodingUse::CaseRateOrder;
    OrderEntries entries = ReadDischargeOrder(station, patient.admission, station.user.EmployeeCode).entries;
    if (settings.UseICDNurseDischarge) {
        const bool takesPosted = isCaseRate && !settings.IsSite(Site::QRHC);
        entries.coding = ReadCoding(station, patient.admission, use,
                                    takesPosted ? ReadPostedProcedures(station, patient.admission) : Result());
    }
    if (isCaseRate)
        entries.fees = ReadFees(station, patient);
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
    LockAdmission(station, admission);
    station.database.Call(u"STATION..Quorvin_RevokeDischargeOrder"_s, admission, user.id, user.reason);
    if (station.settings.DOrderCaseRate)
        DropProposedFees(station, RequirePatient(station, admission));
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
