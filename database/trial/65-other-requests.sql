-- Requests that are typed, the operating rooms, the catheterisation laboratory, hemodialysis and rehabilitation

INSERT INTO STATION..tbNurseSetup (Field, value, Description, status)
VALUES
('EnableCLSched', '1', 'Schedules of the catheterisation laboratory', '1'),
('FreeTypingPT', '1', 'Rehabilitation is requested in the doctor''s words', '1');

-- The patient who is on cash basis for the laboratory is so for MRI and endoscopy too
UPDATE PATIENT_DATA..tbPatient2 SET OkeyMRI = CASE IDNum WHEN '2600018' THEN 0 ELSE 1 END, OkeyMammo = 1;
INSERT INTO STATION..tbCashBasisDepartments (IDNum, RevenueID) VALUES ('2600018', 'EN');

UPDATE BUILD_FILE..tbCoLabExam SET IsProcedure = 1, OpenQuantity = 1, MaxQty = 4 WHERE LabExamID = 'XMAT';
UPDATE BUILD_FILE..tbCoXrayExam SET IsProcedure = 1, OpenQuantity = 1, MaxQty = 2 WHERE XrayExamID = 'RIBS';
UPDATE BUILD_FILE..tbCoUltraExam SET IsProcedure = 1, OpenQuantity = 1, MaxQty = 4 WHERE UltraExamID = 'MSK';

INSERT INTO SCHEDULE..tbORRooms (RoomID, RoomName) VALUES (1, 'OR 1'), (2, 'OR 2'), (3, 'OR 3');
INSERT INTO SCHEDULE..tbORApplication (StartTime, DayLength, ScheduleIncrement) VALUES ('2000-01-01 06:00:00', 15, 30);

-- The confirmed ones behind the census's alerts are tomorrow's; today's are acknowledged
DECLARE @today datetime = CONVERT(datetime, CONVERT(varchar(10), GETDATE(), 101));
UPDATE SCHEDULE..tbORScheduleDetails SET RoomName = CASE IDNum WHEN '2600054' THEN 'OR 2' ELSE 'OR 1' END, Length = 150;
INSERT INTO SCHEDULE..tbORScheduleDetails (IDNum, ScheduleDate, ProcedureCode, ProcedureName, DoctorID, RecordStatus, isAcknowledge, RoomName, Length)
VALUES
('2600034', DATEADD(hour, 8, @today), '301', 'APPENDECTOMY', 'D014', 'C', 1, 'OR 1', 120),
('2600070', DATEADD(minute, 570, @today), '303', 'CESAREAN SECTION', 'D004', 'C', 1, 'OR 3', 90),
('2600047', DATEADD(hour, 13, @today), '305', 'WOUND DEBRIDEMENT', 'D002', 'C', 1, 'OR 2', 180),
('2600036', DATEADD(hour, 56, @today), '304', 'HERNIA REPAIR', 'D002', 'R', 0, NULL, NULL),
('2600037', DATEADD(hour, 57, @today), '305', 'WOUND DEBRIDEMENT', 'D014', '', 0, NULL, NULL);

UPDATE SCHEDULE..tbORScheduleDetails
SET
    AnesthesiologistID = 'D011', RequestBy = 'NURSE2', RequestDate = DATEADD(hour, CASE RecordStatus WHEN '' THEN 0 ELSE -15 END, GETDATE()),
    HospNum = (SELECT p.HospNum FROM PATIENT_DATA..tbPatient p WHERE p.IDNum = tbORScheduleDetails.IDNum),
    StationID = (
        SELECT r.StationID FROM PATIENT_DATA..tbPatient p INNER JOIN BUILD_FILE..tbCoRoom r ON r.RoomID = p.RoomID
        WHERE p.IDNum = tbORScheduleDetails.IDNum
    );
UPDATE SCHEDULE..tbORScheduleDetails
SET Description =
    'Patient Name :' + (SELECT m.LastName + ', ' + m.FirstName FROM PATIENT_DATA..tbMaster m WHERE m.HospNum = tbORScheduleDetails.HospNum)
    + ' Procedure :' + ProcedureName
    + ' Surgeon:' + (SELECT d.LastName + ', ' + d.FirstName FROM BUILD_FILE..tbCoDoctor d WHERE d.DoctorID = tbORScheduleDetails.DoctorID)
    + ' Anesthesiologist :Kabiling, Noel ';

INSERT INTO SCHEDULE..tbCLSchedule (IDNum, ScheduleDate, ProcedureName, Remarks, RecordStatus, RevokeDate, RevokeBy, RevokeReason)
VALUES ('2600035', DATEADD(hour, 58, @today), 'CAROTID ANGIOGRAPHY', '', 'R', DATEADD(hour, -3, GETDATE()), 'NURSE2', 'NO CONSENT');
UPDATE SCHEDULE..tbCLSchedule
SET
    StationID = CASE IDNum WHEN '2600046' THEN '4E' ELSE '3W' END, RequestBy = 'NURSE2',
    RequestDate = DATEADD(hour, CASE RecordStatus WHEN '' THEN 0 ELSE -7 END, GETDATE());
UPDATE SCHEDULE..tbCLSchedule SET ConfirmDate = DATEADD(minute, -325, GETDATE()), ConfirmBy = 'DEPT' WHERE RecordStatus = 'C';

INSERT INTO HEMODIALYSIS..tbHemoAccess (AccessID, Description, Status)
VALUES ('1', 'AV fistula', 1), ('2', 'AV graft', 1), ('3', 'Jugular catheter', 1), ('4', 'External shunt', 0), ('10', 'Femoral catheter', 1);
INSERT INTO HEMODIALYSIS..tbHemoDialyzer (DialyzerID, Description, Status)
VALUES ('HF14', 'High flux 1.4 m2', 1), ('HF18', 'High flux 1.8 m2', 1), ('LF13', 'Low flux 1.3 m2', 1), ('CEL', 'Cellulose 1.0 m2', 0);
INSERT INTO HEMODIALYSIS..tbHemo_Communication (
    HospNum, IDNum, Transdate, Ward, RoomID, PatientClass, DialysisDate, Duration, AccessType, DialyzerID, ConsultantID, Diagnosis, Dialyzate,
    Heparin, Protamine, TransactionType, PatientType, Treatment, Priority, BFR, DFR, UserID, RecordStatus
)
VALUES (
    '410018', '2600018', GETDATE(), '3W', '302', 'P', DATEADD(hour, 31, @today), '4', 'AV fistula', 'HF14', 'D006',
    'CHRONIC KIDNEY DISEASE STAGE 5', 'Bicarb', 'Regular/dose', 'None', '0', 'I', '0', '1', '300', '500', 'NURSE2', ''
);

INSERT INTO STATION..tbNursePTRequestLink (IDNum, NurseID, Remarks, RequestDocID, RequestDate, Status, ProcessDate, ProcessBy)
VALUES
('2600035', 'NURSE2', 'Passive range of motion, right arm and leg, daily', 'D021', DATEADD(hour, -20, GETDATE()), 'X', DATEADD(minute, -1111, GETDATE()), 'DEPT'),
('2600035', 'NURSE2', 'Gait training with a walker', 'D021', DATEADD(hour, -23, GETDATE()), 'C', NULL, NULL),
('2600035', 'NURSE1', 'Swallowing assessment before the diet is changed', 'D007', GETDATE(), 'P', NULL, NULL);
INSERT INTO STATION..tbStationLogs (Idnum, Transdate, Remarks, UserID, StationID)
SELECT IDNum, DATEADD(minute, 4, RequestDate), 'CANCELED PT REQUEST: ' + CONVERT(varchar(12), Requestnum), NurseID, '3W'
FROM STATION..tbNursePTRequestLink WHERE Status = 'C';
