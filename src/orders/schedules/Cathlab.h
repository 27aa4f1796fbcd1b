#pragma once

#include "data/Receipt.h"
#include "platform/Refusal.h"
#include "data/Report.h"

// The station's requests to the catheterisation laboratory.

namespace CLColumn {
enum { Station, Room, Admission, PatientName, Day, Start, Procedure, Remarks, Requested, RequestedBy };
enum { Number = RequestedBy + 1, HospitalNumber };    // of a pending request
enum { Confirmed = RequestedBy + 1, ConfirmedBy };    // of a confirmed one
}

// The schedules of the patients who are in the hospital, or those of the day
struct ConfirmedView {
    bool isByDay;
    QDate day;
};

// With their dates and times as text in the hospital's form
Result LoadPendingCathlabRequests(Station &station);
Result LoadConfirmedCathlabSchedules(Station &station, const ConfirmedView &view);

Report ConfirmedCathlabScheds(Station &station, const ConfirmedView &view);

struct CathlabRequest {
    QString admission;
    QDate day;
    QTime start;
    QString procedure;
    QString remarks;
};
Receipt SaveCathlabRequest(Station &station, const CathlabRequest &request, const QString &userId);

// These two change only what is still pending
std::optional<Refusal> UpdateCathlabRequest(Station &station, const QString &number, const CathlabRequest &request,
                                            const QString &userId);
std::optional<Refusal> RevokeCathlabRequest(Station &station, const QString &number, const QString &userId,
                                            const QString &reason);
