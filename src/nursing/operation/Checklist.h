#pragma once

#include "nursing/record/FormRecord.h"

struct Patient;
struct Report;
struct Station;

// One box of a checklist
struct ChecklistField {
    QString name;    // of the box
    QString label;
    Place place;
    bool isUpper = true;
    QString doctorButton = {};    // the name of a button beside it that searches a doctor
    QString unit = {};            // stands behind the box
    bool isValue = false;         // a click marks it whole, to be replaced: a dose, or a doctor
};
using FieldLine = QList<ChecklistField>;

// One row of a checklist. With neither answer nor remark it is a heading.
struct ChecklistItem {
    QString label;
    std::optional<int> yes = {};       // its place in the list of letters; No has the other place of the pair
    std::optional<int> remark = {};    // in the list of remarks
    QList<FieldLine> lines = {};       // further boxes under the label
    bool isValue = false;              // a click marks the remark whole, such as a blood pressure

    bool IsHeading() const { return !yes && !remark; }
    int No() const { return *yes ^ 1; }
};

Place LetterPlace(int index);
Place RemarkPlace(int index);

// A form of questions with Yes, No and a remark. Window, record and paper are all made from this one description.
struct Checklist {
    QString title;
    QString report;
    QString table;
    QString procedure;    // takes the admission, the columns in their order, and the user
    QList<FormColumn> columns;
    FieldLine doctors, schedule, operation;    // the three lines above the items
    QString itemsTitle, remarksTitle;
    QList<ChecklistItem> left, right;
    QList<FieldLine> medicines = {};
    FieldLine signatures = {};
    QString documentCode = {};
    QString saveQuestion, saved, deleteQuestion, deleted;
};

const Checklist &PreOperativeChecklist();
const Checklist &PreAnestheticEvaluation();

// An empty record for an admission that has none
FormRecord ReadChecklist(Station &station, const Checklist &form, const QString &admission);
// In the caller's transaction
void SaveChecklist(Station &station, const Checklist &form, const QString &admission, const FormRecord &record,
                   const QString &userId);
void DeleteChecklist(Station &station, const Checklist &form, const QString &admission);

Report ChecklistReport(const Checklist &form, const Patient &patient, const FormRecord &record);
