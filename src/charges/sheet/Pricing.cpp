#include "Pricing.h"

#include "data/Account.h"
#include "data/Rates.h"
#include "data/Station.h"
#include "platform/database/Database.h"

namespace {

const QString hmoClass = u"H"_s;

Money FirstAmount(const Result &found, QStringView column)
{
    return found.IsEmpty() ? Money() : found.First().Amount(column);
}

// In per cent, for the one admission type that pays list cost
std::optional<double> ListCostMarkUp(Station &station, const Patient &patient)
{
    if (!station.settings.IsListCost)
        return std::nullopt;
    const QVariant type = station.database.Value(
        u"SELECT AdmissionTypeID FROM PATIENT_DATA..tbPatient2 WHERE IDNum = ?"_s, patient.admission);
    if (type.toString().trimmed() != u"9")
        return std::nullopt;
    const Result markUp = station.database.Query(
        u"SELECT ISNULL(Markup, 0) AS MarkUp FROM STATION..tbCoMarkUp WHERE AdmissionTypeID = '9'"_s);
    return markUp.IsEmpty() ? std::nullopt : std::optional(markUp.First().Number(u"MarkUp"));
}

QString GetOPDClassification(Station &station, const QString &admission)
{
    const Result found = station.database.Call(u"PATIENT_DATA..sp_Get_OPD_Classification"_s, admission);
    return found.IsEmpty() ? QString() : found.First().Trimmed(u"RateType");
}

// "H" for an HMO patient where the hospital has such rates, else by the patient's type and room
QString ChargeRateClass(Station &station, const Patient &patient)
{
    if (HasHMORates(station, patient))
        return hmoClass;
    return GetPatientRateClass(station, patient.admission, PatientType(patient), patient.room);
}

double AdditionalMarkUpFactor(Station &station)
{
    if (!station.settings.AutoAdditionalMarkUp)
        return 1;
    const Result found = station.database.Call(u"STATION..AddAdditionalMarkUp"_s);
    return !found.IsEmpty() && found.First().Trimmed(u"AddMarkUp") == u"1" ? 1.2 : 1;
}

}

StockPrice PriceInventoryItem(Station &station, const Patient &patient, const Drug &drug, const QString &location)
{
    if (const auto markUp = ListCostMarkUp(station, patient))
        return {drug.averageCost, 1 + *markUp / 100};
    if (station.settings.IsSite(Site::ZUWB) && IsHMOPatient(station, patient.admission))
        return {
            FirstAmount(station.database.Call(u"INVENTORY..sp_inv_HMOInvent"_s, location, drug.code), u"HMOMarkUp")};
    return {drug.sellingPriceIn};
}

std::optional<Money> PriceByRateClass(Station &station, const Patient &patient, const QString &rateClass,
                                      const QString &department, const RatedItem &item)
{
    if (rateClass.size() != 1 || !rateClasses.contains(rateClass))
        return std::nullopt;
    if (rateClass == hmoClass && station.settings.HMORateByRoomClass && !patient.IsOutPatient()) {
        const Money rate = GetHMORateByClass(station, patient.admission, patient.room, department, item.code);
        // Without an HMO rate the room's class holds, as in a request: from a price of 0, a nurse's mark-up alone would
        // be charged. Where amounts are hidden, nobody would see that another rate was taken, and it stays 0.
        if (rate > Money() || !station.settings.IsShowAmount)
            return rate;
        return item.rates.value(GetPatientRateClass(station, patient.admission, PatientType(patient), patient.room));
    }
    return item.rates.value(rateClass);
}

std::optional<Money> PriceService(Station &station, const Patient &patient, const QString &department,
                                  const RatedItem &item)
{
    const auto rate = PriceByRateClass(station, patient, ChargeRateClass(station, patient), department, item);
    if (!rate)
        return std::nullopt;
    return *rate * (InternationalFactor(station, patient) * AdditionalMarkUpFactor(station));
}

bool HasDoctorBillRate(Station &station, const QString &doctor)
{
    return !DoctorsFees(station, doctor).IsEmpty();
}

Result DoctorsFees(Station &station, const QString &doctor)
{
    return station.database.Query(u"SELECT Description, Amount FROM BUILD_FILE..tbCoDoctorBill "
                                  "WHERE DoctorID = ? AND Status = 1 AND Amount > 0 ORDER BY Description"_s,
                                  doctor.trimmed());
}

Money GetDoctorsRate(Station &station, const Patient &patient, const QString &doctor)
{
    const QString rateClass = patient.IsOutPatient() ? GetOPDClassification(station, patient.admission)
                                                     : GetRoomClassification(station, patient.room);
    return FirstAmount(station.database.Call(u"STATION..sp_Nurse_Get_Doctors_Rate"_s, doctor.trimmed(), rateClass),
                       u"Amount");
}
