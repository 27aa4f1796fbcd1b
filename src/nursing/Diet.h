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

QList<RecordField<DietOrder>> DietFields();    // the diet and its remarks count as one field
DietOrder ReadDiet(Station &station, const QString &admission);
Result SearchDietRemarks(Station &station, const QString &beginning);    // Code, Remarks, Status

// What is checked on the way from the chart to a new diet, and again when it is posted
RequestGate DietGate();

// Inside a Posting. The log keeps the present diet beside the new one.
Receipt PostDiet(Station &station, const Patient &patient, const DietOrder &present, const DietOrder &order,
                 const ActingUser &user);
