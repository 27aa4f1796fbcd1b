#pragma once

#include "data/Patient.h"
#include "window/Report.h"

// Whose result is shown, over which window, and whether it may be printed from there
struct ResultViewing {
    Station &station;
    QWidget *parent;
    Patient patient;
    bool mayPrint = true;

    // With the patient's block. False when it could not be shown, which the nurse has been told.
    bool Show(Report report, const QString &caption) const;

    // The same for a form that is filled from the rows of one of our procedures for findings. It is refused when there
    // are none, or when they are another patient's.
    bool ShowFindings(Report report, const Result &findings, const QString &caption) const;
};

inline const QString noSuchResult = u"This result is not available."_s;
