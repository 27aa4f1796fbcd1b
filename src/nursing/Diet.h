#pragma once

#include "data/Receipt.h"
#include "dialogs/RequestGate.h"
#include "platform/database/Result.h"
#include "window/RecordEdit.h"

struct ActingUser;
struct Patient;
struct Station;

struct DietOrder {
    QString code = {}, name = {}, remarks = {};
    bool wantsCounseling = false;
    bool hasExtraMeal = false;
};

QList<RecordField<DietOrder>> DietFields();    // the diet is one with its remarks
DietOrder ReadDiet(Station &station, const QString &admission);
Result SearchDietRemarks(Station &station, const QString &beginning);    // Code, Remarks, Status

// The way from the chart to a new diet, which the posting asks again
RequestGate DietGate();

// Inside a Posting. The log keeps the present diet beside the new one.
Receipt PostDiet(Station &station, const Patient &patient, const DietOrder &present, const DietOrder &order,
                 const ActingUser &user);
