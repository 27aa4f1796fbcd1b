#pragma once

#include "Database.h"

// The server did not answer in time: whatever is sent next would only wait as long
inline bool IsUnanswered(const std::exception &error)
{
    const auto *failure = dynamic_cast<const DatabaseError *>(&error);
    return failure && (failure->kind == DatabaseError::TimedOut || failure->kind == DatabaseError::Unreachable);
}
