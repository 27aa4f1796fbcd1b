-- Requests to pharmacy and central supply: their settings, the patients whom they refuse, and medicines to take home

UPDATE PATIENT_DATA..tbHospitalInfo SET TakeHomeMeds = 1, HighAlert = 1, IsCompanyPrice = 1;
UPDATE STATION..tbNursing_Settings SET PrintPHCSRequest = 1;
INSERT INTO STATION..tbNurseSetup (Field, value, Description, status)
SELECT Field, Chosen, Description, '1'
FROM (
    SELECT 'CheckPNF' AS Field, '1' AS Chosen, 'Medicines outside the national formulary are questioned' AS Description
    UNION ALL
    SELECT 'CheckS2LicenseForRegulatedDrugs', '1', 'Regulated drugs need a doctor with an S2 licence'
    UNION ALL
    SELECT 'RegulatedDrugsClassID', 'RD', 'The classification of regulated drugs'
) wanted
WHERE Field NOT IN (SELECT s.Field FROM STATION..tbNurseSetup s);

UPDATE PATIENT_DATA..tbPatient SET OkeyCS = 0 WHERE IDNum = '2600110';
INSERT INTO STATION..tbClearedDepartments (IDNum, RevenueID, ClearDate)
VALUES ('2600111', 'PH', DATEADD(minute, -50, GETDATE())), ('2600112', 'CS', DATEADD(minute, -35, GETDATE()));

-- One line is issued at once, one was revoked, and one waits
INSERT INTO STATION..TBNURSEHOMEMEDS (
    REQUESTNUM, HospNum, IDNum, RevenueID, ItemID, Description, Quantity, Amount, Dosage, Remarks, DoctorID, StationID, Stat, ByGeneric,
    RECORDSTATUS, RequestDate, RequestBy
)
SELECT
    9000000 + l.No, p.HospNum, p.IDNum, 'PH', i.Code, i.Item, l.Quantity, i.Price * l.Quantity, l.Dosage, l.Remarks, p.AttendingDr1, '3W',
    'N', '0', '', DATEADD(minute, -95, GETDATE()), 'NURSE1'
FROM (
    SELECT 1 AS No, '1042' AS ItemID, 14 AS Quantity, 'BID' AS Dosage, 'WITH MEALS' AS Remarks
    UNION ALL
    SELECT 2, '1047', 7, 'HS', ''
    UNION ALL
    SELECT 3, '1023', 30, 'OD', 'RELEASE AT DISCHARGE'
) l
INNER JOIN TRIAL..Item i ON i.Code = l.ItemID
INNER JOIN PATIENT_DATA..tbPatient p ON p.IDNum = '2600112';
UPDATE STATION..TBNURSEHOMEMEDS
SET RECORDSTATUS = 'R', REVOKE_DATE = DATEADD(minute, -94, GETDATE()), REVOKE_USERID = 'NURSE1', REVOKE_STATIONID = '3W'
WHERE REQUESTNUM = 9000002;
EXEC TRIAL..IssueRequest 9000001;
