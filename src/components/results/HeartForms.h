#pragma once

#include "platform/text/Literals.h"

#include <QList>

struct Settings;

// Which forms show a result of the heart station. Its form letter decides, and means other things at other hospitals.

struct HeartForm {
    QString name;
    QString caption;
    QString heading = {};    // of its paper; where a result has two sheets, each names the other one by it
};

struct HeartRule {
    QString letter;
    QList<HeartForm> forms;    // of two, the first has the measurements, and each the conclusion
    QString variant = {};      // the echo classification or treadmill type that it is for; empty for all
    QString reader = {};       // whose results it is for; empty for all
    bool goesByProtocol = false;
};

// The first rule that fits holds
using HeartRules = QList<HeartRule>;

HeartRules HeartRulesOfTab(const Settings &settings);
HeartRules HeartRulesOfCombinedList(const Settings &settings);
HeartRules HeartRulesOfPackages(const Settings &settings);
HeartRules HeartRulesOfPastAdmissions(const Settings &settings);
HeartRules HeartRulesOfPastPackages();
const HeartRules &HeartRulesOfLogBook();    // at QRHC, before all others

// Without forms when none fits
HeartRule FindHeartRule(const HeartRules &rules, const QString &letter, const QString &variant,
                        const QString &reader = {});

struct ExerciseProtocol {
    QString stored;    // as the heart station keeps it
    HeartForm form;
};

// Bruce, Kattus, modified Bruce, Naughton, Neptet, as the options of frmHSExerciseProtocol follow each other
const QList<ExerciseProtocol> &ExerciseProtocols();
