-- Some sixty patients in every state that the census shows. Days count back from the day the hospital is made.
-- A room holds one sex, and no more patients than it has beds.

INSERT INTO TRIAL..Patient (No, LastName, FirstName, MiddleName, Sex, Age, RoomID, Hours, DoctorID, State, Diagnosis, Complaint)
VALUES
(17, 'Abesamis', 'Milagros', 'Garcia', 'F', 57, '301', 199, 'D023', '',
    'Dengue fever with warning signs', 'Fever and rash'),
(18, 'Bagtas', 'Amelia', 'Bautista', 'F', 33, '302', 211, 'D024', 'CASH',
    'Chronic kidney disease stage 5', 'Swelling of both legs'),
(19, 'Cariño', 'Soledad', 'Mendoza', 'F', 51, '303', 219, 'D022', 'DISCHARGE',
    'Bronchial asthma in acute exacerbation', 'Difficulty of breathing'),
(20, 'Ñáñez-O''Brien', 'María José', 'Muñoz', 'F', 36, '304', 211, 'D007', 'BILLED',
    'Dengue fever with warning signs', 'Fever and rash'),
(21, 'Evaristo', 'Tomas', 'Castro', 'M', 87, '305', 87, 'D001', 'EXPIRED',
    'Type 2 diabetes, poorly controlled', 'Thirst and weakness'),
(22, 'Fajardo', 'Julio', 'Torres', 'M', 27, '307', 132, 'D016', 'NBB',
    'Acute appendicitis', 'Pain in the right lower belly'),
(23, 'Galang', 'Santiago', 'Mendoza', 'M', 71, '307', 113, 'D012', 'MULTI',
    'Community acquired pneumonia, moderate risk', 'Cough and fever for five days'),
(24, 'Hilario', 'Benigno', 'Flores', 'M', 64, '308', 151, 'D001', 'PENDING',
    'Acute gastroenteritis, some dehydration', 'Loose stools and vomiting'),
(25, 'Imperial', 'Dolores', 'Ramos', 'F', 49, '309', 66, 'D013', 'PENDING',
    'Type 2 diabetes, poorly controlled', 'Thirst and weakness'),
(26, 'Jocson', 'Imelda', 'Santos', 'F', 26, '310', 73, 'D007', 'CASH PENDING',
    'Calculous cholecystitis', 'Pain after meals'),
(27, 'Katigbak', 'Julio', 'Mendoza', 'M', 51, '306', 46, 'D001', 'CONTACT',
    'Acute gastroenteritis, some dehydration', 'Loose stools and vomiting'),
(28, 'Lacson', 'Lorenzo', 'Reyes', 'M', 53, '312', 195, 'D012', 'DROPLET',
    'Community acquired pneumonia, moderate risk', 'Cough and fever for five days'),
(29, 'Macaraeg', 'Isidro', 'Flores', 'M', 78, '307', 16, 'D022', '',
    'Bronchial asthma in acute exacerbation', 'Difficulty of breathing'),
(30, 'Natividad', 'Isidro', 'Santos', 'M', 58, '317', 186, 'D005', '',
    'Congestive heart failure', 'Shortness of breath when lying down'),
(31, 'Ocampo', 'Efren', 'Torres', 'M', 86, '318', 190, 'D020', 'NBB',
    'Closed fracture, left femur', 'Fall at home'),
(32, 'Pascual', 'Gloria', 'Garcia', 'F', 42, '304', 176, 'D007', '',
    'Dengue fever with warning signs', 'Fever and rash'),
(33, 'Quiambao', 'Tomas', 'Garcia', 'M', 25, '305', 230, 'D002', 'INCOMPLETE',
    'Calculous cholecystitis', 'Pain after meals'),
(34, 'Resurreccion', 'Felicidad', 'Torres', 'F', 25, '302', 179, 'D014', '',
    'Acute appendicitis', 'Pain in the right lower belly'),
(35, 'Salonga', 'Remedios', 'Santos', 'F', 70, '301', 24, 'D019', '',
    'Cerebrovascular infarct', 'Weakness of the right side'),
(36, 'Tolentino', 'Tomas', 'Garcia', 'M', 47, '308', 44, 'D001', '',
    'Urinary tract infection', 'Painful urination'),
(37, 'Umali', 'Urbano', 'Torres', 'M', 81, '311', 127, 'D008', '',
    'Cellulitis, left leg', 'Redness and swelling of the leg'),
(38, 'Valmonte', 'Paz', 'Santos', 'F', 85, '310', 195, 'D020', '',
    'Closed fracture, left femur', 'Fall at home'),
(39, 'Yabut', 'Lorenzo', 'Bautista', 'M', 80, '311', 156, 'D001', '',
    'Acute gastroenteritis, some dehydration', 'Loose stools and vomiting'),
(40, 'Zamora', 'Luz', 'Aquino', 'F', 25, '301', 145, 'D008', '',
    'Dengue fever with warning signs', 'Fever and rash'),
(110, 'Velasco', 'Nestor', 'Uy', 'M', 58, '321', 21, 'D002', '',
    'Diabetic foot ulcer, left', 'Wound that does not heal'),
(111, 'Vergara', 'Pilar', 'Sison', 'F', 64, '310', 26, 'D001', '',
    'Acute gastroenteritis, resolving', 'Loose stools'),
(112, 'Viray', 'Tomas', 'Lim', 'M', 52, '318', 28, 'D013', '',
    'Type 2 diabetes mellitus, poorly controlled', 'Dizziness and thirst'),
(41, 'Alcantara', 'Felicidad', 'Bautista', 'F', 66, '401', 94, 'D017', 'NBB',
    'Hypertensive urgency', 'Headache and dizziness'),
(42, 'Buenviaje', 'Danilo', 'Ramos', 'M', 85, '402', 150, 'D023', '',
    'Community acquired pneumonia, moderate risk', 'Cough and fever for five days'),
(43, 'Cabrera', 'Pablo', 'Flores', 'M', 76, '403', 140, 'D013', '',
    'Cellulitis, left leg', 'Redness and swelling of the leg'),
(44, 'Dalisay', 'Amelia', 'Garcia', 'F', 76, '404', 5, 'D017', '',
    'Hypertensive urgency', 'Headache and dizziness'),
(45, 'Encarnacion', 'Gloria', 'Reyes', 'F', 61, '405', 135, 'D017', '',
    'Hypertensive urgency', 'Headache and dizziness'),
(46, 'Francisco', 'Danilo', 'Flores', 'M', 22, '406', 159, 'D005', 'PENDING',
    'Congestive heart failure', 'Shortness of breath when lying down'),
(47, 'Guevarra', 'Pablo', 'Ramos', 'M', 22, '407', 225, 'D007', '',
    'Cellulitis, left leg', 'Redness and swelling of the leg'),
(48, 'Hernando', 'Danilo', 'Torres', 'M', 70, '408', 51, 'D009', '',
    'Community acquired pneumonia, moderate risk', 'Cough and fever for five days'),
(49, 'Ilagan', 'Milagros', 'Mendoza', 'F', 53, '401', 106, 'D019', 'NBB',
    'Cerebrovascular infarct', 'Weakness of the right side'),
(50, 'Javellana', 'Beatriz', 'Castro', 'F', 29, '410', 86, 'D005', 'PENDING',
    'Congestive heart failure', 'Shortness of breath when lying down'),
(51, 'Lazaro', 'Efren', 'Ramos', 'M', 61, '407', 239, 'D001', '',
    'Cellulitis, left leg', 'Redness and swelling of the leg'),
(52, 'Magsino', 'Dolores', 'Garcia', 'F', 75, '404', 177, 'D013', '',
    'Type 2 diabetes, poorly controlled', 'Thirst and weakness'),
(53, 'Nepomuceno', 'Remedios', 'Mendoza', 'F', 44, '404', 132, 'D007', '',
    'Dengue fever with warning signs', 'Fever and rash'),
(54, 'Orosa', 'Carlos', 'Torres', 'M', 56, '407', 202, 'D020', 'NBB',
    'Closed fracture, left femur', 'Fall at home'),
(55, 'Panganiban', 'Felipe', 'Aquino', 'M', 37, '408', 129, 'D019', 'CASH',
    'Cerebrovascular infarct', 'Weakness of the right side'),
(56, 'Quizon', 'Yolanda', 'Bautista', 'F', 27, '405', 202, 'D008', '',
    'Dengue fever with warning signs', 'Fever and rash'),
(150, 'Sevilla', 'Bianca', 'Ramos', 'F', 9, '401', 40, 'D014', '',
    'Acute appendicitis', 'Pain in the right lower belly'),
(57, 'Robles', 'Luz', 'Ramos', 'F', 9, 'P01', 76, 'D015', '',
    'Pneumonia, pediatric risk C', 'Fast breathing'),
(58, 'Sarmiento', 'Soledad', 'Bautista', 'F', 5, 'P02', 165, 'D003', '',
    'Acute gastroenteritis, moderate dehydration', 'Vomiting and loose stools'),
(59, 'Tañada', 'Corazon', 'Torres', 'F', 8, 'P01', 65, 'D015', 'NBB',
    'Acute tonsillopharyngitis', 'Fever and sore throat'),
(60, 'Ureta', 'Carlos', 'Garcia', 'M', 5, 'P04', 85, 'D003', '',
    'Acute gastroenteritis, moderate dehydration', 'Vomiting and loose stools'),
(61, 'Villaluz', 'Isidro', 'Garcia', 'M', 12, 'P05', 238, 'D015', 'CASH',
    'Pneumonia, pediatric risk C', 'Fast breathing'),
(62, 'Wenceslao', 'Danilo', 'Castro', 'M', 7, 'P05', 58, 'D003', '',
    'Acute gastroenteritis, moderate dehydration', 'Vomiting and loose stools'),
(63, 'Ybañez', 'Ofelia', 'Torres', 'F', 14, 'P01', 81, 'D015', '',
    'Acute gastroenteritis, moderate dehydration', 'Vomiting and loose stools'),
(64, 'Zulueta', 'Andres', 'Reyes', 'M', 6, 'P04', 175, 'D003', 'CASH',
    'Acute tonsillopharyngitis', 'Fever and sore throat'),
(65, 'Aguinaldo', 'Ofelia', 'Aquino', 'F', 7, 'P03', 118, 'D015', 'PENDING',
    'Acute gastroenteritis, moderate dehydration', 'Vomiting and loose stools'),
(66, 'Balagtas', 'Gloria', 'Bautista', 'F', 32, 'B01', 191, 'D004', 'CASH',
    'Gravida 2 Para 1, 39 weeks, in labor', 'Labor pains'),
(67, 'Catacutan', 'Herminia', 'Castro', 'F', 25, 'B02', 119, 'D004', '',
    'Pre-eclampsia, 35 weeks', 'Headache and blurred vision'),
(68, 'Dimaculangan', 'Milagros', 'Rivera', 'F', 25, 'B03', 152, 'D004', '',
    'Normal delivery, post partum day 1', 'Labor pains'),
(69, 'Espiritu', 'Corazon', 'Cruz', 'F', 33, 'B04', 199, 'D004', 'NBB',
    'Gravida 2 Para 1, 39 weeks, in labor', 'Labor pains'),
(70, 'Feliciano', 'Natalia', 'Torres', 'F', 26, 'B05', 221, 'D004', 'CASH',
    'Pre-eclampsia, 35 weeks', 'Headache and blurred vision'),
(71, 'Gatchalian', 'Luz', 'Torres', 'F', 26, 'B01', 129, 'D004', '',
    'Gravida 2 Para 1, 39 weeks, in labor', 'Labor pains'),
(72, 'Hizon', 'Ofelia', 'Castro', 'F', 31, 'U01', 50, 'D020', '',
    'Closed fracture, left femur', 'Fall at home'),
(73, 'Ignacio', 'Ramon', 'Cruz', 'M', 52, 'U02', 68, 'D013', '',
    'Type 2 diabetes, poorly controlled', 'Thirst and weakness'),
(74, 'Joaquin', 'Julio', 'Flores', 'M', 34, 'U03', 233, 'D022', '',
    'Community acquired pneumonia, moderate risk', 'Cough and fever for five days'),
(75, 'Laurel', 'Josefa', 'Castro', 'F', 87, 'U04', 210, 'D006', 'PENDING',
    'Chronic kidney disease stage 5', 'Swelling of both legs'),
(76, 'Manalastas', 'Tomas', 'Garcia', 'M', 22, 'U05', 183, 'D019', '',
    'Cerebrovascular infarct', 'Weakness of the right side'),
(77, 'Narciso', 'Yolanda', 'Mendoza', 'F', 56, 'U06', 199, 'D020', '',
    'Closed fracture, left femur', 'Fall at home'),
(78, 'Olaguer', 'Teresita', 'Rivera', 'F', 63, '304', 1, 'D001', 'NEW',
    'Community acquired pneumonia, moderate risk', 'Cough and fever for five days'),
(79, 'Pangilinan', 'Ernesto', 'Cruz', 'M', 48, '318', 2, 'D013', 'NEW',
    'Urinary tract infection', 'Painful urination'),
(80, 'Quirino', 'Marites', 'Castro', 'F', 39, '310', 1, 'D002', 'NEW',
    'Calculous cholecystitis', 'Pain after meals'),
(81, 'Rosales', 'Fernando', 'Aquino', 'M', 71, '407', 1, 'D020', 'NEW',
    'Closed fracture, left femur', 'Fall at home');

INSERT INTO PATIENT_DATA..tbMaster (
    HospNum, LastName, FirstName, MiddleName, Sex, BirthDate, CivilStatus, Address, BirthPlace, Nationality, Religion, BloodType, AccountNum
)
SELECT
    CONVERT(varchar(10), 410000 + No), UPPER(LastName), UPPER(FirstName), UPPER(MiddleName), Sex,
    CONVERT(datetime, CONVERT(varchar(10), DATEADD(day, -No * 5, DATEADD(year, -Age, GETDATE())), 101)),
    CASE WHEN Age < 20 THEN 'Single' WHEN No % 5 = 0 THEN 'Widowed' ELSE 'Married' END,
    CONVERT(varchar(4), No * 3) + ' Sampaguita Street, San Telmo', 'San Telmo', 'Filipino',
    CASE No % 4 WHEN 0 THEN 'Iglesia ni Cristo' ELSE 'Roman Catholic' END,
    CASE No % 4 WHEN 0 THEN 'O+' WHEN 1 THEN 'A+' WHEN 2 THEN 'B+' ELSE 'AB+' END, CONVERT(varchar(10), 410000 + No)
FROM TRIAL..Patient;

INSERT INTO PATIENT_DATA..tbMaster2 (Hospnum, Philhealth)
SELECT CONVERT(varchar(10), 410000 + No), CASE WHEN No % 6 = 0 THEN '0' ELSE '12-' + CONVERT(varchar(10), 502000100 + No * 77) + '-1' END
FROM TRIAL..Patient;

INSERT INTO PATIENT_DATA..tbPatient (
    IDNum, HospNum, AdmDate, DcrDate, BillingDate, RoomID, AccountNum, PrecautionID, HowAdmitted, AdmittingDr, AttendingDr1, AttendingDr2,
    OkeyLab, OkeyXray, OkeyUltra, OkeyCT, OkeyPT, OkeyHS, OkeyRTS, OkeyNU, OkeyAU, OkeyPH, OkeyCS
)
SELECT
    CONVERT(varchar(10), 2600000 + No), CONVERT(varchar(10), 410000 + No),
    DATEADD(second, -Hours * 3600 - No * 137 % 900, GETDATE()), NULL,
    CASE WHEN State = 'BILLED' THEN DATEADD(second, -3875, GETDATE()) END, RoomID,
    CASE No % 7 WHEN 0 THEN 'C1001' WHEN 3 THEN 'C1002' ELSE CONVERT(varchar(10), 410000 + No) END,
    CASE State WHEN 'CONTACT' THEN '2' WHEN 'DROPLET' THEN '3' END,
    CASE No % 3 WHEN 0 THEN 'Emergency' ELSE 'Admitting section' END, DoctorID, DoctorID, CASE WHEN No % 4 = 0 THEN 'D005' END,
    CASE WHEN State LIKE 'CASH%' THEN 0 ELSE 1 END, CASE WHEN State LIKE 'CASH%' THEN 0 ELSE 1 END, 1, 1, 1, 1, 1, 1, 1,
    CASE WHEN State LIKE 'CASH%' THEN 0 ELSE 1 END, 1
FROM TRIAL..Patient;

INSERT INTO PATIENT_DATA..tbPatient2 (
    IDNum, PatientClass, DietID, DietRemarks, isDietCounseling, PackageID, isVIP, AdmissionTypeID, TransplantID, DialysisID, OkeyNS,
    Membership, ADMType, isExpired, isForDischarge, isNBB, isInternational, isHMO, isSpecial, NurseAcknowledged, NurseAcknowledgedBy
)
SELECT
    CONVERT(varchar(10), 2600000 + No), CASE WHEN No % 5 = 0 THEN 'S' ELSE 'P' END,
    CASE No % 5 WHEN 0 THEN 'LSLF' WHEN 1 THEN 'DAT' WHEN 2 THEN 'SOFT' WHEN 3 THEN 'FULL' ELSE 'DM18' END, '', 0,
    CASE WHEN RoomID = 'B01' THEN 'MAT1' END, CASE WHEN No = 30 THEN 1 ELSE 0 END, CASE WHEN No % 5 = 0 THEN '2' ELSE '1' END,
    '0', CASE WHEN Diagnosis LIKE 'Chronic kidney%' THEN '1' ELSE '0' END, 1,
    CASE WHEN No % 6 = 0 THEN '' WHEN No % 2 = 0 THEN 'MEMBER' ELSE 'DEPENDENT' END, 'Private',
    CASE WHEN State = 'EXPIRED' THEN 1 ELSE 0 END, CASE WHEN State = 'DISCHARGE' THEN 1 ELSE 0 END, CASE WHEN State = 'NBB' THEN 1 ELSE 0 END,
    CASE WHEN No = 31 THEN 1 ELSE 0 END, CASE WHEN No % 7 = 0 THEN 1 ELSE 0 END, '0',
    CASE WHEN State <> 'NEW' THEN DATEADD(second, (1 - Hours) * 3600 - No * 71 % 900, GETDATE()) END, CASE WHEN State <> 'NEW' THEN 'NURSE1' END
FROM TRIAL..Patient;

INSERT INTO PATIENT_DATA..tbPatientHistory (IDNum, ADMDiagnosis, ChiefComplaint, AdmittingImpression, BriefHistory, Precautions, Height, Weight)
SELECT
    CONVERT(varchar(10), 2600000 + No), CASE WHEN State = 'INCOMPLETE' THEN '' ELSE UPPER(Diagnosis) END, UPPER(Complaint), UPPER(Diagnosis),
    'Known to have: ' + Complaint + '. Consulted at the outpatient department and was advised admission.', '',
    CASE WHEN State = 'INCOMPLETE' THEN '' WHEN Age < 15 THEN CONVERT(varchar(10), 75 + Age * 6) ELSE CONVERT(varchar(10), 150 + No % 28) END,
    CASE WHEN State = 'INCOMPLETE' THEN '' WHEN Age < 15 THEN CONVERT(varchar(10), 8 + Age * 3) ELSE CONVERT(varchar(10), 48 + No % 35) END
FROM TRIAL..Patient;

INSERT INTO STATION..tbPatientProblem (IDNum, PPCode, StartDate)
SELECT CONVERT(varchar(10), 2600000 + No), 'P01', DATEADD(hour, -Hours, GETDATE()) FROM TRIAL..Patient WHERE State = 'MULTI'
UNION ALL
SELECT CONVERT(varchar(10), 2600000 + No), 'P02', DATEADD(hour, 5 - Hours, GETDATE()) FROM TRIAL..Patient WHERE Hours > 5 AND (State = 'MULTI' OR No % 6 = 1);
