#pragma once

#include "platform/database/Result.h"

struct Patient;
struct Station;

// The admissions and out-patient visits of a person, the latest first, up to the admission given, or all where its date
// is not known: IDNum, AdmDate, DcrDate, RoomID.
Result GetConfinements(Station &station, const Patient &patient);

// What was given and found during one of them
Result GetConfinementMedicines(Station &station, const QString &admission);    // TransDate, DrugName, Dosage, Quantity
Result GetConfinementExaminations(Station &station, const QString &admission,
                                  const QString &department);    // Examination, ExamDate, Interpretation
