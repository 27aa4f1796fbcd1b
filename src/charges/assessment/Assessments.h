#pragma once

#include "charges/sheet/ChargeLine.h"
#include "components/Numbers.h"
#include "data/Patient.h"
#include "data/Receipt.h"
#include "platform/database/Result.h"

#include <functional>

// An assessment lists what a family pays at the cashier before it is given or done. It writes no bill, request or stock
// card.

// The cash list ends at Status
namespace AssessedColumn {
enum { Id, Name, Department, Code, Item, Number, Quantity, User, Moment, Receipt, Status, Remarks };
}

enum class AssessmentKind { Cash, Clinical };

// Every line of the admission, of either kind
Result ListAssessments(Station &station, const QString &admission, AssessmentKind kind);

// RevenueID and ItemName of the departments in which the patient pays first
Result ClinicalDepartments(Station &station, const QString &admission);

enum class AssessedState { Open, Revoked, Processed };
AssessedState StateOf(const Row &line);

// When the item was last assessed today, also if the family has not paid yet, so that no bill shows it. Revoked
// assessments do not count.
std::optional<QDateTime> AssessedTodayAt(Station &station, const QString &admission, const QString &department,
                                         const QString &item);

// The values of a line that follow the ten which every hospital's procedure takes
using FurtherValues = std::function<QVariantList(const ChargeLine &)>;

struct NewAssessment {
    QList<ChargeLine> lines;
    NumberFor paper;
    QString number;    // from PostUnderNumber
    QString user;
    FurtherValues further;
};

struct SavedAssessment {
    Receipt receipt;
    QString number;
    QDateTime moment;
};

// In the caller's transaction, after BeginSave
SavedAssessment SaveAssessment(Station &station, const Patient &patient, const NewAssessment &assessment);

// In the caller's transaction: the line as it is now, which no other station can change until that ends
Row LockAssessedLine(Station &station, const QString &admission, AssessmentKind kind, const Row &line);
Receipt RevokeAssessedLine(Station &station, const QString &admission, const Row &line, const QString &user,
                           const QString &reason);

// The price of a medicine or supply that is a package; nothing for a class outside "A" to "H"
std::optional<Money> GetPackageRate(Station &station, const QString &code, const QString &rateClass);
