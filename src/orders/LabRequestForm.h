#pragma once

#include "data/Patient.h"
#include "window/Report.h"

// The form that goes to the laboratory with the specimens.
struct LabRequestForm {
    struct Exam {
        QString code;
        QString specimen;
        QString section;
        bool isStat = false;
        QString requestNumber;
        QDateTime requested;
        QString nurse;
    };

    QString owner = {};        // the user whose form it is; the laboratory keeps one for each
    QString reference = {};    // the number under which the laboratory has charged
    Doctor doctor = {};
    QString transplant = {}, dialysis = {};    // the patient's status as the request has it: "0", "1" ...
    QList<Exam> exams = {};
    bool isDuplicate = false;
};

// "STAT" or "ROUTINE"
QString PriorityText(bool isStat);

// Stores the form for the laboratory, and gives the page to be printed. The form must have an examination.
Report PrepareForm(Station &station, const Patient &patient, const LabRequestForm &form,
                   const QString &name = u"LabRequestForm"_s);
