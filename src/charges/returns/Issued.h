#pragma once

#include "charges/sheet/ChargeLine.h"
#include "components/StockCard.h"
#include "data/Patient.h"

#include <optional>

// Whose items go back, of which kind, and where to
struct ReturnScope {
    static ReturnScope Ward(const Patient &patient, bool isCSRMode);
    static ReturnScope Emergency(const Patient &visit, bool isCSRMode, const QString &location);

    Patient patient;           // the admission, or its emergency visit
    bool isCSRMode = false;    // supplies, not medicines
    QString location;          // takes the items back
    QString listedLocation;    // whose issues are listed; empty for all

    QString Kind() const { return isCSRMode ? u"Supplies"_s : u"Medicines"_s; }
    QString NameTitle() const { return isCSRMode ? u"Supply Name"_s : u"Drug Name"_s; }
    QString CodeTitle() const { return isCSRMode ? u"Item Code"_s : u"Drug Code"_s; }
    QString CreditCode() const;
    bool IsDispensing() const;    // pharmacy or central supply, not the emergency room's own stock
};

// The emergency visit that the admission came from; empty without one
QString GetEROPDNumber(Station &station, const QString &admission);
bool IsSeniorDiscounted(Station &station, const QString &admission);

Result ListPosted(Station &station, const ReturnScope &scope, PostedQuery::Mode mode, const QString &item = {},
                  const QString &slip = {});

// What an issue has left to give back, in pieces and in money
struct IssueLeft {
    double quantity = 0;
    Money amount;
    Money listedPrice = {};    // of one; a hospital may list the price before a discount
};

// An item on one charge slip
struct IssuedItem {
    QString code;
    QString slip;
    IssueLeft left;
};

// Adds up the transactions of one item on one slip: what was issued, less all that came back or was adjusted
IssueLeft SumTransactions(const Result &transactions);

// Reads what is left of an item on a slip by now. What came back to another location is gone as well, and so is what
// open return requests will take.
IssueLeft GetIssueLeft(Station &station, const ReturnScope &scope, const QString &item, const QString &slip);

// Whether this issue stands in the ward's list of medicines, from which doses are given. Supplies and take-home
// medicines never do.
bool IsOnWardList(Station &station, const ReturnScope &scope, const QString &item, const QString &slip);

// Whether some of what is left on the slip was not given, so that it can come back. What the patient has brought
// himself counts as given. Of supplies no doses are recorded, so that all of them can come back.
bool HasUngiven(Station &station, const ReturnScope &scope, const QString &item, const QString &slip);

// The price of one as it was charged on that slip, in whole cents; nothing where the slip does not have it
std::optional<Money> GetActualAmount(Station &station, const QString &slip, const QString &item);

struct PostedTotals {
    Money posted, returned, adjusted;

    Money Total() const { return posted - adjusted - returned; }
};
PostedTotals ComputePostedTotals(const Result &transactions);
