#pragma once

#include "Hospital.h"

// From now on every statement of the station that contains this text fails
inline void FailOn(Station &station, const QString &statement)
{
    station.database.watch = [statement](const QString &sent) {
        if (sent.contains(statement))
            throw DatabaseError(DatabaseError::Statement, u"The server is busy."_s);
    };
}
