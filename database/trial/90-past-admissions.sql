-- Patients of 3W who have gone home. Admission 2600185 has two results from each department that the viewer shows, and
-- an older admission and a visit before it; the others are there for their accounts.

INSERT INTO STATION..tbNurseSetup (Field, value, Description, status)
VALUES ('ShowDischargedResultHistory', '1', 'Results and history of discharged patients', '1');

INSERT INTO PATIENT_DATA..tbMaster (
    HospNum, LastName, FirstName, MiddleName, Sex, BirthDate, CivilStatus, Address, BirthPlace, Nationality, Religion, BloodType, AccountNum
)
VALUES
('410185', 'MONTEMAYOR', 'AURORA', 'SALCEDO', 'F', '19610314', 'Married', '18 Ilang-Ilang Street, San Telmo', 'Lucena', 'Filipino', 'Roman Catholic', 'B+', '410185'),
('410186', 'DATUIN', 'RODRIGO', 'PEREZ', 'M', '19750902', 'Married', '7 Narra Street, San Telmo', 'San Telmo', 'Filipino', 'Roman Catholic', 'O+', '410186'),
('410187', 'ESGUERRA', 'LIGAYA', 'TAN', 'F', '19881121', 'Single', '42 Molave Street, San Telmo', 'San Telmo', 'Filipino', 'Roman Catholic', 'A+', '410187'),
('410188', 'FABELLA', 'CRISANTO', 'DIAZ', 'M', '19690508', 'Married', '3 Acacia Street, San Telmo', 'San Telmo', 'Filipino', 'Aglipayan', 'O+', '410188'),
('410189', 'GATMAITAN', 'ELENA', 'ROXAS', 'F', '19540130', 'Widowed', '95 Yakal Street, San Telmo', 'San Telmo', 'Filipino', 'Roman Catholic', 'AB+', '410189'),
('410190', 'HONTIVEROS', 'MARCO', 'LUNA', 'M', '19970717', 'Single', '61 Kamagong Street, San Telmo', 'San Telmo', 'Filipino', 'Roman Catholic', 'A+', '410190');

UPDATE PATIENT_DATA..tbMaster
SET SpouseName = 'MONTEMAYOR, ERNESTO', FatherName = 'SALCEDO, PEDRO', MotherName = 'SALCEDO, ROSARIO'
WHERE HospNum = '410185';

-- 186 is unbilled, 187 also on cash basis, 188 insured by an HMO, 189 invoiced
INSERT INTO PATIENT_DATA..tbPatient (
    IDNum, HospNum, AdmDate, DcrDate, BillingDate, RoomID, AccountNum, HowAdmitted, AdmittingDr, AttendingDr1,
    OkeyLab, OkeyXray, OkeyUltra, OkeyCT, OkeyPT, OkeyHS, OkeyRTS, OkeyNU, OkeyAU, OkeyPH, OkeyCS
)
SELECT
    IDNum, HospNum, DATEADD(day, -Days - 6, GETDATE()), DATEADD(minute, 95, DATEADD(day, -Days, GETDATE())),
    CASE WHEN IsBilled = 1 THEN DATEADD(day, -Days, GETDATE()) END, RoomID, AccountNum, 'Emergency', 'D005', 'D008',
    IsCovered, IsCovered, 1, 1, 1, 1, 1, 1, 1, IsCovered, 1
FROM (
    SELECT '2600185' AS IDNum, '410185' AS HospNum, 12 AS Days, 1 AS IsBilled, '309' AS RoomID, 'C1002' AS AccountNum, 1 AS IsCovered
    UNION ALL SELECT '2500185', '410185', 200, 1, '303', '410185', 1
    UNION ALL SELECT '2600186', '410186', 3, 0, '312', '410186', 1
    UNION ALL SELECT '2600187', '410187', 4, 0, '302', '410187', 0
    UNION ALL SELECT '2600188', '410188', 5, 1, '317', 'C1001', 1
    UNION ALL SELECT '2600189', '410189', 40, 1, '303', 'C1002', 1
) s;

INSERT INTO BILLING..tbInvoicedAccount (IDNum) VALUES ('2600189');

INSERT INTO PATIENT_DATA..tbPatient2 (IDNum, PatientClass, DietID, OkeyNS, Membership, ADMType, isHMO, NurseAcknowledged)
SELECT IDNum, 'P', 'FULL', 1, 'MEMBER', 'Private', CASE AccountNum WHEN 'C1001' THEN 1 ELSE 0 END, AdmDate
FROM PATIENT_DATA..tbPatient
WHERE HospNum BETWEEN '410185' AND '410190';

INSERT INTO PATIENT_DATA..tbPatientHistory (
    IDNum, ADMDiagnosis, ChiefComplaint, AdmittingImpression, FinalDiagnosis, BriefHistory, PhysicalExamination, Height, Weight
)
SELECT
    IDNum, 'CONGESTIVE HEART FAILURE', 'SHORTNESS OF BREATH', 'PULMONARY CONGESTION', 'HYPERTENSIVE HEART DISEASE, COMPENSATED',
    'Short of breath on the stairs for a month, and at rest for two days.', 'Neck veins distended.', '157', '63'
FROM PATIENT_DATA..tbPatient
WHERE HospNum BETWEEN '410185' AND '410190';

INSERT INTO PATIENT_DATA..tbOutPatient (IDNum, HospNum, AdmDate, DcrDate, BillingDate, AccountNum, DoctorID1)
VALUES
('2500185B', '410185', DATEADD(day, -60, GETDATE()), DATEADD(hour, 4, DATEADD(day, -60, GETDATE())), DATEADD(day, -59, GETDATE()), '410185', 'D007'),
('2600190B', '410190', DATEADD(day, -2, GETDATE()), DATEADD(hour, 3, DATEADD(day, -2, GETDATE())), NULL, '410190', 'D007');

INSERT INTO PATIENT_DATA..tbOutpatientHistory (IDNum, ChiefComplaint, Diagnosis1)
VALUES ('2500185B', 'COUGH AT NIGHT', 'ACUTE BRONCHITIS'), ('2600190B', 'CUT ON THE LEFT HAND', 'LACERATED WOUND');

-- As other programs store them: with blanks, in small letters, and one that the profile has no box for
INSERT INTO PATIENT_DATA..tbMasterAllergies (HospNum, AllergyID1, AllergyID2, AllergyID3, AllergyID4, Others)
VALUES ('410185', 'F3', ' m1', 'LX', 'o2 ', 'SULFA DRUGS');

INSERT INTO STATION..tbNurseProfile (
    HospNum, IDNum, PH1, PH2, FH1, PSH1, PastHistory, GeneralSurvey, PEthorax, PEextremeties, CourseWard, PECardioVascular, TransDate, UserID
)
SELECT
    HospNum, IDNum, '1', '12', '4', '', 'HYSTERECTOMY 2009', 'Conscious, in mild distress', 'crackles on both bases', 'edema of both ankles',
    'Diuretics for five days, three kilograms lost. Discharged improved.', 'Palpitations', AdmDate, 'NURSE2'
FROM PATIENT_DATA..tbPatient
WHERE IDNum = '2600185';

INSERT INTO STATION..tbNurseCommunicationFile (
    HospNum, IDNum, PatientType, RevenueID, ItemID, Description, Quantity, DoctorID, StationID, ReferenceNum, RecordStatus,
    RequestDate, RequestBy, ProcessDate, ProcessBy, ResultDate, ResultBy
)
SELECT
    '410185', s.IDNum, s.PatientType, e.RevenueID, e.ItemID, e.Description, 1, 'D008', '3W', e.RevenueID + CONVERT(varchar(10), 90000 + e.Hours),
    'X', DATEADD(hour, e.Hours, s.AdmDate), 'NURSE2', DATEADD(hour, e.Hours + 1, s.AdmDate), 'DEPT', DATEADD(hour, e.Hours + 2, s.AdmDate), 'DOCTOR1'
FROM (
    SELECT '2600185' AS IDNum, 'XR' AS RevenueID, 'CHLD' AS ItemID, 'CHEST LATERAL DECUBITUS' AS Description, 2 AS Hours
    UNION ALL SELECT '2600185', 'XR', 'CHST', 'CHEST PA', 120
    UNION ALL SELECT '2600185', 'US', 'WABD', 'WHOLE ABDOMEN', 20
    UNION ALL SELECT '2600185', 'US', 'GBDR', 'GALLBLADDER', 70
    UNION ALL SELECT '2600185', 'CT', 'BRPL', 'BRAIN, PLAIN', 26
    UNION ALL SELECT '2600185', 'CT', 'PNSS', 'PARANASAL SINUSES, SCREENING', 74
    UNION ALL SELECT '2600185', 'LB', 'CBCP', 'COMPLETE BLOOD COUNT WITH PLATELET COUNT', 3
    UNION ALL SELECT '2600185', 'LB', 'K', 'POTASSIUM', 50
    UNION ALL SELECT '2600185', 'HS', 'ECG', 'ELECTROCARDIOGRAM, 12 LEADS', 1
    UNION ALL SELECT '2600185', 'HS', 'WKUP', 'CARDIAC WORK-UP PACKAGE', 48
    UNION ALL SELECT '2600185', 'PA', 'GAS', 'BLOOD GAS ANALYSIS', 4
    UNION ALL SELECT '2600185', 'PA', 'SPIR', 'SPIROMETRY', 100
    UNION ALL SELECT '2600185', 'MI', 'BRAI', 'MRI OF THE BRAIN', 52
    UNION ALL SELECT '2600185', 'MI', 'CSPI', 'MRI OF THE CERVICAL SPINE', 96
    UNION ALL SELECT '2500185B', 'XR', 'CHST', 'CHEST PA', 0
) e
INNER JOIN (
    SELECT IDNum, AdmDate, 'I' AS PatientType FROM PATIENT_DATA..tbPatient
    UNION ALL SELECT IDNum, AdmDate, 'O' FROM PATIENT_DATA..tbOutPatient
) s ON s.IDNum = e.IDNum
ORDER BY s.AdmDate, e.Hours;

EXEC TRIAL..PlayLaboratory;
EXEC TRIAL..PlayRadiology;
EXEC TRIAL..PlayHeartStation;
EXEC TRIAL..PlayClinics;
