#pragma once

#include "window/RecordEdit.h"
#include "window/Report.h"

// The station's requests to the catheterisation laboratory, and the schedules that it has confirmed.

namespace CLColumn {
enum { Station, Room, Admission, PatientName, Day, Start, Procedure, Remarks, Requested, RequestedBy };
enum { Number = RequestedBy + 1, HospitalNumber };    // of a pending request
enum { Confirmed = RequestedBy + 1, ConfirmedBy };    // of a confirmed one
}

// Which of the confirmed schedules are listed: those of one day, or else of all patients who are in the hospital now
struct ConfirmedView {
    bool isByDay;
    QDate day;
};

// Both lists have their dates and times as text, as the program shows them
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
// Its start has no date where that of the list cannot be read, and is at midnight where the time cannot
CathlabRequest ToCathlabRequest(const Row &listed);
std::optional<QTime> ReadStart(const Row &listed);    // nothing where the time cannot be read

// A request or a schedule for the same patient, procedure and day, if there is one
std::optional<CathlabRequest> FindSameCathlabRequest(Station &station, const CathlabRequest &request);

Receipt SaveCathlabRequest(Station &station, const CathlabRequest &request, const QString &userId);

// For the RecordEdit of a change. This read and the revocation throw Refused once the request is no longer pending.
CathlabRequest ReadCathlabRequest(Station &station, const QString &number);
void UpdateCathlabRequest(Station &station, const QString &number, const CathlabRequest &request,
                          const QString &userId);
void RevokeCathlabRequest(Station &station, const Row &listed, const QString &userId, const QString &reason);
