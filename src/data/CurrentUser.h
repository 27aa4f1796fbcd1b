#pragma once

#include "platform/text/Literals.h"

// Somebody of the staff whose user ID and access code the hospital has accepted.
struct CurrentUser {
    QString EmployeeCode;
    QString employeename;
    QString Station;          // where the user works; "ALL" for any station, several are separated by "|"
    QString fullName = {};    // "CRUZ, MARIA SANTOS"
};
