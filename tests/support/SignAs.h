#pragma once

#include "Nurse.h"

// The next window asks who acts, and this user answers it
inline void SignAs(const QString &user = u"NURSE1"_s, const QString &reason = {}, Where where = Where::current())
{
    WhenAsked("frmTransaction_UserValidation", LogInAs(user, reason, where), where);
}
