-- The hospital itself: its settings, stations, rooms, staff and the short catalogues

INSERT INTO PATIENT_DATA..tbHospitalInfo (
    Company, Address1, PhoneNum, IsShowAmount, isshowSOP, IsNursePrint, IsAllowNurseToDischarge,
    isAllowSoundAlarmNurse, AllowViewLabVerifiedResult, IsShowBillClaimSlip, blnRequireRadioReason, IsLBDirectCharging,
    IsXRDirectCharging, IsAllowByPassClinicalDepartmentCashBasis, AllowZeroOnHand,
    IsPrintChargeSlip, CashStatRate, PSIOxygenComputationType, RateForClinicalAssessment
)
VALUES (
    'San Telmo General Hospital', '14 Mabini Avenue, San Telmo', '(02) 8555-0140', 1, 1, 1, 1,
    1, 1, 1, 0, 1,
    1, 1, 1,
    1, 10, 1, 'A'
);

INSERT INTO STATION..tbNursing_Settings (
    AllowEditDeleteVitalSigns, isRequireAdmittingDiagnosis, RequireHtWt, ShowDiedPatientColor, ShowForDischargeColor,
    ShowPrecautions, ShowDischargeInstructions, NoRequestingAfterFinalNotice, IsAllowEntryOfReasonForCancellation
)
VALUES (1, 1, 1, 1, 1, 1, 1, 1, 1);

INSERT INTO STATION..tbNurseSetup (Field, value, Description, status)
VALUES
('NurseAcknowledgeNewPx', '1', 'New patients are acknowledged by the station', '1'),
('NurseAntimicrobialNotice', '1', 'Antimicrobials on their sixth day', '1'),
('NurseEnableDocOrders', '1', 'Doctors'' orders', '1'),
('NurseEnableNewPrecaution', '1', 'Isolation precautions on the census', '1'),
('UseBuildPrecaution', '1', 'Precautions from the hospital''s own list', '1'),
('NurseNotifyRevokedRequests', '1', 'Revoked requests', '1'),
('NurseNotifyRevokedNote', '1', 'Call the department before you send a revoked request again.', '1'),
('NursePendingLegend', '1', 'A plus marks pending requests', '1'),
('NurseShowConfirmedRequestORCL', '1', 'Confirmed schedules', '1'),
('NURSEShowCovidPatients', '1', 'Patients with several diagnoses', '1'),
('NurseShowLBAbnormal', '1', 'Panic values', '1'),
('NurseShowOutstandingBalance', '1', 'Outstanding balance on the chart', '1'),
('ShowReprintLab', '1', 'Reprint of laboratory requests', '1'),
('SearchDietRemarks', '1', 'Search of diet remarks', '1'),
('NurseShowDietCounsel', '1', 'Diet counselling', '1'),
('NurseShowAdmType', '1', 'Admission type on the chart', '1'),
('NurseSaveErrLog', '1', 'Errors are logged', '1'),
('EnablePTResult', '1', 'Physical therapy results', '1'),
('EnableNuclearResult', '1', 'Nuclear medicine results', '1'),
('EnableNeuroResult', '1', 'Neurology results', '1'),
('EnableWCResult', '1', 'Wellness center results', '1');

INSERT INTO BUILD_FILE..tbCoStation (StationID, Station)
VALUES
('3W', '3 West Medical'), ('4E', '4 East Surgical'), ('PED', 'Pediatrics'), ('OB', 'Obstetrics'), ('ICU', 'Intensive Care');

INSERT INTO BUILD_FILE..tbCoRoomStatus (StatusID, Description)
VALUES ('1', 'Vacant'), ('2', 'Occupied'), ('3', 'For Cleaning'), ('4', 'Closed'), ('5', 'Defective');

-- A room becomes occupied when the patients have been admitted
INSERT INTO BUILD_FILE..tbCoRoom (RoomID, StationID, RoomClassID, Accomodation, RoomRate, Capacity, Amenities, RoomStatusID)
VALUES
('301', '3W', 'A', 'Ward', 900, 4, 'Fan', '1'),
('302', '3W', 'B', 'Semi-private', 1800, 2, 'Fan', '1'),
('303', '3W', 'C', 'Private', 3200, 1, 'Aircon, bathroom', '1'),
('304', '3W', 'A', 'Ward', 900, 4, 'Fan', '1'),
('305', '3W', 'B', 'Semi-private', 1800, 2, 'Fan', '1'),
('306', '3W', 'C', 'Private', 3200, 1, 'Aircon, bathroom', '1'),
('307', '3W', 'A', 'Ward', 900, 4, 'Fan', '1'),
('308', '3W', 'B', 'Semi-private', 1800, 2, 'Fan', '1'),
('309', '3W', 'C', 'Private', 3200, 1, 'Aircon, bathroom', '1'),
('310', '3W', 'A', 'Ward', 900, 4, 'Fan', '1'),
('311', '3W', 'B', 'Semi-private', 1800, 2, 'Fan', '1'),
('312', '3W', 'C', 'Private', 3200, 1, 'Aircon, bathroom', '1'),
('313', '3W', 'C', 'Private', 3200, 1, 'Aircon, bathroom', '1'),
('314', '3W', 'B', 'Semi-private', 1800, 2, 'Fan', '3'),
('315', '3W', 'A', 'Ward', 900, 4, 'Fan', '4'),
('316', '3W', 'C', 'Private', 3200, 1, 'Aircon, bathroom', '5'),
('317', '3W', 'C', 'Private', 3200, 1, 'Aircon, bathroom', '1'),
('318', '3W', 'A', 'Ward', 900, 4, 'Fan', '1'),
('319', '3W', 'B', 'Semi-private', 1800, 2, 'Fan', '1'),
('320', '3W', 'C', 'Private', 3200, 1, 'Aircon, bathroom', '1'),
('321', '3W', 'A', 'Ward', 900, 4, 'Fan', '1'),
('401', '4E', 'A', 'Ward', 900, 4, 'Fan', '1'),
('402', '4E', 'B', 'Semi-private', 1800, 2, 'Fan', '1'),
('403', '4E', 'C', 'Private', 3200, 1, 'Aircon, bathroom', '1'),
('404', '4E', 'A', 'Ward', 900, 4, 'Fan', '1'),
('405', '4E', 'B', 'Semi-private', 1800, 2, 'Fan', '1'),
('406', '4E', 'C', 'Private', 3200, 1, 'Aircon, bathroom', '1'),
('407', '4E', 'A', 'Ward', 900, 4, 'Fan', '1'),
('408', '4E', 'B', 'Semi-private', 1800, 2, 'Fan', '1'),
('409', '4E', 'C', 'Private', 3200, 1, 'Aircon, bathroom', '1'),
('410', '4E', 'A', 'Ward', 900, 4, 'Fan', '1'),
('P01', 'PED', 'A', 'Ward', 900, 4, 'Fan', '1'),
('P02', 'PED', 'B', 'Semi-private', 1800, 2, 'Fan', '1'),
('P03', 'PED', 'C', 'Private', 3200, 1, 'Aircon, bathroom', '1'),
('P04', 'PED', 'A', 'Ward', 900, 4, 'Fan', '1'),
('P05', 'PED', 'B', 'Semi-private', 1800, 2, 'Fan', '1'),
('P06', 'PED', 'C', 'Private', 3200, 1, 'Aircon, bathroom', '1'),
('B01', 'OB', 'A', 'Ward', 900, 4, 'Fan', '1'),
('B02', 'OB', 'B', 'Semi-private', 1800, 2, 'Fan', '1'),
('B03', 'OB', 'C', 'Private', 3200, 1, 'Aircon, bathroom', '1'),
('B04', 'OB', 'A', 'Ward', 900, 4, 'Fan', '1'),
('B05', 'OB', 'B', 'Semi-private', 1800, 2, 'Fan', '1'),
('B06', 'OB', 'C', 'Private', 3200, 1, 'Aircon, bathroom', '1'),
('U01', 'ICU', 'D', 'Intensive care', 6500, 1, 'Aircon, bathroom', '1'),
('U02', 'ICU', 'D', 'Intensive care', 6500, 1, 'Aircon, bathroom', '1'),
('U03', 'ICU', 'D', 'Intensive care', 6500, 1, 'Aircon, bathroom', '1'),
('U04', 'ICU', 'D', 'Intensive care', 6500, 1, 'Aircon, bathroom', '1'),
('U05', 'ICU', 'D', 'Intensive care', 6500, 1, 'Aircon, bathroom', '1'),
('U06', 'ICU', 'D', 'Intensive care', 6500, 1, 'Aircon, bathroom', '1'),
('U07', 'ICU', 'D', 'Intensive care', 6500, 1, 'Aircon, bathroom', '1'),
('U08', 'ICU', 'D', 'Intensive care', 6500, 1, 'Aircon, bathroom', '1');

INSERT INTO BUILD_FILE..tbCoDoctor (DoctorID, LastName, FirstName, MiddleName, Specialty, CellPhone, S2Number, Status)
VALUES
('D001', 'Alvarado', 'Renato', 'Reyes', 'Internal Medicine', '09175550100', 'S2-41000', 'A'),
('D002', 'Basilio', 'Carmina', 'Santos', 'Surgery', '09175550137', 'S2-41013', 'A'),
('D003', 'Cordero', 'Luis', 'Cruz', 'Pediatrics', '09175550174', 'S2-41026', 'A'),
('D004', 'Delgado', 'Patricia', 'Bautista', 'Obstetrics', '09175550211', NULL, 'A'),
('D005', 'Escudero', 'Marco', 'Garcia', 'Cardiology', '09175550248', 'S2-41052', 'A'),
('D006', 'Ferrer', 'Angela', 'Mendoza', 'Nephrology', '09175550285', 'S2-41065', 'A'),
('D007', 'Gallardo', 'Enrique', 'Torres', 'Internal Medicine', '09175550322', 'S2-41078', 'A'),
('D008', 'Herrera', 'Monica', 'Flores', 'Internal Medicine', '09175550359', NULL, 'A'),
('D009', 'Inocencio', 'Rafael', 'Ramos', 'Pulmonology', '09175550396', 'S2-41104', 'A'),
('D010', 'Jacinto', 'Lourdes', 'Aquino', 'Radiology', '09175550433', 'S2-41117', 'A'),
('D011', 'Kabiling', 'Noel', 'Castro', 'Anesthesiology', '09175550470', 'S2-41130', 'A'),
('D012', 'Ledesma', 'Cristina', 'Rivera', 'Pulmonology', '09175550507', NULL, 'A'),
('D013', 'Miranda', 'Alberto', 'Reyes', 'Internal Medicine', '09175550544', 'S2-41156', 'A'),
('D014', 'Nieto', 'Rosario', 'Santos', 'Surgery', '09175550581', 'S2-41169', 'A'),
('D015', 'Olivares', 'Gerardo', 'Cruz', 'Pediatrics', '09175550618', 'S2-41182', 'A'),
('D016', 'Peralta', 'Isabel', 'Bautista', 'Surgery', '09175550655', NULL, 'A'),
('D017', 'Quesada', 'Victor', 'Garcia', 'Cardiology', '09175550692', 'S2-41208', 'A'),
('D018', 'Roxas', 'Diana', 'Mendoza', 'Nephrology', '09175550729', 'S2-41221', 'A'),
('D019', 'Serrano', 'Martin', 'Torres', 'Neurology', '09175550766', 'S2-41234', 'A'),
('D020', 'Trinidad', 'Elena', 'Flores', 'Orthopedics', '09175550803', NULL, 'A'),
('D021', 'Urquiola', 'Jaime', 'Ramos', 'Rehabilitation', '09175550840', 'S2-41260', 'A'),
('D022', 'Valdez', 'Sofia', 'Aquino', 'Pulmonology', '09175550877', 'S2-41273', 'A'),
('D023', 'Yatco', 'Eduardo', 'Castro', 'Internal Medicine', '09175550914', 'S2-41286', 'A'),
('D024', 'Zapanta', 'Leonora', 'Rivera', 'Nephrology', '09175550951', NULL, 'A');

-- Every access code is "trial"
INSERT INTO PASSWORD..tbPasswordMain (EmployeeID, LastName, FirstName, MiddleName, AccessCode, Stations, DoctorID, Status)
VALUES
('NURSE1', 'Cruz', 'Maria', 'Santos', PWDENCRYPT('trial'), '3W', NULL, 'A'),
('NURSE2', 'Aguilar', 'Jose', 'Reyes', PWDENCRYPT('trial'), '3W|4E', NULL, 'A'),
('HEAD1', 'Villareal', 'Consuelo', 'Ramos', PWDENCRYPT('trial'), 'ALL', NULL, 'A'),
('STUDENT1', 'Pineda', 'Carlo', 'Torres', PWDENCRYPT('trial'), '3W', NULL, 'A'),
('DOCTOR1', 'Alvarado', 'Renato', 'Reyes', PWDENCRYPT('trial'), 'ALL', 'D001', 'A'),
('CLERK1', 'Manabat', 'Rita', 'Flores', PWDENCRYPT('trial'), '', NULL, 'A');

INSERT INTO STATION..tbNurseUserRights (EmployeeID, EmployeeRights)
VALUES
('NURSE1', '|1|2|3|4|6|8|9|10|11|12|16|17|19|22|32|33'),
('NURSE2', '|1|2|3|6|8|9|10|11|12|16|19|33'),
('HEAD1', '|1|2|3|4|6|8|9|10|11|12|13|16|17|18|19|21|22|29|30|31|32|33|38'),
('STUDENT1', '|10'),
('DOCTOR1', '|1|10|11|16');

INSERT INTO STATION..tbQuorvinAdministration (AccessCode) VALUES (PWDENCRYPT('trial'));

INSERT INTO BUILD_FILE..tbCoDiet (DietID, Diet, Remarks)
VALUES
('FULL', 'Full diet', ''), ('SOFT', 'Soft diet', 'Easy to chew'), ('GEN', 'General liquids', 'Every two hours'), ('CLR', 'Clear liquids', 'No milk'),
('NPO', 'Nothing by mouth', 'Until further order'), ('DM18', 'Diabetic diet 1800 kcal', 'Three meals and two snacks'),
('LSLF', 'Low salt, low fat', 'No added salt'), ('RENL', 'Renal diet', 'Limit fluids to 1 liter a day'), ('OTF', 'Tube feeding', '1500 kcal in six feedings'),
('DAT', 'Diet as tolerated', '');

INSERT INTO BUILD_FILE..tbCoDietRemarks (Code, Remarks, Status)
VALUES
('01', 'NO DARK COLORED FOOD', 'A'), ('02', 'NO PORK', 'A'), ('03', 'NO BEEF', 'A'), ('04', 'SMALL FREQUENT FEEDING', 'A'),
('05', 'STRICT ASPIRATION PRECAUTION', 'A'), ('06', 'WITH BANANA PER MEAL', 'A'), ('07', 'LIMIT ORAL FLUIDS', 'A');

INSERT INTO BUILD_FILE..tbCoCompany (AccountNum, Company, Class)
VALUES ('C1001', 'Northern Star Insurance', 'P'), ('C1002', 'Lakan Shipping Lines', 'C'), ('C1003', 'Bayanihan Health Care', 'P');

-- Red 255, green 224, blue 130 is 255 + 224 * 256 + 130 * 65536
INSERT INTO BUILD_FILE..tbCoPrecautions (PrecautionID, Precaution, Color, Status)
VALUES
('1', 'Standard Precaution', 16777215, 'A'), ('2', 'Contact Precaution', 8575231, 'A'), ('3', 'Droplet Precaution', 16764057, 'A'),
('4', 'Airborne Precaution', 13408767, 'A'), ('5', 'Protective Environment', 10092441, 'A'), ('6', 'Old Precaution', 0, 'X');

INSERT INTO BUILD_FILE..tbPatientProblem (PPCode, Description, AllowSeparateClaim)
VALUES ('P01', 'Pneumonia, separate claim', '1'), ('P02', 'Diabetes mellitus', '0'), ('P03', 'Hypertension', '0'), ('P04', 'Dialysis, separate claim', '1');

INSERT INTO BUILD_FILE..tbCoAdmPackage (PackageID, Package) VALUES ('MAT1', 'Maternity Package'), ('CAT1', 'Cataract Package');

INSERT INTO BUILD_FILE..tbCoAdmissionType (AdmissionTypeID, AdmissionType) VALUES ('1', 'Private'), ('2', 'Service'), ('9', 'Employee');
