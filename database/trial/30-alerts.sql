-- Something behind every alert of the census

INSERT INTO STATION..tbNurseSetup (Field, value, Description, status)
VALUES ('NurseERFeeOnDischarge', '1', 'Emergency patients who are admitted are charged the emergency room fee', '1');

-- New patients who came through the emergency room, with a bill that is not paid yet
INSERT INTO PATIENT_DATA..tbOutPatient (IDNum, HospNum, AdmDate, DcrDate, ERNum, AccountNum, DoctorID1)
SELECT
    CONVERT(varchar(10), 2500000 + No) + 'B', CONVERT(varchar(10), 410000 + No), DATEADD(hour, -Hours - 4, GETDATE()),
    DATEADD(hour, -Hours, GETDATE()), 'E' + CONVERT(varchar(10), 9000 + No), CONVERT(varchar(10), 410000 + No), DoctorID
FROM TRIAL..Patient WHERE State = 'NEW' AND No % 3 = 0;

INSERT INTO PATIENT_DATA..tbOutpatientHistory (IDNum, ChiefComplaint, Diagnosis1)
SELECT CONVERT(varchar(10), 2500000 + No) + 'B', UPPER(Complaint), UPPER(Diagnosis) FROM TRIAL..Patient WHERE State = 'NEW' AND No % 3 = 0;

INSERT INTO PATIENT_DATA..tbER_Admitting_Communication (IDNum, OPDIDNum, RecordStatus)
SELECT CONVERT(varchar(10), 2600000 + No), CONVERT(varchar(10), 2500000 + No) + 'B', 'S' FROM TRIAL..Patient WHERE State = 'NEW' AND No % 3 = 0;

UPDATE PATIENT_DATA..tbPatient
SET OPDIDNum = '25' + SUBSTRING(IDNum, 3, 5) + 'B'
WHERE IDNum IN (SELECT IDNum FROM PATIENT_DATA..tbER_Admitting_Communication);

INSERT INTO BILLING..tbBillDailyBill (IDNum, HospNum, TransDate, RevenueID, ItemID, Description, Quantity, Amount, RefNum, UserID)
SELECT IDNum, HospNum, AdmDate, 'LB', 'CBC', 'COMPLETE BLOOD COUNT', 1, 280, 'E1' + IDNum, 'DEPT' FROM PATIENT_DATA..tbOutPatient
UNION ALL
SELECT IDNum, HospNum, AdmDate, 'XR', 'CHST', 'CHEST PA', 1, 470.5, 'E2' + IDNum, 'DEPT' FROM PATIENT_DATA..tbOutPatient
UNION ALL
SELECT IDNum, HospNum, DcrDate, 'PY', 'DEPOSIT', 'DEPOSIT', 1, -300, 'E3' + IDNum, 'DEPT' FROM PATIENT_DATA..tbOutPatient;

-- Two revoked requests, one of them acknowledged
INSERT INTO STATION..tbNurseCommunicationFile (
    HospNum, IDNum, PatientType, RevenueID, ItemID, Description, Quantity, StationID, RecordStatus, RequestDate, RequestBy,
    RevokeDate, RevokeBy, RevokeReason, RevAcknow_Date, RevAcknow_UserID
)
VALUES
('410035', '2600035', 'I', 'LB', 'FBS', 'FASTING BLOOD SUGAR', 1, '3W', 'R', DATEADD(second, -14713, GETDATE()), 'NURSE1',
    DATEADD(second, -3926, GETDATE()), 'DEPT', 'PATIENT HAD EATEN', NULL, NULL),
('410037', '2600037', 'I', 'XR', 'CHST', 'CHEST PA', 1, '3W', 'R', DATEADD(second, -108431, GETDATE()), 'NURSE2',
    DATEADD(second, -97744, GETDATE()), 'DEPT', 'REQUESTED TWICE', DATEADD(second, -94087, GETDATE()), 'NURSE2'),
('410046', '2600046', 'I', 'LB', 'K', 'POTASSIUM', 1, '4E', 'R', DATEADD(second, -18649, GETDATE()), 'NURSE2',
    DATEADD(second, -7538, GETDATE()), 'DEPT', 'HEMOLYZED SPECIMEN', NULL, NULL);

INSERT INTO TRIAL..LabValue (ItemID, LineNum, SectionName, Exam, Unit, NormalValue, PanicValue, Result, PanicResult)
VALUES
('CBC', 1, 'HEMATOLOGY', 'Hemoglobin', 'g/dL', '12.0 - 16.0', 'below 7.0', '12.9', '6.2'),
('CBC', 2, 'HEMATOLOGY', 'Hematocrit', '%', '37 - 47', 'below 20', '39', '19'),
('CBC', 3, 'HEMATOLOGY', 'White cell count', 'x10^9/L', '4.5 - 11.0', 'above 50', '12.4', NULL),
('CBCP', 1, 'HEMATOLOGY', 'Hemoglobin', 'g/dL', '12.0 - 16.0', 'below 7.0', '13.1', NULL),
('CBCP', 2, 'HEMATOLOGY', 'Hematocrit', '%', '37 - 47', 'below 20', '40', NULL),
('CBCP', 3, 'HEMATOLOGY', 'White cell count', 'x10^9/L', '4.5 - 11.0', 'above 50', '9.8', NULL),
('CBCP', 4, 'HEMATOLOGY', 'Platelet count', 'x10^9/L', '150 - 400', 'below 20', '186', '14'),
('NA', 1, 'CLINICAL CHEMISTRY', 'Sodium', 'mmol/L', '135 - 145', 'below 120 or above 160', '138', '117'),
('K', 1, 'CLINICAL CHEMISTRY', 'Potassium', 'mmol/L', '3.5 - 5.1', 'below 2.5 or above 6.5', '4.2', '6.9'),
('CREA', 1, 'CLINICAL CHEMISTRY', 'Creatinine', 'mg/dL', '0.6 - 1.2', 'above 7.4', '1.1', NULL),
('ALB', 1, 'CLINICAL CHEMISTRY', 'Albumin', 'g/dL', '3.5 - 5.0', NULL, '4.1', NULL),
('FBS', 1, 'CLINICAL CHEMISTRY', 'Glucose, fasting', 'mg/dL', '70 - 100', 'below 40 or above 450', '112', '36'),
('TROP', 1, 'CLINICAL CHEMISTRY', 'Troponin I', 'ng/L', 'below 16', 'above 100', '6', '412'),
('URIN', 1, 'CLINICAL MICROSCOPY', 'Color', '', 'Yellow', NULL, 'Yellow', NULL),
('URIN', 2, 'CLINICAL MICROSCOPY', 'Pus cells', '/hpf', '0 - 5', NULL, '3', NULL),
('URIN', 3, 'CLINICAL MICROSCOPY', 'Protein', '', 'Negative', NULL, 'Trace', NULL);

INSERT INTO STATION..tbNurseCommunicationFile (
    HospNum, IDNum, PatientType, RevenueID, ItemID, Description, Quantity, StationID, Stat, RecordStatus,
    RequestDate, RequestBy, ProcessDate, ProcessBy, ResultDate, ResultBy
)
SELECT
    p.HospNum, p.IDNum, 'I', 'LB', v.ItemID, CASE v.ItemID WHEN 'K' THEN 'POTASSIUM' ELSE 'COMPLETE BLOOD COUNT WITH PLATELET COUNT' END, 1,
    r.StationID, 'Y', 'X', DATEADD(second, -5400 - t.No * 13, GETDATE()), 'NURSE1', DATEADD(second, -4800 - t.No * 7, GETDATE()), 'DEPT',
    DATEADD(second, -1200 - t.No * 11, GETDATE()), 'DOCTOR1'
FROM TRIAL..Patient t
INNER JOIN PATIENT_DATA..tbPatient p ON p.IDNum = CONVERT(varchar(10), 2600000 + t.No)
INNER JOIN BUILD_FILE..tbCoRoom r ON r.RoomID = p.RoomID
INNER JOIN TRIAL..LabValue v ON v.LineNum = 1
WHERE (p.IDNum IN ('2600018', '2600046') AND v.ItemID = 'K') OR (p.IDNum = '2600017' AND v.ItemID = 'CBCP');

EXEC TRIAL..PlayLaboratory;

-- Antimicrobials that reach their sixth day today, tomorrow and on the days after
INSERT INTO STATION..tbNurseCommunicationFile (
    HospNum, IDNum, PatientType, RevenueID, ItemID, Description, Quantity, Dosage, StationID, RecordStatus,
    RequestDate, RequestBy, ProcessDate, ProcessBy
)
SELECT
    p.HospNum, p.IDNum, 'I', 'PH', i.ItemID, i.ItemName, 2, 'Q12H', r.StationID, 'X', t.FirstDay, 'NURSE1', t.FirstDay, 'DEPT'
FROM (SELECT No, Hours, DATEADD(second, -No, DATEADD(day, No % 6 - 5, GETDATE())) AS FirstDay FROM TRIAL..Patient) t
INNER JOIN PATIENT_DATA..tbPatient p ON p.IDNum = CONVERT(varchar(10), 2600000 + t.No)
INNER JOIN BUILD_FILE..tbCoRoom r ON r.RoomID = p.RoomID
INNER JOIN (
    SELECT 0 AS Turn, 'PIPTZ' AS ItemID, 'PIPERACILLIN TAZOBACTAM 4.5 G VIAL' AS ItemName
    UNION ALL
    SELECT 1, 'AMPSU', 'AMPICILLIN SULBACTAM 1.5 G VIAL'
) i ON i.Turn = t.No % 2
WHERE t.Hours > 130 AND r.StationID IN ('3W', '4E') AND t.No <> 17;    -- she is allergic to penicillin

INSERT INTO DOCTORS..DOC_ORDERS (IDNum, DoctorID, OrderDate, DocOrder, NurseNote, NurseID)
VALUES
('2600018', 'D024', DATEADD(second, -3017, GETDATE()), 'Repeat potassium after the next dialysis. Refer at once if above 6.0.', NULL, NULL),
('2600028', 'D012', DATEADD(second, -2141, GETDATE()), 'Oxygen at 2 liters a minute by nasal cannula. Keep the saturation above 94 %.', NULL, NULL),
('2600023', 'D012', DATEADD(second, -18508, GETDATE()), 'Chest physiotherapy twice a day.', 'Relayed to the rehabilitation department, first session at 2 PM.', 'NURSE2'),
('2600042', 'D023', DATEADD(second, -1233, GETDATE()), 'Start on soft diet for dinner.', NULL, NULL);

-- Planned for tomorrow and the day after, in the working hours
DECLARE @tomorrow datetime = DATEADD(day, 1, CONVERT(datetime, CONVERT(varchar(10), GETDATE(), 101)));
INSERT INTO SCHEDULE..tbCLSchedule (IDNum, ScheduleDate, ProcedureName, DoctorID, Remarks, RecordStatus)
VALUES
('2600030', DATEADD(hour, 9, @tomorrow), 'CORONARY ANGIOGRAPHY', 'D005', 'Nothing by mouth for six hours before', 'C'),
('2600046', DATEADD(hour, 11, @tomorrow), 'RIGHT HEART CATHETERISATION', 'D017', '', 'C'),
('2600039', DATEADD(hour, 33, @tomorrow), 'CORONARY ANGIOGRAPHY', 'D005', '', '');

INSERT INTO SCHEDULE..tbORScheduleDetails (IDNum, ScheduleDate, ProcedureName, DoctorID, Remarks, RecordStatus)
VALUES
('2600022', DATEADD(hour, 7, @tomorrow), 'LAPAROSCOPIC APPENDECTOMY', 'D014', 'Consent must be in the chart', 'C'),
('2600026', DATEADD(hour, 10, @tomorrow), 'LAPAROSCOPIC CHOLECYSTECTOMY', 'D002', 'Two units of blood on standby', 'C'),
('2600054', DATEADD(hour, 13, @tomorrow), 'OPEN REDUCTION, INTERNAL FIXATION', 'D020', '', 'C');
