-- The transfers that this station has sent and that still wait
CREATE PROCEDURE sp_Nurse_Get_Pending_NotificationOfRoomTransfer
    @StationID varchar(6)
AS
SELECT
    m.LastName + ', ' + m.FirstName + ' ' + ISNULL(m.MiddleName, '') AS Patient, t.HospNum, t.IDNum, t.RequestDate,
    t.OriginalRoomID AS [From Room], t.DestinationRoomID AS [To Room], t.RoomRate AS [Room Rate], '' AS WithMR
FROM PATIENT_DATA..tbRoom_Transfer_Communication t
INNER JOIN PATIENT_DATA..tbMaster m ON m.HospNum = t.HospNum
INNER JOIN BUILD_FILE..tbCoRoom o ON o.RoomID = t.OriginalRoomID
WHERE ISNULL(t.RecordStatus, '') = '' AND o.StationID = @StationID
ORDER BY t.TransNum;
