#pragma once

#include "data/Patient.h"

class QWidget;
struct Station;

// What the family takes to the cashier
struct AssessmentSlip {
    QString number;
    QDateTime moment;
    QString assessedBy;
    QString printedBy;
    QString remarks = {};
    bool isReprint = false;
};

// What the nurse is told first when something fails after the save
QString AssessmentSavedUnder(const QString &number);

// Shows the slip with its lines as they are stored, without the revoked ones. False when none is left.
bool ShowAssessmentSlip(Station &station, QWidget *parent, const Patient &patient, const AssessmentSlip &slip);
