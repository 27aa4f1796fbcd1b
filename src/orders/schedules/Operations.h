#pragma once

#include "data/Patient.h"
#include "data/Receipt.h"
#include "platform/database/Result.h"
#include "platform/messages/Refusal.h"

#include <array>

struct Station;

// The schedule of the operating rooms, and the station's requests for operations.

struct OperatingDay {
    QStringList rooms;
    QTime start{0, 0};
    int hours = 24;
    int stepMinutes = 30;
};
OperatingDay LoadORRooms(Station &station);

struct Booking {
    QString room;
    QTime start;
    int minutes = 0;
    QString description;
    QString category;

    QString DescriptionInLines() const;    // a line each for patient, procedure, surgeon and anesthesiologist
};
QList<Booking> LoadORDayCalendar(Station &station, const QDate &day);

QString StartText(const QTime &start);    // "2:30:00 PM", as a request shows and sends it

// What frmOthers asks, under the hospital's own names
struct Clearances {
    enum Finding { NotGiven, Positive, Negative };    // stored as 0, 1 and 2

    Finding con = NotGiven, bo = NotGiven, blood = NotGiven, cpp = NotGiven;
    QString bloodText, boText;
};

struct OperationRequest {
    QString procedureCode, procedure;
    Doctor surgeon, anesthesiologist;
    std::array<Doctor, 3> coSurgeons;
    QDate day;
    QTime start;
    QString specialStart;    // "On Call AM", in place of a time
    QString remarks;
    Clearances clearances;
};
Receipt SaveOperationRequest(Station &station, const Patient &patient, const OperationRequest &request,
                             const QString &userId);

namespace ORColumn {
enum { PatientName, Procedure, Surgeon, Anesthesiologist, Schedule, Admission, Code, Status, Number };
}
Result ListOperationRequests(Station &station);

enum class ORState { Open, Confirmed, Revoked };
ORState StateOfOperationRequest(const Row &request);

// A request for the same patient, procedure and day, also one that is confirmed already, but none that was revoked
std::optional<Row> FindSameOperation(Station &station, const QString &admission, const OperationRequest &request);
std::optional<Refusal> CheckOperationRequestOpen(const Row &request);

// Refuses a request that is no longer open, however it was listed
std::optional<Refusal> RevokeOperationRequest(Station &station, const Row &listed, const QString &userId);
