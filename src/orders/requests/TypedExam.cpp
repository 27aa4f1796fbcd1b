#include "TypedExam.h"

#include "data/Rates.h"
#include "data/Station.h"
#include "orders/Departments.h"
#include "platform/database/Database.h"

std::optional<RatedItem> FindRequestedExam(Station &station, QWidget *parent, const QString &department,
                                           const QString &key)
{
    return FindDepartment(department).isTypedFromCatalogue ? FindExam(station, parent, department, key)
                                                           : FindOtherRevenue(station, parent, department, key);
}

std::optional<Money> GetRequestedExamPrice(Station &station, const Patient &patient, const QString &department,
                                           const RatedItem &exam)
{
    const auto ofRoom = [&] {
        return RateOfClass(exam, GetPatientRateClass(station, patient.admission, PatientType(patient), patient.room));
    };
    std::optional<Money> price;
    if (!HasHMORates(station, patient))
        price = ofRoom();
    else if (!station.settings.HMORateByRoomClass)
        price = RateOfClass(exam, u"H"_s);
    else if (const Money rate = GetHMORateByClass(station, patient.admission, patient.room, department, exam.code);
             rate > Money())
        price = rate;
    else
        price = ofRoom();    // his HMO has no rate for it
    if (price)
        price = *price * InternationalFactor(station, patient);
    return price;
}

int GetExamMaxQty(Station &station, const QString &department, const QString &code)
{
    const QString query = FindDepartment(department).maxQuantityQuery;
    return query.isEmpty() ? 1 : qMax(1, int(station.database.Value(query, code).toDouble()));
}
