-- Dosages, services, what the departments without a catalogue charge for, and the counters

INSERT INTO BUILD_FILE..tbCoDosage (DosageID, Dosage, Frequency, Status)
VALUES
('OD', 'ONCE A DAY', 1, 'A'), ('BID', 'TWICE A DAY', 2, 'A'), ('TID', 'THREE TIMES A DAY', 3, 'A'), ('QID', 'FOUR TIMES A DAY', 4, 'A'),
('5XD', 'FIVE TIMES A DAY', 5, 'A'), ('Q4H', 'EVERY 4 HOURS', 6, 'A'), ('Q6H', 'EVERY 6 HOURS', 4, 'A'), ('Q8H', 'EVERY 8 HOURS', 3, 'A'),
('Q12H', 'EVERY 12 HOURS', 2, 'A'), ('HS', 'AT BEDTIME', 1, 'A'), ('PRN', 'AS NEEDED', 1, 'A'), ('QOD', 'EVERY OTHER DAY', 1, 'I');

INSERT INTO BUILD_FILE..tbCoService (ServiceID, Service, Status)
VALUES
('1', 'INTERNAL MEDICINE', 'A'), ('2', 'SURGERY', 'A'), ('3', 'PEDIATRICS', 'A'), ('4', 'OBSTETRICS AND GYNECOLOGY', 'A'),
('5', 'CARDIOLOGY', 'A'), ('6', 'PULMONOLOGY', 'A'), ('7', 'NEPHROLOGY', 'A'), ('8', 'NEUROLOGY', 'A'), ('9', 'ORTHOPEDICS', 'A'),
('10', 'REHABILITATION MEDICINE', 'A');

INSERT INTO BUILD_FILE..tbCoRevenueCode (RevenueID, ItemName)
VALUES ('NS', 'Nursing Services'), ('OX', 'Oxygen'), ('OR', 'Operating Room'), ('HC', 'Ear Care'), ('EC', 'Eye Care');

-- FixRate "N" leaves the price to the nurse; the special procedure has no rate at all
INSERT INTO BUILD_FILE..tbCoOtherRevenue (OtherSectionID, OtherRevenueID, OtherRevenue, Status, FixRate, RateA)
VALUES
('NS', '101', 'INTRAVENOUS INSERTION', 'A', 'Y', 150), ('NS', '102', 'NEBULIZATION', 'A', 'Y', 120),
('NS', '103', 'CATHETER INSERTION', 'A', 'Y', 300), ('NS', '104', 'NASOGASTRIC TUBE INSERTION', 'A', 'Y', 350),
('NS', '105', 'WOUND DRESSING, SMALL', 'A', 'Y', 180), ('NS', '106', 'WOUND DRESSING, LARGE', 'A', 'N', 400),
('NS', '107', 'CARDIAC MONITOR, PER DAY', 'A', 'Y', 900), ('NS', '108', 'INFUSION PUMP, PER DAY', 'A', 'Y', 600),
('NS', '109', 'SPECIAL PROCEDURE', 'A', 'N', NULL), ('NS', '110', 'STEAM INHALATION', 'I', 'Y', 80),
('OX', '201', 'OXYGEN, PIPED, PER HOUR', 'A', 'Y', 60), ('OX', '202', 'OXYGEN REGULATOR, PER DAY', 'A', 'N', 100),
('OR', '301', 'APPENDECTOMY', 'A', 'Y', 18000), ('OR', '302', 'CHOLECYSTECTOMY, LAPAROSCOPIC', 'A', 'Y', 42000),
('OR', '303', 'CESAREAN SECTION', 'A', 'Y', 26000), ('OR', '304', 'HERNIA REPAIR', 'A', 'Y', 16000),
('OR', '305', 'WOUND DEBRIDEMENT', 'A', 'N', 6500),
('HC', '401', 'EAR IRRIGATION', 'A', 'Y', 450), ('HC', '402', 'OTOSCOPY', 'A', 'Y', 300), ('HC', '403', 'HEARING AID FITTING', 'A', 'N', 1500),
('EC', '501', 'REFRACTION', 'A', 'Y', 350), ('EC', '502', 'FUNDOSCOPY', 'A', 'Y', 500), ('EC', '503', 'TONOMETRY', 'A', 'Y', 400);

UPDATE BUILD_FILE..tbCoOtherRevenue
SET
    RateB = ROUND(RateA * 1.1, 0), RateC = ROUND(RateA * 1.2, 0), RateD = ROUND(RateA * 1.25, 0), RateE = ROUND(RateA * 1.3, 0),
    RateF = ROUND(RateA * 0.8, 0), RateG = ROUND(RateA * 1.35, 0), RateH = ROUND(RateA * 0.95, 0), RateI = ROUND(RateA * 1.5, 0)
WHERE OtherSectionID IN ('NS', 'OX', 'OR', 'HC', 'EC');

UPDATE BUILD_FILE..tbCoHSExam SET RateI = ROUND(RateA * 1.5, 0), FixRate = CASE HSExamID WHEN 'ECGL' THEN 'N' ELSE 'Y' END;

INSERT INTO BUILD_FILE..tbCoHMORate (RevenueID, ItemID, RoomClassID, HMORate)
VALUES
('NS', '101', 'A', 135), ('NS', '101', 'B', 155), ('NS', '101', 'C', 175),
('HS', 'ECG', 'A', 340), ('HS', 'ECG', 'B', 390), ('HS', 'ECG', 'C', 430);

INSERT INTO STATION..tbNurseChargeSlip (ChargeSlip, IChargeSlip, AssessNum) VALUES (900001, 1, 5001);
INSERT INTO STATION..tbNurseChargeSlipTerminal (StationID, ChargeSlip)
VALUES ('3W', 100001), ('4E', 200001), ('PED', 300001), ('OB', 400001), ('ICU', 500001);
INSERT INTO BILLING..tbAssessmentNum (AssessmentNum) VALUES (7001);
INSERT INTO INVENTORY..tbInvCounter (CreditMemo, AdjustmentSlip) VALUES (3001, 1001);
