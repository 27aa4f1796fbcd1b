#pragma once

#include "data/Patient.h"
#include "data/Receipt.h"
#include "platform/database/Result.h"
#include "platform/messages/Refusal.h"

struct Station;

// The notifications by which a station asks the hemodialysis unit to treat a patient.

QStringList GetAccessTypes(Station &station);
Result FindDialyzers(Station &station, const QString &beginning);    // Code, Description

// "P" for a pay patient, "S" for any other, empty where the hospital has not classed him
QString GetDialysisClass(Station &station, const QString &admission);

// Refuses a second notification while one is pending
std::optional<Refusal> CheckNoPendingNotification(Station &station, const QString &admission);

struct HemodialysisRequest {
    QString patientClass;
    QDate day;
    QTime start;
    QString duration, access, dialyzerCode;
    QString consultant, fellow;    // their codes
    QString diagnosis, dialyzate, heparin, others, protamine;
    bool isCash = false;
    int treatment = 0;    // the position among HD, HDF, SLED, CRRT
    int priority = 0;     // the position among A, B, C
    QString bloodFlow, dialysateFlow;
};
Receipt SaveHemodialysisRequest(Station &station, const Patient &patient, const HemodialysisRequest &request,
                                const QString &userId);

// The notifications for all the station's patients. The hospital names the columns; only this one is used here.
namespace HemodialysisColumn {
enum { Admission = 1 };
}
Result LoadHemodialysisRequests(Station &station);
// Throws Refused where it is no longer pending, or another one was sent since they were listed
void RevokeHemodialysisRequest(Station &station, const QString &admission, const QDateTime &listedAt,
                               const QString &userId);
