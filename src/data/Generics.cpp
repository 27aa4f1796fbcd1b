#include "Generics.h"

#include "Station.h"
#include "platform/database/Database.h"

namespace {

QStringList Codes(const Result &rows)
{
    QStringList codes;
    for (const Row &row : rows)
        codes.append(row.Trimmed(0));
    return codes;
}

}

QStringList BrandsOf(Station &station, const QString &generic)
{
    return Codes(station.database.Query(u"SELECT ItemID FROM INVENTORY..tbInvMaster WHERE GenericID = ?"_s, generic));
}

QStringList CodesOfMedicine(Station &station, const QString &code)
{
    return QStringList{code} + BrandsOf(station, code)
        + Codes(station.database.Query(
            u"SELECT GenericID FROM INVENTORY..tbInvMaster WHERE ItemID = ? AND ISNULL(GenericID, '') <> ''"_s, code));
}
