#pragma once

#include "data/Receipt.h"
#include "platform/database/Result.h"
#include "window/RecordEdit.h"

struct Station;

// One reading as the nurse enters it. Its numbers are texts: the hospital stores them as typed.
struct VitalSigns {
    QDateTime taken;
    QString bloodPressure;    // "120/80"
    QString temperature, respiratoryRate, pulseRate, oxygenSaturation;
    int protocol = 0;    // the position in MonitoringProtocols, from 1

    bool operator==(const VitalSigns &) const = default;
};

// How often readings are due
const QStringList &MonitoringProtocols();

// The station's patients who are monitored by a protocol
namespace ProtocolColumn {
enum { RoomAndName, Admission, Protocol = 7, LastReading };
}
Result GetProtocolPatients(Station &station);

Result GetVitalSigns(Station &station, const QString &admission);

QList<RecordField<VitalSigns>> VitalSignFields();
VitalSigns ToReading(const Row &listed);    // of GetVitalSigns
std::optional<VitalSigns> FindVitalSigns(Station &station, const QString &admission, const QString &transNum);

// These three in the caller's transaction
Receipt AddVitalSigns(Station &station, const QString &admission, const VitalSigns &reading, const QString &userId);
void ChangeVitalSigns(Station &station, const QString &admission, const QString &transNum, const VitalSigns &reading,
                      const QString &userId);
void DeleteVitalSigns(Station &station, const QString &admission, const QString &transNum, const QString &userId);

bool IsVitalSignOwner(Station &station, const QString &admission, const QString &transNum, const QString &userId);
