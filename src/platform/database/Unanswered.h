#pragma once

#include "Database.h"

// Whether a read failed because the server gives no answer. Who has more to read stops there: each further statement
// would hold up the window for as long again.
inline bool IsUnanswered(const std::exception &error)
{
    const auto *failure = dynamic_cast<const DatabaseError *>(&error);
    return failure && (failure->kind == DatabaseError::TimedOut || failure->kind == DatabaseError::Unreachable);
}
