#include "TypedExam.h"

#include "data/DepartmentCodes.h"
#include "data/Rates.h"
#include "data/Station.h"
#include "platform/Database.h"

std::optional<RatedItem> FindRequestedExam(Station &station, QWidget *parent, const QString &department,
                                           const QString &key)
{
    static const QStringList withCatalogue{Dept::Laboratory, Dept::Xray,           Dept::Ultrasound,
                                           Dept::CtScan,     Dept::HeartStation,   Dept::PhysicalTherapy,
                                           Dept::Pulmonary,  Dept::NuclearMedicine};
    return withCatalogue.contains(department) ? FindExam(station, parent, department, key)
                                              : FindOtherRevenue(station, parent, department, key);
}

bool IsRequestRateClass(const QString &rateClass)
{
    return rateClass.size() == 1 && u"ABCDEFGH"_s.contains(rateClass);
}

std::optional<Money> RateOfClass(const RatedItem &item, const QString &rateClass)
{
    if (!IsRequestRateClass(rateClass) || !item.rates.contains(rateClass))
        return std::nullopt;
    return item.rates[rateClass];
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
    static const QMap<QString, QString> statements{
        {Dept::Laboratory,
         u"SELECT MaxQty FROM BUILD_FILE..tbCoLabExam WHERE LabExamID = ? AND IsProcedure = 1 AND OpenQuantity = 1"_s},
        {Dept::Xray,
         u"SELECT MaxQty FROM BUILD_FILE..tbCoXrayExam WHERE XrayExamID = ? AND IsProcedure = 1 AND OpenQuantity = 1"_s},
        {Dept::Ultrasound,
         u"SELECT MaxQty FROM BUILD_FILE..tbCoUltraExam WHERE UltraExamID = ? AND IsProcedure = 1 AND OpenQuantity = 1"_s}};
    if (!statements.contains(department))
        return 1;
    return qMax(1, int(station.database.Value(statements[department], code).toDouble()));
}
