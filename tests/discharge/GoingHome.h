#pragma once

#include "Hospital.h"
#include "Nurse.h"
#include "SignAs.h"
#include "Stored.h"
#include "dialogs/frmSearch.h"
#include "discharge/order/frmHBPSCaseRate.h"
#include "platform/grid/EntryGrid.h"
#include "startup/frmTransaction_UserValidation.h"

#include <QMenu>

inline const QString afterAppendectomy = Trial::NoBalanceBilling;    // his procedure, 44950, is posted
inline const QString icdGrid = u"mshflxICD"_s;

inline void Later(Hospital &hospital, int minutes)
{
    hospital.SetClock(hospital.Inside().Now().addSecs(minutes * 60 + 5));
    hospital.Inside().Call(u"TRIAL..PlayDepartments"_s);
}

inline void ChooseRoom(QWidget &menu, const QString &room)
{
    WhenAsked<frmSearch>([room](QWidget &search) {
        TypeKeys(search, room);
        Choose(search, u"mshResult"_s, 0);
    });
    Click(menu, u"cmdRoom"_s);
}

// So that nothing keeps the patient from going
inline void Settle(Hospital &hospital, const QString &admission)
{
    hospital.Inside().Query(u"DELETE FROM STATION..tbNurseCommunicationFile WHERE IDNum = ?"_s, admission);
    hospital.Inside().Query(u"DELETE FROM BILLING..tbCashAssessment WHERE IDNum = ?"_s, admission);
}

inline void Request(Hospital &hospital, const QString &admission)
{
    hospital.Inside().Query(u"INSERT INTO STATION..tbNurseCommunicationFile (IDNum, RevenueID, ItemID, RecordStatus, "
                            "RequestDate) VALUES (?, 'LB', 'CBC', '', GETDATE())"_s,
                            admission);
}

// A line for each row, with "|" between its values
inline QString StoredLines(Hospital &hospital, const QString &sql, const QString &admission)
{
    return StoredRows(hospital, sql, admission).join(u'\n');
}

inline QString StoredCoding(Hospital &hospital, const QString &admission)
{
    return StoredLines(
        hospital,
        u"SELECT CaseType, ICD, ICDDescription, RVS, RVSDescription FROM STATION..tbPxICDRVS WHERE IDNum = ? "
        "ORDER BY TransNum"_s,
        admission);
}

inline QString StoredFees(Hospital &hospital, const QString &admission)
{
    return StoredLines(hospital,
                       u"SELECT CaseType, DoctorID, DoctorName, CONVERT(int, Amount) AS Fee, RoleID FROM "
                       "STATION..tbNurseProfFees WHERE IDNum = ? ORDER BY TransNum"_s,
                       admission);
}

inline QString StoredState(Hospital &hospital, const QString &admission)
{
    return StoredLines(
        hospital,
        u"SELECT n.RecordStatus, n.UserID, CONVERT(int, p.isForDischarge) AS IsGreen FROM "
        "STATION..tbNurseDischargeNotice n INNER JOIN PATIENT_DATA..tbPatient2 p ON p.IDNum = n.IDNum WHERE "
        "n.IDNum = ?"_s,
        admission);
}

inline QString Shown(QWidget &window, const QString &grid, int row)
{
    const EntryGrid &table = Find<EntryGrid>(window, grid);
    QStringList cells;
    for (int column = 0; column < table.model()->columnCount(); ++column) {
        if (!table.isColumnHidden(column))
            cells.append(table.Text(row, column));
    }
    return cells.join(u'|');
}

inline void Enter(QWidget &window, const QString &grid, int row, int column, const QString &keys)
{
    ClickCell(window, grid, row, column);
    TypeKeys(window, keys);
}

inline void FromMenu(QWidget &window, int row, const QString &entry)
{
    RightClick(window, icdGrid, row, [&](QMenu &menu) { Pick(menu, entry); });
}

struct OpenedOrder : frmHBPSCaseRate {
    OpenedOrder(Hospital &hospital, const QString &admission, const QString &user = u"NURSE1"_s)
        : frmHBPSCaseRate(hospital.Station(), hospital.Patient(admission), user, nullptr)
    {
        show();
    }
};

inline void SaveOrder(QWidget &order, const QString &user = u"NURSE1"_s)
{
    SignAs(user);
    ExpectMessage(u"Discharge order saved."_s);
    Click(order, u"Command1_0"_s);
}
