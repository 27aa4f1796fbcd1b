#include "ProblemCharges.h"

#include "data/Locks.h"
#include "data/Patient.h"
#include "data/Station.h"
#include "platform/database/Database.h"
#include "platform/messages/Refusal.h"
#include "platform/text/Formats.h"

namespace {

enum Column { Mark, RevenueCode, ItemCode, Description, Slip, Stock, Spare, Copied, Quantity, LedgerKey };

const QString postedList = u"1"_s;
const QString problemList = u"2"_s;

QList<ProblemCharge> ReadCharges(Station &station, const Patient &patient, const QString &list,
                                 const QString &problemCode)
{
    QList<ProblemCharge> charges;
    for (const Row &row : station.database.Call(u"STATION..NURSE_ChargesPosted_forTesting"_s, patient.admission,
                                                patient.hospitalNumber, station.id, list, problemCode)) {
        charges.append({.ledgerKey = row.Trimmed(LedgerKey),
                        .revenueCode = row.Trimmed(RevenueCode),
                        .itemCode = row.Trimmed(ItemCode),
                        .description = row.Trimmed(Description),
                        .slip = row.Trimmed(Slip),
                        .quantity = ShownText(row.Value(Quantity)),
                        .isStock = !row.Trimmed(Stock).isEmpty()});
    }
    return charges;
}

void SetProblem(Station &station, const QString &procedure, const ProblemCharge &charge, const QString &problemCode)
{
    station.database.Call(procedure, charge.ledgerKey, charge.revenueCode, charge.itemCode, charge.slip, problemCode,
                          charge.isStock ? u"0" : u"1");
}

bool IsListed(const ProblemCharge &charge, const QList<ProblemCharge> &list)
{
    return std::ranges::any_of(list, [&](const ProblemCharge &other) { return charge.IsSame(other); });
}

}

QList<ProblemCharge> GetPostedCharges(Station &station, const Patient &patient)
{
    return ReadCharges(station, patient, postedList, u""_s);
}

QList<ProblemCharge> GetProblemCharges(Station &station, const Patient &patient, const QString &problemCode)
{
    return ReadCharges(station, patient, problemList, problemCode);
}

void AssignCharges(Station &station, const Patient &patient, const QList<ProblemCharge> &charges,
                   const QString &problemCode)
{
    Transaction change(station.database);
    LockAdmission(station, patient.admission);
    const QList<ProblemCharge> ofProblem = GetProblemCharges(station, patient, problemCode);
    const QList<ProblemCharge> free = GetPostedCharges(station, patient);
    for (const ProblemCharge &charge : charges) {
        if (!IsListed(charge, free) && !IsListed(charge, ofProblem))
            throw Refused({u"%1 was given to another problem or taken back in the meantime. Nothing was saved."_s.arg(
                charge.description)});
    }
    for (const ProblemCharge &charge : ofProblem + charges) {
        if (charge.IsComplete())
            SetProblem(station, u"STATION..Nurse_AppendPatientProblemID_forTesting"_s, charge, problemCode);
    }
    change.Commit();
}

void RemoveProblemCharge(Station &station, const Patient &patient, const ProblemCharge &charge,
                         const QString &problemCode)
{
    Transaction change(station.database);
    LockAdmission(station, patient.admission);
    if (IsListed(charge, GetProblemCharges(station, patient, problemCode)))
        SetProblem(station, u"STATION..Nurse_RemovePatientProblemCode"_s, charge, u""_s);
    change.Commit();
}
