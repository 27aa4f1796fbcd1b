-- Every report that has a behaviour
INSERT INTO STATION..tbNurse_ReportList (ReportType, ReportName, RecordStatus)
VALUES
(0, 'Diet List', 1),
(1, 'Census by Station', 1),
(2, 'Discharged List', 1),
(3, 'Requests and Orders', 1),
(4, 'Posted Medicines', 1),
(5, 'Posted Supplies', 1),
(6, 'Processed Requests', 1),
(7, 'Discharge Notice Status', 1),
(8, 'Income Report (Detailed)', 1),
(9, 'Income Report (Summary)', 1),
(10, 'Level of Care', 1),
(13, 'Census of All Stations', 1),
(14, 'Room Transfers by Date', 1),
(15, 'Room Transfers of a Patient', 1),
(16, 'Patients by Doctor', 1),
(17, 'Income Report (Monthly)', 1),
(18, 'Census of 24 Hours', 1),
(19, 'Transfers In and Out', 1),
(20, 'Admissions and Discharges', 1),
(21, 'Ward Daily Census', 1),
(24, 'Expired Patients', 1),
(25, 'Code Blue Summary', 1),
(26, 'HAMA Summary', 1),
(28, 'Code Blue History', 1),
(29, 'Department Summary', 1),
(30, 'Processed Requests by Date', 1),
(31, 'Laboratory AM Pick-ups', 1),
(32, 'Monthly Statistics', 1),
(33, 'Stock Monitoring', 1);

UPDATE STATION..tbNursing_Settings SET NurseShowInventoryMonitoring = 1;
INSERT INTO STATION..tbNurseSetup (Field, value, Description, status)
VALUES
('NURSEShowPrecautionReport', '1', 'Reports of the patients under precautions', '1'),
('ShowInventoryStockMonitoring', '1', 'Report of the stock at the station''s locations', '1'),
('ShowNewFormatIncomeReport', '1', 'Income reports in both formats', '1'),
('NurseRestrictCensusAll', '1', 'The census of all stations needs a supervisor', '1'),
('NurseShowCF4', '1', 'Claim form 4 on the census', '1'),
('NursePrintCF4', '1', 'Claim form 4 may be printed', '1');
