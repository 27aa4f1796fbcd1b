#pragma once

#include "platform/text/Literals.h"

#include <QStringList>

struct Station;

// By the numbers under which the hospital stores them
enum class NurseRight {
    Request = 1,    // examinations, medicines and supplies
    CancelRequest = 2,
    PostCharges = 3,
    DischargePatients = 4,
    PostDiet = 6,    // also sends the discharge order
    EnterAdmittingDiagnosis = 8,
    CashAssessment = 9,
    ViewResults = 10,
    PatientProfile = 11,
    ScheduleOperation = 12,
    ReceivableEntry = 13,
    PrintResults = 16,
    PrintStatement = 17,
    DetailedIncomeReport = 18,
    ViewStatement = 19,
    SummaryIncomeReport = 21,
    Revoke = 22,    // charges and assessments
    Supervisor = 29,
    ViewDischargedPatients = 30,    // their results and history
    HomeCarePlanTemplates = 31,
    UserLogs = 32,
    RoomStatus = 33,
    RevokePackageCharges = 38,    // asked at site JERLO only, in addition to Revoke
};

// The numbers of all that the employee holds, those of the hospital's other programs among them
QStringList ReadNurseRights(Station &station, const QString &employee);

// Whether the employee, or the user who is logged in, holds the right.
bool HasNurseRight(Station &station, NurseRight right, const QString &employee = {});
