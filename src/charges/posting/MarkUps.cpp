#include "MarkUps.h"

#include "data/Station.h"
#include "platform/database/Database.h"

namespace {

QList<MarkUp> ToMarkUps(const Result &rows)
{
    QList<MarkUp> markUps;
    for (const Row &row : rows)
        markUps.append({.code = row.Trimmed(u"MarkupID"),
                        .value = row.Number(u"MarkUp"),
                        .description = row.Trimmed(u"Description"),
                        .isActive = row.Trimmed(u"Status") == u"A",
                        .operation = row.Trimmed(u"Operation")});
    return markUps;
}

}

Money ApplyNurseMarkUp(Money price, const MarkUp &markUp)
{
    if (markUp.value > 0 && markUp.operation == u"*")
        return price * (1 + markUp.value);
    if (markUp.value > 0 && markUp.operation == u"+")
        return price + Money::FromDouble(markUp.value);
    return price;
}

QList<MarkUp> ActiveMarkUps(Station &station)
{
    QList<MarkUp> markUps = FindMarkUps(station, {});
    markUps.removeIf([](const MarkUp &markUp) { return !markUp.isActive; });
    return markUps;
}

QList<MarkUp> FindMarkUps(Station &station, const QString &beginning)
{
    return ToMarkUps(
        station.database.Query(u"SELECT MarkupID, MarkUp, Description, Status, Operation FROM STATION..tbNurseMarkUp "
                               "WHERE ISNULL(Description, '') LIKE ? ORDER BY MarkupID"_s,
                               QString(AsPattern(beginning) + u'%')));
}

std::optional<MarkUp> MarkUpByCode(Station &station, const QString &code)
{
    const QList<MarkUp> found = ToMarkUps(station.database.Call(u"STATION..SearchNurseMarkup"_s, code));
    return found.isEmpty() ? std::nullopt : std::optional(found.first());
}

Receipt SaveMarkUp(Station &station, const MarkUp &markUp)
{
    const QString status = markUp.isActive ? u"A"_s : u"I"_s;
    station.database.Call(u"STATION..SaveNurseMarkupValues"_s, markUp.code, markUp.value, markUp.description, status,
                          markUp.operation);
    return Receipt::Query(u"SELECT MarkupID FROM STATION..tbNurseMarkUp "
                          "WHERE ABS(MarkUp - ?) < 0.0001 AND Description = ? AND Status = ? AND Operation = ?"_s,
                          {markUp.value, markUp.description, status, markUp.operation});
}
