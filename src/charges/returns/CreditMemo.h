#pragma once

#include "Issued.h"
#include "data/Receipt.h"
#include "platform/messages/Refusal.h"

struct ReturnLine {
    QString slip = {};
    QString code = {};
    QString description = {};
    IssueLeft left = {};    // when it was picked
    double stock = 0;
    std::optional<Money> unitAmount = {};
    std::optional<double> quantity = {};
    QString remarks = {};    // never posted

    bool HasItem() const { return !code.isEmpty(); }
    bool IsComplete() const { return HasItem() && !slip.isEmpty() && unitAmount && quantity.value_or(0) > 0; }
    Money Amount() const;    // what is credited; 0 when earlier returns have taken all, at a price rounded up
};

// One credit memo, before it has its number
struct CreditMemo {
    QList<ReturnLine> lines;    // complete ones
    QString user;
    QString supervisor;
    QString reason;
    bool isRequest = false;            // the department takes the items back itself, later
    bool oneRequestAtATime = false;    // for each item of a slip
    bool sendsReason = false;          // see CommunicationTakesReason
};

struct PostedMemo {
    QString number;
    Receipt receipt;
};

// The procedure of older hospitals has no parameter for the reason
bool CommunicationTakesReason(Station &station);

Refusal MoreThanIssued();

bool HasPendingReturnRequest(Station &station, const QString &admission, const QString &slip, const QString &item);
Refusal ReturnRequestPending();

// In the caller's transaction. Refused when a line asks for more than is left by now.
PostedMemo PostCreditMemo(Station &station, const ReturnScope &scope, const CreditMemo &memo);

namespace RequestColumn {
enum { Requested, Slip, Code, Description, Quantity, Amount, Status, CreditMemo };
}

Result LoadPendingReturns(Station &station, const QString &admission);
bool IsPendingReturn(const Row &request);

// What the open requests for an item of a slip will take, once their credit memos reach the stock card
IssueLeft SumOpenRequests(Station &station, const QString &admission, const QString &slip, const QString &item);

// False, and nothing is written, when the department has taken it meanwhile or another station has revoked it
[[nodiscard]] bool RevokeReturnRequest(Station &station, const QString &admission, const Row &request,
                                       const QString &user, const QString &reason);
