#pragma once

#include "data/Patient.h"
#include "data/Receipt.h"
#include "platform/database/Result.h"
#include "platform/messages/Refusal.h"

struct Station;

// Requests to rehabilitation medicine in the doctor's own words.

namespace PTColumn {
enum { Remarks, Doctor, Requested, RequestedBy, Status, Processed, ProcessedBy, Revoked, RevokedBy, Number };
}
Result LoadPTRequests(Station &station, const QString &admission);

enum class PTState { Pending, Processed, Canceled };
PTState StateOfPTRequest(const Row &request);

Receipt SavePTRequest(Station &station, const QString &admission, const Doctor &doctor, const QString &remarks,
                      const QString &userId);

std::optional<Refusal> CheckPTRequestOpen(const Row &request);

// Refuses a request that is no longer pending, however it was listed
std::optional<Refusal> CancelPTRequest(Station &station, const QString &admission, const QString &number,
                                       const QString &userId);
