#pragma once

#include "platform/database/Result.h"

// "LAST, FIRST MIDDLE" of a patient's, a doctor's or an employee's row. Without a middle name it ends in a blank.
inline QString FullName(const Row &person)
{
    return u"%1, %2 %3"_s.arg(person.Trimmed(u"LastName"), person.Trimmed(u"FirstName"), person.Trimmed(u"MiddleName"));
}
