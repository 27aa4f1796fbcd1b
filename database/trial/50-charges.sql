-- What the stations may charge for, with doctors' fees, oxygen and packages, and what some patients were charged

INSERT INTO STATION..tbNurseSetup (Field, value, Description, status)
VALUES
('NSShowDosagePostMedicines', '1', 'A medicine is charged with its dosage', '1'),
('NurseEnableHSPostCharge', '1', 'Heart station examinations are charged from their catalogue', '1'),
('NurseUseBFileFixRate', '1', 'The catalogue says whose price may be typed', '1'),
('UseNewNurseMarkUp', '1', 'Mark-ups on nursing services', '1'),
('NurseAllowOpenCloseTank', '1', 'Oxygen tanks are opened and closed', '1'),
('NurseOXTankItemCode', '203', 'The oxygen tank', '1'),
('GlucoseRevenue', 'NS', 'The department of the bedside glucose test', '1'),
('GlucoseCode', '111', 'The bedside glucose test', '1'),
('CheckPNF', '1', 'Medicines outside the national formulary are questioned', '1');
UPDATE PATIENT_DATA..tbHospitalInfo SET IsAllowOPDShowLabSpecimen = 1;

INSERT INTO BUILD_FILE..tbCoRevenueCode (RevenueID, ItemName) VALUES ('AN', 'Anesthesia Fees'), ('CP', 'CDF Used');

INSERT INTO STATION..tbNurseChargingCodes (StationID, RevenueID, Position)
SELECT s.StationID, r.RevenueID, CHARINDEX(r.RevenueID, 'PH CS EM RS NS OX HS MD AN')
FROM BUILD_FILE..tbCoStation s
CROSS JOIN BUILD_FILE..tbCoRevenueCode r
WHERE r.RevenueID IN ('PH', 'CS', 'EM', 'RS', 'NS', 'OX', 'HS', 'MD', 'AN');

INSERT INTO BUILD_FILE..tbCoARCode (RevenueID, ARCode)
VALUES ('PH', '1210'), ('EM', '1210'), ('CS', '1220'), ('RS', '1220'), ('NS', '1230'), ('OX', '1240'), ('HS', '1250');

INSERT INTO BUILD_FILE..tbCoOtherRevenue (
    OtherSectionID, OtherRevenueID, OtherRevenue, Status, FixRate, RateA, RateB, RateC, RateD, RateE, RateF, RateG, RateH, RateI
)
VALUES
('NS', '111', 'BEDSIDE GLUCOSE TEST', 'A', 'Y', 90, 99, 108, 113, 117, 72, 122, 86, 135),
('OX', '203', 'OXYGEN TANK, PER HOUR', 'A', 'Y', 80, 88, 96, 100, 104, 64, 108, 76, 120),
('OX', '204', 'OXYGEN BY PRESSURE', 'A', 'Y', 2, 2.2, 2.4, 2.5, 2.6, 1.6, 2.7, 1.9, 3);
UPDATE BUILD_FILE..tbCoOtherRevenue SET SectionID = 'HS' WHERE OtherSectionID = 'NS' AND OtherRevenueID = '107';

INSERT INTO INVENTORY..tbCSROxygen (ItemID, TankNum, TransDate, InitialR, LastR)
VALUES ('204', '7001', DATEADD(day, -2, GETDATE()), 1800, 1500), ('204', '7002', DATEADD(day, -3, GETDATE()), 400, 0);

INSERT INTO STATION..tbNurseMarkUp (MarkUp, Description, Status, Operation)
VALUES (0.3, 'AFTER HOURS', 'A', '*'), (50, 'ISOLATION ROOM', 'A', '+'), (0.6, 'HOLIDAY, OLD RATE', 'I', '*');
INSERT INTO STATION..tbCoMarkUp (AdmissionTypeID, Markup) VALUES ('9', 20);
INSERT INTO STATION..tbAdditionalMarkUp (AddMarkUp) VALUES ('1');
INSERT INTO INVENTORY..tbInvHMOPrice (LocationID, ItemID, HMOMarkUp) VALUES ('20', '1005', 9.75), ('21', '2024', 11.5);

-- Doctors Alvarado, Basilio and Kabiling have fees to pick from; Escudero has only a rate for each class
INSERT INTO BUILD_FILE..tbCoDoctorBill (DoctorID, Description, Amount, Status)
VALUES
('D001', 'DAILY VISIT', 800, 1), ('D001', 'CONSULTATION', 1200, 1), ('D001', 'NIGHT CALL', 1500, 1), ('D001', 'HOUSE CALL', 2000, 0),
('D002', 'MINOR SURGERY', 6000, 1), ('D002', 'WOUND CHECK', 600, 1), ('D011', 'SEDATION', 3500, 1), ('D011', 'SPINAL ANESTHESIA', 9000, 1);
INSERT INTO BUILD_FILE..tbCoDoctorRate (DoctorID, RateClass, Amount)
VALUES ('D005', 'A', 700), ('D005', 'B', 900), ('D005', 'C', 1100), ('D005', 'D', 1600);

-- The maternity package has a culture of several specimens, and wants more nebulizer kits than there are
INSERT INTO BUILD_FILE..tbCoAdmPackageItem (PackageID, Module, RevenueID, ItemID, Description, Quantity, Amount, DosageID)
VALUES
('CAT1', 14, 'PH', '1011', 'CIPROFLOXACIN 500 MG', 6, 100, 'BID'), ('CAT1', 14, 'CS', '2010', 'GAUZE 4 X 4, STERILE', 4, 45, NULL),
('CAT1', 14, 'NS', '101', 'INTRAVENOUS INSERTION', 1, 130, NULL),
('MAT1', 14, 'PH', '1043', 'OXYTOCIN 10 IU', 2, 160, 'PRN'), ('MAT1', 14, 'CS', '2027', 'UNDERPAD', 5, 150, NULL),
('MAT1', 14, 'CS', '2018', 'NEBULIZER KIT', 4, 520, NULL), ('MAT1', 14, 'LB', 'CBC', 'COMPLETE BLOOD COUNT', 1, 250, NULL),
('MAT1', 14, 'LB', 'CS', 'CULTURE AND SENSITIVITY, OTHER SPECIMEN', 1, 1100, NULL);

UPDATE PATIENT_DATA..tbPatient2 SET OkeyNS = 0 WHERE IDNum = '2600026';

-- Mr. Macaraeg had a nebulization, a pump that was revoked, and is on a tank; Mr. Lacson is on a monitor
DECLARE @first datetime = DATEADD(minute, -610, GETDATE());
DECLARE @revoked datetime = DATEADD(minute, -570, GETDATE());
DECLARE @opened datetime = DATEADD(minute, -150, GETDATE());
EXEC STATION..Nurse_AppendCharging '410029', '2600029', '102', 240, 2, @first, 'NS', 'X', 'NURSE2', 'NEBULIZATION', 'I', 'D', '307', '3W', '', 'C99001N', '1230';
EXEC STATION..Nurse_AppendCharging '410029', '2600029', '108', 600, 1, @first, 'NS', 'X', 'NURSE2', 'INFUSION PUMP, PER DAY', 'I', 'D', '307', '3W', '', 'C99001N', '1230';
EXEC STATION..Nurse_AppendCharging '410029', '2600029', '108', -600, -1, @revoked, 'NS', 'X', 'NURSE1', 'INFUSION PUMP, PER DAY', 'I', 'C', '307', '3W', '', 'C99001N', '1230';
EXEC STATION..Nurse_AppendCharging '410029', '2600029', '203', 80, 1, @opened, 'OX', 'X', 'NURSE1', 'OXYGEN TANK, PER HOUR', 'I', 'D', '307', '3W', '', 'C99002N', '1240';
EXEC STATION..sp_OpenCloseTank '3W', '410029', '2600029', '203', @opened, 'NURSE1', '0';
UPDATE STATION..tbOpenCloseTank SET RefNum = 'C99002N', Quantity = 1, Amount = 80 WHERE IDNum = '2600029';
EXEC STATION..Nurse_AppendCharging '410028', '2600028', '107', 1080, 1, @first, 'NS', 'X', 'NURSE2', 'CARDIAC MONITOR, PER DAY', 'I', 'D', '312', '3W', '', 'C99003N', '1230';

-- At the one site that has such funds, he also has 5,000 of which 1,500 are used
UPDATE PATIENT_DATA..tbMaster SET OldHospNum = '88-1029' WHERE HospNum = '410029';
INSERT INTO BILLING..tbParsCDFTransaction (HospNum, Amount, Utilized) VALUES ('410029', 3000, 500), ('410029', 2000, NULL);
INSERT INTO BILLING..tbBillDailyBill (IDNum, HospNum, TransDate, RevenueID, ItemID, Description, Quantity, Amount, RefNum, UserID)
VALUES ('2600029', '410029', @first, 'CP', 'CDF', 'CDF USED', 1, -1000, 'F2600029', 'DEPT');
