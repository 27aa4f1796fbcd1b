-- The insurer's case rates, with invented amounts; the doctors' roles; and the two discharge orders that were sent

UPDATE PATIENT_DATA..tbHospitalInfo SET UseICDNurseDischarge = 1, isClearFinalDiag = 1, MultipleDxNurseCaseRate = 1;
UPDATE STATION..tbNursing_Settings SET DOrderCaseRate = 1;
INSERT INTO STATION..tbNurseSetup (Field, value, Description, status)
VALUES
('NurseShowPaidPatients', '1', 'Patients who have paid', '1'),
('HBPSSearchRVS', '1', 'Procedures are typed into the discharge order', '1'),
('NurseShowDoctorRoles', '1', 'Doctors are searched by their role', '1'),
('NurseDontAllowDischargeOXOpen', '1', 'No discharge order while an oxygen tank is open', '1');
UPDATE STATION..tbNurseUserRights SET EmployeeRights = EmployeeRights + '|6' WHERE EmployeeID = 'DOCTOR1';

INSERT INTO MEDICARE..tbMedPackage (PackageID, Package, Amount, PF, isAllowSecondCR, CaseRatePercentage, HCIPercentage, PFPercentage)
VALUES
('AGE', 'Acute gastroenteritis', 6000, 1800, 0, 100, NULL, NULL), ('DENGUE', 'Dengue fever', 10000, 3000, 0, 100, NULL, NULL),
('DENGUE2', 'Severe dengue', 16000, 4800, 0, 100, NULL, NULL), ('ANEMIA', 'Anemia', 10000, 3000, 1, 50, 35, 15),
('DM', 'Diabetes mellitus', 15800, 4740, 0, 100, NULL, NULL), ('HPN', 'Hypertension', 9000, 2700, 0, 100, NULL, NULL),
('MI', 'Myocardial infarction', 18900, 5670, 1, 100, NULL, NULL), ('CHF', 'Heart failure', 15700, 4710, 0, 100, NULL, NULL),
('STROKE', 'Stroke, infarction', 28000, 8400, 1, 50, 35, 15), ('CAP', 'Pneumonia, moderate risk', 15000, 4500, 0, 100, NULL, NULL),
('ASTHMA', 'Asthma in acute exacerbation', 9000, 2700, 0, 100, NULL, NULL), ('SKIN', 'Cellulitis', 9600, 2880, 0, 100, NULL, NULL),
('CKD', 'Chronic kidney disease', 19300, 5790, 0, 100, NULL, NULL), ('UTI', 'Urinary tract infection', 7500, 2250, 0, 100, NULL, NULL),
('PREECL', 'Pre-eclampsia', 6800, 2040, 0, 100, NULL, NULL), ('LEPTO', 'Leptospirosis', 11000, 3300, 0, 100, NULL, NULL),
('APPY', 'Appendectomy', 24000, 9600, 1, 50, 30, 20), ('CHOLE', 'Cholecystectomy', 31000, 12400, 1, 50, 30, 20),
('FEMUR', 'Fixation of the femur', 46500, 21000, 0, 100, NULL, NULL), ('NSD', 'Normal delivery', 5000, 2000, 0, 100, NULL, NULL),
('CS', 'Cesarean section', 19000, 7600, 0, 100, NULL, NULL), ('HD', 'Hemodialysis', 2600, 350, 1, 100, NULL, NULL),
('MINOR', 'Minor surgery', 3640, 840, 1, 100, NULL, NULL), ('HERNIA', 'Repair of hernia', 21000, 8400, 1, 50, 30, 20);

INSERT INTO MEDICARE..tbMed_MedicalCaseRates (ICDCode, PackageID, Status, Description)
VALUES
('A09', 'AGE', '1', 'Acute gastroenteritis; Infectious diarrhea; Infectious colitis'), ('A27.9', 'LEPTO', '1', 'Leptospirosis'),
('A91', 'DENGUE2', '1', 'Severe dengue'), ('A97.1', 'DENGUE', '1', 'Dengue with warning signs'), ('D50.9', 'ANEMIA', '1', 'Iron deficiency anemia'),
('E11.9', 'DM', '1', 'Type 2 diabetes mellitus'), ('E11.65', 'DM', '1', 'Type 2 diabetes mellitus, poorly controlled'),
('G45.9', 'STROKE', '0', 'Transient ischemic attack'), ('I10', 'HPN', '1', 'Essential hypertension'), ('I16.0', 'HPN', '1', 'Hypertensive urgency'),
('I21.9', 'MI', '1', 'Acute myocardial infarction'), ('I50.0', 'CHF', '1', 'Congestive heart failure'), ('I63.9', 'STROKE', '1', 'Cerebral infarction'),
('J18.9', 'CAP', '1', 'Community-acquired pneumonia'), ('J45.9', 'ASTHMA', '1', 'Bronchial asthma in acute exacerbation'),
('K35.8', 'APPY', '1', 'Acute appendicitis'), ('K80.1', 'CHOLE', '1', 'Calculous cholecystitis'), ('L03.1', 'SKIN', '1', 'Cellulitis of a limb'),
('N18.5', 'CKD', '1', 'Chronic kidney disease, stage 5'), ('N39.0', 'UTI', '1', 'Urinary tract infection'), ('O14.9', 'PREECL', '1', 'Pre-eclampsia'),
('O80', 'NSD', '1', 'Spontaneous delivery');
INSERT INTO STATION..TBPHICSUBDESC (ICDCode, [Order], Description)
VALUES ('J18.9', 2, 'PEDIATRIC COMMUNITY-ACQUIRED PNEUMONIA C'), ('J18.9', 1, 'COMMUNITY-ACQUIRED PNEUMONIA, MODERATE RISK');

INSERT INTO MEDICARE..tbMed_Procedures (RVSCode, PackageID, Status, Description)
VALUES
('10060', 'MINOR', '1', 'Incision and drainage of abscess'), ('11042', 'MINOR', '1', 'Debridement of skin and subcutaneous tissue'),
('27236', 'FEMUR', '1', 'Open treatment of fracture, neck of femur'), ('27506', 'FEMUR', '1', 'Open treatment of fracture, shaft of femur'),
('31500', NULL, '1', 'Endotracheal intubation'), ('36430', 'MINOR', '1', 'Transfusion of blood'), ('44950', 'APPY', '1', 'Appendectomy'),
('44970', 'APPY', '1', 'Laparoscopic appendectomy'), ('47562', 'CHOLE', '1', 'Laparoscopic cholecystectomy'), ('47600', 'CHOLE', '1', 'Cholecystectomy'),
('49505', 'HERNIA', '1', 'Repair of inguinal hernia'), ('49560', 'HERNIA', '0', 'Repair of incisional hernia'), ('59409', 'NSD', '1', 'Vaginal delivery'),
('59514', 'CS', '1', 'Cesarean delivery'), ('90935', 'HD', '1', 'Hemodialysis');
INSERT INTO MEDICARE..tbMedRVS (Node_Key, Description, Unit)
SELECT m.RVSCode, m.Description, ISNULL(CONVERT(int, k.PF / 84), 10)
FROM MEDICARE..tbMed_Procedures m
LEFT JOIN MEDICARE..tbMedPackage k ON k.PackageID = m.PackageID
WHERE m.RVSCode <> '90935';
INSERT INTO TRIAL..PostedProcedure (IDNum, RVSCode, OperationDate)
VALUES
('2600022', '44950', DATEADD(day, -4, GETDATE())), ('2600034', '44970', DATEADD(day, -6, GETDATE())), ('2600026', '47562', DATEADD(day, -2, GETDATE())),
('2600031', '27506', DATEADD(day, -6, GETDATE())), ('2600031', '36430', DATEADD(day, -5, GETDATE())), ('2600054', '27236', DATEADD(day, -7, GETDATE())),
('2600068', '59409', DATEADD(day, -1, GETDATE())), ('2600070', '59514', DATEADD(day, -3, GETDATE()));

INSERT INTO STATION..tbPHICDxRole (RoleID, Role, RoleColor, Status)
VALUES
('1', 'Physician', '16711680', 'Y'), ('2', 'Surgeon', '128', 'Y'), ('3', 'Anesthesiologist', '24576', 'Y'), ('4', 'Obstetrician', '8388736', 'Y'),
('5', 'Pediatrician', '8421376', 'Y'), ('6', 'Consultant', '20640', 'Y'), ('7', 'Resident', '8421504', 'N');
UPDATE BUILD_FILE..tbCoDoctor
SET
    PHICRole = CASE Specialty
        WHEN 'Internal Medicine' THEN '1' WHEN 'Surgery' THEN '2' WHEN 'Orthopedics' THEN '2' WHEN 'Anesthesiology' THEN '3'
        WHEN 'Obstetrics' THEN '4' WHEN 'Pediatrics' THEN '5' ELSE '6'
    END
WHERE Specialty <> 'Rehabilitation';
UPDATE BUILD_FILE..tbCoDoctor SET CellPhone = NULL WHERE DoctorID = 'D012';

INSERT INTO STATION..tbNurseDischargeNotice (IDNum, RecordStatus, TransDate, UserID, PrintDate, FinalDiagnosis, Remarks)
VALUES
('2600019', 'F', GETDATE(), 'NURSE1', NULL, 'BRONCHIAL ASTHMA IN ACUTE EXACERBATION; IRON DEFICIENCY ANEMIA', 'MAY GO HOME AFTER LUNCH'),
('2600020', 'P', DATEADD(minute, -95, GETDATE()), 'NURSE1', DATEADD(minute, -80, GETDATE()), 'DENGUE FEVER WITH WARNING SIGNS, RESOLVED', '');
UPDATE PATIENT_DATA..tbPatientHistory SET FinalDiagnosis = 'BRONCHIAL ASTHMA IN ACUTE EXACERBATION; IRON DEFICIENCY ANEMIA' WHERE IDNum = '2600019';
UPDATE PATIENT_DATA..tbPatientHistory SET FinalDiagnosis = 'DENGUE FEVER WITH WARNING SIGNS, RESOLVED' WHERE IDNum = '2600020';
INSERT INTO PATIENT_DATA..TBPATIENTDIAGNOSIS (IDNum, DiagnosisID, OrderNumber, PrimaryDiagnosis)
VALUES ('2600019', 'J45.9', 1, 'Y'), ('2600019', 'D50.9', 2, 'N'), ('2600020', 'A97.1', 1, 'Y');
INSERT INTO STATION..tbPxICDRVS (IDNum, CaseType, RVS, ICD, ICDDescription, RVSDescription)
VALUES
('2600019', '1', '', 'J45.9', 'BRONCHIAL ASTHMA IN ACUTE EXACERBATION', ''), ('2600019', '2', '', 'D50.9', 'IRON DEFICIENCY ANEMIA', ''),
('2600020', '1', '', 'A97.1', 'DENGUE FEVER WITH WARNING SIGNS, RESOLVED', '');
INSERT INTO STATION..tbNurseProfFees (IDNum, CaseType, DoctorID, DoctorName, Amount, RoleID)
VALUES
('2600019', '1', 'D022', 'Valdez, Sofia Aquino', 3500, ''), ('2600019', '2', 'D001', 'Alvarado, Renato Reyes', 1500, ''),
('2600019', '', 'D009', 'Inocencio, Rafael Ramos', 2000, '6'), ('2600020', '1', 'D007', 'Gallardo, Enrique Torres', 4000, '');
UPDATE STATION..tbNurseDischargeNotice SET PrintDate = DATEADD(minute, 15, TransDate) WHERE RecordStatus = 'P' AND PrintDate IS NULL;
INSERT INTO STATION..tbClearedDepartments (IDNum, RevenueID, ClearDate)
SELECT DISTINCT b.IDNum, b.RevenueID, DATEADD(minute, -80, GETDATE())
FROM BILLING..tbBillDailyBill b
WHERE
    b.IDNum = '2600020' AND b.RevenueID <> 'PY'
    AND NOT EXISTS (SELECT 1 FROM STATION..tbClearedDepartments c WHERE c.IDNum = b.IDNum AND c.RevenueID = b.RevenueID);
