#pragma once

#include "CaseRates.h"

// One line of an admission's coding: a diagnosis, a procedure, or both
struct CodingRow {
    QString icd = {}, icdDescription = {};
    CaseRate icdRate = {};
    QString rvs = {}, rvsDescription = {}, unit = {};
    CaseRate rvsRate = {};
    QString operationDate = {};

    CaseTag tag = CaseTag::None;
    Shares shares = {};

    bool IsEmpty() const { return icd.isEmpty() && rvs.isEmpty(); }
    bool MayBeTagged() const { return Rate().Exists(); }
    const CaseRate &Rate() const { return rvs.isEmpty() ? icdRate : rvsRate; }
    const QString &Description() const { return rvs.isEmpty() ? icdDescription : rvsDescription; }

    // The row keeps its tag, and gets the shares of the case rate that it has now: the procedure's, if it has one, or
    // else that of the diagnosis
    void SetDiagnosis(const DiagnosisCode &diagnosis);
    void SetProcedure(const ProcedureCode &procedure);
    void ClearDiagnosis();
    void ClearProcedure();    // the tag stays only where the case rate of the diagnosis allows it
    void SetTag(CaseTag newTag);

    bool operator==(const CodingRow &) const = default;
};

using Coding = QList<CodingRow>;

// Moves a tag to this row, since each stands on one row at most. False, and nothing has changed, where the row's case
// rate does not allow it.
[[nodiscard]] bool TagRow(Coding &coding, int row, CaseTag tag);

std::optional<Shares> TaggedShares(const Coding &coding, CaseTag tag);
Shares TotalShares(const Coding &coding);

bool HasDiagnosis(const Coding &coding);
QString FinalDiagnosisText(const Coding &coding);    // Refused where it is longer than the hospital can store
QString DescribeCoding(const Coding &coding);        // with its procedures and tags
