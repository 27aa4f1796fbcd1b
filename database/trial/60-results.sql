-- What the departments answer, and one patient of 3W, admission 2600040, who has results from all of them

INSERT INTO STATION..tbNurseSetup (Field, value, Description, status)
VALUES
('EnablePulmoResultPrint', '1', 'Pulmonary results can be printed', '1'),
('HistoricalUseLabFormat', '1', 'The laboratory table is printed for a range of days', '1'),
('LabTabularSelection', '1', 'The laboratory table is printed for one examination or all', '1');

UPDATE PASSWORD..tbPasswordMain SET DepartmentID = '16' WHERE EmployeeID IN ('NURSE1', 'NURSE2', 'HEAD1');

INSERT INTO TRIAL..Reading (RevenueID, ItemID, FormType, EchoClassification, ReaderID, Findings, Description, Impression)
VALUES
('XR', '', '', '', '', '', 'The bones and soft tissues that are shown are intact.', 'No significant finding.'),
('XR', 'CHST', '', '', '', '', 'Both lungs are clear. The heart is not enlarged. The diaphragm and sulci are intact.', 'Normal chest.'),
('XR', 'CHLD', '', '', '', '', 'A layer of fluid, 8 mm thick, runs along the right chest wall.', 'Small pleural effusion, right.'),
('US', '', '', '', '', '', 'The organs that were scanned are normal in size and echo pattern.', 'Normal study.'),
('US', 'GBDR', '', '', '', '', 'The wall is 5 mm thick (normal \u8804? 3 mm). No stone is seen.', 'Thickened gallbladder wall.'),
('CT', '', '', '', '', '', 'No mass, bleeding or collection of fluid is seen.', 'Unremarkable study.'),
('CT', 'PNSS', '', '', '', '', 'The lining of both maxillary sinuses is thickened.', 'Maxillary sinusitis.'),
('MI', '', '', '', '', '', 'There is no abnormal signal and no restricted diffusion.', 'Unremarkable study.'),
('WC', '', '', '', '', '', 'No mass or cyst is seen.', 'Normal study.'),
('NU', '', '', '', '', '', 'The tracer is taken up evenly.', 'No abnormal uptake.'),
('PT', '', '', '', '', '', 'Weak after bed rest; walks ten meters with help.', 'The session was tolerated well.'),
('PA', '', 'B', '', '', '', '', 'Within normal limits.'),
('PA', 'GAS', 'A', '', '', 'GAS', '', 'Mild respiratory alkalosis with adequate oxygenation.'),
('NE', '', 'A', '', '', 'EEG', '', 'Normal waking record.'),
('NE', 'EMG', 'B', '', '', 'EMG', '', 'Mild median neuropathy at the right wrist.'),
('NE', 'EMG4', 'B', '', '', 'EMG', '', 'Mild median neuropathy at the right wrist.'),
('HS', '', 'I', '', 'E', 'ECG', '', 'Sinus rhythm throughout.'),
('HS', 'ECG', 'I', '', 'E', 'ECG', '', 'Normal sinus rhythm.'),
('HS', '2DPL', 'A', 'A', '', 'ECHO', '', 'Normal chambers with good systolic function.'),
('HS', '2DDP', 'A', 'A', '', 'ECHO', '', 'Normal chambers and valves with good systolic function.'),
('HS', 'TEE', 'A', 'A', '', 'ECHO', '', 'No thrombus and no vegetation.'),
('HS', '2DPD', 'A', 'B', '', 'ECHO', '', 'A structurally normal heart.'),
('HS', 'DSE', 'N', '', '', 'LOAD', '', 'No ischemia could be induced.'),
('HS', 'TMT', 'T', '', 'R', 'LOAD', '', 'Negative for ischemia, with a normal breathing reserve.'),
('HS', 'ABPM', 'J', '', '', 'BP', '', 'Normal pressures by day and night.'),
('HS', 'TILT', 'J', '', '', 'BP', '', 'No fall of pressure on tilting.'),
('HS', 'ABI', 'D', '', '', 'BP', '', 'No sign of arterial disease in the legs.'),
('HS', 'WKUP', '', '', '', '', '', '');

INSERT INTO TRIAL..Finding (Findings, LineNum, Part, Label, Value)
VALUES
('ECG', 1, '', 'Rhythm', 'Sinus'), ('ECG', 2, '', 'Atrial rate', '78/min'), ('ECG', 3, '', 'Ventricular rate', '77/min'),
('ECG', 4, '', 'P wave', 'Upright'), ('ECG', 5, '', 'PR interval', '0.16 s'), ('ECG', 6, '', 'QRS', '0.08 s'),
('ECG', 7, '', 'ST segment', 'Isoelectric'), ('ECG', 8, '', 'T wave', 'Normal'), ('ECG', 9, '', 'QT interval', '0.38 s'),
('ECG', 10, '', 'Blood pressure', '110/70'),
('ECHO', 1, '', 'Left ventricle in diastole', '4.6 cm'), ('ECHO', 2, '', 'Left atrium', '3.2 cm'), ('ECHO', 3, '', 'Ejection fraction', '64 %'),
('LOAD', 1, '', 'Height', '162 cm'), ('LOAD', 2, '', 'Duration', '9 min 20 s'), ('LOAD', 3, '', 'Highest heart rate', '168/min'),
('BP', 1, '', 'Highest pressure', '132/84'), ('BP', 2, '', 'Lowest pressure', '104/62'),
('EEG', 1, '', 'Background', 'Alpha rhythm of 10 Hz, symmetrical'), ('EEG', 2, '', 'Photic stimulation', 'No abnormal response'),
('EMG', 1, '', 'Conduction', 'Slowed across the right wrist');

INSERT INTO TRIAL..Finding (Findings, LineNum, Part, Label, Value, Value2, Value3, NormalValue)
VALUES
('GAS', 1, '', 'pH', '7.47', NULL, NULL, '7.35 - 7.45'), ('GAS', 2, '', 'pCO2', '32 mmHg', NULL, NULL, '35 - 45'),
('GAS', 3, '', 'pO2', '91 mmHg', NULL, NULL, '80 - 100'), ('GAS', 4, '', 'HCO3', '23 mmol/L', NULL, NULL, '22 - 26'),
('EMG', 2, 'NCV', 'Median, right', '4.6 ms', '7.1 mV', '48 m/s', NULL), ('EMG', 3, 'NCV', 'Ulnar, right', '2.7 ms', '9.4 mV', '58 m/s', NULL),
('EMG', 4, 'EMG', 'Abductor pollicis brevis, right', 'Silent', 'Normal', 'Full', NULL);

-- An earlier stay, for the results that are printed over all admissions
INSERT INTO PATIENT_DATA..tbPatient (IDNum, HospNum, AdmDate, DcrDate, BillingDate, RoomID, AccountNum, AdmittingDr, AttendingDr1)
SELECT '2500040', '410040', DATEADD(day, -92, GETDATE()), DATEADD(day, -88, GETDATE()), DATEADD(day, -88, GETDATE()), '301', '410040', 'D008', 'D008'
WHERE NOT EXISTS (SELECT 1 FROM PATIENT_DATA..tbPatient WHERE IDNum = '2500040');

-- Examinations of the same hour share a charge slip. Those of the last hours wait to be printed.
INSERT INTO STATION..tbNurseCommunicationFile (
    HospNum, IDNum, PatientType, RevenueID, ItemID, Description, Quantity, DoctorID, StationID, ReferenceNum, RecordStatus,
    RequestDate, RequestBy, ProcessDate, ProcessBy, ResultDate, ResultBy
)
SELECT
    '410040', CASE WHEN e.Hours > 2000 THEN '2500040' ELSE '2600040' END, 'I', e.RevenueID, e.ItemID, e.Description, 1, 'D008', '3W',
    e.RevenueID + CONVERT(varchar(10), 60000 + e.Hours), 'X', DATEADD(hour, -e.Hours - 3, GETDATE()), 'NURSE1',
    DATEADD(hour, -e.Hours - 2, GETDATE()), 'DEPT', DATEADD(hour, -e.Hours, GETDATE()), 'DOCTOR1'
FROM (
    SELECT 'LB' AS RevenueID, 'CBCP' AS ItemID, 'COMPLETE BLOOD COUNT WITH PLATELET COUNT' AS Description, 2160 AS Hours
    UNION ALL SELECT 'LB', 'CBCP', 'COMPLETE BLOOD COUNT WITH PLATELET COUNT', 132
    UNION ALL SELECT 'LB', 'CBCP', 'COMPLETE BLOOD COUNT WITH PLATELET COUNT', 108
    UNION ALL SELECT 'LB', 'CBCP', 'COMPLETE BLOOD COUNT WITH PLATELET COUNT', 84
    UNION ALL SELECT 'LB', 'CBCP', 'COMPLETE BLOOD COUNT WITH PLATELET COUNT', 60
    UNION ALL SELECT 'LB', 'CBCP', 'COMPLETE BLOOD COUNT WITH PLATELET COUNT', 2
    UNION ALL SELECT 'LB', 'NA', 'SODIUM', 132
    UNION ALL SELECT 'LB', 'K', 'POTASSIUM', 132
    UNION ALL SELECT 'LB', 'K', 'POTASSIUM', 84
    UNION ALL SELECT 'LB', 'K', 'POTASSIUM', 83
    UNION ALL SELECT 'LB', 'NS1', 'DENGUE NS1 ANTIGEN', 130
    UNION ALL SELECT 'XR', 'CHLD', 'CHEST LATERAL DECUBITUS', 3
    UNION ALL SELECT 'US', 'WABD', 'WHOLE ABDOMEN', 100
    UNION ALL SELECT 'US', 'GBDR', 'GALLBLADDER', 4
    UNION ALL SELECT 'CT', 'BRPL', 'BRAIN, PLAIN', 120
    UNION ALL SELECT 'CT', 'PNSS', 'PARANASAL SINUSES, SCREENING', 5
    UNION ALL SELECT 'MI', 'BRAI', 'MRI OF THE BRAIN', 96
    UNION ALL SELECT 'MI', 'CSPI', 'MRI OF THE CERVICAL SPINE', 72
    UNION ALL SELECT 'WC', 'PELV', 'PELVIC ULTRASOUND', 98
    UNION ALL SELECT 'WC', 'BRST', 'BREAST ULTRASOUND', 74
    UNION ALL SELECT 'HS', 'ECG', 'ELECTROCARDIOGRAM, 12 LEADS', 134
    UNION ALL SELECT 'HS', '2DDP', '2D ECHOCARDIOGRAPHY WITH DOPPLER', 110
    UNION ALL SELECT 'HS', 'TMT', 'TREADMILL STRESS TEST', 52
    UNION ALL SELECT 'HS', 'WKUP', 'CARDIAC WORK-UP PACKAGE', 28
    UNION ALL SELECT 'PT', 'EVAL', 'INITIAL EVALUATION', 70
    UNION ALL SELECT 'PT', 'GAIT', 'GAIT TRAINING', 46
    UNION ALL SELECT 'NU', 'THSC', 'THYROID SCAN', 94
    UNION ALL SELECT 'NU', 'BONE', 'BONE SCAN, WHOLE BODY', 50
    UNION ALL SELECT 'PA', 'GAS', 'BLOOD GAS ANALYSIS', 106
    UNION ALL SELECT 'PA', 'SPIR', 'SPIROMETRY', 48
    UNION ALL SELECT 'NE', 'EEG', 'ELECTROENCEPHALOGRAM, ROUTINE', 92
    UNION ALL SELECT 'NE', 'EMG', 'EMG AND NERVE CONDUCTION, TWO LIMBS', 44
) e
ORDER BY e.Hours DESC, e.ItemID;

EXEC TRIAL..PlayLaboratory;
EXEC TRIAL..PlayRadiology;
EXEC TRIAL..PlayHeartStation;
EXEC TRIAL..PlayClinics;

-- The course of a dengue fever: the platelets fall and recover while the blood thickens and thins again
UPDATE LABORATORY..tbLabResult
SET Result = (
    SELECT CASE tbLabResult.Exam
        WHEN 'Platelet count' THEN CONVERT(varchar(10), 62 + 2 * ABS(DATEDIFF(hour, b.ResultDate, GETDATE()) - 84))
        ELSE CONVERT(varchar(10), 49 - ABS(DATEDIFF(hour, b.ResultDate, GETDATE()) - 84) / 8)
    END
    FROM LABORATORY..tbLabLogBook b
    WHERE b.RequestNum = tbLabResult.RequestNum
)
WHERE Exam IN ('Platelet count', 'Hematocrit') AND RequestNum IN (SELECT RequestNum FROM LABORATORY..tbLabLogBook WHERE IDNum = '2600040');

UPDATE LABORATORY..tbLabResult SET Result = '3.2'
WHERE RequestNum = (SELECT MIN(RequestNum) FROM LABORATORY..tbLabLogBook WHERE Reference = 'LB60084' AND LabExamID = 'K');

UPDATE LABORATORY..tbLabLogBook SET SectionName = 'SEROLOGY', Report = 'Positive' WHERE IDNum = '2600040' AND LabExamID = 'NS1';

-- Three bedside glucose tests: one validated, one saved, one still without its result
INSERT INTO BILLING..tbBillDailyBill (IDNum, HospNum, TransDate, RevenueID, ItemID, Description, Quantity, Amount, RefNum, StationID, UserID)
VALUES
('2600040', '410040', DATEADD(hour, -14, GETDATE()), 'NS', '111', 'BEDSIDE GLUCOSE TEST', 1, 90, 'CBG001', '3W', 'NURSE1'),
('2600040', '410040', DATEADD(hour, -8, GETDATE()), 'NS', '111', 'BEDSIDE GLUCOSE TEST', 1, 90, 'CBG002', '3W', 'NURSE1'),
('2600040', '410040', DATEADD(hour, -2, GETDATE()), 'NS', '111', 'BEDSIDE GLUCOSE TEST', 1, 90, 'CBG003', '3W', 'NURSE1');

INSERT INTO STATION..tbGlucoseResult (
    IDNo, RefNo, Result, Unit, NormalVal, Remarks, PerformedBy, validatedBy, DatePerformed, DateValidated, UserID, ResultStatus, ResultDate
)
VALUES
('2600040', 'CBG001', '96', 'mg/dL', '70 - 140', 'Before breakfast', 'Maria Cruz', 'Villareal, Consuelo Ramos', DATEADD(hour, -14, GETDATE()),
    DATEADD(hour, -13, GETDATE()), 'HEAD1', 'V', DATEADD(hour, -13, GETDATE())),
('2600040', 'CBG002', '118', 'mg/dL', '70 - 140', '', 'Maria Cruz', '', DATEADD(hour, -8, GETDATE()),
    DATEADD(hour, -8, GETDATE()), 'NURSE1', 'S', DATEADD(hour, -8, GETDATE()));
