#pragma once

#include "components/CodeSearch.h"

// How the request window finds, prices and limits an examination.

// Finds what the nurse has typed, with a list where several fit
std::optional<RatedItem> FindRequestedExam(Station &station, QWidget *parent, const QString &department,
                                           const QString &key);

// The price of one examination: the rate of the patient's HMO, or else that of his rate class, with the surcharge for
// an international patient. Nothing where the department sets it later.
std::optional<Money> GetRequestedExamPrice(Station &station, const Patient &patient, const QString &department,
                                           const RatedItem &exam);

// How many of an examination may be requested at once: 1, unless the catalogue allows more
int GetExamMaxQty(Station &station, const QString &department, const QString &code);
