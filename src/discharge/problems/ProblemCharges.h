#pragma once

#include <QList>
#include <QString>

struct Patient;
struct Station;

// A line of the ledger, as it is given to a problem or taken off it
struct ProblemCharge {
    QString ledgerKey, revenueCode, itemCode, description, slip, quantity;
    bool isStock = false;
    bool isMarked = false;
    bool isCopied = false;

    bool IsSame(const ProblemCharge &other) const
    {
        return ledgerKey == other.ledgerKey && revenueCode == other.revenueCode && itemCode == other.itemCode
            && slip == other.slip;
    }
    bool IsComplete() const { return !description.isEmpty() && !revenueCode.isEmpty(); }
};

QList<ProblemCharge> GetPostedCharges(Station &station, const Patient &patient);
QList<ProblemCharge> GetProblemCharges(Station &station, const Patient &patient, const QString &problemCode);

// Beside those that the problem has by now. Refused when another problem has got one of them in the meantime.
void AssignCharges(Station &station, const Patient &patient, const QList<ProblemCharge> &charges,
                   const QString &problemCode);
// Unless the problem no longer has it
void RemoveProblemCharge(Station &station, const Patient &patient, const ProblemCharge &charge,
                         const QString &problemCode);
