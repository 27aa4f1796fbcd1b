#pragma once

#include "data/Receipt.h"
#include "window/RecordEdit.h"

struct Report;
struct Station;

// The emergency response to a patient's arrest, as the station logs it
struct CodeBlueEvent {
    QString sequence = {};    // empty for one that is not stored yet
    QDateTime attended = {};
    QString remarks = {};
    QString station = {}, room = {};
    QString enteredBy = {};
    QDateTime entered = {};
};

QList<CodeBlueEvent> LoadCodeBlueLogs(Station &station, const QString &admission);    // the latest first

std::optional<CodeBlueEvent> FindCodeBlue(Station &station, const QString &admission, const QString &sequence);
QList<RecordField<CodeBlueEvent>> CodeBlueFields();    // that a nurse may change

struct AddedCodeBlue {
    Receipt receipt;
    CodeBlueEvent event;    // with its number
};
// Inside a posting. The event's station is the ID of the room's station.
AddedCodeBlue AddCodeBlue(Station &station, const QString &admission, const CodeBlueEvent &event,
                          const QString &userId);
// In the caller's transaction
void ChangeCodeBlue(Station &station, const CodeBlueEvent &event);
void DeleteCodeBlue(Station &station, const QString &admission, const CodeBlueEvent &event, const QString &userId);

// Called after the commit: a record that cannot be logged is stored all the same
void LogCodeBlue(Station &station, const QString &action, const QString &admission, const CodeBlueEvent &event,
                 const QString &userId);

struct PatientsEvents {
    QString name;
    QString admission;
    QList<CodeBlueEvent> events;
};
Report CodeBlueReport(const QList<PatientsEvents> &patients);
