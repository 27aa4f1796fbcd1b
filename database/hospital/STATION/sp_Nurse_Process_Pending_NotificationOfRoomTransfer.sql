-- The transfers that still wait for an answer: @Mode 1 to this station, 2 from it
CREATE PROCEDURE sp_Nurse_Process_Pending_NotificationOfRoomTransfer
    @StationID varchar(6),
    @Mode int = 1
AS
SELECT
    m.LastName + ', ' + m.FirstName + ' ' + ISNULL(m.MiddleName, '') AS Patient,
    t.HospNum,
    t.IDNum,
    t.RequestDate,
    t.OriginalRoomID,
    t.DestinationRoomID,
    ISNULL(t.RoomRate, r.RoomRate) AS RoomRate,
    '' AS Free1,
    o.StationID AS OldStation,
    r.StationID AS NewStation,
    t.TransNum
FROM PATIENT_DATA..tbRoom_Transfer_Communication t
INNER JOIN PATIENT_DATA..tbPatient p ON p.IDNum = t.IDNum
INNER JOIN PATIENT_DATA..tbMaster m ON m.HospNum = p.HospNum
INNER JOIN BUILD_FILE..tbCoRoom o ON o.RoomID = t.OriginalRoomID
INNER JOIN BUILD_FILE..tbCoRoom r ON r.RoomID = t.DestinationRoomID
WHERE
    ISNULL(t.RecordStatus, '') = ''
    AND p.DcrDate IS NULL
    AND CASE WHEN @Mode = 1 THEN r.StationID ELSE o.StationID END = @StationID
ORDER BY t.TransNum;
