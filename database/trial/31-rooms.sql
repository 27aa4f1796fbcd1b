-- The state of the rooms, patients on their way from one station to another, and what isolated patients need

UPDATE BUILD_FILE..tbCoRoom SET RoomStatusID = '2' WHERE RoomID IN (SELECT RoomID FROM PATIENT_DATA..tbPatient);

INSERT INTO HOUSEKEEPING..tbHouseKeeping (RoomID, Status, DateModi, UpdateBy)
SELECT RoomID, CASE RoomStatusID WHEN '3' THEN '' WHEN '4' THEN '0' WHEN '5' THEN '2' ELSE '1' END, GETDATE(), 'HEAD1'
FROM BUILD_FILE..tbCoRoom;

INSERT INTO PATIENT_DATA..tbRoom_Transfer_Communication (IDNum, HospNum, OriginalRoomID, DestinationRoomID, RoomRate, RequestDate)
SELECT p.IDNum, p.HospNum, p.RoomID, r.RoomID, r.RoomRate, DATEADD(second, -CONVERT(int, r.RoomID) * 7, GETDATE())
FROM PATIENT_DATA..tbPatient p
INNER JOIN BUILD_FILE..tbCoRoom r
    ON
        (p.IDNum = '2600044' AND r.RoomID = '313')
        OR (p.IDNum = '2600048' AND r.RoomID = '314')
        OR (p.IDNum = '2600038' AND r.RoomID = '410');

-- Two patients in intensive care keep their rooms
INSERT INTO PATIENT_DATA..tbMaintainedRoom (RoomID, IDNum) VALUES ('319', '2600072'), ('320', '2600073');

UPDATE PATIENT_DATA..tbPatientHistory
SET Precautions = 'Gown and gloves at every contact. Own stethoscope and thermometer in the room.'
WHERE IDNum = '2600027';
UPDATE PATIENT_DATA..tbPatientHistory
SET Precautions = 'Surgical mask within two meters; the patient wears one outside the room.'
WHERE IDNum = '2600028';
