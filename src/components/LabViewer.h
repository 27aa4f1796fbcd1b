#pragma once

#include "platform/Literals.h"

class QWidget;
struct Station;

// Which result is to be seen, and how. Each call has its own request; nothing of it is kept.
struct LabRequest {
    QString HospitalNumber, IDNumber;
    QString CSNumber;                  // the charge slip
    QString RequestNum;                // one examination of it; empty for all
    QString UserID, StationID;         // who prints it
    bool ERPanicValuePrint = false;    // a print says that the panic values were seen
};

// Shows laboratory results as they are printed, until the viewer is closed
void ShowLabResults(Station &station, QWidget *parent, const LabRequest &request);
