-- Confirms a transfer known by its rooms for a hospital that moves the patient with a call of its own
CREATE PROCEDURE sp_Nurse_Confirm_NotificationForRoomTransfer
    @HospNum varchar(10),
    @IDNum varchar(10),
    @UserID varchar(10),
    @OldRoomID varchar(10),
    @NewRoomID varchar(10)
AS
SET NOCOUNT ON;
UPDATE PATIENT_DATA..tbRoom_Transfer_Communication
SET RecordStatus = 'C', ProcessDate = GETDATE(), ProcessBy = @UserID
WHERE
    IDNum = @IDNum AND HospNum = @HospNum
    AND OriginalRoomID = @OldRoomID AND DestinationRoomID = @NewRoomID AND ISNULL(RecordStatus, '') = '';
IF @@ROWCOUNT = 0
BEGIN
    RAISERROR('This room transfer is no longer pending.', 16, 1);
    RETURN;
END;
