#include "PostCharges.h"

#include "OxygenTanks.h"
#include "charges/sheet/AsEntered.h"
#include "charges/sheet/OxygenReadings.h"
#include "components/Drugs.h"
#include "components/Numbers.h"
#include "data/Account.h"
#include "data/DepartmentCodes.h"
#include "data/Station.h"
#include "platform/database/Database.h"
#include "platform/text/Formats.h"
#include "startup/ActingUser.h"

namespace {

void SavePrintLine(Station &station, const SlipHead &slip, const ChargeLine &line)
{
    if (line.package.isEmpty() || !station.settings.OnlyShowPackageCSlip)
        station.database.Call(u"STATION..sp_Nurse_SaveChargePrint"_s, line.code, line.Amount().ToText(),
                              line.quantity.value(), line.department, line.description, station.id,
                              slip.patient.admission);
}

bool IsHeartStationRevenueItem(Station &station, const ChargeLine &line)
{
    const QVariant section
        = station.database.Value(u"SELECT ISNULL(SectionID, '') AS SectionID FROM BUILD_FILE..tbCoOtherRevenue "
                                 "WHERE OtherSectionID = ? AND OtherRevenueID = ?"_s,
                                 line.department, line.code);
    return section.toString().trimmed() == Dept::HeartStation;
}

void FileAtHeartStation(Station &station, const SlipHead &slip, const ChargeLine &line)
{
    const QString noRequestingDoctor = u""_s;
    if (station.settings.IsListCost && IsHeartStationRevenueItem(station, line))
        station.database.Call(u"STATION..sp_ER_InsertCardioMasterfile"_s, slip.patient.hospitalNumber,
                              slip.patient.admission, line.code, line.Amount().ToText(), DateTimeText(slip.moment),
                              noRequestingDoctor, slip.user, slip.number, line.quantity.value(), slip.patientType);
}

void LogPriceEdit(Station &station, const SlipHead &slip, const ChargeLine &line)
{
    if (!line.approver.isEmpty())
        station.database.Call(u"STATION..sp_Save_Supervisor_Transaction"_s, slip.patient.admission, line.department,
                              line.code, line.approver, slip.number, u"Editing of Unit Price"_s,
                              line.referencePrice.value_or(Money()).ToText(), line.price.value_or(Money()).ToText(),
                              slip.user);
}

}

std::optional<Refusal> CheckAccount(Station &station, const QString &admission, ChargeMode mode)
{
    return mode == ChargeMode::Ward ? CheckAccountOpen(station, admission) : CheckNotInvoiced(station, admission);
}

std::optional<Refusal> CheckRepeatedItems(const QList<ChargeLine> &lines)
{
    for (auto line = lines.begin(); line != lines.end(); ++line) {
        const auto isSame = [&](const ChargeLine &other) {
            const bool isFromOneStock = !line->location.isEmpty() && other.location == line->location;
            return other.code == line->code && (isFromOneStock || other.department == line->department);
        };
        if (line->HasItem() && std::any_of(lines.begin(), line, isSame))
            return Refusal{u"Please double-check list for duplicate items."_s};
    }
    return std::nullopt;
}

void AppendStockLine(Station &station, const SlipHead &slip, StockCardLine line, const QString &package)
{
    line.hospitalNumber = slip.patient.hospitalNumber;
    line.admission = slip.patient.admission;
    line.patientType = slip.patientType;
    line.room = slip.patient.room;
    line.moment = slip.moment;
    line.slip = slip.number;
    line.user = slip.user;
    line.revenueCode = GetStockDepartment(station, line.location);
    const qint64 sequenceNumber = AppendStockCard(station, line);
    if (!package.isEmpty())
        station.database.Query(u"UPDATE INVENTORY..tbInvStockcard SET PackageID = ? WHERE SequenceNumber = ?"_s,
                               package, sequenceNumber);
}

QString GetStockDepartment(Station &station, const QString &location)
{
    return IsSupplyLocation(station, location) ? Dept::CentralSupply : Dept::Pharmacy;
}

void PostStockLine(Station &station, const SlipHead &slip, const ChargeLine &line)
{
    StockCardLine issue;
    issue.item = line.code;
    issue.location = line.location;
    issue.quantity = line.quantity.value();
    issue.amount = line.Amount();
    issue.dosage = line.dosage;
    AppendStockLine(station, slip, issue, line.package);
}

void PostServiceLine(Station &station, const SlipHead &slip, const ChargeLine &line, const QVariantList &more)
{
    const Patient &patient = slip.patient;
    const QString processed = u"X"_s, debit = u"D"_s;
    station.database.CallWith(u"STATION..Nurse_AppendCharging"_s,
                              QVariantList{patient.hospitalNumber, patient.admission, line.code, line.Amount().ToText(),
                                           line.quantity.value(), DateTimeText(slip.moment), line.department, processed,
                                           slip.user, line.description, slip.patientType, debit, patient.room,
                                           station.id, u" "_s, slip.number, line.arCode}
                                  + more);
}

Receipt SlipReceipt(const QString &admission, const QString &slip)
{
    return Receipt::Query(u"SELECT 1 AS Found FROM BILLING..tbBillDailyBill WHERE IDNum = ? AND RefNum = ? "
                          "UNION ALL SELECT 1 FROM INVENTORY..tbInvStockcard WHERE IDNum = ? AND RefNum = ?"_s,
                          {admission, slip, admission, slip});
}

ChargeSlip PostedSlip::FirstPrint(const ActingUser &user) const
{
    return {.number = number, .moment = moment, .lines = lines, .postedBy = SignedBy(user), .printedBy = user.name};
}

PostedSlip PostCharges(Station &station, const Patient &patient, ChargeMode mode, const QList<ChargeLine> &lines,
                       const QString &number, const QString &user)
{
    const Settings &settings = station.settings;
    SecureNumber(station, NumberFor::ChargeSlip, number);
    const SlipHead slip{patient, number, station.database.Now(), user};
    RequireAsEntered(station, patient, lines, TakesStock::Yes);
    station.database.Query(u"DELETE FROM STATION..tbNurseChargePrintTerminal WHERE StationID = ? AND IDNum = ?"_s,
                           station.id, patient.admission);

    PostedSlip posted{SlipReceipt(patient.admission, slip.number), slip.number, slip.moment, {}};
    for (const ChargeLine &line : lines) {
        posted.lines.append(ToSlipLine(line));
        if (!line.location.isEmpty()) {
            PostStockLine(station, slip, line);
            SavePrintLine(station, slip, line);
        } else {
            PostServiceLine(station, slip, line, {QVariant(), line.package, station.id, QVariant(), line.specimen});
            if (mode == ChargeMode::Ward && IsTankItem(settings, line.department, line.code)) {
                OpenTank(station, slip, line);
                posted.hasOpenedTank = true;
                if (settings.PipeOXNoInitialCharge)
                    posted.lines.last().amount = {};
            }
        }
        SaveOxygenReading(station, patient.admission, slip.number, line, user);
        FileAtHeartStation(station, slip, line);
        LogPriceEdit(station, slip, line);
    }
    return posted;
}
