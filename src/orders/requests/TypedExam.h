#pragma once

#include "components/CodeSearch.h"

// How the request window finds, prices and limits an examination.

// In the department's own catalogue, or among its other revenue where it has none
std::optional<RatedItem> FindRequestedExam(Station &station, QWidget *parent, const QString &department,
                                           const QString &key);

// Of one: by the patient's rate class, or else his HMO, and a tenth more for an international patient. Without a price
// the department sets one.
std::optional<Money> GetRequestedExamPrice(Station &station, const Patient &patient, const QString &department,
                                           const RatedItem &exam);

// 1 unless the catalogue leaves the quantity open
int GetExamMaxQty(Station &station, const QString &department, const QString &code);
