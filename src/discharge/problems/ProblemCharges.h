#pragma once

#include <QList>
#include <QString>

struct Patient;
struct Station;

// A charge in the patient's ledger, which can be given to one of his problems or taken off it
struct ProblemCharge {
    QString ledgerKey, revenueCode, itemCode, description, slip, quantity;
    bool isStock = false;
    bool isMarked = false;    // by the nurse, in the list of posted charges
    bool isCopied = false;    // to the problem's list, and given to it by the next save

    bool IsSame(const ProblemCharge &other) const
    {
        return ledgerKey == other.ledgerKey && revenueCode == other.revenueCode && itemCode == other.itemCode
            && slip == other.slip;
    }
    bool IsComplete() const { return !description.isEmpty() && !revenueCode.isEmpty(); }
};

QList<ProblemCharge> GetPostedCharges(Station &station, const Patient &patient);
QList<ProblemCharge> GetProblemCharges(Station &station, const Patient &patient, const QString &problemCode);

// Gives these charges to the problem, beside those that it has already. Refused when another problem has got one of
// them in the meantime.
void AssignCharges(Station &station, const Patient &patient, const QList<ProblemCharge> &charges,
                   const QString &problemCode);
// Takes the charge off the problem. Does nothing when the problem no longer has it.
void RemoveProblemCharge(Station &station, const Patient &patient, const ProblemCharge &charge,
                         const QString &problemCode);
