-- What the stations have asked of the other departments, what the cashier is to collect, and medicines by unit dose.
-- What shall stay pending for a while waits for the laboratory's morning round.

INSERT INTO TRIAL..Request (No, RevenueID, ItemID, Description, Dosage, Quantity, Hours, State, Every, Remarks)
VALUES
(1, 'LB', 'CBCP', 'COMPLETE BLOOD COUNT WITH PLATELET COUNT', '', 1, 40, 'A', 1, ''),
(2, 'LB', 'URIN', 'URINALYSIS', '', 1, 40, 'A', 2, 'MIDSTREAM'),
(3, 'LB', 'CREA', 'CREATININE', '', 1, 64, 'A', 2, ''),
(4, 'LB', 'K', 'POTASSIUM', '', 1, 65, 'A', 3, 'STAT'),
(5, 'XR', 'CHST', 'CHEST PA', '', 1, 39, 'A', 1, ''),
(6, 'US', 'WABD', 'WHOLE ABDOMEN', '', 1, 37, 'A', 4, 'FASTING SINCE MIDNIGHT'),
(7, 'HS', 'ECG', 'ELECTROCARDIOGRAM, 12 LEADS', '', 1, 66, 'A', 2, ''),
(8, 'CT', 'BRPL', 'BRAIN, PLAIN', '', 1, 30, 'X', 6, ''),
(9, 'PT', 'CHPT', 'CHEST PHYSIOTHERAPY', '', 3, 34, 'X', 5, 'TWICE A DAY'),
(10, 'PH', 'PARA5', 'PARACETAMOL 500 MG TABLET', 'Q6H', 12, 35, 'X', 2, 'FOR FEVER'),
(11, 'PH', 'CEFTR', 'CEFTRIAXONE 1 G VIAL', 'Q8H', 4, 36, 'X', 3, ''),
(12, 'CS', 'IVSET', 'INTRAVENOUS SET, MACRODRIP', '', 1, 38, 'X', 3, ''),
(13, 'LB', 'CBC', 'COMPLETE BLOOD COUNT', '', 1, 3, '', 0, ''),
(14, 'LB', 'NA', 'SODIUM', '', 1, 3, '', 0, ''),
(15, 'LB', 'FBS', 'FASTING BLOOD SUGAR', '', 1, 2, '', 0, 'FASTING SINCE 10 PM');

INSERT INTO STATION..tbNurseCommunicationFile (
    HospNum, IDNum, PatientType, RevenueID, ItemID, Description, Quantity, Dosage, Remarks, DoctorID, StationID, AMPickUp, RecordStatus,
    RequestDate, RequestBy, ProcessDate, ProcessBy, ResultDate, ResultBy
)
SELECT
    a.HospNum, a.IDNum, 'I', r.RevenueID, r.ItemID, r.Description, r.Quantity, r.Dosage, r.Remarks, a.AttendingDr1, b.StationID,
    CASE WHEN r.State = '' THEN '1' ELSE '0' END, CASE WHEN r.State = '' THEN '' ELSE 'X' END,
    DATEADD(second, -(p.No % 100) * 61 - r.No * 7, DATEADD(hour, -r.Hours, GETDATE())), CASE WHEN r.No % 2 = 0 THEN 'NURSE2' ELSE 'NURSE1' END,
    CASE WHEN r.State <> '' THEN DATEADD(second, (1 - r.Hours) * 3600 - p.No * r.No * 13 % 900, GETDATE()) END,
    CASE WHEN r.State <> '' THEN 'DEPT' END,
    CASE WHEN r.State = 'A' THEN DATEADD(second, (4 - r.Hours) * 3600 - p.No * r.No * 29 % 900, GETDATE()) END,
    CASE WHEN r.State = 'A' THEN 'DOCTOR1' END
FROM TRIAL..Patient p
INNER JOIN PATIENT_DATA..tbPatient a ON a.IDNum = CONVERT(varchar(10), 2600000 + p.No)
INNER JOIN BUILD_FILE..tbCoRoom b ON b.RoomID = a.RoomID
CROSS JOIN TRIAL..Request r
WHERE
    r.Hours < p.Hours
    AND NOT (p.No = 17 AND r.ItemID = 'CEFTR')    -- she is allergic to it
    AND ((r.Every = 0 AND p.State LIKE '%PENDING') OR (r.Every > 0 AND (p.No + r.No) % r.Every = 0));

INSERT INTO BILLING..tbCashAssessment (
    Refnum, HospNum, IDNum, TransDate, RevenueID, ItemID, Description, Quantity, Amount, Remarks, UserID, ORNum, RecordStatus
)
SELECT
    'A' + CONVERT(varchar(10), 70000 + p.No), a.HospNum, a.IDNum, DATEADD(second, -p.No * 61 - r.No * 7, DATEADD(hour, -r.Hours, GETDATE())), r.RevenueID,
    r.ItemID, r.Description, r.Quantity, 180 + r.No * 45, '', 'NURSE1', CASE WHEN r.No < 5 THEN CONVERT(varchar(10), 330000 + p.No) END,
    CASE r.No WHEN 2 THEN 'G' WHEN 8 THEN 'R' ELSE '' END
FROM TRIAL..Patient p
INNER JOIN PATIENT_DATA..tbPatient a ON a.IDNum = CONVERT(varchar(10), 2600000 + p.No)
CROSS JOIN TRIAL..Request r
WHERE p.State LIKE 'CASH%' AND r.No IN (1, 2, 5, 8);

INSERT INTO STATION..tbNurseUnitDose (IDNum, ItemID, Medicine, Dosage, Quantity, StartDate, RecordStatus)
SELECT
    CONVERT(varchar(10), 2600000 + No), 'AMLO5', 'AMLODIPINE 5 MG TABLET', '1 tablet once a day', 1, DATEADD(second, (1 - Hours) * 3600 - No * 19, GETDATE()), ''
FROM TRIAL..Patient WHERE No % 3 <> 0
UNION ALL
SELECT
    CONVERT(varchar(10), 2600000 + No), 'CEFTR', 'CEFTRIAXONE 1 G VIAL', '1 g every 12 hours', 2, DATEADD(second, (1 - Hours) * 3600 - No * 17, GETDATE()), ''
FROM TRIAL..Patient WHERE No % 4 <> 0 AND No <> 17
UNION ALL
SELECT
    CONVERT(varchar(10), 2600000 + No), 'PARA5', 'PARACETAMOL 500 MG TABLET', '1 tablet every 6 hours', 4, DATEADD(second, (1 - Hours) * 3600 - No * 17, GETDATE()), ''
FROM TRIAL..Patient WHERE No = 17
UNION ALL
SELECT
    CONVERT(varchar(10), 2600000 + No), 'OMEP4', 'OMEPRAZOLE 40 MG VIAL', '40 mg once a day', 1, DATEADD(second, (1 - Hours) * 3600 - No * 17, GETDATE()), 'R'
FROM TRIAL..Patient WHERE No % 2 <> 0;
