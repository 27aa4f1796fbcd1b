-- Of the two patients in 3W whose discharge order was sent, one has his papers and one has none. A third has gone home today.

INSERT INTO STATION..tbNurseSetup (Field, value, Description, status)
VALUES
('NewDischargeMedication', '1', 'Take-home medicines as a table', '1'),
('EnableSpellChecker', '1', 'Spelling of the discharge instructions', '1'),
('ShowMSSReferral', '1', 'Referrals to the social service', '1'),
('ShowPatientProblemMenu', '1', 'Patient problems in the discharge order', '1');

INSERT INTO PATIENT_DATA..tbMaster (HospNum, LastName, FirstName, MiddleName, Sex, BirthDate, CivilStatus, AccountNum)
VALUES
('410130', 'TUAZON', 'EMILIO', 'RAMOS', 'M', '03/14/1961', 'Married', '410130'),
('410131', 'URBANO', 'NESTOR', 'PEÑA', 'M', '07/02/1984', 'Married', '410131'),
('410132', 'VERGARA', 'DANTE', 'CRUZ', 'M', '11/23/1972', 'Single', '410132');
INSERT INTO PATIENT_DATA..tbPatient (IDNum, HospNum, AdmDate, DcrDate, BillingDate, RoomID, AccountNum, AdmittingDr, AttendingDr1)
VALUES
('2600130', '410130', DATEADD(minute, -6071, GETDATE()), GETDATE(), DATEADD(minute, -50, GETDATE()), '314', '410130', 'D001', 'D001'),
('2600131', '410131', DATEADD(minute, -7433, GETDATE()), NULL, NULL, '318', '410131', 'D001', 'D001'),
('2600132', '410132', DATEADD(minute, -4519, GETDATE()), NULL, NULL, '307', '410132', 'D002', 'D002');
INSERT INTO PATIENT_DATA..tbPatient2 (IDNum, PatientClass, DietID, isForDischarge, NurseAcknowledged, NurseAcknowledgedBy)
SELECT IDNum, 'P', 'DAT', 1, DATEADD(minute, 35, AdmDate), 'NURSE1' FROM PATIENT_DATA..tbPatient WHERE IDNum IN ('2600130', '2600131', '2600132');
INSERT INTO PATIENT_DATA..tbPatientHistory (IDNum, ADMDiagnosis, FinalDiagnosis, Height, Weight)
VALUES
('2600130', 'HYPERTENSIVE URGENCY', 'ESSENTIAL HYPERTENSION', '166', '78'),
('2600131', 'DENGUE FEVER', 'DENGUE FEVER WITH WARNING SIGNS, RESOLVED', '171', '64'),
('2600132', 'BRONCHIAL ASTHMA', 'BRONCHIAL ASTHMA, CONTROLLED', '163', '70');
INSERT INTO STATION..tbNurseDischargeNotice (IDNum, RecordStatus, TransDate, UserID)
VALUES
('2600130', 'P', DATEADD(minute, -190, GETDATE()), 'NURSE1'),
('2600131', 'F', DATEADD(minute, -47, GETDATE()), 'NURSE1'),
('2600132', 'F', DATEADD(minute, -12, GETDATE()), 'NURSE1');

INSERT INTO STATION..tbHCPInterpretation (StationID, Code, Description, Status, ActivityLevel, DietInstruction, Treatment, WhatToObserve, Consideration)
VALUES
('3W', '1', 'AFTER DENGUE', 1, 'Rest at home for a week.', 'Two liters of fluids a day.', 'Sponge baths for fever.',
    'Bleeding gums, black stools, belly pain.', 'Sleep under a mosquito net.'),
('3W', '2', 'ASTHMA', 1, 'Walk daily; stop when short of breath.', 'No known trigger foods.', 'Inhaler as shown by the nurse.',
    'Wheezing at night, blue lips.', 'Keep away from smoke and dust.'),
('3W', '3', 'ASTHMA (OLD)', 0, 'Bed rest.', 'Soft diet.', 'Steam inhalation.', 'Cough.', ''),
('4E', '1', 'AFTER APPENDECTOMY', 1, 'No lifting for four weeks.', 'Light meals.', 'Change the dressing daily.', 'Redness or pus at the wound.', '');

EXEC STATION..sp_Nurse_Update_DischargeInstructions_MedicationsSheet
    '2600131', 'Rest at home and drink plenty of fluids. Come back at once if you bleed or vomit.', '', 'NURSE1', 'NURSE1', 'Alvarado, Renato',
    'after 1 week, OPD', 0, 0, 'Soft diet', 'Shrimp', 'Penicillin', 'Barangay health center', 'Light housework only';
INSERT INTO STATION..tbNurseDischargeMedications (
    IDNum, Drug, Dose, Frequency, Duration, TimeA, TimeB, TimeC, [Time], Quantity, Route, Remarks, Transdate, UserID
)
VALUES
('2600131', 'PARACETAMOL 500 MG TABLET', '1 tablet', 'TID', '3 days', '8', '2', '10', 'after meals', '9', 'by mouth', 'Only with fever', GETDATE(), 'NURSE1'),
('2600131', 'OMEPRAZOLE 20 MG CAPSULE', '1 capsule', 'OD', '7 days', '6', '', '', 'before breakfast', '7', 'by mouth', '', GETDATE(), 'NURSE1');
INSERT INTO STATION..tbNurseDischargeReturnAppointment (
    Idnum, Doctor, Specialization, Clinic, AppointmentDate, Remarks, UserID, Transdate, DoctorID, SpecializationID
)
VALUES ('2600131', 'Alvarado, Renato', 'INTERNAL MEDICINE', 'OPD room 4', 'next Monday, 9 AM', 'Bring a new blood count', 'NURSE1', GETDATE(), 'D001', '1');
INSERT INTO STATION..tbNurseHomeCarePlan (
    IDNum, PlanDate, ActivityLevel, DietInstruction, Treatment, WhatToObserve, Consideration, DescriptionID,
    DocName, DocDate, ReceivedBy, ReceivedDate, GuardianName, DischargeNurse, UserID, TransDate
)
SELECT
    '2600131', GETDATE(), ActivityLevel, DietInstruction, Treatment, WhatToObserve, Consideration, Code,
    'Basilio, Carmina', DATEADD(day, 7, GETDATE()), 'Sean O''Brien', GETDATE(), 'Pilar Muñoz', 'Maria Cruz', 'NURSE1', GETDATE()
FROM STATION..tbHCPInterpretation
WHERE StationID = '3W' AND Code = '1';

-- The patient with pneumonia as a separate claim
DECLARE @admitted datetime = (SELECT AdmDate FROM PATIENT_DATA..tbPatient WHERE IDNum = '2600023');
DECLARE @taken datetime = DATEADD(second, 1847, @admitted);
EXEC STATION..Quorvin_AppendStockCard '410023', '2600023', 'I', '307', 'IVSET', '21', 'CS', '', @taken, 'C2600023', '', 1, 1, 185.5, '', '', 'DEPT';
UPDATE BILLING..tbBillDailyBill SET PPCode = 'P01' WHERE IDNum = '2600023' AND RefNum = 'C2600023';

-- A referral in each status; the social service has answered the first three
INSERT INTO PASSWORD..tbPasswordMain (EmployeeID, LastName, FirstName, Status) VALUES ('SOCIAL1', 'VALDEZ', 'LORNA', 'A');
INSERT INTO STATION..tbNurseMSSReferral (Idnum, HospNum, Tick1, Tick2, Tick3, Tick4, Tick5, Others, UserID, StationID, ReferralDate, Status)
VALUES
('2600020', '410020', 'N', 'N', 'N', 'Y', 'Y', 'No relative in town', 'NURSE1', '3W', DATEADD(hour, -50, GETDATE()), 'P'),
('2600025', '410025', 'Y', 'N', 'N', 'Y', 'N', '', 'NURSE1', '3W', DATEADD(hour, -30, GETDATE()), 'P'),
('2600030', '410030', 'N', 'N', 'N', 'Y', 'N', '', 'NURSE1', '3W', DATEADD(hour, -9, GETDATE()), 'P'),
('2600025', '410025', 'N', 'N', 'Y', 'N', 'N', '', 'NURSE1', '3W', DATEADD(hour, -4, GETDATE()), 'R'),
('2600025', '410025', 'N', 'Y', 'N', 'N', 'N', '', 'NURSE1', '3W', GETDATE(), 'P');
EXEC TRIAL..PlaySocialService;
