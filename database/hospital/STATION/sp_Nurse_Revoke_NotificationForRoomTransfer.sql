-- Revokes a transfer known by its rooms
CREATE PROCEDURE sp_Nurse_Revoke_NotificationForRoomTransfer
    @HospNum varchar(10),
    @IDNum varchar(10),
    @UserID varchar(10),
    @OldRoomID varchar(10),
    @NewRoomID varchar(10)
AS
SET NOCOUNT ON;
DECLARE @TransNum int;
SELECT @TransNum = MIN(TransNum)
FROM PATIENT_DATA..tbRoom_Transfer_Communication
WHERE IDNum = @IDNum AND OriginalRoomID = @OldRoomID AND DestinationRoomID = @NewRoomID AND ISNULL(RecordStatus, '') = '';
EXEC STATION..sp_Nurse_Update_NotificationForRoomTransfer @HospNum, @IDNum, @UserID, @OldRoomID, @NewRoomID, @TransNum, 2;
