#pragma once

#include "platform/messages/Refusal.h"
#include "platform/text/Money.h"

struct Patient;
struct Station;

// May this admission still be charged, requested for, discharged? Unless a question says otherwise, an answer that
// cannot be had is an error, not a "no".

Refusal AdmissionNotFound(const QString &admission);

// Whether the account takes nothing any more: billing has closed it, or the admission is not found
bool IsAccountClosed(Station &station, const QString &admission);
// The same as a check, which tells the nurse which of the two it is
std::optional<Refusal> CheckAccountOpen(Station &station, const QString &admission);
bool IsDepartmentCleared(Station &station, const QString &admission, const QString &department);
bool HasDischargeNotice(Station &station, const QString &admission);

// Whether the account still takes late charges, as it does until it is invoiced
bool IsReceivableUpdate(Station &station, const QString &admission);
// The refusal for an account that has been invoiced
std::optional<Refusal> CheckNotInvoiced(Station &station, const QString &admission);

bool IsHMOPatient(Station &station, const QString &admission);

// Whether the admission is charged to another account than the patient's own
bool IsChargeAccount(Station &station, const QString &admission);

// Whether the admission falls under the national insurer's rules for claims
bool IsCF4Applicable(Station &station, const QString &admission);

// What the pharmacy has charged, with what it is still asked for
Money GetTotalPHCharges(Station &station, const QString &admission);

// Whether what the pharmacy has charged and been asked for exceeds the limit; a patient whose charges cannot be read is
// served
bool IsOverPHCreditLimit(Station &station, const QString &admission) noexcept;

// Whether the account covers a department, by the admission's own column: "OkeyLab", "OkeyXray". Without cover the
// patient pays in cash there.
bool IsCovered(Station &station, const QString &admission, const QString &column);

// Whether the patient pays in cash for nursing charges. Where nothing is stored, the account covers them.
bool IsNotOkeyNS(Station &station, const QString &admission);

// Without a room class the admission is incomplete, and nothing may be charged
bool HasRoomClass(Station &station, const QString &admission);

// What the hospital wants to know before anything is done for the patient; true where it does not ask for it
bool HasAdmittingDiagnosis(const Station &station, const Patient &patient);
bool HasHeightWeight(const Station &station, const Patient &patient);
std::optional<Refusal> CheckTransactionPrerequisites(const Station &station, const Patient &patient);
