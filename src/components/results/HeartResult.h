#pragma once

#include "HeartForms.h"
#include "ResultViewing.h"

// A result of the heart station as a list has it
struct HeartExam {
    QString request;
    std::optional<QString> letter = {};    // empty for a package; no value where the list has none, as at QRHC
    QString echoClassification = {};
    QString attendingDoctor = {}, cardiologist = {};
    QString reader = {};
};

// The letter of a result whose list has none
QString GetHeartFormType(Station &station, const QString &request);

// Shows the forms of the result one after the other, if it has any. False when one could not be shown.
bool ViewHeartResult(const ResultViewing &viewing, const HeartExam &exam, const HeartRules &rules,
                     const HeartRules &packageRules);

// One form for a request whose patient the caller does not know
bool ViewHeartForm(Station &station, QWidget *parent, const QString &request, const HeartForm &form);

// Hands an electrocardiogram (reader "E") or a lung test ("R") to the hospital's own print programs
void StageHeartReading(Station &station, const Patient &patient, const HeartExam &exam, const QString &resultDate);
