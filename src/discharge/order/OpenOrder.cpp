#include "OpenOrder.h"

#include "frmHBPS.h"
#include "frmHBPSCaseRate.h"
#include "startup/ActingUser.h"

std::unique_ptr<QDialog> NewDischargeOrder(Station &station, QWidget *parent, const Patient &patient)
{
    if (!station.settings.DOrderCaseRate)
        return std::make_unique<frmHBPS>(station, patient, parent);
    if (!station.settings.HBPSDoctorAccess)
        return std::make_unique<frmHBPSCaseRate>(station, patient, station.user.EmployeeCode, parent);
    const auto user = ConfirmActingUser(station, parent, patient);
    return user ? std::make_unique<frmHBPSCaseRate>(station, patient, user->id, parent) : nullptr;
}

QString DischargeOrderCaption(Station &station)
{
    const bool isForDoctor = station.settings.HBPSDoctorAccess && IsDoctorUser(station, station.user.EmployeeCode);
    return isForDoctor ? u"ICD/RVS"_s : u"Discharge Order"_s;
}
