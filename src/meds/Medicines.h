#pragma once

#include "data/Receipt.h"
#include "platform/database/Result.h"

#include <optional>

struct Station;

// The parts of a divided vial do not add up to it exactly, and the nurse sees only four decimals of them
constexpr double QuantityTolerance = 0.0001;

inline bool Exceeds(double quantity, double limit)
{
    return quantity > limit + QuantityTolerance;
}

// One line on which a medicine was issued to an admission
struct Medicine {
    QString code;
    QString name;
    QString frequency;
    QString request;
    double issued = 0;
    double fromPatient = 0;
    double given = 0;
    double givenOfRequest = 0;    // from all lots in which the request was issued
    double unused = 0;    // noted as not used, or as going home with the patient; what remains is counted without it
    QDateTime ordered;    // invalid when no order date was recorded
    QString stockCardLine;
    QString slip;

    bool IsSameLine(const Medicine &other) const
    {
        return code == other.code && request == other.request && stockCardLine == other.stockCardLine;
    }
    double Posted() const { return issued - fromPatient; }
    double Remaining() const { return Posted() - given; }
    bool IsUsedUp() const { return !Exceeds(Remaining(), 0); }
};

QList<Medicine> GetMedicines(Station &station, const QString &admission);

// All the lines on which the same drug was issued to the admission
struct DrugLineColumn {
    enum { Date, Name, Code, Quantity, Given, Request };
};
Result GetTransactions(Station &station, const QString &admission, const Medicine &medicine);

// What left the stock for one of those lines, and what came back: PostedColumn
Result GetStockIssues(Station &station, const QString &admission, const Row &transaction);

struct DoseColumn {
    enum { Entered, Given, Nurse, Quantity, Remarks };
};
Result GetDoses(Station &station, const QString &admission, const Medicine &medicine);

// The rows as a record of doses shows them: a moment with its time also at midnight, and a quantity that is kept as
// money as a plain number
Result AsShown(const Result &rows);

// What there is of a drug in a unit of measure, such as 7.5 of 10 mL
struct Amounts {
    QString unit;
    QString posted;    // may be empty
    double current = 0;

    bool operator==(const Amounts &) const = default;
};

// A medicine, and the amounts that its latest dose has left. There are none when that dose was not entered as an
// amount, when it has left nothing, or when the number of pieces has changed since, as by a return.
struct MedicineLeft {
    Medicine medicine;
    std::optional<Amounts> amounts;
};

// Reads both as they are now. Refused when the medicine's line is gone.
MedicineLeft GetMedicineLeft(Station &station, const QString &admission, const Medicine &listed);

// A dose that was entered as an amount, such as 2 of 10 mL. It is stored together with the dose.
struct AdvancedEntry {
    Amounts before;
    double administered = 0;
    MedicineLeft from;    // as it was read for this entry

    // The dose in pieces: of those that remain, the same share as of the amount
    double Quantity() const { return administered / before.current * from.medicine.Remaining(); }
    bool StillHolds(const MedicineLeft &now) const;
};

struct Dose {
    double quantity = 0;
    QDateTime given;
    QString remarks;
    QString transactionRequest;
    std::optional<AdvancedEntry> advanced = {};
};

// In the caller's transaction. Refused when by now less than the dose is left, another dose was recorded, or the
// amounts have changed by which this one was entered.
Receipt RecordDose(Station &station, const QString &admission, const Medicine &medicine, const Dose &dose,
                   const QString &user);

// Reads the medicine's line again. Refused when it is gone.
Medicine ReadMedicine(Station &station, const QString &admission, const Medicine &listed);

// In the caller's transaction: what the patient has brought himself, and the order's moment. Where that is invalid,
// some hospitals' procedures keep the stored one, and others delete it.
void CorrectMedicine(Station &station, const Medicine &medicine, const QString &user);

// The most that may be recorded as unused. It is never below 0, so that the record can always be set back to 0.
double MostUnused(const Medicine &medicine);
// In the caller's transaction. Refused when the quantity is more than MostUnused by now, since another dose was given,
// or when the medicine's line of the stock card is not found.
void SaveUnusedQuantity(Station &station, const Medicine &medicine);
