#pragma once

#include "window/RecordEdit.h"
#include "window/Report.h"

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
    QDateTime start;
    QString procedure;
    QString remarks;
};
QList<RecordField<CathlabRequest>> CathlabFields();
// Without a day, or at midnight, where the hospital's list has none that can be read
CathlabRequest ToCathlabRequest(const Row &pending);
std::optional<QTime> ReadStart(const Row &pending);

// The same procedure for this patient on this day
std::optional<CathlabRequest> FindSameCathlabRequest(Station &station, const CathlabRequest &request);

Receipt SaveCathlabRequest(Station &station, const CathlabRequest &request, const QString &userId);

// A change is made in a RecordEdit, whose read is Refused once the request is no longer pending; so is the revocation
CathlabRequest ReadCathlabRequest(Station &station, const QString &number);
void UpdateCathlabRequest(Station &station, const QString &number, const CathlabRequest &request,
                          const QString &userId);
void RevokeCathlabRequest(Station &station, const Row &listed, const QString &userId, const QString &reason);
