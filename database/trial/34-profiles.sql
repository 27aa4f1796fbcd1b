-- What is recorded about the patients, and their earlier stays with medicines and results

INSERT INTO PATIENT_DATA..tbMasterAllergies (HospNum, AllergyID1, AllergyID2, AllergyID3, Others)
VALUES
('410017', 'M1', 'F3', '', 'CEFTRIAXONE: RASH IN 2019'),
-- The pharmacy's own code for latex, which the profile has no box for
('410018', 'F4', 'LX', '', 'LATEX GLOVES'),
('410023', 'M2', '', '', ''),
('410026', 'O1', 'O2', 'F1', ''),
('410031', 'M3', '', '', 'IODINE CONTRAST');

INSERT INTO STATION..tbNurseProfile (
    HospNum, IDNum, BriefHistory, PH1, PH2, PSH1, FH1, FH2, PastHistory, Others, GeneralSurvey, PEskin, PEheadneck, PEthorax, PEabdomen,
    PEextremeties, PEneurological, CourseWard, PEConstitutional, PERespiratory, OtherReview, TransDate, UserID
)
SELECT
    CONVERT(varchar(10), 410000 + No), CONVERT(varchar(10), 2600000 + No), 'Known to have: ' + Complaint + '.',
    CASE No % 3 WHEN 0 THEN '1' WHEN 1 THEN '4' ELSE '12' END, CASE WHEN No % 4 = 0 THEN '14' ELSE '' END,
    CASE WHEN Age > 30 AND Sex = 'M' THEN '1' ELSE '' END, CASE WHEN No % 2 = 0 THEN '5' ELSE '4' END, '',
    CASE WHEN No % 5 = 0 THEN 'APPENDECTOMY 2011' ELSE '' END, '',
    'Conscious, coherent, not in distress', 'warm, no pallor, no jaundice', 'anicteric sclera, no CLAD',
    'symmetrical chest expansion, no retractions, clear breath sounds', 'soft, normo active bowel sound', 'full and equal pulses, no edema', '',
    'Admitted with ' + Complaint + '. Intravenous fluids started, laboratory sent. Seen by the attending physician; diet as tolerated.',
    CASE WHEN No % 2 = 0 THEN 'Fatigue, Fever' ELSE 'Fatigue' END, CASE WHEN Diagnosis LIKE '%pneumonia%' THEN 'Cought' ELSE '' END, '',
    DATEADD(second, (1 - Hours) * 3600 - No * 23, GETDATE()), 'NURSE1'
FROM TRIAL..Patient
WHERE State <> 'INCOMPLETE';

-- Every third person has been here before, and some at the emergency room
INSERT INTO PATIENT_DATA..tbPatient (IDNum, HospNum, AdmDate, DcrDate, BillingDate, RoomID, AccountNum, HowAdmitted, AdmittingDr, AttendingDr1)
SELECT
    CONVERT(varchar(10), 2500000 + No), CONVERT(varchar(10), 410000 + No), DATEADD(second, No * 431, DATEADD(day, -300 - No, GETDATE())),
    DATEADD(second, No * 97, DATEADD(day, -296 - No, GETDATE())), DATEADD(day, -296 - No, GETDATE()), RoomID, CONVERT(varchar(10), 410000 + No), 'Emergency', 'D005', DoctorID
FROM TRIAL..Patient
WHERE No % 3 = 2;

INSERT INTO PATIENT_DATA..tbPatient2 (IDNum, PatientClass) SELECT IDNum, 'P' FROM PATIENT_DATA..tbPatient WHERE IDNum LIKE '25%';

INSERT INTO PATIENT_DATA..tbPatientHistory (IDNum, ADMDiagnosis, ChiefComplaint, AdmittingImpression, FinalDiagnosis, BriefHistory, Height, Weight)
SELECT
    IDNum, 'COMMUNITY ACQUIRED PNEUMONIA', 'COUGH FOR A WEEK', 'PNEUMONIA', 'COMMUNITY ACQUIRED PNEUMONIA, LOW RISK, RESOLVED',
    'Productive cough for a week, no relief from medicines bought over the counter.', '160', '58'
FROM PATIENT_DATA..tbPatient
WHERE IDNum LIKE '25%';

INSERT INTO STATION..tbNurseProfile (HospNum, IDNum, BriefHistory, PH1, GeneralSurvey, PEthorax, CourseWard, TransDate, UserID)
SELECT
    HospNum, IDNum, 'Productive cough for a week.', '12', 'Conscious, coherent', 'symmetrical chest expansion, crackles on the right base',
    'Antibiotics for four days, afebrile since the second. Discharged improved.', AdmDate, 'NURSE2'
FROM PATIENT_DATA..tbPatient
WHERE IDNum LIKE '25%';

INSERT INTO PATIENT_DATA..tbOutPatient (IDNum, HospNum, AdmDate, DcrDate, BillingDate, AccountNum, DoctorID1)
SELECT
    CONVERT(varchar(10), 2400000 + No) + 'B', CONVERT(varchar(10), 410000 + No), DATEADD(day, -500 - No, GETDATE()),
    DATEADD(hour, 5, DATEADD(day, -500 - No, GETDATE())), DATEADD(day, -500 - No, GETDATE()), CONVERT(varchar(10), 410000 + No), 'D007'
FROM TRIAL..Patient
WHERE No % 6 = 2;

INSERT INTO PATIENT_DATA..tbOutpatientHistory (IDNum, ChiefComplaint, Diagnosis1)
SELECT IDNum, 'DIZZINESS', 'BENIGN POSITIONAL VERTIGO' FROM PATIENT_DATA..tbOutPatient WHERE IDNum LIKE '24%';

INSERT INTO STATION..tbNurseCommunicationFile (
    HospNum, IDNum, PatientType, RevenueID, ItemID, Description, Quantity, Dosage, StationID, RecordStatus, RequestDate, RequestBy,
    ProcessDate, ProcessBy, ResultDate, ResultBy
)
SELECT
    p.HospNum, p.IDNum, 'I', e.RevenueID, e.ItemID, e.Description, e.Quantity, e.Dosage, '3W', 'X', DATEADD(hour, e.Hours, p.AdmDate), 'NURSE2',
    DATEADD(hour, e.Hours + 1, p.AdmDate), 'DEPT', DATEADD(hour, e.Hours + 3, p.AdmDate), 'DOCTOR1'
FROM PATIENT_DATA..tbPatient p
CROSS JOIN (
    SELECT 'PH' AS RevenueID, '1005' AS ItemID, 'AMOXICILLIN 500 MG CAPSULE' AS Description, 12 AS Quantity, 'Q8H' AS Dosage, 2 AS Hours
    UNION ALL SELECT 'PH', 'PARA5', 'PARACETAMOL 500 MG TABLET', 10, 'Q6H', 2
    UNION ALL SELECT 'XR', 'CHPA', 'CHEST PA', 1, '', 1
    UNION ALL SELECT 'US', 'WABD', 'WHOLE ABDOMEN', 1, '', 20
) e
WHERE p.IDNum LIKE '25%' AND NOT (p.HospNum = '410017' AND e.ItemID = '1005')
ORDER BY p.IDNum, e.Hours;

INSERT INTO RADIOLOGY..tbXRResult (RequestNum, ItemCode, Interpretation)
SELECT RequestNum, ItemID, 'Hazy densities in the right lower lung. The heart is not enlarged. Impression: pneumonia, right lower lobe.'
FROM STATION..tbNurseCommunicationFile
WHERE IDNum LIKE '25%' AND RevenueID = 'XR';

INSERT INTO RADIOLOGY..tbUlResult (RequestNum, ItemCode, Interpretation)
SELECT RequestNum, ItemID, 'The liver, gallbladder, pancreas, spleen and kidneys are normal in size and echo pattern.'
FROM STATION..tbNurseCommunicationFile
WHERE IDNum LIKE '25%' AND RevenueID = 'US';
