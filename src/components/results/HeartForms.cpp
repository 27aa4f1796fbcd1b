#include "HeartForms.h"

#include "data/Settings.h"

namespace {

const HeartForm adultEcho{u"Exam_2DEcho_Adult"_s, u"Echocardiographic Report"_s};
const HeartForm carotid{u"Carotid"_s, u"Carotid Examination"_s, u"CAROTID EXAMINATION"_s};
const HeartForm carotid2{u"Carotid2"_s, carotid.caption, u"CAROTID EXAMINATION: INTERPRETATION"_s};
const HeartForm renalArtery{u"RenalArtery"_s, u"Renal Artery Duplex Scan"_s};
const HeartForm renalArtery1{u"RenalArtery1"_s, renalArtery.caption};
const HeartForm transcranial{u"Transcranial"_s, u"Transcranial Ultrasonography"_s};
const HeartForm venousLower{u"VenousLower"_s, u"VenousLower"_s};
const HeartForm treadmill{u"ExamTreadmill"_s, u"Treadmill Examination"_s};

// The form of the arteries, whose caption differs with the hospital's format
HeartForm ArterialLower(const QString &caption)
{
    return {u"ArterialLower"_s, caption, u"ARTERIAL EVALUATION, LOWER EXTREMITIES"_s};
}

const HeartRules general{
    {u"A"_s, {adultEcho}, u"A"_s},
    {u"A"_s, {{u"Exam_2DEcho_Pedia"_s, u"Echocardiographic Report"_s}}, u"B"_s},
    {u"B"_s, {{u"AbdominalAorta2"_s, u"Abdominal Aorta Examination"_s}}},
    {u"C"_s, {carotid}},
    {u"D"_s,
     {ArterialLower(u"Arterial Lower Evaluation"_s),
      {u"ArterialLower2"_s, u"Arterial Duplex Scan"_s, u"ARTERIAL DUPLEX SCAN, LOWER EXTREMITIES"_s}}},
    {u"E"_s,
     {{u"ArterialUpper"_s, u"Arterial Evaluation"_s, u"ARTERIAL EVALUATION, UPPER EXTREMITIES"_s},
      {u"ArterialUpper2"_s, u"Arterial Duplex Scan"_s, u"ARTERIAL DUPLEX SCAN, UPPER EXTREMITIES"_s}}},
    {u"F"_s, {carotid}},
    {u"G"_s, {renalArtery}},
    {u"H"_s, {transcranial}},
    {u"I"_s, {{u"ResultECG"_s, u"ECG Examination"_s}}},
    {u"J"_s, {{u"Exam_Hemodynamic"_s, u"Hemodynamic Cardiovascular Laboratory"_s}}},
    {u"K"_s, {{u"VenousUpper"_s, u"Venous Upper Examination"_s}}},
    {u"L"_s, {venousLower}},
    {u"M"_s, {transcranial}},
    {u"N"_s,
     {{u"dobustresstest"_s, u"Treadmill Examination"_s, u"DOBUTAMINE STRESS TEST"_s},
      {u"dobustresstest2"_s, u"Treadmill Examination"_s, u"DOBUTAMINE STRESS TEST: INTERPRETATION"_s}}},
    {u"T"_s, {treadmill}},
};

const HeartRules yofFormat{
    {u"B"_s, {{u"BrachialIndex"_s, u"Ankle/Brachial"_s}}},
    {u"C"_s, {{u"ExerciseStressEcho"_s, u"Exercise Stress Echo"_s}}},
    {u"D"_s, {ArterialLower(u"Arterial"_s)}},
    {u"E"_s, {{u"2DEchoColorDoppler"_s, u"2D Echo"_s}}},
    {u"F"_s, {{u"Holter"_s, u"Holter Monitor"_s}}},
    {u"G"_s, {{u"ResultECG"_s, u"ECG"_s}}},
    {u"H"_s, {{u"Carotid"_s, u"Carotid"_s}}},
    {u"K"_s, {{u"VenousLower"_s, u"Venous Lower"_s}}},
    {u"L"_s, {{u"24HourHolter"_s, u"Ambulatory Blood Pressure"_s}}},
    {.letter = u"P"_s, .forms = {}, .goesByProtocol = true},
    {u"V"_s,
     {{u"VenousLower"_s, u"Venous Lower"_s, u"VENOUS EXAMINATION, LOWER EXTREMITIES"_s},
      ArterialLower(u"Arterial Lower"_s)}},
};

// These hold at HUQL even in the YOF format
const HeartRules ofHuql{
    {u"A"_s, {adultEcho}},
    {u"F"_s, {carotid, carotid2}},
    {u"G"_s, {renalArtery}},
    {u"L"_s, {venousLower}},
};

const HeartRules pastOfHuql{
    {u"F"_s, {carotid}},
    {.letter = u"G"_s, .forms = {renalArtery}, .reader = u"D11"_s},
    {u"G"_s, {renalArtery1}},
    {u"L"_s, {venousLower}},
};

const HeartRules inPackages{{u"A"_s, {adultEcho}}, {u"N"_s, {treadmill}}, {u"T"_s, {}}};

bool UsesYofFormat(const Settings &settings)
{
    return settings.CardioUseYOFFormat || settings.IsSite(Site::YOF);
}

HeartRules If(bool holds, const HeartRules &rules)
{
    return holds ? rules : HeartRules();
}

}

HeartRules HeartRulesOfTab(const Settings &settings)
{
    const bool isHuql = settings.IsSite(Site::HUQL);
    return If(isHuql, ofHuql) + If(UsesYofFormat(settings), yofFormat) + If(isHuql, {{u"C"_s, {carotid, carotid2}}})
        + general;
}

HeartRules HeartRulesOfCombinedList(const Settings &settings)
{
    return If(settings.IsSite(Site::HUQL), {{u"G"_s, {renalArtery1}}}) + general;
}

HeartRules HeartRulesOfPackages(const Settings &settings)
{
    return If(settings.IsSite(Site::HUQL), {{u"C"_s, {carotid, carotid2}}, {u"F"_s, {carotid, carotid2}}}) + inPackages
        + general;
}

HeartRules HeartRulesOfPastAdmissions(const Settings &settings)
{
    return If(settings.IsSite(Site::HUQL), pastOfHuql) + If(UsesYofFormat(settings), yofFormat) + general;
}

HeartRules HeartRulesOfPastPackages()
{
    return inPackages + general;
}

const HeartRules &HeartRulesOfLogBook()
{
    static const QString treadmillCaption = u"Treadmill Exercise Test Provisional Report Form"_s;
    static const HeartRules rules{
        {u"A"_s, {{u"ResultECHO"_s, u"ECHOCARDIOGRAM"_s}}},
        {u"D"_s, {{u"ResultECG"_s, u"ELECTROCARDIOGRAM"_s}}},
        {u"E"_s, {{u"ResultTreadMill_Bruce"_s, treadmillCaption}}, u"1"_s},
        {u"E"_s, {{u"ResultTreadMill_ModBruce"_s, treadmillCaption}}, u"2"_s},
        {u"E"_s, {{u"ResultTreadMill_LowPerf"_s, treadmillCaption}}, u"3"_s},
        {u"E"_s, {{u"ResultTreadMill_Elderly"_s, treadmillCaption}}, u"4"_s},
        // A treadmill test of another type has no form. The rules of the list would take it for one of the arteries.
        {u"E"_s, {}},
        {u"F"_s, {{u"ResultDobutamine"_s, u"DOBUTAMINE ECHOCARDIOGRAPHY"_s}}},
        {u"G"_s, {{u"ResultHOLTER"_s, u"Holter Report"_s}}},
        {u"H"_s, {{u"ResultVenousLower"_s, u"Lower Extremity Venous Duplex Scan Report"_s}}},
        {u"I"_s, {{u"ResultArterialLower"_s, u"Lower Extremity Arterial Duplex Scan Report"_s}}},
        {u"K"_s, {{u"ResultCarotid"_s, u"Carotid Artery Duplex Scan Report"_s}}},
        {u"L"_s, {{u"ResultStressEcho"_s, u"Stress Echocardiography Report"_s}}},
    };
    return rules;
}

HeartRule FindHeartRule(const HeartRules &rules, const QString &letter, const QString &variant, const QString &reader)
{
    for (const HeartRule &rule : rules) {
        if (rule.letter == letter && (rule.variant.isEmpty() || rule.variant == variant)
            && (rule.reader.isEmpty() || rule.reader == reader))
            return rule;
    }
    return {};
}

const QList<ExerciseProtocol> &ExerciseProtocols()
{
    static const QList<ExerciseProtocol> protocols{
        {u"3"_s, {u"ExerciseTestingBruce"_s, u"Exercise Testing (Bruce)"_s}},
        {u"1"_s, {u"ExerciseTestingKattus"_s, u"Exercise Testing (Kattus)"_s}},
        {u"4"_s, {u"ExerciseTestingModeBruce"_s, u"Exercise Testing (Modified Bruce)"_s}},
        {u"2"_s, {u"ExerciseTestingNaughton"_s, u"Exercise Testing (Naughton)"_s}},
        {u"0"_s, {u"ExerciseTestingNeptet"_s, u"Exercise Testing (Neptet)"_s}},
    };
    return protocols;
}
