#pragma once

#include "RequestGate.h"
#include "data/Patient.h"

// What a window has tested before it asked the nurse for her signature, or before it opened. Its save tests the same
// again: meanwhile another station may have moved the patient, and billing closed his account.
struct SaveTests {
    using Test = std::function<std::optional<Refusal>()>;

    QList<RequestGate> gates = {};
    QList<Test> others = {};          // those ask nothing either
    bool dependsOnStation = false;    // which is charged, and may take back what was sent
};

// The patient lies in another room than the window was opened for
class PatientMoved : public Refused
{
public:
    explicit PatientMoved(const QString &where);

    const QString where;    // for a window that has its own words for what follows
};

enum class MayChangeBeds { No, Yes };    // within his station

// A patient without a room can have no other
void RequireSameRoom(Station &station, const Patient &patient, MayChangeBeds mayChangeBeds = MayChangeBeds::No);

// The first call in the transaction of a save for an admission: locks it, and refuses what its window would refuse by
// now. A window keeps its SaveTests in one place:
//
//     m_posting.Post([&] {
//         BeginSave(m_station, m_patient, {.gates = {ChargeGate()}, .dependsOnStation = true});
//         return PostCharges(...);
//     }, ...
void BeginSave(Station &station, const Patient &patient, const SaveTests &tests);
