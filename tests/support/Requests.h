#pragma once

#include "Hospital.h"
#include "Nurse.h"

// The way of a request: its two dialogs, and what happens at other stations meanwhile

inline void ExpectRemarks(const QString &remarks = {})
{
    WhenAsked("frmRemarks", [remarks](QWidget &dialog) {
        if (!remarks.isEmpty())
            Type(dialog, u"txtRemarks"_s, remarks);
        Click(dialog, u"cmdEnter"_s);
    });
}

inline void AcceptProposedDoctor()
{
    WhenAsked("frmRequestingDoctor", [](QWidget &dialog) { Click(dialog, u"cmdOK"_s); });
}

// Another station's request for the ordinary patient, which its department has taken up a minute from now
inline void ProcessElsewhere(Hospital &hospital, const QString &department, const QString &item)
{
    hospital.SetClock(hospital.Inside().Now().addSecs(60));
    hospital.Inside().Query(
        u"INSERT INTO STATION..tbNurseCommunicationFile (IDNum, RevenueID, ItemID, RecordStatus, ProcessDate) "
        "VALUES (?, ?, ?, 'X', GETDATE())"_s,
        Trial::Ordinary, department, item);
}
