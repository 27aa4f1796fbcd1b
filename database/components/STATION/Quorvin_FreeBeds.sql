-- The beds of a room that are neither taken nor promised to a transfer, unless that patient has left; a closed or defective
-- room has none. The admitting section is asked for transfers only where DisableRoomTransferNotice is on.
-- Arguments: room
-- Returns: the number
-- To be fitted: tbCoRoom (Capacity), and that its RoomStatusID is 4 when closed and 5 when defective (tbCoRoomStatus); tbPatient
--   (DcrDate, RoomID), tbRoomTransferRequest (NewRoomID). Site QRHC keeps that status in HOUSEKEEPING..tbHouseKeeping instead,
--   as "0" for closed and "2" for defective.
CREATE FUNCTION Quorvin_FreeBeds (@RoomID varchar(10))
RETURNS int
AS
BEGIN
    RETURN
        ISNULL((SELECT Capacity FROM BUILD_FILE..tbCoRoom WHERE RoomID = @RoomID AND ISNULL(RoomStatusID, '') NOT IN ('4', '5')), 0)
        - (SELECT COUNT(*) FROM PATIENT_DATA..tbPatient WHERE RoomID = @RoomID AND DcrDate IS NULL)
        - (
            SELECT COUNT(*) FROM PATIENT_DATA..tbRoom_Transfer_Communication t
            WHERE
                t.DestinationRoomID = @RoomID AND ISNULL(t.RecordStatus, '') = ''
                AND NOT EXISTS (SELECT 1 FROM PATIENT_DATA..tbPatient p WHERE p.IDNum = t.IDNum AND p.DcrDate IS NOT NULL)
        )
        - (
            SELECT COUNT(*) FROM STATION..tbRoomTransferRequest t
            WHERE
                t.NewRoomID = @RoomID AND t.RecordStatus = 'P'
                AND EXISTS (SELECT 1 FROM STATION..tbNurseSetup WHERE Field = 'DisableRoomTransferNotice' AND value = '1' AND status = '1')
                AND NOT EXISTS (SELECT 1 FROM PATIENT_DATA..tbPatient p WHERE p.IDNum = t.IDNum AND p.DcrDate IS NOT NULL)
        );
END;
