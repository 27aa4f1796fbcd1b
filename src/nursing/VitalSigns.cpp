#include "VitalSigns.h"

#include "data/Station.h"
#include "data/StationLog.h"
#include "platform/database/Database.h"
#include "platform/text/Formats.h"
#include "window/AboutMoment.h"

namespace {

void Log(Station &station, const QString &admission, const QString &action, const QString &details,
         const QString &userId)
{
    WriteStationLog(station, admission, action + u" VITAL SIGNS: "_s + details, userId);
}

}

const QStringList &MonitoringProtocols()
{
    static const QStringList protocols{u"Once Every Shift"_s, u"Every Hour"_s,       u"Every 2 hours"_s,
                                       u"Every 4 hours"_s,    u"Every 15 minutes"_s, u"Every 30 minutes"_s};
    return protocols;
}

Result GetProtocolPatients(Station &station)
{
    return station.database.Call(u"STATION..sp_GetList_Patients_Protocol"_s, station.id,
                                 station.database.Now().toString(u"MM/dd/yyyy HH:mm"));
}

Result GetVitalSigns(Station &station, const QString &admission)
{
    return station.database.Call(u"STATION..Quorvin_GetVitalSigns"_s, admission);
}

QList<RecordField<VitalSigns>> VitalSignFields()
{
    return {Field(u"Date and time"_s, &VitalSigns::taken),
            Field(u"Blood pressure"_s, &VitalSigns::bloodPressure),
            Field(u"Temperature"_s, &VitalSigns::temperature),
            Field(u"Respiratory rate"_s, &VitalSigns::respiratoryRate),
            Field(u"Pulse rate"_s, &VitalSigns::pulseRate),
            Field(u"Oxygen saturation"_s, &VitalSigns::oxygenSaturation),
            {.label = u"Monitoring protocol"_s,
             .text = [](const VitalSigns &reading) { return MonitoringProtocols().value(reading.protocol - 1); },
             .take = [](VitalSigns &reading, const VitalSigns &from) { reading.protocol = from.protocol; }}};
}

VitalSigns ToReading(const Row &listed)
{
    return {.taken = listed.Moment(u"Date / Time"),
            .bloodPressure = listed.Trimmed(u"BLOOD PRESSURE"),
            .temperature = listed.Text(u"Temperature"),
            .respiratoryRate = listed.Text(u"RESPIRATORY RATE"),
            .pulseRate = listed.Text(u"Pulse RATE"),
            .oxygenSaturation = listed.Text(u"Oxygen Saturation"),
            .protocol = listed.Integer(u"ItemID")};
}

std::optional<VitalSigns> FindVitalSigns(Station &station, const QString &admission, const QString &transNum)
{
    for (const Row &listed : GetVitalSigns(station, admission)) {
        if (listed.Trimmed(u"TransNum") == transNum)
            return ToReading(listed);
    }
    return std::nullopt;
}

Receipt AddVitalSigns(Station &station, const QString &admission, const VitalSigns &reading, const QString &userId)
{
    const QString protocol = MonitoringProtocols().at(reading.protocol - 1);
    const QString item = QString::number(reading.protocol);

    station.database.Call(u"STATION..Nurse_UpdateVitalSigns"_s, admission, DateTimeText(reading.taken),
                          reading.bloodPressure, reading.temperature, reading.pulseRate, reading.respiratoryRate,
                          userId, reading.oxygenSaturation, protocol, item, u"DONE"_s, QString());
    station.database.Call(u"STATION..sp_Update_MarkerForMonitor"_s, admission, reading.bloodPressure,
                          reading.temperature, reading.pulseRate, reading.respiratoryRate, userId, protocol, item,
                          u"DONE"_s);
    const QString taken = DateTimeText(reading.taken);
    return Receipt::Query(u"SELECT 1 FROM STATION..tbNurseVitalSigns WHERE IDNUM = ? AND NInitial = ? AND TRANSDATE "_s
                              + AboutMoment,
                          {admission, userId, taken, taken});
}

void ChangeVitalSigns(Station &station, const QString &admission, const QString &transNum, const VitalSigns &reading,
                      const QString &userId)
{
    const QString protocol = MonitoringProtocols().at(reading.protocol - 1);
    const QString item = QString::number(reading.protocol);

    station.database.Query(
        u"UPDATE STATION..tbNurseVitalSigns SET TRANSDATE = ?, BP = ?, TEMPERATURE = ?, PULSERATE = ?, RESPRATE = ?, "
        "NInitial = ?, O2Sat = ?, Protocol = ?, ProcItemID = ? WHERE TransNum = ? AND IDNUM = ?"_s,
        reading.taken, reading.bloodPressure, reading.temperature, reading.pulseRate, reading.respiratoryRate, userId,
        reading.oxygenSaturation, protocol, item, transNum, admission);
    const QStringList stored{transNum,
                             DateTimeText(reading.taken),
                             reading.bloodPressure,
                             reading.temperature,
                             reading.pulseRate,
                             reading.respiratoryRate,
                             reading.oxygenSaturation,
                             protocol,
                             item};
    Log(station, admission, u"UPDATE"_s, stored.join(u';'), userId);
}

void DeleteVitalSigns(Station &station, const QString &admission, const QString &transNum, const QString &userId)
{
    station.database.Query(u"DELETE FROM STATION..tbNurseVitalSigns WHERE TransNum = ?"_s, transNum);
    Log(station, admission, u"DELETE"_s, transNum, userId);
}

bool IsVitalSignOwner(Station &station, const QString &admission, const QString &transNum, const QString &userId)
{
    return station.database.Exists(
        u"SELECT 1 FROM STATION..tbNurseVitalSigns WHERE TransNum = ? AND IDNUM = ? AND NInitial = ?"_s, transNum,
        admission, userId);
}
