#pragma once

#include "data/Patient.h"
#include "data/Report.h"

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

    // From a list of requests; the procedures that give one name these columns each in their own way
    void Add(const Row &request, QStringView specimen, QStringView section, QStringView requested, QStringView nurse);
};

// Lets the laboratory know what is on the form, at least one examination, and gives the page
Report PrepareForm(Station &station, const Patient &patient, const LabRequestForm &form,
                   const QString &name = u"LabRequestForm"_s);

// Who ordered the request, as the first print named him; the attending doctor where the request has none
Doctor FindRequestingDoctor(Station &station, const Patient &patient, const QString &requestNumber);

// The form of what was charged under a reference number, without examinations if there was nothing
LabRequestForm FindPostedForm(Station &station, const Patient &patient, const QString &reference);
