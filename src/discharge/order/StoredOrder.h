#pragma once

#include "discharge/caserates/Fees.h"
#include "discharge/caserates/StoredCoding.h"
#include "window/RecordEdit.h"

struct ActingUser;

// What the nurse enters into a discharge order. Each form shows only a part of it, and leaves the rest as it was read.
struct OrderEntries {
    std::optional<Coding> coding = {};    // where the hospital codes its diagnoses
    std::optional<Fees> fees = {};        // on the case-rate form
    QString diagnosis = {}, feeText = {}, remarks = {};
    std::optional<bool> withOperation = {};
    QDateTime operated = {};
    QString operation = {};
    std::optional<bool> isCovidOnly = {};

    bool operator==(const OrderEntries &) const = default;
};
QList<RecordField<OrderEntries>> OrderFields();

enum class OrderState { None, Saved, Sent, Printed, Revoked };

struct StoredOrder {
    OrderState state = OrderState::None;
    QDateTime since = {};
    QString by = {};
    bool mayChange = false;       // by the user for whom it was read
    OrderEntries entries = {};    // without coding and fees
};

StoredOrder ReadDischargeOrder(Station &station, const QString &admission, const QString &userId);

// The entries as the order's form shows them, also its coding and fees. Until fees are stored, it proposes some.
OrderEntries ReadOrderEntries(Station &station, const Patient &patient, CodingUse use);

// These two run in the caller's transaction, and fail when another station or billing was quicker
enum class OrderStep { Save, Send };
Receipt WriteDischargeOrder(Station &station, const QString &admission, const OrderEntries &entries, OrderStep step,
                            const QString &userId);
Receipt RevokeDischargeOrder(Station &station, const QString &admission, const ActingUser &user);

Result ReadBillingChecklist(Station &station, const QString &admission);    // Item, Done, DoneDate

bool IsDoctorUser(Station &station, const QString &employee);
