#include "Diet.h"

#include "data/DepartmentCodes.h"
#include "data/Patient.h"
#include "data/Station.h"
#include "data/StationLog.h"
#include "dialogs/BeginSave.h"
#include "platform/database/Database.h"
#include "platform/text/Formats.h"
#include "startup/ActingUser.h"

QList<RecordField<DietOrder>> DietFields()
{
    return {{.label = u"Diet"_s,
             .text =
                 [](const DietOrder &diet) {
                     return JoinedText({diet.code, WithCrLf(diet.remarks)});
                 },
             .take =
                 [](DietOrder &diet, const DietOrder &from) {
                     diet.code = from.code;
                     diet.name = from.name;
                     diet.remarks = from.remarks;
                 },
             .shown = [](const DietOrder &diet) { return (diet.name + u' ' + diet.remarks).trimmed(); },
             .isDecision = true},
            Field(u"Diet counselling"_s, &DietOrder::wantsCounseling),
            Field(u"Extra meal"_s, &DietOrder::hasExtraMeal)};
}

DietOrder ReadDiet(Station &station, const QString &admission)
{
    const Result found
        = station.database.Query(u"SELECT p.DietID, p.DietRemarks, d.Diet FROM PATIENT_DATA..tbPatient2 p "
                                 "LEFT JOIN BUILD_FILE..tbCoDiet d ON d.DietID = p.DietID WHERE p.IDNum = ?"_s,
                                 admission);
    if (found.IsEmpty())
        return {};
    DietOrder diet{found.First().Trimmed(u"DietID"), found.First().Trimmed(u"Diet"),
                   found.First().Text(u"DietRemarks")};
    if (station.settings.showDietCounsel) {    // other hospitals have no such column
        diet.wantsCounseling = station.database.Exists(
            u"SELECT 1 FROM PATIENT_DATA..tbPatient2 WHERE isDietCounseling = '1' AND IDNum = ?"_s, admission);
    }
    return diet;
}

Result SearchDietRemarks(Station &station, const QString &beginning)
{
    return station.database.Query(
        u"SELECT Code, Remarks, Status FROM BUILD_FILE..tbCoDietRemarks WHERE Remarks LIKE ? ORDER BY Remarks"_s,
        AsPattern(beginning) + u'%');
}

RequestGate DietGate()
{
    return {.department = Dept::Dietary,
            .cover = {},
            .steps = {{RequestGate::OpenAccount},
                      {RequestGate::Clearance,
                       u"Patient is already cleared by (Dietary Department). If you have requests to make, notify the "
                       "Billing staff immediately for further instructions."_s}}};
}

Receipt PostDiet(Station &station, const Patient &patient, const DietOrder &present, const DietOrder &order,
                 const ActingUser &user)
{
    BeginSave(station, patient, {.gates = {DietGate()}});
    const QString moment = DateTimeText(station.database.Now());
    QVariantList values{patient.admission,
                        patient.hospitalNumber,
                        order.code,
                        moment,
                        QString(order.remarks).replace(u'\'', u'`'),
                        user.name,
                        order.hasExtraMeal ? u"Y"_s : u""_s};
    if (station.settings.showDietCounsel)
        values.append(order.wantsCounseling ? u"1"_s : u"0"_s);
    station.database.CallWith(u"STATION..Nurse_AppendDiet"_s, values);
    SaveStationLog(station, patient.admission,
                   u"OLDDIET:%1 OLDREMARKS:%2 NEWDIET:%3 NEWREMARKS:%4"_s.arg(present.name, present.remarks, order.name,
                                                                              order.remarks),
                   user.id);
    return Receipt::Call(u"STATION..Quorvin_FindPostedDiet"_s, {patient.admission, moment, user.name});
}
