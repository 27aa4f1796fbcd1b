#include "Alerts.h"

#include "Acknowledgement.h"
#include "DoctorOrders.h"
#include "Notices.h"
#include "charges/assessment/ClaimSlips.h"
#include "charges/assessment/frmClaimBillSLip.h"
#include "discharge/order/frmDischargeComm.h"
#include "discharge/papers/frmDCRInstructionMedicationSheet.h"
#include "discharge/transfer/frmProcessNotification.h"
#include "frmAntibiotics.h"
#include "frmAutoPrint.h"
#include "frmConfirmedRequests.h"
#include "frmDocOrders.h"
#include "frmNewPatients.h"
#include "frmPanicValues.h"
#include "frmRevokedRequests.h"
#include "platform/database/Database.h"

namespace {

const QString noRightToDischarge = u"Sorry, you have no user rights to discharge patients."_s;

// A procedure that takes the station and nothing else
auto ForStation(const QString &procedure)
{
    return [procedure](Station &station) { return station.database.Call(procedure, station.id); };
}

template <Scheduler Department>
Result ConfirmedBy(Station &station)
{
    return GetConfirmedSchedules(station, Department);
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
        {.button = u"cmdPanicLab"_s,
         .caption = u"Panic Value Results"_s,
         .toolTip = u"View laboratory results with panic value."_s,
         .color = QColor(255, 96, 96),
         .isUrgent = true,
         .isOn = IsOn<&Settings::ShowLBAbnormal>,
         .poll = GetPanicValues,
         .window = Open<frmPanicValues>,
         .sound = u"PanicValue.wav"_s,
         .soundSeconds = 5},
        {.button = u"cmdNewPatients"_s,
         .caption = u"New patients"_s,
         .toolTip = u"There are available patients to be acknowledged."_s,
         .color = QColor(128, 239, 128),
         .isOn = IsOn<&Settings::AcknowledgeNewPx>,
         .poll = GetNewPatients,
         .window = Open<frmNewPatients>,
         .pausesWhileOpen = true},
        {.button = u"cmdDoctorOrders"_s,
         .caption = u"Doctors' orders"_s,
         .toolTip = u"View doctors' orders."_s,
         .color = QColor(0, 215, 215),
         .seconds = 60,
         .isOn = IsOn<&Settings::EnableDocOrders>,
         .poll = GetDoctorOrders,
         .window = Open<frmDocOrders>,
         .pausesWhileOpen = true},
        {.button = u"cmdRevokedRequests"_s,
         .caption = u"Revoked requests"_s,
         .toolTip = u"View revoked requests."_s,
         .color = QColor(255, 192, 128),
         .isOn = IsOn<&Settings::NotifyRevokedRequests>,
         .poll = GetUnacknowledgedRevocations,
         .window = Open<frmRevokedRequests>},
        {.button = u"cmdAntibiotic"_s,
         .caption = u"AMS"_s,
         .toolTip = u"View expiring AMS orders."_s,
         .color = QColor(255, 160, 128),
         .isOn = IsOn<&Settings::AntimicrobialNotice>,
         .poll = GetUnprintedSixthDayOrders,
         .window = Open<frmAntibiotics>,
         .asksAgain = true,
         .pausesWhileOpen = true},
        {.button = u"cmdCLNotification"_s,
         .caption = u"CathLab confirmed"_s,
         .toolTip = u"There are available confirmed CathLab Request! Click to view..."_s,
         .color = QColor(255, 255, 96),
         .isOn = IsOn<&Settings::ShowConfirmedReqORCL>,
         .poll = ConfirmedBy<Scheduler::Cathlab>,
         .window = Open<frmConfirmedRequests, Scheduler::Cathlab>},
        {.button = u"CmdORNotification"_s,
         .caption = u"OR confirmed"_s,
         .toolTip = u"There are available confirmed Operating Room Request! Click to view..."_s,
         .color = QColor(255, 255, 96),
         .isOn = IsOn<&Settings::ShowConfirmedReqORCL>,
         .poll = ConfirmedBy<Scheduler::OperatingRoom>,
         .window = Open<frmConfirmedRequests, Scheduler::OperatingRoom>},
        {.button = u"cmdRoomTransferNotification"_s,
         .caption = u"Room transfer"_s,
         .toolTip = u"There are pending notification of room transfer from other stations......"_s,
         .color = QColor(255, 255, 96),
         .isOn = [](const Settings &settings) { return !settings.DisableRoomTransferNotice; },
         .poll = ForStation(u"STATION..sp_Nurse_Process_Pending_NotificationOfRoomTransfer"_s),
         .window = Open<frmProcessNotification, TransferSide::FromOtherStations>,
         .pausesWhileOpen = true},
        {.button = u"cmdCommunication"_s,
         .caption = u"Results to print"_s,
         .toolTip = u"There are available verified result(s) for printing! Click to view the results...."_s,
         .color = QColor(255, 255, 96),
         .isOn = IsOn<&Settings::AllowViewLabVerifiedResult>,
         .poll = ForStation(u"STATION..sp_Nurse_Get_ResultsAutoPrint"_s),
         .window = Open<frmAutoPrint>,
         .sound = u"ringout.wav"_s,
         .soundSeconds = 10,
         .maySound = IsOn<&Settings::isAllowSoundAlarmNurse>,
         .pausesWhileOpen = true},
        {.button = u"cmdDischarge"_s,
         .caption = u"For discharge"_s,
         .toolTip = u"There are available patients ready to be discharged."_s,
         .color = QColor(255, 128, 128),
         .isOn = IsOn<&Settings::IsAllowNurseToDischarge>,
         .poll = ForStation(u"STATION..sp_Nurse_Get_Patient_ForDischarge"_s),
         .window = Open<frmDischargeComm>,
         .failsSilently = true,
         .right = NurseRight::DischargePatients,
         .refusal = noRightToDischarge,
         .figureText = u"Ready to go home"_s,
         .figureRefusal = u"You have no user rights to discharge patients."_s},
        {.button = u"cmdOverStay"_s,
         .caption = u"Paid patients"_s,
         .toolTip = u"View overstaying patients."_s,
         .color = QColor(255, 255, 96),
         .isOn = [](const Settings &settings) { return settings.IsAllowNurseToDischarge && settings.ShowPaidPatients; },
         .poll = ForStation(u"STATION..Nurse_LoadPaidPatients"_s),
         .window = Open<frmDischargePaidPx>,
         .failsSilently = true,
         .right = NurseRight::DischargePatients,
         .refusal = noRightToDischarge},
        {.button = u"cmdDcrInstructions"_s,
         .caption = u"Discharge instructions"_s,
         .toolTip = u"List of patients for discharge instructions enty."_s,
         .color = QColor(255, 192, 64),
         .seconds = 60,
         .isOn = IsOn<&Settings::ShowDischargeInstructions>,
         .poll = GetPatientsGoingHome,
         .window = Open<frmDCRInstructionMedicationSheet>},
        {.button = u"cmdClaimSlip"_s,
         .caption = u"Claim slips"_s,
         .toolTip = u"There are available Bill Claim Slip(s) ready for printing!"_s,
         .color = QColor(128, 255, 128),
         .seconds = 54,
         .isOn = IsOn<&Settings::IsShowBillClaimSlip>,
         .poll = ListClaimSlips,
         .window = Open<frmClaimBillSLip>},
    };
    return alerts;
}
