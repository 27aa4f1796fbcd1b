-- Answers a transfer once: @Action 1 confirms it and moves the patient, 2 revokes it
CREATE PROCEDURE sp_Nurse_Update_NotificationForRoomTransfer
    @HospNum varchar(10),
    @IDNum varchar(10),
    @UserID varchar(10),
    @OldRoomID varchar(10),
    @NewRoomID varchar(10),
    @TransNum int,
    @Action int
AS
SET NOCOUNT ON;
DECLARE @now datetime = GETDATE();
DECLARE @rate money;
SELECT @rate = ISNULL(t.RoomRate, r.RoomRate)
FROM PATIENT_DATA..tbRoom_Transfer_Communication t
INNER JOIN BUILD_FILE..tbCoRoom r ON r.RoomID = t.DestinationRoomID
WHERE t.TransNum = @TransNum;

UPDATE PATIENT_DATA..tbRoom_Transfer_Communication
SET RecordStatus = CASE @Action WHEN 1 THEN 'C' ELSE 'R' END, ProcessDate = @now, ProcessBy = @UserID
WHERE
    TransNum = @TransNum AND IDNum = @IDNum AND HospNum = @HospNum
    AND OriginalRoomID = @OldRoomID AND DestinationRoomID = @NewRoomID AND ISNULL(RecordStatus, '') = '';
IF @@ROWCOUNT = 0
BEGIN
    RAISERROR('This room transfer is no longer pending.', 16, 1);
    RETURN;
END;
IF @Action = 1
    EXEC PATIENT_DATA..sp_Adm_RoomTransfer @IDNum, @NewRoomID, @now, @UserID, @rate;
