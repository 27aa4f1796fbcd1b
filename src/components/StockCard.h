#pragma once

#include "platform/database/Result.h"

#include <map>

struct Station;

// An item that goes to a patient or comes back
struct StockCardLine {
    enum Kind {
        Issue,
        Revocation,    // quantity and amount are negative
        Return,        // quantity and amount are positive
    };

    Kind kind = Issue;
    QString hospitalNumber;
    QString admission;
    QString patientType = u"I"_s;
    QString room = {};
    QString item;
    QString location;
    QString revenueCode;    // "PH" or "CS"; of a return "PC" or "CC"
    QDateTime moment;
    QString slip;    // also of what comes back: the slip that it was issued on
    QString creditMemo = {};
    double quantity = 0;
    double quantityIssued = 0;    // of a return: what was left before it
    Money amount;
    QString dosage = {};
    QString doctor = {};
    QString user;
};

// Writes the line in the caller's transaction and gives its SequenceNumber. Stock, bill and log-book follow by
// themselves: no caller bills a stock item.
qint64 AppendStockCard(Station &station, const StockCardLine &line);

struct StockRow {
    QString location, item;

    bool operator<(const StockRow &other) const
    {
        return std::pair(location, item) < std::pair(other.location, other.item);
    }
};

// Locks the stock that a save will move, until its transaction ends, and gives what is on hand of each. The order of
// the locks is always the same, whatever the order of the slip, so that two stations cannot wait for each other.
std::map<StockRow, double> LockStock(Station &station, const QList<StockRow> &rows);

// Issued less returned and revoked, over all slips and locations
double QuantityIssued(Station &station, const QString &admission, const QString &item);

// Brings the ward's list of the admission's medicines up to date with what was issued and returned
void UpdateMedicineList(Station &station, const QString &admission);

// What to list of an admission's medicines or supplies. An empty item, reference or location stands for all.
struct PostedQuery {
    enum Mode {
        AllTransactions = 2,    // PostedColumn
        Transactions = 3,       // of one item on one slip: PostedColumn up to Amount
        Slips = 4,              // of one item: the slip is the first column
        Items = 5,              // PostedItemColumn
    };

    QString admission;
    Mode mode = Items;
    QString item = {};
    QString reference = {};    // a slip, or the number of a request
    QString location = {};
};

// Kind is "Issued" or "Returned", and the numbers are positive. The reference of a return is its credit memo.
namespace PostedColumn {
enum { Date, Reference, IssuedBy, Name, Code, Kind, Quantity, Amount, Encoder, ChargeSlip, Hidden = 12, Reason };
}

namespace PostedItemColumn {
enum { Name, Code, Quantity };
}

Result ListPostedDrugs(Station &station, const PostedQuery &query);
Result ListPostedCSR(Station &station, const PostedQuery &query);
