#include "Alerts.h"

#include "discharge/frmProcessNotification.h"
#include "frmAntibiotics.h"
#include "frmConfirmedRequests.h"
#include "frmDocOrders.h"
#include "frmNewPatients.h"
#include "frmPanicValues.h"
#include "frmRevokedRequests.h"

namespace {

QVariantList OfStation(const Station &station)
{
    return {station.id};
}

template <typename Window, auto... Arguments>
std::unique_ptr<QDialog> Open(Station &station, QWidget *parent)
{
    return std::make_unique<Window>(station, Arguments..., parent);
}

template <bool Settings::*Switch>
bool IsOn(const Settings &settings)
{
    return settings.*Switch;
}

}

const QList<Alert> &Alerts()
{
    static const QList<Alert> alerts{
        {u"cmdPanicLab"_s, u"Panic Value Results"_s, u"View laboratory results with panic value."_s, QColor(255, 96, 96), 30,
         IsOn<&Settings::ShowLBAbnormal>, u"STATION..GetLBAbnormalResult"_s, OfStation, u"PanicValue.wav"_s, 5, Open<frmPanicValues>},
        {u"cmdNewPatients"_s, u"New patients"_s, u"There are available patients to be acknowledged."_s, QColor(128, 239, 128), 30,
         IsOn<&Settings::AcknowledgeNewPx>, u"STATION..LoadNewPatients"_s, OfStation, {}, 0, Open<frmNewPatients>},
        {u"cmdDoctorOrders"_s, u"Doctors' orders"_s, u"View doctors' orders."_s, QColor(0, 215, 215), 60,
         IsOn<&Settings::EnableDocOrders>, u"STATION..Nurse_Get_DoctorOrders"_s, OfStation, {}, 0, Open<frmDocOrders>},
        {u"cmdRevokedRequests"_s, u"Revoked requests"_s, u"View revoked requests."_s, QColor(255, 192, 128), 30,
         IsOn<&Settings::NotifyRevokedRequests>, u"STATION..LoadRevokedRequests"_s,
         [](const Station &station) { return QVariantList{station.id, 1}; }, {}, 0, Open<frmRevokedRequests>},
        {u"cmdAntibiotic"_s, u"AMS"_s, u"View expiring AMS orders."_s, QColor(255, 160, 128), 30,
         IsOn<&Settings::AntimicrobialNotice>, u"STATION..CheckOn6thDay"_s,
         [](const Station &station) { return QVariantList{u"3"_s, u""_s, u""_s, u""_s, station.id}; }, {}, 0, Open<frmAntibiotics>, true},
        {u"cmdCLNotification"_s, u"CathLab confirmed"_s, u"There are available confirmed CathLab Request! Click to view..."_s, QColor(255, 255, 96), 30,
         IsOn<&Settings::ShowConfirmedReqORCL>, u"STATION..Nurse_CheckConfirmedCLRequests"_s, OfStation, {}, 0,
         Open<frmConfirmedRequests, frmConfirmedRequests::CL>},
        {u"CmdORNotification"_s, u"OR confirmed"_s, u"There are available confirmed Operating Room Request! Click to view..."_s, QColor(255, 255, 96), 30,
         IsOn<&Settings::ShowConfirmedReqORCL>, u"STATION..Nurse_CheckConfirmedORRequests"_s, OfStation, {}, 0,
         Open<frmConfirmedRequests, frmConfirmedRequests::OR>},
        {u"cmdRoomTransferNotification"_s, u"Room transfer"_s, u"There are pending notification of room transfer from other stations......"_s,
         QColor(255, 255, 96), 30, [](const Settings &settings) { return !settings.DisableRoomTransferNotice; },
         u"STATION..sp_Nurse_Process_Pending_NotificationOfRoomTransfer"_s, OfStation, {}, 0,
         Open<frmProcessNotification, frmProcessNotification::FromOtherStations>},
        {u"cmdCommunication"_s, u"Results to print"_s, u"There are available verified result(s) for printing! Click to view the results...."_s,
         QColor(255, 255, 96), 30, IsOn<&Settings::AllowViewLabVerifiedResult>, u"STATION..sp_Nurse_Get_ResultsAutoPrint"_s, OfStation,
         u"ringout.wav"_s, 10, {}},
        {u"cmdDischarge"_s, u"For discharge"_s, u"There are available patients ready to be discharged."_s, QColor(255, 128, 128), 30,
         IsOn<&Settings::IsAllowNurseToDischarge>, u"STATION..sp_Nurse_Get_Patient_ForDischarge"_s, OfStation, {}, 0, {}},
        {u"cmdOverStay"_s, u"$"_s, u"View overstaying patients."_s, QColor(255, 255, 96), 30,
         IsOn<&Settings::ShowPaidPatients>, u"STATION..Nurse_LoadPaidPatients"_s, OfStation, {}, 0, {}},
        {u"cmdDcrInstructions"_s, u"Discharge instructions"_s, u"List of patients for discharge instructions enty."_s, QColor(255, 192, 64), 60,
         IsOn<&Settings::ShowDischargeInstructions>, u"STATION..sp_Nurse_Get_Patient_ForDischargeInstructions_MedicationSheet"_s, OfStation, {}, 0, {}},
        {u"cmdClaimSlip"_s, u"Claim slips"_s, u"There are available Bill Claim Slip(s) ready for printing!"_s, QColor(128, 255, 128), 54,
         IsOn<&Settings::IsShowBillClaimSlip>, u"STATION..sp_Nurse_Get_Patient_ClaimSlip"_s, OfStation, {}, 0, {}},
    };
    return alerts;
}
