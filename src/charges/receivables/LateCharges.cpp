#include "LateCharges.h"

#include "charges/sheet/AsEntered.h"
#include "charges/sheet/OxygenReadings.h"
#include "charges/sheet/Revenue.h"
#include "components/Numbers.h"
#include "data/Account.h"
#include "data/Locks.h"
#include "data/Rates.h"
#include "data/Station.h"
#include "platform/database/Database.h"

PostedSlip PostLateCharges(Station &station, const Patient &patient, const QList<ChargeLine> &lines,
                           const QString &number, const QString &user)
{
    SecureNumber(station, NumberFor::ReceivableSlip, number);
    const SlipHead slip{.patient = patient,
                        .number = number,
                        .moment = station.database.Now(),
                        .user = user,
                        .patientType = PatientType(patient)};
    RequireAsEntered(station, patient, lines, TakesStock::Yes);
    station.database.Query(u"DELETE FROM STATION..tbNurseChargePrint"_s);

    PostedSlip posted{SlipReceipt(patient.admission, slip.number), slip.number, slip.moment, {}};
    for (const ChargeLine &line : lines) {
        posted.lines.append(ToSlipLine(line));
        if (line.location.isEmpty()) {
            PostServiceLine(station, slip, line);
        } else {
            PostStockLine(station, slip, line);
            station.database.Call(u"STATION..sp_ICU_SaveChargePrint"_s, line.code, line.Amount().ToText(),
                                  line.quantity.value(), line.department, line.description);
        }
        SaveOxygenReading(station, patient.admission, slip.number, line, user);
    }
    // An out-patient has no such row
    station.database.Query(u"UPDATE PATIENT_DATA..tbPatient SET LateCharges = 0 WHERE IDNum = ?"_s, patient.admission);
    return posted;
}

std::optional<Refusal> CheckCancellation(Station &station, const Patient &patient, const PostedCharge &charge)
{
    if (const auto invoiced = CheckNotInvoiced(station, patient.admission))
        return invoiced;
    if (IsChargeRevoked(station, patient, charge))
        return Refusal{u"Can't cancel these Charges. The Total Amount is already zero."_s, Icon::Critical};
    return CheckRevocation(station, patient, charge);
}

Receipt CancelLateCharge(Station &station, const Patient &patient, const PostedCharge &charge, const Revoker &by)
{
    LockAdmission(station, patient.admission);
    LockNumber(station, charge.slip);
    if (const auto blocked = CheckCancellation(station, patient, charge))
        throw Refused(*blocked);
    // A service is reversed under its own date, and an out-patient's charge as an in-patient's
    const SlipHead slip{patient, charge.slip, charge.location.isEmpty() ? charge.moment : station.database.Now(),
                        by.user};
    return ReverseCharge(station, slip, charge, by,
                         GetARCode(station, charge.line.department, u""_s, ARCodeFor::Reversal));
}

void StageLateSlip(Station &station, const QString &slip)
{
    station.database.Call(u"STATION..sp_Nurse_ReprintChargeSlip"_s, slip);
}
