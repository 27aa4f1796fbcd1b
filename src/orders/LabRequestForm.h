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
    QString reference = {};    // under which the laboratory has charged
    Doctor doctor = {};
    QString transplant = {}, dialysis = {};    // "0", "1" ... as the request has them
    QList<Exam> exams = {};
    bool isDuplicate = false;
};

// "STAT" or "ROUTINE"
QString PriorityText(bool isStat);

// Lets the laboratory know what is on the form, at least one examination, and gives the page
Report PrepareForm(Station &station, const Patient &patient, const LabRequestForm &form,
                   const QString &name = u"LabRequestForm"_s);
