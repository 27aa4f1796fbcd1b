#pragma once

#include "platform/database/Result.h"

#include <optional>

struct Station;

// A stay is the time that an admission spent in one room.

// Those that touch the days from one to the other, in the columns of Quorvin_GetStays. An empty station or admission
// means all.
Result GetStays(Station &station, const QString &stationId, const QDate &from, const QDate &to,
                const QString &admission = {});

// How a patient comes to a station or leaves it. A move to another of its rooms is neither.
enum class Movement { Admitted, TransferredIn, TransferredOut, Discharged, Died };

// What one row of GetStays means to its station's count
struct Stay {
    explicit Stay(const Row &row);

    bool IsThereAtEndOf(const QDate &day) const { return since <= day && (!until.isValid() || until > day); }
    bool Has(Movement movement, const QDate &day) const;

    QDate since;
    QDate until;    // not valid while it lasts
    std::optional<Movement> arrival, departure;
};
