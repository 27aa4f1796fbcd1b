-- Returns: what was issued to 2600032, on the ward and in the emergency room, and the requests of a senior citizen

UPDATE PATIENT_DATA..tbHospitalInfo SET IsAllowPostReturnMedicinesInNurseStations = 1;
INSERT INTO STATION..tbNurseSetup (Field, value, Description, status)
VALUES ('ReturnERPostedItems', '1', 'The stations return what was issued in the emergency room', '1');

INSERT INTO STATION..tbNurseCMRemarks (Code, Kind, Remarks)
VALUES
('01', 7, 'DISCONTINUED BY THE DOCTOR'), ('02', 7, 'DOSE WAS CHANGED'), ('03', 7, 'NOT USED'), ('04', 7, 'REFUSED BY THE PATIENT'),
('05', 7, 'WRONG ITEM WAS ISSUED'), ('06', 7, 'PATIENT IS GOING HOME');

INSERT INTO PATIENT_DATA..tbOutPatient (IDNum, HospNum, AdmDate, DcrDate, ERNum, AccountNum, DoctorID1)
SELECT '2500032B', HospNum, DATEADD(hour, -4, AdmDate), AdmDate, 'E9032', HospNum, AttendingDr1
FROM PATIENT_DATA..tbPatient
WHERE IDNum = '2600032';
UPDATE PATIENT_DATA..tbPatient SET OPDIDNum = '2500032B', HowAdmitted = 'Emergency' WHERE IDNum = '2600032';
UPDATE PATIENT_DATA..tbPatient SET PharmaSeniorDiscounted = 1 WHERE IDNum = '2600037';

-- Losartan stands on two slips, on the first at an older price. Some of the cefuroxime and all of the ketorolac are back.
INSERT INTO INVENTORY..tbInvStockcard (
    HospNum, IDNum, PatientType, RoomID, ItemID, LocationID, RevenueID, Kind, TransDate, RefNum, CreditMemoNum, Quantity, Amount,
    UserID, Remarks
)
SELECT
    '4100' + SUBSTRING(l.IDNum, 6, 2), l.IDNum, CASE WHEN p.IDNum IS NULL THEN 'O' ELSE 'I' END, p.RoomID, l.ItemID, l.LocationID,
    l.RevenueID, CASE WHEN l.Memo = '' THEN '' ELSE 'C' END, DATEADD(minute, -l.Minutes, GETDATE()), l.Slip, NULLIF(l.Memo, ''),
    l.Quantity, l.Quantity * l.Price, CASE WHEN l.Memo = '' THEN 'DEPT' ELSE 'NURSE2' END, NULLIF(l.Reason, '')
FROM (
    SELECT
        '2600032' AS IDNum, 9100 AS Minutes, 'PH83001' AS Slip, 'PH' AS RevenueID, '20' AS LocationID, '1032' AS ItemID, 5 AS Quantity,
        9.75 AS Price, '' AS Memo, '' AS Reason
    UNION ALL SELECT '2600032', 9099, 'PH83001', 'PH', '20', '1010', 6, 215, '', ''
    UNION ALL SELECT '2600032', 9020, 'CS83002', 'CS', '21', '2024', 10, 10, '', ''
    UNION ALL SELECT '2600032', 9019, 'CS83002', 'CS', '21', '2009', 2, 125, '', ''
    UNION ALL SELECT '2600032', 6200, 'PH83003', 'PH', '20', '1032', 4, 10.5, '', ''
    UNION ALL SELECT '2600032', 6199, 'PH83003', 'PH', '20', '1018', 3, 64, '', ''
    UNION ALL SELECT '2600032', 6198, 'PH83003', 'PH', '20', '1053', 4, 95, '', ''
    UNION ALL SELECT '2600032', 4700, 'CS83004', 'CS', '21', '2010', 8, 12.5, '', ''
    UNION ALL SELECT '2600032', 3300, 'PH83001', 'PC', '20', '1010', 2, 215, 'CM2901', 'DOSE WAS CHANGED'
    UNION ALL SELECT '2600032', 1900, 'PH83003', 'PC', '20', '1018', 3, 64, 'CM2902', 'DISCONTINUED BY THE DOCTOR'
    UNION ALL SELECT '2500032B', 10760, 'PH83005', 'PH', '20', '1037', 2, 185, '', ''
    UNION ALL SELECT '2500032B', 10750, 'CS83006', 'CS', '21', '2024', 4, 10, '', ''
    UNION ALL SELECT '2500032B', 10740, 'ER83007', 'PH', '114', '1050', 3, 107.8, '', ''
    UNION ALL SELECT '2500032B', 10730, 'ER83008', 'CS', '22', '2010', 5, 13.75, '', ''
    UNION ALL SELECT '2600037', 5000, 'PH83009', 'PH', '20', '1012', 12, 27.5, '', ''
    UNION ALL SELECT '2600037', 4990, 'CS83010', 'CS', '21', '2006', 3, 68, '', ''
    UNION ALL SELECT '2600037', 1400, 'PH83009', 'PC', '20', '1012', 4, 27.5, 'CM2903', 'NOT USED'
) l
LEFT JOIN PATIENT_DATA..tbPatient p ON p.IDNum = l.IDNum
ORDER BY l.Minutes DESC;

INSERT INTO BILLING..tbBillDailyBill (HospNum, IDNum, TransDate, RevenueID, ItemID, Description, Quantity, Amount, RefNum, StationID, UserID)
SELECT s.HospNum, s.IDNum, s.TransDate, s.RevenueID, s.ItemID, p.ItemName, p.Quantity, p.Amount, s.RefNum, '3W', s.UserID
FROM INVENTORY..tbInvStockcard s
INNER JOIN INVENTORY..PostedItems p ON p.SequenceNumber = s.SequenceNumber
WHERE s.RefNum LIKE '__830__';
INSERT INTO STATION..tbNurseLogBook (HospNum, IDNum, TransDate, RevenueID, ItemID, Description, Quantity, Amount, ReferenceNum, StationID, UserID)
SELECT HospNum, IDNum, TransDate, RevenueID, ItemID, Description, Quantity, Amount, RefNum, StationID, UserID
FROM BILLING..tbBillDailyBill
WHERE RefNum LIKE '__830__' AND RevenueID = 'PC';
INSERT INTO BILLING..tbBillAdjustInfo (IDNum, RevenueID, ItemID, Amount, SupervisorID, Quantity, Refnum, Remarks, TransDate)
SELECT IDNum, RevenueID, ItemID, Amount, '', Quantity, CreditMemoNum, Remarks, TransDate
FROM INVENTORY..tbInvStockcard
WHERE RefNum LIKE '__830__' AND Kind = 'C';

INSERT INTO INVENTORY..tbPharmaCommunication (
    HospNum, IDNum, RevenueID, ChargeSlip, ItemID, QuantityIssued, Quantity, Amount, CreditMemo, UserID, StationID, Remarks,
    RequestDate, isPosted, RecordStatus
)
VALUES
('410037', '2600037', 'PC', 'PH83009', '1012', 12, 4, 110, 'CM2903', 'NURSE2', '3W', 'NOT USED', DATEADD(minute, -1406, GETDATE()), 1, 'X'),
('410037', '2600037', 'CC', 'CS83010', '2006', 3, 1, 68, 'CM2904', 'NURSE1', '3W', 'NOT USED', DATEADD(minute, -600, GETDATE()), 0, 'R');
