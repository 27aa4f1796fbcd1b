#pragma once

#include "RequestGate.h"
#include "data/Patient.h"

// What a window has tested before it opened, or before the nurse signed. Its save tests the same again: meanwhile
// another station may have moved the patient, and billing may have closed his account.
struct SaveTests {
    using Test = std::function<std::optional<Refusal>()>;

    QList<RequestGate> gates = {};
    QList<Test> others = {};          // they run in the transaction, and so must not ask the nurse anything
    bool dependsOnStation = false;    // what is saved belongs to his station: refused where he lies at another by now
};

// Thrown where the patient lies in another room than the window was opened for
class PatientMoved : public Refused
{
public:
    explicit PatientMoved(const QString &where);

    const QString where;    // the first sentence alone, for a window that goes on in its own words
};

enum class MayChangeRoom { No, Yes };    // Yes accepts another room of the same station

// Throws PatientMoved where the patient has left his room, or with Yes his station. One who had no room is not tested.
void RequireSameRoom(Station &station, const Patient &patient, MayChangeRoom mayChangeRoom = MayChangeRoom::No);

// The first call in the transaction of a save for an admission: locks it, and refuses what its window would refuse by
// now. In a window:
//
//     m_posting.Post([&] {
//         BeginSave(m_station, m_patient, {.gates = {ChargeGate()}, .dependsOnStation = true});
//         return PostCharges(...);
//     }, ...
void BeginSave(Station &station, const Patient &patient, const SaveTests &tests);
