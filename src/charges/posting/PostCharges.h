#pragma once

#include "ChargeSlip.h"
#include "charges/sheet/ChargeLine.h"
#include "components/StockCard.h"
#include "data/Receipt.h"
#include "platform/messages/Refusal.h"

// Charges go to a running account from the chart, or late to one that waits for its invoice
enum class ChargeMode { Ward, Receivable };

// Refused where the account takes no charge and no revocation any more
std::optional<Refusal> CheckAccount(Station &station, const QString &admission, ChargeMode mode);

// Refused where one item stands on two rows, also under a package's name for it or under two departments with one
// stock. The hospital knows what is left of a charge only by item and slip, so one of two such lines could be revoked
// twice.
std::optional<Refusal> CheckRepeatedItems(const QList<ChargeLine> &lines);

// The department under which the stock card bills the items of a location: pharmacy or central supply
QString GetStockDepartment(Station &station, const QString &location);

// What all lines of one posting share
struct SlipHead {
    Patient patient;
    QString number;
    QDateTime moment;
    QString user;
    QString patientType = u"I"_s;
};

// The parts of a posting, each in the caller's transaction. The caller of AppendStockLine sets the line's item,
// location, quantity, amount, dosage and kind; it adds what the slip knows.
void AppendStockLine(Station &station, const SlipHead &slip, StockCardLine line, const QString &package);
void PostStockLine(Station &station, const SlipHead &slip, const ChargeLine &line);
// "more" are the values that follow the seventeen which every hospital's procedure takes
void PostServiceLine(Station &station, const SlipHead &slip, const ChargeLine &line, const QVariantList &more = {});
Receipt SlipReceipt(const QString &admission, const QString &slip);

struct PostedSlip {
    Receipt receipt;
    QString number;
    QDateTime moment;
    QList<SlipLine> lines;
    bool hasOpenedTank = false;

    ChargeSlip FirstPrint(const ActingUser &user) const;
};

// The charge window's complete lines under one slip, in the caller's transaction after BeginSave and inside
// PostUnderNumber
PostedSlip PostCharges(Station &station, const Patient &patient, ChargeMode mode, const QList<ChargeLine> &lines,
                       const QString &number, const QString &user);
