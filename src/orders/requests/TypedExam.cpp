#include "TypedExam.h"

#include "data/Rates.h"
#include "data/Station.h"
#include "orders/Departments.h"
#include "platform/Database.h"

std::optional<RatedItem> FindRequestedExam(Station &station, QWidget *parent, const QString &department,
                                           const QString &key)
{
    return FindDepartment(department).isTypedFromCatalogue ? FindExam(station, parent, department, key)
                                                           : FindOtherRevenue(station, parent, department, key);
}

std::optional<Money> GetRequestedExamPrice(Station &station, const Patient &patient, const QString &department,
                                           const RatedItem &exam)
{
    std::optional<Money> price;
    if (!HasHMORates(station, patient))
        price = RateOfClass(exam, GetPatientRateClass(station, patient.admission, PatientType(patient), patient.room));
    else if (station.settings.HMORateByRoomClass)
        price = GetHMORateByClass(station, patient.admission, patient.room, department, exam.code);
    else
        price = RateOfClass(exam, u"H"_s);
    if (price)
        price = *price * InternationalFactor(station, patient);
    return price;
}

int GetExamMaxQty(Station &station, const QString &department, const QString &code)
{
    const QString statement = FindDepartment(department).maxQuantity;
    return statement.isEmpty() ? 1 : qMax(1, int(station.database.Value(statement, code).toDouble()));
}
