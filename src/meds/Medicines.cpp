#include "Medicines.h"

#include "components/StockCard.h"
#include "data/Locks.h"
#include "data/Station.h"
#include "platform/database/Database.h"
#include "platform/messages/Refusal.h"
#include "platform/text/Formats.h"

#include <cmath>

namespace {

struct MedicineColumn {
    enum { Code, Name, Frequency, Issued, Given, Request, FromPatient, Ordered, Unused, StockCardLine, Slip };
};

Result GetLastDose(Station &station, const QString &admission, const Medicine &medicine)
{
    return station.database.Call(u"STATION..Quorvin_GetLastDose"_s, admission, medicine.code, medicine.request);
}

// What the latest dose has left, if it was given as an amount and nothing has changed since
std::optional<Amounts> ReadAmounts(Station &station, const QString &admission, const Medicine &medicine)
{
    if (!station.settings.AdmMedsAdvQty)    // other hospitals have no such table
        return std::nullopt;
    const Result dose = GetLastDose(station, admission, medicine);
    if (dose.IsEmpty())
        return std::nullopt;
    const Result entered = station.database.Query(
        u"SELECT Unit, PostedAmount, CurrentAmount, AmountAdministered FROM STATION..tbAdvMedicineQty "
        "WHERE IDNum = ? AND DrugID = ? AND TransNo = ?"_s,
        admission, medicine.code, dose.First().Text(u"TransNum"));
    if (entered.IsEmpty())
        return std::nullopt;
    const Row entry = entered.First();
    const double before = entry.Number(u"CurrentAmount"), administered = entry.Number(u"AmountAdministered");
    const double left = before - administered;
    if (administered <= 0 || !Exceeds(left, 0))
        return std::nullopt;

    // A return or a quantity from the patient changes the units, and then nobody knows the amount that is left
    const double unitsOfOne = dose.First().Number(u"Quantity") / administered;
    const double rounding = QuantityTolerance * before / administered;    // where a dose is kept with four decimals
    if (std::abs(left * unitsOfOne - medicine.Remaining()) > rounding)
        return std::nullopt;
    return Amounts{entry.Text(u"Unit"), entry.Text(u"PostedAmount"), left};
}

// Another nurse may have given some of it while this dose was typed, or entered what the patient had brought himself
void RequireLeft(Station &station, const QString &admission, const Medicine &listed, const Dose &dose)
{
    LockAdmission(station, admission);
    const MedicineLeft now = GetMedicineLeft(station, admission, listed);
    if (Exceeds(dose.quantity, now.medicine.Remaining()))
        throw Refused({u"Only %1 of %2 are left by now. The dose was not recorded."_s.arg(
                           PlainNumber(qMax(0.0, now.medicine.Remaining())), listed.name),
                       Icon::Warning});
    if (!dose.advanced && Exceeds(now.medicine.givenOfRequest, listed.givenOfRequest))
        throw Refused({u"Another dose of %1 was recorded meanwhile. Yours was not recorded. Please look at the doses, "
                       "and save yours only if it was given too."_s.arg(listed.name),
                       Icon::Warning});
    if (dose.advanced && !dose.advanced->StillHolds(now))
        throw Refused(
            {u"What is left of %1 was changed in the meantime. The dose was not recorded. Please enter its amount "
             "again."_s.arg(listed.name),
             Icon::Warning});
}

void AppendAdvancedEntry(Station &station, const QString &admission, const Medicine &medicine,
                         const AdvancedEntry &entry, const QString &user)
{
    const QString number = GetLastDose(station, admission, medicine).First().Text(u"TransNum");
    const QString name = u' ' + medicine.name;    // as all the stored names begin
    station.database.Query(
        u"INSERT INTO STATION..tbAdvMedicineQty (IDNum, DrugID, DrugName, Unit, PostedAmount, CurrentAmount, "
        "AmountAdministered, NurseID, Transdate, Hostname, TransNo) "
        "VALUES (?, ?, ?, ?, ?, ?, ?, ?, GETDATE(), HOST_NAME(), ?)"_s,
        admission, medicine.code, name, entry.before.unit, entry.before.posted, PlainNumber(entry.before.current),
        PlainNumber(entry.administered), user, number);
}

}

QList<Medicine> GetMedicines(Station &station, const QString &admission)
{
    UpdateMedicineList(station, admission);
    QList<Medicine> medicines;
    for (const Row &row : station.database.Call(u"STATION..sp_Nurse_GetPatientMedicines"_s, admission)) {
        medicines.append({
            .code = row.Trimmed(MedicineColumn::Code),
            .name = row.Trimmed(MedicineColumn::Name),
            .frequency = row.Trimmed(MedicineColumn::Frequency),
            .request = row.Trimmed(MedicineColumn::Request),
            .issued = row.Number(MedicineColumn::Issued),
            .fromPatient = row.Number(MedicineColumn::FromPatient),
            .given = row.Number(MedicineColumn::Given),
            .unused = row.Number(MedicineColumn::Unused),
            .ordered = row.Moment(MedicineColumn::Ordered),
            .stockCardLine = row.Trimmed(MedicineColumn::StockCardLine),
            .slip = row.Trimmed(MedicineColumn::Slip),
        });
    }
    for (Medicine &medicine : medicines) {
        for (const Medicine &lot : std::as_const(medicines)) {
            if (lot.code == medicine.code && lot.request == medicine.request)
                medicine.givenOfRequest += lot.given;
        }
    }
    return medicines;
}

Result GetTransactions(Station &station, const QString &admission, const Medicine &medicine)
{
    return AsShown(station.database.Call(u"STATION..sp_Nurse_Get_Patient_Administered_Medicines_PerItem"_s, admission,
                                         medicine.code));
}

Result GetStockIssues(Station &station, const QString &admission, const Row &transaction)
{
    return AsShown(ListPostedDrugs(station,
                                   {.admission = admission,
                                    .mode = PostedQuery::Transactions,
                                    .item = transaction.Trimmed(DrugLineColumn::Code),
                                    .reference = transaction.Trimmed(DrugLineColumn::Request)}));
}

Result GetDoses(Station &station, const QString &admission, const Medicine &medicine)
{
    return AsShown(station.database.Call(u"STATION..sp_Nurse_Get_AdministeredMeds_Details"_s, admission, medicine.code,
                                         medicine.request));
}

Result AsShown(const Result &rows)
{
    const QStringList columns = rows.Columns();
    QList<QVariantList> lines;
    for (const Row &row : rows) {
        QVariantList &line = lines.emplace_back();
        for (int column = 0; column < columns.size(); ++column) {
            const QVariant value = row.Value(column);
            if (value.userType() == QMetaType::QDateTime)
                line.append(DateTimeText(value.toDateTime()));
            else
                line.append(value.userType() == qMetaTypeId<Money>() ? row.Number(column) : value);
        }
    }
    return {columns, lines};
}

MedicineLeft GetMedicineLeft(Station &station, const QString &admission, const Medicine &listed)
{
    const Medicine medicine = ReadMedicine(station, admission, listed);
    return {medicine, ReadAmounts(station, admission, medicine)};
}

bool AdvancedEntry::StillHolds(const MedicineLeft &now) const
{
    return now.amounts == from.amounts && !Exceeds(now.medicine.givenOfRequest, from.medicine.givenOfRequest)
        && std::abs(now.medicine.Remaining() - from.medicine.Remaining()) <= QuantityTolerance;
}

Receipt RecordDose(Station &station, const QString &admission, const Medicine &medicine, const Dose &dose,
                   const QString &user)
{
    RequireLeft(station, admission, medicine, dose);
    const QString given = DateTimeText(dose.given);
    station.database.Call(u"STATION..sp_Nurse_Save_Patient_AdministeredMedicines"_s, admission, medicine.code,
                          dose.quantity, medicine.request, given, user, user, dose.transactionRequest, dose.remarks);
    if (dose.advanced)
        AppendAdvancedEntry(station, admission, medicine, *dose.advanced, user);
    return Receipt::Call(u"STATION..Quorvin_FindDose"_s, {admission, medicine.request, given, user});
}

Medicine ReadMedicine(Station &station, const QString &admission, const Medicine &listed)
{
    for (const Medicine &medicine : GetMedicines(station, admission)) {
        if (medicine.IsSameLine(listed))
            return medicine;
    }
    throw Refused({u"%1 is no longer among the issued medicines. Nothing was saved."_s.arg(listed.name)});
}

void CorrectMedicine(Station &station, const Medicine &medicine, const QString &user)
{
    const auto request = qint64(LeadingNumber(medicine.request));
    if (request <= 0)    // the procedure knows no patient, and would correct every line without a number
        throw Refused(
            {u"%1 was issued without a request number, and cannot be corrected here. Nothing was saved."_s.arg(
                 medicine.name),
             Icon::Warning});
    station.database.Call(u"STATION..sp_Nurse_Update_PatientMedicines"_s, request, medicine.fromPatient,
                          medicine.ordered.isValid() ? QVariant(DateTimeText(medicine.ordered)) : QVariant(), user);
}

double MostUnused(const Medicine &medicine)
{
    return qMax(0.0, medicine.issued - medicine.given);
}

void SaveUnusedQuantity(Station &station, const Medicine &medicine)
{
    const double limit = MostUnused(medicine);
    if (Exceeds(medicine.unused, limit))
        throw Refused(
            {u"Another dose was given meanwhile. The unused quantity should be <= %1. Nothing was saved."_s.arg(
                 PlainNumber(limit)),
             Icon::Warning});
    const bool isSaved = !medicine.stockCardLine.isEmpty() && !medicine.slip.isEmpty()
        && station.database.Change(u"UPDATE INVENTORY..tbInvStockCard SET QuantityRec = ?, HomeMeds = ? "
                                   "WHERE SequenceNumber = ? AND RefNum = ?"_s,
                                   medicine.unused, medicine.unused > 0 ? 1 : 0,
                                   qint64(LeadingNumber(medicine.stockCardLine)), medicine.slip);
    if (!isSaved)
        throw Refused({u"The unused quantity was not saved: %1 was not found on the stock card."_s.arg(medicine.name),
                       Icon::Warning});
}
