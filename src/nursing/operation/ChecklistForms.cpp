#include "Checklist.h"

namespace {

FieldLine Doctors(const QString &surgeon, bool isUpper)
{
    return {{.name = u"txtPx_1"_s,
             .label = surgeon,
             .place = {u"Surgeon"_s},
             .isUpper = isUpper,
             .doctorButton = u"cmdReqDoc"_s,
             .isValue = true},
            {.name = u"txtPx_2"_s,
             .label = u"Anesthesiologist:"_s,
             .place = {u"Anesthesiologist"_s},
             .isUpper = isUpper,
             .doctorButton = u"cmdRedAnes"_s,
             .isValue = true}};
}

FieldLine Schedule(bool isUpper)
{
    return {{.name = u"txtPx_4"_s,
             .label = u"Time Scheduled:"_s,
             .place = {u"TimeSched"_s},
             .isUpper = isUpper,
             .isValue = true},
            {.name = u"txtPx_5"_s,
             .label = u"Date Scheduled:"_s,
             .place = {u"DateSched"_s},
             .isUpper = isUpper,
             .isValue = true}};
}

ChecklistField Operation()
{
    return {u"txtOperation"_s, u"Operation to be performed"_s, {u"Operation"_s}};
}

FieldLine Medicine(int row)
{
    return {{u"txtMeds_%1"_s.arg(row), u"MEDICINE"_s, {u"Medicine"_s, row}},
            {.name = u"txtDose_%1"_s.arg(row), .label = u"DOSE"_s, .place = {u"Dose"_s, row}, .isValue = true},
            {.name = u"txtTime_%1"_s.arg(row), .label = u"TIME"_s, .place = {u"Time"_s, row}, .isValue = true}};
}

ChecklistField Signature(int index, const QString &label)
{
    return {u"txtSigns_%1"_s.arg(index), label, {u"Signs"_s, index}};
}

// They are numbered from 1
ChecklistField SmallBox(int number, const QString &label, const QString &unit = {})
{
    return {.name = u"txtSmall_%1"_s.arg(number),
            .label = label,
            .place = {u"OtherBoxes"_s, number - 1},
            .isUpper = false,
            .unit = unit,
            .isValue = true};
}

}

const Checklist &PreOperativeChecklist()
{
    static const Checklist form{
        .title = u"Nurse Pre-Operative Checklist Entry"_s,
        .report = u"NursePreOp"_s,
        .table = u"STATION..tbNursePreOp"_s,
        .procedure = u"STATION..Nurse_SavePreOp"_s,
        .columns = {{u"Surgeon"_s}, {u"Anesthesiologist"_s}, {u"TimeSched"_s}, {u"DateSched"_s}, {u"Operation"_s}, {u"Spiritual"_s}, {u"ByWhom"_s}, {u"YesNo"_s, 40, u"N"_s}, {u"Remarks"_s, 22}, {u"Medicine"_s, 4}, {u"Dose"_s, 4}, {u"Time"_s, 4}, {u"Signs"_s, 5}},
        .doctors = Doctors(u"Surgeon:"_s, true),
        .schedule = Schedule(true),
        .operation = {Operation(), {u"txtSpiritual"_s, u"Spiritual/Psychological Preparation:"_s, {u"Spiritual"_s}}},
        .itemsTitle = u"PROCEDURES"_s,
        .remarksTitle = u"REMARKS"_s,
        .left = {
        {u"1. Consent for Operation Signed"_s, 0, 0},
        {{}, {}, 1, {{{.name = u"txtByWhom"_s, .label = u"By Whom:"_s, .place = {u"ByWhom"_s}, .isValue = true}}}},
        {u"2. Operative Area Prepared:"_s, 2, 2},
        {u"3. Cleaning Edema Done by:"_s, 4, 3},
        {u"4. Voided Freely or Cathetherized:"_s, 6, 4},
        {u"5. Clothing Prepared:"_s, 8, 5},
        {u"6. Head Covered with Towel:"_s, 10, 6},
        {u"7. Removal of: A. Dentures"_s, 12, 7},
        {u"      B. Hairpins"_s, 14, 8},
        {u"      C. Jewelry & Accs."_s, 16, 9},
        {u"      D. Nail Polish"_s, 18, 10},
        },
        .right = {
        {u"8. Laboratory Reports"_s, {}, 11},
        {u"      A. Blood Report"_s, 20, 12},
        {u"      B. Urine Report"_s, 22, 13},
        {u"      C. X-ray Report"_s, 24, 14},
        {u"      D. ECG"_s, 26, 15},
        {u"      E. Miscellaneous"_s, 28, 16},
        {u"9. History & P.E Done:"_s, 30, 17},
        {.label = u"10. Blood Pressure Taken"_s, .yes = 32, .remark = 18, .isValue = true},
        {u"11. NPO"_s, 34, 19},
        {.label = u"12. Temperature/Pulse Rate/Respiratory"_s, .yes = 36, .remark = 20, .isValue = true},
        {u"13. Pre-Operative Medication Administer"_s, 38, 21},
        },
        .medicines = {Medicine(0), Medicine(1), Medicine(2), Medicine(3)},
        .signatures = {Signature(0, u"Prepared For O.R. By:"_s), Signature(1, u"Received By:"_s), Signature(2, u"Clinical Instructor:"_s), Signature(3, u"Staff Nurse:"_s), Signature(4, u"Unit Manager:"_s)},
        .saveQuestion = u"Do you want to save Nurse Pre-Operative Checklist?"_s,
        .saved = u"Nurse Pre-Operative Checklist successfully saved."_s,
        .deleteQuestion = u"Are you sure you want to delete Nurse's Pre-Operative Checklist record for this patient?"_s,
        .deleted = u"Nurse's Pre-Operative Checklist record deleted."_s,
    };
    return form;
}

const Checklist &PreAnestheticEvaluation()
{
    static const QString current = u"Current: No. of yrs"_s, previous = u"Prev.   : No. of yrs"_s;
    static const Checklist form{
        .title = u"Pre-Anesthetic Evaluation"_s,
        .report = u"NursePreAnesthetic"_s,
        .table = u"STATION..tbNursePreAnesthetic"_s,
        .procedure = u"STATION..Nurse_PreAnes"_s,
        .columns = {{u"Surgeon"_s}, {u"Anesthesiologist"_s}, {u"TimeSched"_s}, {u"DateSched"_s}, {u"Operation"_s}, {u"PreOperative"_s}, {u"YesNo"_s, 68, u"N"_s}, {u"Remarks"_s, 34}, {u"OtherBoxes"_s, 8}},
        .doctors = Doctors(u"Attending Surgeon:"_s, false),
        .schedule = Schedule(false),
        .operation = {Operation(), {u"txtPreOperative"_s, u"Pre-operative Diagnosis:"_s, {u"PreOperative"_s}}},
        .itemsTitle = u"PRE-OPERATIVE HISTORY"_s,
        .remarksTitle = u"REMARKS/DETAILS"_s,
        .left = {
        {u"Cardiac /Pulmonary Systems"_s},
        {u"1 High Blood pressure"_s, 0, 0},
        {u"2 Chest Pain"_s, 2, 1},
        {u"3 Irregular Heart Beats"_s, 4, 2},
        {u"4 Heart Disease"_s, 6, 3},
        {u"5 Heart Attack"_s, 8, 4},
        {u"6 Shortness of breath /Difficulty of breathing"_s, 10, 5},
        {u"7 Asthma"_s, 12, 6},
        {u"8 Pneumonia"_s, 14, 7},
        {u"9 COPD/PTB"_s, 16, 8},
        {u"Endocrine System"_s},
        {u"1 Diabetes"_s, 18, 9},
        {u"2 Thyroid Disease"_s, 20, 10},
        {u"Neurologic and Musculo-Skeletal"_s},
        {u"1 Stroke/CVA"_s, 22, 11},
        {u"2 Convulsions/Seizures"_s, 24, 12},
        {u"3 Psychiatric Diseases"_s, 26, 13},
        {u"4 Motion Sickness"_s, 28, 14},
        {u"5 Numbness"_s, 30, 15},
        {u"6 Arthritis"_s, 32, 16},
        {u"7 Muscle Disease/Weakness"_s, 34, 17},
        {u"8 Joint Diseases"_s, 36, 18},
        },
        .right = {
        {u"Gastrointestinal/Genitourinary Sys."_s},
        {u"1 Reflux/Heart Burn"_s, 38, 19},
        {u"2 Hiatal Hernia"_s, 40, 20},
        {u"3 Gastric Ulcer/Hyperacidity"_s, 42, 21},
        {u"4 Liver Disease"_s, 44, 22},
        {u"5 Kidney Disease"_s, 46, 23},
        {u"6 (Females) Are you pregnant? LMP"_s, 48, 24},
        {u"Hematopoietic System"_s},
        {u"1 DVT (Blood clots in the legs or lungs)"_s, 50, 25},
        {u"2 Bleeding tendency /easy bruising"_s, 52, 26},
        {u"3 Anemia"_s, 54, 27},
        {u"4 Blood Diseases"_s, 56, 28},
        {u"Other Informations"_s},
        {u"1 Undergoing any medical treatment? (radiotherapy, chemo?)"_s, 58, 29},
        // The hospital has stored these four with No before Yes
        {u"2 Intake of Aspirin/Warfarin/Herbal Meds/ anti-platelet drugs in the past 2 weeks? Steroids in the past 6 months?"_s, 61, 30},
        {u"3 Smoker:"_s, 63, 31, {{SmallBox(1, current), SmallBox(2, u"sticks/day"_s)}, {SmallBox(3, previous), SmallBox(4, u"sticks/day"_s)}}},
        {u"4 Alcohol Beverage Drinker"_s, 65, 32, {{SmallBox(5, current)}, {SmallBox(6, previous)}}},
        {u"5 Effort Tolerance"_s, 67, 33, {{SmallBox(7, u"ground-level:"_s, u"(meters)"_s)}, {SmallBox(8, u"Stairs:"_s, u"(meters)"_s)}}},
        },
        .documentCode = u"XJ-ANES-001 Rev. 1-11-05-12"_s,
        .saveQuestion = u"Do you want to save Preanesthetic Evaluation?"_s,
        .saved = u"Preanesthetic evaluation successfully saved."_s,
        .deleteQuestion = u"Are you sure you want to delete Preanesthetic Evaluation record for this patient?"_s,
        .deleted = u"Preanesthetic evaluation deleted."_s,
    };
    return form;
}
