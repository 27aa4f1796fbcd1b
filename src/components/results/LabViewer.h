#pragma once

#include "ResultViewing.h"

// Which result is to be seen, and how. Each call has its own request; nothing of it is kept.
struct LabRequest {
    enum Mode { ShowFirst, PrintAtOnce };

    QString HospitalNumber, IDNumber;
    QString CSNumber;             // the charge slip
    QString RequestNum;           // one examination; empty for the whole slip
    QString UserID, StationID;    // who prints it
    Mode ViewMode = ShowFirst;
    bool isNurse = false, DisablePrintButton = false;    // each of them forbids printing
    bool PrintedByStation = false;                       // a print is noted in the log book
    bool ERPanicValuePrint = false;                      // a print says that the panic values were seen
    QString noResultText = noSuchResult;
    QString listedName = {};    // for the paper, should the admission not be found
};

// The nurse has been told of the last two
enum class LabOutcome { Printed, Viewed, Failed, NoResult };

// Shows laboratory results as they are printed, until the viewer is closed
LabOutcome ShowLabResults(Station &station, QWidget *parent, const LabRequest &request);

// A row of a list of laboratory results, and how much of its charge slip is asked for
struct LabSelection {
    enum Extent { Exam, ChargeSlip };

    QString chargeSlip;
    QString request;
    Extent extent = Exam;
};

enum class LabPrintSwitches { Ignored, Applied };

// The viewer for a patient's result, once the nurse has signed for it where the hospital logs who looks. False when
// nothing was shown.
bool ViewLabResult(const ResultViewing &viewing, const LabSelection &selection, LabPrintSwitches switches);
