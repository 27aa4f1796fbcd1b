-- What the station's reports of requests, income, stock and doctors show

INSERT INTO BUILD_FILE..tbCoDoctor (DoctorID, LastName, FirstName, MiddleName, Specialty, Status)
VALUES ('D091', 'Wenceslao', 'Teodoro', 'Lim', 'Surgery', 'I'), ('D092', 'Ocampo', 'Felicidad', 'Sy', 'Pediatrics', 'I');

INSERT INTO INVENTORY..tbInvStationLocation (StationID, LocationID)
SELECT s.StationID, l.LocationID
FROM BUILD_FILE..tbCoStation s
CROSS JOIN INVENTORY..tbInvLocation l
WHERE l.LocationID IN ('30', '31');

-- Both lie in today, however young it is
DECLARE @now datetime = GETDATE();
DECLARE @seconds int = DATEDIFF(second, CONVERT(datetime, CONVERT(varchar(10), @now, 101)), @now);
DECLARE @earlier datetime = DATEADD(second, -@seconds / 4, @now);
DECLARE @later datetime = DATEADD(second, -@seconds / 8, @now);

-- An examination that is done, and one that waits for the laboratory's morning round
INSERT INTO STATION..tbNurseCommunicationFile (
    HospNum, IDNum, PatientType, RevenueID, ItemID, Description, Quantity, Amount, StationID, AMPickUp, ReferenceNum, RecordStatus,
    RequestDate, RequestBy, ProcessDate, ProcessBy
)
VALUES
('410025', '2600025', 'I', 'PT', 'CHPT', 'CHEST PHYSIOTHERAPY', 1, 450, '3W', '0', 'PT95001', 'X', @earlier, 'NURSE2', @later, 'DEPT'),
('410025', '2600025', 'I', 'LB', 'HGB', 'HEMOGLOBIN', 1, NULL, '3W', '1', NULL, '', @later, 'NURSE1', NULL, NULL);
EXEC BILLING..Bill_AppendRequests 'PT95001';
UPDATE STATION..tbNurseCommunicationFile
SET SpecimenID = (SELECT MIN(e.SpecimenID) FROM BUILD_FILE..tbCoLabSpecimenExam e WHERE e.LabExamID = ItemID)
WHERE AMPickUp = '1' AND SpecimenID IS NULL;

-- Taken from the ward's own supplies; two swabs too many were posted
DECLARE @room varchar(10) = (SELECT RoomID FROM PATIENT_DATA..tbPatient WHERE IDNum = '2600025');
EXEC STATION..Quorvin_AppendStockCard '410025', '2600025', 'I', @room, '2004', '31', 'CS', '', @earlier, 'C99501N', '', 6, 6, 15, '', '', 'NURSE1';
EXEC STATION..Quorvin_AppendStockCard '410025', '2600025', 'I', @room, '2011', '31', 'CS', '', @earlier, 'C99501N', '', 4, 4, 36, '', '', 'NURSE1';
EXEC STATION..Quorvin_AppendStockCard '410025', '2600025', 'I', @room, '2004', '31', 'CS', 'D', @later, 'C99501N', '', -2, -2, -5, '', '', 'NURSE1';

-- A bill line that names no station is of the one where the patient lies, or of the emergency room
UPDATE BILLING..tbBillDailyBill
SET StationID = ISNULL((
    SELECT r.StationID
    FROM PATIENT_DATA..tbPatient p
    INNER JOIN BUILD_FILE..tbCoRoom r ON r.RoomID = p.RoomID
    WHERE p.IDNum = tbBillDailyBill.IDNum
), 'ER')
WHERE StationID IS NULL;
