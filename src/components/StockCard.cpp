#include "StockCard.h"

#include "data/Station.h"
#include "platform/database/Database.h"

namespace {

QString KindCode(StockCardLine::Kind kind)
{
    return kind == StockCardLine::Revocation ? u"D"_s : kind == StockCardLine::Return ? u"C"_s : u""_s;
}

Result ListPosted(Station &station, const QString &procedure, const PostedQuery &query)
{
    QVariantList arguments{query.admission.trimmed(), int(query.mode), query.item.trimmed(), query.reference.trimmed()};
    // An empty location is left out: a hospital's procedure may take it for one that no item has
    if (const QString location = query.location.trimmed(); !location.isEmpty())
        arguments.append(location);
    return station.database.CallWith(procedure, arguments);
}

}

qint64 AppendStockCard(Station &station, const StockCardLine &line)
{
    if (!Transaction::IsOpen())
        throw std::logic_error("A line of the stock card is written inside a transaction.");
    // To the second, as a slip's services get theirs: the list of charges sorts by it
    const QDateTime moment = line.moment.addMSecs(-line.moment.time().msec());
    const Result written = station.database.Call(
        u"STATION..Quorvin_AppendStockCard"_s, line.hospitalNumber.trimmed(), line.admission.trimmed(),
        line.patientType, line.room.trimmed(), line.item.trimmed(), line.location.trimmed(), line.revenueCode,
        KindCode(line.kind), moment, line.slip.trimmed(), line.creditMemo.trimmed(), line.quantity, line.quantityIssued,
        line.amount, line.dosage.trimmed(), line.doctor.trimmed(), line.user.trimmed(), station.id);
    return written.First().Value(u"SequenceNumber").toLongLong();
}

std::map<StockRow, double> LockStock(Station &station, const QList<StockRow> &rows)
{
    std::map<StockRow, double> onHand;
    for (const StockRow &row : rows)
        onHand.insert({row, 0});
    for (auto &[row, count] : onHand) {
        const Result found = station.database.Call(u"STATION..Quorvin_LockStock"_s, row.location, row.item);
        if (!found.IsEmpty())
            count = found.First().Number(u"OnHand");
    }
    return onHand;
}

double QuantityIssued(Station &station, const QString &admission, const QString &item)
{
    return station.database.Call(u"STATION..Quorvin_GetQuantityIssued"_s, admission.trimmed(), item.trimmed())
        .First()
        .Number(u"Quantity");
}

Result ListPostedDrugs(Station &station, const PostedQuery &query)
{
    return ListPosted(station, u"INVENTORY..Drug_ListPostedDrugs"_s, query);
}

Result ListPostedCSR(Station &station, const PostedQuery &query)
{
    return ListPosted(station, u"INVENTORY..Drug_ListPostedCSR"_s, query);
}

void UpdateMedicineList(Station &station, const QString &admission)
{
    station.database.Call(u"STATION..sp_Nurse_InsertMedicines_Into_tbNursePatientMedicines"_s, admission);
}
