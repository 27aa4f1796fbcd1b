#pragma once

#include "data/Patient.h"
#include "window/Report.h"

struct ActingUser;
struct ChargeLine;

struct SlipLine {
    QString department;
    QString code;
    QString description;
    double quantity = 0;
    Money amount;
    QString package;
};
SlipLine ToSlipLine(const ChargeLine &line);

struct ChargeSlip {
    QString number;
    QDateTime moment;
    QList<SlipLine> lines;
    QString postedBy;
    QString printedBy;
    bool isReprint = false;
};

// The values of the part "{{>SlipFacts}}", which heads charge and assessment slips
void AddSlipFacts(Report &report, Station &station, const Patient &patient, const QDateTime &moment, bool isReprint);

// "(NURSE1) Cruz, Maria Santos"
QString SignedBy(const ActingUser &user);

enum class SlipForm { BlankPaper, Preprinted, Discount };
Report ChargeSlipReport(Station &station, const Patient &patient, const ChargeSlip &slip, SlipForm form);

// What the nurse is told first when something fails after the posting
QString SavedUnder(const QString &slip);

// Fills the hospital's print table with the slip, for its other programs; no form of ours reads it. Never in a
// transaction: two stations that fill it would wait for each other.
void StageSlip(Station &station, const QString &admission, const QString &slip);

// Asks for the paper where the hospital has two, and shows the slip
void PrintChargeSlip(Station &station, QWidget *parent, const Patient &patient, const ChargeSlip &slip);
