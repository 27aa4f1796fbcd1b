-- Medicines and supplies, and where they are kept. Medicines count from 1001, supplies from 2001, generics from 7001.

INSERT INTO INVENTORY..tbInvLocation (LocationID, Location, InventoryType)
VALUES
('20', 'Pharmacy', 'P'), ('21', 'Central Supply', 'C'), ('114', 'Emergency Room Medicines', 'P'),
('22', 'Emergency Room Supplies', 'C'), ('30', 'Ward Medicines', 'P'), ('31', 'Ward Supplies', 'C');

INSERT INTO BUILD_FILE..tbCoRevenueCode (RevenueID, ItemName, LocationID, StockCardRevenueID)
VALUES
('PH', 'Pharmacy', '20', 'PH'), ('CS', 'Central Supplies', '21', 'CS'), ('EM', 'Ward Medicines', '30', 'PH'),
('RS', 'Ward Supplies', '31', 'CS'), ('PC', 'Returned Medicines', NULL, NULL), ('CC', 'Returned Supplies', NULL, NULL);

INSERT INTO INVENTORY..tbInvClassification (ClassificationID, Classification)
VALUES
('AB', 'Anti-infectives'), ('AN', 'Analgesics'), ('CV', 'Heart and blood'), ('GI', 'Stomach and bowel'), ('HO', 'Hormones and diabetes'),
('I', 'Intravenous fluids'), ('RD', 'Regulated drugs'), ('RE', 'Airways and allergy');

INSERT INTO INVENTORY..tbForGeneric (GenericID, GenericName, ClassificationID, isAntimicrobial)
VALUES
('G001', 'Paracetamol', 'AN', 0), ('G002', 'Ceftriaxone', 'AB', 1), ('G003', 'Piperacillin and tazobactam', 'AB', 1),
('G004', 'Ampicillin and sulbactam', 'AB', 1), ('G005', 'Amlodipine', 'CV', 0), ('G006', 'Omeprazole', 'GI', 0),
('7001', 'Amoxicillin', 'AB', 1), ('7002', 'Amoxicillin and clavulanic acid', 'AB', 1), ('7003', 'Azithromycin', 'AB', 1),
('7004', 'Cefuroxime', 'AB', 1), ('7005', 'Ciprofloxacin', 'AB', 1), ('7006', 'Clindamycin', 'AB', 1),
('7007', 'Meropenem', 'AB', 1), ('7008', 'Metronidazole', 'AB', 1), ('7009', 'Vancomycin', 'AB', 1),
('7010', 'Celecoxib', 'AN', 0), ('7011', 'Ibuprofen', 'AN', 0), ('7012', 'Ketorolac', 'AN', 0),
('7013', 'Mefenamic acid', 'AN', 0), ('7014', 'Tramadol', 'AN', 0), ('7015', 'Morphine', 'RD', 0),
('7016', 'Diazepam', 'RD', 0), ('7017', 'Acetylsalicylic acid', 'CV', 0), ('7018', 'Atorvastatin', 'CV', 0),
('7019', 'Carvedilol', 'CV', 0), ('7020', 'Clopidogrel', 'CV', 0), ('7021', 'Digoxin', 'CV', 0),
('7022', 'Enoxaparin', 'CV', 0), ('7023', 'Furosemide', 'CV', 0), ('7024', 'Heparin', 'CV', 0),
('7025', 'Losartan', 'CV', 0), ('7026', 'Metoprolol', 'CV', 0), ('7027', 'Tranexamic acid', 'CV', 0),
('7028', 'Lactulose', 'GI', 0), ('7029', 'Metoclopramide', 'GI', 0), ('7030', 'Ondansetron', 'GI', 0),
('7031', 'Ranitidine', 'GI', 0), ('7032', 'Dexamethasone', 'HO', 0), ('7033', 'Hydrocortisone', 'HO', 0),
('7034', 'Insulin, regular', 'HO', 0), ('7035', 'Metformin', 'HO', 0), ('7036', 'Oxytocin', 'HO', 0),
('7037', 'Prednisone', 'HO', 0), ('7038', 'Acetylcysteine', 'RE', 0), ('7039', 'Budesonide', 'RE', 0),
('7040', 'Cetirizine', 'RE', 0), ('7041', 'Salbutamol', 'RE', 0), ('7042', 'Dextrose in water', 'I', 0),
('7043', 'Lactated Ringer solution', 'I', 0), ('7044', 'Potassium chloride', 'I', 0), ('7045', 'Sodium chloride', 'I', 0);

INSERT INTO TRIAL..Item (Code, Item, Form, Generic, Price)
VALUES
('PARA5', 'PARACETAMOL 500 MG TABLET', NULL, 'G001', 4.5), ('1001', 'PARACETAMOL 300 MG', 'AMPULE', 'G001', 38),
('1002', 'PARACETAMOL 250 MG/5 ML', 'SYRUP, 60 ML', 'G001', 92.75), ('CEFTR', 'CEFTRIAXONE 1 G VIAL', NULL, 'G002', 420),
('PIPTZ', 'PIPERACILLIN TAZOBACTAM 4.5 G VIAL', NULL, 'G003', 980), ('AMPSU', 'AMPICILLIN SULBACTAM 1.5 G VIAL', NULL, 'G004', 365),
('AMLO5', 'AMLODIPINE 5 MG TABLET', NULL, 'G005', 7.25), ('1003', 'AMLODIPINE 10 MG', 'TABLET', 'G005', 11.5),
('OMEP4', 'OMEPRAZOLE 40 MG VIAL', NULL, 'G006', 245), ('1004', 'OMEPRAZOLE 20 MG', 'CAPSULE', 'G006', 18),
('1005', 'AMOXICILLIN 500 MG', 'CAPSULE', '7001', 8.5), ('1006', 'AMOXICILLIN 250 MG/5 ML', 'SUSPENSION', '7001', 118),
('1007', 'CO-AMOXICLAV 625 MG', 'TABLET', '7002', 42), ('1008', 'AZITHROMYCIN 500 MG', 'TABLET', '7003', 78),
('1009', 'CEFUROXIME 500 MG', 'TABLET', '7004', 46), ('1010', 'CEFUROXIME 750 MG', 'VIAL', '7004', 215),
('1011', 'CIPROFLOXACIN 500 MG', 'TABLET', '7005', 21), ('1012', 'CLINDAMYCIN 300 MG', 'CAPSULE', '7006', 27.5),
('1013', 'MEROPENEM 1 G', 'VIAL', '7007', 1450), ('1014', 'METRONIDAZOLE 500 MG', 'TABLET', '7008', 9.75),
('1015', 'VANCOMYCIN 500 MG', 'VIAL', '7009', 890), ('1016', 'CELECOXIB 200 MG', 'CAPSULE', '7010', 32),
('1017', 'IBUPROFEN 400 MG', 'TABLET', '7011', 6.25), ('1018', 'KETOROLAC 30 MG', 'AMPULE', '7012', 64),
('1019', 'MEFENAMIC ACID 500 MG', 'CAPSULE', '7013', 5.5), ('1020', 'TRAMADOL 50 MG', 'CAPSULE', '7014', 19),
('1021', 'MORPHINE 10 MG', 'AMPULE', '7015', 135), ('1022', 'DIAZEPAM 10 MG', 'AMPULE', '7016', 148),
('1023', 'ASPIRIN 80 MG', 'TABLET', '7017', 2.75), ('1024', 'ATORVASTATIN 40 MG', 'TABLET', '7018', 24),
('1025', 'CARVEDILOL 6.25 MG', 'TABLET', '7019', 9), ('1026', 'CLOPIDOGREL 75 MG', 'TABLET', '7020', 22.5),
('1027', 'DIGOXIN 0.25 MG', 'TABLET', '7021', 6), ('1028', 'ENOXAPARIN 40 MG', 'SYRINGE', '7022', 565),
('1029', 'FUROSEMIDE 40 MG', 'TABLET', '7023', 4.25), ('1030', 'FUROSEMIDE 20 MG', 'AMPULE', '7023', 29),
('1031', 'HEPARIN 5000 IU', 'VIAL', '7024', 310), ('1032', 'LOSARTAN 50 MG', 'TABLET', '7025', 10.5),
('1033', 'METOPROLOL 50 MG', 'TABLET', '7026', 4), ('1034', 'TRANEXAMIC ACID 500 MG', 'AMPULE', '7027', 96),
('1035', 'LACTULOSE 3.3 G/5 ML', 'SYRUP', '7028', 260), ('1036', 'METOCLOPRAMIDE 10 MG', 'AMPULE', '7029', 26),
('1037', 'ONDANSETRON 4 MG', 'AMPULE', '7030', 185), ('1038', 'RANITIDINE 50 MG', 'AMPULE', '7031', 34),
('1039', 'DEXAMETHASONE 4 MG', 'AMPULE', '7032', 48), ('1040', 'HYDROCORTISONE 100 MG', 'VIAL', '7033', 125),
('1041', 'INSULIN REGULAR 100 IU/ML', 'VIAL', '7034', 640), ('1042', 'METFORMIN 500 MG', 'TABLET', '7035', 3.5),
('1043', 'OXYTOCIN 10 IU', 'AMPULE', '7036', 88), ('1044', 'PREDNISONE 20 MG', 'TABLET', '7037', 7),
('1045', 'ACETYLCYSTEINE 600 MG', 'SACHET', '7038', 36), ('1046', 'BUDESONIDE 0.5 MG', 'NEBULE', '7039', 82),
('1047', 'CETIRIZINE 10 MG', 'TABLET', '7040', 12), ('1048', 'SALBUTAMOL 2.5 MG', 'NEBULE', '7041', 16.5),
('1049', 'D5W 500 ML', 'BOTTLE', '7042', 78), ('1050', 'LACTATED RINGER 1 L', 'BOTTLE', '7043', 98),
('1051', 'D5LR 1 L', 'BOTTLE', '7043', 105), ('1052', 'POTASSIUM CHLORIDE 40 MEQ', 'VIAL', '7044', 72),
('1053', 'SODIUM CHLORIDE 0.9% 1 L', 'BOTTLE', '7045', 95), ('1900P', 'NORMAL DELIVERY MEDICINES', 'PACKAGE', NULL, 1850);

-- The medicines are all that is there so far
INSERT INTO INVENTORY..tbInvent (LocationID, ItemID, OnHand, SellingPriceIn)
SELECT l.LocationID, i.Code, CASE l.LocationID WHEN '20' THEN 500 ELSE 40 END, i.Price
FROM TRIAL..Item i
INNER JOIN INVENTORY..tbInvLocation l ON l.InventoryType = 'P';

INSERT INTO TRIAL..Item (Code, Item, Form, Price)
VALUES
('IVSET', 'INTRAVENOUS SET, MACRODRIP', NULL, 185.5), ('2001', 'ABSORBENT COTTON BALLS', 'PACK OF 10', 15),
('2002', 'ADHESIVE TAPE 1 INCH', 'ROLL', 48), ('2003', 'ADULT DIAPER, LARGE', 'PIECE', 42),
('2004', 'ALCOHOL SWAB', 'PIECE', 2.5), ('2005', 'BLOOD TRANSFUSION SET', 'SET', 165),
('2006', 'ELASTIC BANDAGE 4 INCHES', 'ROLL', 68), ('2007', 'FACE MASK, SURGICAL', 'PIECE', 6),
('2008', 'FEEDING TUBE FR 16', 'PIECE', 58), ('2009', 'FOLEY CATHETER FR 16', 'PIECE', 125),
('2010', 'GAUZE 4 X 4, STERILE', 'PACK', 12.5), ('2011', 'GLOVES, EXAMINATION', 'PAIR', 9),
('2012', 'GLOVES, STERILE, SIZE 7', 'PAIR', 32), ('2013', 'GLUCOSE TEST STRIP', 'PIECE', 45),
('2014', 'INTRAVENOUS CANNULA G18', 'PIECE', 74), ('2015', 'INTRAVENOUS CANNULA G22', 'PIECE', 74),
('2016', 'INTRAVENOUS SET, MICRODRIP', 'SET', 198), ('2017', 'NASAL CANNULA, ADULT', 'PIECE', 65),
('2018', 'NEBULIZER KIT', 'SET', 145), ('2019', 'OXYGEN MASK, ADULT', 'PIECE', 118),
('2020', 'POVIDONE IODINE 60 ML', 'BOTTLE', 62), ('2021', 'SUCTION CATHETER FR 14', 'PIECE', 28),
('2022', 'SYRINGE 1 ML', 'PIECE', 8), ('2023', 'SYRINGE 3 ML', 'PIECE', 8.75),
('2024', 'SYRINGE 5 ML', 'PIECE', 10), ('2025', 'SYRINGE 10 ML', 'PIECE', 13.25),
('2026', 'THREE-WAY STOPCOCK', 'PIECE', 52), ('2027', 'UNDERPAD', 'PIECE', 35),
('2028', 'URINE BAG', 'PIECE', 56), ('2029', 'WOUND DRESSING, TRANSPARENT', 'PIECE', 85);

INSERT INTO INVENTORY..tbInvent (LocationID, ItemID, OnHand, SellingPriceIn)
SELECT l.LocationID, i.Code, CASE l.LocationID WHEN '21' THEN 500 ELSE 40 END, i.Price
FROM TRIAL..Item i
INNER JOIN INVENTORY..tbInvLocation l ON l.InventoryType = 'C'
WHERE i.Code NOT IN (SELECT ItemID FROM INVENTORY..tbInvent);

-- The emergency room asks a tenth more; out-patients pay a little less
UPDATE INVENTORY..tbInvent SET SellingPriceIn = ROUND(SellingPriceIn * 1.1, 2) WHERE LocationID IN ('114', '22');
UPDATE INVENTORY..tbInvent SET SellingPriceOut = ROUND(SellingPriceIn * 0.9, 2), AverageCost = ROUND(SellingPriceIn * 0.6, 2);

INSERT INTO INVENTORY..tbInvMaster (ItemID, ItemName, Description, GenericID, ItemClassificationID, Inactive, IsPNF, HighAlert, Refrigerated)
SELECT i.Code, i.Item, i.Form, i.Generic, g.ClassificationID, 0, 1, 0, 0
FROM TRIAL..Item i
LEFT JOIN INVENTORY..tbForGeneric g ON g.GenericID = i.Generic;

-- Celecoxib is outside the formulary, ranitidine is withdrawn; heparin is high-alert, oxytocin refrigerated, insulin both
UPDATE INVENTORY..tbInvMaster SET IsPNF = 0 WHERE ItemID = '1016';
UPDATE INVENTORY..tbInvMaster SET Inactive = 1 WHERE ItemID = '1038';
UPDATE INVENTORY..tbInvMaster SET HighAlert = 1 WHERE ItemID IN ('1031', '1041');
UPDATE INVENTORY..tbInvMaster SET Refrigerated = 1 WHERE ItemID IN ('1043', '1041');

-- Vancomycin and the stopcock are out of stock, meropenem and the nebulizer kit nearly so
UPDATE INVENTORY..tbInvent SET OnHand = 0 WHERE ItemID IN ('1015', '2026');
UPDATE INVENTORY..tbInvent SET OnHand = 3 WHERE ItemID IN ('1013', '2018');

-- Companies have their own price for atorvastatin and the Foley catheter
UPDATE INVENTORY..tbInvent SET CompanyPrice = ROUND(SellingPriceIn * 1.25, 2) WHERE ItemID IN ('1024', '2009');

INSERT INTO INVENTORY..tbInvPackage (PackageID, RateA, RateB, RateC, RateD, RateE, RateF, RateG, RateH)
VALUES ('1900P', 1700, 1900, 2100, 2200, 2300, 1500, 2400, 1750);

INSERT INTO INVENTORY..tbInvRoomClassRate (RoomClassID, MarkUp) VALUES ('B', 10), ('C', 20);
